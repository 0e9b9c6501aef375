using System.Text.RegularExpressions;
using Brask.DataTypes;
using Engine;

namespace Tests;

/// <summary>The tables as they are written, in content/table.</summary>
public sealed partial class SourceTablesTests : IDisposable
{
    private const string Translation = "@Japanese";

    private static readonly string Content = Assets.FindContentFolder();
    private static readonly string Sources = Path.Combine(Content, "table");

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Every_text_that_code_names_is_written()
    {
        var written = TableSources.Read<TextRawData>(Sources, "TBL_TEXT").Select(row => row.TextID).ToHashSet();
        var code = Directory.GetFiles(Path.Combine(Content, "../src/client"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(File.ReadLines)
            .Where(line => !line.TrimStart().StartsWith("//", StringComparison.Ordinal))
            .SelectMany(line => TextInCode().Matches(line))
            .Select(match => Enum.Parse<TextEnum>(match.Groups[1].Value))
            .Where(text => text != TextEnum.NONE && !written.Contains((int)text))
            .Select(text => $"{(int)text} {text}");

        var missing = code.Distinct().Order().ToArray();
        Assert.True(missing.Length == 0, $"No TBL_TEXT.txt has:\n{string.Join('\n', missing)}");
    }

    [Fact]
    public void Every_builtin_text_is_written() => Assert.Equal(
        Enum.GetValues<BuiltInTextEnum>().Select(text => $"{(int)text} {text}").Order(),
        Rows("TBL_BUILTIN_TEXT").Select(row => $"{row["index"]} {row["text_enum"]}").Order());

    [Fact]
    public void Translations_are_complete_and_keep_their_placeholders()
    {
        var faults = from file in Directory.GetFiles(Sources, "*.txt", SearchOption.AllDirectories)
                     from row in Rows(Path.GetRelativePath(Sources, file)[..^4])
                     from column in row
                     where column.Key.EndsWith(Translation, StringComparison.Ordinal)
                     let original = row[column.Key[..^Translation.Length]]
                     where original == "" != (column.Value == "") || !Placeholders(original).SetEquals(Placeholders(column.Value))
                     select $"{Path.GetFileName(file)}: {original} | {column.Value}";
        Assert.Empty(faults);

        static HashSet<string> Placeholders(string text) => [.. Placeholder().Matches(text).Select(match => match.Value)];
    }

    [Theory]
    [InlineData(Languages.Japanese, "確認")]
    [InlineData(Languages.Korean, "확인")]
    public void All_sources_become_tables_of_a_language(Languages language, string expected)
    {
        TableHelper.BuildTables(TableHelper.GetTypes().Keys.Where(type => type.Assembly == typeof(ITable).Assembly), Sources, folder, language);
        TableHelper.BuildBlocks([typeof(TextDataBlock)], Sources, folder, language);

        using var file = File.OpenRead(Path.Combine(folder, nameof(TextDataBlock) + DataAsset.Extension));
        var texts = (TextDataBlock)DataAsset.Read(file, typeof(TextDataBlock));
        Assert.True(texts.TryGetValue((int)TextEnum.PVP_OK, out var text));
        Assert.Equal(expected, text.Text);
    }

    private static IEnumerable<Dictionary<string, string>> Rows(string table)
    {
        var lines = File.ReadAllLines(Path.Combine(Sources, table + ".txt"));
        var names = lines[0].Split('|');
        return lines.Skip(1).Select(line => names.Zip(line.Split('|')).ToDictionary(field => field.First, field => field.Second));
    }

    [GeneratedRegex(@"(?<!\w)TextEnum\.(\w+)")] private static partial Regex TextInCode();
    [GeneratedRegex(@"\{\d+")] private static partial Regex Placeholder();
}
