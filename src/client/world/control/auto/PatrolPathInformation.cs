/*
 * Keeps the patrol points of both tabs in one flat array; queries, adding and removing touch only
 * the slice of the current tab. LoadPatrolPathFromFile binds the object to one file, and until
 * Clear releases that binding a further load does nothing. Edits stay in memory until
 * SavePatrolPathToFile is called. Listeners hear of a new tab and of the number of points through
 * two separate actions.
 */
using System.Numerics;
using Engine;

/// <summary>The points that the player has marked on the field for his patrols, in two tabs. Each character has a file for each field.</summary>
public sealed class PatrolPathInformation
{
    public const int MAX_PATROL_PATH_TAB_COUNT = 2, PointsPerTab = 5;
    public const string PATROL_FILE_EXTENSION = ".ptl";

    private readonly Vector3?[] m_PatrolPaths = new Vector3?[MAX_PATROL_PATH_TAB_COUNT * PointsPerTab];

    /// <summary>Empty outside fields.</summary>
    private string m_PatrolPathFilePath = "";

    public XAction<int> OnPatrolPathTabChanged { get; } = new();

    /// <summary>With the number of points in the current tab.</summary>
    public XAction<int> OnPatrolPathCountChanged { get; } = new();

    public int CurrentPatrolPathTab
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            OnPatrolPathTabChanged.DoEach(value);
        }
    }

    public Color CurrentPatrolImageColor => CurrentPatrolPathTab == 0 ? new Color(0, 1, 0) : Color.White;

    /// <summary>
    /// A window onto the array, not a copy: writing to it changes the stored points. Tab 1 covers
    /// slots 5 to 9; the tab must be 0 or 1, or the slice throws.
    /// </summary>
    private Span<Vector3?> Points => m_PatrolPaths.AsSpan(CurrentPatrolPathTab * PointsPerTab, PointsPerTab);

    public void Clear()
    {
        // Emptied first, so that a save called by a listener during the notifications below writes
        // nothing over the file.
        m_PatrolPathFilePath = "";
        ForgetBothTabs();
    }

    public void ClearAllPatrolPath()
    {
        // Empties both tabs, not only the current one.
        System.Array.Clear(m_PatrolPaths);
        NotifyCount();
    }

    /// <summary>
    /// The index is that of a tab, not of a point. The count goes out even when the tab stays the
    /// same.
    /// </summary>
    public void SetPatrolPathIndex(int index)
    {
        CurrentPatrolPathTab = index;
        NotifyCount();
    }

    public int GetPatrolPathCount()
    {
        var count = 0;
        foreach (var point in Points)
            count += point.HasValue ? 1 : 0;
        return count;
    }

    /// <summary>
    /// The cast turns a negative index into a huge number, so one comparison rejects both ends.
    /// </summary>
    public Vector3? GetPatrolPathByIndex(int index) => (uint)index < PointsPerTab ? Points[index] : null;

    /// <summary>Fills the first free slot; false, with the index -1, when there is none.</summary>
    public bool SetPatrolPath(Vector3 position, out int index)
    {
        index = System.Array.FindIndex(Points.ToArray(), static point => point is null);
        if (index < 0)
            return false;

        Points[index] = position;
        NotifyCount();
        return true;
    }

    /// <summary>Leaves a gap, so that the other points keep their numbers.</summary>
    public void RemovePatrolPath(int index)
    {
        if ((uint)index < PointsPerTab)
            Points[index] = null;
        NotifyCount();
    }

    /// <summary>Closes the gaps.</summary>
    public void SortPatrolPath() => Points.ToArray().OrderBy(static point => point is null).ToArray().CopyTo(Points);

    public void LoadPatrolPathFromFile(SceneData sceneData)
    {
        if (sceneData.Type != SceneData.SceneType.Field || m_PatrolPathFilePath != "")
            return;

        var account = UserDataStorage.AccountInfo.Value;
        // Hexadecimal numbers without separators: 26, 2 and 300 give 1A212C.ptl.
        var name = $"{account.MasterNumber:X}{account.SelectedCharacterNumber:X}{sceneData.SceneID:X}{PATROL_FILE_EXTENSION}";
        m_PatrolPathFilePath = Path.Combine(UtilCode.ApplicationSupportPath, name);
        // A missing file is no failure. A failed read may have filled some slots already, so both
        // tabs are emptied, while the path stays set for later saves.
        if (File.Exists(m_PatrolPathFilePath) && !TryOnFile(Read))
        {
            TryOnFile(() => File.Delete(m_PatrolPathFilePath));
            ForgetBothTabs();
        }
        NotifyCount();
    }

    /// <summary>When it fails, the file stays as it was.</summary>
    public void SavePatrolPathToFile()
    {
        if (m_PatrolPathFilePath != "")
            TryOnFile(() => SafeFile.Write(m_PatrolPathFilePath, Write));
    }

    /// <summary>
    /// The squared length is not finite for NaN, infinity or a coordinate such as 1e20, whose
    /// square overflows a float.
    /// </summary>
    private static Vector3 ReadPoint(BinaryReader reader) =>
        new Vector3(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle()) is var point && float.IsFinite(point.LengthSquared())
            ? point
            : throw new InvalidDataException($"{point} is no place.");

    private void Read()
    {
        // Closed when Read ends, also by an exception, so the file is no longer open here when the
        // caller deletes it.
        using var reader = new BinaryReader(File.OpenRead(m_PatrolPathFilePath));
        var tab = reader.ReadByte();
        CurrentPatrolPathTab = tab < MAX_PATROL_PATH_TAB_COUNT ? tab : throw new InvalidDataException($"There is no tab {tab}.");
        foreach (ref var point in m_PatrolPaths.AsSpan())
            point = reader.ReadBoolean() ? ReadPoint(reader) : null;
    }

    private void Write(Stream file)
    {
        using var writer = new BinaryWriter(file, System.Text.Encoding.UTF8, leaveOpen: true);
        writer.Write((byte)CurrentPatrolPathTab);
        // Read expects this same order. Three points take 1 + 10 + 3 * 12 = 47 bytes: the tab, a
        // flag for each slot, and the coordinates.
        foreach (var slot in m_PatrolPaths)
        {
            writer.Write(slot.HasValue);
            if (slot is not { } point)
                continue;

            writer.Write(point.X);
            writer.Write(point.Y);
            writer.Write(point.Z);
        }
    }

    /// <summary>
    /// A file that is cut short lands here too, since EndOfStreamException is an IOException. Other
    /// kinds of exception pass through to the caller.
    /// </summary>
    private bool TryOnFile(Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Debug.LogWarning($"The patrol path {m_PatrolPathFilePath}: {fault.Message}");
            return false;
        }
    }

    private void ForgetBothTabs()
    {
        ClearAllPatrolPath();
        CurrentPatrolPathTab = 0;
    }

    private void NotifyCount() => OnPatrolPathCountChanged.DoEach(GetPatrolPathCount());
}
