/*
 * Turns stick input and taps into the player's movement. ReadInput sets the direction, the speed
 * ratio and IsManualMoving, which UpdateIdle and UpdateMove read to switch between Idle and Move.
 * Steered by hand, the character is moved here; after a tap APINav leads him along a path.
 * ReportMove and ReportStop tell the server of both.
 */
using System.Numerics;
using Engine;

/// <summary>Moves the player's own character as he steers it, and tells the server.</summary>
public sealed partial class PlayerController : BController
{
    private const float GroundReach = 300;

    private Vector3 m_moveDir;
    private float m_MoveSpeedRatio = 1;

    /// <summary>Where the character goes; zero while it stands.</summary>
    public Vector3 MoveDir => m_moveDir;

    /// <summary>By hand, not along a path.</summary>
    public bool IsManualMoving { get; private set; }

    /// <summary>Sends the character to a place on the map. Steering it by hand ends that.</summary>
    public void GoTo(Vector3 target)
    {
        if (APIMoving.CanMove())
            APINav.StartNavigation(target);
    }

    public void StopNavigation()
    {
        APINav.StopNavigation();
        m_moveDir = Vector3.Zero;
    }

    protected override void EachFrame()
    {
        // Read before the base runs its frame, so that this frame already uses the new direction.
        ReadInput();
        base.EachFrame();
    }

    protected override void UpdateIdle()
    {
        if (m_moveDir != Vector3.Zero && APIMoving.CanMove())
            API.SetAiState(AIStateTypes.Move, false, false);
    }

    protected override void UpdateMove()
    {
        if (m_moveDir == Vector3.Zero || !APIMoving.CanMove())
        {
            API.SetAiState(AIStateTypes.Idle, false, false);
            // Sent at once, without ReportMove's interval: position and target are the same,
            // otherwise others would still see him go to the point ahead that was reported last.
            ReportStop();
            return;
        }

        if (IsManualMoving)
        {
            APIMoving.MoveWithSpeedRatio(m_moveDir, m_MoveSpeedRatio);
            APIMoving.LookAtDir(m_moveDir);
        }
        ReportMove();
    }

    protected override void WhenEnabled()
    {
        Gestures.Tapped.Add(WhenTapped);
        if (CameraController.instance is var camera && camera.Exists())
            camera.ChangePlayer(this);
    }

    protected override void WhenDisabled()
    {
        Gestures.Tapped.Remove(WhenTapped);
        base.WhenDisabled();
    }

    /// <summary>Forward is where the camera looks.</summary>
    private void ReadInput()
    {
        var input = InputManager.instance.Exists() ? InputManager.instance.Direction : Vector2.Zero;
        IsManualMoving = input != Vector2.Zero;
        if (!IsManualMoving)
        {
            // On a path the way he faces stands in for steering, which keeps UpdateMove in Move
            // and reporting.
            m_moveDir = APINav.IsNavigationRunning() ? Owner.Forward : Vector3.Zero;
            return;
        }

        if (APINav.IsNavigationRunning())
        {
            APINav.StopNavigation();
            m_MoveSpeedRatio = 1;
        }
        // The stick's deflection is the speed, and dividing by it leaves a direction of length 1:
        // (0, 0.5) gives 0.5 and (0, 0, 1). Zero input has returned above.
        m_MoveSpeedRatio = input.Length();
        var yaw = Camera.Main is var camera && camera.Exists() ? camera.Owner.WorldAngles.Y : 0;
        var direction = new Vector3(input.X, 0, input.Y) / m_MoveSpeedRatio;
        // Turns the input by the camera's yaw: at 90 degrees (0, 0, 1) becomes (1, 0, 0).
        m_moveDir = Vector3.Transform(direction, Quaternion.CreateFromAxisAngle(Vector3.UnitY, yaw * Angles.ToRadians));
    }

    private void WhenTapped(Gesture tap)
    {
        if (!InputManager.instance.Exists() || !InputManager.instance.Enabled || Camera.Main is var camera && !camera.Exists())
            return;

        var (origin, direction) = camera.RayThrough(tap.Position);
        // Only the map's layers count, so a tap that meets none of them within reach does nothing.
        if (Physics.CastRay(origin, direction, GroundReach, SceneManager.instance.LayerMasks.Map, out CastHit ground))
            GoTo(ground.Point);
    }
}
