/*
 * Runs a hall for each guild as a host with HallRules, found again among the running hosts by the
 * guild's number and opened when somebody joins or returns and none is running. Requests cover the
 * way in, the guests and the arena border; events of the hosts do the rest. Entering shows the
 * state of the hall, leaving stores a HallVisit, and deaths by another player's hand add to the
 * scores. On a reconnect the visit's serial is compared with the host the character was away from,
 * and a match puts it back with its position, health and place in the arena.
 */
using static E_RESULT;

namespace Server;

/// <summary>Where a character was in the hall when it left: a lost connection puts it back there.</summary>
internal sealed class HallVisit
{
    /// <summary>The serial of the host.</summary>
    public long Host { get; set; }
    public Pos3D Position { get; set; }
    public uint Health { get; set; }

    /// <summary>He was in the arena, where his client still shows him.</summary>
    public bool IsFighter { get; set; }
}

/// <summary>Each guild's hall: who is in it, the way in, and its arena. <see cref="HallRaids"/> has the boss.</summary>
internal sealed class GuildHalls : GuildFeature
{
    private Hosts Hosts => World.Get<Hosts>();

    /// <summary>
    /// Looked up once and kept. First throws if the tables hold no scene of this type.
    /// </summary>
    private SceneData Map => field ??= Tables.Rows<SceneData>().First(static map => map.Type == SceneData.SceneType.GuildHall);

    protected override void Register()
    {
        // Asking for the description or the member list opens no hall: without a running one the
        // count is zero and the list empty.
        On<CS_GuildHallInfo, SC_GuildHallInfo>(GuildRight.Member, (player, guild, _) => player.Send(Describe(guild)));
        On<CS_GuildHallMemberList, SC_GuildHallMemberList>(GuildRight.Member, (player, guild, _) => player.Send(new SC_GuildHallMemberList
        {
            eResult = SUCCESSED,
            guildNo = guild.Number,
            members = [.. GuestsOf(guild).Select(static guest => new GuildHallMember { userNo = guest.Character.User.Number, charNo = guest.Character.Number, nick = guest.Character.Name })],
        }));
        // Nothing is set aside here. The answer names this server, and the hall itself is found or
        // opened by the join that follows.
        On<CS_GuildHallReservation, SC_GuildHallReservation>(GuildRight.Member, (player, guild, _) => player.Send(new SC_GuildHallReservation
        {
            eResult = SUCCESSED,
            guildNo = guild.Number,
            isSameServer = true,
            serverIndex = ServerNames.Domain,
            hostIndex = 1,
        }));
        On<CS_GuildHallJoin, SC_GuildHallJoin>(GuildRight.Member, (player, guild, _) => player.Send(new SC_GuildHallJoin { eResult = SUCCESSED, clientHostEntryInfo = Invite(player, guild) }));
        On<CS_GuildHallPvpRegion>(CrossArenaBorder);

        When<HostEntered>(entered =>
        {
            if (entered.Actor.Host.Rules is HallRules hall)
                Welcome(entered.Actor, hall);
        });
        When<HostLeft>(left =>
        {
            if (left.Actor.Host.Rules is not HallRules hall)
                return;
            // The fighter flag has to be read before the next statement clears it; the other way
            // round, everybody would come back as a bystander.
            Remember(left.Actor, left.Actor.Health, hall.IsFighter(left.Actor));
            hall.SetFighter(left.Actor, false);
        });
        When<LostOnTheWay>(static lost =>
        {
            // Here the visit gets full health and no place in the arena, whatever the actor's
            // present health is.
            if (lost.Actor.Host.Rules is HallRules)
                Remember(lost.Actor, lost.Actor.MaxHealth, isFighter: false);
        });
        // Serials begin anew with the server: another host may have the hall's by now.
        When<HostInvited>(static invited => invited.Player.Character.State<HallVisit>().Host = 0);
        When<Died>(died =>
        {
            // Only a kill by another player counts. A death by the boss or by one's own hand
            // leaves the scores alone.
            if (died is { Victim: PlayerActor victim, Killer.Fighter: PlayerActor killer } && killer != victim && victim.Host.Rules is HallRules hall)
                Score(victim.Host, hall, killer.Character.Number);
        });
        When<GuildLeft>(left =>
        {
            // The hall is for members, so whoever leaves the guild while inside is put out at
            // once.
            if (World.PlayerOf(left.Character) is { } player && Hosts.HostOf(player)?.Rules is HallRules)
                Hosts.Expel(player);
        });

        When<Reconnected>(back => Return(back.Player), order: int.MinValue);
        Fills((Character character, ref SC_Reconnect reply) =>
        {
            // This is the same test that Return makes, so the client is told of the hall's map
            // just when it will be put back there. Change both together.
            if (WasInHall(character))
                reply.mapIndex = Map.SceneID;
        });
    }

    public SC_GuildHallInfo Describe(Guild guild) => new()
    {
        eResult = SUCCESSED,
        guildNo = guild.Number,
        memberCount = GuestsOf(guild).Count(),
        guildHallRaidCount = guild.Record.HallRaids,
        guildHallRaidCountNextResetTime = ServerClock.ToEpoch(Clock.NextWeek),
    };

    private static void Remember(PlayerActor actor, uint health, bool isFighter)
    {
        var visit = actor.Character.State<HallVisit>();
        (visit.Host, visit.Position, visit.Health, visit.IsFighter) = (actor.Host.Serial, actor.Position, health, isFighter);
    }

    private static void Score(MapHost host, HallRules hall, long killer)
    {
        // A first kill finds no entry and counts from 0 to 1. The whole board goes out each time,
        // not only the changed entry.
        hall.Kills[killer] = hall.Kills.GetValueOrDefault(killer) + 1;
        host.Broadcast(ScoresOf(hall));
    }

    private static SC_GuildHallPvpScoreBoard ScoresOf(HallRules hall) =>
        new() { entries = [.. hall.Kills.Select(static kill => new GuildHallPvpEntry { charNo = kill.Key, killCount = kill.Value })] };

    /// <summary>
    /// Guilds are compared by number, and the first match wins, so HallOf must look here before it
    /// opens another hall.
    /// </summary>
    private MapHost? FindHall(Guild guild) => Hosts.Running.FirstOrDefault(host => host.Rules is HallRules hall && hall.Guild.Number == guild.Number);

    private IEnumerable<Player> GuestsOf(Guild guild) => FindHall(guild) is { } hall ? Hosts.Guests(hall) : [];

    private MapHost HallOf(Guild guild) => FindHall(guild) ?? Hosts.Open(Map, new HallRules(guild, new(Tables, Map)));

    private ClientHostEntryInfo Invite(Player player, Guild guild)
    {
        var hall = HallOf(guild);
        return Hosts.Invite(player, hall, Hosts.FreePlaceAt(hall, ((HallRules)hall.Rules).Start));
    }

    private void Welcome(PlayerActor actor, HallRules hall)
    {
        // Who comes to help may be too far away to be told of the boss by its zone.
        if (hall.Raid is { IsOver: false, Boss: var boss } && !boss.Zone.Viewers.Contains(actor))
            actor.Show([boss]);
        // A phase that ended three seconds ago gives 0, not -3. Fractions are cut off: 2.9 seconds
        // are sent as 2.
        actor.Send(new SC_FieldInfo { state = hall.Phase.State, stateRemainSec = (int)Math.Max((hall.Phase.End - Clock.Now).TotalSeconds, 0) });
        if (hall.Kills.Count > 0)
            actor.Send(ScoresOf(hall));
    }

    /// <summary>Whoever has left the hall from within an arena still reports that he is out of it.</summary>
    private void CrossArenaBorder(Player player, CS_GuildHallPvpRegion request)
    {
        var (isEntering, host) = (request.regionAction == E_REGION_ACTION.ENTER, player.Actor?.Host);
        var hall = host?.Rules as HallRules;
        // Entering needs a hall and the index of one of the map's guild arenas in this host.
        // Leaving is not checked. The host can't be null in the second half, as a missing hall has
        // already decided the case.
        if (isEntering && (hall is null || !Tables.Rows<AreaData>(Map).Any(area => area.Type == AreaTypes.GuildPVP && host!.IndexOf(area.ID) == request.regionIndex)))
        {
            player.Refuse<SC_GuildHallPvpRegion>(FAILED_INVALID_USER_HOST_STATE);
            return;
        }

        var notice = new SC_GuildHallPvpRegion
        {
            eResult = SUCCESSED,
            charNo = player.Character.Number,
            regionType = request.regionType,
            regionIndex = request.regionIndex,
            regionAction = request.regionAction,
        };
        // Only a report of leaving gets here without a hall. There is no flag to clear and nobody
        // else to tell, so he alone gets the answer.
        if (hall is null)
        {
            player.Send(notice);
            return;
        }
        host!.Broadcast(notice);
        hall.SetFighter(player.Actor!, isEntering);
    }

    /// <summary>
    /// Zero has to be ruled out: an invitation sets the visit's host to 0, and a character who was
    /// away from nowhere would otherwise match it. The guild is asked for as well because Return
    /// needs one to find the hall.
    /// </summary>
    private bool WasInHall(Character character) =>
        character.State<Whereabouts>().AwayOn is not 0 and var host && character.State<HallVisit>().Host == host && Guilds.Of(character) is not null;

    /// <summary>The client still shows the hall. If everybody had left it, it is another one now.</summary>
    private void Return(Player player)
    {
        if (!WasInHall(player.Character))
            return;
        var (visit, hall) = (player.Character.State<HallVisit>(), HallOf(Guilds.Of(player.Character)!));
        // The fighter flag is set only after this call, since it needs the player's actor in the
        // hall. The flag comes from the visit, because leaving had cleared it in the rules.
        Hosts.Return(player, hall, visit.Position, visit.Health);
        ((HallRules)hall.Rules).SetFighter(player.Actor!, visit.IsFighter);
    }
}
