public sealed partial class CS_CharacterNickChange() : Packet(CSID.CS_CharacterNickChange)
{
    public long charNo;
    public string charNick = "";
    public int itemSerialMaterial;
}

/// <summary>Goes to everybody on the host.</summary>
public sealed partial class SC_CharacterNickChange() : Packet(CSID.SC_CharacterNickChange)
{
    public E_RESULT eResult;
    public long charNo;
    public string charNick = "";
    public int itemSerialMaterial;
    public ushort MaterialStackAfterConsume;
}

/// <summary>Until when the character counts as returning or as new, in epoch seconds.</summary>
public sealed partial class SC_CharacterUsageStatus() : Packet(CSID.SC_CharacterUsageStatus)
{
    public int returnedTill;
    public int newTill;
}
