/*
 * Chooses what NPCs and roaming monsters say, by realm and quest progress. LoadPool sorts the rows
 * into one case set per figure, with NPCs and monsters in separate dictionaries, and
 * ConvertToSpeechCaseSet turns a row into cases that each test one quest. For an NPC,
 * UpdateSpeechEntry must run first: it stores the cases that fit at that moment, and
 * GetMessageInEntry draws on those. Monsters have no such store, so GetMessage asks their full set
 * directly.
 */
using Engine;

namespace Brask.DataTypes;

public enum MessageRealmFilterType
{
    None = 0,
    Tarsk = 1,
    Hollin = 2,
    All = 3,
}

public enum MessageQuestFilterType
{
    None = 0,

    /// <summary>While the quest is accepted.</summary>
    Equal = 1,
    /// <summary>
    /// Holds whenever the quest is not among the accepted ones, so also before it is first taken.
    /// </summary>
    NotEqual = 2,

    /// <summary>Once the main quest is completed.</summary>
    Greater = 3,
    /// <summary>
    /// Holds until the main quest is completed, so also while it is under way.
    /// </summary>
    Less = 4,
}

/// <summary>A line that an NPC or a roaming figure says now and then.</summary>
[Table("TBL_NPC_SAY")]
public sealed class NpcMessageData : ISpeechRow
{
    public enum TableTypes
    {
        NPC = 0,
        MOB = 1,
    }

    [CSVFieldInfo("unique_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("tbl_type")] public TableTypes TableType { get; set; }
    /// <summary>
    /// Matched with the NPC's index or the monster's record index, depending on TableType, so the
    /// same number can occur for both without a clash.
    /// </summary>
    [CSVFieldInfo("npc_id")] public int NpcID { get; set; }
    [CSVFieldInfo("say_text", Localize = true)] public string SayText { get; set; } = "";
    [CSVFieldInfo("say_probability")] public float SayProbability { get; set; }
    [CSVFieldInfo("say_view_realm")] public MessageRealmFilterType RealmFilter { get; set; }
    [CSVFieldInfo("say_view_filter")] public MessageQuestFilterType ViewQuestFilterType { get; set; }
    [CSVFieldInfo("say_view_quest")] public string ViewQuestFilterParamString { get; set; } = "";

    public int[] ViewQuestFilterParam => field ??= System.Array.ConvertAll(ViewQuestFilterParamString.Split('/'), static quest => quest.ToInt32());

    /// <summary>A case for each of its quests; they share its probability.</summary>
    public void ConvertToSpeechCaseSet(EventSpeechCaseSet set)
    {
        List<string> messages = [SayText];
        // Splitting gives at least one piece, so a row makes at least one case. With a probability
        // of 0.6 and the quests "12/15/18" there are three cases of 0.2, each tested on its own
        // quest and sharing one message list.
        foreach (var quest in ViewQuestFilterParam)
            set.AddCase(new QuestProcessEventSpeechCase(messages, RealmFilter, ViewQuestFilterType, quest, SayProbability / ViewQuestFilterParam.Length));
    }
}

public sealed class NpcMessageDataTable : Singleton<NpcMessageDataTable>, ITable
{
    private readonly Dictionary<int, EventSpeechCaseSet> m_data = [];
    private readonly Dictionary<int, EventSpeechCaseSet> m_mobData = [];

    /// <summary>What applied to each NPC when his quests last changed.</summary>
    private readonly Dictionary<int, EventSpeechCaseSet> m_speechEntryData = [];

    public void LoadPool()
    {
        // Emptied first, as SetOf reuses a set that exists and a second load would add to it.
        m_data.Clear();
        m_mobData.Clear();
        foreach (var row in TableHelper.ReadBinary<NpcMessageData>())
        {
            if (row.TableType is NpcMessageData.TableTypes.NPC or NpcMessageData.TableTypes.MOB)
                SetOf(row.TableType == NpcMessageData.TableTypes.NPC ? m_data : m_mobData, row.NpcID).Create(row);
        }
    }

    public void UpdateSpeechEntry(NPCObject npc)
    {
        if (!m_data.TryGetValue(npc.m_npcData.Index, out var all))
            return;

        // The list is borrowed for this method alone, so its cases are added to the entry one by
        // one and the list itself is not kept.
        using var scope = new ListPoolScope<EventSpeechCase>(out var available);
        all.GetAvaliableSpeechCases(npc, available);
        var entry = SetOf(m_speechEntryData, npc.m_npcData.Index);
        // Without this, cases that no longer fit would stay beside the new ones.
        entry.Clear();
        available.ForEach(entry.AddCase);
    }

    public string GetMessageInEntry(NPCObject? npc) =>
        npc.Exists() && m_speechEntryData.TryGetValue(npc.m_npcData.Index, out var entry) ? entry.GetSpeechMessageInEntry(npc) : EventSpeechCase.NO_MESSAGE;

    public string GetMessage(RoamingNPCObject? monster) =>
        monster.Exists() && monster.MonsterData is { } data && m_mobData.TryGetValue(data.Record.Index, out var set)
            ? set.GetSpeechMessage(monster)
            : EventSpeechCase.NO_MESSAGE;

    private static EventSpeechCaseSet SetOf(Dictionary<int, EventSpeechCaseSet> sets, int index) =>
        sets.TryGetValue(index, out var set) ? set : sets[index] = new();
}

/// <summary>A line that depends on the player's realm and on how far he is with a quest.</summary>
public sealed class QuestProcessEventSpeechCase(
    List<string> messageList, MessageRealmFilterType realmFilter, MessageQuestFilterType viewQuestFilterType, int viewFilterParam, float probability)
    : EventSpeechCase(messageList, probability)
{
    private readonly string firstMessage = messageList.FirstOrDefault(NO_MESSAGE);

    private bool FitsRealm => realmFilter switch
    {
        MessageRealmFilterType.Tarsk => SceneDataTable.SelectedRealm == E_REALM.TARSK,
        MessageRealmFilterType.Hollin => SceneDataTable.SelectedRealm == E_REALM.HOLLIN,
        _ => realmFilter != MessageRealmFilterType.All,
    };

    /// <summary>
    /// Quest 0 fits whatever the filter type. For another quest the type decides: Equal with 12
    /// holds while 12 is accepted, and None with 12 does not fit.
    /// </summary>
    private bool FitsQuests => viewFilterParam == 0 || viewQuestFilterType switch
    {
        MessageQuestFilterType.Equal => QuestManager.instance.AcceptedQuestProcessDic.ContainsKey(viewFilterParam),
        MessageQuestFilterType.NotEqual => !QuestManager.instance.AcceptedQuestProcessDic.ContainsKey(viewFilterParam),
        MessageQuestFilterType.Greater => QuestManager.instance.IsCompletedMainQuest(viewFilterParam),
        MessageQuestFilterType.Less => !QuestManager.instance.IsCompletedMainQuest(viewFilterParam),
        _ => false,
    };

    /// <summary>
    /// Reads the current realm and quests at each call and ignores the actor, so the answer can
    /// change between calls.
    /// </summary>
    public override bool IsSpeechAvaliable(LivingObject actor) => FitsRealm && FitsQuests;

    public override string ToString() =>
        $"QuestProcessEventSpeechCase realm:{realmFilter}viewQuestFilterType:{viewQuestFilterType} viewFilterParam:{viewFilterParam} msg:{firstMessage} prob:{Probability}";
}

public sealed class QuestProgressEventTypeComparer : IEqualityComparer<QuestProgressEventType>
{
    public static readonly QuestProgressEventTypeComparer Comparer = new();

    public bool Equals(QuestProgressEventType x, QuestProgressEventType y) => x == y;

    /// <summary>
    /// The hash is the enum's own number, so equal values hash alike, as Equals requires.
    /// </summary>
    public int GetHashCode(QuestProgressEventType obj) => (int)obj;
}
