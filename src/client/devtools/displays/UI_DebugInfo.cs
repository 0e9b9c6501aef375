/*
 * Counts frames and, once more than a second has gone by, turns the count into an average rate.
 * EachFrame drives it: CalcFPS rebuilds the text and raises a flag, and only then is the culling
 * line added.
 */
using Engine;

/// <summary>The frame rate in a corner, while the log window is on.</summary>
public sealed class UI_DebugInfo : UIPopup
{
    private const float m_UpdateInterval = 1;

    private double m_LastInterval;
    private int m_Frames;
    private string m_InfoString = "";
    private bool m_IsChangeFPS;

    public Label m_LabelInfo;

    public static bool CanUseFPS() => BDebugConsole.IsOn();

    public bool CanCullingCheck() => CanUseFPS() && Camera.Main.Exists() && m_IsChangeFPS;

    public override bool OnDownBackButton()
    {
        Owner.Active = false;
        return true;
    }

    protected override void WhenStarted()
    {
        m_LabelInfo.Color = UI_DebugConsole.Yellow;
        m_LastInterval = Clock.RealTime;
    }

    protected override void EachFrame()
    {
        // Cleared before CalcFPS can set it. Were it left on, the culling line would be appended
        // again in each frame between two rebuilds.
        m_IsChangeFPS = false;
        if (CanUseFPS())
            CalcFPS();
        if (CanCullingCheck())
            m_InfoString += $"\n Culling {Camera.Main!.Enabled}";
        m_LabelInfo.Text = m_InfoString;
    }

    private void CalcFPS()
    {
        m_Frames++;
        var elapsed = Clock.RealTime - m_LastInterval;
        if (elapsed <= m_UpdateInterval)
            return;

        // 90 frames in 1.5 seconds give 60.
        m_InfoString = FormattableString.Invariant($"FPS : {m_Frames / elapsed:0.##}");
        (m_Frames, m_LastInterval, m_IsChangeFPS) = (0, Clock.RealTime, true);
    }
}
