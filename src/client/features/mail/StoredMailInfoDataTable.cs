/*
 * Remembers for each character which messages were listed and read, so that this outlasts a
 * restart. LoadPool reads the shared file into memory and has to run before the other operations,
 * since their first save would otherwise replace the file with the few records made since. Changes
 * are made in memory and the whole file is then written again. The newest listed id is kept apart,
 * in the preferences, and can only rise.
 */
using System.Globalization;
using Engine;

/// <summary>A message that this device has listed.</summary>
public sealed class StoredMailInfoData
{
    [CSVFieldInfo("CharacterID")] public long CharacterID { get; set; }
    [CSVFieldInfo("MessageID")] public long MessageID { get; set; }
    [CSVFieldInfo("ExpireAt")] public int ExpireAt { get; set; }
    [CSVFieldInfo("IsRead")] public bool IsRead { get; set; }
}

/// <summary>Which messages have been read, kept in one file for all characters of the device. Each operation concerns the selected character.</summary>
public sealed class StoredMailInfoDataTable : Singleton<StoredMailInfoDataTable>, ITable
{
    /// <summary>
    /// Keyed by character number, then by message id.
    /// </summary>
    private readonly Dictionary<long, Dictionary<long, StoredMailInfoData>> m_Data = [];

    public IEnumerable<long> MessageIDs => Own.Keys;

    private Dictionary<long, StoredMailInfoData> Own => RecordsOf(GetChraracterID());

    public static string GetFileName() => Path.Combine(UtilCode.platformDataPath, "LOCAL_MAIL_INFO.bytes");

    public void LoadPool()
    {
        m_Data.Clear();
        foreach (var row in ReadFile())
        {
            // Of two rows with the same character and message, the first is kept and the second
            // only logged.
            if (!RecordsOf(row.CharacterID).TryAdd(row.MessageID, row))
                CrashReporter.instance.LogException(new InvalidDataException("key already exists : " + row.MessageID));
        }
    }

    /// <summary>Adds the messages of a page to those known, and drops the expired ones.</summary>
    public void RefreshStoredMailInfo(List<MailInfo> mails)
    {
        var own = Own;
        // TryAdd leaves a known record alone, so a message that was read does not turn unread when
        // its page is listed again.
        foreach (var mail in mails)
            own.TryAdd(mail.Id, new() { CharacterID = GetChraracterID(), MessageID = mail.Id, ExpireAt = mail.ExpireSeconds });
        // Looks at all records of the character, not just this page. ToList ends the search before
        // the removals change the dictionary.
        foreach (var record in own.Values.Where(static record => !MailManager.CheckExpireTime(record.ExpireAt)).ToList())
            own.Remove(record.MessageID);
        SavePool();
    }

    public StoredMailInfoData? GetStoredMailInfoData(long mailID) => Own.GetValueOrDefault(mailID);

    public void RemoveMailInfos(long[] mailIds)
    {
        // Count calls Remove for each id and counts the hits, so the file is written only if a
        // record has gone.
        if (mailIds.Count(Own.Remove) > 0)
            SavePool();
    }

    public void SetRead(MailInfo mail)
    {
        GetStoredMailInfoData(mail.Id)?.IsRead = true;
        SavePool();
    }

    public bool IsRead(MailInfo mail) => GetStoredMailInfoData(mail.Id) is { IsRead: true };

    /// <summary>
    /// The time is checked again because expired records stay until the next refresh.
    /// </summary>
    public bool HasUnreadUnexpiredMail() => Own.Values.Any(static record => !record.IsRead && MailManager.CheckExpireTime(record.ExpireAt));

    /// <summary>The newest message that was ever listed; 0 when there was none.</summary>
    public long GetLastCheckedMessageID() => Preferences.Get(GetLastIDPrefKey(), "0").ToInt64();

    /// <summary>An older one changes nothing.</summary>
    public void SetLastCheckedMessageID(long id) =>
        Preferences.Set(GetLastIDPrefKey(), Math.Max(id, GetLastCheckedMessageID()).ToString(CultureInfo.InvariantCulture));

    private static long GetChraracterID() => UserDataStorage.AccountInfo.Value.SelectedCharacterNumber;

    private static string GetLastIDPrefKey() => GetChraracterID() + "LAST_CHECKED_MESSAGE_ID";

    /// <summary>A file that cannot be read counts as missing.</summary>
    private static List<StoredMailInfoData> ReadFile()
    {
        if (!File.Exists(GetFileName()))
            return [];
        try
        {
            TableHelper.ReadBinary(GetFileName(), out List<StoredMailInfoData> rows);
            return rows;
        }
        catch (Exception exception)
        {
            Debug.LogWarning($"The record of read messages is unreadable and starts anew: {exception.Message}");
            return [];
        }
    }

    private void SavePool()
    {
        // A failed write is only logged; the marks in memory hold until the program ends. Other
        // kinds of exception pass on to the caller.
        try
        {
            // Writes the rows of all characters, as the file is replaced and would otherwise lose
            // those of the others.
            TableHelper.WriteBinary(GetFileName(), m_Data.Values.SelectMany(static records => records.Values).ToList());
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Debug.LogWarning($"The record of read messages was not saved: {exception.Message}");
        }
    }

    /// <summary>
    /// A new dictionary is stored before it is returned, so what callers add to it becomes part of
    /// m_Data.
    /// </summary>
    private Dictionary<long, StoredMailInfoData> RecordsOf(long character) => m_Data.GetValueOrDefault(character) ?? (m_Data[character] = []);
}
