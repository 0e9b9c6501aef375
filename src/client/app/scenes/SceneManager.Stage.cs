/*
 * Moves a battle from playing to death, surrender or completion and shows the player what follows.
 * m_stageState is the hub: events write it, and UpdateStageState picks up the ones that need a
 * reaction and moves the state on. A death leads through OnPlayerDied to a delayed popup, and
 * OnReviveCharacter puts the state back to Playing. BackToLobby asks for surrender by setting
 * GiveUp, after which the answer to the message box ends in OnGiveUpOK or OnGiveUpCancel.
 * Completion and failure of a special dungeon set their state directly and leave the closing scene
 * to MovieSceneManager.
 */
using System.Collections;
using Engine;
using SceneType = SceneData.SceneType;

// How the battle stands for the player: he plays, has died, gives up, or it is over.
public sealed partial class SceneManager
{
    /// <summary>
    /// PlayerDied, ControllableObjectDied and GiveUp are events for UpdateStageState to act on;
    /// WaitRevival and WaitAnswer hold the state still until the player is revived or has answered.
    /// </summary>
    public enum StageState
    {
        Playing = 0,
        Complete = 1,
        GiveUp = 2,
        PlayerDied = 3,
        ControllableObjectDied = 4,
        WaitRevival = 5,
        WaitAnswer = 6,
        EndStage = 7,
    }

    private const float DeathPopupDelay = 2;
    private const float DeathPopupPeriod = 0.1f;

    /// <summary>
    /// Set only when the popup had to wait for a tutorial or a box, and kept so that the wait can
    /// be cancelled.
    /// </summary>
    private Routine? m_deathPopupRoutine;
    /// <summary>
    /// Stored by BackToLobby and resumed around the question, because the question is asked in a
    /// later update and not in the call that led to it.
    /// </summary>
    private Intent m_giveUpIntent;

    public StageState m_stageState;

    /// <summary>From then on no monster comes back. They do while the player lies dead.</summary>
    public bool IsStageOver => m_stageState is StageState.Complete or StageState.EndStage;

    /// <summary>The way out of a failed dungeon is shown.</summary>
    public bool ProcessingDungeonAbort { get; private set; }

    private static bool IsDirecting => TutorialManager.instance.IsDoingTutorial || BoxOpenDirector.IsRunning;

    /// <summary>
    /// Goes to LoadLobby and not to BackToLobby, which in a dungeon with the network enabled
    /// returns before it loads anything.
    /// </summary>
    public void OnGiveUpOK()
    {
        m_stageState = StageState.EndStage;
        QuestManager.instance.CancelAutoRepeat();
        PacketFlow.Send_PN_DisconnectHost();
        LoadLobby(UIPageBase.UIPageType.UIPage_Lobby);
    }

    /// <summary>
    /// BackToLobby raises the question only from Playing or PlayerDied, so this also lets him give
    /// up again later.
    /// </summary>
    public void OnGiveUpCancel() => m_stageState = StageState.Playing;

    /// <summary>Lets the player see his end before he is asked what to do.</summary>
    public void DelayOpenGameResultPopupUI() => After(DeathPopupDelay, OnGameResultPopupUI_PlayedDead);

    /// <summary>
    /// The popup can be pending in two places, first in the timer and then in the waiting routine,
    /// so both are stopped.
    /// </summary>
    public void CancelOpenGameResultPopupUI()
    {
        CancelTimer(OnGameResultPopupUI_PlayedDead);
        m_deathPopupRoutine?.Stop();
    }

    public void OnGameResultPopupUI_PlayedDead()
    {
        // IsRevivedAtOnce is more than a question: when it returns true it has already sent the
        // request to resurrect. Both checks run after the delay, so they see the match as it is
        // now and not as it was at the death.
        if (IsRevivedAtOnce() || !CanBeRevived())
            return;

        var hidesMission = IsFieldScene() && SpecialMissionGroupDataTable.instance.CanSpecialMission();
        if (hidesMission && PacketFlow.TryGetScreen<UI_NewReturnMission>(out var mission))
            mission.Close();
        if (IsDirecting)
            m_deathPopupRoutine = StartRoutine(CoShowGameResultPopup());
        else
            OnGameResultPopupUI().InitPlayerDead();
    }

    /// <summary>Waits for a tutorial or the opening of a box to end.</summary>
    public IEnumerator CoShowGameResultPopup()
    {
        // Waits before it looks, so the popup comes one period later at the earliest. If the
        // tutorial ends after 0.25 seconds, the checks at 0.1 and 0.2 fail and the popup opens at
        // about 0.3.
        do
            yield return Wait.Seconds(DeathPopupPeriod);
        while (IsDirecting);

        // Asked again, since the match may have ended during the wait.
        if (!IsRevivedAtOnce())
            OnGameResultPopupUI().InitPlayerDead();
    }

    public UI_GameResult_Popup OnGameResultPopupUI()
    {
        UIManager.instance.OnOpenUi.DoEach("UI_GameResult_Popup(Clone)");
        return UIManager.instance.GetOrNew<UI_GameResult_Popup>();
    }

    public void OpenGameResultSpecialDungeon()
    {
        if (m_curSceneData is { } scene && WeekDayDungeonRuleDataTable.instance.Get(scene.SceneID) is { } rule)
            UIManager.instance.GetOrNew<UI_WaitRevive>().StartCount(rule);
    }

    public void OnSpecialDungeonFail(int playerDeadCount)
    {
        m_stageState = StageState.EndStage;
        MovieSceneManager.instance.StartRoutine(MovieSceneManager.instance.CO_SpecialDungeonFail(playerDeadCount));
    }

    public void OnStageFail()
    {
        // Offline, or in a duel that is not being played, there is no host to leave and nothing is
        // sent.
        if (m_useNetwork && IsBattleServerUseScene())
            PacketFlow.Send_PN_DisconnectHost();
    }

    public void OnStageComplete(MapEventData? mapEventData)
    {
        // Set before the monsters die, so that IsStageOver already holds when they do.
        m_stageState = StageState.Complete;
        MonsterManager.instance.DieAllMonster();
        MovieSceneManager.instance.StartRoutine(MovieSceneManager.instance.CO_DungeonComplete(true, true));
    }

    /// <param name="currentHP">0 for all of it.</param>
    public void OnReviveCharacter(int currentHP)
    {
        // Comes before the check for the player, so the wait for revival ends even when there is
        // no character to heal.
        m_stageState = StageState.Playing;
        var player = CharacterManager.instance.Player;
        if (!player.Exists())
            return;

        player.Controllers?.LivingObjectUtilityController?.SetAiState(AIStateTypes.Respawn, false, false);
        player.LivingData.Health.Value = currentHP != 0 ? currentHP : player.LivingData.MaxHealth.Value;
    }

    public void Start_DungeonAbort() => ProcessingDungeonAbort = true;

    public void End_DungeonAbort() => ProcessingDungeonAbort = false;

    /// <summary>
    /// A missing key reads as 0, which HasDeathPopup takes as no revivals and therefore no popup.
    /// </summary>
    private static int Config(string key) => CommonConfigDataTable.instance.GetItemFromPool(key)?.IntValue ?? 0;

    private void UpdateStageState()
    {
        switch (m_stageState)
        {
            case StageState.PlayerDied when IsBattleScene():
                OnPlayerDied();
                break;
            case StageState.ControllableObjectDied:
                // Its driver plays on.
                m_stageState = StageState.Playing;
                break;
            case StageState.GiveUp:
                // Changed before the box is shown, so the next update does not ask a second time.
                m_stageState = StageState.WaitAnswer;
                using (m_giveUpIntent.Resume())
                    AskToGiveUp();
                break;
            // In other scenes the state stays Complete; IsStageOver accepts both.
            case StageState.Complete when IsDungeonScene():
                m_stageState = StageState.EndStage;
                break;
        }
    }

    private void AskToGiveUp()
    {
        var box = UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, TextEnum.MESSAGE_SceneManager_01);
        if (box.Exists())
            (box.OnOK, box.OnCancel) = (OnGiveUpOK, OnGiveUpCancel);
    }

    private void OnPlayerDied()
    {
        // In Field_War the state stays PlayerDied and no popup is scheduled from here.
        if (IsTypedScene(SceneType.Field_War))
            return;

        // Leaving PlayerDied here makes sure one death schedules one popup. In a dungeon the state
        // becomes WaitRevival and the popup follows two seconds later; in a duel it becomes
        // EndStage and HasDeathPopup says no.
        m_stageState = IsArenaPvpScene() ? StageState.EndStage : StageState.WaitRevival;
        if (HasDeathPopup())
            DelayOpenGameResultPopupUI();
    }

    private bool HasDeathPopup() => GetSceneType() switch
    {
        SceneType.SpecialDungeon or SceneType.ArenaPvp => false,
        SceneType.EternalSanctum => !UserDataStorage.EternalSanctumInfo.Value.give_up && Config("TowerRevivalCount") > 0,
        SceneType.EternalSanctum_Guild => Config("TowerGuildRevivalCount") > 0,
        _ => true,
    };

    /// <summary>Before and after a match nobody stays dead, and nobody is asked.</summary>
    private bool IsRevivedAtOnce()
    {
        if (IsArenaColosseumScene() && !ColosseumManager.instance.IsPlaying)
            PacketFlow.Send_CharacterResurrect(ResurrectCostType.NONE, ResurrectPos.DEATH_MATCH_POS, 0, 0);
        else if (GuildWarManager.instance.CurrentGuildWarStateType == GuildWarMatchupState.MATCH_FINISHED)
            PacketFlow.Send_CharacterResurrect(ResurrectCostType.NONE, ResurrectPos.NEAREST_REVIVE_POS, 0, 0);
        else
            return false;
        return true;
    }

    /// <summary>
    /// The first arm matches by its condition and not by type, so it must stay on top: a finished
    /// raid is refused there before IsFightOn is asked.
    /// </summary>
    private bool CanBeRevived() => GetSceneType() switch
    {
        _ when IsLobbyScene() || IndunManager.instance.DungeonState == DungeonProgressState.DungeonCompleteState => false,
        SceneType.DungeonPartyRaid or SceneType.EternalSanctum_Guild or SceneType.GuildDungeon or SceneType.DimensionRaid => IsFightOn,
        _ => true,
    };
}
