public abstract partial class UI_EventSay : UIPopupTweenSeq
{
    /// <summary>
    /// Only subclasses can set it; others just read it.
    /// </summary>
    public bool Playing { get; protected set; }
}
