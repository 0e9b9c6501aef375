using System.Collections;
using Engine;

/// <summary>
/// The queue of presentations that take over the screen. At most one of each type is current; the next waiting one starts
/// when none is.
/// </summary>
public sealed class DirectionManager : SingletonBehaviour<DirectionManager>
{
    private readonly LinkedList<Direction> directions = [];
    private readonly Dictionary<DirectionType, Direction> currentDirections = new(DirectionTypeComparer.Comparer);

    /// <summary>Holds the current directions while they are being interrupted.</summary>
    private readonly List<Direction> removes = [];

    internal ICollection<Direction> Current => currentDirections.Values;

    public void Initialize() => Clear();

    /// <summary>Does nothing while a direction of that type is current.</summary>
    /// <param name="finish">Called when another direction interrupts this one.</param>
    public void Add(OnStart? start, DirectionParameter? param, OnFinish? finish)
    {
        var direction = new Direction(start, param, finish);
        if (!currentDirections.ContainsKey(direction.type))
            Add(direction);
    }

    public void Add(Direction direction)
    {
        switch (direction.addType)
        {
            case DirectionAddType.Force:
                StopAll();
                Play(direction);
                break;
            case DirectionAddType.HoldAndPlay:
                KeepAll();
                Play(direction);
                break;
            case DirectionAddType.Play:
                Play(direction);
                break;
            case DirectionAddType.KeepFirst:
                KeepFirst(direction, autoPlay: true);
                break;
            default:
                KeepLast(direction);
                break;
        }
    }

    public void Play(Direction direction) => StartRoutine(CoPlay(direction));

    public void KeepFirst(Direction direction, bool autoPlay)
    {
        if (autoPlay && currentDirections.Count == 0)
            Play(direction);
        else
            directions.AddFirst(direction);
    }

    public void KeepLast(Direction direction)
    {
        if (currentDirections.Count == 0)
            Play(direction);
        else
            directions.AddLast(direction);
    }

    public void PlayNext()
    {
        if (currentDirections.Count > 0 || directions.First is not { Value: var next })
            return;

        directions.RemoveFirst();
        Play(next);
    }

    /// <summary>Interrupts and drops all current directions.</summary>
    public void StopAll()
    {
        removes.AddRange(currentDirections.Values);
        ClearCurrent();
    }

    /// <summary>Interrupts all current directions; those with a stop handler are played again later.</summary>
    public void KeepAll()
    {
        foreach (var direction in currentDirections.Values.Where(static direction => direction.validOnFinish))
            directions.AddFirst(direction);
        StopAll();
    }

    public void ClearCurrent()
    {
        for (var i = 0; i < removes.Count; i++)
            removes[i].Stop();
        removes.Clear();
        currentDirections.Clear();
    }

    /// <summary>Ends the current direction of a type without calling its stop handler.</summary>
    public void Stop(DirectionType type)
    {
        if (currentDirections.Remove(type) && removes.Count == 0)
            PlayNext();
    }

    public void Remove(Direction direction) => Stop(direction.type);

    public void RemoveFromWait(DirectionType type)
    {
        if (directions.FirstOrDefault(direction => direction.type == type) is { } first)
            directions.Remove(first);
    }

    /// <summary>Forgets all directions without calling any handler.</summary>
    public void Clear()
    {
        currentDirections.Clear();
        directions.Clear();
        removes.Clear();
    }

    private IEnumerator CoPlay(Direction direction)
    {
        if (!direction.canPlay)
        {
            KeepFirst(direction, autoPlay: true);
            yield break;
        }

        if (direction.delay > 0)
            yield return Wait.Seconds(direction.delay);
        if (currentDirections.TryAdd(direction.type, direction))
            direction.Play();
        else
            KeepFirst(direction, autoPlay: false);
    }
}
