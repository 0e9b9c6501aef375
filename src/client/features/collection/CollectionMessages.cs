/// <summary>The character's reputation has grown.</summary>
public sealed partial class SC_CharacterGetReputation() : Packet(CSID.SC_CharacterGetReputation)
{
    /// <summary>
    /// The handler checks this first and ignores the other two fields unless it is SUCCESSED.
    /// </summary>
    public E_RESULT result;
    /// <summary>
    /// A long in the message, but the handler casts it to int, so a level must fit in one.
    /// </summary>
    public long rptLevel;
    /// <summary>
    /// The total, not the gain: SetReputation overwrites the stored points with it.
    /// </summary>
    public long rpt;
}

/// <summary>
/// Has no fields of its own; the packet id is the whole request.
/// </summary>
public sealed class CS_CharacterWingCollectionGet() : Packet(CSID.CS_CharacterWingCollectionGet);

public sealed partial class SC_CharacterWingCollectionGet() : Packet(CSID.SC_CharacterWingCollectionGet)
{
    public E_RESULT result;
    public long charNo;
    /// <summary>
    /// One entry for each wing, told apart by wingitemIndex; empty rather than null until it is
    /// filled.
    /// </summary>
    public WingCollectioninfo[] wingCollectionInfoVec = [];
}

public sealed partial class CS_CharacterWingCollectionSet() : Packet(CSID.CS_CharacterWingCollectionSet)
{
    public WingCollectioninfo wingCollectionInfo;
}

public sealed partial class SC_CharacterWingCollectionSet() : Packet(CSID.SC_CharacterWingCollectionSet)
{
    public E_RESULT result;
    public long charNo;
    public WingCollectioninfo wingCollectionInfo;
}

public sealed partial class SC_ItemAttributeCollectionInit() : Packet(CSID.SC_ItemAttributeCollectionInit)
{
    public AttributeCollectionInfo[] infoVec = [];
}

public sealed partial class CS_ItemAttributeCollectionActive() : Packet(CSID.CS_ItemAttributeCollectionActive)
{
    public int collectionIndex;
}

public sealed partial class SC_ItemAttributeCollectionActive() : Packet(CSID.SC_ItemAttributeCollectionActive)
{
    public E_RESULT result;
    /// <summary>
    /// Only the index comes back, so the kind of item and the attribute must be looked up from the
    /// collection table by it.
    /// </summary>
    public int collectionIndex;
}
