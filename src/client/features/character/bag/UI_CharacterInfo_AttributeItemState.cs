using Engine;

/// <summary>How many attribute stones the player has, by attribute, use and size.</summary>
public sealed class UI_CharacterInfo_AttributeItemState : UIPopup
{
    /// <summary>In the order of the stones' sub types: weapons, then accessories; in each the four attributes in three sizes.</summary>
    public Label[] m_AttributeStone = [];

    public XAction OnClosed { get; } = new();

    public void UpdateView()
    {
        var items = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.item].Items;
        var stones = items.Where(static item => item.itemData.IsAttribuateStone).ToLookup(static item => item.itemData.SubType);
        for (var i = 0; i < m_AttributeStone.Length; i++)
            m_AttributeStone[i].Text = StringUtil.StringThousandsSeperate(stones[E_ITEM_SUB_TYPE.ATTRIBUTE_STONE_WEAPON_BEAST_S + i].Sum(static item => item.stack_count));
    }

    public void OnClickClose() => OnClosed.DoEach();

    public override bool OnDownBackButton()
    {
        OnClickClose();
        return true;
    }
}
