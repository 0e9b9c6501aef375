using Engine;

/// <summary>
/// What the guild does beside its screens: it tells them of news, counts new applicants, shows what others have done for the guild,
/// and asks for wars and tower floors by itself. The guild itself is in <see cref="GuildInformation"/>.
/// </summary>
public sealed partial class GuildManager : SingletonBehaviour<GuildManager>
{
    /// <summary>Seconds between two searches.</summary>
    public const float REFRESH_REMAIN_TIME = 10;

    /// <summary>Seconds between two invitations of everybody.</summary>
    public const float ALL_INVITE_REFRESH_REMAIN_TIME = 20;

    public static XAction<E_GUILD_JOIN_TYPE> OnGuildJoinRequest { get; } = new();

    /// <summary>A page of a ranking has arrived.</summary>
    public static XAction<int> OnGuildRankRequest { get; } = new();

    /// <summary>Something may be there to take or to see.</summary>
    public static XAction OnGuildRewardUpdate { get; } = new();
    public static XAction OnGuildAttendList { get; } = new();

    /// <summary>The page with the player's guild has arrived, with so many entries.</summary>
    public static XAction<int> OnGuildSearchMine { get; } = new();
    public static XAction OnGuildSearchMemberList { get; } = new();
    public static XAction OnGuildWarReward { get; } = new();
    public static XAction<int, int> OnGuildWarHallOfFame { get; } = new();
    public static XAction OnGuildWarPersonalRecord { get; } = new();

    /// <summary>The guild screen shows another guild.</summary>
    public bool IsOtherGuildDetailInfo { get; set; }

    /// <summary>It was opened for nothing else.</summary>
    public bool IsOnlyShowOtherGuild { get; set; }

    /// <summary>Applicants whom the player has not looked at.</summary>
    public int NewReqRecvCount { get; private set; }

    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;
    private static GuildWarInformation War => UserDataStorage.GuildWarInfo.Value;

    public static void ForgetOtherGuild()
    {
        if (instance is var manager && manager.Exists())
            (manager.IsOtherGuildDetailInfo, manager.IsOnlyShowOtherGuild) = (false, false);
    }

    /// <summary>The player has no guild, as far as is known here.</summary>
    public void ClearGuildInfo()
    {
        (IsOtherGuildDetailInfo, IsOnlyShowOtherGuild, m_guildWarJoinTime, NewReqRecvCount) = (false, false, false, 0);
        Guild.ClearGuildInfo();
        UserDataStorage.GuildSearchInfo.Value.ClearGuildSearchInfo();
        War.ClearGuildWarInfo();
        OnGuildRewardUpdate.DoEach();
        InitGuildCheck();
    }

    public void ClearList()
    {
        UserDataStorage.GuildSearchInfo.Value.ClearList();
        War.ClearList();
    }

    public void InitGuildCheck()
    {
        m_GuildShareMaterialAddMsg.Clear();
        m_GuildItemShopGuildRewardBuyMsg.Clear();
        CancelTimer(AutoIndunPick);
        CancelTimer(AutoGuildWarRequest);
        CancelTimer(CheckMapTypeByMsg);
        m_isSendAutoIndunPick = false;
        Every(FirstPick, PickPeriod, AutoIndunPick);
    }

    public void SetReqRecvCount(int count)
    {
        NewReqRecvCount = count;
        OnGuildRewardUpdate.DoEach();
    }

    public void AddReqRecvCount(int delta) => SetReqRecvCount(Math.Max(NewReqRecvCount + delta, 0));

    /// <summary>The player has seen them.</summary>
    public void RemoveReqRecvCount() => NewReqRecvCount = 0;

    public bool IsOtherGuildMember() => IsOtherGuildDetailInfo || !Guild.IsJoinedGuild();

    public bool IsNewReqRecv() => !IsOtherGuildMember() && Guild.ChecktGuildAuth() && NewReqRecvCount > 0;

    public void SendGuildMemeberTypeChanges(GuildMemberTypeInfo[] infos)
    {
        if (infos.Length > 0)
            PacketFlow_Guild.Send_CS_GuildMemberTypeChange(infos);
    }

    protected override void WhenCreated()
    {
        m_isShowGuildShareMaterialPop = Preferences.Get(SystemDefine.Config.GuildShareMaterialPopup, 1) == 1;
        Every(0, 1, UpdateRemainGuildWarTime);
        Every(FirstPick, PickPeriod, AutoIndunPick);
    }

    protected override void WhenDestroyed()
    {
        CancelTimers();
        base.WhenDestroyed();
    }
}
