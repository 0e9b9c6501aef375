public partial class MobMessageDataTable : Singleton<MobMessageDataTable>, ITable
{
    /// <summary>
    /// Does nothing, because GetMessage needs no rows: its answer is constant.
    /// </summary>
    public void LoadPool() { }

    public string GetMessage(MonsterObject actor) => "";
}
