public sealed partial class UIManager
{
    /// <summary>Shows the player's share of a field boss.</summary>
    public void OnRecvBossKillReward(SC_BossMobKillReward notice)
    {
        if (!SceneManager.instance.IsBattleFieldScene())
            GameApp.instance.OpeningQueue.AddWindow(() => UI_BossReward.Show(prize => prize.UpdateView(notice)), belongsHere: true);
    }
}
