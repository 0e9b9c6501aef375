namespace Server;

/// <summary>
/// A run in phases that everybody on the host goes through together: they gather, watch, count down, fight, and see the end. A
/// phase leads to the next one when its time is up, or sooner when the contest says so. Whoever comes back is told where it is.
/// </summary>
internal abstract class Contest : TimedRun
{
    private int turn;
    private DateTime ends;
    private Action next = static () => { };

    public FIELD_STATE Phase { get; private set; } = FIELD_STATE.IDLE;

    public TimeSpan Remaining => ends > World.Clock.Now ? ends - World.Clock.Now : TimeSpan.Zero;

    public override void OnEntered(PlayerActor actor)
    {
        if (Phase == FIELD_STATE.IDLE)
            OnGathering();
        else
            TellPhase(actor);
    }

    /// <summary>Tells a player of the phase that it is in.</summary>
    public virtual void TellPhase(PlayerActor actor) => actor.Send(new SC_FieldInfo { state = Phase, stateRemainSec = (int)Math.Ceiling(Remaining.TotalSeconds) });

    /// <summary>Begins the next phase without waiting for it.</summary>
    public void SkipPhase() => next();

    /// <summary>The first player has come: time for the first phase.</summary>
    protected abstract void OnGathering();

    /// <param name="then">Begins the next phase; not called when another one has begun meanwhile.</param>
    protected void Begin(FIELD_STATE phase, int seconds, Action then)
    {
        var own = ++turn;
        (Phase, ends, next) = (phase, World.Clock.Now.AddSeconds(seconds), then);
        foreach (var actor in Host.Players)
            TellPhase(actor);
        Host.After(TimeSpan.FromSeconds(seconds), () =>
        {
            if (turn == own)
                then();
        });
    }
}
