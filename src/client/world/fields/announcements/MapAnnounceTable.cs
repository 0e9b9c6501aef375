/*
 * Finds the row that answers an event, fills its text and shows it where the scene wants it.
 * LoadPool has to run first, since the table is empty until then. When a field is loaded,
 * OnSceneLoaded pairs the rows for timed respawns with the zones whose waves bring those monsters,
 * and registers the times with the scheduler. The scheduler later hands back a row's ID, and
 * AnnounceRespawn shows that row. The zones must therefore be in ZoneManager before OnSceneLoaded
 * is called.
 */
using static MapAnnounceData;

/// <summary>Turns what happens on a map into the announcements of its table.</summary>
public sealed partial class MapAnnounceTable : Singleton<MapAnnounceTable>, ITable
{
    private Dictionary<int, MapAnnounceData> m_Dictionary = [];

    private static SceneManager Scenes => SceneManager.instance;

    public void LoadPool() => TableHelper.ReadBinary(out m_Dictionary);

    public MapAnnounceData? Get(int index) => m_Dictionary.GetValueOrDefault(index);

    /// <param name="mapIndex">0 for any map.</param>
    public MapAnnounceData? Get(int mapIndex, E_PARAMETER parameter, int value)
    {
        // The first match wins, and a row for the map is not preferred to one for every map. Two
        // rows that answer the same event would hide one another.
        foreach (var row in m_Dictionary.Values)
        {
            // A row with MapIndex 0 and the values 10, 30 and 60 answers 30 on every map, but not
            // 20.
            if ((mapIndex == 0 || row.MapIndex == 0 || row.MapIndex == mapIndex) && row.Parameter == parameter && row.Value.Contains(value))
                return row;
        }
        return null;
    }

    /// <summary>
    /// The server's name is looked up only while domains are matched with each other; otherwise the
    /// trigger stands alone.
    /// </summary>
    public void ShowMessage(int sceneID, E_PARAMETER parameter, int value, string trigger = "", string goal = "", int domainID = 0) =>
        ShowMessage(Get(sceneID, parameter, value), trigger, goal, DomainManager.instance.IsPlayDomainGroupMatching ? DomainManager.instance.GetServerName(domainID) : "");

    public void ShowMessage(MapAnnounceData? row, string trigger, string goal, string serverName)
    {
        var texts = TextDataTable.instance;
        // A missing row or text ends here in silence, so callers pass on the result of Get
        // unchecked.
        if (row is null || !texts.FindText(row.text_index))
            return;

        var message = texts.GetText(row.text_index);
        if (trigger != "")
            message = message.Replace("<trigger>", serverName == "" ? trigger : $"<color=#bababa>{serverName}</color> {trigger}", StringComparison.Ordinal);
        if (goal != "")
            message = message.Replace("<goal>", goal, StringComparison.Ordinal);

        // The colosseum and the genocide dungeon have displays of their own, and the latter gets
        // no duration. Elsewhere the message waits in the queue and brings its sound.
        if (Scenes.IsArenaColosseumScene())
            ColosseumManager.instance.ShowMessage(message, row.Duration);
        else if (Scenes.IsGenocideDungeonScene())
            IndunManager.instance.ShowGenocideGuidePopup(message);
        else
            UI_SystemMessage.Show(message, texts.GetSoundKey((TextEnum)row.text_index) ?? "", useQueue: true, row.Duration);
    }

    /// <summary>Schedules the notices of the field's monsters that come at fixed times of day.</summary>
    public void OnSceneLoaded(SceneData scene)
    {
        var scheduler = GameApp.instance.MapAnnounceScheduler;
        // Runs before the test for a field, so that entering a dungeon or town also stops the
        // notices of the field left behind.
        scheduler.Clear();
        if (!scene.IsField())
            return;

        // Rows for every map are left out here, as MapIndex must equal the scene. Two values are
        // needed, the monster and the seconds. DistinctBy keeps one row per monster, without which
        // ToDictionary would throw on a repeated key.
        var notices = m_Dictionary.Values
            .Where(row => row.MapIndex == scene.SceneID && row is { Parameter: E_PARAMETER.ON_TIME_MONSTER_RESPAWN, Value.Length: >= 2 })
            .DistinctBy(static row => row.Value[0])
            .ToDictionary(static row => row.Value[0]);
        foreach (var zone in ZoneManager.instance.ZoneList)
        {
            // The rule is tested first because Take removes the notice it finds; a zone without
            // fixed times must not use up another zone's notice.
            if (ZoneRandomRespawnRuleDataTable.instance.GetItemFromPool(zone.CurZoneData.RuleIndex) is not { IsTimed: true } rule || Take(notices, zone) is not { } row)
                continue;

            // Each time is moved forward by the seconds of notice: a respawn at 12:00:00 with 300
            // seconds is registered for 11:55:00.
            foreach (var time in rule.TimesOfDay.Select(time => time.Add(TimeSpan.FromSeconds(-row.Value[1]))))
                scheduler.Regist(time.Hour, time.Minute, time.Second, row.ID);
        }
        // Has to follow the last Regist, as it sorts the entries and picks the next one.
        scheduler.Build();
        scheduler.SetCallback(AnnounceRespawn);
    }

    /// <summary>The notice of the first monster that leads one of the zone's waves.</summary>
    private static MapAnnounceData? Take(Dictionary<int, MapAnnounceData> notices, Zone zone)
    {
        foreach (var wave in zone.Waves)
        {
            // Only the first object of a wave counts, and it must be a monster. Remove claims the
            // notice, so a second zone with the same monster registers nothing.
            if (MapObjectManager.instance.MapObjectDataFile.Get(wave.RespawnObj1) is { MapObjectType: MapObjectData.DataType.Monster } leader
                && notices.Remove(leader.ObjectID, out var row))
            {
                return row;
            }
        }
        return null;
    }

    private void AnnounceRespawn(int id)
    {
        // The monster's name fills the trigger marker, not the goal. If the row or the monster's
        // data cannot be found, nothing is shown.
        if (Get(id) is { } row && MonsterDataTable.instance.GetItemFromPool(row.Value[0]) is { IsNotNull: true } monster)
            ShowMessage(row, monster.Name, "", "");
    }
}
