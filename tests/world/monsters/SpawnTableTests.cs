using System.Numerics;
using Brask.DataTypes;
using Engine;

namespace Tests;

public class SpawnTableTests : ContentTest
{
    private static readonly string Tables = Path.Combine(Assets.FindContentFolder(), "table");

    public static TheoryData<string> MapsWithZones =>
        [.. TableSources.NamesEndingWith(Tables, SystemDefine.MAP_ZONE_FILENAME_POSTFIX).Select(name => name[..^SystemDefine.MAP_ZONE_FILENAME_POSTFIX.Length])];

    [Theory]
    [MemberData(nameof(MapsWithZones))]
    public void Every_place_is_on_the_navigation_mesh_and_can_be_walked_to(string map)
    {
        GameLayers.Name();
        ComponentClass.Register(typeof(GameLayers).Assembly);
        Assets.Open(Assets.FindContentFolder());
        using var host = EngineHost.Start(new NoDisplay());
        for (var load = Scenes.Load(map); !load.IsDone; Thread.Sleep(1))
            host.Step(Frame);

        var objects = Read<MapObjectData>(map, SystemDefine.MAP_OBJECT_FILENAME_POSTFIX);
        var start = objects.First(row => row.MapObjectType == MapObjectData.DataType.StartPos).Position;
        var zones = Read<ZoneData>(map, SystemDefine.MAP_ZONE_FILENAME_POSTFIX);
        var path = new NavigationPath();
        Assert.All(objects.Select(row => row.Position).Concat(zones.Select(zone => zone.Position)), place =>
        {
            Assert.True(Navigation.FindNearest(place, 0.5f, -1, out var onMesh) && Vector3.Distance(place with { Y = onMesh.Y }, onMesh) < 0.05f);
            Navigation.FindPath(start, place, -1, path);
            Assert.Equal(PathStatus.Complete, path.Status);
        });
    }

    [Theory]
    [MemberData(nameof(MapsWithZones))]
    public void Every_monster_is_of_a_known_kind_and_stands_in_a_zone_that_spawns_it(string map)
    {
        var kinds = TableSources.Read<MonsterRawDataRecord>(Tables, "TBL_MOB").Select(kind => kind.Index).ToHashSet();
        var zones = Read<ZoneData>(map, SystemDefine.MAP_ZONE_FILENAME_POSTFIX).ToDictionary(zone => zone.ID);
        var waves = Read<ZoneWaveData>(map, SystemDefine.MAP_ZONEWAVE_FILENAME_POSTFIX);
        var monsters = Read<MapObjectData>(map, SystemDefine.MAP_OBJECT_FILENAME_POSTFIX).Where(row => row.MapObjectType == MapObjectData.DataType.Monster);

        Assert.All(monsters, monster =>
        {
            Assert.Contains(monster.ObjectID, kinds);
            Assert.Contains(waves, wave => wave.ZoneID == monster.ZoneID && wave.RespawnObjs.Contains(monster.ID));
            var zone = zones[monster.ZoneID];
            Assert.InRange(Vector3.Distance(monster.Position, zone.Position), 0, zone.ZoneRadius);
            Assert.True(zone.ZoneRadius + monster.IdleMoveRange < zone.ChaseRadius);
        });
    }

    private static List<T> Read<T>(string map, string postfix) => TableSources.Read<T>(Tables, map + postfix);
}
