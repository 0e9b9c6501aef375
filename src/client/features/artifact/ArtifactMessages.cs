public sealed partial class CS_CharacterArtifactEnchant() : Packet(CSID.CS_CharacterArtifactEnchant)
{
    public int artifactIndex;
    public int slotIndex;
}

public sealed partial class SC_CharacterArtifactEnchant() : Packet(CSID.SC_CharacterArtifactEnchant)
{
    public E_RESULT result;
    public int artifactIndex;
    public int slotIndex;
    /// <summary>
    /// The level after the attempt, stored as it comes, for a failed attempt too.
    /// </summary>
    public int resultEnchantLevel;

    /// <summary>The material, and how much of it is left.</summary>
    public int requiredItemSerial;
    /// <summary>
    /// What remains, not what was spent; it is narrowed to ushort when applied.
    /// </summary>
    public int remainItemAmount;
    public E_PRICE_TYPE costType;
    public int remainCost;
}
