public partial class BotDataTable : Singleton<BotDataTable>, ITable
{
    /// <summary>
    /// Loads nothing, in keeping with Get, which answers null for each index.
    /// </summary>
    public void LoadPool() { }

    public BotData? Get(int index) => null;
}
