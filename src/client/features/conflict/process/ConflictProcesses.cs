/*
 * Gives each kind of field conflict its own process, which says what gauge a packet feeds, when
 * the automatic chase may set out and where it leads. CanSetOut is the gate and SetOut the act;
 * SetOut returns whether a chase has started and reports through needToRetry whether to try again.
 * The ground and base kinds walk to m_ChaseTargetArea, while the death match looks for an enemy
 * first and falls back on the area. The base kinds read the contested bases from the gauge, so
 * they know of none until that gauge exists.
 */
using System.Numerics;
using Engine;

/// <summary>Nothing is fought for.</summary>
public sealed class ConflictProcess_None : ConflictProcess
{
    public override E_FIELD_CONFLICT ConflictType => E_FIELD_CONFLICT.NONE;

    protected override void AddStates() { }

    protected override void UpdateGauge(Packet packet) { }

    protected override bool CanSetOut(bool force) => false;

    /// <summary>
    /// The assignment is also the return value, so both are false: nothing has started and nothing
    /// is to be tried again.
    /// </summary>
    protected override bool SetOut(out bool needToRetry) => needToRetry = false;
}

/// <summary>A conflict for ground: the chase leads to an area, and again when the player has left it.</summary>
public abstract class ConflictProcess_Area<TGauge> : ConflictProcess where TGauge : UI_Conflict_Gauge
{
    protected override void UpdateGauge(Packet packet) => UpdateGaugeUIFromServer<TGauge>(packet);

    /// <summary>
    /// Even a forced start is refused without a target area or while the player already stands in
    /// it. A missing player does not block it here, because the position is only tested for one who
    /// exists.
    /// </summary>
    protected override bool CanSetOut(bool force) => m_ChaseTargetArea.Exists()
        && !(Player is var player && player.Exists() && m_ChaseTargetArea.Includes(player.Owner.Position)) && base.CanSetOut(force);

    protected override bool SetOut(out bool needToRetry)
    {
        var hasStarted = StartAreaChase(m_ChaseTargetArea);
        // A chase that could not start asks for another try, and one that did start does not.
        needToRetry = !hasStarted;
        return hasStarted;
    }
}

public sealed class ConflictProcess_AreaConquest : ConflictProcess_Area<UI_Conflict_Gauge_AreaConquest>
{
    public override E_FIELD_CONFLICT ConflictType => E_FIELD_CONFLICT.AREA_CONQUEST;

    /// <summary>
    /// Takes the first area in the list that has the matching type; without one there is no target
    /// and CanSetOut refuses.
    /// </summary>
    protected override void FindAndSetDefaultChaseTarget() =>
        m_ChaseTargetArea = AreaManager.instance.AreaList.Find(static area => area.Type == ConflictManager.ConflictTypeToAreaType(E_FIELD_CONFLICT.AREA_CONQUEST));
}

public abstract class ConflictProcess_Bases<TGauge> : ConflictProcess_Area<TGauge> where TGauge : UI_Conflict_Gauge_BaseConquest
{
    /// <summary>
    /// Areas that cannot be found are dropped before the pairs are made, which is what the area!
    /// marks rely on. The chain is lazy, so ownership is compared with the selected realm when the
    /// result is enumerated, not when the property is read.
    /// </summary>
    protected override IEnumerable<(Area Area, bool IsOurs)> Bases => GaugeUI is TGauge gauge && gauge.Exists()
        ? gauge.BaseAreaIdIterator.Select(AreaManager.instance.GetArea).Where(static area => area.Exists()).Select(static area => (area!, area!.Realm == SceneDataTable.SelectedRealm))
        : [];
}

public class ConflictProcess_BaseConquest : ConflictProcess_Bases<UI_Conflict_Gauge_BaseConquest>
{
    public override E_FIELD_CONFLICT ConflictType => E_FIELD_CONFLICT.BASE_CONQUEST;
}

/// <summary>There is only one base.</summary>
public sealed class ConflictProcess_BaseConquest2 : ConflictProcess_BaseConquest
{
    public override E_FIELD_CONFLICT ConflictType => E_FIELD_CONFLICT.BASE_CONQUEST2;

    /// <summary>
    /// Asks the gauge for the bare id instead of going through Bases, so the answer does not depend
    /// on the area being found. Without this kind of gauge it is false.
    /// </summary>
    public override bool IsFoughtFor(int areaID) => GaugeUI is UI_Conflict_Gauge_BaseConquest2 gauge && gauge.Exists() && gauge.BaseAreaIdIterator.Contains(areaID);

    /// <summary>
    /// Names the gauge anew, because the inherited method would use the type that the parent class
    /// has fixed as TGauge.
    /// </summary>
    protected override void UpdateGauge(Packet packet) => UpdateGaugeUIFromServer<UI_Conflict_Gauge_BaseConquest2>(packet);
}

public sealed class ConflictProcess_HolyWar : ConflictProcess_Bases<UI_Conflict_Gauge_HolyWar>
{
    public override E_FIELD_CONFLICT ConflictType => E_FIELD_CONFLICT.HOLY_WAR;
}

/// <summary>The chase leads to the nearest enemy, and to the next when he has fallen.</summary>
public sealed class ConflictProcess_DeathMatchConquest : ConflictProcess
{
    /// <summary>0 for nobody.</summary>
    private uint m_ChaseActorID;

    public override E_FIELD_CONFLICT ConflictType => E_FIELD_CONFLICT.DEATH_MATCH;

    protected override void StopWay()
    {
        m_ChaseActorID = 0;
        base.StopWay();
    }

    protected override void UpdateGauge(Packet packet) => UpdateGaugeUIFromServer<UI_Conflict_Gauge_DeathMatch>(packet);

    protected override void FindAndSetDefaultChaseTarget() => m_ChaseTargetArea = ConflictManager.instance.CurrentConflictArea;

    protected override bool CanSetOut(bool force)
    {
        // A trace while m_ChaseActorID is 0 does not lead to an enemy, so it is left to finish, as
        // is a fight with a chosen enemy. Only force overrides the two.
        if (!force && (HasChosenEnemy || FieldManager.instance.IsTracing && m_ChaseActorID == 0))
            return false;
        // Lets the attempt through without a player: SetOut then returns false with needToRetry
        // true, so it is asked for again.
        if (Player is var player && !player.Exists())
            return true;
        if (player.IsDie() || !IsFreeToMove(player))
            return false;

        // An id that no longer leads to a character is forgotten here. One who is still there but
        // no longer fit as prey keeps his id until SetOut picks another.
        var chased = CharacterManager.instance.GetCharacterObjectByActorID(m_ChaseActorID);
        if (!chased.Exists())
            m_ChaseActorID = 0;
        // Nor does he set out again to whom he strikes already.
        return force || !IsPrey(player, chased) && !IsPrey(player, player.Controllers.LivingObjectUtilityController.GetAttackTarget() as CharacterObject);
    }

    protected override bool SetOut(out bool needToRetry)
    {
        // Stays true on all paths, even after a success, so the search is asked for again and can
        // pass on to another enemy.
        needToRetry = true;
        if (Player is var player && !player.Exists())
            return false;

        CharacterObject? nearest = null;
        // Squared distances keep the same order as real ones and need no root: enemies 3 and 5
        // metres away compare as 9 and 25. Of two equally near, the first in the list stays.
        var shortest = float.MaxValue;
        foreach (var character in CharacterManager.instance.CharacterList)
        {
            if (character.Exists() && character != player && character.Realm != player.Realm && IsPrey(player, character)
                && Vector3.DistanceSquared(character.Owner.Position, player.Owner.Position) is var distance && distance < shortest)
            {
                (nearest, shortest) = (character, distance);
            }
        }

        // Nobody comes to a fight in which nobody is.
        if (!nearest.Exists() && !ConflictManager.instance.IsPlayerInConflictArea())
            return StartAreaChase(m_ChaseTargetArea);

        // nearest is still null when the player is on the conflict's ground and no prey was found.
        // Reading nearest! relies on no chase being started for null.
        var hasStarted = StartCharacterObjectChase(nearest);
        m_ChaseActorID = hasStarted ? nearest!.ActorID : 0;
        return hasStarted;
    }

    /// <summary>
    /// A trace that is cleared must take the id with it, since CanSetOut reads a trace with a
    /// nonzero id as a chase after an enemy.
    /// </summary>
    protected override void OnTracingClear()
    {
        m_ChaseActorID = 0;
        base.OnTracingClear();
    }

    /// <summary>
    /// SetOut tests candidates with this and CanSetOut the present targets, so both agree on who is
    /// worth chasing.
    /// </summary>
    private static bool IsPrey(CharacterObject player, CharacterObject? character) => player.Controllers.LivingObjectUtilityController
        .IsTargetable(character, LivingObjectUtilityController.FindTargetOption.Targetable, DecisionTargetTypes.Enemy);
}
