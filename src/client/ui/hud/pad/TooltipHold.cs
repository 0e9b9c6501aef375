using Engine;

/// <summary>Tells a tap on a button of the pad from a hold, which asks for the button's tooltip.</summary>
public sealed class TooltipHold
{
    private double? m_DownStartTime;
    private float m_SkillTooltipDuration = 1;

    public void ReadDuration()
    {
        if (!GameAppPrePlay.IsPrePlay)
            m_SkillTooltipDuration = ClientConfigDataTable.instance.FindFloatValue("SkillTooltipDuration", m_SkillTooltipDuration);
    }

    public void Begin() => m_DownStartTime = Clock.RealTime;

    /// <returns>Whether the press was still a tap.</returns>
    public bool End()
    {
        var wasDown = m_DownStartTime.HasValue;
        m_DownStartTime = null;
        return wasDown;
    }

    /// <summary>Ends a press that has lasted long enough, so that its release does nothing.</summary>
    public bool EndIfLong() => Clock.RealTime - m_DownStartTime >= m_SkillTooltipDuration && End();
}
