using Engine;

/// <summary>Stands on the trigger of an area in a map and reports who enters and leaves it.</summary>
public sealed class AreaCollider : Component, ITriggerListener
{
    [Optional] public Area? m_Area;

    public void WhenEntered(Collider other)
    {
        if (!m_Area.Exists())
            return;

        if (CharacterBehind(other.Owner) is var character && character.Exists())
            AreaManager.instance.AreaEntrance.OnEnterArea(m_Area, character);
        else if (other.Owner.Tag == GameObjectTag.NPC && other.Owner.Get<NPCObject>() is var npc && npc.Exists() && AreaManager.instance.IsCamp(m_Area, npc.Realm))
            npc.m_areaID = m_Area.AreaData.ID;
    }

    public void WhenLeft(Collider other)
    {
        if (m_Area.Exists() && CharacterBehind(other.Owner) is var character && character.Exists())
            AreaManager.instance.AreaEntrance.OnExitArea(m_Area, character);
    }

    /// <summary>The player, on foot or in what he drives, once the server has placed him.</summary>
    private static CharacterObject? CharacterBehind(SceneObject body)
    {
        if (body.Tag == GameObjectTag.Player && body.Get<CharacterObject>() is var character && IsPlaced(character))
            return character;
        if (body.Tag == GameObjectTag.ControllableObject && body.Get<ControllableObject>() is var vehicle && IsPlaced(vehicle)
            && vehicle == ControllableObjectManager.instance.PlayerControllableObject)
        {
            return CharacterManager.instance.Player;
        }
        return null;
    }

    private static bool IsPlaced(LivingObject? actor) => actor.Exists() && actor.Controllers.BController.ServerPositionInitialized;
}
