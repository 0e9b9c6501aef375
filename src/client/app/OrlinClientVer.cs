using System.Globalization;
using System.Reflection;
using Engine;

/// <summary>A client's version as one number: "1.23.4_dev" is 1234. 0 is no version.</summary>
public struct OrlinClientVer
{
    private long m_Version;

    /// <summary>The version that this program was built as.</summary>
    public static string ApplicationVersion { get; set; } = typeof(OrlinClientVer).Assembly.GetCustomAttribute<AssemblyFileVersionAttribute>()?.Version ?? "";

    public readonly long Version => m_Version;

    public static long CreateVer(string text)
    {
        var version = new OrlinClientVer();
        version.Gen(text);
        return version.Version;
    }

    /// <summary>What the servers are told, and what the environment document is compared with.</summary>
    public static long GetVerForPacket() => CreateVer(ApplicationVersion);

    /// <summary>The version for players' eyes: of the sources, as the servers know it, and as it is called.</summary>
    public static string Describe()
    {
        var revision = GameResourceManager.instance.LoadTable<Revision>(SystemDefine.REVISION_ASSET);
        return $"Rv {(revision.Exists() ? revision.RevisionNumber : -1)}, Cv {GetVerForPacket()} <{ApplicationVersion}>";
    }

    public bool Gen(string text)
    {
        var end = text.IndexOf('_');
        var digits = (end < 0 ? text : text[..end]).Trim().Replace(".", "");
        var isVersion = long.TryParse(digits, NumberStyles.Integer, CultureInfo.InvariantCulture, out m_Version);
        if (!isVersion)
            SetInvalid();
        return isVersion;
    }

    public void SetInvalid() => m_Version = 0;
}
