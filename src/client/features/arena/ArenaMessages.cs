/// <summary>Asks how the arena stands, before the player enters its lobby.</summary>
public sealed class CS_ArenaPvpPreEnterLobby() : Packet(CSID.CS_ArenaPvpPreEnterLobby)
{
    public long charNo;

    public override void SerializeBody(Serializer se) => se.Serialize(ref charNo);
}

/// <summary>Asks how the colosseum stands, before the player enters its lobby.</summary>
public sealed class CS_ArenaColosseumPreEnterLobby() : Packet(CSID.CS_ArenaColosseumPreEnterLobby)
{
    public long charNo;

    public override void SerializeBody(Serializer se) => se.Serialize(ref charNo);
}

/// <summary>Chooses which of the character's two ranks stands beside its name.</summary>
public sealed class CS_ChangeTierIconShowType() : Packet(CSID.CS_ChangeTierIconShowType)
{
    public E_TIER_ICON_SHOW_TYPE tierIconShowType;

    public override void SerializeBody(Serializer se) => PackHelper.Serialize(se, ref tierIconShowType);
}

/// <summary>A character's choice, for the player and for those who see him.</summary>
public sealed class SC_ChangeTierIconShowType() : Packet(CSID.SC_ChangeTierIconShowType)
{
    public long charNo;
    public E_TIER_ICON_SHOW_TYPE tierIconShowType;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        PackHelper.Serialize(se, ref tierIconShowType);
    }
}
