/*
 * Takes the player out of play in three ways, each with its own amount of cleaning up.
 * GoToLobbyScene and GoToChacterChangeScene first clear what stands in the way, such as matching
 * or a party, and pass the actual leaving along as a callback. BackToLobby does the leaving for
 * the lobby, except in a networked dungeon, where it only raises the question that
 * UpdateStageState asks and OnGiveUpOK completes. ReturnToCharacters sends a request to the
 * server, while BackToIntro drops the connection and the pending loads. Routines of play are
 * stopped before a new load starts, because stopping them later would end the load too.
 */
using Engine;
using PageType = UIPageBase.UIPageType;

// The ways out of play: to the lobby, to the choice of characters, and to the intro, where everything begins anew.
public sealed partial class SceneManager
{
    /// <summary>Leaves for the lobby of the player's realm; false when he may not now.</summary>
    /// <param name="registPages">Opened there.</param>
    public bool BackToLobby(params PageType[] registPages)
    {
        var lobby = UserDataStorage.AccountLocalInfo.LastLinkedLobby;
        // Refused before anything is touched, so play goes on unchanged.
        if (IsLoadRefused(lobby))
            return false;

        CancelOpenGameResultPopupUI();
        // Without an enabled network there is no host to leave and no surrender to confirm, so the
        // lobby is loaded directly.
        if (NetworkManager.instance.Exists() && NetworkManager.instance.Enabled)
        {
            // True here means that the request was taken, not that the player has left.
            if (IsDungeonScene())
            {
                // While an answer is awaited the state is WaitAnswer, so a second call does not
                // raise the question again.
                if (m_stageState is StageState.PlayerDied or StageState.Playing)
                    (m_stageState, m_giveUpIntent) = (StageState.GiveUp, Intent.Current);
                StopRoutinesOfPlay();
                return true;
            }
            if (IsBattleScene())
            {
                // In battle mode he has to stay, and this is checked before the host is told, so a
                // refusal leaves the connection alone. The dungeon branch above returns without
                // this check.
                if (CheckPlayerBattleMode())
                    return false;
                PacketFlow.Send_PN_DisconnectHost();
            }
        }

        LoadLobby(registPages);
        return true;
    }

    private void LoadLobby(params PageType[] pages)
    {
        EquipDirectlyManager.instance.OnFieldLeft();
        // Registered before the load begins, so that the pages are known when the lobby opens.
        UIManager.instance.PageController.RegisteredPage.AddRange(pages);
        // What plays on stops before the load: the load's own routines must run.
        StopRoutinesOfPlay();
        // A move that could not begin would call him out of the lobby.
        PacketFlow.OnLeaveFieldComplete = null;
        LoadScene(UserDataStorage.AccountLocalInfo.LastLinkedLobby);
    }

    /// <summary>
    /// The first obstacle that applies decides, and only one dialog is shown. When
    /// CheckPlayerBattleMode is true, nothing further happens here.
    /// </summary>
    public void GoToLobbyScene()
    {
        if (IsLobbyScene())
        {
            UIManager.instance.PageController.BackToFirst();
        }
        else if (UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.CHARACTER, 0, 0))
        {
            ContentLimitManager.instance.ShowContentGuide(E_CONTENT_TYPE.CHARACTER, false);
        }
        else if (PartyMatchingManager.instance.IsPartyMatching)
        {
            AskToCancelMatching(() =>
            {
                // Leaves only if the request to cancel was accepted; otherwise he stays where he
                // is.
                if (PartyMatchingManager.instance.RequestPartyMatchCancel(null))
                    Leave();
            });
        }
        else if (PartyManager.instance.HasMatchingTypeSquad)
        {
            PartyManager.instance.AskPartyCancel(PartyManager.PartyCancelReason.EnterLobby, Leave);
        }
        else if (!CheckPlayerBattleMode())
        {
            AskToGo(Leave, TextEnum.MESSAGE_UIPageList_07);
        }

        void Leave()
        {
            UseDefaultSound();
            BackToLobby(PageType.UIPage_Lobby);
        }
    }

    public void GoToChacterChangeScene()
    {
        // Matching counts here only for a player without a party. With a party, the branches for
        // party play and for leaving the party decide, in that order.
        if (!PartyManager.instance.HasPlayerParty && PartyMatchingManager.instance.IsPartyMatching)
        {
            AskToCancelMatching(() =>
            {
                if (PartyMatchingManager.instance.RequestPartyMatchCancel(null))
                    ReturnToCharacters();
            });
        }
        else if (PartyPlayManager.instance.IsPartyPlay)
        {
            AskToCancelMatching(() => PartyPlayManager.instance.RequestPartyPlayCancel(ReturnToCharacters));
        }
        else if (PartyManager.instance.HasPlayerParty)
        {
            PartyManager.instance.AskPartyCancel(PartyManager.PartyCancelReason.EnterChacterChange, ReturnToCharacters);
        }
        else if (!CheckPlayerBattleMode())
        {
            AskToGo(ReturnToCharacters, TextEnum.MESSAGE_UIPageList_02);
        }
    }

    /// <summary>Leaves at once for the choice of characters of the player's realm.</summary>
    public static void ReturnToCharacters()
    {
        var account = UserDataStorage.AccountInfo.Value;
        // Remembers the realm for the character page; -1 stands for no selected realm.
        UIPage_CreateCharacter.VisibleRealmIndex = account.SelectedRealm?.Index ?? -1;
        account.SelectedCharacter = null;
        UserDataStorage.ConditionalPackageInfo.Value.Clear();
        // Sent last, after the selected character and the package information have been cleared.
        PacketFlow_Login.CS_ReturnToRealmScene();
    }

    /// <summary>Ends the session and starts over. It works from everywhere, with whatever is there.</summary>
    /// <param name="isSkipServerSelect">Logs in again without asking for the server.</param>
    public void BackToIntro(bool isSkipServerSelect)
    {
        Guard(() => QuestManager.instance.Pause(QuestManager.QuestLockType.SceneLoad));
        Guard(() => DirectionManager.instance.Clear());
        if (UIManager.instance.Exists())
        {
            Guard(() => LeavePage());
            Guard(() => ClearScreens());
        }
        GameResourceManager.instance.ClearResourcePoolAll();
        Guard(() => ShowDefaultLoadingScreen());
        UserDataStorage.ItemInventoryInfo.Value.Clear();
        // Dropped before the disconnect, so that a move still waiting to leave its field does not
        // carry on into the new session.
        PacketFlow.OnLeaveFieldComplete = null;
        if (NetworkManager.instance.Exists())
            NetworkManager.instance.Disconnect();
        if (DisconnectHandler.instance.Exists())
            DisconnectHandler.instance.CurrentConnectState = ServerConnectState.GameServer_TryDisconnect;

        // Stops the routines and empties the queue and the scheduled number together, so no
        // earlier load competes with the intro. It has to precede the StartRoutine below, which it
        // would otherwise stop as well.
        StopRoutines();
        loadTasks.Clear();
        m_ScheduledSceneID = INVALID_SCENE_ID;
        if (IsBattleScene() && MapObjectManager.instance.Exists())
            MapObjectManager.instance.Stop();
        if (MovieSceneManager.instance.Exists())
            MovieSceneManager.instance.Stop();
        EventSayDataTable.instance.CloseFile();
        // Set before the load of the intro is started, so the choice is in place when that scene
        // runs.
        Main_Intro.SkipServerSelect = isSkipServerSelect;

        // Last: it ends the routine that may have called.
        StartRoutine(CO_DeferredLoadScene(ClientLoading.IntroScene));
        ClientLoading.StopLoading();
    }

    /// <summary>An infiltrator is asked about his ticket instead.</summary>
    private static void AskToGo(Action leave, TextEnum place)
    {
        if (instance.IsInfiltration)
            CancelMatchingFirst(leave);
        else
            UtilCode.GoToScene(leave, place);
    }

    /// <summary>
    /// Runs the callback only on Ok; any other way of closing the box changes nothing.
    /// </summary>
    private static void AskToCancelMatching(Action then)
    {
        var box = UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE.Text(), TextEnum.MESSAGE_SceneManager_09.Text());
        if (box.Exists())
            box.SetOKCancelText(TextEnum.PVP_OK.Text(), TextEnum.MSG_COMMON_03.Text());
        box.WhenClosed(answer =>
        {
            if (answer == DialogResults.Ok)
                then();
        });
    }

    private static void ShowDefaultLoadingScreen()
    {
        var screens = UIManager.instance;
        // A loading screen that is already up is kept, with the picture it shows.
        if (!screens.Exists() || screens.uiLoading.Exists())
            return;

        screens.uiLoading = screens.New<UI_LoadScene>();
        screens.uiLoading!.LoadDefaultImage();
    }

    /// <summary>
    /// OnStageComplete and OnSpecialDungeonFail start their scenes on MovieSceneManager, so
    /// stopping only the routines of this class would leave those running.
    /// </summary>
    private void StopRoutinesOfPlay()
    {
        StopRoutines();
        if (MovieSceneManager.instance.Exists())
            MovieSceneManager.instance.Stop();
    }
}
