public partial class UI_CharacterInfo
{
    public UI_Equipment? UIEquipment => null;

    public void CloseComparePopups() { }
}
