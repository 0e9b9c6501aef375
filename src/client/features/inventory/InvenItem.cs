/// <summary>
/// One held item. After the fields that all have, the kind of item decides which others travel; what does not travel
/// is zero, and the arrays always have their full length.
/// </summary>
public struct InvenItem : ISerializer<InvenItem>
{
    /// <summary>The options that an item's levels can open.</summary>
    public const int LevelOptionCount = 4;

    /// <summary>
    /// These lengths are used both to serialize the arrays and to create missing ones, so a change
    /// alters the packet format as well.
    /// </summary>
    private const int OptionCount = 6;
    private const int SocketCount = 5;
    private const int PolishOptionCount = 3;

    /// <summary>
    /// Goes first, because it decides which fields follow.
    /// </summary>
    public E_ITEM_TYPE itemType;
    public int itemSerial;
    public long ownerCharNo;
    public uint dwItemIndex;
    public ushort wStackCnt;
    public int nLv;
    public long i64Exp;
    public byte byOverLv;
    public uint[] pOptionIndex;
    public byte[] bonusOptions;
    public int nEpochTimeExpire;
    public bool isLock;
    public int passiveSkillLevel;
    public byte magicEnchantLv;
    public int[] soulStoneSocketArr;
    public long polishExp;
    public int polishLv;
    public uint[] polishOptionIndex;
    public uint[] lvOptionIndex;
    public uint attributeOptionIndex;
    public long attributeExp;

    /// <summary>
    /// One method handles the format, and its order of calls is the order of the data. An empty
    /// slot consists of the type alone: NONE resets the whole struct, then the arrays are created
    /// at full length.
    /// </summary>
    public void Serialize(Serializer se)
    {
        PackHelper.Serialize(se, ref itemType);
        if (itemType == E_ITEM_TYPE.NONE)
            this = default;
        else
            SerializeItem(se);

        // Kinds that skip an array leave it null; filling it here lets readers index it without a
        // check.
        pOptionIndex ??= new uint[OptionCount];
        bonusOptions ??= new byte[OptionCount];
        soulStoneSocketArr ??= new int[SocketCount];
        polishOptionIndex ??= new uint[PolishOptionCount];
        lvOptionIndex ??= new uint[LevelOptionCount];
    }

    /// <summary>
    /// These six fields belong to every kind except NONE and come before the switch.
    /// </summary>
    private void SerializeItem(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref ownerCharNo);
        se.Serialize(ref dwItemIndex);
        se.Serialize(ref wStackCnt);
        se.Serialize(ref nEpochTimeExpire);
        se.Serialize(ref isLock);

        switch (itemType)
        {
            // Equipment has the same block as a pet, followed by its polishing data.
            case E_ITEM_TYPE.EQUIP:
            case E_ITEM_TYPE.PET_EQUIP:
                SerializePet(se);
                SerializePolishing(se);
                break;
            case E_ITEM_TYPE.PET:
                SerializePet(se);
                break;
            case E_ITEM_TYPE.COSTUME:
            case E_ITEM_TYPE.COSTUME_ESSENCE:
            case E_ITEM_TYPE.RUNE:
            case E_ITEM_TYPE.SOULSTONE:
            case E_ITEM_TYPE.PET_SOULSTONE:
                SerializeLevel(se);
                SerializeOptions(se);
                se.Serialize(ref passiveSkillLevel);
                break;
            case E_ITEM_TYPE.MOONSTONE:
                // The enchant level stands between level and options here, unlike in the other
                // kinds; the order must stay as it is.
                SerializeLevel(se);
                se.Serialize(ref magicEnchantLv);
                SerializeOptions(se);
                break;
            case E_ITEM_TYPE.SOUL_ITEM_EQUIP:
                // No level travels for this kind, so it is set to 1 rather than left at zero.
                nLv = 1;
                SerializeOptions(se);
                se.Serialize(ref passiveSkillLevel);
                se.Serialize(ref magicEnchantLv);
                break;
            // Any other kind carries the common fields alone and counts as level 1.
            default:
                nLv = 1;
                break;
        }
    }

    /// <summary>
    /// Shared by pets and both kinds of equipment, so a field added here changes the data of all
    /// three.
    /// </summary>
    private void SerializePet(Serializer se)
    {
        SerializeLevel(se);
        se.Serialize(ref byOverLv);
        SerializeOptions(se);
        se.Serialize(ref passiveSkillLevel);
        se.Serialize(ref magicEnchantLv);
        se.Serialize(ref soulStoneSocketArr, SocketCount);
    }

    /// <summary>
    /// Only the equipment kinds get here, after SerializePet; for others the two option arrays are
    /// created empty by Serialize.
    /// </summary>
    private void SerializePolishing(Serializer se)
    {
        se.Serialize(ref polishExp);
        se.Serialize(ref polishLv);
        se.Serialize(ref polishOptionIndex, PolishOptionCount);
        se.Serialize(ref lvOptionIndex, LevelOptionCount);
        se.Serialize(ref attributeOptionIndex);
        se.Serialize(ref attributeExp);
    }

    private void SerializeLevel(Serializer se)
    {
        se.Serialize(ref nLv);
        se.Serialize(ref i64Exp);
    }

    /// <summary>
    /// The two arrays have the same length.
    /// </summary>
    private void SerializeOptions(Serializer se)
    {
        se.Serialize(ref pOptionIndex, OptionCount);
        se.Serialize(ref bonusOptions, OptionCount);
    }
}
