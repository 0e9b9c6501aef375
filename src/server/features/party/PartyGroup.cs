namespace Server;

/// <summary>Its members or its master have changed; it has no members when it has ended.</summary>
internal sealed record PartyChanged(PartyGroup Party);

/// <summary>A party. It lives in memory and ends with the server.</summary>
internal sealed class PartyGroup(World world, long key, Character founder)
{
    /// <summary>An invitation or a request to join, until it is answered or lapses.</summary>
    public sealed class Offer(Character character, int expiry)
    {
        public Character Character => character;
        public int Expiry => expiry;
    }

    public long Key => key;
    public string Title { get; set; } = "";

    /// <summary>When it may be advertised again.</summary>
    public DateTime NextNotice { get; set; }

    /// <summary>The master first.</summary>
    public List<Character> Members { get; } = [founder];
    public List<Offer> Invitations { get; } = [];
    public List<Offer> JoinRequests { get; } = [];

    public Character Master => Members[0];
    public IEnumerable<Player> Online => Members.Select(world.PlayerOf).OfType<Player>();

    /// <summary>An invited player holds a place.</summary>
    public bool IsFull => Members.Count + Invitations.Count >= PartyManager.PARTY_MEMBER_MAX_COUNT;

    public static PartyPlayer Describe(Character character) => new()
    {
        userNo = character.User.Number,
        charNo = character.Number,
        charNick = character.Name,
        charIndex = (uint)character.Class,
        charLv = character.Level,
    };

    public bool Has(Character character) => Members.Exists(member => member.Number == character.Number);

    public bool IsLedBy(Character character) => Members is [var master, ..] && master.Number == character.Number;

    public void MakeMaster(Character member)
    {
        Members.RemoveAll(other => other.Number == member.Number);
        Members.Insert(0, member);
    }

    public PartyPlayInfo Describe() => new()
    {
        partyKey = key,
        partyMasterUserNo = Master.User.Number,
        maxMembersCount = PartyManager.PARTY_MEMBER_MAX_COUNT,
        title = Title,
        invitees = [.. Invitations.Select(offer => new PartyPlayInvite { player = Describe(offer.Character), invitieExpiredEpochTime = offer.Expiry })],
        members = [.. Members.Select(DescribeMember)],
    };

    private PartyPlayMember DescribeMember(Character member) => world.PlayerOf(member) is { } player
        ? new() { player = Describe(player.Character), memberState = PartyMemberState.ONLINE }
        : new() { player = Describe(member), memberState = PartyMemberState.OFFLINE };
}
