/*
 * Fits the shared equipment growth windows to what pets wear: the window maps grow types to tabs,
 * and the panels give their base classes the grow type and, for levels, the texts, event and
 * packet.
 */
using static ItemGrowTypes;

/// <summary>The window for what pets wear: levels and upgrades.</summary>
public sealed class UI_PetEquipDevelopment : UI_DevelopmentWindow
{
    /// <summary>
    /// The position in this array is the tab number, in both directions.
    /// </summary>
    private static readonly ItemGrowTypes[] Tabs = [PetEquipLevelup, PetEquipUpgrade];

    public void Init(ItemGrowTypes growType, InvenItemClient item)
    {
        // The tab is chosen first, so that the item is then handled under the right grow type.
        SelectedTab = growType;
        OnClickInvenItem(item);
    }

    /// <summary>
    /// Gives -1 for a grow type that has no tab.
    /// </summary>
    protected override int TabOf(ItemGrowTypes growType) => Array.IndexOf(Tabs, growType);

    /// <summary>
    /// As an unsigned number -1 becomes huge, so one comparison rejects both negative and too large
    /// tabs.
    /// </summary>
    protected override ItemGrowTypes GrowTypeOf(int tab) => (uint)tab < (uint)Tabs.Length ? Tabs[tab] : None;
}

/// <summary>Raises the level of a piece of pet equipment with others of its kind.</summary>
public sealed class UI_PetEquipDevelopmentLevelUp : UI_EquipDevelopment_LevelupBase<ItemGrowInfo_PetEquipLevelup>
{
    public override ItemGrowTypes GetGrowType => PetEquipLevelup;

    protected override string Message_Select_Main => TextEnum.MESSAGE_UI_EquipDevelopment_Levelup_01.Text();
    protected override string Message_Select_Material => TextEnum.UI_EQUIPDEVELOPMENT_LEVELUP_SELECT_MATERIAL.Text();

    public override void Init(bool refresh)
    {
        base.Init(refresh);
        // Set after the base call, so that this text is the one that stays.
        m_textAutoSelectDesc.Text = TextEnum.UI_PET_EQUIP_6.Text();
    }

    protected override void AddEvent() => PacketFlow_Item.OnItemLevelup.Add(ShowEffect);

    protected override void RemoveEvent() => PacketFlow_Item.OnItemLevelup.Remove(ShowEffect);

    /// <summary>
    /// The packet goes out from the callback, so nothing is sent unless AskForValuables runs it.
    /// </summary>
    protected override void SendPacket() => AskForValuables(() => PacketFlow_Item.CS_ItemLevelup(GetGrowInfo.CreatePacket));
}

public sealed class UI_PetEquipDevelopmentUpgrade : UI_EquipDevelopment_Upgrade
{
    public override ItemGrowTypes GetGrowType => PetEquipUpgrade;
}
