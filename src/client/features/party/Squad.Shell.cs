public partial class Squad
{
    public List<CharacterObject> MemberList { get; } = [];

    /// <summary>
    /// Null is a permitted answer, so check it before use.
    /// </summary>
    public PartyMember? GetPartyMember(uint actorID) => null;

    public PartyMember? GetPartyBot(uint actorID) => null;
}
