using System.Numerics;
using Engine;

/// <summary>What the minimap, the battle radar and the field map have in common.</summary>
public static class MapMarkers
{
    public static Quaternion Clockwise(float degrees) => Quaternion.CreateFromAxisAngle(-Vector3.UnitZ, degrees * Angles.ToRadians);

    /// <summary>An active copy of a marker's template.</summary>
    public static T Copy<T>(T template, SceneObject parent) where T : Component
    {
        var copy = template.Owner.Copy(parent);
        copy.Active = true;
        return copy.Get<T>()!;
    }

    /// <summary>The player, or what he has boarded.</summary>
    public static SceneObject SubjectOf(CharacterObject player) =>
        player.CompareAIState(AIStateTypes.ControllableObjectBoarding)
            && ControllableObjectManager.instance.PlayerControllableObject is var vehicle && vehicle.Exists()
            ? vehicle.Owner
            : player.Owner;

    /// <summary>False for a monster that was built ahead and still waits for the server.</summary>
    public static bool IsPresent(MonsterObject monster) => monster.Exists() && monster.Owner.Active && !monster.m_ServerActivation;

    /// <summary>Where a quest's step leads on this map: to its zone, area, NPC or harvest, or to the portal towards its map.</summary>
    public static SceneObject? FindQuestTarget(QuestProcess quest, CharacterObject player)
    {
        var step = quest.ProcessData;
        var isElsewhere = quest.MapIndex != quest.ParentQuestGroup.QuestGroupData.RefMapIndex;
        Component? target = isElsewhere ? PortalTo(quest.MapIndex, player) : step.TargetType switch
        {
            QUEST_TARGET.KILL or QUEST_TARGET.KILL_ZONE or QUEST_TARGET.DAMAGE_MOB when step.RefTargetIndexList is [var monster, ..] =>
                ZoneManager.instance.GetClosestZone(player.Owner.Position, ZoneManager.instance.GetZonesByMonsterIndex(monster)),
            QUEST_TARGET.GET_HARVEST => HarvestManager.instance.GetNearestHarvestForQuest(quest),
            QUEST_TARGET.KILL_BOSS or QUEST_TARGET.MOVE_ZONE when step.RefZoneIndexList is [var zone, ..] =>
                ZoneManager.instance.GetZone(zone),
            QUEST_TARGET.KILL_AREA or QUEST_TARGET.MOVE_AREA when step.RefAreaIndexList is [var area, ..] =>
                AreaManager.instance.GetArea(area),
            QUEST_TARGET.NPC_QUEST_ANSWER when step.RefTargetIndexList is [var npc, ..] =>
                NPCManager.instance.NPCObjectDic.GetValueOrDefault(npc),
            QUEST_TARGET.MOVE_MAP when step.RefTargetIndexList is [var map, ..] => PortalTo(map, player),
            _ => null,
        };
        return target.Exists() ? target.Owner : null;
    }

    private static PortalEventObject? PortalTo(int sceneID, CharacterObject player) =>
        MapObjectManager.instance.GetPortalEventObjectByLinkedMap(sceneID, player.Controllers.NavigationController.NavMeshAgent);
}
