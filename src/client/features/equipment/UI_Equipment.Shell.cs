public partial class UI_Equipment
{
    public void RefreshWeaponEquipEffect() { }
}
