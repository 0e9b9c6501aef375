public sealed class SC_CharacterWingCollectionGet() : Packet(CSID.SC_CharacterWingCollectionGet)
{
    public E_RESULT result;
    public long charNo;
    public WingCollectioninfo[] wingCollectionInfoVec = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref charNo);
        se.SerializeVector(ref wingCollectionInfoVec);
    }
}

public sealed class CS_CharacterWingCollectionSet() : Packet(CSID.CS_CharacterWingCollectionSet)
{
    public WingCollectioninfo wingCollectionInfo;

    public override void SerializeBody(Serializer se) => wingCollectionInfo.Serialize(se);
}

public sealed class SC_CharacterWingCollectionSet() : Packet(CSID.SC_CharacterWingCollectionSet)
{
    public E_RESULT result;
    public long charNo;
    public WingCollectioninfo wingCollectionInfo;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref charNo);
        wingCollectionInfo.Serialize(se);
    }
}

public sealed class SC_ItemAttributeCollectionInit() : Packet(CSID.SC_ItemAttributeCollectionInit)
{
    public AttributeCollectionInfo[] infoVec = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref infoVec);
}

public sealed class CS_ItemAttributeCollectionActive() : Packet(CSID.CS_ItemAttributeCollectionActive)
{
    public int collectionIndex;

    public override void SerializeBody(Serializer se) => se.Serialize(ref collectionIndex);
}

public sealed class SC_ItemAttributeCollectionActive() : Packet(CSID.SC_ItemAttributeCollectionActive)
{
    public E_RESULT result;
    public int collectionIndex;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref collectionIndex);
    }
}
