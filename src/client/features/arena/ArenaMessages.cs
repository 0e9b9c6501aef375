/// <summary>Asks how the arena stands, before the player enters its lobby.</summary>
public sealed partial class CS_ArenaPvpPreEnterLobby() : Packet(CSID.CS_ArenaPvpPreEnterLobby)
{
    public long charNo;
}

/// <summary>Asks how the colosseum stands, before the player enters its lobby.</summary>
public sealed partial class CS_ArenaColosseumPreEnterLobby() : Packet(CSID.CS_ArenaColosseumPreEnterLobby)
{
    public long charNo;
}

/// <summary>Chooses which of the character's two ranks stands beside its name.</summary>
public sealed partial class CS_ChangeTierIconShowType() : Packet(CSID.CS_ChangeTierIconShowType)
{
    public E_TIER_ICON_SHOW_TYPE tierIconShowType;
}

/// <summary>A character's choice, for the player and for those who see him.</summary>
public sealed partial class SC_ChangeTierIconShowType() : Packet(CSID.SC_ChangeTierIconShowType)
{
    public long charNo;
    public E_TIER_ICON_SHOW_TYPE tierIconShowType;
}
