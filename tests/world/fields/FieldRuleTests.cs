/*
 * Checks rules of the field one by one: which of several areas counts, when map events fire, when
 * announcements are due, which gaps around an actor are free, and what clearing an area or a stage
 * sets off. The scheduler and the gaps are tested on bare objects; the rest needs a walk in a
 * field. There the tests drive the managers directly and read the result from the player's AreaID
 * or from whether one portal is active.
 */
using Engine;
using static MapEventData;

namespace Tests.World;

public sealed class FieldRuleTests
{
    private const int Portal = 50;

    [Fact]
    public void The_safest_area_counts_and_events_run_as_often_as_they_may() => Walk.Run(AreasAndEvents);

    /// <summary>
    /// Number 1 is due at 12:00:00. Seven seconds late it is still made, eleven seconds late it is
    /// dropped. Built at 23:30, after both times of the day, the plan has to reach noon of the next
    /// day.
    /// </summary>
    [Theory]
    [InlineData("11:00:00", "12:00:07", true)]
    [InlineData("11:00:00", "12:00:11", false)]
    [InlineData("11:00:00", "11:59:59", false)]
    [InlineData("23:30:00", "1.12:00:00", true)]
    public void An_announcement_is_made_once_and_only_while_it_is_news(string built, string seen, bool expected)
    {
        var (scheduler, day, announced) = (new MapAnnounceScheduler(), new DateTime(2030, 1, 31), new List<int>());
        // The later time is registered first, so the order of registration must not decide what
        // comes next.
        scheduler.Regist(20, 0, 0, 2);
        scheduler.Regist(12, 0, 0, 1);
        scheduler.Build(day + TimeSpan.Parse(built));
        scheduler.SetCallback(announced.Add);
        scheduler.OnUpdate(day + TimeSpan.Parse(seen));
        // The same moment a second time must not announce it again.
        scheduler.OnUpdate(day + TimeSpan.Parse(seen));
        Assert.Equal(expected ? [1] : [], announced);
    }

    /// <summary>
    /// With a width of 60, directions 10, 40 and 200 leave gaps of 30, 160 and 170 degrees. The
    /// first is too narrow; the last runs from 200 round past 0 to 10 and is listed first. Two
    /// actors in one direction leave the whole circle, from 90 to 90, and without actors it is 0 to
    /// 0.
    /// </summary>
    [Theory]
    [InlineData(new float[0], new float[] { 0, 0 })]
    [InlineData(new float[] { 90, 90 }, new float[] { 90, 90 })]
    [InlineData(new float[] { 10, 40, 200 }, new float[] { 200, 10, 40, 200 })]
    public void Only_wide_gaps_between_actors_are_free(float[] directions, float[] expected) => Assert.Equal(expected, DeployHelper
        .CalculateFreeRange([.. directions.Select(direction => new DeployHelper.ObstacleInfo(null!, direction))], 60)
        .SelectMany(range => (float[])[range.From, range.To]));

    private static void AreasAndEvents()
    {
        using var walk = Walk.InField(setup: WalkSetup.Unseen);
        CheckPriorities(walk.Player);
        // Events come last, because they turn the scene into a dungeon and leave it so.
        CheckEvents(walk);
    }

    [Fact]
    public void A_cleared_area_and_a_cleared_stage_raise_their_events() => Walk.Run(ClearMonsters);

    private static void ClearMonsters()
    {
        using var walk = Walk.InField(setup: WalkSetup.Unseen);
        var (zones, area) = (ZoneManager.instance.ZoneList.FindAll(static zone => zone.MonsterIndexsInAllWave.Count > 0), new SceneObject("Area").Add<Area>());
        var portal = MapObjectManager.instance.PortalEventObjects[Portal];
        var near = zones.Find(static zone => zone.GetActiveMonsterCount() > 0)!;
        // One zone is attached for now, so its monsters alone decide whether the area is cleared.
        area.AttachZone(near);
        Await(area.GetEventHandler(), () => near.DieAllMonster(new()));

        // A dungeon sends several waves, and the server tells which was the last.
        SceneManager.instance.CurrentScene!.Type = SceneData.SceneType.Dungeon;
        zones.ForEach(area.AttachZone);
        // All zones but the first are cleared ahead of time, so clearing the first one is what
        // completes the area inside Await.
        zones[1..].ForEach(ClearLastWave);
        Await(area.GetEventHandler(), () => ClearLastWave(zones[0]));
        Await(MapObjectManager.instance.GetEventHandler(), () =>
        {
            MonsterManager.instance.DieAllMonster();
            ClearLastWave(zones[0]);
        });

        // Turns the portal on, ties its switching off to the clearing, and looks two frames later
        // that nothing has fired too soon. The agent is cleared at the end, or its repeating event
        // would act in the next round as well.
        void Await(MapEventHandler agent, Action clear)
        {
            portal.ActiveEventObject();
            agent.Add(ConditionType.ClearMonster, new() { TargetType = ObjectType.EventObject, TargetID = Portal, EventAction = ActionType.Deactive, Repeat = true });
            walk.Step(2);
            Assert.True(portal.Owner.Active);
            clear();
            walk.Step(2);
            Assert.False(portal.Owner.Active);
            agent.Clear();
        }

        static void ClearLastWave(Zone zone) => zone.SetClearedWaveWithOrderNum(zone.Waves[^1].OrderNum);
    }

    /// <summary>
    /// A sanctuary wins over a plain area and a conquest over one of caution. Among equals, plain
    /// area 9 stays ahead of 2, whereas of two areas of caution 2 replaces 9.
    /// </summary>
    private static void CheckPriorities(CharacterObject player)
    {
        (int Expected, AreaData[] Entered)[] cases =
        [
            (7, [new() { ID = 5 }, new() { ID = 7, State = AreaStateTypes.Sanctuary }]),
            (9, [new() { ID = 9 }, new() { ID = 2 }]),
            (2, [new() { ID = 9, State = AreaStateTypes.Caution }, new() { ID = 2, State = AreaStateTypes.Caution }]),
            (8, [new() { ID = 2, State = AreaStateTypes.Caution }, new() { ID = 8, Type = AreaTypes.A_Conquest }]),
        ];
        var entrance = AreaManager.instance.AreaEntrance;
        foreach (var (expected, entered) in cases)
        {
            // The player is the same in all cases, so the areas of the case before have to be
            // forgotten first.
            entrance.ClearCharacterAreaData(player);
            foreach (var row in entered)
                entrance.OnEnterArea(Make(row), player);
            Assert.Equal(expected, player.AreaID);
        }

        // Who names his camp again after a revival is out of it once he has left.
        var other = CharacterManager.instance.CreateCharacter(
            CharacterManager.Create_PlayerCharacterObjectData(12, OfflineAccount.Character(99, E_CHARACTER_INDEX.MAGE, "Igni", 7)), CharacterTypes.NetPlayer, false, false)!;
        var camp = Make(new() { ID = 3, State = AreaStateTypes.Sanctuary });
        entrance.OnEnterArea(camp, other);
        // Entering twice must count once. If one exit left an entry of the sanctuary behind, it
        // would outrank the plain area 4 below.
        entrance.OnEnterArea(camp, other);
        entrance.OnExitArea(camp, other);
        entrance.OnEnterArea(Make(new() { ID = 4 }), other);
        Assert.Equal(4, other.AreaID);

        static Area Make(AreaData row)
        {
            var area = new SceneObject("Area").Add<Area>();
            area.Init(row);
            return area;
        }
    }

    private static void CheckEvents(Walk walk)
    {
        var (events, quests, portal) = (MapEventManager.instance, QuestManager.instance.GetEventHandler(), MapObjectManager.instance.PortalEventObjects[Portal]);
        Add(id: 101, quest: 1, ActionType.Deactive, repeat: false);
        Add(id: 102, quest: 2, ActionType.Active, repeat: true);
        Add(id: 103, quest: 3, ActionType.Deactive, repeat: false);
        // The calls run from left to right: quest 1 turns the portal off, quest 2 turns it on,
        // quest 1 does nothing as event 101 does not repeat, and quest 2 leaves it on.
        Assert.Equal([false, true, true, true], [IsOnAfter(1), IsOnAfter(2), IsOnAfter(1), IsOnAfter(2)]);

        // In a dungeon it waits for the server's word.
        SceneManager.instance.CurrentScene!.Type = SceneData.SceneType.Dungeon;
        // Event 103 would turn the portal off, but completing its quest has no effect here until
        // the packet names the event.
        Assert.True(IsOnAfter(3));
        PacketFlow.Recv_SC_MapEventInovked(new() { mapEventId = 103 });
        // No event waits for quest 0, so that call just lets two frames pass and reads the portal.
        // Event 102 then turns it on again.
        Assert.Equal([false, true], [IsOnAfter(0), IsOnAfter(2)]);
        // Both events listed would turn the portal off. Reported as already invoked, they must not
        // be carried out again.
        events.Recv_AllInvokedMapEvents([101, 103], isContinue: false);
        Assert.True(IsOnAfter(0));

        events.ClearMapEvents();
        Assert.Empty(quests.GetMapEventDataList(ConditionType.QuestComplete));

        void Add(int id, int quest, ActionType action, bool repeat)
        {
            events.MapEventDataFile.Add(id, new()
            {
                ID = id,
                AgentType = ObjectType.Quest,
                Condition = ConditionType.QuestComplete,
                ConditionField = quest,
                TargetType = ObjectType.EventObject,
                TargetID = Portal,
                EventAction = action,
                Repeat = repeat,
            });
            events.AddMapEvent(events.MapEventDataFile.Get(id)!);
        }

        bool IsOnAfter(int quest)
        {
            quests.CompleteQuest(quest);
            walk.Step(2);
            return portal.Owner.Active;
        }
    }
}
