/*
 * Finds the lines of talks by index, in an open file or, during the pre-play, in a dictionary that
 * LoadPoolCSV fills beforehand. Get asks Find for the row from the right source and follows rows
 * that branch by class until a real line or nothing is left. For the file, LoadFilePoint keeps a
 * table of offsets and a stream, and a lookup reads just its own row through them. A failed read
 * ends in GiveUp, which closes both and sends the player to the intro. EventSayData works out its
 * text, cut-scene and branch targets from its raw columns when asked.
 */
using Engine;

namespace Brask.DataTypes;

/// <summary>One line of a talk. A talk is a chain of them, linked by <see cref="NextIndex"/>.</summary>
[Table(SystemDefine.EVENT_SAY_TABLE_FILENAME, isFileOpen: true)]
public sealed class EventSayData
{
    /// <summary>The classes in the order in which a branch names its rows.</summary>
    private static readonly E_CHARACTER_INDEX[] BranchOrder =
    [
        E_CHARACTER_INDEX.WARRIOR, E_CHARACTER_INDEX.ARCHER, E_CHARACTER_INDEX.MAGE,
        E_CHARACTER_INDEX.GUARDIAN, E_CHARACTER_INDEX.TITAN, E_CHARACTER_INDEX.BLADER,
    ];

    /// <summary>
    /// Built on the first read of Description and valid just for the character in
    /// m_CharacterNumber; the two are set together.
    /// </summary>
    private string? m_DescriptionSaved;
    private long m_CharacterNumber;
    /// <summary>
    /// 0 stands for not yet parsed, so a SayParam that yields 0 is parsed again at each read.
    /// </summary>
    private int m_MovieSceneIndexFromSayParam;
    private string[]? m_CharacterSayIndexFromSayParam;

    [CSVFieldInfo("event_say_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("text_character_name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("text_say_desc", Localize = true)] public string m_Description { get; set; } = "";
    [CSVFieldInfo("say_type")] public SAY_TYPE SayType { get; set; }
    [CSVFieldInfo("say_param")] public string SayParam { get; set; } = "";
    [CSVFieldInfo("balloon_type")] public BALLOON_TYPE BalloonType { get; set; }

    /// <summary>Seconds until the next line; with 0 it waits for the player.</summary>
    [CSVFieldInfo("show_time", SpecialDataType = SpecialDataTypes.FLOAT_PERCENTAGE)] public float ShowTime { get; set; }
    [CSVFieldInfo("illustration_name", IsSprite = true)] public string IllustrationName { get; set; } = "";
    [CSVFieldInfo("illustration_name_left", IsSprite = true)] public string IllustrationName_Left { get; set; } = "";
    [CSVFieldInfo("illustration_name_right", IsSprite = true)] public string IllustrationName_Right { get; set; } = "";
    [CSVFieldInfo("illustration_focus")] public ILLUSTRATION_POSITION IllustrationFocus { get; set; }
    [CSVFieldInfo("emotion_type")] public EMOTION_TYPE EmotionType { get; set; }
    [CSVFieldInfo("illustration_effect")] public ILLUSTRATION_EFFECT IllustrationEffect { get; set; }
    [CSVFieldInfo("sound_key")] public string SoundKey { get; set; } = "";

    /// <summary>A row that names itself is the last of its talk.</summary>
    [CSVFieldInfo("next_say_index", FKPath = typeof(EventSayData))] public int NextIndex { get => field == Index ? 0 : field; set; }

    /// <summary>1 holds the player's character even for a small bubble.</summary>
    [CSVFieldInfo("actor_control")] public int ActorControl { get; set; }

    /// <summary>The text with the names of its noun tags, for the selected character.</summary>
    public string Description
    {
        get
        {
            // Without a character manager the last number is kept, so a text already built is
            // reused. One built for character 7 is rebuilt once character 9 is selected.
            var character = CharacterManager.instance is var characters && characters.Exists() ? characters.SelectedCharacterNumber.Value : m_CharacterNumber;
            if (m_DescriptionSaved is null || character != m_CharacterNumber)
                (m_DescriptionSaved, m_CharacterNumber) = (NounSubstitutionUtil.instance.Do(m_Description).text, character);
            return m_DescriptionSaved;
        }
    }

    public int MovieSceneIndexFromSayParam =>
        m_MovieSceneIndexFromSayParam != 0 ? m_MovieSceneIndexFromSayParam : m_MovieSceneIndexFromSayParam = SayParam.ToInt32();

    /// <summary>The row that a branch chooses for a class; 0 for none.</summary>
    public int GetCharacterSayIndexFromSayParam(int characterIndex)
    {
        var rows = m_CharacterSayIndexFromSayParam ??= SayParam.Split('/');
        var place = System.Array.IndexOf(BranchOrder, (E_CHARACTER_INDEX)CharacterDataTable.instance.GetRootCharacterIndex(characterIndex));
        // Exactly six pieces are needed, and empty ones count, so a trailing slash makes seven and
        // gives 0. With "11/12/13/14/15/16" an ARCHER has place 1 and gets 12; a class outside
        // BranchOrder has place -1 and gets 0.
        return rows.Length == BranchOrder.Length && place >= 0 ? rows[place].ToInt32() : 0;
    }

    public enum SAY_TYPE
    {
        NONE = 0,
        SMALLSCREEN = 1,
        FULLSCREEN = 2,
        MOVIESCENE = 3,
        BranchByCharacter = 4,
    }

    public enum BALLOON_TYPE
    {
        NONE = 0,
        NORMAL = 1,
        SHOUT = 2,
        THINK = 3,
    }

    public enum ILLUSTRATION_POSITION
    {
        NONE = 0,
        CENTER = 1,
        LEFT = 2,
        RIGHT = 3,
        ALL = 4,
    }

    public enum ILLUSTRATION_EFFECT
    {
        NONE = 0,
        MOVE_TO_LEFT = 1,
        MOVE_TO_RIGHT = 2,
        FADE_OUT = 3,
        SHAKE_Y = 4,
        SHAKE_X = 5,
        SHAKE_XY = 6,
    }

    public enum EMOTION_TYPE
    {
        NONE = 0,
        ANGRY = 1,
        SAD = 2,
        HAPPY = 3,
        JOY = 4,
        WORRY = 5,
        SHY = 6,
        CHECK = 7,
    }

    public enum ACTION_TYPE
    {
        NONE = 0,
        MOVE_MAP = 1,
    }
}

/// <summary>All lines of all talks. They stay in their file and are read one at a time; only the prologue loads its own whole.</summary>
public sealed class EventSayDataTable : Singleton<EventSayDataTable>
{
    private Dictionary<int, EventSayData>? m_eventSayDic;
    /// <summary>
    /// Set and cleared together with m_fileStream, so an offset found here implies an open stream.
    /// </summary>
    private Dictionary<int, TableRowBufferData>? m_offsetDic;
    private FileStream? m_fileStream;

    /// <summary>The row, or the one that it branches to for the selected character.</summary>
    public EventSayData? Get(int index)
    {
        HashSet<int>? branches = null;
        var row = Find(index);
        while (row is { SayType: EventSayData.SAY_TYPE.BranchByCharacter })
        {
            // A branch may lead to another branch. One met twice would go round for ever, as from
            // 5 to 8 and back to 5, so the search ends without a row.
            if (!(branches ??= []).Add(row.Index))
                return null;
            row = Find(row.GetCharacterSayIndexFromSayParam(CharacterManager.instance.SelectedCharacterIndex.Value));
        }
        return row;
    }

    public EventSayData? GetDataByFilePoint(int index)
    {
        LoadFilePoint();
        // The table is still null when opening the file has just failed.
        if (m_offsetDic is null || !m_offsetDic.TryGetValue(index, out var place))
            return null;

        try
        {
            TableHelper.GetFileDataVaule(place.Offset, place.Count, m_fileStream!, out EventSayData row);
            return row;
        }
        catch (Exception exception)
        {
            GiveUp(exception);
            return null;
        }
    }

    public EventSayData? GetData(int index)
    {
        if (m_eventSayDic is null)
            LoadFilePoint();
        return m_eventSayDic?.GetValueOrDefault(index);
    }

    public void LoadFilePoint()
    {
        // The stream doubles as the mark that the file is open, so repeated calls do nothing until
        // CloseFile clears it.
        if (m_fileStream is not null)
            return;

        try
        {
            TableHelper.ReadBinary<EventSayData>(out var offsets, out FileStream file);
            (m_offsetDic, m_fileStream) = (offsets, file);
        }
        catch (Exception exception)
        {
            GiveUp(exception);
        }
    }

    /// <summary>Opens the file ahead of the first talk.</summary>
    public void GetAll() => LoadFilePoint();

    public void CloseFile()
    {
        m_fileStream?.Dispose();
        (m_offsetDic, m_fileStream) = (null, null);
    }

    public void LoadPoolCSV() =>
        m_eventSayDic = TableHelper.ReadCSV<int, EventSayData>(SystemDefine.UI_PREPLAY_TABLE_PATH, SystemDefine.EVENT_SAY_TABLE_FILENAME);

    /// <summary>
    /// Drops the loaded rows but leaves the file open; CloseFile does the reverse.
    /// </summary>
    public void ClearList() => m_eventSayDic = null;

    /// <summary>Reads every row.</summary>
    public List<EventSayData> GetDataList()
    {
        LoadFilePoint();
        // A row that cannot be read comes back as null and is left out. The failure has closed the
        // file, and the next key opens it again.
        var rows = (m_offsetDic?.Keys.ToArray() ?? []).Select(GetDataByFilePoint).OfType<EventSayData>().ToList();
        // Two rows with the same Index would make this throw. The dictionary and the returned list
        // share their row objects.
        m_eventSayDic = rows.ToDictionary(static row => row.Index);
        return rows;
    }

    private EventSayData? Find(int index) => GameAppPrePlay.IsPrePlay ? GetData(index) : GetDataByFilePoint(index);

    private void GiveUp(Exception exception)
    {
        CrashReporter.instance.LogException(exception);
        // Closing clears the stream; otherwise LoadFilePoint would take the failed one for open
        // and not try again.
        CloseFile();
        UtilCode.ShowErrorAndGoIntro(TextDataTable.instance.GetText(TextEnum.EventSay_Crash));
    }
}
