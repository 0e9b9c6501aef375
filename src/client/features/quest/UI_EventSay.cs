/// <summary>Shows who speaks in a dialogue and types out what he says, line by line.</summary>
public abstract partial class UI_EventSay : UIPopupTweenSeq
{
    /// <summary>Lines are still to come.</summary>
    public bool Playing { get; protected set; }
}
