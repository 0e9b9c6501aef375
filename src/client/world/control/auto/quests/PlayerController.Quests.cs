using Engine;
using TransportModes = ReturnController.TransportModes;

// Automatic quest play: a state machine that takes the character through the step of the quest that the player follows.
public sealed partial class PlayerController
{
    public enum AutoQuestState
    {
        None = 0,
        GoToNPC = 1,
        TalkToNpc = 2,
        WaitNPCTalkComplete = 3,
        UpdateTargetQuest = 4,
        WaitQuestEvent = 5,
        PlayTargetQuest = 6,
        WaitTargetQuest = 7,
        GoToPortal = 8,
        LoadTargetScene = 9,
        WaitEnteringScene = 10,
        FindHarvest = 11,
        GoToHarvest = 12,
        GatherHarvest = 13,
        WaitHarvest = 14,
        WaitAnswerLobby = 15,
        WaitIInfiltrateUI = 16,
        WaitDungeonUI = 17,
        WaitSpecialDungeonUI = 18,
        WaitPvPArenaUI = 19,
        WaitQuestUI = 20,
        EscortGoToBotStartPos = 21,
        EscortFollowBot = 22,
        EscortFollowBotNear = 23,
        EscortGoToBotEndPos = 24,
        EscortWaitEventCompleted = 25,
        EscortWaitEventCompletedAndWaitNextQuest = 26,
        WaitWarModeUI = 27,
    }

    /// <summary>The metres that the character runs while a recall would be cast.</summary>
    private const float WalkInRecallTime = 60;

    private AutoQuestState m_autoQuestState;
    private QuestProcess? m_targetQuestProcess, m_talkQuestProcess;
    private NPCObject? m_targetNpc;
    private PortalEventObject? m_targetPortal;
    private HarvestObject? m_targetHarvestObject;

    /// <summary>The play type's listeners have been told that no quest is followed.</summary>
    private bool m_lostQuestTarget;

    private static QuestManager Quests => QuestManager.instance;

    /// <summary>What he is to gather has grown. Monsters come back faster than he could clear them away.</summary>
    private bool IsGatheringForQuest => IsAutoTypeQuest && !IsTransformed && Quests.CurTargetQuestProcess is { TargetType: QUEST_TARGET.GET_HARVEST } step
        && HarvestManager.instance.GetNearestHarvestForQuest(step).Exists();

    private bool IsQuestPlayHeld =>
        MovieSceneManager.instance.WaitMovieScene || Quests.IsPause || Quests.WaitMainQuestAccept
        || EventSayManager.instance.IsWaitTalkEvent || ClientLoading.IsLoading || !CanTravel;

    public AutoQuestState GetAutoQuestState() => m_autoQuestState;

    public void ResetAutoQuest()
    {
        (m_autoQuestState, m_targetQuestProcess, m_talkQuestProcess) = (AutoQuestState.None, null, null);
        (m_targetNpc, m_targetPortal, m_targetHarvestObject) = (null, null, null);
    }

    /// <param name="autoQuestTargetClear">In manual play the quest is no longer followed; automatic play starts over on it.</param>
    public void ChangeAutoQuestStateToNone(bool autoQuestTargetClear)
    {
        m_autoQuestState = AutoQuestState.None;
        if (autoQuestTargetClear && PlayType.Value == BattlePlayType.Manual)
            Quests.ClearUserTargetQuest();
    }

    private void ClearAutoQuestInfos() => ResetAutoQuest();

    /// <summary>False when there is nothing to do, or a recall has begun.</summary>
    private bool UpdateQuestAutoNavigation()
    {
        if (IsQuestPlayHeld)
        {
            if (APINav.IsNavigationRunning())
                StopNavigation();
            return true;
        }

        switch (m_autoQuestState)
        {
            case AutoQuestState.None: return PickUpQuest();
            case AutoQuestState.UpdateTargetQuest: return UpdateTargetQuest();
            case AutoQuestState.GoToNPC: return GoToNPC();
            case AutoQuestState.GoToPortal: return GoToPortal();
            case AutoQuestState.EscortFollowBot or AutoQuestState.EscortFollowBotNear: return FollowEscortedBot();
            case AutoQuestState.PlayTargetQuest: PlayTargetQuest(); break;
            case AutoQuestState.FindHarvest: FindHarvest(); break;
            case AutoQuestState.GoToHarvest: GoToHarvest(); break;
            case AutoQuestState.GatherHarvest: GatherHarvest(); break;
            case AutoQuestState.EscortGoToBotStartPos: GoToEscortPoint(m_targetEscortStartPos!, EscortStartOffset); break;
            case AutoQuestState.EscortGoToBotEndPos: GoToEscortPoint(m_targetEscortEndPos!, EscortArrival); break;
            case AutoQuestState.EscortWaitEventCompleted: ReportEscortEvent(); break;
            default:
                EndQuestWait();
                if (IsAtQuestPage || m_autoQuestState == AutoQuestState.TalkToNpc)
                    UpdateNextTargetAutoNavigation();
                break;
        }
        return true;
    }

    /// <summary>Leaves a waiting state when what it waits for has happened.</summary>
    public void EndQuestWait()
    {
        switch (m_autoQuestState)
        {
            case AutoQuestState.TalkToNpc or AutoQuestState.WaitNPCTalkComplete when m_talkQuestProcess is { IsComplete: true }:
                (m_talkQuestProcess, m_autoQuestState) = (null, AutoQuestState.WaitQuestEvent);
                break;
            case AutoQuestState.WaitNPCTalkComplete when Quests.IsAnswerLost(m_talkQuestProcess):
                m_autoQuestState = AutoQuestState.GoToNPC;
                break;
            case AutoQuestState.TalkToNpc when m_targetNpc.Exists() && GameApp.instance.OpeningQueue.CanTalk() && !IsWithin(m_targetNpc.Owner, NPCManager.NPC_TALK_RANGE):
                // The fight has led him away.
                m_autoQuestState = AutoQuestState.GoToNPC;
                break;
            case AutoQuestState.TalkToNpc when m_targetNpc.Exists() && GameApp.instance.OpeningQueue.CanTalk() && Quests.TalkToNpcObject(m_targetNpc, m_talkQuestProcess):
                m_autoQuestState = AutoQuestState.WaitNPCTalkComplete;
                break;
            case AutoQuestState.WaitQuestEvent:
                // While an event is awaited, quest play is held and does not come here.
                m_autoQuestState = AutoQuestState.None;
                break;
            case AutoQuestState.WaitHarvest when !HarvestManager.instance.IsGathering:
            case AutoQuestState.WaitAnswerLobby when !Quests.WaitAnswerLobby:
                ChangeAutoQuestStateToNone(true);
                break;
            case AutoQuestState.WaitIInfiltrateUI when !ClientLoading.IsJoinFieldSucc && !IsScreenShown<UI_Infiltration>():
            case AutoQuestState.WaitDungeonUI when !IndunManager.instance.IsWaitingForIndunInfo && !IsScreenShown<UI_DungeonEnter>():
            case AutoQuestState.WaitSpecialDungeonUI when !LoadedScreen<UI_SpecialDungeon_Daily>().Exists():
            case AutoQuestState.WaitQuestUI when UIManager.instance.PageController.PageCount == 1 || IsPageWanted:
            case AutoQuestState.WaitPvPArenaUI:
                // Who has left its page is not shown it again on the next map.
                m_targetQuestProcess?.IsRejectQuest = true;
                Quests.ForgetUserTargetQuest();
                // Whoever closes a dungeon's entry himself does not run off to the next monster. If nobody is there, it closes by itself.
                if (m_autoQuestState == AutoQuestState.WaitDungeonUI && Intent.IsOn)
                    Scene.ReturnToUsualPlayType();
                ChangeAutoQuestStateToNone(true);
                break;
            case AutoQuestState.WaitWarModeUI when !IsScreenShown<UI_CharacterBattleInfo>():
                if (IsWarModeMissing)
                {
                    Quests.ForgetUserTargetQuest();
                    Scene.ReturnToUsualPlayType();
                }
                ChangeAutoQuestStateToNone(true);
                break;
        }
    }

    /// <summary>In a fight, also while he lies on the ground: the page that his quest has opened, if nobody has read it yet. It opens again after the fight.</summary>
    public void CloseUnreadPage()
    {
        var pages = UIManager.instance.PageController;
        if (m_autoQuestState is not (AutoQuestState.WaitIInfiltrateUI or AutoQuestState.WaitSpecialDungeonUI or AutoQuestState.WaitQuestUI)
            || pages is not { PageCount: > 1, CurrentPage.IsWanted: false })
        {
            return;
        }

        pages.BackToFirst();
        m_autoQuestState = AutoQuestState.UpdateTargetQuest;
    }

    /// <summary>His quest has opened the page where the player decides how it goes on.</summary>
    private bool IsAtQuestPage => m_autoQuestState is AutoQuestState.WaitIInfiltrateUI or AutoQuestState.WaitDungeonUI or AutoQuestState.WaitSpecialDungeonUI
        or AutoQuestState.WaitPvPArenaUI or AutoQuestState.WaitQuestUI or AutoQuestState.WaitWarModeUI;

    private static bool IsPageWanted => UIManager.instance.PageController.CurrentPage is { IsWanted: true };

    private static bool IsScreenShown<T>() where T : UIBase => LoadedScreen<T>() is var screen && screen.Exists() && screen.Owner.Active;

    private bool IsWithin(SceneObject goal, float margin) => System.Numerics.Vector3.Distance(Owner.Position, goal.Position) <= APINav.CalcStopDistance(margin);

    private void StopAndEnter(AutoQuestState state)
    {
        m_autoQuestState = state;
        StopNavigation();
    }

    /// <summary>What the state was heading for is not there: it is looked for again.</summary>
    private bool LoseQuestGoal()
    {
        StopAndEnter(AutoQuestState.UpdateTargetQuest);
        return false;
    }

    private bool PickUpQuest()
    {
        var wasLost = m_lostQuestTarget;
        m_lostQuestTarget = Quests.CurTargetQuestProcess is null;
        if (!m_lostQuestTarget)
            m_autoQuestState = AutoQuestState.UpdateTargetQuest;
        else if (!wasLost)
            PlayType.NotifyValueChange(ParameterType.None);
        return false;
    }

    private bool GoToNPC()
    {
        if (!m_targetNpc.Exists())
            return LoseQuestGoal();

        if (IsRecallShorterTo(m_targetNpc))
        {
            Controllers.ReturnController!.BeginReturn(TransportModes.Return);
            StopNavigation();
            return false;
        }

        if (IsWithin(m_targetNpc.Owner, MIN_DIST_BETWEEN_NPC))
        {
            StopAndEnter(AutoQuestState.TalkToNpc);
            API.LookAtPos(m_targetNpc.Owner.Position);
        }
        else
        {
            StartNavigationByNPC(m_targetNpc);
        }
        return true;
    }

    private bool IsRecallShorterTo(NPCObject npc) =>
        npc.m_areaID == Scene.ReturnCampAreaIndex && Character.AreaID != Scene.ReturnCampAreaIndex && Quests.CurQuestEvent is null
        && System.Numerics.Vector3.Distance(Owner.Position, npc.Owner.Position) > WalkInRecallTime && Controllers.ReturnController?.GetAvaliable(TransportModes.Return) == true;

    /// <summary>Who waits for a holy war joins it again by himself on the next map, as long as one can. Those who wait with him would be sent away.</summary>
    private static bool WouldLosePlaceInQueue => PartyMatchingManager.instance is { IsPartyMatching: true } matching
        && (matching.PartyMatchType != PartyMatchingManager.PartyMatchTypes.HolyWar || PartyManager.instance.HasPlayerParty || !ConflictManager.instance.EntableHolyWar());

    private bool GoToPortal()
    {
        if (!m_targetPortal.Exists())
            return LoseQuestGoal();

        // A talk that waits until the player has closed his page would be lost on the way. What he is busy with would be closed behind the portal, and his place in a queue be lost.
        if (Quests.ContainQuestEvent() && UIManager.instance.PageController.PageCount > 1
            || (OpeningQueue.HasUnfinishedWork || WouldLosePlaceInQueue) && IsWithin(m_targetPortal.Owner, GateRadius))
        {
            StopNavigation();
            return true;
        }

        // Who already stood in it when he was sent there does not walk into it.
        if (!m_targetPortal.m_enterPlayer && IsWithin(m_targetPortal.Owner, MIN_DIST_BETWEEN_NOBJECT))
        {
            if (m_targetPortal.IsLocked)
                return GiveUpPortal();
            m_targetPortal.Enter(Character);
        }
        if (m_targetPortal.m_enterPlayer)
            StopAndEnter(AutoQuestState.LoadTargetScene);
        else
            StartNavigationByPortal(m_targetPortal);
        return true;
    }

    /// <summary>He would wait before it for ever.</summary>
    private bool GiveUpPortal()
    {
        m_targetPortal!.ExplainLock();
        Quests.ForgetUserTargetQuest();
        PlayType.Value = BattlePlayType.Manual;
        ChangeAutoQuestStateToNone(true);
        return false;
    }

    private void PlayTargetQuest()
    {
        var step = Quests.CurTargetQuestProcess;
        if (step is not null && step == m_targetQuestProcess)
        {
            if (Quests.GetTargetZone() is var zone && zone.Exists())
            {
                PlayQuestZone(zone);
                return;
            }
            CrashReporter.instance.Log("UpdateAutoQuestState_PlayTargetQuest() : targetZone is Null");
        }

        m_autoQuestState = AutoQuestState.UpdateTargetQuest;
        if (step is not null)
            return;

        m_targetQuestProcess = null;
        ChangeAutoQuestStateToNone(true);
    }

    private void PlayQuestZone(Zone zone)
    {
        if (zone.IsPlayerInZone)
        {
            if (PlayType.Value == BattlePlayType.Manual)
            {
                Quests.NextTargetZone();
                StopAndEnter(AutoQuestState.WaitTargetQuest);
                return;
            }
            if (zone.HadBattle && zone.GetNearestAttackableMonsterInZone(m_Owner) is var monster && monster.Exists()
                && UtilCode.Object3D.SamplePosition(monster.Owner.Position, out var ground, QuestZoneSampleRadius))
            {
                StartNavigationByPosition(ground, autoPosition: false);
                return;
            }
            if (zone.HadBattle || IsWithin(zone.Owner, MIN_DIST_BETWEEN_NOBJECT))
                Quests.NextTargetZone();
        }
        StartNavigationByQuest();
    }

    private void FindHarvest()
    {
        m_targetHarvestObject = HarvestManager.instance.GetNearestHarvestForQuest(m_targetQuestProcess!);
        if (m_targetHarvestObject.Exists())
            StopAndEnter(AutoQuestState.GoToHarvest);
        else if (Quests.HasTargetZone() && IsWithin(Quests.GetTargetZone()!.Owner, MIN_DIST_BETWEEN_NOBJECT))
            Quests.NextTargetZone();
        else
            StartNavigationByQuest();
    }

    private void GoToHarvest()
    {
        if (!m_targetHarvestObject.Exists() || !m_targetHarvestObject.CanGathering())
            ChangeAutoQuestStateToNone(true);
        if (!m_targetHarvestObject.Exists())
            return;

        if (m_targetHarvestObject.EnteredPlayer)
            StopAndEnter(AutoQuestState.GatherHarvest);
        else
            TraceQuestPositionOnFoot(m_targetHarvestObject.Owner.Position);
    }

    private void GatherHarvest()
    {
        var harvests = HarvestManager.instance;
        if (!m_targetHarvestObject.Exists() || !m_targetHarvestObject.CanGathering() || !m_targetHarvestObject.EnteredPlayer)
            ChangeAutoQuestStateToNone(true);

        var canBegin = harvests.TargetHarvest.Exists() && !harvests.IsGathering;
        if (canBegin && !IsTransformed)
        {
            if (harvests.GatherTargetHarvest(false))
                (m_targetHarvestObject, m_autoQuestState) = (null, AutoQuestState.WaitHarvest);
            return;
        }

        if (canBegin && !IsScreenShown<UI_BMessageLine>())
            UI_BMessageLine.Show(TextDataTable.instance.GetText(TextEnum.AWAKEN_SYSTEM_MSG_34));
        ChangeAutoQuestStateToNone(true);
    }
}
