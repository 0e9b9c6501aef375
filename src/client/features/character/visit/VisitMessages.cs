public sealed partial class CS_CharacterPublicInfo() : Packet(CSID.CS_CharacterPublicInfo)
{
    public long targetUserNo;
    public long charNo;
}

public sealed partial class SC_CharacterPublicInfo() : Packet(CSID.SC_CharacterPublicInfo)
{
    public E_RESULT result;
    public long targetUserNo;
    /// <summary>
    /// A struct, so it is never null, whatever the result; its strings and arrays can be.
    /// </summary>
    public PublicCharacter publicCharacter;
}
