public partial class MoonstoneManager
{
    public AbstractMoonstoneEquipments? MoonstoneEquipments => null;

    public void AddCalcEquippedMoonstoneStatusAll(StatusCollection status, AbstractMoonstoneEquipments? equipments) { }

    public void ClearMoonstoneEquipments() { }
}
