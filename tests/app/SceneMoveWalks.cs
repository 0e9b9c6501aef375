/*
 * Plays changes of map through the running client and checks which question comes up and what each
 * answer does. Each test hands one static method to Walk.Run; the method opens its own walk in a
 * field, asks SceneManager for a move, answers through Give or Close, and waits for the result
 * with AwaitMap or AwaitField. The game's state lives in singletons that outlast a single step, so
 * the steps of a method depend on their order: each starts from the map, the fight or the open
 * request that the one before it left behind.
 */
using Engine;

namespace Tests.App;

/// <summary>The questions before a move, and where each answer leads.</summary>
public class SceneMoveWalks
{
    /// <summary>
    /// The first walk starts in Field, so Town and Canyon are real moves that need a question,
    /// while Field and Nowhere are turned down without one.
    /// </summary>
    private const int Field = 1001, Town = 1002, Canyon = 1003, OtherRealmsField = 2001, Border = 3001, Nowhere = 77, HardForge = 4103;

    /// <summary>
    /// NotAsked means that no box is waited for at all; it is not a third button.
    /// </summary>
    private enum Answer { NotAsked, Ok, Cancel }

    [Fact]
    public void The_player_moves_when_he_agrees_and_only_then() => Walk.Run(SceneMoves);

    [Fact]
    public void A_player_is_called_or_followed_only_after_an_OK() => Walk.Run(CallAndFollow);

    [Fact]
    public void A_player_who_is_let_in_nowhere_chooses_a_character() => Walk.Run(RefusedTwice);

    private static SceneManager Scenes => SceneManager.instance;

    private static void SceneMoves()
    {
        using var walk = Walk.InField(new() { Level = 22 });
        // Taken before the first move and compared after the last, so that a change of map which
        // lights or clears an indicator shows up.
        var redDots = RedDots();
        var wasLoading = false;
        // Compares each look at the loading screen with the one before. It fails only on the look
        // at which the screen has just gone: wasLoading true, isLoading false, and the fader not
        // enabled.
        walk.Watch = () =>
        {
            var isLoading = UIManager.instance.uiLoading.Exists();
            Assert.True(isLoading || !wasLoading || MovieSceneManager.instance.m_screenFader.IsEnabled(), "The new map flashes up before it fades in.");
            wasLoading = isLoading;
        };
        (int Target, Answer Answer, int EndsIn)[] cases =
        [
            (Nowhere, Answer.NotAsked, Field),
            (Field, Answer.NotAsked, Field),
            (Town, Answer.Cancel, Field),
            (Town, Answer.Ok, Town),
            (Canyon, Answer.Cancel, Town),
            (Canyon, Answer.Ok, Canyon),
        ];
        // The rows build on each other: Cancel for Canyon ends in Town only because the row before
        // it moved him there.
        foreach (var (target, answer, endsIn) in cases)
        {
            // A list and not a flag, so that a callback that comes twice, or not at all, fails as
            // well. Without a question it still has to come once, with false.
            var heard = new List<bool>();
            Scenes.AskToMoveScene(target, heard.Add);
            Give(walk, answer);
            Assert.Equal([answer == Answer.Ok], heard);
            AwaitMap(walk, endsIn);
        }

        // The last field is the one that he is in: he leaves it and joins it again.
        Scenes.GoToPrevField();
        // Canyon is the current map before and after this move, so AwaitMap alone could pass
        // before he has left. Seeing the loading screen first proves that the move began.
        walk.Await(static () => ClientLoading.IsLoading, "the loading screen");
        AwaitMap(walk, Canyon);
        Assert.Equal(redDots, RedDots());

        // Somebody strikes him while he reads the question.
        var told = new List<bool>();
        // The fight has to begin between the question and the OK: the box is already open, and the
        // OK must still end in false.
        Scenes.AskToMoveScene(Town, told.Add);
        var box = walk.Await<UI_BMessageBox>();
        GameApp.instance.BattleModeEnable();
        Close(box, Answer.Ok);
        Assert.Equal([false], told);

        // Neither a friend nor a goal on another map gets him out of the fight.
        Action[] waysOut =
        [
            static () => Scenes.FollowUser(0, 2, 77, "Mira", Field, E_FIELD_JOIN_TYPE.FRIEND, 1, 0, summon: false),
            static () => UtilCode.ShowOpenMapMessageBox(Field, []),
        ];
        // The battle mode from the step above is still on, which is what both ways run into. Half
        // a second gives a box time to appear before its absence counts.
        Assert.All(waysOut, way =>
        {
            using (Intent.User.Resume())
                way();
            walk.StepSeconds(0.5);
            Assert.False(walk.Sees(nameof(UI_BMessageBox)));
        });
    }

    /// <summary>
    /// Lists every target below Max that shows anything, in the order of the enum, so that two
    /// lists taken at different times can be compared directly.
    /// </summary>
    private static List<IndicatorTarget> RedDots() => [.. Enum.GetValues<IndicatorTarget>().Where(static target => target < IndicatorTarget.Max && IndicatorManager.GetIndicatorState(target) != IndicatorState.No)];

    private static void CallAndFollow()
    {
        using var walk = Walk.InField(new() { Level = 12 });
        // Starts at the player's own number and is raised before each use, so it is never his own.
        var stranger = walk.Player.CharacterData.CharacterNumber;

        // A conflict that soon begins keeps nobody who is elsewhere.
        walk.Server.Advance(TimeSpan.FromMinutes(25));
        // The server's clock was moved, but the client's view of it is what counts here, so the
        // walk waits until that has caught up.
        walk.Await(static () => NetworkManager.ServerNow.Minute >= 25, "the time");
        // The same minute keeps a player in Border and not in Canyon; the last step of this walk
        // relies on that.
        Assert.Equal([false, true], new[] { Canyon, Border }.Select(static map => ConflictManager.instance.IsKeptBy(SceneDataTable.instance.Get(map)!)));
        foreach (var answer in new[] { Answer.Cancel, Answer.Ok })
        {
            stranger++;
            AssertAsksForRoom(answer, () => Scenes.FollowUser(0, 2, stranger, "Mira", Canyon, E_FIELD_JOIN_TYPE.FRIEND, 1, 0, summon: false));
            AssertAsksForRoom(answer, () => Assert.True(Scenes.RequestSummmonUser(2, stranger, "Mira", Field, E_FIELD_JOIN_TYPE.FRIEND, true)));
        }

        // A second call has to wait, and a refusal's OK leads nowhere.
        Assert.False(Scenes.RequestSummmonUser(2, stranger, "Mira", Field, E_FIELD_JOIN_TYPE.FRIEND, true));
        Scenes.FollowUser(0, 2, stranger, "Mira", OtherRealmsField, E_FIELD_JOIN_TYPE.FRIEND, 1, 0, summon: false);
        walk.Await<UI_BMessageBox>().OnClickOK();
        // This tells something only because AssertAsksForRoom sets the handler back to null after
        // each request.
        Assert.Null(PacketFlow.OnSCFieldHostChannelInfo);

        // Nobody is called to where a conflict soon begins.
        walk.StepSeconds(1);
        // Border is the map that IsKeptBy answered true for above. The call then names a new
        // number, so that it does not repeat the earlier one.
        Scenes.Assume(SceneDataTable.instance.Get(Border)!);
        Assert.False(Scenes.RequestSummmonUser(2, stranger + 1, "Mira", Field, E_FIELD_JOIN_TYPE.FRIEND, true));
        walk.Await<UI_BMessageBox>().OnClickOK();

        // A handler for the channel answer is there only once the client has asked for room, so
        // its presence shows whether the OK went through. It is cleared by hand, or the next
        // Cancel would find the handler of an earlier OK.
        void AssertAsksForRoom(Answer answer, Action ask)
        {
            ask();
            Close(walk.Await<UI_BMessageBox>(), answer);
            Assert.Equal(answer == Answer.Ok, PacketFlow.OnSCFieldHostChannelInfo is not null);
            PacketFlow.OnSCFieldHostChannelInfo = null;
            walk.StepSeconds(1);
        }
    }

    private static void RefusedTwice()
    {
        using var walk = Walk.InField(new() { Level = 12 });
        // A dungeon that is not for him yet tells why not, once.
        Scenes.GoToNextScene(HardForge, partyMatch: false);
        var reason = walk.Await<UI_BMessageBox>();
        Assert.Equal(TextEnum.FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND.Text(), reason.m_uiTextContents.Text);
        reason.OnClickOK();
        // Waits until he is back in the field before looking for a box, so that a second telling
        // of the reason would be seen.
        walk.AwaitField();
        Assert.False(walk.Sees("UI_BMessageBox"));

        // He has left his host by now: what leads him back does not wait until he stands still.
        UI_BMessageBox refusal = null!;
        // The key stays down from before the refusal until after the check, so the box has to come
        // and stay while he is walking.
        walk.Hold(Key.W, () =>
        {
            Scenes.GoToScene(Nowhere, E_FIELD_JOIN_TYPE.REALM);
            refusal = walk.Await<UI_BMessageBox>();
            walk.StepSeconds(0.5);
            Assert.True(walk.Sees("UI_BMessageBox"));
        });
        // Has to be in the sequence before the OK, since the OK starts the way back.
        Scenes.Sequence.AddPrevScene(Border);
        refusal.OnClickOK();

        // Nobody answers the second one.
        walk.Frame = 0.1;
        // No map follows here: the list of characters comes up, and it is ready only when its
        // select button can be used.
        walk.Await<UI_CharacterCreate>(static window => window.m_characterInfo.m_btnSelect.IsUsable).m_characterInfo.OnClick_Select();
        walk.AwaitField();
    }

    /// <summary>
    /// Waits for a box only if one is expected, but lets a second pass in each case, so that
    /// callbacks have run when the caller checks them.
    /// </summary>
    private static void Give(Walk walk, Answer answer)
    {
        if (answer != Answer.NotAsked)
            Close(walk.Await<UI_BMessageBox>(), answer);
        walk.StepSeconds(1);
    }

    private static void Close(UI_BMessageBox box, Answer answer)
    {
        if (answer == Answer.Ok)
            box.OnClickOK();
        else
            box.OnClickCancel();
    }

    /// <summary>
    /// Waits for the scene's number first and for the playable field second. The first wait passes
    /// at once if he is already on that map.
    /// </summary>
    private static void AwaitMap(Walk walk, int map)
    {
        walk.Await(() => Scenes.CurrentScene?.SceneID == map, $"the map {map}", seconds: 60);
        walk.AwaitField();
    }
}
