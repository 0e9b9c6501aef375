/*
 * Runs the tower page: a tab picks the attribute, the list shows its floors, and the panel beside
 * it describes the selected one. The selection lives in the shared tower data, not here, so
 * handlers change it there first and then redraw through RefreshUI, or through
 * RefreshUI_WithScroll when the list should also move to it. Start-up checks the closing time,
 * loads the reward table, blanks the page, asks the server for tower news and then picks the tab.
 * Entering from the panel comes back up to this page, which first deals with parties and matching.
 */
using Engine;

/// <summary>One attribute's tower as a list of floors, with what there is to know of the selected one beside it.</summary>
public sealed class UI_EternalSanctum : PageScreen
{
    /// <summary>The roof and the base.</summary>
    private const int TOP_AND_BUTTOM_DUMMY = 2;
    /// <summary>
    /// An alpha of 25 out of 255, about 0.1, so the attribute's colour is only a faint wash.
    /// </summary>
    private const float Tint = 25 / 255f;

    /// <summary>
    /// The row components in the order of the list's children, fetched by list_UpdateView when
    /// their number changes.
    /// </summary>
    private UI_EternalSanctumFloor?[] m_floors = [];

    public UI_ScrollViewTemplate m_floorScrollView;
    public UI_EternalSanctumFloorInfo m_floorInfo;
    public Label m_btnText_MyFloor;
    public Label m_btnText_GuildFloor;
    public SceneObject m_btnGuildFloor;
    public Image m_AttributeBackgroundImg;
    public UI_TabControl_Attribute m_AttributeTab;
    public UI_Preset_Popup_Button m_PresetPopupBtn;

    private static EternalSanctumInformation Tower => UserDataStorage.EternalSanctumInfo.Value;

    private static int MaxFloor => Tower.GetMaxFloor();

    public void SelectTab(int tabIndex)
    {
        // Tab position and attribute number are different things, so the tab control translates.
        // This is written first because the preset map, the background and the refresh below all
        // read the selected attribute.
        Tower.SelectedAttributeType = (E_ATTRIBUTE_OPTION_TYPE)m_AttributeTab.GetAttributeTypeByTabIndex(tabIndex);
        // The tower's first floor stands for the whole tower here. Without a rule for it the
        // button keeps its former preset group.
        if (MapOfFirstFloor() is { } map)
            m_PresetPopupBtn.SetPresetGroupByMapIndex(map);
        m_floorScrollView.Resize(MaxFloor + TOP_AND_BUTTOM_DUMMY);
        m_AttributeBackgroundImg.Enabled = Tower.SelectedAttributeType != E_ATTRIBUTE_OPTION_TYPE.NONE;
        m_AttributeBackgroundImg.Color = AttributeInfoDataTable.instance.GetAttributeColor((int)Tower.SelectedAttributeType) with { A = Tint };
        RefreshUI_WithScroll();
    }

    public void OnClick_AttributeTab(int tabIndex) => SelectTab(tabIndex);

    public void OnClick_Floor(UI_EternalSanctumFloor floorItem)
    {
        // A refused selection redraws nothing. An accepted one leaves the list where it is, as the
        // clicked row is already in view.
        if (Tower.SelectFloor(floorItem.floor))
            RefreshUI();
    }

    public void OnClick_MyFloor()
    {
        Tower.SelectFloor(Tower.TopFloor_Challenge());
        RefreshUI_WithScroll();
    }

    public void OnClick_GuildFloor()
    {
        if (Tower.GetMyGuildOwnedEternalSanctumData() is not { } tower)
            return;
        // The floor is selected in the guild's own tower before any tab changes, so that the
        // redraw after the change already finds it. If that tower is on show a redraw is enough;
        // otherwise the tab's event leads to SelectTab.
        tower.SelectFloor(tower.my_guild_floor);
        if (tower == Tower.EternalSanctumData)
            RefreshUI_WithScroll();
        else
            m_AttributeTab.SelectTabView(m_AttributeTab.GetTabIndexByAttributeType((int)tower.AttributeType));
    }

    /// <summary>What else the player has begun with others ends first, if he agrees.</summary>
    public void OnClick_Enter(IndunTypes mode)
    {
        // Entering is kept as an action, because it may have to wait for the player's answer. With
        // a quest squad the party question receives it, during matching it runs through
        // EndMatchFor after OK, and otherwise it runs at once.
        Action enter = mode == IndunTypes.EternalSanctum_Guild ? Tower.Enter_DungeonGuild_UI : static () => Tower.Enter_Dungeon(retry: false);
        if (PartyManager.instance.PlayerSquadType == E_SQUAD_TYPE.QUEST_SUQAD)
            PartyManager.instance.AskPartyCancel(PartyManager.PartyCancelReason.OtherContentsStart, enter);
        else if (!PartyMatchingManager.instance.IsPartyMatching)
            enter();
        else
            DungeonText.Ask(TextEnum.PVP_OK, TextEnum.MESSAGE_IndunManager_12, () => PartyMatchingManager.instance.EndMatchFor(enter));
    }

    public void OnClick_PresetPopupBtn()
    {
        if (Tower.GetFloorData(IndunTypes.EternalSanctum_Single)?.RefMapIndex is { } map)
            UIManager.instance.GetOrNew<UI_Preset_Popup>().UpdateView(map);
    }

    protected override void WhenEnabled()
    {
        WhileShown.Add(PacketFlow_EternalSanctum.On_LinkToContencts, OnUpdate_LinkToContnects);
        WhileShown.Add(PacketFlow_EternalSanctum.On_IndunTowerInfo, RefreshUI_WithScroll);
        WhileShown.Add(PacketFlow_EternalSanctum.On_GuildTowerPick, RefreshUI_WithScroll);
        WhileShown.Add(m_AttributeTab.OnSelectTabEvent, OnClick_AttributeTab);
        WhileShown.Add(m_PresetPopupBtn.OnClickPresetPopupButton, OnClick_PresetPopupBtn);
        WhileShown.Add(PresetHandler.OnBindPresetUpdated, OnBindPresetUpdated);
    }

    protected override void WhenStarted()
    {
        // Must come first: when the page closes here, no request is sent and no timer is started.
        if (Close_WaitingTime())
            return;
        EternalSanctumDataTable.instance.LoadPool();
        InitUI();
        PacketFlow_EternalSanctum.Send_CS_IndunTowerInfo();
        Tower.ShowResultPopup();
        m_AttributeTab.SelectTabView(m_AttributeTab.GetTabIndexByAttributeType((int)Tower.SelectedAttributeType));
        // Looks once a second whether closing time has come while the page is open. Cancelling the
        // timers after closing keeps the message from appearing again a second later.
        Every(1, 1, () =>
        {
            // While another page lies over it, the way back would close that one.
            if (IsLive && Close_WaitingTime())
                CancelTimers();
        });
    }

    /// <summary>The tower is closed while the guilds' day is settled.</summary>
    private bool Close_WaitingTime()
    {
        if (!EternalSanctumInformation.IsWaitingNextTime())
            return false;
        UI_BMessageBox.Show(TextEnum.PVP_OK, TextEnum.TOWER_MSG_33);
        OnDownBackButton();
        return true;
    }

    private static int? MapOfFirstFloor() =>
        IndunRuleDataTable.instance.GetEternalSanctumData(IndunTypes.EternalSanctum_Single, (int)Tower.SelectedAttributeType, 1)?.RefMapIndex;

    private void InitUI()
    {
        m_btnText_MyFloor.Text = "-";
        m_btnGuildFloor.Active = false;
        InitTowerUI();
        m_floorInfo.InitUI();
    }

    private void InitTowerUI()
    {
        m_floorScrollView.Initialize();
        m_floorScrollView.SetUpdateRectDelegate(list_UpdateView);
        m_floorScrollView.Resize(MaxFloor + TOP_AND_BUTTOM_DUMMY);
        // Zero is the end at the base, since RefreshUI_WithScroll gives higher floors a larger
        // value.
        m_floorScrollView.NormalizedPosition = default;
    }

    /// <summary>The highest floor is on top.</summary>
    private void list_UpdateView(int uiIndex, int dataIndex)
    {
        // The list reuses its rows: uiIndex says which row to fill and dataIndex which entry it
        // now stands for.
        if (m_floors.Length != m_floorScrollView.Children.Count)
            m_floors = m_floorScrollView.GetItems<UI_EternalSanctumFloor>();
        // Counts down from the roof. With 50 floors there are 52 entries: entry 0 gives 51, the
        // roof, entry 1 gives floor 50, entry 50 gives floor 1 and entry 51 gives 0, the base.
        if (m_floors[uiIndex] is var row && row.Exists())
            row.UpdateView(MaxFloor - dataIndex + 1);
    }

    private void RefreshUI_WithScroll()
    {
        // Floor 25 of 50 gives 0.5. The cast keeps the fraction, which whole-number division would
        // drop, and the test avoids dividing by zero while no floors are known.
        if (MaxFloor > 0)
            m_floorScrollView.NormalizedPosition = new(0, Tower.selected_floor / (float)MaxFloor);
        RefreshUI();
    }

    private void RefreshUI()
    {
        m_btnText_MyFloor.Text = $"{Tower.TopFloor_Challenge()}";
        var guildTower = Tower.GetMyGuildOwnedEternalSanctumData();
        m_btnGuildFloor.Active = guildTower is not null;
        m_btnText_GuildFloor.Text = $"{guildTower?.my_guild_floor}";
        // Below 1 no floor is selected. InitUI then overrides the lines above: the label returns
        // to a dash, the guild button hides and the list goes back to its base.
        if (Tower.selected_floor < 1)
            InitUI();
        else
            m_floorInfo.UpdateView();
        // Rows read the selection and the locks when they are drawn, so the list is redrawn last.
        m_floorScrollView.UpdateRect(true);
    }

    private void OnBindPresetUpdated(BindPreset binding)
    {
        // A preset changes the attack and defence that the panel compares, and no row shows those,
        // so the panel alone is redrawn, and just for the preset group of the selected floor.
        if (Tower.GetFloorData(IndunTypes.EternalSanctum_Single)?.PresetGroup == binding.presetGroup)
            m_floorInfo.UpdateView();
    }

    /// <summary>A link has led here to see the guild's floor.</summary>
    private void OnUpdate_LinkToContnects()
    {
        var link = UserDataStorage.LinkToContentsInfo.Value;
        // While the tower request is still locked the wish stays set, so a later event can fulfil
        // it. Once acted on it is cleared, even if the guild holds no floor, so that the page
        // jumps one time per link.
        if (PacketLock<CS_IndunTowerInfo>.IsLock || !link.UseGuildFloor)
            return;
        OnClick_GuildFloor();
        link.UseGuildFloor = false;
    }
}
