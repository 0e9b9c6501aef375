/// <summary>Who killed the player, and whom he may take revenge on.</summary>
public partial class RevengeInformation
{
    /// <summary>The killer whom the player follows; 0 for none.</summary>
    public long RevengeTargetCharacterNumber { get; set; }

    public void ClearForLogout() { }

    /// <summary>Notes where a killer is now; null leaves a value as it was.</summary>
    public void UpdateKillerInfoLive(long characterNumber, int? mapIndex, E_USER_SUMMARY_STATE? state, int? gameServerIndex) { }
}

/// <summary>Killers to take revenge on.</summary>
public partial class RevengeIndicatorInformation() : IndicatorInformation(IndicatorTarget.Revenge, E_CONTENT_TYPE.REVENGE);
