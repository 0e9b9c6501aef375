/*
 * Plays awakening through the client's own windows: trials, class tree, preview, celebration,
 * change of branch, and the question asked during a party match. Each fact runs one scenario with
 * Walk.Run, and small helpers cover the stretches that recur. The server is touched directly only
 * to credit kills or mark a trial as done. Class numbers and the scroll come from AwakeningTests.
 * Most steps wait for a window or let some time pass before a picture or press, so their order
 * matters.
 */
using Brask.UI;
using Engine;
using Server;
using Tests.Features;
using Tests.Server;

namespace Tests;

public class AwakeningWalks
{
    /// <summary>
    /// The class is read anew on each use, since awakenings and branch changes alter it during a
    /// walk.
    /// </summary>
    private static int PlayersClass => CharacterManager.instance.Player!.CharacterData.CharacterTableIndex;

    [Fact]
    public void A_player_passes_the_trials_awakens_twice_and_changes_the_branch() => Walk.Run(Awakening);

    [Fact]
    public void The_classes_of_the_tree_show_their_skills() => Walk.Run(AwakeningPreview);

    [Fact]
    public void An_awakening_gives_up_a_match_if_the_player_agrees() => Walk.Run(AwakeningInMatch);

    [Fact]
    public void What_an_awakening_opens_is_explained_and_a_button_leads_there() => Walk.Run(AwakenedContents);

    private static void AwakenedContents()
    {
        // One awakening puts the character in the first grade, so the tree holds both a class he
        // has reached and a branch he has not.
        using var walk = Walk.InField(new() { Level = 15, Awakenings = 1 });
        OpenBoard(walk, "Tree");
        var contents = walk.Await<UI_AwakenBoard_Info>().m_Gains.m_ContentList;
        Choose(walk, AwakeningTests.DefenceBranch);
        walk.Press(Walk.Row(contents, 0));
        walk.StepSeconds(0.4);
        walk.Keep("NotYet");
        walk.Press("m_OkButton");
        // For a class already reached, the explanation also has a button that leads to the new
        // feature.
        Choose(walk, AwakeningTests.FirstGrade);
        walk.Press(Walk.Row(contents, 1));
        walk.StepSeconds(0.4);
        walk.Keep("Opened");
        walk.Press("m_MoveDirectButton");
        walk.Await<UI_AwakenSoulInfo>();
        walk.StepSeconds(1);
        // Moving on must close the explanation, or it would lie over the page it leads to.
        Assert.Null(UIManager.instance.Get<UI_ShowContent_Popup>());
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        walk.Keep("Back");
    }

    private static void Awakening()
    {
        // Level 22 is enough for both awakenings, so the trials are all that stands between them.
        using var walk = Walk.InField(new() { Level = 22 });
        // A second player without a game window proves that others are told of the awakening.
        using var watcher = new ThinClient();
        watcher.Play(walk.Server, new() { Serial = "Bob", Name = "Bob" });
        // Attack and first skill are noted before the change: the attack must grow, while the
        // skill must keep its slot.
        var (attack, skill) = (walk.Player.CharacterData.TotalAttack, walk.Player.Controllers.ActiveSkillController.Skills[0]);
        Assert.Equal(IndicatorState.Attention, IndicatorManager.AwakenIndicatorInformation.IndicatorState);

        OpenBoard(walk, "Tree");
        Choose(walk, AwakeningTests.FirstGrade);
        walk.Keep("NextClass");
        walk.Press("Trials");
        walk.StepSeconds(0.4);
        walk.Keep("Trials");
        walk.Press("Goals");
        walk.Keep("Goals");
        walk.Press(Key.Escape);
        walk.Press("Accept");
        StayHere(walk);
        var book = walk.Open<UI_QuestPage>(UI_PlayButtonSystem.ShortcutMenuItems.Quest);
        walk.StepSeconds(0.6);
        walk.Keep("InTheBook");
        walk.Press(Key.Escape);
        // The book counts as closed whether it was destroyed or merely hidden.
        walk.Await(() => !book.Exists() || !book.Owner.Active);
        OpenBoard(walk, "OnTrial");
        walk.Press("Progress");
        StayHere(walk);
        // The trial ends with the prompt back to the board, where the Awaken button is pressed
        // next.
        FinishTrial(walk);

        walk.Press("Awaken");
        walk.StepSeconds(0.4);
        walk.Keep("Confirm");
        walk.Press("Choose");
        Celebrate(walk, "First");
        Assert.Equal((uint)AwakeningTests.FirstGrade, watcher.Wait<SC_CharacterAwakeNotify>().awakeCharindex);
        Assert.True(walk.Player.CharacterData.TotalAttack > attack);
        Assert.Equal(skill, walk.Player.Controllers.ActiveSkillController.Skills[0]);

        // Play leads on to the second trial, which is accepted like the first, so the same two
        // helpers follow.
        walk.Press("Play");
        walk.Press("UI_Alarm_GetSpecializeSkill/Ok");
        StayHere(walk);
        FinishTrial(walk);
        walk.Press("Awaken");
        walk.StepSeconds(0.4);
        walk.Press(Walk.Row(walk.Await<UI_AwakenBoard_Select>(board => board.Owner.Active).m_AwakenJobUIInfos[0].m_SpecializeList, 0));
        walk.Await<UI_Skill_Tooltip_Awaken>();
        // The pointer still rests where the tooltip was opened. Another click there must leave it
        // standing.
        walk.Click(Input.Mouse);
        Assert.True(walk.Sees("UI_Skill_Tooltip_Awaken"));
        walk.Keep("Branches");
        walk.Press("SecondBranch/Choose");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        Celebrate(walk, "Second");
        Assert.Equal(AwakeningTests.DefenceBranch, PlayersClass);
        // With both awakenings done, nothing more is on offer at this level and the mark in the
        // menu must be gone.
        Assert.Equal(IndicatorState.No, IndicatorManager.AwakenIndicatorInformation.IndicatorState);
        walk.Press(Key.Escape);
        walk.StepSeconds(2);
        walk.Keep("InField");
        walk.Press("UI_Alarm_GetSpecializeSkill/Ok");
        ChangeBranch(walk);
    }

    /// <summary>
    /// Expects a player in the defence branch with the scroll in his bag. One is spent on the
    /// change, and another must be left for the second try, which is refused.
    /// </summary>
    private static void ChangeBranch(Walk walk)
    {
        var bag = walk.Open<UI_CharacterInfo>(UI_PlayButtonSystem.ShortcutMenuItems.Inventory);
        walk.StepSeconds(0.7);
        walk.Press("Tabs/Material");
        walk.Press(BagWalks.Inspect(walk, bag, AwakeningTests.JobChangeScroll).m_ButtonUse);
        walk.Press(TextEnum.JOB_CHANGE_08.Text());
        walk.Await<UI_AwakenTreeChange_Popup>();
        walk.StepSeconds(0.4);
        walk.Keep("ChangeBranch");
        walk.Press("Confirm");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        Assert.Equal(AwakeningTests.AttackBranch, PlayersClass);
        walk.StepSeconds(1);
        // The character shown beside the bag must wear the new branch's aura as well. If it is
        // missing, the tree of objects becomes the failure's message.
        Assert.True(UIPage_Inventory.FieldPreviewCharacterObject!.Owner.FindBelow("FX_Aura_Warrior2").Exists(), Walk.Tree());
        walk.Keep("Changed");

        // Not again so soon.
        walk.Press(BagWalks.Inspect(walk, bag, AwakeningTests.JobChangeScroll).m_ButtonUse);
        var refusal = walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.4);
        walk.Keep("NotNow");
        walk.Press(refusal.m_uiButtonOk);

        // The lists hold all that is new, so the player can put out its red dot.
        var dots = IndicatorManager.SpecializeIndicatorInformation;
        // Clearing entry by entry proves that the mark hangs on nothing outside these lists: one
        // left over would still light it at the check below.
        foreach (var info in UserDataStorage.SpecializeInfo.Value.GetAllInfo())
            dots.ClearGetNewSpecialSkillBySpecialinzeInfo(info);
        Assert.False(dots.HasGetNewSpecializeSkill());
    }

    private static void AwakeningInMatch()
    {
        using var walk = Walk.InField(new() { Level = 16 });
        // The trial is marked as done on the server, so at level 16 nothing but the match stands
        // in the way.
        walk.Server.Run(static world => world.Players[0].Character.State<QuestLog>().Completed.Add(AwakeningTests.FirstTrial));
        walk.Press(Walk.Row(walk.Open<UI_AttributeDungeon>(UI_MenuArena.MenuTypes.EliteDungeon).m_scrollView, 0));
        walk.Press(walk.Await<UI_DungeonEnter>().m_playPartyAuto);
        walk.Await<UI_PartyMatchWaiting>();

        // The request is sent through the client's packet flow, which asks first because a match
        // is being sought. Cancel must keep the search going.
        PacketFlow_Awaken.Send_CS_CharacterAwake(AwakeningTests.FirstGrade);
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonCancel);
        // Half a second gives a wrongly sent request time to end the search before the check.
        walk.StepSeconds(0.5);
        Assert.True(PartyMatchingManager.instance.IsPartyMatching);

        // The same request, this time agreed to, ends the search and awakens him.
        PacketFlow_Awaken.Send_CS_CharacterAwake(AwakeningTests.FirstGrade);
        walk.Keep("Question");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.Await<UI_AwakenComplete>();
        Assert.False(PartyMatchingManager.instance.IsPartyMatching);
    }

    private static void AwakeningPreview()
    {
        // At level 12 the archer is below the 15 needed for the first grade, so the board shows a
        // class he can look at but not take.
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 12 });
        OpenBoard(walk, "Tree");
        Choose(walk, 1001002);
        walk.Keep("LevelTooLow");
        walk.Press("Trials");
        walk.StepSeconds(0.4);
        walk.Keep("TrialsToCome");
        walk.Press(Key.Escape);
        walk.Press("Preview");
        var preview = walk.Await<UI_AwakenCharacter_Preview>();
        // The page is held in a variable because the last check needs it after it has been left.
        var page = (UIPage_AwakenCharacter_Preview)UIManager.instance.PageController.CurrentPage!;
        // The preview opens with the first skill by itself, without a press.
        walk.Await(() => page.AwakenPreviewCharacterObject!.CompareAIState(AIStateTypes.Skill01));
        walk.StepSeconds(0.6);
        walk.Keep("Opening");
        // While a skill is playing, another class cannot be chosen, so the index stays as it was.
        // The same choice succeeds further down, once the animation is over.
        Choose(walk, 1003102);
        Assert.Equal(1001002, page.AwakenPreviewCharacterIndex);

        walk.Await(() => !preview.IsOnSkillAnimation);
        // The buttons count from zero, so button 2 plays Skill03.
        walk.Press(preview.m_coolTimeUI[2].Owner.Get<Button>()!);
        walk.Await(() => page.AwakenPreviewCharacterObject!.CompareAIState(AIStateTypes.Skill03));
        walk.StepSeconds(0.8);
        walk.Keep("Skill");
        walk.Await(() => !preview.IsOnSkillAnimation);

        walk.PointAt(preview.m_SpecializeButtons[0].Owner);
        // The button is held down, not clicked, and the tooltip must still be live after a second.
        // It is let go afterwards so that later presses start clean.
        walk.Display.Next.ButtonsDown = MouseButtons.Left;
        walk.StepSeconds(1);
        Assert.True(walk.Await<UI_Skill_Tooltip_Awaken>().IsLive);
        walk.Keep("Specialization");
        walk.Display.Next.ButtonsDown = MouseButtons.None;
        walk.StepSeconds(0.2);

        Choose(walk, 1003102);
        // The parts are fetched after the choice, from the character that now stands for the third
        // grade.
        var parts = page.AwakenPreviewCharacterObject!.Appearance.CharacterData.PartGameObjectInfo!;
        // The first change starts by itself and the second by the press that ends the first round.
        // Each time the usual body must be back when the skill is over. The last press starts
        // another change shortly before the preview is left.
        for (var round = 0; round < 2; round++)
        {
            walk.Await(parts.IsChangedModelAwakenObject);
            walk.StepSeconds(2);
            walk.Keep($"Transformed{round}");
            walk.Await(() => !preview.IsOnSkillAnimation);
            Assert.False(parts.IsChangedModelAwakenObject());
            walk.Press(preview.m_TransformSkillCoolTimeUI[0].Owner.Get<Button>()!);
        }

        walk.StepSeconds(1);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        // Leaving the preview must destroy its character, or it would linger in the scene.
        Assert.False(page.AwakenPreviewCharacterObject.Exists());
        walk.Keep("Back");
    }

    private static void OpenBoard(Walk walk, string picture)
    {
        walk.Open<UI_Awaken>(MainMenuListType.Awaken);
        walk.StepSeconds(0.6);
        walk.Keep(picture);
    }

    private static void Choose(Walk walk, int characterIndex)
    {
        // Single demands exactly one button for the class, so a class missing from the tree or
        // shown twice fails here.
        walk.Press(UIManager.instance.Owner.GetAllBelow<UI_AwakenJobButtonState>().Single(button => button.CharacterIndex == characterIndex).Owner.Get<Button>()!);
        walk.StepSeconds(0.3);
    }

    /// <summary>The trial is followed at once, which offers the way to its map.</summary>
    private static void StayHere(Walk walk)
    {
        // The client must know of the accepted trial before the offer is turned down. Cancel keeps
        // the player where he stands.
        walk.Await(QuestManager.instance.IsAcceptedAwakenQuestGroup);
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonCancel);
        walk.StepSeconds(1);
    }

    /// <summary>The kills are counted by the server; the player hands the quest in and follows the prompt to the board.</summary>
    private static void FinishTrial(Walk walk)
    {
        // The quest is taken before the kills are counted, so the wait below watches this very
        // trial.
        var trial = QuestManager.instance.CurAwakenQuest!;
        // Two counts of ten kills are credited, and the filter lets each target pass, so no
        // monster has to be fought.
        for (var step = 0; step < 2; step++)
            walk.Server.Run(world => world.Get<Quests>().Count(world.Players[0].Character, QUEST_TARGET.KILL, _ => true, 10));
        // Being ready is not enough: a quest event still in progress would stand before the
        // dialogue that follows.
        walk.Await(() => trial.IsReadyToHandIn() && !QuestManager.instance.ContainQuestEvent());
        walk.Press(StoryPlayer.Line(0));
        walk.Await<UI_Quest_Reward_Edit>(view => view.ActiveSelf);
        walk.StepSeconds(2.5);
        walk.Press("Ok");
        walk.Await<UI_BMessageBox>();
        walk.Press("m_uiButtonOk");
        walk.Await<UI_Awaken>();
        walk.StepSeconds(0.6);
    }

    /// <summary>
    /// Keeps three pictures under the given name, such as FirstBegins, First and AfterFirst.
    /// </summary>
    private static void Celebrate(Walk walk, string picture)
    {
        var complete = walk.Await<UI_AwakenComplete>();
        walk.StepSeconds(0.7);
        walk.Keep($"{picture}Begins");
        walk.Press(Key.Escape);
        // The close button is not there from the start, so it is awaited after Escape before it is
        // pressed.
        walk.Await(() => complete.m_CloseButton.Owner.Active);
        walk.Keep(picture);
        walk.Press(complete.m_CloseButton);
        walk.StepSeconds(1);
        walk.Keep($"After{picture}");
    }
}
