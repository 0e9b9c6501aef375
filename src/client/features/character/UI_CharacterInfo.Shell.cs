public partial class UI_CharacterInfo
{
    public UI_Equipment? UIEquipment => null;

    public void CloseComparePopups() { }

    public XAction OnStartFinished { get; } = new();

    public void itemPopup_Clicked(ItemGrowTypes growType, InvenItemClient item) { }
}
