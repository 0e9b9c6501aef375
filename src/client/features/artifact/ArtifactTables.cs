/// <summary>
/// Holds the rows that describe artifacts, their slots and the levels of each slot, and the table
/// that finds them by number. Load turns the three lists into dictionaries, and until it has run
/// the lookups find nothing. Slots and levels are found through integer keys packed by MakeKey, so
/// writers and readers have to pack alike. A lookup that misses gives null or 0 instead of
/// throwing, and callers rely on that to notice the highest level.
/// </summary>
[Table("TBL_ARTIFACT")]
public sealed class ArtifactData
{
    /// <summary>From 1; also its tab.</summary>
    [CSVFieldInfo("ArtifactIndex", IsPrimaryKey = true)] public int ArtifactIndex { get; set; }
    [CSVFieldInfo("Name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("Description", Localize = true)] public string Description { get; set; } = "";
}

[Table("TBL_ARTIFACT_SLOT")]
public sealed class ArtifactSlotData
{
    [CSVFieldInfo("UniqueIndex", IsPrimaryKey = true)] public int UniqueIndex { get; set; }
    [CSVFieldInfo("ArtifactIndex", FKPath = typeof(ArtifactData))] public int ArtifactIndex { get; set; }

    /// <summary>Counts from 1 in each artifact.</summary>
    [CSVFieldInfo("SlotIndex")] public int SlotIndex { get; set; }
    [CSVFieldInfo("SlotName", Localize = true)] public string SlotName { get; set; } = "";
    [CSVFieldInfo("Description", Localize = true)] public string Description { get; set; } = "";
}

/// <summary>What a slot gives at a level, and what the step to that level takes.</summary>
[Table("TBL_ARTIFACT_ENCHANT")]
public sealed class ArtifactEnchantData
{
    [CSVFieldInfo("ArtifactIndex")] public int ArtifactIndex { get; set; }
    [CSVFieldInfo("SlotIndex")] public int SlotIndex { get; set; }

    /// <summary>0 before the slot is activated.</summary>
    [CSVFieldInfo("SlotLevel")] public int SlotLevel { get; set; }
    [CSVFieldInfo("RequireCharacterLevel")] public int RequireCharacterLevel { get; set; }
    [CSVFieldInfo("RequireItemIndex", FKPath = typeof(ItemRawData))] public int RequireItemIndex { get; set; }
    [CSVFieldInfo("RequireItemAmount")] public int RequireItemAmount { get; set; }
    [CSVFieldInfo("PriceType")] public E_PRICE_TYPE PriceType { get; set; }
    [CSVFieldInfo("Price")] public int Price { get; set; }

    /// <summary>In percent.</summary>
    [CSVFieldInfo("Probability")] public int Probability { get; set; }
    [CSVFieldInfo("SlotStatus", FKPath = typeof(StatusData))] public int SlotStatus { get; set; }
    [CSVFieldInfo("SlotStatusValue")] public int SlotStatusValue { get; set; }

    /// <summary>
    /// Built anew from the row at each read, so a caller that needs it repeatedly can keep the
    /// result.
    /// </summary>
    public StatusObjectData Stat => StatusObjectData.Create(SlotStatus, SlotStatusValue);

    /// <summary>
    /// Adds this level's value to what the collection already holds. A row carries the slot's whole
    /// value at its level, so callers add one row for each slot and not the rows of the levels
    /// below.
    /// </summary>
    public void AddStats(StatusCollection status) => status.AddRoughValues([(SlotStatus, SlotStatusValue)]);
}

/// <summary>The artifacts with their slots. The first level that a slot has no row for is beyond its highest.</summary>
public sealed class ArtifactDataTable : Singleton<ArtifactDataTable>, ITable
{
    private Dictionary<int, ArtifactData> m_artifactData = [];
    private List<ArtifactSlotData> m_ArtifactSlotDataList = [];
    /// <summary>
    /// Keyed by MakeKey of artifact and slot, not by UniqueIndex.
    /// </summary>
    private Dictionary<int, ArtifactSlotData> m_artifactSlots = [];
    private Dictionary<int, int> m_artifactSlotCount = [];
    private Dictionary<int, ArtifactEnchantData> m_artifactEnchants = [];

    public IReadOnlyDictionary<int, ArtifactData> ArtifactData => m_artifactData;
    public List<ArtifactSlotData> ArtifactSlotDataList => m_ArtifactSlotDataList;
    public IReadOnlyDictionary<int, int> ArtifactSlotCount => m_artifactSlotCount;

    /// <summary>
    /// Packs the slot into the low 8 bits and the artifact above them: artifact 2, slot 3 gives 3 |
    /// 512 = 515. Keys stay distinct only while the slot is within 0 to 255; slot 256 of artifact 2
    /// would give 768, the key of artifact 3, slot 0.
    /// </summary>
    public static int MakeKey(int artifactIndex, int slotIndex) => slotIndex | (artifactIndex << 8);

    /// <summary>
    /// Shifts the slot key up by 8 more bits for the level: artifact 2, slot 3, level 4 gives 515 *
    /// 256 + 4 = 131844. The level too has to be within 0 to 255.
    /// </summary>
    public static int MakeKey(int artifactIndex, int slotIndex, int enchantIndex) => (MakeKey(artifactIndex, slotIndex) << 8) | enchantIndex;

    public void LoadPool() => Load(TableHelper.ReadBinary<ArtifactData>(), TableHelper.ReadBinary<ArtifactSlotData>(), TableHelper.ReadBinary<ArtifactEnchantData>());

    /// <exception cref="ArgumentException">A slot or a level is there twice.</exception>
    public void Load(List<ArtifactData> artifacts, List<ArtifactSlotData> slots, List<ArtifactEnchantData> enchants)
    {
        m_artifactData = artifacts.ToDictionary(static artifact => artifact.ArtifactIndex);
        // The list is kept, not copied, and ArtifactSlotDataList hands out the same one, so a
        // later change to it would show there but not in the dictionaries below.
        m_ArtifactSlotDataList = slots;
        m_artifactSlots = slots.ToDictionary(static slot => MakeKey(slot.ArtifactIndex, slot.SlotIndex));
        // Counted for each known artifact, so one without slots gets 0, and slots that name an
        // unknown artifact are not counted.
        m_artifactSlotCount = artifacts.ToDictionary(static artifact => artifact.ArtifactIndex, artifact => slots.Count(slot => slot.ArtifactIndex == artifact.ArtifactIndex));
        m_artifactEnchants = enchants.ToDictionary(static row => MakeKey(row.ArtifactIndex, row.SlotIndex, row.SlotLevel));
    }

    public ArtifactData? Get(int artifactIndex) => m_artifactData.GetValueOrDefault(artifactIndex);

    public ArtifactSlotData? Get(int artifactIndex, int slotIndex) => m_artifactSlots.GetValueOrDefault(MakeKey(artifactIndex, slotIndex));

    /// <summary>
    /// Asking for the current level + 1 is how callers find the next step; null then means that
    /// there is none.
    /// </summary>
    public ArtifactEnchantData? Get(int artifactIndex, int slotIndex, int level) => GetEnchantDataBySlotKey(MakeKey(artifactIndex, slotIndex), level);

    /// <summary>
    /// Takes a key that is already packed from artifact and slot, which lets the manager look up
    /// its stored levels without unpacking them. The packing has to match the MakeKey with three
    /// arguments that Load uses.
    /// </summary>
    public ArtifactEnchantData? GetEnchantDataBySlotKey(int key, int enchantIndex) => m_artifactEnchants.GetValueOrDefault((key << 8) | enchantIndex);

    public int GetSlotCount(int artifactIndex) => m_artifactSlotCount.GetValueOrDefault(artifactIndex);
}
