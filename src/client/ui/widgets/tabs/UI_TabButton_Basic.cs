/*
 * Keeps the look, marks and captions of a tab button, while its control decides which tab is
 * selected. Initialize ties the button to the control and an index, and OnClickTab hands that
 * index back on a press. SetSelect and SetDisable each store one flag and let ShowLook derive the
 * visible objects from both.
 */
using Engine;

/// <summary>A button of a <see cref="UI_TabControl_Basic"/>.</summary>
[PlainTemplate(false)]
public class UI_TabButton_Basic : UIBase
{
    private UI_TabControl_Basic? m_TabControl;
    private int m_tabIndex;
    private bool m_Disabled;
    private bool isSelected;

    public SceneObject m_uiSelected;
    [Optional] public SceneObject? m_uiDeselected;
    [Optional] public SceneObject? m_uiDisabled;
    [Optional] public SceneObject? m_uiTagNew;
    [Optional] public SceneObject? m_uiTagAttention;
    [Optional] public Label? m_normalText;
    [Optional] public Label? m_selectText;
    [Optional] public Label? m_disableText;
    [Optional] public Image? m_imgEvent;
    [Optional] public Image? m_imgEventShop;

    /// <summary>For the screen: what the tab stands for.</summary>
    public int m_eventIndex;

    public int TabIndex => m_tabIndex;
    public bool Disabled => m_Disabled;

    public void Initialize(UI_TabControl_Basic uiTabControl, int tabIndex, bool selected)
    {
        LinkComponents();
        (m_TabControl, m_tabIndex) = (uiTabControl, tabIndex);
        // Comes last because SetSelect can be overridden, and an override then finds control and
        // index in place. The disabled flag is left as it was.
        SetSelect(selected);
    }

    /// <summary>Neither selected nor disabled.</summary>
    public void InitButtonState()
    {
        // Sets objects and flags directly, without SetSelect, so whatever an override adds there
        // does not run. The control is not told either.
        m_uiSelected.ShowIf(false);
        m_uiDeselected.ShowIf(true);
        m_uiDisabled.ShowIf(false);
        m_Disabled = isSelected = false;
    }

    /// <summary>A disabled one shows it when it is enabled again.</summary>
    public virtual void SetSelect(bool isSelected)
    {
        // Overrides must call this base method, since SetDisable later redraws from the flag
        // stored here.
        this.isSelected = isSelected;
        ShowLook();
    }

    public void SetDisable(bool isDisable)
    {
        m_Disabled = isDisable;
        ShowLook();
    }

    /// <summary>Takes the other mark away: a button has one.</summary>
    public void SetTagNew(bool isNew)
    {
        m_uiTagNew.ShowIf(isNew);
        m_uiTagAttention.ShowIf(false);
    }

    /// <inheritdoc cref="SetTagNew"/>
    public void SetTagAttention(bool isAttention)
    {
        m_uiTagNew.ShowIf(false);
        m_uiTagAttention.ShowIf(isAttention);
    }

    public void SetLabelText(string label)
    {
        // Each look has its own caption and ShowLook writes no text, so all three are written
        // together.
        m_normalText.Write(label);
        m_selectText.Write(label);
        m_disableText.Write(label);
    }

    public void SetLabelTextByLocalKey(int localeKey)
    {
        m_normalText.Write(localeKey);
        m_selectText.Write(localeKey);
        m_disableText.Write(localeKey);
    }

    public void OnClickTab()
    {
        // A press on the tab already selected is passed on as well; only disabled or untied
        // buttons stay silent.
        if (!m_Disabled && m_TabControl.Exists())
            m_TabControl.OnSelectTab(m_tabIndex);
    }

    private void ShowLook()
    {
        // Disabled wins: a button both selected and disabled shows only the disabled object.
        m_uiSelected.ShowIf(isSelected && !m_Disabled);
        m_uiDeselected.ShowIf(!isSelected && !m_Disabled);
        m_uiDisabled.ShowIf(m_Disabled);
    }
}
