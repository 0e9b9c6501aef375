/// <summary>Reputation points and level.</summary>
public partial class ReputationInformation
{
    public void SetReputation(long reputation, int level, bool isInit) { }
}

/// <summary>The item encyclopedia: its groups, tab and filter.</summary>
public partial class WikiItemInformation;

/// <summary>The models that the encyclopedia shows.</summary>
public partial class WikiModelInformation;

/// <summary>Artifacts to grow.</summary>
public partial class ArtifactIndicatorInformation() : IndicatorInformation(IndicatorTarget.Artifact, E_CONTENT_TYPE.ARTIFACT);

/// <summary>New titles.</summary>
public partial class TitleIndicatorInformation() : IndicatorInformation(IndicatorTarget.Title, E_CONTENT_TYPE.CHAR_TITLE);
