/// <summary>Buys a buff of the guild for another member.</summary>
public sealed class CS_GuildMemberGiftBuff() : Packet(CSID.CS_GuildMemberGiftBuff)
{
    public ushort category;
    public ushort buffLevel;
    public long targetCharNo;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref category);
        se.Serialize(ref buffLevel);
        se.Serialize(ref targetCharNo);
    }
}

public sealed class SC_GuildMemberGiftBuff() : Packet(CSID.SC_GuildMemberGiftBuff)
{
    public E_RESULT result;
    public long targetCharNo;

    /// <summary>What the player has left.</summary>
    public long retGuildMark;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref targetCharNo);
        se.Serialize(ref retGuildMark);
    }
}

public sealed class SC_GuildChangeName() : Packet(CSID.SC_GuildChangeName)
{
    public E_RESULT result;
    public string guildName = "";
    public int itemSerialMaterial;
    public ushort MaterialStackAfterConsume;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref guildName);
        se.Serialize(ref itemSerialMaterial);
        se.Serialize(ref MaterialStackAfterConsume);
    }
}
