public partial class Party
{
    /// <summary>
    /// Finds nobody for any number, so callers must handle null.
    /// </summary>
    public PartyMember? GetPartyMemberByCharacterNumber(long characterNumber) => null;

    /// <summary>
    /// Also null for any number.
    /// </summary>
    public PartyInvitedUser? GetPartyInvitedUserByCharacterNumber(long characterNumber) => null;
}

public partial class PartyInvitedUser;
