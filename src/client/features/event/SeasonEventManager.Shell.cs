public partial class SeasonEventManager : Singleton<SeasonEventManager>
{
    public bool HasRewardBingo() => false;
}
