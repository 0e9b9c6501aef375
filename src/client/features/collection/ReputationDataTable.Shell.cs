public partial class ReputationDataTable : Singleton<ReputationDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Null for a level without a row, so check before adding stats.
    /// </summary>
    public ReputationData? GetData(int level) => null;
}

public partial class ReputationData
{
    public int StatusAttackIndex { get; set; }
    public int StatusAttack { get; set; }
    public int StatusDefenceIndex { get; set; }
    public int StatusDefence { get; set; }
    public int StatusHPIndex { get; set; }
    public int StatusHP { get; set; }

    /// <summary>
    /// The values are a level's full bonus, so add the row of the current level only; adding lower
    /// levels too would count their share again.
    /// </summary>
    public void AddStats(StatusCollection status) => status.AddRoughValues((StatusAttackIndex, StatusAttack), (StatusDefenceIndex, StatusDefence), (StatusHPIndex, StatusHP));
}
