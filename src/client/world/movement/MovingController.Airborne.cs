using System.Collections;
using System.Numerics;
using Engine;

// A launched actor slides over the ground while only its model rises and falls. The arcs are tagged with its scene object.
public sealed partial class MovingController
{
    public const int DEFAULT_AIRBORNE_DATA_INDEX = 10000;

    /// <summary>The height that a re-launch in the air is reported with.</summary>
    private const float OnAirHeight = -1;

    private const float LyingTime = 1;
    private const float RaiseTime = 1.5f;

    private AirborneData? m_AirborneData;
    private AirborneData? m_DefaultAirborneData;
    private Routine? CO_AirborneToIdle;
    private bool m_IsOnAir;

    /// <summary>From the launch until shortly after the landing.</summary>
    public bool IsOnAir => m_IsOnAir;

    private SceneObject Model => Actor.BaseObject.Exists() ? Actor.BaseObject : Owner;

    public void AirborneUsingTween(float dist, float delay, Vector3 direction, int layerMask, int airborneIndex, bool passCollider, float height) =>
        AirborneUsingTween(out _, dist, delay, direction, layerMask, airborneIndex, passCollider, height);

    /// <summary>Launches the actor from the ground; an unknown row does nothing.</summary>
    public void AirborneUsingTween(
        out Vector3 targetPos, float dist, float delay, Vector3 direction, int layerMask, int airborneIndex, bool passCollider, float height)
    {
        targetPos = Owner.Position;
        m_AirborneData = AirborneDataTable.instance.GetItemFromPool(airborneIndex);
        if (m_AirborneData is not { } arc)
            return;

        var time = arc.GroundUpDuration + arc.GroundDownDuration;
        MoveUsingTweener(out targetPos, dist, time, delay, direction, layerMask, arc.KnockbackEase, passCollider, eMoveReason: enumMoveReason.airborne);
        HitOnGroundUsingTween(height);
    }

    public void AirborneToUsingTween(Vector3 targetPos, float delay, int layerMask, int airborneIndex, bool passCollider, float height) =>
        AirborneUsingTween(Vector3.Distance(Owner.Position, targetPos), delay, DirectionTo(targetPos), layerMask, airborneIndex, passCollider, height);

    /// <summary>Launches the actor again if it is in the air.</summary>
    /// <param name="height">What the move is reported with: −1 after a re-launch, else 0.</param>
    public bool AirborneUsingTween_OnAir(out Vector3 targetPos, Vector3 direction, out float height, int layerMask)
    {
        (targetPos, height) = (Owner.Position, 0);
        if (!m_IsOnAir || m_DefaultAirborneData is not { } arc)
            return false;

        var delay = arc.AirUpDuration + arc.AirDownDuration;
        MoveUsingTweener(out targetPos, arc.AirKnockbackDistance, 0, delay, direction, layerMask, arc.KnockbackEase, false, eMoveReason: enumMoveReason.airborne);
        HitOnAirborneUsingTween();
        height = OnAirHeight;
        return true;
    }

    public void AirborneToUsingTween(Vector3 targetPos, int layerMask, bool passCollider) =>
        AirborneUsingTween_OnAir(out _, DirectionTo(targetPos), out _, layerMask);

    /// <summary>Launches the actor as from the air, wherever it is.</summary>
    public void AirborneToUsingTween_OnAir(Vector3 targetPos, float delay, int layerMask, bool passCollider)
    {
        if (m_DefaultAirborneData is not { } arc)
            return;

        MoveUsingTweener(arc.AirKnockbackDistance, arc.AirUpDuration + arc.AirDownDuration, delay, DirectionTo(targetPos), layerMask, arc.KnockbackEase, false);
        HitOnAirborneUsingTween();
    }

    public void HitOnGroundUsingTween(float height)
    {
        if (m_AirborneData is { } arc)
            PlayArc(0, height, (arc.GroundUpDuration, arc.GroundUpEase), (arc.GroundDownDuration, arc.GroundDownEase));
    }

    /// <returns>The local height of the peak.</returns>
    public float HitOnAirborneUsingTween()
    {
        if ((m_AirborneData ??= m_DefaultAirborneData) is not { } arc)
            return 0;

        PlayArc(arc.AirHeightFrom, arc.AirHeightTo, (arc.AirUpDuration, arc.AirUpEase), (arc.AirDownDuration, arc.AirDownEase));
        return arc.AirHeightTo / Controller.scale;
    }

    /// <summary>Stops the arc and the landing, so that a new hit replaces them.</summary>
    public void ClearExistAirborneProcess()
    {
        StopRoutine(CO_AirborneToIdle);
        CO_AirborneToIdle = null;
        Tweens.StopTagged(Owner);
    }

    /// <summary>Puts the actor on the ground at once. Nothing of the launch is left to change its motion or its state later.</summary>
    public void Land()
    {
        ClearExistAirborneProcess();
        m_IsOnAir = false;
        var model = Model;
        model.LocalPosition = model.LocalPosition with { Y = 0 };
    }

    private void PlayArc(float from, float peak, (float Time, Ease Ease) rise, (float Time, Ease Ease) fall)
    {
        ClearExistAirborneProcess();
        var model = Model;
        model.LocalPosition = model.LocalPosition with { Y = from / Controller.scale };
        model.RaiseTo(peak / Controller.scale, rise.Time).Eased(rise.Ease).Tagged(Owner).WhenComplete(() =>
        {
            Animation?.SetAnimState(AnimState.AirborneDown);
            model.RaiseTo(0, fall.Time).Eased(fall.Ease).Tagged(Owner).WhenComplete(CompleteToGround);
        });

        Animation?.ClearAllAnimFlag();
        Animation?.SetAnimState(AnimState.AirborneUp);
        m_IsOnAir = true;
    }

    private void CompleteToGround()
    {
        Animation?.ClearAllAnimFlag();
        Animation?.SetAnimState(AnimState.AirborneBounce);
        if (Owner.IsLive)
        {
            CO_AirborneToIdle = StartRoutine(CompleteBounce());
            return;
        }

        m_IsOnAir = false;
        m_Parent.LivingObjectUtilityController.SetAiState(AIStateTypes.Idle, false, false);
    }

    private IEnumerator CompleteBounce()
    {
        yield return Wait.Seconds(GameAppPrePlay.IsPrePlay ? GameAppPrePlay.instance.AirborneTime : GameApp.instance.m_airborneTime);
        m_IsOnAir = false;
        yield return Wait.Seconds(LyingTime);
        if (m_Parent.LivingObjectUtilityController.IsDead())
            yield break;

        Animation?.SetAnimState(AnimState.Raise);
        yield return Wait.Seconds(RaiseTime);
        m_Parent.LivingObjectUtilityController.SetAiState(AIStateTypes.Idle, false, false);
    }
}
