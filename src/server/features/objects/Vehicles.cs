using static ControllableObjectDataRecord;
using static ControllableObjState;

namespace Server;

/// <summary>A siege engine. While it is driven it fights on its rider's side, and takes the blows that are meant for him.</summary>
internal sealed class Vehicle : Actor
{
    public Vehicle(MapHost host, MapObjectData place, ControllableObjectDataRecord row) : base(host, (uint)place.ID)
    {
        (Row, Home) = (row, place.Position.ToPos3D());
        BaseStatus = host.World.Get<Stats>().Of(row);
        Skills = [.. Server.Skills.FirstLevels([row.SkillAttack01, row.Skill01, row.Skill02, row.Skill03, row.Skill04])];
        (Position, Health) = (Home, MaxHealth);
    }

    public ControllableObjectDataRecord Row { get; }
    public Pos3D Home { get; }
    public ControllableObjState State { get; set; }

    /// <summary>Who boards or drives it.</summary>
    public PlayerActor? Rider { get; set; }

    /// <summary>Counts the boardings, so that a timer can tell whether its ride still lasts.</summary>
    public int Rides { get; set; }

    public override PlayerActor? Controller => State == IN_CONTROL ? Rider : null;
    public override CharacterActor? Fighter => Controller;
    public override E_REALM Realm => Controller?.Realm ?? E_REALM.NONE;
    public override bool IsAttackable => Controller is not null;

    /// <summary>Without ratings, as clients know none of a vehicle.</summary>
    public override Combatant AsCombatant() =>
        AsCombatant(LivingObjectTypes.ControllableObject) with { IsUser = true, TotalAttack = 0, TotalDefence = 0 };

    public override ActorInfo Describe() => Describe(ActorInfo.Type.CONTROLLABLE_OBJ, new ControllableObjActorInfo
    {
        fieldObjIndex = Host.IndexOf((int)Id),
        controllableObjIdx = Row.Index,
        state = State,
        ownerActorId = Controller?.Id ?? 0,
    });
}

/// <summary>Boarding and leaving. However a ride ends, the vehicle dies, which lets the rider out; a new one comes later.</summary>
internal sealed class Vehicles : Feature
{
    /// <summary>The last report of a player's position is a moment old.</summary>
    private const float ReachTolerance = 2.5f;

    private static readonly TimeSpan RespawnDelay = TimeSpan.FromSeconds(20);

    protected override void Register()
    {
        OnInHost<CS_ControllableObjEmbarkStart>(BeginBoarding);
        OnInHost<CS_ControllableObjDisembark>(Leave);
        When<HostOpened>(opened => Park(opened.Host));
        When<HostEntered>(entered => entered.Actor.Show(entered.Actor.Host.Actors.OfType<Vehicle>()));
        When<HostLeft>(left => Abandon(left.Actor));
        When<Died>(OnDied);
    }

    /// <summary>What he boards or drives.</summary>
    public static Vehicle? VehicleOf(Actor rider) => rider.Host.Actors.OfType<Vehicle>().FirstOrDefault(vehicle => vehicle.Rider == rider);

    /// <summary>Not who is transformed: his client could not end that while he is hidden.</summary>
    private bool MayBoard(PlayerActor player, Vehicle vehicle) =>
        !player.IsDead && !World.Get<Transformations>().IsUnderWay(player.Character) &&
        player.Position.DistanceTo(vehicle.Position) <= vehicle.Row.ControlCastingRange * vehicle.Row.Scale + ReachTolerance &&
        vehicle.Row.ControlCondType switch
        {
            ControlCondTypes.None => true,
            ControlCondTypes.Realm => (int)player.Realm == vehicle.Row.ControlCondValue,
            ControlCondTypes.Level => player.Character.Level >= vehicle.Row.ControlCondValue,
            ControlCondTypes.QuestGroup => World.Get<Quests>().HasCompleted(player.Character, vehicle.Row.ControlCondValue),
            ControlCondTypes.HardCodeSiegeParty => vehicle.Host.Rules.HasWeapon(player, vehicle),
            _ => false,
        };

    /// <summary>The protocol has no refusal.</summary>
    private void BeginBoarding(PlayerActor player, CS_ControllableObjEmbarkStart request)
    {
        if (player.Host.Find(request.targetActorId) is not Vehicle { State: NOT_IN_CONTROL } vehicle || !MayBoard(player, vehicle) || VehicleOf(player) is not null)
            return;

        (vehicle.State, vehicle.Rider) = (TAKING_CONTROL, player);
        vehicle.Rides++;
        player.Host.Broadcast(new SC_ControllableObjEmbarkStart { playerActorId = player.Id, targetActorId = vehicle.Id });
        LaterInRide(vehicle, vehicle.Row.ControCastingSec, () => FinishBoarding(player, vehicle));
    }

    private static void FinishBoarding(PlayerActor player, Vehicle vehicle)
    {
        (vehicle.State, player.Vehicle, player.Position) = (IN_CONTROL, vehicle, vehicle.Position);
        player.Host.Broadcast(new SC_ControllableObjEmbarkFinish { playerActorId = player.Id, targetActorId = vehicle.Id });
        if (vehicle.Row.ControlDurationSec > 0)
            LaterInRide(vehicle, vehicle.Row.ControlDurationSec, () => Wreck(vehicle));
    }

    private static void LaterInRide(Vehicle vehicle, float seconds, Action work)
    {
        var ride = vehicle.Rides;
        vehicle.Host.After(TimeSpan.FromSeconds(seconds), () =>
        {
            if (vehicle.Rides == ride && vehicle.Rider is not null)
                work();
        });
    }

    private static void Leave(PlayerActor player, CS_ControllableObjDisembark request)
    {
        // Also a request that comes too late is answered, as the client waits behind a lock.
        player.Send(new SC_ControllableObjDisembark { playerActorId = player.Id, targetActorId = player.Vehicle?.Id ?? 0 });
        if (player.Vehicle is { Row.CanDisembark: > 0 } vehicle)
            Wreck(vehicle);
    }

    private static void OnDied(Died died)
    {
        if (died.Victim is Vehicle vehicle)
            EndRide(vehicle);
        else if (died.Victim is PlayerActor)
            Abandon(died.Victim);
    }

    /// <summary>Who falls, leaves or is put elsewhere drives no further.</summary>
    public static void Abandon(Actor rider)
    {
        if (VehicleOf(rider) is not { } vehicle)
            return;

        if (vehicle.State == IN_CONTROL)
            Wreck(vehicle);
        else
            Free(vehicle);
    }

    private static void Wreck(Vehicle vehicle)
    {
        vehicle.Health = 0;
        vehicle.Host.Broadcast(new SC_ActorDead { actorId = vehicle.Id });
        States.RemoveAll(vehicle);
        EndRide(vehicle);
    }

    private static void EndRide(Vehicle vehicle)
    {
        vehicle.Rider?.Vehicle = null;
        (vehicle.State, vehicle.Rider) = (INACTIVE, null);
        vehicle.Host.After(RespawnDelay, () =>
        {
            vehicle.Position = vehicle.Home;
            vehicle.Respawn();
            Free(vehicle);
        });
    }

    private static void Free(Vehicle vehicle)
    {
        (vehicle.State, vehicle.Rider) = (NOT_IN_CONTROL, null);
        vehicle.Host.Broadcast(new SC_ControllableObjActivated { controlObjActorId = vehicle.Id });
    }

    private void Park(MapHost host)
    {
        foreach (var (place, row) in Tables.Placed<ControllableObjectDataRecord>(host.Map, MapObjectData.DataType.ControllableObject))
            host.Add(new Vehicle(host, place, row));
    }
}
