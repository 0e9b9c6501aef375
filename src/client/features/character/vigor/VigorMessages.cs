public sealed partial class SC_CharacterVigor() : Packet(CSID.SC_CharacterVigor)
{
    public uint vigor;
    public uint resetCount;
}

public sealed partial class CS_ResetCharacterVigor() : Packet(CSID.CS_ResetCharacterVigor)
{
    public long charNo;
    /// <summary>
    /// The price goes out in two parts, user cash and character cash. The reply gives what remains
    /// of each, and the user's bonus cash apart.
    /// </summary>
    public int reqUseUserCash;
    public int reqUseCharCash;
}

/// <summary>The new vigor follows in a <see cref="SC_CharacterVigor"/>.</summary>
public sealed partial class SC_ResetCharacterVigor() : Packet(CSID.SC_ResetCharacterVigor)
{
    public E_RESULT eResult;
    public long charNo;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
}
