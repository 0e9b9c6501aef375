using Engine;

/// <summary>
/// Says that a request is under way. Its sender takes the lock and its reply releases it; meanwhile no second one goes out. Without a
/// reply it lapses after five seconds.
/// </summary>
public static class PacketLock<T> where T : Packet
{
    public const float WAIT_SECONDS = 5;

    private static readonly string Key = typeof(T).Name;
    private static bool m_isLock;
    private static float m_lockTime;

    /// <summary>A request that was under way when the player left the game, or lost the line, waits for nothing any more.</summary>
    private static NetworkManager? m_network;
    private static int m_line;

    /// <summary>Called when no reply came in time. The next <see cref="Lock"/> takes it over as it is then.</summary>
    public static Action? OnTimeOver { get; set; }

    public static bool IsLock
    {
        get
        {
            CheckWaitTime();
            return m_isLock;
        }
    }

    /// <param name="useScreenLock">The player can press nothing until the reply.</param>
    public static void Lock(bool useScreenLock)
    {
        if (IsLock)
            return;

        m_network = NetworkManager.instance;
        if (m_network.Exists())
        {
            m_network.Lock(Key, WAIT_SECONDS, OnTimeOver, useScreenLock);
            m_line = m_network.Line;
        }
        m_lockTime = Clock.Time;
        m_isLock = true;
    }

    public static void Unlock()
    {
        Release(onlyScreenLock: false);
        m_isLock = false;
    }

    /// <summary>Lets the player go on; the request still waits for its reply.</summary>
    public static void UnlockOnlyScreenLock() => Release(onlyScreenLock: true);

    public static void CheckWaitTime()
    {
        if (Clock.Time > m_lockTime + WAIT_SECONDS || m_network != NetworkManager.instance || m_network.Exists() && m_line != m_network.Line)
            m_isLock = false;
    }

    private static void Release(bool onlyScreenLock)
    {
        if (NetworkManager.instance is var network && network.Exists())
            network.Unlock(Key, onlyScreenLock);
    }
}
