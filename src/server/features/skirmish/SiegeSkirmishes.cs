/*
 * Lets characters into skirmishes and connects them with their run. The matcher uses Check to
 * decide who may queue, and Arrange to divide the matched players into sides and invite them to a
 * new SiegeSkirmishRun; Join then takes the ticket and admits the player. Inside, requests and
 * deaths go to the run that is found through the actor's host. SkirmishRecord keeps the chosen
 * specialty, which fills a skill slot during a skirmish, and the last host, which SendHome needs
 * after a reconnect.
 */
using static E_RESULT;

namespace Server;

/// <summary>What a character keeps of skirmishes.</summary>
internal sealed class SkirmishRecord
{
    /// <summary>What it has chosen to be good at there.</summary>
    public int Specialty { get; set; }

    /// <summary>The serial of the last one's host.</summary>
    public long Host { get; set; }
}

/// <summary>The skirmishes: when they are open, who may enter and what they pay. <see cref="SiegeSkirmishRun"/> is one.</summary>
internal sealed class SiegeSkirmishes : Feature
{
    protected override void Register()
    {
        World.Openings.Add<SiegeSkirmishTimeTableData>("skirmish", static rows => rows.Select(static row => new Opening<SiegeSkirmishTimeTableData>(row, row.TimeOpen, row.TimeClose)));
        // JoinSeconds is read from the first rule row, whichever rule is played, and is 0 if the
        // table is empty.
        World.Get<Matcher>().Offer(E_MATCH_TYPE.SIEGE_SKIRMISH_MATCH, new(Check, Arrange)
        {
            Sides = 2,
            IsRealmAgainstRealm = true,
            JoinSeconds = Tables.Rows<SiegeSkirmishRuleData>() is [var rule, ..] ? rule.EnterPermitTimeSec : 0,
            Miss = ConsoleForWaiting,
        });
        On<CS_SiegeSkirmishSpecialize>(Specialize);
        On<CS_SiegeSkirmishJoin>(Join);
        On<CS_SiegeSkirmishJoinCheat>(JoinByCheat);
        OnInHost<CS_SiegeSkirmishScoreBoard>(static (actor, _) => RunOf(actor)?.TellScores(actor));
        OnInHost<CS_SiegeSkirmishPlayerInfoList>(ListFighters);
        // Deaths anywhere raise this event; RunOf gives null outside a skirmish and they are
        // ignored.
        When<Died>(static died => RunOf(died.Victim)?.Count(died));
        // The host is noted at the invitation, before the player has joined or paid.
        When<HostInvited>(static invited =>
        {
            if (invited.Host.Rules is SiegeSkirmishRun)
                invited.Player.Character.State<SkirmishRecord>().Host = invited.Host.Serial;
        });
        When<Reconnected>(SendHome);
        // The specialty's skill is in the loadout only while the actor stands in a skirmish. That
        // is why the run reloads an actor who enters.
        Fills((Character character, ref Loadout loadout) =>
        {
            if (World.PlayerOf(character)?.Actor is { } actor && RunOf(actor) is not null && SpecialtyOf(character) is { } specialty)
                loadout.Skills[specialty.SkillLvIndex] = E_SKILL_SLOT_POS.SIEGE_SKIRMISH_SPECIALIZE_ACTIVE;
        });
    }

    private static SiegeSkirmishRun? RunOf(Actor actor) => actor.Host.Rules as SiegeSkirmishRun;

    private SiegeSkirmishRuleData? RuleOf(int index) => Tables.Rows<SiegeSkirmishRuleData>().FirstOrDefault(rule => rule.RuleIndex == index);

    /// <summary>
    /// A stored choice whose row is missing or no longer active counts as none.
    /// </summary>
    private SiegeSkirmishSpecializeData? SpecialtyOf(Character character) =>
        Tables.Find<SiegeSkirmishSpecializeData>(character.State<SkirmishRecord>().Specialty) is { IsActive: true } row ? row : null;

    private Cost Fee => World.Get<Tickets>().Cost(E_TICKET_TYPE.SIEGE_SKIRMISH, 1);

    /// <summary>
    /// The fee is only checked here, and taken in Join. Waiting in the queue therefore costs
    /// nothing.
    /// </summary>
    private E_RESULT Check(Character character, int index)
    {
        if (RuleOf(index) is null)
            return FAILED_WRONG_INPUT1;
        if (World.Get<ContentLimits>().IsLocked(character, E_CONTENT_TYPE.SIEGE_SKIRMISH))
            return FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND;
        // The open timetable row has to name this very rule: while rule 2 is open, rule 1 is
        // refused as not in the schedule, just as when nothing is open.
        return World.Openings.Current<SiegeSkirmishTimeTableData>()?.Row.RuleIndex == index ? Fee.Check(character) : FAILED_MATCH_SIEGE_SKIRMISH_NOT_IN_SCHEDULE;
    }

    /// <summary>Who still waited when the skirmish closed is not sent away with nothing.</summary>
    private E_RESULT ConsoleForWaiting(Player player, int index, E_RESULT reason)
    {
        // Only a skirmish that closed meanwhile is made up for, and its reason is replaced by one
        // that tells the client so. Other reasons pass through unchanged and pay nothing.
        if (reason != FAILED_MATCH_SIEGE_SKIRMISH_NOT_IN_SCHEDULE || RuleOf(index) is not { } rule)
            return reason;
        World.GrantAndTell(player, E_REWARD_WHY.SIEGE_SKIRMISH_WAIT_EXPIRED_REWARD, Reward.Of((E_REWARD_TYPE)rule.WaitRewardType, rule.WaitRewardAmount, rule.WaitRewardRefIndex));
        return FAILED_MATCH_SIEGE_SKIRMISH_TIMEOUT_CANCELED_WAITING_LIST;
    }

    private long Arrange(int index, IEnumerable<Character> matched, IEnumerable<int> bots)
    {
        // The rule must exist, which callers have to make sure of. The same index also has to have
        // a row in PartyRuleData, which gives the number of players to start with.
        var (players, rule, contests) = (matched.ToList(), RuleOf(index)!, World.Get<Contests>());
        return contests.DivideByRealm(players, Tables.Find<PartyRuleData>(index)!.StartUserNum) is { } sides
            ? contests.Invite(Tables.Find<SceneData>(rule.MapIndex)!, new SiegeSkirmishRun(rule, sides), players)
            : MatchedContent.NobodyIsFree;
    }

    private void Specialize(Player player, CS_SiegeSkirmishSpecialize request)
    {
        // An unknown or inactive choice is refused and leaves the earlier one as it was.
        var isThere = Tables.Find<SiegeSkirmishSpecializeData>(request.specializeIndex) is { IsActive: true };
        if (isThere)
            player.Character.State<SkirmishRecord>().Specialty = request.specializeIndex;
        player.Send(new SC_SiegeSkirmishSpecialize { result = isThere ? SUCCESSED : FAILED_WRONG_INPUT1, specializeIndex = request.specializeIndex });
    }

    private void Join(Player player, CS_SiegeSkirmishJoin request)
    {
        // The result starts as the refusal for a bad key, because the first two tests below do not
        // set it. Paying comes last, so a wrong key or rule costs no ticket; if paying fails, its
        // own reason is sent.
        var (contests, character, result) = (World.Get<Contests>(), player.Character, FAILED_MATCH_JOIN_INVALID_JOIN_KEY);
        if (contests.Find(character, request.joinKey) is not SiegeSkirmishRun run || run.Rule.RuleIndex != request.matchArgument.mapIndex || !World.TryPay(character, out result, Fee))
        {
            player.Send(new SC_SiegeSkirmishJoin { result = result });
            return;
        }
        player.Send(new SC_SiegeSkirmishJoin { result = SUCCESSED, clientHostEntryInfo = contests.Admit(player, request.joinKey) });
        // Notes what was paid in the form of a reward. It has to stay in step with Fee: one ticket
        // of the same type.
        Runs.Keep(character, new() { Paid = [Reward.Of(E_REWARD_TYPE.TICKET, 1, (int)E_TICKET_TYPE.SIEGE_SKIRMISH)] });
    }

    /// <summary>For developers: at any time, without a ticket and against residents. Rule 0 is the usual one.</summary>
    private void JoinByCheat(Player player, CS_SiegeSkirmishJoinCheat request)
    {
        var index = request.ruleIndex == 0 ? Tables.Rows<SiegeSkirmishRuleData>()[0].RuleIndex : request.ruleIndex;
        // Goes straight to Arrange, past the timetable, the content lock and the fee that Check
        // looks at. RuleOf has to be asked first, because Arrange takes the rule for granted.
        var key = World.Settings.AllowsCheats && RuleOf(index) is not null ? Arrange(index, [player.Character], []) : MatchedContent.NobodyIsFree;
        if (key == MatchedContent.NobodyIsFree)
        {
            player.Send(new SC_SiegeSkirmishJoinCheat { result = FAILED });
            return;
        }
        player.Send(new SC_SiegeSkirmishJoinCheat { result = SUCCESSED, ruleIndex = index, clientHostEntryInfo = World.Get<Contests>().Admit(player, key) });
    }

    /// <summary>A client that comes back to a skirmish which is over waits there.</summary>
    private void SendHome(Reconnected back)
    {
        // The test for 0 matters: without it, a character who is away nowhere and was never
        // invited would match, 0 being equal to 0. A player who already has an actor is left
        // alone.
        var (player, host) = (back.Player, back.Player.Character.State<Whereabouts>().AwayOn);
        if (player.Actor is null && host != 0 && host == player.Character.State<SkirmishRecord>().Host)
            World.Get<Hosts>().Expel(player);
    }

    /// <summary>Of his own realm: what the others have is not told.</summary>
    private void ListFighters(PlayerActor actor, CS_SiegeSkirmishPlayerInfoList request)
    {
        // Asking for the other realm and asking from outside a skirmish both leave the run null,
        // and get the same refusal.
        var run = request.realm == actor.Realm ? RunOf(actor) : null;
        actor.Send(new SC_SiegeSkirmishPlayerInfoList
        {
            result = run is null ? FAILED_WRONG_INPUT1 : SUCCESSED,
            charInfoSummaryList = run is null ? [] : [.. run.FightersOf(run.SideOf(actor.Character)).Select(fighter => World.Get<Summaries>().Of(fighter.Character))],
        });
    }
}
