using Engine;

/// <summary>A red dot that looks again after a while.</summary>
public abstract class TimeCheckIndicatorInformation(IndicatorTarget target, E_CONTENT_TYPE? contentLimit)
    : IndicatorInformation(target, contentLimit)
{
    private Tween? m_DelayedCallTween;

    public override void Dispose()
    {
        CancelDelayCall();
        base.Dispose();
    }

    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogout(characterObjectData);
        CancelDelayCall();
    }

    /// <summary>Calls after some seconds, however fast the game runs. A later call takes the place of an earlier one.</summary>
    protected void DelayedCall(float duration, Action callback)
    {
        CancelDelayCall();
        m_DelayedCallTween = Tweens.Call(duration, callback).Timed(TweenClock.Unscaled);
    }

    protected void CancelDelayCall()
    {
        m_DelayedCallTween?.Stop();
        m_DelayedCallTween = null;
    }
}
