/*
 * Keeps the new soul items by serial and tab, and derives from them and the spheres which mark to
 * show. Items enter through AddNewItem and leave when their tab is cleared or the inventory no
 * longer holds them. Each such change ends in Refresh, which works the state out afresh.
 */
using static E_ITEM_SUB_TYPE;

/// <summary>The mark of the soul screens: a sphere's slot that can be raised now, or else a new item.</summary>
public sealed class SoulItemIndicatorInformation() : IndicatorInformation(IndicatorTarget.SoulItem, E_CONTENT_TYPE.SOUL_ITEM_INVENTORY)
{
    public enum UITabType
    {
        Weapon = 0,
        Armor = 1,
        Material = 2,
        Max = 3,
    }

    /// <summary>
    /// Lies outside the values of UITabType, so it cannot be mistaken for a tab.
    /// </summary>
    public const int AllTabs = -1;

    private readonly List<(int Serial, UITabType Tab)> m_NewItems = [];

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.Listen(UserDataStorage.ItemInventoryInfo, OnInventoryChanged);
        ClearNewIndicator(AllTabs);
    }

    public void AddNewItem(InvenItemClient item)
    {
        // Items of other subtypes belong to no tab and are not remembered.
        if (TabOf(item.itemData.SubType) is { } tab)
            m_NewItems.Add((item.serial, tab));
        Refresh();
    }

    public void ClearNewIndicator(int tab)
    {
        // With 1 only armor is forgotten; with AllTabs the list becomes empty.
        m_NewItems.RemoveAll(item => tab == AllTabs || (int)item.Tab == tab);
        Refresh();
    }

    public bool HasNewItem(int tab) => m_NewItems.Exists(item => tab == AllTabs || (int)item.Tab == tab);

    public bool HasInvenNewItem() => m_NewItems.Count > 0;

    public bool IsNewItem(int serial) => m_NewItems.Exists(item => item.Serial == serial);

    private static UITabType? TabOf(E_ITEM_SUB_TYPE subType) => subType switch
    {
        SOUL_EQUIP_WEAPON => UITabType.Weapon,
        SOUL_EQUIP_TOP => UITabType.Armor,
        SOUL_MATERIAL_ENCHANT or SOUL_MATERIAL_SPHERE => UITabType.Material,
        _ => null,
    };

    private void OnInventoryChanged(InvenItemInformation store, ParameterType parameter)
    {
        // An item that is gone could no longer be looked at, and would keep the mark alive.
        m_NewItems.RemoveAll(item => store.GetInvenItemClient(item.Serial) is null);
        Refresh();
    }

    private void Refresh()
    {
        if (CharacterObjectData is null)
            return;

        var spheres = UserDataStorage.SoulSphereAmplifyInfo.Value;
        var canAmplify = spheres.IsExistNextLevelSphere(E_CHARACTER_SOUL_SPHERE_SLOT.WEAPON) || spheres.IsExistNextLevelSphere(E_CHARACTER_SOUL_SPHERE_SLOT.TOP);
        // A sphere that can be raised outranks new items: when both are there, the state is
        // Attention.
        SetIndicatorState(canAmplify ? IndicatorState.Attention : HasInvenNewItem() ? IndicatorState.New : IndicatorState.No);
    }
}
