using System.Numerics;
using Engine;

/// <summary>
/// The camera behind the player's character. It keeps its distance, its height and its side; the player turns it by a
/// swipe and brings it nearer by a pinch. It moves its own object only: what is below it moves the camera for effects.
/// </summary>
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

    public enum ViewTargets
    {
        FieldCharacter = 0,
        PreviewCharacter = 1,
    }

    private const float SmoothTime = 0.2f;

    /// <summary>The followed height settles quickly, so that steps in the ground don't shake the view.</summary>
    private const float HeightSmoothTime = 0.08f;

    private Damped m_cameraDist;
    private Damped m_cameraAngleVertical;
    private Damped m_playerHeight;
    private Damped m_fieldOfView;
    private float m_cameraYaw;

    private float m_targetCameraDist;
    private float m_targetAngleVertical;
    private ViewModes m_prevViewMode = ViewModes.None;

    /// <summary>Moves the camera as a motion says.</summary>
    [Optional] public Animator? m_transformer;
    [Optional] public Animator? m_shaker;

    /// <summary>The objects between the transformer and the camera, which tweens move and shake.</summary>
    public SceneObject? MoveTweenHolder { get; set; }
    public SceneObject? ShakeTweenHolder { get; set; }

    public Camera? CameraComponent { get; set; }
    public MainCameraSwitch? CameraSwitch { get; set; }

    /// <summary>Whom it follows.</summary>
    public BController? Player { get; private set; }

    public ViewModes ViewMode { get; private set; } = ViewModes.Free;

    /// <summary>The mode stays as it is, as during a cut-scene.</summary>
    public bool ViewModeLock { get; set; }

    public ViewTargets ViewTarget { get; set; }
    public bool IsFadingBackground { get; private set; }

    /// <summary>The camera's second self, which shows models on pages, and the object that it turns about.</summary>
    public SceneObject? CameraComponentClone { get; private set; }
    public SceneObject? CameraComponentCloneContainer { get; private set; }

    public CameraSettingData Setting => CameraSettingDataTable.instance.Get((int)ViewMode);

    private Vector3 LookAt
    {
        get
        {
            var place = Player!.Owner.Position;
            return place with { Y = m_playerHeight.Value + Setting.TargetHeight };
        }
    }

    /// <summary>Begins in the player's mode, behind his character.</summary>
    public void InitCamera()
    {
        SetViewMode(Configuration.CameraViewMode);
        InitCameraPosFromPlayer();
    }

    /// <summary>Stands behind the player's character at once.</summary>
    public void InitCameraPosFromPlayer()
    {
        var character = CharacterManager.instance.Exists() ? CharacterManager.instance.Player : null;
        var controller = character.Exists() ? character.Controllers?.BController : null;
        if (!controller.Exists())
            return;

        Player = controller;
        m_cameraYaw = controller.Owner.WorldAngles.Y;
        (m_cameraDist, m_cameraAngleVertical) = (new(m_targetCameraDist), new(m_targetAngleVertical));
        (m_playerHeight, m_fieldOfView) = (new(controller.Owner.Position.Y), new(Setting.FieldOfView));
        Place();
    }

    public void ChangePlayer(BController? target)
    {
        if (target.Exists())
            Player = target;
    }

    /// <summary>Goes over to another mode by and by.</summary>
    public void SetViewMode(ViewModes mode)
    {
        if (ViewModeLock)
            return;

        if (mode != ViewMode)
            (m_prevViewMode, ViewMode) = (ViewMode, mode);
        (m_targetCameraDist, m_targetAngleVertical) = (Setting.DefaultCameraDistance, Setting.DefaultCameraAngle);
    }

    public void SetPrevViewMode()
    {
        if (m_prevViewMode != ViewModes.None)
            SetViewMode(m_prevViewMode);
    }

    /// <summary>Shows characters only, as during some skills.</summary>
    public void DoFadingBackground(bool active) { }

    protected override void EachLateFrame()
    {
        if (!Player.Exists())
            return;

        m_cameraDist.Approach(m_targetCameraDist, SmoothTime);
        m_cameraAngleVertical.Approach(m_targetAngleVertical, SmoothTime);
        m_playerHeight.Approach(Player.Owner.Position.Y, HeightSmoothTime);
        m_fieldOfView.Approach(Setting.FieldOfView, SmoothTime);
        Place();
    }

    private void Place()
    {
        var rotation = Angles.ToRotation(new(m_cameraAngleVertical.Value, m_cameraYaw, 0));
        var lookAt = LookAt;
        Owner.Position = FreePlace(lookAt, lookAt - Vector3.Transform(Vector3.UnitZ, rotation) * m_cameraDist.Value);
        Owner.LookAt(lookAt);
        if (!CameraComponent.Exists())
            return;

        if (Setting.UseCustomFieldOfView)
            CameraComponent.FieldOfView = m_fieldOfView.Value;
        CameraComponent.Subject = lookAt;
        CameraComponent.OpenLayers = Setting.UseTransparentMapObject && SceneManager.instance.Exists() ? SceneManager.instance.LayerMasks.MapObject : 0;
    }

    /// <summary>A value that swings towards another without going beyond it.</summary>
    private struct Damped(float value)
    {
        private float velocity;

        public float Value { get; private set; } = value;

        public void Approach(float target, float smoothTime)
        {
            // A critically damped spring, solved for the time of this frame.
            var (seconds, rate) = (Clock.Delta, 2 / smoothTime);
            var (distance, decay) = (Value - target, MathF.Exp(-rate * seconds));
            var pull = (velocity + rate * distance) * seconds;
            velocity = (velocity - rate * pull) * decay;
            Value = target + (distance + pull) * decay;
        }
    }

    /// <summary>Leaves out what a running character does to the view, until the picture is taken.</summary>
    public void HoldForScreenShot(bool hold) { }
}
