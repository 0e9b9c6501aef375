/*
 * Shows the page on which a character's specialisations are browsed, reinforced and put into
 * slots. The page loads its screen under a screen lock and finishes opening once that is done. The
 * panels component keeps the selection, which is a specialisation or the weapon's own skill, and
 * two tabs: the mode and the kind of skill. Clicks, tab changes and changes of the stored user
 * data lead to UpdateView, which looks the selection up again and redraws from it. A change to
 * learning passes through SetMode, which may turn it down.
 */
using Engine;

[CurrencyView(CurrencyType.UserCash, CurrencyType.CharacterCash, CurrencyType.Gold)]
public sealed class UIPage_SpecializeSkill : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.MESSAGE_UIPageList_28;

    /// <summary>
    /// The base opening is put off until OnLoadCompleted, so it runs when the screen is there and
    /// not while it still loads.
    /// </summary>
    protected override void OnOpen() => LoadUILocked<UI_SpecializeSkill>(ScreenLockKeys.OPEN_SPECIALIZE_SKILL, OnLoadCompleted);

    private void OnLoadCompleted(string path, UIBase screen)
    {
        base.OnOpen();
        screen.SetActiveObject(true);
    }
}

public sealed class UI_SpecializeSkill : UI_SkillPageScreen
{
    public UI_SpecializePanels m_PanelSpecialize;
}

/// <summary>Lists the specialisations of one kind, and beside them either reinforces the selected one or puts it into a slot.</summary>
public sealed class UI_SpecializePanels : BComponent, ISkillPanel
{
    /// <summary>
    /// The values are positions in m_ModeTab.TabNodes, so their order must match the tabs.
    /// </summary>
    public enum Mode
    {
        Learn = 0,
        Management = 1,
        MAX = 2,
    }

    /// <summary>
    /// The values are positions both in Panels and in the tabs of m_SpecializeSkillTab, and the
    /// conversions below count on them being one less than the SpecializeActiveType.
    /// </summary>
    public enum PanelTypes
    {
        Active = 0,
        Passive = 1,
        Chain = 2,
        MAX = 3,
    }

    /// <summary>
    /// The handlers that change the selection write this and m_SelectedWeaponSkill together, so
    /// that choosing one drops the other. With both null nothing is selected.
    /// </summary>
    private SpecializeInfo? m_LastSelectSpecializeInfo;

    /// <summary>The weapon's own skill, while that is the selection.</summary>
    private (Skill Skill, SkillLevelDataBlock.Handle Level)? m_SelectedWeaponSkill;

    public UI_Tab m_ModeTab, m_SpecializeSkillTab;
    public UI_SpecializeBasePanel m_ActivePanel, m_PassivePanel, m_ChainPanel;
    public SelectSpecilizeSkillInfoUI m_SelectSpecializeSkillInfoUI;
    public EquipSpecilizeSkillUI m_EquipSpecilizeSkillUI;
    public Label m_RemainSpecializeSkillPointText;

    private static SpecializeInformation State => UserDataStorage.SpecializeInfo.Value;
    private static SpecializeIndicatorInformation Dots => IndicatorManager.SpecializeIndicatorInformation;

    /// <summary>
    /// Must stand in the order of PanelTypes, because it is indexed by that enum.
    /// </summary>
    private UI_SpecializeBasePanel[] Panels => [m_ActivePanel, m_PassivePanel, m_ChainPanel];
    private UI_TabNode LearnTab => m_ModeTab.TabNodes[(int)Mode.Learn]!;
    private UI_TabNode ChainTab => m_SpecializeSkillTab.TabNodes[(int)PanelTypes.Chain]!;
    private PanelTypes Shown => (PanelTypes)m_SpecializeSkillTab.SelectedIndex;

    /// <summary>Why the selection cannot be reinforced.</summary>
    private TextEnum? LearnRefusal =>
        m_LastSelectSpecializeInfo is { } info && info.Data.Category != SpecializeInformation.OwnCategory ? TextEnum.UI_SPECIALIZE_CAN_NOT_REINFORCE2
        : m_SelectedWeaponSkill is not null ? TextEnum.UI_SPECIALIZE_CAN_NOT_REINFORCE4
        : !SpecializeInformation.IsAdvanced ? TextEnum.UI_SPECIALIZE_CAN_NOT_REINFORCE
        : null;

    /// <summary>
    /// Adds 1, as None takes a place in the other enum: Passive, 1, becomes 2. MAX and values out
    /// of range give None.
    /// </summary>
    public static SpecializeActiveType GetSpecializeActiveTypeByPanelType(PanelTypes panelType) =>
        panelType is >= PanelTypes.Active and < PanelTypes.MAX ? (SpecializeActiveType)(panelType + 1) : SpecializeActiveType.None;

    /// <summary>
    /// The way back, by taking 1 off. Whatever is neither passive nor chain, None included, lands
    /// on the Active panel.
    /// </summary>
    public static PanelTypes GetPanelTypeBySpecializeActiveType(SpecializeActiveType kind) =>
        kind is SpecializeActiveType.PassiveSkill or SpecializeActiveType.ChainSkill ? (PanelTypes)(kind - 1) : PanelTypes.Active;

    public UI_SpecializeBasePanel? GetPanel(PanelTypes panelType) => Panels.ElementAtOrDefault((int)panelType);

    public void UpdateView(int panelIndex) => UpdateView((PanelTypes)panelIndex);

    public void UpdateView(PanelTypes panelType)
    {
        // A list from the server makes all objects anew, and a reinforcement moves the selection up a level.
        var selected = State.Get(m_LastSelectSpecializeInfo?.Data.Index ?? 0);
        // The row from GetLearnSpecializeInfo wins, and without one the object just looked up
        // stays. The result is stored, so the next redraw starts from the new level.
        selected = m_LastSelectSpecializeInfo = State.GetLearnSpecializeInfo(selected) ?? selected;

        m_SpecializeSkillTab.SelectedIndex = (int)panelType;
        LearnTab.IsLock = ChainTab.IsLock = !SpecializeInformation.IsAdvanced;
        var learns = m_ModeTab.SelectedIndex == (int)Mode.Learn;
        m_SelectSpecializeSkillInfoUI.ShowIf(learns);
        m_EquipSpecilizeSkillUI.ShowIf(!learns);
        // Just the visible view is filled. The other one gets its data when SetMode switches to it
        // and refreshes.
        BaseSelectSpecilizeSkillUI view = learns ? m_SelectSpecializeSkillInfoUI : m_EquipSpecilizeSkillUI;
        // A weapon skill goes first, since it has no SpecializeInfo that the ordinary view could
        // draw.
        if (m_SelectedWeaponSkill is var (skill, level))
            view.UpdateWeaponSpecializeView(skill, level, panelType);
        else
            view.UpdateView(selected, panelType);

        UpdateView_Panels(panelType);
        // This indexes directly, so panelType must be 0 to 2; MAX would throw here, while GetPanel
        // answers it with null.
        Panels[(int)panelType].UpdateView(selected);
        m_RemainSpecializeSkillPointText.Text = $"{State.RemainSpecializeSkillPoint} / {State.MaxSpecializeSkillPoint}";
        UpdateTabIndicator();
    }

    public void UpdateView_Panels(PanelTypes panelType)
    {
        foreach (var panel in Panels)
            panel.ShowIf(panel == GetPanel(panelType));
    }

    public void SetMode(Mode mode)
    {
        // A refusal turns the request into Management before the tab is written. With a weapon
        // skill selected, a tap on Learn shows the message and the tab goes to 1.
        if (mode == Mode.Learn && LearnRefusal is { } refusal)
        {
            UI_SystemMessage.Show(refusal.Text());
            mode = Mode.Management;
        }
        // Has to come before Refresh, because UpdateView reads the mode from this tab.
        m_ModeTab.SelectedIndex = (int)mode;
        Refresh();
    }

    /// <summary>Goes to a kind's list with nothing selected, unless its tab is locked.</summary>
    public void OnSpecializeSkillTabChanged(int index)
    {
        if (index == (int)PanelTypes.Chain && ChainTab.IsLock)
        {
            UI_SystemMessage.Show(TextEnum.UI_SPECIALIZE_DISABLE_CHAIN.Text());
            // Leaves before the selection is cleared, so a tap on the locked tab costs the player
            // nothing.
            return;
        }

        (m_LastSelectSpecializeInfo, m_SelectedWeaponSkill) = (null, null);
        UpdateView(index);
    }

    public void OnSelectSpecializeSkill(SpecializeInfo? info)
    {
        (m_LastSelectSpecializeInfo, m_SelectedWeaponSkill) = (info, null);
        // Writes the tab directly and not through SetMode(Mode.Learn), so a mere selection moves
        // to Management without a refusal message.
        if (LearnRefusal is not null)
            m_ModeTab.SelectedIndex = (int)Mode.Management;
        // Comes before UpdateView, which ends by drawing the tab marks from this same source.
        Dots.ClearGetNewSpecialSkillBySpecialinzeInfo(info);
        // Without a selection the list stays where it is; otherwise it moves to the kind of the
        // selected row.
        UpdateView(info is null ? Shown : GetPanelTypeBySpecializeActiveType(info.ActiveType));
    }

    public void OnSelectWeaponSpecializeSkill(Skill skill, SkillLevelDataBlock.Handle levelData)
    {
        (m_LastSelectSpecializeInfo, m_SelectedWeaponSkill) = (null, (skill, levelData));
        Refresh();
    }

    public void OnClickResetButton() => SpecializeManager.instance.ResetSpecializeLearnSkill();

    public void UpdateTabIndicator()
    {
        foreach (var kind in SpecializeInformation.Kinds)
            m_SpecializeSkillTab.TabNodes[(int)GetPanelTypeBySpecializeActiveType(kind)]!.IsAttention = Dots.HasGetNewSpecialSkillByType(kind);
        LearnTab.IsAttention = SpecializeInformation.IsAdvanced && Dots.CanAnyRainforceSpecializeSkill();
        m_ModeTab.TabNodes[(int)Mode.Management]!.IsAttention = SpecializeInformation.Kinds.Any(Dots.HasEmptySpecilizeSlot);
    }

    protected override void WhenStarted()
    {
        WhileAlive.Add(m_ModeTab.OnSelectedIndexChanged, index => SetMode((Mode)index));
        WhileAlive.Add(m_SpecializeSkillTab.OnSelectedIndexChanged, OnSpecializeSkillTabChanged);
        WhileAlive.Add(LearnTab.OnButtonClick_Lock, static _ => UI_SystemMessage.Show(TextEnum.UI_SPECIALIZE_CAN_NOT_REINFORCE.Text()));
        // A click on the locked tab takes the ordinary path, whose own check shows the message.
        WhileAlive.Add(ChainTab.OnButtonClick_Lock, _ => OnSpecializeSkillTabChanged((int)PanelTypes.Chain));
        foreach (var tab in (UI_TabNode[])[LearnTab, ChainTab])
            tab.SetLockText(TextEnum.AWAKEN_SYSTEM_MSG_32.Text());
        foreach (var panel in Panels)
            WhileAlive.Add(panel.OnSelectSkill, OnSelectSpecializeSkill);

        // The holder tells of a new level, too.
        WhileAlive.Listen(UserDataStorage.SpecializeInfo, (_, _) => Refresh());
        WhileAlive.Add(PresetHandler.OnPresetIndexUpdated, _ => Refresh());
        WhileAlive.Add(Dots.OnNeedToCheckEmptyActiveSpecializeSlot, UpdateTabIndicator);
        WhileAlive.Add(Dots.OnNeedToCheckCanReinforceSpecializeSkill, UpdateTabIndicator);
        WhileAlive.Add(Dots.OnNeedToCheckGetNewSpecializeSkill, Refresh);

        // Both views need their owner before the SetMode below draws one of them for the first
        // time.
        m_SelectSpecializeSkillInfoUI.Init(this);
        m_EquipSpecilizeSkillUI.Init(this);
        // Set before SetMode, whose refresh takes the kind to show from this tab.
        m_SpecializeSkillTab.SelectedIndex = (int)PanelTypes.Active;
        SetMode(Mode.Management);
    }

    private void Refresh() => UpdateView(Shown);
}
