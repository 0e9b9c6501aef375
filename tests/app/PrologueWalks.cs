/*
 * Plays the prologue from the title's login to the download question after it, whether it is
 * fought through, skipped, quit, broken by an error or played beside a download. Each test gives
 * Walk.Run a static method and one string, either a folder or the name of a realm. Start logs in,
 * Choose picks the realm, AwaitControls goes on to the hint of the controls, and AwaitGame checks
 * that the prologue has left nothing in the shared managers. Where two walks follow each other in
 * one folder, the second sees what the first one stored.
 */
using System.Numerics;
using Brask.DataTypes;
using Engine;

namespace Tests.App;

/// <summary>The prologue, as a new device plays it before its first login.</summary>
public sealed class PrologueWalks : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The realm travels as text because the walk takes a string. Fight parses it back.
    /// </summary>
    [Theory]
    [InlineData(E_REALM.TARSK)]
    [InlineData(E_REALM.HOLLIN)]
    public void The_hero_of_each_realm_beats_the_drake(E_REALM realm) => Walk.Run(Fight, $"{realm}");

    /// <summary>
    /// The second walk never chooses a realm: it waits for the download question right after the
    /// login, which comes there only if the prologue is left out.
    /// </summary>
    [Fact]
    public void It_can_be_skipped_and_comes_only_once()
    {
        Walk.Run(SkipIt, folder);
        Walk.Run(StartAgain, folder);
    }

    [Fact]
    public void Whoever_quits_in_the_middle_goes_on_to_the_game_at_the_next_start()
    {
        Walk.Run(Quit, folder);
        Walk.Run(StartAgain, folder);
    }

    [Fact]
    public void An_error_in_it_leads_on_to_the_game() => Walk.Run(Fail, folder);

    /// <summary>Chooses a realm, and goes through film and talk to the hint of the controls.</summary>
    internal static void AwaitControls(Walk walk, E_REALM realm = E_REALM.TARSK)
    {
        // The walk must be on its way to the choice of a realm, as Start leaves it.
        Choose(walk, realm);
        // The condition waits for a talk that still has lines to come, so the press skips
        // something.
        walk.Press(walk.Await<UI_Quest_TalkMax>(static talk => !talk.IsLastSay).m_skipButtonGameObj);
        walk.Await(static () => GameAppPrePlay.instance.IsShowControllInfoPopup);
    }

    private static void Fight(string realm)
    {
        // Declared first, the server is disposed last and outlives the walk that talks to it. The
        // other walks keep this order too.
        using var server = new IntroServer();
        // No folder is given, as nothing has to last beyond this walk. The two realms also cover
        // two languages.
        using var walk = Start(server, null, "Prologue" + realm, realm == nameof(E_REALM.TARSK) ? Languages.Japanese : Languages.Korean);
        Choose(walk, Enum.Parse<E_REALM>(realm));
        // The choice counts as over when it is gone, and also when it still exists but is no
        // longer live.
        walk.Await(static () => Loaded.First<UI_CharacterRealm>() is var choice && !(choice.Exists() && choice.IsLive), "the end of the choice");
        Keep("Arrives", 3);
        Keep("Roars", 3);
        var talk = walk.Await<UI_Quest_TalkMax>();
        // Actor 2 is the drake. By the time of the talk its fade must be heading for its default
        // value.
        var fade = ActorManager.instance.Get<MonsterObject>(2)!.MonsterEffectAdapter!.crossFadeValue;
        Assert.Equal(fade.defaultValue, fade.destinationValue);
        Keep("Talk", 1);
        walk.Press(talk.m_skipButtonGameObj);
        walk.Await(static () => GameAppPrePlay.instance.IsShowControllInfoPopup);
        Keep("Controls", 1);
        walk.Press(Key.Escape);
        Keep("Begins", 1);

        var boss = ActorManager.instance.Get<MonsterObject>(2)!;
        var start = walk.Player.Owner.Position;
        // The ground is clicked two units away. After a second the hero must be more than one unit
        // from his start, so a small shift does not pass for a walk.
        walk.Click(start + new Vector3(2, 0, 0));
        walk.StepSeconds(1);
        Assert.NotInRange(Vector3.Distance(start, walk.Player.Owner.Position), 0, 1);
        // A click on the drake's body makes it the manual target instead of a place to walk to.
        walk.Click(boss.Controllers.LivingObjectUtilityController.GetBodyPos());
        Assert.Same(boss, ((PlayerController)walk.Player.Controllers.BController).ManualTarget);

        // From wherever he stands, the attack leads the hero to the drake.
        walk.Hold(Key.S, 1.5);
        // The drake's death ends the loop. The keys 1 to 4 take turns, and every fourth round is
        // kept as a picture: round 5 presses Digit2 and keeps none, round 8 presses Digit1 and
        // keeps one.
        for (var i = 0; !boss.IsDie(); i++)
        {
            walk.Press((Key)((int)Key.Digit1 + i % 4));
            walk.Hold(Key.Space, 2);
            if (i % 4 == 0)
                walk.Keep("Fight");
        }
        Keep("Falls", 0.8);
        Keep("Burns", 2);
        Keep("Victory", 0.8);
        AwaitGame(walk);
        Keep("Goes on", 0.5);

        // Time passes first, so the picture shows the state after the given seconds.
        void Keep(string name, double seconds)
        {
            walk.StepSeconds(seconds);
            walk.Keep(name);
        }
    }

    private static void SkipIt(string folder)
    {
        using var server = new IntroServer();
        using var walk = Start(server, folder, "PrologueSkipped");
        AwaitControls(walk);
        walk.Press(Key.Enter);
        walk.Await(() => walk.Sees("Skip"), "the offer to skip");
        var boss = ActorManager.instance.Get<MonsterObject>(2)!.LivingData;
        // The hero does nothing here, so the loss of health comes from the drake itself. Waiting
        // for it puts the skip in the middle of the fight.
        walk.Await(() => boss.Health.Value < boss.MaxHealth.Value, "the drake burns out");
        walk.Press("Skip");
        AwaitGame(walk);
    }

    private static void Quit(string folder)
    {
        using var server = new IntroServer();
        using var walk = Start(server, folder, "PrologueQuit");
        Choose(walk, E_REALM.HOLLIN);
        walk.StepSeconds(2);
        // The method ends while the film still plays, and disposing the walk is the quitting.
        // StartAgain then shows that a prologue once begun is not offered again.
        Assert.True(MovieSceneManager.instance.IsPlaying);
    }

    private static void StartAgain(string folder)
    {
        using var server = new IntroServer();
        using var walk = Start(server, folder, "PrologueOver");
        AwaitGame(walk);
    }

    [Fact]
    public void The_game_is_downloaded_while_it_is_played() => Walk.Run(DownloadBeside, folder);

    private static void DownloadBeside(string folder)
    {
        using var server = new IntroServer();
        using var walk = Start(server, folder, "PrologueDownload");
        // The option must be set before the question is confirmed. With it the question comes
        // ahead of the realm choice, not after the prologue.
        Loaded.First<Main_Intro>()!.m_PatchOptions.PatchAssetBundleWithGamePlaying = true;
        walk.Press(walk.Await<UI_IntroMessageBox>().btnOk);
        AwaitControls(walk);
        walk.StepSeconds(2);
        // The loading text and the gauge follow a download in real time, so they differ from run
        // to run.
        walk.Varying = ["読み込み中", "<Gauge_Fill"];
        walk.Keep("Controls");
        walk.Press("SkipAll");
        // No second question is awaited: the download agreed to before the prologue leads straight
        // into the game.
        walk.Await<GameApp>();
    }

    [Fact]
    public void A_download_that_fails_beside_it_keeps_quiet_and_begins_anew_after_it() => Walk.Run(FailBeside, folder);

    private static void FailBeside(string folder)
    {
        using var server = new IntroServer { Missing = "dbfilelist.bytes" };
        using var walk = Start(server, folder, "PrologueNoDownload");
        Loaded.First<Main_Intro>()!.m_PatchOptions.PatchAssetBundleWithGamePlaying = true;
        // Waiting for the missed request proves that the download really failed. The second after
        // it gives a message or an error time to show up.
        walk.Await(() => server.Missed > 0, "the failure");
        walk.StepSeconds(1);
        // The file has to be back before the prologue is given up, since the download then begins
        // anew.
        server.Missing = "";
        GameAppPrePlay.instance.GiveUp();
        AwaitGame(walk);
    }

    private static void Fail(string folder)
    {
        using var server = new IntroServer();
        using var walk = Start(server, folder, "PrologueFailed");
        // The choice is awaited first, so that the prologue's objects exist when one is broken
        // below.
        walk.Await<UI_CharacterRealm>();
        // The error is announced before it happens, and the returned function counts how often it
        // came. Without its prefab the hero cannot be made, which must be reported once and not
        // again on the way out.
        var errors = walk.Expect(nameof(NullReferenceException));
        GameAppPrePlay.instance.m_Tarsk.Prefab = null!;
        Choose(walk, E_REALM.TARSK);
        AwaitGame(walk);
        Assert.Equal(1, errors());
    }

    private static Walk Start(IntroServer server, string? folder, string name, Languages language = Languages.Japanese)
    {
        var walk = Walk.AtTitle(server, new() { SeesPrologue = true, Folder = folder }, name);
        // Stored before the login is pressed: the walk then goes on without a notice to close.
        Preferences.Set("SHOW_GUESTLOGIN_WARNING", 1);
        walk.Await<UI_GameServerLogin>();
        // The language is set with the title up and before the press, so that what follows is
        // shown in it.
        GameApp.ActiveLanguage = language;
        walk.Press(walk.Await<UI_GameServerLogin>().btnRecent);
        return walk;
    }

    private static void Choose(Walk walk, E_REALM realm)
    {
        var realms = walk.Await<UI_CharacterRealm>();
        walk.StepSeconds(0.5);
        // The effect marks the choice and is not the button itself. The press goes to its parent.
        walk.Press((realm == E_REALM.TARSK ? realms.realmVesmor : realms.realmCalidre).selectEffect.Parent!);
        walk.Press(realms.nextButton);
    }

    /// <summary>The title goes on, and nothing of the prologue is left.</summary>
    private static void AwaitGame(Walk walk)
    {
        walk.Await<UI_DownloadProcess>();
        walk.Await<UI_IntroMessageBox>();
        // These checks wait until the question is up, when the prologue must have been cleared
        // away. The game fills the same managers and tables later and would meet any leftovers.
        Assert.False(GameAppPrePlay.IsPrePlay);
        Assert.False(Loaded.First<GameAppPrePlay>().Exists() || SceneManager.instance.Exists() || CameraController.instance.Exists());
        Assert.Empty(ActorManager.instance.Actors);
        Assert.Empty(CharacterDataTable.instance.GetAll());
        Assert.Null(SoundManager.audioContainer);
        Assert.Null(Assets.Load<SceneObject>("PrePlay_Warrior"));
    }
}
