/*
 * Offers battlefields to the matcher and turns matched players into a BattleFieldRun. The matcher
 * is handed Check, which tests whether a character may queue for a rule, and Arrange, which
 * divides the matched characters by realm and invites them to a new run. Join then admits a player
 * who presents the key of that run. Check and Arrange both depend on OpeningOf, which searches the
 * dated openings that FindOpenings makes of the time table. Requests and events inside a host
 * reach the run through the host's Rules, and are dropped where those are not a BattleFieldRun.
 */
using static E_RESULT;

namespace Server;

/// <summary>The battlefields: when they are open, who may enter, who fights beside whom. <see cref="BattleFieldRun"/> is one battle.</summary>
internal sealed class BattleFields : Feature
{
    private const int JoinSeconds = 120;

    protected override void Register()
    {
        World.Openings.Add<BattleFieldTimeTableData>("battlefield", FindOpenings);
        World.Get<Matcher>().Offer(E_MATCH_TYPE.BATTLE_FIELD_MATCH, new(Check, Arrange) { Sides = 2, IsRealmAgainstRealm = true, JoinSeconds = JoinSeconds });
        World.Get<Rankings>().LetResidentsPlay(E_RANK_INDEX.WEEKLY_BATTLE_FIELD_SCORE, most: 1000);
        On<CS_BattleFieldJoin>(Join);
        OnInHost<CS_BattleFieldScoreBoard>(static (actor, _) =>
        {
            if (actor.Host.Rules is BattleFieldRun run)
                actor.Send(run.DescribeScores());
        });
        OnInHost<CS_BattleFieldUseScore>(static (actor, _) => (actor.Host.Rules as BattleFieldRun)?.UseScore(actor));
        Cheat(E_CHEAT_TYPE.BATTLE_FIELD_TEST, (player, words) => int.TryParse(words.FirstOrDefault(), out var index) && Enter(player, index));
        Cheat(E_CHEAT_TYPE.BATTLE_FIELD_PLAY_TIME_ADJUST, (player, words) => int.TryParse(words.FirstOrDefault(), out var seconds)
            && player.Actor is { Host.Rules: BattleFieldRun run } actor && run.AddTime(actor, seconds));
        When<Attacked>(static attacked => (attacked.Victim.Host.Rules as BattleFieldRun)?.OnAttacked(attacked));
        When<Revived>(static revived => (revived.Actor.Host.Rules as BattleFieldRun)?.OnRevived(revived));
        When<Died>(static died => (died.Victim.Host.Rules as BattleFieldRun)?.Count(died));
    }

    /// <summary>
    /// A row yields one opening for each listed day of its weekday, with its times counted from
    /// that day's midnight: Begin 20:00 and End 21:00 give 20:00 to 21:00 on that date.
    /// </summary>
    private IEnumerable<Opening<BattleFieldTimeTableData>> FindOpenings(IReadOnlyList<BattleFieldTimeTableData> rows) =>
        from day in World.Openings.Days
        from row in rows
        where row.IsSameDayOfWeek(day.DayOfWeek)
        select new Opening<BattleFieldTimeTableData>(row, day.Date + row.Begin, day.Date + row.End);

    /// <summary>
    /// Begin counts as open and End does not, so of two openings that meet at 21:00 the later one
    /// is found at 21:00 sharp.
    /// </summary>
    private Opening<BattleFieldTimeTableData>? OpeningOf(int rule) => World.Openings.All<BattleFieldTimeTableData>()
        .FirstOrDefault(opening => opening.Row.battleFieldRuleIndex == rule && opening.Begin <= Clock.Now && Clock.Now < opening.End);

    private E_RESULT Check(Character character, int index)
    {
        if (Tables.Find<BattleFieldRuleData>(index) is not { } rule)
            return FAILED_MATCH_BATTLE_FIELD_INVALID_PARAMETERS;
        if (character.Level >= rule.LevelLimit || World.Get<ContentLimits>().IsLocked(character, E_CONTENT_TYPE.BATTLE_FIELD))
            return FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND;
        // Queueing stops this many minutes before the end, as a match made later would have little
        // time left. With an end at 21:00 and a margin of 5, 20:55:00 still passes. Without the
        // setting the opening's own end decides.
        var margin = Tables.Find<ClientConfigData>(ClientConfigData.Keys.BattleFieldJoinEndMarginMinute)?.IntValue ?? 0;
        return OpeningOf(index) is { } opening && Clock.Now <= opening.End.AddMinutes(-margin) ? SUCCESSED : FAILED_MATCH_BATTLE_FIELD_NOT_IN_SCHEDULE;
    }

    /// <summary>
    /// The bots are ignored. If the opening has ended since Check, the run is given the present
    /// moment as its closing time.
    /// </summary>
    private long Arrange(int index, IEnumerable<Character> matched, IEnumerable<int> bots) => Arrange(index, matched, OpeningOf(index)?.End ?? Clock.Now);

    private long Arrange(int index, IEnumerable<Character> matched, DateTime closes)
    {
        // Listed once, because the players are both divided and invited. The rule must exist:
        // Check and Enter look it up beforehand.
        var (players, rule, contests) = (matched.ToList(), Tables.Find<BattleFieldRuleData>(index)!, World.Get<Contests>());
        return contests.DivideByRealm(players, Tables.Find<PartyRuleData>(index)!.StartUserNum) is { } sides
            ? contests.Invite(Tables.Find<SceneData>(rule.MapIndex)!, new BattleFieldRun(rule, closes, sides), players)
            : MatchedContent.NobodyIsFree;
    }

    /// <summary>At any hour, alone and for as long as the others have.</summary>
    private bool Enter(Player player, int index)
    {
        if (Tables.Find<BattleFieldRuleData>(index) is not { } rule)
            return false;
        // Neither Check nor the time table is asked. A base of 600 and a limit of 120 seconds
        // would close the run in 12 minutes.
        var key = Arrange(index, [player.Character], Clock.Now.AddSeconds(rule.PlayTimeBase + rule.PlayTimePlusLimit));
        if (key == MatchedContent.NobodyIsFree)
            return false;
        player.Send(new SC_BattleFieldJoin { result = SUCCESSED, clientHostEntryInfo = World.Get<Contests>().Admit(player, key) });
        return true;
    }

    private void Join(Player player, CS_BattleFieldJoin request)
    {
        var contests = World.Get<Contests>();
        // The key must lead this character to a battlefield run, and the requested index must be
        // that run's rule; otherwise Admit is not reached.
        if (contests.Find(player.Character, request.joinKey) is not BattleFieldRun run || run.Rule.Index != request.matchArgument.mapIndex)
        {
            player.Send(new SC_BattleFieldJoin { result = FAILED_MATCH_JOIN_INVALID_JOIN_KEY });
            return;
        }
        player.Send(new SC_BattleFieldJoin { result = SUCCESSED, clientHostEntryInfo = contests.Admit(player, request.joinKey) });
    }
}
