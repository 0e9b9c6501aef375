/// <summary>Asks how many entry tickets other characters have.</summary>
public sealed class CS_InquiryTicketInfo() : Packet(CSID.CS_InquiryTicketInfo)
{
    public E_TICKET_TYPE ticketType;
    public long charNo;
    public long partyKey;
    public long[] charNoList = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref ticketType);
        se.Serialize(ref charNo);
        se.Serialize(ref partyKey);
        se.SerializeVector(ref charNoList);
    }
}

/// <summary>One for each character that was asked about.</summary>
public sealed class SC_InquiryTicketInfo() : Packet(CSID.SC_InquiryTicketInfo)
{
    public E_RESULT result;
    public long charNo;
    public E_TICKET_TYPE ticketType;
    public int ticketCount;
    public long remainArenaCoin;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref charNo);
        PackHelper.Serialize(se, ref ticketType);
        se.Serialize(ref ticketCount);
        se.Serialize(ref remainArenaCoin);
    }
}
