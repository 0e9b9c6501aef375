/*
 * Fills a list row with a content's name, images and short text, and keeps the item so that a
 * later click can open the popup for it.
 */
using Engine;

/// <summary>What a <see cref="UI_ShowContentPopupScrollItem"/> shows.</summary>
public sealed class ShowContentPopupSlotData
{
    public int m_ContentIndex { get; set; }
    /// <summary>
    /// Above 0, the popup offers its direct move button to players of that class line.
    /// </summary>
    public int m_CharacterIndex { get; set; }

    /// <summary>A click opens the <see cref="UI_ShowContent_Popup"/>.</summary>
    public bool m_UseClickSlot { get; set; }
    public ShowContentPopupData? m_Data { get; set; }
}

/// <summary>A content in a list.</summary>
public sealed class UI_ShowContentPopupScrollItem : ScrollViewSlot
{
    private ShowContentPopupSlotData? m_SlotData;

    public Label m_ContentName;
    [Optional] public Label? m_ContentShortDesc;
    public Image m_IconImage;
    public Image m_GradeImage;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Null or an item of another class clears the field, so clicks then do nothing.
        m_SlotData = data as ShowContentPopupSlotData;
        if (m_SlotData?.m_Data is not { } content)
            return;

        content.Show(m_ContentName, m_IconImage, m_GradeImage);
        if (m_ContentShortDesc.Exists())
            m_ContentShortDesc.Text = content.ShortDescription;
    }

    public void OnClickSlot()
    {
        // Only indexes are passed; the popup looks the content up itself, or queues it while one
        // is open.
        if (m_SlotData is { m_UseClickSlot: true })
            UI_ShowContent_Popup.ShowContentPopup(m_SlotData.m_ContentIndex, m_SlotData.m_CharacterIndex);
    }
}
