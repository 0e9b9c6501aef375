/*
 * Represents a harvest on the map, with its movement and its name tag. HarvestObject ties a table
 * row to a map object and reports to HarvestManager when the player enters or leaves its trigger,
 * so that it can become the gathering target. Death and switching off withdraw it too.
 * HarvestController applies position and state from the server, and HarvestNameTag shows the name
 * at the point the harvest gives. InitData must run before the row, the map object or a tag is
 * used.
 */
using System.Numerics;
using Brask.UI;
using Engine;

/// <summary>A herb or a vein of ore. The server spawns and kills it like any other actor.</summary>
public sealed class HarvestObject : LivingObject, ITriggerListener
{
    private SceneObject? m_namePos;

    /// <summary>0 while it lies in a pool.</summary>
    public uint FieldIDInServer { get; set; }
    /// <summary>
    /// True from the player's entry until he leaves or the object is switched off; dying alone does
    /// not reset it.
    /// </summary>
    public bool EnteredPlayer { get; set; }
    public HarvestData CurHarvestData { get; private set; } = null!;
    public MapObjectData CurMapObjectData { get; private set; } = null!;

    public HarvestNameTag? CurHarvestNameTag
    {
        get;
        set
        {
            // Assigning a tag also fills it from CurHarvestData, so InitData must have run. Null
            // just detaches, and returning the old tag to the pool is the caller's task.
            field = value;
            if (value.Exists())
                value.SetHarvestObject(this);
        }
    }

    public AIStateTypes AiState => Controllers.BController.AIState;
    public override UserTypes UserType => UserTypes.NonUser;
    public override LivingObjectTypes LivingObjectType => LivingObjectTypes.Harvest;
    public override E_REALM Realm => E_REALM.NONE;

    /// <summary>
    /// Combines the map object's id with the id of the scene being loaded, so the result is only
    /// meaningful for that scene.
    /// </summary>
    public static uint GetFieldIDInServer(int mapObjectID) => (uint)MapObjectManager.ToFieldObjectIndex(mapObjectID, SceneManager.instance.GetLoadSceneID());

    public void InitData(HarvestData harvestData, MapObjectData mapObjectData) =>
        (CurHarvestData, CurMapObjectData, FieldIDInServer) = (harvestData, mapObjectData, GetFieldIDInServer(mapObjectData.ID));

    public void SetActive(bool active) => Owner.Active = active;

    /// <summary>
    /// An inactive harvest is refused before its controller is asked for a state.
    /// </summary>
    public bool CanGathering() => Owner.Active && AiState != AIStateTypes.Die;

    /// <summary>
    /// Without a NamePos child the name stands one unit above the harvest's origin.
    /// </summary>
    public Vector3 GetNamePos() => m_namePos.Exists() ? m_namePos.Position : Owner.Position + Vector3.UnitY;

    public void AddGatherableObject() => HarvestManager.instance.AddGatherableObject(this);

    public void RemoveGatherableObject() => HarvestManager.instance.RemoveGatherableObject(this);

    public override void OnDead(LivingObject? killerObject)
    {
        base.OnDead(killerObject);
        // The player may still stand in the trigger, so a dead harvest must not wait for him to
        // leave before it stops being a candidate.
        RemoveGatherableObject();
    }

    public void WhenEntered(Collider other)
    {
        if (!ReachMarker.IsPlayer(other) || AiState == AIStateTypes.Die)
            return;

        AddGatherableObject();
        EnteredPlayer = true;
    }

    public void WhenLeft(Collider other)
    {
        // Unlike on entry, death is not checked here, so leaving a dead harvest still clears the
        // flag.
        if (!ReachMarker.IsPlayer(other))
            return;

        RemoveGatherableObject();
        EnteredPlayer = false;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        m_namePos = Owner.FindPath("NamePos");
    }

    /// <summary>A trigger that is switched off reports nobody as leaving.</summary>
    protected override void WhenDisabled()
    {
        EnteredPlayer = false;
        // The manager may not exist while objects are being torn down.
        if (HarvestManager.instance.Exists())
            RemoveGatherableObject();
    }
}

/// <summary>A harvest stands still until it is gathered.</summary>
public sealed class HarvestController : BController
{
    public override void SetPositionFromServer(Pos3D pos, Pos3D targetPos, bool syncServerPos)
    {
        // Passes false whatever the caller asked for, then places the harvest directly on
        // m_serverPos.
        base.SetPositionFromServer(pos, targetPos, false);
        API_SetPosition(m_serverPos);
    }

    public override void SetStateFromServer(AIStateTypes state) => API.SetAiState(state);

    protected override void WhenStarted()
    {
        base.WhenStarted();
        API_SetDieStateAndActive(true, 2);
        API_SetUseDissolveEffect(m_useDissolveEffect, 1);
    }

    protected override void EachFrame()
    {
        // UpdateState runs in these two states only.
        if (m_aiState is AIStateTypes.Die or AIStateTypes.Idle)
            UpdateState();
    }
}

/// <summary>The name above a harvest that a quest asks for.</summary>
public sealed class HarvestNameTag : NameTag
{
    /// <summary>
    /// The position is written once, on assignment, and not followed afterwards; that is enough
    /// because harvests don't move.
    /// </summary>
    public void SetHarvestObject(HarvestObject harvest) => (m_name.Text, Owner.Position) = (harvest.CurHarvestData.Name, harvest.GetNamePos());
}
