/*
 * Keeps the map's usable objects by map object ID and runs the player's use of one. In a battle
 * scene, EachFrame makes the nearest usable object in reach the CurrentUITarget.
 * InteractCurrentTarget locks movement and sends the request; the server's reply then either sets
 * IsInteracting or leads to StopInteracting, and later state notices end the use and raise the
 * events. m_CurrentInteractingTarget is set from the request on, IsInteracting only from the
 * accepting reply, and StopInteracting resets both.
 */
using System.Numerics;
using Engine;

/// <summary>The objects of the map that can be used, the nearest of those in the player's reach, and his use of it.</summary>
public sealed class InteractableObjectManager : SingletonBehaviour<InteractableObjectManager>
{
    private readonly Dictionary<int, InteractableObject> m_InteractableObjectByMapObjectId = [];

    /// <summary>Those in reach, in the order in which they came into it.</summary>
    private readonly List<InteractableObject> m_CurrentInteractableObjectList = [];
    /// <summary>
    /// Refilled by each call of GetNearestInteractableObject, so the search in every frame needs no
    /// new list.
    /// </summary>
    private readonly List<InteractableObject> m_usable = [];
    private readonly ReachMarker m_marker = new(ActionButtonState.Interact);
    private InteractableObject? m_CurrentInteractingTarget;

    /// <summary>Each with the actor who uses the object, and the milliseconds that its new state lasts.</summary>
    public XAction<uint, InteractableObject, int> OnInteractStarted { get; } = new();
    public XAction<uint, InteractableObject, int> OnInteractCanceled { get; } = new();
    public XAction<uint, InteractableObject, int> OnInteractFinished { get; } = new();

    public Dictionary<int, InteractableObject>.ValueCollection InteractableObjects => m_InteractableObjectByMapObjectId.Values;

    /// <summary>What the interact button acts on.</summary>
    public InteractableObject? CurrentUITarget { get; private set; }

    /// <summary>The server has accepted the player's request.</summary>
    public bool IsInteracting { get; private set; }

    /// <summary>
    /// Null while there is no CharacterManager, so callers need only the one Exists check.
    /// </summary>
    private static CharacterObject? Player => CharacterManager.instance.Exists() ? CharacterManager.instance.Player : null;

    public InteractableObject? CreateInteractableObject(MapObjectData mapObjectData)
    {
        // A repeated call for the same map object returns the present instance, so no second copy
        // is placed for one ID.
        if (m_InteractableObjectByMapObjectId.TryGetValue(mapObjectData.ID, out var present))
            return present;
        // Needs both the table row and the prefab; if either is missing, nothing is registered and
        // the caller gets null.
        if (InteractableObjectDataTable.instance.Get(mapObjectData.ObjectID) is not { } row ||
            GameResourceManager.instance.Load<SceneObject>("GameObject/Prefab/" + row.PrefabFileName) is var template && !template.Exists())
        {
            return null;
        }

        // The range is divided by the scale that it will be placed with.
        var created = template.Copy().GetOrAddComponent<InteractableObject>();
        created.Owner.LocalScale = mapObjectData.Scale;
        created.Init(mapObjectData, row);
        return m_InteractableObjectByMapObjectId[mapObjectData.ID] = created;
    }

    public void DestroyInteractableObject(SceneObject obj)
    {
        if (obj.Get<InteractableObject>() is var interactable && interactable.Exists())
        {
            // Leaves both collections before it is destroyed, so that neither a state notice nor
            // the search for the nearest object finds it afterwards.
            m_InteractableObjectByMapObjectId.Remove(interactable.MapObjectData.ID);
            RemoveCurrentInteractableObject(interactable);
        }
        obj.Destroy();
    }

    public void CreateInteractTargetingEffect() => m_marker.CreateRing(Owner);

    public void AddCurrentInteractableObject(InteractableObject interactableObject)
    {
        // An object is listed once at most, so a single Remove is enough to take it out of reach.
        if (!m_CurrentInteractableObjectList.Contains(interactableObject))
            m_CurrentInteractableObjectList.Add(interactableObject);
    }

    public void RemoveCurrentInteractableObject(InteractableObject interactableObject) => m_CurrentInteractableObjectList.Remove(interactableObject);

    /// <summary>Of those in reach that the player can use now, or is using.</summary>
    public InteractableObject? GetNearestInteractableObject(Vector3 position)
    {
        m_usable.Clear();
        foreach (var candidate in m_CurrentInteractableObjectList)
        {
            // The object in use stays a candidate even when CanInteract is false; otherwise the
            // ring and the button could jump to another object during the use.
            if (candidate.CanInteract || candidate == m_CurrentInteractingTarget)
                m_usable.Add(candidate);
        }
        UtilCode.Object3D.FindNearestObjectInList(position, m_usable, out var nearest);
        return nearest;
    }

    public bool InteractCurrentTarget()
    {
        if (!CurrentUITarget.Exists() || IsInteracting || Player is var player && !player.Exists())
            return false;

        // Remembered apart from CurrentUITarget, which follows the player's position in each
        // frame, while the reply has to be matched with the object that was asked for.
        m_CurrentInteractingTarget = CurrentUITarget;
        CurrentUITarget.StartCharacterInteractState(player);
        // StopInteracting gives this lock back, be it after a refusal, a timeout or a state notice
        // that ends the use.
        player.LivingData.MoveLock.Lock(MoveLockType.Interaction);
        PacketFlow.CS_InteractableObjInteractStart(CurrentUITarget.MapObjectData.ID);
        return true;
    }

    public void OnSC_InteractableObjInteractStart(E_RESULT result, int mapObjectId)
    {
        if (result != E_RESULT.SUCCESSED)
        {
            if (PacketFlow.TryGetScreen<UI_Alarm_Message>(out var alarms))
                alarms.AddMessage(ErrorMessageTable.instance.GetDescription(result), true);
            // The interact state was shown before the server answered, so a refusal has to undo
            // it.
            StopInteracting(interactStartFailed: true);
            return;
        }
        // Ignores a reply for another object, or one that comes after the use was stopped;
        // IsInteracting would otherwise be set without a matching target.
        if (!m_CurrentInteractingTarget.Exists() || m_CurrentInteractingTarget.MapObjectData.ID != mapObjectId)
            return;

        IsInteracting = true;
        // InteractTime is in milliseconds and the bar takes seconds: 3000 becomes 3.
        if (PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var buttons))
            buttons.InteractCoolTimeUI.StartCoolTimeProgress(m_CurrentInteractingTarget.InteractableObjectData.InteractTime * 0.001f, null);
    }

    public void StopInteracting(bool interactStartFailed)
    {
        var player = Player;
        // Only a failed start is rolled back here; with false, the caller has already given the
        // object its new state through SetInteractState. This has to precede the reset below,
        // which forgets the target.
        if (interactStartFailed && m_CurrentInteractingTarget.Exists())
        {
            m_CurrentInteractingTarget.ClearCharacterInteractState(player);
            m_CurrentInteractingTarget.ClearCharacterEffect(player);
        }

        (IsInteracting, m_CurrentInteractingTarget) = (false, null);
        if (PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var buttons))
            buttons.InteractCoolTimeUI.EndCoolTimeProgress();
        if (player.Exists())
            player.LivingData.MoveLock.Unlock(MoveLockType.Interaction);
    }

    public void OnInteractableObjectStateChanged(InteractableObjInfo interactableObjInfo)
    {
        var (state, milliseconds) = (interactableObjInfo.state, interactableObjInfo.stateDurationMsec);
        if (!m_InteractableObjectByMapObjectId.TryGetValue(MapObjectManager.ToMapObjectID((int)interactableObjInfo.fieldObjIndex), out var changed))
            return;

        // Read before SetInteractState receives the new actor, because the end events and the
        // comparison with the player need the one who was using the object until now.
        var previousActor = changed.CurrentInteractingActorId;
        changed.SetInteractState(state, milliseconds * 0.001f, interactableObjInfo.interactPlayerActorId);
        // INTERACTING raises the start event with the new actor. ACTIVE raises the cancel event
        // and the other defined states the finish event, both with the previous actor. A value
        // outside the enum raises none, though the object has received it.
        if (state == InteractableObjState.INTERACTING)
        {
            OnInteractStarted.Do(interactableObjInfo.interactPlayerActorId, changed, milliseconds);
        }
        else if (Enum.IsDefined(state))
        {
            if (Player is var player && player.Exists() && player.ActorID == previousActor)
                StopInteracting(interactStartFailed: false);
            (state == InteractableObjState.ACTIVE ? OnInteractCanceled : OnInteractFinished).Do(previousActor, changed, milliseconds);
        }
    }

    public void Clear()
    {
        // Only the references are dropped; unlike DestroyInteractableObject, this leaves the scene
        // objects themselves alone.
        m_InteractableObjectByMapObjectId.Clear();
        m_CurrentInteractableObjectList.Clear();
        (IsInteracting, CurrentUITarget, m_CurrentInteractingTarget) = (false, null, null);
    }

    protected override void EachFrame()
    {
        if (!SceneManager.instance.Exists() || !SceneManager.instance.IsBattleScene() || Player is var player && !player.Exists())
            return;

        var nearest = GetNearestInteractableObject(player.Owner.Position);
        // Has to run before the assignment: Move compares the old target with the new one and
        // switches the button only when reach begins or ends.
        m_marker.Move(CurrentUITarget, nearest);
        CurrentUITarget = nearest;
    }
}
