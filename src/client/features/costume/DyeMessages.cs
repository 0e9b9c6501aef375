/// <summary>Applies the colour that the last dye drew.</summary>
public sealed class CS_CharacterColorDye() : Packet(CSID.CS_CharacterColorDye)
{
    public override void SerializeBody(Serializer se) { }
}

public sealed partial class SC_CharacterColorDye() : Packet(CSID.SC_CharacterColorDye)
{
    public E_RESULT eResult;

    /// <summary>By <see cref="E_CHARACTER_FORM"/>.</summary>
    [Count((int)E_CHARACTER_FORM.MAX)] public ushort[] pForm = [];
}

/// <summary>What a dye drew; the server holds it until it is applied.</summary>
public sealed partial class SC_CharacterCachedColorDye() : Packet(CSID.SC_CharacterCachedColorDye)
{
    public E_RESULT eResult;
    public long charNo;
    public E_CHARACTER_FORM form;
    public ushort colorIndex;
}
