/*
 * Carries the two ways of bringing one player to another: the summon of a friend, and the call for
 * help with its answer. Help requests go out through LockAndSend, and their reply handlers release
 * the matching PacketLock before anything else. In the guild war and siege war scenes, calls and
 * cooldowns go to the manager of that war; elsewhere they reach listeners through
 * OnRecvSupportRequest. An accepted answer to a call ends in a warp of the player, after which the
 * automatic behaviour is set for the new place.
 */
using System.Numerics;
using Engine;

// Calls to another player's place: the summon of a friend, and the call for help.
public static partial class PacketFlow
{
    public static void CS_SummonFriend(long targetUserNumber, long targetCharacterNumber, E_FIELD_JOIN_TYPE fieldJoinType) =>
        NetworkManager.instance.SendToGameServer(new CS_SummonFriend { userNo = targetUserNumber, charNo = targetCharacterNumber, fieldJoinType = fieldJoinType });

    /// <summary>The caller has already been told that the call went out, so he must hear when it did not.</summary>
    public static void SC_SummonFriend(SC_SummonFriend reply)
    {
        if (reply.eResult != E_RESULT.SUCCESSED)
            PartyTexts.Notice(ErrorMessageTable.instance.GetDescription(reply.eResult));
    }

    public static void SC_RequestSummonFriend(SC_RequestSummonFriend request) => SceneManager.instance.ReceiveSummon(request);

    public static void Send_CS_ResponseSummonFriend(long userNo, long charNo, E_FIELD_JOIN_TYPE summonType, SummonFriendResponseType response) =>
        NetworkManager.instance.SendToGameServer(new CS_ResponseSummonFriend { reqUserNo = userNo, reqCharNo = charNo, summonType = summonType, response = response });

    public static void Recv_SC_ResponseSummonFriend(SC_ResponseSummonFriend answer)
    {
        // An answer outside these three gives null, and then no line is shown.
        TextEnum? line = answer.response switch
        {
            SummonFriendResponseType.OK => TextEnum.MESSAGE_USER_CALL_17,
            SummonFriendResponseType.NO => TextEnum.MESSAGE_USER_CALL_18,
            SummonFriendResponseType.NO_BY_OPTION => TextEnum.MESSAGE_USER_CALL_19,
            _ => null,
        };
        if (line is { } key)
            UI_BMessageLine.Show(key.Text(answer.respCharNick));
    }

    public static void Send_CS_RequestHelpToComeHere() => LockAndSend(new CS_RequestHelpToComeHere());

    public static void SC_RequestHelpToComeHere(SC_RequestHelpToComeHere reply)
    {
        // Released before the result is looked at, so that a refused call does not block the next
        // one.
        PacketLock<CS_RequestHelpToComeHere>.Unlock();
        // Only this failure is shown; the others end silently at the next check.
        if (reply.eResult == E_RESULT.FAILED_HELP_TO_COME_IN_FLIGHT)
            PartyTexts.Banner(ErrorMessageTable.instance.GetDescription(reply.eResult));
        // The order matters: the cooldown is set only after a success, since the right side is not
        // run otherwise. In a war it returns true and the work ends here; elsewhere it returns
        // false and the cooldown is stored below.
        if (reply.eResult != E_RESULT.SUCCESSED || TrySetRecallCooltime(reply.serverCoolTime))
            return;

        UserDataStorage.AccountInfo.Value.m_fieldBossSupportInfo.m_supportAvaliableDate = UtilCode.EpochToDateTime(reply.serverCoolTime);
        // Marks the player's own call: true, with 0 for the caller. A call from someone else
        // raises the same event with false, its expiry time and the caller's number.
        OnRecvSupportRequest?.Invoke(NetworkManager.ServerNow, true, 0);
    }

    /// <summary>
    /// The result is dropped on purpose of the signature: outside the wars this notice changes
    /// nothing.
    /// </summary>
    public static void SC_RequestHelpToComeHereCoolTime(SC_RequestHelpToComeHereCoolTime notice) => TrySetRecallCooltime(notice.requestHelpToComeCoolTime);

    public static void SC_RequestHelpToComeHereBroadCast(SC_RequestHelpToComeHereBroadCast call)
    {
        if (IsInScene(SceneData.SceneType.GuildWar))
            GuildWarManager.instance.OnRecv_SC_RequestHelpToComeHereBroadCast(call);
        else if (IsInScene(SceneData.SceneType.SiegeWar))
            SiegeManager.instance.OnRecv_SC_RequestHelpToComeHereBroadCast(call);
        else
            OnRecvSupportRequest?.Invoke(UtilCode.EpochToDateTime(call.requestExpireServerTime), false, call.requestCharNo);
    }

    public static void Send_CS_ResponseHelpToComeHere(long requestedCharacterNumber) =>
        LockAndSend(new CS_ResponseHelpToComeHere { requestCharNo = requestedCharacterNumber });

    /// <summary>Follows a commander's call. It stays open for who has fallen or flies. Who called may have left: the server then says that it is too late.</summary>
    public static bool TryFollowCommander(long number)
    {
        // The "is var" part only gives the player a name and always matches. When there is no
        // player object the whole test is false, and the answer is still sent.
        if (PlayerSide.Player is var player && player.Exists() && (player.IsDie() || player.Controllers.MovingController.IsFlying))
        {
            PartyTexts.Notice(TextEnum.UI_SiegeRadar_17006253);
            return false;
        }
        Send_CS_ResponseHelpToComeHere(number);
        return true;
    }

    public static void SC_ResponseHelpToComeHere(SC_ResponseHelpToComeHere reply)
    {
        PacketLock<CS_ResponseHelpToComeHere>.Unlock();
        var player = PlayerSide.Player;
        if (reply.eResult != E_RESULT.SUCCESSED)
        {
            // The return controller hears of the failure as well as of the success below, so that
            // a return in progress gets its end either way.
            if (player.Exists())
                player.Controllers.ReturnController?.OnReturningFailed();
            PartyTexts.Notice(TextEnum.MESSAGE_PacketFlow_13);
            return;
        }
        // The player object may be gone by the time the reply arrives; the warp is then dropped.
        if (!player.Exists())
            return;

        // Letting go and going idle come before the warp, so that the old activity is ended before
        // the position changes; the return is reported complete only after it.
        ControllableObjectManager.instance.LetOut(player);
        player.SetAiState(AIStateTypes.Idle);
        player.Controllers.BController.API_Warp(reply.requestCharPos.ToVector3(), Vector3.Zero);
        player.Controllers.ReturnController?.OnReturningComplete();
        // In the wars the automatic chase is stopped after the warp. Elsewhere navigation to the
        // field boss starts instead, but not for someone who plays manually.
        if (IsInScene(SceneData.SceneType.GuildWar))
            GuildWarManager.instance.StopAutoGuildWarChase();
        else if (IsInScene(SceneData.SceneType.SiegeWar))
            SiegeManager.instance.StopAutoSiegeChase();
        else if (UserDataStorage.BattleInfo.PlayType.Value != BattlePlayType.Manual)
            FieldManager.instance.StartNavigationToFieldBoss();
    }

    /// <summary>
    /// Asks first whether the scene manager exists, so the answer is false, not an error, when
    /// there is none.
    /// </summary>
    private static bool IsInScene(SceneData.SceneType type) => SceneManager.instance.Exists() && SceneManager.instance.IsTypedScene(type);

    /// <summary>False outside the wars, which alone have a recall.</summary>
    private static bool TrySetRecallCooltime(int endEpochTime)
    {
        // The message gives the moment at which the cooldown ends, while both managers take the
        // seconds that are left.
        if (IsInScene(SceneData.SceneType.GuildWar))
            GuildWarManager.instance.SetRecallCooltime(NetworkManager.SecondsUntil(endEpochTime));
        else if (IsInScene(SceneData.SceneType.SiegeWar))
            SiegeManager.instance.SetRecallCooltime(NetworkManager.SecondsUntil(endEpochTime));
        else
            return false;
        return true;
    }
}
