using Engine;

/// <summary>Guild wars that are asked for, and tower floors that are picked, without anybody's hand.</summary>
public sealed partial class GuildManager
{
    private const float FirstPick = 5;
    private const float PickPeriod = 10;

    private bool m_guildWarJoinTime;
    private bool m_isSendAutoIndunPick;
    private float m_guildWarFailRetryTime;

    /// <summary>The last one that the guild could not pay for.</summary>
    private long m_unpaidWar;

    /// <summary>Announces each window in which guilds apply for a war, once.</summary>
    public void UpdateRemainGuildWarTime()
    {
        if (!Guild.IsJoinedGuild())
            return;

        if (GuildLinks.IsLocked(E_CONTENT_TYPE.GUILD_WAR) || GuildWarTimeTableDataTable.instance.GetCurrentData() is not { } window)
            m_guildWarJoinTime = false;
        else if (!m_guildWarJoinTime)
        {
            m_guildWarJoinTime = true;
            if (ClientLoading.isHostLoadComplete)
                ShowGuildWarMsg();
            else
                ClientLoading.On_SC_HostLoadingComplete.Add(ShowGuildWarMsgOnce);
            CancelTimer(GuildWarRemainTime);
            After((float)(window.CloseDate - Now).TotalSeconds, GuildWarRemainTime);
        }
        War.UpdateReward();
        OnGuildRewardUpdate.DoEach();
    }

    public void ShowGuildWarMsg()
    {
        ContestNews.Tell(TextEnum.GUILDWAR_MSG_3.Text());
        UtilCode.Vibrate(SystemDefine.VibrationType.GuildWar);

        // In minutes.
        m_guildWarFailRetryTime = 60 * ClientConfigDataTable.instance.FindFloatValue(ClientConfigData.Keys.GuildWarFailAutoRequestRetry, 1);
        CancelTimer(AutoGuildWarRequest);
        Every(0, m_guildWarFailRetryTime, AutoGuildWarRequest);
    }

    /// <summary>The window has closed.</summary>
    public void GuildWarRemainTime()
    {
        CancelTimer(GuildWarRemainTime);
        CancelAutoGuildWarRequest();
        UtilCode.Vibrate(SystemDefine.VibrationType.GuildWar);
    }

    public void AutoGuildWarRequest()
    {
        if (!Guild.ChecktGuildAuthMaster() || !Guild.IsAutoGuildWar() || !War.CanRequestJoin() && War.CurSeasonIndex > 0 || !CheckGuildMemberConnect(isAuto: true))
            return;
        if (War.GuildTimeTable is not { } window || Guild.Guild.gold >= window.GuildGoldCost)
        {
            SendGuildWarReq(isAuto: false);
            return;
        }

        // The master may be away: a line in the chat for each war, not a box for each attempt.
        if (m_unpaidWar != window.MinValue)
            ContestNews.Tell(TextEnum.GUILDWAR_MSG_5.Text());
        m_unpaidWar = window.MinValue;
    }

    public void CancelAutoGuildWarRequest() => CancelTimer(AutoGuildWarRequest);

    public bool CheckGuildMemberConnect(bool isAuto)
    {
        if (War.GuildTimeTable is not { } window || GuildWarRuleDataTable.instance.GetData(window.RuleIndex) is not { } rule)
            return false;
        if (isAuto || Guild.GetConnectCount() >= rule.GuildWarLimit)
            return true;
        UI_BMessageBox.Show(TextEnum.GUILDWAR_UI_49.Text(rule.GuildWarLimit));
        return false;
    }

    /// <summary>Applies for the next war, or tells the player why his guild cannot.</summary>
    public void SendGuildWarReq(bool isAuto)
    {
        if (War.IsMatching || !Guild.ChecktGuildAuth())
            return;
        if (War.GuildTimeTable is not { } window)
        {
            UI_BMessageBox.Show(TextEnum.GUILDWAR_UI_15);
            return;
        }
        if (GuildWarSeasonDataTable.instance.GetData(War.CurSeasonIndex) is not { } season)
            return;

        var (guild, now) = (Guild.Guild, Now);
        if (now < season.SeasonStartDate || now >= season.SeasonEndDate)
            UI_BMessageBox.Show(TextEnum.GUILDWAR_MSG_4);
        else if (!season.DayOfWeek.ContainsDayOfWeek(now.DayOfWeek))
            UI_BMessageBox.Show(TextEnum.GUILDWAR_UI_15);
        else if (guild.gold < window.GuildGoldCost)
            UI_BMessageBox.Show(TextEnum.GUILDWAR_MSG_5);
        else if (guild.guildLevel < window.GuildLvLimit)
            UI_BMessageBox.Show(TextEnum.GUILDWAR_MSG_6.Text(window.GuildLvLimit));
        else if (CheckGuildMemberConnect(isAuto))
            PacketFlow_Guild.Send_CS_GuildWarReq();
    }

    /// <summary>Picks the master's floor of the guild tower when the guild has reached it. Ends as soon as there is nothing to pick.</summary>
    public void AutoIndunPick()
    {
        if (!Guild.IsJoinedGuild() || !ClientLoading.isHostLoadComplete)
            return;

        var guild = Guild.Guild;
        var floor = guild.autoIndunTowerPickFloor;
        if (!Guild.ChecktGuildAuthMaster() || floor == 0 || guild.indunTowerChellengeFloor != 0 || guild.indunTowerClearFloor < floor)
        {
            CancelTimer(AutoIndunPick);
            return;
        }
        if (m_isSendAutoIndunPick || EternalSanctumInformation.IsWaitingNextTime())
            return;

        PacketFlow_EternalSanctum.Send_CS_GuildTowerPick(UserDataStorage.EternalSanctumInfo.Value.SelectedAttributeType, floor);
        m_isSendAutoIndunPick = true;
    }

    /// <summary>The answer to a pick; the next tick picks again when it failed.</summary>
    public void SetSendAutoIndunPick(bool value)
    {
        if (Guild.ChecktGuildAuthMaster())
        {
            if (Guild.GetAutoIndunTowerPickFloor() == 0 || Guild.GetIndunTowerChellengeFloor() != 0 || !m_isSendAutoIndunPick)
                return;
            m_isSendAutoIndunPick = value;
            if (!value)
                return;
        }
        CancelTimer(AutoIndunPick);
    }

    public void AutoIndunPickOn()
    {
        // What was picked last may be cleared by now.
        m_isSendAutoIndunPick = false;
        CancelTimer(AutoIndunPick);
        Every(0, PickPeriod, AutoIndunPick);
    }

    private static DateTime Now => NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true);

    private void ShowGuildWarMsgOnce(E_RESULT result)
    {
        ClientLoading.On_SC_HostLoadingComplete.Remove(ShowGuildWarMsgOnce);
        ShowGuildWarMsg();
    }
}
