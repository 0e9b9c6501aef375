using System.Numerics;
using Brask.UI;
using Engine;

/// <summary>
/// The camera behind the controlled actor. It keeps its own heading and takes distance, pitch and field of view from the view
/// mode. It moves only the root of the rig: animations, zooms and shakes move the objects between it and the camera.
/// </summary>
[FrameOrder(-10)]
public sealed partial class CameraController : SingletonBehaviour<CameraController>
{
    public enum ViewModes
    {
        None = -1,
        Near = 0,
        Fixed = 1,
        Free = 2,
        Normal = 3,
        Far = 4,
        DungeonRaidBoss = 5,
        BattleFieldBoss = 6,
        ControllableObject01 = 101,
        ControllableObject02 = 102,
        ControllableObject03 = 103,
    }

    private const float SmoothTime = 0.2f;

    /// <summary>Short, but enough to keep steps in the ground from shaking the view.</summary>
    private const float HeightSmoothTime = 0.08f;
    private const float PitchLimit = 80;

    private readonly Dictionary<ViewModes, CameraSettingData> m_cameraSettings = [];
    private ViewModes m_prevViewMode = ViewModes.None;
    private bool m_ViewModeLock;

    private float m_cameraDist, m_targetCameraDist, m_adjustCameraDist, m_targetDistVelocity;
    private float m_CameraAngleVerticalAdjusted, m_CameraAngleVerticalTarget, m_cameraAngleVelocity;
    private float m_targetFieldOfView, m_originalFieldOfView, m_adjustFieldOfView, m_cameraFieldOfViewVelocity;
    private float m_playerHeight, m_targetHeightVelocity;

    /// <summary>Whom it follows.</summary>
    public BController? Player { get; set; }

    public Camera? CameraComponent { get; set; }
    public MainCameraSwitch? CameraSwitch { get; set; }
    public ViewModes ViewMode { get; private set; } = ViewModes.Normal;

    /// <summary>What a sprint adds to the mode's field of view.</summary>
    public float AdjustFieldOfView => m_adjustFieldOfView;
    public float AdjustCameraDist => m_adjustCameraDist;

    /// <summary>The view mode's row, or during a boss fight the row for that.</summary>
    public CameraSettingData Setting => m_cameraSettings[m_isBossCamera ? BossViewMode : ViewMode];

    /// <summary>Begins in the player's mode, behind his character.</summary>
    public void InitCamera()
    {
        ViewMode = Configuration.CameraViewMode;
        var normal = m_cameraSettings[ViewModes.Normal];
        TakeDistanceAndPitch(normal);
        (m_originalFieldOfView, m_adjustCameraDist) = (normal.FieldOfView, 0);
        m_cameraFieldOfViewVelocity = m_cameraAngleVelocity = m_targetHeightVelocity = 0;
        m_ShowCharacterBack_Velocity = Setting.RotateBackwardSpeed;

        InitCameraPosFromPlayer();
        UpdateViewMode();
        SaveFieldLighting();
    }

    /// <summary>Stands behind a character at once; by default the player's.</summary>
    public void InitCameraPosFromPlayer(CameraSettingData? setting = null, CharacterObject? character = null)
    {
        if (!character.Exists() && CharacterManager.instance.Exists())
            character = CharacterManager.instance.Player;
        if (!character.Exists() || character.Controllers is not { } controllers)
            return;

        var body = character.Owner;
        (Player, m_playerHeight) = (controllers.BController, body.Position.Y);
        var offset = Offset(body.Forward, m_CameraAngleVerticalAdjusted);
        Owner.Position = body.Position + offset with { Y = MathF.Max(offset.Y, 0.1f) };
        Owner.LookAt(body.Position.AddOffset(0, (setting ?? Setting).TargetHeight, 0));
    }

    public void ChangePlayer(BController? target)
    {
        if (target.Exists())
            Player = target;
    }

    /// <summary>Glides to another mode's distance, pitch and field of view.</summary>
    public void SetViewMode(ViewModes mode)
    {
        if (m_ViewModeLock || !m_cameraSettings.ContainsKey(mode))
            return;

        // A mode that is only applied again, as when a boss comes, still has the one before it to go back to.
        if (mode != ViewMode)
            (m_prevViewMode, ViewMode) = (ViewMode, mode);
        var setting = Setting;
        (m_targetCameraDist, m_CameraAngleVerticalTarget) = (setting.DefaultCameraDistance, setting.DefaultCameraAngle);
        (m_originalFieldOfView, m_targetFieldOfView) = (setting.FieldOfView, setting.FieldOfView + m_adjustFieldOfView);
        (m_ShowCharacterBack_Velocity, LockSkillAnimation) = (setting.RotateBackwardSpeed, setting.LockSkillAnimation);
    }

    /// <summary>Applies the current mode again; a flight keeps its own values.</summary>
    public void UpdateViewMode()
    {
        if (!isFly)
            SetViewMode(ViewMode);
    }

    public void SetPrevViewMode() => SetViewMode(m_prevViewMode);

    public void SetViewModeLock(bool modeLock) => m_ViewModeLock = modeLock;

    public void SetAdjustDistance(float adjustDistance) => m_adjustCameraDist = adjustDistance;

    public void SetAdjustFov(float adjustFieldOfView) =>
        (m_adjustFieldOfView, m_targetFieldOfView) = (adjustFieldOfView, m_originalFieldOfView + adjustFieldOfView);

    public void SetFov(float fieldOfView) => SetAdjustFov(fieldOfView - m_originalFieldOfView);

    /// <summary>Widens the view for a sprint level, if the mode wants that. The end of a sprint always counts.</summary>
    public void ApplySprint(SprintData sprintData, bool isSprinting)
    {
        if (isSprinting && (!Setting.UseSprintFov || IsScreenShotMode))
            return;

        SetAdjustFov(sprintData.FieldOfView);
        SetAdjustDistance(sprintData.CameraDistance);
    }

    /// <summary>Takes the field of view that it aims for at once.</summary>
    public void ResetFieldOfView() => FieldOfView = m_targetFieldOfView;

    public void ShowCamButton(bool visible)
    {
        if (UIManager.instance.Exists() && UIManager.instance.GetLoadedUI<UI_PlayButtonSystem>() is var buttons && buttons.Exists() && buttons.CamButtonContainer.Exists())
            buttons.CamButtonContainer.Active = visible;
    }

    protected override void WhenCreated()
    {
        InitOccluders();
        foreach (var mode in Enum.GetValues<ViewModes>().Where(static mode => mode != ViewModes.None))
        {
            m_cameraSettings[mode] = CameraSettingDataTable.instance.Get((int)mode);
            m_cameraSettings[mode].Init();
        }
        BlackOutBackGroundType.OnLockEvent += OnBlackOutBackGroundChanged;
        CamAnimation = Owner.Add<Animator>();
        Owner.Add<AnimatedNode>();
        InitCamera();
    }

    protected override void WhenEnabled()
    {
        MainCameraSwitch.OnMainWillCameraChange.Add(OnMainWillCameraChange);
        MainCameraSwitch.OnMainCameraChangedEvent.Add(OnMainCameraChanged);
        Configuration.OnCameraViewModeChangedEvent += OnCameraTypeChanaged;
        ListenToGestures(true);
    }

    protected override void WhenDisabled()
    {
        MainCameraSwitch.OnMainWillCameraChange.Remove(OnMainWillCameraChange);
        MainCameraSwitch.OnMainCameraChangedEvent.Remove(OnMainCameraChanged);
        Configuration.OnCameraViewModeChangedEvent -= OnCameraTypeChanaged;
        ListenToGestures(false);
        m_useSwipe = m_usePinchInOut = false;
    }

    private void OnCameraTypeChanaged() => SetViewMode(Configuration.CameraViewMode);

    private void OnMainWillCameraChange(Camera? camera)
    {
        if (camera.Exists())
            camera.FieldOfView = m_originalFieldOfView;
    }

    private void OnMainCameraChanged(Camera? camera)
    {
        CameraComponent = camera;
        UpdateViewMode();
        UpdateViewTarget();
    }

    /// <summary>At once, without gliding.</summary>
    private void TakeDistanceAndPitch(CameraSettingData setting)
    {
        m_cameraDist = m_targetCameraDist = setting.DefaultCameraDistance;
        m_CameraAngleVerticalAdjusted = m_CameraAngleVerticalTarget = setting.DefaultCameraAngle;
    }

    /// <summary>From the actor's feet to a camera that looks along a heading from a pitch above.</summary>
    private Vector3 Offset(Vector3 forward, float pitch)
    {
        var (sin, cos) = MathF.SinCos(pitch * Angles.ToRadians);
        return (Vector3.UnitY * sin - forward.Heading() * cos) * m_cameraDist;
    }
}
