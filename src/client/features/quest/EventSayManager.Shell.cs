public partial class EventSayManager : Singleton<EventSayManager>
{
    public NPCData? CurNpcData { get; set; }

    public void ShowEventSay(int index) { }

    public bool IsWaitTalkEvent => false;

    /// <summary>
    /// One event object lasts as long as the manager, since there is no setter.
    /// </summary>
    public XAction<bool> WaitTalkEventChanged { get; } = new();

    public bool IsShowEventSay => false;
}
