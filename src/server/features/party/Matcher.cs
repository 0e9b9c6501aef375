using static E_RESULT;

namespace Server;

/// <summary>A mode of play that groups are matched for.</summary>
/// <param name="Check">Whether a character may enter a map of it. It changes nothing.</param>
/// <param name="Reserve">Keeps a run on the map for the characters and for bots of these rows, and returns the key that their join requests bring, or <see cref="NobodyIsFree"/>.</param>
internal sealed record MatchedContent(Func<Character, int, E_RESULT> Check, Func<int, IEnumerable<Character>, IEnumerable<int>, long> Reserve)
{
    /// <summary>In place of a key: all who could take the places that are left fight elsewhere.</summary>
    public const long NobodyIsFree = 0;

    /// <summary>With more than one, players of both realms are matched against each other. A party has a side for itself and those who join it.</summary>
    public int Sides { get; init; } = 1;

    /// <summary>Each realm is a side.</summary>
    public bool IsRealmAgainstRealm { get; init; }

    /// <summary>How long the place is kept.</summary>
    public int JoinSeconds { get; init; } = 30;

    /// <summary>By map: how long the queue waits, full or not, for something that begins for all at once; null when its rule says so.</summary>
    public Func<int, TimeSpan>? Wait { get; init; }

    /// <summary>One who has nobody with him may start a manual match too.</summary>
    public bool AllowsOne { get; init; }

    /// <summary>For a player who may not come along any more when his match begins, with the map and the reason; returns the reason that he is told.</summary>
    public Func<Player, int, E_RESULT, E_RESULT>? Miss { get; init; }
}

/// <summary>Puts groups together for party contents, from a queue or by a ready check in a party. Bots take the places that stay free.</summary>
internal sealed partial class Matcher : Feature
{
    /// <summary>Of the strength of a hero in gear that fits his level, the bots of that level have so much: the fight stays his.</summary>
    private const double BotShare = 0.65;

    private readonly Dictionary<E_MATCH_TYPE, MatchedContent> contents = [];
    private readonly List<Gathering> gatherings = [];

    /// <summary>By character: the results of those who have not entered yet, for one who comes back after a lost connection.</summary>
    private readonly Dictionary<long, SC_MatchResult> results = [];

    /// <summary>By character: whose call for support he has followed into a queue; 0 for nobody's.</summary>
    private readonly Dictionary<long, long> callers = [];

    protected override void Register()
    {
        On<CS_MatchStart>(Enqueue);
        On<CS_MatchCancel>(Cancel);
        RegisterReadyChecks();
        Cheat(E_CHEAT_TYPE.FORCIBLY_MATCH, (player, _) => LaunchByCheat(player));

        When<CharacterLeaving>(leaving => Withdraw(leaving.Player), order: -1);
        When<CharacterSelected>(selected => results.Remove(selected.Player.Character.Number));
        When<HostInvited>(OnTravel);
        When<Reconnected>(reconnected => TellState(reconnected.Player));
    }

    public void Offer(E_MATCH_TYPE type, MatchedContent content) => contents.Add(type, content);

    /// <summary>The queue of a player who has called for support waits for those who follow.</summary>
    public void AwaitHelpers(Character caller)
    {
        if (GatheringOf(caller) is { IsReadyCheck: false } queue)
            (queue.Caller, queue.HelpersUntil) = (caller.Number, Clock.Now.AddSeconds(Tables.Config(Keys.RaidSupportRefreshTime).IntValue));
    }

    public bool HasFollowed(Character helper, Character caller) => callers.GetValueOrDefault(helper.Number) == caller.Number;

    public bool IsQueued(Character character) => GatheringOf(character) is { IsReadyCheck: false };

    /// <summary>In a queue or a ready check, or matched and on his way.</summary>
    public bool IsExpected(Character character) => GatheringOf(character) is not null || ResultOf(character) is not null;

    /// <summary>As long as his place is kept.</summary>
    private SC_MatchResult? ResultOf(Character character) =>
        results.GetValueOrDefault(character.Number) is { } result && Clock.Epoch < result.joinExpiredEpochTime ? result : null;

    private static void TellEnd(Player player) => player.Refuse<SC_MatchingNotify>(FAILED_MATCH_CANCELED);

    private Gathering? GatheringOf(Character character) =>
        gatherings.Find(gathering => gathering.Players.Concat(gathering.Asked).Any(player => player.Character.Number == character.Number));

    private PartyRuleData? RuleOf(MatchArgument argument) => contents.ContainsKey(argument.matchType) ? Tables.Find<PartyRuleData>(argument.mapIndex) : null;

    private E_RESULT CheckEntry(Player player, MatchArgument argument) => contents[argument.matchType].Check(player.Character, argument.mapIndex);

    private E_RESULT CheckStart(Player player, MatchArgument argument)
    {
        if (RuleOf(argument) is null)
            return FAILED_MATCH_START_NOT_SUPPORT_FAST_MATCH;
        return GatheringOf(player.Character) is null ? CheckEntry(player, argument) : FAILED_MATCH_START_DUPLICATE_REQUEST;
    }

    private Gathering Open(MatchArgument argument, PartyGroup? party, bool isReadyCheck = false)
    {
        var rule = RuleOf(argument)!;
        gatherings.Add(new(World.Get<Parties>().NewKey(), argument, rule, Clock.Epoch, party)
        { IsReadyCheck = isReadyCheck, Size = rule.StartUserNum * (isReadyCheck ? 1 : contents[argument.matchType].Sides) });
        return gatherings[^1];
    }

    private void Enqueue(Player player, CS_MatchStart request)
    {
        var argument = request.matchArgument;
        var result = World.Get<Parties>().Of(player.Character) is null ? CheckStart(player, argument) : FAILED_MATCH_START_HAS_PARTY_FAST_MATCH;
        player.Send(new SC_MatchStart { result = result, matchArgument = argument });
        if (result != SUCCESSED)
            return;

        Enqueue([player], argument);
    }

    /// <summary>They stay together.</summary>
    private void Enqueue(List<Player> group, MatchArgument argument)
    {
        var queue = gatherings.Find(other => !other.IsReadyCheck && other.IsFor(argument) && HasRoom(other, group));
        if (queue is null)
        {
            queue = Open(argument, party: null);
            World.After(contents[argument.matchType].Wait?.Invoke(argument.mapIndex) ?? TimeSpan.FromSeconds(queue.Rule.WaitMatching), () => LaunchWhenDue(queue));
        }

        group.ForEach(player => callers[player.Character.Number] = argument.indunJoinType == IndunJoinType.SUPPORT ? queue.Caller : 0);
        queue.Players.AddRange(group);
        if (group.Count > 1)
            queue.Groups.Add(group);
        queue.TellCount();
        if (queue.IsFull && contents[argument.matchType].Wait is null)
            Launch(queue);
    }

    private bool HasRoom(Gathering queue, List<Player> group)
    {
        var content = contents[queue.Argument.matchType];
        var all = queue.Players.Concat(group).ToList();
        return content.Sides == 1 ? queue.Players[0].Character.Realm == group[0].Character.Realm
            : all.Count <= queue.Size && (group.Count == 1 || queue.Groups.Count < content.Sides)
            && (!content.IsRealmAgainstRealm || all.CountBy(static player => player.Character.Realm).All(side => side.Value <= queue.Rule.StartUserNum));
    }

    /// <summary>Also when the result has crossed the request, or there is nothing to cancel: only the failing notice frees the client.</summary>
    private void Cancel(Player player, CS_MatchCancel request)
    {
        if (results.Remove(player.Character.Number, out var result))
            World.Raise(new MatchDeclined(player.Character, result.joinKey));
        Withdraw(player);
        player.Send(new SC_MatchCancel { result = SUCCESSED });
        TellEnd(player);
    }

    /// <summary>Tells the others, but not the player himself.</summary>
    private bool Withdraw(Player player)
    {
        if (GatheringOf(player.Character) is not { } gathering)
            return false;

        if (gathering.IsReadyCheck)
        {
            LeaveReadyCheck(gathering, player);
            return true;
        }

        // Who came with him goes with him.
        var group = gathering.Groups.Find(group => group.Contains(player)) ?? [player];
        gathering.Groups.Remove(group);
        gathering.Players.RemoveAll(group.Contains);
        foreach (var other in group.Where(other => other != player))
        {
            other.Send(new SC_MatchingErrorNotify { result = FAILED_MATCH_CANCELED, joinKey = gathering.Key, userNo = player.Character.User.Number });
            gathering.Dismiss(other, FAILED_MANUAL_MATCH_CANCELED);
        }
        gathering.TellCount();
        if (gathering.Players.Count == 0)
            gatherings.Remove(gathering);
        return true;
    }

    /// <summary>Starts with those who wait already.</summary>
    private bool LaunchByCheat(Player player)
    {
        if (GatheringOf(player.Character) is not { IsReadyCheck: false } queue)
            return false;

        Launch(queue);
        return true;
    }

    /// <summary>A client forgets its matching when it changes the map.</summary>
    private void OnTravel(HostInvited invited)
    {
        var (player, number) = (invited.Player, invited.Player.Character.Number);
        if (results.GetValueOrDefault(number)?.matchArgument.mapIndex == invited.Host.Map.SceneID)
            results.Remove(number);
        if (Withdraw(player))
            TellEnd(player);
    }

    private void TellState(Player player)
    {
        if (ResultOf(player.Character) is { } result)
            player.Send(result);
        else
            TellEnd(player);
    }

    private void LaunchWhenDue(Gathering queue)
    {
        if (queue.HelpersUntil > Clock.Now)
            World.After(queue.HelpersUntil - Clock.Now, () => LaunchWhenDue(queue));
        else
            Launch(queue);
    }

    private void Launch(Gathering gathering)
    {
        if (!gatherings.Remove(gathering))
            return;

        var players = gathering.Players.FindAll(player => IsStillAdmitted(player, gathering));
        if (players.Count == 0)
            return;

        var (argument, characters, key) = (gathering.Argument, players.ConvertAll(player => player.Character), MatchedContent.NobodyIsFree);
        World.TryPart(() => key = contents[argument.matchType].Reserve(
            argument.mapIndex, characters.Concat(gathering.Comrades), ChooseBots(characters).Take(gathering.Size - players.Count - gathering.Comrades.Count)));
        if (key == MatchedContent.NobodyIsFree)
        {
            // They are told, and may look again.
            players.ForEach(player => gathering.Dismiss(player, FAILED_MATCH_MATCHING_EXPIRED));
            return;
        }

        var result = new SC_MatchResult
        {
            matchArgument = argument,
            joinKey = key,
            isSameServer = true,
            serverIndex = ServerNames.Domain,
            joinExpiredEpochTime = Clock.Epoch + contents[argument.matchType].JoinSeconds,
        };
        foreach (var player in players)
            player.Send(results[player.Character.Number] = result);
    }

    /// <summary>One who has spent his ticket while he waited is told so.</summary>
    private bool IsStillAdmitted(Player player, Gathering gathering)
    {
        var result = CheckEntry(player, gathering.Argument);
        if (result != SUCCESSED)
            gathering.Dismiss(player, contents[gathering.Argument.matchType].Miss?.Invoke(player, gathering.Argument.mapIndex, result) ?? result);
        return result == SUCCESSED;
    }

    /// <summary>Those of the players' realm who suit their strength best, other classes first.</summary>
    public List<int> ChooseBots(List<Character> characters)
    {
        var (stats, classes) = (World.Get<Stats>(), characters.Select(character => Tables.LineUpOf(character)[0]).ToHashSet());
        var strength = characters.Average(stats.StrengthOf) * BotShare;
        return
        [
            .. Tables.Config(Keys.MatchBots).IntArrayValue.Select(index => Tables.Find<BotData>(index)).OfType<BotData>()
                .Where(bot => (E_REALM)bot.Realm == characters[0].Realm)
                .OrderBy(bot => Math.Abs(stats.StrengthOf(bot) - strength))
                .ThenBy(bot => classes.Contains(bot.AppearanceCharacterIndex))
                .DistinctBy(bot => bot.AppearanceCharacterIndex)
                .Select(bot => bot.Index),
        ];
    }
}
