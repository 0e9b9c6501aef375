/// <summary>
/// An operation of growth while the player prepares it: the item, its materials and the price. There is one of each for
/// the whole run; it is also the filter of the bag and decides which buttons an item's popup has.
/// </summary>
public abstract class ItemGrowInfo_Base
{
    public enum Result
    {
        Success = 0,
        Material_Full = 1,
        Material_HasAlready = 2,
        Material_Levelup_AlreadyMaxLevel = 3,
        Enchant_No_Table = 4,
        Succession_No_Table = 5,
        SoulStoneGrow_No_Table = 6,
        SoulStoneUpgrade_ContentType = 7,
        Decomposition_No_Table = 8,
        OverLevel_Essence_Full = 9,
        OptionTransfer_Substandard = 10,
        Attribute_Levelup_Required_ItemLevel = 11,
        InvalidItem = 12,
        Decomposition_EthosItem = 13,
    }

    public InvenItemClient? MainItem { get; set; }

    public virtual bool isLock_Content => Content != E_CONTENT_TYPE.NONE && Limits.IsContentLock(Content, 0, 0);
    public virtual string isLock_Text => Content == E_CONTENT_TYPE.NONE ? "" : Limits.GetLockText(Content);
    public virtual E_PRICE_TYPE CostType => E_PRICE_TYPE.COIN;
    public virtual bool HasEnoughPrice => UserDataStorage.AccountInfo.Value.GetCurrency(CostType) >= CalcMaterialsValue_Cost();
    public virtual bool CanGrow => MainItem is not null;

    /// <summary>A material holds soul stones, which would go with it.</summary>
    public virtual bool HasMaterialSocket => false;

    /// <summary>The content that has to be open for the operation.</summary>
    protected virtual E_CONTENT_TYPE Content => E_CONTENT_TYPE.NONE;

    protected int MainSerial => MainItem?.serial ?? InvenItemClient.Invalid_Serial;

    protected static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;
    protected static ContentLimitInformation Limits => UserDataStorage.ContentLimitInfo.Value;
    protected static CharacterObjectData? Selected => CharacterManager.instance.GetSelectedCharacterObjectData();

    public virtual void UI_Tab_OnButtonClick_Lock(UI_TabNode tab)
    {
        if (Content != E_CONTENT_TYPE.NONE)
            ContentLimitManager.instance.ShowContentGuide(Content, bUsingAlertWindow: false);
    }

    public virtual Result SetMain_Check(InvenItemClient item) => Result.Success;

    public Result SetMain(InvenItemClient item)
    {
        var result = SetMain_Check(item);
        if (result == Result.Success)
            MainItem = item;
        return result;
    }

    public void RemoveMain() => MainItem = null;

    public abstract long CalcMaterialsValue_Cost();

    public virtual void Clear() => RemoveMain();

    /// <summary>It may be chosen now: as the main item while there is none, else as a material.</summary>
    public virtual bool IsVisible_In_Inventory(InvenItemClient? item) => item is not null;

    /// <summary>It is worn, in any preset, or sits in an ethos weapon.</summary>
    public virtual bool IsEquipped(InvenItemClient item) =>
        Selected is { } character && (character.Equipments.IsEquipped(item) || PresetHandler.IsEquipedInPresets(item) || item.IsEquippedMainEthosWeapon);

    protected static int HeldCount(int itemIndex) => Store.GetPlayerInventory().GetStackableItemCount(itemIndex);

    /// <summary>What is held is enough, together with the sealed items that open into it.</summary>
    protected static bool IsObtainable(int itemIndex, int needed) => HeldCount(itemIndex) + UserDataStorage.ExchangeSealItemInfo.Value.GetItemCount((uint)itemIndex) >= needed;

    protected static bool HoldsSoulStones(InvenItemClient? item) => item is { itemData.Type: E_ITEM_TYPE.EQUIP, EquippedSoulStoneCount: > 0 };
}

/// <summary>An operation whose material follows from the tables.</summary>
public abstract class ItemGrowInfo_FixedMaterial : ItemGrowInfo_Base;

/// <summary>An operation on two items.</summary>
public abstract class ItemGrowInfo_SingleMaterial : ItemGrowInfo_Base
{
    public InvenItemClient? MaterialItem { get; set; }

    public override bool CanGrow => base.CanGrow && MaterialItem is not null;
    public override bool HasMaterialSocket => HoldsSoulStones(MaterialItem);

    protected int MaterialSerial => MaterialItem?.serial ?? InvenItemClient.Invalid_Serial;

    public virtual Result SetMaterial(InvenItemClient? material)
    {
        var result = SetMaterial_Check(material);
        if (result == Result.Success)
            (MaterialItem, Store.SortForced) = (material, true);
        return result;
    }

    public virtual Result SetMaterial_Check(InvenItemClient? material) => Result.Success;

    public virtual void RemoveMaterial() => MaterialItem = null;

    public override void Clear()
    {
        base.Clear();
        RemoveMaterial();
    }
}

/// <summary>An operation that takes a list of materials, which the bag marks as selected.</summary>
public abstract class ItemGrowInfo_MultiMaterial(int maxCount) : ItemGrowInfo_Base
{
    private readonly List<InvenItemClient> m_MaterialItems = [];

    public int Material_MaxCount { get; set; } = maxCount;
    public IReadOnlyList<InvenItemClient> MaterialItems => m_MaterialItems;
    public bool IsFull => m_MaterialItems.Count >= Material_MaxCount;

    public override bool CanGrow => base.CanGrow && m_MaterialItems.Count > 0;
    public override bool HasMaterialSocket => m_MaterialItems.Exists(HoldsSoulStones);

    public bool HasMaterial(InvenItemClient item) => m_MaterialItems.Contains(item);

    public Result AddMaterial(InvenItemClient item)
    {
        var result = IsFull ? Result.Material_Full : HasMaterial(item) ? Result.Material_HasAlready : AddMaterial_Check(item);
        if (result == Result.Success)
        {
            m_MaterialItems.Add(item);
            item.selected = true;
        }
        return result;
    }

    public virtual Result AddMaterial_Check(InvenItemClient item) => Result.Success;

    public virtual bool RemoveMaterial(InvenItemClient item)
    {
        if (!m_MaterialItems.Remove(item))
            return false;

        item.selected = false;
        return true;
    }

    public virtual void RemoveMaterialAll()
    {
        m_MaterialItems.ForEach(static item => item.selected = false);
        m_MaterialItems.Clear();
    }

    public override void Clear()
    {
        base.Clear();
        RemoveMaterialAll();
    }

    /// <summary>Filled up with 0, as requests have them.</summary>
    protected int[] MaterialSerials(int length) => [.. Enumerable.Range(0, length).Select(i => m_MaterialItems.ElementAtOrDefault(i)?.serial ?? InvenItemClient.Invalid_Serial)];
}
