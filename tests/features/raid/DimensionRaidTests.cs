/*
 * Plays the dimension raid against the server, with thin clients that send packets and wait for
 * the answers while the test moves the clock. A player comes to the lobby, is matched, takes his
 * invitation, loads the map and then sees the phases scene, play and end. Visit, Enter, Until and
 * Kill lead one player along that way; FormParty, MatchTogether and Join do it for two. Find, Kill
 * and Until work in the place where world.Players[0] stands, so the first visitor must have joined
 * the raid before they are used.
 */
using Server;
using static E_RESULT;
using static FIELD_STATE;
using Ending = DimensionRaidPlayResult;

namespace Tests.Server;

public sealed class DimensionRaidTests : ServerTest
{
    /// <summary>
    /// Boss and Seal are compared with Place.ID, so they name a place in the raid and not a kind of
    /// monster. The brood has the numbers between them.
    /// </summary>
    private const int Lobby = 1004, First = 4801, Second = 4802, Boss = 101, Seal = 301, GoldOre = 180016;

    private static GivenCharacter Hero => new() { Level = 25 };

    [Theory]
    [InlineData(Ending.SUCCESSED, DimensionRaidRewardType.WEEKLY)]
    [InlineData(Ending.FAILED_TIME_OUT, DimensionRaidRewardType.NONE)]
    [InlineData(Ending.FAILED_DEAD_PLAYERS, DimensionRaidRewardType.NONE)]
    [InlineData(Ending.FAILED_DEAD_TARGET, DimensionRaidRewardType.NONE)]
    public void One_player_goes_with_bots_and_every_ending_leads_home(Ending ending, DimensionRaidRewardType reward)
    {
        var player = Visit();
        Enter(player, First);
        Until(DIMENSION_RAID_PLAY);
        // The ending by time has no case: nothing is done, and Until below lets the clock run out.
        switch (ending)
        {
            case Ending.SUCCESSED:
                Kill(Boss);
                break;
            case Ending.FAILED_DEAD_TARGET:
                Kill(Seal);
                break;
            case Ending.FAILED_DEAD_PLAYERS:
                // Half of the boss's health is taken first, so that the record of this ending has
                // a progress of 50 to show.
                server.Run(world => world.Get<Vitals>().Hurt(Find(world, Boss), world.Players[0].Actor!, Find(world, Boss).Health / 2, isShown: false));

                // Twice he may stand up for nothing, though nobody else is left.
                for (var fall = 0; fall < 3; fall++)
                {
                    // There are three falls and he is raised before the second and the third, so
                    // two revivals succeed and the last fall ends the raid.
                    if (fall > 0)
                        Assert.Equal(SUCCESSED, player.Ask<SC_CharacterResurrect>(new CS_CharacterResurrect { pos = ResurrectPos.CURR_POS }).result);
                    server.Run(world =>
                    {
                        // The list is a copy, so the loop stays valid if a death changes the
                        // actors of the place.
                        foreach (var actor in Find(world, Boss).Host.Actors.Where(actor => actor is PlayerActor or Bot).ToList())
                            world.Get<Vitals>().Hurt(actor, Find(world, Boss), actor.Health, isShown: false);
                    });
                    Pass(2);
                }
                break;
        }
        Until(DIMENSION_RAID_END);
        var result = player.Wait<SC_DimensionRaidPlayResult>();
        // The four entries are the one player and three bots.
        Assert.Equal((ending, reward, 4), (result.playResult, result.rewardType, result.playersStatVec.Length));
        Assert.Equal(ending == Ending.SUCCESSED ? 1 : 0, player.TakeAll<SC_DimensionRaidReward>().Count);
        var own = player.Ask<SC_DimensionRaidPersonalRecord>(new CS_DimensionRaidPersonalRecord { ruleIndex = First }).topRecordVec;
        Assert.Equal(ending, Assert.Single(own).playResult);
        // Progress is the share of the boss's health that was taken. The tolerance covers the
        // rounding when an odd number is halved.
        Assert.Equal(ending switch { Ending.SUCCESSED => 100, Ending.FAILED_DEAD_PLAYERS => 50, _ => 0 }, own[0].progressRate, tolerance: 1);
        Assert.Equal(4, player.Ask<SC_DimensionRaidPersonalRecordDetail>(new CS_DimensionRaidPersonalRecordDetail { ruleIndex = First, uniqKey = own[0].uniqKey }).detailInfo.playerStatVec.Length);

        // Whoever stays is sent home.
        Pass(121);
        // He has asked for nothing since his records, so this answer can come from the server's
        // own clock alone.
        Assert.Equal(REASON_LEAVE_KICK, player.Wait<SC_LeaveField>().eResult);
    }

    [Fact]
    public void The_weeks_reward_comes_once_and_a_clear_opens_the_next_stage()
    {
        var player = Visit();
        // The second stage is refused until the first has been cleared; the last line of the test
        // asks for it again.
        Assert.Equal(FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND, Match(player, Second));
        Assert.Equal(DimensionRaidRewardType.WEEKLY, Clear(player));
        Assert.Equal(DimensionRaidRewardType.REPEAT, Clear(player));
        Assert.Equal(First, Assert.Single(player.TakeAll<SC_DimensionRaidPlayInfo>()[^1].infoVec).ruleIndex);
        // Seven days lead into the next week from whichever day the test starts on.
        server.Advance(TimeSpan.FromDays(7));
        Assert.Equal(DimensionRaidRewardType.WEEKLY, Clear(player));
        // Clear takes the results but leaves the reward packets, so the packets of three runs are
        // still here, and the gold ore is summed for each of them.
        var ore = player.TakeAll<SC_DimensionRaidReward>().ConvertAll(static paid => paid.rewards.rewardInvenItemUnmergeArr.Where(static reward => reward.refIndex == GoldOre).Sum(static reward => reward.amount));
        // The run repeated in the same week must pay less, and the first of the new week as much
        // as the first of the old.
        Assert.True(ore is [var first, var again, var next] && again < first && next == first, $"Gold ore: {string.Join(", ", ore)}");

        var ranking = player.Ask<SC_DimensionRaidRankingRecord>(new CS_DimensionRaidRankingRecord { ruleIndex = First });
        Assert.Equal(1, ranking.topRecordVec[0].rank);
        // Two runs were made before the week changed. Entries without a key are empty places and
        // do not count.
        Assert.Equal(2, ranking.lastWeekTopRecordVec.Count(run => run.uniqKey > 0));
        Assert.Equal(SUCCESSED, player.Ask<SC_DimensionRaidRankingRecordDetail>(new CS_DimensionRaidRankingRecordDetail { ruleIndex = First, uniqKey = ranking.lastWeekTopRecordVec[^1].uniqKey }).result);
        Assert.Equal(SUCCESSED, Match(player, Second));
    }

    [Fact]
    public void The_brood_gnaws_at_the_seal_until_it_is_driven_off()
    {
        var player = Visit();
        Enter(player, First);
        Until(DIMENSION_RAID_SCENE);
        // During the scene the boss must not yet be able to fight the player.
        Assert.False(server.Run(world => Find(world, Boss).IsEnemyOf(world.Players[0].Actor!)));
        Until(DIMENSION_RAID_PLAY);
        Pass(5);
        var (left, all) = server.Run(world => (Find(world, Seal).Health, Find(world, Seal).MaxHealth));
        // The range includes both ends: the seal must have lost at least 1 and must not be broken.
        Assert.InRange(left, 1u, all - 1);
        // Neither the hero nor the boss counts as an enemy of the seal, so its loss has to come
        // from the brood.
        Assert.False(server.Run(world => world.Players[0].Actor!.IsEnemyOf(Find(world, Seal)) || Find(world, Boss).IsEnemyOf(Find(world, Seal))));
        server.Run(world =>
        {
            // The places 102 to 300 belong to the brood; boss and seal themselves stay untouched.
            foreach (var monster in Find(world, Seal).Host.Actors.OfType<Monster>().Where(monster => monster.Place.ID is > Boss and < Seal && !monster.IsDead).ToList())
                world.Get<Vitals>().Hurt(monster, world.Players[0].Actor!, monster.Health, isShown: false);
        });
        left = server.Run(world => Find(world, Seal).Health);
        Pass(3);
        // With the brood dead, three more seconds must cost the seal nothing.
        Assert.Equal(left, server.Run(world => Find(world, Seal).Health));
    }

    [Fact]
    public void Nobody_joins_from_elsewhere_without_an_invitation_or_after_he_has_declined_it()
    {
        // The player stays where he logged in while the guest goes to the lobby, which is why the
        // same request fails for one and succeeds for the other.
        var (player, guest) = (Play(Hero), Visit());
        Assert.Equal(FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND, Match(player, First));
        Assert.Equal(FAILED_MATCH_JOIN_INVALID_JOIN_KEY, player.Ask<SC_DimensionRaidJoin>(new CS_DimensionRaidJoin { joinKey = 77 }).result);

        Assert.Equal(SUCCESSED, Match(guest, First));
        Pass(1);
        var invitation = guest.Wait<SC_DimensionRaidInvite>();
        // The refusal names the host and the join names the key. The key came with a real
        // invitation, so declining is what makes it invalid.
        guest.Send(new CS_DimensionRaidInviteCancel { hostIndex = invitation.gameHostIndex });
        Assert.Equal(FAILED_MATCH_JOIN_INVALID_JOIN_KEY, guest.Ask<SC_DimensionRaidJoin>(new CS_DimensionRaidJoin { joinKey = invitation.joinKey }).result);
    }

    [Theory]
    [InlineData("declines early")]
    [InlineData("declines late")]
    [InlineData("sleeps")]
    public void A_bot_comes_in_the_place_of_who_does_not(string absent)
    {
        var (master, member) = (Visit(), Visit());
        // Both have an invitation waiting after this, and neither has joined.
        MatchTogether(master, member, FormParty(master, member));
        if (absent == "declines early")
            Decline();
        Join(master);
        if (absent == "declines late")
            Decline();
        // A refusal brings the bot without any wait, while a member who keeps silent is given
        // time, and the test passes 120 seconds for him.
        Pass(absent == "sleeps" ? 120 : 0);
        // One player and three bots make up the four.
        Assert.Equal(3, CountBots());
        if (absent == "sleeps")
        {
            // Nobody has withdrawn his invitation.
            Join(member);
            // The latecomer takes the place of a bot, so there are still four: two players and two
            // bots.
            Assert.Equal(2, CountBots());
        }

        int CountBots() => server.Run(static world => world.Players[0].Actor!.Host.Actors.OfType<Bot>().Count());

        void Decline()
        {
            member.Send(new CS_DimensionRaidInviteCancel { hostIndex = member.Wait<SC_DimensionRaidInvite>().gameHostIndex });
            // The refusal has no answer to wait for, so the client catches up before the bots are
            // counted.
            member.CatchUp();
        }
    }

    [Fact]
    public void Whoever_is_on_his_way_is_not_invited_again_when_others_are_matched()
    {
        var (player, other) = (Visit(), Visit());
        Assert.Equal(SUCCESSED, Match(player, First));
        Pass(1);
        // Waiting takes the first invitation out of the queue, so the check at the end finds one
        // only if a second was sent.
        player.Wait<SC_DimensionRaidInvite>();
        Assert.Equal(SUCCESSED, Match(other, First));
        Pass(1);
        other.Wait<SC_DimensionRaidInvite>();
        Assert.Empty(player.TakeAll<SC_DimensionRaidInvite>());
    }

    /// <summary>The one before he has come, the other soon after.</summary>
    [Fact]
    public void Who_has_left_a_raid_early_gets_into_the_next()
    {
        var (master, member) = (Visit(), Visit());
        var number = FormParty(master, member);
        MatchTogether(master, member, number);
        Join(master);
        master.Ask<SC_LeaveField>(new CS_DisconnectHost());
        GoToLobby(master);
        // The member never took his first invitation, and Join reads what is waiting. Without
        // emptying both queues he would use the old key in the next raid.
        foreach (var player in new[] { master, member })
            player.TakeAll();

        MatchTogether(master, member, number);
        Join(master);
        Join(member);
    }

    [Fact]
    public void Whoever_lost_his_connection_is_asked_back_until_he_declines()
    {
        // Only the member's side is needed here: the master stays in the raid and keeps it going.
        var (member, lost) = EnterWithMember();
        var invitation = ComeBack();
        // An invitation back is marked as not the first. Join insists on a first one, so this test
        // joins by itself.
        Assert.False(invitation.isFirstInvite);

        // Also when the map was still loading.
        Assert.Equal(SUCCESSED, member.Ask<SC_DimensionRaidJoin>(new CS_DimensionRaidJoin { joinKey = invitation.joinKey, hostIndex = invitation.gameHostIndex }).result);
        // He has joined but not reported his loading as complete, so the line breaks in the middle
        // of it.
        invitation = ComeBack();
        member.Send(new CS_DimensionRaidInviteCancel { hostIndex = invitation.gameHostIndex });
        member.CatchUp();
        // The same 21 seconds brought an invitation in ComeBack, so silence now comes from the
        // refusal.
        Pass(21);
        Assert.Empty(member.TakeAll<SC_DimensionRaidInvite>());

        SC_DimensionRaidInvite ComeBack()
        {
            member.LoseConnection(server);
            // What was left from before the break is thrown away, or an old invitation could pass
            // for the new one.
            member.TakeAll();
            member.LogIn(server, "Player2");
            member.Enter(lost);
            Pass(21);
            return member.Wait<SC_DimensionRaidInvite>();
        }
    }

    /// <summary>Whoever lost his connection after a part in the fight gets his share by mail.</summary>
    [Fact]
    public void Whose_line_is_lost_shortly_before_the_boss_falls_has_earned_his_share()
    {
        var (member, lost) = EnterWithMember();
        // A blow of 100 is his part in the fight; he strikes it before his line is lost.
        server.Run(static world => world.Get<Vitals>().Hurt(Find(world, Boss), world.Players[1].Actor!, 100, isShown: false));
        member.LoseConnection(server);
        Pass(30);
        Kill(Boss);
        Until(DIMENSION_RAID_END);
        // He is offline by now, so his letters are found through the accounts and his character's
        // number.
        Assert.Contains(server.Run(world => world.Accounts.FindCharacter(lost)!.State<Mailbox>().Letters), static letter => letter.Text == MailText.Of(TextEnum.Mail_Prize));
    }

    /// <summary>Two players go together. Returns the second one, with his character's number.</summary>
    private (ThinClient Member, long Number) EnterWithMember()
    {
        var (master, member) = (Visit(), Visit());
        var number = FormParty(master, member);
        MatchTogether(master, member, number);
        Join(master);
        Join(member);
        Until(DIMENSION_RAID_PLAY);
        return (member, number);
    }

    /// <returns>The member's number.</returns>
    private long FormParty(ThinClient master, ThinClient member)
    {
        // The member must have been the second to log in, as his number is read from
        // world.Players[1].
        var number = server.Run(static world => world.Players[1].Character.Number);
        master.Ask<SC_PartyPlayReqInvite>(new CS_PartyPlayReqInvite { inviteePlayers = [new() { charNo = number, charNick = "" }] });
        member.Ask<SC_PartyPlayRespInvite>(new CS_PartyPlayRespInvite { isAccept = true });
        return number;
    }

    private void MatchTogether(ThinClient master, ThinClient member, long number)
    {
        // The order is fixed: the master asks with the member's number, the member receives a key
        // and accepts with it, and the master starts with the same key. The second that passes
        // lets the invitations to the raid go out.
        master.Ask<SC_RequestManualMatch>(new CS_RequestManualMatch { matchArgument = new() { matchType = E_MATCH_TYPE.DIMENSION_RAID_MATCH, mapIndex = First }, listParty = [number] });
        var key = member.Wait<SC_InviteManualMatch>().joinKey;
        member.Ask<SC_InviteResponseManualMatch>(new CS_InviteResponseManualMatch { joinKey = key, isAccept = true });
        master.Ask<SC_StartManualMatch>(new CS_StartManualMatch { joinKey = key, isAccept = true });
        Pass(1);
    }

    /// <summary>
    /// Single throws when the place has no monster or more than one, so a wrong number shows at
    /// once.
    /// </summary>
    private static Monster Find(global::Server.World world, int place) => world.Players[0].Actor!.Host.Actors.OfType<Monster>().Single(monster => monster.Place.ID == place);

    /// <summary>
    /// The result is returned and not checked, because some tests expect a refusal. On success the
    /// invitation comes after time has passed.
    /// </summary>
    private static E_RESULT Match(ThinClient player, int stage) =>
        player.Ask<SC_RequestManualMatch>(new CS_RequestManualMatch { matchArgument = new() { matchType = E_MATCH_TYPE.DIMENSION_RAID_MATCH, mapIndex = stage } }).eResult;

    private ThinClient Visit()
    {
        var player = Play(Hero);
        GoToLobby(player);
        return player;
    }

    private static void GoToLobby(ThinClient player)
    {
        // Joining is half the way; the server has to hear that the loading is complete as well.
        Assert.Equal(SUCCESSED, player.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = Lobby }).eResult);
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
    }

    private void Enter(ThinClient player, int stage)
    {
        Assert.Equal(SUCCESSED, Match(player, stage));
        Pass(1);
        Join(player);
    }

    private static void Join(ThinClient player)
    {
        var invitation = player.Wait<SC_DimensionRaidInvite>();
        // Match result and invitation are two packets that must carry the same key, and the
        // invitation must be a first one.
        Assert.Equal((player.Wait<SC_MatchResult>().joinKey, true), (invitation.joinKey, invitation.isFirstInvite));
        Assert.Equal(SUCCESSED, player.Ask<SC_DimensionRaidJoin>(new CS_DimensionRaidJoin { joinKey = invitation.joinKey, hostIndex = invitation.gameHostIndex }).result);
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
    }

    private DimensionRaidRewardType Clear(ThinClient player)
    {
        Enter(player, First);
        Until(DIMENSION_RAID_PLAY);
        Kill(Boss);
        Until(DIMENSION_RAID_END);
        // He has to leave and go back to the lobby, since a match is refused from elsewhere; this
        // lets Clear be called several times in a row.
        player.Ask<SC_LeaveField>(new CS_DisconnectHost());
        GoToLobby(player);
        return player.TakeAll<SC_DimensionRaidPlayResult>()[^1].rewardType;
    }

    /// <summary>
    /// The blow equals the health read in the same call, so nothing can change in between. The seal
    /// is struck by the boss, and other places by the first player.
    /// </summary>
    private void Kill(int place) => server.Run(world => world.Get<Vitals>().Hurt(Find(world, place), place == Seal ? Find(world, Boss) : world.Players[0].Actor!, Find(world, place).Health, isShown: false));

    private void Until(FIELD_STATE phase)
    {
        // The phase is looked at once a second and must match exactly, so a phase that is already
        // past is not recognised and the wait fails after 400 seconds.
        for (var seconds = 0; server.Run(static world => ((DimensionRun)world.Players[0].Actor!.Host.Rules).Phase) != phase; seconds++)
        {
            Assert.True(seconds < 400, $"{phase} never came");
            // On the way to the end the seal is healed every second, or the brood could break it
            // before the time is up. Half of the largest uint heals it fully and still leaves room
            // to add the health it has.
            if (phase == DIMENSION_RAID_END)
                server.Run(static world => Vitals.Heal(Find(world, Seal), uint.MaxValue / 2));
            Pass(1);
        }
    }
}
