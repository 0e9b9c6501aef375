public abstract partial class ItemGrowInfo_Base
{
    public bool isLock_Content => false;
    public bool HasEnoughPrice => false;
    /// <summary>
    /// Not virtual, so each kind of growth below reports the same currency through the base class.
    /// </summary>
    public E_PRICE_TYPE CostType => E_PRICE_TYPE.COIN;

    /// <summary>
    /// Starts as null, so code that reads it must allow for no item being chosen.
    /// </summary>
    public InvenItemClient? MainItem { get; set; }

    public void Clear() { }

    public bool IsVisible_In_Inventory(InvenItemClient item) => false;
}

public partial class ItemGrowInfo_Levelup : ItemGrowInfo_Base
{
    /// <summary>
    /// Each call makes a new packet, so a caller can fill one in without touching an earlier one.
    /// </summary>
    public CS_ItemWingGrowLv CreateWingPacket() => new();
}

public partial class ItemGrowInfo_Upgrade : ItemGrowInfo_Base;

public partial class ItemGrowInfo_Compose : ItemGrowInfo_Base;

public partial class ItemGrowInfo_OverLevel : ItemGrowInfo_Base;

public partial class ItemGrowInfo_Strong : ItemGrowInfo_Base
{
    public bool HasNextLevel(InvenItemClient item) => false;
}

public partial class ItemGrowInfo_Succession : ItemGrowInfo_Base;

public partial class ItemGrowInfo_Decomposition : ItemGrowInfo_Base;

public partial class ItemGrowInfo_SoulStoneEquip : ItemGrowInfo_Base;

public partial class ItemGrowInfo_SoulStoneLevelup : ItemGrowInfo_Base;

public partial class ItemGrowInfo_SoulStoneUpgrade : ItemGrowInfo_Base;

public partial class ItemGrowInfo_SoulStoneCraft : ItemGrowInfo_Base
{
    /// <summary>
    /// Replaces the main item without any test, so the caller has to decide beforehand whether the
    /// item fits.
    /// </summary>
    public void SetMain(InvenItemClient item) => MainItem = item;

    public long CalcMaterialsValue_Cost() => 0;
}

public partial class ItemGrowInfo_Polishing : ItemGrowInfo_Base;

public partial class ItemGrowInfo_OptionTransfer : ItemGrowInfo_Base;

public partial class ItemGrowInfo_Attribute : ItemGrowInfo_Base;

public partial class ItemGrowInfo_OptionChange : ItemGrowInfo_Base;

public partial class ItemGrowInfo_PetLevelup : ItemGrowInfo_Base;

public partial class ItemGrowInfo_PetEquipLevelup : ItemGrowInfo_Base
{
    public bool CanLevelUp(InvenItemClient item) => false;
}

public partial class ItemGrowInfo_PetEquipUpgrade : ItemGrowInfo_Base
{
    public bool CanUpgradeItem(InvenItemClient item) => false;
}

public partial class ItemGrowInfo_EthosEquip : ItemGrowInfo_Base;

public partial class ItemGrowInfo_SoulItemStrong : ItemGrowInfo_Base
{
    /// <summary>
    /// Makes a new packet on each call and copies nothing from MainItem into it.
    /// </summary>
    public CS_SoulItemEnchant CreatePacket() => new();
}
