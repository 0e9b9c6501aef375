// The stats of an item, one value for each option. The lists are joined and not summed, so a stat may appear several times.
public sealed partial class StatusDataTable
{
    /// <summary>Adds all that an item gives, with what is in its sockets.</summary>
    public static void AddStats(StatusCollection status, InvenItemClient? item)
    {
        // An empty equipment slot can be passed as it is and adds nothing.
        if (item is null)
            return;
        if (item.itemData.Type == E_ITEM_TYPE.RUNE)
        {
            // A rune's options are looked up in the rune table, by grade, level and bonus count,
            // so it leaves before the item option, polishing and socket steps.
            RuneDataTable.instance.AddStats(status, item.grade, item.level, item.options, item.bonus_options);
            return;
        }

        // AsWorn supplies the wearer's level and sphere ratio where the kind of item depends on
        // them.
        StatusRules.instance.AddOptions(status, AsWorn(item));
        ItemPolishDataTable.instance.AddStats(status, item.Polishing.Level, item.Polishing.OptionIndices);
        AddAttribute(status, item);
        for (var socket = 0; socket < item.soul_stones.Length; socket++)
        {
            // Empty sockets and anything other than a soul stone fail the pattern and are passed
            // over. A stone gives only its options here.
            if (item.GetSoulStone(socket) is { itemData.Type: E_ITEM_TYPE.SOULSTONE } stone)
                StatusRules.instance.AddOptions(status, AsWorn(stone));
        }
        // What follows concerns weapons socketed in an ethos weapon, so other items end here.
        if (item.itemData.SubType != E_ITEM_SUB_TYPE.EQUIP_ETHOS_WEAPON)
            return;

        for (var socket = 0; socket < item.GetEthosEquipSlotCount(); socket++)
        {
            // The flag marks the weapon as socketed, so that it isn't counted like one worn
            // directly. Its attribute isn't added here but in the loop below, which goes through
            // its own list.
            if (item.GetEthosEquipedWeaponItem(socket) is { } weapon)
                StatusRules.instance.AddOptions(status, AsWorn(weapon) with { IsInEthosWeapon = true });
        }
        foreach (var weapon in item.EthosAttributeWeapons)
            AddAttribute(status, weapon);

        static void AddAttribute(StatusCollection status, InvenItemClient item)
        {
            // An index of 0 means that the item has no attribute. ActiveOption may also return
            // null, and then nothing is added.
            if (item.AttributeOptionIndex != 0)
                AttributeRules.Loaded.ActiveOption(item)?.AddStats(status);
        }
    }

    /// <summary>
    /// Unlike AddStats, which sums into a collection, this returns separate entries, with enchant
    /// included for anything but a rune.
    /// </summary>
    public List<StatusObjectData> GetStats(InvenItemClient? item) =>
        item is null ? [] : item.itemData.Type == E_ITEM_TYPE.RUNE ? GetStatus_Rune(item) : GetStatus(item, withEnchant: true);

    /// <summary>
    /// Socketed ethos weapons have no line of their own for options: the fixed, random and
    /// level-opened lists already merge them in. Soul stones come last through a call to this same
    /// method, without enchant.
    /// </summary>
    public List<StatusObjectData> GetStatus(InvenItemClient item, bool withEnchant) =>
    [
        .. GetStatus_Fixed(item, withEnchant, isEthosEquip: false),
        .. GetStatus_Random(item, isEthosEquip: false),
        .. GetStatus_Polishing(item),
        .. GetStatus_LevelOpenRandom(item, isEthosEquip: false),
        .. GetStatus_Attribute(item),
        .. item.EthosAttributeWeapons.SelectMany(GetStatus_Attribute),
        .. Enumerable.Range(0, item.soul_stones.Length).Select(item.GetSoulStone)
            .Where(stone => stone?.itemData.Type == E_ITEM_TYPE.SOULSTONE).SelectMany(stone => GetStatus(stone!, withEnchant: false)),
    ];

    /// <summary>
    /// The item's own entries come first and the socketed weapons' amounts are added into them, so
    /// a shared stat doesn't get a second entry.
    /// </summary>
    public List<StatusObjectData> GetStatus_Fixed(InvenItemClient item, bool withEnchant, bool isEthosEquip) =>
        CombineStatus(GetStatus(item, FixedOptions(item.itemData), withEnchant, isEthosEquip: isEthosEquip), GetEthosStatus(item));

    public List<StatusObjectData> GetStatus_Random(InvenItemClient item, bool isEthosEquip) =>
        CombineStatus(GetStatus_RandomByBase(item, isEthosEquip), GetStatus_EthosRandom(item));

    /// <summary>
    /// Only the item's own rolled options. The socketed weapons are read through this method and
    /// not through GetStatus_Random, which would go on to look into their sockets in turn.
    /// </summary>
    public List<StatusObjectData> GetStatus_RandomByBase(InvenItemClient item, bool isEthosEquip) =>
        GetStatus(item, item.options, withEnchant: false, isRandomOption: true, isEthosEquip: isEthosEquip);

    public List<StatusObjectData> GetStatus_LevelOpenRandom(InvenItemClient item, bool isEthosEquip) => CombineStatus(
        GetStatus(item, item.level_OpenOptions, withEnchant: false, isLevelOpenOption: true, isEthosEquip: isEthosEquip), GetStatus_EthosLevelOpenRandom(item));

    /// <summary>
    /// Passes isEthosEquip so that only a share of each weapon's fixed options counts.
    /// </summary>
    public List<StatusObjectData> GetEthosStatus(InvenItemClient item) =>
        OfSocketedWeapons(item, weapon => GetStatus(weapon, FixedOptions(weapon.itemData), withEnchant: true, isEthosEquip: true));

    public List<StatusObjectData> GetStatus_EthosRandom(InvenItemClient item) => OfSocketedWeapons(item, weapon => GetStatus_RandomByBase(weapon, isEthosEquip: true));

    public List<StatusObjectData> GetStatus_EthosLevelOpenRandom(InvenItemClient item) =>
        OfSocketedWeapons(item, weapon => GetStatus(weapon, weapon.level_OpenOptions, withEnchant: false, isLevelOpenOption: true));

    /// <param name="isEthosEquip">The item sits in an ethos weapon, and only a share of it counts.</param>
    public List<StatusObjectData> GetStatus(
        InvenItemClient item, uint[] optionIndices, bool withEnchant, bool isRandomOption = false, bool isLevelOpenOption = false, bool isEthosEquip = false)
    {
        var worn = AsWorn(item) with { IsInEthosWeapon = isEthosEquip };
        // Leaving out enchant means working the amounts out at enchant level 0. Equipment of type
        // SOUL_ITEM_EQUIP keeps its level even then.
        if (!withEnchant && item.itemData.Type != E_ITEM_TYPE.SOUL_ITEM_EQUIP)
            worn = worn with { EnchantLevel = 0 };
        // The rolled flag wins if both flags are set; with neither, the options are the item's
        // own.
        var kind = isRandomOption ? ItemOptionKind.Rolled : isLevelOpenOption ? ItemOptionKind.Opened : ItemOptionKind.Own;
        List<StatusObjectData> stats = [];
        for (var position = 0; position < optionIndices.Length; position++)
        {
            // An index without an option is skipped, but position still advances. With three
            // indices of which the middle one is unknown, the last is still passed on as position
            // 2, so it isn't taken for another slot of the item.
            if (ItemOptionDataTable.instance.GetItemFromPool((int)optionIndices[position]) is not { } option)
                continue;

            stats.Add(OptionOf(worn, kind, position, option));
        }
        return stats;
    }

    /// <summary>
    /// An option naming an undefined stat is broken table data and throws, whereas GetStatus merely
    /// skips an unknown option index.
    /// </summary>
    public static StatusObjectData OptionOf(in WornItem item, ItemOptionKind kind, int position, ItemOptionData option) =>
        instance.GetItemFromPool(option.StatusIndex) is { } stat
            ? new(stat, StatusRules.instance.AmountOf(item, kind, position, option, stat), option.Grade)
            : throw new InvalidDataException($"TBL_STATUS has no stat {option.StatusIndex}.");

    public List<StatusObjectData> GetStatus_Polishing(InvenItemClient item)
    {
        var (table, polishing) = (ItemPolishDataTable.instance, item.Polishing);
        // Index pairs each option with its socket number, which both the opened test and the
        // amount need. The filter runs before the dictionary lookup, so unopened sockets are never
        // looked up, while an opened one with an unknown option throws.
        return
        [
            .. from socket in polishing.OptionIndices.Index()
               where polishing.IsOpened(socket.Index)
               select StatusObjectData.Create(
                   table.OptionDataDictionary[(int)socket.Item].RefStatusIndex,
                   table.GetOptionIncreasedRoughValue(socket.Index, (int)socket.Item, polishing.Level, includeLevel: false)),
        ];
    }

    /// <summary>
    /// Yields one entry or none. The grade must reach the configured minimum, which is 0 when the
    /// setting is absent.
    /// </summary>
    public List<StatusObjectData> GetStatus_Attribute(InvenItemClient item) =>
        item.AttributeOptionData is { } option && item.grade >= CommonConfigDataTable.instance.FindIntValue("AttributeAvailableItemGrade", 0)
            ? [StatusObjectData.Create(option.StatusIndex, option.StatusValue)]
            : [];

    /// <summary>What these items give together at their lowest values.</summary>
    public List<StatusObjectData> GetStatus_Fixed(IEnumerable<ItemDataBlock.Handle> itemDatas)
    {
        var sum = new StatusCollection();
        foreach (var index in itemDatas.Where(itemData => itemData.IsNotNull).SelectMany(FixedOptions))
        {
            // Null item handles were filtered out above; here option indices without a row are
            // dropped too.
            if (ItemOptionDataTable.instance.GetItemFromPool((int)index) is not { } option)
                continue;

            var stat = StatusObjectData.Create(option.StatusIndex);
            stat.SetLowestValue(option);
            stat.OptionGrade = option.Grade;
            // The first entry of a stat goes in as it is, and later ones are added to it up to the
            // cap. Three items that share a stat thus give one entry.
            if (sum.Contains(stat))
                sum.AddItem(stat);
            else
                sum.Add(stat);
        }
        return sum.List;
    }

    /// <summary>
    /// Options and bonus counts are paired by position, stopping at the shorter array. OfType then
    /// drops the nulls that unknown rune options give.
    /// </summary>
    public List<StatusObjectData> GetStatus_Rune(InvenItemClient? item) => item is null ? [] :
        [.. item.options.Zip(item.bonus_options, (option, bonus) => GetStatus_Rune(item.level, item.grade, (int)option, bonus)).OfType<StatusObjectData>()];

    public StatusObjectData? GetStatus_Rune(int level, int grade, int runeOptionIndex, byte bonusCount)
    {
        if (RuneDataTable.instance.GetDicOptions(runeOptionIndex) is not { } option)
            return null;

        // ValueAt combines grade, level and bonus count into a raw table amount, which Create
        // takes as such.
        var stat = StatusObjectData.Create(option.StatusIndex, option.ValueAt(grade, level, bonusCount));
        stat.OptionGrade = option.Grade;
        return stat;
    }

    /// <summary>Adds each value to every entry of its stat, or else appends it.</summary>
    public List<StatusObjectData> CombineStatus(List<StatusObjectData> statusSource, List<StatusObjectData> AddStatus)
    {
        // Changes statusSource in place and returns it, and appended objects are the added ones
        // themselves, not clones. Below the cap, adding 3 to entries of 10 and 20 of one stat
        // makes them 13 and 23. The search sees entries appended earlier in the loop, so a stat
        // that is new to the source but appears twice in AddStatus ends as one entry.
        foreach (var added in AddStatus)
        {
            var twins = statusSource.FindAll(stat => stat.Index == added.Index);
            twins.ForEach(stat => stat.AddValue(added));
            if (twins.Count == 0)
                statusSource.Add(added);
        }
        return statusSource;
    }

    /// <summary>One stat, summed over the whole item.</summary>
    public StatusObjectData GetStatusObjectData(InvenItemClient item, StatusData.StatusTypes statusType, bool withEnchant)
    {
        // Starts at 0 with the right type, so the check in CalcStatusObjectData passes and the
        // result is ready to use without looking at its return value.
        var sum = StatusObjectData.Create((int)statusType, 0);
        CalcStatusObjectData(item, statusType, ref sum, withEnchant);
        return sum;
    }

    /// <summary>False when the value to add to is not of that stat.</summary>
    public bool CalcStatusObjectData(InvenItemClient item, StatusData.StatusTypes statusType, ref StatusObjectData statusObjectData, bool withEnchant)
    {
        // A null value also fails this comparison and gives false.
        if (statusObjectData?.Index != (int)statusType)
            return false;
        // The stat may occur several times, once for each option that gives it, so all matches are
        // added, on top of what the value already held.
        foreach (var stat in GetStatus(item, withEnchant).Where(stat => stat.Index == (int)statusType))
            statusObjectData.AddValue(stat);
        return true;
    }

    /// <summary>The attribute of the item's first option of attribute damage.</summary>
    public E_ATTRIBUTE_OPTION_TYPE GetAttributeOptionTypeFromItemStatus(InvenItemClient invenItemClient) =>
        GetStatus_Fixed(invenItemClient, withEnchant: true, isEthosEquip: false)
            .Select(stat => UtilCode.GetAttributeTypeByStatusType((StatusData.StatusTypes)stat.Index))
            .FirstOrDefault(type => type != E_ATTRIBUTE_OPTION_TYPE.NONE);

    /// <summary>
    /// Unused columns needn't be removed, as the methods here that read these skip an index without
    /// an option. The order matters, since GetStatus passes the position on.
    /// </summary>
    private static uint[] FixedOptions(ItemDataBlock.Handle item) =>
        [(uint)item.OptionIndex1, (uint)item.OptionIndex2, (uint)item.OptionIndex3, (uint)item.OptionIndex4, (uint)item.OptionIndex5, (uint)item.OptionIndex6];

    /// <summary>As the selected or the visited character wears it.</summary>
    private static WornItem AsWorn(InvenItemClient item)
    {
        // Only soul equipment and wings depend on who wears them, so other items return without a
        // character being looked up.
        var worn = new WornItem(item);
        if (item.itemData.Type != E_ITEM_TYPE.SOUL_ITEM_EQUIP && !item.itemData.SubType.IsWing())
            return worn;

        // An item that the visited character has equipped is valued for that character; otherwise
        // the selected one counts, even during a visit. With no character at all, level and ratio
        // fall to 0.
        var wearer = UIPage_Visit.characterObjectData is { } visited && visited.Equipments.IsEquipped(item) ? visited : CharacterManager.instance.GetSelectedCharacterObjectData();
        return worn with
        {
            WearerLevel = wearer?.Level ?? 0,
            SphereRatio = wearer?.SoulSphereAmplifyInfo.GetSoulSphereEnchantTotalRatio(item.itemData.GetSoulShpereTypeBySubType) ?? 0,
        };
    }

    /// <summary>
    /// Folds the weapons into a new list through CombineStatus, so the result has one entry for
    /// each stat: 3 from one weapon and 4 from another give 7, below the cap. Empty sockets are
    /// dropped by OfType, and an item without socketed weapons gives an empty list.
    /// </summary>
    private List<StatusObjectData> OfSocketedWeapons(InvenItemClient item, Func<InvenItemClient, List<StatusObjectData>> statsOf) =>
        Enumerable.Range(0, item.GetEthosEquipSlotCount()).Select(item.GetEthosEquipedWeaponItem).OfType<InvenItemClient>()
            .Aggregate(new List<StatusObjectData>(), (stats, weapon) => CombineStatus(stats, statsOf(weapon)));
}
