/// <summary>
/// Asks for the holy dungeons that stand open and carries the server's list of them. The request
/// has no body of its own; the answer holds a flag and an array whose elements serialize
/// themselves.
/// </summary>
public sealed class CS_HolyDungeonOpenInfo() : Packet(CSID.CS_HolyDungeonOpenInfo);

public sealed class SC_HolyDungeonOpenInfo() : Packet(CSID.SC_HolyDungeonOpenInfo)
{
    public bool byClientRequest;
    public HolyDungeonOpenInfo[] openList = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref byClientRequest);
        se.SerializeVector(ref openList);
    }
}

/// <summary>A dungeon that a realm has opened by winning a holy war.</summary>
public struct HolyDungeonOpenInfo : ISerializer<HolyDungeonOpenInfo>
{
    public int conflictIndex;
    public int dungeonIndex;
    public E_REALM ownRealm;
    public int remainSeconds;
    public float tarskWinningRatio;
    public float hollinWinningRatio;

    /// <summary>
    /// The order of these calls is the layout on the wire, so a field added or moved here must
    /// change at the other end too.
    /// </summary>
    public void Serialize(Serializer se)
    {
        se.Serialize(ref conflictIndex);
        se.Serialize(ref dungeonIndex);
        PackHelper.Serialize(se, ref ownRealm);
        se.Serialize(ref remainSeconds);
        se.Serialize(ref tarskWinningRatio);
        se.Serialize(ref hollinWinningRatio);
    }
}
