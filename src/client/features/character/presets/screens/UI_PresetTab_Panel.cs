/*
 * Shows which preset is bound to a dungeon and how strong it is against each listed attribute,
 * with a button that names the bound preset. The panel needs its rule set before UpdateView; after
 * that it redraws itself when a binding or the cached status changes. It hands the bound preset to
 * its tabs and rows, and the rows read their numbers from PresetHandler's cache.
 */
using Engine;

/// <summary>The choice of a dungeon's preset, with that preset's attack against each attribute.</summary>
public sealed class UI_PresetTab_Panel : BComponent
{
    private IndunRuleData? m_IndunRuleData;

    public Parts m_Data = new();

    /// <summary>
    /// Only stores the rule; the caller must call UpdateView to show it. Until a rule is set,
    /// UpdateView returns without drawing.
    /// </summary>
    public void SetIndunRuleData(IndunRuleData? rule) => m_IndunRuleData = rule;

    public void UpdateView()
    {
        if (m_IndunRuleData is not { } rule)
            return;

        var bound = PresetHandler.GetBindPreset(rule.PresetGroup).presetType;
        // The setter also moves the selected tab to the preset bound to this group.
        m_Data.m_PresetTab.PresetIndunRuleData = rule;
        m_Data.m_SelectPresetName.Text = PresetHandler.GetPresetName((int)bound, needShort: false);
        foreach (var row in m_Data.m_ListItems)
        {
            // Comes before the row's UpdateView, which looks up the attack by this type.
            row.SetPresetType(bound);
            // Highlights the row of the attribute that the dungeon's rule names.
            row.SetFocus(row.AttributeType == rule.attribute_type);
            row.UpdateView();
        }
    }

    /// <summary>
    /// Nothing is drawn on showing; the first drawing is left to the owner, which knows the
    /// dungeon.
    /// </summary>
    protected override void WhenEnabled()
    {
        WhileShown.Add(PresetHandler.OnCachePresetStatusUpdated, _ => UpdateView());
        WhileShown.Add(PresetHandler.OnBindPresetUpdated, _ => UpdateView());
    }

    [Record]
    public sealed class Parts
    {
        public UI_PresetTab m_PresetTab;
        public Label m_SelectPresetName;
        public UI_Preset_Popup_Attribute_ListItem[] m_ListItems = [];
    }
}

/// <summary>A preset's attack against one attribute.</summary>
public sealed class UI_Preset_Popup_Attribute_ListItem : BComponent
{
    private E_CHARACTER_PRESET_TYPE m_PresetType;

    public E_ATTRIBUTE_OPTION_TYPE m_AttributeType;
    public Image m_FocusImage, m_AttributeIcon;
    public Label m_AttributeTitle, m_AttributeValue;

    public E_ATTRIBUTE_OPTION_TYPE AttributeType => m_AttributeType;

    public void SetPresetType(E_CHARACTER_PRESET_TYPE type) => m_PresetType = type;

    public void SetFocus(bool focus) => m_FocusImage.ShowIf(focus);

    public void UpdateView() =>
        m_AttributeValue.Text = StringUtil.StringThousandsSeperate(PresetHandler.GetCachedPresetStatusList(m_PresetType).GetAttributeAttack(m_AttributeType));

    protected override void WhenCreated()
    {
        // The title is the name of the damage status that belongs to the attribute, or empty if
        // the table has none. It is set once, so m_AttributeType must be final before creation.
        m_AttributeTitle.Text = StatusDataTable.instance.GetItemFromPool((int)UtilCode.GetDamageStatusTypeByAttributeType(m_AttributeType))?.Name ?? "";
        if (AttributeInfoDataTable.instance.GetItemFromPool((int)m_AttributeType) is { } attribute)
            ItemLooks.SetSprite(m_AttributeIcon, attribute.IconCircle);
    }
}

/// <summary>Names the preset that is bound to a group of dungeons. Its screen opens the choice.</summary>
public sealed class UI_Preset_Popup_Button : BComponent
{
    /// <summary>
    /// Starts without a valid group, yet the name is looked up with it as soon as the button is
    /// shown.
    /// </summary>
    private int m_PresetGroup = PresetHandler.INVALID_PRESET_GROUP_INDEX;

    public Button m_PresetPopupBtn;
    public Label m_PresetNameText;

    /// <summary>
    /// Passes on the button's clicks. It exists from construction, so a screen can subscribe before
    /// the button is shown.
    /// </summary>
    public XAction OnClickPresetPopupButton { get; } = new();

    /// <summary>
    /// A map that is not in the table keeps the current group, and the name is redrawn all the
    /// same.
    /// </summary>
    public void SetPresetGroupByMapIndex(int mapIndex) => SetPresetGroup(SceneDataTable.instance.Get(mapIndex)?.PresetGroup ?? m_PresetGroup);

    public void SetPresetGroup(int presetGroup)
    {
        m_PresetGroup = presetGroup;
        UpdateView();
    }

    public void UpdateView() => m_PresetNameText.Text = PresetHandler.GetPresetName((int)PresetHandler.GetBindPreset(m_PresetGroup).presetType, needShort: true);

    protected override void WhenEnabled()
    {
        WhileShown.Add(m_PresetPopupBtn.OnClick, OnClickPresetPopupButton.DoEach);
        WhileShown.Add(PresetHandler.OnBindPresetUpdated, _ => UpdateView());
        WhileShown.Add(PresetHandler.OnPresetNamesUpdated, UpdateView);
        UpdateView();
    }
}
