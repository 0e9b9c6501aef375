public partial class WikiModelInformation
{
    /// <summary>
    /// Gives the default handle, whatever slot is asked for.
    /// </summary>
    public ItemDataBlock.Handle GetModelEquipedItem(E_CHARACTER_EQUIP_SLOT slot) => default;
}
