using System.Globalization;
using Engine;

/// <summary>Writes to the log window. There is one only while a developer plays; otherwise lines are dropped.</summary>
public static class BDebugConsole
{
    private static UI_DebugConsole? m_instance;

    public static UI_DebugConsole? GetInstance() => m_instance.Exists() ? m_instance : null;

    public static void Write(string text) => Append(text, Color.White);

    public static void WriteLine(string text) => WriteLine(text, Color.White);

    public static void WriteLine(string text, Color color) => Append(text + "\n", color);

    public static void WriteLineFormat(string format, params object?[] args) => WriteLine(string.Format(CultureInfo.InvariantCulture, format, args));

    public static void ToggleOnOff() => SetVisible(!IsOn());

    /// <summary>The first time this opens the window, and it hears the log from then on.</summary>
    public static void SetVisible(bool isOn)
    {
        if (!ClientSettings.Current.IsDeveloper || !UIManager.instance.Exists())
            return;

        if (isOn && !m_instance.Exists())
            m_instance = UIManager.instance.GetOrNew<UI_DebugConsole>();
        if (!m_instance.Exists())
            return;

        if (isOn)
            m_instance.OpenConsole();
        else
            m_instance.Hide();
    }

    public static bool IsOn() => m_instance.Exists() && !m_instance.IsHidden;

    public static void Destroy()
    {
        if (m_instance.Exists())
            m_instance.Close();
        m_instance = null;
    }

    private static void Append(string text, Color color)
    {
        if (m_instance.Exists())
            m_instance.Append(text, color);
    }
}
