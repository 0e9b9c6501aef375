/// <summary>Buys a buff of the guild for another member.</summary>
public sealed partial class CS_GuildMemberGiftBuff() : Packet(CSID.CS_GuildMemberGiftBuff)
{
    public ushort category;
    public ushort buffLevel;
    public long targetCharNo;
}

public sealed partial class SC_GuildMemberGiftBuff() : Packet(CSID.SC_GuildMemberGiftBuff)
{
    public E_RESULT result;
    public long targetCharNo;

    /// <summary>What the player has left.</summary>
    public long retGuildMark;
}

public sealed partial class SC_GuildChangeName() : Packet(CSID.SC_GuildChangeName)
{
    public E_RESULT result;
    public string guildName = "";
    public int itemSerialMaterial;
    public ushort MaterialStackAfterConsume;
}
