public partial struct UseItem : ISerializer<UseItem>
{
    public int itemSerial;
    public int useCount;
}

public partial struct UseItemResult : ISerializer<UseItemResult>
{
    public int itemSerial;
    public int remainCount;
}

public partial struct SoulSphereSlotEnchantMaterialItem : ISerializer<SoulSphereSlotEnchantMaterialItem>
{
    public int itemSerial;
    public int amount;
}

/// <summary>How far each slot of soul spheres is enchanted, in slot order.</summary>
public partial struct SoulSphereEquip : ISerializer<SoulSphereEquip>
{
    public int[] slotEnchantIndexArr;
}

public partial struct WingCollectioninfo : ISerializer<WingCollectioninfo>
{
    public int wingitemIndex;
    public int wingItemLevel;
    public int currentWingCollectionIndex;
}

public partial struct AttributeCollectionInfo : ISerializer<AttributeCollectionInfo>
{
    public E_ATTRIBUTE_OPTION_TYPE optionType;
    public E_ITEM_SUB_TYPE itemSubType;
    public int currentActiveCollectionIndex;
}

/// <summary>A package that gives something every day for a while.</summary>
public partial struct WeeksPackageInfo : ISerializer<WeeksPackageInfo>
{
    public uint productIndex;
    public int lastRecvDay;
    public int purchaseEpochTime;
}

public partial struct Price : ISerializer<Price>
{
    public E_PRICE_TYPE priceType;
    public int price;
}

/// <summary>A voice message; its sound is fetched by number.</summary>
public partial struct VoiceInfo : ISerializer<VoiceInfo>
{
    public long voiceNo;
    public uint voiceMs;
}
