using Engine;
using TriggerTypes = TutorialData.TriggerTypes;
using WaitReasons = TutorialData.TutorialWaitReasons;

// What happens in the game is offered here; the first tutorial that it fits begins.
public sealed partial class TutorialManager
{
    /// <summary>How tutorials begin for which nobody was there, or only a fallen hero. They do so when the player is back, and the character goes on until then.</summary>
    private readonly SortedDictionary<int, Action> m_missed = [];

    private static bool IsNobodyThere => GameApp.instance.BreakTimeManager.IsResting;

    /// <summary>The player has gone away just before or after it began, and has left his character to automatic play.</summary>
    private bool IsUnseen => IsNobodyThere && m_HasStoppedQuest && m_LastBattlePlayType != BattlePlayType.Manual;

    /// <summary>Begins the first remaining tutorial that this starts and whose filter passes.</summary>
    /// <param name="triggerValue">What it happened to: the screen, the map, the quest.</param>
    /// <param name="checkItemSerial">The new item.</param>
    /// <returns>Whether a tutorial runs now, so that the caller may wait for <see cref="OnTutorialsCompleted"/>.</returns>
    public bool OnTriggered(TriggerTypes triggerType, string triggerValue, int checkItemSerial = 0)
    {
        if (Model.RemainTutorialIndices.Count == 0 || !IsPlayTutorial
            || CharacterManager.instance.GetSelectedCharacterObjectData() is not { StatusCurrent.Count: > 0 } character)
        {
            return false;
        }

        foreach (var tutorial in Candidates(triggerType, triggerValue, character.Level))
        {
            var answer = Filter(tutorial, character, checkItemSerial);
            if (answer == FilterAnswer.Fails)
                continue;

            if (answer == FilterAnswer.Passes && tutorial.FilterType == TutorialData.FilterTypes.RemoveTutorials)
                DoRemove(tutorial.Index);
            else if (answer == FilterAnswer.Passes && (IsNobodyThere || IsPlayerDead))
                m_missed.TryAdd(tutorial.Index, () => OnTriggered(triggerType, triggerValue, checkItemSerial));
            else if (answer == FilterAnswer.Passes)
                Do(tutorial.Index, bypassServerHandshake: false);
            break;
        }
        return IsDoingTutorial;
    }

    /// <summary>Not for the first delivery of the whole bag.</summary>
    public void NewItemAddedToInventory(InvenItemClient item)
    {
        foreach (var run in Model.DoingIndices.Values)
            run.ForgetItem(item.serial);
        OnTriggered(TriggerTypes.GetItem, "", item.serial);
    }

    private void OfferMissed()
    {
        // The ways back to life wait for the end of a tutorial, and its title for a living hero.
        if (m_missed.Count == 0 || IsDoingTutorial || IsPlayerDead || !GameApp.instance.BreakTimeManager.IsPausing || ClientLoading.IsLoading || !SceneManager.instance.IsFieldScene())
            return;

        var (index, begin) = m_missed.First();
        m_missed.Remove(index);
        begin();
    }

    private void PutOffUnseen()
    {
        if (!IsUnseen || ForceCancle || WaitReason is WaitReasons.None or WaitReasons.TutorialEventHasOpenUI)
            return;

        foreach (var (index, run) in Model.DoingIndices)
        {
            if (!ExplainsOpenPage(index))
                m_missed[index] = () => Do(index, bypassServerHandshake: !Model.RemainTutorialIndices.Contains(index), run.Given);
        }
        ForceCancle = true;
    }

    /// <summary>It can't do so when that has closed. A mask for the play screen has waited for that.</summary>
    private bool ExplainsOpenPage(int index) =>
        OpeningQueue.IsPlayScreenCovered && WaitReason != WaitReasons.BoxOpenDirector && Table.GetTutorialItemFromPool(index).TriggerType == TriggerTypes.OpenUi;

    private IEnumerable<TutorialData> Candidates(TriggerTypes triggerType, string triggerValue, int level)
    {
        var sceneType = (int)SceneManager.instance.GetSceneType();
        return Table.TutorialDictionary.Values
            .Where(row => row.TriggerType == triggerType
                && (row.FilterLevelLBound == 0 || level >= row.FilterLevelLBound) && (row.FilterLevelUBound == 0 || level <= row.FilterLevelUBound)
                && (row.TriggerValues.Count == 0 || row.TriggerValues.Contains(triggerValue))
                && row.IgnoreSceneTypes?.Contains(sceneType) != true
                && Model.RemainTutorialIndices.Contains(row.Index))
            .OrderBy(static row => row.Index);
    }

    private void WatchTriggers()
    {
        var (screens, quests) = (UIManager.instance, QuestManager.instance);
        m_subscriptions.Add(screens.OnOpenUi, name => OnTriggered(TriggerTypes.OpenUi, name));
        m_subscriptions.Add(screens.OnCloseUi, name => OnTriggered(TriggerTypes.CloseUi, name));
        m_subscriptions.Add(SceneManager.instance.OnSceneLoaded, OnSceneLoaded);
        m_subscriptions.Add(quests.OnEventQuestCompleted, OnQuestCompleted);
        m_subscriptions.Add(quests.OnDailyQuestListResetClick, () => OnTriggered(TriggerTypes.ClickResetDailyQuestList, ""));
        m_subscriptions.Add(IndicatorManager.ItemSetIndicatorInformation.OnNewItemSetActivated, OnNewItemSet);
        m_subscriptions.Add(OnPlayerLevelup, args => args.Cancel = !OnTriggered(TriggerTypes.Levelup, $"{args.Level}"));
        m_subscriptions.Add(OnIntroTutorialTriggered, (index, bypassServerHandshake) => Do(index, bypassServerHandshake));
    }

    private void OnSceneLoaded(SceneData scene)
    {
        if (!OnTriggered(TriggerTypes.EnterMap, $"{scene.SceneID}") && SceneManager.instance.IsFieldScene())
            CatchUp();
    }

    /// <summary>Who was gone before a quest's tutorial could begin has it now, unless the story has gone on since.</summary>
    private void CatchUp()
    {
        if (Quests.CurMainQuest is not { } quest)
            return;

        int?[] recent = [quest.QuestGroupIndex, QuestGroupDataTable.instance.GetPastStepQuestGroup(quest.QuestGroupIndex)?.QuestGroupIndex];
        foreach (var step in Table.TutorialDictionary.Values.Where(static row => row.TriggerType == TriggerTypes.CompleteQuest).SelectMany(static row => row.TriggerValues))
        {
            if (step.ToInt32() is var index && recent.Contains(index / QuestManager.StepsPerMainGroup) && Quests.IsCompletedMainQuest(index))
                OnTriggered(TriggerTypes.CompleteQuest, step);
        }
    }

    private void OnQuestCompleted(QuestProcess? quest, QuestCompletedEventArgs args)
    {
        switch (quest?.ParentQuestGroup.QuestType)
        {
            case QUEST_TYPE.MAIN or QUEST_TYPE.SUB or QUEST_TYPE.AWAKEN:
                args.WaitTutorial |= OnTriggered(TriggerTypes.CompleteQuest, $"{quest.QuestIndex}");
                break;
            case QUEST_TYPE.DAILY when QuestManager.instance.AcceptableDailyQuestList.Count == 0:
                OnTriggered(TriggerTypes.CompleteAllDailyQuest, "");
                break;
        }
    }

    private void OnNewItemSet(ItemSetData set)
    {
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is { } character
            && ItemSetDataTable.instance.GetSetGroupData_ByItemSetIndex(set.Index) is { } group
            && UtilCode.IsContainCharIndexInLineUp(character.CharacterTableIndex, group.CharacterIndex))
        {
            OnTriggered(TriggerTypes.NewItemSetEffect, $"{set.Index}");
        }
    }
}
