public partial class FieldBossRuleDataTable : Singleton<FieldBossRuleDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Callers need a way to go on without a notice, as the result may be null.
    /// </summary>
    public FieldBossNoticeData? GetFieldBossNoticeData(int noticeIndex) => null;
}
