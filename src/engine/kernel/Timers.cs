/*
 * Keeps delayed and repeated calls in one list and makes the due ones when Fire runs. Ending a
 * timer only blanks its entry; Fire sweeps blank entries out after its loop. That keeps indexes
 * steady while actions add or cancel timers.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Delayed and repeated calls of components, on game time.</summary>
internal sealed class Timers
{
    private readonly List<Entry> entries = [];
    private bool hasEnded;

    /// <summary>
    /// A one-shot call resumes the intent current now; a repeating one gets none.
    /// </summary>
    public void Add(Component owner, float delay, float period, Action action) =>
        entries.Add(new Entry { Owner = owner, Due = Clock.PreciseTime + delay, Period = period, Action = action, Intent = period > 0 ? Intent.None : Intent.Current });

    public bool Has(Component owner, Action action)
    {
        foreach (ref var entry in CollectionsMarshal.AsSpan(entries))
        {
            if (entry.Owner == owner && entry.Action == action)
                return true;
        }
        return false;
    }

    /// <summary>
    /// A null action ends all of the owner's timers.
    /// </summary>
    public void Cancel(Component owner, Action? action)
    {
        foreach (ref var entry in CollectionsMarshal.AsSpan(entries))
        {
            if (entry.Owner == owner && (action is null || entry.Action == action))
                End(ref entry);
        }
    }

    public void Fire()
    {
        // Timers added by an action lie beyond this count and wait for the next Fire, even without
        // delay.
        var count = entries.Count;
        for (var i = 0; i < count; i++)
        {
            // The action may add timers and so move the entries: take no reference across the call.
            var entry = entries[i];
            if (entry.Owner is null || entry.Due > Clock.PreciseTime)
                continue;

            ref var stored = ref CollectionsMarshal.AsSpan(entries)[i];
            if (entry.Owner.IsDestroyed)
            {
                End(ref stored);
                continue;
            }

            // Settled before the call, so a one-shot that throws is not repeated. Due advances
            // from its old value: with period 1 and due 1 at time 3.5, it becomes 2, and the next
            // Fire calls again.
            if (entry.Period > 0)
                stored.Due += entry.Period;
            else
                End(ref stored);

            using var scope = entry.Intent.Resume();
            try
            {
                entry.Action!();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, entry.Owner);
            }
        }

        if (hasEnded)
            entries.RemoveAll(static entry => entry.Owner is null);
        hasEnded = false;
    }

    private void End(ref Entry entry)
    {
        entry.Owner = null;
        entry.Action = null;
        hasEnded = true;
    }

    private struct Entry
    {
        public Component? Owner;
        public double Due;
        public float Period;
        public Action? Action;
        public Intent Intent;
    }
}
