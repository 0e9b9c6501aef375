/// <summary>The player is being matched with others.</summary>
public partial class PartyMatchingManager : Singleton<PartyMatchingManager>
{
    public bool IsPartyMatching => false;

    public void ClearPartyMatchInfo() { }
}
