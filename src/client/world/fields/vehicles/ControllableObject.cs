/*
 * Sets a boardable object up from its data row, keeps its state and decides when the local player
 * is offered the boarding button. InitData gives it a solid capsule as body and a trigger sphere
 * as boarding range. While the state is NOT_IN_CONTROL, entering and leaving that sphere makes and
 * withdraws the offer, which lives in the manager's PlayerControllableObject. SetState announces
 * each change to the listeners. Realm and guild are read from the boarder, so they are neutral
 * without one.
 */
using System.Numerics;
using Engine;
using static ControllableObjectDataRecord;

/// <summary>A siege engine or vehicle that one player at a time boards and drives. It is on the side of its driver.</summary>
public sealed partial class ControllableObject : LivingObject, ITriggerListener
{
    private const float FadeInSeconds = 0.5f;

    /// <summary>
    /// The capsule's radius before any scaling. InitData can run again on the same object and would
    /// otherwise multiply the scale each time: radius 1 at scale 2 stays 2 instead of growing to 4.
    /// </summary>
    private float? m_templateRadius;

    public ControllableObjectData CtrllableObjData { get; private set; } = new();
    public MapObjectData? MapObjectData { get; private set; }

    /// <summary>0 while it lies in a pool.</summary>
    public uint FieldIDInServer { get; set; }
    public ControllableObjState State { get; private set; } = ControllableObjState.INACTIVE;
    public XAction<ControllableObject> OnStateCallback { get; } = new();

    public bool IsAimType => CtrllableObjData.Record.Aimtype > AimType.eNone;
    public override UserTypes UserType => UserTypes.User;
    public override LivingObjectTypes LivingObjectType => LivingObjectTypes.ControllableObject;
    public override E_REALM Realm => Player.Exists() ? Player.Realm : E_REALM.NONE;
    public override long GuildNumber => Player.Exists() ? Player.GuildNumber : 0;

    /// <summary>
    /// Looked up anew at each read, and null while there is no mesh.
    /// </summary>
    public MonsterEffectPropertyAdapter? EffectAdapter =>
        Owner.FindPath(MonsterObject.MeshPath) is var mesh && mesh.Exists() ? MonsterEffectPropertyAdapter.Of(mesh) : null;

    /// <summary>The local player may board it.</summary>
    public bool CanControllCondition
    {
        get
        {
            var (player, value) = (CharacterManager.instance.Player, CtrllableObjData.Record.ControlCondValue);
            // The realm must match exactly, while the level is a minimum. Both fail without a
            // local player, and a type not listed here lets everyone board.
            return CtrllableObjData.Record.ControlCondType switch
            {
                ControlCondTypes.Realm => player.Exists() && (int)player.Realm == value,
                ControlCondTypes.Level => player.Exists() && player.CharacterData.Level >= value,
                ControlCondTypes.QuestGroup => QuestManager.instance.IsCompletedQuestGroup(value),
                ControlCondTypes.HardCodeSiegeParty =>
                    SiegeControllableObjectActivateDataTable.instance.Get((int)FieldIDInServer)?.SiegeRealm == SiegeManager.instance.MySiegePlayPartyType,
                _ => true,
            };
        }
    }

    /// <summary>The local player drives it.</summary>
    public override bool IsPlayer() => Player.Exists() && Player == CharacterManager.instance.Player;

    public void SetMapObjectData(MapObjectData data) => MapObjectData = data;

    public override void InitData(LivingObjectData data, bool updateChangeLevel)
    {
        base.InitData(data, updateChangeLevel);
        // The caller must pass ControllableObjectData; the cast throws on another type.
        CtrllableObjData = (ControllableObjectData)data;
        var row = CtrllableObjData.Record;
        Owner.LocalScale = new Vector3(row.Scale);

        var body = Owner.GetOrAddComponent<CapsuleCollider>();
        m_templateRadius ??= body.Radius;
        (body.Radius, body.Enabled, body.IsTrigger) = (m_templateRadius.Value * row.Scale, true, false);

        // Centred on the body, so the capsule has to be fetched first. Its radius comes from the
        // row without the scale factor.
        var range = Owner.GetOrAddComponent<SphereCollider>();
        (range.Radius, range.Center, range.IsTrigger) = (row.ControlCastingRange, body.Center, true);
        // An object that is set up again must not begin with its former driver.
        Player = null;
    }

    public override void InitControllersControllableObject()
    {
        base.InitControllersControllableObject();
        // Relies on InitData having added the capsule.
        Owner.Get<CapsuleCollider>()!.Enabled = true;
    }

    public void InitAngle()
    {
        // Without map data the present angle stays.
        if (MapObjectData is not null)
            Owner.WorldAngles = MapObjectData.Angle;
    }

    public override void OnSpawn()
    {
        // The id goes to the table here, so FieldIDInServer has to be set before the spawn.
        MapAnnounceTable.instance.OnControllableObjectSpawned(this, (int)FieldIDInServer);
        base.OnSpawn();
    }

    public void SetState(ControllableObjState state)
    {
        // Stored first, because Activate and the listeners may read it. Setting the same state
        // again repeats all that follows.
        State = state;

        // The player gives way to it, never it to him.
        if (CharacterManager.instance.Player is var player && player.Exists())
        {
            // The smaller number has the right of way: with the player at 50, the object gets 49
            // while it is driven and 48 otherwise.
            var lead = state == ControllableObjState.IN_CONTROL ? 1 : 2;
            Controllers.NavigationController.SetAvoidancePriority(player.Controllers.NavigationController.GetAvoidPriority() - lead);
        }
        if (state == ControllableObjState.NOT_IN_CONTROL)
            Activate();
        // Told last, when the range has already been renewed by Activate.
        OnStateCallback.DoEach(this);
    }

    public void WhenEntered(Collider other)
    {
        // An entry during someone's ride is dropped, not remembered; Activate makes up for it by
        // renewing the range.
        if (State == ControllableObjState.NOT_IN_CONTROL && ReachMarker.IsPlayer(other) && CanControllCondition)
            Offer(true);
    }

    public void WhenLeft(Collider other)
    {
        // Where ranges overlap, another object may have taken the slot meanwhile, and its offer
        // must survive.
        if (State == ControllableObjState.NOT_IN_CONTROL && ReachMarker.IsPlayer(other) && ControllableObjectManager.instance.PlayerControllableObject == this)
            Offer(false);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Owner.Tag = GameObjectTag.ControllableObject;
    }

    protected override void WhenEnabled()
    {
        if (EffectAdapter is var adapter && adapter.Exists())
            adapter.FadeIn(FadeInSeconds);
    }

    private void Activate()
    {
        SetAiState(AIStateTypes.Activation);

        // Who left while another player boarded it must not keep the button. Who stands beside it enters its range again, and is offered it.
        if (ControllableObjectManager.instance.PlayerControllableObject == this)
        {
            Offer(false);
            if (PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var buttons))
                buttons.UIActionSlotPad.RestoreReturnButtonState();
        }
        var range = Owner.Get<SphereCollider>()!;
        range.Enabled = false;
        range.Enabled = true;
    }

    /// <summary>
    /// Slot and button change together. Passing false empties the slot whoever is in it, so callers
    /// first check that it holds this object.
    /// </summary>
    private void Offer(bool isInReach)
    {
        ControllableObjectManager.instance.PlayerControllableObject = isInReach ? this : null;
        ReachMarker.ShowButton(ActionButtonState.Boarding, isInReach);
    }
}
