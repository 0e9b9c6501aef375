using System.Numerics;
using Engine;

/// <summary>
/// Leads the player somewhere in a battle and, until it is switched off, back there: when the way is done, or nothing can be done yet,
/// it tries again soon.
/// </summary>
public abstract class RepeatedWay
{
    private const float SecondsBetweenAttempts = 0.5f;

    private bool m_isOnWay;

    /// <summary>The player has switched it on.</summary>
    public bool IsOn { get; protected set; }

    /// <summary>The player steers, has chosen an enemy, or has been sent somewhere else meanwhile.</summary>
    protected bool IsOnAnotherWay => !m_isOnWay && (FieldManager.instance.IsTracing || HasChosenEnemy || PlayerController.TryGetCurrent(out var controller) && controller.IsSteered);

    /// <summary>He runs after that one, and does not turn round on his way.</summary>
    protected static bool HasChosenEnemy => PlayerController.TryGetCurrent(out var controller) && controller.IsManualTargetEnemy();

    protected static CharacterObject? Player => CharacterManager.instance is var characters && characters.Exists() ? characters.Player : null;

    private static FieldManager? Field => FieldManager.instance;

    /// <summary>The player's way home ends for it, unless he is on it already.</summary>
    protected static bool TryEndReturn()
    {
        if (Player is var player && player.Exists() && player.Controllers.ReturnController is { } home)
        {
            if (home.IsReturning)
                return false;
            if (home.IsReturnCasting)
                home.EndReturn(canceled: true);
        }
        return true;
    }

    /// <param name="force">Also in place of another way that the player is on, or of an enemy that he has chosen.</param>
    protected void TrySetOut(bool force = false)
    {
        if (force && PlayerController.TryGetCurrent(out var controller) && controller.IsManualTargetEnemy())
            controller.ClearManualTarget();
        var needToRetry = true;
        if (CanSetOut(force))
        {
            if (SetOut(out needToRetry))
            {
                m_isOnWay = true;
                FieldManager.instance.OnTracingClearEvent.Remove(OnTracingClear);
                FieldManager.instance.OnTracingClearEvent.Add(OnTracingClear);
            }
            else
            {
                StopWay();
            }
        }
        if (needToRetry)
            TrySetOutAfter(SecondsBetweenAttempts);
    }

    protected void TrySetOutAfter(float seconds)
    {
        Tweens.StopTagged(this);
        Tweens.Call(seconds, () => TrySetOut()).Timed(TweenClock.Unscaled).Tagged(this);
    }

    /// <summary>The present way ends, or the wait for it. Unless it is switched off too, another begins soon.</summary>
    protected void PauseWay()
    {
        StopWay();
        if (IsOn)
            TrySetOutAfter(SecondsBetweenAttempts);
    }

    /// <summary>The player goes no further.</summary>
    protected virtual void StopWay()
    {
        Tweens.StopTagged(this);
        if (m_isOnWay && Field.Exists())
            Field.ClearTracing(forceClear: false);
    }

    protected virtual bool CanSetOut(bool force)
    {
        if (!force && (FieldManager.instance.IsTracing || HasChosenEnemy))
            return false;
        return Player is var player && !player.Exists() || !player.IsDie() && IsFreeToMove(player);
    }

    /// <param name="needToRetry">An attempt shall follow soon.</param>
    protected abstract bool SetOut(out bool needToRetry);

    protected virtual void OnTracingClear()
    {
        if (Field.Exists())
            Field.OnTracingClearEvent.Remove(OnTracingClear);
        UI_MapChaseIndicator.Hide(resetType: true);
        m_isOnWay = false;
        if (IsOn)
            TrySetOutAfter(SecondsBetweenAttempts);
    }

    /// <summary>Not held, not in a vehicle, and not in the middle of a fight.</summary>
    protected static bool IsFreeToMove(CharacterObject player) => player.Controllers.MovingController.CanMove()
        && !(player.Controllers.BattleStateController.IsBattleMode
            && (!player.Controllers.BController.Exists() || player.Controllers.LivingObjectUtilityController.GetTarget().Exists()));

    protected static bool LeadTo(Vector3 place)
    {
        EndOtherWays();
        if (!FieldManager.instance.StartTracePosition(place, 0, TracingType.Position))
            return false;
        UI_MapChaseIndicator.Show(UI_MapChaseIndicator.TextType.Moving);
        return true;
    }

    protected static bool LeadTo(SceneObject actor)
    {
        EndOtherWays();
        FieldManager.instance.StartTraceMovingObject(actor);
        UI_MapChaseIndicator.Show(UI_MapChaseIndicator.TextType.Tracking);
        return true;
    }

    private static void EndOtherWays()
    {
        FieldManager.instance.SetPatrolAside();
        FieldManager.instance.ClearTracing(forceClear: false);
        if (PlayerController.TryGetCurrent(out var controller) && controller.IsAutoTypeQuest)
            controller.ResetAutoQuest();
    }
}
