/// <summary>Another player calls this one to his place.</summary>
public sealed class SC_RequestSummonFriend() : Packet(CSID.SC_RequestSummonFriend)
{
    public int reqUserServerIndex;
    public long reqHostFieldSn;
    public uint reqHostDisplayIndex;
    public long reqUserNo;
    public long reqCharNo;
    public string reqUserNick = "";
    public int mapIndex;
    public E_FIELD_JOIN_TYPE fieldJoinType;

    /// <summary>
    /// The order of these calls is the layout of the body, so a field added, dropped or moved here
    /// needs the same change at the sender. The enum goes through PackHelper, the other fields
    /// through the serializer itself.
    /// </summary>
    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref reqUserServerIndex);
        se.Serialize(ref reqHostFieldSn);
        se.Serialize(ref reqHostDisplayIndex);
        se.Serialize(ref reqUserNo);
        se.Serialize(ref reqCharNo);
        se.Serialize(ref reqUserNick);
        se.Serialize(ref mapIndex);
        PackHelper.Serialize(se, ref fieldJoinType);
    }
}
