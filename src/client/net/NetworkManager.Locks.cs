using Engine;

// The clock behind PacketLock<T>: what is not unlocked in time goes by itself.
public sealed partial class NetworkManager
{
    private readonly Dictionary<string, PacketLockInfo> m_PacketLockInfos = [];

    /// <summary>Counts the lines to the game server: no reply comes to what was asked for on an earlier one.</summary>
    public int Line { get; private set; }

    /// <param name="lockTime">Seconds of game time after which the lock goes by itself.</param>
    /// <param name="timeOverCallback">Called then.</param>
    /// <param name="useScreenLock">Also keeps the player from pressing anything meanwhile.</param>
    public void Lock(string lockKey, float lockTime, Action? timeOverCallback, bool useScreenLock)
    {
        m_PacketLockInfos[lockKey] = new(Clock.Time + lockTime, timeOverCallback, Intent.Current);
        if (useScreenLock)
            UI_ScreenLock.Lock(lockKey, lockTime, null, UI_ScreenLock.LockMessageTypes.Normal);
    }

    public void Unlock(string lockKey, bool unlockOnlyScreenLock)
    {
        if (!unlockOnlyScreenLock)
            m_PacketLockInfos.Remove(lockKey);
        UI_ScreenLock.Unlock(lockKey);
    }

    /// <summary>A lost line is back.</summary>
    public void ExpireLocks()
    {
        Line++;
        foreach (var (key, info) in m_PacketLockInfos.ToArray())
            Expire(key, info);
    }

    /// <summary>One a frame is enough.</summary>
    private void RetireOneLock()
    {
        foreach (var (key, info) in m_PacketLockInfos)
        {
            if (info.ExpireTime >= Clock.Time)
                continue;

            Expire(key, info);
            return;
        }
    }

    private void Expire(string key, PacketLockInfo info)
    {
        // Gone before the callback runs, which may send the request again.
        Unlock(key, unlockOnlyScreenLock: false);
        using var scope = info.Intent.Resume();
        try
        {
            info.TimeOverCallback?.Invoke();
        }
        catch (Exception exception)
        {
            CrashReporter.instance.LogException(exception);
        }
    }

    private readonly record struct PacketLockInfo(float ExpireTime, Action? TimeOverCallback, Intent Intent);
}
