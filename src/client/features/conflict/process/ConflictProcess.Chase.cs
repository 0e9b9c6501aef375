using Engine;
using static E_CONFLICT_EVENT_STATE;

// The automatic chase. Once it is on it keeps itself going: when the way is done, or nothing can be done yet, it tries again soon.
public abstract partial class ConflictProcess
{
    private const float SecondsBetweenAttempts = 0.5f;

    private bool m_IsConflictChasing;

    public bool UseAutoConflictChase { get; private set; }

    /// <summary>Where the chase leads.</summary>
    protected Area? m_ChaseTargetArea { get; set; }

    protected static CharacterObject? Player => CharacterManager.instance is var characters && characters.Exists() ? characters.Player : null;

    private static FieldManager? Field => FieldManager.instance;

    public void ToggleAutoConflictChase()
    {
        if (UseAutoConflictChase)
            StopAutoConflictChase();
        else
            StartAutoConflictChase(null);
    }

    /// <param name="targetArea">Null for what the type of conflict leads to.</param>
    /// <returns>False when the chase is not possible now.</returns>
    public bool StartAutoConflictChase(Area? targetArea)
    {
        UseAutoConflictChase = false;
        if (ConflictStateType != IN_PROGRESS)
            return false;

        if (Player is var player && player.Exists() && player.Controllers.ReturnController is { } home)
        {
            if (home.IsReturning)
                return false;
            if (home.IsReturnCasting)
                home.EndReturn(canceled: true);
        }
        if (SceneManager.instance.IsLockStartBattlePlayTypeData())
            return true;

        if (targetArea.Exists())
            m_ChaseTargetArea = targetArea;
        else
            FindAndSetDefaultChaseTarget();
        UseAutoConflictChase = true;
        if (GaugeUI.Exists())
            GaugeUI.StartAutoConflictChaseIndicator(m_ChaseTargetArea);
        UserDataStorage.BattleInfo.SetToPrimaryPlayType();
        TryStartConflictChase(forceChase: true);
        return true;
    }

    public void StopAutoConflictChase()
    {
        UseAutoConflictChase = false;
        if (GaugeUI.Exists())
            GaugeUI.StopAutoConflictChaseIndicator();
        StopConflictChase();
    }

    public void TryStartConflictChase(bool forceChase = false)
    {
        var needToRetry = true;
        if (CanConflictChase(forceChase))
        {
            if (StartConflictChase(out needToRetry))
            {
                m_IsConflictChasing = true;
                FieldManager.instance.OnTracingClearEvent.Remove(OnTracingClear);
                FieldManager.instance.OnTracingClearEvent.Add(OnTracingClear);
            }
            else
            {
                StopConflictChase();
            }
        }
        if (needToRetry)
            TryStartConflictChaseAfter(SecondsBetweenAttempts);
    }

    public void TryStartConflictChaseAfter(float seconds)
    {
        Tweens.StopTagged(this);
        Tweens.Call(seconds, () => TryStartConflictChase()).Timed(TweenClock.Unscaled).Tagged(this);
    }

    public virtual void StopConflictChase()
    {
        Tweens.StopTagged(this);
        if (m_IsConflictChasing && Field.Exists())
            Field.ClearTracing(forceClear: false);
    }

    protected virtual void FindAndSetDefaultChaseTarget() => m_ChaseTargetArea = null;

    /// <param name="forceChase">Also in place of another way that the player is on.</param>
    protected virtual bool CanConflictChase(bool forceChase)
    {
        if (!forceChase && FieldManager.instance.IsTracing)
            return false;
        return Player is var player && !player.Exists() || !player.IsDie() && IsFreeToMove(player);
    }

    /// <param name="needToRetry">An attempt shall follow soon.</param>
    protected abstract bool StartConflictChase(out bool needToRetry);

    protected virtual void OnTracingClear()
    {
        if (Field.Exists())
            Field.OnTracingClearEvent.Remove(OnTracingClear);
        UI_MapChaseIndicator.Hide(resetType: true);
        m_IsConflictChasing = false;
        if (UseAutoConflictChase)
            TryStartConflictChaseAfter(SecondsBetweenAttempts);
    }

    /// <summary>Not held, and not in the middle of a fight.</summary>
    protected static bool IsFreeToMove(CharacterObject player) => player.LivingData.MoveLock.IsUnlock
        && !(player.Controllers.BattleStateController.IsBattleMode && player.Controllers.LivingObjectUtilityController.GetTarget().Exists());

    protected static bool StartAreaChase(Area? area)
    {
        if (!area.Exists())
            return false;

        PrepareConflictChase();
        var place = area.Owner.Position;
        if (!PlayerController.TryGetCurrent(out var controller) || !controller.APIMoving.CanMove() || controller.APINav.CanNavigation(ref place) != CanNavigationResults.Ok
            || !FieldManager.instance.StartTracePosition(area.Owner.Position, 0, TracingType.Position))
        {
            return false;
        }
        UI_MapChaseIndicator.Show(UI_MapChaseIndicator.TextType.Moving);
        return true;
    }

    protected static bool StartCharacterObjectChase(CharacterObject? character)
    {
        if (!character.Exists())
            return false;

        PrepareConflictChase();
        FieldManager.instance.StartTraceMovingObject(character.Owner);
        UI_MapChaseIndicator.Show(UI_MapChaseIndicator.TextType.Tracking);
        return true;
    }

    private static void PrepareConflictChase()
    {
        FieldManager.instance.ClearTracing(forceClear: false);
        if (PlayerController.TryGetCurrent(out var controller) && controller.IsAutoTypeQuest)
            controller.ResetAutoQuest();
    }
}
