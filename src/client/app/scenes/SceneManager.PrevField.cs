using System.Collections;
using Engine;
using SceneType = SceneData.SceneType;

// Back to the field that the player came from, and the menus that he had left open there.
public sealed partial class SceneManager
{
    private const float TraceDelaySeconds = 0.5f;

    /// <summary>Whether the player may leave for another field now. He is told if a fight keeps him.</summary>
    public bool CanMoveField()
    {
        if (IsHolyWarScene() && ConflictManager.instance.CurrentConflictStateType != E_CONFLICT_EVENT_STATE.IN_PROGRESS)
            return true;
        if (!IsBattleFieldScene())
            return !CheckPlayerBattleMode();

        var battle = BattleFieldManager.instance;
        if (battle.PlayerRemainPlayTime <= 0 || battle.CurrentFieldState == FIELD_STATE.BATTLE_FIELD_FINISH || battle.StateRemainSec < 1)
            return true;
        return battle.SelectRuleData is { } rule &&
            battle.CanJoinProgressBattleField(rule.Index) is BATTLEFIELD_CAN_JOIN_RESULT.BEFORE_START or BATTLEFIELD_CAN_JOIN_RESULT.CLOSED
            || !CheckPlayerBattleMode();
    }

    public void GoToPrevField()
    {
        if (!CanMoveField())
            return;

        BindOnLeaveFieldComplete();
        PacketFlow.Send_PN_DisconnectHost();
    }

    public void GotoPrevField_DungeonAbort()
    {
        ProcessingDungeonAbort = false;
        GoToPrevField();
    }

    /// <summary>Leaves a host that may not even have let the player in.</summary>
    public void GoToPrevFieldOnForceDisconnectHost()
    {
        BindOnLeaveFieldComplete();
        PacketFlow.Send_PN_ForceDisconnectHost();
    }

    /// <summary>The player has lost his place with the connection. A map that still loads fails by itself, when its host does not answer.</summary>
    public void LeaveLostRun()
    {
        if (!ClientLoading.isHostLoadComplete)
            return;
        OnSceneJoinComplete.Remove(StealInAgain);
        if (QuestManager.instance.AutoRepeat == QuestManager.AutoRepeatState.infiltration)
            OnSceneJoinComplete.Add(StealInAgain);
        else
            QuestManager.instance.CancelAutoRepeat();
        // It may have hidden what the notice lies on.
        DimensionRaidManager.instance.Clear();
        PacketFlow.ShowAndLeave(TextEnum.Dungeon_RunLost, GoToPrevFieldOnForceDisconnectHost);
    }

    /// <summary>A lost infiltration has cost nothing: its repeat goes on from home.</summary>
    private void StealInAgain()
    {
        OnSceneJoinComplete.Remove(StealInAgain);
        var (quests, matching) = (QuestManager.instance, PartyMatchingManager.instance);
        if (quests.AutoRepeat == QuestManager.AutoRepeatState.infiltration && !matching.IsPartyMatching)
            matching.StartAutoMatch(PartyMatchingManager.PartyMatchTypes.Infiltration, quests.AutoRepeatIndex);
    }

    /// <summary>Joins the last field as soon as the server lets the player go.</summary>
    public void BindOnLeaveFieldComplete() => PacketFlow.OnLeaveFieldComplete = () =>
    {
        if (Sequence.GetLastField() is not { } field)
            return;

        ClientLoading.On_SC_JoinField_Common = (result, _) =>
        {
            LoadOrRejoin(result, field.SceneID, E_FIELD_JOIN_TYPE.REALM);
            if (result == E_RESULT.SUCCESSED)
            {
                OnSceneJoinComplete.Add(GetDungeonUIOpeningAction());
                OnSceneJoinComplete.Add(GetArenaUIOpeningAction());
            }
            return result;
        };
        ClientLoading.Send_CS_JoinField((uint)field.SceneID, E_FIELD_JOIN_TYPE.REALM);
    };

    /// <summary>On the way to a field, the menu of the dungeon that the player leaves opens again there.</summary>
    public void checkGetDungeonUIOpeningAction(SceneData sceneData)
    {
        if (sceneData.IsField())
            OnSceneJoinComplete.Add(GetDungeonUIOpeningAction());
    }

    /// <summary>For <see cref="OnSceneJoinComplete"/>: runs once.</summary>
    public XAction.Func GetDungeonUIOpeningAction()
    {
        // Asked now: registered pages open with the field, and none is left in the list when the player has joined it.
        // Who leaves a field was in no dungeon, even if he last asked for one.
        var hasMenus = !IsFieldScene() && UIManager.instance.PageController.RegisteredPage.Count == 0;
        var dungeon = m_curSceneData?.SceneID ?? 0;
        return Open;

        void Open()
        {
            OnSceneJoinComplete.Remove(Open);
            var entry = IndunManager.instance;
            // Who tries again sees that companions are sought.
            if (hasMenus && !PartyMatchingManager.instance.IsPartyMatching && entry is { IsLastEntryPortal: IndunEnterMethod.BY_UI_INTERACTION, IsCallByQuestUI: false })
                OpenDungeonMenus(dungeon);
            entry.IsLastEntryPortal = IndunEnterMethod.BY_GAMEFIELD_PORTAL;
            entry.IsCallByQuestUI = false;
        }
    }

    /// <summary>For <see cref="OnSceneJoinComplete"/>: runs once, and looks for the next match if the player wanted one.</summary>
    public XAction.Func GetArenaUIOpeningAction()
    {
        return Open;

        void Open()
        {
            OnSceneJoinComplete.Remove(Open);
            var arena = ColosseumManager.instance;
            if (!arena.Exists() || !arena.IsRetrying)
                return;

            arena.IsRetrying = false;
            using var intent = Intent.User.Resume();
            arena.RequestArenaMatch(arena.PreviousArenaType, arena.PreviousArenaPlayType, arena.IsManualMatch);
        }
    }

    /// <summary>Whoever has put the player into the new scene says so here.</summary>
    public void OnSceneJoinPacket()
    {
        ClearReceivedSummonPacket(SummonFriendResponseType.NO);
        StartRoutine(NotifySceneJoin());
    }

    private IEnumerator NotifySceneJoin()
    {
        yield return null;
        yield return null;
        OnSceneJoinComplete.DoEach();
        UIManager.instance.OnSceneJoinComplete();

        yield return Wait.Seconds(TraceDelaySeconds);
        if (IsFieldTypeScene() && FollowCharacterNumber > 0)
            TraceFollowedCharacter();
    }

    private static void OpenDungeonMenus(int dungeon)
    {
        var entry = IndunManager.instance;
        var events = EventDungeonManager.instance;
        if (!entry.IsEventDungeon)
        {
            OpenPage<UIPage_MenuArena>();
            OpenDungeonPage();
            return;
        }

        UIPage_EventDungeonLobby.UseSyncLoadOnetime(true);
        OpenPage<UIPage_EventDungeonLobby>();
        if (events.GetEventDungeonRuleData(dungeon) is { } rule)
            events.SelectedEventGroupIndex = rule.EventGroupIndex;
        if (entry.IsAttributeDungeon)
            OpenEventDungeonPage(dungeon, UIPage_EventDungeon.AttributeTab);
        else if (entry.LastEntryMapType == SceneType.DungeonPartyRaid)
            OpenEventDungeonPage(dungeon, UIPage_EventDungeon.RaidTab);
        else
            OpenDungeonPage();
    }

    /// <summary>The page opens when the server has told what the dungeon is like now.</summary>
    private static void OpenEventDungeonPage(int dungeon, int tab)
    {
        UIPage_EventDungeon.InitialTabIndex = tab;
        IndunManager.instance.Reserve_IndunInfo_OpenEventDungeonUIPage();
        PacketFlow_Indun.CS_IndunInfo(dungeon);
    }

    private static void OpenDungeonPage()
    {
        var entry = IndunManager.instance;
        if (entry.IsAttributeDungeon)
        {
            OpenPage<UIPage_AttributeDungeon>();
            return;
        }

        switch (entry.LastEntryMapType)
        {
            case SceneType.DungeonPartyRaid:
                OpenPage<UIPage_DungeonPartyRaid>();
                break;
            case SceneType.EternalSanctum or SceneType.EternalSanctum_Guild:
                UserDataStorage.LinkToContentsInfo.Value.UseGuildFloor = entry.LastEntryMapType == SceneType.EternalSanctum_Guild;
                OpenPage<UIPage_EternalSanctum>();
                break;
            case SceneType.GuildDungeon:
                UserDataStorage.GuildDungeonInfo.OpGuildDungeonPage = true;
                OpenPage<UIPage_Guild>();
                break;
            case SceneType.GenocideDungeon:
                OpenPage<UIPage_InGameGenocideDungeonStage>();
                break;
            case var _ when entry.IsHolyDungeon:
                OpenPage<UIPage_InGameHolyWarStage>();
                if (PacketFlow.TryGetScreen<UI_HolyWar>(out var holyWar))
                    holyWar.OnClickDungeon();
                break;
            default:
                OpenPage<UIPage_Dungeon>();
                break;
        }
    }

    private static void OpenPage<T>() where T : UIPageBase, new() =>
        UIManager.instance.PageController.Open<T>(isPrevUIHide: true, UIPageBase.UIPageType.UIPage_Lobby);
}
