/*
 * Popup for rewards that have just been claimed. UpdateView turns the reward indexes into table
 * rows, shows either a single reward with its period or sums by reward type, and then puts out the
 * red dots and refreshes the claim button of the ranking window if that exists. One slot and one
 * effect serve a single item, a second set serves a pair. After opening, EachFrame waits for a
 * press and its release before it closes the popup.
 */
using Engine;

/// <summary>Shows what a claim has paid. A touch closes it.</summary>
[PlainTemplate(false)]
public sealed class UI_RankReward : UIPopupTweenSeq, INotice, IClosesByTap
{
    private bool m_wasPressed;

    /// <summary>
    /// Gathers the sum of a reward type, beginning with the count of the first item; ShowAll writes
    /// it back into the item.
    /// </summary>
    private sealed record ViewItem(RewardItem item)
    {
        public int stack { get; set; } = item.stack_count;
    }

    public Label m_TitleText;
    public Label m_DescriptionText;
    public UI_ItemSlotHolder m_RewardSlotHolder;
    public UI_ItemSlotHolder[] m_RewardSlotHolder2item = [];
    public UIEffectLoader m_EffectLoader;
    public UIEffectLoader[] m_EffectLoader2item = [];

    /// <summary>
    /// Read anew at each use, so the items are made for the character selected at that moment.
    /// </summary>
    private static int PlayerClass => CharacterManager.instance.SelectedCharacterIndex.Value;

    public override void Open()
    {
        // A press left over from an earlier showing would otherwise let the next release close it
        // at once.
        m_wasPressed = false;
        PrepareInstantReopen();
        base.Open();
        Owner.MoveLast();
    }

    /// <param name="pRankIndexlist">The rankings that the claim was for; their red dots go out.</param>
    public void UpdateView(int[]? rankRewardIndexes, int adjustDate, List<E_RANK_INDEX> pRankIndexlist)
    {
        // OfType drops the nulls of unknown indexes, which the count below then reveals.
        List<RankRewardData> rows = [.. (rankRewardIndexes ?? []).Select(RankRewardDataTable.instance.GetByRewardIndex).OfType<RankRewardData>()];
        // One unknown index is enough to stop: three indexes and two rows show nothing and leave
        // the red dots lit. A null list gives no rows, so the second test never reaches it.
        if (rows.Count == 0 || rows.Count < rankRewardIndexes!.Length)
            return;

        var ranking = UIManager.instance.Get<UI_Ranking>();
        // A claim for several rankings gets the summary even if it paid a single row.
        if (rows.Count > 1 || pRankIndexlist.Count > 1)
            ShowAll(rows);
        else
            ShowOne(rows[0], adjustDate, ranking.Exists() ? RankDataTable.instance.Get(rows[0].RankIndex) : null);

        // The dots go out before the button check below, because that check asks the same rank
        // indicator whether rewards remain.
        foreach (var index in pRankIndexlist)
        {
            IndicatorManager.RankIndicatorInformation.RemoveReward(index);
            IndicatorManager.SeasonEventIndicatorInformation.RemoveReward(index);
        }
        if (ranking.Exists())
            ranking.CheckAllReceiveBtnAble();
    }

    public void ItemEffefPlay(int count)
    {
        foreach (var effect in count == 1 ? [m_EffectLoader] : m_EffectLoader2item)
        {
            // Stopped first so that an effect still running begins again.
            effect.Stop();
            effect.Play();
        }
    }

    public void OnClick_Confirm() => CloseWithoutDelay();

    public override bool OnDownBackButton()
    {
        CloseWithoutDelay();
        return true;
    }

    // Only a press that began while it was open counts, not the one that asked for the reward.
    protected override void EachFrame()
    {
        m_wasPressed |= Input.Pressed(MouseButtons.Left);
        // A release during the effect does not close, but the press stays remembered, so a later
        // release does.
        if (m_wasPressed && Input.Released(MouseButtons.Left) && !m_EffectLoader.IsPlaying)
            uiFrame.LeaveByTap();
    }

    private void ShowAll(List<RankRewardData> rows)
    {
        List<ViewItem> groups = [];
        foreach (var row in rows)
        {
            // Rows are joined by reward type alone: 100 and 50 of CHAR_CASH become one item of
            // 150. A row for which no item can be made is left out.
            if (groups.Find(group => group.item.info.Type == row.RewardType) is { } group)
                group.stack += row.RewardAmount;
            else if (RewardItem.CreateRewardItem(row.RewardInfo, PlayerClass) is { } item)
                groups.Add(new ViewItem(item));
        }

        m_TitleText.Text = TextEnum.UI_RankReward_12000076.Text();
        m_DescriptionText.Text = string.Join(' ', groups.Select(static group => group.item.info.Type switch
        {
            E_REWARD_TYPE.CHARACTER_TITLE => TextEnum.UI_RankReward_12000077.Text(group.stack),
            E_REWARD_TYPE.CHAR_CASH => TextEnum.UI_RankReward_12000078.Text(group.stack),
            _ => "",
        }));
        // The sums have to be in the items before the slots receive them.
        foreach (var group in groups)
            group.item.stack_count = group.stack;
        // Exactly two groups fill the pair of slots; otherwise the first group alone is shown, if
        // there is one.
        ShowItems(groups.Count == 2 ? groups.ConvertAll(static group => group.item) : [.. groups.Select(static group => group.item).Take(1)]);
    }

    private void ShowOne(RankRewardData row, int adjustDate, RankData? ranking)
    {
        m_TitleText.Text = row.RankRewardName;
        ShowItems(RewardItem.CreateRewardItem(row.RewardInfo, PlayerClass) is { } item ? [item] : []);
        // Without a ranking row or a settling day no period can be named, so a general text stands
        // in.
        if (ranking is null || adjustDate == 0)
        {
            m_DescriptionText.Text = TextEnum.UI_RankReward_3000020.Text();
            return;
        }

        // The last two digits are the day, the two before them the month, the rest the year.
        // Digits that form no real day throw.
        var settled = new DateTime(adjustDate / 10000, adjustDate / 100 % 100, adjustDate % 100);
        // Settled on the 15th, a weekly ranking reads from the 8th to the 14th and a daily one
        // names the 14th.
        var (first, last) = (settled.AddDays(-7), settled.AddDays(-1));
        m_DescriptionText.Text = ranking.GetRankType() switch
        {
            RankDataBase.Types.Daily => TextEnum.UI_RankReward_3000021.Text(last.Month, last.Day),
            RankDataBase.Types.Weekly => TextEnum.UI_RankReward_3000022.Text(first.Month, first.Day, last.Month, last.Day),
            _ => m_DescriptionText.Text,
        };
    }

    private void ShowItems(List<RewardItem> items)
    {
        var isPair = items.Count == 2;
        m_RewardSlotHolder.SetActiveObject(items.Count == 1);
        foreach (var holder in m_RewardSlotHolder2item)
            holder.SetActiveObject(isPair);
        // Zip ends with the shorter side, so an empty list updates no slot.
        foreach (var (item, holder) in items.Zip(isPair ? m_RewardSlotHolder2item : [m_RewardSlotHolder]))
            holder.UpdateView(item);
        ItemEffefPlay(isPair ? 2 : 1);
    }
}
