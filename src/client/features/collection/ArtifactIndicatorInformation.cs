/// <summary>Artifacts to grow.</summary>
public partial class ArtifactIndicatorInformation() : IndicatorInformation(IndicatorTarget.Artifact, E_CONTENT_TYPE.ARTIFACT);
