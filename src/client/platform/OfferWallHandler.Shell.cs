public partial class OfferWallHandler
{
    public void RequestPlacementEventMenu(string placementName) { }

    public void CheckContinuelyReviveCount(int count) { }
}

public partial class OfferWallCustomEventTable : Singleton<OfferWallCustomEventTable>
{
    /// <summary>
    /// Each index gives the same text, never null.
    /// </summary>
    public string GetFunnelFromQuest(int questIndex) => "";
}

public partial class TrelkAdsHandler
{
    /// <summary>
    /// The index is not read, so no quest is out of range.
    /// </summary>
    public string EventNameFromQuestIndex(int questIndex) => "";
}
