using Engine;

// A player calls another one to his place. One call is on offer at a time: a new one, a move, a conflict or time ends it.
public sealed partial class SceneManager
{
    private readonly Dictionary<long, float> m_SummonCharacterLastTime = [];
    private float m_summonCoolTime;
    private float m_summonPacketClearTime;
    private float m_summonPacketTime;
    private SC_RequestSummonFriend? m_receivedSummonPacket;

    /// <summary>Seconds between two calls of the same character.</summary>
    public float SummonCoolTime => m_summonCoolTime;

    /// <summary>When each character was called last, on the unscaled clock.</summary>
    public IReadOnlyDictionary<long, float> SummonUserLastTimeDic => m_SummonCharacterLastTime;

    /// <summary>Whole seconds, rounded up, until the player may call a character again.</summary>
    public int GetSummonSecondsLeft(long characterNumber) =>
        m_SummonCharacterLastTime.TryGetValue(characterNumber, out var last) && last + m_summonCoolTime - Clock.UnscaledTime is > 0 and var left ? (int)left + 1 : 0;

    public SC_RequestSummonFriend? ReceivedSummonPacket => m_receivedSummonPacket;

    /// <summary>Asks the player whether to call another one; false when he may not now.</summary>
    /// <param name="mapIndex">Where he is; the current scene when there is none of that number.</param>
    /// <param name="useMsgBox">False for one of many, whom the player has agreed to call: he is neither asked nor told why not.</param>
    public bool RequestSummmonUser(
        long userNumber, long characterNumber, string characterNick, int mapIndex, E_FIELD_JOIN_TYPE type, bool useMsgBox)
    {
        if (!DomainManager.instance.IsUserSameServerAsPlayer(characterNumber))
        {
            Notice(TextEnum.MATCHING_MSG_06);
            return false;
        }
        if (GetSummonSecondsLeft(characterNumber) > 0)
            return false;

        var target = SceneDataTable.instance.Get(mapIndex) ?? m_curSceneData;
        if (!IsFieldScene())
            return Refuse(() => UI_BMessageLine.Show(TextEnum.MESSAGE_USER_CALL_02.Text()));
        if (!IsFieldScene(target))
            return Refuse(() => UI_BMessageLine.Show(TextEnum.MESSAGE_USER_CALL_03.Text()));
        if (ConflictManager.instance.IsKeptBy(target!) || ConflictManager.instance.IsKeptBy(m_curSceneData!))
            return Refuse(() => Notice(TextEnum.MESSAGE_Can_Not_Follow));

        if (type == E_FIELD_JOIN_TYPE.GUILD_MEMBER && !UserDataStorage.GuildInfo.Value.GetConnectByCharNo(characterNumber))
            return false;

        if (!useMsgBox)
        {
            m_SummonCharacterLastTime[characterNumber] = Clock.UnscaledTime;
            PacketFlow.CS_SummonFriend(userNumber, characterNumber, type);
            return true;
        }

        var channel = UserDataStorage.ChannelInfo.Value.GetChannelTitleCurrentInfo();
        var box = UI_BMessageBox.ShowOkCancel(
            TextEnum.PVP_OK.Text(), TextDataTable.instance.GetTextFormat(TextEnum.CHANNEL_TEXT_34, characterNick, channel));
        if (box.Exists())
        {
            box.OnOK = () =>
            {
                m_SummonCharacterLastTime[characterNumber] = Clock.UnscaledTime;
                AskForRoom(FieldSerial, target!, hasRoom => CallIfRoom(hasRoom));
            };
        }
        return true;

        bool Refuse(Action tell)
        {
            if (useMsgBox)
                tell();
            return false;
        }

        void CallIfRoom(bool hasRoom)
        {
            if (!hasRoom)
            {
                m_SummonCharacterLastTime.Remove(characterNumber);
                Notice(TextEnum.CHANNEL_TEXT_35);
                return;
            }
            PacketFlow.CS_SummonFriend(userNumber, characterNumber, type);
            UI_BMessageLine.Show(TextEnum.MESSAGE_USER_CALL_15.Text(characterNick));
        }
    }

    /// <summary>Another player calls this one. It is offered while he stands in a field, and declined otherwise.</summary>
    public void ReceiveSummon(SC_RequestSummonFriend packet)
    {
        if (m_receivedSummonPacket is not null)
            ClearReceivedSummonPacket(SummonFriendResponseType.NO);
        m_receivedSummonPacket = packet;
        m_summonPacketTime = Clock.UnscaledTime;

        var isAtWar = ConflictManager.instance.CurrentConflictStateType == E_CONFLICT_EVENT_STATE.IN_PROGRESS;
        if (!IsFieldScene() || ClientLoading.IsLoading || isAtWar)
            ClearReceivedSummonPacket(SummonFriendResponseType.NO);
        else if (Configuration.SummonRequestAutoDeny)
            ClearReceivedSummonPacket(SummonFriendResponseType.NO_BY_OPTION);
        else
            UpdateSummonButton();
    }

    /// <summary>Answers the call on offer and forgets it.</summary>
    public void ClearReceivedSummonPacket(SummonFriendResponseType type)
    {
        if (m_receivedSummonPacket is { } call)
            PacketFlow.Send_CS_ResponseSummonFriend(call.reqUserNo, call.reqCharNo, call.fieldJoinType, type);
        m_receivedSummonPacket = null;
        UserDataStorage.ChannelInfo.Value.RequestFistAlarmInitialize();
        UpdateSummonButton();
    }

    private static void UpdateSummonButton()
    {
        if (PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var buttons) && buttons.UIActionSlotPad.Exists())
            buttons.UIActionSlotPad.UpdateSummonButton();
    }

    private static void Notice(TextEnum text) => UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, text);

    private static void Notice(TextEnum text, string value) => UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE.Text(), text.Text(value));

    /// <summary>Asks the server whether a room of a field takes another player of this realm.</summary>
    private static void AskForRoom(long fieldSerial, SceneData scene, Action<bool> then) =>
        PacketFlow.Send_CS_FieldHostChannelInfo(fieldSerial, reply =>
        {
            var players = reply.hostChannelInfo.playerCounts.ElementAtOrDefault((int)SelectedRealm);
            var state = UserDataStorage.ChannelInfo.Value.GetChannelState(scene.GetMaxPlayer(SelectedRealm), (int)players);
            then(reply.result == E_RESULT.SUCCESSED && state != ChannelStateType.Saturation);
        });

    private void ReadSummonTimes()
    {
        m_summonCoolTime = Seconds("UserCallButtonCoolTime");
        m_summonPacketClearTime = Seconds("UserCallFiledIconViewingTime");

        static float Seconds(string key) => (CommonConfigDataTable.instance.GetItemFromPool(key)?.IntValue ?? 0) / 1000;
    }

    private void ExpireReceivedSummon()
    {
        if (m_receivedSummonPacket is not null && Clock.UnscaledTime > m_summonPacketTime + m_summonPacketClearTime)
            ClearReceivedSummonPacket(SummonFriendResponseType.NO);
    }

    private void OnConflictStateChanged(E_FIELD_CONFLICT type, E_CONFLICT_EVENT_STATE state)
    {
        if (state == E_CONFLICT_EVENT_STATE.IN_PROGRESS)
            ClearReceivedSummonPacket(SummonFriendResponseType.NO_BY_OPTION);
    }
}
