/*
 * Lets the player use an object on the map and shows that use on the character who performs it.
 * The trigger methods tell InteractableObjectManager which objects are within reach, and
 * CanInteract says whether this one may be used. SetInteractState then drives the rest:
 * INTERACTING leads to Begin, while ACTIVE or a used-up state leads to End.
 * CurrentInteractingActorId and m_CharacterEffectRequests carry over from Begin to End, which
 * needs them to restore the character. Init must come first, because the other steps read the
 * table data.
 */
using Engine;

/// <summary>A chest, a shrine or the core of a castle: used by standing still beside it. The server keeps its state.</summary>
public class InteractableObject : BObject, ITriggerListener
{
    [Optional] public Collider? m_Collider;
    [Optional] public NavigationObstacle? m_NavMeshObstacle;

    /// <summary>Shown while it is not used up.</summary>
    [Optional] public SceneObject? m_ReadyEffect;

    /// <summary>
    /// Effects started on the character, kept so that ClearCharacterEffect can remove them.
    /// </summary>
    private readonly List<EffectObjectRequest> m_CharacterEffectRequests = [];

    public MapObjectData MapObjectData { get; private set; } = null!;
    public InteractableObjectData InteractableObjectData { get; private set; } = null!;
    public InteractableObjState State { get; private set; }
    public RemainTime StateRemainTime { get; private set; }

    /// <summary>0 for nobody.</summary>
    public uint CurrentInteractingActorId { get; private set; }

    /// <summary>
    /// Depends on state and condition alone; reach is tracked by InteractableObjectManager.
    /// </summary>
    public bool CanInteract => State == InteractableObjState.ACTIVE && MeetsCondition();

    public virtual void Init(MapObjectData mapObjectData, InteractableObjectData interactableObjectData)
    {
        (MapObjectData, InteractableObjectData) = (mapObjectData, interactableObjectData);
        SetInteractRange(interactableObjectData.InteractRange);
    }

    public virtual void SetInteractRange(float interactRange)
    {
        // The collider's size is multiplied by the object's scale, so the range is divided by it:
        // range 3 at scale 1.5 gives radius 2, which is 3 in the world. Only X is read, and it
        // must not be 0.
        var radius = interactRange / Owner.LocalScale.X;
        switch (m_Collider)
        {
            case CapsuleCollider capsule:
                capsule.Radius = radius;
                break;
            case SphereCollider sphere:
                sphere.Radius = radius;
                break;
            case BoxCollider box:
                // A box has a full width instead of a radius, and its Y and Z keep their values.
                box.Size = box.Size with { X = 2 * radius };
                break;
        }
    }

    /// <param name="stateRemainTime">Seconds.</param>
    public virtual void SetInteractState(InteractableObjState state, float stateRemainTime, uint currentInteractingActorId)
    {
        (State, StateRemainTime) = (state, stateRemainTime);
        var isUsedUp = state is InteractableObjState.DEACTIVATED or InteractableObjState.WAIT_FOR_REACTIVATE;
        if (m_ReadyEffect.Exists())
            m_ReadyEffect.Active = !isUsedUp;

        // The actor id is used only when an interaction begins; End works with the stored one. A
        // state outside these branches leaves the character alone.
        if (state == InteractableObjState.INTERACTING)
            Begin(currentInteractingActorId);
        else if (isUsedUp || state == InteractableObjState.ACTIVE)
            End(isCompleted: isUsedUp);
    }

    public virtual void StartCharacterInteractState(CharacterObject? character)
    {
        if (!character.Exists() || character.Controllers is not { } controllers)
            return;

        // Navigation stops first, so that the character doesn't walk on while he turns to the
        // object and takes up the pose.
        controllers.NavigationController?.StopNavigation();
        controllers.LivingObjectUtilityController.LookAtPos(Owner.Position);
        character.SetAiState(InteractableObjectData.InteractAIState);
    }

    public virtual void ClearCharacterInteractState(CharacterObject? character)
    {
        // Idle is set only from the interaction's own state, so a character who has since been put
        // into another state keeps it.
        if (character.Exists() && character.CompareAIState(InteractableObjectData.InteractAIState))
            character.SetAiState(AIStateTypes.Idle);
    }

    public virtual void PlayInteractingEffect(CharacterObject? character) => PlayEffect(InteractableObjectData.StartCharacterEffect, character);

    public virtual void PlayInteractCompleteEffect(CharacterObject? character) => PlayEffect(InteractableObjectData.EndCharacterEffect, character);

    public virtual void ClearCharacterEffect(CharacterObject? character)
    {
        if (character.Exists())
        {
            foreach (var request in m_CharacterEffectRequests)
                EffectManager.instance.RemoveUsing(request, character);
        }
        // Emptied even without a character, so that old requests don't carry over to the next
        // user.
        m_CharacterEffectRequests.Clear();
    }

    public virtual void WhenEntered(Collider other)
    {
        // Other characters who walk in are ignored; the list of reachable objects concerns the
        // local player.
        if (ReachMarker.IsPlayer(other))
            InteractableObjectManager.instance.AddCurrentInteractableObject(this);
    }

    public virtual void WhenLeft(Collider other)
    {
        if (ReachMarker.IsPlayer(other))
            InteractableObjectManager.instance.RemoveCurrentInteractableObject(this);
    }

    protected override void WhenStarted()
    {
        if (m_NavMeshObstacle.Exists())
            m_NavMeshObstacle.Enabled = true;
    }

    protected override void WhenDestroyed() => m_eventHandler?.Clear();

    /// <summary>
    /// 0 means nobody and gives null, which the start, clear and effect methods accept.
    /// </summary>
    private static CharacterObject? CharacterOf(uint actorId) => actorId == 0 ? null : CharacterManager.instance.GetCharacterObjectByActorID(actorId);

    /// <summary>
    /// True in a siege scene for the commander of a guild that is not on the defending side.
    /// </summary>
    private static bool IsSiegeCommander() =>
        SceneManager.instance.IsSiegeWarScene() && SiegeManager.instance is { MySiegePlayPartyType: not SiegePlayParty.DEFENSE } siege &&
        siege.MyGuildStatus.commanderCharNo == UserDataStorage.AccountInfo.Value.SelectedCharacterNumber;

    private bool MeetsCondition()
    {
        // The realm is null when none is selected, which fails both the Realm and the QuestGroup
        // condition.
        var (realm, values) = (UserDataStorage.AccountInfo.Value.SelectedRealm?.Index, InteractableObjectData.InteractConditionValues);
        // QuestGroup holds one quest group per realm: realm 1 reads values[0], realm 2 reads
        // values[1]. Too few values or an unlisted condition type mean no.
        return InteractableObjectData.InteractConditionType switch
        {
            InteractConditionTypes.Anyone => true,
            InteractConditionTypes.Realm => values is [var allowed, ..] && realm == allowed,
            InteractConditionTypes.GuildMember => CharacterManager.instance.Player is var player && player.Exists() && player.GuildNumber != 0,
            InteractConditionTypes.QuestGroup => realm is 1 or 2 && values.Length >= 2 && QuestManager.instance.IsCompletedMainQuestGroup(values[realm.Value - 1]),
            InteractConditionTypes.SiegeCommander => IsSiegeCommander(),
            _ => false,
        };
    }

    private void Begin(uint actorId)
    {
        // Stores the id while looking up the character, so that End can find him again.
        var character = CharacterOf(CurrentInteractingActorId = actorId);
        StartCharacterInteractState(character);
        PlayInteractingEffect(character);
    }

    /// <summary>
    /// Also runs when an object becomes ACTIVE with nobody using it; the character is then null and
    /// the steps do nothing to anyone.
    /// </summary>
    private void End(bool isCompleted)
    {
        var character = CharacterOf(CurrentInteractingActorId);
        ClearCharacterInteractState(character);
        ClearCharacterEffect(character);
        // Comes after the clearing, because the completion effect goes into the same request list
        // and would otherwise be removed at once.
        if (isCompleted)
            PlayInteractCompleteEffect(character);
        CurrentInteractingActorId = 0;
    }

    private void PlayEffect(int index, CharacterObject? character)
    {
        // An index without a row plays nothing. The request list is handed over to collect what is
        // created.
        if (character.Exists() && EffectExpressionDataTable.instance.Get(index) is { } effect)
            EffectManager.instance.CreateEffect(effect, character, character, null, LOAD_PRIORITY.EFFECT, ensureCreation: true, m_CharacterEffectRequests);
    }
}
