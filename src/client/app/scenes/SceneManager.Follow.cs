/*
 * Brings the player to another character by one of three ways: walking within the scene, changing
 * channel, or changing game server and joining the other's map. FollowUser tries the walk first,
 * then looks for obstacles, and asks for a room before it requests the channel change.
 * RequestFollow changes server and then sends a join, whose answer OnFollowJoined checks with
 * HandleError before it loads the map. m_followCharacterNumber carries the target across the load;
 * TraceFollowedCharacter uses it and sets it back to 0.
 */
using System.Numerics;
using Engine;

// Going to where another player is, over channels and servers.
public sealed partial class SceneManager
{
    private const float NearMeters = 5;

    private long m_followCharacterNumber;
    private bool followRequested;

    /// <summary>Whom to walk to once the player stands in the next scene; 0 for nobody.</summary>
    public long FollowCharacterNumber => m_followCharacterNumber;

    public void SetFollowCharacterNumber(long characterNumber) => m_followCharacterNumber = characterNumber;

    public void ClearFollowCharacterNumber() => m_followCharacterNumber = 0;

    /// <param name="summon">He called the player, who accepts.</param>
    public void FollowUser(
        int gameServerIndex,
        long userNumber,
        long characterNumber,
        string characterNick,
        int mapIndex,
        E_FIELD_JOIN_TYPE type,
        int channelIndex,
        long fieldSn,
        bool summon)
    {
        // The walk comes before the battle mode check, so that check does not stop a walk inside
        // the scene. A target that is too near also gives false here and goes on to the checks
        // below.
        if (DomainManager.instance.IsUserSameServerAsPlayer(characterNumber) && TryWalkTo(characterNumber))
        {
            if (summon)
                ClearReceivedSummonPacket(SummonFriendResponseType.OK);
            return;
        }
        if (IsBattleServerUseScene() && CheckPlayerBattleMode())
            return;

        var target = SceneDataTable.instance.Get(mapIndex);
        if (FindObstacle(characterNumber, target) is { } obstacle)
        {
            // MESSAGE_UI_FriendList_05 is also the answer for an unknown map, which has no name to
            // show, so it gets the nick. The server check comes before the map check, so target
            // can be null for another message too, hence the empty name.
            Notice(obstacle, obstacle == TextEnum.MESSAGE_UI_FriendList_05 ? characterNick : target?.SceneName ?? "");
            return;
        }

        // Here the request goes ahead without the question below.
        if (UserDataStorage.ChannelInfo.Value.CanRequestPopup)
        {
            CancelMatchingFirst(Request);
            return;
        }
        var question = summon ? TextEnum.MESSAGE_USER_CALL_05 : TextEnum.MESSAGE_UI_FriendList_09;
        // FindObstacle returns an obstacle for a null target, so target is set from here on.
        var box = UI_BMessageBox.ShowOkCancel(
            TextEnum.PVP_OK.Text(), TextDataTable.instance.GetTextFormat(question, characterNick, target!.SceneName));
        if (box.Exists())
            box.OnOK = () => CancelMatchingFirst(Request);

        // Runs only after matching has been dealt with, and the channel change waits for the
        // answer about the room. Without room a summon is not answered with OK.
        void Request() => AskForRoom(fieldSn, target!, hasRoom =>
        {
            if (!hasRoom)
            {
                Notice(summon ? TextEnum.CHANNEL_TEXT_36 : TextEnum.CHANNEL_TEXT_37);
                return;
            }
            if (summon)
                ClearReceivedSummonPacket(SummonFriendResponseType.OK);
            UserDataStorage.ChannelInfo.Value.RequestChannelChange(
                gameServerIndex, channelIndex, userNumber, characterNumber, type, mapIndex);
        });
    }

    /// <summary>Follows a player to another game server.</summary>
    public void RequestFollow(int gameServerIdx, long userNumber, long characterNumber, E_FIELD_JOIN_TYPE type, int mapindex)
    {
        if (followRequested || CheckPlayerBattleMode())
            return;

        // Until OnChangeServer resets this, a further call returns at once.
        followRequested = true;
        PacketFlow_Connection.OnRecvChangeServer += OnChangeServer;
        PacketFlow_Connection.Send_CS_ChangeServer(gameServerIdx);

        void OnChangeServer(E_RESULT result)
        {
            followRequested = false;
            // Outside a server change, a Join left from an earlier request must not run later, so
            // it is replaced by an empty action. This has to come before the success case, which
            // sets the new Join.
            if (!PacketFlow_Connection.IsServerChangeState)
                PacketFlow_Connection.OnChangeServerComplete = static () => { };

            // On success the join waits until the server change is complete. On the same server
            // there is nothing to wait for: Join runs at once, but only in a battle server scene
            // where the character is not already present.
            if (result == E_RESULT.SUCCESSED)
                PacketFlow_Connection.OnChangeServerComplete = Join;
            else if (result != E_RESULT.SUCCESSED_SAME_SERVER)
                Notice(TextEnum.MESSAGE_SceneManager_03);
            else if (CharacterManager.instance.GetCharacterObject(characterNumber).Exists())
                Notice(TextEnum.MESSAGE_SceneManager_04);
            else if (IsBattleServerUseScene())
                Join();
        }

        void Join()
        {
            if (IsTownScene(mapindex))
                TownJoinFollow(userNumber, characterNumber, type);
            else
                JoinFieldFollow(userNumber, characterNumber, type);
        }
    }

    public void JoinFieldFollow(long userNumber, long characterNumber, E_FIELD_JOIN_TYPE type)
    {
        // Set before the request is sent, so the answer finds its handler. The closure keeps the
        // character and join type, which the answer itself does not bring.
        ClientLoading.On_SC_JoinField_Common = (result, mapId) => OnFollowJoined(result, (int)mapId, characterNumber, type);
        ClientLoading.Send_CS_JoinFieldFollow(userNumber, characterNumber, type);
    }

    public void TownJoinFollow(long userNumber, long characterNumber, E_FIELD_JOIN_TYPE type)
    {
        ClientLoading.On_SC_JoinField_Common = (result, mapId) => OnFollowJoined(result, (int)mapId, characterNumber, type);
        ClientLoading.Send_CS_TownJoinFollow(userNumber, characterNumber, type);
    }

    /// <summary>Tells the player why he could not follow; true when he could not.</summary>
    public bool HandleError(E_FIELD_JOIN_TYPE type, E_RESULT result, int mapID, long charNo)
    {
        var isRevenge = type == E_FIELD_JOIN_TYPE.REVENGE;
        if (result == E_RESULT.FAILED_NOT_EXIST_USER)
        {
            // The revenge list also shows the killer's state, so it is marked as disconnected and
            // its watchers are told.
            if (isRevenge)
            {
                UserDataStorage.RevengeInfo.Value.UpdateKillerInfoLive(charNo, 0, E_USER_SUMMARY_STATE.DISCONNECTED, 0);
                UserDataStorage.RevengeInfo.NotifyValueChange(ParameterType.None);
            }
            Notice(TextEnum.MESSAGE_SceneManager_06);
            return true;
        }
        if (result != E_RESULT.SUCCESSED)
        {
            // Channel failures get no notice here, but still count as failures, so the caller does
            // not load the map.
            if (!PacketFlow.IsChannelFailure(result))
                Notice(isRevenge ? TextEnum.MESSAGE_PacketFlow_01 : TextEnum.CHANNEL_TEXT_37);
            return true;
        }
        // A successful result can still be refused: a revenge join also needs a map that
        // CheckRevenge accepts. Other join types pass here.
        if (!isRevenge || SceneDataTable.instance.CheckRevenge(mapID))
            return false;

        UserDataStorage.RevengeInfo.Value.UpdateKillerInfoLive(charNo, mapID, null, null);
        UserDataStorage.RevengeInfo.NotifyValueChange(ParameterType.None);
        Notice(TextEnum.MESSAGE_SceneManager_05);
        return true;
    }

    /// <summary>False when the other one is elsewhere, or so near that there is no way to go.</summary>
    private bool TryWalkTo(long characterNumber)
    {
        var (other, player) = (CharacterManager.instance.GetCharacterObject(characterNumber), CharacterManager.instance.Player);
        // Both characters must exist before their positions are read. Exactly 5 meters still
        // counts as near; 5.1 starts the walk.
        if (!IsBattleServerUseScene() || !other.Exists() || !player.Exists() || Vector3.Distance(other.Owner.Position, player.Owner.Position) <= NearMeters)
            return false;

        // The number is only lent to TraceFollowedCharacter, which clears it again, so nothing
        // remains for the next scene.
        SetFollowCharacterNumber(characterNumber);
        TraceFollowedCharacter();
        UIManager.instance.PageController.BackToFirst();
        return true;
    }

    /// <summary>Why the player cannot go there; null when he can.</summary>
    private TextEnum? FindObstacle(long characterNumber, SceneData? target)
    {
        // The first obstacle found is the one reported, so the order decides the message. The null
        // check on the map must stay ahead of the checks that read it.
        if (!DomainManager.instance.IsUserSameServerAsPlayer(characterNumber))
            return TextEnum.MATCHING_MSG_03;
        // This also catches a character in the same scene whom TryWalkTo found too near.
        if (IsBattleServerUseScene() && CharacterManager.instance.GetCharacterObject(characterNumber).Exists())
            return TextEnum.MESSAGE_UI_FriendList_03;
        if (target is null || !target.IsField())
            return TextEnum.MESSAGE_UI_FriendList_05;

        var realm = SelectedRealm;
        if (!target.IsOpenFor(realm))
            return TextEnum.MESSAGE_UI_FriendList_06;
        // A level equal to the limit is enough: level 30 passes a limit of 30, 29 does not.
        // Without character data this check is passed over.
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is { } character && character.Level < target.LimitLevel)
            return TextEnum.MESSAGE_UI_FriendList_07;
        // The first map of a realm needs no cleared map.
        if (target.SceneID != SceneSequence.FirstMapOfRealm && !SceneDataTable.instance.CheckMapClear(target))
            return TextEnum.MESSAGE_UI_FriendList_08;
        return ConflictManager.instance.IsKeptBy(target) ? TextEnum.MESSAGE_Can_Not_Follow : null;
    }

    private E_RESULT OnFollowJoined(E_RESULT result, int mapID, long characterNumber, E_FIELD_JOIN_TYPE type)
    {
        if (HandleError(type, result, mapID, characterNumber))
        {
            // The refused join is replaced by a REALM join. FAILED is returned even if the server
            // had accepted, as with a revenge map that is not allowed.
            ClientLoading.ReSend_CS_JoinField(result, E_FIELD_JOIN_TYPE.REALM);
            return E_RESULT.FAILED;
        }

        // Stored before the load starts, so the target is known when the new scene is there.
        SetFollowCharacterNumber(characterNumber);
        LoadScene(mapID);
        return result;
    }

    private void TraceFollowedCharacter()
    {
        if (CharacterManager.instance.GetCharacterObject(m_followCharacterNumber) is var followed && followed.Exists())
            FieldManager.instance.GoUpTo(followed);
        // Cleared even when the character was not found: a follow is tried once and does not carry
        // into later scenes.
        ClearFollowCharacterNumber();
    }
}
