namespace BNLib;

/// <summary>Keeps used messages of the classes that travel all the time, so that they are not made anew for every frame.</summary>
public static class PacketPool
{
    private static readonly Dictionary<Type, Queue<Packet>> pool = [];
    private static SpinFlag s_LockFlag;

    public static void SpinLockEnter() => s_LockFlag.Enter();

    public static void SpinLockExit() => s_LockFlag.Leave();

    /// <summary>Makes <typeparamref name="T"/> pooled: whoever receives or sends it gives it back after its last use.</summary>
    public static void RegisterPooledPacket<T>() where T : Packet
    {
        SpinLockEnter();
        try
        {
            pool.TryAdd(typeof(T), new Queue<Packet>());
        }
        finally
        {
            SpinLockExit();
        }
    }

    /// <summary>A used message, whose fields still hold their old values, or a new one.</summary>
    public static T Get<T>() where T : Packet, new()
    {
        SpinLockEnter();
        try
        {
            if (pool.TryGetValue(typeof(T), out var free) && free.TryDequeue(out var packet))
                return (T)packet;
        }
        finally
        {
            SpinLockExit();
        }
        return new T();
    }

    /// <summary>Takes the message back if its class is pooled.</summary>
    public static void Return(Packet packet)
    {
        SpinLockEnter();
        try
        {
            if (pool.TryGetValue(packet.GetType(), out var free))
                free.Enqueue(packet);
        }
        finally
        {
            SpinLockExit();
        }
    }
}
