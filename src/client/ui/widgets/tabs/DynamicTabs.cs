/*
 * Fits a strip of tabs to a number known only at run time. ResizeTabCount adds copies of the first
 * button if asked, shows as many buttons as the count, hides the rest without destroying them, and
 * ends in RebuildTabLayout. Names and event icons are set by index afterwards, on buttons of the
 * dynamic kind.
 */
using Engine;

/// <summary>Tabs whose number changes while the game runs.</summary>
public class UI_TabControl_Dynamic : UI_TabControl_Basic
{
    /// <summary>Puts the buttons in their places, when it is told to.</summary>
    [Optional] public LayoutGroup? m_TabLayoutGroup;
    public bool m_NeedToResizeWidth;
    public bool m_NeedToResizeHeight;

    /// <param name="createNewTab">Copies the first button when there are too few.</param>
    public void ResizeTabCount(int count, bool createNewTab)
    {
        // With 3 buttons and a count of 5, Range(3, 2) yields 3 and 4, so the copies carry on the
        // numbering.
        if (createNewTab && TabButtonList.Length < count)
            SetTabButtonList([.. TabButtonList, .. Enumerable.Range(TabButtonList.Length, count - TabButtonList.Length).Select(NewButton)]);
        for (var i = 0; i < TabButtonList.Length; i++)
            TabButtonList[i].Owner.Active = i < count;
        RebuildTabLayout();
    }

    public void RebuildTabLayout()
    {
        // Without a layout group the buttons stay where they are.
        if (!m_TabLayoutGroup.Exists())
            return;

        // Enabled for the two passes below and disabled again at the end, so later changes to the
        // buttons call for another RebuildTabLayout.
        m_TabLayoutGroup.Enabled = true;
        m_TabLayoutGroup.ArrangeNow();
        if (m_NeedToResizeWidth)
            m_TabLayoutGroup.Box.Width = m_TabLayoutGroup.PreferredWidth;
        if (m_NeedToResizeHeight)
            m_TabLayoutGroup.Box.Height = m_TabLayoutGroup.PreferredHeight;

        // A new size moves the buttons with their anchors.
        m_TabLayoutGroup.ArrangeNow();
        m_TabLayoutGroup.Enabled = false;
    }

    public void SetTabName(int index, string name)
    {
        if (ButtonAt<UI_TabButton_Dynamic>(index) is var button && button.Exists())
            button.TabName = name;
    }

    public void SetTabEventIcon(int index, bool active)
    {
        if (ButtonAt<UI_TabButton_Dynamic>(index) is var button && button.Exists())
            button.m_imgEventShop.ShowIf(active);
    }

    private UI_TabButton_Basic NewButton(int index)
    {
        // Needs at least one button to copy from.
        var first = TabButtonList[0].Owner;
        var button = first.Copy(first.Parent).Get<UI_TabButton_Basic>()!;
        // The copy gets its own index, and looks selected at once if SelectedIndex already names
        // it.
        button.Initialize(this, index, index == SelectedIndex);
        return button;
    }
}

/// <inheritdoc cref="UI_TabControl_Dynamic"/>
public class UI_TabButton_Dynamic : UI_TabButton_Basic
{
    [Optional] public Label? m_uiTabTextSelect;
    [Optional] public Label? m_uiTabTextNormal;
    [Optional] public Label? m_uiTabTextDisable;

    public string TabName
    {
        // Read from the selected caption alone, while the setter writes all three.
        get => m_uiTabTextSelect.Exists() ? m_uiTabTextSelect.Text : "";
        set
        {
            m_uiTabTextSelect.Write(value);
            m_uiTabTextNormal.Write(value);
            m_uiTabTextDisable.Write(value);
        }
    }
}
