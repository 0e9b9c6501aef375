/*
 * Takes the player into a map on a host and out again, by requests, their replies and callbacks
 * kept in between. Send_CS_JoinField locks and sends; Recv_SA_JoinField checks the first reply and
 * leaves OnHostLoaded in ClientLoading's list; Recv_SC_HostLoadingComplete runs that list, which
 * places the character or shows a notice and leads him away. If the map is on another server,
 * JoinOnOtherServer moves there before joining again. Leaving goes through Send_CS_DisconnectHost
 * and Recv_SC_LeaveField, which share isLeavingHost with the loading reply.
 */
using System.Numerics;
using Engine;

// Into a field and out of it. A join has two replies: the first names the map to load, and when that is loaded, the second places
// the player in it.
public static partial class PacketFlow
{
    internal const float SecondsToRead = 60;

    /// <summary>
    /// The last notice shown. It is not reset when it closes, so ShowAndLeave asks both whether it
    /// exists and whether it is closed.
    /// </summary>
    private static UI_BMessageBox? leavingNotice;
    /// <summary>
    /// Set when the request to leave goes out; cleared by the reply to it or by the next host's
    /// loading reply, whichever comes first.
    /// </summary>
    private static bool isLeavingHost;

    /// <summary>The server was asked to let the player go, and has not answered; what he goes to waits for that.</summary>
    public static bool IsLeavingHost => isLeavingHost && OnLeaveFieldComplete is not null;

    public static void Send_CS_JoinField(uint dwMapIndex, E_FIELD_JOIN_TYPE fieldJoinType)
    {
        // The lock is tested first because building the request already touches the channel
        // selection and its screen, which a press during a running join must not do.
        if (PacketLock<CS_JoinField>.IsLock || Create_CQ_JoinField(dwMapIndex, fieldJoinType) is not { } request)
            return;
        // Taken only once there is a request: a lock without one would have no reply to open it.
        PacketLock<CS_JoinField>.Lock(useScreenLock: true);
        NetworkManager.instance.SendToGameServer(request);
    }

    /// <summary>The request with the channel that the player chose; null while no character is selected.</summary>
    public static CS_JoinField? Create_CQ_JoinField(uint dwMapIndex, E_FIELD_JOIN_TYPE fieldJoinType)
    {
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return null;

        var channel = UserDataStorage.ChannelInfo.Value;
        // The map is handed over before the index and the flag are read below from the same
        // channel object; keep this order.
        channel.KeepSelectionFor((int)dwMapIndex);
        var request = new CS_JoinField
        {
            dwMapIndex = dwMapIndex,
            hostDisplayIndex = (uint)channel.CSJoinFieldHostDisplayIndex(),
            charNo = character.CharacterNumber,
            fieldJoinType = fieldJoinType,
            isSelectChannel = channel.CSJoinFieldIsSelectChannel(),
        };
        // Only after the request has taken its values may the screen reset its selection.
        if (TryGetScreen<UI_Channel>(out var channels) && channels.IsLive)
            channels.InitializeSelectUI();
        return request;
    }

    /// <summary>Joins the field where another player is.</summary>
    public static void Send_CS_JoinFieldFollow(long destUserNumber, long destCharacterNumber, E_FIELD_JOIN_TYPE fieldJoinType)
    {
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return;
        NetworkManager.instance.SendToGameServer(new CS_JoinFieldFollow
        {
            destUserNo = destUserNumber,
            destCharNo = destCharacterNumber,
            charNo = character.CharacterNumber,
            fieldJoinType = fieldJoinType,
        });
    }

    /// <summary>Joins the town where another player is.</summary>
    public static void Send_CS_TownJoinFollow(long destUserNumber, long destCharacterNumber, E_FIELD_JOIN_TYPE fieldJoinType)
    {
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return;
        NetworkManager.instance.SendToGameServer(new CS_TownJoinFollow
        {
            destUserNo = destUserNumber,
            destCharNo = destCharacterNumber,
            charNo = character.CharacterNumber,
            fieldJoinType = fieldJoinType,
        });
    }

    /// <summary>
    /// There are three ways on: a map of another server leads to a change of server and a second
    /// join, any other failure ends the channel move and goes to ClientLoading, and success
    /// prepares the character for the moment when the map is loaded.
    /// </summary>
    public static void Recv_SA_JoinField(SC_JoinField reply)
    {
        PacketFlow_Login.OnCSCharacterSelectTimeout = null;
        PacketLock<CS_JoinField>.Unlock();

        var mapIndex = reply.clientHostEntryInfo.mapIndex;
        if (reply.eResult == E_RESULT.FAILED_DIFFERENT_DOMAIN_ID)
        {
            // The second join carries only the map and the type REALM, so the channel move is
            // given up here. Who listens for the check hears of the different domain now and,
            // being forgotten by RaiseOnce, not of the second reply.
            ForgetChannelMove();
            JoinOnOtherServer(() => ClientLoading.Send_CS_JoinField(mapIndex, E_FIELD_JOIN_TYPE.REALM));
            RaiseOnce(ref OnSCChannelChangeCheckResult, reply.eResult, (int)mapIndex);
            return;
        }

        var isChannelFailure = IsChannelFailure(reply.eResult);
        if (reply.eResult != E_RESULT.SUCCESSED)
            ForgetChannelMove();
        if (isChannelFailure)
            UserDataStorage.ChannelInfo.Value.IsChannelChange(reply.eResult, 0);
        UI_ScreenLock.Unlock(ScreenLockKeys.WAIT_CHANGE_SERVER);
        ClientLoading.Recv_SC_JoinField_Common(reply.eResult, mapIndex, isChannelFailure);
        if (reply.eResult != E_RESULT.SUCCESSED)
            return;

        RaiseOnce(ref OnSCChannelChangeCheckResult, reply.eResult, (int)mapIndex);
        // Needed before the host's reply arrives, for that runs the waiting callbacks and then
        // clears them.
        PrepareToStand(reply);
    }

    /// <summary>The player hears of these as soon as they arrive. The lowest two bits tell the four apart.</summary>
    internal static bool IsChannelFailure(E_RESULT result) => ((int)result & ~3) == (int)E_RESULT.FAILED_CANNOT_ENTER_PLAYER_SLOT;

    /// <summary>The host has let the player in, or not.</summary>
    public static void Recv_SC_HostLoadingComplete(SC_HostLoadingComplete reply)
    {
        PacketLock<CS_HostLoadingComplete>.Unlock();
        // What still waits for the way out of an earlier host would go along with the next move.
        if (!IsLeavingHost)
            OnLeaveFieldComplete = null;
        // Cleared only after the test above, which reads it through IsLeavingHost.
        isLeavingHost = false;
        UI_StatusGrowth.s_LockShowStatusGrowth = false;
        // Stored before the callbacks run, since they may ask ClientLoading about the host, as
        // LeaveUnloadedHost does through Send_PN_DisconnectHost.
        ClientLoading.SetHostLoadCompleteResult(reply.result);
        ClientLoading.On_SC_HostLoadingComplete.DoEach(reply.result);
        // A callback serves one loading. If it stayed, the next map would place the character by
        // the reply of this join.
        ClientLoading.On_SC_HostLoadingComplete.Clear();
        // The callbacks have run for a failure too, so a waiting OnHostLoaded has already dealt
        // with its notice.
        if (reply.result != E_RESULT.SUCCESSED)
        {
            SceneManager.instance.GoToPrevField();
            return;
        }

        CharacterManager.instance.SetCharacterColliderEnable(true);
        if (SceneManager.instance.CurrentScene is { } scene)
            Kesh.SetCategoryTag("scene", $"{scene.OrderMain}. {scene.SceneFileName}({scene.SceneID})", cache: false);
    }

    /// <summary>Leaves the host.</summary>
    public static void Send_CS_DisconnectHost()
    {
        // Without a packet nothing is sent, and isLeavingHost stays as it was.
        if (LockAndNewPacket<CS_DisconnectHost>() is not { } request)
            return;
        isLeavingHost = true;
        NetworkManager.instance.SendToGameServer(request);
        UIManager.instance.HideTargetingGuide();
    }

    /// <summary>Leaves the host if it has let the player in.</summary>
    public static void Send_PN_DisconnectHost()
    {
        if (ClientLoading.isHostLoadComplete)
            Send_CS_DisconnectHost();
    }

    /// <summary>
    /// Does not ask whether the host has let the player in, as Send_PN_DisconnectHost does.
    /// </summary>
    public static void Send_PN_ForceDisconnectHost() => Send_CS_DisconnectHost();

    public static void Recv_SC_LeaveField(SC_LeaveField reply)
    {
        PacketLock<CS_DisconnectHost>.Unlock();
        // Cleared before the listeners run: they find the leaving finished, and if one of them
        // asks to leave again, its flag is not wiped out afterwards.
        isLeavingHost = false;
        RaiseOnce(ref OnLeaveFieldComplete);
        // A kicked player also gets a notice, and goes to his last field when it closes.
        if (reply.eResult == E_RESULT.REASON_LEAVE_KICK)
            ShowAndGoToLastField(TextEnum.Party_Error_NoPlay);
    }

    /// <summary>The map lives on another game server: goes there and joins again.</summary>
    internal static void JoinOnOtherServer(Action joinAgain)
    {
        // Both listeners are in place before the request goes out. WhenThere is a named local
        // function so that the removal below finds the same delegate; a second lambda of the same
        // text would not match.
        PacketFlow_Connection.OnChangeServerComplete += WhenThere;
        PacketFlow_Connection.OnRecvChangeServer += result =>
        {
            if (result == E_RESULT.SUCCESSED)
                return;
            // He stays, and a later change of server is no reason to join this map.
            PacketFlow_Connection.OnChangeServerComplete -= WhenThere;
            UI_ScreenLock.Unlock(ScreenLockKeys.WAIT_CHANGE_SERVER);
        };
        if (TryGetScreen<UI_Colosseum_Reward>(out var reward))
            reward.SetRetryBtnInteractable(false);
        PacketFlow_Connection.Send_CS_ChangeServer(0);

        void WhenThere()
        {
            UI_ScreenLock.Unlock(ScreenLockKeys.WAIT_CHANGE_SERVER);
            joinAgain();
        }
    }

    /// <summary>
    /// For a join that failed or goes to another server. After a success the screen lock stays
    /// until OnHostLoaded opens it.
    /// </summary>
    internal static void ForgetChannelMove()
    {
        UserDataStorage.ChannelInfo.Value.ForgetMove();
        UI_ScreenLock.Unlock(ScreenLockKeys.WAIT_CHANGE_CHANNEL);
    }

    /// <summary>Keeps where and as what the player will stand in the map that loads now.</summary>
    /// <returns>Whether that changed his preset.</returns>
    internal static bool PrepareEntry(ClientHostEntryInfo entry)
    {
        SceneManager.instance.JoinPosition = UtilCode.Pos3DToVector3(entry.startPos);
        // With the preset unchanged there is nothing to hand over, and the growth display is not
        // held back.
        if (PresetHandler.CurrentPresetIndex == entry.characterPreset.presetType)
            return false;
        // Holds the display back while the map loads. Recv_SC_HostLoadingComplete releases it
        // before its callbacks, so that StandInField can then show the change.
        UI_StatusGrowth.s_LockShowStatusGrowth = true;
        PresetHandler.HandleCharacterChangePreset(entry.charNo, entry.characterPreset, entry.statusData);
        return true;
    }

    /// <returns>False without a character to place.</returns>
    internal static bool PlaceAtStart(ClientHostEntryInfo entry)
    {
        // The controller is looked up only if the character exists; missing Controllers give a
        // null controller, which counts as not existing.
        if (CharacterManager.instance.GetCharacterObject(entry.charNo) is var character && !character.Exists() || character.Controllers?.BController is var controller && !controller.Exists())
            return false;
        Place(controller, UtilCode.Pos3DToVector3(entry.startPos));
        return true;
    }

    private static void PrepareToStand(SC_JoinField reply)
    {
        // Whether the preset changes has to be kept now: PrepareEntry applies the new one, and the
        // same comparison after loading would find no difference.
        var changePreset = PrepareEntry(reply.clientHostEntryInfo);
        ClientLoading.On_SC_HostLoadingComplete.Add(result => OnHostLoaded(reply, changePreset, result));
    }

    private static void OnHostLoaded(SC_JoinField join, bool changePreset, E_RESULT result)
    {
        // Opened for either result, or the player would stay locked out after a failed loading.
        UI_ScreenLock.Unlock(ScreenLockKeys.WAIT_CHANGE_CHANNEL);
        // Only these four ways of joining keep the number of the character being followed; REALM
        // and REVENGE, for example, clear it.
        if (join.fieldJoinType is not (E_FIELD_JOIN_TYPE.FRIEND or E_FIELD_JOIN_TYPE.GUILD_MEMBER or E_FIELD_JOIN_TYPE.CHAT_FOLLOW_USER or E_FIELD_JOIN_TYPE.PARTY_PLAY_MEMBER))
            SceneManager.instance.ClearFollowCharacterNumber();

        if (result == E_RESULT.SUCCESSED)
            StandInField(join, changePreset);
        else
            LeaveUnloadedHost(join.fieldJoinType == E_FIELD_JOIN_TYPE.REVENGE ? TextEnum.MESSAGE_PacketFlow_01 : TextEnum.MESSAGE_PacketFlow_02);
    }

    private static void StandInField(SC_JoinField join, bool changePreset)
    {
        var scenes = SceneManager.instance;
        // These three are set even if no character is found below; everything after the test needs
        // one with a controller.
        scenes.FieldSerial = join.fieldSn;
        scenes.ReturnCampAreaServerIndex = (int)join.returnCampAreaIndex;
        IndunManager.instance.DungeonState = DungeonProgressState.None;

        var character = CharacterManager.instance.GetCharacterObject(join.clientHostEntryInfo.charNo);
        if (!character.Exists() || character.Controllers is not { } controllers || !controllers.BController.Exists())
            return;

        character.CharacterData.LastFieldMapIndex = join.clientHostEntryInfo.mapIndex;
        Place(controllers.BController, UtilCode.Pos3DToVector3(join.clientHostEntryInfo.startPos));
        scenes.OnSceneJoinPacket();

        // Counts only for a REVENGE join, and only above zero.
        var revengeTarget = UserDataStorage.RevengeInfo.Value.RevengeTargetCharacterNumber;
        if (join.fieldJoinType == E_FIELD_JOIN_TYPE.REVENGE && revengeTarget > 0)
            UI_Revenge.FollowRevengeTargetOnArrival(revengeTarget);

        UserDataStorage.BattleInfo.ResetRevivePenalty();
        UserDataStorage.ChannelInfo.Value.SetChannelInfo(join.serverIndex, join.hostDisplayIndex, myChannel: true);
        PartyMatchingManager.instance.ClearPartyMatchInfo();
        if (scenes.CurrentScene is { } scene)
            MapEventManager.instance.Send_AllInvokedMapEvents(scene);
        // Just the minute of the device's clock, from 0 to 59: at 14:37 it is 37.
        QuestManager.instance._Time = DeviceClock.Now.Minute;
        if (Configuration.AutoMoveWorldMap)
            RepeatQuestOfLastField();
        if (UIManager.instance.uiVersionInfo is var version && version.Exists())
            version.SetRooomNumber(join.fieldSn);
        // changePreset was found before loading, in PrepareToStand.
        if (changePreset)
            UI_StatusGrowth.ShowTotalAttackDefenseChange_Force(true);
    }

    /// <summary>Looks where the nearest place of its kind looks.</summary>
    private static void Place(BController controller, Vector3 position)
    {
        // The arena is asked first and wins if both hold; a map that is neither uses StartPos.
        var place = SceneManager.instance.IsArenaScene() ? MapObjectData.DataType.PartySpawnPos
            : SceneManager.instance.IsInfiltration ? MapObjectData.DataType.InfiltrationPos
            : MapObjectData.DataType.StartPos;
        // Only the angle comes from the nearest place. The position stays the one given, even if
        // that place is some way off.
        if (MapObjectManager.instance.GetNearestPosData(position, place) is { } nearest)
            controller.API_SetPosition(position, nearest.Angle);
        else
            controller.API_SetPosition(position);
        // Comes after the position is set in either branch.
        controller.ServerPositionInitialize();
    }

    /// <summary>For unattended test runs: takes up the repeatable quest of the field.</summary>
    private static void RepeatQuestOfLastField()
    {
        var realm = (E_REALM?)UserDataStorage.AccountInfo.Value.SelectedRealm?.Index;
        var lastField = SceneManager.instance.Sequence.GetLastField()?.SceneID;
        var group = QuestGroupDataTable.instance.RepeatableQuestGroupList.Find(group => group.RealmIndex == realm && group.RefMapIndex == lastField);
        // The list pattern fails for null as well as for an empty list, so first is there from
        // here on.
        if (group is null || QuestDataTable.instance.GetQuestGroupQuests(group.QuestGroupIndex) is not [var first, ..])
            return;

        // The running quest is given up only now that another is known to take its place.
        if (QuestManager.instance.CurRepeatableQuest is { } current)
            QuestManager.instance.CancelQuest(current);
        Send_CS_QuestAccept(first.QuestIndex);
    }

    internal static void LeaveUnloadedHost(TextEnum notice)
    {
        // The fade is cleared before the notice comes up. The request to leave then goes out only
        // if ClientLoading counts the host as loaded.
        MovieSceneManager.instance.m_screenFader.SetFadeToClear(0.01f, 1);
        Send_PN_DisconnectHost();
        ShowAndGoToLastField(notice);
    }

    /// <summary>Where several parts find that the player has to leave, he reads it once. If he is away, he leaves without that, and automatic play goes on.</summary>
    internal static void ShowAndLeave(TextEnum notice, Action leave)
    {
        // While a notice is open, a later call is dropped whole, with its text and its leave
        // action; what the first caller passed is what runs.
        if (leavingNotice.Exists() && !leavingNotice.Closed)
            return;
        leavingNotice = UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, notice);
        leavingNotice.IsUrgent = true;
        // Leaving hangs on the closing, so the player's own click and the timer below share one
        // way out.
        leavingNotice.WhenClosed(_ => leave());
        // After 60 seconds the box is confirmed for him. The menus are seen to first, because the
        // click may already start the leaving. The field still holds this box, as it is replaced
        // only once that is closed or gone.
        leavingNotice.After(SecondsToRead, static () =>
        {
            IndunManager.instance.KeepMenusClosedAtHome();
            leavingNotice.OnClickOK();
        });
    }

    private static void ShowAndGoToLastField(TextEnum notice)
    {
        // Read when the notice is asked for, not when it closes, so the goal stays fixed while he
        // reads. Without a last field, 0 is passed on.
        var prevSceneID = SceneManager.instance.Sequence.GetLastField()?.SceneID ?? 0;
        ShowAndLeave(notice, () => GameApp.LoadFieldBySceneID(prevSceneID, E_FIELD_JOIN_TYPE.REALM));
    }
}
