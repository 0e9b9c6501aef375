/*
 * Lists guild war rewards, either for the wins in the current round and season or for the grades
 * of the current season bundle. UpdateView picks the headings and one of two sources, FindGrades
 * or FindWins, which both turn table rows into GuildWarPrize records. The scroll view hands these
 * to its slots, which create the items for the selected character and open a popup when one is
 * clicked.
 */
using Engine;

/// <summary>What wins in a round and a season bring, or the ranks of several seasons.</summary>
[PlainTemplate(false)]
public sealed class UI_GuildWarRankReward_Popup : UIPopup
{
    public enum REWARD_TYPE
    {
        SEAON_ROUND = 0,
        RANK = 1,
    }

    /// <summary>
    /// Kept so that OnClickHelp can show the help that goes with the list on display.
    /// </summary>
    private REWARD_TYPE m_rewardType;

    public Label m_title;
    public Label m_standard;
    public Label m_grade;
    public UI_ScrollViewTemplate m_scrollViewTemplate;

    private static GuildWarInformation War => UserDataStorage.GuildWarInfo.Value;

    public void UpdateView(REWARD_TYPE type)
    {
        m_rewardType = type;
        var isRank = type == REWARD_TYPE.RANK;
        m_title.Text = (isRank ? TextEnum.GUILDWAR_UI_52 : TextEnum.GUILDWAR_UI_54).Text();
        m_standard.Text = (isRank ? TextEnum.GUILDWAR_UI_53 : TextEnum.GUILDWAR_UI_55).Text();
        m_grade.Text = (isRank ? TextEnum.GUILD_HARD_16 : TextEnum.GUILDWAR_UI_56).Text();
        // Both sources are lazy, and ToList runs them here, so the tables are read once per call.
        m_scrollViewTemplate.SetData((isRank ? FindGrades() : FindWins()).ToList());
    }

    public void OnClickHelp() => GuildWarHelp.Show(m_rewardType == REWARD_TYPE.RANK ? TextEnum.GUILDWAR_RANKING_REWARD_HELP : TextEnum.GUILDWAR_UI_50);

    private static IEnumerable<GuildWarPrize> FindGrades()
    {
        // Without a bundle for the current season the list is empty.
        if (GuildWarSeasonBundleDataTable.instance.GetDataBySeason(War.CurSeasonIndex) is not { } bundle)
            yield break;

        var grades = GuildWarSeasonBundleGradeDataTable.instance;
        var count = grades.GetSeaonBundleRewardCount(bundle.RankRewardIndex);
        for (var number = 1; number <= count; number++)
        {
            // Grades are numbered from 1 to the count; a number without a row is skipped and the
            // later ones still appear.
            if (grades.GetData(bundle.RankRewardIndex, number) is not { } grade)
                continue;
            // A range of 2 and 5 is worded with both ends. A single 1 becomes "1" followed by the
            // text for a rank.
            var range = grade.RankRange is [var first, var last, ..] ? TextEnum.GUILDWAR_UI_26.Text(first, last) : $"{grade.RankRange.FirstOrDefault()}{TextEnum.GUILD_HARD_17.Text()}";
            yield return new(TextEnum.GUILDWAR_UI_25.Text(grade.Grade), range, GuildWarSeasonBundleRewardDataTable.instance.GetDataTopReward(grade.RewardIndex)?.RewardInfo);
        }
    }

    /// <summary>Those of the round first.</summary>
    private static IEnumerable<GuildWarPrize> FindWins()
    {
        // A missing row gives group 0, and a group without a list ends up as no prizes in
        // PrizesOf, so the round or the season can be absent alone.
        var round = GuildWarRoundDataTable.instance.GetData(War.CurSeasonIndex, War.CurRoundIndex)?.RoundRewardIndex ?? 0;
        var season = GuildWarSeasonDataTable.instance.GetData(War.CurSeasonIndex)?.SesonRewardIndex ?? 0;
        return PrizesOf(round, TextEnum.GUILDWAR_UI_58).Concat(PrizesOf(season, TextEnum.GUILDWAR_UI_57));
    }

    /// <summary>
    /// Fewest wins first within the group, whatever the order in the table.
    /// </summary>
    private static IEnumerable<GuildWarPrize> PrizesOf(int group, TextEnum name) => (GuildWarRewardDataTable.instance.GetList(group) ?? [])
        .OrderBy(static row => row.WinningCount).Select(row => new GuildWarPrize(name.Text(), $"{row.WinningCount}{TextEnum.GUILDWAR_UI_5.Text()}", row.RewardInfo));
}

/// <param name="Name">Of the grade, or of what it is for.</param>
public sealed record GuildWarPrize(string Name, string Condition, RewardInformation? Reward);

public sealed class UI_GuildWarRankReward_PopupItem : ScrollViewSlot
{
    public Label m_txtGrade;
    public Label m_txtDescription;
    public UI_ItemSlotHolder[] m_Rewards = [];

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not GuildWarPrize prize)
            return;

        (m_txtGrade.Text, m_txtDescription.Text) = (prize.Name, prize.Condition);
        // The items depend on the character selected at this moment. A prize without a reward
        // hides every slot.
        var items = prize.Reward is null ? [] : RewardItem.CreateRewardItems(prize.Reward, CharacterManager.instance.SelectedCharacterIndex.Value, getDetailList: false);
        // Goes by the slots and not the items, because a reused row must hide what it no longer
        // needs. With 2 items and 3 slots the third is hidden; items beyond the last slot are not
        // shown.
        for (var i = 0; i < m_Rewards.Length; i++)
        {
            m_Rewards[i].Owner.Active = i < items.Count;
            if (i < items.Count)
                m_Rewards[i].UpdateView(items[i]);
        }
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        foreach (var slot in m_Rewards)
            slot.AddOnClick(OnClickItemSlot);
    }

    protected override void WhenDisabled()
    {
        // Undoes what WhenEnabled added. Otherwise a row that is shown again would hold the
        // handler twice and open two popups for one click.
        foreach (var slot in m_Rewards)
            slot.RemoveOnClick(OnClickItemSlot);
        base.WhenDisabled();
    }

    private static void OnClickItemSlot(ItemClient? item)
    {
        // A slot may report a click without an item, and then nothing opens.
        if (item is not null)
            UI_RewardPopupUtility.ShowPopup(item, 0, enableLinkToContents: true, null);
    }
}
