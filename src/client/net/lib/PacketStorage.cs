namespace BNLib;

public readonly record struct PacketValue(Session Session, Packet Packet);

/// <summary>
/// Messages on their way from one thread to another, in order of arrival. A session's send queue also keeps here
/// whether a send is under way.
/// </summary>
public sealed class PacketStorage
{
    private readonly Queue<PacketValue> _queue = new(100);
    private SpinFlag _lockFlag;
    private SpinFlag _flag;

    public void SpinLockEnter() => _lockFlag.Enter();

    public void SpinLockExit() => _lockFlag.Leave();

    /// <summary>Takes the right to send; it stays taken until <see cref="Leave"/> or <see cref="Reset"/>.</summary>
    public bool TryEnter() => _flag.TryEnter();

    public void Leave() => _flag.Leave();

    public void Push(PacketValue value)
    {
        SpinLockEnter();
        try
        {
            _queue.Enqueue(value);
        }
        finally
        {
            SpinLockExit();
        }
    }

    public PacketValue? Peek()
    {
        SpinLockEnter();
        try
        {
            return _queue.TryPeek(out var value) ? value : null;
        }
        finally
        {
            SpinLockExit();
        }
    }

    public PacketValue? Pop()
    {
        SpinLockEnter();
        try
        {
            return _queue.TryDequeue(out var value) ? value : null;
        }
        finally
        {
            SpinLockExit();
        }
    }

    /// <summary>Moves everything to the end of the list, under one hold of the lock.</summary>
    public void PopAll(List<PacketValue> popedPacketValues)
    {
        SpinLockEnter();
        try
        {
            while (_queue.TryDequeue(out var value))
                popedPacketValues.Add(value);
        }
        finally
        {
            SpinLockExit();
        }
    }

    public void Reset()
    {
        SpinLockEnter();
        try
        {
            _queue.Clear();
            Leave();
        }
        finally
        {
            SpinLockExit();
        }
    }
}
