/*
 * Plays castle sieges end to end, with thin clients sending the game's messages to a test server
 * whose clock is moved by hand. Attack founds a guild and bids for the castle, and Defend goes on
 * from there by giving the guild that castle and entering. The tests then mix client requests with
 * server.Run, which reaches into the world to break gates, move the hero or read the outcome. The
 * helpers take the world's first player for the hero, and those that look for gates, hired
 * fighters or the throne need him in the siege already. Attack uses up ten minutes, so the tests
 * count from ten past.
 */
using Server;
using static E_RESULT;
using static FIELD_STATE;

namespace Tests.Server;

// At noon bidding has yet to begin; a siege begins at 35 past and is fought from 37 to 57 past.
public sealed class SiegeTests : ServerTest
{
    private const int Castle = 2, Core = 865201;

    [Fact]
    public void The_commander_takes_the_throne_and_his_guild_the_castle()
    {
        var master = Attack();
        // Ten and twenty minutes make half past. The bid is in, but the siege does not let him
        // enter before 35 past.
        Minutes(20);
        Assert.Equal(FAILED_CANNOT_ENTER_FIELD, Join(master).result);
        Minutes(5);
        Assert.Equal(E_SIEGE_WAR_JOINABLE_STATE.READY_MASTER, master.Wait<SC_SiegeWarInvite>().matchingInfo.joinableState);
        Enter(master);
        var status = master.Wait<SC_SiegeWarStatus>();
        Assert.Equal((3, Wolves), (status.attackerStatus.Length, status.attackerStatus[0].guildNo));
        Assert.Equal(SIEGE_WAR_PREPARE, Phase(master).state);
        Assert.Equal(FAILED_GUILD_SIEGE_CONTENTS, master.Ask<SC_GuildMemberLeave>(new CS_GuildMemberLeave()).result);
        Assert.Equal(Hero, master.Wait<SC_SiegeWarCommanderChange>(change => change.commanderCharNo == Hero).commanderCharNo);

        // Nobody fights before the time, and the throne waits too.
        Assert.False(server.Run(static world => world.Players[0].Actor!.IsEnemyOf(Gate(world))));
        // TakeThrone puts him at the throne first, so distance cannot be the reason for a refusal.
        // Here it is the phase, and after the start it is the gates that still stand.
        Assert.Equal(FAILED, TakeThrone(master));
        Minutes(2);
        server.Advance(TimeSpan.FromSeconds(5));
        Assert.Equal(SIEGE_WAR_PLAYING, master.Wait<SC_FieldInfo>(static info => info.state == SIEGE_WAR_PLAYING).state);
        Assert.Equal(FAILED, TakeThrone(master));
        BreakGate(101);
        // One gate is worth 60 points and two tickets. 60 is not above 100, so the skill keeps its
        // first level until the second gate falls too.
        Assert.Equal(60, master.Wait<SC_SiegeWarPoint>().pointAccum);
        Assert.Equal(2, master.Wait<SC_SiegeWarResurrectTicketAcquire>().acquiredTicket);

        // More than 100 points bring the next level of the siege skill, for his client and here.
        Assert.Equal([86000101], SiegeSkills());
        BreakGate(102);
        Assert.Equal([86000102], SiegeSkills());

        Assert.Equal(SUCCESSED, TakeThrone(master));
        // The accepted request has merely begun the taking of the throne. The clock must run on
        // before the siege is won, and 26 seconds are enough.
        server.Advance(TimeSpan.FromSeconds(26));
        var result = master.Wait<SC_SiegeWarPlayResult>();
        Assert.Equal(Wolves, result.winGuildNo);
        // The two objects are gates 101 and 102, which BreakGate brought down in his name.
        Assert.Equal(2, result.playerRecords.Single(record => record.charNo == Hero).killPointObject);
        Assert.Equal(Wolves, AfterKill(static world => world.Get<Castles>().HolderOf(Castle)!.Number));
        Assert.Equal(FAILED_CANNOT_ENTER_FIELD, Join(master).result);
    }

    /// <summary>A lone player also loses, and what he has paid for standing up is the guild's. Who has stayed away reads of it.</summary>
    [Fact]
    public void Who_does_not_take_the_throne_in_time_has_lost()
    {
        var master = Attack();
        var pass = master.Wait<SC_ReconnectInfo>();
        // Ten and 28 minutes make 38 past, so he enters a minute after the fight has begun.
        Minutes(28);
        server.Advance(TimeSpan.FromSeconds(0.5));
        Enter(master);
        Assert.Equal(SIEGE_WAR_PLAYING, Phase(master).state);
        // Hurt takes first the one who is hurt, then the one who does it. The gate loses 100 here,
        // and the next call fells the hero.
        server.Run(static world => world.Get<Vitals>().Hurt(Gate(world), world.Players[0].Actor!, 100, isShown: false));
        server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, Gate(world), 999_999, isShown: false));
        Assert.Equal(SUCCESSED, master.Ask<SC_CharacterResurrect>(new CS_CharacterResurrect { costType = ResurrectCostType.SIEGEWAR_TICKET, pos = ResurrectPos.CURR_POS }).result);
        Assert.Equal(4, master.Wait<SC_SiegeWarResurrectTicketAmount>().ticketAmount);
        master.Wait<SC_CharacterResurrectHost>();

        // It only saves time, also when the line breaks meanwhile.
        server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, Gate(world), 999_999, isShown: false));
        Reconnect(master, pass);
        // This time no request to stand up is sent. The message has to come from the server's own
        // wait, which 31 seconds cover.
        server.Advance(TimeSpan.FromSeconds(31));
        master.Wait<SC_CharacterResurrectHost>();

        // What he has done to the gate is not lost by his falls.
        Assert.Equal(100u, server.Run(static world => Gate(world).MaxHealth - Gate(world).Health));
        Play(new() { Level = 30 });
        server.Run(static world => world.Get<GuildJoining>().Admit(world.Get<Guilds>().Find("Wolves")!, world.Players[1].Character));
        Minutes(6);
        Pass(60, step: 0.25);
        // The clock stands past 44:31, and 450 seconds from 37 past end at 44:30. A siege that is
        // lost this way is over long before 57 past.
        var result = master.Wait<SC_SiegeWarPlayResult>();
        Assert.Equal((server.Run(static world => world.Get<Castles>().HolderOf(Castle)!.Number), 450), (result.winGuildNo, result.playedTimeSec));
        // The founder comes first and has fought, so he gets no such letter. The second member
        // never entered the siege and gets one.
        Assert.Equal([0, 1], server.Run(static world => world.Get<Guilds>().CharactersOf(world.Get<Guilds>().Find("Wolves")!)
            .ConvertAll(static member => member.State<Mailbox>().Letters.Count(static letter => letter.Text == MailText.Of(TextEnum.Siege_MissedMail)))));
    }

    [Fact]
    public void The_siege_goes_on_when_the_server_is_back()
    {
        var master = Attack();
        Minutes(30);
        Enter(master);
        Kill();
        master = new ThinClient();
        master.LogIn(server, "Player1");
        master.Enter(Hero);
        Assert.Equal(E_SIEGE_WAR_JOINABLE_STATE.MATCH_ALL, master.Wait<SC_SiegeWarInvite>().matchingInfo.joinableState);
        Enter(master);
        // It is 40 past, three minutes into the fight. Of the 450 seconds that the lost siege
        // above lasts, 180 are gone and 270 remain, and the range allows a minute either way.
        Assert.InRange(Phase(master).stateRemainSec, 210, 330);
    }

    /// <summary>He holds it as soon as no camp has a standard any more.</summary>
    [Fact]
    public void A_lone_player_defends_his_castle()
    {
        var master = Defend();
        Assert.Equal(Wolves, master.Wait<SC_SiegeWarStatus>().defenseStatus.guildNo);
        Assert.Equal(SIEGE_WAR_PLAYING, Phase(master).state);
        server.Run(static world =>
        {
            var defender = world.Players[0].Actor!;
            // The standards have the places 401 to 403. They are listed before the loop, so that a
            // fall cannot disturb the walk through the actors.
            foreach (var standard in defender.Host.Actors.OfType<Monster>().Where(static monster => monster.Place.ID is > 400 and < 404).ToList())
                world.Get<Vitals>().Hurt(standard, defender, standard.Health, isShown: false);
        });
        Assert.Equal(Wolves, master.Wait<SC_SiegeWarPlayResult>().winGuildNo);
        Assert.Equal(1, server.Run(static world => world.Get<Castles>().StreakOf(world.Players[0].Character)));
    }

    /// <summary>Who closes his window, and the server with it, has only left.</summary>
    [Theory]
    [InlineData(2, true, false)]
    [InlineData(2, false, true)]
    [InlineData(5, true, true)]
    public void Whose_line_or_server_is_lost_before_the_siege_closes_has_held_his_castle_and_is_paid_by_mail(int minutes, bool losesLine, bool losesServer)
    {
        var master = Defend();
        // The time left is read from the siege's own rules, so that the loss falls exactly the
        // given number of minutes before the close.
        var closes = server.Run(static world => ((SiegeRun)world.Players[0].Actor!.Host.Rules).Remaining);
        server.Advance(closes - TimeSpan.FromMinutes(minutes));
        if (losesLine)
            master.LoseConnection(server);
        if (losesServer)
            Kill();
        Pass((minutes + 4) * 60);
        // The clock has run four minutes past the close. A line or a server lost two minutes
        // before it still counts one siege and one prize, while both lost five minutes before it
        // count none.
        var count = minutes == 2 ? 1 : 0;
        Assert.Equal((count, count), server.Run(static world => world.Accounts.FindCharacter("Player1") is { } hero
            ? (hero.State<SiegeFighter>().Sieges, hero.State<Mailbox>().Letters.Count(static letter => letter.Text == MailText.Of(TextEnum.Mail_Prize)))
            : default));
        if (count > 0)
            Assert.Equal(Wolves, server.Run(static world => world.Get<Castles>().HolderOf(Castle)!.Number));
    }

    [Fact]
    public void Who_stays_away_learns_by_mail_how_his_siege_went()
    {
        Attack();
        // Ten and 52 minutes lead to two past the next hour, after the siege has ended. He never
        // entered it, so the outcome is left open: either letter will do, but there must be just
        // one.
        Minutes(52);
        Assert.Single(server.Run(static world => world.Players[0].Character.State<Mailbox>().Letters.Where(static letter => letter.Text == MailText.Of(TextEnum.Siege_MissedMail) || letter.Text == MailText.Of(TextEnum.Castle_WonMail)).ToList()));
    }

    [Fact]
    public void Who_comes_to_a_field_while_his_guild_fights_is_called_once()
    {
        Attack();
        Minutes(30);
        var (mate, novice) = (Play(new() { Level = 30 }), Play(new() { Level = 12 }));
        server.Run(static world => world.Players.Skip(1).ToList().ForEach(player => world.Get<GuildJoining>().Admit(world.Get<Guilds>().Find("Wolves")!, player.Character)));
        // The array is filled from left to right. The mate's first arrival brings the call, his
        // second does not, and the novice of level 12 gets none.
        Assert.Equal([1, 0, 0], new[] { CallsOnArrival(mate), CallsOnArrival(mate), CallsOnArrival(novice) });

        // He has closed his game, and comes back.
        mate.LoseConnection(server);
        mate.LogIn(server, "Player2");
        mate.Enter(server.Run(static world => world.Accounts.FindCharacter("Player2")!.Number));
        Assert.Single(mate.TakeAll<SC_SiegeWarInvite>());

        static int CallsOnArrival(ThinClient mate)
        {
            // Leaving, joining and reporting the end of loading make up one arrival. Taking the
            // invitations out leaves none behind for the next count.
            mate.Ask<SC_LeaveField>(new CS_DisconnectHost());
            mate.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = 1001 });
            mate.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
            return mate.TakeAll<SC_SiegeWarInvite>().Count;
        }
    }

    /// <summary>Each member who comes relieves a hired fighter. The commander is where the others come, and when he leaves another one takes his place.</summary>
    [Fact]
    public void A_commander_invites_his_guild_and_calls_it_to_his_side()
    {
        var master = Attack();
        var mate = Play(new() { Level = 30 });
        var other = server.Run(static world =>
        {
            world.Get<GuildJoining>().Admit(world.Get<Guilds>().Find("Wolves")!, world.Players[1].Character);
            return world.Players[1].Character.Number;
        });
        Minutes(25);
        Enter(master);
        // A member without a key is refused. The key from the commander's invitation below opens
        // the same siege to him.
        Assert.Equal(FAILED_CANNOT_ENTER_FIELD, Join(mate, other).result);
        var hired = Hired();
        // The client must be shown the same hired fighters as the server has, in the same order.
        // They come as players, told apart by a negative user number.
        Assert.Equal(hired, master.TakeAll<SC_ActorSpawn>().Select(static spawn => spawn.actorInfo.infoDetail).OfType<PlayerActorInfo>()
            .Where(shown => shown.userNo < 0 && shown.character.guildNo == Wolves).Select(static shown => shown.character.charNo));
        Assert.Equal(3, hired.Count);
        Assert.Equal(SUCCESSED, master.Ask<SC_SiegeWarInviteMember>(new CS_SiegeWarInviteMember()).result);
        var invitation = mate.Wait<SC_SiegeWarInvite>();
        Assert.Equal((Hero, 1), (invitation.reqCharNo, invitation.inHostGuildMemberCount));
        Assert.Equal(SUCCESSED, Join(mate, other, invitation.joinKeyHostUniq).result);
        mate.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        var relieved = hired.Except(Hired()).Single();

        Minutes(2);
        Assert.NotEqual(SUCCESSED, mate.Ask<SC_RequestHelpToComeHere>(new CS_RequestHelpToComeHere()).eResult);
        server.Run(static world => world.Players[0].Actor!.Position = new Pos3D(-30, 0, 9));
        // The commander's client still moves the fighter who has been relieved, here to x = 1.
        // That must not shift the place to which the mate is called, which has to stay within 3 of
        // the commander's own x of -30.
        master.Send(new CS_CharacterMove { charNo = relieved, stPos = new(1, 0, 2), stPosTarget = new(1, 0, 2) });
        Assert.Equal(SUCCESSED, master.Ask<SC_RequestHelpToComeHere>(new CS_RequestHelpToComeHere()).eResult);
        Assert.Equal(Hero, mate.Wait<SC_RequestHelpToComeHereBroadCast>().requestCharNo);
        var place = mate.Ask<SC_ResponseHelpToComeHere>(new CS_ResponseHelpToComeHere { requestCharNo = Hero });
        Assert.Equal(SUCCESSED, place.eResult);
        Assert.InRange(place.requestCharPos.fX, -33, -27);

        // This has to happen before the commander leaves, because Gate finds the siege through his
        // actor.
        BreakGate(101);
        master.Ask<SC_LeaveField>(new CS_DisconnectHost());
        Assert.Equal(other, mate.Wait<SC_SiegeWarCommanderChange>(change => change.guildNo == Wolves && change.commanderCharNo == other).commanderCharNo);
        Assert.Equal(SUCCESSED, mate.Ask<SC_RequestHelpToComeHere>(new CS_RequestHelpToComeHere()).eResult);

        // Who comes back commands again, and his pause goes on. He learns what has fallen.
        master.TakeAll<SC_RequestHelpToComeHereCoolTime>();
        Enter(master);
        master.Wait<SC_ActorListStatic>(static list => list.staticActorInfo.Any(static record => record.infoDetail is MobActorInfo && record.currHp == 0));
        // The pause is given as the moment at which it ends, on the scale of the clock's epoch
        // time, and not as a length.
        Assert.True(master.Wait<SC_RequestHelpToComeHereCoolTime>().requestHelpToComeCoolTime > server.Run(static world => world.Clock.Epoch));
    }

    /// <summary>
    /// Looked up by name at each use, so it also works after the server has been killed and is
    /// back.
    /// </summary>
    private long Hero => server.Run(static world => world.Accounts.FindCharacter("Player1")!.Number);

    private long Wolves => server.Run(static world => world.Get<Guilds>().Find("Wolves")!.Number);

    private List<long> Hired() => server.Run(world => world.Players[0].Actor!.Host.Actors.OfType<StandIn>()
        .Where(fighter => fighter.Employer?.Number == Wolves).Select(static fighter => fighter.Character.Number).ToList());

    private static Monster Gate(global::Server.World world, int id = 101) => world.Players[0].Actor!.Host.Actors.OfType<Monster>().First(monster => monster.Place.ID == id);

    private void BreakGate(int id) => server.Run(world => world.Get<Vitals>().Hurt(Gate(world, id), world.Players[0].Actor!, Gate(world, id).Health, isShown: false));

    /// <summary>
    /// The division keeps one family of skills: 86000101 / 1000 is 86000, and so is 86000102 /
    /// 1000.
    /// </summary>
    private int[] SiegeSkills() => server.Run(static world => world.Players[0].Actor!.Skills.Where(static level => level / 1000 == 86000).ToArray());

    /// <summary>The castle is his, and the siege has begun.</summary>
    private ThinClient Defend()
    {
        var master = Attack();
        // Castles are numbered from 1, so castle 2 stands at index 1. The holder is set before the
        // clock reaches the siege, so that the hero enters it as defender.
        server.Run(static world => world.Get<Castles>().War().Castles[Castle - 1].Holder = world.Get<Guilds>().Find("Wolves")!.Number);
        Minutes(28);
        Enter(master);
        return master;
    }

    /// <summary>A master whose guild will attack.</summary>
    private ThinClient Attack()
    {
        var master = Play(new() { Level = 30 });
        server.Run(static world =>
        {
            var guild = world.Get<GuildJoining>().Found(world.Players[0].Character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            (guild.Record.Gold, guild.Record.Level) = (10_000, 3);
            world.Players[0].Character.State<SiegeFighter>().Skill = 860001;
            return world.Get<Castles>().War().Round;
        });
        // Bidding is still closed at noon. The guild already has its 10,000 gold by now, which
        // covers the bid of 9000.
        Minutes(10);
        master.Ask<SC_SiegeBiddingDelivery>(new CS_SiegeBidding { siegeIndex = Castle, biddingGuildCoin = 9000 });
        return master;
    }

    private SC_SiegeWarJoin Join(ThinClient player) => Join(player, Hero);

    /// <summary>
    /// Key 0 means that he comes without an invitation, which is enough for the commander.
    /// </summary>
    private static SC_SiegeWarJoin Join(ThinClient player, long character, long key = 0) =>
        player.Ask<SC_SiegeWarJoin>(new CS_SiegeWarJoin { charNo = character, hostIndex = Castle, joinKeyHostIndex = key });

    private void Enter(ThinClient player)
    {
        Assert.Equal(SUCCESSED, Join(player).result);
        Assert.Equal(SUCCESSED, player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete()).result);
    }

    /// <summary>
    /// Field infos with a state outside the siege's phases are passed over. The comparison rests on
    /// the order of the enum's values.
    /// </summary>
    private static SC_FieldInfo Phase(ThinClient player) => player.Wait<SC_FieldInfo>(static info => info.state is >= SIEGE_WAR_PREPARE and <= SIEGE_WAR_FINISH);

    private E_RESULT TakeThrone(ThinClient player)
    {
        // The position is set on the server itself, so he need not walk. The throne's index is
        // then asked of his own host.
        server.Run(static world => world.Players[0].Actor!.Position = new Pos3D(0, 0, 23));
        return player.Ask<SC_InteractableObjInteractStart>(new CS_InteractableObjInteractStart { fieldObjIndex = server.Run(static world => (uint)world.Players[0].Actor!.Host.IndexOf(2101)) }).result;
    }

    private void Minutes(int minutes) => server.Advance(TimeSpan.FromMinutes(minutes));
}
