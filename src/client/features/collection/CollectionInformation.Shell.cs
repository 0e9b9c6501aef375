public partial class ArtifactIndicatorInformation() : IndicatorInformation(IndicatorTarget.Artifact, E_CONTENT_TYPE.ARTIFACT)
{
    /// <summary>
    /// Leaves the state of the indicator as it is.
    /// </summary>
    public void AddNewItem(InvenItemClient item) { }
}
