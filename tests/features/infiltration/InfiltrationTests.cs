/*
 * Plays the server's infiltration rules through thin clients: a thief is matched, steals into the
 * other realm's map and is caught, refused, cut off or sent home. The helpers form a chain: Match
 * asks for a match and yields its join key, Start spends the key, and StealIn does both and
 * reports the field as loaded. Tests read what a client was sent with Wait and TakeAll, and look
 * into the world itself with server.Run. There players are known by their place in world.Players,
 * so the order of the Play calls matters.
 */
using Brask;
using Server;
using Tests.Server;
using static E_RESULT;

namespace Tests;

public sealed class InfiltrationTests : ServerTest
{
    private const int Canyon = 1003, Marsh = 2003;

    /// <summary>
    /// Sent both when asking for the match and when starting it; the map is the one stolen into,
    /// not the thief's own.
    /// </summary>
    private static readonly MatchArgument Argument = new() { matchType = E_MATCH_TYPE.QUEST_MATCH, mapIndex = Marsh };

    /// <summary>
    /// Makes a new character at each access, so a test can vary one with a with expression and
    /// leave the others as they are.
    /// </summary>
    private static GivenCharacter Thief => new() { Class = E_CHARACTER_INDEX.MAGE, Level = 20, Map = Canyon };
    private static GivenCharacter Defender => new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 20, Map = Marsh };

    [Fact]
    public void A_theft_rings_the_alarm_until_the_thief_is_caught_and_pays_who_caught_him()
    {
        // The defender logs in first and is Players[0]; the thief is Players[1]. The blow and the
        // ticket count below rely on this.
        var (defender, thief) = (Play(Defender), Play(Thief));
        StealIn(thief);
        Pass(2);
        // Being there is not yet a theft: the alarm waits for the first step of the thief's quest.
        Assert.Empty(defender.TakeAll<SC_InfiltrationQuestProgress>());

        // Works on the last player in the list, so it has to come before the late defender logs
        // in.
        Advance();
        Pass(2);
        // The last message holds the present state, since several may have come meanwhile. One
        // thief past his first step makes a count of 1.
        Assert.Equal(1, defender.TakeAll<SC_InfiltrationQuestProgress>()[^1].offenseQuestArr.Single().count);
        Assert.Empty(thief.TakeAll<SC_InfiltrationQuestProgress>());

        // Whoever comes later hears it too.
        var late = Play(Defender);
        Assert.Equal(1, late.Wait<SC_InfiltrationQuestProgress>().offenseQuestArr.Single().count);
        // The pass has to be taken while the line still holds; Reconnect needs it further down.
        var pass = late.Wait<SC_ReconnectInfo>();
        late.LoseConnection(server);

        // The first actor is the one hurt and the second the one who strikes: the defender kills
        // the thief with the largest damage there is.
        server.Run(static world => world.Get<Vitals>().Hurt(world.Players[1].Actor!, world.Players[0].Actor!, uint.MaxValue, isShown: false));
        Assert.True(defender.Wait<SC_KillPlayerReward>().honorArr[2] > 0);
        // This is the coin that the defender has afterwards, not the size of the reward.
        Assert.Equal(1500, defender.Wait<SC_InfiltratorKilledReward>().invenResult.remainCoin);
        Assert.Equal(QUEST_CANCEL_REASON.INFILTRATOR_DIE, thief.Wait<SC_QuestCancel>().cancelReason);
        // A thief who was caught cannot buy himself back to life on the spot with an item.
        Assert.Equal(FAILED_PROHIBIT, thief.Ask<SC_CharacterResurrect>(new CS_CharacterResurrect { costType = ResurrectCostType.ITEM }).result);
        Pass(2);
        Assert.Equal(0, defender.TakeAll<SC_InfiltrationQuestProgress>()[^1].offenseQuestArr.Single().count);

        // His client still rings.
        Assert.Equal(SUCCESSED, Reconnect(late, pass).eResult);
        // He was away when the count fell to 0, so the server has to tell him on his return, or
        // his alarm would go on.
        Assert.Equal(0, late.Wait<SC_InfiltrationQuestProgress>().offenseQuestArr.Single().count);
        Pass(8);
        // The dead thief is put out of the field by the server, and only then asks to join his own
        // map again.
        Assert.Equal(REASON_LEAVE_KICK, thief.Wait<SC_LeaveField>().eResult);
        Assert.Equal(SUCCESSED, thief.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = Canyon, fieldJoinType = E_FIELD_JOIN_TYPE.REALM }).eResult);
        // The one trip has cost a ticket, and being caught does not give it back: 3 less 1 leaves
        // 2.
        Assert.Equal(2, Tickets(1));
    }

    /// <summary>Only the match opens the way, and only once.</summary>
    [Fact]
    public void Nobody_gets_in_without_a_match_or_twice()
    {
        var thief = Play(Thief);
        // The ordinary way of changing maps is closed for the other realm's map.
        Assert.NotEqual(SUCCESSED, thief.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = Marsh, fieldJoinType = E_FIELD_JOIN_TYPE.REALM }).eResult);
        // A key that no match has given out is refused, with the same result as a key used twice.
        Assert.Equal(FAILED_MATCH_JOIN_INVALID_JOIN_KEY, Start(thief, 12345));
        var key = Match(thief);
        Assert.Equal(SUCCESSED, Start(thief, key));
        Assert.Equal(FAILED_MATCH_JOIN_INVALID_JOIN_KEY, Start(thief, key));
        // Of three starts only the one that succeeded took a ticket.
        Assert.Equal(2, Tickets(0));

        // Level 5 is turned away when he asks for the match, before there is any key.
        var newcomer = Play(Thief with { Level = 5 });
        Assert.Equal(FAILED_CANNOT_ENTER_CONTENTS, newcomer.Ask<SC_MatchStart>(new CS_MatchStart { matchArgument = Argument }).result);
    }

    [Fact]
    public void Those_who_steal_in_together_are_a_squad_until_their_quest_is_over()
    {
        (E_SQUAD_TYPE Type, long Key)[] Squads() => server.Run(static world => world.Players.Select(static player => player.Actor!.Squad).ToArray());

        var (one, other) = (Play(Thief), Play(Thief));
        // Gives the first an earlier visit, so that the two differ when the quest is chosen for
        // them.
        server.Run(static world => world.Players[0].Character.State<InfiltrationLog>().Count = 1);
        other.Ask<SC_MatchStart>(new CS_MatchStart { matchArgument = Argument });
        // Both have asked by now, and the key that the first receives has to let in both.
        var key = Match(one);
        StealIn(one, key);
        StealIn(other, key);
        // The squad's key is the join key itself, which is how the two come to share one squad.
        Assert.Equal([(E_SQUAD_TYPE.QUEST_SUQAD, key), (E_SQUAD_TYPE.QUEST_SUQAD, key)], Squads());

        // However often each has been there, they have one quest.
        Assert.Single(server.Run(static world => world.Players.Select(player => world.Get<Quests>().CurrentSteps(player.Character).Single(static step => step.RefMapIndex == Marsh)).Distinct().ToList()));

        // Only the first one's quest fails. He leaves the squad, while the other keeps it although
        // he is now alone in it.
        server.Run(static world => world.Get<Quests>().Fail(world.Players[0].Character, QUEST_TYPE.INFILTRATION, QUEST_CANCEL_REASON.INFILTRATOR_DIE));
        Pass(2);
        Assert.Equal([(E_SQUAD_TYPE.NONE, 0), (E_SQUAD_TYPE.QUEST_SUQAD, key)], Squads());
    }

    /// <summary>His friends' clients compare the quest that an infiltration takes with the one that he has come to.</summary>
    [Theory]
    [InlineData(103010401, false)]
    [InlineData(103010501, true)]
    [InlineData(int.MaxValue, true)]
    public void A_friend_can_be_chosen_once_he_has_done_the_quest_before_it(int story, bool canCome)
    {
        Play(Thief with { Story = story });
        // The comparison is strict: a friend whose progress only equals the required group cannot
        // come yet.
        Assert.Equal(canCome, server.Run(static world => world.Tables.Find<InfiltrationData>(Marsh)!.GetRequiredQuestGroup(E_REALM.TARSK)
            < world.Get<Summaries>().LiveOf(world.Players[0].Character).progressMainQuestGroup));
    }

    /// <summary>He comes back at home, with his ticket.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_loses_the_line_loses_no_ticket(bool isKilled)
    {
        var thief = Play(Thief);
        // Taken before the line is lost, as nothing can reach the client afterwards.
        var pass = thief.Wait<SC_ReconnectInfo>();
        StealIn(thief);
        Assert.Equal(2, Tickets(0));
        if (isKilled)
            Restart();
        else
            thief.LoseConnection(server);

        var back = Reconnect(thief, pass);
        // Map 0 means that he is logged in again but stands on no field; he has to join his own
        // map himself.
        Assert.Equal((SUCCESSED, 0), (back.eResult, back.mapIndex));
        // Starting had left 2 of his 3 tickets, and the interrupted trip gives the third back.
        Assert.Equal(3, Tickets(0));
        Assert.Equal(SUCCESSED, thief.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = Canyon, fieldJoinType = E_FIELD_JOIN_TYPE.REALM }).eResult);
    }

    /// <summary>Not at the place on the map of his own where he stood on the other one.</summary>
    [Fact]
    public void Who_goes_after_his_killer_from_there_comes_back_to_where_he_left()
    {
        const int Border = 3001;
        var thief = Play(Thief with { Map = Border, Position = new(-40, 0, 2), Gold = 5000 });
        StealIn(thief);
        var enemy = server.Run(static world =>
        {
            // The pursued killer is a resident of the other realm. The thief is moved far from his
            // starting point, so that the two positions cannot be mixed up.
            var (player, killer) = (world.Players[0], world.Get<Residents>().In(E_REALM.HOLLIN)[0].Number);
            (player.Actor!.Position, player.Character.State<Grudges>().Target) = (new(70, 0, 70), killer);
            return killer;
        });
        var way = thief.Ask<SC_JoinField>(new CS_JoinFieldFollow { destCharNo = enemy, fieldJoinType = E_FIELD_JOIN_TYPE.REVENGE });
        Assert.Equal((SUCCESSED, (uint)Border), (way.eResult, way.clientHostEntryInfo.mapIndex));
        // Had the place on the other map been carried over, (70, 0, 70) would lie about 129 away
        // from (-40, 0, 2), far beyond the 3 allowed here.
        Assert.InRange(way.clientHostEntryInfo.startPos.DistanceTo(new(-40, 0, 2)), 0, 3);
    }

    [Fact]
    public void A_resident_steals_in_and_can_be_hunted()
    {
        var defender = Play(Defender with { Level = 14 });
        // Sends a thief without any client into the field where the defender stands, with no match
        // and no key.
        server.Run(static world => world.Get<Infiltrations>().SendThief(world.Players[0].Actor!.Host));
        Pass(2);
        var alarm = defender.TakeAll<SC_InfiltrationQuestProgress>()[^1].offenseQuestArr.Single();
        Assert.Equal(1, alarm.count);
        server.Run(world =>
        {
            var hunter = world.Players[0].Actor!;
            var thief = hunter.Host.Actors.OfType<Rival>().Single();
            var marked = world.Tables.Find<QuestRawData>((int)alarm.alarmOnQuestIndex)!.Zones;
            // The alarm names a quest, and its zones are what can lead a hunter to the thief, so
            // he must stand within the radius of one of them.
            Assert.Contains(world.Tables.Rows<ZoneData>(hunter.Host.Map), zone => marked.Contains(zone.ID) && zone.Position.ToPos3D().DistanceTo(thief.Position) <= zone.ZoneRadius);
            // Monsters near the thief's home must not be above level 14, the level of the hunter
            // who has to get past them.
            Assert.All(hunter.Host.Actors.OfType<Monster>().Where(beast => beast.Position.DistanceTo(thief.Home) < 8), static beast => Assert.InRange(beast.Row.Level, 1, 14));
            world.Get<Vitals>().Hurt(thief, hunter, uint.MaxValue, isShown: false);
        });
        // A resident pays the same as a player who is caught.
        Assert.Equal(1500, defender.Wait<SC_InfiltratorKilledReward>().invenResult.remainCoin);
        Pass(2);
        Assert.Equal(0, defender.TakeAll<SC_InfiltrationQuestProgress>()[^1].offenseQuestArr.Single().count);
    }

    /// <summary>
    /// Hands back the result unchecked, so that a test can also expect a refusal.
    /// </summary>
    private static E_RESULT Start(ThinClient thief, long key) =>
        thief.Ask<SC_InfiltrationStartForParty>(new CS_InfiltrationStartForParty { joinKey = key, matchArgument = Argument }).eResult;

    /// <summary>
    /// Fails at once if the request is refused. Otherwise time has to pass before the result comes,
    /// and the key is read from it.
    /// </summary>
    private long Match(ThinClient thief)
    {
        Assert.Equal(SUCCESSED, thief.Ask<SC_MatchStart>(new CS_MatchStart { matchArgument = Argument }).result);
        Pass(6);
        return thief.Wait<SC_MatchResult>().joinKey;
    }

    private void StealIn(ThinClient thief) => StealIn(thief, Match(thief));

    /// <summary>
    /// Takes the key as an argument so that several can enter with the same one. The field has to
    /// be joined before its loading can be reported as complete.
    /// </summary>
    private static void StealIn(ThinClient thief, long key)
    {
        Assert.Equal(SUCCESSED, Start(thief, key));
        Assert.Equal(Marsh, (int)thief.Wait<SC_JoinField>().clientHostEntryInfo.mapIndex);
        thief.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
    }

    /// <summary>The last player has done the first step of his quest.</summary>
    private void Advance() => server.Run(static world =>
        world.Get<Quests>().Count(world.Players[^1].Character, QUEST_TARGET.KILL, static _ => true, 100));

    /// <summary>
    /// The index counts players in the order in which they logged in.
    /// </summary>
    private int Tickets(int player) => server.Run(world => world.Get<Tickets>().CountOf(world.Players[player].Character, E_TICKET_TYPE.INFILTRATION));
}
