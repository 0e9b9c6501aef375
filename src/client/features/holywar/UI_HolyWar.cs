/*
 * Fills the holy war page, with one tab for the war and one for its dungeons. Changes to the
 * conflict data, the notices and the dungeon info each lead to UpdateHolyWarInfo,
 * UpdateDungeonInfo or both, which redraw from the managers and tables. Two fields tie the tabs to
 * time: m_RemainTime decides when the entry buttons go, and m_ListedWar, renewed in
 * UpdateDungeonInfo, decides whether a running war shuts the dungeons and when EachFrame asks for
 * a new list.
 */
using Engine;
using static E_CONFLICT_EVENT_STATE;

/// <summary>The holy war: when it is fought and how one joins, and the dungeons that belong to whoever has won.</summary>
public sealed class UI_HolyWar : PageScreen
{
    /// <summary>
    /// Used as indices into m_TabObject and the nodes of m_Tab alike, so both must keep this order.
    /// </summary>
    private const int WarTab = 0, DungeonTab = 1;

    private List<IndunRuleData> m_DungeonList = [];
    /// <summary>
    /// Index into both m_DungeonList and m_Dungeons. The two can differ in length, so it is checked
    /// against the list before use.
    /// </summary>
    private int m_DungeonTab;

    /// <summary>The war that can be joined or is fought, as it was listed last; none between the wars.</summary>
    private ConflictInformation.Info m_ListedWar;

    /// <summary>When the war starts, in real time since the start of the game.</summary>
    private float m_RemainTime;

    public UI_Tab m_Tab;
    public SceneObject[] m_TabObject = [];
    public Image m_Picture;
    public Label m_Title;
    public Label m_BattleStartTime;
    public Label m_BattleLimit;
    public Label m_BattleTime;

    /// <summary>From which attack on the war is one for the elite, and how much the player has.</summary>
    public Label m_EliteNeeds;
    public SceneObject m_EnterLimit;
    public SceneObject m_QuickButton;
    public SceneObject m_PartyButton;

    public UI_HolyWarDungeon_Item[] m_Dungeons = [];
    public Label m_DungeonTitle;
    public Label m_DungeonDesc;
    public Label m_DungeonTicket;
    public Label m_DungeonPlayer;
    public SceneObject m_DungeonWarning;
    public Label m_DungeonWarningText;
    public SceneObject m_DungeonRealmTarsk;
    public SceneObject m_DungeonRealmHollin;
    public UI_ScrollViewTemplate m_DungeonReward;
    public SceneObject m_DungeonQuickButton;
    public SceneObject m_DungeonPartyButton;

    private static ConflictManager Conflict => ConflictManager.instance;
    /// <summary>
    /// The same clock as m_RemainTime, so m_RemainTime - Now is the number of seconds until the war
    /// starts.
    /// </summary>
    private static float Now => (float)Clock.RealTime;
    private static ConflictData? War => ConflictDataTable.instance.GetHolyWarData();

    public void OnClickHolyWar()
    {
        UpdateHolyWarInfo();
        Show(WarTab);
    }

    public void OnClickDungeon()
    {
        // Opening the tab goes back to the first dungeon, whereas a refresh through
        // UpdateDungeonInfo alone keeps the player's choice.
        m_DungeonTab = 0;
        UpdateDungeonInfo();
        Show(DungeonTab);
    }

    public void OnClickSoloPlay() => Conflict.PlaySolo();

    public void OnClickPartyPlay() => Conflict.PlayPartyMatching();

    public void OnClickDungeonSelect(int index)
    {
        m_DungeonTab = index;
        for (var i = 0; i < m_Dungeons.Length; i++)
            m_Dungeons[i].m_Select.Active = i == index;
        // With an empty list, or a slot that has no dungeon, the details stay as they are.
        if (index < m_DungeonList.Count)
            UpdateDungeonInfoDetail(m_DungeonList[index]);
    }

    public void OnClickPartyDungeon(bool manual)
    {
        // With an empty list the index 0 fails this test, and nothing is entered.
        if (m_DungeonTab < m_DungeonList.Count)
            IndunManager.instance.PartyDungeonEnter(m_DungeonList[m_DungeonTab].RefMapIndex, manual, null, isHolyWar: true);
    }

    public void OnClickReward()
    {
        UIManager.instance.Close<UI_HolyWar_RewardInfoPopup>();
        UIManager.instance.NewAsync<UI_HolyWar_RewardInfoPopup>(static (_, popup) => ((UI_HolyWar_RewardInfoPopup)popup).OnSelectTab(0));
    }

    protected override void WhenStarted()
    {
        // HolyWarRemainTime is used as a point in real time, not as a number of seconds left.
        m_RemainTime = Conflict.HolyWarRemainTime;
        WhileAlive.Add(m_Tab.OnSelectedIndexChanged, _ => ShowTab());
        WhileAlive.Add(Conflict.OnChangeNoti, OnChagneNoit);
        WhileAlive.Add(Conflict.OnChangeDungeonInfo, OnChangeDungeonInfo);
        // The dungeons are redrawn as well, because their locks depend on the war found in this
        // data.
        WhileAlive.Listen(UserDataStorage.ConflictInfo, (_, _) =>
        {
            UpdateHolyWarInfo();
            UpdateDungeonInfo();
        });
        m_DungeonReward.SetOnClickSlot(static (_, reward) => UI_RewardPopupUtility.ShowPopup(reward as RewardItem, 0, true, null));
        // Both requests follow the subscriptions above, so their answers find the page listening.
        // Until then, the calls below draw it from the data at hand.
        PacketFlow_Conflict.Send_CS_ConflictFieldList(isForceSend: true);
        PacketFlow_Conflict.Send_CS_HolyDungeonOpenInfo(useScreenLock: true);
        UpdateDungeonInfo();
        ShowTab();
    }

    protected override void WhenDisabled()
    {
        // The manager may already be gone when the page is disabled, as when the game shuts down.
        if (UIManager.instance.Exists())
            UIManager.instance.Close<UI_HolyWar_RewardInfoPopup>();
    }

    /// <summary>Whoever waits on the page sees when it is too late, and when the war has begun or ended.</summary>
    protected override void EachFrame()
    {
        // A listed war whose time has run out is due to change its state, so the list is asked for
        // again. Without the lock test, a new request would go out on each frame until the answer
        // is there.
        if (m_ListedWar is { State: PRE_EVENT or IN_PROGRESS, RemainTime: var left } && left <= 0 && !PacketLock<CS_ConflictFieldList>.IsLock)
            PacketFlow_Conflict.Send_CS_ConflictFieldList(isForceSend: true);
        // Testing the button first makes this happen once, since ShowEntry(false) switches it off.
        // With a margin of 60, for example, the entry closes when 60 seconds are left.
        if (m_QuickButton.Active && Conflict.HolyWarStartMargin >= m_RemainTime - Now)
            ShowEntry(false);
    }

    private void OnChagneNoit(int remainTime)
    {
        // Turns seconds left into a point in time: at Now 100 with 300 seconds left it becomes
        // 400, and the difference then shrinks without further updates.
        m_RemainTime = Now + remainTime;
        UpdateHolyWarInfo();
    }

    private void OnChangeDungeonInfo()
    {
        // The war was decided, perhaps before its time.
        if (Conflict.InfoPacket is { byClientRequest: false })
            PacketFlow_Conflict.Send_CS_ConflictFieldList(isForceSend: true);
        UpdateDungeonInfo();
    }

    private void Show(int tab)
    {
        m_Tab.SelectedIndex = tab;
        m_TabObject.ShowOnly(tab);
    }

    private void ShowTab()
    {
        if (m_Tab.SelectedIndex == DungeonTab)
            OnClickDungeon();
        else
            OnClickHolyWar();
    }

    private void ShowRedDots()
    {
        m_Tab.TabNodes[WarTab]!.IsAttention = Conflict.EntableHolyWar();
        m_Tab.TabNodes[DungeonTab]!.IsAttention = Conflict.EntableDungeon();
    }

    private void ShowEntry(bool isOpen) => (m_QuickButton.Active, m_PartyButton.Active, m_EnterLimit.Active) = (isOpen, isOpen, !isOpen);

    private void UpdateHolyWarInfo()
    {
        ShowRedDots();
        // The red dots above are refreshed in any case; without a row for the war or its scene,
        // the rest of the tab keeps what it showed.
        if (War is not { } war || SceneDataTable.instance.Get(war.MapIndex) is not { } scene)
            return;

        DungeonLooks.ShowPicture(m_Picture, scene);
        m_Title.Text = war.Title;
        m_BattleStartTime.Text = TextEnum.HOLYWAR_TEXT_26.Text();
        m_BattleLimit.Text = TextEnum.HOLYWAR_TEXT_40.Text(scene.MaxTarskPlayerCount, scene.MaxHollinPlayerCount);
        m_BattleTime.Text = TextEnum.HOLYWAR_TEXT_41.Text(war.MaxMinutes);
        m_EliteNeeds.Text = TextEnum.HolyWar_EliteNeeds.Text(
            StringUtil.StringThousandsSeperate(ConflictDataTable.instance.GetHolyWarData(isElite: true)?.LimitPower ?? 0),
            StringUtil.StringThousandsSeperate(DungeonAccess.Character?.TotalAttack ?? 0));
        var canJoin = Conflict.EntableHolyWar();
        // Taken over only while the war can be joined; otherwise the time from the start of the
        // page or the last notice stays.
        if (canJoin)
            m_RemainTime = Conflict.HolyWarRemainTime;
        // Permission alone is not enough: inside the margin before the start, the buttons give way
        // to the limit notice.
        ShowEntry(canJoin && Conflict.HolyWarStartMargin < m_RemainTime - Now);
    }

    /// <summary>The full list has the war also when one cannot join it any more.</summary>
    private static ConflictInformation.Info FindListedWar()
    {
        var info = UserDataStorage.ConflictInfo.Value;
        return Enumerable.Range(0, info.GetAllInfoCount()).Select(info.GetAllInfo)
            .FirstOrDefault(static entry => ConflictDataTable.instance.Get(entry.ConflictIndex)?.Type == E_FIELD_CONFLICT.HOLY_WAR);
    }

    private void UpdateDungeonInfo()
    {
        ShowRedDots();
        // Renewed before the loop, as WhyLocked reads its State for each dungeon.
        m_ListedWar = FindListedWar();
        m_DungeonList = IndunRuleDataTable.instance.GetHolyWarDungeonDataList();
        for (var i = 0; i < m_Dungeons.Length; i++)
        {
            m_Dungeons[i].Owner.Active = i < m_DungeonList.Count;
            if (i < m_DungeonList.Count)
                m_Dungeons[i].Show(m_DungeonList[i].RefMapIndex, Conflict.GetRealm(m_DungeonList[i].RefMapIndex), WhyLocked(m_DungeonList[i].RefMapIndex) is not null);
        }
        // Keeps the selection within the list: with three dungeons an index of 4 becomes 2, and
        // with none it becomes 0. Selecting again also redraws the details with the new owner and
        // lock.
        OnClickDungeonSelect(Math.Min(m_DungeonTab, Math.Max(0, m_DungeonList.Count - 1)));
    }

    /// <summary>The dungeons are shut while it is decided whose they are.</summary>
    private TextEnum? WhyLocked(int map) => m_ListedWar.State == IN_PROGRESS ? TextEnum.HOLYWAR_TEXT_21
        : Conflict.GetRealm(map) == SceneDataTable.SelectedRealm ? null : TextEnum.HOLYWAR_TEXT_20;

    private void UpdateDungeonInfoDetail(IndunRuleData rule)
    {
        if (SceneDataTable.instance.Get(rule.RefMapIndex) is not { } scene)
            return;

        (m_DungeonTitle.Text, m_DungeonDesc.Text) = (scene.SceneName, scene.SceneDesc);
        m_DungeonTicket.Text = $"x{rule.TicketCountPerEnter}";
        m_DungeonPlayer.Text = TextEnum.HOLYWAR_TEXT_45.Text(PartyRuleDataTable.instance.Get(rule.RefMapIndex)?.StartUserNum ?? 0);
        m_DungeonReward.SetData(RewardItem.CreateRewardItems(rule.RewardInfo, DungeonAccess.Character?.CharacterTableIndex ?? 0, getDetailList: false));
        var owner = Conflict.GetRealm(rule.RefMapIndex);
        (m_DungeonRealmTarsk.Active, m_DungeonRealmHollin.Active) = (owner == E_REALM.TARSK, owner == E_REALM.HOLLIN);

        // A null reason means open. A war in progress shuts the dungeons even to the realm that
        // holds them; otherwise a dungeon is open only to its own realm. The warning and the two
        // buttons hang on this one value, so they are not seen together.
        var reason = WhyLocked(rule.RefMapIndex);
        m_DungeonWarningText.Text = reason?.Text() ?? "";
        (m_DungeonWarning.Active, m_DungeonQuickButton.Active, m_DungeonPartyButton.Active) = (reason is not null, reason is null, reason is null);
    }
}

/// <summary>A dungeon in the list, with the realm that holds it.</summary>
public sealed class UI_HolyWarDungeon_Item : BComponent
{
    public SceneObject m_Select;
    public Label m_Title;
    public Image m_Realm;
    public Label m_RealmText;
    public SceneObject m_Lock;

    public void Show(int map, E_REALM owner, bool isLocked)
    {
        m_Title.Text = SceneDataTable.instance.Get(map)?.SceneName ?? "";
        m_Lock.Active = isLocked;
        // A dungeon that neither realm holds hides the icon and the text, so the Hollin values
        // that the lines below then choose are not seen.
        m_Realm.Owner.Active = m_RealmText.Owner.Active = owner is E_REALM.TARSK or E_REALM.HOLLIN;
        m_Realm.Sprite = GameResourceManager.instance.GetSpriteFromPool(owner == E_REALM.TARSK ? "Icon_Realm_InGame" : "Icon_Hollin_InGame");
        m_RealmText.Text = (owner == E_REALM.TARSK ? TextEnum.HOLYWAR_TEXT_43 : TextEnum.HOLYWAR_TEXT_42).Text();
        m_RealmText.Color = UtilCode.GetRealmColor(owner);
    }
}
