/*
 * Opens the skill page and runs its window: top tab, three sub-panels, attention marks and point
 * display. UIPage_Skill loads UI_Skill and hands it the panel asked for in the static PanelType.
 * UI_Skill turns tab clicks and character events into calls on UI_SkillPanels, which shows one
 * sub-panel, hides the others and fills the one shown. The panels read SkillModel, so its Init has
 * to run before a redraw that follows a change of the character. Tab indices are cast directly to
 * PanelTypes and SubPanelTypes, so the order of the tabs must match the enum values.
 */
using Engine;

[CurrencyView(CurrencyType.UserCash, CurrencyType.CharacterCash, CurrencyType.Gold)]
public sealed class UIPage_Skill : UIPageBase
{
    public enum InnerPageTypes
    {
        Select = 0,
        SetEffect = 1,
    }

    public static InnerPageTypes NextInnerPage { get; set; }

    /// <summary>The panel with which it opens next; the page forgets it.</summary>
    public static UI_Skill.PanelTypes? PanelType { get; set; }

    public override TextEnum GetTitleTextKey() => TextEnum.MESSAGE_UIPageList_25;

    protected override TextEnum GetPrevTitleTextKey() => NextInnerPage == InnerPageTypes.Select ? TextEnum.MSG_ETC_02 : TextEnum.MSG_ETC_03;

    protected override void OnOpen() => LoadUILocked<UI_Skill>(ScreenLockKeys.OPEN_SKILL, OnLoadCompleted);

    private void OnLoadCompleted(string path, UIBase screen)
    {
        base.OnOpen();
        screen.SetActiveObject(true);
        if (PanelType is { } panel)
            ((UI_Skill)screen).SetPanel(panel);
        PanelType = null;
    }
}

/// <summary>What stands under a tab of the skill window.</summary>
public interface ISkillPanel
{
    void UpdateView(int panelIndex);
}

/// <summary>A screen that fills its page: leaving it is leaving the page.</summary>
public abstract class UI_SkillPageScreen : PageScreen
{
    public void OnClickPrev() => UIManager.instance.PageController.BackTo();

    public void OnClickClose() => UIManager.instance.PageController.BackTo(1);
}

/// <summary>The window in which points are spent and skills are put into slots.</summary>
public sealed class UI_Skill : UI_SkillPageScreen
{
    public enum PanelTypes
    {
        Skill = 0,
        MAX = 1,
    }

    public enum SubPanelTypes
    {
        Active = 0,
        Passive = 1,
        Management = 2,
        MAX = 3,
    }

    private PanelTypes m_CurrentPanelType;

    public UI_Tab m_TabTop, m_TabBottom;
    public Button m_SkillOptionListPopupButton;
    public UI_SkillPanels m_PanelSkill;

    private bool ShowsSkills => m_CurrentPanelType == PanelTypes.Skill;

    public override void OnAwake()
    {
        var characters = CharacterManager.instance;
        WhileAlive.Add(m_TabTop.OnTabClick, click => OnSetPanel((PanelTypes)click.NewIndex));
        WhileAlive.Add(m_TabBottom.OnTabClick, OnClickSubTab);
        WhileAlive.Add(characters.OnChanged_CharacterSkillPreset, OnPresetChanged);
        // A refused change is handled like an accepted one: the model is set up again and the
        // panel redrawn from it.
        WhileAlive.Add(characters.OnChangedFail_CharacterSkillPreset, OnPresetChanged);
        WhileAlive.Add(characters.OnPlayerCharacterLevelup, OnLevelUp);
        WhileAlive.Add(IndicatorManager.SkillIndicatorInformation.OnNeedToCheckEmptySlot, UpdateSubTabIndicator);
        WhileAlive.Bind(IndicatorTarget.Skill, UpdateSkillIndicator);
        SkillModel.m_Model.Init();
        m_TabTop.SelectedIndex = 0;
        UpdateView_Panels((int)PanelTypes.Skill);
    }

    public void SetPanel(PanelTypes panelType)
    {
        m_TabTop.SelectedIndex = (int)panelType;
        OnSetPanel(panelType);
    }

    /// <summary>
    /// m_CurrentPanelType has to be set first, because the marks and the popup button are decided
    /// by ShowsSkills. UpdateView_Panels also puts the bottom tab back to Active, which is why the
    /// Active panel is the one filled here.
    /// </summary>
    public void OnSetPanel(PanelTypes panelType)
    {
        m_CurrentPanelType = panelType;
        UpdateView_Panels((int)panelType);
        m_PanelSkill.UpdateView((int)SubPanelTypes.Active);
        m_SkillOptionListPopupButton.ShowIf(ShowsSkills);
    }

    public ISkillPanel? GetPanel(int panelIndex) => panelIndex == (int)PanelTypes.Skill ? m_PanelSkill : null;

    public void UpdateView_Panels(int panelType)
    {
        m_PanelSkill.ShowIf(panelType == (int)PanelTypes.Skill);
        m_TabTop.SetTabText(0, (panelType == (int)PanelTypes.Skill ? TextEnum.UI_SKILL_SKILL : TextEnum.UI_SKILL_SPECIALIZE).Text());
        m_TabBottom.SelectedIndex = (int)SubPanelTypes.Active;
        UpdateSkillIndicator(IndicatorManager.SkillIndicatorInformation.IndicatorState);
        UpdateSubTabIndicator();
    }

    public void UpdateView_TotalSP() => m_PanelSkill.UpdateView_TotalSP();

    public void UpdateSkillIndicator(IndicatorState state) => m_TabTop.TabNodes[0]!.IsAttention = state == IndicatorState.Attention;

    public void UpdateSubTabIndicator()
    {
        var dots = IndicatorManager.SkillIndicatorInformation;
        // An empty slot marks both Active and Management, while a skill that can be raised marks
        // only its own tab. If no skills are shown, Mark clears all three.
        Mark(SubPanelTypes.Active, dots.HasEmptySkillSlot() || dots.CanRaiseActive);
        Mark(SubPanelTypes.Passive, dots.CanRaisePassive);
        Mark(SubPanelTypes.Management, dots.HasEmptySkillSlot());

        void Mark(SubPanelTypes tab, bool isDue) => m_TabBottom.TabNodes[(int)tab]!.IsAttention = ShowsSkills && isDue;
    }

    public void OnSkillToolTip() => m_PanelSkill.OnSkillToolTip();

    public void OnClickSkillOptionListPopup()
    {
        // The popup's tab 1 is for passives; Active and Management both open tab 0.
        if (m_TabTop.SelectedIndex == (int)PanelTypes.Skill)
            UIManager.instance.GetOrNew<UI_SkillOption_List_Popup>().SetSelectedTabIndex(m_TabBottom.SelectedIndex == (int)SubPanelTypes.Passive ? 1 : 0);
    }

    protected override void WhenDestroyed()
    {
        // At shutdown the UI manager may already be gone, so it is checked before the popup that
        // belongs to this window is deleted.
        if (UIManager.instance is var screens && screens.Exists())
            screens.Delete<UI_SkillOption_Popup>();
        base.WhenDestroyed();
    }

    private void OnClickSubTab(TabClickEventArgs click)
    {
        // Cancel vetoes the change of tab. The transformation check is reached only for
        // Management, so the other two tabs open whatever it would answer.
        click.Cancel = click.NewIndex == (int)SubPanelTypes.Management && !UtilCode.CanUseContentInAwakenTransformaion(TextEnum.AWAKEN_SYSTEM_MSG_40);
        if (!click.Cancel && ShowsSkills)
            m_PanelSkill.UpdateView(click.NewIndex);
    }

    private void OnPresetChanged(CharacterObjectData character)
    {
        // Presets of characters other than the player's are ignored, so they cannot reset the
        // model or the panel.
        if (!CharacterManager.instance.IsPlayerNumber(character.CharacterNumber))
            return;

        SkillModel.m_Model.Init();
        if (ShowsSkills)
            m_PanelSkill.UpdateView(m_TabBottom.SelectedIndex);
    }

    /// <summary>A character who fights on by himself behind the window takes neither the tab nor a half-made choice from the player.</summary>
    private void OnLevelUp(int level)
    {
        SkillModel.m_Model.Init();
        UpdateView_TotalSP();
        // GetPanel is used here instead of m_PanelSkill.UpdateView, which would go through
        // UpdateView_Panels and call Initialize(-1) on the management panel, clearing the selected
        // slot and skill.
        m_PanelSkill.GetPanel(m_TabBottom.SelectedIndex)?.UpdateView(m_TabBottom.SelectedIndex);
    }
}

/// <summary>The three panels of the skill window, of which one is seen, and the points.</summary>
public sealed class UI_SkillPanels : BComponent, ISkillPanel
{
    public UI_SkillActivePanel m_ActivePanel;
    public UI_SkillPassivePanel m_PassivePanel;
    public UI_SkillManagementPanel m_ManagementPanel;
    public UI_SkillPointBox m_PointBox;

    /// <summary>The one that it begins with.</summary>
    public UI_Skill.SubPanelTypes m_CurrentPanelType;

    /// <summary>
    /// An index outside the three panels gives null, which UpdateView_Panels takes as nothing to
    /// show and UpdateView as nothing to fill.
    /// </summary>
    public ISkillPanel? GetPanel(int panelIndex) => (UI_Skill.SubPanelTypes)panelIndex switch
    {
        UI_Skill.SubPanelTypes.Active => m_ActivePanel,
        UI_Skill.SubPanelTypes.Passive => m_PassivePanel,
        UI_Skill.SubPanelTypes.Management => m_ManagementPanel,
        _ => null,
    };

    public void UpdateView(int panelIndex)
    {
        UpdateView_Panels(panelIndex);
        GetPanel(panelIndex)?.UpdateView(panelIndex);
    }

    public void UpdateView_Panels(int presetType)
    {
        var shown = GetPanel(presetType);
        foreach (var panel in (UI_SkillListPanel[])[m_ActivePanel, m_PassivePanel, m_ManagementPanel])
            panel.ShowIf(panel == shown);
        m_PointBox.ShowIf(shown is UI_SkillLevelPanel);
        // -1 stands for no slot, so each switch to the management panel starts without a
        // selection.
        if (shown is UI_SkillManagementPanel)
            m_ManagementPanel.Initialize(-1);
        else
            UpdateView_TotalSP();
    }

    public void UpdateView_TotalSP() => m_PointBox.UpdateView_TotalSP(0);

    public void OnSkillToolTip() => m_PointBox.OnSkillToolTip();

    /// <summary>
    /// Later switches pass their index to UpdateView and do not write m_CurrentPanelType, so the
    /// field does not tell which panel is shown now.
    /// </summary>
    protected override void WhenStarted() => UpdateView_Panels((int)m_CurrentPanelType);
}
