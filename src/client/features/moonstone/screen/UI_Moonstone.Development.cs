/*
 * Switches the screen between its board and the development view. ShowMoonstoneDevelopment makes
 * the view on first use, sets its type, turns the mode on and gives it a main moonstone;
 * CloseMoonstoneDevelopment undoes this. SetDevelopmentMode adapts tabs, filters and backgrounds,
 * and both callers refresh the inventory afterwards because its filter depends on the mode.
 */
using Engine;
using DevelopTypes = MoonstoneManager.DevelopTypes;

// Developing a moonstone, in place of the page. The list then offers what can be developed, or used for it.
public sealed partial class UI_Moonstone : IMoonstoneUserInterfaces
{
    private UI_MoonstoneDevelopment? m_MoonstoneDevelopment;

    public SceneObject m_PopupPanelDevelopment, m_PopupPanelDevelopmentEffect, m_BackgroundForDefault, m_BackgroundForDevelopment;
    public UI_MoonstoneDevelopment m_MoonstoneDevelopmentPrefab;
    public UI_MoonstoneDevelopmentEffectPanel m_MoonstoneDevelopmentEffectPanelPrefab;

    public bool IsDevelopmentMode { get; private set; }
    public UI_MoonstoneDevelopmentEffectPanel MoonstoneDevelopmentEffectPanel { get; private set; } = null!;

    /// <summary>At once, or when the screen begins.</summary>
    public void SetDevelopmentStart(DevelopTypes developType)
    {
        if (m_Started)
            ShowMoonstoneDevelopment(developType, null);
        else
            m_DevelopmentStart = developType;
    }

    public void ShowMoonstoneDevelopment(DevelopTypes developType, InvenItemClient? mainMoonstone)
    {
        // WhenStarted calls this even if no development was asked for, and None ends it here.
        if (developType == DevelopTypes.None || MoonstoneManager.IsMoonstoneContentsLocked)
            return;

        if (!m_MoonstoneDevelopment.Exists())
        {
            // Set before Init, which receives this screen and with it access to the panel.
            MoonstoneDevelopmentEffectPanel = m_MoonstoneDevelopmentEffectPanelPrefab.ShowCopy(m_PopupPanelDevelopmentEffect);
            m_MoonstoneDevelopment = m_MoonstoneDevelopmentPrefab.ShowCopy(m_PopupPanelDevelopment);
            m_MoonstoneDevelopment.Init(this);
        }
        m_MoonstoneDevelopment.SetActiveObject(true);
        m_MoonstoneDevelopment.SetActiveDevelopType(developType);
        // The view must exist by now, because the inventory filter uses it without a check once
        // the mode is on. If the mode is on already, this returns at once and only type and
        // moonstone change.
        SetDevelopmentMode(true);
        m_MoonstoneDevelopment.SetMainMoonstone(mainMoonstone);
        UpdateInventory();
    }

    /// <summary>Not before the result has been seen.</summary>
    public void CloseMoonstoneDevelopment()
    {
        // Needs a view that has been made, so call it only in development mode.
        if (m_MoonstoneDevelopment!.IsBusyInDevelop)
            return;

        m_MoonstoneDevelopment.SetMainMoonstone(null);
        m_MoonstoneDevelopment.SetActiveObject(false);
        SetDevelopmentMode(false);
        UpdateInventory();
    }

    private void SetDevelopmentMode(bool isDeveloping)
    {
        if (IsDevelopmentMode == isDeveloping)
            return;

        IsDevelopmentMode = isDeveloping;
        CloseRightItemInfoPopup();
        // Moves to the moonstone tab before the material tab is switched off, so the selection is
        // not left on a disabled tab.
        m_Inventory.SetSelectedTab(UI_MoonstoneInventory.TabIndices.Moonstone, forceUpdate: false);
        m_Inventory.SetTabActive(UI_MoonstoneInventory.TabIndices.Material, !isDeveloping);
        m_Inventory.SetRegionFilterEnabled(!isDeveloping);
        m_Inventory.SetBatchSellEnabled(!isDeveloping);
        m_BackgroundForDefault.Active = m_PageMain.Owner.Active = !isDeveloping;
        m_BackgroundForDevelopment.Active = isDeveloping;
        (UIManager.instance.PageController.CurrentPage as UIPage_Moonstone)?.SetTitleDesc();
    }
}
