public partial class WikiModelEquipInfo
{
    /// <summary>
    /// Index it with the slot cast to int; MAX sets the length.
    /// </summary>
    public ItemDataBlock.Handle[] m_previewItemInfo = new ItemDataBlock.Handle[(int)E_CHARACTER_EQUIP_SLOT.MAX];

    /// <summary>
    /// One entry per form value below MAX, each 0 at first.
    /// </summary>
    public ushort[] m_form = new ushort[(int)E_CHARACTER_FORM.MAX];
}
