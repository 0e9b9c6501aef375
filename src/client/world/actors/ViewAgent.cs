/*
 * Turns what enters and leaves two sphere triggers around the player into calls to the managers.
 * The engine calls WhenEntered and WhenLeft with the other collider; a private lookup on that
 * collider's owner decides what it is, and anything unrecognised is ignored. ViewAgent reports
 * NPCs by owner id and zones as objects, while CharacterViewAgent starts and stops the loading of
 * character models. Callers set the size and place of a sphere through ViewSphere.
 */
using System.Numerics;
using Engine;

/// <summary>Stands beside a sphere trigger that follows the player.</summary>
public abstract class ViewSphere : Component
{
    public SphereCollider SphereCol => Owner.Get<SphereCollider>()!;
    public float Radius { get => SphereCol.Radius; set => SphereCol.Radius = value; }
    public Vector3 Center { get => SphereCol.Center; set => SphereCol.Center = value; }
}

/// <summary>A sphere around the player that wakes the zones and NPCs within it.</summary>
public sealed class ViewAgent : ViewSphere, ITriggerListener
{
    /// <summary>Radii, in metres.</summary>
    public const float Near = 50, Everything = 1u << 31;

    public void WhenEntered(Collider other)
    {
        if (IsNPC(other))
        {
            NPCManager.instance.TriggerEnter(other.Owner.Id);
        }
        else if (ZoneOf(other) is var zone && zone.Exists())
        {
            // The manager hears first and the zone second, on entering as on leaving.
            MapObjectManager.instance.OnEnterViewAgentZone(zone);
            zone.OnEnterViewAgent();
        }
    }

    public void WhenLeft(Collider other)
    {
        if (IsNPC(other))
        {
            NPCManager.instance.TriggerExit(other.Owner.Id);
        }
        else if (ZoneOf(other) is var zone && zone.Exists())
        {
            MapObjectManager.instance.OnExitViewAgentZone(zone);
            zone.OnExitViewAgent();
        }
    }

    /// <summary>
    /// Compares the whole mask, so it holds when the mask is exactly the owner's layer bit: layer 9
    /// needs a mask of 512.
    /// </summary>
    private static bool IsNPC(Collider other) => SceneManager.instance.LayerMasks.NPC == 1 << other.Owner.Layer;

    /// <summary>
    /// A chase collider stands for the zone that owns it, which can be missing, so callers test the
    /// result again.
    /// </summary>
    private static Zone? ZoneOf(Collider other) =>
        other.Owner.Get<Zone>() is var zone && zone.Exists() ? zone
        : other.Owner.Get<ChaseZoneCollider>() is var chase && chase.Exists() ? chase.OwnerZone
        : null;
}

/// <summary>A sphere around the player within which other players have their models loaded.</summary>
public sealed class CharacterViewAgent : ViewSphere, ITriggerListener
{
    public void WhenEntered(Collider other)
    {
        if (DeferredCharacterOf(other) is var character && character.Exists())
            CharacterManager.instance.LoadCharacterAsync(character);
    }

    public void WhenLeft(Collider other)
    {
        if (DeferredCharacterOf(other) is var character && character.Exists())
            CharacterManager.instance.UnloadCharacterAsync(character);
    }

    /// <summary>
    /// A character whose type does not load asynchronously gives null, so the sphere leaves its
    /// model alone.
    /// </summary>
    private static CharacterObject? DeferredCharacterOf(Collider other) =>
        other.Owner.Get<CharacterObject>() is var character && character.Exists() && CharacterManager.IsUseAsyncLoadCharacter(character.CharacterType) ? character : null;
}
