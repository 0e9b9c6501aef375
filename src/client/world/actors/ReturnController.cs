/// <summary>
/// Numbers the recall's states from Ready at 0 to Canceled at 5 and declares the calls for its
/// beginning and end.
/// </summary>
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
    public void BeginReturnState() { }

    public void EndReturnState(bool canceled) { }
}
