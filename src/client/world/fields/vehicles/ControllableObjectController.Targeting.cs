/*
 * Keeps the target of a driven vehicle, which comes either from the driver's tap or from a search
 * for a monster in sight. A tap goes through On_SimpleTap to ManualTargeting, which stores it in
 * ManualTarget; UpdateAutoTarget searches only while no living manual target exists. Both pass
 * their result to the gauge, the ring marker and AutoTargetChangedEvent, so these show the same
 * target. The gauge loads asynchronously: until it arrives, a picked target is kept without one
 * and the automatic search waits.
 */
using System.Numerics;
using Engine;

// The driver picks a target, or has the monster in front of him as one.
public sealed partial class ControllableObjectController : ITargetingController
{
    private readonly TargetMarkers m_markers = new();
    private UI_TargetStatus? m_uiTargetStatus;
    private bool isUIAsyncLoading;

    /// <summary>Raised with the target that the screens are to show.</summary>
    public XAction<LivingObject?> AutoTargetChangedEvent { get; } = new();

    public LivingObject? ManualTarget { get; set; }

    /// <summary>Loaded on first use, and missing until it has arrived.</summary>
    public UI_TargetStatus? UITargetStatus
    {
        get
        {
            if (!m_uiTargetStatus.Exists() && !isUIAsyncLoading)
            {
                // Set before Load, so that a callback running at once would still leave it false;
                // while it is true, further reads ask for no second screen.
                isUIAsyncLoading = true;
                Load<UI_TargetStatus>(status =>
                {
                    (m_uiTargetStatus, isUIAsyncLoading) = (status, false);
                    status.Hide();
                });
            }
            return m_uiTargetStatus;
        }
    }

    /// <summary>
    /// Truncation to int makes a remainder such as 0.4 count as 0, and so as dead.
    /// </summary>
    public bool IsManualTargetExist() => ManualTarget.Exists() && (int)ManualTarget.LivingData.Health.Value != 0;

    public bool IsManualTargetEnemy() => IsManualTargetExist() && Controllers.BattleStateController.IsEnemyRelationWith(ManualTarget!);

    /// <summary>Picks a target; the present one again drops it.</summary>
    public void ManualTargeting(LivingObject? target)
    {
        // A vehicle without a driver cannot be picked, nor can the player's own character. Null
        // gets past the last test and clears the present choice.
        if (!Scene.Exists() || Scene.IsArenaPvpScene() || target == CharacterManager.instance.Player || target is ControllableObject other && !other.Player.Exists())
            return;

        Controllers.ReservationController!.ReleaseReservation();
        // With A chosen, picking A again gives null, and picking B gives B.
        ManualTarget = target == ManualTarget ? null : target;
        UpdateTopGaugeUI();
        m_markers.RingTarget = ManualTarget;
        Controllers.BattleStateController.RefreshBattleState(false);
        AutoTargetChangedEvent.Do(ManualTarget);
    }

    public void ClearManualTarget()
    {
        ManualTarget = null;
        AutoTargetChangedEvent.Do(null);
    }

    public void UpdateTopGaugeUI() => UpdateTopGaugeUI(ManualTarget);

    public void UpdateTopGaugeUI(LivingObject? target)
    {
        if (!target.Exists())
            HideTargetStatus();
        else if (!GameAppPrePlay.IsPrePlay && UITargetStatus is var status && status.Exists())
            status.Show(this, target);
    }

    public override void OnTargetChanged(LivingObject? oldTarget, LivingObject? newTarget)
    {
        // The old mark goes before the early return, so that losing a target without gaining
        // another removes it too.
        if (oldTarget.Exists())
            oldTarget.OnPlayerTarget(false);
        if (!newTarget.Exists())
            return;

        newTarget.OnPlayerTarget(true);
        if (newTarget.IsMob && !GameAppPrePlay.IsPrePlay)
            Vehicle.RelayAction(AIStateTypes.None, newTarget.ActorID);
    }

    protected override void EachLateFrame() => m_markers.Follow(IsManualTargetEnemy() ? ManualTarget : null);

    private void UpdateAutoTarget()
    {
        if (IsManualTargetExist() || API.FirstAttackLevel.IsNull || !UITargetStatus.Exists())
            return;

        var target = API_FindTargetMonster(Row.TargetSight);
        AutoTargetChangedEvent.Do(target);
        UpdateTopGaugeUI(target);
        m_markers.RingTarget = target;
    }

    private void HideTargetStatus()
    {
        // Asks the field and not the property, since hiding must not start a load.
        if (m_uiTargetStatus.Exists() && m_uiTargetStatus.IsVisible)
            m_uiTargetStatus.Hide();
    }

    private void On_SimpleTap(Gesture gesture)
    {
        if (CameraController.instance is var camera && camera.Exists() && camera.PressedActor is var actor && !LivingObject.IsNullOrDie(actor) && actor != m_Owner)
            ManualTargeting(actor);
    }

    private void ReleaseDistantTarget()
    {
        var limit = GameAppPrePlay.IsPrePlay ? GameAppPrePlay.instance.ManualTargetReleaseDistance : GameApp.instance.ManualTargetReleaseDistance;
        // A target exactly at the limit is kept.
        if (ManualTarget.Exists() && Vector3.Distance(Owner.Position, ManualTarget.Owner.Position) > limit)
            ClearManualTarget();
    }
}
