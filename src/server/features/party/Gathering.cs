namespace Server;

/// <summary>Players who wait to enter one map together: a queue, or the ready check of a party.</summary>
/// <param name="Since">In seconds since 1970.</param>
/// <param name="Party">Null for a queue, and for members of a guild.</param>
internal sealed record Gathering(long Key, MatchArgument Argument, PartyRuleData Rule, int Since, PartyGroup? Party)
{
    /// <summary>Its first player chooses who comes along; otherwise it is a queue.</summary>
    public bool IsReadyCheck { get; init; }

    /// <summary>Its leader has started it, and reads no more answers.</summary>
    public bool IsStarting { get; set; }

    /// <summary>It starts when so many have come.</summary>
    public required int Size { get; init; }

    /// <summary>Those who come along; in a ready check its leader first.</summary>
    public List<Player> Players { get; } = [];

    /// <summary>Residents of the leader's guild whom he has chosen. They need no answer.</summary>
    public List<Character> Comrades { get; } = [];

    /// <summary>In a queue, the players of whole parties, each for itself.</summary>
    public List<List<Player>> Groups { get; } = [];

    /// <summary>Those who have not answered the ready check yet.</summary>
    public List<Player> Asked { get; } = [];

    /// <summary>The user numbers of everybody in the ready check, whatever he has answered.</summary>
    public List<long> Invitees { get; } = [];

    /// <summary>The character who has called for support; 0 for none.</summary>
    public long Caller { get; set; }

    /// <summary>Those who follow the call have until then to come.</summary>
    public DateTime HelpersUntil { get; set; }

    public bool IsFull => Players.Count + Comrades.Count >= Size;

    public bool IsFor(MatchArgument other) => (Argument.matchType, Argument.mapIndex, Argument.playType) == (other.matchType, other.mapIndex, other.playType);

    public void TellCount()
    {
        Players.ForEach(player => player.Send(DescribeCount()));
        if (Argument.matchType == E_MATCH_TYPE.GENOCIDE_DUNGEON_MATCH)
            Players.ForEach(player => player.Send(new SC_GenocideDungeonJoinMatchNotify { goalCount = Size, currentCount = Players.Count }));
    }

    public void TellAnswers()
    {
        if (IsStarting)
            return;

        long[] accepted = [.. Players.Select(UserOf)];
        Players[0].Send(new SC_ResultManualMatch
        {
            eResult = E_RESULT.SUCCESSED,
            joinKey = Key,
            inviteePlayers = [.. Invitees],
            acceptedPlayers = accepted,
            failedInviteePlayers = [.. Invitees.Except(accepted).Except(Asked.Select(UserOf))],
        });
    }

    /// <summary>Tells a player why he does not come along, and ends the matching in his client.</summary>
    public void Dismiss(Player player, E_RESULT reason)
    {
        player.Send(new SC_MatchingErrorNotify { result = reason, joinKey = Key });
        player.Refuse<SC_MatchingNotify>(reason);
    }

    private SC_MatchingNotify DescribeCount() => new()
    {
        result = E_RESULT.SUCCESSED,
        joinKey = Key,
        matchArgument = Argument,
        currentMemberCount = (byte)Players.Count,
        maxMemberCount = (byte)Size,
        isManual = IsReadyCheck,
        firstPlayerMatchingStartTime = Since,
    };

    private static long UserOf(Player player) => player.Character.User.Number;
}
