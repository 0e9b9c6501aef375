/*
 * Governs who may enter a castle siege and when, and what follows from its end. The timetable
 * starts Call, which spreads invitations over the ready time; JoinableOf turns the time since the
 * opening into the stage that MayEnter and the guild messages use. Join opens a SiegeRun for the
 * first player who comes, with residents picked around his strength, and leads later ones into the
 * same run, which reports back through Settle. Castle numbers double as host indices in the
 * messages, and 0 means no castle. Visits between the sieges have hosts of their own under
 * VisitRules.
 */
using static E_RESULT;
using static E_SIEGE_WAR_JOINABLE_STATE;

namespace Server;

/// <summary>The sieges while they are fought: who may enter and when, who is called, and what they lead to. <see cref="SiegeRun"/> is one siege.</summary>
internal sealed class Sieges : GuildFeature
{
    /// <summary>So much stronger than the player who comes first a resident may be.</summary>
    private const double Above = 1.25;

    /// <summary>Of the strength of a players' guild, those have so much together who come for its castle, or defend theirs: attackers also fight each other, and a castle has guards.</summary>
    private const double AttackersShare = 0.9, DefendersShare = 0.7;

    /// <summary>Those who were called to the present sieges, or went.</summary>
    private readonly HashSet<long> called = [];

    private Castles Castles => World.Get<Castles>();
    private Hosts Hosts => World.Get<Hosts>();
    /// <summary>
    /// Found anew at each access, so it follows the present round; longer methods keep a copy. The
    /// round must name an existing rule, since callers do not test for null.
    /// </summary>
    private SiegeRuleData Rule => Tables.Find<SiegeRuleData>(Castles.Round.RuleIndex)!;

    protected override void Register()
    {
        When<Began<SiegeTimeTableData>>(_ => Call());
        // The end of the timetable settles no castle here; guilds are only told their new state.
        When<Ended<SiegeTimeTableData>>(_ => TellMatchings());
        // His game may have ended in the siege: he is asked again whether he goes.
        When<CharacterSelected>(selected => called.Remove(selected.Player.Character.Number));
        // Entering a host is the chance to call somebody who was missed, for instance when he
        // returns from a place where CanBeCalled was false.
        When<HostEntered>(entered => CallLate(entered.Actor.Player));
        // Hosts under other rules give null here, and their deaths are ignored.
        When<Died>(static died => (died.Victim.Host.Rules as SiegeRun)?.Count(died));
        Fills((Character character, ref Loadout loadout) => AddPreparations(character, loadout));
        On<CS_SiegeWarJoin>((player, request) =>
        {
            // The host index that comes back is the castle number which Describe has put there. A
            // request for another character than the player's own is refused before Join.
            var (result, entry) = request.charNo == player.Character.Number ? Join(player, (int)request.hostIndex, request.joinKeyHostIndex) : (FAILED_WRONG_INPUT1, default);
            player.Send(new SC_SiegeWarJoin
            {
                result = result,
                siegeRuleIndex = Rule.Index,
                matchingInfo = Guilds.Of(player.Character) is { } guild ? Describe(guild) : default,
                clientHostEntryInfo = entry,
            });
        });
        On<CS_SiegeWarJoinCheat>((player, request) =>
        {
            // A map that belongs to no castle gives 0, which Join turns down.
            var castle = Tables.Rows<SiegeData>().FirstOrDefault(row => row.MapIndex == request.mapIndex)?.SiegeIndex ?? 0;
            // The setting only allows choosing by map: Join still checks guild, castle, time and
            // rank, as key 0 stands for no invitation.
            var (result, entry) = World.Settings.AllowsCheats ? Join(player, castle, key: 0) : (FAILED, default);
            player.Send(new SC_SiegeWarJoinCheat { result = result, ruleIndex = Rule.Index, clientHostEntryInfo = entry });
        });
        // Asks for no more than membership, since Invite checks for itself: a commander may call
        // others without holding an office.
        On<CS_SiegeWarInviteMember, SC_SiegeWarInviteMember>(GuildRight.Member, Invite);
        On<CS_JoinSiegeVisitField>(Visit);
    }

    /// <summary>Players are in a siege in which the guild has a part.</summary>
    public bool IsFighting(Guild guild) => Hosts.Running.Any(host => host.Rules is SiegeRun { State: not RunState.Over } run && run.PartyOf(guild) is not null);

    /// <summary>The guild's siege, for its members.</summary>
    public void Send(Player player, Guild guild) => player.Send(new SC_GuildSiegeWarMatchingInfoDelivery { guildNo = guild.Number, matchingInfo = Describe(guild) });

    /// <summary>The siege has come to an end before anybody's eyes.</summary>
    /// <param name="winner">Null when a castle without a master has held out.</param>
    public void Settle(int castle, Guild? winner, IEnumerable<(Guild Guild, int Kills)> fighters)
    {
        // Kills are added to the guilds' fame before the castle is settled, so they are there when
        // Castles.Settle runs. The guilds are told last, so that Describe works on the settled
        // war.
        var war = Castles.War();
        foreach (var (guild, kills) in fighters)
            Castles.FameOf(war, castle, guild).Kills += kills;
        Castles.Settle(castle, winner);
        TellMatchings();
    }

    public void Pay(Character character, bool hasWon)
    {
        var rule = Rule;
        // Counts the sieges of players; residents get theirs in SiegeRun.OnEnded.
        character.State<SiegeFighter>().Sieges++;
        World.TryPart(() =>
        {
            World.Raise(new Acted(character, CONTENTS_ACTION.SIEGE_WAR_PLAY));
            World.Raise(new Acted(character, hasWon ? CONTENTS_ACTION.SIEGE_WAR_WIN : CONTENTS_ACTION.SIEGE_WAR_DEFEAT));
        });
        var reward = hasWon
            ? Reward.Of(rule.WinRewardType, rule.WinRewardAmount, rule.WinRewardRefIndex)
            : Reward.Of(rule.DefeatRewardType, rule.DefeatRewardAmount, rule.DefeatRewardRefIndex);
        // Paid on the spot while the player is in a siege; whoever is offline or elsewhere gets
        // the same reward by mail.
        if (World.PlayerOf(character) is { Actor.Host.Rules: SiegeRun } player)
            World.GrantAndTell(player, E_REWARD_WHY.NONE, reward);
        else
            World.Get<Mails>().SendOwn(character, MailText.Of(TextEnum.Mail_Prize), reward);
    }

    /// <summary>Who may come: first the master, then his helpers, and then everybody.</summary>
    private E_SIEGE_WAR_JOINABLE_STATE JoinableOf(int castle)
    {
        // Seconds since the opening are held against rising limits. With limits of 60, 120 and
        // 300, second 90 gives READY_SUBMASTER and second 300 gives MATCH_ALL, the moment for
        // which Open plans the fight.
        var (seconds, rule) = ((Clock.Now - Castles.Round.SiegeTimeOpen).TotalSeconds, Rule);
        // NONE is tested first and overrides the limits: without a castle, before the opening,
        // from the closing on, and once the castle is decided.
        return castle == 0 || seconds < 0 || Clock.Now >= Castles.Round.SiegeTimeClose(rule) || IsDecided(castle) ? NONE
            : seconds < rule.ReadyInviteLeaderTimeSec ? READY_MASTER
            : seconds < rule.ReadyInviteAllTimeSec ? READY_SUBMASTER
            : seconds < rule.ReadyTimeSec ? READY_ALL
            : MATCH_ALL;
    }

    /// <summary>
    /// A castle settled in an earlier round carries another number and is open again.
    /// </summary>
    private bool IsDecided(int castle) => Castles.War() is var war && war.Castles.Exists(found => found.Index == castle && found.SettledRound == war.Round);

    private GuildSiegeWarMatchingInfo Describe(Guild guild)
    {
        var castle = Castles.ConcernOf(guild);
        // Taken once, as state and joinableState must agree even if a limit passes in the
        // meantime.
        var joinable = JoinableOf(castle);
        return new()
        {
            scheduleIndex = Castles.Round.Index,
            siegeIndex = castle,
            state = joinable switch
            {
                NONE => E_SIEGE_WAR_MATCHUP_STATE.REQ,
                MATCH_ALL => E_SIEGE_WAR_MATCHUP_STATE.MATCH_IN_PLAY,
                _ => E_SIEGE_WAR_MATCHUP_STATE.MATCH_IN_READY,
            },
            joinableState = joinable,
            serverIndex = ServerNames.Domain,
            hostIndex = (uint)castle,
        };
    }

    /// <summary>The guilds that fight for a castle now.</summary>
    private IEnumerable<Guild> Fighters() => Tables.Rows<SiegeData>().SelectMany(castle => Castles.AttackersOf(castle.SiegeIndex).Append(Castles.HolderOf(castle.SiegeIndex)).OfType<Guild>());

    private void TellMatchings()
    {
        if (!Castles.HaveBegun)
            return;
        // Distinct leaves one message for a guild, however many of its members are online. Players
        // without a selected character are dropped before their character is read.
        foreach (var guild in World.Players.Where(static player => player.Selected is not null).Select(player => Guilds.Of(player.Character)).OfType<Guild>().Distinct())
            Guilds.Tell(guild, new SC_GuildSiegeWarMatchingInfoDelivery { guildNo = guild.Number, matchingInfo = Describe(guild) });
    }

    /// <summary>Each group of members is called as soon as it may come, and then now and again until the fight begins.</summary>
    private void Call()
    {
        // Comes before the check, so that a new timetable starts with an empty set even if the
        // sieges have not begun.
        called.Clear();
        if (!Castles.HaveBegun)
            return;
        var rule = Rule;
        // With a ready time of 300 and an interval of 60, calls go out at 0, 60, 120, 180 and 240
        // seconds. JoinableOf moves on with time, so later calls reach ranks that were not let in
        // before.
        for (var seconds = 0; seconds < rule.ReadyTimeSec; seconds += rule.ReadyInviteIntervalSec)
            World.After(TimeSpan.FromSeconds(seconds), CallMembers);
        // At this moment the stage becomes MATCH_ALL, and guilds learn of it. Calls are no longer
        // scheduled; from here CallLate serves those who turn up.
        World.After(TimeSpan.FromSeconds(rule.ReadyTimeSec), TellMatchings);
    }

    private void CallMembers()
    {
        TellMatchings();
        foreach (var guild in Fighters().ToList())
        {
            // The set of those called is not consulted here, so whoever has not come yet is asked
            // again at each interval.
            foreach (var member in Guilds.Online(guild))
                Call(member, guild);
        }
    }

    /// <summary>Who was not there, or fought elsewhere, is asked once.</summary>
    private void CallLate(Player player)
    {
        // Call enters somebody in the set only when it really sends, so one who could not be
        // called yet is tried again when he next enters a host.
        if (Castles.HaveBegun && Guilds.Of(player.Character) is { } guild && !called.Contains(player.Character.Number))
            Call(player, guild);
    }

    private void Call(Player member, Guild guild)
    {
        // The stage in this one description both decides about the call and goes to the client.
        var info = Describe(guild);
        if (!MayEnter(guild, member.Character, info.joinableState) || !CanBeCalled(member))
            return;
        called.Add(member.Character.Number);
        member.Send(new SC_SiegeWarInvite { guildNo = guild.Number, matchingInfo = info });
    }

    /// <summary>
    /// A player in no host, or in one with other rules than FieldRules, is left alone.
    /// </summary>
    private bool CanBeCalled(Player member) => Hosts.HostOf(member)?.Rules is FieldRules && !IsLocked(member);

    private bool IsLocked(Player player) => World.Get<ContentLimits>().IsLocked(player.Character, E_CONTENT_TYPE.SIEGE_WAR);

    /// <summary>
    /// Looks at rank alone. NONE falls to the last case and lets nobody in; the key of an
    /// invitation is weighed in Join.
    /// </summary>
    private static bool MayEnter(Guild guild, Character character, E_SIEGE_WAR_JOINABLE_STATE state) => state switch
    {
        READY_MASTER => guild.IsMaster(character),
        READY_SUBMASTER => guild.IsManager(character),
        READY_ALL or MATCH_ALL => true,
        _ => false,
    };

    /// <summary>
    /// A siege that is over may still be among the running hosts while its players leave, so the
    /// state is checked besides the castle.
    /// </summary>
    private SiegeRun? RunOf(int castle) => Hosts.Running.Select(static host => host.Rules).OfType<SiegeRun>().FirstOrDefault(run => run.Castle == castle && run.State != RunState.Over);

    /// <param name="key">From an invitation; 0 for none.</param>
    private (E_RESULT Result, ClientHostEntryInfo Entry) Join(Player player, int castle, long key)
    {
        // The guild's own concern must match, so a player cannot reach another castle by sending
        // its number. Castle 0 is refused by itself, as it would equal the concern of a guild
        // without one.
        if (Guilds.Of(player.Character) is not { } guild || castle == 0 || Castles.ConcernOf(guild) != castle || IsLocked(player))
            return (FAILED_CANNOT_ENTER_FIELD, default);

        var (run, joinable) = (RunOf(castle), JoinableOf(castle));
        // A key makes up for missing rank but not for time, since NONE refuses first. Keys of a
        // run start at 1, so 0 never matches, and before a run is open there is no key at all.
        if (joinable == NONE || (!MayEnter(guild, player.Character, joinable) && (run is null || key != run.Key)))
            return (FAILED_CANNOT_ENTER_FIELD, default);

        // The first to come opens the siege for everybody, and his strength becomes the measure
        // for residents in all parties.
        run ??= Open(castle, World.Get<Stats>().StrengthOf(player.Character));
        // Relies on the guild having a party in the run for the castle that ConcernOf names.
        var party = run.PartyOf(guild)!;
        // Those who are still on their way take up places too.
        if (run.CountPlayers(party) >= Rule.MaxPlayerCount)
            return (FAILED_CANNOT_ENTER_FIELD, default);
        // Who comes back is still on the side and must not stand among the fighters twice.
        if (!party.Side.Has(player.Character))
            run.Enlist(party, player.Character);
        // Keeps CallLate from asking somebody who has already accepted.
        called.Add(player.Character.Number);
        return (SUCCESSED, Hosts.Invite(player, run.Host, run.PlaceOf(player.Character)));
    }

    /// <summary>Residents of the guilds are there already. None is far stronger than they, and the players' guilds have hired some.</summary>
    private SiegeRun Open(int castle, double strength)
    {
        var (row, rule, round) = (Tables.Find<SiegeData>(castle)!, Rule, Castles.Round);
        // First throws if the rule has no entry for the castle's map, before a host is opened.
        var map = Tables.Rows<SiegeMapRuleData>().First(other => other.Index == rule.Index && other.MapIndex == row.MapIndex);
        var attackers = Castles.AttackersOf(castle);
        var parties = new List<SiegeParty>();
        // Filled in the order of the enumeration, because SiegeRun uses the place as an index. An
        // attacker's place without a guild still gets an empty party, or those behind it would
        // move up.
        for (var place = SiegePlayParty.ATTACK_1; place <= SiegePlayParty.DEFENSE; place++)
        {
            var guild = place == SiegePlayParty.DEFENSE ? Castles.HolderOf(castle) : attackers.ElementAtOrDefault((int)place);
            // These are the guild's own residents. With a player's strength of 1000, one of 1250
            // is still taken and one of 1251 is not.
            parties.Add(new(place, guild, guild is null ? [] :
            [
                .. World.Get<Residents>().Free(strength).Where(resident => guild.Find(resident.Number) is not null
                    && World.Get<Stats>().StrengthOf(resident) <= strength * Above).Take(SiegeParty.LineUpSize),
            ]));
        }
        // Leaves one place for the player who is coming. If LineUpSize were 10, a guild with 3
        // residents of its own would hire 6; with 10 of its own, Take gets -1 and yields nobody.
        foreach (var party in parties.Where(party => party.Guild is { } guild && !Castles.IsResidents(guild)))
            party.Fighters.AddRange(FindFree(party, parties, strength).Take(SiegeParty.LineUpSize - 1 - party.Fighters.Count));
        // Strength is balanced around one players' guild: the defender if it is one, or else the
        // first attacker that is. When nobody holds the castle, no fighters are hired against the
        // attackers.
        var defender = parties[(int)SiegePlayParty.DEFENSE];
        // All attackers are weighed together against the players who defend, not one by one.
        if (defender.Guild is { } holder && !Castles.IsResidents(holder))
            MatchStrength(defender, parties.FindAll(party => party != defender && party.Guild is not null), AttackersShare, parties, strength);
        else if (defender.Guild is not null && parties.Find(party => party.Guild is { } guild && !Castles.IsResidents(guild)) is { } attacker)
            MatchStrength(attacker, [defender], DefendersShare, parties, strength);
        // The list of parties must be complete by now, as the run takes its sides from it when it
        // is built. The fight is set to start ReadyTimeSec after the opening, in step with
        // JoinableOf.
        var run = new SiegeRun(castle, round.SiegeTimeOpen.AddSeconds(rule.ReadyTimeSec), round.SiegeTimeClose(rule), rule, map, parties);
        Hosts.Open(Tables.Find<SceneData>(row.MapIndex)!, run);
        return run;
    }

    /// <summary>Whoever fights a players' guild for the castle hires fighters too, until they are about as strong together.</summary>
    /// <param name="strength">Of the player who has come first.</param>
    private void MatchStrength(SiegeParty players, List<SiegeParty> rivals, double share, List<SiegeParty> parties, double strength)
    {
        // With players at 3000, a strength of 1000 and a share of 0.9, the goal is 3600. Rivals of
        // 1500 and 1200 have 2700; a fighter of 500 joins the weaker, giving 1500 and 1700, the
        // next joins the other, giving 2000 and 1700, and 3700 ends it. It also ends when nobody
        // is free. LineUpSize does not limit it, and rivals must have a guild, as FindFree reads
        // its realm.
        while (rivals.Sum(StrengthOf) < (StrengthOf(players) + strength) * share
            && rivals.MinBy(StrengthOf) is { } weakest && FindFree(weakest, parties, strength).FirstOrDefault() is { } fighter)
        {
            weakest.Fighters.Add(fighter);
        }

        // Summed anew at each call, so a fighter just hired counts in the next comparison.
        double StrengthOf(SiegeParty party) => party.Fighters.Sum(World.Get<Stats>().StrengthOf);
    }

    /// <summary>Residents of its realm who could be hired, those about as strong as the player first.</summary>
    private IEnumerable<Character> FindFree(SiegeParty party, List<SiegeParty> parties, double strength) => World.Get<Residents>().Free(strength, party.Guild!.Record.Realm)
        .Where(resident => !parties.Exists(other => other.Side.Has(resident) || other.Guild?.Find(resident.Number) is not null));

    /// <summary>The commander calls one member into the siege, or with zeros all.</summary>
    private void Invite(Player player, Guild guild, CS_SiegeWarInviteMember request)
    {
        // The rules are tested before LeadsIn, which casts them without a test of its own.
        var isAllowed = player.Actor?.Host.Rules is SiegeRun { State: not RunState.Over } && (guild.IsManager(player.Character) || LeadsIn(player, guild));
        player.Send(new SC_SiegeWarInviteMember { result = isAllowed ? SUCCESSED : FAILED_PROHIBIT, targetUserNo = request.targetUserNo, targetCharNo = request.targetCharNo });
        if (!isAllowed)
            return;

        // The cast holds because isAllowed includes the test for a SiegeRun.
        var run = (SiegeRun)player.Actor!.Host.Rules;
        // Members who are locked or cannot be called now are passed over, though the caller has
        // already been told of success.
        foreach (var member in Guilds.Online(guild).Where(member => member != player && (request.targetCharNo == 0 || request.targetCharNo == member.Character.Number) && CanBeCalled(member)))
        {
            // Carries the key, which lets members in before the turn of their rank; the regular
            // invitation from Call does not set it. The count must fit a byte and stops at 255.
            member.Send(new SC_SiegeWarInvite
            {
                guildNo = guild.Number,
                reqCharNo = player.Character.Number,
                matchingInfo = Describe(guild),
                joinKeyHostUniq = run.Key,
                inHostGuildMemberCount = (byte)Math.Min(run.CountPlayers(run.PartyOf(guild)!), byte.MaxValue),
            });
        }
    }

    /// <summary>
    /// False as well when the guild has no party, since null equals no number.
    /// </summary>
    private static bool LeadsIn(Player player, Guild guild) => ((SiegeRun)player.Actor!.Host.Rules).PartyOf(guild)?.Commander == player.Character.Number;

    /// <summary>Between the sieges one may look at a castle for a ticket.</summary>
    private void Visit(Player player, CS_JoinSiegeVisitField request)
    {
        // Searched among the visiting maps of the player's own realm, so an index found only in
        // the other realm's column gives no castle and is refused.
        var castle = Tables.Rows<SiegeData>().FirstOrDefault(row => (player.Character.Realm == E_REALM.HOLLIN ? row.HollinVisitMapIndex : row.TarskVisitMapIndex) == request.dwMapIndex);
        // With 600 seconds and an opening at 20:00, visits are refused from 19:50 until the siege
        // closes.
        var closes = Castles.Round.SiegeTimeOpen.AddSeconds(-Tables.Config(Keys.SiegeVisitimpossibleTime).IntValue);
        var result = castle is null || (closes <= Clock.Now && Clock.Now < Castles.Round.SiegeTimeClose(Rule)) ? FAILED_CANNOT_ENTER_FIELD : SUCCESSED;
        // Paid only after the other checks have passed. TryPay overwrites the result, so a failed
        // payment ends in the refusal below.
        if (result == SUCCESSED)
            World.TryPay(player.Character, out result, World.Get<Tickets>().Cost(E_TICKET_TYPE.SIEGE_VISIT, 1));
        if (result != SUCCESSED)
        {
            player.Refuse<SC_JoinSiegeVisitField>(result);
            return;
        }

        World.Get<Tickets>().Send(player, E_TICKET_TYPE.SIEGE_VISIT);
        var map = Tables.Find<SceneData>((int)request.dwMapIndex)!;
        // Visitors share the host that already runs on this map, and the first one opens it. The
        // cast below relies on that host having VisitRules.
        var host = Hosts.Running.FirstOrDefault(host => host.Map == map) ?? Hosts.Open(map, new VisitRules(new(Tables, map)));
        player.Send(new SC_JoinSiegeVisitField { result = SUCCESSED, clientHostEntryInfo = Hosts.Invite(player, host, Hosts.FreePlaceAt(host, ((VisitRules)host.Rules).Start)) });
    }

    /// <summary>In a siege the guild's reinforcements count, and the skill that the character has chosen for it.</summary>
    private void AddPreparations(Character character, Loadout loadout)
    {
        // The loadout stays as it is for a character without a player, outside a siege, or whose
        // guild has no party there.
        if (World.PlayerOf(character)?.Actor?.Host.Rules is not SiegeRun run || Guilds.Of(character) is not { } guild || run.PartyOf(guild) is not { } party)
            return;

        foreach (var reinforcement in World.Get<SiegePreparations>().ReinforcementsOf(guild))
            reinforcement.AddStats(loadout.Status);
        // Must agree with SiegeRun.LevelOf: AddPoints reloads the players when that level changes,
        // and the skill keeps step only if both find the same level.
        var level = SiegeLevelUpData.Find(Tables.Rows<SiegeLevelUpData>(), party.Points)?.Lv ?? 1;
        // When the table has nothing for the chosen skill at this level, no skill is added.
        if (SiegeSpecializeLevelData.Find(Tables.Rows<SiegeSpecializeLevelData>(), character.State<SiegeFighter>().Skill, level) is { } skill)
            loadout.Skills[skill.SkillLvIndex] = E_SKILL_SLOT_POS.SIEGE_SPECIALIZE_ACTIVE;
    }

    /// <summary>A castle in peace.</summary>
    private sealed class VisitRules(MapPlaces places) : HostRules
    {
        /// <summary>
        /// Serves as the entrance in Visit and as the camp for players of either realm.
        /// </summary>
        public Pos3D Start => places.CampOf(E_REALM.NONE);

        public override void Open(MapHost host) => host.World.Get<Monsters>().Populate(host);

        public override Pos3D CampOf(PlayerActor actor) => Start;

        /// <summary>
        /// True when exactly one of the two is a monster, so visitors cannot fight each other, nor
        /// monsters among themselves.
        /// </summary>
        public override bool AreEnemies(Actor one, Actor other) => one is Monster != other is Monster;
    }
}
