public partial class SquadInfo
{
    /// <summary>
    /// May give null, which the caller has to handle.
    /// </summary>
    public PartyMember? GetPartyMember(uint actorID) => null;

    public PartyMember? GetPartyBot(uint actorID) => null;
}
