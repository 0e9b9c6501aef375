public partial class Squad
{
    public PartyMember? GetPartyMember(uint actorID) => null;

    public PartyMember? GetPartyBot(uint actorID) => null;
}
