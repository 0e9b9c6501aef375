public partial class UI_PetStatsCompareView : BComponent
{
    public void SetPetAndTargetPetEquipItem(InvenItemClient pet, InvenItemClient item) { }
}

public partial class UI_PetSynergy_Popup : UIPopup
{
    public void SetData(PetEquipSynergyData synergy) { }
}
