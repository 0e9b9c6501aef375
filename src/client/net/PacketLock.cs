/// <summary>Says that a request is under way. Its sender takes the lock and its reply releases it; meanwhile no second one goes out.</summary>
public static class PacketLock<T> where T : Packet
{
    /// <summary>Lets the player go on; the request still waits for its reply.</summary>
    public static void UnlockOnlyScreenLock() { }
}
