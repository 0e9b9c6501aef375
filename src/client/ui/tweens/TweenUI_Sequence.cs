using Engine;

/// <summary>Plays the phases of several tweens together, each at its own delay. Inactive ones are left out.</summary>
[Addition]
public sealed class TweenUI_Sequence : BComponent
{
    public TweenUI[] tweens = [];

    public Sequence? Sequence { get; private set; }

    public bool IsPlaying => Sequence is { IsPlaying: true };

    /// <summary>Opens, and then sways.</summary>
    public Sequence DOOpen()
    {
        Sequence?.Stop();
        var opening = Play(static tween => tween.OpenParam, static tween => tween.DOOpen());
        opening.WhenComplete(() => DOIdle());
        return opening;
    }

    public Sequence DOIdle()
    {
        Stop();
        var idling = Play(static tween => tween.IdleParam, static tween => tween.DOIdle());
        idling.Looped(Tween.Endless, LoopKind.BackAndForth);
        return idling;
    }

    public Sequence DOClose()
    {
        Sequence?.Stop();
        return Play(static tween => tween.CloseParam, static tween => tween.DOClose());
    }

    /// <summary>Ends what plays at its end, with all that belongs to completion.</summary>
    public void Stop() => Sequence?.Stop(complete: true);

    private Sequence Play(Func<TweenUI, ITweenParam> phase, Func<TweenUI, Tween> start)
    {
        var sequence = Tweens.Sequence();
        foreach (var tween in tweens)
        {
            if (tween.Exists() && tween.Owner.IsLive && phase(tween) is { Duration: > 0 } param)
                sequence.Insert(param.Delay, start(tween));
        }
        sequence.Tagged(this);
        return Sequence = sequence;
    }
}
