/*
 * Lists the weekly rewards by ranges of places and points out the player's own range. UpdateMyInfo
 * makes one ItemData for each reward row and hands them to the scroll view, whose slots draw them.
 */
using Engine;

/// <summary>What the places of the week's ranking are paid. The player's own is marked.</summary>
[PlainTemplate(false)]
public sealed class UI_BattleField_Reward_Popup : UIPopup
{
    public UI_ScrollViewTemplate m_ScrollView;

    public void OnClick_Help(int helpKey) => UtilCode.ShowHelp(helpKey);

    /// <param name="myRank">0 for none.</param>
    public void UpdateMyInfo(int myRank)
    {
        var rows = BattleFieldWeekRewardDataTable.instance.GetAll().Select(row => new UI_BattleField_Reward_Popup_Slot.ItemData(row, row.Covers(myRank) ? myRank : 0)).ToList();
        m_ScrollView.SetData(rows);
        // The list must have its rows before one can be scrolled to. FindIndex gives -1 if no row
        // has the player's rank, and the list stays where it is.
        if (rows.FindIndex(static row => row.OwnRank > 0) is >= 0 and var own)
            m_ScrollView.Ensure(own, false);
    }
}

/// <summary>A range of places.</summary>
public sealed class UI_BattleField_Reward_Popup_Slot : ScrollViewSlot
{
    /// <summary>
    /// OwnRank is 0 except in a row that covers the player's rank.
    /// </summary>
    public sealed record ItemData(BattleFieldWeekRewardData Reward, int OwnRank);

    public Label m_RankingRange;

    /// <summary>The same range beside the player's own place, where that is in it.</summary>
    public SceneObject m_Selected;
    public Label m_SelectedRank;
    public Label m_SelectedRankingRange;
    public UI_ItemSlotHolder m_ItemMain;
    public UI_ItemSlotHolder m_ItemSub;
    public Label m_ItemName;
    public Label m_ItemDescription;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not ItemData { Reward: var row, OwnRank: var own })
            return;
        // PrevWeekRank is the place just before the range. With 3 and 10 the range is 4 to 10;
        // with 0 and 1 it is a single place, written as 1 alone.
        var range = row.PrevWeekRank + 1 == row.WeekRank
            ? TextEnum.RANKING_RANK_FORMAT.Text(row.WeekRank)
            : TextEnum.ColosseumManager_15000074.Text(row.PrevWeekRank + 1, row.WeekRank);
        m_Selected.Active = own > 0;
        (m_RankingRange.Text, m_SelectedRankingRange.Text) = own > 0 ? ("", range) : (range, "");
        // Emptied in the other rows, since a slot may have shown the player's own range before.
        m_SelectedRank.Text = own > 0 ? TextEnum.RANKING_RANK_FORMAT.Text(own) : "";
        (m_ItemName.Text, m_ItemDescription.Text) = (row.MainRewardName, row.MainRewardDescription);
        m_ItemMain.ShowReward(row.MainReward);
        m_ItemSub.ShowReward(row.SubReward);
    }
}
