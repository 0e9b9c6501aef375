/*
 * Fills three guild popups of the tower: the members' points, the rewards of each floor, and the
 * choice between a run alone and one with others. Both lists work alike: the popup's Init hands
 * sorted rows to the scroll view, and the element's UpdateView draws one row from the object it
 * gets, so the two must agree on the row type. The selected attribute and floor are read from
 * UserDataStorage when a popup is filled or a button is clicked.
 */
using Engine;

/// <summary>The points of the guild's members on today's floor, the best first.</summary>
public sealed class UI_EternalSanctumMemberInfo_Popup : UIPopup, IGuildWindow
{
    public UI_ScrollViewTemplate m_scrollView;
    public Label m_Empty;

    public void Init(SC_IndunTowerMemberPointInfo reply)
    {
        // The sort comes before the numbering, so Rank is the place in the sorted list: scores 50,
        // 90 and 70 give 90 rank 0, 70 rank 1 and 50 rank 2. Members with equal scores keep the
        // order of the message and still get different ranks.
        var members = reply.towerPlayerData.OrderByDescending(static member => member.score).Select(static (member, rank) => new TowerMemberRank(rank, member)).ToList();
        m_Empty.Owner.Active = members.Count == 0;
        m_scrollView.SetData(members);
    }
}

/// <summary>
/// Rank counts from 0; the row adds 1 for display and uses the bare value as an index into its
/// colours.
/// </summary>
public sealed record TowerMemberRank(int Rank, TowerPlayerData Member);

public sealed class UI_EternalSanctumMemberInfo_Popup_Element : ScrollViewSlot
{
    /// <summary>Of the first places.</summary>
    public Color[] rank_colors = [];
    public Label text_rank;
    public Label text_name;
    public Label text_score;
    public Image rank_icon;
    public SceneObject guildmaster_icon;
    public SceneObject guildsubmaster_icon;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Other data, null included, leaves the row with what it showed before.
        if (data is not TowerMemberRank(var rank, var member))
            return;
        var guild = UserDataStorage.GuildInfo.Value;
        (text_rank.Text, text_name.Text) = ($"{rank + 1}", member.charNick);
        text_score.Text = TextEnum.MESSAGE_UI_ArenaRankingListPageItem_01.Text($"{member.score:n0}");
        // With three colours, ranks 0 to 2 show the icon and rank 3 hides it. The same test guards
        // the array index below.
        rank_icon.Owner.Active = rank < rank_colors.Length;
        if (rank < rank_colors.Length)
            rank_icon.Color = rank_colors[rank];
        // Roles are found by comparing names, with the guild data held by the client and not with
        // the message.
        guildmaster_icon.Active = guild.Guild.masterCharNick == member.charNick;
        guildsubmaster_icon.Active = guild.IsGuildSubMaster(member.charNick);
    }
}

/// <summary>What each floor of the tower gives to guilds, the highest first.</summary>
public sealed class UI_EternalSanctumRewardInfo_Popup : UIPopup
{
    public UI_ScrollViewTemplate m_scrollView;

    public void Init() => m_scrollView.SetData(IndunRuleDataTable.instance
        .GetEternalSanctumDatas(IndunTypes.EternalSanctum_Guild, (int)UserDataStorage.EternalSanctumInfo.Value.SelectedAttributeType).OrderByDescending(static rule => rule.UIOrder));
}

public sealed class UI_EternalSanctumRewardInfo_Popup_Element : ScrollViewSlot
{
    public Label text_floor;
    public UI_ItemSlotHolder m_slotTry;
    public UI_ItemSlotHolder m_slotSuccess;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not IndunRuleData floorRow)
            return;
        text_floor.Text = TextEnum.UI_ETERNALSANCTUMREWARDINFO_POPUP_ELEMENT_FLOOR_FORMAT.Text(floorRow.UIOrder);
        Show(m_slotTry, EternalSanctumRewardData.RewardWhy.guild_occupy_try);
        Show(m_slotSuccess, EternalSanctumRewardData.RewardWhy.guild_occupy_success);

        // Serves both slots. The reward is looked up by the floor's RefMapIndex and the reason;
        // where the table has no such row, RewardOf is given null.
        void Show(UI_ItemSlotHolder slot, EternalSanctumRewardData.RewardWhy why)
        {
            slot.UpdateView(TowerLooks.RewardOf(EternalSanctumDataTable.instance.GetReward(floorRow.RefMapIndex, why)));
            slot.SetOnClick(TowerLooks.ExplainReward);
        }
    }
}

/// <summary>Alone or with other members?</summary>
public sealed class UI_EternalSanctum_Enter_Send : UIPopup, IGuildWindow
{
    public Label m_MsgTitle;
    public Label m_MsgTitleDescription;

    private static EternalSanctumInformation Tower => UserDataStorage.EternalSanctumInfo.Value;

    public void Init()
    {
        var name = TowerLooks.NameOf(Tower.SelectedAttributeType, Tower.selected_floor);
        (m_MsgTitle.Text, m_MsgTitleDescription.Text) = (TextEnum.TOWER_MSG_21.Text(name), TextEnum.UI_Eternal_Guild_1.Text(name));
    }

    /// <summary>
    /// Enters at once only when no party search is on. Otherwise the player is asked, and GoAlone
    /// is handed to EndMatchFor instead of being called here.
    /// </summary>
    public void OnClick_Guild_PlaySolo()
    {
        if (!PartyMatchingManager.instance.IsPartyMatching)
            GoAlone();
        else
            DungeonText.Ask(TextEnum.PVP_OK, TextEnum.MESSAGE_IndunManager_12, () => PartyMatchingManager.instance.EndMatchFor(GoAlone));

        void GoAlone()
        {
            Tower.Enter_DungeonGuildSolo();
            Close();
        }
    }

    public void OnClick_Guild_PlayWith()
    {
        Tower.Enter_DungeonGuildParty();
        Close();
    }
}
