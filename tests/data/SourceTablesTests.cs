/*
 * Checks the written source tables against each other and against the client code, so that a text
 * which names a level, a limit, a place or a trait agrees with the row that sets it. Typed rows
 * come from Read, raw cells by column name from Rows. The checks gather the rows that disagree and
 * expect none, or compare both sides directly. The last test builds the sources into a temporary
 * folder, once for each of two languages.
 */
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
        // Searches the client's source text, as a text missing from the table would not stop the
        // compiler. Lines that begin with // are skipped, and Enum.Parse throws if the name found
        // is no member of TextEnum.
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

    /// <summary>
    /// Both sides are sorted and compared whole, so a missing, a surplus and a doubled row all
    /// fail, as does a name that does not fit its number.
    /// </summary>
    [Fact]
    public void Every_builtin_text_is_written() => Assert.Equal(
        Enum.GetValues<BuiltInTextEnum>().Select(text => $"{(int)text} {text}").Order(),
        Rows("TBL_BUILTIN_TEXT").Select(row => $"{row["index"]} {row["text_enum"]}").Order());

    [Fact]
    public void Translations_are_complete_and_keep_their_placeholders()
    {
        // Rows appends ".txt" itself, hence the last four characters are cut off. A column
        // X@Japanese is compared with column X of the same row, which must exist. It is a fault if
        // only one of the two is empty or if their placeholders differ; order and repetition do
        // not matter.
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

    [Fact]
    public void Items_tell_which_monsters_and_dungeons_give_them()
    {
        // A lookup holds several rows under one index and gives an empty sequence for an unknown
        // one, so a reward that points nowhere simply yields no items.
        var (packages, draws) = (Read<RewardPackageData>("TBL_REWARD_PACKAGE").ToLookup(row => row.Index), Read<RewardRandomData>("TBL_REWARD_RANDOM").ToLookup(row => row.Index));
        // Bosses are left out because the link texts checked below speak of the monsters in the
        // field. The result maps an item to the level of each monster that can give it.
        var monsters = Read<MonsterRawDataRecord>("TBL_MOB").Where(row => row.Type != E_MOB_TYPE.BOSS)
            .SelectMany(row => ItemsOf(row.RewardType, row.RewardRefIndex).Select(item => (item, row.Level))).ToLookup(loot => loot.item, loot => loot.Level);
        var dungeons = Read<IndunRuleData>("TBL_INDUN_RULE")
            .SelectMany(row => ItemsOf(row.RewardType, row.RewardRefIndex).Select(item => (item, row.IndunType))).ToHashSet();

        Assert.Empty(Read<LinkToContentsData>("TBL_ITEM_CONTENTS_LINK").Where(row => row.InfoType == 1 && !IsTrue(row)).Select(row => $"{row.ItemName}: {row.Title} {row.SubLink}"));

        // A link to a dungeon is true if a dungeon of that kind gives the item. A message that
        // mentions monsters must begin with the level range of those that give it; the Count check
        // comes first because Min throws on an empty list. Other links are accepted unchecked.
        bool IsTrue(LinkToContentsData row) => (ContentsLinks)row.ContentLink switch
        {
            ContentsLinks.DUNGEON => dungeons.Contains(((int)row.ItemIndex, IndunTypes.Single)),
            ContentsLinks.ELITEDUNGEONNORMAL => dungeons.Contains(((int)row.ItemIndex, IndunTypes.Party)),
            ContentsLinks.MSGBOXPOPUP when row.SubLink.Contains("モンスター", StringComparison.Ordinal) =>
                monsters[(int)row.ItemIndex].ToList() is { Count: > 0 } levels && row.SubLink.StartsWith(Carriers(levels.Min(), levels.Max()), StringComparison.Ordinal),
            _ => true,
        };

        // Follows packages and random draws down to single items, which may themselves lie in
        // further packages. The rows must not lead back to themselves, or this would not end.
        IEnumerable<int> ItemsOf(E_REWARD_TYPE type, int row) => type switch
        {
            E_REWARD_TYPE.ITEM => [row],
            E_REWARD_TYPE.PACKAGE => packages[row].SelectMany(part => ItemsOf(part.RewardType, part.RewardRefIndex)),
            E_REWARD_TYPE.REWARD_RANDOM => draws[row].SelectMany(part => ItemsOf(part.RewardType, part.RewardRefIndex)),
            _ => [],
        };

        // Levels 5 and 12 give フィールドのレベル5～12のモンスター; the full range of 1 to 30 is worded without
        // numbers.
        static string Carriers(int lowest, int highest) => (lowest, highest) == (1, 30) ? "フィールドのモンスター" : $"フィールドのレベル{lowest}～{highest}のモンスター";
    }

    [Fact]
    public void Every_field_with_dailies_has_its_hot_time_and_no_other_map()
    {
        var fields = Read<SceneData>("TBL_MAP").Where(map => map.Type == SceneData.SceneType.Field).Select(map => map.SceneID);
        var dailies = Read<QuestGroupData>("TBL_QUEST_GROUP").Where(group => group.QuestType == QUEST_TYPE.DAILY).Select(group => group.RefMapIndex);
        // Intersect yields each map once, so a second hot time for the same map fails too.
        Assert.Equal(fields.Intersect(dailies).Order(), Read<EventHotTimeData>("TBL_EVENT_HOT_TIME").Select(hotTime => hotTime.MapIndex).Order());
    }

    [Fact]
    public void An_awakened_class_is_introduced_by_the_traits_that_it_reinforces()
    {
        var (traits, told) = (Read<SpecializeData>("TBL_SPECIALIZE"), Read<CharacterInfoData>("TBL_CHARACTER_INFO").ToLookup(info => info.CharacterIndex, info => info.Desc));
        foreach (var awakened in Read<CharacterDataRecord>("TBL_CHARACTER").Where(row => row.PrecedeCharacterIndex > 0 && told.Contains(row.Index)))
        {
            // First throws if the class has no trait in its own category, so a missing row also
            // fails the test.
            var own = traits.First(trait => trait.CharacterIndex == awakened.Index && trait.Category == awakened.SpecializeSkillCategory).CategoryName;
            Assert.Contains(told[awakened.Index], text => text.Contains(own, StringComparison.Ordinal));
        }
    }

    [Fact]
    public void Items_tell_how_often_they_can_be_combined()
    {
        var items = Read<ItemRawData>("TBL_ITEM").ToDictionary(item => item.Index);
        // A limit of 3 must appear in the item's description as 3回まで.
        Assert.All(Read<ItemCombineLimitData>("TBL_ITEM_COMBINE_LIMIT"), limit => Assert.Contains($"{limit.limitcount}回まで", items[limit.itemindex].ItemDescription, StringComparison.Ordinal));
    }

    [Fact]
    public void Who_has_rested_in_a_town_is_sent_to_somebody_there()
    {
        var texts = Read<TextRawData>("TBL_TEXT").ToDictionary(text => text.TextID, text => text.Text);
        // Keyed by realm, so a second such NPC in one realm would throw here.
        var givers = Read<NPCData>("TBL_NPC").Where(npc => npc.EndAction == NPCData.NPC_ENDACTION.GET_TOWNREWARD).ToDictionary(npc => npc.Realm, npc => npc.NPCName);
        // The map number divided by 1000 gives the realm, so map 3012 would look for the giver of
        // realm 3. The first three characters of the name are enough, and a shorter name would
        // throw.
        Assert.All(Read<TownTimeRewardData>("TBL_TOWN_TIME_REWARD"), row => Assert.Contains(givers[row.Mapindex / 1000][..3], texts[row.TextIndex], StringComparison.Ordinal));
    }

    /// <summary>The tracker leads to a quest whoever has the strength that it names.</summary>
    [Fact]
    public void A_quest_for_a_boss_names_the_strength_that_he_is_made_for()
    {
        var groups = Read<QuestGroupData>("TBL_QUEST_GROUP").ToDictionary(group => group.QuestGroupIndex);
        var bosses = Read<MonsterRawDataRecord>("TBL_MOB").FindAll(monster => monster.OptimalAttackLower > 0);
        // Takes the bosses among the targets of each quest step and compares their lower bounds
        // with what the quest group requires. Bosses without an attack bound were left out above.
        Assert.Empty(from step in Read<QuestRawData>("TBL_QUEST")
                     from boss in bosses.IntersectBy(step.Targets, monster => monster.Index)
                     let quest = groups[step.RefQuestGroupIndex]
                     where (quest.RequiredPowerMin, quest.RequiredDefenceMin) != (boss.OptimalAttackLower, boss.OptimalDefenceLower)
                     select quest.QuestGroupName);
    }

    [Theory]
    [InlineData(Languages.Japanese, "確認")]
    [InlineData(Languages.Korean, "확인")]
    public void All_sources_become_tables_of_a_language(Languages language, string expected)
    {
        // The text block is built by a separate call from the same sources. Both need the same
        // language, which decides the column that the expected word comes from.
        TableHelper.BuildTables(TableHelper.GetTypes().Keys.Where(type => type.Assembly == typeof(ITable).Assembly), Sources, folder, language);
        TableHelper.BuildBlocks([typeof(TextDataBlock)], Sources, folder, language);

        using var file = File.OpenRead(Path.Combine(folder, nameof(TextDataBlock) + DataAsset.Extension));
        var texts = (TextDataBlock)DataAsset.Read(file, typeof(TextDataBlock));
        Assert.True(texts.TryGetValue((int)TextEnum.PVP_OK, out var text));
        Assert.Equal(expected, text.Text);
    }

    private static List<T> Read<T>(string table) => TableSources.Read<T>(Sources, table);

    /// <summary>
    /// Gives each line as a dictionary from column name to unconverted cell, with the names taken
    /// from the first line. Zip ends at the shorter side, so a line with too few cells lacks the
    /// last columns, and asking for them throws.
    /// </summary>
    private static IEnumerable<Dictionary<string, string>> Rows(string table)
    {
        var lines = File.ReadAllLines(Path.Combine(Sources, table + ".txt"));
        var names = lines[0].Split('|');
        return lines.Skip(1).Select(line => names.Zip(line.Split('|')).ToDictionary(field => field.First, field => field.Second));
    }

    /// <summary>
    /// The lookbehind keeps BuiltInTextEnum.X from matching through its ending.
    /// </summary>
    [GeneratedRegex(@"(?<!\w)TextEnum\.(\w+)")] private static partial Regex TextInCode();
    /// <summary>
    /// Matches only the opening and the number, so {0} and {0:N0} count as the same placeholder.
    /// </summary>
    [GeneratedRegex(@"\{\d+")] private static partial Regex Placeholder();
}
