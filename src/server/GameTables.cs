/*
 * Loads the map, class, level, setting and name-filter tables once, in the constructor, and
 * afterwards answers lookups from memory alone. Read turns a table into a list of row objects,
 * whose CSVFieldInfo attributes tie properties to columns, and the row types hold the rules for
 * interpreting their own columns. The constructor filters and keys those rows, so a later change
 * to a source shows only in a new instance. Tables keyed through ToDictionary or Add must have
 * unique keys, or construction throws.
 */
using System.Numerics;
using Brask;
using Brask.DataTypes;

namespace Server;

/// <summary>
/// The rules that the server needs of the game's tables. It reads their text sources, and of them a few columns only, so
/// it shares no state with a client in the same process.
/// </summary>
internal sealed class GameTables
{
    private readonly string folder;
    private readonly Dictionary<int, Field> fields = [];
    private readonly Dictionary<int, ClassRow> classes;
    private readonly Dictionary<(int, int), StatusList> status;
    private readonly Dictionary<string, string> settings;
    private readonly List<ForbiddenRow> forbiddenNames;

    public GameTables(string folder)
    {
        this.folder = folder;
        foreach (var map in Read<MapRow>("TBL_MAP").Where(map => map.IsPlayedOnServer))
        {
            // The first start object in the map's object table wins. A map without one, or without
            // an object file, gets no entry here, and TryEnter then refuses it to both realms.
            if (Read<MapObjectRow>(Path.Combine("MapDataTables", map.ObjectFile + "_Obj")).Find(item => item.IsStart) is { Position: var start })
                fields.Add(map.Index, new Field(map.Realm, new Pos3D(start.X, start.Y, start.Z)));
        }
        classes = Read<ClassRow>("TBL_CHARACTER").ToDictionary(row => row.Index);
        settings = Read<SettingRow>("TBL_COMMON_CONFIG").ToDictionary(row => row.Key, row => row.Value);
        forbiddenNames = Read<ForbiddenRow>("TBL_FORBIDDEN_KEYWORD").FindAll(row => row.IsForNames);

        // Needed only while the level rows are converted, so it stays local. It has to be read
        // first, because ToStatus scales each stored number by its stat's row.
        var stats = Read<StatRow>("TBL_STATUS").ToDictionary(row => row.Index);
        status = Read<LevelRow>("TBL_CHARACTER_STATUS").ToDictionary(row => (row.Class, row.Level), row => row.ToStatus(stats));
    }

    /// <summary>
    /// Any realm but TARSK gets the Hollin setting. A missing key throws here, at the first
    /// request, and not at loading.
    /// </summary>
    public int FirstMap(E_REALM realm) => settings[realm == E_REALM.TARSK ? "FirstMapTarsk" : "FirstMapHollin"].ToInt32();

    /// <summary>Whether players of the realm may enter the map, and where they stand then.</summary>
    public bool TryEnter(int map, E_REALM realm, out Pos3D start)
    {
        // A map whose realm is NONE is open to both sides; otherwise the realms must match. When
        // the answer is false, start is only the default position and must not be used.
        var isOpen = fields.TryGetValue(map, out var field) && (field.Realm == E_REALM.NONE || field.Realm == realm);
        start = isOpen ? field.Start : default;
        return isOpen;
    }

    /// <summary>New characters begin as one of the realm's classes that no other class leads to.</summary>
    public bool CanBegin(int characterClass, E_REALM realm) =>
        classes.TryGetValue(characterClass, out var row) && row.Realm == realm && row.PrecedingClass == 0;

    /// <summary>
    /// A class and level without a row give the default StatusList, not an exception.
    /// </summary>
    public StatusList Status(int characterClass, int level) => status.GetValueOrDefault((characterClass, level));

    public bool IsForbidden(string name) => forbiddenNames.Exists(row => row.Forbids(name));

    /// <summary>A table without a source has no rows.</summary>
    private List<T> Read<T>(string table)
    {
        // The table name may include a subfolder, as it does for the map objects.
        var file = Path.Combine(folder, table + SystemDefine.CSV_EXTENSION);
        // Rows come back untyped from ReadCSV, hence the cast. Because a missing file passes
        // silently as an empty list, its effect appears later, for example as a class that cannot
        // begin.
        return File.Exists(file) ? [.. TableHelper.ReadCSV(typeof(T), File.ReadAllLines(file), file).Cast<T>()] : [];
    }

    private readonly record struct Field(E_REALM Realm, Pos3D Start);

    private sealed class MapRow
    {
        [CSVFieldInfo("map_index")] public int Index { get; set; }
        [CSVFieldInfo("type")] public int Type { get; set; }
        [CSVFieldInfo("can_enter_realm")] public E_REALM Realm { get; set; }
        [CSVFieldInfo("object_file_name")] public string ObjectFile { get; set; } = "";

        /// <summary>The others are scenes that the client has for itself, such as the lobby.</summary>
        public bool IsPlayedOnServer => Type is > 0 and < 10000;
    }

    private sealed class MapObjectRow
    {
        [CSVFieldInfo("ObjectType")] public int Type { get; set; }
        [CSVFieldInfo("Position")] public Vector3 Position { get; set; }

        public bool IsStart => Type == 2;
    }

    private sealed class ClassRow
    {
        [CSVFieldInfo("character_index")] public int Index { get; set; }
        [CSVFieldInfo("realm")] public E_REALM Realm { get; set; }
        [CSVFieldInfo("precede_character_index")] public int PrecedingClass { get; set; }
    }

    private sealed class SettingRow
    {
        [CSVFieldInfo("key")] public string Key { get; set; } = "";
        [CSVFieldInfo("value")] public string Value { get; set; } = "";
    }

    private sealed class ForbiddenRow
    {
        [CSVFieldInfo("filter_type")] public int FilterType { get; set; }
        [CSVFieldInfo("keyword")] public string Word { get; set; } = "";
        [CSVFieldInfo("match_type")] public int MatchType { get; set; }

        /// <summary>
        /// A blank keyword has to be dropped: each name contains the empty string, so a containment
        /// match would forbid them all.
        /// </summary>
        public bool IsForNames => FilterType == 1 && Word != "";

        /// <summary>
        /// Match type 1 compares the whole name, anything else looks for the word inside it, both
        /// ignoring case. With the word "king", type 1 forbids "King" but not "Viking"; another
        /// type forbids both.
        /// </summary>
        public bool Forbids(string name) => MatchType == 1
            ? name.Equals(Word, StringComparison.OrdinalIgnoreCase)
            : name.Contains(Word, StringComparison.OrdinalIgnoreCase);
    }

    private sealed class StatRow
    {
        [CSVFieldInfo("status_index")] public int Index { get; set; }
        [CSVFieldInfo("show_percent")] public bool IsPercentage { get; set; }
        [CSVFieldInfo("decimal_division")] public int Division { get; set; }

        /// <summary>
        /// The cast comes first to keep the fraction. A stored 1250 with division 100 becomes 12.5,
        /// and as a percentage 0.125.
        /// </summary>
        public float ToValue(int stored) => (float)stored / Division / (IsPercentage ? 100 : 1);
    }

    private sealed class LevelRow
    {
        [CSVFieldInfo("character_index")] public int Class { get; set; }
        [CSVFieldInfo("lv")] public int Level { get; set; }
        [CSVFieldInfo("status_attack")] public int Attack { get; set; }
        [CSVFieldInfo("status_defence")] public int Defence { get; set; }
        [CSVFieldInfo("status_hp")] public int Health { get; set; }
        [CSVFieldInfo("status_hp_regen")] public int Regeneration { get; set; }
        [CSVFieldInfo("status_critical_rate")] public int CriticalRate { get; set; }
        [CSVFieldInfo("status_accuracy_rate")] public int Accuracy { get; set; }
        [CSVFieldInfo("status_evasion_rate")] public int Evasion { get; set; }
        [CSVFieldInfo("status_move_speed")] public int Speed { get; set; }

        /// <summary>What a character is worth without equipment. A stat's place is its row in TBL_STATUS.</summary>
        public StatusList ToStatus(Dictionary<int, StatRow> stats)
        {
            // Stats not listed below stay zero.
            var values = new float[(int)E_STATUS.END];
            (int Stat, int Stored)[] own =
            [
                (1, Attack), (6, Accuracy), (7, Evasion), (8, Defence), (15, Speed), (16, Health), (18, Regeneration), (22, CriticalRate),
            ];
            // Stat numbers start at 1 and array places at 0, so accuracy, stat 6, lands in
            // values[5]. TBL_STATUS must have a row for each number listed, or the lookup throws.
            foreach (var (stat, stored) in own)
                values[stat - 1] = stats[stat].ToValue(stored);
            // Attack and defence are stats 1 and 8, repeated from the array as totals.
            return new StatusList { totalAttackPoint = values[0], totalDefencePoint = values[7], statArr = values };
        }
    }
}
