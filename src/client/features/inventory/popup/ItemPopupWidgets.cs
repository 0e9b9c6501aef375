using System.Collections;
using Engine;

/// <summary>A row that leads to where an item is obtained or used.</summary>
public sealed class UI_ItemInfoPopupScrollItem : ScrollViewSlot
{
    public Label m_TextTitle;
    public Button m_Button;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is UI_ItemInfo_Popup.LinkToContentsListViewData row)
            (m_TextTitle.Text, m_Button.Interactable) = (row.Data.Title, row.Interactable);
    }

    public void OnClick() => RaiseClick();
}

/// <summary>What the weapons attached to an ethos weapon give it, by attribute.</summary>
public sealed class UI_ItemInfo_Popup_EthosAttribute : BComponent
{
    [KeyedBy(typeof(E_ATTRIBUTE_OPTION_TYPE))] public Label[] m_TextAttributeValue = new Label[5];

    public void Set(InvenItemClient? item)
    {
        if (item is null)
        {
            SetActiveObject(false);
            return;
        }

        for (var type = E_ATTRIBUTE_OPTION_TYPE.BEAST; type <= E_ATTRIBUTE_OPTION_TYPE.DRAGON; type++)
            UI_StatusTextBase.SetText(m_TextAttributeValue[(int)type], item.GetEthosEquipedWeaponAttributeDisplayString(type));
    }
}

/// <summary>Makes a scroll area as high as its content, and lets it scroll only when that is too high.</summary>
public sealed class UI_ItemInfo_Popup_StatusScrollFitter : BComponent
{
    public ScrollArea m_ScrollRect;
    public Box m_Content;
    public float m_MaxHeight = 300;

    public void StartFitSize()
    {
        StopRoutines();
        if (!IsLive)
            return;

        // Or the popup would have the height of the last item for a frame.
        m_Content.Owner.Get<LayoutGroup>()!.ArrangeNow();
        FitSize();
        StartRoutine(FitSizeNextFrame());
    }

    public void FitSize()
    {
        var scrolls = m_Content.Height > m_MaxHeight;
        rectTransform.Height = Math.Min(m_Content.Height, m_MaxHeight);
        m_Content.Place = m_Content.Place with { Y = 0 };
        m_ScrollRect.Vertical = scrolls;
        if (m_ScrollRect.VerticalBar.Exists())
            m_ScrollRect.VerticalBar.Owner.Active = scrolls;
    }

    // The content may be laid out later than the frame after it was filled.
    protected override void EachFrame()
    {
        if (Math.Abs(rectTransform.Height - Math.Min(m_Content.Height, m_MaxHeight)) > 0.5f)
            FitSize();
    }

    // Some hosts fill the popup before they show it.
    protected override void WhenEnabled() => StartFitSize();

    private IEnumerator FitSizeNextFrame()
    {
        yield return null;
        FitSize();
    }
}

/// <summary>A toggle that reports a click and stays as it is, for a state that the server decides.</summary>
public sealed class UI_RequestToggle : Toggle
{
    public Signal OnClick = new();

    public override void WhenClicked(Pointer pointer)
    {
        // Even a slow double click counts once: an item that it has released again may be sold.
        LatePresses.TakeAsOne();
        if (IsUsable)
            OnClick.Raise();
    }
}
