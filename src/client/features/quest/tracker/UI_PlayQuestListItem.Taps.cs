// What a tap on the line does.
public sealed partial class UI_PlayQuestListItem
{
    /// <summary>
    /// The step's target type decides: a hand-in or event step is sent as progress, an arena step
    /// asks to move there, and the rest go to onClickProcess, which starts or stops following. A
    /// recommended line holds no group, so it is dealt with first and asks to accept its quest.
    /// </summary>
    public void OnClick()
    {
        if (!IsTracingOn)
            return;
        if (CurQuestGroupDataForRecommend is { } recommended)
        {
            LatePresses.TakeAsOne();
            Quests.OnClickAcceptNewQuest(recommended, () => Quests.FollowOnceAccepted(recommended.QuestGroupIndex));
            return;
        }

        // The group may have moved on since the last refresh; without this the switch would act on
        // the old step.
        if (CurrentQuestProcess != CurQuestGroup?.GetCurQuestProcess())
            UpdateUI();
        switch (CurrentQuestProcess?.TargetType)
        {
            case QUEST_TARGET.UI_COMPLETE_BTN:
                LatePresses.TakeAsOne();
                Quests.ProgressQuest(CurrentQuestProcess, QUEST_TARGET.UI_COMPLETE_BTN);
                break;
            case QUEST_TARGET.UI_EVENT:
                LatePresses.TakeAsOne();
                // Subscribed before the progress is sent, so that the reply finds it. The argument
                // keeps the quest that was followed at the time of the tap.
                PacketFlow.On_SC_QuestComplete += GoOnAfterEvent(Quests.UserTargetQuest);
                Quests.ProgressQuest(CurrentQuestProcess, QUEST_TARGET.UI_EVENT);
                break;
            case QUEST_TARGET.START_ARENA_PVP or QUEST_TARGET.CLEAR_ARENA_PVP:
                Quests.LeaveAfterEvents(Quests.AskMoveToPvPArena);
                break;
            default:
                onClickProcess();
                break;
        }
    }

    public void ClickMainQuest()
    {
        // Nothing may be followed yet, since onClickProcess would then stop following instead of
        // starting it.
        if (CurQuestGroup is { QuestType: QUEST_TYPE.MAIN } group && m_CanProcessInCurrentConflictState && Quests.UserTargetQuest is null && !group.IsReadyToHandIn())
            OnClick();
    }

    public void OnToggleAutoRepeat(bool isOn)
    {
        // Ends when the manager already agrees. Switching off while another group repeats ends
        // here too, so one line cannot stop another's repeat: with group 7 repeating, off on group
        // 5 compares false with false.
        if (CurQuestGroup is not { QuestGroupIndex: var index } || isOn == (Quests.AutoRepeatQuestGroupIndex == index))
            return;

        if (isOn)
            Quests.AskToBeLed();
        Quests.SetAutoRepeatQuest(isOn ? index : 0);
    }

    public void OnAnswerWarningUI(UI_WarningStatsPopup.UIWarningButtonType buttonType, int questGroupIndex)
    {
        // The line may have taken another group since the question was asked; the answer is then
        // ignored.
        if (buttonType == UI_WarningStatsPopup.UIWarningButtonType.PlayQuest && CurQuestGroup?.QuestGroupIndex == questGroupIndex)
            Quests.KeepUserTargetQuest(CurQuestGroup, userClick: true);
    }

    /// <summary>The tap counts for the step that comes next, unless the hero follows that by himself already.</summary>
    private Action GoOnAfterEvent(QuestGroup? followed) => () =>
    {
        // If following began after the tap, onClickProcess would stop it again.
        if (Quests.UserTargetQuest == followed)
            onClickProcess();
    };

    /// <summary>A tap on any line stops following; only the next one follows this line's quest.</summary>
    private void onClickProcess()
    {
        if (!IsTracingOn || CurQuestGroup?.GetCurQuestProcess() is not { } step)
            return;

        // Two on another line mean that quest, but two on this one shall not undo each other.
        if (Quests.UserTargetQuest is null || Quests.UserTargetQuest == CurQuestGroup)
            LatePresses.TakeAsOne();
        if (Quests.HasJustResumed(CurQuestGroup))
            return;

        if (Quests.UserTargetQuest is not null)
        {
            Quests.ForgetUserTargetQuest();
            Quests.IsDungeonQuestStopped = true;
        }
        else if (IsHardMainQuest && step.ProcessData.AskEventTalkIndex == 0)
        {
            Quests.GetUIQuestAccept(create: true)!.Show(step, true);
        }
        else
        {
            Quests.KeepUserTargetQuest(step.ParentQuestGroup, userClick: true);
            Quests.CancelDailyQuestAutoRepeatIfDiffrentQuest(step.ParentQuestGroup.QuestGroupIndex);
        }
    }
}
