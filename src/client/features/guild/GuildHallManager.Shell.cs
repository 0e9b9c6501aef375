public partial class GuildHallManager : Singleton<GuildHallManager>
{
    public bool IsGuildHallRaidBossSummonLimited => false;

    /// <summary>
    /// Constantly null and typed as object, so a caller can do no more than test whether it is
    /// there.
    /// </summary>
    public object? CurrentGuildBossRuleData => null;

    /// <summary>
    /// Made once with the manager, so handlers stay registered for as long as it lives.
    /// </summary>
    public XAction OnGuildHallMemberInfoChanged { get; } = new();

    public XAction OnGuildHallRaidCountChanged { get; } = new();

    public int GuildHallMemberCount => 0;

    /// <summary>
    /// Empty and not null, so it can be put into a label as it is.
    /// </summary>
    public string GuildHallRaidCountText => "";

    public void RefreshGuildHallInfo() { }

    public void StartEnterGuildHall() { }

    public void SetGuildHallRaidCount(int count, int nextResetTime) { }

    public void SetState(FIELD_STATE state, float remainSec) { }

    public void UpdatePlayerAreas(List<Area>? areas) { }

    public int GetGuildHallKillCount(long characterNumber) => 0;

    public void CheckGuildHallBuffItemData(List<ItemAreaData> rules) { }
}
