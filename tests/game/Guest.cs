/*
 * Runs another client against the server that the hero plays on. The constructor enters the game
 * and remembers the character's number and his field. Follow has to be called again and again with
 * the contest that the hero queues for: each call first answers what the server has sent, then
 * asks for a match if the contest has changed. One contest therefore takes several calls, from the
 * match result through the join to the end of loading. GoHome asks for the old field, and a later
 * Follow answers the server's reply.
 */
using Server;
using Tests.Server;

namespace Tests;

/// <summary>Another player on a walk's server. He queues for whatever the walk's hero queues for, enters it, and is back in his field afterwards.</summary>
internal sealed class Guest : IDisposable
{
    private static readonly Dictionary<string, MatchArgument> Contests = new()
    {
        ["duel"] = new() { matchType = E_MATCH_TYPE.ARENA_PVP_MATCH, mapIndex = 4601, playType = ArenaPlayType.RANKED_MATCH },
        ["colosseum"] = new() { matchType = E_MATCH_TYPE.ARENA_COLOSSEUM_MATCH, mapIndex = 4611, playType = ArenaPlayType.RANKED_MATCH },
        ["raid"] = new() { matchType = E_MATCH_TYPE.RAID_MATCH, mapIndex = 4701 },
        ["hunt"] = new() { matchType = E_MATCH_TYPE.GENOCIDE_DUNGEON_MATCH, mapIndex = 7601 },
        ["battlefield"] = new() { matchType = E_MATCH_TYPE.BATTLE_FIELD_MATCH, mapIndex = 8001 },
        ["skirmish"] = new() { matchType = E_MATCH_TYPE.SIEGE_SKIRMISH_MATCH, mapIndex = 8701 },
        ["holywar"] = new() { matchType = E_MATCH_TYPE.HOLYWAR_MATCH, mapIndex = 8301 },
    };

    private readonly ThinClient client = new();
    private readonly LocalServer server;
    private readonly long number;
    private readonly uint home;
    /// <summary>
    /// The contest of the last Follow, even if Contests has no entry for it. It keeps a repeated
    /// call from queueing twice: "raid", "raid", "", "raid" sends two requests, since the "" makes
    /// the last one new again.
    /// </summary>
    private string queued = "";

    public Guest(LocalServer server, GivenCharacter character)
    {
        this.server = server;
        home = (uint)client.Play(server, character).clientHostEntryInfo.mapIndex;
        // The account is found by the character's serial and its first character is taken, so Play
        // has to come before this.
        number = server.Run(world => world.Accounts.CharactersOf(world.Accounts.Find(character.Serial)!)[0].Number);
    }

    /// <summary>
    /// Throws unless exactly one player in the world has this character selected.
    /// </summary>
    public Player In(global::Server.World world) => world.Players.Single(player => player.Selected?.Number == number);

    public void Send(Packet request) => client.Send(request);

    /// <summary>Answers what the server has asked since the last time.</summary>
    /// <param name="contest">What the hero queues for now, or "".</param>
    public void Follow(string contest)
    {
        foreach (var message in client.TakeAll())
        {
            if (AnswerTo(message) is { } answer)
                client.Send(answer);
        }

        if (contest != queued && Contests.TryGetValue(contest, out var argument))
            client.Send(new CS_MatchStart { matchArgument = argument });
        queued = contest;
    }

    public void GoHome()
    {
        client.Send(new CS_MatchCancel());
        // Without an actor the map is null, which differs from home, so he asks for his field then
        // too.
        if (server.Run(world => In(world).Actor?.Host.Map.SceneID != home))
            client.Send(new CS_JoinField { dwMapIndex = home, charNo = number });
    }

    public void Dispose() => client.Dispose();

    /// <summary>
    /// Only a successful join is answered with the end of loading. A refused one falls through to
    /// null, and nothing is sent.
    /// </summary>
    private static Packet? AnswerTo(Packet message) => message switch
    {
        SC_MatchResult match => Join(match),
        SC_ArenaPvpRequestReadyEnterScene or SC_ArenaColosseumRequestReadyEnterScene => new CS_ArenaColosseumResponseReadyEnterScene(),
        SC_JoinField { eResult: E_RESULT.SUCCESSED } or SC_IndunJoin { eResult: E_RESULT.SUCCESSED } or SC_HolyWarJoin { result: E_RESULT.SUCCESSED }
            or SC_ArenaPvpJoinMatch { result: E_RESULT.SUCCESSED } or SC_ArenaColosseumJoinMatch { result: E_RESULT.SUCCESSED }
            or SC_BattleFieldJoin { result: E_RESULT.SUCCESSED } or SC_SiegeSkirmishJoin { result: E_RESULT.SUCCESSED } => new CS_HostLoadingComplete(),
        _ => null,
    };

    /// <summary>
    /// The key from the match result goes back with the join, whatever the contest. Types not
    /// listed here stay unanswered.
    /// </summary>
    private static Packet? Join(SC_MatchResult match) => match.matchArgument.matchType switch
    {
        E_MATCH_TYPE.ARENA_PVP_MATCH => new CS_ArenaPvpJoinMatch { joinKey = match.joinKey },
        E_MATCH_TYPE.ARENA_COLOSSEUM_MATCH => new CS_ArenaColosseumJoinMatch { joinKey = match.joinKey },
        E_MATCH_TYPE.BATTLE_FIELD_MATCH => new CS_BattleFieldJoin { joinKey = match.joinKey, matchArgument = match.matchArgument },
        E_MATCH_TYPE.SIEGE_SKIRMISH_MATCH => new CS_SiegeSkirmishJoin { joinKey = match.joinKey, matchArgument = match.matchArgument },
        E_MATCH_TYPE.HOLYWAR_MATCH => new CS_HolyWarJoin { joinKey = match.joinKey },
        E_MATCH_TYPE.RAID_MATCH => EnterDungeon(match, E_INDUN_ENTRY_MODE.PARTY_RAID_PLAY),
        E_MATCH_TYPE.GENOCIDE_DUNGEON_MATCH => EnterDungeon(match, E_INDUN_ENTRY_MODE.GENOCIDE_DUNGEON),
        _ => null,
    };

    /// <summary>
    /// The map is the one that the server names in its result, not the one in Contests.
    /// </summary>
    private static CS_IndunJoin EnterDungeon(SC_MatchResult match, E_INDUN_ENTRY_MODE mode) =>
        new() { dwMapIndex = (uint)match.matchArgument.mapIndex, entryMode = mode, joinKey = match.joinKey, indunJoinType = IndunJoinType.NORMAL };
}
