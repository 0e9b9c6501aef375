[Engine.PlainTemplate(false)]
public partial class UI_BossReward : UIBase
{
    public void SetBossReward(SC_BossMobKillReward notice) { }
}
