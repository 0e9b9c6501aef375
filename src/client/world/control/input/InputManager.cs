using Engine;

public enum INPUT_PROCESS : byte
{
    /// <summary>Used up: later pointing listeners do not see the input.</summary>
    DONE = 0,
    PASS = 1,
}

public interface PointingInputListener
{
    INPUT_PROCESS OnInput(PointingInput input);
}

public interface KeyboardInputListener
{
    INPUT_PROCESS OnInput(KeyboardInput input);
}

/// <summary>Polls mouse, touches and keyboard once a frame and offers them to its listeners.</summary>
[FrameOrder(FrameOrder)]
public sealed class InputManager : SingletonBehaviour<InputManager>
{
    /// <summary>Before the translators, which run before the actors.</summary>
    public const int FrameOrder = -30;

    private readonly List<PointingInputListener> m_listPointingInputListener = [];
    private readonly List<KeyboardInputListener> m_listKeyboardInputListener = [];
    private readonly List<GameCommandTranslator> m_listGameCommandTranslator = [];
    private readonly InputDeviceMouse m_inputDeviceMouse = new();
    private readonly InputDeviceTouch m_inputDeviceTouch = new();

    public InputDeviceKeyboard Keyboard { get; } = new();

    /// <summary>Kept here by the equipment screens: clicks on items are ignored while an over-level request is under way.</summary>
    public bool ItemOverLevelBtnRock { get; set; }

    public void RegisterPointingInputListener(PointingInputListener listener) => m_listPointingInputListener.Add(listener);

    public void UnregisterPointingInputListener(PointingInputListener listener) => m_listPointingInputListener.Remove(listener);

    public void RegisterKeyboardInputListener(KeyboardInputListener listener) => m_listKeyboardInputListener.Add(listener);

    public void UnregisterKeyboardInputListener(KeyboardInputListener listener) => m_listKeyboardInputListener.Remove(listener);

    public GameCommandTranslator CreateGameCommandTranslator(SceneObject targetObject)
    {
        var translator = targetObject.GetOrAddComponent<GameCommandTranslator>();
        if (!m_listGameCommandTranslator.Contains(translator))
            m_listGameCommandTranslator.Add(translator);
        return translator;
    }

    /// <summary>Forgets an object's translator; the component stays on the object.</summary>
    public void DestroyGameCommandTranslator(SceneObject targetObject) =>
        m_listGameCommandTranslator.RemoveAll(translator => !translator.Exists() || translator.Owner == targetObject);

    /// <summary>Stops all input. It does not nest: one <see cref="Unlock"/> undoes any number of locks.</summary>
    public void Lock()
    {
        foreach (var translator in m_listGameCommandTranslator)
            translator.Lock();
        Enabled = false;
    }

    public void Unlock()
    {
        foreach (var translator in m_listGameCommandTranslator)
            translator.Unlock();
        Enabled = true;
    }

    protected override void EachFrame()
    {
        if (m_inputDeviceMouse.OnUpdate() is { phase: not POINTING_INPUT_PHASE.None } mouse)
            Offer(mouse);
        foreach (var touch in m_inputDeviceTouch.OnUpdate())
            Offer(touch);

        var keys = Keyboard.OnUpdate();
        for (var i = 0; i < m_listKeyboardInputListener.Count; i++)
        {
            foreach (var key in keys)
                m_listKeyboardInputListener[i].OnInput(key);
        }
    }

    private void Offer(PointingInput input)
    {
        for (var i = 0; i < m_listPointingInputListener.Count; i++)
        {
            if (m_listPointingInputListener[i].OnInput(input) == INPUT_PROCESS.DONE)
                return;
        }
    }
}
