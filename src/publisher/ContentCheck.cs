/*
 * Reads the tables and templates of a content folder as plain text and returns a message for each
 * fault found. Most checks are queries over Cells, which yields one column of a table with the
 * place of each cell, and over KeysOf, which turns a column into a set and remembers it. The files
 * are listed once, in the constructor, and the sets are never renewed, so changed content needs a
 * new instance. The check of the game's classes needs no content and works by reflection alone.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using Brask;
using Brask.DataTypes;
using Engine;

namespace Publisher;

/// <summary>Finds the faults that no single file shows: sources that nothing reads, and references that lead nowhere.</summary>
public sealed partial class ContentCheck
{
    /// <summary>
    /// Exempt from the search for files that no table reads.
    /// </summary>
    private const string ReservedTexts = "table/reserved-texts.txt";

    private readonly SourceFile[] files;
    private readonly SpriteAtlas sprites;
    private readonly Dictionary<Type, TableAttribute> tables = TableHelper.GetTypes();
    /// <summary>
    /// By row type and column, where null stands for the primary key.
    /// </summary>
    private readonly Dictionary<(Type, string?), HashSet<string>> keys = [];

    public ContentCheck(string contentFolder)
    {
        files = SourceFile.Below(contentFolder);
        var drawings = Path.Combine(contentFolder, Assets.SpriteFolder);
        // Without a folder of drawings the atlas is empty, and a sprite must then be named by the
        // sprite table.
        sprites = Directory.Exists(drawings) ? SpriteAtlas.Read(drawings) : new();
    }

    /// <summary>Each with its file and line.</summary>
    public IEnumerable<string> FindFaults() =>
        [.. sprites.Faults, .. UnreadSources(), .. tables.Keys.SelectMany(BrokenReferences), .. MissingTemplateTexts(),
            .. EndlessRewards(), .. ClosedDungeons(), .. IdleControllers(), .. UnmarkedGrounds()];

    /// <summary>What is wrong with the game's classes rather than with its content.</summary>
    public static IEnumerable<string> FindFaultsOfClasses(Assembly game) =>
    [
        .. from type in game.GetTypes()
           where type.IsAssignableTo(typeof(ITable)) && !type.IsAbstract
           where !TableHelper.IsInLoadList(type) && !type.IsDefined(typeof(LoadedOnDemandAttribute))
           select $"{type.Name} is neither in the load list (TableHelper.LoadPool.cs) nor marked [LoadedOnDemand]",
        .. from type in game.GetTypes().Union(typeof(Component).Assembly.GetTypes())
           where type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.IsGenericTypeDefinition && !type.IsNested
           group type.FullName by type.Name into namesakes
           where namesakes.Count() > 1
           select $"templates cannot tell these components apart: {string.Join(", ", namesakes)}",
    ];

    /// <summary>Columns for effects, sounds and pictures that no row fills. Some are meant to be; a person reads the list.</summary>
    public IEnumerable<string> FindEmptyColumns() =>
        from table in tables
        from column in TableHelper.GetColumns(table.Key)
        where column.Attribute.IsSprite || ShowsOrSounds().IsMatch(column.Name)
        where !Cells(table.Key, column.Name).Any(static cell => cell.Text is not ("" or "0" or "-1") && !cell.Text.IsNullExpression())
        orderby table.Value.TableName, column.Name
        select $"{table.Value.TableName}: {column.Name}";

    private IEnumerable<string> UnreadSources()
    {
        // The name of a document can only be asked of an instance, so each such type needs a
        // constructor without parameters.
        var documents = TableHelper.GetBlockTypes()
            .Where(static type => !type.IsAbstract && type.IsAssignableTo(typeof(IBuiltFromDocument)))
            .Select(static type => ((IBuiltFromDocument)Activator.CreateInstance(type)!).DocumentName)
            .ToArray();
        return from file in files
               where TablePublisher.IsSource(file) && file.Path != ReservedTexts
               where !tables.Values.Any(table => TablePublisher.IsSourceOf(file, table))
               where !documents.Any(pattern => System.IO.Enumeration.FileSystemName.MatchesSimpleExpression(pattern, Path.GetFileName(file.Path), ignoreCase: false))
               select $"{file.Place}(1): no table reads this file";
    }

    /// <summary>Packages, random groups and sets that hold themselves, directly or through others.</summary>
    private IEnumerable<string> EndlessRewards()
    {
        // Each row becomes a link from a holder to what it holds, both written as kind and index,
        // such as "PACKAGE 5". The kind is part of the key because different tables may use the
        // same index.
        var holds = Links(typeof(RewardPackageData), E_REWARD_TYPE.PACKAGE)
            .Concat(Links(typeof(RewardRandomData), E_REWARD_TYPE.REWARD_RANDOM))
            .Concat(Cells(typeof(RewardRandomSetData), "Index").Zip(Cells(typeof(RewardRandomSetData), "RandomIndex"),
                (set, group) => (Holder: $"{E_REWARD_TYPE.REWARD_RANDOM_SET} {set.Text}", Held: $"{E_REWARD_TYPE.REWARD_RANDOM} {group.Text}", set.Place)))
            .ToLookup(link => link.Holder);
        // Each link is followed from what it holds back to its holder. If package 5 holds 7 and 7
        // holds 5, both rows are reported. A package that merely leads into such a ring, without
        // being part of it, is not.
        return from link in holds.SelectMany(links => links)
               where Leads(link.Held, link.Holder, [])
               select $"{link.Place}: the reward {link.Holder} holds itself";

        // Seen ends the search in rings that do not pass through the goal. A reward without links
        // gives an empty group, so the search ends there too.
        bool Leads(string from, string to, HashSet<string> seen) => from == to || seen.Add(from) && holds[from].Any(link => Leads(link.Held, to, seen));

        // The kind may be written as a name or a number, as parsing turns both into the same key.
        // Text that is neither counts as the default kind.
        IEnumerable<(string Holder, string Held, string Place)> Links(Type rowType, E_REWARD_TYPE holder) =>
            from row in Cells(rowType, "Index").Zip(Cells(rowType, "RewardType"), Cells(rowType, "RewardRefIndex"))
            select ($"{holder} {row.First.Text}", $"{(Enum.TryParse<E_REWARD_TYPE>(row.Second.Text, out var type) ? type : default)} {row.Third.Text}", row.First.Place);
    }

    /// <summary>Steps that send the player into a dungeon whose rule does not let him in for them.</summary>
    private IEnumerable<string> ClosedDungeons()
    {
        // One cell may list several quests: "12,15" lets the player in for 12 and for 15. The
        // cells for groups below are taken whole.
        var quests = KeysOf(typeof(IndunRuleData), "ex_quest_index_T").Union(KeysOf(typeof(IndunRuleData), "ex_quest_index_H"))
            .SelectMany(static quests => quests.Split(',')).ToHashSet();
        var groups = KeysOf(typeof(IndunRuleData), "ref_quest_group_T").Union(KeysOf(typeof(IndunRuleData), "ref_quest_group_H")).ToHashSet();
        // Either is enough, the step itself or its group; only a step with neither is reported.
        return from step in Cells(typeof(QuestRawData), "quest_index").Zip(Cells(typeof(QuestRawData), "quest_group_index"), Cells(typeof(QuestRawData), "target_type"))
               where step.Third.Text == nameof(QUEST_TARGET.CLEAR_DUNGEON) && !quests.Contains(step.First.Text) && !groups.Contains(step.Second.Text)
               select $"{step.First.Place}: no dungeon's rule lets the player in for the step {step.First.Text}";
    }

    /// <summary>Controllers that were made for tables, and that no monster and no bot has.</summary>
    private IEnumerable<string> IdleControllers()
    {
        var used = KeysOf(typeof(MonsterRawDataRecord), "ai_script").Union(KeysOf(typeof(BotData), "AIController")).ToHashSet();
        // If neither table names a controller, nothing is reported, rather than every controller
        // there is.
        return from name in NamedControllers.Expected
               where used.Count > 0 && !used.Contains(name)
               select $"no row of TBL_MOB or TBL_BOT names the controller {name}";
    }

    /// <summary>Places that the realms fight for, without an effect that shows it.</summary>
    private IEnumerable<string> UnmarkedGrounds()
    {
        // A lookup, since several scenes may share one map index; an index without a scene simply
        // yields nothing.
        var maps = Cells(typeof(SceneData), "map_index").Zip(Cells(typeof(SceneData), "object_file_name")).ToLookup(static map => map.First.Text, static map => map.Second.Text);
        // Pairs of a map's file name and the type of area fought for there. A conflict type that
        // cannot be read becomes None, which the query below passes over.
        var contested = Cells(typeof(ConflictData), "map_index").Zip(Cells(typeof(ConflictData), "conflict_type"))
            .SelectMany(row => maps[row.First.Text].Select(map =>
                (map, Enum.TryParse<E_FIELD_CONFLICT>(row.Second.Text, out var type) ? ConflictManager.ConflictTypeToAreaType(type) : AreaTypes.None)))
            .ToHashSet();
        // The rows name no map, so it is taken from the name of the file they stand in.
        var marked = Cells(typeof(ConflictObjectData), "AreaID").Select(static area => (MapOf(area.Place), area.Text)).ToHashSet();
        // An area is reported when its map and type are contested but its map and ID have no row
        // among the conflict objects.
        return from area in Cells(typeof(AreaData), "ID").Zip(Cells(typeof(AreaData), "Type"))
               let map = MapOf(area.First.Place)
               where Enum.TryParse<AreaTypes>(area.Second.Text, out var type) && type != AreaTypes.None && contested.Contains((map, type)) && !marked.Contains((map, area.First.Text))
               select $"{area.First.Place}: the realms fight for the area {area.First.Text}, but {map}{SystemDefine.MAP_CONFLICT_FILENAME_POSTFIX} has no row for it";

        // Cuts the file name at its last underscore: "maps/harbor_area.txt(3)" gives "harbor". The
        // name must have an underscore, and what precedes it must equal the scene's
        // object_file_name for the pairs above to meet.
        static string MapOf(string place) => Path.GetFileName(place) is var file ? file[..file.LastIndexOf('_')] : "";
    }

    /// <summary>
    /// Empty cells, 0, -1 and null expressions refer to nothing and are passed over, also within an
    /// array: "4,0,9", split at commas, looks up 4 and 9. A column that names a target table is
    /// checked against that alone, even if it is marked as a sprite too.
    /// </summary>
    private IEnumerable<string> BrokenReferences(Type rowType) =>
        from column in TableHelper.GetColumns(rowType)
        where column.Attribute.FKPath is not null || column.Attribute.IsSprite
        from cell in Cells(rowType, column.Name)
        from value in column.Type.IsArray ? cell.Text.Split(column.Attribute.Separator) : [cell.Text]
        where value is not ("" or "0" or "-1") && !value.IsNullExpression()
        where !(column.Attribute.FKPath is { } target ? KeysOf(target, column.Attribute.FKFieldName).Contains(value) : IsSprite(value))
        select $"{cell.Place}: {column.Name} refers to {value}, but there is no such {Describe(column.Attribute)}";

    /// <summary>A drawing, or a picture that the sprite table names.</summary>
    private bool IsSprite(string name) => sprites.Has(name) || KeysOf(typeof(SpriteRawData), null).Contains(name);

    private string Describe(CSVFieldInfoAttribute column) => column.FKPath is { } target ? $"row in {tables[target].TableName}" : "sprite";

    private IEnumerable<string> MissingTemplateTexts()
    {
        // The table of texts holds numbers while templates use names, so each name is turned into
        // its number through the two enums. One match in either is enough.
        var ids = KeysOf(typeof(TextRawData), null).Union(KeysOf(typeof(BuiltInTextData), null)).ToHashSet();
        return from file in files
               where file.Extension == ContentIndex.TemplateExtension && !TablePublisher.IsSource(file)
               from line in File.ReadLines(file.FullPath).Index()
               from match in TextReference().Matches(line.Item)
               let text = match.Groups[1].Value
               where !ids.Contains(IdOf<TextEnum>(text)) && !ids.Contains(IdOf<BuiltInTextEnum>(text))
               select $"{file.Place}({line.Index + 1}): there is no text {text}";

        // Format D gives the number as text: a member with the value 12 becomes "12", as it stands
        // in the key column.
        static string IdOf<TNames>(string text) where TNames : struct, Enum => Enum.TryParse<TNames>(text, out var id) ? id.ToString("D") : "";
    }

    /// <param name="column">Null for the primary key.</param>
    private HashSet<string> KeysOf(Type rowType, string? column)
    {
        // Kept because the queries ask for the same set once for each value, and Cells reads the
        // files again on each pass.
        if (keys.TryGetValue((rowType, column), out var known))
            return known;

        var name = column ?? TableHelper.GetColumns(rowType).First(static column => column.Attribute.IsPrimaryKey).Name;
        // Callers get the remembered set itself, so they must not change it; Union builds a new
        // one.
        return keys[(rowType, column)] = [.. Cells(rowType, name).Select(static cell => cell.Text)];
    }

    /// <summary>One column of a table, from all its files.</summary>
    private IEnumerable<(string Text, string Place)> Cells(Type rowType, string column)
    {
        // The row type must be a known table, or the lookup throws. Callers that zip columns pair
        // the cells by position, which relies on each row reaching all of those columns.
        foreach (var file in files.Where(file => TablePublisher.IsSourceOf(file, tables[rowType]) && !TablePublisher.IsPrePlayCopy(file)))
        {
            var rows = System.Array.ConvertAll(File.ReadAllLines(file.FullPath), static line => line.Split(TableCheck.Separator));
            // The first line names the columns, and the name must match exactly. An empty file or
            // one without the column yields nothing.
            var at = rows.Length == 0 ? -1 : System.Array.IndexOf(rows[0], column);
            for (var line = 1; at >= 0 && line < rows.Length; line++)
            {
                if (at < rows[line].Length)
                    yield return (rows[line][at], $"{file.Place}({line + 1})");
            }
        }
    }

    [GeneratedRegex(@"(?:""@|LocaleKey="")(\w+)""")] private static partial Regex TextReference();

    /// <summary>
    /// Matches anywhere in a column's name and in any case, so both HitEffect and iconName are
    /// found.
    /// </summary>
    [GeneratedRegex("effect|sound|voice|bgm|icon|image|picture", RegexOptions.IgnoreCase)] private static partial Regex ShowsOrSounds();
}
