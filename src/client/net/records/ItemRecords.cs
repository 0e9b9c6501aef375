public struct UseItem : ISerializer<UseItem>
{
    public int itemSerial;
    public int useCount;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref useCount);
    }
}

public struct UseItemResult : ISerializer<UseItemResult>
{
    public int itemSerial;
    public int remainCount;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref remainCount);
    }
}

public struct SoulSphereSlotEnchantMaterialItem : ISerializer<SoulSphereSlotEnchantMaterialItem>
{
    public int itemSerial;
    public int amount;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref amount);
    }
}

/// <summary>How far each slot of soul spheres is enchanted, in slot order.</summary>
public struct SoulSphereEquip : ISerializer<SoulSphereEquip>
{
    public int[] slotEnchantIndexArr;

    public void Serialize(Serializer se) => se.SerializeVector(ref slotEnchantIndexArr);
}

public struct WingCollectioninfo : ISerializer<WingCollectioninfo>
{
    public int wingitemIndex;
    public int wingItemLevel;
    public int currentWingCollectionIndex;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref wingitemIndex);
        se.Serialize(ref wingItemLevel);
        se.Serialize(ref currentWingCollectionIndex);
    }
}

public struct AttributeCollectionInfo : ISerializer<AttributeCollectionInfo>
{
    public E_ATTRIBUTE_OPTION_TYPE optionType;
    public E_ITEM_SUB_TYPE itemSubType;
    public int currentActiveCollectionIndex;

    public void Serialize(Serializer se)
    {
        PackHelper.Serialize(se, ref optionType);
        PackHelper.Serialize(se, ref itemSubType);
        se.Serialize(ref currentActiveCollectionIndex);
    }
}

/// <summary>A package that gives something every day for a while.</summary>
public struct WeeksPackageInfo : ISerializer<WeeksPackageInfo>
{
    public uint productIndex;
    public int lastRecvDay;
    public int purchaseEpochTime;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref productIndex);
        se.Serialize(ref lastRecvDay);
        se.Serialize(ref purchaseEpochTime);
    }
}

public struct Price : ISerializer<Price>
{
    public E_PRICE_TYPE priceType;
    public int price;

    public void Serialize(Serializer se)
    {
        PackHelper.Serialize(se, ref priceType);
        se.Serialize(ref price);
    }
}

/// <summary>A voice message; its sound is fetched by number.</summary>
public struct VoiceInfo : ISerializer<VoiceInfo>
{
    public long voiceNo;
    public uint voiceMs;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref voiceNo);
        se.Serialize(ref voiceMs);
    }
}
