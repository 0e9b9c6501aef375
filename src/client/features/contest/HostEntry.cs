/// <summary>The way into a contest's host, and back to the field when the host does not let the player in.</summary>
public static class HostEntry
{
    /// <summary>The contest may be on another server. The player waits until he is on his way there.</summary>
    /// <param name="onAnswered">Goes on with <see cref="JoinOnServer"/>.</param>
    public static void AskForServer(int serverIndex, Action<E_RESULT> onAnswered)
    {
        UI_ScreenLock.Lock(ScreenLockKeys.WAIT_CHANGE_SERVER);
        PacketFlow_Connection.OnRecvChangeServer += onAnswered;
        PacketFlow_Connection.Send_CS_ChangeServer(serverIndex);
    }

    /// <summary>The player leaves his host and joins on the server that has answered with this result.</summary>
    /// <returns>False when he has to stay.</returns>
    public static bool JoinOnServer(E_RESULT result, Action join)
    {
        UI_ScreenLock.Unlock(ScreenLockKeys.WAIT_CHANGE_SERVER);
        if (!PacketFlow_Connection.IsServerChangeState)
            PacketFlow_Connection.OnChangeServerComplete = static () => { };
        switch (result)
        {
            case E_RESULT.SUCCESSED_SAME_SERVER when SceneManager.instance.IsBattleServerUseScene():
                PacketFlow.OnLeaveFieldComplete += join;
                PacketFlow.Send_PN_DisconnectHost();
                return true;
            case E_RESULT.SUCCESSED_SAME_SERVER:
                join();
                return true;
            case E_RESULT.SUCCESSED:
                PacketFlow_Connection.OnChangeServerComplete = join;
                return true;
            default:
                return false;
        }
    }

    /// <summary>For a join that has succeeded. The map loads now.</summary>
    public static void Await(ClientHostEntryInfo entry, Action onStanding, Action onFailed)
    {
        var changedPreset = PacketFlow.PrepareEntry(entry);
        ClientLoading.On_SC_HostLoadingComplete.Add(result =>
        {
            if (result != E_RESULT.SUCCESSED || !PacketFlow.PlaceAtStart(entry))
            {
                onFailed();
                PacketFlow.LeaveUnloadedHost(TextEnum.MESSAGE_PacketFlow_02);
                return;
            }

            IndunManager.instance.DungeonState = DungeonProgressState.None;
            SceneManager.instance.OnSceneJoinPacket();
            UserDataStorage.BattleInfo.ResetRevivePenalty();
            PartyMatchingManager.instance.ClearPartyMatchInfo();
            onStanding();
            if (changedPreset)
                UI_StatusGrowth.ShowTotalAttackDefenseChange_Force(true);
        });
    }

    /// <summary>For a join that was refused. The player has left his field by now: he reads why, and joins it again.</summary>
    public static void Refuse(string reason, Action forget)
    {
        ClientLoading.On_SC_HostLoadingComplete.Clear();
        MovieSceneManager.instance.m_screenFader.SetFadeToClear(0.01f, 1);
        if (reason == "")
            Return();
        else
            ClientLoading.ShowRefusal(reason).WhenClosed(_ => Return());

        void Return()
        {
            forget();
            if (SceneManager.instance.IsBattleServerUseScene())
                GameApp.LoadFieldBySceneID(ClientLoading.SceneToRejoin?.SceneID ?? 0, E_FIELD_JOIN_TYPE.REALM);
        }
    }

    /// <param name="closed">Says that the contest is closed.</param>
    public static string ReasonOf(E_RESULT result, TextEnum closed) =>
        result == E_RESULT.FAILED_CANNOT_ENTER_FIELD ? closed.Text() : $"{TextEnum.MSG_FAIL_ENTER_MAP.Text()}({(int)result})";
}
