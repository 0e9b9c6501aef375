public partial class RevengeInformation
{
    public long RevengeTargetCharacterNumber { get; set; }

    /// <summary>
    /// No killers are kept here, so there is nothing to clear.
    /// </summary>
    public void ClearForLogout() { }

    public void UpdateKillerInfoLive(long characterNumber, int? mapIndex, E_USER_SUMMARY_STATE? state, int? gameServerIndex) { }

    /// <summary>
    /// Without a list of killers, the answer is false for any character.
    /// </summary>
    public bool IsInMemory(long characterNumber) => false;
}

public partial class RevengeIndicatorInformation() : IndicatorInformation(IndicatorTarget.Revenge, E_CONTENT_TYPE.REVENGE);
