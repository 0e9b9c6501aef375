using System.Collections;
using Engine;
using static E_SIEGE_WAR_JOINABLE_STATE;

// The way into the guild's siege.
public sealed partial class CastleWarInformation
{
    private bool m_IsEnteringCastleWar;
    private UI_BMessageBox? m_call;

    /// <summary>The round to whose siege the player did not want to go. Only a member's own call asks him again.</summary>
    private int m_declinedRound;
    private GuildSiegeWarMatchingInfo m_TempGuildSiegeWarMatchingInfo;
    private long m_TempJoinKeyHostUniq;

    /// <summary>The siege of each guild.</summary>
    public Dictionary<long, GuildSiegeWarMatchingInfo> MatchingInfoDic { get; } = [];
    public long JoinKeyHostUniq { get; private set; }

    /// <summary>Until then nobody invites all members again; by the engine's clock.</summary>
    public float AllInviteRemainTime { get; set; }

    /// <param name="guildNo">0 forgets all.</param>
    public void SetMatchingInfo(long guildNo, GuildSiegeWarMatchingInfo info, long joinKeyHostUniq)
    {
        if (guildNo == 0)
        {
            MatchingInfoDic.Clear();
            return;
        }
        (MatchingInfoDic[guildNo], JoinKeyHostUniq) = (info, joinKeyHostUniq);
        if (guildNo == OwnGuild && info.joinableState == NONE && m_call.Exists())
            m_call.Close();
    }

    public GuildSiegeWarMatchingInfo GetMatchingInfo() => OwnGuild == 0 ? default : MatchingInfoDic.GetValueOrDefault(OwnGuild);

    /// <summary>Whether somebody of the player's rank in the guild may enter already, and is not there yet.</summary>
    public static bool MayEnter(E_SIEGE_WAR_JOINABLE_STATE state) => !SceneManager.instance.IsSiegeWarScene() && state switch
    {
        READY_MASTER => Guild.ChecktGuildAuthMaster(),
        READY_SUBMASTER => Guild.ChecktGuildAuth(),
        READY_ALL or MATCH_ALL => true,
        _ => false,
    };

    /// <param name="server">The server has called the player, and he is asked first.</param>
    public void EnterCastleWarMsg(long guildNo, GuildSiegeWarMatchingInfo info, long joinKeyHostUniq, bool server)
    {
        var isInvited = server && joinKeyHostUniq > 0;
        if (m_IsEnteringCastleWar || OwnGuild == 0 || guildNo != OwnGuild || (!MayEnter(info.joinableState) && !isInvited))
            return;

        (m_TempJoinKeyHostUniq, m_TempGuildSiegeWarMatchingInfo) = (joinKeyHostUniq, info);
        if (!server)
        {
            SceneManager.CancelMatchingFirst(ChangeServer);
            return;
        }
        if (m_call.Exists() || (!isInvited && m_declinedRound == info.scheduleIndex))
            return;

        m_call = UI_BMessageBox.ShowOkCancel(TextEnum.CastleWarInformation_17006176, TextEnum.CastleWarInformation_17006103);
        m_call.IsUrgent = true;
        m_call.OnOK = () => SceneManager.CancelMatchingFirst(ChangeServer);
        m_call.OnCancel = () => m_declinedRound = info.scheduleIndex;
    }

    public void Recv_SC_SiegeWarJoin(SC_SiegeWarJoin packet)
    {
        if (packet.result != E_RESULT.SUCCESSED)
            m_IsEnteringCastleWar = false;
    }

    /// <summary>A member has been called into the siege.</summary>
    public void Recv_SC_SiegeWarInvite(long charNo)
    {
        if (PacketFlow.TryGetScreen<UI_CastleWarInfo_Popup>(out var popup))
            popup.SetMemberInvite(charNo);
    }

    /// <summary>Opens the list of members as soon as it is up to date.</summary>
    public void ShowCastleWarInfoPopup()
    {
        GameApp.instance.StartRoutine(CoShow());

        static IEnumerator CoShow()
        {
            PacketFlow_Guild.Send_CS_GuildMemberInfoList();
            while (PacketLock<CS_GuildMemberList>.IsLock)
                yield return null;
            UIManager.instance.GetOrNew<UI_CastleWarInfo_Popup>();
        }
    }

    private void ChangeServer() => HostEntry.AskForServer(m_TempGuildSiegeWarMatchingInfo.serverIndex, OnChangeServer);

    private void OnChangeServer(E_RESULT result)
    {
        if (HostEntry.JoinOnServer(result, TryCastleWarJoin))
            return;
        m_IsEnteringCastleWar = false;
        UI_BMessageBox.Show("", TextEnum.CastleWarInformation_17006042.Text() + result);
    }

    private void TryCastleWarJoin()
    {
        m_IsEnteringCastleWar = NetworkManager.instance.GameServerConnector?.Session is not null;
        PacketFlow_Guild.Send_CS_SiegeWarJoin(UserDataStorage.AccountInfo.Value.SelectedCharacterNumber, m_TempGuildSiegeWarMatchingInfo.hostIndex, m_TempJoinKeyHostUniq);
    }
}
