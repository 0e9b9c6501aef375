/*
 * Tests the server's guilds by letting packet clients talk to it and comparing replies, notices to
 * others and stored records. Found, Join, Apply, Create and Leave are the usual moves, and Number
 * turns a player's place in the order of arrival into his character number. That order matters:
 * the first to play is Player1, so a test that lets somebody else in earlier shifts the numbers.
 * Where a state takes days or other guilds to arise, the tests write it into the world or advance
 * the server's clock.
 */
using Tests.Server;

namespace Tests;

/// <summary>The server's guilds, as conversations.</summary>
public sealed class GuildTests : ServerTest
{
    private static readonly E_GUILD_CATEGORY[] Categories = [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE];

    [Fact]
    public void An_applicant_is_taken_by_a_manager_and_both_clients_see_it_and_keep_it()
    {
        // The tuple is evaluated from left to right, so the master is Player1 and the applicant
        // Player2.
        var (master, applicant) = (Found("Wolves"), Play(new() { Gold = 1000 }));
        var guild = master.Wait<SC_GuildDetailInfo>().info;
        Assert.Equal(("Wolves", (ushort)1, Number(1)), (guild.guildName, guild.memberCount, guild.masterCharNo));

        Assert.Equal(E_GUILD_JOIN_TYPE.MANUAL, Apply(applicant, guild.guildNo).joinType);
        // The same application a second time is refused while the first is open.
        Assert.Equal(E_RESULT.FAILED_GUILD_REQ_MAX, Apply(applicant, guild.guildNo).result);
        Assert.Equal("Player2", master.Wait<SC_GuildActionDelivery>(notice => notice.action == E_GUILD_ACTION_DELIVERY.REQ_REG).reqCharNick);

        // He is new until a manager has asked once.
        master.TakeAll<SC_GuildJoinReqRecvList>();
        // Lists that have already arrived are taken away first, so that the two answers belong to
        // the two questions: one new applicant, then none.
        Assert.Equal([1, 0], new[] { 1, 2 }.Select(_ => master.Ask<SC_GuildJoinReqRecvList>(new CS_GuildJoinReqRecvList()).newReqRecvCount));

        Assert.Equal(E_RESULT.SUCCESSED, master.Ask<SC_GuildJoinReqAccept>(new CS_GuildJoinReqAccept { charNo = Number(2) }).result);
        // Accepting used up the application, so there is nothing left to accept a second time.
        Assert.Equal(E_RESULT.FAILED_NOT_EXIST, master.Ask<SC_GuildJoinReqAccept>(new CS_GuildJoinReqAccept { charNo = Number(2) }).result);
        Assert.Equal(guild.guildNo, applicant.Wait<SC_GuildDetailInfo>().info.guildNo);
        Assert.Equal("Player2", master.Wait<SC_GuildActionDelivery>(notice => notice.action == E_GUILD_ACTION_DELIVERY.MEMBER_ADD).reqCharNick);
        Assert.Equal(guild.guildNo, master.Wait<SC_GuildMemberChangeGuildName>(notice => notice.charNo == Number(2)).guildNo);
        // Counted after the server was killed, so the new member must have been stored and not
        // only held in memory.
        Assert.Equal(2, AfterKill(world => world.Get<Guilds>().Find(guild.guildNo)!.Members.Count));
    }

    /// <summary>The list of guilds names it by its number in the quest book.</summary>
    [Fact]
    public void A_guild_asks_for_the_end_of_the_chapter_that_it_names() => server.Run(static world =>
    {
        // Rows with area 0 name no chapter and are left out.
        foreach (var area in world.Tables.Rows<GuildRecruitAreaData>().Where(static area => area.Area > 0))
        {
            foreach (var index in new[] { area.TarskQuestIndex, area.HollinQuestIndex })
            {
                var last = world.Tables.Find<QuestGroupData>(index)!;
                Assert.Equal(area.Area, world.Tables.Find<SceneData>(last.RefMapIndex)!.OrderMain);
                // The group is the last of its chapter if the next one lies on another map. At the
                // end of the book there is no next one, and null differs from any map too.
                Assert.NotEqual(last.RefMapIndex, world.Tables.Find<QuestGroupData>(last.NextQuestGroupIndex)?.RefMapIndex);
            }
        }
    });

    [Fact]
    public void A_developer_changes_his_guild()
    {
        // Cheats are a setting of the server, so it has to start again with them allowed.
        Restart(static settings => settings with { AllowsCheats = true });
        var stranger = Play();
        // The cheats for guilds must fail for a player without one, even where cheats are allowed.
        Assert.All([E_CHEAT_TYPE.GUILD_GOLD, E_CHEAT_TYPE.GUILD_BIND_SIEGE, E_CHEAT_TYPE.GUILD_WAR_RATING], type => Assert.Equal(E_RESULT.FAILED, Cheat(stranger, type, "1")));
        var master = Found("Wolves");
        foreach (var (type, value) in new[]
        {
            (E_CHEAT_TYPE.GUILD_GOLD, "5000"), (E_CHEAT_TYPE.GUILD_LEVEL, "3"), (E_CHEAT_TYPE.GUILD_ATTEND_REWARD, ""), (E_CHEAT_TYPE.GUILD_DUNGEON_FLOOR_CLEAR, "2"),
            (E_CHEAT_TYPE.GUILD_WAR_RATING, "1700"), (E_CHEAT_TYPE.GUILD_BIND_SIEGE, "1"), (E_CHEAT_TYPE.ADD_SIEGE_POINT, "40"),
        })
            Assert.Equal(E_RESULT.SUCCESSED, Cheat(master, type, value));

        Assert.Equal((3, 5000), server.Run(static world => world.Get<Guilds>().Find("Wolves")!.Record is var record ? (record.Level, record.Gold) : default));
        // The reward can be had at once only because the attendance cheat above prepared it.
        Assert.Equal(E_RESULT.SUCCESSED, master.Ask<SC_GuildAttendanceRewardReceive>(new CS_GuildAttendanceRewardReceive()).result);
        Assert.Equal(2, master.Ask<SC_GuildDungeonRewardInfo>(new CS_GuildDungeonRewardInfo()).floorCleared);
        Assert.Equal("Wolves", server.Run(static world => world.Get<Castles>().HolderOf(1)?.Name));
        // Several of these messages may have come in, and only the last one tells the final
        // rating.
        Assert.Equal(1700, master.TakeAll<SC_GuildWarInfo>()[^1].nowSeasonBundleRating);

        static E_RESULT Cheat(ThinClient player, E_CHEAT_TYPE type, string value) => player.Ask<SC_Cheat>(new CS_Cheat { cheatType = type, cmd = value }).result;
    }

    [Fact]
    public void A_name_is_checked_and_paid_for_once()
    {
        var founder = Play(new() { Cash = 150 });
        // Refused are a single letter, a name with a space and one of twelve letters; the six
        // letters of Wolves pass.
        Assert.Equal(
            [E_RESULT.FAILED_INVALID_STRING, E_RESULT.FAILED_INVALID_STRING, E_RESULT.FAILED_INVALID_STRING, E_RESULT.SUCCESSED],
            new[] { "A", "Two words", "Elevenletter", "Wolves" }.Select(name => founder.Ask<SC_GuildCreateCheck>(new CS_GuildCreateCheck { guildName = name }).result));
        // The same category twice is refused without payment: the next line still finds 150 cash,
        // takes 100 and leaves 50.
        Assert.Equal(E_RESULT.FAILED_WRONG_INPUT1, Create(founder, "Wolves", E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.PvE).result);
        Assert.Equal((E_RESULT.SUCCESSED, 50), Create(founder, "Wolves", Categories) is var reply ? (reply.result, reply.remainRuby) : default);
        // He has a guild already, so another one is forbidden to him whatever its name.
        Assert.Equal(E_RESULT.FAILED_PROHIBIT, Create(founder, "Bears", Categories).result);
        // Names are compared without regard to upper and lower case, so wolves is taken as well.
        Assert.Equal(E_RESULT.FAILED_GUILD_NAME_ALREADY_EXIST, Create(Play(new() { Cash = 150 }), "wolves", Categories).result);
    }

    /// <summary>What a plain member, a sub-master and the master may do, whatever their clients send.</summary>
    [Fact]
    public void Every_right_is_checked_by_the_server()
    {
        var master = Found("Wolves");
        // They become Player2, Player3 and Player4. Player3 is made sub-master below, so
        // members[0] is the plain member and members[1] the helper.
        ThinClient[] members = [Join(), Join(), Join()];
        master.Ask<SC_GuildSubMasterAdd>(new CS_GuildSubMasterAdd { charNo = Number(3) });
        var (plain, helper) = (members[0], members[1]);
        plain.CatchUp();
        var before = Stored();

        // Pairs each request with a player who lacks the right to it. The master may not leave
        // while others remain, and the last player has no guild at all; he joins the world only
        // here, which does not touch the guild's record.
        var forbidden = new (ThinClient Player, Packet Request)[]
        {
            (plain, new CS_GuildMemberKick { charNo = Number(4) }), (plain, new CS_GuildChangeNotice { notice = "mine" }),
            (plain, new CS_GuildAdvertiseRegist { introduction = "mine" }), (plain, new CS_GuildJoinReqAccept { charNo = Number(4) }),
            (plain, new CS_GuildMasterChange { charNo = Number(2) }), (helper, new CS_GuildMasterChange { charNo = Number(3) }),
            (helper, new CS_GuildSubMasterAdd { charNo = Number(4) }), (helper, new CS_GuildMemberKick { charNo = Number(1) }),
            (helper, new CS_GuildMemberKick { charNo = Number(3) }), (helper, new CS_GuildChangeCategory { categoryArr = [E_GUILD_CATEGORY.SOLO, E_GUILD_CATEGORY.FREE] }),
            (helper, new CS_GuildMemberTypeChange { guildMemberTypeInfoList = [new() { charNo = Number(4), guildMemberType = E_GUILD_MEMBER_TYPE.EXCELLENT }] }),
            (master, new CS_GuildMemberLeave()), (Play(), new CS_GuildChangeNotice { notice = "strange" }),
        };
        foreach (var (player, request) in forbidden)
        {
            // The replies differ in type, so none is awaited. What counts is that the record is
            // the same after all of them.
            player.Send(request);
            player.CatchUp();
        }
        Assert.Equal(before, Stored());
        // The helper's refused kicks have left answers behind. Unless they are taken away, the
        // next Ask could read an old refusal as its own.
        helper.TakeAll<SC_GuildMemberKick>();

        Assert.Equal(E_RESULT.SUCCESSED, helper.Ask<SC_GuildMemberKick>(new CS_GuildMemberKick { charNo = Number(4) }).result);
        Assert.Equal(Number(4), members[2].Wait<SC_GuildActionDelivery>(static notice => notice.action == E_GUILD_ACTION_DELIVERY.MEMBER_KICK).reqCharNo);
        // Angle brackets are replaced by similar characters, so a notice cannot bring markup to
        // the screens of the others.
        Assert.Equal("〈b〉all〈/b〉", helper.Ask<SC_GuildChangeNotice>(new CS_GuildChangeNotice { notice = "<b>all</b>" }).notice);
        Assert.Equal("〈b〉all〈/b〉", plain.Wait<SC_GuildChangeNoticeDelivery>().notice);

        // The whole record is compared as text, so a change in any serialized part of it is
        // noticed.
        string Stored() => server.Run(world => System.Text.Json.JsonSerializer.Serialize(world.Get<Guilds>().Find("Wolves")!.Record));
    }

    [Fact]
    public void The_guild_passes_to_another_master_and_ends_with_its_last_member()
    {
        var (master, heir) = (Found("Wolves"), Join());
        // The master is in the world at this moment, so nobody can claim his place for absence.
        Assert.Equal(E_RESULT.FAILED_GUILD_MASTER_LOGIN_WITHIN_7DAYS, heir.Ask<SC_GuildMasterChangeBySystem>(new CS_GuildMasterChangeBySystem { charNo = Number(2) }).result);
        master.Ask<SC_GuildMasterChange>(new CS_GuildMasterChange { charNo = Number(2) });
        Assert.Equal(Number(2), heir.Wait<SC_GuildActionDelivery>(notice => notice.action == E_GUILD_ACTION_DELIVERY.MASTER_CHANGE).reqCharNo);
        var stranger = Play(new() { Gold = 1000 });
        var number = server.Run(world => world.Get<Guilds>().Find("Wolves")!.Number);
        // This application is left open on purpose, to see what becomes of it when the guild ends.
        Apply(stranger, number);

        // He may leave now because the other leads; as master he would be refused while members
        // remain.
        Assert.Equal(E_RESULT.SUCCESSED, Leave(master));
        Assert.Equal(E_RESULT.SUCCESSED, Leave(heir));
        // The end of the guild turns away those who were still waiting, and its number is no
        // longer accepted.
        Assert.Equal(E_GUILD_ACTION_DELIVERY.REQ_REJECT, stranger.Wait<SC_GuildActionDelivery>().action);
        Assert.Equal(E_RESULT.FAILED_GUILD_ADVERTISE_EXPIRE, Apply(stranger, number).result);
        Assert.Null(AfterKill(world => world.Get<Guilds>().Find("Wolves")?.Name));
        // The name is free again, and the heir can pay because Join gave him 100 cash, the price
        // of a guild.
        Assert.Equal(E_RESULT.SUCCESSED, Create(heir, "Wolves", Categories).result);
    }

    [Fact]
    public void A_master_is_deleted_only_without_members_to_lead()
    {
        var (master, member) = (Found("Wolves"), Join());
        // A character can be removed only from the selection, so he leaves the world first.
        master.Ask<SC_ReturnToRealmScene>(new CS_ReturnToRealmScene());
        // With another member left to lead he cannot be deleted. Once he is the only one, he can.
        Assert.Equal(E_RESULT.FAILED_CANNOT_DELETE_CHARACTER_BECAUSE_OF_GUILD_MASTER, Delete());
        Leave(member);
        Assert.Equal(E_RESULT.SUCCESSED, Delete());

        E_RESULT Delete() => master.Ask<SC_CharacterRemove>(new CS_CharacterRemove { charNo = Number(1) }).eResult;
    }

    [Fact]
    public void Days_and_weeks_are_settled_once_also_when_nobody_was_there()
    {
        // Enough activity to put Wolves before the guilds of the residents, so that its rank for
        // the week is sure to be 1.
        const int MoreThanResidents = 1_000_000;
        Found("Wolves");
        server.Run(world =>
        {
            // The figures of a week and today's attendance are written directly, so that only the
            // settling is tested and not how they are earned.
            var guild = world.Get<Guilds>().Find("Wolves")!;
            (guild.Record.ThisWeek.Donation, guild.Record.ThisWeek.Activity, guild.Record.ThisWeek.Gold) = (30, MoreThanResidents, 900);
            (guild.Members[0].ThisWeek.Donation, guild.Members[0].AttendTime) = (30, world.Clock.Epoch);
            return 0;
        });

        server.Advance(TimeSpan.FromDays(1));
        // The restart comes after the day was settled. It must neither lose the result nor settle
        // the day again.
        Restart();
        Assert.Equal((1, 0, false), Record(record => (record.AttendedYesterday, record.LastWeek.Donation, record.Members[0].HasAttendanceReward)));
        // With the day before this makes seven, so the week ends: 30 moves from this week to the
        // last one, and the best rank becomes 1.
        server.Advance(TimeSpan.FromDays(6));
        Assert.Equal((0, 30, 0, 1, false), Record(record => (record.AttendedYesterday, record.LastWeek.Donation, record.ThisWeek.Donation, record.BestRank, record.Members[0].LastWeek.HasShares)));
        // Three weeks pass in one step. The last of them was empty, so donation and rank fall to
        // 0, while the best rank remains.
        server.Advance(TimeSpan.FromDays(21));
        Assert.Equal((0, 0, 1, true), Record(record => (record.LastWeek.Donation, record.LastWeek.Rank, record.BestRank, record.Members[0].LastWeek.HasShares)));

        T Record<T>(Func<GuildRecord, T> read) => server.Run(world => read(world.Get<Guilds>().Find("Wolves")!.Record));
    }

    /// <summary>Its members give gold and relic pieces, of which its master makes it grow and raises its buffs. He shares the taxes of a castle.</summary>
    [Fact]
    public void Guilds_of_the_world_grow_by_themselves_but_for_one_without_a_master()
    {
        var member = Play(new() { Gold = 1000 });
        // Begin has to run before the application, since the guilds of the residents are looked up
        // by name from here on.
        server.Run(static world => world.Get<GuildLife>().Begin());
        Apply(member, server.Run(static world => world.Get<Guilds>().Find("Emberwatch")!.Number));
        var notice = server.Run(static world =>
        {
            var guild = world.Get<Guilds>().Find("Emberwatch")!;
            // The tax is paid out by mail in equal shares. The player finds 1,000 of the 7,000 in
            // his letter at the end.
            guild.State<GuildSiege>().TaxGold = 7000;
            var notice = guild.Record.Notice;
            // The notice is overwritten with another text to see that the guild puts its own back
            // by itself.
            guild.Record.Notice = guild.Record.Introduction;
            return notice;
        });
        var before = Look(static record => record.Experience);
        // The days pass one by one, and the player must hear of a raised buff on each of them,
        // four in all.
        for (var day = 0; day < 4; day++)
            server.Advance(TimeSpan.FromDays(1));
        // In the order of Look: Emberwatch and Ironvow have gained experience, but Oldforge has
        // not, as it has no master.
        Assert.Equal([true, true, false], Look(static record => record.Experience).Zip(before, static (now, then) => now > then));
        Assert.Equal([5, 5, 1], Look(static record => record.Buffs.Count));
        Assert.Equal(4, member.TakeAll<SC_GuildBuffDelivery>().Count);
        Assert.Equal(notice, server.Run(static world => world.Get<Guilds>().Find("Emberwatch")!.Record.Notice));
        Assert.Equal(1000u, server.Run(static world => world.Players[0].Character.State<Mailbox>().Letters.Single(static letter => letter.Text == MailText.Of(TextEnum.Castle_TaxMail)).Reward.amount));

        long[] Look(Func<GuildRecord, long> read) => server.Run(world => new[] { "Emberwatch", "Ironvow", "Oldforge" }.Select(name => read(world.Get<Guilds>().Find(name)!.Record)).ToArray());
    }

    [Fact]
    public void Residents_who_were_turned_away_do_not_apply_again_at_once()
    {
        var master = Found("Wolves");
        var first = ApplicantsAfterAnHour();
        // One of the two is rejected, the other accepted and then expelled. Both count as turned
        // away, so neither may be among the next applicants.
        Assert.Equal(2, first.Count);
        Assert.Equal(E_RESULT.SUCCESSED, master.Ask<SC_GuildJoinReqReject>(new CS_GuildJoinReqReject { charNo = first[0] }).result);
        Assert.Equal(E_RESULT.SUCCESSED, master.Ask<SC_GuildJoinReqAccept>(new CS_GuildJoinReqAccept { charNo = first[1] }).result);
        Assert.Equal(E_RESULT.SUCCESSED, master.Ask<SC_GuildMemberKick>(new CS_GuildMemberKick { charNo = first[1] }).result);
        var next = ApplicantsAfterAnHour();
        Assert.NotEmpty(next);
        Assert.Empty(first.Intersect(next));

        // There are few without a guild.
        for (; next.Count > 0; next = ApplicantsAfterAnHour())
            next.ForEach(applicant => master.Ask<SC_GuildJoinReqReject>(new CS_GuildJoinReqReject { charNo = applicant }));
        // The loop has rejected applicants until an hour brought none. Those who come now do so
        // only because a week has passed.
        server.Advance(TimeSpan.FromDays(7));
        Assert.NotEmpty(ApplicantsAfterAnHour());

        List<long> ApplicantsAfterAnHour()
        {
            server.Advance(TimeSpan.FromMinutes(1));
            server.Advance(TimeSpan.FromHours(1));
            return server.Run(static world => world.Get<Guilds>().Find("Wolves")!.Record.Applications.ConvertAll(static application => application.Character));
        }
    }

    [Fact]
    public void Residents_go_on_in_their_guilds_after_weeks_without_a_server()
    {
        var member = Play(new() { Gold = 1000 });
        server.Run(static world => world.Get<GuildLife>().Begin());
        Apply(member, server.Run(static world => world.Get<Guilds>().Find("Emberwatch")!.Number));
        // The clock starts 30 days later, as if the server had been off all that time.
        Restart(static settings => settings with { StartTime = settings.StartTime!.Value.AddDays(30) });

        // The player comes back by a new client, which logs in to the same account and picks his
        // old character.
        using var back = new ThinClient();
        back.LogIn(server, "Player1");
        back.Enter(Number(1));
        // The residents' master must not count as absent for the time in which no server ran, so
        // his place is not to be had.
        Assert.Equal(E_RESULT.FAILED_GUILD_MASTER_LOGIN_WITHIN_7DAYS, back.Ask<SC_GuildCheckMasterLastLogoutTime>(new CS_GuildCheckMasterLastLogoutTime()).result);
        server.Advance(TimeSpan.FromDays(1));
        Assert.Equal(6, server.Run(static world => world.Get<Guilds>().Find("Emberwatch")!.Record.AttendedYesterday));
    }

    /// <summary>Their players have given up the accounts, and the last one begins anew.</summary>
    [Fact]
    public void A_guild_goes_on_without_a_deleted_master_and_not_without_any_member()
    {
        Found("Wolves");
        var member = Join();
        Delete("Player1");
        // The player's guild is handed to the member who is left, not dissolved.
        Assert.Equal(Number(2), server.Run(static world => world.Get<Guilds>().Find("Wolves")!.Record.Master));
        member.Ask<SC_ReturnToRealmScene>(new CS_ReturnToRealmScene());
        // The deleted player is no longer in the world, so Single finds the member. His account is
        // made a guest's before he asks for the reset.
        server.Run(static world => world.Players.Single().Account.State<Membership>().Type = E_LOGIN_MEM_TYPE.GUEST);
        Assert.Equal(E_RESULT.SUCCESSED, member.Ask<SC_ResetUserData>(new CS_ResetUserData { realm = E_REALM.TARSK }).eResult);
        // The name can be used again only if the guild ended with its last member.
        Assert.Equal(E_RESULT.SUCCESSED, server.Run(static world => world.Get<GuildJoining>().CheckName("Wolves")));

        void Delete(string account)
        {
            server.Run(world => world.Get<Characters>().DeleteAll(world.Accounts.Find(account)!));
            // Gives the server 21 seconds after the deletion before the test looks at the outcome.
            server.Advance(TimeSpan.FromSeconds(21));
        }
    }

    [Fact]
    public void A_feast_that_one_member_buys_reaches_all()
    {
        var (host, guest) = (Found("Wolves"), Join());
        // Founding took all of his 100 cash, so he is given new money for the feast.
        server.Run(world => world.Grant(world.Players[0].Character, E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.CHAR_CASH, 100)));
        Assert.Equal(E_RESULT.SUCCESSED, ShopTests.Order(host, server, "Player1", 660301).eResult);
        // The buyer is named to the other member, whose share then comes by mail.
        Assert.Equal("Player1", guest.Wait<SC_ItemShopGuildReward>().buyCharNick);
        Assert.Equal(E_MAIL_TYPE.POINT, guest.Wait<SC_MailArrived>().mailType);
    }

    [Fact]
    public void A_greeting_pays_once_a_day_and_the_greeted_member_hears_it()
    {
        var (master, member) = (Found("Wolves"), Join());
        Assert.Equal(E_RESULT.SUCCESSED, Greet());
        Assert.Equal(Number(1), member.Wait<SC_GuildMemberGreetingDelivery>().charNo);
        Assert.Equal(E_RESULT.FAILED_GREETING_ALREADY_DONE, Greet());
        // The new day allows the same greeting again. Two greetings that succeeded make two marks,
        // so the refused one paid nothing.
        server.Advance(TimeSpan.FromDays(1));
        Assert.Equal(E_RESULT.SUCCESSED, Greet());
        Assert.Equal(2, server.Run(world => world.Accounts.FindCharacter(Number(1))!.Balance(CurrencyType.GuildMark)));

        // Of the residents only those come online whom a newcomer can still greet.
        var newcomer = Join();
        var (greeted, other) = server.Run(static world =>
        {
            var guild = world.Get<Guilds>().Find("Wolves")!;
            // Takes the first six residents of the guild's realm, so the realm needs at least that
            // many.
            world.Get<Residents>().In(guild.Record.Realm)[..6].ForEach(resident => world.Get<GuildJoining>().Admit(guild, resident));
            // The newcomer greets the first who is awake. The second has not been greeted, so he
            // must be the one whose login is announced.
            var awake = world.Get<GuildLife>().Awake(guild).ToList();
            return (awake[0].Number, awake[1].Number);
        });
        Assert.Equal(E_RESULT.SUCCESSED, newcomer.Ask<SC_GuildMemberGreeting>(new CS_GuildMemberGreeting { greetingCharNo = greeted }).result);
        server.Advance(TimeSpan.FromSeconds(41));
        Assert.Equal(other, newcomer.Wait<SC_GuildActionDelivery>(static notice => notice.action == E_GUILD_ACTION_DELIVERY.MEMBER_LOGIN).reqCharNo);

        E_RESULT Greet() => master.Ask<SC_GuildMemberGreeting>(new CS_GuildMemberGreeting { greetingCharNo = Number(2) }).result;
    }

    /// <summary>
    /// Returns the reply unchecked, since some tests expect founding to fail.
    /// </summary>
    private static SC_GuildCreate Create(ThinClient founder, string name, params E_GUILD_CATEGORY[] categories) =>
        founder.Ask<SC_GuildCreate>(new CS_GuildCreate { guildName = name, categoryArr = categories });

    private static SC_GuildJoinReqReg Apply(ThinClient player, long guild) => player.Ask<SC_GuildJoinReqReg>(new CS_GuildJoinReqReg { guildNo = guild });

    private static E_RESULT Leave(ThinClient player) => player.Ask<SC_GuildMemberLeave>(new CS_GuildMemberLeave()).result;

    private ThinClient Found(string name)
    {
        // 100 cash is the price of founding, so he has none left afterwards.
        var founder = Play(new() { Cash = 100 });
        Assert.Equal(E_RESULT.SUCCESSED, Create(founder, name, Categories).result);
        return founder;
    }

    /// <summary>A new player whom the guild has taken.</summary>
    private ThinClient Join()
    {
        var player = Play(new() { Cash = 100 });
        server.Run(world =>
        {
            // The last in the list is the player who has just entered, so nobody else may come in
            // between. A guild named Wolves must exist already.
            world.Get<GuildJoining>().Admit(world.Get<Guilds>().Find("Wolves")!, world.Players[^1].Character);
            return 0;
        });
        return player;
    }

    /// <summary>
    /// Players are named Player1, Player2 and so on as they arrive, so the count begins at 1. It
    /// needs a character of that name.
    /// </summary>
    private long Number(int player) => server.Run(world => world.Accounts.FindCharacter($"Player{player}")!.Number);
}
