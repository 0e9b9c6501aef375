/*
 * Walks through the team match in the real client against a server: from the menu, as a member of
 * a party, and on a slow machine. A walk gives clicks and keys, lets frames go by and keeps
 * pictures under a name, while strikes are dealt directly on the server. AwaitMap and AwaitPhase
 * hold a walk until the client has caught up, and PlayRound and TapRadar wait for the fight
 * themselves. TapRadar has to come before the first round is played, since it reads the gauge
 * after a single strike.
 */
using System.Numerics;
using Engine;
using Server;
using Menu = UI_MenuArena.MenuTypes;

namespace Tests;

public sealed class ColosseumWalks
{
    private const int Field = 1001, Colosseum = 4611;

    [Fact]
    public void A_match_is_played_from_the_menu_to_the_reward_and_asked_for_again() => Walk.Run(Match);

    [Fact]
    public void A_member_follows_his_master_into_a_match() => Walk.Run(Member);

    /// <summary>The film before it is slower there than its phase.</summary>
    [Theory]
    [InlineData("duel")]
    [InlineData("colosseum")]
    public void A_slow_machine_shows_the_result_too(string arena) => Walk.Run(Slow, arena);

    private static void Slow(string arena)
    {
        // Cutscenes are switched on although nobody looks, as it is the film that falls behind the
        // phase here.
        using var walk = Walk.InField(new() { Level = 22 }, WalkSetup.Unseen with { SeesCutscenes = true });
        ContestCourse.All[arena].Ask(walk);
        // Long frames make the machine slow for the whole match; they are shortened again once the
        // result is there.
        walk.Frame = 1;
        walk.Await(() => ContestCourse.HasCome(walk, FIELD_STATE.ARENA_AWARDS), "the end", seconds: 900);
        // Either screen will do, as the two arenas do not end with the same one.
        walk.Await(static () => PacketFlow.TryGetScreen<UI_Colosseum_Reward>(out _) || PacketFlow.TryGetScreen<UI_GameResult_BattleArena>(out _), "the result", seconds: 60);
        walk.Frame = 0.3;
        ContestCourse.GoHome(walk, Field);
    }

    /// <summary>
    /// The master is only a client without a screen; the walk plays the member, who has to be
    /// carried along by what the master asks for.
    /// </summary>
    private static void Member()
    {
        using var walk = Walk.InField(new() { Level = 18, Position = PartySteps.MeetingPlace });
        var master = walk.Meet("Aldis", new() { Level = 18 });
        walk.AcceptInvitationOf(master, "Aldis");
        var request = new CS_RequestManualMatch
        {
            matchArgument = new() { matchType = E_MATCH_TYPE.ARENA_COLOSSEUM_MATCH, mapIndex = Colosseum, playType = ArenaPlayType.RANKED_MATCH },
            listParty = [PartySteps.OwnNumber],
        };
        var key = master.Client.Ask<SC_RequestManualMatch>(request).joinKey;
        // The member's consent has to come before the master starts the match with the key.
        walk.Tap(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        master.Client.Ask<SC_StartManualMatch>(new CS_StartManualMatch { joinKey = key, isAccept = true });
        AwaitMap(walk, Colosseum);
        walk.Await(static () => ColosseumManager.instance.IsPlaying, "the fight");
        Assert.True(walk.Sees(nameof(UI_ColosseumRadar)));

        // A click over the edge of the camp leads up to it, however far beyond.
        var controller = (PlayerController)walk.Player.Controllers.BController;
        // Both places lie outside the camp, one just beyond its edge and one far off. The hero
        // starts at -7 and must stop between -10.5 and -8 either way.
        foreach (var beyond in new[] { -12, -17 })
        {
            // Puts him back to the same place, or the second click would begin at the edge that
            // the first has led to.
            controller.API_SetPosition(new(-7, 0, -34));
            walk.Step(2);
            walk.Click(new Vector3(beyond, 0, -33));
            // Without this check the wait below would also pass if the click had been ignored.
            Assert.True(controller.IsWalkingToClick);
            walk.Await(() => !controller.IsWalkingToClick, "the edge", seconds: 3);
            Assert.InRange(walk.Player.Owner.Position.X, -10.5f, -8);
        }

        // Who presses the automatic play's button only now is led to the fight too.
        while (walk.PressPlayType() != BattlePlayType.Auto) { }
        // Taken only after the button shows automatic play, so the five units are covered by that
        // alone.
        var post = walk.Player.Owner.Position;
        walk.StepSeconds(3);
        Assert.True(Vector3.Distance(walk.Player.Owner.Position, post) > 5, "He waits in his camp.");

        // Who falls reads why the button to stand up on the spot is locked.
        walk.Server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[0].Actor!, uint.MaxValue, isShown: false));
        Assert.Equal(TextEnum.MyLayerController_12001174.Text(), walk.Await<UI_GameResult_Popup>().m_AlarmText.Text);

        // He played by hand at home, and does not run off to hunt there.
        SceneManager.instance.GoToNextScene(Field, null);
        AwaitMap(walk, Field);
        // The fight was switched to automatic play above, so this shows that the choice did not
        // come home with him.
        Assert.Equal(BattlePlayType.Manual, UserDataStorage.BattleInfo.PlayType.Value);
    }

    /// <summary>
    /// Two matches in one walk, as the second is asked for from the result of the first. Each takes
    /// two rounds to win.
    /// </summary>
    private static void Match()
    {
        using var walk = Walk.InField(new() { Level = 18 }, new() { SeesCutscenes = true });
        walk.Varying = [.. Enumerable.Range(0, 10).Select(static digit => $"{digit}")];
        walk.Open<UI_Colosseum>(Menu.Colosseum);
        walk.StepSeconds(1);
        walk.Keep("Lobby");
        walk.Press("LeagueInfo");
        walk.Await<UI_Colosseum_TierPopup>();
        walk.StepSeconds(0.5);
        walk.Keep("Leagues");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press("Start");
        walk.StepSeconds(2);
        walk.Keep("Matching");
        AwaitMap(walk, Colosseum);
        walk.StepSeconds(1);
        walk.Keep("Gathering");
        AwaitPhase(walk, FIELD_STATE.ARENA_ENTER_SCENE);
        walk.StepSeconds(3);
        walk.Keep("Introduction");
        walk.Await<UI_ColosseumRadar>();
        walk.Await<UI_Colosseum_Countdown>();
        walk.StepSeconds(1.5);
        walk.Keep("Countdown");
        // Stands before the first round is played, while the gauge still counts from nothing.
        TapRadar(walk);
        PlayRound(walk, "First");
        walk.StepSeconds(7);
        walk.Keep("Rounds");
        PlayRound(walk, "Second");
        walk.Await<UI_Colosseum_Reward>();
        // Sets a target by hand, so that there is something which could lie over the result.
        PlayerSide.Controller!.UpdateTopGaugeUI(CharacterManager.instance.CharacterList.First(static other => other.IsOtherPlayer));
        walk.StepSeconds(0.5);
        Assert.False(walk.Sees("UI_TargetStatus/Body"), "A target lies over the result.");

        // Who was the best is for the fight to say.
        walk.NotesScreens = false;
        walk.StepSeconds(1);
        walk.Keep("Best");
        walk.StepSeconds(3);
        walk.Keep("Result");
        walk.Press("Detail");
        walk.Await<UI_Colosseum_DetailView>();
        walk.StepSeconds(0.5);
        walk.Keep("Details");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);

        // Once more, without a way through the menu.
        walk.Press("Retry");
        // Asking again leads through the field first, so both maps are awaited in this order.
        AwaitMap(walk, Field);
        AwaitMap(walk, Colosseum);

        // The machine hangs as the film begins: it does not run on into the fight.
        AwaitPhase(walk, FIELD_STATE.ARENA_ENTER_SCENE);
        // Only the server's time jumps, so the client still has the film ahead when the fight is
        // due.
        walk.Server.Advance(TimeSpan.FromSeconds(7));
        walk.Await(static () => ColosseumManager.instance.IsPlaying, "the fight");
        Assert.False(MovieSceneManager.instance.IsPlaying);
        PlayRound(walk, "Third");
        PlayRound(walk, "Fourth");
        walk.Await<UI_Colosseum_Reward>();
        walk.StepSeconds(1);
        walk.Keep("Promoted");
        // This box has to be answered before the button behind it can be pressed.
        walk.Press("UI_BMessageBox_Degrade/Ok");
        walk.Press("ToField");
        AwaitMap(walk, Field);
        walk.NotesScreens = true;
        walk.StepSeconds(1);
        walk.Keep("Back");
        // A few steps show that the hero obeys the keys again before the lobby is opened a second
        // time.
        walk.Hold(Key.W, 1);
        walk.Open<UI_Colosseum>(Menu.Colosseum);
        walk.StepSeconds(1);
        walk.Keep("LobbyAgain");
    }

    /// <summary>The hero strikes everybody down, again when they are back, until the round is won.</summary>
    private static void PlayRound(Walk walk, string name)
    {
        // Waits until the countdown and the messages are gone before the picture is taken, and
        // strikes only after that, as the strikes end the round.
        walk.Await(() => ColosseumManager.instance.IsPlaying, "the fight");
        walk.StepSeconds(8);
        Assert.False(walk.Sees(nameof(UI_Colosseum_Countdown)), "The countdown lies over the fight.");
        walk.Await(static () => PacketFlow.TryGetScreen<UI_Colosseum_Message>(out var line) && !line.m_Message.Owner.IsLive, "the end of the messages, which hide names");
        walk.Keep(name);
        walk.Await(
            () =>
            {
                // Stands inside the condition on purpose: it runs with every check and so fells
                // again those who have come back.
                Strike(walk);
                return ColosseumManager.instance.CurrentFieldState == FIELD_STATE.ARENA_END;
            },
            "the end of the round");
    }

    private static void Strike(Walk walk) => walk.Server.Run(static world =>
    {
        var hero = world.Players[0].Actor!;
        foreach (var enemy in hero.Host.Actors.OfType<StandIn>().Where(actor => !actor.IsDead && actor.IsEnemyOf(hero)).ToList())
            world.Get<Vitals>().Hurt(enemy, hero, enemy.Health, isShown: false);
    });

    /// <summary>Where the radar was clicked the hero's mark stands in the end, whichever way up the map is.</summary>
    private static void TapRadar(Walk walk)
    {
        walk.Await(() => ColosseumManager.instance.IsPlaying, "the fight");
        walk.StepSeconds(0.6);

        // Until they are back nobody is in his way.
        Strike(walk);
        walk.Step(2);
        // One strike has felled four, and nobody of the own side has fallen.
        Assert.Equal(["4", "0"], Loaded.First<UI_Colosseum_Gauge>()!.m_RealmGauges.Select(static side => side.m_GaugeText.Text));
        var radar = walk.Await<UI_ColosseumRadar>();
        // The second angle turns the map upside down; a click that ignored the turn would send him
        // the wrong way.
        foreach (var angle in (int[])[0, 180])
        {
            radar.SetMinimapRotationAngle(angle);
            walk.Step(2);
            // A place three tenths of the way from his mark to the middle of the radar. It is
            // fixed before the click, as the mark moves with him.
            var place = Vector2.Lerp(Mark(), radar.m_RotationAnchor!.ToScreen(Vector2.Zero), 0.3f);
            // The way has to be clearly longer than the 4 allowed at the arrival, or he would pass
            // without having moved.
            Assert.True(Vector2.Distance(place, Mark()) > 8);
            walk.Click(place);
            Assert.True(radar.IsForceMoving);
            walk.Await(() => !radar.IsForceMoving, "the arrival", seconds: 10);
            walk.Step(2);
            Assert.True(Vector2.Distance(place, Mark()) < 4, $"The hero is at {Mark()} of the radar, not at {place}.");
        }

        // What comes in a few seconds is counted down at its place.
        radar.PlayAlarm(2, walk.Player.Owner.Position + new Vector3(12, 0, 0));
        walk.Step(2);
        // Exactly one marker, which begins with the full two seconds.
        Assert.Equal("2", Assert.Single(Alarms()).m_Text.Text);
        walk.Keep("Alarm");
        walk.Await(() => Alarms().Length == 0, "the alarm to go", seconds: 5);
        // The loop has left the radar at 180, so it is turned back for the rounds that follow.
        radar.InitMinimapAngle();

        // Looks the markers up anew with each call, which lets the wait above notice that the last
        // one is gone.
        UI_ColosseumRadarAlarmMarker[] Alarms() => radar.Owner.GetAllBelow<UI_ColosseumRadarAlarmMarker>();
        Vector2 Mark() => radar.m_MyMarkerController.m_MarkerPrefab.rectTransform.ToScreen(Vector2.Zero);
    }

    private static void AwaitPhase(Walk walk, FIELD_STATE phase) => walk.Await(() => ColosseumManager.instance.CurrentFieldState == phase, $"{phase}");

    private static void AwaitMap(Walk walk, int map)
    {
        // The right scene alone is not enough: the loading must be over and the server's side of
        // it complete, or the next click would come too early.
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete, $"map {map}");
        walk.StepSeconds(0.5);
    }
}
