/*
 * Carries a guild war from application to archive. Apply and EnterLedByResidents put a paid
 * request into the guild's log, Pair turns the requests of a closing window into matches, and
 * Advance moves each match from state to state until Settle books it. Logs and deadlines hold a
 * match by its key alone, so whoever gets a key looks the match up and must cope with its absence.
 * States only go forward, which is how a repeated or overtaken deadline is recognised. The host
 * for the fight is opened by the first Join, so BattleOf may give null at any phase. Book writes
 * each result to the log, the ranking and the guild's news.
 */
using static E_RESULT;
using static GuildWarJoinableState;
using static GuildWarMatchupResult;
using static GuildWarMatchupState;

namespace Server;

/// <summary>
/// Guilds apply for a battle, are paired by their rating, gather and fight. Every step of a battle is a deadline that is stored, so it
/// comes also when the server was off. <see cref="GuildWarBattle"/> is the place where they fight.
/// </summary>
internal sealed class GuildWars : GuildFeature
{
    /// <summary>
    /// Wins is the factor of the rating formula in Settle, the most that one battle can move:
    /// between equal guilds half is expected, so a victory gives 32 * (1 - 0.5) = 16 and a draw 0.
    /// WinByDefault is a flat gain that no other guild pays for.
    /// </summary>
    private const int Wins = 32, WinByDefault = 5;

    /// <summary>The server was off when a deadline should have come.</summary>
    private static readonly TimeSpan Late = TimeSpan.FromSeconds(20), TimeToEnter = TimeSpan.FromSeconds(10);

    private GuildWarMatches Matches => World.State<GuildWarMatches>();
    private GuildWarRanks Ranks => World.Get<GuildWarRanks>();

    protected override void Register()
    {
        // An opening is the time to apply, not to fight: its start lets residents' guilds enter,
        // its end pairs the applicants, and the battle itself begins at the row's MatchStartDate.
        World.Openings.Add<GuildWarTimeTableData>("guildwar", static rows => rows.Select(static row => new Opening<GuildWarTimeTableData>(row, row.OpenDate, row.CloseDate)));
        // Their members hear first that the guilds may enter.
        When<Began<GuildWarTimeTableData>>(began => World.After(TimeToEnter, () =>
        {
            // The window may have closed during the wait; Pair has then entered these guilds
            // itself.
            if (Clock.Now < began.Opening.End)
                EnterLedByResidents(began.Opening.Row);
        }));
        When<Ended<GuildWarTimeTableData>>(ended => Pair(ended.Opening.Row));
        When<StepDue>(due => Advance(due));
        When<InviteDue>(due => Remind(due.Match));
        // His game may have ended in the battle: he is asked again whether he goes.
        When<CharacterSelected>(selected => Matches.Running.ForEach(match => match.Asked.Remove(selected.Player.Character.Number)));
        When<HostEntered>(entered => CallLate(entered.Actor.Player));

        On<CS_GuildWarReq, SC_GuildWarReq>(GuildRight.Manager, Apply);
        On<CS_GuildWarJoin, SC_GuildWarJoin>(GuildRight.Member, Join);
        On<CS_GuildWarInviteMember, SC_GuildWarInviteMember>(GuildRight.Master, Call);
        On<CS_GuildWarMatchupDataDetail, SC_GuildWarMatchupDataDetail>(GuildRight.Member, (player, guild, request) => player.Send(DescribeRecord(guild, request)));
        On<CS_GuildWarPersonalRecord, SC_GuildWarPersonalRecord>(GuildRight.Member, (player, guild, _) => player.Send(new SC_GuildWarPersonalRecord
        {
            result = SUCCESSED,
            personalRecord = [.. Guilds.CharactersOf(guild).Select(static member => member.State<GuildWarCareer>().Describe(member))],
        }));
        Cheat(E_CHEAT_TYPE.GUILD_WAR_PRACTICE, (_, _) => World.Openings.BringToNow("guildwar"));
        // Ranks.Count takes a change and not a new value, so the difference is passed: a guild at
        // 1000 for which 1200 is asked gets 200. The result NONE stands for a change without a
        // battle.
        Cheat(E_CHEAT_TYPE.GUILD_WAR_RATING, InWar((_, guild, rating) =>
            Ranks.Count(guild, CurrentSeason, GuildWarMatchupResult.NONE, (int)rating - Ranks.StandingOf(guild, Ranks.CurrentBundle).Rating)));
        Cheat(E_CHEAT_TYPE.GUILD_WAR_REWARD, InWar(static (player, _, _) =>
        {
            var career = player.Character.State<GuildWarCareer>();
            (career.Bundle, career.Season, career.Round) = (0, 0, default);
        }));
        Cheat(E_CHEAT_TYPE.GUILD_WAR_HALL_OF_FAME_ADJUST, (_, _) => Ranks.TryEnd());
        Cheat(E_CHEAT_TYPE.GUILD_WAR_SEASON_RESULT_RANK, InWar((_, guild, rank) => Ranks.PlaceInLast(guild, (int)rank)));
        // These four events come from everywhere in the world. The cast gives null for a host with
        // other rules, so only those in a guild battle are passed on.
        When<CalledForHelp>(static called => (called.Caller.Host.Rules as GuildWarBattle)?.OnCalled(called.Caller));
        When<Attacked>(static attacked => (attacked.Victim.Host.Rules as GuildWarBattle)?.OnAttacked(attacked));
        When<Healed>(static healed => (healed.Actor.Host.Rules as GuildWarBattle)?.OnHealed(healed));
        When<Died>(static died => (died.Victim.Host.Rules as GuildWarBattle)?.OnKilled(died));
    }

    /// <summary>All that a member must know. Its client drops what comes before the guild itself.</summary>
    public void Send(Player player, Guild guild)
    {
        // Keys start at 1, because Match raises LastKey before it uses it. A log whose Match is
        // still 0 therefore finds no battle below, and Nobody is sent for both sides. The archive
        // is searched too, so that a battle stays visible after it is decided.
        var (log, season, bundle) = (guild.State<GuildWarLog>(), CurrentSeason, Ranks.CurrentBundle);

        // Without a battle that was decided early, the client would still wait for an opponent.
        var match = Matches.Running.Concat(World.State<GuildWarArchive>().Matches).FirstOrDefault(match => match.Key == log.Match && match.State != REQ);
        // The season and the bundle are counted apart: matchups are chosen by season, rank and
        // rating by bundle. Book has already dropped matchups older than the last season.
        player.Send(new SC_GuildWarInfo
        {
            reqInfo = log.Request,
            matchingInfo = match is null ? new() { guild1 = Nobody, guild2 = Nobody } : Describe(match),
            matchupDatas = [.. log.Matchups.Where(matchup => matchup.season == season)],
            preSeasonMatchupDatas = [.. log.Matchups.Where(matchup => matchup.season == season - 1)],
            preSeasonbundleRank = Ranks.RankOf(guild, bundle - 1),
            nowSeasonBundleRating = Ranks.StandingOf(guild, bundle).Rating,
            nowSeasonBundle = bundle,
        });
        player.Send(new SC_GuildWarRewardInfo { result = SUCCESSED, rewardRecvInfo = player.Character.State<GuildWarCareer>().DescribeRewards() });
    }

    /// <summary>
    /// The start belongs to a season and the end does not, so seasons that touch do not overlap.
    /// Between seasons it is 0.
    /// </summary>
    public int CurrentSeason => Tables.Rows<GuildWarSeasonData>().FirstOrDefault(season => season.SeasonStartDate <= Clock.Now && Clock.Now < season.SeasonEndDate)?.Season ?? 0;

    /// <summary>Until the battle is decided.</summary>
    public bool IsPaired(Guild guild) => Matches.Running.Exists(match => match.Key == guild.State<GuildWarLog>().Match && match.State != MATCH_FINISHED);

    /// <summary>
    /// A stored match holds only the index of its rule, so the row must stay in the tables as long
    /// as such a match may run; callers do not check for null.
    /// </summary>
    public GuildWarRuleData RuleOf(GuildWarMatch match) => Tables.Find<GuildWarRuleData>(match.Rule)!;

    /// <summary>
    /// The last arm takes whatever is neither WIN nor DRAW. Settle gives only WIN, DRAW or
    /// DEFEATED, so for its fighters that arm means defeat.
    /// </summary>
    public static Reward RewardFor(GuildWarRuleData rule, GuildWarMatchupResult result) => (result switch
    {
        WIN => rule.WinRewardInfo,
        DRAW => rule.DrawRewardInfo,
        _ => rule.DefeatRewardInfo,
    }).ConvertToRewardData();

    /// <summary>The battle is decided before its time.</summary>
    public void End(GuildWarMatch match, GuildWarMatchupResultReason reason)
    {
        // Settle sets MATCH_FINISHED and takes the match out of Running, so a second call does
        // nothing here and the deadline still waiting for the regular end finds no match.
        if (match.State == MATCH_IN_PLAY)
            Settle(match, reason);
    }

    /// <summary>
    /// Wraps a cheat so that the player's client gets the whole state again after the change; other
    /// members are not sent it.
    /// </summary>
    private CheatCommand InWar(Action<Player, Guild, long> change) => WithGuild((player, guild, number) =>
    {
        change(player, guild, number);
        Send(player, guild);
    });

    private static GuildWarMatchingGuildInfo Nobody => new() { guildName = "" };

    private void Apply(Player player, Guild guild, CS_GuildWarReq request)
    {
        // Outside a window, or for a player whose content is locked, Enter is not reached and
        // nothing is spent. The answer below reads the request after Enter, so it carries the new
        // one on success and the previous one on failure.
        var result = World.Openings.Current<GuildWarTimeTableData>() is { Row: var window } && !IsLocked(player) ? Enter(guild, window, player) : FAILED_NOT_READY;
        player.Send(new SC_GuildWarReq { result = result, reqInfo = guild.State<GuildWarLog>().Request });
    }

    private bool IsLocked(Player player) => World.Get<ContentLimits>().IsLocked(player.Character, E_CONTENT_TYPE.GUILD_WAR);

    /// <summary>
    /// Enters a guild for the window and takes its fee. The applicant is null when nobody asked, as
    /// for guilds of residents. A guild that is in already is refused before it pays, so callers
    /// may try the same guild again.
    /// </summary>
    private E_RESULT Enter(Guild guild, GuildWarTimeTableData window, Player? applicant)
    {
        var log = guild.State<GuildWarLog>();
        // The first check that fails gives the answer. Exactly GuildWarLimit members online are
        // enough.
        var result = IsRequestFor(log, window) ? FAILED_NOT_READY
            : guild.Record.Level < window.GuildLvLimit ? FAILED_GUILD_NOT_ENOUGH_LEVEL
            : Guilds.Online(guild).Count() < Tables.Find<GuildWarRuleData>(window.RuleIndex)!.GuildWarLimit ? FAILED_GUILD_WAR_MATCHING_NOT_ENOUGH_MEMBER_COUNT
            : SUCCESSED;
        // The fee comes last and only after SUCCESSED, so a refused guild keeps its gold. If the
        // guild cannot pay, TrySpend replaces the result with its own reason.
        if (result != SUCCESSED || !Guilds.TrySpend(guild, window.GuildGoldCost, 0, out result))
            return result;

        // Request and Paid belong together: Pair takes only guilds whose request fits the window
        // and whose Paid is above 0, and GiveBack returns exactly this amount.
        log.Request = new() { reqSeason = window.Season, reqRound = (byte)window.Round, reqInning = (byte)window.Inning, lastUpdateEpochTime = Clock.Epoch };
        log.Paid = window.GuildGoldCost;
        // The applicant is left out because Apply answers him with the same request.
        Guilds.Tell(guild, new SC_GuildWarReqInfoDelivery { guildNo = guild.Number, reqInfo = log.Request }, except: applicant);
        return SUCCESSED;
    }

    /// <summary>Residents who lead guilds enter them at every full hour, for the players in them.</summary>
    private void EnterLedByResidents(GuildWarTimeTableData window)
    {
        // Only odd innings go on: 1 and 3 enter guilds, 2 and 4 do not.
        if (window.Inning % 2 == 0)
            return;
        // Starts from the players who have a character selected and the content unlocked, so a
        // guild of residents without such a player stays out. Several players may share a guild,
        // hence Distinct.
        foreach (var guild in World.Players.FindAll(player => player.Selected is not null && !IsLocked(player))
            .Select(player => Guilds.Of(player.Character)).OfType<Guild>().Distinct().Where(Ranks.IsOfResidents))
        {
            // The result is dropped on purpose: a guild that is in already, is too small or cannot
            // pay just stays as it is.
            Enter(guild, window, applicant: null);
        }
    }

    private static bool IsRequestFor(GuildWarLog log, GuildWarTimeTableData row) => row.IsOf(log.Request.reqSeason, log.Request.reqRound, log.Request.reqInning);

    /// <summary>By rating, neighbour with neighbour. Who stays alone meets a guild of residents; only without any of those he wins by default.</summary>
    private void Pair(GuildWarTimeTableData row)
    {
        // A second chance for guilds whose players came into the game after the window opened;
        // Enter turns away those that are in already. After the start nobody is entered, so nobody
        // pays for a battle that may be called off below.
        if (Clock.Now < row.MatchStartDate)
            EnterLedByResidents(row);
        // Match and Win set Paid to 0, so a guild that has been dealt with is not taken again if
        // the same row is paired twice.
        var applicants = Guilds.All().FindAll(guild => IsRequestFor(guild.State<GuildWarLog>(), row) && guild.State<GuildWarLog>().Paid > 0);
        if (applicants.Count == 0)
            return;
        // From 20 seconds after the planned start the battle is called off and the applicants get
        // their gold back; a smaller delay still leads to pairing.
        if (Clock.Now >= row.MatchStartDate + Late)
        {
            applicants.ForEach(GiveBack);
            return;
        }

        var waiting = applicants.OrderByDescending(guild => Ranks.StandingOf(guild, Ranks.CurrentBundle).Rating).ToList();
        // Each turn takes out at least the first guild, so the loop ends. With ratings 1500, 1400
        // and 1300, the first two meet; 1300 is then alone, ElementAtOrDefault gives null and
        // FindResidents is asked.
        while (waiting is [var first, ..])
        {
            var second = waiting.ElementAtOrDefault(1) ?? FindResidents(first);
            waiting.RemoveAll(guild => guild == first || guild == second);
            if (second is not null)
                Match(row, first, second);
            else
                Win(row, first);
        }
    }

    /// <summary>The guild of residents whose rating is nearest.</summary>
    private Guild? FindResidents(Guild guild)
    {
        World.Get<GuildLife>().Begin();
        var rating = Ranks.StandingOf(guild, Ranks.CurrentBundle).Rating;
        // Guilds in a running match are left out, which covers those paired a moment ago, since
        // Match adds to Running at once. The guild found need not have applied. For 1300, a guild
        // at 1250 is taken before one at 1400. With none free, MinBy gives null and Pair lets the
        // applicant win by default.
        return Guilds.All().Where(other => other != guild && Ranks.IsOfResidents(other) && !Matches.Running.Exists(match => match.Sides.Any(side => side.Guild == other.Number)))
            .MinBy(other => Math.Abs(Ranks.StandingOf(other, Ranks.CurrentBundle).Rating - rating));
    }

    /// <summary>The server was off when they should have fought.</summary>
    private void GiveBack(Guild guild)
    {
        // The funds are returned before Paid is cleared, as the amount is known only from there.
        // Clearing the request too takes the guild out of the window. Without a master only the
        // mail is left out.
        var log = guild.State<GuildWarLog>();
        Guilds.AddFunds(guild, log.Paid, 0);
        (log.Paid, log.Request) = (0, default);
        if (Guilds.MasterOf(guild) is { } master)
            World.Get<Mails>().Send(master, MailText.Of(TextEnum.GuildWar_Cancelled));
        Guilds.Tell(guild, new SC_GuildWarReqInfoDelivery { guildNo = guild.Number, reqInfo = log.Request });
    }

    private void Match(GuildWarTimeTableData row, Guild first, Guild second)
    {
        // LastKey is stored with the running matches, so keys go on counting after a restart and
        // do not meet those in the archive.
        var match = new GuildWarMatch
        {
            Key = ++Matches.LastKey,
            Season = row.Season,
            Round = (byte)row.Round,
            Inning = (byte)row.Inning,
            Rule = row.RuleIndex,
            Begin = row.MatchStartDate,
            Sides = [SideOf(first), SideOf(second)],
        };
        var rule = RuleOf(match);
        // The bases are taken from the map's areas once, here, and are stored with the match from
        // then on.
        match.Bases.AddRange(Tables.Rows<AreaData>(Tables.Find<SceneData>(rule.MapIndex)!)
            .Where(static area => area.Type == GuildWarManager.GuildWarTypeToAreaType(GuildWarType.BASE_CONQUEST)).Select(static area => new GuildWarBase { Area = area.ID }));
        Matches.Running.Add(match);
        // Only the first deadline is set here; Advance sets the others when it comes.
        World.At(match.Begin, new StepDue(match.Key, MATCH_IN_READY));
        // The fee is spent now. With Paid at 0, neither Pair nor GiveBack touches this application
        // again.
        foreach (var guild in new[] { first, second })
            (guild.State<GuildWarLog>().Match, guild.State<GuildWarLog>().Paid) = (match.Key, 0);
    }

    private GuildWarSide SideOf(Guild guild)
    {
        var standing = Ranks.StandingOf(guild, Ranks.CurrentBundle);
        // RatingAfter starts at the present rating, so a side shows a change of 0 until Settle or
        // Win gives it another.
        return new() { Guild = guild.Number, Before = standing, RatingAfter = standing.Rating, Rank = Ranks.RankOf(guild, Ranks.CurrentBundle) };
    }

    /// <summary>
    /// Books a win without a battle. The match made here only carries season, round and inning to
    /// Book; it joins neither Running nor the archive, and its key of 0 tells Book that there was
    /// no opponent. A rating of 1300 becomes 1305.
    /// </summary>
    private void Win(GuildWarTimeTableData row, Guild guild)
    {
        var (log, side) = (guild.State<GuildWarLog>(), SideOf(guild));
        log.Paid = 0;
        (side.Result, side.RatingAfter) = (WIN_BY_DEFAULT, side.Before.Rating + WinByDefault);
        Book(guild, side, new GuildWarMatch { Season = row.Season, Round = (byte)row.Round, Inning = (byte)row.Inning, State = MATCH_FINISHED });
    }

    /// <summary>The next phase of a battle. Each says when the one after it comes.</summary>
    private void Advance(StepDue due)
    {
        // Drops a step for a match that is gone or finished, or whose state has been reached
        // already. This relies on the order of the enum's values. Steps with a Joinable pass
        // although their state is not new, because they only change who may come; their own case
        // checks them.
        if (Matches.Running.Find(match => match.Key == due.Match) is not { State: not MATCH_FINISHED } match || (match.State >= due.State && due.Joinable == GuildWarJoinableState.NONE))
            return;

        var rule = RuleOf(match);
        // Set before the switch, since the cases already send the match to both guilds with this
        // time in it.
        match.ChangeTime = Clock.Epoch;
        switch (due.State)
        {
            case MATCH_IN_READY when due.Joinable == GuildWarJoinableState.NONE:
                match.State = MATCH_IN_READY;
                Open(READY_MASTER);
                // All deadlines count from Begin and not from now, so a step that comes late does
                // not push back the rest of the battle.
                World.At(match.Begin.AddSeconds(rule.ReadyInviteIntervalSec), new InviteDue(match.Key));
                World.At(match.Begin.AddSeconds(rule.ReadyInviteSubmasterTimeSec), new StepDue(match.Key, MATCH_IN_READY, READY_SUBMASTER));
                World.At(match.Begin.AddSeconds(rule.ReadyInviteAllTimeSec), new StepDue(match.Key, MATCH_IN_READY, READY_ALL));
                World.At(match.Begin.AddSeconds(rule.ReadyTimeSec), new StepDue(match.Key, MATCH_IN_SCENE));
                foreach (var guild in GuildsOf(match))
                    Guilds.Tell(guild, new SC_GuildWarProgressNotify { notifyType = GuildWarProgressNotifyType.MATCH_START });
                break;
            // The circle of those who may come only grows: READY_SUBMASTER is dropped once
            // READY_ALL has come, or once the gathering is over.
            case MATCH_IN_READY when match.State == MATCH_IN_READY && due.Joinable > match.Joinable:
                Open(due.Joinable);
                break;
            case MATCH_IN_SCENE:
                match.State = MATCH_IN_SCENE;
                Open(MATCH_ALL);
                World.At(match.Begin.AddSeconds(rule.SecondsToPlay), new StepDue(match.Key, MATCH_IN_PLAY));
                break;
            // Joinable stays at MATCH_ALL, so members may still join while the fight goes on.
            case MATCH_IN_PLAY:
                match.State = MATCH_IN_PLAY;
                World.At(match.Begin.AddSeconds(rule.TotalSeconds), new StepDue(match.Key, MATCH_FINISHED));
                TellMatching(match);
                break;
            case MATCH_FINISHED:
                Settle(match, GuildWarMatchupResultReason.TIME_EXPIRE);
                break;
        }
        // There is no host until somebody has joined, so null is normal here.
        BattleOf(match)?.OnPhase();

        void Open(GuildWarJoinableState joinable)
        {
            // Set first, because both the message and the choice of whom to invite read it.
            match.Joinable = joinable;
            TellMatching(match);
            Invite(match);
        }
    }

    private void TellMatching(GuildWarMatch match)
    {
        foreach (var guild in GuildsOf(match))
            Guilds.Tell(guild, new SC_GuildWarMatchingInfoDelivery { guildNo = guild.Number, matchingInfo = Describe(match) });
    }

    /// <summary>Those who have not come are asked again and again while all gather.</summary>
    private void Remind(long key)
    {
        // The chain of reminders ends here: once the gathering is over, no further one is set.
        if (Matches.Running.Find(match => match.Key == key) is not { State: MATCH_IN_READY } match)
            return;
        Invite(match);
        World.At(Clock.Now.AddSeconds(RuleOf(match).ReadyInviteIntervalSec), new InviteDue(key));
    }

    private void Invite(GuildWarMatch match)
    {
        foreach (var guild in GuildsOf(match))
        {
            // The key 0 fits no match, so the phase alone decides: first the master, then the
            // managers, then all.
            foreach (var player in Guilds.Online(guild).Where(player => MayCome(match, guild, player.Character, 0) && CanBeCalled(player, match)))
            {
                // Who came home after the last call to all is asked like those who come during the battle.
                var isLate = NoteAsked(player, match) && match.State == MATCH_IN_SCENE;
                // NoteAsked stands first in the condition above, so it notes the player in every
                // phase, not only during MATCH_IN_SCENE. Its answer does not hold the message
                // back, which is why reminders also reach those who were asked before. Only a late
                // one names the master as caller; the others send 0.
                player.Send(DescribeCall(match, guild, isLate ? guild.Record.Master : 0));
            }
        }
    }

    /// <summary>Who comes back from elsewhere while his guild fights is called by its master, if he has not been asked before.</summary>
    private void CallLate(Player player)
    {
        // NoteAsked must come last, because it marks the player as asked: before the other checks,
        // it would also mark those who are not called. Joinable needs no check, as it is MATCH_ALL
        // in both of these states.
        if (Guilds.Of(player.Character) is { } guild
            && Matches.Running.Find(match => match.Key == guild.State<GuildWarLog>().Match) is { State: MATCH_IN_SCENE or MATCH_IN_PLAY } match
            && CanBeCalled(player, match) && NoteAsked(player, match))
        {
            player.Send(DescribeCall(match, guild, guild.Record.Master));
        }
    }

    /// <summary>False for who has been asked already. Who is busy, or has stolen in, only reads that he is called.</summary>
    private static bool NoteAsked(Player player, GuildWarMatch match) =>
        player.Actor is { } actor && !GuildWarManager.IsBusyIn(actor.Host.Map.Type) && !Infiltrations.IsInfiltrator(actor) && match.Asked.Add(player.Character.Number);

    /// <summary>
    /// Hands out the match's key as the join key. Join passes the key of the request to MayCome, so
    /// a member who is called can come before his rank's turn.
    /// </summary>
    private SC_GuildWarInvite DescribeCall(GuildWarMatch match, Guild guild, long caller) => new()
    {
        guildNo = guild.Number,
        reqCharNo = caller,
        matchingInfo = Describe(match),
        joinKeyHostUniq = match.Key,
        inHostGuildMemberCount = (byte)(BattleOf(match)?.CountOf(guild.Number) ?? 0),
    };

    /// <summary>The master calls one member into the battle, or all who are in the game.</summary>
    private void Call(Player master, Guild guild, CS_GuildWarInviteMember request)
    {
        var match = Matches.Running.Find(match => match.Key == guild.State<GuildWarLog>().Match);
        // The caller must stand in this very battle; being master is not enough.
        if (match is null || match.State == MATCH_FINISHED || !IsThere(master, match))
        {
            master.Refuse<SC_GuildWarInviteMember>(FAILED_INVALID_USER_HOST_STATE);
            return;
        }

        // A targetCharNo of 0 means everybody. Members who are there already are left out. Nobody
        // is noted in Asked, so CallLate may still call them later.
        var called = Guilds.Online(guild).Where(player => player != master && CanBeCalled(player, match) && (request.targetCharNo == 0 || player.Character.Number == request.targetCharNo)).ToList();
        foreach (var player in called)
            player.Send(DescribeCall(match, guild, master.Character.Number));

        // Residents hear the call too, but come when they like.
        var isHeard = called.Count > 0 || request.targetCharNo == 0 || World.Get<GuildLife>().FindAwake(master.Character, request.targetCharNo) is not null;
        // A call to all succeeds even if it reaches nobody; a call to one member fails if he can
        // neither be called nor is found among the residents.
        master.Send(new SC_GuildWarInviteMember
        {
            result = isHeard ? SUCCESSED : FAILED_NOT_EXIST_USER,
            targetUserNo = request.targetUserNo,
            targetCharNo = request.targetCharNo,
        });
    }

    private bool CanBeCalled(Player player, GuildWarMatch match) => !IsLocked(player) && !IsThere(player, match);

    /// <summary>
    /// False also for a player without an actor. The keys are compared, so a battle of another
    /// match does not count.
    /// </summary>
    private static bool IsThere(Player player, GuildWarMatch match) => player.Actor?.Host.Rules is GuildWarBattle battle && battle.Match.Key == match.Key;

    /// <summary>
    /// The right key opens the battle in every phase. Without it Joinable decides, and under NONE
    /// nobody may come.
    /// </summary>
    private static bool MayCome(GuildWarMatch match, Guild guild, Character character, long key) => key == match.Key || match.Joinable switch
    {
        READY_MASTER => guild.IsMaster(character),
        READY_SUBMASTER => guild.IsManager(character),
        READY_ALL or MATCH_ALL => true,
        _ => false,
    };

    private void Join(Player player, Guild guild, CS_GuildWarJoin request)
    {
        var match = Matches.Running.Find(match => match.Key == guild.State<GuildWarLog>().Match);
        // The order matters: the later checks read the match, which the second has shown to exist.
        // Without a host the count is null and the comparison false, so the first to come is not
        // taken for one too many.
        var result = request.charNo != player.Character.Number ? FAILED_PROHIBIT
            : match is null || match.State is REQ or MATCH_FINISHED || request.hostIndex != match.Key ? FAILED_CANNOT_ENTER_FIELD
            : IsLocked(player) || !MayCome(match, guild, player.Character, request.joinKeyHostIndex) ? FAILED_NOT_READY
            : BattleOf(match)?.CountOf(guild.Number) >= RuleOf(match).MaxPlayerCount ? FAILED_CANNOT_ENTER_FIELD
            : SUCCESSED;
        if (result != SUCCESSED)
        {
            player.Refuse<SC_GuildWarJoin>(result);
            return;
        }

        // Noted as asked, so that CallLate does not call him when he next enters a host.
        match!.Asked.Add(player.Character.Number);
        var (hosts, battle) = (World.Get<Hosts>(), BattleOf(match));
        // The first to join, from either guild, opens the host. It is built from the stored match,
        // so the score and bases of a match that already has some are carried on.
        if (battle is null)
        {
            battle = new GuildWarBattle(match, RuleOf(match), World);
            hosts.Open(Tables.Find<SceneData>(RuleOf(match).MapIndex)!, battle);
        }
        player.Send(new SC_GuildWarJoin
        {
            result = SUCCESSED,
            guildWarRuleIndex = match.Rule,
            matchingInfo = Describe(match),
            clientHostEntryInfo = hosts.Invite(player, battle.Host, battle.Admit(player.Character)),
        });
    }

    /// <summary>
    /// The match has no reference to its host, so the running hosts are searched by key. Null means
    /// that none is open.
    /// </summary>
    private GuildWarBattle? BattleOf(GuildWarMatch match) =>
        World.Get<Hosts>().Running.Select(static host => host.Rules).OfType<GuildWarBattle>().FirstOrDefault(battle => battle.Match.Key == match.Key);

    /// <summary>
    /// A guild that no longer exists is left out, so this may give fewer than two.
    /// </summary>
    private IEnumerable<Guild> GuildsOf(GuildWarMatch match) => match.Sides.Select(side => Guilds.Find(side.Guild)).OfType<Guild>();

    /// <summary>Books the battle for both guilds and all who have fought, once, and tells them.</summary>
    private void Settle(GuildWarMatch match, GuildWarMatchupResultReason reason)
    {
        var (first, second) = (match.Sides[0], match.Sides[1]);
        // More than 20 seconds past the regular end, the members had no fair chance to come, so
        // absence is not held against a guild below.
        var hasBeenOff = Clock.Now > match.Begin.AddSeconds(RuleOf(match).TotalSeconds) + Late;
        var lead = first.Score != second.Score || hasBeenOff ? first.Score.CompareTo(second.Score) : HasCome(first).CompareTo(HasCome(second));
        // With equal scores the lead can come only from HasCome: at 0 to 0, a guild that has come
        // beats one that has not, and the reason changes to tell so.
        if (first.Score == second.Score && lead != 0)
            reason = GuildWarMatchupResultReason.ENEMY_NONE;
        (first.Result, second.Result) = lead > 0 ? (WIN, DEFEATED) : lead < 0 ? (DEFEATED, WIN) : (DRAW, DRAW);

        // The better a guild was thought to be, the less it gains by winning, and the more it loses.
        var expected = 1 / (1 + Math.Pow(10, (second.Before.Rating - first.Before.Rating) / 400.0));
        // The lead of 1, 0 or -1 becomes 1, 0.5 or 0 and is set against what was expected. For
        // 1600 against 1200 that is about 0.91: the first gains 3 by winning, loses 13 by a draw
        // and 29 by a defeat. The second gets the exact opposite, so the sum of both ratings stays
        // the same. A draw after the server was off changes nothing.
        var change = hasBeenOff && lead == 0 ? 0 : (int)Math.Round(Wins * ((lead + 1) / 2.0 - expected));
        (first.RatingAfter, second.RatingAfter) = (first.Before.Rating + change, second.Before.Rating - change);

        (match.State, match.Joinable, match.ChangeTime) = (MATCH_FINISHED, GuildWarJoinableState.NONE, Clock.Epoch);
        // Out of Running before anything is booked, so later steps, reminders and joins no longer
        // find it.
        Matches.Running.Remove(match);
        var archive = World.State<GuildWarArchive>().Matches;
        // Keeps this season and the last: a match of season 7 drops those before 6.
        archive.RemoveAll(old => old.Season < match.Season - 1);
        archive.Add(match);

        var (battle, end) = (BattleOf(match), match.Begin.AddSeconds(RuleOf(match).TotalSeconds));
        battle?.OnPhase();
        foreach (var side in match.Sides)
        {
            foreach (var fighter in side.Fighters)
            {
                World.TryPart(() => Honour(fighter, side.Result));
                // Mails the reward to those who count as present up to the end, or up to now if
                // the battle ends early, but are not in the host. Without a host nobody is in it,
                // so all who stayed long enough get the mail. Players still in the host are passed
                // over here.
                if (fighter.StaysUntil >= (Clock.Now < end ? Clock.Now : end) && battle?.Host.Players.Any(player => player.Character.Number == fighter.Character) != true
                    && World.Accounts.FindCharacter(fighter.Character) is { } absent)
                {
                    World.Get<Mails>().SendOwn(absent, MailText.Of(TextEnum.Mail_Prize), RewardFor(RuleOf(match), side.Result));
                }
            }
            // Only the booking is skipped for a guild that no longer exists; its fighters have had
            // their due above, and the other side is still booked.
            if (Guilds.Find(side.Guild) is not { } guild)
                continue;
            Book(guild, side, match);
            Guilds.Tell(guild, new SC_GuildWarMatchingInfoDelivery { guildNo = guild.Number, matchingInfo = Describe(match) });
        }
        // Comes last, when results, ratings and log are all written.
        battle?.Finish(reason);

        // A guild of residents counts as having come even without a fighter, so at equal scores it
        // beats a guild from which nobody came.
        int HasCome(GuildWarSide side) => side.Fighters.Count > 0 || (Guilds.Find(side.Guild) is { } guild && Ranks.IsOfResidents(guild)) ? 1 : 0;
    }

    /// <summary>What a fighter has done counts for him, whether or not he is still there.</summary>
    private void Honour(GuildWarFighter fighter, GuildWarMatchupResult result)
    {
        // A character who no longer exists is passed over.
        if (World.Accounts.FindCharacter(fighter.Character) is not { } character)
            return;

        character.State<GuildWarCareer>().Count(result);
        (CONTENTS_ACTION Action, int Amount)[] deeds =
        [
            (CONTENTS_ACTION.GUILD_WAR_PLAY, 1),
            (result switch { WIN => CONTENTS_ACTION.GUILD_WAR_WIN, DRAW => CONTENTS_ACTION.GUILD_WAR_DRAW, _ => CONTENTS_ACTION.GUILD_WAR_DEFEATED }, 1),
            (CONTENTS_ACTION.GUILD_WAR_KILL_COUNT, fighter.Kills),
            (CONTENTS_ACTION.GUILD_WAR_ASSIST_COUNT, fighter.Assists),
            (CONTENTS_ACTION.GUILD_WAR_SUPPORT_COUNT, fighter.Supports),
        ];
        // Deeds with an amount of 0 are not raised: a fighter without kills, assists or supports
        // raises only that he played and how it ended.
        foreach (var (action, amount) in deeds.Where(static deed => deed.Amount > 0))
            World.Raise(new Acted(character, action, amount));
    }

    /// <summary>
    /// Writes one guild's result to its log, the ranking and its news, then tells the members. The
    /// side must have its Result and RatingAfter by then. It adds anew on each call, so it must run
    /// once per guild and battle.
    /// </summary>
    private void Book(Guild guild, GuildWarSide side, GuildWarMatch match)
    {
        var log = guild.State<GuildWarLog>();
        // A key of 0 marks a win by default: that match has no sides, so OpponentOf must not be
        // asked and the opponent's number is 0.
        var matchup = new GuildWarMatchupData
        {
            season = match.Season,
            round = match.Round,
            inning = match.Inning,
            state = MATCH_FINISHED,
            matchGuildNo = match.Key == 0 ? 0 : match.OpponentOf(guild.Number).Guild,
            matchKey = match.Key,
            result = side.Result,
            reqRating = side.Before.Rating,
            resultRating = side.RatingAfter,
        };
        log.Matchups.RemoveAll(old => old.season < match.Season - 1);
        log.Matchups.Add(matchup);
        // Passes the change and not the new rating: from 1600 to 1603 it is 3.
        Ranks.Count(guild, match.Season, side.Result, side.RatingAfter - side.Before.Rating);
        Guilds.AddNews(guild, E_GUILD_NEWS_TYPE.GUILD_WAR, text: Guilds.Find(matchup.matchGuildNo)?.Name ?? "", index: (long)(side.Result switch
        {
            WIN => GuildWarNews.Won,
            DEFEATED => GuildWarNews.Lost,
            DRAW => GuildWarNews.Drawn,
            _ => GuildWarNews.WonByDefault,
        }));
        Guilds.Tell(guild, new SC_GuildWarMatchupDataDelivery { guildNo = guild.Number, matchupData = matchup });
    }

    /// <summary>
    /// The hostIndex is made from the match's key; Join refuses a request that does not bring it
    /// back.
    /// </summary>
    private GuildWarMatchingInfo Describe(GuildWarMatch match) => new()
    {
        season = match.Season,
        round = match.Round,
        inning = match.Inning,
        guild1 = Describe(match.Sides[0]),
        guild2 = Describe(match.Sides[1]),
        state = match.State,
        joinableState = match.Joinable,
        hostIndex = (uint)match.Key,
        lastUpdateEpochTime = match.ChangeTime,
    };

    /// <summary>
    /// Rating, counts and rank are those from before the battle, even once it is decided; name and
    /// level are read from the guild as it is now.
    /// </summary>
    private GuildWarMatchingGuildInfo Describe(GuildWarSide side) => new()
    {
        guildNo = side.Guild,
        guildName = Guilds.Find(side.Guild)?.Name ?? "",
        guildLevel = (uint)(Guilds.Find(side.Guild)?.Record.Level ?? 0),
        rating = side.Before.Rating,
        win = side.Before.Wins,
        winByDefault = side.Before.WinsByDefault,
        draw = side.Before.Draws,
        defeat = side.Before.Defeats,
        rank = side.Rank,
    };

    private SC_GuildWarMatchupDataDetail DescribeRecord(Guild guild, CS_GuildWarMatchupDataDetail request)
    {
        // Only decided battles are in the archive, and a guild sees only those in which it fought.
        if (World.State<GuildWarArchive>().Matches.Find(match => match.Key == request.matchKey && match.Sides.Any(side => side.Guild == guild.Number)) is not { } match)
            return new() { result = FAILED_NOT_EXIST };

        // Played is in seconds, so 90 become 90000 thousandths. Fighters whose character no longer
        // exists are left out of the records.
        return new()
        {
            result = SUCCESSED,
            season = match.Season,
            round = match.Round,
            inning = match.Inning,
            totalPlayMilliSec = match.Played * 1000,
            matchupDataDetails = [.. match.Sides.Select(side => new GuildWarMatchupDataDetail
            {
                guildNo = side.Guild,
                guildName = Guilds.Find(side.Guild)?.Name ?? "",
                guildLevel = Guilds.Find(side.Guild)?.Record.Level ?? 0,
                reqRating = side.Before.Rating,
                resultRating = side.RatingAfter,
                win = side.Before.Wins,
                winByDefault = side.Before.WinsByDefault,
                draw = side.Before.Draws,
                defeat = side.Before.Defeats,
                rank = side.Rank,
                matchupState = match.State,
                matchupResult = side.Result,
                playerRecords = [.. from fighter in side.Fighters
                                    let character = World.Accounts.FindCharacter(fighter.Character)
                                    where character is not null
                                    select new GuildWarMatchupPlayerRecord
                                    {
                                        userNo = character.User.Number,
                                        charNo = character.Number,
                                        charIndex = (uint)character.Class,
                                        charNick = character.Name,
                                        killCount = (short)fighter.Kills,
                                        assistCount = (short)fighter.Assists,
                                        deathCount = (short)fighter.Deaths,
                                        supportCount = (short)fighter.Supports,
                                        sumOfDamage = fighter.Damage,
                                        sumOfHeal = fighter.Healed,
                                    }],
            })],
        };
    }

    /// <summary>
    /// With Joinable at NONE the step moves the match to State; with another value it only widens
    /// who may come during it. It holds the key and not the match, which is looked up when the step
    /// is due.
    /// </summary>
    private sealed record StepDue(long Match, GuildWarMatchupState State, GuildWarJoinableState Joinable = GuildWarJoinableState.NONE);

    /// <summary>
    /// Remind answers each one by setting the next, as long as the match is in MATCH_IN_READY.
    /// </summary>
    private sealed record InviteDue(long Match);
}
