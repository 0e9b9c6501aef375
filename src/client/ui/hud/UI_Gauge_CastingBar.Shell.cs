[Engine.PlainTemplate(false)]
public partial class UI_Gauge_CastingBar : UIBase
{
    /// <summary>
    /// Returns at once; neither the text nor the time is kept.
    /// </summary>
    public static void StartSkillCastingBar(string text, float time) { }
}
