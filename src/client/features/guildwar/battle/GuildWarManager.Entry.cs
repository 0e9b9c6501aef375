/*
 * Takes the player from the guild's call into the battle and back to the field. An accepted
 * invitation goes through AskToJoinGuildWar and StartJoinGuildWar to HostEntry, which is asked for
 * the battle's server; OnChangeServer then has the join request sent, and OnGuildWarJoinReceived
 * sets up the rule and type and loads the map. m_IsEnteringGuildWar spans these steps, and a step
 * that fails has to lower it, directly or through Forget, or later calls stay silent.
 */
using Engine;
using SceneType = SceneData.SceneType;

// The call to the battle, the way into it, and the way back.
public sealed partial class GuildWarManager
{
    private const float MessageSeconds = 5;

    private UI_BMessageBox? m_InviteMessageBox;

    /// <summary>The player is on his way: another call shows nothing.</summary>
    private bool m_IsEnteringGuildWar;

    /// <summary>The battle to which the player did not want to go. Only a member's own call asks him again.</summary>
    private long m_declinedHost;

    private static GuildWarInformation War => UserDataStorage.GuildWarInfo.Value;

    /// <param name="inHostGuildMemberCount">Of the guild who are there already.</param>
    /// <param name="reqCharNo">The master, also where he comes late himself; 0 when the whole guild is called.</param>
    public void ShowInviteMessageBox(int inHostGuildMemberCount, long reqCharNo)
    {
        // Nothing is shown without a rule for the match, or when the battle is full: with a
        // MaxPlayerCount of 10, a count of 10 already ends here.
        if (ClientLoading.IsLoading || RuleOf(War.GuildWarMatchInfo) is not { } rule || inHostGuildMemberCount >= rule.MaxPlayerCount)
            return;
        // Comes before the check for a refusal, so a busy player gets this notice even for a call
        // that he has declined.
        if (SceneManager.instance.IsPlayerBattleMode || QuestManager.instance.CurInfiltrationQuest is not null || IsBusyIn(SceneManager.instance.GetSceneType()))
        {
            UI_SystemMessage.Show(TextEnum.GuildWarProcess_7004040, useQueue: false, MessageSeconds);
            return;
        }
        if (SceneManager.instance.IsGuildWarScene() || m_IsEnteringGuildWar || m_InviteMessageBox.Exists() || (reqCharNo == 0 && m_declinedHost == War.GuildWarMatchInfo.hostIndex))
            return;

        m_InviteMessageBox = UI_BMessageBox.ShowOkCancel(
            TextEnum.MSG_TITLE_NOTICE, reqCharNo == 0 || UserDataStorage.GuildInfo.Value.ChecktGuildAuthMaster() ? TextEnum.GuildWarProcess_7004041 : TextEnum.GuildWarProcess_7004040);
        m_InviteMessageBox.IsUrgent = true;
        m_InviteMessageBox.OnClosing.Add(OnInviteMessageBoxClosing);
    }

    /// <summary>The battle is over: nobody can follow the call any more.</summary>
    public void EndCall()
    {
        if (m_InviteMessageBox.Exists())
            m_InviteMessageBox.Close();
    }

    /// <summary>The next character has not been asked.</summary>
    public void ForgetRefusal() => m_declinedHost = 0;

    public void AskToJoinGuildWar() => SceneManager.CancelMatchingFirst(StartJoinGuildWar);

    public void StartJoinGuildWar()
    {
        // One of the three is enough: a guild right, a match open to all, or a join key above 0.
        if (UserDataStorage.GuildInfo.Value.ChecktGuildAuth() || War.GuildWarMatchInfo.joinableState == GuildWarJoinableState.MATCH_ALL || War.JoinKeyHostIndex > 0)
        {
            EnteringGuildWar();
            return;
        }
        m_IsEnteringGuildWar = false;
        UI_SystemMessage.Show(TextEnum.GuildWarProcess_7004043, useQueue: false, MessageSeconds);
    }

    public void OnGuildWarJoinReceived(SC_GuildWarJoin packet)
    {
        if (packet.result != E_RESULT.SUCCESSED)
        {
            HostEntry.Refuse(HostEntry.ReasonOf(packet.result, TextEnum.GUILDWAR_MSG_12), Forget);
            return;
        }

        CurrentGuildWarRuleData = RuleOf(packet.matchingInfo);
        SetGuildWarType((GuildWarType)(CurrentGuildWarRuleData?.GuildWarType ?? 0));
        // The type is read back from the process, and GuildWarProcess.Get gives None for all but
        // the two base conquest types. Another type is thus refused here, before a map is loaded.
        if (CurrentGuildWarType == GuildWarType.NONE)
        {
            HostEntry.Refuse(TextEnum.MSG_FAIL_ENTER_MAP.Text(), Forget);
            return;
        }

        MatchingGuild1Number = packet.matchingInfo.guild1.guildNo;
        // m_IsEnteringGuildWar stays up while the host is awaited, so that no new invitation opens
        // meanwhile.
        HostEntry.Await(packet.clientHostEntryInfo, () => m_IsEnteringGuildWar = false, Forget);
        ClientLoading.ReadyFadeOut = true;
        SceneManager.instance.LoadScene((int)packet.clientHostEntryInfo.mapIndex);
    }

    /// <param name="openGuildWarPage">The guild's page opens again in the field, on its wars.</param>
    public void ExitGuildWar(bool openGuildWarPage)
    {
        // In battle mode and with the match unfinished, the battle's data must stay, so this
        // returns before anything is forgotten.
        if (SceneManager.instance.IsPlayerBattleMode && CurrentGuildWarStateType != GuildWarMatchupState.MATCH_FINISHED)
        {
            SceneManager.instance.CheckPlayerBattleMode("");
            return;
        }

        OpenGuildWarPage = openGuildWarPage;
        if (openGuildWarPage && UserDataStorage.GuildInfo.Value.IsJoinedGuild())
            UIManager.instance.PageController.RegisteredPage.AddRange([UIPageBase.UIPageType.UIPage_Menu, UIPageBase.UIPageType.UIPage_Guild]);
        // Clear does not touch OpenGuildWarPage, so the wish set above outlives the battle's data.
        Forget();
        InputManager.instance.Unlock();
        SceneManager.instance.GoToPrevField();
    }

    /// <summary>
    /// Two lookups: season, round and inning give the timetable's row, and its RuleIndex gives the
    /// rule. Null when there is no such row.
    /// </summary>
    private static GuildWarRuleData? RuleOf(GuildWarMatchingInfo match) =>
        GuildWarTimeTableDataTable.instance.GetData(match.season, match.round, match.inning) is { } inning ? GuildWarRuleDataTable.instance.GetData(inning.RuleIndex) : null;

    /// <summary>Nobody is called away from a dungeon or another battle.</summary>
    public static bool IsBusyIn(SceneType scene) =>
        scene is not (SceneType.Field or SceneType.Field_War or SceneType.Town or SceneType.GuildHall or SceneType.SiegeVisitField or SceneType.GuildWar);

    /// <summary>
    /// Host and key are read when the request is sent, after the server's answer, not when the
    /// player agreed.
    /// </summary>
    private static void TryGuildWarJoin() =>
        PacketFlow_Guild.Send_CS_GuildWarJoin(UserDataStorage.AccountInfo.Value.SelectedCharacterNumber, War.GuildWarMatchInfo.hostIndex, War.JoinKeyHostIndex);

    /// <summary>
    /// Any result but Ok counts as a refusal of the current host.
    /// </summary>
    private void OnInviteMessageBoxClosing(UI_BMessageBox.ClosingEventArgs args)
    {
        m_InviteMessageBox = null;
        if (args.Result == DialogResults.Ok)
            AskToJoinGuildWar();
        else
            m_declinedHost = War.GuildWarMatchInfo.hostIndex;
    }

    /// <summary>The battle may be on another server.</summary>
    private void EnteringGuildWar()
    {
        // A missing connector or session gives null here, which also ends the attempt before the
        // flag is raised.
        if (NetworkManager.instance.GameServerConnector?.Session?.IsConnect() != true)
            return;

        m_IsEnteringGuildWar = true;
        UI_SystemMessage.Show(TextEnum.GuildWarProcess_7004042, useQueue: false, MessageSeconds);
        HostEntry.AskForServer(War.GuildWarMatchInfo.serverIndex, OnChangeServer);
    }

    private void OnChangeServer(E_RESULT result)
    {
        // True leaves the flag up, since the answer to the join is still to come.
        if (HostEntry.JoinOnServer(result, TryGuildWarJoin))
            return;
        m_IsEnteringGuildWar = false;
        UI_BMessageBox.Show("", $"{TextEnum.GuildWarProcess_7004044.Text()}{result}");
    }

    /// <summary>
    /// Clear resets this manager and War.Clear the stored match; Clear leaves the refusal in
    /// m_declinedHost as it is.
    /// </summary>
    private void Forget()
    {
        Clear();
        War.Clear();
    }
}
