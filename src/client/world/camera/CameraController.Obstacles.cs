using System.Numerics;
using Engine;

// The camera follows slopes, stays above the ground and in front of walls; what still stands between it and the actor opens.
public sealed partial class CameraController
{
    private const float SlopeCheckInterval = 0.1f;

    /// <summary>Degrees by which a slope must change the pitch to count.</summary>
    private const float SlopeTolerance = 3;
    private const float ProbeHeight = 3, HighProbeHeight = 100;
    private const float FloorClearance = 1;

    /// <summary>A camera that is too low rises as if it were swiped by so many pixels a second for each metre.</summary>
    private const float LiftPixels = 300;
    private const float Girth = 0.5f;

    /// <summary>How far behind the camera a body may begin in which it stands, and the room that it needs: at least that, and a quarter of its distance.</summary>
    private const float BehindEye = 10, EyeRoom = 1.2f, EyeShare = 0.25f;

    /// <summary>What fades does so in a fifth of a second.</summary>
    private const float FadeRate = 5;

    private readonly HashSet<Visual> m_hitVisuals = [], m_eyeVisuals = [], m_fadedVisuals = [];
    private readonly List<Visual> m_visualsOfHit = [];
    private float m_VerticalTargetAngleAdjustTick;

    /// <summary>The part of its way back from the actor that the ground leaves to it.</summary>
    private float m_freeShare = 1, m_freeShareVelocity;
    private float m_RoamingNPCTransparentAlpha;
    private HashSet<RoamingNPCObject> m_HitRoamingNpcObjects = [];
    private HashSet<RoamingNPCObject> m_TransparentRoamingNpcObjects = [];

    private static SceneLayerMaskCollection Masks => SceneManager.instance.LayerMasks;

    /// <summary>The height of the ground below a point, or a little above it.</summary>
    internal static bool FindGround(Vector3 position, out float height, float probeHeight = ProbeHeight)
    {
        height = SceneManager.GetPositionOnMap(position, out bool isHit, probeHeight).Y;
        return isHit;
    }

    private static bool IsAttackAndSkillState(AIStateTypes state) => state is >= AIStateTypes.Attack and <= AIStateTypes.SpecialSkill02 or AIStateTypes.SkillFury;

    private static Vector3 GetSlopePoint(Vector3 origin, Vector3 normalizedDirection, float distance) =>
        Physics.CastRay(origin, normalizedDirection, distance, Masks.Map, out CastHit hit)
            ? hit.Point
            : SceneManager.GetPositionOnMap(origin + normalizedDirection * distance, ProbeHeight);

    private void InitOccluders() =>
        m_RoamingNPCTransparentAlpha = ClientConfigDataTable.instance.FindFloatValue(ClientConfigData.Keys.RoamingNPC.TransparentAmount, 1);

    /// <summary>Nothing is in the way: what has faded comes back.</summary>
    private void RestoreOccluders()
    {
        if (CameraComponent.Exists())
            CameraComponent.OpenLayers = 0;
        m_hitVisuals.Clear();
        m_eyeVisuals.Clear();
        FadeVisuals();
        RestoreRoamingNPCs();
    }

    private void AdjustVerticalTargetAngle()
    {
        if (!Setting.UseHeightAdjust || (m_VerticalTargetAngleAdjustTick -= Clock.Delta) > 0)
            return;

        m_VerticalTargetAngleAdjustTick = SlopeCheckInterval;
        var slope = (GetSlopeAngle(2) + GetSlopeAngle(4) + GetSlopeAngle(8)) / 3;
        var action = Player!.APIMoving.IsSprinting ? Setting.AdjustAngleSprint : IsAttackAndSkillState(Player.AIState) ? Setting.AdjustAngleAttack : 0;
        var target = Setting.DefaultCameraAngle + action - slope * Setting.AdjustFactorSlope;
        if (MathF.Abs(target - m_CameraAngleVerticalTarget) > SlopeTolerance)
            m_CameraAngleVerticalTarget = target;
    }

    /// <summary>Positive where the ground rises ahead, as seen from the camera.</summary>
    private float GetSlopeAngle(float distanceScale)
    {
        var (origin, ahead) = (ActorPosition.AddOffset(0, 0.5f, 0), (ActorPosition - Owner.Position).Heading());
        var rise = GetSlopePoint(origin, ahead, distanceScale) - GetSlopePoint(origin, -ahead, distanceScale);
        return MathF.CopySign(rise.AngleTo(ahead), rise.Y);
    }

    private void AdjustCameraAngleWithMapHeight()
    {
        if (IsGesturing)
            return;

        var target = m_CameraAngleVerticalTarget;
        if (Setting.UseHeightAdjust && FindGround(Owner.Position, out var ground) && ground + FloorClearance - Owner.Position.Y is >= 0 and var depth)
            target = Math.Clamp(m_CameraAngleVerticalAdjusted + vertAngleFactor * LiftPixels * Clock.Delta * depth, -PitchLimit, PitchLimit);
        else if (m_AutoRotationDisableTimerTick > 0 || target < m_CameraAngleVerticalAdjusted && IsCameraUnderMap(target, out _))
            return;
        m_CameraAngleVerticalAdjusted = Damping.Step(m_CameraAngleVerticalAdjusted, target, ref m_cameraAngleVelocity, SmoothTime);
    }

    /// <param name="fMapFloor">The least height that the camera may have there.</param>
    private bool IsCameraUnderMap(float angleForTest, out float fMapFloor)
    {
        fMapFloor = 0;
        if (!Player.Exists())
            return false;

        var place = PlaceAt(angleForTest);
        if (!FindGround(place, out var ground) && !FindGround(place, out ground, HighProbeHeight))
            return false;

        fMapFloor = MathF.Max(place.Y, ground + FloorClearance);
        return place.Y < ground + FloorClearance;
    }

    /// <summary>The pitch that puts the camera at a height.</summary>
    private float PitchAtHeight(float height) => MathF.Min(PitchLimit, MathF.Asin(Math.Clamp((height - m_playerHeight) / m_cameraDist, -1, 1)) * Angles.ToDegrees);

    /// <summary>Comes in front of the ground or a cliff that lies between it and the actor, but never into him, and glides back.</summary>
    private void AdjustCameraDistance()
    {
        const float Nearest = 2;
        var lookAt = GetLookAt();
        var way = Owner.Position - lookAt;
        var share = PhysicsUtility.SphereCastAll(lookAt, Girth, way, way.Length(), Masks.Map) is [var wall, ..] ? MathF.Min(MathF.Max(wall.Distance, Nearest) / way.Length(), 1) : 1;
        // Any frame behind the surface would show black. While it glides to its place anyway, a share of each frame's way would add up.
        m_freeShare = Damping.Step(m_freeShare, share, ref m_freeShareVelocity, share < m_freeShare || lookLerpDelta < 1 ? 0 : SmoothTime);
        Owner.Position = lookAt + way * m_freeShare;
    }

    /// <summary>What has a body of its own, such as a house or a lamp, fades as a whole; the renderer opens all else around the line of sight.</summary>
    private void TransparentMapObject()
    {
        if (!CameraComponent.Exists())
            return;

        var mask = Setting.UseTransparentMapObject ? Masks.MapObject : 0;
        (CameraComponent.Subject, CameraComponent.OpenLayers) = (GetLookAt(), mask);
        m_hitVisuals.Clear();
        m_eyeVisuals.Clear();
        if (mask != 0)
        {
            var eye = CameraComponent.Owner.Position;
            var way = GetLookAt() - eye;
            var (start, room) = (eye - way.Normalized() * BehindEye, MathF.Max(EyeRoom, way.Length() * EyeShare));
            AddVisuals(m_hitVisuals, PhysicsUtility.RaycastAll(start, way, way.Length() + BehindEye, mask));
            AddVisuals(m_eyeVisuals, PhysicsUtility.SphereCastAll(start, room, way, BehindEye + room, mask));
        }
        FadeVisuals();
    }

    private void AddVisuals(HashSet<Visual> found, ReadOnlySpan<CastHit> hits)
    {
        foreach (var hit in hits)
        {
            m_visualsOfHit.Clear();
            hit.Collider.Owner.GetAllBelow(m_visualsOfHit);
            found.UnionWith(m_visualsOfHit);
        }
    }

    /// <summary>The more there are, the fainter each gets. What the camera stands in or close to would veil much of the view, so it goes.</summary>
    private void FadeVisuals()
    {
        m_fadedVisuals.UnionWith(m_hitVisuals);
        m_fadedVisuals.UnionWith(m_eyeVisuals);
        var factor = MathF.Max(0.5f / Math.Max(m_hitVisuals.Count, 1), 0.2f);
        foreach (var visual in m_fadedVisuals)
        {
            if (!visual.Exists())
                continue;

            var surface = visual.Surface ??= new() { KeepsShadow = true };
            var target = m_eyeVisuals.Contains(visual) ? 0 : m_hitVisuals.Contains(visual) ? factor : 1;
            surface.Fade = surface.Fade < target ? MathF.Min(target, surface.Fade + FadeRate * Clock.Delta) : MathF.Max(target, surface.Fade - FadeRate * Clock.Delta);
            if (surface.Fade == 1)
                visual.Surface = null;
        }
        m_fadedVisuals.RemoveWhere(static visual => !visual.Exists() || visual.Surface is null);
    }

    private void TransparentRoamingNPC()
    {
        if (m_RoamingNPCTransparentAlpha >= 1 || ClientLoading.IsLoading)
            return;

        var way = Owner.Position - GetLookAt();
        FadeRoamingNPCs(PhysicsUtility.RaycastAll(GetLookAt(), way, way.Length(), Masks.NPC));
        FadeRoamingNPCs(PhysicsUtility.SphereCastAll(ActorPosition, Player!.m_colliderRadius, Vector3.UnitY, 1, Masks.NPC));
        RestoreRoamingNPCs();
    }

    /// <summary>Those that were not found in this frame.</summary>
    private void RestoreRoamingNPCs()
    {
        foreach (var npc in m_TransparentRoamingNpcObjects)
        {
            if (npc.Exists() && !m_HitRoamingNpcObjects.Contains(npc))
                npc.RestoreTransparent();
        }

        m_TransparentRoamingNpcObjects.Clear();
        (m_TransparentRoamingNpcObjects, m_HitRoamingNpcObjects) = (m_HitRoamingNpcObjects, m_TransparentRoamingNpcObjects);
    }

    private void FadeRoamingNPCs(ReadOnlySpan<CastHit> hits)
    {
        foreach (var hit in hits)
        {
            if (hit.Collider.Owner.Get<RoamingNPCObject>() is var npc && npc.Exists() && m_HitRoamingNpcObjects.Add(npc))
                npc.ApplyTransparent(m_RoamingNPCTransparentAlpha);
        }
    }
}
