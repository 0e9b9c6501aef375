/*
 * Takes what a client reports about its own character and the other actors it controls, checks it
 * against the state of the host, and passes it on to the other players there. Register ties each
 * kind of report to one handler. A handler first makes sure that the sender may speak for the
 * actor and that the positions are usable, then updates the actor, then broadcasts. A report that
 * fails a check is dropped: nothing changes and nobody is told. What is stored on the sender, such
 * as his route, area and zones, decides how later reports are judged.
 */
using BNLib;

namespace Server;

/// <summary>Shows the others on a host what a client does with the actors that it controls.</summary>
internal sealed class Relay : Feature
{
    /// <summary>
    /// Measured along the ground, so a difference in height does not count.
    /// </summary>
    private const float TakeOffReach = 15;

    /// <summary>
    /// Used again for each relayed action, so it has to be initialized before every read, and
    /// nothing may rely on its content after the next one.
    /// </summary>
    private readonly Pack record = new();

    /// <summary>Whose broken records the log has named, by the numbers of their characters.</summary>
    private readonly HashSet<long> senders = [];

    protected override void Register()
    {
        OnInHost<CS_CharacterMove>(Move);
        OnInHost<CS_CharacterWingState>(TakeOffOrLand);
        OnInHost<CS_CharacterWingFlyMove>(Fly);
        OnInHost<CS_CharacterRegion>(CrossBorder);
        OnInHost<CS_ActorClientState>(ChangeState);
        OnInHost<CS_ActorClientStateByAttack>(BeginAttack);
        OnInHost<CS_ActorClientStateBySkill>(Push);
        OnInHost<CS_ActorMoveSkill>(MoveBySkill);
        OnInHost<CS_ActorSyncEffect>(ShowEffect);
        OnInHost<CS_RelayAll>(ShowAction);

        // Reports for statistics, which this server does not keep.
        Ignore<CS_ActorUseTargetDash>();
        Ignore<CS_PlayerControlTypeUpdate>();
    }

    private static void Move(PlayerActor sender, CS_CharacterMove move)
    {
        // Checked before anything is stored, because a NaN would spoil each later distance that is
        // reckoned from this position.
        if (!move.stPos.IsValid || !move.stPosTarget.IsValid)
            return;
        if (move.charNo != 0 && move.charNo != sender.Character.Number)
        {
            // Of one who has just fallen or gone, a client may still tell a step.
            if (sender.FindControlled((uint)move.charNo) is not StandIn { IsDead: false } standIn)
                return;
            standIn.MoveTo(move.stPos);
            sender.Host.Broadcast(new SC_ActorMove { actorId = standIn.Id, pos = move.stPos, posTarget = move.stPosTarget }, except: sender);
            return;
        }
        if (sender.IsDead)
            return;
        // A step on the ground ends the flight. Flying reports that still follow are dropped until
        // the next take-off.
        sender.AirRoute = null;
        if (Areas.IsWarp(sender, move.stPos))
            sender.Position = move.stPos;
        else
            sender.MoveTo(move.stPos);
        // The vehicle goes where its driver goes. The others are told of Body, which is the
        // vehicle while he drives and the character otherwise.
        sender.Vehicle?.MoveTo(move.stPos);
        sender.Host.Broadcast(new SC_ActorMove { actorId = sender.Body.Id, pos = move.stPos, posTarget = move.stPosTarget }, except: sender);
    }

    private void TakeOffOrLand(PlayerActor sender, CS_CharacterWingState report)
    {
        // Taking off needs a permitted route, and landing needs a flight under way. A landing that
        // is told after a step has already cleared the route is therefore ignored.
        if (report.wingStateType == CharacterWingStateType.UP ? !MayFly(sender, report.flightObjectIndex) : sender.AirRoute is null)
            return;

        sender.AirRoute = report.wingStateType == CharacterWingStateType.UP ? report.flightObjectIndex : null;
        // Nobody is left out here, so the sender gets the result too.
        sender.Host.Broadcast(new SC_CharacterWingState
        {
            result = E_RESULT.SUCCESSED,
            actorId = sender.Id,
            wingStateType = report.wingStateType,
            flightObjectIndex = report.flightObjectIndex,
        });
    }

    /// <summary>With wings, from where a route of this map begins that is open to them.</summary>
    private bool MayFly(PlayerActor actor, int volume)
    {
        var (map, character) = (actor.Host.Map, actor.Character);
        var wing = character.State<Bag>()[character.State<Outfit>().Worn().Gear.snArr[(int)E_CHARACTER_EQUIP_SLOT.WING]];
        // A serial of 0 means that no wings are worn. A starting point without any limit rows is
        // open to all wings, since All holds for an empty sequence; with several rows, each must
        // be met.
        return wing.itemSerial != 0 && !actor.IsDead
            && Tables.Rows<MapAirRouteData>(map).FirstOrDefault(point => point.GroupRefVolume == volume) is { } start && actor.Position.DistanceTo(start.Position.ToPos3D()) <= TakeOffReach
            && Tables.Rows<WingLimitData>().Where(limit => limit.map_index == map.SceneID && limit.volume_index == volume).All(IsMet);

        bool IsMet(WingLimitData limit) => character.Level >= limit.limit_lv && wing.nLv >= limit.limit_wing_lv
            && (limit.GetQuestLimit(character.Realm) is var quest && (quest == 0 || World.Get<Quests>().HasCompleted(character, quest)));
    }

    /// <summary>Who dies on the way comes down all the same.</summary>
    private static void Fly(PlayerActor sender, CS_CharacterWingFlyMove move)
    {
        if (!move.stPos.IsValid || !move.stPosTarget.IsValid || sender.AirRoute is not { } route)
            return;
        // Only the character is moved, and the route stays set until he lands or takes a step on
        // the ground.
        sender.MoveTo(move.stPos);
        var notice = new SC_ActorFlyingMove { actorId = sender.Id, pos = move.stPos, posTarget = move.stPosTarget, flightObjectIndex = route };
        sender.Host.Broadcast(notice, except: sender);
    }

    private void CrossBorder(PlayerActor sender, CS_CharacterRegion report)
    {
        // Reports name regions by the index that IndexOf makes. Taking away IndexOf(0) leaves the
        // map's own id: IndexOf(7) - IndexOf(0) is 7. ConflictArea and Zones hold such ids, while
        // AreaIndex keeps the index as reported, for it goes back to clients in the actor's
        // record.
        var (isEntering, id) = (report.regionAction == E_REGION_ACTION.ENTER, (int)report.regionIndex - sender.Host.IndexOf(0));
        // Leaving an area changes nothing here; the last one stays until another is entered. A
        // zone is added only if this map has it, so invented ids cannot pile up in the set.
        if (report.regionType == E_REGION_TYPE.AREA && isEntering)
            sender.AreaIndex = (int)report.regionIndex;
        else if (report.regionType == E_REGION_TYPE.EVENT_AREA)
            sender.ConflictArea = isEntering ? id : 0;
        else if (report.regionType == E_REGION_TYPE.ZONE && !isEntering)
            sender.Zones.Remove(id);
        else if (report.regionType == E_REGION_TYPE.ZONE && Tables.Rows<ZoneData>(sender.Host.Map).Any(zone => zone.ID == id))
            sender.Zones.Add(id);
        // The event carries the sender alone, so his area and zones have to be up to date before
        // it is raised.
        if (isEntering)
            sender.WhenArrived(() => World.Raise(new RegionEntered(sender)));
        sender.Host.Broadcast(except: sender, message: new SC_CharacterRegion
        {
            charNo = sender.Character.Number,
            regionType = report.regionType,
            regionIndex = report.regionIndex,
            regionAction = report.regionAction,
        });
    }

    private static void ChangeState(PlayerActor sender, CS_ActorClientState report)
    {
        if (sender.FindControlled(report.actorId) is not { IsDead: false } actor)
            return;
        // Only the sender's own pose is kept, to be put into his record for those who come later.
        // For other controlled actors it is merely passed on.
        if (actor == sender)
            sender.ClientState = report.clientState;
        sender.Host.Broadcast(new SC_ActorClientState { actorId = actor.Id, clientState = report.clientState }, except: sender);
    }

    private static void BeginAttack(PlayerActor sender, CS_ActorClientStateByAttack report)
    {
        if (sender.FindControlled(report.attackerActorId) is not { IsDead: false } attacker)
            return;
        var notice = new SC_ActorClientStateByAttack { attackerActorId = attacker.Id, victimActorId = report.victimActorId, clientState = report.clientState };
        sender.Host.Broadcast(notice, except: sender);
    }

    private static void Push(PlayerActor sender, CS_ActorClientStateBySkill report)
    {
        // Two distances are checked, each at most 20 along the ground: from attacker to victim,
        // and from victim to the goal. A victim 15 away may be pushed by 18, but not by 21. The
        // goal needs no check of its own, as IsOneLeapFrom begins with IsValid. The attacker may
        // be dead already, the victim may not.
        if (sender.FindControlled(report.attackerActorId) is not { } attacker || sender.Host.Find(report.victimActorId) is not { IsDead: false } victim
            || !attacker.IsEnemyOf(victim) || !report.currentPos.IsValid || !report.currentDirection.IsValid
            || !report.targetPos.IsOneLeapFrom(victim.ReportedPosition) || !victim.ReportedPosition.IsOneLeapFrom(attacker.Body.Position))
        {
            return;
        }

        victim.MoveTo(report.targetPos);
        sender.Host.Broadcast(except: sender, message: new SC_ActorClientStateBySkill
        {
            eResult = E_RESULT.SUCCESSED,
            attackerActorId = attacker.Id,
            victimActorId = victim.Id,
            clientState = report.clientState,
            currentPos = report.currentPos,
            currentDirection = report.currentDirection,
            targetPos = report.targetPos,
            delay = report.delay,
            height = report.height,
        });
    }

    private static void MoveBySkill(PlayerActor sender, CS_ActorMoveSkill move)
    {
        // The leap is measured from the reported position, and IsOneLeapFrom also turns down a
        // goal that is NaN or too far out.
        if (sender.FindControlled(move.actorId) is not { IsDead: false } actor || !move.targetPos.IsOneLeapFrom(actor.ReportedPosition) || !float.IsFinite(move.time))
            return;
        actor.MoveTo(move.targetPos);
        sender.Host.Broadcast(new SC_ActorMoveSkill { actorId = actor.Id, targetPos = move.targetPos, time = move.time }, except: sender);
    }

    /// <summary>Of an actor that has just changed hands its former client may still tell something.</summary>
    private void ShowAction(PlayerActor sender, CS_RelayAll relay)
    {
        record.Init(relay.data);
        // The record must end exactly where the sender says it does. Bytes left over or missing
        // mean that it was misread, and then none of its values can be used.
        if (!CustomPacket.TryRead(record, out var action) || record.Offset != relay.dataLen || !action.Position.ToPos3D().IsValid || !action.Aim.ToPos3D().IsValid)
        {
            // Add is true only the first time, so a client that keeps sending broken records fills
            // no log.
            if (senders.Add(sender.Character.Number))
                Engine.Log.Warning($"{sender.Character.Name} tells an action of kind {action.Kind} that cannot be read. It goes no further.");
            return;
        }

        // An idle move of a monster names it by the map's index, so that is turned back into an id
        // first. Other kinds carry the id as it is.
        var id = action.Kind == CustomPacket.PacketType.MonsterIdleMove ? action.Subject - sender.Host.IndexOf(0) : action.Subject;
        // Where the action names a character, control is not enough: the actor found must be a
        // character with that very number.
        if (sender.FindControlled((uint)id) is not { } actor || action.NamesCharacter && !(actor is CharacterActor { Character: var character } && character.Number == id))
            return;

        // Who strikes while he runs reports no step after the last one.
        if (action.Kind == CustomPacket.PacketType.PlayerActionToActor && !actor.IsDead)
            actor.MoveTo(action.Position.ToPos3D());
        // The message goes out just as it came, not built anew, so all checks on its content have
        // to come before this.
        sender.Host.Broadcast(relay, except: sender);
    }

    private static void ShowEffect(PlayerActor sender, CS_ActorSyncEffect effect)
    {
        // The owner may be dead, unlike in ChangeState, so an effect still shows after his fall.
        if (sender.FindControlled(effect.ownerActorId) is null || !effect.ownerPosition.IsValid || !effect.ownerAngle.IsValid)
            return;
        sender.Host.Broadcast(except: sender, message: new SC_ActorSyncEffect
        {
            ownerActorId = effect.ownerActorId,
            ownerPosition = effect.ownerPosition,
            ownerAngle = effect.ownerAngle,
            skillIndex = effect.skillIndex,
            triggerIndex = effect.triggerIndex,
            effectIndex = effect.effectIndex,
        });
    }
}
