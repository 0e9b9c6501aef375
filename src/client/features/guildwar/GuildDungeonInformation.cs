/// <summary>How far the player's guild has come in this week's guild dungeon, and who has done how much for it.</summary>
public sealed class GuildDungeonInformation
{
    private GuildDungeonWeekPlayerInfo[]? m_MyGuildDungeonWeekRankInfo;

    public byte FloorCleared { get; set; }

    /// <summary>Up to here the player has taken the rewards.</summary>
    public byte FloorRewarded { get; set; }
    public int CurrentFloorPoint { get; set; }
    public DateTime LeagueStartTime { get; set; } = BDateTime.Now;
    public DateTime LeagueEndTime { get; set; } = BDateTime.Now;

    /// <summary>The next guild screen opens on the guild dungeon.</summary>
    public bool OpGuildDungeonPage { get; set; }

    /// <summary>The members, who has done most first; null before the server has told.</summary>
    public GuildDungeonWeekPlayerInfo[]? MyGuildDungeonWeekRankInfo
    {
        get => m_MyGuildDungeonWeekRankInfo;
        set => m_MyGuildDungeonWeekRankInfo = value is null ? null : [.. value.OrderByDescending(static member => member.contribution)];
    }

    public bool HasWeekRewardRecieve => UserDataStorage.RankInfo.Detail.Value.Get(E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK)?.CanReceiveReward == true;

    /// <summary>All zero when the player is not among them.</summary>
    public GuildDungeonWeekPlayerInfo GetMyContributionInfo()
    {
        var name = CharacterManager.instance.GetSelectedCharacterObjectData()?.CharacterNick;
        return m_MyGuildDungeonWeekRankInfo?.FirstOrDefault(member => member.charNick == name) ?? default;
    }
}
