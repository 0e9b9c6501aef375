public sealed class CS_HolyDungeonOpenInfo() : Packet(CSID.CS_HolyDungeonOpenInfo);

public sealed partial class SC_HolyDungeonOpenInfo() : Packet(CSID.SC_HolyDungeonOpenInfo)
{
    public bool byClientRequest;
    public HolyDungeonOpenInfo[] openList = [];
}

/// <summary>A dungeon that a realm has opened by winning a holy war.</summary>
public partial struct HolyDungeonOpenInfo : ISerializer<HolyDungeonOpenInfo>
{
    public int conflictIndex;
    public int dungeonIndex;
    public E_REALM ownRealm;
    public int remainSeconds;
    public float tarskWinningRatio;
    public float hollinWinningRatio;
}
