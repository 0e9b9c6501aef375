/// <summary>The way into the other realm's land, and the alarm that sounds there.</summary>
public static class PacketFlow_Infiltration
{
    public static void Send_CS_InfiltrationStartForParty(long characterNumber, long joinKey, E_MATCH_TYPE type, int mapIndex)
    {
        if (PacketFlow.LockAndNewPacket<CS_InfiltrationStartForParty>() is not { } request)
            return;

        (request.charNo, request.joinKey) = (characterNumber, joinKey);
        (request.matchArgument.matchType, request.matchArgument.mapIndex) = (type, mapIndex);
        NetworkManager.instance.SendToGameServer(request);
    }

    /// <summary>The reply to the join of the field follows by itself, and says why he is not let in.</summary>
    public static void SC_InfiltrationStartForParty(SC_InfiltrationStartForParty reply)
    {
        PacketLock<CS_InfiltrationStartForParty>.Unlock();
        PartyMatchingManager.instance.ClearPartyMatchInfo();
        if (reply.eResult != E_RESULT.SUCCESSED)
            QuestManager.instance.CancelIfAutoRepeat(QuestManager.AutoRepeatState.infiltration);
        ClientLoading.On_SC_HostLoadingComplete.Add(OnHostLoaded);
    }

    public static void SC_InfiltrationQuestProgress(SC_InfiltrationQuestProgress notice)
    {
        var field = FieldManager.instance;
        foreach (var quest in notice.offenseQuestArr)
            field.UpdateInfiltrationAlarm((int)quest.questGroupIndex, (int)quest.alarmOnQuestIndex, quest.count);
        field.InfiltrationAlarmInfoChanged();
    }

    private static void OnHostLoaded(E_RESULT result)
    {
        if (result != E_RESULT.SUCCESSED)
        {
            PacketFlow.LeaveUnloadedHost(TextEnum.MESSAGE_PacketFlow_Indun_01);
            return;
        }

        TrelkAdsHandler.instance.TrackingEvent(TrelkAdsDefine.ADJUST_INVASION_FIRST_PLAY);
        QuestManager.instance.OnEventQuestComplete.Remove(LeaveWhenDone);
        QuestManager.instance.OnEventQuestComplete.Add(LeaveWhenDone);
    }

    /// <summary>Home, when the reward has been seen; unless the player is about to come again.</summary>
    private static void LeaveWhenDone(QuestProcess step)
    {
        if (step.ParentQuestGroup is not { QuestType: QUEST_TYPE.INFILTRATION } group || !group.IsLastQuestProcess(step.QuestIndex))
            return;

        QuestManager.instance.OnEventQuestComplete.Remove(LeaveWhenDone);
        QuestManager.instance.LeaveAfterEvents(static () =>
        {
            var matching = PartyMatchingManager.instance;
            matching.OnPartyMatchEnded -= GoHomeAfterAll;
            if (matching.IsPartyMatching)
                matching.OnPartyMatchEnded += GoHomeAfterAll;
            else
                SceneManager.instance.GoToPrevFieldOnForceDisconnectHost();
        });
    }

    /// <summary>The next one has come to nothing; unless he was matched since then, or is on his way elsewhere.</summary>
    private static void GoHomeAfterAll()
    {
        var scenes = SceneManager.instance;
        if (scenes.IsTypedScene(SceneData.SceneType.Field) && !scenes.IsInOwnField && !scenes.IsInfiltration
            && !ClientLoading.IsLoading && PacketFlow.OnLeaveFieldComplete is null)
        {
            scenes.GoToPrevFieldOnForceDisconnectHost();
        }
    }
}
