using System.Numerics;
using Engine;
using NetPlayerHideTypes = CharacterManager.NetPlayerHideTypes;

// What skills do to the view for a while: another pitch, distance and field of view, or darkness around the fighters.
public sealed partial class CameraController
{
    [Flags]
    public enum BlackOutBackgroundTypes : uint
    {
        /// <summary>For a time, by a skill or a cut-scene.</summary>
        API = 2,
        Blind = 4,
    }

    /// <summary>A wanted value below this keeps the present one.</summary>
    private const float KeepValue = -999;
    private const float ShortestChange = 0.1f;
    private const int DefaultLayer = 1;

    private Lens camPropertyToModify, camPropertyStart;
    private float m_pitchToRecover;
    private (float Transition, float Retention, float Recovery) m_camPropertyTimes;
    private float m_camPropertyModifyTick;
    private bool is_CamPropertyModify;
    private Color? m_originalBackground;

    public BehaveiorFlag<BlackOutBackgroundTypes> BlackOutBackGroundType { get; } = new();

    /// <summary>The background is blacked out; pages that set the culling anew keep that.</summary>
    public bool IsFadingBackground { get; private set; }

    /// <summary>Goes over to other values, holds them and comes back to what the view mode and a sprint want by then. The pitch goes back to where the first of several changes began.</summary>
    public void StartCamPropertyModify(CamPropertyParam camProperty)
    {
        camPropertyStart = new(m_CameraAngleVerticalTarget, FieldOfView, m_cameraDist);
        camPropertyToModify = new(
            Wanted(camProperty.Pitch, camPropertyStart.Pitch), Wanted(camProperty.Fov, camPropertyStart.Fov), Wanted(camProperty.Distance, camPropertyStart.Distance));
        if (!is_CamPropertyModify)
            m_pitchToRecover = camPropertyStart.Pitch;

        m_camPropertyTimes = (Positive(camProperty.TransitionTime), camProperty.RetentionTime, Positive(camProperty.RecoveryTime));
        m_camPropertyModifyTick = camProperty.TransitionTime + m_camPropertyTimes.Retention + m_camPropertyTimes.Recovery;
        is_CamPropertyModify = true;

        static float Wanted(float value, float present) => value < KeepValue ? present : value;
        static float Positive(float time) => time > 0 ? time : ShortestChange;
    }

    public void API_FadeBackground(float delayTime)
    {
        if (LockAnimation)
            return;

        BlackOutBackGroundType.Lock(BlackOutBackgroundTypes.API);
        After(delayTime, () => BlackOutBackGroundType.Unlock(BlackOutBackgroundTypes.API));
    }

    /// <summary>Draws only the fighters, or for a blinded player only himself; or all again.</summary>
    public void DoFadingBackground(bool active, NetPlayerHideTypes hideTypes = NetPlayerHideTypes.Skill)
    {
        var isCovered = !MainCameraSwitch.MustShowWorld && (BoxOpenDirector.IsOnStage || UIManager.instance.PageController.CurrentPage is { BackCulling: true });
        if (active && isCovered || !CameraComponent.Exists())
            return;

        var isBlind = active && !BlackOutBackGroundType.HasLockFlag(BlackOutBackgroundTypes.API);
        CameraComponent.SeenLayers = isBlind ? DefaultLayer | Masks.Character
            : active ? DefaultLayer | Masks.Character | Masks.Monster
            : isCovered ? 0
            : CameraSwitch.Exists() ? CameraSwitch.CullLayerMask : -1;
        CharacterManager.instance.ShowNetPlayers.Lock(hideTypes, isBlind);
    }

    private void OnBlackOutBackGroundChanged(bool on, uint flag)
    {
        if (!on && !IsFadingBackground || !CameraComponent.Exists())
            return;

        if (on != IsFadingBackground)
        {
            IsFadingBackground = on;
            if (!GameAppPrePlay.IsPrePlay)
                GameApp.instance.PowerManager.AllowReduce = !on;
            if (on)
                m_originalBackground = CameraComponent.Background;
            CameraComponent.Background = on ? Color.Black : m_originalBackground;
        }
        DoFadingBackground(on);
    }

    /// <summary>True while a change runs and has placed the camera.</summary>
    private bool UpdateCamPropertyModify()
    {
        if (!is_CamPropertyModify)
            return false;

        if ((m_camPropertyModifyTick -= Clock.Delta) <= 0)
        {
            is_CamPropertyModify = false;
            m_CameraAngleVerticalTarget = m_pitchToRecover;
            return false;
        }

        var position = GetTargetPositionOnPropertyModifying();
        AdjustCameraAngleWithMapHeight();
        LerpTransform(position, GetLookAt(), lookLerpDelta, defaultView: false);
        return true;
    }

    private Vector3 GetTargetPositionOnPropertyModifying()
    {
        m_playerHeight = ActorPosition.Y;
        if (!IsGesturing)
        {
            var (transition, retention, recovery) = m_camPropertyTimes;
            var left = m_camPropertyModifyTick;
            var share = left > retention + recovery ? 1 - (left - retention - recovery) / transition : MathF.Min(1, left / recovery);
            (m_CameraAngleVerticalTarget, FieldOfView, m_cameraDist) = camPropertyStart.Towards(camPropertyToModify, share);
        }
        return PlaceAt(m_CameraAngleVerticalAdjusted);
    }

    private readonly record struct Lens(float Pitch, float Fov, float Distance)
    {
        public Lens Towards(Lens other, float share) =>
            new(float.Lerp(Pitch, other.Pitch, share), float.Lerp(Fov, other.Fov, share), float.Lerp(Distance, other.Distance, share));
    }
}
