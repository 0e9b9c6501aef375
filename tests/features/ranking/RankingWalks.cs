using Engine;
using Server;
using static E_RANK_INDEX;

namespace Tests;

public class RankingWalks
{
    [Fact]
    public void A_player_reads_the_rankings_and_claims_what_his_places_have_earned() => Walk.Run(Claim);

    private static void Claim()
    {
        using var walk = Walk.InField(new() { Level = 20 });
        var screen = walk.Open<UI_Ranking>(MainMenuListType.Ranking);
        var board = (UI_RankingBoard)screen.CurrentBoard!;
        walk.Await(() => board.m_txtMyRankPoint.Text.Length > 0);
        walk.Keep("Power");
        var remaining = screen.m_txtRemainingTime.Text;
        walk.StepSeconds(1.1);
        Assert.NotEqual(remaining, screen.m_txtRemainingTime.Text);
        walk.Press("m_Button_RewardInfo");
        walk.Await<UI_RankRewardInfoPopup>();
        walk.Keep("Rewards");
        walk.Press(Key.Escape);

        // The other realm's board has neither an own place nor buttons.
        walk.Press("Hollin");
        walk.StepSeconds(0.5);
        walk.Keep("OtherRealm");
        Assert.False(board.m_Button_RewardInfo.Active);
        walk.Press("Tarsk");

        walk.Press(screen.m_tabRankingType!.TabButtonList[1]);
        walk.StepSeconds(0.5);
        walk.Keep("NoHonor");
        walk.Server.Run(world => world.Get<Rankings>().Add(world.Players[0].Character, WEEKLY_HONOR, 900));
        walk.Server.Advance(TimeSpan.FromMinutes(5));
        Choose(walk, board, 1);
        Choose(walk, board, 0);
        Assert.Equal(RankLook.PlaceOf(1), board.m_txtMyRank.Text);
        walk.Keep("Honor");

        // The week ends while the page is open: two rewards wait, and are claimed together.
        walk.Server.Advance(TimeSpan.FromDays(7));
        walk.Await(() => IndicatorManager.RankIndicatorInformation.HasReward(WEEKLY_HONOR));
        walk.Keep("WeekOver");

        // Whichever ranking is open, he is told of which week the reward is.
        walk.Press(screen.m_tabRankingType!.TabButtonList[0]);
        walk.StepSeconds(0.5);
        walk.Press("m_btnRewardAllReceivingOn");
        walk.Keep("AskAll");
        walk.Press("m_uiButtonOk");
        var reward = walk.Await<UI_RankReward>();
        walk.StepSeconds(1);
        walk.Keep("Paid");
        walk.Press("Confirm");
        walk.Await(() => !reward.Owner.Active);

        // All has been claimed, and the page says so.
        Assert.False(IndicatorManager.RankIndicatorInformation.HasReward(WEEKLY_HONOR));
        walk.Press(screen.m_tabRankingType!.TabButtonList[1]);
        walk.StepSeconds(0.5);
        walk.Keep("Claimed");

        // The strongest player could polish all that he wears, but that is no news for his visitor.
        walk.Press(screen.m_tabRankingType!.TabButtonList[0]);
        walk.StepSeconds(0.5);
        walk.Press(screen.Owner.GetBelow<UI_RankingBoardItem>()!.m_btnCharacterInfo);
        walk.StepSeconds(2);
        walk.Keep("Visit");
        Assert.Null(walk.Await<UI_Friend_PlayerInfo>().Owner.GetBelow<UI_ItemExpressionTagIndicatorHasOverLeveReward>());
    }

    [Fact]
    public void The_rankings_of_both_realms_stand_side_by_side_in_one_list_and_by_class() => Walk.Run(Total);

    private static void Total()
    {
        using var walk = Walk.InField(new() { Level = 20, Awakenings = 1 });
        var screen = walk.Open<UI_Ranking>(MainMenuListType.Ranking);
        walk.Press(screen.m_tabRankingType!.TabButtonList[2]);
        var board = (UI_TotalRankingBoard)screen.CurrentBoard!;
        walk.Await(() => board.m_txtMyRankPoint.Text.Length > 0);
        walk.Keep("Realms");
        foreach (var filter in new[] { "Integrated", "FirstPlaces" })
        {
            walk.Press(filter);
            walk.Await(() => board.m_txtMyRankPoint.Text.Length > 0);
            walk.Keep(filter);
        }

        // The player has a place among those of the class with which he began, and of no other.
        Choose(walk, board, 2);
        walk.Keep("Guardians");
        board.GetTotalRankScroll(UI_TotalRankingBoard.TotalRankScrollType.Normal)!.ScrollContent.ScrollToBottom();
        walk.Press("Warrior");
        walk.Await(() => board.m_txtMyRankPoint.Text.Length > 0);
        walk.Keep("Warriors");
        Choose(walk, board, 0);
        walk.Keep("RealmsAgain");

        // New places for the day's ranking of the same name leave his choice alone.
        walk.Press("Integrated");
        walk.Server.Advance(NextPlaces() - NetworkManager.ServerNow);
        walk.StepSeconds(4);
        Assert.Equal(1, board.m_filterTab.SelectedIndex);

        walk.Press(screen.m_tabRankingType.TabButtonList[0]);
        walk.StepSeconds(0.5);
        walk.Keep("Daily");

        // When its places are made up anew, the page has them.
        walk.Server.Advance(NextPlaces() - NetworkManager.ServerNow);
        walk.StepSeconds(4);
        Assert.True(NextPlaces() > NetworkManager.ServerNow);

        DateTime NextPlaces() => UserDataStorage.RankInfo.Board.Value.Get(screen.CurrentRankData!.RankIndex)!.RankNextReloadTime;
    }

    private static void Choose(Walk walk, UI_RankingBoard_Base board, int tab)
    {
        walk.Press(board.m_tabRankingSubTypeScroll.Children[tab]);
        walk.StepSeconds(0.5);
    }
}
