/// <summary>Applies the colour that the last dye drew.</summary>
public sealed class CS_CharacterColorDye() : Packet(CSID.CS_CharacterColorDye)
{
    public override void SerializeBody(Serializer se) { }
}

public sealed class SC_CharacterColorDye() : Packet(CSID.SC_CharacterColorDye)
{
    public E_RESULT eResult;

    /// <summary>By <see cref="E_CHARACTER_FORM"/>.</summary>
    public ushort[] pForm = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref pForm, (int)E_CHARACTER_FORM.MAX);
    }
}

/// <summary>What a dye drew; the server holds it until it is applied.</summary>
public sealed class SC_CharacterCachedColorDye() : Packet(CSID.SC_CharacterCachedColorDye)
{
    public E_RESULT eResult;
    public long charNo;
    public E_CHARACTER_FORM form;
    public ushort colorIndex;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref charNo);
        PackHelper.Serialize(se, ref form);
        se.Serialize(ref colorIndex);
    }
}
