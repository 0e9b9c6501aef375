/// <summary>How many players a party content takes, and how long its waits last, in seconds.</summary>
[Table(SystemDefine.TableFileNames.PartyRule)]
public sealed class PartyRuleData
{
    /// <summary>The content's map.</summary>
    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("PartyPlaterType")] public int PartyPlaterType { get; set; }
    [CSVFieldInfo("StopIndex")] public int StopIndex { get; set; }

    /// <summary>How long the matcher looks for players before bots take the free places.</summary>
    [CSVFieldInfo("WaitMatching")] public float WaitMatching { get; set; }
    [CSVFieldInfo("WaitPartyInvite")] public float WaitPartyInvite { get; set; }
    [CSVFieldInfo("WaitMatchOut")] public float WaitMatchOut { get; set; }
    [CSVFieldInfo("WaitAreaOut")] public float WaitAreaOut { get; set; }

    /// <summary>From then on a raid starts with <see cref="MinUserNum"/> players.</summary>
    [CSVFieldInfo("WaitCorrectionEnter")] public int WaitCorrectionEnter { get; set; }
    [CSVFieldInfo("MinUserNum")] public int MinUserNum { get; set; }
    [CSVFieldInfo("StartUserNum")] public int StartUserNum { get; set; }
}

public sealed class PartyRuleDataTable : Singleton<PartyRuleDataTable>, ITable
{
    private Dictionary<int, PartyRuleData> m_data = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_data);

    public PartyRuleData? Get(int index) => m_data.GetValueOrDefault(index);

    /// <summary>A map has one rule, whatever is played on it.</summary>
    public PartyRuleData? Get(int index, PartyRule type) => Get(index);
}
