using System.Diagnostics.CodeAnalysis;
using Engine;

/// <summary>How much a character may do by itself in one kind of battle content.</summary>
[Table("TBL_AUTOBATTLE")]
public sealed class AutoBattleData
{
    /// <summary>A <see cref="BattleContentType"/>.</summary>
    [CSVFieldInfo("ContentIndex")] public int ContentIndex { get; set; }

    /// <summary>Tells rows of one content apart: a dungeon that was mastered, a league of the arena. Row 0 stands in for missing ones.</summary>
    [CSVFieldInfo("ContentValue")] public byte ContentValue { get; set; }
    [CSVFieldInfo("ManualEnabled")] public bool ManualEnabled { get; set; }
    [CSVFieldInfo("AutoNormalAttackEnabled")] public bool AutoNormalAttackEnabled { get; set; }
    [CSVFieldInfo("AutoEnabled")] public bool AutoEnabled { get; set; }

    /// <summary>1 manual, 2 automatic basic attack, 3 automatic, 4 locked to manual.</summary>
    [CSVFieldInfo("DefaultBattleMode")] public byte DefaultBattleMode { get; set; }

    /// <summary>The character may walk to quests and chase goals by itself.</summary>
    [CSVFieldInfo("InteractionMode")] public bool InteractionMode { get; set; }

    /// <summary>1 when the player's choice is kept for his next visit.</summary>
    [CSVFieldInfo("ModeMemory")] public int ModeMemory { get; set; }

    public BattlePlayType PrimaryPlayType => AutoEnabled ? BattlePlayType.Auto : AutoNormalAttackEnabled ? BattlePlayType.AutoNormalAttack : BattlePlayType.Manual;

    public bool Allows(BattlePlayType playType) => playType switch
    {
        BattlePlayType.Manual => ManualEnabled,
        BattlePlayType.AutoNormalAttack => AutoNormalAttackEnabled,
        _ => AutoEnabled,
    };
}

/// <summary>The play types of each battle content, and those that the player chose last. A content without a row is played by hand.</summary>
public sealed class AutoBattleDataTable : Singleton<AutoBattleDataTable>, ITable
{
    public const string KEY_SAVE_START_BATTLE_PLAY_TYPE = "Key_StartBattlePlayType";

    private const int NUMBER_DEFAULT_BATTLEPLAYTYPE = 1;
    private const int NUMBER_LOCK_BATTLEPLAYTYPE = 4;
    private const int AllStars = 3;

    private static readonly BattlePlayType[] ToggleOrder = [BattlePlayType.Manual, BattlePlayType.AutoNormalAttack, BattlePlayType.Auto];

    /// <summary>Mode codes by content; stored as "4,3|12,2|".</summary>
    private readonly OrderedDictionary<int, int> m_SaveBattlePlayTypeList = [];
    private Dictionary<int, AutoBattleData> m_DataDictionary = [];

    private static BattleContentType CurrentContent => SceneManager.instance.CurrentBattleContentType.Value;

    public void LoadPool()
    {
        SetRows(TableHelper.ReadBinary<AutoBattleData>());
        LoadStartBattlePlayType();
    }

    /// <summary>Reads the copy that ships with the client, for the prologue.</summary>
    public void LoadPoolCSV() => SetRows(TableHelper.ReadCSV<AutoBattleData>(SystemDefine.UI_PREPLAY_TABLE_PATH, TableHelper.GetTableName<AutoBattleData>()));

    public void ClearList() => m_DataDictionary = [];

    /// <param name="param">The row's content value; by default it follows from how far the player has come there.</param>
    /// <param name="mapIndex">The dungeon in question; by default the current scene.</param>
    public bool TryGetValue(BattleContentType type, [NotNullWhen(true)] out AutoBattleData? data, int? param = null, int? mapIndex = null) =>
        m_DataDictionary.TryGetValue(MakeKey(type, param ?? ParamOf(type, mapIndex)), out data) || m_DataDictionary.TryGetValue(MakeKey(type, 0), out data);

    public bool IsTraceEnabled() => IsTraceEnabled(CurrentContent);

    public bool IsTraceEnabled(BattleContentType type) => TryGetValue(type, out var row) && row.InteractionMode;

    public bool IsRepeatEnterDungeon(BattleContentType type, int mapIndex) =>
        TryGetValue(type, out var row, mapIndex: mapIndex) && row.DefaultBattleMode is not (NUMBER_DEFAULT_BATTLEPLAYTYPE or NUMBER_LOCK_BATTLEPLAYTYPE);

    public string BattlePlayTypeToString(BattlePlayType type) => TextDataTable.instance.GetText(type switch
    {
        BattlePlayType.AutoNormalAttack => TextEnum.AutoBattleDataTable_7002210,
        BattlePlayType.Auto => TextEnum.AutoBattleDataTable_7002211,
        _ => TextEnum.AutoBattleDataTable_7002209,
    });

    /// <summary>Fills a list with the play types that the player can switch between; never with none.</summary>
    public void GetBattlePlayTypeSequence(BattleContentType type, List<BattlePlayType> toggleSequence, int? param = null)
    {
        toggleSequence.Clear();
        if (TryGetValue(type, out var row, param))
            toggleSequence.AddRange(ToggleOrder.Where(row.Allows));
        if (toggleSequence.Count == 0)
            toggleSequence.Add(BattlePlayType.Manual);
    }

    /// <summary>The most automatic one that a content allows.</summary>
    public BattlePlayType GetPrimaryBattlePlayType(BattleContentType type) => TryGetValue(type, out var row) ? row.PrimaryPlayType : BattlePlayType.Manual;

    /// <summary>The one that a content starts with.</summary>
    /// <param name="chosenElsewhere">Counts where a content that keeps the player's choice has none yet.</param>
    public BattlePlayType GetBattlePlayType(BattleContentType type, BattlePlayType? chosenElsewhere = null)
    {
        if (!TryGetValue(type, out var row))
            return BattlePlayType.Manual;

        var usual = PlayTypeOf(row.DefaultBattleMode);
        var playType = row.ModeMemory != 1 ? usual
            : GetSaveBattlePlayType(row.ContentIndex) is not -1 and var saved ? PlayTypeOf(saved)
            : chosenElsewhere ?? usual;
        return row.Allows(playType) ? playType : row.PrimaryPlayType;
    }

    /// <summary>How the player lets his character fight in the fields, also since an earlier start; missing while he fights there by hand.</summary>
    public BattlePlayType? AutoPlayInFields =>
        PlayTypeOf(GetSaveBattlePlayType((int)BattleContentType.Field_Normal)) is not BattlePlayType.Manual and var playType ? playType : null;

    /// <summary>The mode code that is remembered for a content, or −1.</summary>
    public int GetSaveBattlePlayType(int contentType) => m_SaveBattlePlayTypeList.GetValueOrDefault(contentType, -1);

    public void SaveBattlePlayType(BattlePlayType battlePlayType)
    {
        // A holy war and the guild's hall are no contents of their own, and are fought as the field before them. What is chosen there is not for the field.
        var scenes = SceneManager.instance;
        if (scenes.IsHolyWarScene() || scenes.IsGuildHallScene() || !TryGetValue(CurrentContent, out var row) || row.ModeMemory != 1)
            return;

        m_SaveBattlePlayTypeList[row.ContentIndex] = ConvertTypeToDataByBattlePlayType(battlePlayType);
        Preferences.Set(KEY_SAVE_START_BATTLE_PLAY_TYPE, string.Concat(m_SaveBattlePlayTypeList.Select(static entry => $"{entry.Key},{entry.Value}|")));
    }

    public int ConvertTypeToDataByBattlePlayType(BattlePlayType battlePlayType) => battlePlayType switch
    {
        BattlePlayType.Manual => NUMBER_DEFAULT_BATTLEPLAYTYPE,
        BattlePlayType.AutoNormalAttack => 2,
        BattlePlayType.AutoSkillAttack or BattlePlayType.Auto => 3,
        _ => 0,
    };

    private static BattlePlayType PlayTypeOf(int code) => code switch
    {
        3 => BattlePlayType.Auto,
        2 => BattlePlayType.AutoNormalAttack,
        _ => BattlePlayType.Manual,
    };

    private static int MakeKey(BattleContentType battleContentType, int param) => (int)battleContentType * 100 + param;

    private static int ParamOf(BattleContentType type, int? mapIndex) => type switch
    {
        BattleContentType.Field_Normal => SceneManager.instance.IsManualBattlePlayScene ? 1 : 0,
        >= BattleContentType.DungeonNormal and <= BattleContentType.DungeonEliteRepeat =>
            UserDataStorage.IndunInfo.Value.GetEntryInfoByMapIndex(mapIndex ?? SceneManager.instance.CurrentScene?.SceneID ?? 0) is { MaxStars: >= AllStars } ? 1 : 0,
        BattleContentType.EternalSanctum or BattleContentType.EternalSanctum_Guild =>
            UserDataStorage.EternalSanctumInfo.Value is var sanctum && sanctum.cleared_floor < sanctum.selected_floor ? 0 : 1,
        BattleContentType.ArenaColosseum => UserDataStorage.ArenaColosseumInfo.LeagueIndex,
        _ => 0,
    };

    private void SetRows(IEnumerable<AutoBattleData> rows) =>
        m_DataDictionary = rows.ToDictionary(static row => MakeKey((BattleContentType)row.ContentIndex, row.ContentValue));

    private void LoadStartBattlePlayType()
    {
        m_SaveBattlePlayTypeList.Clear();
        foreach (var entry in Preferences.Get(KEY_SAVE_START_BATTLE_PLAY_TYPE, "").Split('|'))
        {
            if (entry.Split(',') is [var first, var second] && int.TryParse(first, out var content) && int.TryParse(second, out var code))
                m_SaveBattlePlayTypeList[content] = code;
        }
    }
}
