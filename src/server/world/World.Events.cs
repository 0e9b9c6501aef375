namespace Server;

/// <summary>Writes a feature's own fields into a record or message that describes a character.</summary>
internal delegate void Filler<T>(Character character, ref T record);

// How features work together without knowing each other.
internal sealed partial class World
{
    private readonly Dictionary<Type, List<(int Order, Action<object> Hear)>> listeners = [];
    private readonly Dictionary<Type, Delegate> fillers = [];

    public void AddListener<T>(Action<T> listener, int order)
    {
        if (!listeners.TryGetValue(typeof(T), out var list))
            listeners.Add(typeof(T), list = []);
        list.Insert(list.FindLastIndex(earlier => earlier.Order <= order) + 1, (order, happened => listener((T)happened)));
    }

    /// <summary>Tells those who listen for its class, at once and within the running transaction.</summary>
    public void Raise(object happened)
    {
        if (!listeners.TryGetValue(happened.GetType(), out var list))
            return;
        foreach (var listener in list)
            listener.Hear(happened);
    }

    /// <summary>
    /// As <see cref="Raise"/>, for what happens by the clock: each listener has a transaction of its own, so that one that fails takes
    /// nothing back of the others. How many have heard it is stored, should the server die in between.
    /// </summary>
    /// <param name="series">What it is one of.</param>
    /// <param name="note">Says in the last transaction that it is told.</param>
    public void Announce(string series, object happened, Action note)
    {
        var list = listeners.GetValueOrDefault(happened.GetType()) ?? [];
        for (var heard = State<HalfTold>().GetValueOrDefault(series); heard < list.Count; heard++)
        {
            // What fails is told once too, or it would fail forever.
            var (hear, next) = (list[heard].Hear, heard + 1);
            if (!TryTransact(() => { hear(happened); State<HalfTold>()[series] = next; }))
                TryTransact(() => State<HalfTold>()[series] = next);
        }
        TryTransact(() =>
        {
            State<HalfTold>().Remove(series);
            note();
        });
    }

    public void AddFiller<T>(Filler<T> filler) => fillers[typeof(T)] = Delegate.Combine(fillers.GetValueOrDefault(typeof(T)), filler);

    /// <summary>The record with the fields of every feature that has some in it.</summary>
    public T Fill<T>(Character character, T record)
    {
        (fillers.GetValueOrDefault(typeof(T)) as Filler<T>)?.Invoke(character, ref record);
        return record;
    }

    /// <summary>By series, how many listeners have heard of what is being told.</summary>
    private sealed class HalfTold : Dictionary<string, int>;
}
