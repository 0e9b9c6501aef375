public partial class EventSayManager : Singleton<EventSayManager>
{
    public NPCData? CurNpcData { get; set; }

    public void ShowEventSay(int index) { }
}
