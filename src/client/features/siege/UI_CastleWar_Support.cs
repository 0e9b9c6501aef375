/*
 * Runs a panel with two sub-panels, one for the skirmish and one that lists the guilds at a castle
 * to which points can be given. SelectPanel wires the tabs and the list, WhenEnabled listens for
 * as long as the panel is shown, and both lead to UpdatePage, which redraws labels, marks and rows
 * from the shared user data. A click on a row's button goes through OnClickSlot to the donation
 * popup. That popup sends the request and leaves the stored points untouched, so new figures reach
 * the panel through its listeners.
 */
using Engine;
using static CastleWarInformation;
using static TextEnum;

/// <summary>How everybody takes part, also without a guild: in the skirmish of the realms, and with points for a guild of his realm.</summary>
public sealed partial class UI_CastleWar_Support : UIBase, ICastleWar_Panel
{
    private static readonly CurrencyType[] OwnCurrencies = [CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash, CurrencyType.SiegeSkirmish];
    private static readonly CurrencyType[] PageCurrencies = [CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash, CurrencyType.SiegeVisit];

    public UI_TabControl_Basic m_TabControl;

    /// <summary>The skirmish, and the points.</summary>
    public SceneObject[] m_SubPanels = [];
    public SceneObject m_PageOpen, m_PageClose;
    public Label m_TextDesc;

    public UI_TabControl_Basic m_Tab;
    public Label m_TextSiegePoint;
    public UI_ScrollViewTemplate m_ScrollView;

    private enum TabType { Battle = 0, Donate = 1 }

    private static CastleWarInformation CastleWar => UserDataStorage.CastleWarInfo.Value;
    private static bool IsLocked => UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.SIEGE_SKIRMISH, 0, 0);
    /// <summary>
    /// Counts as 0 without a selected character, which also makes MayGive false.
    /// </summary>
    private static long Points => UserDataStorage.AccountInfo.Value.SelectedCharacter?.SiegeWarPoint ?? 0;
    private static bool MayGive => CastleWar.SiegePointType == E_SIEGE_POINT.CAN && Points >= 1;

    public void SelectPanel()
    {
        WhileAlive.Add(m_TabControl.OnSelectTabEvent, OnSelectTab);
        // The index is dropped because UpdateScrollItem reads SelectedIndex from the tab control
        // itself.
        WhileAlive.Add(m_Tab.OnSelectTabEvent, _ => UpdateScrollItem());
        WhileAlive.Listen(AccountInformation.CurrencyUpdateFlag.SiegeWarPoint, UpdatePage);
        m_ScrollView.SetOnClickSlot((_, data) => OnClickSlot(data));
        // Castle numbers start at 1 and buttons at 0, so castle 3 labels button 2. The strip needs
        // a button for each castle in the table, and UpdateScrollItem does the reverse step, so
        // the two must change together.
        foreach (var castle in SiegeDataTable.instance.GetAll())
            m_Tab.TabButtonList[castle.SiegeIndex - 1].SetLabelText(PacketFlow_Siege.NameOf(castle.SiegeIndex));
        m_Tab.SelectTabView(0);
        UpdatePage();

        // The wanted tab is good for one use: it is taken out, set back to Battle and then
        // selected. The next SelectPanel thus starts at Battle unless the value has been set again
        // in between.
        var first = (int)UIPage_CastleWar.SurpportTabType;
        UIPage_CastleWar.SurpportTabType = UI_CastleWar.SurpportTabType.Battle;
        m_TabControl.SelectTabView(first);
    }

    public void OnSelectTab(int index)
    {
        // Exactly the sub-panel at the index is left active; an index outside the array hides them
        // all.
        for (var i = 0; i < m_SubPanels.Length; i++)
            m_SubPanels[i].Active = i == index;
    }

    protected override void WhenEnabled()
    {
        ShowCurrencies(OwnCurrencies);
        WhileShown.Listen(UserDataStorage.ContentLimitInfo, (_, _) => UpdatePage());
        WhileShown.Listen(UserDataStorage.CastleWarInfo, (_, _) => UpdateScrollItem());
        WhileShown.Add(CastleWarIndicatorInformation.OnUpdateIndicator, UpdatePage);
        // Held in a local so that the handler is removed from the same manager to which it was
        // added, whatever instance returns by then.
        var skirmish = Skirmish;
        WhileShown.Add(() => skirmish.OnContentsType += OnSiegeSkirmishContentsType, () => skirmish.OnContentsType -= OnSiegeSkirmishContentsType);
        // The event tells of later changes only, so the present state is applied by hand. This
        // also runs the first UpdatePage.
        OnSiegeSkirmishContentsType(skirmish.ContentsType);
    }

    protected override void WhenDisabled()
    {
        // The page to which he has gone back has put its own into the bar.
        if (UIManager.instance is var screens && screens.Exists() && screens.PageController.CurrentPage is UIPage_CastleWar)
            ShowCurrencies(PageCurrencies);
    }

    private static void ShowCurrencies(CurrencyType[] currencies)
    {
        // Also reached from WhenDisabled, when the manager or its bar may already be gone, so each
        // is checked before use.
        if (UIManager.instance is var screens && screens.Exists() && screens.uiGameSystemTopBar is var bar && bar.Exists())
            bar.currencyCollection!.UpdateCurrencyOrder(currencies);
    }

    private void UpdatePage()
    {
        m_PageOpen.Active = !IsLocked;
        m_PageClose.Active = IsLocked;
        m_TextDesc.Text = UserDataStorage.ContentLimitInfo.Value.GetContentGuideText(E_CONTENT_TYPE.SIEGE_SKIRMISH);
        m_TextSiegePoint.Text = CastleWarLooks.Number(Points);
        UpdatePage1();
        // The mark needs both an open skirmish and at least one ticket; tickets alone do not light
        // it.
        m_TabControl.SetTabButtonTagAttention((int)TabType.Battle, IsOpen && DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.SIEGE_SKIRMISH) > 0);
        m_TabControl.SetTabButtonTagAttention((int)TabType.Donate, MayGive);
        UpdateScrollItem();
    }

    /// <summary>The holder of the castle, and three places for those who attack it.</summary>
    private void UpdateScrollItem()
    {
        var castle = m_Tab.SelectedIndex + 1;
        var holder = CastleWar.SiegeInfoDic.GetValueOrDefault(castle);
        // The holder's row comes first, with guild number 0 and an empty master while nobody owns
        // the castle. The attackers follow in the order of their list and carry neither a master
        // nor a streak.
        List<CastleWarSupportGuildData> rows =
        [
            new(castle, holder.ownerGuildNo, holder.ownerGuildLevel, holder.ownerGuildName, holder.ownerGuildRealm, IsDefenseData: true)
            {
                Master = holder.ownerGuildNo == 0 ? "" : CastleWarLooks.LevelAndName(holder.ownerGuildMasterLevel, holder.ownerGuildMasterNick),
                StreakWin = holder.streakWin,
            },
            .. CastleWar.SiegeDefenceGuildInfoDic.GetValueOrDefault(castle, [])
                .Select(guild => new CastleWarSupportGuildData(castle, guild.guildNo, guild.guildLevel, guild.guildName, guild.realm, IsDefenseData: false)),
        ];
        // Fills up with empty places: the holder and one attacker make 2 rows, so 2 are added.
        // Five attackers make 6 rows, and none is cut off.
        while (rows.Count < 4)
            rows.Add(new(castle, 0, 0, "", E_REALM.NONE, IsDefenseData: false));
        m_ScrollView.SetData(rows);
    }

    private static void OnClickSlot(object? data)
    {
        // UseButton is worked out again at the click, so a row drawn while giving was allowed
        // opens nothing once the points or the period have gone.
        if (data is CastleWarSupportGuildData { UseButton: true } guild)
            UIManager.instance.GetOrNew<UI_CastleWarDonation_Popup>().Set(guild);
    }

    /// <summary>A place at a castle. Nobody is in it while its guild is 0.</summary>
    public sealed record CastleWarSupportGuildData(int Castle, long GuildNo, int GuildLevel, string GuildName, E_REALM Realm, bool IsDefenseData)
    {
        public string Master { get; init; } = "";
        public int StreakWin { get; init; }

        /// <summary>
        /// Without a selected realm the index is null and the comparison false, even for a place
        /// whose realm is NONE.
        /// </summary>
        public bool IsOwnRealms => (int)Realm == UserDataStorage.AccountInfo.Value.SelectedRealm?.Index;

        /// <summary>The player may give it his points now.</summary>
        public bool UseButton => GuildNo != 0 && IsOwnRealms && MayGive;
    }
}

public sealed class UI_CastleWarSupportGuildScrollItem : ScrollViewSlot
{
    private long m_TargetGuildNumber;

    public SceneObject m_Info, m_NoInfo, m_OffenseTag, m_DefenseTag, m_Button, m_ButtonDisable, m_Record;
    public Image m_Image, m_CastleIconImage, m_GuildMasterIcon, m_Lock;
    public Label m_GuildLevel, m_GuildName, m_GuildMasterName, m_TextDisable, m_NoGuildSettedText, m_TextRecord;

    public void OnClickGuild() => UserDataStorage.CastleWarInfo.Value.ShowGuildUI(m_TargetGuildNumber);

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not UI_CastleWar_Support.CastleWarSupportGuildData guild)
            return;

        // Kept for OnClickGuild, which gets no row of its own; 0 for an empty place.
        m_TargetGuildNumber = guild.GuildNo;
        m_Info.Active = guild.GuildNo != 0;
        m_NoInfo.Active = guild.GuildNo == 0;
        m_NoGuildSettedText.Text = (guild.IsDefenseData ? SKIRMISH_MSG_022 : Siege_OutGame_Message50).Text();
        ItemLooks.SetSprite(m_CastleIconImage, SiegeDataTable.instance.Get(guild.Castle)?.SupportIconName);
        ItemLooks.SetSprite(m_Image, guild.Realm == E_REALM.HOLLIN ? "Icon_MapMarkCalidreLogo" : "Icon_MapMarkVesmorLogo");
        (m_GuildLevel.Text, m_GuildName.Text, m_GuildMasterName.Text) = (CastleWarLooks.Level(guild.GuildLevel), guild.GuildName, guild.Master);
        // Attackers and empty places have no master text, so the icon is hidden for them.
        m_GuildMasterIcon.Owner.Active = guild.Master.Length > 0;
        // A streak counts from the second win: 1 hides the record, 2 shows it.
        m_Record.Active = guild.StreakWin > 1;
        m_TextRecord.Text = Siege_OutGame_Message12.Text(guild.StreakWin);
        (m_DefenseTag.Active, m_OffenseTag.Active) = (guild.IsDefenseData, !guild.IsDefenseData);
        (m_Button.Active, m_ButtonDisable.Active) = (guild.UseButton, !guild.UseButton);
        // An empty place has its button disabled too, but gets no lock.
        m_Lock.Owner.Active = guild.GuildNo != 0 && !guild.UseButton;
        // The first reason that holds is named: the period before the realm, and the realm before
        // the lack of points.
        m_TextDisable.Text = UserDataStorage.CastleWarInfo.Value.SiegePointType != E_SIEGE_POINT.CAN ? Siege_OutGame_Message46.Text()
            : !guild.IsOwnRealms ? Siege_OutGame_Message48.Text()
            : Castle_NoPoints.Text();
    }
}

/// <summary>Gives all siege points of the character to a guild.</summary>
public sealed class UI_CastleWarDonation_Popup : UIPopup
{
    private long m_guildNo;

    public Label m_Guild, m_SiegeWarPoint;

    private static long Points => UserDataStorage.AccountInfo.Value.SelectedCharacter?.SiegeWarPoint ?? 0;

    public void Set(UI_CastleWar_Support.CastleWarSupportGuildData guild)
    {
        m_guildNo = guild.GuildNo;
        m_Guild.Text = Siege_OutGame_Message53.Text(guild.GuildLevel, guild.GuildName);
        m_SiegeWarPoint.Text = CastleWarLooks.Number(Points);
    }

    public void OnClick()
    {
        // The points are read again here, so the amount sent is that of the click and can differ
        // from the label written by Set. Without a guild nothing is sent and the popup just
        // closes.
        if (m_guildNo != 0)
            PacketFlow_Siege.Send_CS_GuildSiegeWarPointDonation(m_guildNo, Points);
        Close();
    }
}
