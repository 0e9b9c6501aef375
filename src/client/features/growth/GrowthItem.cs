/// <summary>What the rules of growth ask about an item. The client makes it from its own item, the server from a record and its row.</summary>
public readonly record struct GrowthItem
{
    private readonly uint[]? polishOptions;

    public GrowthItem(InvenItem record, ItemRawData row)
    {
        (Serial, Index, Type, SubType, Grade) = (record.itemSerial, row.Index, row.Type, row.SubType, row.grade);
        (Level, Exp, OverLevel, EnchantLevel, AttributeIndex) = (record.nLv, record.i64Exp, record.byOverLv, record.magicEnchantLv, record.attributeOptionIndex);
        (AttributeExp, PolishLevel, PolishExp, polishOptions) = (record.attributeExp, record.polishLv, record.polishExp, record.polishOptionIndex);
        (IsLocked, Expires) = (record.isLock, record.nEpochTimeExpire > 0);
        (Rarity, IsTemporary) = (row.Rarity, Expires || row.eExpireItemType != E_ITEM_EXPIRE_TIME_TYPE.NONE);
        (HasSoulStones, HasRandomOption) = (record.soulStoneSocketArr.AsSpan().ContainsAnyExcept(0), record.pOptionIndex.AsSpan().ContainsAnyExcept(0u));
        (NextGradeIndex, ComposeReward, EssenceLimit) = (row.nextGradeItemIndex, row.nextRewardRandomIndex, row.EssenceOverLvCntLimit);
        AttributeRateGroups = (row.ComposeBothAttributeRateGroupID, row.ComposeEitherAttributeRateGroupID, row.ComposeNeitherAttributeRateGroupID);
    }

    private GrowthItem(InvenItemClient item)
    {
        var row = item.itemData;
        (Serial, Index, Type, SubType, Grade) = (item.serial, row.Index, row.Type, row.SubType, row.grade);
        (Level, Exp, OverLevel, EnchantLevel, AttributeIndex) = (item.level, item.exp, item.over_level, item.enchant_level, item.AttributeOptionIndex);
        (AttributeExp, PolishLevel, PolishExp, polishOptions) = (item.AttributeExp, item.Polishing.Level, item.Polishing.Exp, item.Polishing.OptionIndices);
        (IsLocked, Expires) = (item.isLock, item.nEpochTimeExpire > 0);
        (Rarity, IsTemporary) = (row.Rarity, Expires || row.eExpireItemType != E_ITEM_EXPIRE_TIME_TYPE.NONE);
        (HasSoulStones, HasRandomOption) = (item.EquippedSoulStoneCount > 0, item.HasRandomOption);
        (NextGradeIndex, ComposeReward, EssenceLimit) = (row.nextGradeItemIndex, row.nextRewardRandomIndex, row.EssenceOverLvCntLimit);
        AttributeRateGroups = (row.ComposeBothAttributeRateGroupID, row.ComposeEitherAttributeRateGroupID, row.ComposeNeitherAttributeRateGroupID);
    }

    public int Serial { get; }
    public int Index { get; }
    public E_ITEM_TYPE Type { get; }
    public E_ITEM_SUB_TYPE SubType { get; }
    public int Grade { get; }
    public short Rarity { get; }
    public int Level { get; }
    public long Exp { get; }
    public int OverLevel { get; }
    public int EnchantLevel { get; }
    public uint AttributeIndex { get; }
    public long AttributeExp { get; }
    public int PolishLevel { get; }
    public long PolishExp { get; }
    public bool IsLocked { get; }
    public bool Expires { get; }

    /// <summary>Also true before its time has begun to run.</summary>
    public bool IsTemporary { get; }
    public bool HasSoulStones { get; }
    public bool HasRandomOption { get; }
    public int NextGradeIndex { get; }
    public int ComposeReward { get; }

    /// <summary>How many of the materials of an over-level may be essences; 0 for all.</summary>
    public int EssenceLimit { get; }

    /// <summary>The chances of a composed item's attribute, by how many of the two items had one.</summary>
    public (int Both, int Either, int Neither) AttributeRateGroups { get; }

    /// <summary>0 for a pet, whose table says it.</summary>
    public int MaxLevel => ItemDataTable.CalcMaxLevel(Type, SubType, OverLevel);
    public bool IsEthosWeapon => SubType == E_ITEM_SUB_TYPE.EQUIP_ETHOS_WEAPON;
    public bool IsOverLevelEssence => Type == E_ITEM_TYPE.ESSENCE_OVERLV;

    public static implicit operator GrowthItem(InvenItemClient item) => new(item);

    /// <summary>0 for a closed socket.</summary>
    public uint PolishOption(int socket) => polishOptions?.ElementAtOrDefault(socket) ?? 0;
}
