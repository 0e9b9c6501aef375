public partial class UI_CharacterInfo
{
    /// <summary>
    /// Null at every call, so callers have to check it before use.
    /// </summary>
    public UI_Equipment? UIEquipment => null;

    public XAction OnStartFinished { get; } = new();

    public void itemPopup_Clicked(ItemGrowTypes growType, InvenItemClient item) { }

    /// <summary>
    /// The values run from 0 without a gap, so Max, 11, is also the number of tabs.
    /// </summary>
    public enum TabTypes
    {
        Weapon = 0,
        Armor = 1,
        Accessory = 2,
        Material = 3,
        SoulStone = 4,
        Wing = 5,
        Costume = 6,
        Face = 7,
        CostumeSeries = 8,
        CostumeWeapon = 9,
        CostumeWing = 10,
        Max = 11,
    }

    /// <summary>
    /// Gives null, which callers must take as no item.
    /// </summary>
    public InvenItemClient? LevelUpMainItem() => null;

    public static void NotifyItemInfoPopupValueChanged(int itemSerial, int itemCount) { }
}
