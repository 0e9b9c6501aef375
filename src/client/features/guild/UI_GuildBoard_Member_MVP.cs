/*
 * Lets the master tick members and send them as excellent in one go. Each change of GuildInfo
 * rebuilds the entries in SetData, while m_ticked carries the unsent ticks across by character
 * number. A press on a row travels through the scroll view to OnClickSelectMvpMember, which
 * changes the entry and m_ticked together. OnClickChangMemberType then collects the new choices,
 * has them confirmed and sends them. Opening the panel always starts without ticks.
 */
using Engine;

/// <summary>The master chooses the week's excellent members.</summary>
public sealed class UI_GuildBoard_Member_MVP : UIBase
{
    public sealed class GuildMemberInformationSelect(GuildMemberInformation member)
    {
        public GuildMemberInformation memberinfo { get; } = member;
        /// <summary>
        /// Members who are excellent already start as selected, so they take up places in the
        /// limit.
        /// </summary>
        public bool isSelect { get; set; } = member.guildMemberType == E_GUILD_MEMBER_TYPE.EXCELLENT;
    }

    /// <summary>Whom the master has ticked and not sent yet. The guild goes on meanwhile, and the list is made anew each time.</summary>
    private readonly HashSet<long> m_ticked = [];
    private List<GuildMemberInformationSelect> m_members = [];

    public UI_ScrollViewTemplate m_scrollView;
    public Label m_textSelectCount, m_textSort;
    public SceneObject m_goEmpty;
    public Image m_imageSortArrow;
    public UI_ItemSortOptionButtons_Member m_sortOptionButtons;

    /// <summary>The list of all members and this one.</summary>
    public SceneObject[] m_subPanels = [];

    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;
    private static int MostExcellent => CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.GuildExcellentUserLimit, 0);
    /// <summary>
    /// Counts both the members already excellent and those merely ticked, since together they must
    /// fit the limit.
    /// </summary>
    private int m_ExcellentMemberCount => m_members.Count(static entry => entry.isSelect);

    /// <summary>Those without a rank, and those who are excellent already.</summary>
    public void SetData()
    {
        m_members = [];
        for (var i = 0; i < Guild.GetGuildMemberCount(); i++)
        {
            // The pattern also drops a null entry. Masters and sub-masters fail it, so they cannot
            // be chosen.
            if (Guild.GetInfo(i) is not { guildMemberType: E_GUILD_MEMBER_TYPE.NONE or E_GUILD_MEMBER_TYPE.EXCELLENT } member)
                continue;
            // Once the guild data shows the member as excellent, the tick has been fulfilled and
            // must not linger as an unsent one.
            if (member.guildMemberType == E_GUILD_MEMBER_TYPE.EXCELLENT)
                m_ticked.Remove(member.charNo);
            var entry = new GuildMemberInformationSelect(member);
            // Only ever adds a selection: a member already excellent stays selected without being
            // in m_ticked.
            entry.isSelect |= m_ticked.Contains(member.charNo);
            m_members.Add(entry);
        }
        m_scrollView.SetData(m_members);
        m_goEmpty.Active = m_members.Count == 0;
        m_scrollView.SetOnClickSlot((index, _) => OnClickSelectMvpMember(index));
        UpdateSelectMemberCount();
    }

    public void UpdateView(GuildInformation info)
    {
        SetData();
        UpdateView_Sort();
    }

    public void UpdateView_Sort() => UI_GuildBoard_Member.ShowSorting(m_textSort, m_imageSortArrow);

    public void UpdateSelectMemberCount() => m_textSelectCount.Text = GuildLooks.Count(m_ExcellentMemberCount, MostExcellent);

    /// <summary>Who is excellent stays so until the week ends.</summary>
    public void OnClickSelectMvpMember(int dataIndex)
    {
        LatePresses.TakeAsOne();
        var entry = m_members[dataIndex];
        if (entry.memberinfo.guildMemberType == E_GUILD_MEMBER_TYPE.EXCELLENT)
            return;

        // The limit applies only to adding, so a tick can be taken back even when full. With a
        // limit of 3, two excellent members and one tick, a further tick brings the message. The
        // next condition is an assignment: it flips the selection and tests the new value, and
        // m_ticked follows suit.
        if (!entry.isSelect && m_ExcellentMemberCount >= MostExcellent)
            UI_BMessageBox.Show(TextEnum.GuildInformation_20146.Text(MostExcellent));
        else if (entry.isSelect = !entry.isSelect)
            m_ticked.Add(entry.memberinfo.charNo);
        else
            m_ticked.Remove(entry.memberinfo.charNo);
        UpdateSelectMemberCount();
        m_scrollView.UpdateRect(true);
    }

    public void OnClickChangMemberType()
    {
        // Members already excellent are selected too, but are filtered out so that only new
        // choices are sent. The result is a fixed array: the dialog shows and the confirmation
        // sends the same members, even if the guild updates and m_members is rebuilt in between.
        GuildMemberTypeInfo[] chosen =
        [
            .. from entry in m_members
               where entry.isSelect && entry.memberinfo.guildMemberType == E_GUILD_MEMBER_TYPE.NONE
               select new GuildMemberTypeInfo
               {
                   guildNo = Guild.GetGuildSerial(),
                   userNo = entry.memberinfo.userNo,
                   charNo = entry.memberinfo.charNo,
                   charNick = entry.memberinfo.char_nick,
                   guildMemberType = E_GUILD_MEMBER_TYPE.EXCELLENT,
               },
        ];
        if (chosen.Length == 0)
            UI_SystemMessage.Show(TextEnum.GuildInformation_20188);
        else
            UI_BMessageBox_Guild_MVPConfirm.Show(chosen).OnOK = () => GuildManager.instance.SendGuildMemeberTypeChanges(chosen);
    }

    public void OnClickSort()
    {
        var isOpen = m_sortOptionButtons.Owner.Active;
        m_sortOptionButtons.ShowIf(!isOpen);
        if (!isOpen)
            m_sortOptionButtons.SetMemberSort();
    }

    public void OnClickSelectSubPanel(int index) => m_subPanels.ShowOnly(index);

    protected override void WhenEnabled()
    {
        ShowSupportTab(false);
        // Cleared before the binding below, because its handler reads m_ticked when it builds the
        // entries.
        m_ticked.Clear();
        WhileShown.Bind(UserDataStorage.GuildInfo, (info, _) => UpdateView(info));
        PacketFlow_Guild.Send_CS_GuildWarPersonalRecord();
    }

    protected override void WhenDisabled()
    {
        m_sortOptionButtons.ShowIf(false);
        ShowSupportTab(true);
    }

    /// <summary>
    /// The support tab belongs to the surrounding member screen and is hidden while this panel is
    /// on; if that screen cannot be found, nothing happens.
    /// </summary>
    private static void ShowSupportTab(bool isShown)
    {
        if (PacketFlow.TryGetScreen<UI_GuildMain_Member>(out var screen))
            screen.ShowSupportTab(isShown);
    }
}

/// <summary>
/// A row for one candidate, which draws its tick from the entry's own isSelect and not from the
/// scroll view's isSelected.
/// </summary>
public sealed class UI_GuildBoard_Member_MVPItem : ScrollViewSlot
{
    public Image m_imageClass, m_imageExcellent;
    public Label m_textLevel, m_textName, m_textAttack, m_textDefence, m_textWeeklyPoint, m_textActivityPoint, m_textWarCount, m_textConnect;
    public SceneObject m_goUnchecked, m_goChecked;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not UI_GuildBoard_Member_MVP.GuildMemberInformationSelect { memberinfo: var member } entry)
            return;

        (m_textLevel.Text, m_textName.Text) = (GuildLooks.Level(member.charLevel), member.char_nick);
        (m_textAttack.Text, m_textDefence.Text) = (UtilCode.UnitPoint(member.charAtk), UtilCode.UnitPoint(member.charDef));
        (m_textWeeklyPoint.Text, m_textActivityPoint.Text) = (UtilCode.UnitPoint(member.weeklyDonationPoint), UtilCode.UnitPoint(member.weeklyActivityPoint));
        m_textWarCount.Text = UtilCode.UnitPoint(member.totalGuildWarPlayCount);
        m_textConnect.Text = member.isConnect ? TextEnum.GUILD_MEMBER_28.Text() : GuildManager.ConvertToTimeText(member.lastLogoutEpochTime, true);
        GuildLooks.ShowClass(member.charIndex, m_imageClass);

        var isExcellent = member.guildMemberType == E_GUILD_MEMBER_TYPE.EXCELLENT;
        m_imageExcellent.ShowIf(isExcellent);
        // An excellent member shows the badge and no box, matching the rule that this choice
        // cannot be undone here. A ticked candidate has both the box and the mark on, an unticked
        // one just the box.
        m_goUnchecked.Active = !isExcellent;
        m_goChecked.Active = !isExcellent && entry.isSelect;
    }

    /// <summary>
    /// The row changes nothing itself; the callback registered in SetData applies the limit and
    /// redraws.
    /// </summary>
    public void OnClickToggle() => RaiseClick();
}
