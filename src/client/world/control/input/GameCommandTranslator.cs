/*
 * Sits between the input listeners and one receiver of commands. Listeners are added first,
 * connected to their devices when the scene has loaded or on request, and emptied in each frame
 * while this is enabled. Running one step after InputManager, it gets the keys polled in the same
 * frame. A flag kept between frames remembers whether the current silence has already been
 * reported.
 */
using Engine;

/// <summary>
/// Merges what an actor's input listeners have collected into one command a frame. When all controls go quiet, its listener
/// gets one clearing command and then nothing.
/// </summary>
[FrameOrder(InputManager.FrameOrder + 1)]
public sealed class GameCommandTranslator : Component
{
    public enum INPUT_TYPE
    {
        KEYBOARD = 0,
        D_PAD = 1,
        ACTION_PAD = 2,
    }

    private static readonly GameCommand.Info ClearCommand = new() { codeFlag = GameCommand.Button.Clear };

    /// <summary>Of two movements that are pushed equally far, the earlier listener's wins.</summary>
    private readonly List<InputListenBehaviourBase> m_inputListenBehaviourList = [];
    private InputListenBehaviourKeyboard? m_InputKeyBoardListener;
    private GameCommand.Listener? m_listener;
    private bool m_sendClearFlag;

    /// <summary>
    /// The new keyboard listener hears no keys until InitInputListener or SetListner registers it.
    /// </summary>
    public void SetByUserControl(GameCommand.Listener listener)
    {
        m_listener = listener;
        m_InputKeyBoardListener?.Unregister();
        m_InputKeyBoardListener = AddListenerType<InputListenBehaviourKeyboard>();
    }

    /// <summary>
    /// Gives null for KEYBOARD, since that listener comes from SetByUserControl.
    /// </summary>
    public InputListenBehaviourBase? CreateInput(INPUT_TYPE inputType) => inputType switch
    {
        INPUT_TYPE.D_PAD => AddListenerType<InputListenBehaviourDirectionPad>(),
        INPUT_TYPE.ACTION_PAD => AddListenerType<InputListenBehaviourActionPad>(),
        _ => null,
    };

    public T AddListenerType<T>() where T : InputListenBehaviourBase, new()
    {
        var listener = new T();
        m_inputListenBehaviourList.Add(listener);
        return listener;
    }

    public void ClearListenerType() => m_inputListenBehaviourList.Clear();

    public void RegisterCommandListener(GameCommand.Listener listener) => m_listener = listener;

    public void UnregisterCommandListener() => m_listener = null;

    public void InitInputListener()
    {
        foreach (var listener in m_inputListenBehaviourList)
            listener.Init();
    }

    /// <summary>Connects the listeners to their devices and screens again.</summary>
    public void SetListner()
    {
        foreach (var listener in m_inputListenBehaviourList)
            listener.SetListner();
    }

    /// <summary>Makes the direction keys act as the cross pad.</summary>
    public void SetAimTypeKeyBoardListner()
    {
        if (m_InputKeyBoardListener is not { } keyboard)
            return;

        // The order matters: SetListner resets IsCrossPad to false, so the flag has to be set
        // after it.
        keyboard.SetListner();
        keyboard.IsCrossPad = true;
    }

    public void Lock()
    {
        // Sent directly, because EachFrame does not run while this is disabled and the actor would
        // keep its last command.
        m_listener?.OnInput(ClearCommand);
        Enabled = false;
    }

    public void Unlock() => Enabled = true;

    protected override void WhenCreated()
    {
        if (SceneManager.instance is var scenes && scenes.Exists())
            scenes.OnSceneLoaded.Add(OnSceneLoaded);
    }

    protected override void EachFrame()
    {
        GameCommand.Info merged = default;
        foreach (var listener in m_inputListenBehaviourList)
        {
            // Popping empties the listener, so a control that is no longer renewed drops out in
            // the next frame.
            if (listener.TryPopGameCommand(out var command))
                merged.Merge(command);
        }

        // For Attack held one frame and then released, the receiver gets Attack, then Clear, then
        // nothing: the first quiet frame sets the flag and later ones return here.
        var isQuiet = merged.IsEmpty();
        if (isQuiet && m_sendClearFlag)
            return;

        m_sendClearFlag = isQuiet;
        m_listener?.OnInput(isQuiet ? ClearCommand : merged);
    }

    protected override void WhenDestroyed()
    {
        m_InputKeyBoardListener?.Unregister();
        if (SceneManager.instance is var scenes && scenes.Exists())
            scenes.OnSceneLoaded.Remove(OnSceneLoaded);
    }

    private void OnSceneLoaded(SceneData scene)
    {
        // Runs for one scene load only; later reconnections go through SetListner.
        SceneManager.instance.OnSceneLoaded.Remove(OnSceneLoaded);
        InitInputListener();
    }
}
