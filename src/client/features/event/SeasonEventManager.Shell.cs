public partial class SeasonEventManager : Singleton<SeasonEventManager>
{
    public XAction OnChangeeSeasonEventState { get; } = new();

    /// <summary>
    /// Gives false whatever the boards hold.
    /// </summary>
    public bool HasRewardBingo() => false;

    /// <summary>
    /// The body is empty, so no reward window opens for the row.
    /// </summary>
    public void ShowBingoReward(AchieveDataBlock.Handle row) { }

    public Dictionary<int, SeasonEventServerData> ProgressSeasonEventDic { get; } = [];
}

public partial class SeasonEventServerData
{
    public SeasonEventState m_SeasonEventState { get; set; }
}
