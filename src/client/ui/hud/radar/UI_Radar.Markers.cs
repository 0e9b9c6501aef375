/*
 * Gathers what the radar shows and turns world positions into places on it. UpdateMarker empties
 * the list of each type, refills them from monsters, players, quests, the field boss and the
 * patrol path, and then gives each list to ApplyMarker for its images. The sources all end in
 * AddMarker, which culls and scales. It needs m_Player and m_HalfWidth, which WhenStarted sets.
 * The warning ring later reads the field boss's distance from the same lists.
 */
using System.Numerics;
using Engine;

namespace Brask.UI;

// What gets a marker, and where.
public sealed partial class UI_Radar
{
    /// <summary>
    /// One list for each MarkerType, with the type as index. The lists are reused, so what
    /// GetMarkers returns changes with the next UpdateMarker.
    /// </summary>
    private readonly List<Marker>[] m_Markers = ForEachType<List<Marker>>();

    /// <summary>
    /// Read with the marker type as index, so it needs an entry for each of the 17 types.
    /// </summary>
    [KeyedBy(typeof(MarkerType))] public MarkerConfig[] m_MarkerConfig = new MarkerConfig[(int)MarkerType.Max];

    /// <summary>
    /// The order carries meaning. Loops run from Monster up to Max, the pool compares ranges such
    /// as everything below QuestMain, and the five patrol routes must stay adjacent and last. A new
    /// member has to fit into its group, and Max must remain the count.
    /// </summary>
    public enum MarkerType
    {
        Monster = 0,
        NetworkPlayer_Friend = 1,
        NetworkPlayer_Enemy = 2,
        NetworkPlayer_Party = 3,
        QuestMain = 4,
        QuestSub = 5,
        QuestRepetition = 6,
        QuestDaily = 7,
        QuestInGameEvent = 8,
        QuestAwaken = 9,
        FieldBoss = 10,
        UniqueMonster = 11,
        PatrolRoute1 = 12,
        PatrolRoute2 = 13,
        PatrolRoute3 = 14,
        PatrolRoute4 = 15,
        PatrolRoute5 = 16,
        Max = 17,
    }

    /// <param name="Position">From the radar's centre.</param>
    /// <param name="Distance">In metres, also for a marker that sticks to the rim.</param>
    /// <param name="IconName">Empty for the sprite of its type.</param>
    public readonly record struct Marker(MarkerType Type, Vector2 Position, float Distance, string IconName);

    [Record]
    public struct MarkerConfig
    {
        public Sprite? Sprite;

        /// <summary>In metres; 0 for no limit.</summary>
        public float MaxCullDistance;
    }

    public IReadOnlyList<Marker> GetMarkers(MarkerType type) => m_Markers[(int)type];

    public void UpdateMarker()
    {
        // WhenStarted may turn the map before it has set m_Player, and the call that comes from
        // there ends here.
        if (!m_Player.Exists())
            return;

        foreach (var markers in m_Markers)
            markers.Clear();
        AddMonsters();
        AddPlayers(m_Player);
        AddQuestTargets(m_Player);
        // At most one entry gets into this list, which is why the warning ring looks only at the
        // first.
        if (FieldManager.instance.FieldBoss is var boss && !LivingObject.IsNullOrDie(boss))
            AddMarker(boss.Owner, MarkerType.FieldBoss, cullByMaxDistance: false);
        AddPatrolPoints();

        // Empty lists are applied too; that is how the images of vanished markers get back to the
        // pool.
        for (var type = MarkerType.Monster; type < MarkerType.Max; type++)
            ApplyMarker(m_Markers[(int)type], type);
    }

    /// <summary>
    /// Calls new for each index, so that no two types share a list or queue.
    /// </summary>
    private static T[] ForEachType<T>() where T : new() => [.. Enumerable.Range(0, (int)MarkerType.Max).Select(static _ => new T())];

    /// <summary>
    /// Null means that a quest of this type gets no marker.
    /// </summary>
    private static MarkerType? MarkerTypeOf(QUEST_TYPE type) => type switch
    {
        QUEST_TYPE.MAIN => MarkerType.QuestMain,
        QUEST_TYPE.SUB => MarkerType.QuestSub,
        QUEST_TYPE.REPEATABLE => MarkerType.QuestRepetition,
        QUEST_TYPE.DAILY => MarkerType.QuestDaily,
        QUEST_TYPE.SUB_EVENT or QUEST_TYPE.REPEATABLE_EVENT or QUEST_TYPE.DAILY_EVENT => MarkerType.QuestInGameEvent,
        QUEST_TYPE.AWAKEN => MarkerType.QuestAwaken,
        _ => null,
    };

    private void AddMonsters()
    {
        var monsters = MonsterManager.instance;
        foreach (var monster in monsters.MonstersByFieldObjectID.Values)
        {
            if (!MapMarkers.IsPresent(monster) || monster.MobType == E_MOB_TYPE.MAP_NPC || monster is RoamingNPCObject)
                continue;

            var record = monster.MonsterData.Record;
            // Unique monsters carry their own icon and stay on the rim when far away, while
            // ordinary ones vanish beyond the radar's range.
            if (monsters.IsUniqueObject(record))
                AddMarker(monster.Owner, MarkerType.UniqueMonster, cullByMaxDistance: false, record.IconName);
            else
                AddMarker(monster.Owner, MarkerType.Monster, cullByMaxDistance: true);
        }
    }

    private void AddPlayers(CharacterObject player)
    {
        foreach (var character in m_NetPlayers)
            AddPlayer(player, character);
        foreach (var bot in BotManager.instance.BotList)
            AddPlayer(player, bot);
    }

    private void AddPlayer(CharacterObject player, LivingObject other)
    {
        // The list follows created and removed events, so an entry may already be gone when the
        // markers are made.
        if (!other.Exists())
            return;

        // Membership of the squad is asked first, so a squad member who is also a friend shows as
        // party.
        var type = PartyManager.instance.IsPlayerSquadMember(other) ? MarkerType.NetworkPlayer_Party
            : player.Controllers.BattleStateController.IsFriendRelationWith(other) ? MarkerType.NetworkPlayer_Friend
            : MarkerType.NetworkPlayer_Enemy;
        AddMarker(other.Owner, type, cullByMaxDistance: true);
    }

    private void AddQuestTargets(CharacterObject player)
    {
        var quests = QuestManager.instance;
        foreach (var quest in quests.ActiveQuestProcessDic.Values)
        {
            // A quest is marked only if its group is active, the group belongs to the current map
            // and its type has a marker.
            if (quests.ActiveQuestGroupDic.TryGetValue(quest.ProcessData.RefQuestGroupIndex, out var group)
                && group.QuestGroupData.RefMapIndex == SceneManager.instance.CurrentScene?.SceneID
                && MarkerTypeOf(group.QuestGroupData.QuestType) is { } type)
            {
                AddMarker(MapMarkers.FindQuestTarget(quest, player), type, cullByMaxDistance: false);
            }
        }
    }

    private void AddPatrolPoints()
    {
        if (!FieldManager.instance.IsPatrol())
            return;

        var path = UserDataStorage.PatrolPathInformation;
        for (var type = MarkerType.PatrolRoute1; type <= MarkerType.PatrolRoute5; type++)
        {
            // The subtraction turns the type into an index from 0 to 4: PatrolRoute3 is 14, less
            // 12 gives 2. A point that is not set comes back as null and is left out.
            if (path.GetPatrolPathByIndex(type - MarkerType.PatrolRoute1) is { } point)
                AddMarker(point, type, cullByMaxDistance: false);
        }
    }

    private void AddMarker(SceneObject? item, MarkerType type, bool cullByMaxDistance, string iconName = "")
    {
        if (item.Exists())
            AddMarker(item.Position, type, cullByMaxDistance, iconName);
    }

    /// <param name="cullByMaxDistance">Without it, what lies beyond the radar sticks to its rim.</param>
    private void AddMarker(Vector3 position, MarkerType type, bool cullByMaxDistance, string iconName = "")
    {
        var offset = position - MapMarkers.SubjectOf(m_Player!).Position;
        // Height counts in the distance, although only X and Z decide the place on the radar.
        var distance = offset.Length();
        var limit = m_MarkerConfig[(int)type].MaxCullDistance;
        // The type's own limit also holds for markers that would stick to the rim; a limit of 0
        // switches it off. The radar's range removes only markers that ask for it.
        if (limit > 0 && distance > limit || cullByMaxDistance && distance > m_MaxDistance)
            return;

        // Within range the scale is constant, beyond it the scale shrinks so that the marker stays
        // on the rim. With a half width of 100 and a range of 80, something 40 metres off on level
        // ground lands at 40 * 100 / 80 = 50, and something 160 metres off at 160 * 100 / 160 =
        // 100. Max also avoids a division by zero for an item at the centre.
        var scale = m_HalfWidth / MathF.Max(distance, m_MaxDistance);
        m_Markers[(int)type].Add(new(type, new Vector2(offset.X, offset.Z) * scale, distance, iconName));
    }
}
