/// <summary>How far the recall has come.</summary>
public enum ReturnState
{
    Ready = 0,
    Casting = 1,
    Cooldown = 2,
    Done = 3,
    Disabled = 4,
    Canceled = 5,
}

/// <summary>The recall to the camp.</summary>
public partial class ReturnController
{
    public enum TransportModes
    {
        /// <summary>To the camp.</summary>
        Return = 0,

        /// <summary>To an ally who called for help.</summary>
        Support = 1,
    }

    public void BeginReturnState() { }

    public void EndReturnState(bool canceled) { }

    /// <summary>Whether the character may leave in that way now.</summary>
    public bool GetAvaliable(TransportModes mode) => true;
}
