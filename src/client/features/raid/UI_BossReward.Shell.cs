[Engine.PlainTemplate(false)]
public partial class UI_BossReward : UIBase
{
    /// <summary>
    /// Ignores the notice, so calling it leaves the view unchanged.
    /// </summary>
    public void UpdateView(SC_BossMobKillReward notice) { }
}
