using System.Collections;

namespace Engine;

/// <summary>
/// A stepwise routine of a component. Its steps may yield null (the next frame), a <see cref="Wait"/>, another
/// <see cref="Routine"/>, or another sequence of steps, which then runs in its place.
/// </summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator> steps = [];
    private readonly Intent intent = Intent.Current;
    private Routine? waiter;
    private object? waitsFor;
    private bool isStepping;

    internal Routine(Component owner, IEnumerator first)
    {
        Owner = owner;
        steps.Push(first);
        IsRunning = true;
    }

    public Component Owner { get; }
    public bool IsRunning { get; private set; }
    internal object? WaitsFor => waitsFor;

    /// <summary>Ends it where it stands; its finally blocks run. Harmless on one that has ended.</summary>
    public void Stop()
    {
        if (!IsRunning)
            return;

        IsRunning = false;
        Owner.Routines?.Remove(this);
        if (!isStepping)
            DropSteps();
        WakeWaiter();
    }

    /// <summary>Ends it together with all of its component; one of them that waits for it does not go on.</summary>
    internal void StopWithOthers()
    {
        if (waiter?.Owner == Owner)
            waiter = null;
        Stop();
    }

    /// <summary>Goes on unless what it waits for says otherwise.</summary>
    internal void Resume()
    {
        if (!IsRunning || isStepping)
            return;

        try
        {
            if (waitsFor is Wait { KeepWaiting: true } or Routine { IsRunning: true })
                return;
        }
        catch (Exception exception)
        {
            Log.Exception(exception, Owner);
            Stop();
            return;
        }
        Step();
    }

    internal void Step()
    {
        isStepping = true;
        using var scope = intent.Resume();
        try
        {
            Advance();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, Owner);
            Stop();
        }
        finally
        {
            isStepping = false;
        }

        if (!IsRunning)
            DropSteps();
    }

    private void Advance()
    {
        while (IsRunning)
        {
            var top = steps.Peek();
            if (top.MoveNext())
            {
                waitsFor = top.Current;
                if (waitsFor is IEnumerator inner)
                {
                    steps.Push(inner);
                    continue;
                }
                if (waitsFor is Routine other)
                {
                    if (!other.IsRunning)
                        continue;
                    other.waiter = this;
                }
                (waitsFor as Wait)?.Begin();
                return;
            }

            if (!IsRunning)
                return;

            (steps.Pop() as IDisposable)?.Dispose();
            if (steps.Count == 0)
                Stop();
        }
    }

    private void WakeWaiter()
    {
        var woken = waiter;
        waiter = null;
        if (woken is { IsRunning: true } && woken.waitsFor == this)
            woken.Resume();
    }

    private void DropSteps()
    {
        while (steps.TryPop(out var left))
        {
            try
            {
                (left as IDisposable)?.Dispose();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, Owner);
            }
        }
    }
}

internal sealed class RoutineRunner
{
    private readonly List<Routine> running = [];

    public Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        if (owner.IsDestroyed || !owner.Owner.IsLive)
        {
            Log.Warning($"{owner.Name} ({owner.GetType().Name}): no routine starts on an inactive object");
            routine.Stop();
            return routine;
        }

        (owner.Routines ??= []).Add(routine);
        routine.Step();
        if (routine.IsRunning)
            running.Add(routine);
        return routine;
    }

    /// <summary>Resumes those that wait for <paramref name="moment"/>; null stands for the plain frame.</summary>
    public void Resume(Wait? moment)
    {
        var count = running.Count;
        for (var i = 0; i < count; i++)
        {
            var routine = running[i];
            var waitsForMoment = routine.WaitsFor == Wait.FixedStep || routine.WaitsFor == Wait.EndOfFrame;
            if (moment is null ? !waitsForMoment : routine.WaitsFor == moment)
                routine.Resume();
        }

        if (moment is null)
            running.RemoveAll(static routine => !routine.IsRunning);
    }
}
