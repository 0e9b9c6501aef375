/*
 * Plays tutorial events against a running field and checks what they leave behind. Commands runs
 * single rows through Play, which starts the event's routine without a tutorial around it. Waits
 * needs whole tutorials, so Begin writes its rows over the script of Welcome in the shared table
 * and starts that. Overlap runs two of the table's own tutorials at once and compares the state
 * before and after. Changes to the table stay for the rest of a walk, so the order of the steps
 * matters.
 */
using System.Numerics;
using Engine;
using Events = TutorialEventData.TutorialEventTypes;

namespace Tests.Features.Tutorial;

/// <summary>What the events of a script do, each by itself.</summary>
public class ScriptWalks
{
    private const int Welcome = 620001;

    /// <summary>
    /// Read anew at each use, so that no manager of an earlier walk is held on to.
    /// </summary>
    private static TutorialManager Tutorials => TutorialManager.instance;
    private static TutorialDataTable Table => TutorialDataTable.instance;

    [Fact]
    public void Events_command_actors_and_screens() => Walk.Run(Commands);

    [Fact]
    public void Events_wait_for_the_player() => Walk.Run(Waits);

    [Fact]
    public void A_second_tutorial_within_the_first_loses_nothing_of_what_that_has_stopped() => Walk.Run(Overlap);

    private static void Commands()
    {
        using var walk = Walk.InField(new() { Level = 10 }, WalkSetup.Unseen);
        var (player, start) = (walk.Player, walk.Player.Owner.Position);

        Play(walk, Events.SetPosition, $"player/{start.X + 5}/{start.Y}/{start.Z}/0/90/0");
        Assert.InRange(Vector3.Distance(start + new Vector3(5, 0, 0), player.Owner.Position), 0, 1);
        Play(walk, Events.SetStatus, $"player/{(int)StatusData.StatusTypes.Attack}/4321");
        Assert.Equal(4321, player.CharacterData.StatusCurrent.GetValue(StatusData.StatusTypes.Attack), 1f);
        Play(walk, Events.SetPlayerName, "player/Sir Test");
        Assert.Equal("Sir Test", player.CharacterData.CharacterNick);

        // The map keeps its own monsters.
        var known = MonsterManager.instance.MonstersByFieldObjectID.ToArray();
        // Both get the same place but different names. The map's monsters were copied to an array
        // beforehand, and looking them up again shows that no new one has taken over a known ID.
        foreach (var name in new[] { "First", "Second" })
            Play(walk, Events.CreateMonster, $"120101/{start.X}/{start.Y}/{start.Z + 4}/0/0/0/{name}/0");
        Assert.All(known, monster => Assert.Equal(monster.Value, MonsterManager.instance.GetMonsterByFieldObjectID(monster.Key)));
        var (first, second) = (Loaded.Object("First")!, Loaded.Object("Second")!);
        Assert.NotEqual(first.Get<MonsterObject>()!.m_fieldMobIDInServer, second.Get<MonsterObject>()!.m_fieldMobIDInServer);
        Play(walk, Events.LookAtObject, "player/First");
        // The height is dropped, as he turns on the ground. A dot product of 0.95 allows about 18
        // degrees, and the bound above 1 leaves room for rounding.
        Assert.InRange(Vector3.Dot(player.Owner.Forward, Vector3.Normalize((first.Position - player.Owner.Position) with { Y = 0 })), 0.95f, 1.01f);

        // Whatever a script leaves switched off comes back when no tutorial runs.
        Play(walk, Events.EnablePlayerCommand, "0");
        // Play steps two frames after the event has ended, so this also shows that the switch
        // holds until the script sets it back.
        Assert.False(InputManager.instance.Enabled);
        Play(walk, Events.EnablePlayerCommand, "1");
        Assert.True(InputManager.instance.Enabled);
        Play(walk, Events.RunScript, "UISubLayerOff/gadget/etc");
        Assert.False(UIManager.IsLayerOn(UIManager.instance.GetLayerTransform(UIFrame.Layer.USER, UIFrame.SubLayer.GADGET)));
        Play(walk, Events.RunScript, "UISubLayerOn/gadget/etc");
        Assert.True(UIManager.IsLayerOn(UIManager.instance.GetLayerTransform(UIFrame.Layer.USER, UIFrame.SubLayer.GADGET)));
        Play(walk, Events.FadeInOut, "0.2/0.2/0.2/1");
        // The event ends before its fade does: the fader is still at work when Play returns, and
        // must be gone a second later.
        Assert.True(Loaded.First<TutorialManager>()!.Owner.GetBelow<ScreenFader>()!.IsEnabled());
        walk.StepSeconds(1);
        Assert.False(Loaded.First<TutorialManager>()!.Owner.GetBelow<ScreenFader>().Exists());

        // Scripts choose their way.
        Assert.Equal(3, Play(walk, Events.SwitchByCharacter, "3/4/5/6/7/8").NextEventIndex);
        Assert.Equal(1, Play(walk, Events.IsAutoEquiped, "1/2").NextEventIndex);
        // These two have no assertion of their own. They pass if the row has no faults and its
        // routine comes to an end.
        Play(walk, Events.OnClickButton, "nobody");
        Play(walk, Events.Trace, "nobody/player/1");
    }

    /// <summary>
    /// Split has to come before the check, as it takes the value apart. The wait lasts until the
    /// routine has ended, so an event that needs the player's answer cannot be played this way.
    /// </summary>
    private static TutorialEventData Play(Walk walk, Events type, string value)
    {
        var row = new TutorialEventData { Type = type, Value = value };
        row.Split();
        Assert.Empty(row.FindFaults());
        var run = Tutorials.StartRoutine(Tutorials.CoTutorialEvent(row, new(1)));
        walk.Await(() => !run.IsRunning);
        walk.Step(2);
        return row;
    }

    private static void Waits()
    {
        using var walk = Walk.InField(new() { Level = 10, Tutorials = [] }, new() { IsDeveloper = true, AllowsCheats = true });
        // The reset asks first, and only after the OK is Welcome among the tutorials that remain.
        CheatManager.instance.SendPacket(E_CHEAT_TYPE.TUTORIAL_RESET, "");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        Assert.Contains(Welcome, Tutorials.Model.RemainTutorialIndices);

        // A row can strike off others, without their rewards.
        var row = Table.GetTutorialItemFromPool(Welcome);
        (row.FilterType, row.FilterValues1) = (TutorialData.FilterTypes.RemoveTutorials, [.. Table.TutorialDictionary.Keys]);
        // The filter was changed in the loaded row, so it is prepared again before use. Its values
        // are the keys of the whole table, Welcome included, hence nothing remains, and the gold
        // still at zero shows that no reward was paid.
        row.Prepare();
        Tutorials.DoRemove(Welcome);
        walk.Await(static () => Tutorials.Model.RemainTutorialIndices.Count == 0);
        Assert.Equal(0, UserDataStorage.AccountInfo.Value.GetCurrency(CurrencyType.Gold, 0));

        // Counts the ends of the four scripts below, which wait for 1, 2, 3 and 4 in turn.
        var ended = 0;
        Tutorials.OnTutorialsCompleted.Add(() => ended++);

        // Whoever declines, ends the tutorial.
        Begin((Events.ConfirmPopup, "가방/가방을 열어 볼까요?"), (Events.Say, "0/0"), (Events.Say, "0/0"), (Events.Wait_TriggerUIOpen, "nothing"));
        walk.Await<UI_BMessageBox>();
        // The tutorial is struck off while its question is still open. Declining must nevertheless
        // report the end, or the wait for the first one fails.
        Tutorials.ClearDoing();
        walk.Press(Key.Escape);
        walk.Await(() => ended == 1);

        // What was struck off while it ran is whole the next time.
        Begin(
            (Events.ConfirmPopup, "가방/가방을 열어 볼까요?"), (Events.Wait_TriggerUIOpen, nameof(UIPage_Inventory)),
            (Events.Wait_HasOpendUI, nameof(UI_CharacterInfo) + SceneObject.CopySuffix), (Events.ShowPopup_ContentsOpen, "열림/가방/Icon_GrowAssignment_InGame/1"));
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.Press("Inventory");
        walk.Await<UI_CharacterInfo>();
        // The page may be closed only when the script is known to wait for that. Closing it
        // earlier would not show that the closing is what leads on to the notice.
        walk.Await(() => Tutorials.WaitReason == TutorialData.TutorialWaitReasons.TutorialEventHasOpenUI);
        walk.StepSeconds(1);
        walk.Press("m_btnPrevious");
        walk.Await<UI_ContentsOpen_Message>();
        walk.StepSeconds(1);
        walk.Keep("Notice");
        walk.Await(() => ended == 2);

        // A script that leads nowhere ends it too.
        Begin((Events.RunScript, "NoSuchCommand"), (Events.Say, "0/0"), (Events.InputMask, "0/0"), (Events.AddItem, "620001"));
        walk.Expect("reward 모자람, coin");
        walk.Await(() => ended == 3);
        walk.Expect(nameof(DataNotFoundException));
        // Begin finds its first row through this index, so this step has to stay behind the last
        // Begin. The tutorial must count as ended although its event cannot be found.
        Table.GetTutorialItemFromPool(Welcome).EventIndex = 99;
        Tutorials.Do(Welcome, bypassServerHandshake: true);
        walk.Await(() => ended == 4);
        // The bag opens by a normal press, so the failed script has not kept the input to itself.
        walk.Press("Inventory");
        walk.Await<UI_CharacterInfo>();
    }

    private static void Overlap()
    {
        const int Growth = 620007, Sets = 620008, LookAround = 620710, SlimeHunt = 1010351;
        using var walk = Walk.InField(new() { Level = 14, Story = 103010102 }, WalkSetup.Unseen);
        var quests = QuestManager.instance;
        quests.OnClickAcceptNewQuest(QuestGroupDataTable.instance.Get(SlimeHunt)!, null);
        walk.Await(() => quests.UserTargetQuest?.QuestGroupIndex == SlimeHunt && !quests.ContainQuestEvent());
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        ChatManager.instance.ShowChat(true);
        // Quest, automatic play and chat were all set beforehand, so that a loss of any of them
        // shows. The tuples are compared by value.
        var before = State();
        walk.Press("Inventory");
        walk.Await<UI_CharacterInfo>();

        // Both stop the quest, and wait until the bag is closed.
        foreach (var tutorial in new[] { Growth, Sets })
        {
            // Leads from the first event straight to the row at LookAround, past whatever lay
            // between. Both scripts are then held up by the open bag.
            Table.GetTutorialEventItemFromPool(Table.GetTutorialItemFromPool(tutorial).EventIndex).NextEventIndex = LookAround;
            Tutorials.Do(tutorial, bypassServerHandshake: true);
            // The second tutorial starts when the first has already stopped the quest. If it took
            // that for the state to restore, the comparison below would fail.
            walk.StepSeconds(1);
        }
        Assert.Equal(2, Tutorials.Model.DoingIndices.Count);
        walk.Press(Key.Escape);
        walk.Await(static () => !Tutorials.IsDoingTutorial);
        Assert.Equal(before, State());

        // He has just taken a step by hand, and goes on after the next one.
        walk.Hold(Key.S, () =>
        {
            walk.Await(() => quests.UserTargetQuest is null, "his own way", seconds: 1);
            // Starts while walking by hand has left him without a target quest, so there is none
            // to note at this moment. The two seconds further down give automatic play time to
            // take the quest up again.
            Tutorials.Do(Sets, bypassServerHandshake: true);
            walk.Step(2);
        });
        walk.Await(static () => !Tutorials.IsDoingTutorial);
        walk.StepSeconds(2);
        Assert.Equal(before, State());

        (int?, BattlePlayType, bool) State() =>
            (quests.UserTargetQuest?.QuestGroupIndex, UserDataStorage.BattleInfo.PlayType.Value, UIManager.instance.Get<UI_Chat>()!.m_view.Active);
    }

    /// <summary>Puts other events into the script that there is, and plays it.</summary>
    private static void Begin(params (Events Type, string Value)[] script)
    {
        var index = Table.GetTutorialItemFromPool(Welcome).EventIndex;
        foreach (var (type, value) in script)
        {
            var row = Table.GetTutorialEventItemFromPool(index);
            (row.Type, row.Value) = (type, value);
            row.Split();
            // Follows the chain that the table has, so a script must not be longer than that. Rows
            // behind the last one written keep their content and play on if its NextEventIndex
            // leads there.
            index = row.NextEventIndex;
        }
        Tutorials.Do(Welcome, bypassServerHandshake: true);
    }
}
