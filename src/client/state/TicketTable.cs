[Table("TBL_TICKET")]
public sealed class TicketData
{
    /// <summary>As <see cref="E_TICKET_TYPE"/> counts.</summary>
    [CSVFieldInfo("TicketIndex", IsPrimaryKey = true)] public int TicketIndex { get; set; }
    [CSVFieldInfo("RefillType")] public E_TICKET_REFILL RefillType { get; set; }

    /// <summary>HHMMSS as a decimal number: 13000 is an hour and a half.</summary>
    [CSVFieldInfo("RefillCycle")] public int RefillCycle { get; set; }
    [CSVFieldInfo("ItemName")] public string ItemName { get; set; } = "";

    /// <summary>There may be more tickets than the capacity.</summary>
    [CSVFieldInfo("IsExceedable")] public bool IsExceedable { get; set; }
    [CSVFieldInfo("TicketCapacity")] public int TicketCapacity { get; set; }
}

[LoadedOnDemand]
public sealed class TicketDataTable : Singleton<TicketDataTable>, ITable
{
    private Dictionary<int, TicketData>? m_ticketDic;

    public void LoadPool() => TableHelper.ReadBinary(out m_ticketDic);

    public TicketData? Get(int index)
    {
        if (m_ticketDic is null)
            LoadPool();
        return m_ticketDic!.GetValueOrDefault(index);
    }

    /// <summary>0 for tickets without a row.</summary>
    public int GetTicketRefillCycleBySec(int index) =>
        Get(index) is { } ticket ? (int)UtilCode.ConvertHHMMSSToTimeSpan(ticket.RefillCycle).TotalSeconds : 0;

    public bool IsExceedable(E_TICKET_TYPE type) => Get((int)type) is { IsExceedable: true };
}
