/*
 * Sorts the rows that mark places into one set per type, and finds the one that suits a point, a
 * portal or a character to be revived. AddMapObject hands rows to AddToPositionSets after any move
 * onto the ground, so the nearest searches measure to the corrected positions. Clear drops the
 * sets through ClearPositionSets. Reviving takes its id from the infiltration rule if one applies,
 * else from the areas, and looks up the row in MapObjectDataFile instead of the sets.
 */
using System.Numerics;
using Engine;
using static MapObjectData;

// The rows that are only named positions. Each set is in table order.
public sealed partial class MapObjectManager
{
    /// <summary>
    /// Clearing drops the inner dictionaries without emptying them, so a caller that keeps one past
    /// a map change still holds the old rows and must ask again.
    /// </summary>
    private readonly Dictionary<DataType, Dictionary<int, MapObjectData>> m_positionSets = [];

    /// <summary>Arrival points by the map object id of their portal.</summary>
    private readonly Dictionary<int, MapObjectData> m_portalPosDic = [];

    /// <summary>The start position with the smallest id.</summary>
    public MapObjectData? DefaultStartPos { get; private set; }

    /// <summary>The last one placed; it outlasts its map.</summary>
    public MapObjectData? InfiltrationPos { get; private set; }

    public IReadOnlyDictionary<int, MapObjectData> EnemyBotPosDataDic => Positions(DataType.EnemyBotPos);
    public IReadOnlyDictionary<int, MapObjectData> EscortBotStartPosDataDic => Positions(DataType.EscortBotStartPos);
    public IReadOnlyDictionary<int, MapObjectData> EscortBotEndPosDataDic => Positions(DataType.EscortBotEndPos);

    public MapObjectData? GetStartPosData(int mapObjectID) => Positions(DataType.StartPos).GetValueOrDefault(mapObjectID);

    public MapObjectData? GetPortalStartPosData(int portalMapObjectID) => m_portalPosDic.GetValueOrDefault(portalMapObjectID);

    public MapObjectData? GetNearestStartPosData(Vector3 pos) => GetNearestPosData(pos, DataType.StartPos);

    public MapObjectData? GetNearestInfiltrationPosData(Vector3 pos) => GetNearestPosData(pos, DataType.InfiltrationPos);

    public MapObjectData? GetNearestFieldBossWarpPosData(Vector3 pos) => GetNearestPosData(pos, DataType.FieldBossWarpPos);

    /// <summary>
    /// Covers PartySpawnPos_A and PartySpawnPos_E rows too, since AddToPositionSets files those
    /// under PartySpawnPos as well.
    /// </summary>
    public MapObjectData? GetNearestPartySpawnPosData(Vector3 pos) => GetNearestPosData(pos, DataType.PartySpawnPos);

    public MapObjectData? GetNearestPartySpawnPosAData(Vector3 pos) => GetNearestPosData(pos, DataType.PartySpawnPos_A);

    public MapObjectData? GetNearestPartySpawnPosEData(Vector3 pos) => GetNearestPosData(pos, DataType.PartySpawnPos_E);

    /// <summary>Of equally near ones, the last in the table.</summary>
    public MapObjectData? GetNearestPosData(Vector3 pos, DataType type)
    {
        // The bot sets are filled too, yet asking for EnemyBotPos here gives null.
        if (!IsSpawnPosition(type))
            return null;

        MapObjectData? nearest = null;
        foreach (var row in Positions(type).Values)
        {
            if (nearest is null || Vector3.DistanceSquared(row.Position, pos) <= Vector3.DistanceSquared(nearest.Position, pos))
                nearest = row;
        }
        return nearest;
    }

    /// <summary>
    /// Only a null id leads on to the areas; a rule's id that has no row is not tried again there.
    /// </summary>
    public MapObjectData? GetNearestReviveData(CharacterObject character) =>
        MapObjectDataFile.Get(InfiltrationReviveId(character.Realm) ?? AreaReviveId(character));

    private static bool IsSpawnPosition(DataType type) => type is DataType.StartPos or DataType.PartySpawnPos or DataType.PartySpawnPos_A or
        DataType.PartySpawnPos_E or DataType.InfiltrationPos or DataType.FieldBossWarpPos;

    private Dictionary<int, MapObjectData> Positions(DataType type) => m_positionSets.AddIfNotContained(type);

    private void AddToPositionSets(MapObjectData row)
    {
        var type = row.MapObjectType;
        if (IsSpawnPosition(type) || type is DataType.EnemyBotPos or DataType.EscortBotStartPos or DataType.EscortBotEndPos)
            Positions(type)[row.ID] = row;

        if (type is DataType.PartySpawnPos_A or DataType.PartySpawnPos_E)
            Positions(DataType.PartySpawnPos)[row.ID] = row;
        else if (type == DataType.InfiltrationPos)
            InfiltrationPos = row;
        else if (type == DataType.StartPos)
            AddStartPosition(row);
    }

    private void AddStartPosition(MapObjectData row)
    {
        // Works in whatever order the rows come: ids 7, 3, 5 give 7, then 3, and 3 stays.
        if (DefaultStartPos is null || row.ID < DefaultStartPos.ID)
            DefaultStartPos = row;
        // ObjectID is the portal's map object id here, and 0 or less means none. The first row for
        // a portal wins, whereas in the sets a later row with the same id replaces the earlier.
        if (row.ObjectID > 0)
            m_portalPosDic.TryAdd(row.ObjectID, row);
    }

    private void ClearPositionSets()
    {
        m_positionSets.Clear();
        m_portalPosDic.Clear();
        // Left in place, a smaller id from the old map would beat the start positions of the next.
        DefaultStartPos = null;
    }

    private static int? InfiltrationReviveId(E_REALM realm)
    {
        if (realm is not (E_REALM.TARSK or E_REALM.HOLLIN) || QuestManager.instance.CurInfiltrationQuest is not { } quest ||
            InfiltrationDataTable.instance.Get(SceneManager.instance.GetLoadSceneID()) is not { } rule)
        {
            return null;
        }

        var (groups, places) = realm == E_REALM.TARSK
            ? (rule.TarskQuestGroupIndexeList, rule.TarskResurrectionFieldObjectIndexeList)
            : (rule.HollinQuestGroupIndexeList, rule.HollinResurrectionFieldObjectIndexeList);
        // The two lists run side by side: with groups 10, 20 and places 5, -1, group 10 yields
        // place 5 and group 20 yields null, as does a group that is not listed or lies past the
        // end of a shorter places list.
        var at = groups.IndexOf(quest.QuestGroupIndex);
        return at >= 0 && at < places.Count && places[at] != -1 ? ToMapObjectID(places[at]) : null;
    }

    /// <summary>The start position of the character's area if that is friendly and has one, else of the nearest friendly or neutral one.</summary>
    private static int AreaReviveId(CharacterObject character)
    {
        var realm = !SceneManager.instance.IsGuildWarScene() ? character.Realm
            : character.GuildNumber == GuildWarManager.instance.MatchingGuild1Number ? E_REALM.TARSK : E_REALM.HOLLIN;
        var withStart = AreaManager.instance.GetAreaList().FindAll(static area => area.AreaData.StartPositionID > 0);
        var here = withStart.Find(area => area.AreaData.ID == character.AreaID);
        if (here.Exists() && IsFriend(here.Realm))
            return here.AreaData.StartPositionID;

        // Neutral areas count only when no friendly one has a start position, however near they
        // are.
        var candidates = withStart.FindAll(area => IsFriend(area.AreaData.Realm));
        if (candidates.Count == 0)
            candidates = withStart.FindAll(static area => area.AreaData.Realm == E_REALM.NONE);
        UtilCode.Object3D.FindNearestObjectInList(character.Owner.Position, candidates, out var nearest);
        // 0 cannot be mistaken for a start position, since withStart holds only ids above 0.
        return nearest.Exists() ? nearest.AreaData.StartPositionID : 0;

        bool IsFriend(E_REALM other) => RealmDataTable.instance.GetRelation(other, realm) == RealmRelations.Friend;
    }
}
