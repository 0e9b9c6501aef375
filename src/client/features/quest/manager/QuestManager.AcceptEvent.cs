// A step begins: the banner of a main group, the accept talk, and the question whether to go where it is played.
public sealed partial class QuestManager
{
    private QuestProcess? m_gotoLobbyQuest;

    public bool WaitAnswerLobby { get; private set; }
    public bool WaitAnswerMoveMap { get; private set; }

    public void ShowAcceptTalkEvent()
    {
        if (CurQuestEvent?.ProcessData.AcceptEventTalkIndex is { } talk and not 0)
        {
            EventSayManager.instance.ShowEventSay(talk);
            m_isHeldByEvent = IsFullScreenTalk(talk);
        }
        CurQuestEventState = QuestEventState.AcceptTalkEvent;
    }

    public void AskGotoLobby()
    {
        WaitAnswerLobby = true;
        Scenes.AskToMoveScene(UserDataStorage.AccountLocalInfo.LastLinkedLobby, isMoving =>
        {
            if (!isMoving && m_gotoLobbyQuest is { TargetType: QUEST_TARGET.UI_LOBBY } step)
                SetRejectQuest(step);
            (WaitAnswerLobby, m_gotoLobbyQuest) = (false, null);
        });
    }

    /// <summary>A move that goes ahead ends the wait by its scene change. Who has chosen another quest or a field boss meanwhile is not taken away from it.</summary>
    public void WaitAskMoveMap(int sceneID, int groupIndex)
    {
        if (FieldManager.instance.IsLedToFoe || UserTargetQuest is { } followed && followed.QuestGroupIndex != groupIndex)
            return;

        (WaitAnswerMoveMap, CurQuestEventState) = (true, QuestEventState.WaitAskMoveMap);

        // Who has gone to a town meanwhile has something to do there, unless nobody comes.
        var isLed = IsStoryLeading && groupIndex == CurMainQuest!.QuestGroupIndex;
        var hasLeft = isLed && Scenes.IsTownScene() && CurMainQuest!.GetCurQuestProcess() == m_leftStep;
        AskToMove(sceneID, groupIndex, isMoving => WaitAnswerMoveMap &= isMoving, isLed, hasLeft ? AbsenceSeconds : AutoMoveSeconds);
    }

    private static bool HasTitle(QuestProcess step) =>
        step.ParentQuestGroup is { QuestType: QUEST_TYPE.MAIN } group && step == group.GetFirstQuestProcess() && !Scenes.IsLobbyScene();

    private void BeginAcceptEvent(QuestProcess step)
    {
        if (!HasTitle(step))
        {
            ShowAcceptTalkEvent();
            return;
        }

        // The events are held for as long as the banner is awaited.
        CurQuestEventState = QuestEventState.QuestGroupStartEvent;
        MovieSceneManager.instance.PlayQuestGroupStartEvent(step);
    }

    private void EndAcceptEvent(QuestProcess step)
    {
        var group = step.ParentQuestGroup;
        WaitNextQuestEvent();
        switch (step.TargetType)
        {
            case QUEST_TARGET.UI_LOBBY:
                (m_isHeldByEvent, CurQuestEventState) = (true, QuestEventState.WaitAskGotoLobby);
                AskGotoLobby();
                break;
            case QUEST_TARGET.UI_COMPLETE_BTN:
                if (group.QuestGroupIndex == AutoRepeatQuestGroupIndex)
                    ProgressQuest(step, QUEST_TARGET.UI_COMPLETE_BTN);
                break;
            case QUEST_TARGET.MOVE_MAP:
                if (SceneDataTable.instance.Get(step.ProcessData.FirstTarget) is { } scene && Scenes.IsFieldTypeScene(scene))
                    WaitAskMoveMap(scene.SceneID, group.QuestGroupIndex);
                break;
            case QUEST_TARGET.UI_EVENT or QUEST_TARGET.ESCORT_EVENT:
                ProgressQuest(step, step.TargetType);
                break;
            default:
                if (step == group.GetFirstQuestProcess() && !CanProcessibleQuestInCurScene(group))
                    WaitAskMoveMap(group.QuestGroupData.RefMapIndex, group.QuestGroupIndex);
                break;
        }
    }
}
