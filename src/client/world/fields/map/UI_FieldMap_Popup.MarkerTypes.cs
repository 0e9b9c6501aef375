/*
 * Gives a marker its type, its icon and its position. A MapObjectMarker pairs a type with an
 * optional row of map data, and its subclasses differ in how they find the scene object: one keeps
 * the instance it was given, one asks the row each time, and one follows a living actor. Callers
 * can read Position and IsValid without knowing which they hold, and compare markers through
 * MarksSameAs. Icons come from PropertyCollection_Icon unless a marker brings its own.
 */
using System.Numerics;
using Engine;

// The kinds of marker, their icons, and the records that the model hands to the map and the list.
public sealed partial class UI_FieldMap_Popup
{
    /// <summary>
    /// QuestMain to QuestInGameEvent, 5 to 9, must stay together: GetMarkerPoolLayer tests them as
    /// a range, so another type numbered between them would land in the quest layer. Max is one
    /// above the last real type.
    /// </summary>
    public enum MarkerTypes
    {
        None = 0,
        Player = 1,
        EliteBossMonster = 2,
        FieldBossMonster = 3,
        PortalDungeonOn = 4,
        QuestMain = 5,
        QuestSub = 6,
        QuestRepetition = 7,
        QuestDaily = 8,
        QuestInGameEvent = 9,
        NPC = 10,
        NetworkPlayerFriendParty = 11,
        NetworkPlayerFriendNoParty = 12,
        NetworkPlayerEnemyRevenge = 13,
        NetworkPlayerEnemyNoRevenge = 14,
        Camp = 15,
        ConflictConquestArea = 16,
        ConflictConquestBase = 17,
        BattleFieldDragon = 18,
        BattleFieldSilverChest = 19,
        BattleFieldToad = 20,
        BattleFieldGoldChest = 21,
        AirRoute = 22,
        AirRouteEnd = 23,
        UniqueMonster = 24,
        Max = 25,
    }

    /// <summary>
    /// A sprite may be left null here. GetIcon then returns null, and GetMarkerFromReservePool
    /// falls back to Sprite.Empty.
    /// </summary>
    [Record]
    public sealed class PropertyCollection_Icon
    {
        public Sprite? m_Player, m_EliteMonster, m_FieldBossMonster, m_PortalDungeonOn, m_NPC, m_Camp;
        public Sprite? m_QuestMain, m_QuestSub, m_QuestRepetition, m_QuestDaily, m_QuestInGameEvent;
        public Sprite? m_NetworkPlayerFriendParty, m_NetworkPlayerFriendPartyDie;
        public Sprite? m_NetworkPlayerFriendNoParty, m_NetworkPlayerFriendNoPartyDie;
        public Sprite? m_NetworkPlayerEnemyRevenge, m_NetworkPlayerEnemyRevengeDie;
        public Sprite? m_NetworkPlayerEnemyNoRevenge, m_NetworkPlayerEnemyNoRevengeDie;
        public Sprite? m_ConflictConquestArea, m_ConflictConquestBase;
        public Sprite? m_BattleFiledDragon, m_BattleFiledSilverChest, m_BattleFiledToad, m_BattleFiledGoldChest;
        public Sprite? m_AirRouteActive, m_AirRouteDeactive, m_AirRouteEndActive, m_AirRouteEndDeactive;

        /// <summary>
        /// The flag matters for the four network player types, where it means dead, and for the two
        /// air route types, where it means closed; the others ignore it. UniqueMonster has no arm
        /// and gets null, so its icon has to come from the marker, as MonsterCollection.UpdateModel
        /// arranges.
        /// </summary>
        public Sprite? GetIcon(MarkerTypes markerType, bool isDieOrDisable) => markerType switch
        {
            MarkerTypes.Player => m_Player,
            MarkerTypes.EliteBossMonster => m_EliteMonster,
            MarkerTypes.FieldBossMonster => m_FieldBossMonster,
            MarkerTypes.PortalDungeonOn => m_PortalDungeonOn,
            MarkerTypes.QuestMain => m_QuestMain,
            MarkerTypes.QuestSub => m_QuestSub,
            MarkerTypes.QuestRepetition => m_QuestRepetition,
            MarkerTypes.QuestDaily => m_QuestDaily,
            MarkerTypes.QuestInGameEvent => m_QuestInGameEvent,
            MarkerTypes.NPC => m_NPC,
            MarkerTypes.NetworkPlayerFriendParty => isDieOrDisable ? m_NetworkPlayerFriendPartyDie : m_NetworkPlayerFriendParty,
            MarkerTypes.NetworkPlayerFriendNoParty => isDieOrDisable ? m_NetworkPlayerFriendNoPartyDie : m_NetworkPlayerFriendNoParty,
            MarkerTypes.NetworkPlayerEnemyRevenge => isDieOrDisable ? m_NetworkPlayerEnemyRevengeDie : m_NetworkPlayerEnemyRevenge,
            MarkerTypes.NetworkPlayerEnemyNoRevenge => isDieOrDisable ? m_NetworkPlayerEnemyNoRevengeDie : m_NetworkPlayerEnemyNoRevenge,
            MarkerTypes.Camp => m_Camp,
            MarkerTypes.ConflictConquestArea => m_ConflictConquestArea,
            MarkerTypes.ConflictConquestBase => m_ConflictConquestBase,
            MarkerTypes.BattleFieldDragon => m_BattleFiledDragon,
            MarkerTypes.BattleFieldSilverChest => m_BattleFiledSilverChest,
            MarkerTypes.BattleFieldToad => m_BattleFiledToad,
            MarkerTypes.BattleFieldGoldChest => m_BattleFiledGoldChest,
            MarkerTypes.AirRoute => isDieOrDisable ? m_AirRouteDeactive : m_AirRouteActive,
            MarkerTypes.AirRouteEnd => isDieOrDisable ? m_AirRouteEndDeactive : m_AirRouteEndActive,
            _ => null,
        };
    }

    /// <summary>Something that is shown on the map or in the list. The model makes them anew with every refresh.</summary>
    public abstract class MapObjectMarker(MarkerTypes type, MapObjectData? data)
    {
        public MarkerTypes Type => type;
        public MapObjectData? MapObjectData => data;

        /// <summary>In place of its type's icon.</summary>
        public Sprite? Icon { get; init; }
        public string Name { get; init; } = "";
        public abstract SceneObject? MapObjectInstance { get; }
        public virtual bool IsValid => MapObjectInstance.Exists();

        /// <summary>
        /// Tries the marker's own instance, then the object that the row has spawned by now, then
        /// the place written in the row, and last zero. A boss that is not spawned fails both
        /// object checks and so is drawn at data.Position.
        /// </summary>
        public virtual Vector3 Position =>
            MapObjectInstance.Exists() ? MapObjectInstance.Position
            : data?.MapObject is var spawned && spawned.Exists() ? spawned.Position
            : data?.Position ?? Vector3.Zero;

        /// <summary>Whether both stand for the same thing, although they may come from different refreshes.</summary>
        public virtual bool MarksSameAs(MapObjectMarker? other) => other == this || data is not null && data.ID == other?.MapObjectData?.ID;
    }

    /// <summary>For what stood in the scene when the marker was made.</summary>
    public sealed class MapObjectMarker_InstanceStatic(MarkerTypes type, MapObjectData? data, SceneObject? instance)
        : MapObjectMarker(type, data)
    {
        /// <summary>
        /// Fixed for the marker's life. If the object goes and the row spawns another, this one
        /// stays gone, but Position still finds the new one through the row.
        /// </summary>
        public override SceneObject? MapObjectInstance => instance;
    }

    /// <summary>For a boss, which has its place on the map whether it is spawned or not.</summary>
    public sealed class MapObjectMarker_InstanceDynamic(MarkerTypes type, MapObjectData data) : MapObjectMarker(type, data)
    {
        /// <summary>
        /// Asks the row on each read, so a spawn after the marker was made is noticed. The row
        /// cannot be null, as the constructor demands one.
        /// </summary>
        public override SceneObject? MapObjectInstance => MapObjectData!.MapObject;
        public override bool IsValid => true;
    }

    /// <summary>For another player, a bot, or a monster that the players of a battlefield race for.</summary>
    public sealed class MapObjectMarker_Player(MarkerTypes type, LivingObject actor) : MapObjectMarker(type, null)
    {
        /// <summary>
        /// Written by the Position getter, so it holds the place at the last read while the actor
        /// existed, and zero if there was no such read.
        /// </summary>
        private Vector3 m_Position;

        public LivingObject LivingObject => actor;
        public CharacterObject? CharacterObjectInstance => actor as CharacterObject;
        public bool IsFriend => Type is MarkerTypes.NetworkPlayerFriendParty or MarkerTypes.NetworkPlayerFriendNoParty;
        /// <summary>
        /// The owner is read after the check, so a marker whose actor has gone yields null and
        /// IsValid turns false.
        /// </summary>
        public override SceneObject? MapObjectInstance => actor.Exists() ? actor.Owner : null;

        /// <summary>The last known one when the actor has gone.</summary>
        public override Vector3 Position => actor.Exists() ? m_Position = actor.Owner.Position : m_Position;

        /// <summary>
        /// Compares actor IDs, as these markers have no map data row. IsValid is tested on both
        /// sides before an ID is read, so a marker whose actor has gone matches nothing, not even
        /// itself.
        /// </summary>
        public override bool MarksSameAs(MapObjectMarker? other) =>
            IsValid && other is MapObjectMarker_Player { IsValid: true } player && player.LivingObject.ActorID == actor.ActorID;
    }
}
