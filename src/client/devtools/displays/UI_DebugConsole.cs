/*
 * Collects log messages and shows them in a scrolling window, with a small button as its closed
 * form. HandleLog and Append put texts in a queue from any thread; EachFrame empties it through
 * AddText, which cuts them into lines, and also counts frames for the rate. UpdateView then lays a
 * fixed set of labels over the lines in view, so its cost does not grow with the log. The line
 * list and the widgets are used without a lock, so AddText, AddTextLine and OnClickClear belong on
 * the frame's thread.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using Engine;

/// <summary>Warnings and errors over the game, and how many frames a second it draws.</summary>
public sealed class UI_DebugConsole : UIBase
{
    private const float LINE_HEIGHT = 20;
    private const int MAX_CH_LEN_PER_LINE = 130;
    private const float Width = 1280;
    private const int MostLines = 5000;
    private const string Indent = "        ";

    public static readonly Color Yellow = new(1, 0.92f, 0.016f);
    public static readonly Color Red = new(1, 0, 0);

    /// <summary>
    /// The longer ends come first, because at one place the first that matches wins; otherwise
    /// "\r\n" would leave the "\0" in the next line.
    /// </summary>
    private static readonly string[] LineEnds = ["\r\n\0", "\r\n", "\n"];

    /// <summary>From any thread; the next frame shows them.</summary>
    private readonly ConcurrentQueue<(string Text, Color Color)> m_arrived = [];
    private readonly List<LogTextLine> m_logLines = [];
    private double lastInterval;
    private int frames;
    private int m_sizeIndex;

    /// <summary>Opens the window, and shows the frame rate.</summary>
    public SceneObject m_uiOpenButton;
    public SceneObject m_uiConsoleFrame;
    public ScrollArea m_ScrollRect;
    public Label m_uiFPSTextOpen;
    public Label m_uiFPSTextClose;
    public Box m_uiTextRect;

    /// <summary>Show the lines in view, whichever they are.</summary>
    public Label[] m_txtLines = [];

    /// <summary>The sizes that the window steps through.</summary>
    public float[] m_widthSizeRatio = [];
    public float updateInterval = 1;

    public IReadOnlyList<LogTextLine> LogLines => m_logLines;

    /// <summary>Neither the window nor its small button is seen.</summary>
    public bool IsHidden => !m_uiOpenButton.Active && !m_uiConsoleFrame.Active;

    public readonly record struct LogTextLine(string text, Color color);

    public override void OnAwake()
    {
        m_ScrollRect.OnChange.Add(OnScrollMoved);
        Log.Written += HandleLog;
    }

    public void HandleLog(LogLevel type, string message, Exception? failure)
    {
        if (type != LogLevel.Info)
            Append(message, type == LogLevel.Warning ? Yellow : Red);
    }

    /// <summary>Adds a text with the next frame.</summary>
    public void Append(string text, Color color) => m_arrived.Enqueue((text, color));

    public void AddTextLine(string text, Color color) => AddText(text + "\n", color);

    public void AddText(string text, Color color)
    {
        // Past 5000 lines the oldest 2500 go at once, so 5001 become 2501 and the list is not
        // shifted for each new line.
        if (m_logLines.Count > MostLines)
            m_logLines.RemoveRange(0, MostLines / 2);

        var isFirst = true;
        foreach (var line in text.Split(LineEnds, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            for (var start = 0; start < line.Length; start += MAX_CH_LEN_PER_LINE)
            {
                // A first line of 300 characters becomes parts of 130, 130 and 40. Parts after the
                // first of a text are indented, which can make them 138 long.
                var part = line.Substring(start, Math.Min(MAX_CH_LEN_PER_LINE, line.Length - start));
                m_logLines.Add(new(isFirst ? part : Indent + part, color));
                isFirst = false;
            }
        }

        // Read before FitContent changes the height, which can move the position. Only a view that
        // counts as at the bottom is sent back there, so a reader who has scrolled up is not
        // pulled down.
        var isAtBottom = m_ScrollRect.Position.Y is <= 0.1f or > 1;
        FitContent();
        if (isAtBottom)
            m_ScrollRect.Position = Vector2.Zero;
        UpdateView();
    }

    public void UpdateView()
    {
        var first = (int)(MathF.Abs(m_uiTextRect.Place.Y) / LINE_HEIGHT);
        for (var i = 0; i < m_txtLines.Length; i++)
        {
            var (label, index) = (m_txtLines[i], first + i);
            label.Enabled = index < m_logLines.Count;
            if (!label.Enabled)
                continue;

            (label.Text, label.Color) = (m_logLines[index].text, m_logLines[index].color);
            label.Box.Place = new(label.Box.Place.X, -index * LINE_HEIGHT);
        }
    }

    public void SetFPS(string fpsString)
    {
        if (!GameApp.instance.Exists())
            return;

        var rate = GameApp.instance.m_PreviewVersion ? "" : $"{fpsString}FPS\r\n";
        (m_uiFPSTextOpen.Text, m_uiFPSTextClose.Text) = (rate + "OPEN", rate + "CLOSE");
    }

    public void OpenConsole() => Show(window: true, button: false);

    public void CloseConsole() => Show(window: false, button: true);

    public void Hide() => Show(window: false, button: false);

    public void OnClickSizeToggle()
    {
        // An empty list would make the remainder below divide by zero.
        if (m_widthSizeRatio.Length == 0)
            return;

        m_sizeIndex = (m_sizeIndex + 1) % m_widthSizeRatio.Length;
        Owner.LocalScale = new(m_widthSizeRatio[m_sizeIndex]);
    }

    public void OnClickClear()
    {
        m_logLines.Clear();
        FitContent();
        UpdateView();
    }

    public void OnScrollMoved(Vector2 delta) => UpdateView();

    protected override void WhenEnabled() => UpdateView();

    protected override void WhenStarted() => lastInterval = Clock.RealTime;

    protected override void EachFrame()
    {
        while (m_arrived.TryDequeue(out var arrived))
            AddText(arrived.Text, arrived.Color);

        frames++;
        var elapsed = Clock.RealTime - lastInterval;
        if (elapsed <= updateInterval)
            return;

        // 62 frames in 1.03 seconds show as 60; the fraction is cut off.
        SetFPS(((int)(frames / elapsed)).ToString(CultureInfo.InvariantCulture));
        (frames, lastInterval) = (0, Clock.RealTime);
    }

    /// <summary>
    /// The log's event would otherwise keep the destroyed window in memory and go on calling it.
    /// </summary>
    protected override void WhenDestroyed() => Log.Written -= HandleLog;

    private void FitContent() => m_uiTextRect.ExtraSize = new(Width, m_logLines.Count * LINE_HEIGHT + 0.5f);

    private void Show(bool window, bool button) => (m_uiConsoleFrame.Active, m_uiOpenButton.Active) = (window, button);
}
