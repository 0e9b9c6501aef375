// A move to another channel is a new join of the same field, after a change of game server if need be.
public sealed partial class ChannelInformation
{
    /// <summary>The join under way goes to a channel that was chosen, not to the recommended one.</summary>
    private bool m_isChosen;

    /// <summary>A move is under way, and the way of fighting is kept over it.</summary>
    public bool ChannelMoveBattlePlayTypeSave { get; private set; }
    public BattlePlayType PreviousBattlePlayType { get; private set; } = BattlePlayType.Auto;

    /// <summary>Told the map once, when a join has not failed for its channel.</summary>
    public XAction<int> OnFieldJoinResult { get; } = new();

    /// <summary>Not that of a fight to which he was led: elsewhere he plays by hand again.</summary>
    public void SetChannelMoveSaveBattlePlayType() =>
        (ChannelMoveBattlePlayTypeSave, PreviousBattlePlayType) = (!UserDataStorage.BattleInfo.WasPlayedByHand, UserDataStorage.BattleInfo.PlayType.Value);

    public void ChannelMoveBattlePlayTypeInitialize() => ChannelMoveBattlePlayTypeSave = false;

    /// <summary>Runs a request to move unless the player fights; a party match is given up first, if he agrees.</summary>
    public void RequestChannelMoveAction(Action request)
    {
        if (SceneManager.instance.CheckPlayerBattleMode())
            UI_BMessageLine.Show(TextDataTable.instance.GetText(TextEnum.CHANNEL_TEXT_29));
        else if (PartyMatchingManager.instance.IsPartyMatching)
            UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, TextEnum.CHANNEL_TEXT_30).OnOK = () => PartyMatchingManager.instance.EndMatchFor(request);
        else
            request();
    }

    public void RequestChannelChange(E_FIELD_JOIN_TYPE type) => RequestChannelChange(0, 0, 0, 0, type, 0);

    /// <summary>With a server and a channel it follows that player there; without, it goes to the selected channel.</summary>
    public void RequestChannelChange(int serverIndex, int channelIndex, long userNumber, long characterNumber, E_FIELD_JOIN_TYPE type, int mapIndex)
    {
        var isFollow = serverIndex != 0 && channelIndex != 0;
        if (isFollow)
            SetSelectChannel(serverIndex, channelIndex);
        if (SelectChannelIndex < 1 || SelectServerIndex < 1)
            return;

        if (!UI_ScreenLock.IsLock(ScreenLockKeys.WAIT_CHANGE_CHANNEL))
            UI_ScreenLock.Lock(ScreenLockKeys.WAIT_CHANGE_CHANNEL, UI_ScreenLock.LockMessageTypes.Channel);
        SetChannelMoveSaveBattlePlayType();

        Action join = isFollow ? () => ChannelChangeFollow(userNumber, characterNumber, type, mapIndex) : () => ChannelChange(type);
        if (SelectServerIndex == MyServerIndex)
        {
            join();
            return;
        }
        PacketFlow_Connection.OnRecvChangeServer += result => OnServerChanged(result, join);
        PacketFlow_Connection.Send_CS_ChangeServer(SelectServerIndex);
    }

    public void ChannelChange(E_FIELD_JOIN_TYPE type)
    {
        AwaitJoin();
        if (!ChannelMoveBattlePlayTypeSave)
            SetChannelMoveSaveBattlePlayType();
        ClientLoading.Send_CS_JoinField((uint)SceneManager.instance.GetLoadSceneID(), type);
    }

    public void ChannelChangeFollow(long userNumber, long characterNumber, E_FIELD_JOIN_TYPE type, int followMapIndex)
    {
        AwaitJoin();
        var isOnSameServer = SelectServerIndex == MyServerIndex;
        ClientLoading.On_SC_JoinField_Common = (result, mapID) =>
        {
            if (SceneManager.instance.HandleError(type, result, (int)mapID, characterNumber))
            {
                // Who is refused has not left his host, unless he came from another server.
                if (isOnSameServer && result != E_RESULT.SUCCESSED)
                    ClientLoading.SetHostLoadCompleteResult(E_RESULT.SUCCESSED);
                else
                    ClientLoading.ReSend_CS_JoinField(result, E_FIELD_JOIN_TYPE.REALM);
                return result;
            }
            UI_ScreenLock.Unlock(ScreenLockKeys.WAIT_CHANGE_CHANNEL);
            SceneManager.instance.SetFollowCharacterNumber(characterNumber);
            return result;
        };

        // The request names the player; the choice must not steer later joins.
        SetSelectChannel(0, 0);
        if (SceneManager.instance.IsTownScene(followMapIndex))
            ClientLoading.Send_CS_TownJoinFollow(userNumber, characterNumber, type);
        else
            ClientLoading.Send_CS_JoinFieldFollow(userNumber, characterNumber, type);
    }

    public void IsChannelChange(E_RESULT result, int mapIndex)
    {
        RequestFistAlarmInitialize();
        if (FailureText(result) is not null)
        {
            Hide<UI_Channel>();
            Hide<UI_ChannelMove_Popup>();
            ChannelChangeFailedResult(result);
        }
        else if (result == E_RESULT.SUCCESSED)
        {
            OnFieldJoinResult.DoEach(mapIndex);
        }
        OnFieldJoinResult.Clear();
        m_isChosen = false;
    }

    public void ChannelChangeFailedResult(E_RESULT result)
    {
        if (FailureText(result) is not { } text)
            return;

        ChannelMoveBattlePlayTypeInitialize();
        UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, text);
    }

    /// <summary>Forgets a move whose join has failed, so that the next join does not load its map twice.</summary>
    public void ForgetMove()
    {
        ChannelMoveBattlePlayTypeInitialize();
        OnFieldJoinResult.Clear();
    }

    private static void Hide<T>() where T : UIBase
    {
        if (PacketFlow.TryGetScreen<T>(out var screen))
            screen.Owner.Active = false;
    }

    private static void LoadJoinedMap(int mapIndex)
    {
        UI_ScreenLock.Unlock(ScreenLockKeys.WAIT_CHANGE_CHANNEL);
        SceneManager.instance.LoadScene(mapIndex);
    }

    private void AwaitJoin()
    {
        m_isChosen = CSJoinFieldIsSelectChannel();
        PacketFlow.OnSCChannelChangeCheckResult -= IsChannelChange;
        PacketFlow.OnSCChannelChangeCheckResult += IsChannelChange;
        OnFieldJoinResult.Clear();
        OnFieldJoinResult.Add(LoadJoinedMap);
    }

    private void OnServerChanged(E_RESULT result, Action join)
    {
        if (!PacketFlow_Connection.IsServerChangeState)
            PacketFlow_Connection.OnChangeServerComplete = null;

        if (result == E_RESULT.SUCCESSED_SAME_SERVER)
        {
            join();
        }
        else if (result == E_RESULT.SUCCESSED)
        {
            PacketFlow_Connection.OnChangeServerComplete = join;
        }
        else
        {
            ChannelMoveBattlePlayTypeInitialize();
            UI_ScreenLock.Unlock(ScreenLockKeys.WAIT_CHANGE_CHANNEL);
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.CHANNEL_TEXT_41);
        }
    }

    private TextEnum? FailureText(E_RESULT result) => result switch
    {
        E_RESULT.FAILED_CANNOT_ENTER_PLAYER_SLOT => TextEnum.CHANNEL_TEXT_32,
        E_RESULT.FAILED_CANNOT_JOINALBE_FIELD => TextEnum.CHANNEL_TEXT_41,
        E_RESULT.FAILED_NOT_EXIST_FIELD or E_RESULT.FAILED_CANNOT_ENTER_FIELD => TextEnum.CHANNEL_TEXT_40,
        E_RESULT.FAILED_ALREADY_SAME_FIELD => m_isChosen ? TextEnum.CHANNEL_TEXT_39 : TextEnum.CHANNEL_TEXT_28,
        _ => null,
    };
}
