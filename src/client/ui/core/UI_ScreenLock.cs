using System.Collections;
using System.Numerics;
using Engine;

/// <summary>
/// Keeps the player from pressing anything while the game waits for a reply or a screen. Whoever waits locks it under a
/// key of his own and unlocks that; it goes with the last key. A key that nobody unlocks lapses.
/// </summary>
public sealed class UI_ScreenLock : UIBase
{
    public enum LockMessageTypes
    {
        Normal = 0,
        Reconnect = 1,
        Channel = 2,
    }

    private readonly record struct ScreenLockInfo(float m_ExpireTime, Action? m_timeOverCallback);

    public const float DEFUALT_MAX_WAIT_TIME = 10;

    private readonly Dictionary<string, ScreenLockInfo> m_lockInfo = [];
    private float m_angle;

    /// <summary>Degrees in a second.</summary>
    public float m_RPS = 360;
    public Image m_timerObject;
    public string m_loadingMessage = "";
    public string m_reconnectingMessage = "";
    public Label m_messageTextField;

    public static void Lock(string key, LockMessageTypes type = LockMessageTypes.Normal) => Lock(key, DEFUALT_MAX_WAIT_TIME, null, type);

    public static void Lock(string key, Action? timeOverCallback) =>
        Lock(key, DEFUALT_MAX_WAIT_TIME, timeOverCallback, LockMessageTypes.Normal);

    /// <param name="lockTime">Seconds of game time after which the key lapses.</param>
    /// <param name="timeOverCallback">Called when it lapses.</param>
    public static void Lock(string key, float lockTime, Action? timeOverCallback, LockMessageTypes type)
    {
        if (!UIManager.instance.Exists())
            return;

        var screen = UIManager.instance.GetOrNew<UI_ScreenLock>();
        screen.Enabled = true;
        screen.SetActiveObject(true);
        screen.AddLockInfo(key, lockTime, timeOverCallback);
        screen.ShowMessage(type);
    }

    public static void Unlock(string key)
    {
        var screen = Loaded;
        if (!screen.Exists())
            return;

        screen.RemoveInfo(key);
        if (screen.GetInfoCount() == 0)
            UIManager.instance.Delete(screen.uiFrame);
    }

    /// <summary>Locks the screen until the steps end, however they do.</summary>
    public static IEnumerator Locked(IEnumerator steps, string key)
    {
        Lock(key);
        try
        {
            yield return steps;
        }
        finally
        {
            Unlock(key);
        }
    }

    /// <summary>Locks the screen now, and returns the callback that unlocks it when a screen has loaded.</summary>
    public static XAction<string, UIBase>.Func UntilLoaded(string key, XAction<string, UIBase>.Func? onLoaded = null, float seconds = DEFUALT_MAX_WAIT_TIME)
    {
        Lock(key, seconds, null, LockMessageTypes.Normal);
        return (path, screen) =>
        {
            try
            {
                onLoaded?.Invoke(path, screen);
            }
            finally
            {
                Unlock(key);
            }
        };
    }

    public static bool IsLock(string key) => Loaded is var screen && screen.Exists() && screen.UseLock(key);

    public static bool Wait(string key) => IsLock(key);

    public void AddLockInfo(string key, float lockTime, Action? timeOverCallback) =>
        m_lockInfo[key] = new(Clock.Time + lockTime, timeOverCallback);

    public bool UseLock(string key) => m_lockInfo.ContainsKey(key);

    public bool WaitInfo(string key) => UseLock(key);

    public bool RemoveInfo(string key) => m_lockInfo.Remove(key);

    public int GetInfoCount() => m_lockInfo.Count;

    protected override void EachFrame()
    {
        DropOneLapsed();
        if (m_lockInfo.Count == 0)
        {
            Enabled = false;
            UIManager.instance.Delete(uiFrame);
            return;
        }

        m_angle = (m_angle + m_RPS * Clock.Delta) % 360;
        m_timerObject.Owner.LocalAngles = new Vector3(0, 0, -m_angle);
    }

    private static UI_ScreenLock? Loaded => UIManager.instance.Exists() ? UIManager.instance.GetLoadedUI<UI_ScreenLock>() : null;

    private void DropOneLapsed()
    {
        foreach (var (key, info) in m_lockInfo)
        {
            if (info.m_ExpireTime >= Clock.Time)
                continue;

            // Gone before the callback runs, which may lock the same key again.
            m_lockInfo.Remove(key);
            try
            {
                info.m_timeOverCallback?.Invoke();
            }
            catch (Exception exception)
            {
                CrashReporter.instance.LogException(exception);
            }
            return;
        }
    }

    private void ShowMessage(LockMessageTypes type)
    {
        m_messageTextField.Text = type switch
        {
            LockMessageTypes.Channel => TextDataTable.instance.GetText(TextEnum.CHANNEL_TEXT_38),
            LockMessageTypes.Reconnect => m_reconnectingMessage,
            LockMessageTypes.Normal => m_loadingMessage,
            _ => "",
        };
        m_messageTextField.Owner.Active = type == LockMessageTypes.Channel;
    }
}

/// <summary>Covers the screen while a long cut-scene loads.</summary>
[PlainTemplate(false)]
public sealed class UI_ScreenLock_MovieScene : UIBase;
