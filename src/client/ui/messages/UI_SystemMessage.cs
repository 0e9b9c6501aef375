using Engine;

/// <summary>
/// One line in the middle of the screen for a few seconds. A new one takes the place of the last, unless it may wait for
/// its turn.
/// </summary>
public sealed class UI_SystemMessage : UIBase
{
    private const float QueuedPlayTime = 5;

    private static readonly Queue<MessageAndSound> m_MessageQueue = new();

    public Label m_txtMessage;

    /// <param name="useQueue">Waits until the message on the screen has gone, in place of ending it.</param>
    /// <param name="playTime">Seconds; one that had to wait is shown for five.</param>
    public static void Show(TextEnum textEnum, bool useQueue = false, float playTime = QueuedPlayTime) =>
        Show(new MessageAndSound(textEnum), useQueue, playTime);

    /// <inheritdoc cref="Show(TextEnum, bool, float)"/>
    public static void Show(string message, string soundKey = "", bool useQueue = false, float playTime = QueuedPlayTime) =>
        Show(new MessageAndSound(message, soundKey), useQueue, playTime);

    /// <inheritdoc cref="Show(TextEnum, bool, float)"/>
    public static void Show(MessageAndSound message, bool useQueue, float playTime)
    {
        if (!UIManager.instance.Exists() || IsEnteringArena)
            return;

        if (UIManager.instance.GetLoadedUI<UI_SystemMessage>() is var shown && shown.Exists())
        {
            if (useQueue)
            {
                m_MessageQueue.Enqueue(message);
                return;
            }
            shown.Close();
        }
        UIManager.instance.New<UI_SystemMessage>().ShowInternal(message, playTime);
    }

    /// <summary>Takes the message from the screen; those that wait go on waiting.</summary>
    public static void close()
    {
        if (UIManager.instance.GetLoadedUI<UI_SystemMessage>() is var shown && shown.Exists())
            shown.Close();
    }

    public static void ClearQueue() => m_MessageQueue.Clear();

    public void ShowInternal(MessageAndSound message, float playTime)
    {
        m_txtMessage.Text = message.Message;
        if (!string.IsNullOrWhiteSpace(message.SoundKey) && SoundManager.instance is var sound && sound.Exists())
            sound.PlayUISoundByKey(message.SoundKey, 0, true, null, LOAD_PRIORITY.SOUND);
        Tweens.Call(playTime, CloseAndCheckQueue).Timed(TweenClock.Unscaled).Tagged(this);
    }

    public void CloseAndCheckQueue()
    {
        Close();
        if (m_MessageQueue.TryDequeue(out var next))
            Show(next, false, QueuedPlayTime);
    }

    public override void Close()
    {
        Tweens.StopTagged(this);
        base.Close();
    }

    private static bool IsEnteringArena =>
        SceneManager.instance is var scenes && scenes.Exists() && scenes.IsArenaScene() &&
        ColosseumManager.instance is var colosseum && colosseum.Exists() && colosseum.CurrentFieldState == FIELD_STATE.ARENA_ENTER;
}
