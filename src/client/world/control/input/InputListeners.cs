/*
 * Turns raw device and screen events into bits and a movement that wait in one GameCommand.Info
 * per listener. Pads are written to by the screen controls they attach themselves to, while the
 * keyboard listener registers with InputManager and is called for each key record.
 * GameCommandTranslator then takes the waiting command and leaves it empty. Init makes the first
 * connection and SetListner repeats it, so both must cope with screens that are not there yet.
 */
using Engine;
using Button = GameCommand.Button;
using CODE = KeyboardInput.CODE;

/// <summary>Keeps what a control asks for until the translator takes it. A held control renews its bits every frame.</summary>
public abstract class InputListenBehaviourBase
{
    protected GameCommand.Info m_gameCommandInfo;

    /// <summary>Called when the scene has loaded.</summary>
    public void Init() => OnInit();

    /// <summary>Connects it to its device or screen.</summary>
    public abstract void SetListner();

    /// <summary>
    /// Returns false when no button bit is set, whatever the movement says; this is why Steer sets
    /// Move. The command is a struct, so the caller's copy survives the clearing below.
    /// </summary>
    public bool TryPopGameCommand(out GameCommand.Info gameCommandInfo)
    {
        gameCommandInfo = m_gameCommandInfo;
        if (gameCommandInfo.IsEmpty())
            return false;

        m_gameCommandInfo.Clear();
        return true;
    }

    protected virtual void OnInit() => SetListner();

    /// <summary>
    /// Overwrites the movement instead of adding to it, so the last call before the translator's
    /// pop wins.
    /// </summary>
    protected void Steer(float horizontal, float vertical, float speedRatio)
    {
        m_gameCommandInfo.Add(Button.Move);
        (m_gameCommandInfo.HorizontalMove, m_gameCommandInfo.VerticalMove, m_gameCommandInfo.SpeedRatio) = (horizontal, vertical, speedRatio);
    }
}

/// <summary>A listener that buttons on the screen write to.</summary>
public abstract class InputListenBehaviourPad : InputListenBehaviourBase
{
    public void OnInputUIActionOn(Button actionCode) => m_gameCommandInfo.Add(actionCode);

    /// <summary>
    /// Takes back only a bit that is still waiting; a command the translator has already popped is
    /// not changed.
    /// </summary>
    public void OnInputUIActionOff(Button actionCode) => m_gameCommandInfo.Remove(actionCode);
}

/// <summary>Fed by the stick and by the cross pad.</summary>
public sealed class InputListenBehaviourDirectionPad : InputListenBehaviourPad
{
    public void OnInputUIControl(float horizontal, float vertical, float speedRatio) => Steer(horizontal, vertical, speedRatio);

    /// <summary>
    /// Connects only if the screen is already loaded, whereas OnInit also requests it and connects
    /// when it arrives.
    /// </summary>
    public override void SetListner()
    {
        if (UIManager.instance is var ui && ui.Exists())
            Connect(ui.GetLoadedUI<DirectionPadTouchArea>());
    }

    protected override void OnInit()
    {
        if (GameAppPrePlay.IsPrePlay)
            Connect(GameAppPrePlay.instance.UIPadTouchArea);
        else
            UIManager.instance.GetOrNewAsync<DirectionPadTouchArea>((_, screen) => Connect(screen as DirectionPadTouchArea));
    }

    private void Connect(DirectionPadTouchArea? area)
    {
        if (area.Exists() && area.DPad.Exists())
            area.DPad.SetListener(this);
    }
}

/// <summary>Fed by the action buttons of the play screen.</summary>
public sealed class InputListenBehaviourActionPad : InputListenBehaviourPad
{
    /// <summary>
    /// Requests no loading: if the buttons do not exist yet, nothing is connected and this has to
    /// be called again later.
    /// </summary>
    public override void SetListner()
    {
        var buttons = GameAppPrePlay.IsPrePlay ? GameAppPrePlay.instance.UIPlayActionButtons
            : UIManager.instance.Exists() ? UIManager.instance.GetLoadedUI<UI_PlayActionButtons>()
            : null;
        if (buttons.Exists() && buttons.UIActionSlotPad.Exists())
            buttons.UIActionSlotPad.SetListener(this);
    }
}

public sealed class InputListenBehaviourKeyboard : InputListenBehaviourBase, KeyboardInputListener
{
    /// <summary>The direction keys aim a boarded object instead of steering.</summary>
    public bool IsCrossPad { get; set; }

    public override void SetListner()
    {
        // What was pressed while its actor was away was for another.
        m_gameCommandInfo.Clear();
        IsCrossPad = false;
        // InputManager's list accepts duplicates, so registering twice would deliver each key
        // twice. Removing a listener that is not in the list does nothing.
        Unregister();
        InputManager.instance.RegisterKeyboardInputListener(this);
    }

    public void Unregister()
    {
        if (InputManager.instance is var input && input.Exists())
            input.UnregisterKeyboardInputListener(this);
    }

    /// <summary>
    /// Called once per key record, and returns PASS in all cases. Without a camera controller the
    /// keys are dropped, because direction keys also tell the camera that the pad is being touched.
    /// </summary>
    public INPUT_PROCESS OnInput(KeyboardInput input)
    {
        if (CameraController.instance is var camera && !camera.Exists())
            return INPUT_PROCESS.PASS;

        switch (input.phase)
        {
            case KeyboardInput.PHASE.Down when input.IsDirection:
                camera.IsTouchingPad = true;
                break;
            // A diagonal arrives as two records, but both carry the full axes: Left and Up each
            // bring (-1, 1), so steering twice gives the same result as once.
            case KeyboardInput.PHASE.Hold when input.IsDirection && !IsCrossPad:
                Steer(input.axisHorizontal, input.axisVertical, 1);
                break;
            // Reached by button keys, and by directions in cross pad mode, where a diagonal sets
            // two bits, such as CrossPadRotateLeft and CrossPadForward.
            case KeyboardInput.PHASE.Hold:
                m_gameCommandInfo.Add(ButtonOf(input.keyCode));
                break;
            // Waits for the last direction key: with W and D held, letting go of D changes nothing
            // here, and letting go of W then ends the touch.
            case KeyboardInput.PHASE.Up when input.IsDirection && !InputDeviceKeyboard.IsDirectionHeld:
                camera.IsTouchingPad = false;
                // Adding None leaves the command unchanged, so ordinary steering ends just by no
                // longer being renewed.
                m_gameCommandInfo.Add(IsCrossPad ? Button.CrossPadRelease : Button.None);
                break;
        }
        return INPUT_PROCESS.PASS;
    }

    /// <summary>
    /// The direction cases are used only in cross pad mode, as OnInput steers with them otherwise.
    /// Button0 is decided anew on each call, so a held key switches attack when the transformation
    /// state changes.
    /// </summary>
    private static Button ButtonOf(CODE code) => code switch
    {
        CODE.Left => Button.CrossPadRotateLeft,
        CODE.Right => Button.CrossPadRotateRight,
        CODE.Up => Button.CrossPadForward,
        CODE.Down => Button.CrossPadBackWard,
        CODE.Button0 => UtilCode.IsAwakenTransformation() ? Button.AwakenTransformAttack : Button.Attack,
        CODE.Button1 => Button.Skill1,
        CODE.Button2 => Button.Skill2,
        CODE.Button3 => Button.Skill3,
        CODE.Button4 => Button.Skill4,
        CODE.Button5 => Button.Evasion,
        CODE.Button6 => Button.Specialize1,
        CODE.Button7 => Button.Specialize2,
        CODE.Button8 => Button.Specialize3,
        CODE.Button9 => Button.AwakenTransform,
        _ => Button.None,
    };
}
