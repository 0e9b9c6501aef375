using Engine;

/// <summary>Waits while an animator is on its way from one state to the next. One that is hidden or gone is not.</summary>
public sealed class WaitForTransition(Animator? animator) : Wait
{
    public override bool KeepWaiting => animator.Exists() && animator.Owner.IsLive && animator.Transition() != 0;
}

/// <summary>Waits until the character may return to the camp.</summary>
public sealed class WaitForReturnAvaliable(ReturnController returnController) : Wait
{
    public override bool KeepWaiting => !returnController.GetAvaliable(ReturnController.TransportModes.Return);
}
