namespace Server;

/// <summary>A character's past in the dungeons.</summary>
internal sealed class DungeonLog
{
    /// <summary>By map.</summary>
    public Dictionary<int, DungeonRecord> Records { get; } = [];

    /// <summary>By the key of dungeon type and difficulty.</summary>
    public Dictionary<int, StarCount> Stars { get; } = [];

    /// <summary>By event group.</summary>
    public Dictionary<int, StarCount> EventStars { get; } = [];

    public DungeonRecord RecordOf(int map) => Records.GetValueOrDefault(map) ?? (Records[map] = new());

    public StarCount StarsOf(StarGroup group)
    {
        var (counts, key) = group.IsEvent ? (EventStars, group.EventGroup) : (Stars, IndunAccrueRewardDataTable.GetFirstDictionaryKey((int)group.Type, group.Difficulty));
        return counts.GetValueOrDefault(key) ?? (counts[key] = new());
    }
}

internal sealed class DungeonRecord
{
    public bool IsCleared { get; set; }

    public int BestStars { get; set; }

    /// <summary>Entries into a dungeon that limits them; they count until <see cref="ResetsAt"/>.</summary>
    public int Entries { get; set; }

    public DateTime ResetsAt { get; set; }

    public int EntriesAt(DateTime now) => now < ResetsAt ? Entries : 0;
}

internal sealed class StarCount
{
    public int Gathered { get; set; }

    public int Rewarded { get; set; }
}

/// <summary>The dungeons whose stars add up: those of a type and difficulty, or of an event group.</summary>
internal readonly record struct StarGroup(E_DUNGEON_TYPE Type, int Difficulty, int EventGroup = 0)
{
    public bool IsEvent => EventGroup != 0;

    public static StarGroup OfEvent(int group) => new(E_DUNGEON_TYPE.ELITE, (int)E_DIFFICULTY.EASY, group);

    public static StarGroup Of(IndunAccrueRewardData row) => row.IsEvent ? OfEvent(row.EventGroupIndex) : new((E_DUNGEON_TYPE)row.DungeonType, row.Difficulty);
}
