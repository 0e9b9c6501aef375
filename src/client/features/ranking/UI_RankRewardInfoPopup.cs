/*
 * Popup that lists the rewards of one ranking, a row for each range of places. UpdateView copies
 * the matching reward rows and resizes the scroll view, which calls back to fill its slots from
 * that copy. A slot sets the number, range and colour first, then the item, title look and reward
 * text. Slots can be filled again with other data, so each update also sets back what an earlier
 * row may have left.
 */
using System.Globalization;
using Engine;

/// <summary>What each place of a ranking is paid.</summary>
public class UI_RankRewardInfoPopup : UIPopup
{
    public Label m_txtRankRewardName;
    public UI_ScrollViewTemplate m_scroll;

    protected RankRewardData[] m_scrollData { get; private set; } = [];

    /// <summary>
    /// The callback has to be in place before UpdateView asks the scroll view to draw.
    /// </summary>
    public override void OnAwake() => m_scroll.SetUpdateRectDelegate(OnUpdateScroll);

    public void UpdateView(E_RANK_INDEX rankIndex, string rankName)
    {
        // Stored before the resize, since OnUpdateScroll reads both the rows and their number from
        // here.
        m_scrollData = [.. RankRewardDataTable.instance.GetByRankIndex(rankIndex)];
        m_scroll.Resize(m_scrollData.Length);
        m_scroll.UpdateRect(true);
        m_txtRankRewardName.Text = TextEnum.UI_RankReward_100431.Text(rankName);
    }

    private void OnUpdateScroll(int indexUI, int indexData)
    {
        // A slot that is not there, or a data index past the end, is passed over without drawing.
        if (m_scroll.GetSlotByIndexUI<UI_RankRewardInfoPopupItem>(indexUI) is var row && row.Exists() && indexData < m_scrollData.Length)
            row.UpdateView(m_scrollData[indexData], indexData);
    }
}

/// <summary>A range of places and their reward.</summary>
[PlainTemplate(false)]
public class UI_RankRewardInfoPopupItem : UIBase
{
    /// <summary>
    /// The row's position from 0, kept because GuildBonusOf needs it and UpdatePackageView does not
    /// receive it.
    /// </summary>
    private int index;
    private Color m_plainColor;

    public Label m_txtGrade;
    public Label m_txtDescription;
    public Label m_txtReward;
    public TitleColorChanger m_TitleColorChanger;
    public TitleBackground m_TitleBackground;
    public UI_ItemSlotHolder m_RewardItemSlotHolder;

    public override void OnAwake()
    {
        // Taken before the first update recolours the label; afterwards the original colour could
        // not be read back.
        m_plainColor = m_txtDescription.Color;
        m_RewardItemSlotHolder.AddOnClick(static item => UI_RewardPopupUtility.ShowPopup(item, 0, true, null));
    }

    public virtual void UpdateView(RankRewardData rankRewardData, int order)
    {
        // Has to precede UpdatePackageView, which would otherwise look up the guild bonus of the
        // row shown before.
        index = order;
        // Numbers the rows, not the places: a second row for places 4 to 10 still reads 2.
        m_txtGrade.Text = $"{order + 1}";
        m_txtDescription.Text = RangeOf(rankRewardData);
        // A range of places takes the colour of its first place, provided that its last is a top
        // place. Per cent ranges stay plain.
        m_txtDescription.Color = ColorOf(rankRewardData);
        UpdatePackageView(rankRewardData);
    }

    public virtual void UpdatePackageView(RankRewardData rankRewardData)
    {
        var items = RewardItem.CreateRewardItems(rankRewardData.RewardInfo, CharacterManager.instance.SelectedCharacterIndex.Value, getDetailList: true);
        // The slot shows the first item of several, while name and title look below need exactly
        // one.
        m_RewardItemSlotHolder.UpdateView(items.Count > 0 ? items[0] : null);
        var item = items.Count == 1 ? items[0] : null;
        // RewardRefIndex is read as a title's key for this reward type alone; for others it would
        // find an unrelated title.
        var title = item is not null && rankRewardData.RewardType == E_REWARD_TYPE.CHARACTER_TITLE
            ? CharacterTitleDataTable.instance.ItemDictionary.GetValueOrDefault(rankRewardData.RewardRefIndex)
            : null;
        // Without a title, white and empty values replace the look of a title shown here before.
        m_TitleColorChanger.UpdateColor(title?.NameColor ?? Color.White, title?.NameChangeColors, title?.NameChangeColorTime ?? 0);
        m_TitleBackground.UpdateView(title is not null, title?.NameBackground ?? "", title?.NameBackgroundIcon ?? "", title?.NameBackgroundColor ?? Color.White);
        m_txtReward.Text = item is null ? "" : TextOf(item, rankRewardData) + GuildBonusOf(rankRewardData);
    }

    /// <summary>
    /// CHAR_CASH reads as name and amount; other rewards show their name and leave the amount out.
    /// </summary>
    private static string TextOf(RewardItem item, RankRewardData row) =>
        row.RewardType == E_REWARD_TYPE.CHAR_CASH ? $"{item.item_name} x {item.stack_count}" : item.item_name;

    /// <summary>The first three places have their own.</summary>
    private Color ColorOf(RankRewardData row) =>
        row.RankRewardType == RankRewardData.RankRewardTypes.Value && RankLook.IsTop((uint)row.RankRewardRangeEnd)
            ? RankLook.ColorOf((uint)row.RankRewardRangeBegin)
            : m_plainColor;

    private static string RangeOf(RankRewardData row)
    {
        var (isPlace, first, last) = (row.RankRewardType == RankRewardData.RankRewardTypes.Value, row.RankRewardRangeBegin, row.RankRewardRangeEnd);
        // "1/1" names a single place, "4/10" both ends; the type chooses between the wording for
        // places and for per cent.
        return first == last
            ? (isPlace ? TextEnum.RANKING_RANK_FORMAT : TextEnum.UI_RankReward_3000005).Text(first)
            : (isPlace ? TextEnum.UI_RankReward_3000023 : TextEnum.UI_RankReward_3000024).Text(first, last);
    }

    /// <summary>
    /// The bonus is found by the row's position in the list, so the order of the reward rows must
    /// match that of the bonus table. The factor is written with a decimal point in any language.
    /// </summary>
    private string GuildBonusOf(RankRewardData row) =>
        row.RankIndex == E_RANK_INDEX.WEEKLY_GUILD_HONOR_RANK && GuildRankWeeklyRewardAddDataTable.instance.GetListData(index) is { } bonus
            ? TextEnum.GuildBuffDataTable_20161.Text(bonus.AddRewardMultiple.ToString("G7", CultureInfo.InvariantCulture))
            : "";
}
