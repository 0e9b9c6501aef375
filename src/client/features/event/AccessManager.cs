using Engine;

/// <summary>How long the character has played today, and what it gets for that. Between two messages the time goes on by itself.</summary>
public sealed class AccessManager : Singleton<AccessManager>
{
    /// <summary>A reward that comes as a package.</summary>
    private const int PackageTarget = 3;

    /// <summary>As the server told it last; times are in seconds.</summary>
    public readonly record struct AccessInformation(int targetType, int expirationDate, int baseRewardIndex, int bonusRewardIndex, int accumulatedTime, int rewardedTime);

    private List<PlayingTimeRewardItemData>? m_accessItems;
    private List<PlayingTimeRewardItemData> m_accessbonusItems = [];

    public AccessInformation accessInformations { get; private set; }
    public XAction onUpdateData { get; } = new();

    /// <summary>In real time, when the server told it.</summary>
    public double StartTime { get; private set; }

    private static PlayingTimeRewardItemDataTable Table => PlayingTimeRewardItemDataTable.instance;

    public void UpdateAccessInformation(SC_CharacterPlayingTimeReward packet)
    {
        m_accessItems = Table.GetByIndex(packet.baseRewardIndex);
        m_accessbonusItems = Table.GetByIndex(packet.bonusRewardIndex) ?? m_accessbonusItems;
        Update(new(packet.targetType, packet.expirationDate, packet.baseRewardIndex, packet.bonusRewardIndex, packet.accumulatedTime, packet.rewardedTime));
    }

    public void UpdateRewardCharacterPlayingTime(int accumulatedTime, int rewardedTime) =>
        Update(accessInformations with { accumulatedTime = accumulatedTime, rewardedTime = rewardedTime });

    /// <summary>In minutes, as is <see cref="GetRewardedTime"/>.</summary>
    public int CurrentTime() => CurrentTimeSec() / 60;

    public int CurrentTimeSec() => (int)(Clock.RealTime - StartTime + accessInformations.accumulatedTime);

    /// <summary>What is due up to it is paid.</summary>
    public int GetRewardedTime() => accessInformations.rewardedTime / 60;

    public int GetAccumulatedTime() => accessInformations.accumulatedTime;

    public bool IsPackageType() => accessInformations.targetType == PackageTarget;

    public bool HasAccessReward() => GetItemDatas().Exists(IsDue);

    public bool IsDue(PlayingTimeRewardItemData row) => row.rewardTime <= CurrentTime() && !IsPaid(row);

    public bool IsPaid(PlayingTimeRewardItemData row) => row.rewardTime <= GetRewardedTime();

    /// <summary>The seconds until a further reward is due; 0 when none is to come.</summary>
    public int NextTimeSec()
    {
        if (m_accessItems is null)
            CrashReporter.instance.LogException(new InvalidOperationException($"AccessItems is null - key :{accessInformations.baseRewardIndex}"));

        var now = CurrentTimeSec();
        return GetItemDatas().Find(row => !IsPaid(row) && now < row.rewardTime * 60) is { } next ? (next.rewardTime * 60) - now : 0;
    }

    public List<PlayingTimeRewardItemData> GetItemDatas() => m_accessItems ?? [];

    /// <summary>They come with the reward of the same time.</summary>
    public List<PlayingTimeRewardItemData> GetBonusItemDatas() => m_accessbonusItems;

    public List<string> GetBonusItemNames() =>
        [.. m_accessbonusItems.Select(static row => RewardItem.CreateRewardItem(row.RewardInfo, CharacterManager.instance.SelectedCharacterIndex.Value)?.item_name ?? "")];

    private void Update(AccessInformation information)
    {
        (accessInformations, StartTime) = (information, Clock.RealTime);
        UserDataStorage.DailyRewardInfo.Value.CheckHasAccess();
    }
}
