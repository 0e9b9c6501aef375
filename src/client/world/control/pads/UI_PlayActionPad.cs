using System.Numerics;
using Engine;

/// <summary>The stick on the screen. Its touch area arms it; the next finger that comes down then steers until it lifts.</summary>
[PlainTemplate(false)]
public sealed class UI_PlayActionPad : UIBase, PointingInputListener
{
    private const int INVALID_FINGER_ID = -1;
    private const float UNTOUCHING_ALPHA = 0.6f;
    private const float TOUCHING_ALPHA = 1;

    public Image m_BackImage;

    /// <summary>The knob, placed from the middle of the background.</summary>
    public Image m_StickImage;

    /// <summary>How far the knob travels, as a share of the background's radius.</summary>
    [Optional] public float m_StickRange = 0.7f;

    /// <summary>The dead zone, in canvas units.</summary>
    [Optional] public float m_NoMovementRadius = 10;

    /// <summary>The share of the knob's travel from which the character runs at full speed.</summary>
    [Optional] public float m_WalkStickDistanceRatio = 0.7f;

    private InputListenBehaviourDirectionPad? m_D_PadListener;
    private int m_controlFingerID = INVALID_FINGER_ID;
    private bool m_isInputAcceptable;

    private Box Back => Box.Of(m_BackImage.Owner);
    private float MaxStickRadius => m_StickRange * Back.Width / 2;

    public void SetListener(InputListenBehaviourDirectionPad? listener) => m_D_PadListener = listener;

    public void SetInputAcceptableOn()
    {
        m_isInputAcceptable = true;
        ShowQuestHint(false);
    }

    public void SetInputAcceptableOff()
    {
        m_isInputAcceptable = false;
        ShowQuestHint(true);
    }

    public void SetAlpha(float alpha) => (m_BackImage.Color, m_StickImage.Color) = (m_BackImage.Color with { A = alpha }, m_StickImage.Color with { A = alpha });

    /// <summary>Puts its middle at a point of the canvas.</summary>
    public void SetPadPosition(Vector2 uiPos) => Back.Place = uiPos - Back.Rect.Center;

    public void InitControlState() => m_controlFingerID = INVALID_FINGER_ID;

    /// <summary>Lets go of the stick, whatever the fingers do.</summary>
    public void TouchInputInit()
    {
        EndSteering();
        m_D_PadListener?.OnInputUIControl(0, 0, 0);
    }

    public INPUT_PROCESS OnInput(PointingInput input)
    {
        switch (input.phase)
        {
            case POINTING_INPUT_PHASE.Began:
                BeginSteering(input.fingerId);
                break;
            case POINTING_INPUT_PHASE.Moved or POINTING_INPUT_PHASE.Stationary when m_isInputAcceptable && input.fingerId == m_controlFingerID:
                Steer(input.position);
                break;
            case POINTING_INPUT_PHASE.Ended when input.fingerId == m_controlFingerID:
                EndSteering();
                break;
        }
        return INPUT_PROCESS.PASS;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        SetAlpha(UNTOUCHING_ALPHA);
        if (InputManager.instance is var input && input.Exists())
            input.RegisterPointingInputListener(this);
    }

    protected override void WhenDestroyed()
    {
        if (InputManager.instance is var input && input.Exists())
            input.UnregisterPointingInputListener(this);
    }

    /// <summary>While the input is locked, as in a film, nobody tells that the finger lifts.</summary>
    protected override void EachFrame()
    {
        if (m_controlFingerID != INVALID_FINGER_ID && Input.FingerCount == 0)
            EndSteering();
    }

    protected override void WhenFocused(bool focused)
    {
        if (!focused)
            TouchInputInit();
    }

    protected override void WhenPaused(bool paused) => WhenFocused(!paused);

    private static void ShowQuestHint(bool show)
    {
        if (!GameAppPrePlay.IsPrePlay && QuestManager.instance is var quests && quests.Exists())
            quests.UpdateQuestSystemIndicator(show && quests.UserTargetQuest is null);
    }

    private static void TellCamera(bool isTouching)
    {
        if (CameraController.instance is var camera && camera.Exists())
            camera.IsTouchingPad = isTouching;
    }

    private void BeginSteering(int finger)
    {
        SetAlpha(m_isInputAcceptable ? TOUCHING_ALPHA : UNTOUCHING_ALPHA);
        if (!m_isInputAcceptable || m_controlFingerID != INVALID_FINGER_ID && Input.Touches.Length > 0)
            return;

        m_controlFingerID = finger;
        PlaceKnob(Vector2.Zero);
        TellCamera(true);
    }

    private void Steer(Vector2 pixel)
    {
        var offset = Back.FromScreen(pixel) - Back.Rect.Center;
        var direction = offset == Vector2.Zero ? offset : Vector2.Normalize(offset);
        var distance = MathF.Min(offset.Length(), MaxStickRadius);
        PlaceKnob(direction * distance);

        var speedRatio = distance < m_NoMovementRadius ? 0 : MathF.Min(1, distance / MaxStickRadius / m_WalkStickDistanceRatio);
        m_D_PadListener?.OnInputUIControl(direction.X * speedRatio, direction.Y * speedRatio, speedRatio);
    }

    /// <summary>No zero command is needed: the character stops because the stick no longer renews its own.</summary>
    private void EndSteering()
    {
        InitControlState();
        SetAlpha(UNTOUCHING_ALPHA);
        SetInputAcceptableOff();
        PlaceKnob(Vector2.Zero);
        TellCamera(false);
    }

    private void PlaceKnob(Vector2 offset) => Box.Of(m_StickImage.Owner).Place = offset;
}
