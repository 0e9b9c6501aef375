/// <summary>Finds others for the player to enter a content with.</summary>
public partial class PartyMatchingManager : Singleton<PartyMatchingManager>
{
    public bool IsPartyMatching => false;
    public PartyMatchTypes PartyMatchType { get; private set; }
    public E_MATCH_TYPE ServerMatchType { get; private set; }

    /// <summary>Lets the matched players into the same host.</summary>
    public long JoinKey { get; private set; }
    public int MatchingMapIndex { get; private set; }

    public void ClearPartyMatchInfo() { }

    /// <summary>False when it is too late to withdraw.</summary>
    /// <param name="onCancel">Called when the server has agreed.</param>
    public bool RequestPartyMatchCancel(Action? onCancel) => true;

    public bool UseJoinKeyForChangeServer { get; set; }
}
