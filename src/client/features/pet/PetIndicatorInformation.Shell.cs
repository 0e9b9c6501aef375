public partial class PetIndicatorInformation() : IndicatorInformation(IndicatorTarget.Pet, E_CONTENT_TYPE.PET)
{
    public void AddItem(InvenItemClient item) { }

    public static ePetTab GetTab(InvenItemClient item) => ePetTab.eInventory;

    public bool IsIndicatorItem(int serial, IndicatorState state) => false;
}
