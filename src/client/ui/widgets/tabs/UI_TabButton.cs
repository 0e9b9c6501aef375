/*
 * Runs one tab button together with the content area it carries. The control copies the button and
 * calls Initialize, which takes index, captions, content and first look from the TabContentsInfo
 * and then moves the button to its place. A press only reports the index to the control, which
 * answers by calling SetSelect on its buttons. Selection and disabling are separate flags, from
 * which ShowLook works out what is visible.
 */
using System.Globalization;
using System.Numerics;
using Engine;

/// <summary>A button of a <see cref="UI_TabControl"/>, with the area that shows what its tab holds.</summary>
[PlainTemplate(false)]
public class UI_TabButton : UIBase
{
    private UI_TabControl? m_tabControl;
    private int m_tabIndex;
    private bool isSelected;
    private bool isDisabled;

    public SceneObject m_uiImageSelect;
    public SceneObject m_uiImageDeselect;
    public SceneObject m_uiImageDisable;
    public LocaleText m_uiTabText;
    public Box m_contentsRect;
    [Optional] public SceneObject? m_uiTagNew;
    [Optional] public SceneObject? m_uiTagAttention;

    public int TabIndex => m_tabIndex;

    public void Initialize(UI_TabControl uiTabControl, TabContentsInfo contentsInfo, TabButtonSetting buttonSetting)
    {
        LinkComponents();
        m_tabControl = uiTabControl;
        m_tabIndex = contentsInfo.TabIndex;
        // The template's disabled image tells whether the tab starts disabled. This has to be read
        // before SetSelect, because ShowLook overwrites that image's state from the flag.
        isDisabled = m_uiImageDisable.Active;
        Owner.Name = m_tabIndex.ToString(CultureInfo.InvariantCulture);

        // Each look may have a caption of its own.
        foreach (var label in Owner.GetAllBelow<LocaleText>(inactiveToo: true))
            Write(label, contentsInfo);
        Write(m_uiTabText, contentsInfo);

        // The copy itself is switched on; whether it is seen depends on the area above it, which
        // ShowLook switches.
        if (contentsInfo.TabContents.Exists())
            contentsInfo.TabContents.Copy(m_contentsRect.Owner).Active = true;
        SetSelect(contentsInfo.IsSelect);
        CalcRectPosition(m_tabIndex, buttonSetting.TabSpace, buttonSetting.UseCustomSize, buttonSetting.Size, buttonSetting.Axis);
    }

    /// <summary>Puts the button in its place of the row or column, and leaves the area where it is for all tabs.</summary>
    public void CalcRectPosition(int index, int tabSpace, bool useCustomSize, Vector2 customSize, TabButtonSetting.Axes axis)
    {
        // Offsets are added to the current position, so this expects a button still standing where
        // the template stood. A second call would shift it again.
        var place = rectTransform.LocalPosition;
        var area = m_contentsRect.LocalPosition;
        if (useCustomSize)
            rectTransform.Size = customSize;
        var (width, height) = Rounded(useCustomSize ? customSize : rectTransform.Size);
        var (x, y) = Rounded(new(place.X, place.Y));
        var (areaX, areaY) = Rounded(new(area.X, area.Y));

        if (axis == TabButtonSetting.Axes.Horizontal)
        {
            // With width 100, space 10 and index 2 the button moves 220 to the right and its area
            // 220 back to the left, which cancels out.
            rectTransform.LocalPosition = place with { X = x + index * (tabSpace + width) };
            m_contentsRect.LocalPosition = area with { X = areaX - index * (tabSpace + width) };
        }
        else
        {
            // Even index 0 moves one width left and one height down. With height 40, space 5 and
            // index 2, y drops by 90 + 40; the area takes back only the 90, as the rest is equal
            // for all tabs.
            rectTransform.LocalPosition = place with { X = x - width, Y = y - index * (tabSpace + height) - height };
            m_contentsRect.LocalPosition = area with { Y = areaY + index * (tabSpace + height) };
        }
    }

    /// <summary>A disabled one shows it when it is enabled again.</summary>
    public void SetSelect(bool isSelected)
    {
        this.isSelected = isSelected;
        ShowLook();
    }

    public void SetDisable(bool isDisable)
    {
        isDisabled = isDisable;
        ShowLook();
    }

    /// <summary>Takes the other mark away: a button has one.</summary>
    public void SetNew(bool isNew)
    {
        m_uiTagNew.ShowIf(isNew);
        m_uiTagAttention.ShowIf(false);
    }

    /// <inheritdoc cref="SetNew"/>
    public void SetAttetion(bool isAttention)
    {
        m_uiTagNew.ShowIf(false);
        m_uiTagAttention.ShowIf(isAttention);
    }

    public void OnClickTab()
    {
        // A disabled tab ignores the press, as does one that Initialize has not yet tied to a
        // control.
        if (!isDisabled && m_tabControl.Exists())
            m_tabControl.OnSelectTab(m_tabIndex);
    }

    private void ShowLook()
    {
        // Exactly one of the three looks is on, and disabled wins. The area follows the selected
        // look, so disabling the selected tab hides its content too.
        m_uiImageSelect.Active = isSelected && !isDisabled;
        m_uiImageDeselect.Active = !isSelected && !isDisabled;
        m_uiImageDisable.Active = isDisabled;
        m_contentsRect.Owner.Active = isSelected && !isDisabled;
    }

    private static void Write(LocaleText label, TabContentsInfo info)
    {
        // A key of 1 or more wins over the plain text.
        if (info.TabTextKey >= 1)
            label.LocaleKey = info.TabTextKey;
        else
            label.Text = info.TabText;
    }

    /// <summary>
    /// Halves go to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
    /// </summary>
    private static (int X, int Y) Rounded(Vector2 value) => ((int)MathF.Round(value.X), (int)MathF.Round(value.Y));
}
