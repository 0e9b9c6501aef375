public partial class SquadInfo
{
    public PartyMember? GetPartyMember(uint actorID) => null;
}
