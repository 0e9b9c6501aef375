using System.Collections;
using System.Numerics;
using Engine;

// The dash that carries an actor up to its target before an attack.
public sealed partial class MovingController : ITriggerListener
{
    /// <summary>A dash that slides along an obstacle goes on, unless no more than this share of a step is left.</summary>
    private const float LeastHeadway = 0.1f;

    private Routine? updatDashCoroutine;

    /// <summary>Knocked about, stunned or dead: nothing carries him on to his target.</summary>
    private bool IsThrownOff => Controller.AIState is >= AIStateTypes.KnockBack and <= AIStateTypes.Die;

    public void StartDash(LivingObject target, SkillLevelDataBlock.Handle afterDashSkillLevelData, int layerMask, bool passCollider)
    {
        if (Actor.LivingData.MoveLock.IsLock || Actor.LivingData.ActionLock.IsLock || !IsLive)
            return;

        Controller.m_pathTweenLayerMask = layerMask;
        var reach = Controller.m_colliderRadius + target.Controllers!.BController!.m_colliderRadius + afterDashSkillLevelData.Distance;
        updatDashCoroutine = StartRoutine(CoDash(target, MathF.Max(reach, MinDistanceTo(target)), DashSettings.Current));
    }

    public void StopDash()
    {
        if (updatDashCoroutine is null)
            return;

        StopRoutine(updatDashCoroutine);
        updatDashCoroutine = null;
        OnStopDash();
    }

    /// <summary>A trigger on a layer that blocks the current move ends an arc and a dash. The range in which a vehicle is boarded does not.</summary>
    public void WhenEntered(Collider other)
    {
        if (m_Parent is null || !m_Parent.BController.Exists() || (Controller.m_pathTweenLayerMask & 1 << other.Owner.Layer) == 0 || other.Owner.Get<LivingObject>().Exists())
            return;

        Tweens.StopTagged(Owner, complete: true);
        StopDash();
    }

    private void OnStopDash() => Controller.OnDashEnd();

    private IEnumerator CoDash(LivingObject target, float stopDistance, DashSettings dash)
    {
        for (var elapsed = 0f; elapsed <= dash.MaxTime; elapsed += Clock.FixedStep)
        {
            yield return Wait.FixedStep;
            if (LivingObject.IsNullOrDie(target) || IsThrownOff)
                break;

            var offset = target.Owner.Position - Owner.Position;
            if (offset.LengthSquared() < stopDistance * stopDistance)
                break;

            var (before, step) = (Owner.Position, dash.SpeedAt(elapsed) * Clock.FixedStep);
            Translate(offset.Normalized() * step);
            Owner.LookAt(target.Owner.Position);

            // Something stands in the way.
            if (Vector3.Distance(before, Owner.Position) < LeastHeadway * step)
                break;
        }
        OnStopDash();
    }

    private readonly record struct DashSettings(float SpeedFrom, float SpeedTo, float SpeedDuration, Ease SpeedEase, float MaxTime)
    {
        public static DashSettings Current => GameAppPrePlay.IsPrePlay ? Of(GameAppPrePlay.instance) : Of(GameApp.instance);

        public float SpeedAt(float elapsed) => float.Lerp(SpeedFrom, SpeedTo, SpeedDuration > 0 ? SpeedEase.At(elapsed / SpeedDuration) : 1);

        private static DashSettings Of(GameAppPrePlay app) => new(app.DashSpeedFrom, app.DashSpeedTo, app.DashSpeedDuration, app.DashSpeedEase, app.DashMaxTime);

        private static DashSettings Of(GameApp app) => new(app.m_dashSpeedFrom, app.m_dashSpeedTo, app.m_dashSpeedDuration, app.m_dashSpeedEase, app.m_dashMaxTime);
    }
}
