/*
 * Holds the NPC table in memory, keyed by index. NPCDataTable.LoadPool reads the rows, has each
 * parse its slash-parted quest columns into lists, and registers a name lookup for noun
 * substitution. GetItemFromPool loads the table on first demand, so callers need no set-up call.
 */
namespace Brask.DataTypes;

[Table("TBL_NPC")]
public sealed class NPCData
{
    [CSVFieldInfo("npc_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("prefab_name")] public string PrefabFileName { get; set; } = "";
    [CSVFieldInfo("text_name", Localize = true)] public string NPCName { get; set; } = "";
    [CSVFieldInfo("npc_view_filter")] public NPC_VIEW_FILTER NPCViewFilter { get; set; }
    /// <summary>
    /// Quest indexes parted by slashes; Init turns them into NPCViewQuestList.
    /// </summary>
    [CSVFieldInfo("npc_view_quest")] public string NPCViewQuest { get; set; } = "";
    [CSVFieldInfo("npc_view_questgroup")] public string NPCViewQuestGroup { get; set; } = "";
    [CSVFieldInfo("default_event_say")] public int DefaultEventSayIndex { get; set; }
    [CSVFieldInfo("realm")] public int Realm { get; set; }
    [CSVFieldInfo("npc_talkable")] public NPC_TALKABLE NPCTalkable { get; set; }
    [CSVFieldInfo("npc_view_realm")] public int NPCViewRealm { get; set; }
    [CSVFieldInfo("NPC_action")] public int NPCAction { get; set; }
    [CSVFieldInfo("EndAction")] public NPC_ENDACTION EndAction { get; set; }
    [CSVFieldInfo("ref_tab_index")] public int TabIndex { get; set; }
    [CSVFieldInfo("npc_growable")] public NPC_GROWABLE NpcGrowable { get; set; }
    [CSVFieldInfo("button_distance")] public float ButtonDistance { get; set; }
    [CSVFieldInfo("effect_index")] public int EffectIndex { get; set; }
    [CSVFieldInfo("npc_image", IsSprite = true)] public string NpcImage { get; set; } = "";
    [CSVFieldInfo("say_cooltime_min")] public int sayCooltimeMin { get; set; }
    [CSVFieldInfo("say_cooltime_max")] public int sayCooltimeMax { get; set; }
    [CSVFieldInfo("minimap_icon", IsSprite = true)] public string MinimapIcon { get; set; } = "";

    /// <summary>
    /// Empty until Init has run, and not kept in step if the text changes afterwards.
    /// </summary>
    public List<int> NPCViewQuestList { get; private set; } = [];
    public List<int> NPCViewQuestGroupList { get; private set; } = [];

    public void Init()
    {
        NPCViewQuestList = ParseIndexes(NPCViewQuest);
        NPCViewQuestGroupList = ParseIndexes(NPCViewQuestGroup);
    }

    /// <summary>
    /// Blanks and empty pieces are dropped, so "12/ 15/" gives 12 and 15, and an empty text gives
    /// an empty list.
    /// </summary>
    private static List<int> ParseIndexes(string text) =>
        [.. text.Split('/', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(index => index.ToInt32())];

    public enum NPC_VIEW_FILTER
    {
        NONE = 0,
        SHOW_BY_QUEST = 1,
        HIDE_BY_QUEST = 2,
    }

    public enum NPC_TALKABLE
    {
        NO = 0,
        YES = 1,
    }

    public enum NPC_ENDACTION
    {
        NONE = 0,
        UI_SHOP = 100,
        GET_TOWNREWARD = 101,
    }

    public enum NPC_GROWABLE
    {
        Talkable = 0,
        SoulItemGrowable = 1,
    }
}

public sealed class NPCDataTable : Singleton<NPCDataTable>, ITable
{
    private Dictionary<int, NPCData> m_Items = [];

    public void LoadPool() => LoadPool(out _);

    public void LoadPool(out List<NPCData> npcDataList)
    {
        // Both collections are replaced whole, so rows handed out before a reload are not updated
        // by it.
        TableHelper.ReadBinary(out npcDataList, out m_Items);
        foreach (var npc in npcDataList)
            npc.Init();
        // A lookup is registered instead of the names themselves. It reads m_Items when called, so
        // it follows a reload, and yields null for an unknown index.
        NounSubstitutionUtil.AddNames("npc", index => GetItemFromPool(index)?.NPCName);
    }

    public NPCData? GetItemFromPool(int index)
    {
        // An empty dictionary counts as not yet loaded.
        if (m_Items.Count == 0)
            LoadPool();
        return m_Items.GetValueOrDefault(index);
    }
}
