public sealed partial class UIManager
{
    /// <summary>Shows the player's share of a field boss.</summary>
    public void OnRecvBossKillReward(SC_BossMobKillReward notice)
    {
        if (!SceneManager.instance.IsBattleFieldScene())
            NewAsync<UI_BossReward>((_, screen) => ((UI_BossReward)screen).UpdateView(notice));
    }
}
