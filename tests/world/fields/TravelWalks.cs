/*
 * Plays the ways between places with client and server both running: areas and the recall, portals
 * and their locks, warp gates, waves of monsters, and a server lost on the way. Most tests trace
 * to a gate, wait until the next map is loaded and then compare what client and server know.
 * GoThrough is that step; TraceTo, Place and AssertArrivedAt prepare or check it. What happens on
 * the server is read or changed inside walk.Server.Run. A gate reacts to being entered, so a hero
 * who stands in one has to leave it before he can use it again.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Brask;
using Engine;
using Server;

namespace Tests.World;

/// <summary>Across areas, through portals and into other channels, with the real client against the real server.</summary>
public sealed class TravelWalks
{
    private const int StartField = 1001, Town = 1002, SecondField = 1003, Border = 3001, Miner = 120522;
    /// <summary>
    /// The numbers of the portals are the same in the maps used here: 50 leads onward and 51 back.
    /// </summary>
    private const int Onward = 50, Back = 51;

    private static readonly Vector3 BeforeGate = new(42, 1.4f, -1);

    [Fact]
    public void Areas_greet_the_player_and_the_recall_brings_him_to_the_camp() => Walk.Run(AreasAndRecall);

    [Fact]
    public void Portals_lead_through_the_town_to_the_next_field_and_a_lock_holds_the_weak_back() => Walk.Run(Portals);

    [Fact]
    public void The_next_wave_comes_when_the_last_has_fallen() => Walk.Run(Waves);

    [Fact]
    public void Twenty_map_changes_leave_nothing_behind() => Walk.Run(ManyChanges);

    [Theory]
    [InlineData("portal")]
    [InlineData("loading")]
    public void A_server_lost_on_the_way_is_told_and_there_is_a_way_on(string where) => Walk.Run(LoseServer, where);

    [Theory]
    [InlineData("portal")]
    [InlineData("loading")]
    public void A_server_that_is_soon_back_lets_the_journey_go_on(string where) => Walk.Run(LoseServerForAMoment, where);

    [Fact]
    public void A_gate_leads_to_another_one_across_the_field() => Walk.Run(WarpGates);

    private static void AreasAndRecall()
    {
        using var walk = Walk.InField(new() { Level = 10 });
        Assert.Equal((1, true), (walk.Player.AreaID, walk.Player.IsInCamp));
        Assert.Equal(FIELD_STATE.NORMAL, FieldManager.instance.CurrentFieldState);
        walk.Keep("Camp");

        // The next area's name appears in the same text, so the first banner has to be gone before
        // the second can be told from it.
        walk.Await(() => !walk.Sees("m_areaName"), "the end of the banner", seconds: 5);
        walk.Hold(Key.W, () => walk.Await(() => !walk.Player.IsInCamp, seconds: 10));
        walk.StepSeconds(0.5);
        Assert.Equal(AreaManager.instance.GetArea(9)!.AreaData.AreaName, walk.Await<UI_GameStart>().m_areaName.Text);
        // The server's index joins map and area: 1001 * 10000 + 9 = 10010009.
        Assert.Equal(StartField * 10000 + 9, walk.Server.Run(world => world.Players.Single().Actor!.AreaIndex));
        walk.Keep("Hills");

        // The area changes hands on the server alone; the banner shows that the client was told.
        walk.Server.Run(world => Areas.Change(world.Players.Single().Actor!.Host, 9, E_REALM.HOLLIN, E_REGION_STATE.CAUTION));
        walk.StepSeconds(0.5);
        Assert.Contains(TextDataTable.instance.GetText(TextEnum.MESSAGE_AreaNaming_04), walk.Await<UI_GameStart>().m_areaState.Text);
        walk.Keep("Conquered");

        walk.Hold(Key.W, seconds: 1.5);

        // He has changed his mind, and goes where he is sent on the map.
        walk.Press("Return");
        // The recall must be under way, or the click on the map would have nothing to break off.
        Assert.True(walk.Player.Controllers.ReturnController!.IsReturnCasting);
        var goal = walk.Player.Owner.Position + new System.Numerics.Vector3(0, 0, 6);
        FieldMapWalks.ClickOnMap(walk, FieldMapWalks.OpenMap(walk), goal);
        walk.Press(Key.Escape);
        walk.StepSeconds(4);
        // Standing near the goal after four seconds shows that the recall did not carry him to the
        // camp after all.
        Assert.InRange(System.Numerics.Vector3.Distance(goal, walk.Player.Owner.Position), 0, 2.5);
        // The recall that was broken off has to become available again before it can be pressed a
        // second time.
        walk.Await(() => walk.Player.Controllers.ReturnController!.GetAvaliable(), "the recall", seconds: 10);

        walk.Press("Return");
        walk.Await(() => walk.Player.IsInCamp, seconds: 10);
        walk.AwaitField();
        Assert.False(walk.Player.Controllers.ReturnController!.IsReturning);
        walk.Keep("Recalled");

        // Who called for help has gone before the player came.
        var returning = walk.Player.Controllers.ReturnController!;
        // No player has the number -1. The return still begins, then a message tells of the
        // failure, and after OK he must be idle and free to act.
        returning.TargetCharacterNumber = -1;
        Assert.True(returning.BeginReturn(ReturnController.TransportModes.Support));
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        Assert.Equal((false, AIStateTypes.Idle), (returning.IsReturning, walk.Player.Controllers.BController.AIState));
    }

    private static void Portals()
    {
        using var walk = Walk.InField(new() { Level = 14, Position = BeforeGate });
        walk.Keep("Start");
        FightInGate(walk);
        GoThrough(walk, Onward, Town);
        // The client has to take the town for a town and remember it as his last map.
        Assert.Equal((FIELD_STATE.TOWN_PLAY, (uint)Town), (FieldManager.instance.CurrentFieldState, walk.Player.CharacterData.LastFieldMapIndex));
        AssertArrivedAt(walk, Back);

        // A click as soon as he sees the town is for him, not for the loading screen.
        var controller = (PlayerController)walk.Player.Controllers.BController;
        // The click goes three steps ahead and one to the right. Its walk is stopped again, or it
        // would run on into the way to the next portal.
        walk.Click(walk.Player.Owner.Position + 3 * walk.Player.Owner.Forward + walk.Player.Owner.Right);
        Assert.True(controller.IsWalkingToClick);
        controller.StopNavigation();
        walk.Keep("Town");

        GoThrough(walk, Onward, SecondField);
        AssertArrivedAt(walk, Back);
        walk.Keep("SecondField");

        // The server puts him beside the onward gate, which spares the walk across the field.
        walk.Server.Run(world => Place(world.Players.Single().Actor!, MapObjectManager.instance.GetPortalStartPosData(Onward)!.Position));
        walk.StepSeconds(1);
        var portal = MapObjectManager.instance.PortalEventObjects[Onward];
        Assert.True(portal.m_GateLock.Active);
        // He is let go up to the locked gate. A line of text must appear, the trace must end, and
        // the map must stay the same.
        TraceTo(portal.Owner.Position);
        walk.Await<UI_BMessageLine>();
        walk.Keep("Locked");
        walk.Await(() => !FieldManager.instance.IsTracing, seconds: 5);
        Assert.Equal(SecondField, SceneManager.instance.GetLoadSceneID());

        // He steps back first, so that the open gate is entered anew and not merely stood in.
        TraceTo(MapObjectManager.instance.GetPortalStartPosData(Onward)!.Position);
        walk.Await(() => !FieldManager.instance.IsTracing, seconds: 10);
        // The experience of the table's fourteenth row, index 13, is granted on the server. The
        // lock must then vanish on the client without a change of map.
        walk.Server.Run(world => world.Grant(world.Players.Single().Character, E_REWARD_WHY.CHEAT,
            Reward.Of(E_REWARD_TYPE.EXP, world.Tables.Rows<CharacterLevelData>()[13].TotalExp)));
        walk.Await(() => !portal.m_GateLock.Active, seconds: 5);
        GoThrough(walk, Onward, Border);
        AssertArrivedAt(walk, Back);
        walk.Keep("Border");
    }

    /// <summary>A blow of automatic play that carries him into the gate does not send him on.</summary>
    private static void FightInGate(Walk walk)
    {
        var gate = MapObjectManager.instance.PortalEventObjects[Onward];
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        // The gate has to be entered during a blow, so the attack is awaited first. Enter is
        // called directly because where the fight carries him is left to chance.
        walk.Await(() => walk.Player.CompareAIState(AIStateTypes.Attack), seconds: 20);
        gate.Enter(walk.Player);
        Assert.False(gate.m_enterPlayer);

        // Nor does one that he strikes for his quest.
        var controller = (PlayerController)walk.Player.Controllers.BController;
        // The same is tried while he is under the quest's control, which is taken back afterwards
        // so that it does not steer the rest of the walk.
        controller.SetQuestControl(true);
        Assert.True(controller.IsAutoTypeQuest);
        gate.Enter(walk.Player);
        Assert.False(gate.m_enterPlayer);
        controller.SetQuestControl(false);
        walk.Halt();
    }

    /// <summary>The far gate opens when the story at the shrine has been told. The one at which he stands is closed to him.</summary>
    private static void WarpGates()
    {
        using var walk = Walk.InField(new() { Level = 14, Map = SecondField, Position = new(-65.2f, 0, -11), Story = 103010401 });
        var (camp, shrine) = (AreaManager.instance.GetArea(1)!.WarpPortal!, AreaManager.instance.GetArea(2)!.WarpPortal!);
        walk.Keep("Gate");
        StepInto(camp);
        var map = walk.Await<UI_FieldMap_Popup>();
        // The map opens at a closed gate too, but its button for the journey cannot be pressed.
        Assert.True(map.uiFrame.IsWanted && !map.m_ButtonPortalTravel.Interactable);
        walk.Keep("Closed");
        walk.Press(Key.Escape);

        QuestManager.instance.SetCompletedQuestGroup(1030104);
        // He is still in the gate, and it asks only when entered. He goes out before the opened
        // gate is tried.
        GoTo(new(-65.2f, 0, -11));
        walk.Await(() => !camp.m_playerInPortal, seconds: 5);
        Travel(camp, shrine, "ToShrine");

        // Who was put into a gate is not asked at once, and then finds his way back.
        walk.StepSeconds(1);
        // The journey has put him into the shrine's gate, yet no button may show until he has left
        // and come in again.
        Assert.False(walk.Sees("m_ButtonPortalTravel"));
        GoTo(shrine.Owner.Position + new Vector3(0, 0, -3));
        walk.Await(() => !shrine.m_playerInPortal, seconds: 5);
        Travel(shrine, camp, "ToCamp", isLed: true);
        // The server must have moved him as well, not only the client.
        Assert.InRange(walk.Server.Run(world => world.Players.Single().Actor!.Position.DistanceTo(camp.Owner.Position.ToPos3D())), 0, 1);

        // The miner stands behind the gate, and is seen beside its sign.
        var miner = NPCManager.instance.NPCObjectDic[Miner];
        // He is set down three units beside the gate and turned by 90 degrees, with the miner in
        // view. The click is aimed one unit above the miner's feet, and must lead to him and not
        // into the gate.
        walk.Player.Controllers.BController.API_Warp(SceneManager.GetPositionOnMap(shrine.Owner.Position - 3 * Vector3.UnitX, 5), new(0, 90, 0));
        walk.StepSeconds(1.5);
        walk.Click(miner.Owner.Position + Vector3.UnitY);
        walk.Await(() => Vector3.Distance(walk.Player.Owner.Position, miner.Owner.Position) < 2, "the miner", seconds: 5);

        // As after a click on the ground.
        void GoTo(Vector3 place) => ((PlayerController)walk.Player.Controllers.BController).GoTo(SceneManager.GetPositionOnMap(place, 5));

        // There are two ways in: a click on the gate's sign, or one on the field map when isLed is
        // set. Both end when the gate has noticed him.
        void StepInto(WarpPortalEventObject gate, bool isLed = false)
        {
            if (isLed)
                FieldMapWalks.ClickOnMap(walk, FieldMapWalks.OpenMap(walk), gate.Owner.Position);
            else
                walk.Click(gate.m_marker!.Owner.Position);
            walk.Await(() => gate.m_playerInPortal, seconds: 5);
        }

        void Travel(WarpPortalEventObject from, WarpPortalEventObject to, string picture, bool isLed = false)
        {
            StepInto(from, isLed);
            // A few steps let the window appear before the picture is taken.
            walk.Step(5);
            walk.Keep(picture);
            walk.Press("m_ButtonPortalTravel");
            walk.Await(() => Vector3.Distance(walk.Player.Owner.Position, to.Owner.Position) < 1, seconds: 5);
            walk.StepSeconds(1);
            walk.Keep(picture + "Arrived");
        }
    }

    private static void Waves()
    {
        using var walk = Walk.InField(new() { Level = 30, Map = SecondField, Position = new(56, 0, -26) });
        foreach (var wave in ZoneManager.instance.GetZone(11)!.Waves)
        {
            // The living monsters of zone 11 must be exactly those of the wave. Their IDs are
            // sorted before the comparison, so RespawnObjs has to be in ascending order.
            walk.Await(() => Living().Select(monster => monster.MapObjectInfoData!.ID).Order().SequenceEqual(wave.RespawnObjs), $"wave {wave.OrderNum}", seconds: 10);
            walk.Keep($"Wave{wave.OrderNum}");
            // The list is copied because monsters die, and new ones may come, while it is worked
            // through.
            foreach (var monster in Living().ToList())
            {
                // He walks to within 1.5 of the monster and picks it by hand, so the blows go to
                // this one and not to whichever is nearest.
                FieldManager.instance.StartTracePosition(monster.Owner.Position, 1.5f, TracingType.Position);
                walk.Await(() => !FieldManager.instance.IsTracing, seconds: 20);
                ((PlayerController)walk.Player.Controllers.BController).ManualTargeting(monster);
                walk.Hold(Key.Space, () => walk.Await(monster.IsDie, "the fight", seconds: 60));
            }
        }

        static IEnumerable<MonsterObject> Living() => MonsterManager.instance.MonstersByFieldObjectID.Values
            .Where(monster => monster.MapObjectInfoData!.ZoneID == 11 && monster.IsLive && !monster.IsDie());
    }

    private static void ManyChanges()
    {
        using var walk = Walk.InField(new() { Level = 10, Position = BeforeGate }, WalkSetup.Unseen);
        walk.Frame = 0.1;
        var left = new List<(string What, WeakReference Object)>();
        (int Components, long Bytes) early = default;
        // Ten trips there and back make the twenty changes. Before each change five components of
        // the map he is leaving are noted, 100 in all.
        for (var trip = 1; trip <= 10; trip++)
        {
            Remember(left);
            GoThrough(walk, Onward, Town);
            Remember(left);
            GoThrough(walk, Back, StartField);
            walk.StepSeconds(4);
            // The first measure waits for the third trip, when what is loaded once and kept is
            // already there. Growth after that would come from the changes themselves.
            if (trip == 3)
                early = Measure();
        }

        // This measure also forces a collection, so it has to come before the weak references are
        // asked whether their objects are alive.
        var late = Measure();
        Assert.InRange(late.Components, 0, early.Components + 20);
        Assert.InRange(late.Bytes, 0, early.Bytes + 4_000_000);
        // The last tenth, 10 of 100, belongs to the two maps he left last, and something may still
        // hold these. The others must be gone.
        Assert.Empty(left.SkipLast(left.Count / 10).Where(item => item.Object.IsAlive).Select(item => item.What));
    }

    /// <summary>
    /// Inlined, the array and its components could stay alive in the caller's frame and look like a
    /// leak.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void Remember(List<(string, WeakReference)> left)
    {
        Component[] ofThisMap =
        [
            CharacterManager.instance.Player!, AreaManager.instance.AreaList[0], MapObjectManager.instance.PortalEventObjects[Onward],
            CameraController.instance, Loaded.First<UI_PlayActionButtons>()!,
        ];
        // Only the type's name and a weak reference are kept, so the list itself holds no
        // component alive.
        left.AddRange(ofThisMap.Select(component => (component.GetType().Name, new WeakReference(component))));
    }

    private static (int Components, long Bytes) Measure()
    {
        var all = new List<Component>();
        Loaded.All(all);

        // Which effects rest in the pool depends on the fights that went on nearby, and so do the monsters that are alive there and the target's gauge.
        return (
            all.Count(static component => !IsBelow<EffectManager>(component) && !IsBelow<UI_GaugeMonster>(component) && !IsBelow<MonsterObject>(component) && !IsBelow<UI_TargetStatus>(component)),
            GC.GetTotalMemory(forceFullCollection: true));

        static bool IsBelow<T>(Component component) where T : Component => component.Owner.GetAbove<T>().Exists();
    }

    private static void LoseServer(string where)
    {
        using var walk = Walk.InField(new() { Level = 10, Position = BeforeGate }, name: $"LoseServer-{where}");
        StopServerOnTheWay(walk, where);
        var box = walk.Await<UI_BMessageBox>();
        walk.StepSeconds(1);
        walk.Keep("Told");

        // The server is started before OK is pressed, so that a way on exists. Playing on, the
        // login and the intro are all accepted, as each of them leaves the player something to do.
        walk.StartServer();
        walk.Press(box.m_uiButtonOk);
        walk.Await(() => CanPlay() || Loaded.First<UI_GameServerLogin>().Exists() || Loaded.First<Main_Intro>().Exists(), "a way on", seconds: 60);
    }

    private static void LoseServerForAMoment(string where)
    {
        using var walk = Walk.InField(new() { Level = 10, Position = BeforeGate }, WalkSetup.Unseen);
        StopServerOnTheWay(walk, where);
        // The client must have noticed the loss before the server returns, or the test might pass
        // without any reconnecting.
        walk.Await(() => DisconnectHandler.instance.IsTryingReconnect, "the loss");
        walk.StartServer();
        walk.Await(CanPlay, "the field", seconds: 60);
        walk.AwaitField();
        walk.StepSeconds(1);

        // He may come back in either map, depending on how far the change had gone. What matters
        // is that client and server name the same one.
        var here = SceneManager.instance.GetLoadSceneID();
        Assert.Equal(here, walk.Server.Run(world => world.Players.Single().Actor!.Host.Map.SceneID));
        // From the town he goes back to the first field, from there onward to the town.
        var (portal, next) = here == Town ? (Back, StartField) : (Onward, Town);
        // He may be standing in the gate, so he walks to its arrival point before he goes through.
        TraceTo(MapObjectManager.instance.GetPortalStartPosData(portal)!.Position);
        walk.Await(() => !FieldManager.instance.IsTracing, seconds: 10);
        GoThrough(walk, portal, next);
    }

    private static void StopServerOnTheWay(Walk walk, string where)
    {
        var portal = MapObjectManager.instance.PortalEventObjects[Onward];
        TraceTo(portal.Owner.Position);
        // "portal" stops the server once the gate has noticed him; any other word waits for the
        // loading screen.
        walk.Await(() => where == "portal" ? portal.m_enterPlayer : ClientLoading.IsLoading, seconds: 10);
        walk.StopServer();
    }

    /// <summary>
    /// Exists is asked first, as there may be no handler yet or any longer. A connection alone is
    /// not enough: the scene's data and the loading screen must be done too.
    /// </summary>
    private static bool CanPlay() => DisconnectHandler.instance.Exists() && DisconnectHandler.instance.CurrentConnectState == ServerConnectState.GameServer_Connected
        && SceneManager.instance.IsSceneDataLoaded && ClientLoading.isHostLoadComplete;

    /// <summary>As after a click on the field map.</summary>
    private static void TraceTo(Vector3 place) => Assert.True(FieldManager.instance.StartTracePosition(place, 0, TracingType.Position));

    private static void GoThrough(Walk walk, int portal, int map)
    {
        // The trace has to start from outside the gate. TraceTo fails at once if no way can be
        // begun.
        TraceTo(MapObjectManager.instance.PortalEventObjects[portal].Owner.Position);
        // Both conditions are needed, since the scene can have its new number before its data is
        // there.
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && SceneManager.instance.IsSceneDataLoaded, $"map {map}", seconds: 60);
        walk.AwaitField();
    }

    /// <summary>
    /// The portal is the one in the new map that leads back: who went through Onward arrives beside
    /// Back.
    /// </summary>
    private static void AssertArrivedAt(Walk walk, int portal) =>
        Assert.InRange(Vector3.Distance(walk.Player.Owner.Position, MapObjectManager.instance.GetPortalStartPosData(portal)!.Position), 0, 1);

    /// <summary>
    /// The assignment inside the message sets the server's own position and sends the same value,
    /// so client and server agree on where he stands.
    /// </summary>
    private static void Place(PlayerActor actor, Vector3 position) =>
        actor.Host.Broadcast(new SC_ActorWarp { actorId = actor.Id, warpedPos = actor.Position = new(position.X, position.Y, position.Z) });
}
