/*
 * Shows the presets as a strip of tabs, in one of two modes: switching the active preset, or
 * choosing the preset bound to a dungeon group. A click only sends the request to PresetHandler;
 * the selected tab is read back from there when its events arrive. The strip is visible only if
 * the content is offered and no screen has hidden it.
 */
using Engine;

public sealed class UI_PresetTabNode : UI_TabNode;

/// <summary>A tab for each preset. A click asks the server; the selection moves with its answer.</summary>
public sealed class UI_PresetTab : UI_Tab
{
    /// <summary>
    /// Used in Bind mode only; while it is null the group is the invalid one.
    /// </summary>
    private IndunRuleData? m_IndunRuleData;
    private bool m_isForcedOff;

    public PresetChangeType m_ChangeType;
    [Optional] public SceneObject? m_BuyPresetButtonObject;

    public enum PresetChangeType
    {
        /// <summary>Switches the active preset.</summary>
        Direct = 0,

        /// <summary>Chooses the preset for a group of dungeons.</summary>
        Bind = 1,
        Max = 2,
    }

    public PresetChangeType ChangeType => m_ChangeType;

    public int PrisetGroup => m_IndunRuleData?.PresetGroup ?? PresetHandler.INVALID_PRESET_GROUP_INDEX;

    public IndunRuleData? PresetIndunRuleData
    {
        // Another dungeon can have another group, so the selection is read again at once.
        set
        {
            m_IndunRuleData = value;
            UpdateSelectedIndex();
        }
    }

    public static void BuyPreset() => ShopManager.instance.ShowBuyPopup(ShopItemKey.BuyPresetSlot, isShowShortage: false);

    /// <summary>A strip that its screen has hidden stays so when the content opens.</summary>
    public override void SetActiveObject(bool value)
    {
        // Only the wish is stored here. The visibility is then worked out from it and the content
        // limit together, so neither can override the other.
        m_isForcedOff = !value;
        OnUpdateContentLimit(UserDataStorage.ContentLimitInfo.Value, ParameterType.None);
    }

    public void UpdateSelectedIndex() =>
        SelectedIndex = m_ChangeType == PresetChangeType.Bind ? (int)PresetHandler.GetBindPreset(PrisetGroup).presetType : PresetHandler.CurrentPresetIndex;

    public void PreparePresetButtons()
    {
        // Tabs are matched to presets by position: with three presets, tabs 0 to 2 are shown.
        foreach (var (index, node) in TabNodes.Index())
            node.ShowIf(index < PresetHandler.CurrentPresetCount);
        m_BuyPresetButtonObject.ShowIf(PresetHandler.CurrentPresetCount < PresetHandler.MaxPresetCount);
        OnPresetNamesUpdated();
    }

    public void OnPresetNamesUpdated()
    {
        // Names the hidden tabs too, so they are ready when the count grows.
        for (var index = 0; index < TabNodes.Length; index++)
            SetTabText(index, PresetHandler.GetPresetName(index, needShort: true));
    }

    public override void UI_Tab_OnButtonClick(UI_TabNode obj)
    {
        if (!UtilCode.CanUseContentInAwakenTransformaion(TextEnum.AWAKEN_SYSTEM_MSG_38))
            return;

        // The tab's position is the preset's index, and in Bind mode also the value of the enum,
        // so the order of TabNodes must match both.
        var index = Array.IndexOf(TabNodes, obj);
        if (m_ChangeType == PresetChangeType.Bind)
            PresetHandler.ChangeBindPreset(PrisetGroup, (E_CHARACTER_PRESET_TYPE)index, PresetHandler.ChangedBindPresetType.ChangeAnotherBindPreset);
        else
            PresetHandler.ChangePresetIndex(index, forceChange: false);
    }

    public void OnClickBuyPreset() => BuyPreset();

    public void OnClickPresetNameWrite() => UIManager.instance.GetOrNewAsync<UI_PresetRename_Popup>(static (_, popup) => popup.Open());

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // Bound for the object's life, since the handler switches the owner off and must still be
        // called to switch it on.
        WhileAlive.Bind(UserDataStorage.ContentLimitInfo, OnUpdateContentLimit);
    }

    protected override void WhenEnabled()
    {
        WhileShown.Add(PresetHandler.OnPresetCountUpdated, _ => PreparePresetButtons());
        WhileShown.Add(PresetHandler.OnPresetIndexUpdated, _ => UpdateSelectedIndex());
        WhileShown.Add(PresetHandler.OnBindPresetUpdated, _ => UpdateSelectedIndex());
        WhileShown.Add(PresetHandler.OnPresetNamesUpdated, OnPresetNamesUpdated);
        // The subscriptions last only while the strip is shown, so changes made in the meantime
        // are caught up here.
        PreparePresetButtons();
        UpdateSelectedIndex();
    }

    private void OnUpdateContentLimit(ContentLimitInformation info, ParameterType parameter) => Owner.Active = PresetHandler.IsOffered(info) && !m_isForcedOff;
}
