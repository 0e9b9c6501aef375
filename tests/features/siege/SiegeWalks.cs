/*
 * Plays whole sieges through the game's own screens, with a Walk that presses buttons, steps time
 * and keeps pictures. The scenarios share a course: guild and castle are set up in the server's
 * world, the call is accepted, the siege map loads, and the server's clock is moved on until the
 * client's SiegeManager reports the fight. StormOn chooses an attacker's next act, while FightOut
 * and HoldOn keep a player on his feet until somebody has won. Client and server hold separate
 * states, so a change on one side needs some steps or an awaited condition before the other is
 * checked.
 */
using System.Numerics;
using Brask.UI;
using Brask.UI.BattleRadar;
using Engine;
using Server;
using Tests.Server;

namespace Tests;

public sealed class SiegeWalks
{
    /// <summary>
    /// The gate's number is the map's times 10,000 plus 102. Its neighbours are reached from it: -1
    /// and +1 give the gates 101 and 103, +99 and +101 the turrets 201 and 203.
    /// </summary>
    private const int Field = 1001, EliteDungeon = 4301, Map = 8602, Castle = 2, WesternGate = 86020102, BetweenCamps = 6;

    /// <summary>Which gates and engines still stand, and who of his squad.</summary>
    private static readonly string[] FromFights = ["<Object_", "<Mob_", "<Hud_BarFill>"];

    [Fact]
    public void A_guild_storms_a_castle_from_the_call_to_the_way_home() => Walk.Run(Siege);

    [Fact]
    public void A_lone_player_holds_his_castle_by_fighting_for_it() => Walk.Run(SiegeHeld);

    [Fact]
    public void A_member_follows_his_commander_and_a_castle_that_nobody_fights_for_is_lost() => Walk.Run(SiegeLost);

    [Fact]
    public void A_master_calls_his_members_one_by_one_or_all_at_once() => Walk.Run(SiegeCalls);

    [Fact]
    public void Automatic_play_goes_on_to_the_throne_when_nobody_is_left_to_fight() => Walk.Run(EmptyCastle);

    /// <summary>His guild holds a castle, and he follows the call to its next siege.</summary>
    internal static void Defend(Walk walk)
    {
        walk.Server.Run(static world =>
        {
            // SiegeCalls has founded the guild before, to have a member in it, and that one is
            // used. Where he has none, as in SiegeHeld, it is founded here.
            var guild = world.Get<Guilds>().Of(world.Players[0].Character)
                ?? world.Get<GuildJoining>().Found(world.Players[0].Character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            world.Get<Guilds>().SendAll(world.Players[0]);
            BeginSiegeOf(world, guild);
        });
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Press("m_uiButtonOk");
    }

    /// <summary>His guild has bid for a castle, and he follows the call to storm it.</summary>
    internal static void Attack(Walk walk, bool isEmpty = false, Action? whenCalled = null)
    {
        walk.Server.Run(world =>
        {
            var guild = world.Get<GuildJoining>().Found(world.Players[0].Character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            world.Get<Guilds>().SendAll(world.Players[0]);
            // The opening is moved before the war is read, so that holder and bids are set on the
            // war whose siege is now due.
            world.Openings.BringToNow("siege");
            var war = world.Get<Castles>().War();
            if (isEmpty)
                war.Castles[Castle - 1].Holder = 0;
            // Clearing the bids leaves his guild as the one bidder. SendAll has to follow the
            // changes, so that the client hears of them.
            war.Bids.Clear();
            war.Bids.Add(new() { Guild = guild.Number, Castle = Castle });
            world.Get<Castles>().SendAll(world.Players[0]);
        });
        var call = walk.Await<UI_BMessageBox>();
        Assert.True(call.HasDeadline, "A fight keeps the call from the player.");
        // This runs while the call is on the screen and not yet accepted. EmptyCastle uses the
        // moment to start waiting for a dungeon.
        whenCalled?.Invoke();
        walk.Press(call.m_uiButtonOk);
    }

    /// <summary>The guild holds the castle, and residents of the other realm come for it.</summary>
    internal static void BeginSiegeOf(global::Server.World world, Guild guild)
    {
        world.Openings.BringToNow("siege");
        var war = world.Get<Castles>().War();
        war.Castles[Castle - 1].Holder = guild.Number;
        war.Bids.Clear();
        // With the bids gone and the bidding open again, War is called once more for its effect,
        // as its result is dropped. Sending comes last, so that the players get the castles as
        // they stand afterwards.
        war.IsBiddingOver = false;
        world.Get<Castles>().War();
        world.Players.ToList().ForEach(world.Get<Castles>().SendAll);
    }

    private static void Siege()
    {
        using var walk = Walk.InField(new() { Level = 20 });
        string[] digits = [.. Enumerable.Range(0, 10).Select(static digit => $"{digit}")];
        walk.Varying = digits;
        walk.Server.Run(static world =>
        {
            var guild = world.Get<GuildJoining>().Found(world.Players[0].Character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            (guild.Record.Gold, guild.Record.Level) = (10_000, 3);
            world.Get<Guilds>().SendAll(world.Players[0]);
            world.Get<Equipment>().GiveGearOfLevel(world.Players[0].Character, 20);
            world.Get<Equipment>().Refresh(world.Players[0]);
        });
        walk.Server.Advance(TimeSpan.FromMinutes(10));
        PacketFlow_Siege.Send_CS_SiegeInfo();
        walk.StepSeconds(1);
        PacketFlow_Siege.Send_CS_SiegeBidding(Castle, 9000);
        walk.StepSeconds(1);
        // Ten minutes before the bid and 25 after it bring the clock to 35 past, when the siege
        // calls.
        walk.Server.Advance(TimeSpan.FromMinutes(25));
        walk.StepSeconds(2);
        walk.Keep("Called");

        // Until a server answers he waits, and cannot go elsewhere.
        NetworkManager.instance.Enabled = false;
        walk.Press("m_uiButtonOk");
        walk.StepSeconds(1);
        Assert.True(UI_ScreenLock.IsLock(ScreenLockKeys.WAIT_CHANGE_SERVER));
        // With the network back the answer can arrive, which ends the lock and lets the map load.
        NetworkManager.instance.Enabled = true;
        walk.AwaitMap(Map);
        walk.StepSeconds(2);
        walk.Keep("Camp");
        walk.Press("SiegeHelp");
        walk.StepSeconds(0.5);
        walk.Keep("Help");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        // The preparation lasts two minutes. 110 seconds, together with those stepped since the
        // call, lead close to its end, and the steps that follow run over the beginning.
        walk.Server.Advance(TimeSpan.FromSeconds(110));
        walk.StepSeconds(4);
        walk.Keep("Film");
        walk.Await(() => SiegeManager.instance.CurrentSiegeState == FIELD_STATE.SIEGE_WAR_PLAYING, "the beginning");
        walk.StepSeconds(1);
        walk.Keep("Begin");

        // He is there already: the castle's page does not let him in a second time.
        Assert.False(UserDataStorage.CastleWarInfo.Value.MayEnterSiege);
        (walk.NotesScreens, walk.Varying) = (false, [.. walk.Varying, .. FromFights]);
        // Pressing a gauge's owner sends the player to its target. Index 0 is the gate and index 2
        // the ballista.
        var targets = Loaded.First<UI_SiegeGauge>()!.m_SiegeGauges;
        walk.Press(targets[0].Owner);
        walk.StepSeconds(7);
        walk.Keep("Gate");
        // The alarm that announces the opening must have left the screen by now, eight seconds and
        // more after the beginning.
        Assert.False(walk.Sees(TextDataTable.instance.GetText(SiegeSkirmishManager.instance.SelectRuleData!.OpenAlarmDisplayIndex)));

        // Between the camps other targets stand in the same places. The way still leads to the gate.
        var radar = SiegeManager.instance;
        // The event is raised by hand and the player does not move. It is raised first for the
        // area between the camps, then for the one he is really in, which has to bring the gate's
        // tag back.
        radar.OnPlayerIsInSiegeRadarArea.DoEach(AreaManager.instance.GetArea(BetweenCamps));
        Assert.DoesNotContain(targets, static gauge => gauge.m_ChaseTag.Active);
        radar.OnPlayerIsInSiegeRadarArea.DoEach(radar.CurrentSiegeRadarArea);
        Assert.True(targets[0].m_ChaseTag.Active);
        walk.Press("RadarExpand");
        walk.StepSeconds(1);
        walk.Keep("Map");
        walk.Press("RadarShrink");
        walk.Press("SiegeStatus");
        walk.Await<UI_SiegeStatusBoard>();
        walk.StepSeconds(1);
        walk.Keep("Status");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Hold(Key.Space, 4);
        walk.Keep("Fight");

        // His own ballista stands before his camp.
        walk.Press(targets[2].Owner);
        walk.Await(() => walk.Sees("m_ControllableObjectModeBtn"), "the ballista", seconds: 15);
        Assert.All(new[] { MarkerFilter.MarkerTypes.ControllableObject, MarkerFilter.MarkerTypes.InteractableObject },
            static type => Assert.NotEqual(0, Loaded.First<UI_SiegeRadar>()!.GetMarkerFilter(type)!.MarkerCount));
        walk.Press("m_ControllableObjectModeBtn");
        // The player's own object is inactive while he sits in the ballista, so its state tells
        // boarding here and coming out below.
        walk.Await(() => !walk.Player.Owner.Active, "to board", seconds: 6);
        walk.StepSeconds(1);
        // Boarding has to end the automatic way to the ballista. The next press sets a new target,
        // but the indicator of the way stays off while he rides.
        Assert.False(SiegeManager.instance.UseAutoChase);

        // He can be sent on, but sets out only after the ride.
        walk.Press(targets[0].Owner);
        walk.StepSeconds(1);
        Assert.True(SiegeManager.instance.UseAutoChase);
        Assert.False(UI_MapChaseIndicator.IsActive());
        walk.Press(targets[0].Owner);
        walk.Hold(Key.Space, 3);
        walk.Keep("Ballista");
        walk.Press("UI_PlayActionButtons_ControllableObject/Exit");
        walk.Await(() => walk.Player.Owner.Active, "to come out", seconds: 6);

        walk.Varying = [""];
        for (var steps = 0; steps < 500 && SiegeManager.instance.CurrentSiegeState == FIELD_STATE.SIEGE_WAR_PLAYING; steps++)
        {
            StormOn(walk);
            // The defenders are as strong as he and his comrades: half of these sieges would be lost.
            walk.Server.Run(static world =>
            {
                var hero = world.Players[0].Actor!;
                foreach (var defender in hero.Host.Actors.OfType<StandIn>().Where(other => !other.IsDead && other.IsEnemyOf(hero)).ToList())
                    world.Get<Vitals>().Hurt(defender, hero, defender.Health, isShown: false);
            });
        }
        walk.StepSeconds(7);
        walk.Keep("Won");
        walk.StepSeconds(4);
        (walk.NotesScreens, walk.Varying) = (true, digits);
        walk.Keep("Reward");
        walk.Press("SiegeRewardOk");
        walk.StepSeconds(1);
        walk.Keep("Everybody");

        // Who did most stands at the top.
        var everybody = walk.Await<UI_SiegeDetailView>();
        // The view is filled with three invented records whose names equal their kills. The names
        // in the rows thus show the order: 1, 9, 5 has to come out as 9, 5, 1.
        everybody.UpdateView(default, new() { playerRecords = [.. new[] { 1, 9, 5 }.Select(static kills => new SiegePlayerRecord { charNick = $"{kills}", killPointPlayer = kills })] });
        Assert.Equal(["9", "5", "1"], Enumerable.Range(0, 3).Select(row => ((UI_SiegeDetailViewAtScrollViewSlot)Walk.Row(everybody.m_ScrollView, row)).m_NameText.Text));
        walk.Press("SiegeBack");
        walk.StepSeconds(1);
        // Going back has to show the reward again, and not the button for leaving the siege.
        Assert.True(walk.Sees("SiegeRewardOk") && !walk.Sees("SiegeLeave"));
        walk.Press("SiegeRewardOk");
        walk.StepSeconds(0.5);
        walk.Press(Key.Enter);
        walk.AwaitMap(Field);
        walk.StepSeconds(1);
        walk.Keep("Home");

        // For others its hour goes on. The battle menu says when he may fight again.
        Assert.Equal(E_SIEGE_OPEN_CONTENTS_TYPE.SIEGE_WAR, UserDataStorage.CastleWarInfo.Value.ContentsType);
        Assert.False(ContentScheduleManager.instance.SiegeSchedule.CanEnterableTime);
        // The client asks for the castles anew, because its own castle index is checked below and
        // has to reflect the victory.
        PacketFlow_Siege.Send_CS_SiegeInfo();
        walk.StepSeconds(1);
        Assert.Equal(walk.Player.GuildNumber, walk.Server.Run(static world => world.Get<Castles>().HolderOf(Castle)!.Number));
        Assert.Equal(Castle, UserDataStorage.CastleWarInfo.Value.MyGuildCastleIndex);
        walk.Hold(Key.W, 1);
    }

    private static void EmptyCastle()
    {
        using var walk = Walk.InField(new() { Level = 20 }, WalkSetup.Unseen);

        // Automatic play asks this in his field, where he has no guild yet.
        Assert.False(SiegeManager.instance.IsOutsideGuard(walk.Player.Owner.Position));

        // He waits for a dungeon when he is called, and is asked whether he gives that up.
        Attack(walk, isEmpty: true, whenCalled: () =>
        {
            PartyMatchingManager.instance.StartAutoMatch(PartyMatchingManager.PartyMatchTypes.Indun, EliteDungeon);
            walk.Await<UI_PartyMatchWaiting>();
        });
        // Accepting the call while he waits for a dungeon brings a second question. The siege map
        // loads once that has been confirmed.
        walk.Confirm(TextEnum.MESSAGE_SceneManager_13);
        walk.AwaitMap(Map);
        walk.Server.Advance(TimeSpan.FromMinutes(2));
        walk.Await(() => SiegeManager.instance.CurrentSiegeState == FIELD_STATE.SIEGE_WAR_PLAYING, "the beginning");

        // The other gates stand, and the turrets beside them. He has no use for them.
        uint[] closed = [.. new[] { WesternGate - 1, WesternGate + 1, WesternGate + 99, WesternGate + 101 }.Select(static gate => MonsterManager.instance.GetMonsterByFieldObjectID((uint)gate)!.ActorID)];
        // Client and server use the same actor numbers, so the ids read from the client spare the
        // same four on the server. The other hostile monsters fall, the western gate among them.
        walk.Server.Run(world =>
        {
            var hero = world.Players[0].Actor!;
            foreach (var enemy in hero.Host.Actors.OfType<Monster>().Where(enemy => hero.IsEnemyOf(enemy) && !closed.Contains(enemy.Id)).ToList())
                world.Get<Vitals>().Hurt(enemy, hero, enemy.Health, isShown: false);
        });
        // GoTo is given again at each check, so he goes on even if something has stopped him on
        // the way. Within 2 of the spot counts as there.
        walk.Await(
            () =>
            {
                ((PlayerController)walk.Player.Controllers.BController).GoTo(new(0, 0, 10));
                return Vector3.Distance(walk.Player.Owner.Position, new(0, 0, 10)) < 2;
            },
            "the court",
            seconds: 30);

        // He is sent to a gate that has fallen, and then to one that still stands. Nothing keeps him there.
        foreach (var gate in new[] { WesternGate, WesternGate + 1 })
        {
            Assert.True(SiegeManager.instance.StartAutoSiegeChase(MapObjectManager.instance.MapObjectDataFile.Get(MapObjectManager.ToMapObjectID(gate))));
            UserDataStorage.BattleInfo.SetToPrimaryPlayType();
            // The button may still be on the screen from before, so it has to vanish first.
            // Otherwise the next wait could be over at once without his having moved.
            walk.Await(() => !walk.Sees("m_InteractModeButton"), "to leave the throne");
            walk.Await(() => walk.Sees("m_InteractModeButton"), "the throne", seconds: 40);
        }

        // A turret is no way in: he wants it to fall.
        var turret = MonsterManager.instance.GetMonsterByFieldObjectID(WesternGate + 99)!;
        Assert.True(SiegeManager.instance.StartAutoSiegeChase(MapObjectManager.instance.MapObjectDataFile.Get(MapObjectManager.ToMapObjectID(WesternGate + 99))));
        // The turret was spared above. A loss of more than a tenth of its health shows that it is
        // being fought, which merely walking past would not do.
        walk.Await(() => turret.LivingData.HealthRatio < 0.9f, "the fight", seconds: 40);
    }

    private static void SiegeLost()
    {
        using var walk = Walk.InField(new() { Level = 30 });
        (walk.NotesScreens, walk.Varying) = (false, ["ギルド", .. Enumerable.Range(0, 10).Select(static digit => $"{digit}")]);
        using var marshal = new ThinClient();
        marshal.Play(walk.Server, new() { Serial = "Marshal", Name = "Marshal", Level = 30 });
        var number = walk.Server.Run(static world =>
        {
            // The walking player is the first in the world's list and the marshal the second. The
            // marshal founds the guild, which makes him the one who commands and invites.
            var leader = world.Players[1].Character;
            var guild = world.Get<GuildJoining>().Found(leader, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            world.Get<GuildJoining>().Admit(guild, world.Players[0].Character);
            BeginSiegeOf(world, guild);
            return leader.Number;
        });
        walk.StepSeconds(1);
        // He has to be in the siege, with his loading reported, before he can invite, as the
        // invitation leads to the siege he is in.
        Assert.Equal(E_RESULT.SUCCESSED, marshal.Ask<SC_SiegeWarJoin>(new CS_SiegeWarJoin { charNo = number, hostIndex = Castle }).result);
        marshal.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        marshal.Ask<SC_SiegeWarInviteMember>(new CS_SiegeWarInviteMember());
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Keep("Invited");
        walk.Press("m_uiButtonOk");
        walk.AwaitMap(Map);
        walk.StepSeconds(1);
        walk.Keep("Court");

        // Who loses the connection comes back to the squad of his area.
        var squad = SquadOf(walk);
        walk.Server.Run(world => ActorOf(world, walk.Player).Player.Connection.Close());
        // The loss is awaited before the way back. The connected state also held before the cut,
        // so waiting for that alone could end at once.
        walk.Await(static () => DisconnectHandler.instance.IsTryingReconnect, "the loss");
        walk.Await(static () => DisconnectHandler.instance.CurrentConnectState == ServerConnectState.GameServer_Connected, "the way back");
        walk.StepSeconds(1);
        Assert.Equal(squad, SquadOf(walk));
        walk.Server.Advance(TimeSpan.FromMinutes(2));
        walk.Await(() => SiegeManager.instance.CurrentSiegeState == FIELD_STATE.SIEGE_WAR_PLAYING, "the beginning");
        walk.StepSeconds(2);

        marshal.Send(new CS_CharacterMove { stPos = new(-14, 0, 15), stPosTarget = new(-14, 0, 15) });
        Assert.Equal(E_RESULT.SUCCESSED, marshal.Ask<SC_RequestHelpToComeHere>(new CS_RequestHelpToComeHere()).eResult);
        walk.StepSeconds(2);
        walk.Keep("Recalled");
        walk.Press("SiegeRecallAccept");
        walk.StepSeconds(3);
        walk.Keep("Followed");
        // The list is put by, because it is replaced for the fight and needed again for the last
        // screen.
        var varying = walk.Varying;
        walk.Varying = [""];
        // The marshal stands at x = -14, and the range allows 4 on either side. It shows that
        // accepting the recall has brought the player to him.
        Assert.InRange(walk.Player.Owner.Position.X, -18, -10);

        // With the marshal gone the player is alone with hired fighters. FightOut lets him stand
        // up again but does not make him attack, and so the castle is lost.
        marshal.Ask<SC_LeaveField>(new CS_DisconnectHost());
        FightOut(walk);
        walk.StepSeconds(7);
        walk.Keep("Lost");
        walk.StepSeconds(4);
        (walk.NotesScreens, walk.Varying) = (true, varying);
        walk.Keep("Consoled");
        walk.Press(Key.Escape);
        walk.AwaitMap(Field);
    }

    private static void SiegeCalls()
    {
        using var walk = Walk.InField(new() { Level = 20 });
        using var member = new ThinClient();
        member.Play(walk.Server, new() { Serial = "Bob", Name = "Bob", Level = 20 });
        walk.Server.Run(static world => world.Get<GuildJoining>().Admit(
            world.Get<GuildJoining>().Found(world.Players[0].Character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]), world.Players[1].Character));
        Defend(walk);
        walk.AwaitMap(Map);
        walk.StepSeconds(1);
        // His guild holds the castle, so the marker of the throne has to bear the guild's own
        // colour.
        Assert.Equal(SiegeManager.ColorMyGuild, Loaded.First<UI_SiegeRadar>()!.GetMarkerFilter(MarkerFilter.MarkerTypes.InteractableObject)!.MarkerInfos[0].ColorIcon);
        walk.Press(Loaded.First<UI_SiegeGauge>()!.m_InviteButton);
        walk.Await<UI_CastleWarInfo_Popup>();
        walk.StepSeconds(1);
        walk.Keep("Members");
        walk.Press("Call");
        // A second click on the same spot must not call the member twice. One invitation arrives,
        // and half a second later there is no other.
        walk.Click(Input.Mouse);
        Assert.NotEqual(0, member.Wait<SC_SiegeWarInvite>().joinKeyHostUniq);
        walk.StepSeconds(0.5);
        Assert.Empty(member.TakeAll<SC_SiegeWarInvite>());
        walk.Press("CallAll");
        Assert.NotEqual(0, member.Wait<SC_SiegeWarInvite>().joinKeyHostUniq);
        walk.StepSeconds(0.5);
        walk.Keep("Called");
        walk.Press(Key.Escape);

        // Only the guild's tickets count here.
        var controller = walk.Player.Controllers.BController;
        // He is turned to 50 degrees before he falls, which gives the revival on the spot a
        // heading to keep.
        controller.API_SetPosition(walk.Player.Owner.Position, new(0, 50, 0));
        walk.Fall();
        walk.StepSeconds(1);
        walk.Keep("Fallen");

        // On the spot he looks where he did, and from his camp to the gate.
        Assert.Equal([50, 180], new[] { ResurrectPos.CURR_POS, ResurrectPos.CAMP }.Select(place =>
        {
            // For the first place he still lies there from the fall above; for the second he has
            // to fall again. The revival is done in the server at no cost, so tickets play no
            // part.
            if (!walk.Player.IsDie())
                walk.Fall();
            walk.Server.Run(world => world.Get<Revival>().StandUp(world.Players[0].Actor!, place, ResurrectCostType.NONE));
            walk.Await(() => !walk.Player.IsDie(), "the revival");
            walk.StepSeconds(1);
            return (int)MathF.Round(walk.Player.Owner.WorldAngles.Y);
        }));
    }

    private static void SiegeHeld()
    {
        using var walk = Walk.InField(new() { Level = 30 });
        walk.NotesScreens = false;
        walk.Server.Run(static world =>
        {
            world.Get<Equipment>().GiveGearOfLevel(world.Players[0].Character, 20);
            world.Get<Equipment>().Refresh(world.Players[0]);
        });
        Defend(walk);
        walk.AwaitMap(Map);
        // He may begin with any kind of play, so the button is pressed until automatic play is on.
        // The live toggle is looked up again for each press.
        while (UserDataStorage.BattleInfo.PlayType.Value != BattlePlayType.Auto)
        {
            walk.Press(Loaded.First<UI_PlayButtonSystem>()!.m_TogglePair.Find(static pair => pair.Toggle.Owner.IsLive)!.Toggle);
            walk.StepSeconds(0.3);
        }

        // The standards in the camps cannot be hurt yet, and later they are not worth an empty castle.
        var throne = SiegeManager.instance.Throne!.Position;
        walk.StepSeconds(10);
        // It is still the preparation. Ten seconds have to be enough for automatic play to bring
        // him within 4 of the throne.
        Assert.InRange(Vector3.Distance(walk.Player.Owner.Position, throne), 0, 4);

        // The last minute: the gates still fall, and whoever fights holds out, whatever chance does.
        walk.Server.Advance(TimeSpan.FromMinutes(8));
        // Two of the eight minutes were the preparation, so the client joins the fight when six
        // minutes of it or more are over.
        walk.Await(() => SiegeManager.instance.CurrentSiegeState == FIELD_STATE.SIEGE_WAR_PLAYING, "the beginning");

        // Whoever takes the throne goes on with it after a blow.
        var core = InteractableObjectManager.instance.InteractableObjects.Single();
        var commander = CharacterManager.instance.CharacterList.First(static other => other.Controllers.BController is ArenaEnemyBotController && !other.IsDie());
        // The client is told by hand that this fighter is taking the throne, and then that he
        // stands idle, as after a blow. Within five seconds he has to return to the state that
        // belongs to the throne.
        core.SetInteractState(InteractableObjState.INTERACTING, 25, commander.ActorID);
        commander.SetAiState(AIStateTypes.Idle);
        walk.Await(() => commander.CompareAIState(core.InteractableObjectData.InteractAIState), "to kneel again", seconds: 5);
        // The throne is made free again, so that the staged attempt does not reach into the rest
        // of the siege.
        core.SetInteractState(InteractableObjState.ACTIVE, 0, 0);

        // An archer shoots from there, and those whom he has hired do not just watch.
        var comrade = CharacterManager.instance.CharacterList.First(other => other.Controllers.BController is ArenaEnemyBotController && other.GuildNumber == walk.Player.GuildNumber);
        var archer = CharacterManager.instance.CharacterList.First(other => other.Controllers.BController is ArenaEnemyBotController && other.GuildNumber != walk.Player.GuildNumber);
        var place = comrade.Owner.Position + new Vector3(-12, 0, 0);
        // The archer is put back 12 to the side of the comrade at each check, as his own
        // controller may move him. The comrade has three seconds to make him his target.
        walk.Await(() =>
        {
            archer.Controllers.BController.API_SetPosition(place);
            return comrade.Controllers.LivingObjectUtilityController.GetTarget() == archer;
        }, "a comrade to see him", seconds: 3);
        FightOut(walk);
        // Automatic play must have kept him in the court to the end, also after any falls.
        Assert.True(SiegeManager.instance.Court!.Includes(walk.Player.Owner.Position));
        walk.StepSeconds(7);
        walk.Keep("Held");
        walk.StepSeconds(4);
        walk.Keep("Reward");
        walk.Press(Key.Escape);
        walk.AwaitMap(Field);
        // Both sides must agree on the winner: the client's guild number equals the holder's in
        // the server, and one defence makes a streak of 1.
        Assert.Equal((walk.Player.GuildNumber, 1), walk.Server.Run(static world => (world.Get<Castles>().HolderOf(Castle)!.Number, world.Get<Castles>().StreakOf(world.Players[0].Character))));

        // The next round pays him for it.
        walk.Server.Advance(walk.Server.Run(static world => world.Openings.Next<CastleBidding>()!.Begin - world.Clock.Now) - TimeSpan.FromMinutes(5));
        // The clock now stands five minutes before the next bidding, as the span until its
        // beginning was shortened by that much.
        walk.Open<UI_CastleWar>(UI_MenuArena.MenuTypes.SiegeWar);
        walk.StepSeconds(1);
        walk.Keep("Castles");
        walk.Press("Action");
        walk.Await<UI_RewardsPopup>();
        walk.StepSeconds(1);
        walk.Keep("Honor");
    }

    /// <summary>Until somebody has won. A key now and then keeps the screen bright.</summary>
    private static void FightOut(Walk walk)
    {
        // Ten frames a second instead of thirty make the long fight cheaper to play. The usual
        // length is set back afterwards for the screens that follow.
        walk.Frame = 0.1;
        // 1200 seconds are the twenty minutes from 37 to 57 past, so the loop does not outlast the
        // time of a siege.
        for (var seconds = 0; seconds < 1200 && SiegeManager.instance.CurrentSiegeState == FIELD_STATE.SIEGE_WAR_PLAYING; seconds++)
        {
            HoldOn(walk);
            // The keys take turns: A at 0 and 40 seconds, D at 20 and 60.
            if (seconds % 20 == 0)
                walk.Press(seconds % 40 == 0 ? Key.A : Key.D);
            walk.StepSeconds(1);
        }
        walk.Frame = 1 / 30.0;
    }

    /// <summary>Who has fallen stands up, as long as his guild has tickets.</summary>
    internal static void HoldOn(Walk walk)
    {
        // The var pattern also matches null, so Exists decides whether the popup is there. Without
        // a ticket or a popup nothing happens, and FightOut asks again a second later.
        if (walk.Player.IsDie() && SiegeManager.instance.MyGuildStatus.resurrectTicket > 0 && Loaded.First<UI_GameResult_Popup>() is var popup && popup.Exists())
            walk.Press(popup.m_ReviveHearGroupInSiege.ButtonText);
    }

    /// <summary>What a player does next on his way from the western camp to the throne.</summary>
    internal static void StormOn(Walk walk)
    {
        // The cases are tried in this order: fallen, fighting, before an open gate, at the throne,
        // and otherwise sent on by the gauge. At x = -30 with the gate standing 12 away he presses
        // the target, at 4 away he strikes the gate, and once it has fallen he walks in.
        var (player, gate, target) = (walk.Player, MonsterManager.instance.GetMonsterByFieldObjectID(WesternGate), Loaded.First<UI_SiegeGauge>()!.m_SiegeGauges[0].Owner);
        // The line x = -21 parts outside from inside, and the spot behind the gate to which he is
        // sent, x = -16, lies inside. Outside he stops for the gate alone, inside for any enemy
        // within 9.
        var isInside = player.Owner.Position.X > -21;
        if (player.IsDie())
        {
            // Without a ticket he stands up in his camp after a while.
            if (SiegeManager.instance.MyGuildStatus.resurrectTicket > 0)
                walk.Press(walk.Await<UI_GameResult_Popup>().m_ReviveHearGroupInSiege.ButtonText);
            walk.StepSeconds(2);
        }
        else if (isInside ? IsEnemyNear(player) : IsNear(player, gate, 5))
        {
            walk.Hold(Key.Space, 3);
        }
        else if (!isInside && LivingObject.IsNullOrDie(gate))
        {
            ((PlayerController)player.Controllers.BController).GoTo(new(-16, 0, 15.4f));
            walk.StepSeconds(3);
        }
        else if (isInside && walk.Sees("m_InteractModeButton"))
        {
            // The throne is refused to one whom the server takes to be far from it.
            var known = walk.Server.Run(static world => world.Players[0].Actor!.Position);
            Assert.InRange(Vector3.Distance(UtilCode.Pos3DToVector3(known), player.Owner.Position), 0, 2);
            walk.Press("m_InteractModeButton");
            // Three seconds show him at the throne for the picture, and ten more pass before the
            // next act is chosen.
            walk.StepSeconds(3);
            walk.Keep("Throne");
            walk.StepSeconds(10);
        }
        else
        {
            walk.Press(target);
            walk.StepSeconds(2);
        }
    }

    /// <summary>
    /// Found by character number and not by place in the list, so it holds after a reconnection as
    /// well. He has to be in a field, and Single fails if he is missing.
    /// </summary>
    private static PlayerActor ActorOf(global::Server.World world, CharacterObject player) =>
        world.Players.Single(other => other.Character.Number == player.CharacterData.CharacterNumber).Actor!;

    private static (E_SQUAD_TYPE Type, long Key) SquadOf(Walk walk) => walk.Server.Run(world => ActorOf(world, walk.Player).Squad);

    /// <summary>
    /// Characters and monsters are searched together. IsNear comes first and drops the fallen, so
    /// the relation is asked just for the living within 9.
    /// </summary>
    private static bool IsEnemyNear(LivingObject player) => CharacterManager.instance.CharacterList.Cast<LivingObject>().Concat(MonsterManager.instance.MonstersByFieldObjectID.Values)
        .Any(other => IsNear(player, other, 9) && player.Controllers.BattleStateController.IsEnemyRelationWith(other));

    /// <summary>
    /// The test for null or dead stands before the distance, which is what allows other! after it.
    /// Exactly at the distance does not count as near.
    /// </summary>
    private static bool IsNear(LivingObject player, LivingObject? other, float distance) =>
        !LivingObject.IsNullOrDie(other) && Vector3.Distance(player.Owner.Position, other!.Owner.Position) < distance;
}
