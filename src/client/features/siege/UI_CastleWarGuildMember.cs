/*
 * Shows the siege taxes a guild has collected and its members, and lets them be paid out.
 * UI_CastleWarGuildMember sorts the shared member list in GuildInfo, draws it through the scroll
 * items and opens a popup for the member that is clicked. UI_CastleWarCalculate_Popup sends chosen
 * amounts for one member, and UI_CastleWarCalculateBatch_Popup shows an equal split and asks for a
 * payment to all. Both send through PacketFlow_Siege and close without waiting for an answer.
 */
using Engine;
using static TextEnum;

/// <summary>The taxes that the guild has got, and the members among whom its master settles them.</summary>
public sealed class UI_CastleWarGuildMember : PageScreen
{
    /// <summary>
    /// Stands in the order of the entries in m_DropDownSort, whose index picks from it. An index
    /// outside the array gives the enum's default value.
    /// </summary>
    private static readonly E_GUILD_MEMBER_SORT_TYPE[] SortTypes = [E_GUILD_MEMBER_SORT_TYPE.BASE, E_GUILD_MEMBER_SORT_TYPE.LOGIN_TIME, E_GUILD_MEMBER_SORT_TYPE.BATTLE_POINT];

    /// <summary>The guild's own screen keeps another.</summary>
    private E_GUILD_MEMBER_SORT_TYPE m_sortType = E_GUILD_MEMBER_SORT_TYPE.BASE;

    public Label m_AmountCash, m_AmountGold, m_MemberNumber, m_RemainTime;
    public Button m_Button;
    public UI_DropDownSort m_DropDownSort;
    public UI_ScrollViewTemplate m_ScrollView;

    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;

    /// <summary>
    /// Only the master sees m_Button and asks for the join requests. The list is drawn at once from
    /// the members already known, and a change of GuildInfo draws it again while the screen is
    /// shown.
    /// </summary>
    public override void OnAwake()
    {
        m_RemainTime.Text = "";
        m_ScrollView.SetOnClickSlot(OnClickSlot);
        m_DropDownSort.SetOnClick(OnClickToggleDropItem);
        m_Button.ShowIf(Guild.ChecktGuildAuthMaster());
        if (Guild.ChecktGuildAuthMaster())
            Guild.RequestGuildJoinReqUserList();
        Guild.RequestGuildMemberInfoList();
        Guild.GuildMemberOrderType = E_GUILD_MEMBER_ORDER_TYPE.ASC;
        UpdateScrollView();
    }

    public void OnClickCalculateBatch() => UIManager.instance.GetOrNew<UI_CastleWarCalculateBatch_Popup>();

    public void OnClickTexInfo() => UIManager.instance.GetOrNew<UI_CastleWarSiegeTax_Popup>();

    protected override void WhenEnabled()
    {
        WhileShown.Listen(UserDataStorage.GuildInfo, (_, _) => UpdateScrollView());
        WhileShown.Add(UserDataStorage.CastleWarInfo.Value.OnCalculateTimeSpan, UpdateTime);
    }

    /// <summary>
    /// The list belongs to GuildInfo and was sorted by this screen's own key, so it is sorted again
    /// without that key when the screen goes.
    /// </summary>
    protected override void WhenDisabled() => Guild.SortGuildMemberList();

    private void UpdateScrollView()
    {
        // Sorting has to come first, because the rows below are read from the guild by their
        // position.
        Guild.SortGuildMemberList(m_sortType, order: false);
        m_MemberNumber.Text = GuildLooks.Count(Guild.MemberListCount, Guild.Guild.maxMemberCount);
        m_AmountGold.Text = CastleWarLooks.Number(Guild.Guild.siegeTaxCoin);
        m_AmountCash.Text = CastleWarLooks.Number(Guild.Guild.siegeTaxCash);
        m_ScrollView.SetData(Enumerable.Range(0, Guild.GetGuildMemberCount()).Select(Guild.GetInfo).ToList());
    }

    /// <summary>
    /// Draws nothing itself: the notification runs the listener from WhenEnabled, and that sorts
    /// and fills the list with the new key and direction.
    /// </summary>
    private void OnClickToggleDropItem(UI_DropDownSort.DropItem item)
    {
        Guild.GuildMemberOrderType = item.IsUp ? E_GUILD_MEMBER_ORDER_TYPE.ASC : E_GUILD_MEMBER_ORDER_TYPE.DESC;
        m_sortType = SortTypes.ElementAtOrDefault(item.Index);
        UserDataStorage.GuildInfo.NotifyValueChange(ParameterType.None);
    }

    private static void OnClickSlot(int dataIndex, object? data)
    {
        if (data is GuildMemberInformation member)
            UIManager.instance.GetOrNew<UI_CastleWarCalculate_Popup>().Set(member);
    }

    /// <summary>Who has lost the castle has until the next siege. The hours go on past a day.</summary>
    private void UpdateTime(TimeSpan remain)
    {
        var isShown = remain > TimeSpan.Zero && UserDataStorage.CastleWarInfo.Value.IsBeforeDefenceGuild(UIPage_CastleWar.CastleInfoSelectIndex);
        m_RemainTime.ShowIf(isShown);
        // TotalHours is cut to whole hours, so 1 day, 2 hours, 3 minutes and 4 seconds reads
        // 26:03:04.
        m_RemainTime.Text = isShown ? FormattableString.Invariant($"{Siege_OutGame_Message22.Text()}{(int)remain.TotalHours:00}:{remain:mm\\:ss}") : "";
    }
}

/// <summary>
/// A member's row. The button shows only when the player is the guild's master, while the master's
/// sign goes by the member's own number.
/// </summary>
public sealed class UI_CastleWarGuildMemberScrollItem : ScrollViewSlot
{
    public Image m_JobImage;
    public SceneObject m_ImageGuildMaster, m_Button;
    public Label m_TextCharLv, m_TextCharName, m_TextCharAtk, m_TextCharDef, m_TextCastleWar, m_TextConnect;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not GuildMemberInformation member)
            return;

        var guild = UserDataStorage.GuildInfo.Value;
        m_ImageGuildMaster.Active = member.charNo == guild.Guild.masterCharNo;
        m_TextCharLv.Text = CastleWarLooks.Level(member.charLevel);
        m_TextCharName.Text = member.char_nick;
        m_TextCharAtk.Text = CastleWarLooks.Number(member.charAtk);
        m_TextCharDef.Text = CastleWarLooks.Number(member.charDef);
        m_TextConnect.Text = member.isConnect ? GUILD_MEMBER_28.Text() : GuildManager.ConvertToTimeText(member.lastLogoutEpochTime, true);
        m_TextCastleWar.Text = CastleWarLooks.Number(member.totalSiegeWarPlayCount);
        m_Button.Active = guild.ChecktGuildAuthMaster();
        GuildLooks.ShowClass(member.charIndex, m_JobImage);
    }
}

/// <summary>A member's part of the taxes, in gold and in cash.</summary>
public sealed class UI_CastleWarCalculate_Popup : UIPopup, IGuildWindow
{
    /// <summary>
    /// Kept from Set for OnClick, so Set must run before anything is sent.
    /// </summary>
    private long m_CharNo;

    public Label m_TextMember, m_GoldTextMax, m_CashTextMax;
    public GuildAmountInput m_Gold, m_Cash;

    public void Set(GuildMemberInformation member)
    {
        var guild = UserDataStorage.GuildInfo.Value.Guild;
        m_CharNo = member.charNo;
        m_TextMember.Text = CastleWarLooks.LevelAndName(member.charLevel, member.char_nick);
        Prepare(m_Gold, m_GoldTextMax, guild.siegeTaxCoin, "SiegeTaxDivideGoldUnit");
        Prepare(m_Cash, m_CashTextMax, guild.siegeTaxCash, "SiegeTaxDivideCharacterCashUnit");
    }

    /// <summary>
    /// One amount above zero is enough to send both. With both at zero the popup just closes.
    /// </summary>
    public void OnClick()
    {
        if (m_Gold.Value + m_Cash.Value > 0)
            PacketFlow_Siege.Send_CS_GuildTaxBalanceAccounts(m_CharNo, m_Gold.Value, m_Cash.Value);
        Close();
    }

    private static void Prepare(GuildAmountInput input, Label max, long tax, string unitKey)
    {
        // The unit is at least 1, so the division can't fail. The most that can be given is cut to
        // whole units: a tax of 1050 with a unit of 100 allows 1000, and the label shows that
        // figure too.
        var unit = Math.Max(CommonConfigDataTable.instance.FindIntValue(unitKey, 1), 1);
        var most = tax / unit * unit;
        input.SetRange(0, most, unit, 0);
        max.Text = $"/ {CastleWarLooks.Number(most)}";
    }
}

/// <summary>The same part of the taxes for every member.</summary>
public sealed class UI_CastleWarCalculateBatch_Popup : UIPopup, IGuildWindow
{
    public Label m_Cash, m_Coin, m_CashSplit, m_CoinSplit, m_GroupText;
    public Button m_PayAll;

    public override void OnAwake()
    {
        var guild = UserDataStorage.GuildInfo.Value;
        var members = guild.MemberListCount;
        // Whole-number shares, with at least one member assumed so that an empty list doesn't
        // divide by zero. 1000 coins among 30 members make 33 each, and 10 are left over.
        var (coin, cash) = (guild.Guild.siegeTaxCoin / Math.Max(members, 1), guild.Guild.siegeTaxCash / Math.Max(members, 1));
        m_GroupText.Text = Siege_OutGame_Message29.Text(members, guild.Guild.maxMemberCount);
        m_Coin.Text = CastleWarLooks.Number(guild.Guild.siegeTaxCoin);
        m_Cash.Text = CastleWarLooks.Number(guild.Guild.siegeTaxCash);
        (m_CoinSplit.Text, m_CashSplit.Text) = (CastleWarLooks.Number(coin), CastleWarLooks.Number(cash));
        // Nothing has come in yet, or the rest makes no whole coin for each.
        m_PayAll.Interactable = coin + cash > 0;
    }

    /// <summary>
    /// Sends zero for the member and both amounts, so the shares shown here don't go along. The
    /// popup for one member never sends two zero amounts.
    /// </summary>
    public void OnClick()
    {
        PacketFlow_Siege.Send_CS_GuildTaxBalanceAccounts(0, 0, 0);
        Close();
    }
}
