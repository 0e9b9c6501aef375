/*
 * Checks that rows of the monster tables agree with one another, straight from the content folder
 * and with no game being played. Two theories take a map name each and compare its rows, one for
 * the maps that have a zone table and one for five named fields; two facts go through the table of
 * monster kinds. Read puts a map's name and a postfix together into a table's name, and rows are
 * then matched by their IDs.
 */
using System.Numerics;
using Brask.DataTypes;
using Engine;
using MonsterProperty = Brask.DataTypes.MonsterDataRecordBlock.Handle.MonsterProperty;

namespace Tests;

public class SpawnTableTests : ContentTest
{
    private static readonly string Tables = Path.Combine(Assets.FindContentFolder(), "table");

    /// <summary>
    /// The postfix is cut off here and appended again by Read, so a map gets a test case by having
    /// a zone table.
    /// </summary>
    public static TheoryData<string> MapsWithZones =>
        [.. TableSources.NamesEndingWith(Tables, SystemDefine.MAP_ZONE_FILENAME_POSTFIX).Select(name => name[..^SystemDefine.MAP_ZONE_FILENAME_POSTFIX.Length])];

    [Theory]
    [MemberData(nameof(MapsWithZones))]
    public void Every_monster_is_of_a_known_kind_and_stands_alone_or_in_a_zone_that_spawns_it(string map)
    {
        var kinds = TableSources.Read<MonsterRawDataRecord>(Tables, "TBL_MOB").Select(kind => kind.Index).ToHashSet();
        // ToDictionary throws when two zones share an ID, so a duplicate fails the test too.
        var zones = Read<ZoneData>(map, SystemDefine.MAP_ZONE_FILENAME_POSTFIX).ToDictionary(zone => zone.ID);
        var waves = Read<ZoneWaveData>(map, SystemDefine.MAP_ZONEWAVE_FILENAME_POSTFIX);
        var monsters = Read<MapObjectData>(map, SystemDefine.MAP_OBJECT_FILENAME_POSTFIX).Where(row => row.MapObjectType == MapObjectData.DataType.Monster);

        Assert.All(monsters, monster =>
        {
            Assert.Contains(monster.ObjectID, kinds);
            if (monster.ZoneID == MapObjectData.NoZone)
                return;

            Assert.Contains(waves, wave => wave.ZoneID == monster.ZoneID && wave.RespawnObjs.Contains(monster.ID));
            // A zone that is missing from the table fails through the indexer's exception.
            var zone = zones[monster.ZoneID];
            Assert.InRange(Vector3.Distance(monster.Position, zone.Position), 0, zone.ZoneRadius);
            // With a zone radius of 10 and an idle range of 5, the chase radius has to be more
            // than 15; 15 itself fails.
            Assert.True(zone.ZoneRadius + monster.IdleMoveRange < zone.ChaseRadius);
        });
    }

    /// <summary>Who hunts on automatic play would stand there and wait.</summary>
    [Theory]
    [InlineData("Field_Tarsk_01")]
    [InlineData("Field_Tarsk_02")]
    [InlineData("Field_Hollin_01")]
    [InlineData("Field_Hollin_02")]
    [InlineData("Field_Border_01")]
    public void Automatic_play_finds_a_monster_wherever_a_field_is_entered(string map)
    {
        const float Reach = 30;
        var rows = Read<MapObjectData>(map, SystemDefine.MAP_OBJECT_FILENAME_POSTFIX).ToLookup(static row => row.MapObjectType);
        // Monsters that stand alone don't count. A map without start positions passes, as its
        // group is empty.
        Assert.All(rows[MapObjectData.DataType.StartPos], start => Assert.Contains(
            rows[MapObjectData.DataType.Monster], monster => monster.ZoneID != MapObjectData.NoZone && Vector3.Distance(monster.Position, start.Position) < Reach));
    }

    [Fact]
    public void Every_boss_has_a_title_for_its_entrance() => Assert.All(
        TableSources.Read<MonsterRawDataRecord>(Tables, "TBL_MOB").Where(kind => kind.Type is E_MOB_TYPE.BOSS or E_MOB_TYPE.FIELD_BOSS),
        kind => Assert.True(kind.MonsterNickName.Length > 0, kind.Name));

    /// <summary>Blows would throw a stone tower into the air.</summary>
    [Fact]
    public void What_stands_fast_is_not_knocked_off_its_place() => Assert.All(
        TableSources.Read<MonsterRawDataRecord>(Tables, "TBL_MOB").Where(static kind => ((MonsterProperty)kind.MonsterPropertyFlag).HasFlag(MonsterProperty.MOVEHOLD)),
        static kind => Assert.True(((MonsterProperty)kind.MonsterPropertyFlag).HasFlag(MonsterProperty.KNOCKBACKHOLD), kind.Name));

    private static List<T> Read<T>(string map, string postfix) => TableSources.Read<T>(Tables, map + postfix);
}
