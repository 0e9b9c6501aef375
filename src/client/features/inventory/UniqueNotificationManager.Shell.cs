public partial class UniqueNotificationManager
{
    public void OnRewardKillMobItem(Reward item) { }
}
