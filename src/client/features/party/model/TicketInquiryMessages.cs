/// <summary>Asks how many entry tickets other characters have.</summary>
public sealed partial class CS_InquiryTicketInfo() : Packet(CSID.CS_InquiryTicketInfo)
{
    public E_TICKET_TYPE ticketType;
    public long charNo;
    public long partyKey;
    public long[] charNoList = [];
}

/// <summary>One for each character that was asked about.</summary>
public sealed partial class SC_InquiryTicketInfo() : Packet(CSID.SC_InquiryTicketInfo)
{
    public E_RESULT result;
    public long charNo;
    public E_TICKET_TYPE ticketType;
    public int ticketCount;
    public long remainArenaCoin;
}
