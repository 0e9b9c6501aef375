/*
 * Fits the general arena tier popup and its slots to the colosseum. Both classes point their base
 * at the colosseum's information, and the overrides supply the league count, the reward entry and
 * a league's highest level. The slot's UpdateView runs the base first and then adds the stats, the
 * required wins and the battle types.
 */
using Engine;

/// <summary>All levels of the colosseum's leagues.</summary>
public sealed class UI_Colosseum_TierPopup : UI_Arena_TierPopup
{
    protected override ArenaInformation Info => UserDataStorage.ArenaColosseumInfo;
    protected override int m_ArenaLeagueCount => ArenaColosseumLeagueDataTableAdapter.instance.GetCount();
}

/// <summary>One level, with what it adds to the stats and what it asks for.</summary>
public sealed class UI_Colosseum_TierInfoSlot : UI_Arena_TierInfoSlot
{
    public UI_NameValueComponent[] m_Status = [];
    public UI_NameValueComponent m_RequireVictory;
    public UI_NameValueComponent m_RewardCharacterTitle;
    public UI_ItemSlotHolder m_RewardItemSlot;
    public Label m_BattleTypeDescription;

    protected override ArenaInformation Info => UserDataStorage.ArenaColosseumInfo;

    public override void UpdateView(object? data, bool isSelected)
    {
        base.UpdateView(data, isSelected);
        // The base has already taken the data; anything but a league, null included, leaves the
        // parts below as they were.
        if (data is not ArenaLeagueData league)
            return;

        ColosseumLeagueStats.Show(m_Status, league);
        m_RequireVictory.Owner.Active = league.KeepWinCount > 0;
        m_RequireVictory.SetValue(TextEnum.UI_NameValueComponent_15000077.Text(league.KeepWinCount));
        m_BattleTypeDescription.Text = UtilCode.MakeArenaBattlePlayTypes(league.Index);
    }

    /// <summary>A title in a package is named beside it.</summary>
    protected override void ShowReward(ArenaRewardData? reward)
    {
        // Without a reward the slot still gets a fresh, empty one, so that it doesn't go on
        // showing the item of the league before.
        m_RewardItemSlot.ShowReward(reward?.RewardInfo ?? new());
        var package = reward?.RewardType == E_REWARD_TYPE.PACKAGE ? RewardDataTable.instance.GetRewardPackageDatas(reward.RewardRefIndex) : null;
        // The last title in the package wins. With no package or no title in it, LastOrDefault
        // gives null and 0, and the title line is hidden; a title missing from the table hides it
        // too.
        var (title, days) = (package ?? []).Where(static entry => entry.RewardType == E_REWARD_TYPE.CHARACTER_TITLE)
            .Select(static entry => (CharacterTitleDataTable.instance.ItemDictionary.GetValueOrDefault(entry.RewardRefIndex), entry.RewardAmount)).LastOrDefault();
        m_RewardCharacterTitle.Owner.Active = title is not null;
        if (title is not null)
            m_RewardCharacterTitle.Set($"[{TextEnum.MESSAGE_Extension_20.Text()}] {title.Name}", $"{days}{TextEnum.UI_NameValueComponent_15000264.Text()}");
    }

    protected override ArenaRewardData? GetRewardData(int rewardGroupID, ArenaLeagueData league) => ArenaColosseumRewardDataTableAdapter.instance.GetBy(
        rewardGroupID, league.League, league.LeagueLevel, E_ARENA_REWARD_WHY.LEAGUE_RANK, ArenaRankingNumberType.StartRankingNumber);

    protected override int GetLeagueMaxLevel(ArenaLeagueData arenaLeagueData) => Info.GetLeagueLevelMax(arenaLeagueData.Index);
}
