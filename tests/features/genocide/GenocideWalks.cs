/*
 * Plays the hunt through the client's own windows, once alone among residents and once in a party
 * with a mate who is a thin client. Both walks open the lobby, choose a buff, wait in the queue,
 * and use AwaitMap to be sure that the new map is fully loaded before they go on. What the player
 * sees is checked through IndunManager and the windows, while the server's run is read or pushed
 * along through walk.Server.Run. AskWalker serves the party walk, which needs the invitation
 * twice.
 */
using Engine;
using Server;
using Menu = UI_MenuArena.MenuTypes;

namespace Tests;

public sealed class GenocideWalks
{
    private const int Field = 1001, Map = 7601;

    [Fact]
    public void A_hunt_is_entered_fought_beside_residents_and_paid() => Walk.Run(GenocideHunt);

    [Fact]
    public void A_party_is_asked_hunts_as_one_team_and_its_dead_come_back() => Walk.Run(GenocideParty);

    private static void GenocideHunt()
    {
        using var walk = Walk.InField(new() { Level = 24 });
        walk.Open<UI_GenocideDungeon>(Menu.GenocideDungeon);
        walk.StepSeconds(1);
        walk.Press("Buff1");
        walk.StepSeconds(0.5);
        walk.Keep("Lobby");
        walk.Press("Record");
        walk.StepSeconds(0.5);
        walk.Keep("NoRecord");
        walk.Press("WeeklyRanking");
        walk.StepSeconds(0.5);
        walk.Keep("Ranking");
        walk.Press("Challenge");
        walk.StepSeconds(0.5);
        var buffs = walk.Await<UI_GenocideDungeon>().m_Buffs;
        // Kept after leafing through the record and ranking pages, so the choice made at the start
        // must have survived them. The same object must later turn up in IndunManager, inside the
        // hunt.
        var buff = buffs.Chosen;
        Assert.Equal(buffs.m_BuffTexts[1].Text, buff?.Desc);
        walk.Press("Enter");
        AwaitMap(walk, Map);
        Assert.Same(buff, IndunManager.instance.GenocideDungeonBuff);
        walk.Await(static () => IndunManager.instance.GenocideDungeonFieldState == FIELD_STATE.GENOCIDE_DUNGEON_PLAY, "the hunt");

        // Nobody sets out before the countdown is over.
        var places = Residents();
        walk.StepSeconds(2);
        Assert.Equal(places, Residents());
        walk.StepSeconds(3);
        walk.Keep("Begin");
        walk.Hold(Key.W, 4);
        walk.StepSeconds(6);
        walk.Keep("Hunt");

        // Damage numbers keep out of the words that stand above the fight.
        Assert.True(HidesNames.IsAt(walk.Await<UI_QuestPartyList>().m_GencideDungeonFloorText));

        // The residents hunt too.
        walk.Await(() => walk.Server.Run(static world => ((GenocideRun)world.Players[0].Actor!.Host.Rules).Sides.Sum(static side => side.Fighters.Count)) == 6);
        walk.Await(static () => IndunManager.instance.GetGenocideEnemyTotalScore() > 0, "a score of the others", seconds: 60);

        // Who falls comes back.
        var fallen = walk.Server.Run(static world =>
        {
            // Takes a resident who is still alive and deals him exactly his remaining health, with
            // a monster as the source. His number is handed out so that the client's object for
            // him can be watched.
            var resident = world.Players[0].Actor!.Host.Actors.OfType<StandIn>().First(static actor => !actor.IsDead);
            world.Get<Vitals>().Hurt(resident, resident.Host.Actors.OfType<Monster>().First(), resident.Health, isShown: false);
            return resident.Character.Number;
        });
        walk.Await(() => !IsThere(), "his end");
        walk.Await(IsThere, "the resident's return", seconds: 20);

        // One by one, so that his score does not hang on theirs.
        walk.Await(() => walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Actor!;
            var run = (GenocideRun)hero.Host.Rules;
            // The bosses are left out, and ToList fixes the selection before the kills change what
            // is alive.
            foreach (var monster in hero.Host.Actors.OfType<Monster>().Where(static monster => !monster.IsDead && monster.Row.Type != E_MOB_TYPE.BOSS).ToList())
            {
                if (run.ScoreOf(hero.Character).Total < 200)
                    world.Get<Vitals>().Hurt(monster, hero, monster.Health, isShown: false);
            }
            if (run.ScoreOf(hero.Character).Total < 200)
                return false;
            run.End(RunEnd.TimeOut);
            return true;
        }));
        walk.Varying = ["_BASE_Common>"];
        walk.Await<UI_GenocideDungeonReward>();
        walk.StepSeconds(4);
        walk.Keep("Result");
        var scores = IndunManager.instance.GetGenocideTeamEnemyState().Select(static hunter => hunter.totalPoints).ToList();
        // The other team's hunters must come sorted by points, the highest first.
        Assert.Equal(scores.OrderDescending(), scores);
        walk.Press("Ok");
        AwaitMap(walk, Field);
        walk.StepSeconds(1);
        // The window may already be open after the return, and it is opened by hand only if its
        // Record button is not in sight.
        if (!walk.Sees("Record"))
            walk.Open<UI_GenocideDungeon>(Menu.GenocideDungeon);
        walk.Press("Record");
        walk.StepSeconds(1);
        walk.Keep("Records");

        // The pattern always matches and just gives the object a name. Exists then answers for a
        // character that the client does not have at the moment.
        bool IsThere() => CharacterManager.instance.GetCharacterObject(fallen) is var resident && resident.Exists() && resident.Owner.Active && !resident.IsDie();

        List<Pos3D> Residents() => walk.Server.Run(static world => world.Players[0].Actor!.Host.Actors.OfType<StandIn>().Select(static actor => actor.Position).ToList());
    }

    private static void GenocideParty()
    {
        // Both start at the meeting place, so that the mate can be met and invited there.
        using var walk = Walk.InField(new() { Level = 24, Position = PartySteps.MeetingPlace });
        var mate = walk.Meet("Aldis", new() { Level = 24 });
        PacketFlow_Party.CS_PartyPlayReqInvite(new() { inviteePlayers = [new() { charNo = mate.Number }] });
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Tap("m_uiButtonOk");
        mate.Answer(true);
        walk.StepSeconds(0.5);

        // As the master he asks.
        walk.Open<UI_GenocideDungeon>(Menu.GenocideDungeon);
        walk.StepSeconds(1);
        walk.Tap("Party");
        var window = walk.Await<UI_PartyPopup>();
        walk.StepSeconds(1);
        walk.Tap(window.m_PartyMemberListItem[1].m_UserName);
        walk.Keep("ReadyCheck");
        walk.Tap(window.m_RequestMatchButton);
        mate.Client.Wait<SC_InviteManualMatch>();
        walk.Await<UI_PartyInviteResponse>();
        walk.StepSeconds(0.5);
        // Withdraws this invitation before the mate becomes master and asks in his turn.
        walk.Tap("CancelMatch");

        // As a member he is asked, whatever he has chosen for himself.
        PacketFlow_Party.CS_PartyPlayMasterChange(mate.User);
        walk.Open<UI_GenocideDungeon>(Menu.GenocideDungeon);
        walk.StepSeconds(1);
        walk.Tap("Buff1");
        var buffs = walk.Await<UI_GenocideDungeon>().m_Buffs;
        var buff = buffs.Chosen;
        AskWalker(walk, mate);
        // The master calls it off while the question is open. The walker must be told, the
        // question must close, and the lobby behind it must keep the buff he had chosen for
        // himself.
        mate.Client.Ask<SC_MatchCancel>(new CS_MatchCancel());
        walk.Confirm(TextEnum.FAILED_MANUAL_MATCH_CANCELED);
        Assert.False(PacketFlow.TryGetScreen<UI_GenocideDungeonEnterRecv>(out _), "He is still asked.");
        Assert.True(buffs.IsLive && buffs.Chosen == buff);
        // The second invitation has a key of its own, which the mate needs for his acceptance.
        var key = AskWalker(walk, mate);
        walk.Tap("Buff2");
        // The seconds that are left.
        walk.Varying = ["28", "29"];
        walk.Keep("Invitation");
        walk.Varying = [];
        walk.Press(Key.Enter);
        Assert.Equal(E_RESULT.SUCCESSED, mate.Client.Ask<SC_StartManualMatch>(new CS_StartManualMatch { joinKey = key, isAccept = true }).eResult);

        // Another party might come.
        walk.StepSeconds(2);
        walk.Keep("Queue");
        // Nine seconds with the two before, after which the match result with the key for the
        // mate's entry is there.
        walk.StepSeconds(7);
        // The mate has no game client that would follow the match, so the test joins and reports
        // the loading for him.
        var request = new CS_IndunJoin { dwMapIndex = Map, entryMode = E_INDUN_ENTRY_MODE.GENOCIDE_DUNGEON, joinKey = mate.Client.Wait<SC_MatchResult>().joinKey };
        Assert.Equal(E_RESULT.SUCCESSED, mate.Client.Ask<SC_IndunJoin>(request).eResult);
        mate.Client.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        AwaitMap(walk, Map);
        walk.Await(static () => IndunManager.instance.GenocideDungeonFieldState == FIELD_STATE.GENOCIDE_DUNGEON_PLAY, "the hunt");
        walk.StepSeconds(4);
        Assert.Contains(IndunManager.instance.GetGenocideTeamPlayerState(), player => player.charNo == mate.Number);

        // Who falls comes back by himself, with his eyes on the way out of his camp.
        walk.Hold(Key.A, 0.5);
        walk.Fall();
        walk.StepSeconds(1);
        walk.Keep("Fallen");
        walk.Await(() => !walk.Player.IsDie(), "the end of the countdown", seconds: 20);
        // The way out leads towards the middle, against the sign of his X. At X = 40 he has to
        // look along -X: a forward X of -1 times -1 gives 1. From 0.95 upwards he may be off by
        // about 18 degrees.
        Assert.InRange(walk.Player.Owner.Forward.X * -MathF.Sign(walk.Player.Owner.Position.X), 0.95f, 1);

        // A click as soon as he is up is for him, not for what has closed.
        walk.Click(walk.Player.Owner.Position + 3 * walk.Player.Owner.Forward + walk.Player.Owner.Right);
        Assert.True(((PlayerController)walk.Player.Controllers.BController).IsWalkingToClick);
        walk.StepSeconds(1);
        walk.Keep("Back");
    }

    /// <summary>Up to the question which buff he takes along.</summary>
    private static long AskWalker(Walk walk, Mate master)
    {
        MatchArgument hunt = new() { matchType = E_MATCH_TYPE.GENOCIDE_DUNGEON_MATCH, mapIndex = Map };
        var key = master.Client.Ask<SC_RequestManualMatch>(new CS_RequestManualMatch { matchArgument = hunt, listParty = [PartySteps.OwnNumber] }).joinKey;
        walk.Await<UI_BMessageBox_PartyInvite_Preset>();
        walk.StepSeconds(0.5);
        walk.Press(Key.Enter);
        walk.Await<UI_GenocideDungeonEnterRecv>();
        return key;
    }

    private static void AwaitMap(Walk walk, int map)
    {
        // The scene's number alone is not enough, since it may be set while loading still runs.
        // Both loading flags must agree before the walk touches the new map.
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete, $"map {map}");
        walk.StepSeconds(0.5);
    }
}
