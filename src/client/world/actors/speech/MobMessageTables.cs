/*
 * Turns the monster speech table into one EventSpeechCaseSet per monster, from which GetMessage
 * draws a line. LoadPool reads the rows, and each row adds a case for every text it has: chase,
 * attack and death as state cases, the skill text as a skill case. Monsters without any text get
 * no entry. GetMessage finds the set by the monster's data ID and lets it test its cases and roll.
 */
using System.Diagnostics.CodeAnalysis;
using Engine;

/// <summary>Each text holds lines parted by slashes; each rate is per cent.</summary>
[Table("TBL_MOB_SAY")]
public sealed class MobMessageData : ISpeechRow
{
    [CSVFieldInfo("monid", IsPrimaryKey = true, FKPath = typeof(MonsterRawDataRecord))] public int MonsterID { get; set; }
    [CSVFieldInfo("aggrotext", Localize = true)] public string AggroText { get; set; } = "";
    [CSVFieldInfo("rate1")] public float AggroTextRate { get; set; }
    [CSVFieldInfo("attacktext", Localize = true)] public string AttackText { get; set; } = "";
    [CSVFieldInfo("rate2")] public float AttackTextRate { get; set; }
    [CSVFieldInfo("skilltype")] public int SkillType { get; set; }
    [CSVFieldInfo("skilltext", Localize = true)] public string SkillText { get; set; } = "";
    [CSVFieldInfo("rate3")] public float SkillTextRate { get; set; }
    [CSVFieldInfo("deadtext", Localize = true)] public string DeadText { get; set; } = "";
    [CSVFieldInfo("rate4")] public float DeadTextRate { get; set; }

    /// <summary>
    /// Null or empty text gives false and a null list. "a/b" gives two lines; an empty piece
    /// between slashes stays in the list as an empty line, which the set treats as nothing said.
    /// </summary>
    public static bool SplitTextToList([NotNullWhen(true)] out List<string>? lines, string? text) =>
        (lines = string.IsNullOrEmpty(text) ? null : [.. text.Split('/')]) is not null;

    /// <summary>
    /// A text that is empty adds no case, whatever its rate. The order here matters among cases of
    /// equal priority, since the set's sort is stable.
    /// </summary>
    public void ConvertToSpeechCaseSet(EventSpeechCaseSet set)
    {
        AddStateCase(AIStateTypes.Chase, AggroText, AggroTextRate);
        AddStateCase(AIStateTypes.Attack, AttackText, AttackTextRate);
        AddStateCase(AIStateTypes.Die, DeadText, DeadTextRate);
        if (SplitTextToList(out var skillLines, SkillText))
            set.AddCase(new UseSkillEventSpeechCase(skillLines, SkillType, SkillTextRate));

        void AddStateCase(AIStateTypes state, string text, float rate)
        {
            if (SplitTextToList(out var lines, text))
                set.AddCase(new ChangeStateEventSpeechCase(lines, state, rate));
        }
    }
}

public sealed class MobMessageDataTable : Singleton<MobMessageDataTable>, ITable
{
    private readonly Dictionary<int, EventSpeechCaseSet> m_data = [];

    public void LoadPool()
    {
        // Needed before a reload, because Add throws on a key that is already there. For the same
        // reason two speaking rows may not share a monster ID.
        m_data.Clear();
        foreach (var row in TableHelper.ReadBinary<MobMessageData>())
        {
            var set = new EventSpeechCaseSet();
            // Create is false for a row without texts; GetMessage then finds no set and answers
            // NO_MESSAGE.
            if (set.Create(row))
                m_data.Add(row.MonsterID, set);
        }
    }

    /// <summary>What the monster says in its present state; mostly nothing.</summary>
    public string GetMessage(MonsterObject? actor) => actor.Exists() && actor.MonsterData is { Record.IsNotNull: true } data && m_data.TryGetValue(data.ID, out var set)
        ? set.GetSpeechMessage(actor)
        : EventSpeechCase.NO_MESSAGE;
}
