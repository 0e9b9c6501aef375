/*
 * Chooses how the current quest step is begun. UpdateTargetQuest reads the step, compares its map
 * with the loaded scene and enters the state that fits; the quest update carries that state out in
 * later calls. The fields filled on the way, such as the portal or the NPC, are what those states
 * work on. A branch that enters no state leaves UpdateTargetQuest in force, so the choice is made
 * again on the next update; waiting for an event and hunting players rest on this.
 */
using Engine;

// What each kind of quest step needs first.
public sealed partial class PlayerController
{
    private const float EnemyRefreshSeconds = 1;

    private List<CharacterObject> m_Enemies = [];
    private RemainTime m_updateInterval_enemis;

    /// <summary>
    /// An entry that the list lacks gives 0: with a single target, entry 1 is 0.
    /// </summary>
    private static int TargetOf(QuestDataBlock.Handle step, int entry = 0) => step.RefTargetIndexList.ElementAtOrDefault(entry);

    private bool UpdateTargetQuest()
    {
        m_targetQuestProcess = Quests.CurTargetQuestProcess;
        if (m_targetQuestProcess?.ProcessData is not { } step)
        {
            CrashReporter.instance.Log($"UpdateQuestAutoNavigation() : NullCheck_03/{m_autoQuestState}");
            ChangeAutoQuestStateToNone(true);
            return false;
        }

        var (target, here) = (TargetOf(step), Scene.GetLoadSceneID());
        // Map 0 stands for any map. In scene 7, steps for 0 and 7 are here, and one for 3 is not.
        var isHere = step.RefMapIndex == 0 || step.RefMapIndex == here;
        switch (step.TargetType)
        {
            case QUEST_TARGET.ESCORT_START or QUEST_TARGET.ESCORT_MOVE or QUEST_TARGET.ESCORT_END or QUEST_TARGET.ESCORT_EVENT:
                // A pending event keeps him from leaving for another map; BeginEscortStep then
                // deals with the wait.
                return !Quests.ContainQuestEvent() && step.RefMapIndex != here ? HeadForMap(step.RefMapIndex) : BeginEscortStep(step);
            // The condition covers both types. Once he is in the target scene they fall to the
            // default case and are played like other steps.
            case QUEST_TARGET.START_INFILTRATE or QUEST_TARGET.CLEAR_DUNGEON when target != here:
            case QUEST_TARGET.START_DAYOFWEEK or QUEST_TARGET.CLEAR_DAYOFWEEK or QUEST_TARGET.START_ARENA_PVP or QUEST_TARGET.CLEAR_ARENA_PVP:
            case QUEST_TARGET.CLEAR_QUESTGROUP or QUEST_TARGET.CLEAR_QUESTGROUPTYPE:
            // Must stand before the plain KILL_PLAYER case, which would otherwise take these steps
            // too. On another map neither applies, and the default case leads him to a portal.
            case QUEST_TARGET.KILL_PLAYER when isHere && IsWarModeMissing:
                if (Quests.ContainQuestEvent())
                    return true;
                if (GameApp.instance.OpeningQueue.CanAsk(Quests.IsPressed(m_targetQuestProcess)))
                    return OpenScreenFor(step.TargetType, target);
                // The screen may not be opened now. He goes on with other targets, and the state
                // is kept so that it is asked again.
                UpdateNextTargetAutoNavigation();
                return true;
            case QUEST_TARGET.KILL_PLAYER when isHere:
                UpdateTargetQuest_KILL_PLAYER();
                return true;
            case QUEST_TARGET.GET_HARVEST:
                return Enter(AutoQuestState.FindHarvest);
            // The talk's step is kept apart from m_targetQuestProcess because EndQuestWait watches
            // it for completion. A missing NPC is noticed in GoToNPC, which has the step looked up
            // again.
            case QUEST_TARGET.NPC_QUEST_ANSWER:
                (m_talkQuestProcess, m_targetNpc) = (m_targetQuestProcess, NPCManager.instance.GetNPCByIndex(target));
                return Enter(AutoQuestState.GoToNPC);
            case QUEST_TARGET.MOVE_MAP:
                return target == here ? Enter(AutoQuestState.WaitTargetQuest) : HeadForMap(target);
            case QUEST_TARGET.UI_LOBBY:
                return Enter(AutoQuestState.WaitAnswerLobby);
            default:
                return isHere ? Enter(AutoQuestState.PlayTargetQuest) : HeadForMap(step.RefMapIndex);
        }
    }

    /// <summary>
    /// Returns true so that entering a state can end a condition or be returned as the update's
    /// answer.
    /// </summary>
    private bool Enter(AutoQuestState state)
    {
        m_autoQuestState = state;
        return true;
    }

    /// <summary>False when no portal leads there.</summary>
    private bool HeadForMap(int map)
    {
        m_targetPortal = MapObjectManager.instance.GetPortalEventObjectByLinkedMap(map, APINav.NavMeshAgent);
        return m_targetPortal.Exists() ? Enter(AutoQuestState.GoToPortal) : LoseQuestGoal();
    }

    /// <summary>These steps go on in a screen, where the player decides.</summary>
    private bool OpenScreenFor(QUEST_TARGET type, int target)
    {
        // The scope lasts until the method returns, so whatever is opened or requested below
        // happens within the step's intent.
        using var scope = Quests.TakeIntent(m_targetQuestProcess!).Resume();
        switch (type)
        {
            case QUEST_TARGET.START_INFILTRATE:
                UIManager.instance.PageController.Open<UIPage_Infiltration>();
                return Enter(AutoQuestState.WaitIInfiltrateUI);
            case QUEST_TARGET.START_DAYOFWEEK or QUEST_TARGET.CLEAR_DAYOFWEEK:
                PacketFlow_SpecialDungeon.Send_CS_WeekDayDungeonInfo();
                return Enter(AutoQuestState.WaitSpecialDungeonUI);
            case QUEST_TARGET.START_ARENA_PVP or QUEST_TARGET.CLEAR_ARENA_PVP:
                Quests.AskMoveToPvPArena();
                return Enter(AutoQuestState.WaitPvPArenaUI);
            case QUEST_TARGET.KILL_PLAYER:
                UIManager.instance.GetOrNew<UI_CharacterBattleInfo>();
                UI_SystemMessage.Show(TextEnum.WarModeNeededForAutoAttack);
                return Enter(AutoQuestState.WaitWarModeUI);
            case QUEST_TARGET.CLEAR_DUNGEON:
                OpenDungeonEntry(target);
                return Enter(AutoQuestState.WaitDungeonUI);
            default:
                OpenQuestBoard(type, target);
                return Enter(AutoQuestState.WaitQuestUI);
        }
    }

    private static void OpenDungeonEntry(int dungeon)
    {
        // A screen that is already shown is left alone; one that is loaded but hidden is closed
        // before the entry is reserved anew.
        if (IsScreenShown<UI_DungeonEnter>())
            return;

        if (LoadedScreen<UI_DungeonEnter>() is var hidden && hidden.Exists())
            hidden.Close();
        IndunManager.instance.Reserve_IndunInfo_OpenDungeonEnterUI_ByQuest(dungeon);
    }

    private static void OpenQuestBoard(QUEST_TARGET type, int target)
    {
        UIManager.instance.PageController.Open<UIPage_Quest>();
        // The target is a key of the quest group table for CLEAR_QUESTGROUP, but the number of a
        // QUEST_TYPE for CLEAR_QUESTGROUPTYPE.
        if (type == QUEST_TARGET.CLEAR_QUESTGROUP)
            UI_QuestPage.ReserveOpenQuest(QuestGroupDataTable.instance.Get(target));
        else
            UI_QuestPage.ReserveOpenQuestType((QUEST_TYPE)target);
    }

    /// <summary>He can fight no enemy here until he switches it on, unless the realms fight over the field.</summary>
    private bool IsWarModeMissing =>
        m_Owner.LivingData.PkLock.HasLockFlag(PkLockType.WarModePk) && ConflictManager.instance.CurrentConflictStateType != E_CONFLICT_EVENT_STATE.IN_PROGRESS;

    /// <summary>He looks for them anew in each frame, and strikes first.</summary>
    private bool IsHuntingPlayers => m_targetQuestProcess?.TargetType == QUEST_TARGET.KILL_PLAYER && !IsWarModeMissing;

    /// <summary>
    /// Enters no state, so it runs on each update as long as the step lasts.
    /// </summary>
    private void UpdateTargetQuest_KILL_PLAYER()
    {
        if (m_updateInterval_enemis <= 0)
            (m_Enemies, m_updateInterval_enemis) = (CharacterManager.instance.Enemies, EnemyRefreshSeconds);
        // Only the first of the enemies counts. If he vanishes, the next one is not tried until
        // the list is fetched again, at most about a second later.
        if (m_Enemies is not [var enemy, ..] || !enemy.Exists())
        {
            // While the realms fight over the field, all enemies are there.
            ConflictManager.instance.LeadToFight();
            return;
        }

        // In reach he only stops and turns to the enemy; no blow is struck here.
        if (IsWithin(enemy.Owner, MIN_DIST_BETWEEN_NOBJECT))
        {
            StopNavigation();
            API.LookAtPos(enemy.Owner.Position);
        }
        else
        {
            StartNavigation(enemy);
        }
    }
}
