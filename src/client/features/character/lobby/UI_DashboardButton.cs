/// <summary>A button of the character's dashboard.</summary>
public sealed class UI_DashboardButton : UI_ButtonState
{
    public void SetLock(bool isLock)
    {
        if (isLock)
            LockButton();
        else
            UnlockButton();
    }

    /// <summary>
    /// SetNew and SetAttention set the same state, so the last call wins: SetNew(false) after
    /// SetAttention(true) leaves the button Normal.
    /// </summary>
    public void SetNew(bool enable) => SetStateType(enable ? StateType.New : StateType.Normal, false);

    public void SetAttention(bool enable) => SetStateType(enable ? StateType.Attention : StateType.Normal, false);
}
