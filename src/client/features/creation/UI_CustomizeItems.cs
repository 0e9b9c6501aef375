/*
 * Shows the choices for one part of the looks as a scrolling list and marks the chosen one.
 * UI_CustomizeItems loads the list for a class, and OnUpdateItemDelegate hands each row to a slot.
 * A slot keeps no choice of its own: it reports clicks to UI_CharacterCustom and reads its mark
 * back from there.
 */
using Engine;

/// <summary>The choices for one part of a new character's looks.</summary>
public sealed class UI_CustomizeItems : UIBase
{
    private int m_charIndex;
    private List<CustomizeData> m_dataList = [];
    private UI_CharacterCustom? m_uiCharCustom;

    public E_CHARACTER_FORM m_partsType;
    [Rows(typeof(UI_CustomizeItemSlot))] public UI_ScrollViewTemplate m_scrollViewTemplate;

    public UI_ScrollViewTemplate ScrollViewTemplate => m_scrollViewTemplate;

    private UI_CustomizeItemSlot?[] m_customizeItemSlot => m_scrollViewTemplate.GetItems<UI_CustomizeItemSlot>();

    /// <summary>
    /// List and owner are set before the scroll view is resized and updated, because
    /// OnUpdateItemDelegate reads both.
    /// </summary>
    public void UpdateView(int charIndex, UI_CharacterCustom uiCharCustom)
    {
        (m_charIndex, m_uiCharCustom) = (charIndex, uiCharCustom);
        m_dataList = CustomizeDataTable.instance.GetList(m_charIndex, m_partsType);
        m_scrollViewTemplate.Resize(m_dataList.Count);
        m_scrollViewTemplate.UpdateRect(true);
    }

    public void UpdateSelectedImage()
    {
        // The array may hold empty places, hence the check for each slot.
        foreach (var slot in m_customizeItemSlot)
        {
            if (slot.Exists())
                slot.UpdateSelectedImage();
        }
    }

    protected override void WhenEnabled() => m_scrollViewTemplate.SetUpdateItemDelegate(OnUpdateItemDelegate);

    /// <summary>
    /// indexUI is the slot on screen, indexData the row in m_dataList. Until UpdateView has given
    /// an owner, nothing is drawn.
    /// </summary>
    private void OnUpdateItemDelegate(int indexUI, int indexData)
    {
        if (m_uiCharCustom.Exists() && m_customizeItemSlot[indexUI] is var slot && slot.Exists())
            slot.UpdateView(indexData, m_partsType, m_dataList[indexData], m_uiCharCustom);
    }
}

/// <summary>A face or hair as a picture, or a colour.</summary>
public sealed class UI_CustomizeItemSlot : Component
{
    private E_CHARACTER_FORM m_SelectedForm;

    /// <summary>The place in the list for faces and hair, the index of a colour.</summary>
    private int m_DataIndex;
    private UI_CharacterCustom? m_CharacterCustom;

    public Image m_imageSelect, m_imageIcon;
    public Button m_Button;

    public Button Button => m_Button;

    private bool IsColor => m_SelectedForm > E_CHARACTER_FORM.HAIR;

    public void UpdateView(int dataIndex, E_CHARACTER_FORM selectedForm, CustomizeData customizeData, UI_CharacterCustom uiCharCustom)
    {
        (m_SelectedForm, m_CharacterCustom) = (selectedForm, uiCharCustom);
        // IsColor depends on m_SelectedForm, which is why that is set first. In row 2, a colour
        // whose Order is 7 keeps 7, while a hair keeps 2. A colour without data leaves the icon's
        // tint as it was.
        m_DataIndex = IsColor ? customizeData.Order : dataIndex;
        if (!IsColor)
            m_imageIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(customizeData.IconName);
        else if (CharacterCustomizeColorDataTable.instance.GetData(customizeData.Order) is { } color)
            m_imageIcon.Color = color.IconColor;
        UpdateSelectedImage();
    }

    /// <summary>
    /// Faces and hair are stored from 1, so the hair in place 2 is marked when the selected index
    /// is 3; colours compare directly.
    /// </summary>
    public void UpdateSelectedImage()
    {
        if (m_CharacterCustom.Exists())
            m_imageSelect.Owner.Active = m_CharacterCustom.GetSelectedIndex(m_SelectedForm) == (IsColor ? m_DataIndex : m_DataIndex + 1);
    }

    public void OnClick()
    {
        // The place goes out without the added 1, which btnCustomizeSlot_Click supplies.
        if (m_CharacterCustom.Exists())
            m_CharacterCustom.btnCustomizeSlot_Click(m_SelectedForm, m_DataIndex);
    }
}
