/// <summary>Tells that a reward of this week waits behind the gate.</summary>
public sealed class DimensionRaidIndicatorInformation() : TimeCheckIndicatorInformation(IndicatorTarget.DimensionRaid, E_CONTENT_TYPE.DIMENSIONRAID)
{
    /// <summary>
    /// Works out the mark and, while the end of the week lies ahead, books its own next call: with
    /// 90 seconds left it runs again after 91, when the new week has surely begun. With no stage
    /// cleared there is nothing to wait for.
    /// </summary>
    public void UpdateIndicatorState()
    {
        SetIndicatorState(
            !UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.DIMENSIONRAID, 0, 0) && DimensionRaidRuleDataTable.instance.CanReceiveWeekyReward
                ? IndicatorState.Attention
                : IndicatorState.No);

        // Then all stages pay again.
        if (DimensionRaidManager.instance.NextWeek is { } next && next - NetworkManager.ServerNow is { Ticks: > 0 } wait)
            DelayedCall((float)wait.TotalSeconds + 1, UpdateIndicatorState);
    }

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.Add(QuestManager.instance.OnEventQuestCompleted, (_, _) => UpdateIndicatorState());
        UpdateIndicatorState();
    }

    /// <summary>
    /// Without character data the mark is left alone; OnPlayerLogin works it out later.
    /// </summary>
    public override void OnContentLimitUpdated(ContentLimitInformation contentLimitInformation)
    {
        base.OnContentLimitUpdated(contentLimitInformation);
        if (CharacterObjectData is not null)
            UpdateIndicatorState();
    }
}
