/// <summary>How much a character may do by itself, by what it fights for.</summary>
public partial class AutoBattleDataTable : Singleton<AutoBattleDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>How it fights at first.</summary>
    public BattlePlayType GetBattlePlayType(BattleContentType content) => BattlePlayType.Manual;

    /// <summary>The ways that the player can switch between.</summary>
    public void GetBattlePlayTypeSequence(BattleContentType content, List<BattlePlayType> list) => list.Add(BattlePlayType.Manual);
}
