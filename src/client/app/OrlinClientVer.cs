/// <summary>A client's version as one number.</summary>
public struct OrlinClientVer
{
    /// <summary>What the servers are told; 0 is no version.</summary>
    public static long GetVerForPacket() => 0;
}
