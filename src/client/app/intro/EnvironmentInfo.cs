/// <summary>Servers and content that belong together, as the environment document names them.</summary>
public sealed class EnvironmentInfo(string envName, string assetPatchURL, string serverListRequestURL)
{
    public string EnvName { get; } = envName;

    /// <summary>Below it lie the version file, the tables and the bundles.</summary>
    public string AssetPatchURL { get; } = assetPatchURL;
    public string ServerListRequestURL { get; } = serverListRequestURL;
}
