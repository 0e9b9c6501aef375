using System.Numerics;

namespace Tests;

/// <summary>Counts how often an actor turns round in one frame and back again in the next.</summary>
internal sealed class Trembling(LivingObject actor)
{
    private Vector3 before, last;

    public int Times { get; private set; }

    public void Look()
    {
        var now = actor.Owner.Forward;
        if (Vector3.Dot(now, last) < 0 && Vector3.Dot(last, before) < 0)
            Times++;
        (before, last) = (last, now);
    }
}
