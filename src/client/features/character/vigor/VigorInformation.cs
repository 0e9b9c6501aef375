/// <summary>The character's vigor, how often it was reset today, and the condition that it gives.</summary>
public sealed class VigorInformation
{
    public SourceValue<uint> VigorPoint { get; } = new();
    public SourceValue<uint> ResetCount { get; } = new();

    /// <summary>Null until the server has told of the vigor.</summary>
    public SourceValue<VigorConditionData?> CurrentCondition { get; } = new();

    /// <summary>Of the next reset.</summary>
    public uint ResetCost { get; private set; }

    public bool IsFull => VigorPoint.Value == VigorDataTable.instance.MaxVigorPoint;
    public bool CanReset => ResetCount.Value < VigorDataTable.instance.ResetDailyLimit;
    public bool IsLowVigor => VigorPoint.Value == 0 && CurrentCondition.Value is not null;

    public void UpdateInfo(uint vigorPoint, uint resetCount)
    {
        ResetCost = VigorDataTable.instance.GetResetCost(resetCount);
        if (vigorPoint != VigorPoint.Value)
            VigorPoint.Value = vigorPoint;
        if (resetCount != ResetCount.Value)
            ResetCount.Value = resetCount;
        if (VigorDataTable.instance.Get(vigorPoint) is var condition && condition == CurrentCondition.Value)
            return;

        CurrentCondition.Value = condition;
        VigorPoint.NotifyValueChange(ParameterType.None);
        ResetCount.NotifyValueChange(ParameterType.None);
    }
}
