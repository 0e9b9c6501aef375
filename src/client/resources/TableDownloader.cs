using System.Collections;
using Brask.DataTypes;
using Engine;

namespace Brask.Downloader;

/// <summary>How a patch of the tables went.</summary>
public sealed class TablePatchInfoEventArgs
{
    public bool Cancel { get; set; }
    public PatchCancelReasons CancelReason { get; set; }
    public string Message { get; set; } = "";

    /// <summary>Trying again would not help.</summary>
    public bool NoRetry { get; set; }

    /// <summary>How many files were out of date.</summary>
    public int DownloadedTableFile { get; set; }
}

/// <summary>Brings the tables on the device up to date with those of the patch server.</summary>
[Addition]
public partial class TableDownloader : Component
{
    /// <summary>Fetches the list of all table files.</summary>
    public IEnumerator CoInitPatchTableInfo(TablePatchInfoEventArgs e, string tableDownloadBaseUrl)
    {
        yield break;
    }

    /// <summary>Fetches the files that are missing or differ from the list.</summary>
    public IEnumerator CoPatchTable(TablePatchInfoEventArgs e, string tableDownloadBaseUrl, string outputDirectory)
    {
        yield break;
    }
}
