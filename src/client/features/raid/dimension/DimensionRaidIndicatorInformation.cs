using Engine;

/// <summary>Tells that a reward of this week waits behind the gate.</summary>
public sealed class DimensionRaidIndicatorInformation() : IndicatorInformation(IndicatorTarget.DimensionRaid, E_CONTENT_TYPE.DIMENSIONRAID)
{
    public void UpdateIndicatorState() => SetIndicatorState(
        !UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.DIMENSIONRAID, 0, 0) && DimensionRaidRuleDataTable.instance.CanReceiveWeekyReward
            ? IndicatorState.Attention
            : IndicatorState.No);

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        QuestManager.instance.OnEventQuestCompleted.Add(OnQuestCompleted);
        UpdateIndicatorState();
    }

    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        // At the end of the game it may be gone already.
        if (QuestManager.instance.Exists())
            QuestManager.instance.OnEventQuestCompleted.Remove(OnQuestCompleted);
        base.OnPlayerLogout(characterObjectData);
    }

    public override void OnContentLimitUpdated(ContentLimitInformation contentLimitInformation)
    {
        base.OnContentLimitUpdated(contentLimitInformation);
        if (CharacterObjectData is not null)
            UpdateIndicatorState();
    }

    private void OnQuestCompleted(QuestProcess? quest, QuestCompletedEventArgs args) => UpdateIndicatorState();
}
