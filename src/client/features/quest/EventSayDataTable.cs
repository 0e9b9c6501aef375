/// <summary>What people say in the course of events, read from an open file.</summary>
public partial class EventSayDataTable : Singleton<EventSayDataTable>
{
    public void CloseFile() { }
}
