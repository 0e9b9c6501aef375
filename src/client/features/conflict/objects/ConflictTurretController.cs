/*
 * Wakes or rests a turret by the current conflict: each change of state while it is enabled calls
 * WakeOrRest, and NeedToActivate gives the condition.
 */
using Engine;

/// <summary>A realm's turret, which wakes while ground or bases are fought for.</summary>
[NamedController]
public sealed class ConflictTurretController : TurretController
{
    /// <summary>
    /// Both properties must match, so in HOLY_WAR or DEATH_MATCH the answer is false even during
    /// the fight.
    /// </summary>
    protected override bool NeedToActivate() => ConflictManager.instance is
    {
        CurrentConflictStateType: E_CONFLICT_EVENT_STATE.IN_PROGRESS,
        CurrentConflictType: E_FIELD_CONFLICT.AREA_CONQUEST or E_FIELD_CONFLICT.BASE_CONQUEST or E_FIELD_CONFLICT.BASE_CONQUEST2,
    };

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        ConflictManager.instance.OnConflictStateChanaged.Add(OnConflictStateChanaged);
    }

    protected override void WhenDisabled()
    {
        ConflictManager.instance.OnConflictStateChanaged.Remove(OnConflictStateChanaged);
        base.WhenDisabled();
    }

    private void OnConflictStateChanaged(E_FIELD_CONFLICT type, E_CONFLICT_EVENT_STATE state) => WakeOrRest();
}
