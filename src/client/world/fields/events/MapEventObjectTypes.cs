/*
 * Defines the numbers by which map events name their objects, conditions and actions, and tags
 * each condition and action with the kinds of object it goes with. Each attribute class fixes one
 * kind, so that an enum member can list its kinds briefly. ToClientData casts the server's numbers
 * straight to these enums, so existing values must not be renumbered. The tags enforce nothing:
 * AttachEventAction chooses by target type and action alone.
 */
using Kind = MapEventData.ObjectType;

/// <summary>On a condition or an action of a map event: a kind of object that it may name. Nothing reads these while the game runs.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class MapEventObjectTypeAttribute(Kind kind) : Attribute
{
    public Kind objectType { get; } = kind;
}

public sealed class NoneAttribute() : MapEventObjectTypeAttribute(Kind.None);

public sealed class AreaAttribute() : MapEventObjectTypeAttribute(Kind.Area);

public sealed class ZoneAttribute() : MapEventObjectTypeAttribute(Kind.Zone);

public sealed class MonsterAttribute() : MapEventObjectTypeAttribute(Kind.Monster);

public sealed class EventObjectAttribute() : MapEventObjectTypeAttribute(Kind.EventObject);

public sealed class SceneAttribute() : MapEventObjectTypeAttribute(Kind.Scene);

public sealed class QuestAttribute() : MapEventObjectTypeAttribute(Kind.Quest);

/// <summary>
/// The one tag whose name differs from its kind, which is Wave.
/// </summary>
public sealed class ZoneWaveAttribute() : MapEventObjectTypeAttribute(Kind.Wave);

public sealed class EventSayAttribute() : MapEventObjectTypeAttribute(Kind.EventSay);

public sealed partial class MapEventData
{
    public enum ObjectType
    {
        None = 0,
        Area = 1,
        Zone = 2,
        Monster = 3,
        EventObject = 4,
        Scene = 5,
        Quest = 6,
        Wave = 7,
        EventSay = 8,
        /// <summary>
        /// One more than the last kind: 0 to 8 make 9. A new kind takes this number and moves it
        /// up.
        /// </summary>
        TypeCount = 9,
    }

    public enum ConditionType
    {
        /// <summary>
        /// The names in brackets are the attribute classes above, not members of this enum.
        /// </summary>
        [None, Area, Zone, Monster, EventObject, Scene] None = 0,
        [Area, Zone, Scene] ClearMonster = 1,
        [Zone] UnderCount = 2,
        [Monster] Dead = 3,
        [EventObject] EnterArea = 4,
        [EventObject] ExitArea = 5,
        [EventObject] EnterPortal = 6,
        [Quest] QuestComplete = 7,
        [Zone] EnterZone = 8,
        [EventObject, ZoneWave] Active = 9,
        [EventObject] Deactive = 10,
        TypeCount = 11,
    }

    public enum ActionType
    {
        [None, Area, Zone, Monster, EventObject, Scene] None = 0,
        [EventObject, EventSay] Active = 1,
        [EventObject] Deactive = 2,
        /// <summary>
        /// AttachEventAction calls RespawnAllMonster for a zone, and SpawnMonster for a single
        /// monster.
        /// </summary>
        [Zone, Monster] Spawn = 3,
        [Monster] Die = 4,
        [Scene] ClearStage = 5,
        [Zone] ClearMonster = 6,
        [Scene] ShowUpMapObject = 7,
        [Scene] GoToScene = 8,
        [Scene] EnterBossZone = 9,
        [Scene] ExitBossZone = 10,
        [EventObject] ContentsLink = 11,
        TypeCount = 12,
    }
}
