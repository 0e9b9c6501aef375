/*
 * Downloads the table files whose MD5 differs from a published list, then removes the local ones
 * the list does not name. CoInitPatchTableInfo must have run and left Cancel unset before
 * CoPatchTable gets the same event object, which carries the list from one to the other and any
 * failure back to the caller. CoPatchTable lets FindMissing fill a queue, starts up to four
 * CO_ProcessDownloadTask routines that empty it, and waits for them while showing progress. The
 * routines share the queue, the finished count and the failure text without locks, so they have to
 * take turns on one thread.
 */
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

    /// <summary>All that is published.</summary>
    public TableFileInfoCollection TableFileInfo { get; set; } = [];

    /// <summary>How many files were out of date.</summary>
    public int DownloadedTableFile { get; set; }

    /// <summary>
    /// Once NoRetry is set it stays set: a later call with noRetry false replaces the reason and
    /// the message but keeps the flag.
    /// </summary>
    public void Fail(PatchCancelReasons reason, string message, bool noRetry = false) =>
        (Cancel, CancelReason, Message, NoRetry) = (true, reason, message, NoRetry || noRetry);
}

/// <summary>Brings the tables on the device up to date with those of the patch server, four at a time.</summary>
[Addition]
public sealed class TableDownloader : Component
{
    private const string ListFile = "dbfilelist.bytes", Extension = ".bytes";
    private const int Workers = 4;

    /// <summary>More than that leave memory behind that is worth collecting at once.</summary>
    private const int FewFiles = 9;

    /// <summary>
    /// m_fileName is the full path on the device, m_url the address the file comes from.
    /// </summary>
    private readonly record struct TableInstDownLoadInfo(TableFileInfo m_FileInfo, string m_fileName, string m_url);

    private readonly Queue<TableInstDownLoadInfo> m_DownloadTableUrls = [];
    private int finished;
    /// <summary>
    /// Stays null while no download has failed. Any other value keeps the workers from taking
    /// another file.
    /// </summary>
    private string? failure;

    [Optional] public UI_DownloadProcess? m_UIDownloadProcess;

    /// <summary>Fetches the list of all table files.</summary>
    public IEnumerator CoInitPatchTableInfo(TablePatchInfoEventArgs e, string tableDownloadBaseUrl)
    {
        Show(null, BuiltInTextEnum.PATCH_CHECKING.Text());
        using var call = WebCall.Get(tableDownloadBaseUrl + ListFile + UtilCode.GetRandomUrlParameter(true)).Send();
        yield return call;
        if (call.Failed)
        {
            CrashReporter.instance.Log($"{ListFile}: {call.Error}");
            e.Fail(PatchCancelReasons.NetworkError, BuiltInTextEnum.PATCH_FAILED_CONNECT_3_1.Text());
            yield break;
        }

        // The request is awaited outside this block, because C# forbids yield return inside a try
        // that has a catch.
        try
        {
            // Assigned only after the whole list has been read, so a list that is cut off leaves
            // the earlier collection in place.
            e.TableFileInfo = TableFileInfoCollection.Create(new(call.Bytes, ListFile));
        }
        catch (EndOfStreamException exception)
        {
            CrashReporter.instance.LogException(exception);
            e.Fail(PatchCancelReasons.NetworkError, BuiltInTextEnum.PATCH_FAILED_CONNECT_3_2.Text());
        }
    }

    /// <summary>Fetches the files that are missing or differ from the list, and deletes those that it does not name.</summary>
    public IEnumerator CoPatchTable(TablePatchInfoEventArgs e, string tableDownloadBaseUrl, string outputDirectory)
    {
        var folder = TableHelper.GetBaseTableDirectory(outputDirectory);
        if (!FindMissing(e, tableDownloadBaseUrl, folder))
            yield break;

        // Set before the first download, so it counts the files that were out of date even if the
        // patch fails later. With a total of 0 no worker starts, the loop with its divisions is
        // skipped, and the method goes straight on to the deletion.
        var total = e.DownloadedTableFile = m_DownloadTableUrls.Count;
        (finished, failure) = (0, null);
        // The int array only supplies the number of calls: 2 files start 2 routines, 50 files
        // start 4.
        var workers = System.Array.ConvertAll(new int[Math.Min(Workers, total)], _ => StartRoutine(CO_ProcessDownloadTask()));
        while (System.Array.Exists(workers, static worker => worker.IsRunning))
        {
            // The text counts one file ahead of the bar: with 3 of 8 finished it says 50 percent
            // while the bar stands at 0.375.
            var percent = (finished + 1) * 100 / total;
            Show((float)finished / total, string.Format(BuiltInTextEnum.PATCH_DOWNLOAD_PROGRESS_FORMAT.Text(), finished, total, percent));
            yield return null;
        }

        // A failed file is not counted as finished, so any failure leaves the count below the
        // total.
        if (finished < total)
        {
            CrashReporter.instance.Log("PatchTable Error : " + failure);
            e.Fail(PatchCancelReasons.NetworkError, $"{BuiltInTextEnum.PATCH_FAILED_DOWNLOAD_5_1.Text()}\n{failure}");
            yield break;
        }

        Show(1, BuiltInTextEnum.PATCH_CHECKED.Text());
        // Hands control back once, so that the final text can appear before the collection and the
        // deletion hold up the thread.
        yield return null;
        if (total > FewFiles)
            GC.Collect();
        DeleteUnlisted(e.TableFileInfo, folder);
    }

    /// <summary>Fills the queue; false when nothing can be downloaded.</summary>
    private bool FindMissing(TablePatchInfoEventArgs e, string baseUrl, string folder)
    {
        // A run that failed leaves the files it never reached in the queue.
        m_DownloadTableUrls.Clear();
        foreach (var file in e.TableFileInfo)
        {
            // One listed path that cannot be placed below the folder rejects the whole patch
            // before anything is fetched.
            if (!AppFolders.TryJoinBelow(folder, PathOf(file), out var path))
            {
                e.Fail(PatchCancelReasons.NetworkError, $"{BuiltInTextEnum.PATCH_FAILED_CONNECT_3_2.Text()}\n{file}", noRetry: true);
                return false;
            }
            // The address is built from the file name alone; the subdirectory matters only for the
            // place on the device.
            if (!IsUpToDate(file, path))
                m_DownloadTableUrls.Enqueue(new(file, path, baseUrl + Uri.EscapeDataString(file.FileName) + Extension));
        }

        try
        {
            // Made before the workers start, since they write straight to these paths. The base
            // folder is created even if nothing is queued, because DeleteUnlisted searches it.
            Directory.CreateDirectory(folder);
            foreach (var file in m_DownloadTableUrls)
                Directory.CreateDirectory(Path.GetDirectoryName(file.m_fileName)!);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            CrashReporter.instance.LogException(exception);
            e.Fail(PatchCancelReasons.NotEnoughDiskCapacity, BuiltInTextEnum.PATCH_FAILED_DOWNLOAD_CREATE_FOLDER.Text(), noRetry: true);
            return false;
        }

        // Summed as long because Sum over int throws on overflow: three files of 1 GiB come to
        // 3,221,225,472 bytes, above the int limit of 2,147,483,647. A positive result is the
        // number of bytes still needed. Old copies that will be replaced are not subtracted.
        var lacking = m_DownloadTableUrls.Sum(static file => (long)file.m_FileInfo.FileSize) - PlatformConfigurationInstance.GetFreeSpace();
        if (lacking <= 0)
            return true;

        var message = string.Format(BuiltInTextEnum.PATCH_FAILED_DOWNLOAD_NOT_ENOUGH_DISK.Text(), Utility.HumanReadableByteCount(lacking));
        e.Fail(PatchCancelReasons.NotEnoughDiskCapacity, message, noRetry: true);
        return false;
    }

    private static string PathOf(TableFileInfo file) => Path.Combine(file.SubDirectory, file.FileName + Extension);

    /// <summary>
    /// A file that cannot be read counts as out of date and is fetched again instead of stopping
    /// the patch.
    /// </summary>
    private static bool IsUpToDate(TableFileInfo file, string path)
    {
        try
        {
            return File.Exists(path) && Utility.GetMD5Hash(path).AsSpan().SequenceEqual(file.Hash);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            CrashReporter.instance.LogException(exception);
            return false;
        }
    }

    /// <summary>Takes one file after the other until there is none, or one has failed.</summary>
    private IEnumerator CO_ProcessDownloadTask()
    {
        // The failure is tested first, so no file is taken off the queue once another worker has
        // failed. Downloads already under way still run to their end.
        while (failure is null && m_DownloadTableUrls.TryDequeue(out var file))
        {
            CrashReporter.instance.Log("DownloadTable:" + file.m_url);
            using var call = FileDownloadHandler.Fetch(file.m_url, file.m_fileName, file.m_FileInfo.FileSize, file.m_FileInfo.Hash);
            yield return call;
            if (call.Failed)
            {
                CrashReporter.instance.Log($"{file.m_url}: {call.Error}");
                failure = file.m_FileInfo.ToString();
                yield break;
            }
            finished++;
        }
    }

    /// <summary>
    /// Runs after every queued file has arrived. An empty list would name nothing and so delete
    /// each table file below the folder. The first file error ends the sweep, but the patch still
    /// counts as done.
    /// </summary>
    private static void DeleteUnlisted(TableFileInfoCollection files, string folder)
    {
        try
        {
            var listed = files.Select(file => AppFolders.JoinBelow(folder, PathOf(file))).ToHashSet();
            // Paths are compared as exact strings, so both sides need the same full form; a listed
            // file spelled differently here would be deleted.
            foreach (var file in Directory.GetFiles(Path.GetFullPath(folder), "*" + Extension, SearchOption.AllDirectories))
            {
                if (!listed.Contains(file))
                    File.Delete(file);
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            CrashReporter.instance.LogException(exception);
        }
    }

    /// <summary>
    /// A null ratio changes the text and leaves the bar where it is.
    /// </summary>
    private void Show(float? ratio, string text)
    {
        if (!m_UIDownloadProcess.Exists())
            return;

        if (ratio is { } bar)
            m_UIDownloadProcess.SetProcessRatio(bar);
        m_UIDownloadProcess.SetProcessText(text);
    }
}
