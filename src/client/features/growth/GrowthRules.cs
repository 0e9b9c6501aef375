/*
 * Decides whether items may grow, what that costs and what results, without changing an item or a
 * table. Static methods judge the GrowthItem values and rows handed to them; instance methods also
 * look up the four tables given to the constructor. A caller usually tests the main item with a
 * Can method, then each material with FeedsLevel, ComposesWith or FeedsOverLevel, and only then
 * asks for the cost. For levelling, the experience from ValueOf goes into AfterGaining. A missing
 * cost row gives null or 0, not an exception.
 */
using static E_ITEM_SUB_TYPE;
using Step = E_ITEM_GROW_TYPE;

/// <summary>
/// What may grow, on what, at which price and to what. The previews ask it with the loaded tables and the server with its
/// own, so both come to the same. Whether an item is worn or sits in another one, each side knows for itself.
/// </summary>
public readonly struct GrowthRules(ItemLevelDataTable levels, ItemLevelUpCostDataTable materials, ItemLevelUpCostAddDataTable extras, ItemGrowCostDataTable steps)
{
    /// <summary>
    /// The two material limits also size arrays in the requests, so changing them changes the
    /// packets. LowestEnchantGrade bounds both enchanting and succession.
    /// </summary>
    public const int MostMaterials = 20, MostOverLevelMaterials = 2, MaxOverLevel = 5, LowestEnchantGrade = 3;

    /// <summary>
    /// Upgrading and composing stop below TopGrade, while over-levelling starts at ConvertedGrade,
    /// or at TopGrade for ethos weapons.
    /// </summary>
    private const int FullLevel = ItemOptionData.EquipmentMaxLevel, TopGrade = 6, ConvertedGrade = 7;

    /// <summary>
    /// Use this or the constructor: default(GrowthRules) skips it and leaves the tables null, so
    /// every lookup would throw.
    /// </summary>
    public static GrowthRules Loaded => new(ItemLevelDataTable.instance, ItemLevelUpCostDataTable.instance, ItemLevelUpCostAddDataTable.instance, ItemGrowCostDataTable.instance);

    /// <summary>
    /// Pet equipment and soul stones give false here, although MaterialTypeOf has types for them.
    /// </summary>
    public static bool HasLevels(GrowthItem item) => (item.Type, item.SubType) is (E_ITEM_TYPE.EQUIP, _) or (E_ITEM_TYPE.COSTUME, not COSTUME_FACE);

    /// <summary>
    /// The first line bars expiring, locked and socketed materials and the item itself; the switch
    /// then matches kinds. Pet pieces match through their shared essence, so pet shoes may feed a
    /// pet top, both being ESSENCE_ARMOR. The check for PET_ESSENCE matters because other essences
    /// use the same sub types: an ordinary ESSENCE_WEAPON does not feed a pet weapon. Sub types
    /// without an arm accept whatever passed the first line.
    /// </summary>
    public static bool FeedsLevel(GrowthItem main, GrowthItem material) =>
        material is { Expires: false, IsLocked: false, IsOverLevelEssence: false, HasSoulStones: false } && material.Serial != main.Serial && main.SubType switch
        {
            EQUIP_WEAPON => material.SubType is EQUIP_WEAPON or ESSENCE_WEAPON,
            EQUIP_SUBWEAPON => material.SubType is EQUIP_SUBWEAPON or ESSENCE_SUBWEAPON,
            EQUIP_ETHOS_WEAPON => material.SubType is EQUIP_ETHOS_WEAPON or ESSENCE_ETHOS_WEAPON,
            EQUIP_WING => material.SubType is EQUIP_WING or ESSENCE_WING,
            var piece when PetEssenceOf(piece) is not NONE and var essence => material.Type == E_ITEM_TYPE.PET_ESSENCE ? material.SubType == essence : PetEssenceOf(material.SubType) == essence,
            _ => true,
        };

    /// <summary>The essence that levels such a piece of pet equipment; NONE for anything else.</summary>
    public static E_ITEM_SUB_TYPE PetEssenceOf(E_ITEM_SUB_TYPE piece) => piece switch
    {
        EQUIP_PET_WEAPON => ESSENCE_WEAPON,
        EQUIP_PET_ACC_NECK => ESSENCE_ACCESSORY,
        EQUIP_PET_TOP or EQUIP_PET_SHOES or EQUIP_PET_HEAD => ESSENCE_ARMOR,
        _ => NONE,
    };

    /// <summary>
    /// Special sub types stand before the general arm of their type: an ESSENCE_WING becomes
    /// WingEssence, any unlisted essence plain Essence. None makes ValueOf return zeros.
    /// </summary>
    public static MaterialType MaterialTypeOf(GrowthItem item) => (item.Type, item.SubType) switch
    {
        (E_ITEM_TYPE.EQUIP, EQUIP_WING) => MaterialType.Wing,
        (E_ITEM_TYPE.EQUIP, EQUIP_SUBWEAPON) => MaterialType.SubWeapon,
        (E_ITEM_TYPE.EQUIP, EQUIP_ETHOS_WEAPON) => MaterialType.EthosWeapon,
        (E_ITEM_TYPE.EQUIP, _) => MaterialType.Equip,
        (E_ITEM_TYPE.ESSENCE, ESSENCE_WING) => MaterialType.WingEssence,
        (E_ITEM_TYPE.ESSENCE, ESSENCE_SUBWEAPON) => MaterialType.SubWeaponEssence,
        (E_ITEM_TYPE.ESSENCE, ESSENCE_ETHOS_WEAPON) => MaterialType.EthosWeaponEssence,
        (E_ITEM_TYPE.ESSENCE, _) => MaterialType.Essence,
        (E_ITEM_TYPE.SOULSTONE, _) => MaterialType.SoulStone,
        (E_ITEM_TYPE.COSTUME, not COSTUME_FACE) => MaterialType.Costume,
        (E_ITEM_TYPE.COSTUME_ESSENCE, _) => MaterialType.CostumeEssence,
        (E_ITEM_TYPE.PET_EQUIP, _) => MaterialType.PetEquip,
        (E_ITEM_TYPE.PET_ESSENCE, _) => MaterialType.PetEquipEssence,
        _ => MaterialType.None,
    };

    /// <summary>What one material costs and gives; nothing for one that the tables do not know.</summary>
    public (long Coin, long Exp) ValueOf(GrowthItem main, GrowthItem material)
    {
        if (MaterialTypeOf(material) is var type && type == MaterialType.None)
            return default;

        // The base value depends on both grades, the extra on the material's grade and level only.
        // A base of 100 coins with an extra of 20 gives 120, or 100 if the extra row is missing.
        // The casts make the sums long.
        var (row, extra) = (materials.Get(type, main.Grade, material.Grade), extras.Get((int)type, material.Grade, material.Level));
        return ((long)(row?.Coin ?? 0) + (extra?.AddCoin ?? 0), (long)(row?.Exp ?? 0) + (extra?.AddExp ?? 0));
    }

    /// <summary>What lies beyond the highest level is lost.</summary>
    public (int Level, long Exp) AfterGaining(GrowthItem item, long exp)
    {
        var curve = item.SubType.GetGrowTypeFromSubType();
        // Exp is a running total, so the gain is simply added to it, and MaxLevel caps the level
        // found.
        var level = levels.GetLevelByAccumExp(item.Exp + exp, item.MaxLevel, item.Grade, curve);
        // Needs the level just found and the same curve, so that total and level agree.
        return (level, levels.GetAccumExp(item.Exp + exp, level, item.Grade, curve));
    }

    /// <summary>
    /// The row of a level holds the total that completes it, so reaching level 10 reads row 9. The
    /// result is a total; subtract item.Exp for what is still missing. Without a row it is 0.
    /// </summary>
    public long ExpToReach(GrowthItem item, int level) => levels.Get(level - 1, item.Grade, item.SubType.GetGrowTypeFromSubType())?.ExpAccum ?? 0;

    /// <summary>The event that lowers the price of an operation, if there is one.</summary>
    public static E_EVENT_TYPE DiscountOf(ItemGrowTypes growType, GrowthItem main) => growType switch
    {
        ItemGrowTypes.ItemCompose or ItemGrowTypes.itemPolishing => E_EVENT_TYPE.ITEM_COMPOSE_COST,
        ItemGrowTypes.ItemLevelup when ItemDataTable.GetSortType(main.Type, main.SubType) == ItemPartTypes.COSTUME => E_EVENT_TYPE.COSTUME_LEVELUP_COST,
        _ => E_EVENT_TYPE.NONE,
    };

    /// <summary>
    /// Grade 5 is the last that passes. A caller can pass another fullLevel to test against a
    /// different level. Locks are not looked at, unlike in CanCompose.
    /// </summary>
    public static bool CanUpgrade(GrowthItem item, int fullLevel = FullLevel) =>
        item is { Expires: false, NextGradeIndex: > 0, Grade: < TopGrade, Type: not E_ITEM_TYPE.COSTUME, SubType: not EQUIP_WING } && item.Level >= fullLevel;

    /// <summary>
    /// Null both for a sub type without an upgrade step and for a grade without a row.
    /// </summary>
    public ItemGrowCostData? UpgradeCost(GrowthItem item) => UpgradeStep(item.SubType) is var step && step != Step.NONE ? steps.Get(step, item.Grade) : null;

    /// <summary>
    /// Holds for either of the two items, but ComposesWith applies it to the material only, so the
    /// main item needs its own call.
    /// </summary>
    public static bool CanCompose(GrowthItem item) => item is
    {
        Grade: < TopGrade, Level: >= FullLevel, IsLocked: false, Expires: false, Type: not E_ITEM_TYPE.COSTUME, SubType: not (EQUIP_WING or EQUIP_ETHOS_WEAPON),
        ComposeReward: not 0, HasSoulStones: false,
    };

    /// <summary>
    /// Only a main weapon or subweapon insists on its own sub type. A ring may therefore take a
    /// helmet of its grade, while a weapon may not.
    /// </summary>
    public static bool ComposesWith(GrowthItem main, GrowthItem material) => CanCompose(material) && material.Serial != main.Serial && material.Grade == main.Grade
        && (main.SubType is not (EQUIP_WEAPON or EQUIP_SUBWEAPON) || material.SubType == main.SubType);

    public int ComposeCost(GrowthItem main) => steps.Get(Step.COMPOSE, main.Grade)?.Coin ?? 0;

    /// <summary>The group that the attribute of the composed item is drawn from; null for what has no attributes.</summary>
    public static int? AttributeRateGroup(GrowthItem main, GrowthItem material) => (main.AttributeIndex != 0, material.AttributeIndex != 0) switch
    {
        _ when main.SubType != EQUIP_WEAPON && !main.SubType.IsAccessory() => null,
        (true, true) => main.AttributeRateGroups.Both,
        (false, false) => main.AttributeRateGroups.Neither,
        _ => main.AttributeRateGroups.Either,
    };

    /// <summary>
    /// At full level and below over-level 5, an ethos weapon passes from grade 6 and other items
    /// from grade 7.
    /// </summary>
    public static bool CanOverLevel(GrowthItem item) =>
        TakesPartInOverLevel(item) && item.Grade >= (item.IsEthosWeapon ? TopGrade : ConvertedGrade) && item is { Level: >= FullLevel, OverLevel: < MaxOverLevel };

    /// <summary>An essence, or a copy of the item.</summary>
    public static bool FeedsOverLevel(GrowthItem main, GrowthItem material) => TakesPartInOverLevel(material) && !material.IsLocked && (material.IsOverLevelEssence
        ? main.SubType switch
        {
            EQUIP_ETHOS_WEAPON => false,
            EQUIP_WEAPON => material.SubType == ESSENCE_OVERLV_WEAPON,
            EQUIP_SUBWEAPON => material.SubType == ESSENCE_OVERLV_SUBWEAPON,
            _ => true,
        }
        : (material.Grade >= ConvertedGrade || material.IsEthosWeapon) && material.Serial != main.Serial && material.Index == main.Index && !material.HasSoulStones);

    /// <summary>
    /// The count is of essences alone, not of all materials. With a limit of 1, two fail; with 0,
    /// any number passes.
    /// </summary>
    public static bool AllowsEssences(GrowthItem main, int count) => main.EssenceLimit == 0 || count <= main.EssenceLimit;

    /// <summary>The level under which the cost of the next over-level is listed.</summary>
    public static int OverLevelKey(int overLevel) => overLevel < MaxOverLevel ? FullLevel : overLevel + 45;

    /// <summary>
    /// Over-levels 0 to 4 share the key FullLevel; from 5 on the key moves, 5 giving 50.
    /// </summary>
    public ItemGrowCostData? OverLevelCost(GrowthItem item) => steps.Get(item.SubType.GetOverTypeFromSubType(), item.Grade, OverLevelKey(item.OverLevel));

    /// <summary>No more than a request can name.</summary>
    public int OverLevelMaterialCount(GrowthItem item) => Math.Min(OverLevelCost(item)?.ItemCount ?? 0, MostOverLevelMaterials);

    /// <summary>
    /// Sets no upper level; MagicEnchantDataTable.GetData returns null where no further level is
    /// listed.
    /// </summary>
    public static bool CanEnchant(GrowthItem item) => item is { Grade: >= LowestEnchantGrade, Expires: false };

    public static bool TakesPartInSuccession(GrowthItem item) =>
        item is { Grade: >= LowestEnchantGrade, IsLocked: false, Expires: false, SubType: not (EQUIP_ETHOS_WEAPON or SOUL_EQUIP_TOP or SOUL_EQUIP_WEAPON) };

    /// <summary>
    /// Only the heir is tested for taking part, so the giver needs its own call to
    /// TakesPartInSuccession.
    /// </summary>
    public static bool CanSucceed(GrowthItem giver, GrowthItem heir) =>
        TakesPartInSuccession(heir) && heir.Serial != giver.Serial && heir.Grade == giver.Grade && heir.SubType == giver.SubType;

    /// <summary>
    /// A missing given option fails at the type comparison, before its level is read. The given
    /// level must be higher than the heir's own and within the heir's limit: 3 over 2 passes with a
    /// limit of 3, 3 over 3 does not.
    /// </summary>
    public static bool CanInheritAttribute(AttributeOptionData? given, AttributeOptionData? own, GrowthItem heir, ItemAttributeOptionLevelDataTable limits) =>
        own is not null && own.OptionType == given?.OptionType && own.AttributeLevel < given.AttributeLevel
        && limits.GetMaxAttributeLevel(heir.Level, (ItemGrades)heir.Grade, own.AttributeOptionGroupID) >= given.AttributeLevel;

    /// <summary>Whether options can be transferred to it once its level is full.</summary>
    public static bool TakesOptions(GrowthItem item) => item is { Type: E_ITEM_TYPE.COSTUME, SubType: not COSTUME_FACE, Grade: >= TopGrade };

    /// <summary>
    /// Measured against the item's own MaxLevel, not FullLevel.
    /// </summary>
    public static bool CanTransferOptions(GrowthItem item) => TakesOptions(item) && item.Level >= item.MaxLevel;

    /// <summary>
    /// Judges one item; whether the two are different items is not compared here.
    /// </summary>
    public static bool TakesPartInTransfer(GrowthItem item) => CanTransferOptions(item) && item is { IsLocked: false, Expires: false };

    /// <summary>
    /// The row must be the one for this item, as only its level condition is read.
    /// </summary>
    public static bool CanDecompose(GrowthItem item, ItemDecompositionData row) =>
        item.Level >= row.LevelCondition && item is { IsLocked: false, Expires: false, HasSoulStones: false };

    /// <summary>
    /// The pet types are excluded as a range, so this relies on their numeric order: a type
    /// inserted between the two bounds would be excluded too.
    /// </summary>
    private static bool TakesPartInOverLevel(GrowthItem item) =>
        item is { Expires: false, Type: not (E_ITEM_TYPE.COSTUME or (>= E_ITEM_TYPE.PET_MATERIAL and <= E_ITEM_TYPE.PET_ESSENCE)) };

    /// <summary>
    /// Sub types that share a step share its cost rows, as the five armour pieces do. Wings have
    /// none and end at NONE, in line with CanUpgrade.
    /// </summary>
    private static Step UpgradeStep(E_ITEM_SUB_TYPE subType) => subType switch
    {
        EQUIP_WEAPON => Step.NEXT_WEAPON,
        EQUIP_TOP or EQUIP_BOTTOMS or EQUIP_GLOVES or EQUIP_SHOES or EQUIP_HEAD => Step.NEXT_ARMOR,
        EQUIP_ACC_NECK or EQUIP_ACC_RING => Step.NEXT_ACC,
        EQUIP_SUBWEAPON => Step.NEXT_SUBWEAPON,
        EQUIP_ETHOS_WEAPON => Step.NEXT_ETHOS_WEAPON,
        EQUIP_ACC_EARRING => Step.NEXT_ACC_EARRING,
        EQUIP_ACC_BRACELET => Step.NEXT_ACC_BRACELET,
        EQUIP_PET_WEAPON => Step.NEXT_PET_WEAPON,
        EQUIP_PET_TOP or EQUIP_PET_SHOES or EQUIP_PET_HEAD => Step.NEXT_PET_ARMOR,
        EQUIP_PET_ACC_NECK => Step.NEXT_PET_ACC,
        _ => Step.NONE,
    };
}
