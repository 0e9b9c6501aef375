using System.Numerics;
using Engine;

/// <summary>
/// Leads the player to a place or an actor of a battle and, until it is switched off, back there: when the way is done, or nothing
/// can be done yet, it tries again soon.
/// </summary>
public sealed class AutoChase
{
    private const float SecondsBetweenAttempts = 0.5f, Nearness = 3;

    private MapObjectData? m_target;
    private bool m_isLeading;

    public bool IsOn { get; private set; }

    private static CharacterObject? Player => CharacterManager.instance is var characters && characters.Exists() ? characters.Player : null;
    private static FieldManager? Field => FieldManager.instance;

    /// <summary>The player's way home ends for it, unless he is on it already.</summary>
    public static bool MayBegin()
    {
        if (SceneManager.instance.IsLockStartBattlePlayTypeData())
            return false;
        if (Player is var player && player.Exists() && player.Controllers.ReturnController is { } home)
        {
            if (home.IsReturning)
                return false;
            if (home.IsReturnCasting)
                home.EndReturn(canceled: true);
        }
        return true;
    }

    public void Begin(MapObjectData target)
    {
        (IsOn, m_target) = (true, target);
        Try(isForced: true);
    }

    public void End()
    {
        IsOn = false;
        Pause();
    }

    /// <summary>The present way ends. Unless it is switched off too, another begins soon.</summary>
    public void Pause()
    {
        Tweens.StopTagged(this);
        if (m_isLeading && Field.Exists())
            Field.ClearTracing(forceClear: false);
    }

    /// <param name="isForced">Also in place of another way that the player is on.</param>
    private void Try(bool isForced)
    {
        if (CanLead(isForced))
        {
            if (Lead(m_target!))
            {
                m_isLeading = true;
                FieldManager.instance.OnTracingClearEvent.Remove(OnTracingClear);
                FieldManager.instance.OnTracingClearEvent.Add(OnTracingClear);
                return;
            }
            Pause();
        }
        TryAgainSoon();
    }

    private void TryAgainSoon()
    {
        Tweens.StopTagged(this);
        Tweens.Call(SecondsBetweenAttempts, () => Try(isForced: false)).Timed(TweenClock.Unscaled).Tagged(this);
    }

    private bool CanLead(bool isForced)
    {
        if (m_target is null || (!isForced && FieldManager.instance.IsTracing))
            return false;
        if (Player is var player && !player.Exists())
            return true;

        var place = m_target.MapObject.Exists() ? m_target.MapObject.Position : m_target.Position;
        return Vector3.DistanceSquared(player.Owner.Position, place) > Nearness * Nearness && !player.IsDie() && player.LivingData.MoveLock.IsUnlock
            && !(player.Controllers.BattleStateController.IsBattleMode
                && (!player.Controllers.BController.Exists() || player.Controllers.LivingObjectUtilityController.GetTarget().Exists()));
    }

    private static bool Lead(MapObjectData target)
    {
        var field = FieldManager.instance;
        field.ClearTracing(forceClear: false);
        var hasController = PlayerController.TryGetCurrent(out var controller);
        if (hasController && controller!.IsAutoTypeQuest)
            controller.ResetAutoQuest();
        if (target.MapObject.Exists())
        {
            field.StartTraceMovingObject(target.MapObject);
            UI_MapChaseIndicator.Show(UI_MapChaseIndicator.TextType.Tracking);
            return true;
        }

        if (!hasController || !controller!.APIMoving.CanMove() || !field.StartTracePosition(target.Position, 0, TracingType.Position))
            return false;
        UI_MapChaseIndicator.Show(UI_MapChaseIndicator.TextType.Moving);
        return true;
    }

    private void OnTracingClear()
    {
        if (Field.Exists())
            Field.OnTracingClearEvent.Remove(OnTracingClear);
        UI_MapChaseIndicator.Hide(resetType: true);
        m_isLeading = false;
        if (IsOn)
            TryAgainSoon();
    }
}
