/*
 * Plays through the quest book tab by tab, from reading, accepting and changing quests to handing
 * them in, and through the dailies, event quests and conquests beside them. Each scenario opens
 * the book with Open, finds a row by its group with RowOf and presses a named button in it, then
 * waits for the client to show the result. Where play would take too long, the server is told
 * directly to count kills, raise a level or move its clock. The seen walks keep pictures along the
 * way, so the order of the steps also decides what those show.
 */
using Brask.DataTypes;
using Brask.UI;
using Engine;
using Server;
using Tests.Features;
using Tests.Server;
using Row = UI_QuestBoard_QuestListItem;

namespace Tests;

/// <summary>Quests that are taken in the book.</summary>
public class QuestBookWalks
{
    /// <summary>
    /// These are quest groups, except for WantedPoster, which is an item, and StoryHunt, which is a
    /// place in the story that a character starts from.
    /// </summary>
    private const int Ore = 1010201, Fence = 1010202, Blankets = 1010203, Soup = 1020201, Deserters = 1040301, LampOil = 2010351, BoarHunt = 2010301, Bounty = 2010801, WantedPoster = 610001, StoryHunt = 201010502;

    /// <summary>He may slay one monster more or less on the way.</summary>
    private static readonly string[] FromFights = ["<Item_Gold>", "経験値"];

    private static QuestManager Quests => QuestManager.instance;
    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;

    [Fact]
    public void The_player_reads_the_book_and_takes_changes_and_collects_a_quest() => Walk.Run(SubQuests);

    [Fact]
    public void An_errand_is_declined_and_then_accepted_in_the_offer() => Walk.Run(Errand);

    [Fact]
    public void Dailies_are_renewed_played_finished_with_tickets_and_come_again() => Walk.Run(Dailies);

    [Fact]
    public void What_was_asked_about_yesterdays_dailies_costs_nothing_today() => Walk.Run(DailiesAtMidnight);

    [Fact]
    public void Dailies_go_on_after_one_that_another_quest_has_put_aside() => Walk.Run(DailiesAfterAnother);

    [Fact]
    public void An_event_quest_repeats_for_tickets_and_a_scroll_opens_the_special_tab() => Walk.Run(EventQuestsAndScroll);

    /// <summary>
    /// Halves go to the even neighbour: 3 with half as much again is 4.5 and shows 4, while 5
    /// becomes 7.5 and shows 8. Without a bonus the plain amount is shown, and thousands are
    /// separated either way.
    /// </summary>
    [Theory]
    [InlineData(1000, 0, "1,000")]
    [InlineData(1000, 0.5f, ">1,500<")]
    [InlineData(3, 0.5f, ">4<")]
    [InlineData(5, 0.5f, ">8<")]
    public void A_bonus_is_rounded_to_the_even_neighbour(int amount, float rate, string shown) =>
        Assert.Contains(shown, Row.MakeRewardDescriptionString(amount, rate), StringComparison.Ordinal);

    private static void SubQuests()
    {
        using var walk = Walk.InField(new() { Level = 8, Story = 101010301 });
        // He fights on behind the book, so more of the 150 monsters fall.
        walk.Varying = [.. FromFights, "/150"];
        var page = Open(walk, "MainTab");
        Assert.Equal(1001, page.m_questBoardMain.SelectedMapIndex);
        Assert.Contains(page.SceneListForMainQuest, static map => map.IsTown());
        walk.Keep("Main");

        // What the player reads stays open while his hero goes on, also another chapter of the same map.
        page.m_questBoardMain.OpenMainQuestItem(0);
        // Raising the event by hand stands for progress of the main quest. The opened item must
        // keep its place in the list, one item's height up, instead of being rebuilt from the top.
        Quests.OnCurMainQuestChanged.DoEach();
        Assert.Equal(-UI_QuestBoard_Main.MAINQUEST_LISTITEM_HEIGHT, page.m_questBoardMain.m_mainQuestItemContents.rectTransform.Place.Y);
        page.m_questBoardMain.OnClickMap(page.SceneListForMainQuest[^1].SceneID);
        page.m_questBoardMain.OpenMainQuestItem(0);
        Quests.OnCurMainQuestChanged.DoEach();
        walk.StepSeconds(0.5);
        Assert.True(page.m_questBoardMain.m_mainQuestItemContents.IsLive);

        walk.Press("GeneralTab");
        // The story of this character has gone beyond the field's first errands, yet this one
        // counts as done from the start, so the tab has a finished row to show beside open ones.
        Assert.True(RowOf(page, Blankets).m_clearText.IsLive);
        walk.Keep("General");
        ScrollTheLongestList(page.m_questBoardGeneral);
        Press(walk, RowOf(page, Ore), "Goals");
        walk.Keep("Goals");
        walk.Press(Key.Escape);
        Press(walk, RowOf(page, Ore), "Items");
        walk.Keep("Rewards");
        walk.Press(Key.Escape);
        Press(walk, RowOf(page, Ore), "Detail");
        walk.Keep("Detail");

        // The way to where the reward is used leaves nothing lying over it.
        var detail = walk.Await<UI_QuestDetailInfoPopup>();
        walk.Press(detail.m_rewardItemScrollView.Children[0].Owner);
        walk.Press(walk.Await<UI_RewardPopup>().ItemInfoPopup!.m_ScrollViewUse.Children[0].Owner);
        walk.StepSeconds(0.5);
        Assert.False(detail.Exists());
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);

        Accept(walk, page, Ore);
        page = Open(walk, "GeneralTab");
        Press(walk, RowOf(page, Fence), "Accept");
        // Ore is still running, so accepting Fence asks first. Agreeing gives Ore up, and the wait
        // needs both changes: the new quest is there and the old one is gone.
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.Await(() => Quests.IsAcceptedQuestGroup(Fence) && !Quests.IsAcceptedQuestGroup(Ore));

        AwaitHandIn(walk, Fence);
        // The gold is read before the reward is collected, to compare with afterwards.
        var gold = Account.GetCurrency(CurrencyType.Gold, 0);
        page = Open(walk, "GeneralTab");
        walk.Keep("Ready");
        Press(walk, RowOf(page, Fence), "Collect");
        var reward = AwaitReward(walk);
        var pay = QuestGroupDataTable.instance.Get(Fence)!.RewardCoin;
        Assert.Equal($"x{pay}", reward.m_Rewards.m_Gold.m_Text.Text);
        // At least the pay must have been added. The sum is not compared exactly, because he
        // fights on and may pick up more gold meanwhile.
        Assert.True(Account.GetCurrency(CurrencyType.Gold, 0) >= gold + pay);

        // However often the quests are paused, the popup comes back.
        reward.Pause();
        reward.Pause();
        // One Resume has to undo both pauses, so they are not counted against each other.
        reward.Resume();
        walk.StepSeconds(0.5);
        walk.Keep("Reward");
        walk.Press("Ok");
        Assert.True(Quests.IsCompletedQuestGroup(Fence));
        walk.Keep("Done");
        ConquerTheField(walk, page);
        ShowWarning(walk, QuestGroupDataTable.instance.Get(Ore)!);
    }

    /// <summary>It stays where the player has scrolled it while his quest goes on.</summary>
    private static void ScrollTheLongestList(UI_QuestBoard_General board)
    {
        const float Below = 300;
        var (titles, list) = (board.Owner.GetAllBelow<UI_QuestBoard_MapTitleItem>(), board.m_ScrollRect.Content!);
        // The last map's list is opened and moved down by 300 before the event is raised. The
        // first map is selected again at the end, so that the caller goes on from there.
        board.OnClickMapItem(titles[^1]);
        list.Place = list.Place with { Y = Below };
        Quests.OnActiveQuestChanged.DoEach();
        Assert.Equal(Below, list.Place.Y);
        board.OnClickMapItem(titles[0]);
    }

    private static void ConquerTheField(Walk walk, UI_QuestPage page)
    {
        const int Hunt = 610101;
        // Thirty kills are reported in a single event instead of being fought. The achievement is
        // updated on the client only later, hence the wait for it to be ready before the tab is
        // opened.
        walk.Server.Run(world => world.Raise(new Acted(world.Players[0].Character, CONTENTS_ACTION.KILL, Amount: 30)));
        walk.Await(() => AchieveManager.instance.GetAchieveData(Hunt)!.IsReadyComplete);
        walk.Press("Conquest");
        walk.StepSeconds(0.5);
        walk.Keep("Conquest");
        Press(walk, page.m_questBoardConquest.Owner.GetAllBelow<Row>()[0], "Collect");
        walk.Await(() => AchieveManager.instance.GetAchieveData(Hunt)!.State == AchieveState.Completed);
        walk.StepSeconds(1);
        walk.Keep("Prize");
        // The prize lies over the page and has to be pressed away. Its end is awaited before the
        // picture, which would otherwise show it fading.
        walk.Press(walk.Await<UI_RatingReward>());
        walk.Await(() => !UIManager.instance.Get<UI_RatingReward>().Exists(), seconds: 10);
        walk.Keep("Conquered");

        // The selected tab leads back too.
        walk.Press("GeneralTab");
        Assert.True(page.m_questBoardGeneral.IsLive && !page.m_questBoardConquest.IsLive);
    }

    private static void ShowWarning(Walk walk, QuestGroupData group)
    {
        // The popup reports its choice through the callback. Comparing the whole list also proves
        // that one press reports once.
        List<UI_WarningStatsPopup.UIWarningButtonType> choices = [];
        UIManager.instance.New<UI_WarningStatsPopup>().SetQuestGroupData(group, (choice, _) => choices.Add(choice));
        walk.Keep("Warning");
        walk.Press("Play");
        Assert.Equal([UI_WarningStatsPopup.UIWarningButtonType.PlayQuest], choices);
    }

    /// <summary>
    /// A cook's offer is put off twice and then accepted, with a second quest taking its place in
    /// the tracker between. The level is raised from 1 to 12 on the way, so the same offer is seen
    /// once with the warning and once without it.
    /// </summary>
    private static void Errand()
    {
        using var walk = Walk.InField(new() { Level = 1, Map = 1002 });
        var page = Open(walk, "GeneralTab");
        walk.Press("Conquest");
        Assert.NotEmpty(page.m_questBoardConquest.Owner.GetAllBelow<Row>());
        walk.Press("GeneralTab");
        Accept(walk, page, Soup);
        var offer = AwaitOffer(walk);
        Assert.True(offer.m_commentWorning.Active);
        walk.Keep("Hard");
        // At the warning Enter does not accept: Later can still be pressed after it, and the quest
        // is still at its first step, index 0.
        walk.Press(Key.Enter);
        walk.Press("Later");
        walk.StepSeconds(1);
        Assert.Equal(0, Quests.CurSubQuest!.GetCurQuestProcessIndex());

        // Another quest takes its place in the tracker, but not its mark above the cook.
        walk.Server.Run(static world => world.Get<Quests>().Begin(world.Players[0], Deserters));
        // The box that comes with the new quest is declined, so he stays near the cook and can
        // talk to her again.
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonCancel);
        walk.Await(() => !Quests.ContainQuestEvent());
        walk.Press("m_NPCTalkBtn");
        AwaitOffer(walk);
        walk.Press("Later");
        walk.StepSeconds(1);
        // Putting the offer off must not give the cook's quest the tracker back.
        Assert.True(Quests.IsActiveQuestGroup(Deserters));

        // The book leads to its map, too.
        page = Open(walk, "RepeatTab");
        walk.Press(page.Owner.GetAllBelow<UI_QuestBoard_MapTitleItem>().Single(static title => title.SceneID == 3001));
        Press(walk, RowOf(page, Deserters), "Playing");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonCancel);
        walk.Press("m_NPCTalkBtn");
        // The level rises after he has begun to talk and before the offer is read, so the offer
        // must go by the new level and show the ordinary comment.
        walk.Server.Run(world => world.Get<Levels>().SetLevel(world.Players[0].Character, 12));
        Assert.True(AwaitOffer(walk).m_comment.Active);
        walk.Keep("Easy");
        walk.Press(Key.Enter);

        // Who takes the soup offers nothing.
        AwaitHandIn(walk, Soup);

        // Its reward is shown, too, while another quest has the place in the tracker.
        Quests.SelectActiveQuest(Quests.CurRepeatableQuest);
        Quests.UpdateActiveQuest();
        Press(walk, RowOf(Open(walk, "GeneralTab"), Soup), "Collect");
        AwaitReward(walk);
    }

    /// <summary>
    /// Follows one list of dailies through renewal, repeat, tickets and prize, and then the next
    /// day's list with its bonus hours. The amounts are chosen to fit: three tickets are too few
    /// for four quests, but enough once one is done.
    /// </summary>
    private static void Dailies()
    {
        using var walk = Walk.InField(
            new() { Level = 6, Cash = 100, Rewards = [Reward.Of(E_REWARD_TYPE.TICKET, 3, (int)E_TICKET_TYPE.DAILY_QUEST_CLAER)] }, new() { BonusEvents = null });
        walk.Varying = FromFights;
        var board = Open(walk, "DailyTab").m_questBoardDaily;
        var dot = IndicatorManager.QuestIndicatorInformation;
        Assert.True(dot.CanAcceptDailyQuest && dot.CanAcceptEventQuestDaily);
        walk.Keep("List");
        walk.Press(board.m_ImmediateCompleteButton);
        Confirm(walk, "TooFewTickets");
        walk.Press(board.m_resetButton);
        Confirm(walk, "Renew");
        // Renewing costs 20, so 100 becomes 80. The sequence number shows that the server has
        // given another list, not merely taken the cash.
        walk.Await(() => Quests.DailyQuestListSeq == 1 && Account.SelectedCharacterCash == 80);
        walk.Keep("Renewed");

        // The popup of the first closes itself, and the second begins.
        walk.Press(board.m_AutoButton);
        walk.Frame = 0.1;
        // Three left of four with one running means that the first has been finished and handed
        // in, and that the repeat has begun the second by itself.
        walk.Await(() => Quests.AcceptableDailyQuestList.Count == 3 && Quests.CurDailyQuest is not null, seconds: 150);
        Assert.False(dot.CanAcceptEventQuestDaily, "He would have to give up his daily quest.");

        board = Open(walk, "DailyTab").m_questBoardDaily;
        // The repeat is ended before the rest is finished with tickets.
        walk.Press(board.m_AutoButtonDisable);
        walk.Keep("Playing");
        walk.Press(board.m_ImmediateCompleteButton);
        Confirm(walk, "Finish");
        AwaitReward(walk);
        walk.Keep("Reward");
        walk.Press("Ok");
        Assert.True(board.m_completeText.IsLive && Quests.CurDailyQuest is null);
        // One quest played and three finished with tickets make the mileage 4.
        Assert.Contains("(4/", board.m_textTotalMileage.Text, StringComparison.Ordinal);
        walk.Keep("AllDone");

        // Who has looked at the prizes takes his with one press.
        var gold = Account.GetCurrency(CurrencyType.Gold, 0);
        walk.Press(board.m_goSectionPanel.Owner.Children[1]);
        walk.Press(board.m_goSectionPanel.Owner.Children[0]);
        Assert.True(walk.Sees("Prize"));
        walk.Press(board.m_btnReward[(int)UI_QuestBoard_Mileage.BtnStatus.eReceive]);
        // Receiving the prize also closes the list of prizes that was opened just before.
        Assert.False(walk.Sees("Prize"));
        walk.Press(walk.Await<UI_RatingReward>());
        Assert.True(Account.GetCurrency(CurrencyType.Gold, 0) > gold);
        walk.Await(() => !UIManager.instance.Get<UI_RatingReward>().Exists(), seconds: 10);
        walk.Keep("Collected");

        walk.Server.Advance(TimeSpan.FromDays(1));
        // A day later the list is full again with four quests, and the mileage starts from zero.
        // Both are awaited with the book open, so it has to renew itself.
        walk.Await(() => Quests.AcceptableDailyQuestList.Count == 4 && board.m_textTotalMileage.Text.Contains("(0/", StringComparison.Ordinal), seconds: 10);
        walk.Keep("NextDay");

        walk.Server.Advance(TimeSpan.FromHours(7));
        walk.StepSeconds(1);
        var first = Quests.AcceptableDailyQuestList[0];
        var row = RowOf(board.UIQuestPage, first.QuestGroupIndex);
        // Seven hours later the bonus applies: a quest worth 1,000 experience shows 1,500, and the
        // third reward shows a range instead of one number. The popup of its rewards must show the
        // same experience as the row.
        Assert.Equal([$"{first.RewardExp * 1.5:#,##0}", "x2~3"], [row.m_rewardTextArray[0].ShownText, row.m_rewardTextArray[2].ShownText]);
        walk.Keep("HotTime");
        Press(walk, row, "Items");
        Assert.Equal(row.m_rewardTextArray[0].ShownText, walk.Await<UI_QuestRewardItemPopup>().m_exp.ShownText);
        walk.Keep("HotTimeRewards");
        walk.Press("Close");
        walk.Press(board.m_btnReward[(int)UI_QuestBoard_Mileage.BtnStatus.eView]);
        walk.Keep("NextReward");
        walk.Press(board.m_textTotalMileage);
        // Here a press on something else, the mileage text, hides the prizes.
        Assert.False(walk.Sees("Prize"));

        // What has shown it hides it, too.
        foreach (var isShown in new[] { true, false })
        {
            walk.Press(board.m_goSectionPanel.Owner.Children[0]);
            Assert.Equal(isShown, walk.Sees("Prize"));
        }

        UIManager.instance.PageController.BackToFirst();
        var reward = UIManager.instance.GetOrNew<UI_Quest_Reward_Edit>();
        // The popup is shown directly with the first quest of the group, so its bonus mark can be
        // tried without finishing a quest in those hours.
        reward.Show(new(QuestDataTable.instance.GetQuestGroupQuests(first.QuestGroupIndex)![0].QuestIndex), new());
        walk.StepSeconds(1);
        walk.Press(reward.m_Rewards.m_HotTime);
        walk.StepSeconds(1);
        walk.Keep("HotTimeOfReward");
    }

    /// <summary>
    /// The question is opened on one day and answered after the list has changed. Both the renewal
    /// and the finishing with tickets must then tell him that the dailies are others and take
    /// nothing. He has cash and tickets enough, so neither can fail for want of them.
    /// </summary>
    private static void DailiesAtMidnight()
    {
        using var walk = Walk.InField(new() { Level = 6, Cash = 100, Rewards = [Reward.Of(E_REWARD_TYPE.TICKET, 9, (int)E_TICKET_TYPE.DAILY_QUEST_CLAER)] }, WalkSetup.Unseen);
        var board = Open(walk, "DailyTab").m_questBoardDaily;
        walk.Press(board.m_resetButton);
        AwaitOthers();
        // The old question still names its price of 20 and is answered with yes, and the news
        // about the other dailies follows in place of a payment.
        walk.Confirm(TextEnum.QuestManager_100409, 20);
        walk.Confirm(TextEnum.QuestBook_OtherDailies);
        walk.Press(board.m_ImmediateCompleteButton);
        AwaitOthers();
        walk.Confirm(TextEnum.QuestManager_17060045);
        walk.Confirm(TextEnum.QuestBook_OtherDailies);
        Assert.Equal((100, 4), (Account.SelectedCharacterCash, Quests.AcceptableDailyQuestList.Count));

        void AwaitOthers()
        {
            walk.Await<UI_BMessageBox>();
            QuestGroupData[] asked = [.. Quests.AcceptableDailyQuestList];
            // It goes on as long as the current quests were all among those asked about, because
            // the next day's list may happen to hold the same ones. A single new quest is enough
            // to end it.
            while (Quests.AcceptableDailyQuestList.TrueForAll(asked.Contains))
            {
                walk.Server.Advance(TimeSpan.FromDays(1));
                walk.StepSeconds(1);
            }
        }
    }

    /// <summary>
    /// The first daily is worked off but not handed in when another quest takes over. The repeat
    /// must then get past it and on to the next. The 20 cash pay for exactly one renewal, which
    /// comes near the end.
    /// </summary>
    private static void DailiesAfterAnother()
    {
        using var walk = Walk.InField(new() { Level = 6, Cash = 20 }, WalkSetup.Unseen);
        var first = Quests.AcceptableDailyQuestList[0].QuestGroupIndex;
        walk.FollowQuest(first);
        Finish();
        AwaitHandIn(walk, first);
        walk.FollowQuest();

        walk.Press(Open(walk, "DailyTab").m_questBoardDaily.m_AutoButton);
        // It is not enough that some daily is running. It has to be a different one from the
        // first, which was ready to be handed in.
        walk.Await(() => Quests.CurDailyQuest is { QuestGroupIndex: var next } && next != first, seconds: 20);

        // Who ends the repeat right after a reward is not given the next one.
        Finish();
        var reward = AwaitReward(walk);
        // The repeat is ended in the gap after the reward has gone and before the next quest
        // comes. Three seconds later there must be no current daily.
        walk.Await(() => !reward.ActiveSelf, "the end of the reward");
        walk.Press(UIManager.instance.uiDungeonAutoIndicator!.Owner.GetBelow<Button>()!);
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.StepSeconds(3);
        Assert.Null(Quests.CurDailyQuest);

        // At the end of the list the page opens. If nobody is there to read it, he soon fights on.
        walk.Frame = 0.2;
        FinishListAlone();
        // One page left means that the book has closed by itself and the play screen is back,
        // since nobody has answered the news.
        walk.Await(static () => UIManager.instance.PageController.PageCount == 1, "the end of the news", seconds: 12);

        // Who comes back and closes the news with a key still takes his rewards there.
        walk.Press(Open(walk, "DailyTab").m_questBoardDaily.m_resetButton);
        walk.Confirm(TextEnum.QuestManager_100409, 20);
        // The finished list is empty, so any quest in it comes from the renewal. The pages are
        // closed afterwards, for the list is to end without the book open.
        walk.Await(static () => Quests.AcceptableDailyQuestList.Count > 0, "another list");
        UIManager.instance.PageController.BackToFirst();
        FinishListAlone();
        var news = walk.Await<UI_BMessageBox>();
        walk.Press(Key.Enter);
        walk.Await(() => !news.Exists());
        walk.StepSeconds(1);
        // The key has closed the news, and a second later the book is still open beneath it.
        Assert.True(PacketFlow.TryGetScreen<UI_QuestPage>(out _));

        void FinishListAlone()
        {
            walk.Press(Open(walk, "DailyTab").m_questBoardDaily.m_AutoButton);
            // His movement is locked so that he does nothing until the client takes him to be
            // away. It is unlocked as soon as he rests, for the repeat needs him to move again.
            walk.Player.LivingData.MoveLock.Lock(MoveLockType.Hold);
            walk.Await(static () => GameApp.instance.BreakTimeManager.IsResting, "his player to be away", seconds: 130);
            walk.Player.LivingData.MoveLock.Unlock(MoveLockType.Hold);
            // Each round waits five seconds and then finishes the work of the current daily, until
            // the book opens at the end of the list. The check comes first, so nothing is counted
            // once the page is there.
            for (; !PacketFlow.TryGetScreen<UI_QuestPage>(out _); Finish())
                walk.StepSeconds(5);
        }

        void Finish()
        {
            // Both kinds of target are counted, since the current daily may ask for either kills
            // or harvest. 99 is meant to fill its number in one go.
            walk.Server.Run(static world => world.Get<global::Server.Quests>().Count(world.Players[0].Character, QUEST_TARGET.KILL, static _ => true, 99));
            walk.Server.Run(static world => world.Get<global::Server.Quests>().Count(world.Players[0].Character, QUEST_TARGET.GET_HARVEST, static _ => true, 99));
        }
    }

    private static void EventQuestsAndScroll()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 4, Story = StoryHunt, Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 1, WantedPoster)] });
        walk.Varying = FromFights;
        var page = Open(walk, "DailyTab");
        // At level 4 the dailies are still locked, and the special tab is hidden until he holds a
        // quest that belongs there.
        Assert.True(page.m_questBoardDaily.m_levelLimit.IsLive && !page.m_specialTabBtn.Active);
        walk.Keep("TooYoung");
        walk.Press("EventTab");
        walk.Keep("Event");
        walk.Press("EventRepeat");
        walk.Keep("Repeatable");

        var tickets = Quests.OwnQuestTicketCount;
        Accept(walk, page, LampOil);
        walk.StepSeconds(2);
        walk.Press(StoryPlayer.Line(1).m_autoRepeat);
        walk.Frame = 0.1;
        // Two tickets fewer than before show that the repeat has paid for another round. The
        // button is pressed again afterwards to end it.
        walk.Await(() => Quests.OwnQuestTicketCount == tickets - 2, seconds: 200);
        walk.StepSeconds(2);
        walk.Press(StoryPlayer.Line(1).m_autoRepeat);
        page = Open(walk, "RepeatTab");
        Assert.Contains("(1/", page.m_questBoardRepeat.m_textTotalMileage.Text, StringComparison.Ordinal);
        walk.Keep("Mileage");
        // The quest just repeated has put the other one at the head of the list.
        Assert.Equal(BoarHunt, page.m_questBoardRepeat.Owner.GetAllBelow<Row>()[0].QuestGroupIndex);
        walk.Press(Key.Escape);

        var bag = BagWalks.Open(walk);
        walk.Press("Tabs/Material");
        var held = walk.Server.Run(static world => world.Players[0].Character.State<QuestLog>().Held);
        // The number of quests held is kept before the log is filled, so that exactly the added
        // copies can be removed again from behind it.
        var (count, room) = (held.Count, (int)E_QUEST.MAX_QUEST_COUNT - held.Count);
        // Copies of the first quest fill the log up to its maximum. Reading the poster then has to
        // be refused with a message.
        held.AddRange(Enumerable.Repeat(held[0], room).ToList());
        ReadPoster();
        Confirm(walk, "Full");
        held.RemoveRange(count, room);

        // What he has read leads him, also away from the story.
        Quests.KeepUserTargetQuest(Quests.CurMainQuest!, userClick: true);
        // The main quest is followed as if the player had clicked it, so that the poster has to
        // take him away from a choice of his own.
        ReadPoster();
        walk.Await(() => Quests.UserTargetQuest?.QuestGroupIndex == Bounty, "the hunt", seconds: 5);
        page = Open(walk, "SpecialTab");
        // RowOf fails unless there is exactly one such row, so the call alone is the check.
        RowOf(page, Bounty);
        walk.Keep("Special");

        // Another event begins or ends at every other hour, and he goes on reading.
        walk.Press("MainTab");
        UserDataStorage.InGameEventInfo.NotifyValueChange(ParameterType.None);
        Assert.Equal(UI_QuestPage.QuestPageType.Main, UI_QuestPage.CurrentQuestPageType);
        walk.Press("SpecialTab");

        // What ends behind the open book leaves its list.
        Quests.CancelQuest(Quests.AcceptedQuestGroupDic[Bounty]);
        // The cancelling takes effect only after a while, and the list is examined without leaving
        // the book.
        walk.Await(() => !Quests.IsAcceptedQuestGroup(Bounty));
        Assert.Empty(page.m_questBoardSpecial.Owner.GetAllBelow<Row>());

        // The last event ends while he is in the shop.
        walk.Press("EventTab");
        UserDataStorage.LinkToContentsInfo.Value.Call(ContentsLinks.SHOPGOLD, null, -1, NoUseFirstTouch: true);
        walk.Await<UI_Shop>();
        // An empty event list takes the place of the current one while the shop lies over the
        // book. Back in the book, the tab he came from is gone, so the main tab must be shown
        // instead.
        UserDataStorage.InGameEventInfo.Value.OnRecv_Event(new());
        UserDataStorage.InGameEventInfo.NotifyValueChange(ParameterType.None);
        walk.StepSeconds(0.5);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        Assert.True(page.m_questBoardMain.IsLive && !walk.Sees("EventTab"));

        void ReadPoster()
        {
            walk.Press(BagWalks.Inspect(walk, bag, WantedPoster).m_ButtonUse);
            walk.Press(walk.Await<UI_UseItemAmountManualPopup>().m_ConfirmButton);
        }
    }

    private static UI_QuestPage Open(Walk walk, string tab)
    {
        // Whatever came before gets a second to settle, and the page gets another to open before
        // its tab is pressed.
        walk.StepSeconds(1);

        var page = walk.Open<UI_QuestPage>(UI_PlayButtonSystem.ShortcutMenuItems.Quest);
        walk.StepSeconds(1);
        walk.Press(tab);
        walk.StepSeconds(0.5);
        return page;
    }

    /// <summary>
    /// Takes rows from whichever boards are present in the page, and fails if the group is missing
    /// or appears twice.
    /// </summary>
    private static Row RowOf(UI_QuestPage page, int group) => page.Owner.GetAllBelow<Row>().Single(row => row.QuestGroupIndex == group);

    private static void Press(Walk walk, Row row, string button) => walk.Press(row.Owner.GetAllBelow<Button>().Single(found => found.Owner.Name == button));

    private static void Accept(Walk walk, UI_QuestPage page, int group)
    {
        Press(walk, RowOf(page, group), "Accept");
        // Accepting closes the book as well, and both are awaited. A caller that needs the book
        // afterwards has to open it again.
        walk.Await(() => Quests.IsAcceptedQuestGroup(group) && !page.Exists(), seconds: 5);
    }

    private static void Confirm(Walk walk, string picture)
    {
        var box = walk.Await<UI_BMessageBox>();
        // The picture is taken while the box is open, before the press closes it.
        walk.Keep(picture);
        walk.Press(box.m_uiButtonOk);
    }

    /// <summary>
    /// The work is over when the current step asks for the completion button and no quest event is
    /// running. The group has to be accepted already, as it is looked up directly among the
    /// accepted ones.
    /// </summary>
    private static void AwaitHandIn(Walk walk, int group) => walk.Await(
        () => Quests.AcceptedQuestGroupDic[group].GetCurQuestProcess()!.ProcessData.TargetType == QUEST_TARGET.UI_COMPLETE_BTN && !Quests.ContainQuestEvent(),
        "the end of the work");

    private static UI_Quest_RewardView AwaitOffer(Walk walk)
    {
        // The view can exist while it is hidden, so being active is what counts. The half second
        // lets it finish appearing before it is pictured or pressed.
        var offer = walk.Await<UI_Quest_RewardView>(static view => view.ActiveSelf);
        walk.StepSeconds(0.5);
        return offer;
    }

    private static UI_Quest_Reward_Edit AwaitReward(Walk walk)
    {
        var popup = walk.Await<UI_Quest_Reward_Edit>(static view => view.ActiveSelf);
        // The reward takes longer to build up than the offer, so its amounts and buttons are left
        // 2.5 seconds before a caller reads or presses them.
        walk.StepSeconds(2.5);
        return popup;
    }
}
