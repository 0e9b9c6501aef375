namespace Engine;

/// <summary>Plays the tweens of a host.</summary>
public sealed class TweenSystem : HostSystem<TweenSystem>
{
    private readonly List<Tween> tweens = [];

    /// <summary>In the order in which they began; some may have ended in this frame.</summary>
    internal IReadOnlyList<Tween> Tweens => tweens;

    public override void FixedStep() => Run(isFixed: true);

    public override void Tween()
    {
        Run(isFixed: false);
        tweens.RemoveAll(static tween => !(tween.IsListed = tween.IsRunning));
    }

    internal void Enlist(Tween tween)
    {
        if (tween.IsListed)
            return;

        tween.IsListed = true;
        tweens.Add(tween);
    }

    private void Run(bool isFixed)
    {
        // What begins meanwhile waits for the next pass.
        var count = tweens.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = tweens[i];
            if (!tween.IsRunning || tween.Clock == TweenClock.Fixed != isFixed)
                continue;

            if (tween.IsAbandoned)
                tween.Drop();
            else if (isFixed)
                tween.Advance(Clock.FixedStep);
            else
                tween.Advance(tween.BeganIn == Clock.Frame ? 0 : tween.Clock == TweenClock.Unscaled ? Clock.UnscaledDelta : Clock.Delta);
        }
    }
}
