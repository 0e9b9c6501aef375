/// <summary>A message for the middle of the screen, and the event of a map that it answers.</summary>
[Table(SystemDefine.TableFileNames.MapAnnounce)]
public sealed class MapAnnounceData
{
    [CSVFieldInfo("ID", IsPrimaryKey = true)] public int ID { get; set; }

    /// <summary>0 for every map.</summary>
    [CSVFieldInfo("MapIndex")] public int MapIndex { get; set; }
    [CSVFieldInfo("Parameter")] public E_PARAMETER Parameter { get; set; }

    /// <summary>The ids or counts that it answers. Of a timed respawn: the monster, and the seconds of notice.</summary>
    [CSVFieldInfo("Value")] public int[] Value { get; set; } = [];
    [CSVFieldInfo("Duration")] public float Duration { get; set; }

    /// <summary>The text may hold the markers &lt;trigger&gt; and &lt;goal&gt;.</summary>
    [CSVFieldInfo("text_index", FKPath = typeof(TextRawData))] public int text_index { get; set; }

    public enum E_PARAMETER
    {
        FIELD_GAME_START = 1,
        FIELD_GAME_END = 2,
        FIELD_MONSTER_REGEN = 3,
        PARTY_KILL_MONSTER = 4,
        PARTY_KILL_SOMEONE = 5,
        PARTY_KILLED_BY_SOMEONE = 6,
        FIELD_CONTINUOUS_KILL = 7,
        FIELD_REMAINING_TIME = 8,
        FIELD_COLOSSEUM_SCORE = 9,
        PARTY_COLOSSEUM_WIN_OR_DEFEAT = 10,
        FIELD_ELAPSED_TIME = 11,
        PARTY_COLOSSEUM_SCORE = 12,
        MYSELF_CONTINUOUS_KILLED_BY_SOMEONE = 13,
        TARSK_KILL_MONSTER = 14,
        HOLLIN_KILL_MONSTER = 15,
        MYSELF_CONTINUOUS_KILL_SOMEONE = 16,
        MYSELF_ASSIST_COUNT = 17,
        MYSELF_SUPPORT_COUNT = 18,
        FIELD_COLOSSEUM_OVERTIME = 19,
        FIELD_COLOSSEUM_OVERTIME_WIN = 20,
        ENEMYPARTY_KILL_MONSTER = 21,
        SIEGE_GAME_START = 22,
        FIELD_CONTROLLABLE_OBJECT_REGEN = 23,
        SIEGE_OBJECT_DIE = 24,
        GENOCIDEDUNGEON_ATTACK_ACHIEVE = 25,
        ON_TIME_MONSTER_RESPAWN = 26,
        GUILDWAR_ALLY_KILL_MONSTER = 27,
        GUILDWAR_ENEMY_KILL_MONSTER = 28,
    }
}
