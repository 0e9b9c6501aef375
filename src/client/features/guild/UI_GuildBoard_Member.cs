/*
 * Lists the members of either the player's own guild or another one, with IsOtherGuildMember
 * deciding which at each step. A change of GuildInfo while shown runs OnUpdateGuildInfo, which
 * resets the menu, adds the master's controls if due, writes the counts and sorting, and finally
 * resizes the list. The scroll view then calls back for each slot, and the slot receives this
 * board along with its member. Through that reference a row opens the one admin menu all rows
 * share.
 */
using Engine;

/// <summary>The members of a guild; those of the player's own with all that his rank allows.</summary>
public sealed class UI_GuildBoard_Member : UIBase
{
    private UI_GuildBoard_MemberItem[] m_slots = [];

    public UI_ScrollViewTemplate m_scrollView;
    public Label m_textMemberCount, m_textSubMasterCount, m_textSort, m_textMemberTypeTime;
    public Image m_imageSortArrow;
    public SceneObject m_goSort, m_goSummonAll, m_goMvp, m_goMvpDisabled, m_guildContribute;
    public UI_ItemSortOptionButtons_Member m_sortOptionButtons;
    public UI_ItemMemberAdminOptionButtons m_adminOptionButtons;

    /// <summary>What stands above the list.</summary>
    public Box m_guildBoarRect;

    /// <summary>The list and the choice of excellent members.</summary>
    public SceneObject[] m_subPanels = [];

    public float GuildBoardStartPosY => m_guildBoarRect.Height;

    /// <summary>
    /// Looked up on each use, so no method keeps hold of a GuildInformation that has since been
    /// replaced.
    /// </summary>
    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;
    private static GuildManager Manager => GuildManager.instance;
    private static int MostSubMasters => CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.GuildSubMasterLimit, 0);
    private static int MostExcellent => CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.GuildExcellentUserLimit, 0);

    public override void OnAwake()
    {
        m_scrollView.SetUpdateRectDelegate(OnUpdateView_ScrollWikiItemSlot);
        m_slots = m_scrollView.GetItems<UI_GuildBoard_MemberItem>()!;
    }

    public void OnUpdateGuildInfo(GuildInformation info, ParameterType parameter)
    {
        var isOwn = !Manager.IsOtherGuildMember();
        // Everything reserved for the master is switched off first, so a player who has lost that
        // role, or now looks at another guild, does not keep the controls from the previous
        // update.
        DefaultMenu();
        m_goSort.Active = isOwn;
        if (isOwn && info.ChecktGuildAuthMaster())
            ShowGuildMasterMenu();
        m_guildContribute.Active = isOwn;
        UpdateView(info);
        UpdateView_Sort();
        // The two kinds of guild keep their members in separate lists, so the count must come from
        // the same one that OnUpdateView_ScrollWikiItemSlot reads.
        ScrollViewUpdate(isOwn ? info.MemberListCount : info.SearchMemberListCount);
    }

    public void UpdateView(GuildInformation info)
    {
        if (!Manager.IsOtherGuildMember())
        {
            m_textMemberCount.Text = GuildLooks.Count(info.MemberListCount, info.Guild.maxMemberCount);
            m_textSubMasterCount.Text = GuildLooks.Count(info.GetGuildSubMasterCount(), MostSubMasters);
            return;
        }
        m_textMemberCount.Text = GuildLooks.Count(info.SearchMemberListCount, FindOtherGuildsMaximum());
        // Sub-masters of another guild are counted by walking its found members from index 0 to
        // the count less one; an empty list gives 0.
        var subMasters = Enumerable.Range(0, info.SearchMemberListCount).Count(index => info.GetOtherInfo(index).guildMemberType == E_GUILD_MEMBER_TYPE.SUBMASTER);
        m_textSubMasterCount.Text = GuildLooks.Count(subMasters, MostSubMasters);
    }

    public void UpdateView_Sort() => ShowSorting(m_textSort, m_imageSortArrow);

    public void OnClickSort()
    {
        // Read before toggling, so that the options are set up only on opening and not on closing.
        var isOpen = m_sortOptionButtons.Owner.Active;
        m_sortOptionButtons.ShowIf(!isOpen);
        if (!isOpen)
            m_sortOptionButtons.SetMemberSort();
    }

    public void OnClickSummonAll()
    {
        // The scene is checked before the number online, so only the first obstacle is reported. A
        // connected count of 1 still means there is nobody to call.
        TextEnum? obstacle = !SceneManager.instance.IsFieldScene() ? TextEnum.MESSAGE_USER_CALL_02
            : Guild.GetConnectCount() <= 1 ? TextEnum.PARTY_NO_GUILD_MEMBERS
            : null;
        if (obstacle is { } reason)
        {
            UI_BMessageLine.Show(reason.Text());
            return;
        }
        GuildWindows.Ask(TextEnum.GuildInformation_100747, static () =>
        {
            // This runs only once the question is confirmed, so it uses the member list of that
            // moment. ToArray takes a snapshot, which keeps the loop valid should the list change
            // while requests go out. The player's own character is left out, and the message box
            // is turned off because one question has covered them all.
            foreach (var member in Guild.MemberList.Where(static member => member.charNo != CharacterManager.instance.SelectedCharacterNumber.Value).ToArray())
                SceneManager.instance.RequestSummmonUser(member.userNo, member.charNo, member.char_nick, member.mapIndex, E_FIELD_JOIN_TYPE.GUILD_MEMBER, useMsgBox: false);
        }, title: TextEnum.PVP_OK);
    }

    public void OnClickSelectSubPanel(int index) => m_subPanels.ShowOnly(index);

    public void CheckAdminButtons(long charNo) => m_adminOptionButtons.CheckAdminButtons(charNo);

    public void SetPosition(float posY, long charNo) => m_adminOptionButtons.SetPosition(posY, charNo);

    public float GetHeight() => m_adminOptionButtons.GetHeight();

    /// <summary>Writes what the list is sorted by.</summary>
    public static void ShowSorting(Label text, Image arrow)
    {
        arrow.Sprite = GuildManager.GetArrowImage(Guild.GuildMemberOrderType == E_GUILD_MEMBER_ORDER_TYPE.DESC);
        text.Text = Guild.GuildMemberSortType switch
        {
            E_GUILD_MEMBER_SORT_TYPE.BASE => TextEnum.GuildInformation_20091.Text(),
            E_GUILD_MEMBER_SORT_TYPE.CLASS => TextEnum.GUILD_HARD_39.Text(),
            E_GUILD_MEMBER_SORT_TYPE.LEVEL => TextEnum.GUILD_HARD_37.Text(),
            E_GUILD_MEMBER_SORT_TYPE.BATTLE_POINT => TextEnum.GUILD_HARD_40.Text(),
            E_GUILD_MEMBER_SORT_TYPE.WEEKLY_POINT => TextEnum.GuildInformation_20094.Text(),
            E_GUILD_MEMBER_SORT_TYPE.ACTIVE_POINT => TextEnum.GUILD_HARD_55.Text(),
            E_GUILD_MEMBER_SORT_TYPE.TOTAL_POINT => TextEnum.GuildInformation_20139.Text(),
            E_GUILD_MEMBER_SORT_TYPE.LOGIN_TIME => TextEnum.GUILD_HARD_42.Text(),
            _ => "",
        };
    }

    protected override void WhenEnabled() => WhileShown.Bind(UserDataStorage.GuildInfo, OnUpdateGuildInfo);

    protected override void WhenDisabled()
    {
        CancelTimers();
        // Both menus are closed on leaving, otherwise they would still be open when the board is
        // shown again.
        m_sortOptionButtons.ShowIf(false);
        m_adminOptionButtons.ShowIf(false);
    }

    /// <summary>
    /// The maximum is not part of the member list, so it is looked up in the search data. Outside
    /// the detail view a picked guild takes precedence over the other guild's info. If the result
    /// has guildNo 0, there is no guild to read from, and the first join request supplies the
    /// number.
    /// </summary>
    private static int FindOtherGuildsMaximum()
    {
        var search = UserDataStorage.GuildSearchInfo.Value;
        var other = search.GetOherGuildInfo();
        if (!Manager.IsOtherGuildDetailInfo && search.GetJoinGuildInfo(out var picked))
            other = picked;
        return other.guildNo == 0 ? search.GetGuildJoinReqInfoBySlotIndex(0).guildMemberCountMax : other.maxMemberCount;
    }

    private void DefaultMenu()
    {
        m_goSummonAll.Active = m_goMvp.Active = m_goMvpDisabled.Active = m_guildContribute.Active = false;
        m_textMemberTypeTime.ShowIf(false);
        // The timer has to end here, because ShowGuildMasterMenu starts one on each update of the
        // guild and they would otherwise pile up.
        CancelTimer(UpdateRemainGuildMemberType);
    }

    private void ShowGuildMasterMenu()
    {
        m_goSummonAll.Active = true;
        // Exactly one of the two objects is on. With a limit of 3, two excellent members leave the
        // choice open, while three show the disabled one.
        m_goMvpDisabled.Active = Guild.GetMemberTypeExcellent() >= MostExcellent;
        m_goMvp.Active = !m_goMvpDisabled.Active;
        m_textMemberTypeTime.ShowIf(true);
        Every(0, 0.5f, UpdateRemainGuildMemberType);
    }

    private void ScrollViewUpdate(int count)
    {
        m_scrollView.Resize(count);
        m_scrollView.UpdateRect(true);
    }

    private void UpdateRemainGuildMemberType() => m_textMemberTypeTime.Text = GuildLooks.TimeLeft(
        GuildLooks.NextWeek(CommonConfigData.Keys.GuildMemberTypeStartDay, CommonConfigData.Keys.GuildMemberTypeStartHour));

    private void OnUpdateView_ScrollWikiItemSlot(int indexUI, int indexData)
    {
        // Another guild's list may have become shorter than the index asked for, so the index is
        // checked first; without a member the slot stays untouched.
        var member = !Manager.IsOtherGuildMember() ? Guild.GetInfo(indexData)
            : indexData < Guild.SearchMemberListCount ? Guild.GetOtherInfo(indexData)
            : null;
        if (member is not null)
            m_slots[indexUI].UpdateView(member, this);
    }
}
