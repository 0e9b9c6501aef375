using Engine;

/// <summary>What this build was made for.</summary>
public sealed class BuildContextInformation : DataTableBase
{
    public int ZelqoServiceID = (int)E_LOGIN_SERVICE_ID.LIVE;
    public string StoreClientID = "";
    public string CorvaneServiceKey = "";

    /// <summary>The address of the environment document.</summary>
    public string EnvironmentListURL = "http://127.0.0.1:21014/environment.xml";

    /// <summary>That of this build, or the defaults for one that was made without.</summary>
    public static BuildContextInformation Load()
    {
        var found = GameResourceManager.instance.LoadTable<BuildContextInformation>(SystemDefine.BUILDCONTEXTINFORMATION_ASSET);
        return found.Exists() ? found : new();
    }
}

/// <summary>The state of the sources that this build was made from.</summary>
public sealed class Revision : DataTableBase
{
    public int RevisionNumber = 18703;
}
