/*
 * Tests the growth chapters twice: once against the bare server with packets, and once through the
 * client's screens in a walk. In both, goals are reached by raising Acted events in the server's
 * world, mainly through ReachAllGoals. A goal then has to be claimed, and the chapter's own reward
 * comes after that. The walk claims two chapters in turn and hands over to BuyPackageFirst and
 * HideTalk in the last round only.
 */
using Engine;
using Server;
using static CONTENTS_ACTION;

namespace Tests.Server;

public sealed class GrowAssignmentTests : ServerTest
{
    /// <summary>
    /// The first chapter and its first goal share the number 310011, but one is sent back as a
    /// chapter index and the other as an achieveIndex.
    /// </summary>
    private const int FirstChapter = 310011, SecondChapter = 310012, FirstGoal = 310011;

    [Fact]
    public void A_chapter_pays_once_and_only_after_its_goals()
    {
        var player = Play(new());
        server.Run(ReachAllGoals);
        Assert.Equal(FirstChapter, player.Wait<SC_GrowAssignmentChapterComplete>().completedChapterIdx);
        // All goals are reached and the chapter is announced, yet nothing is paid while the
        // rewards of the goals themselves are unclaimed.
        Assert.Equal(0, ClaimChapter());

        // Claims goals 310011 to 310014. Each Ask waits for its reply, so all four are through
        // before the chapter is claimed.
        for (var goal = FirstGoal; goal < FirstGoal + 4; goal++)
            player.Ask<SC_AchieveComplete>(new CS_AchieveComplete { achieveIndex = (uint)goal });
        Assert.Equal(1, ClaimChapter());
        Assert.Equal(SecondChapter, player.Wait<SC_GrowAssignmentChapterComplete>().completedChapterIdx);
        server.Advance(TimeSpan.FromDays(1));
        // ClaimChapter returns the total held, not the gain, so a second 1 means that this claim
        // added nothing, even a day later.
        Assert.Equal(1, ClaimChapter());

        int ClaimChapter()
        {
            // The claim has no reply: a request that has one shows when it is through.
            player.Send(new CS_GrowAssignmentChapterComplete());
            player.Ask<SC_AchieveComplete>(new CS_AchieveComplete());
            return server.Run(world => world.Players[0].Character.State<Bag>().Items.Where(item => item.dwItemIndex is 180022 or 180023).Sum(item => item.wStackCnt));
        }
    }

    [Fact]
    public void The_chapters_are_worked_through() => Walk.Run(GrowthChapters);

    private static void GrowthChapters()
    {
        using var walk = Walk.InField(new() { Level = 8, Gold = 5000 });
        // Forty kills finish a goal before the walk looks at the line, which makes its reward
        // panel light up and lets goals[0] be claimed below.
        walk.Server.Run(world => world.Raise(new Acted(world.Players[0].Character, KILL_MOB, 40)));
        var line = QuestManager.instance.UIQuestPartyList!.UIGrowAssignmentInGame!;
        walk.Await(() => line.m_PanelHasReward.Active);
        walk.Keep("Line");
        AskEveryCheck();

        walk.Press(line.m_Button);
        var screen = walk.Await<UI_GrowAssignment>();
        walk.StepSeconds(1);
        walk.Keep("Chapter");
        var goals = screen.m_GoalListPanel.m_ScrollView.GetItems<UI_GrowAssignmentGoalScrollviewSlot>();
        walk.Press(goals[0]!);
        Assert.Equal(TextEnum.GrowthGoalReward.Text(), screen.m_GoalInfoPanel.m_TextDescription.Text);
        // The second press of a double click does not ask what it is.
        walk.Press(goals[0]!.m_ItemSlotHolder);
        walk.Click(Input.Mouse);
        walk.Await(() => goals[0]!.m_ObjectCompleted.Active);
        Assert.False(walk.Sees(nameof(UI_RewardPopup)));
        Assert.Equal("", screen.m_GoalInfoPanel.m_TextDescription.Text);
        // This goal is tried before ReachAllGoals runs, while its shortcut still has somewhere to
        // lead.
        walk.Press(goals[2]!);
        walk.Press(screen.m_GoalInfoPanel.m_ButtonShortCut);
        walk.Await(() => UIManager.instance.PageController.CurrentPage is UIPage_Inventory);
        walk.StepSeconds(1);
        UIManager.instance.PageController.BackTo();

        walk.Server.Run(ReachAllGoals);
        // Each value is the chapter index expected after the claim: 310012 after the first
        // chapter, then -1 when none is left.
        foreach (var next in (int[])[SecondChapter, -1])
        {
            walk.Await(() => screen.m_ChapterInfoPanel.m_EffectLoaderActive.IsPlaying);
            walk.StepSeconds(1);
            walk.Keep($"Done{next}");
            walk.Press(screen.m_ChapterInfoPanel.m_ItemSlotHolder);
            // The last claim is met by a message box, so the helper has to press the reward again
            // before the talk can begin.
            if (next < 0)
                BuyPackageFirst(walk, screen);
            walk.Await(() => EventSayManager.instance.IsShowEventSay);
            Assert.Equal(next, UserDataStorage.GrowAssignmentInfo.CurrentChapterIndex);
            walk.StepSeconds(1);
            walk.Keep($"Talk{next}");
            if (next < 0)
                HideTalk(walk, screen);
            walk.Press("Anywhere");
            if (next > 0)
            {
                walk.Await<UI_ContentsOpen_Message>();
                walk.StepSeconds(1);
                walk.Keep("Next");
            }
            // Both the blocking image and the talk must be gone, or the next round's presses would
            // not reach the screen.
            walk.Await(() => !screen.m_RewardController.m_ImageBlock.Owner.Active && !EventSayManager.instance.IsShowEventSay);
        }
        walk.Keep("Finished");
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        Assert.False(line.Owner.Active);
    }

    /// <summary>
    /// Pauses the quests while the talk is up and expects the image that blocks the screen to go.
    /// Resume must name the same lock type as Pause, and the caller still presses the talk away
    /// afterwards.
    /// </summary>
    private static void HideTalk(Walk walk, UI_GrowAssignment screen)
    {
        QuestManager.instance.Pause(QuestManager.QuestLockType.BattleState);
        walk.Await(() => !screen.m_RewardController.m_ImageBlock.Owner.Active);
        QuestManager.instance.Resume(QuestManager.QuestLockType.BattleState);
        walk.StepSeconds(1);
    }

    /// <summary>
    /// Cancelling the box leaves the chapter unclaimed. The package is bought instead, its button
    /// must vanish, and the second press then claims the chapter.
    /// </summary>
    private static void BuyPackageFirst(Walk walk, UI_GrowAssignment screen)
    {
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonCancel);
        walk.Press(screen.m_GoalInfoPanel.m_ButtonShopPackage);
        walk.Press(walk.Await<UI_Purchase_Popup>().m_BuyButton);
        walk.Await(() => !screen.m_GoalInfoPanel.m_ButtonShopPackage.Owner.Active);
        walk.StepSeconds(1);
        walk.Keep("Bought");
        walk.Press(screen.m_ChapterInfoPanel.m_ItemSlotHolder);
    }

    /// <summary>Each reads the state of a real character, which wears new gear of the lowest grade.</summary>
    private static void AskEveryCheck()
    {
        int[] weapon = [(int)E_ITEM_SUB_TYPE.EQUIP_WEAPON];
        // Runs the checks of types 100 to 148 except 125, and 1000 to 1009. Type 118 gets its own
        // pair of arguments, the others the weapon's sub type. ToHashSet runs them at once and
        // keeps the types that hold.
        var holding = Enumerable.Range(100, 49).Concat(Enumerable.Range(1000, 10)).Where(type => type != 125)
            .Where(type => GrowAssignmentGuideCheckHelper.GetGuideChecker(type)(type == 118 ? [1, 4] : weapon, [3, 1])).ToHashSet();
        // Types named in neither list may answer either way; they only have to answer without
        // throwing.
        Assert.Superset(new HashSet<int> { 100, 101, 103, 109, 115, 143, 1000, 1002, 1003, 1005 }, holding);
        Assert.Empty(holding.Intersect([102, 104, 108, 139, 148, 1001, 1004, 1007]));
    }

    /// <summary>
    /// Raises each action with a count of 40, which is enough for the second chapter as well: its
    /// notice follows the first claim with no further action. Call it inside the server's Run, as
    /// it touches the world.
    /// </summary>
    private static void ReachAllGoals(global::Server.World world)
    {
        foreach (var action in (CONTENTS_ACTION[])[KILL_MOB, CLEAR_QUEST, LEVELUP_EQUIP_ITEM, MAX_LEVEL, CLEAR_DUNGEON, CRAFT_ITEM_COMPLETE])
            world.Raise(new Acted(world.Players[0].Character, action, 40));
    }
}
