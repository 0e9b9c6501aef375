/// <summary>What a pet is beyond its item.</summary>
[Table("TBL_PET_INFO")]
public sealed class PetInfoData
{
    /// <summary>
    /// The numbers double as positions in SizeLetters, so a new or moved size needs its letter at
    /// the same place there.
    /// </summary>
    public enum PetSizes
    {
        Small = 0,
        Medium = 1,
        Large = 2,
        Unique = 3,
    }

    /// <summary>
    /// The place of a letter is the number of its size: s is 0, m is 1, l is 2 and u is 3.
    /// PetScaleScene reads it in both directions.
    /// </summary>
    private const string SizeLetters = "smlu";

    /// <summary>
    /// Stays null until ItemIndexList is first read. The list is then kept, so a later change to
    /// one of the ItemMaterial columns no longer reaches it.
    /// </summary>
    private List<int>? m_ItemIndexList;

    [CSVFieldInfo("item_index", IsPrimaryKey = true, FKPath = typeof(ItemRawData))] public int ItemIndex { get; set; }
    [CSVFieldInfo("item_tier")] public int ItemTier { get; set; }
    [CSVFieldInfo("item_index_1")] public int ItemMaterial_1 { get; set; }
    [CSVFieldInfo("item_index_2")] public int ItemMaterial_2 { get; set; }
    [CSVFieldInfo("item_index_3")] public int ItemMaterial_3 { get; set; }
    [CSVFieldInfo("item_index_4")] public int ItemMaterial_4 { get; set; }
    [CSVFieldInfo("item_index_5")] public int ItemMaterial_5 { get; set; }
    [CSVFieldInfo("item_index_6")] public int ItemMaterial_6 { get; set; }
    [CSVFieldInfo("item_index_7")] public int ItemMaterial_7 { get; set; }
    [CSVFieldInfo("item_index_8")] public int ItemMaterial_8 { get; set; }
    [CSVFieldInfo("item_index_9")] public int ItemMaterial_9 { get; set; }
    [CSVFieldInfo("item_index_10")] public int ItemMaterial_10 { get; set; }

    /// <summary>Of the pet's type.</summary>
    [CSVFieldInfo("icon_name", IsSprite = true)] public string IconName { get; set; } = "";

    /// <summary>With the grade it names the price of the next grade.</summary>
    [CSVFieldInfo("grow_type")] public int GrowUpType { get; set; }
    [CSVFieldInfo("effect_type_index", FKPath = typeof(PetEffectData))] public int EffectTypeIndex { get; set; }
    [CSVFieldInfo("ref_text_index_2", FKPath = typeof(TextRawData))] public int AttributeRefTextIndex { get; set; }
    [CSVFieldInfo("icon_name_2", IsSprite = true)] public string AttributeIconName { get; set; } = "";

    /// <summary>Tells pets of one set and grade apart.</summary>
    [CSVFieldInfo("attribute_option_type")] public E_ATTRIBUTE_OPTION_TYPE AttributeOptionType { get; set; }

    /// <summary>A word for the size, of which the first letter counts.</summary>
    [CSVFieldInfo("pet_scale_scene")]
    public string PetScaleScene
    {
        // Cuts one letter out as a string: for Large, "smlu" from place 2 on is "lu", of which the
        // first letter is "l". The range check keeps the cut inside the string, and a size outside
        // it gives an empty text.
        get => Size is >= PetSizes.Small and <= PetSizes.Unique ? SizeLetters[(int)Size..][..1] : "";
        // Takes the first letter in either case: "Medium" gives m, found at place 1, and so
        // PetSizes.Medium. An empty text or an unknown letter leaves Size as it was, which is
        // Small on a fresh row.
        set => Size = value.Length > 0 && SizeLetters.IndexOf(char.ToLowerInvariant(value[0])) is >= 0 and var size ? (PetSizes)size : Size;
    }

    /// <summary>The name of the pet's type.</summary>
    [CSVFieldInfo("ref_text_index", FKPath = typeof(TextRawData))] public int ref_text_index { get; set; }
    [CSVFieldInfo("ref_summon_item_index")] public int ref_summon_item_index { get; set; }

    /// <summary>
    /// Has no column of its own: it is written through PetScaleScene, and a row that never sets
    /// that stays Small.
    /// </summary>
    public PetSizes Size { get; private set; }

    /// <summary>What the pet eats; 0 is an empty column.</summary>
    public List<int> ItemIndexList => m_ItemIndexList ??=
    [
        ItemMaterial_1, ItemMaterial_2, ItemMaterial_3, ItemMaterial_4, ItemMaterial_5, ItemMaterial_6, ItemMaterial_7, ItemMaterial_8, ItemMaterial_9, ItemMaterial_10,
    ];
}

/// <summary>One level of the pets of a grade.</summary>
[Table("TBL_PET_LEVEL")]
public sealed class PetLevelData
{
    /// <summary>
    /// Neither the level nor the grade names a row alone; GetLevelData looks for the two together.
    /// </summary>
    [CSVFieldInfo("lv")] public int Level { get; set; }
    [CSVFieldInfo("grade")] public int Grade { get; set; }

    /// <summary>From this level to the next.</summary>
    [CSVFieldInfo("exp_up")] public int ExpUp { get; set; }

    /// <summary>The sum at which a pet leaves this level.</summary>
    [CSVFieldInfo("exp_accum")] public long ExpAccum { get; set; }
}

/// <summary>What one piece of a food gives and costs.</summary>
[Table("TBL_PET_LEVELUP_COST")]
public sealed class PetLevelUpCostData
{
    /// <summary>
    /// The food itself is the key, so what a piece gives does not depend on the pet that eats it.
    /// </summary>
    [CSVFieldInfo("item_index", IsPrimaryKey = true, FKPath = typeof(ItemRawData))] public int ItemIndex { get; set; }
    [CSVFieldInfo("exp")] public int Exp { get; set; }
    [CSVFieldInfo("coin")] public int Coin { get; set; }
}

/// <summary>The effects that a kind of pet plays; 0 for none.</summary>
[Table("TBL_PET_EFFECT")]
public sealed class PetEffectData
{
    /// <summary>
    /// PetInfoData.EffectTypeIndex points here, so several pets can share one row.
    /// </summary>
    [CSVFieldInfo("effect_type_index", IsPrimaryKey = true)] public int EffectTypeIndex { get; set; }
    [CSVFieldInfo("emotion_effect_1")] public int EmotionEffect1 { get; set; }
    [CSVFieldInfo("emotion_effect_2")] public int EmotionEffect2 { get; set; }
    [CSVFieldInfo("emotion_effect_3")] public int EmotionEffect3 { get; set; }
    [CSVFieldInfo("walk_effect")] public int WalkEffect { get; set; }
    [CSVFieldInfo("run_effect")] public int RunEffect { get; set; }
    [CSVFieldInfo("sprint_effect")] public int SprintEffect { get; set; }
    [CSVFieldInfo("recall_effect")] public int RecallEffect { get; set; }
    [CSVFieldInfo("extinction_effect")] public int ExtinctionEffect { get; set; }
    [CSVFieldInfo("emotion_sound_1")] public string EmotionSound1 { get; set; } = "";
    [CSVFieldInfo("emotion_sound_2")] public string EmotionSound2 { get; set; } = "";
    [CSVFieldInfo("emotion_sound_3")] public string EmotionSound3 { get; set; } = "";
    [CSVFieldInfo("walk_sound")] public string WalkSound { get; set; } = "";
    [CSVFieldInfo("run_sound")] public string RunSound { get; set; } = "";
    [CSVFieldInfo("sprint_sound")] public string SprintSound { get; set; } = "";
    [CSVFieldInfo("recall_sound")] public string RecallSound { get; set; } = "";
    [CSVFieldInfo("extinction_sound")] public string ExtinctionSound { get; set; } = "";
}

/// <summary>A piece of pet equipment that gives more on the pets of one set.</summary>
[Table("TBL_PET_EQUIP_SYNERGY")]
public sealed class PetEquipSynergyData
{
    [CSVFieldInfo("pet_set_index", FKPath = typeof(PetSetData))] public int PetSetIndex { get; set; }
    /// <summary>
    /// The synergies are looked up by this, so a piece of equipment leads to one row at most, and
    /// through it to one set.
    /// </summary>
    [CSVFieldInfo("pet_equip_item_index", IsPrimaryKey = true, FKPath = typeof(ItemRawData))] public int PetEquipItemIndex { get; set; }

    /// <summary>The state that holds the stats.</summary>
    [CSVFieldInfo("apply_state_index", FKPath = typeof(StateData))] public int ApplyStateIndex { get; set; }

    /// <summary>A pet of the set, as an example.</summary>
    [CSVFieldInfo("pet_item_index", FKPath = typeof(ItemRawData))] public int PetItemIndex { get; set; }

    /// <summary>
    /// Empty when PetItemIndex leads to no item, so a caller need not check for the pet first.
    /// </summary>
    public string IconName => Pet is { IsNotNull: true } pet ? pet.IconName : "";
    public string PetName => Pet is { IsNotNull: true } pet ? pet.ItemName : "";

    /// <summary>
    /// Looked up anew at each read, so the item table has to be filled before IconName or PetName
    /// is asked for.
    /// </summary>
    private ItemDataBlock.Handle Pet => ItemDataTable.instance.GetItemFromPool(PetItemIndex);
}

/// <summary>
/// Holds the rows about single pets, their levels, food, effects and equipment. They come in
/// through LoadPool or, for levels alone, through Of. Both end in FindMaxLevels, without which
/// GetMaxLevel and GetGrowth would throw for every grade. The other lookups answer null for an
/// index without a row.
/// </summary>
public sealed class PetDataTable : Singleton<PetDataTable>, ITable
{
    /// <summary>
    /// A list and not a dictionary, because a row is found by two columns; each lookup walks
    /// through it.
    /// </summary>
    private List<PetLevelData> m_Levels = [];
    private Dictionary<int, PetInfoData> m_Infos = [];
    private Dictionary<int, PetLevelUpCostData> m_LevelUpCosts = [];
    private Dictionary<int, PetEffectData> m_Effects = [];
    private Dictionary<int, PetEquipSynergyData> m_Synergies = [];
    /// <summary>
    /// The highest level by grade. It is derived from m_Levels and has to be found again whenever
    /// those are replaced.
    /// </summary>
    private Dictionary<int, int> m_MaxLevels = [];

    /// <summary>
    /// Makes a table from given levels without reading any file. The list is copied but the rows
    /// are shared, and the other lookups stay empty, so GetInfoData and its like answer null.
    /// </summary>
    public static PetDataTable Of(IEnumerable<PetLevelData> levels)
    {
        var table = new PetDataTable { m_Levels = [.. levels] };
        table.FindMaxLevels();
        return table;
    }

    public void LoadPool()
    {
        m_Levels = TableHelper.ReadBinary<PetLevelData>();
        TableHelper.ReadBinary(out m_Infos);
        TableHelper.ReadBinary(out m_LevelUpCosts);
        TableHelper.ReadBinary(out m_Effects);
        TableHelper.ReadBinary(out m_Synergies);
        // Has to come after m_Levels is read, since it counts on those rows.
        FindMaxLevels();
    }

    public PetInfoData? GetInfoData(int itemIndex) => m_Infos.GetValueOrDefault(itemIndex);

    /// <summary>
    /// A missing item has no type, which is not PET either, so null and items of other types both
    /// end in null.
    /// </summary>
    public PetInfoData? GetPetInfoData(InvenItemClient? item) => item?.itemData.Type == E_ITEM_TYPE.PET ? GetInfoData(item.itemData.Index) : null;

    /// <summary>
    /// Null when the grade has no such level. GetGrowth counts on that when it asks for the level
    /// below the only one.
    /// </summary>
    public PetLevelData? GetLevelData(int level, int grade) => m_Levels.Find(row => row.Level == level && row.Grade == grade);

    /// <summary>
    /// Makes a new list at each call, which the caller may change freely. The order by level
    /// matters to GetGrowth, which takes the first row that fits.
    /// </summary>
    public List<PetLevelData> GetLevelDataListByGrade(int grade) => [.. m_Levels.Where(row => row.Grade == grade).OrderBy(row => row.Level)];

    /// <summary>Only for grades that pets have.</summary>
    public int GetMaxLevel(int grade) => m_MaxLevels.TryGetValue(grade, out var level) ? level : throw new DataNotFoundException(typeof(PetLevelData), $"grade {grade}");

    /// <summary>What a pet comes to with so much experience in all. What lies beyond the highest level is lost.</summary>
    public (int Level, long Exp) GetGrowth(int grade, long exp)
    {
        var top = GetMaxLevel(grade);
        // The sum that leaves the last level but one is the sum that reaches the highest, so
        // nothing above it counts. If levels 1 and 2 end at 100 and 300 and level 3 is the
        // highest, 500 becomes 300. A grade with a single level has no row below it, and its cap
        // is 0.
        exp = Math.Min(exp, GetLevelData(top - 1, grade)?.ExpAccum ?? 0);
        // The first level whose end has not been reached is the level of the pet. With ends at 100
        // and 300, 99 is level 1, while exactly 100 is already level 2, because the comparison is
        // strict. When no row fits, the pet is at the highest level.
        return (GetLevelDataListByGrade(grade).Find(row => exp < row.ExpAccum)?.Level ?? top, exp);
    }

    public PetLevelUpCostData? GetPetLevelUpCostData(int itemIndex) => m_LevelUpCosts.GetValueOrDefault(itemIndex);

    /// <summary>
    /// Null both for no item and for an item that is not a food.
    /// </summary>
    public PetLevelUpCostData? GetPetLevelUpCostData(InvenItemClient? item) => item is null ? null : GetPetLevelUpCostData(item.itemData.Index);

    public PetEffectData? GetPetEffectData(int effectTypeIndex) => m_Effects.GetValueOrDefault(effectTypeIndex);

    public PetEquipSynergyData? GetPetEquipSynergyDataByEquipItemIndex(int equipItemIndex) => m_Synergies.GetValueOrDefault(equipItemIndex);

    /// <summary>
    /// Takes the largest level of each grade whatever the order of the rows: levels 2, 3 and 1 of
    /// grade 4 give 3 for grade 4. A grade without rows gets no entry, and GetMaxLevel throws for
    /// it.
    /// </summary>
    private void FindMaxLevels() => m_MaxLevels = m_Levels.GroupBy(row => row.Grade).ToDictionary(rows => rows.Key, rows => rows.Max(row => row.Level));
}

/// <summary>Pets that belong together. Each higher grade that the player has owned opens one more stat.</summary>
[Table("TBL_PET_SET")]
public sealed class PetSetData
{
    /// <summary>
    /// The items of pets name their set by this number in refSetItemIndex, which is how FindPet
    /// gets from a set to its pets.
    /// </summary>
    [CSVFieldInfo("item_set_index", IsPrimaryKey = true)] public int ItemSetIndex { get; set; }
    [CSVFieldInfo("text_name", Localize = true)] public string TextName { get; set; } = "";
    [CSVFieldInfo("text_desc", Localize = true)] public string TextDesc { get; set; } = "";
    /// <summary>
    /// Each stat goes with the value of the same number. AddStats hands the three pairs on in this
    /// order, beginning at PET_SET_2, so swapping two pairs changes which stage gives which stat.
    /// </summary>
    [CSVFieldInfo("ref_status_index_1", FKPath = typeof(StatusData))] public int RefStatusIndex1 { get; set; }
    [CSVFieldInfo("status_value_1")] public int StatusValue1 { get; set; }
    [CSVFieldInfo("ref_status_index_2", FKPath = typeof(StatusData))] public int RefStatusIndex2 { get; set; }
    [CSVFieldInfo("status_value_2")] public int StatusValue2 { get; set; }
    [CSVFieldInfo("ref_status_index_3", FKPath = typeof(StatusData))] public int RefStatusIndex3 { get; set; }
    [CSVFieldInfo("status_value_3")] public int StatusValue3 { get; set; }
    [CSVFieldInfo("icon_name", IsSprite = true)] public string IconName { get; set; } = "";
    [CSVFieldInfo("stat1")] public string Stat1 { get; set; } = "";
    [CSVFieldInfo("stat2")] public string Stat2 { get; set; } = "";
    [CSVFieldInfo("stat3")] public string Stat3 { get; set; } = "";

    /// <summary>Each stage from the second on adds one more.</summary>
    public void AddStats(StatusCollection status, PetSetType used) => status.AddSet(
        (int)used, (int)PetSetType.PET_SET_2, (RefStatusIndex1, StatusValue1), (RefStatusIndex2, StatusValue2), (RefStatusIndex3, StatusValue3));
}

/// <summary>
/// LoadPool fills a list and a dictionary in one read: GetAll gives out the list in its order, and
/// Get looks in the dictionary. FindPet uses neither, and searches the item table instead.
/// </summary>
public sealed class PetSetDataTable : Singleton<PetSetDataTable>, ITable
{
    private List<PetSetData> m_List = [];
    private Dictionary<int, PetSetData> m_Items = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_List, out m_Items);

    /// <summary>
    /// The key is the index of a set, not of a pet, whatever the parameter is called. Null for an
    /// unknown set.
    /// </summary>
    public PetSetData? Get(int itemIndex) => m_Items.GetValueOrDefault(itemIndex);

    /// <summary>The first pet of a set that suits; null without one.</summary>
    public static ItemDataBlock.Handle FindPet(int setIndex, Predicate<ItemDataBlock.Handle> suits) =>
        ItemDataTable.instance.Find(item => item.Type == E_ITEM_TYPE.PET && item.refSetItemIndex == setIndex && suits(item));

    /// <summary>In the order of the file. Copy it before sorting.</summary>
    public List<PetSetData> GetAll() => m_List;
}
