public partial class ReputationInformation
{
    public bool MustShowLevelUpUI { get; set; }

    public void SetReputation(long reputation, int level, bool isInit) { }
}

public partial class ArtifactIndicatorInformation() : IndicatorInformation(IndicatorTarget.Artifact, E_CONTENT_TYPE.ARTIFACT)
{
    public void AddNewItem(InvenItemClient item) { }
}
