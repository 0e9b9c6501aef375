/*
 * Lists the party dungeons of one attribute at a time, at a fixed difficulty. The selected tab is
 * the source of truth: the attribute and the dungeon list are worked out from it at each read, not
 * stored. Startup goes through the base class, which calls InitTabs, and only then announces that
 * the screen is ready. A tab click leads to SelectAttributeType, which clears the marks of the
 * attribute being left, saves the new one and shows its dungeons.
 */
using Engine;

[Record]
public sealed class AttributeDungeonUIProperties
{
    public UI_TabControl_Attribute m_AttributeTab = null!;
    public UI_Preset_Popup_Button m_PresetPopupBtn = null!;
}

/// <summary>The dungeons for parties, a tab for each attribute.</summary>
public sealed class UI_AttributeDungeon : DungeonList
{
    private const int ATTRIBUTEDUNGEON_DIFFICULTY = 1;

    /// <summary>
    /// The attribute whose New marks are cleared when the player moves on or the screen goes away.
    /// While it is NONE, nothing is cleared.
    /// </summary>
    private E_ATTRIBUTE_OPTION_TYPE m_PreviousAttributeOptionType;

    public AttributeDungeonUIProperties m_UiProperties = new();

    /// <summary>Called once, when <see cref="IsInit"/> turns true.</summary>
    public XAction OnInitFinished { get; } = new();

    public bool IsInit { get; private set; }

    public E_ATTRIBUTE_OPTION_TYPE SelectedAttributeType => (E_ATTRIBUTE_OPTION_TYPE)Tabs.GetAttributeTypeByTabIndex(Tabs.SelectedIndex);

    /// <summary>
    /// Filters and sorts the table anew at each read, so take it once into a local where several
    /// values must agree.
    /// </summary>
    public List<IndunRuleData> IndunRuleDataList => Listed(SelectedAttributeType);

    public override DungeonIndicatorInformation GetDungeonIndicatorInformation => IndicatorManager.DungeonEliteIndicatorInformation;

    protected override int Difficulty => ATTRIBUTEDUNGEON_DIFFICULTY;

    private UI_TabControl_Attribute Tabs => m_UiProperties.m_AttributeTab;

    public void ForceSelectAttributeType(E_ATTRIBUTE_OPTION_TYPE type) => Tabs.OnSelectTab(Tabs.GetTabIndexByAttributeType((int)type));

    /// <summary>
    /// The index is not used; the attribute is read back from the tab control, which must have
    /// switched before it raises the event.
    /// </summary>
    public void OnClick_AttributeTab(int tabIndex) => SelectAttributeType(SelectedAttributeType);

    /// <summary>For the farthest dungeon that was cleared.</summary>
    public void OnClick_PresetPopupBtn()
    {
        // The list is in UI order, so FindLast gives the cleared dungeon farthest along, and the
        // first dungeon serves when none is cleared. Listed lets through only rules with entry
        // info, which is what the ! relies on. An empty list opens no popup.
        if (IndunRuleDataList is [var first, ..] rules)
            UIManager.instance.GetOrNew<UI_Preset_Popup>().UpdateView((rules.FindLast(static rule => rule.ShowingEntryInfo!.IsCleared) ?? first).RefMapIndex);
    }

    protected override void WhenStarted()
    {
        // Runs InitTabs and the first indicator update, so tabs and list are ready before anyone
        // hears that the screen is.
        base.WhenStarted();
        WhileAlive.Add(PresetHandler.OnBindPresetUpdated, OnBindPresetUpdated);
        WhileAlive.Add(m_UiProperties.m_PresetPopupBtn.OnClickPresetPopupButton, OnClick_PresetPopupBtn);
        // Set before the callbacks run, so that one of them asking IsInit gets true. Clearing the
        // list afterwards lets go of the callers.
        IsInit = true;
        OnInitFinished.DoEach();
        OnInitFinished.Clear();
    }

    protected override void InitTabs()
    {
        // Listening starts before the saved attribute is selected, so a selection event raised by
        // that call is not missed.
        WhileAlive.Add(Tabs.OnSelectTabEvent, OnClick_AttributeTab);
        Tabs.SelectTabView(Tabs.GetTabIndexByAttributeType((int)UtilCode.LoadIndunLastSelectedAttributeType(IndunTypes.Party, default)));
        // The tab has chosen its attribute; one without dungeons still has to empty the list.
        Show(IndunRuleDataList);
    }

    protected override void UpdateTabIndicator()
    {
        foreach (var tab in Tabs.GetButtons<UI_TabButton_Attribute>())
        {
            // Marks are kept by attribute here, where UI_Dungeon keeps them by difficulty.
            var state = GetDungeonIndicatorInformation.GetTabState(Difficulty, (E_ATTRIBUTE_OPTION_TYPE)tab.AttributeOptionType);
            if (state == IndicatorState.New)
                tab.SetTagNew(true);
            else
                tab.SetTagAttention(state == IndicatorState.Attention);
        }
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        ClearNewMarks();
    }

    private void SelectAttributeType(E_ATTRIBUTE_OPTION_TYPE type)
    {
        // An attribute without dungeons ends here, so it is neither saved nor taken as the
        // previous one.
        if (IndunRuleDataList is not [var first, ..] rules)
            return;
        m_UiProperties.m_PresetPopupBtn.SetPresetGroupByMapIndex(first.RefMapIndex);
        // Has to come before the next line, because it clears the marks of the attribute still
        // held in the field.
        ClearNewMarks();
        m_PreviousAttributeOptionType = type;
        // InitTabs loads this value the next time the screen starts.
        UtilCode.SaveIndunLastSelectedAttributeType(IndunTypes.Party, type, default);
        Show(rules);
    }

    private void OnBindPresetUpdated(BindPreset bindPreset)
    {
        // The first dungeon's preset group stands for the whole tab; an update to any other group
        // needs no redraw.
        if (IndunRuleDataList is [var first, ..] && first.PresetGroup == bindPreset.presetGroup)
            m_scrollView.UpdateRect(true);
    }

    private void ClearNewMarks()
    {
        if (m_PreviousAttributeOptionType != E_ATTRIBUTE_OPTION_TYPE.NONE)
            GetDungeonIndicatorInformation?.ClearNewIndicator(Difficulty, m_PreviousAttributeOptionType);
    }
}
