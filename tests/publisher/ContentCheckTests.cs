/*
 * Proves that ContentCheck finds faults that lie between content files, or between content and
 * classes, and that the game's own content has none. The theory writes a small sound set of
 * content into a temporary folder, adds one faulty file and expects a single message with place
 * and reason. The nested classes are input as well: Sign describes the columns of TBL_SIGN, and
 * ForgottenTable is the fault that the last test looks for.
 */
using Engine;
using Publisher;

namespace Tests;

public sealed class ContentCheckTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("check").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void The_games_own_content_and_classes_have_no_faults()
    {
        string[] faults = [.. new ContentCheck(Assets.FindContentFolder()).FindFaults(), .. ContentCheck.FindFaultsOfClasses(typeof(GameClient).Assembly)];
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    [Theory]
    [InlineData("table/shop/TBL_TIKET.txt", "TicketIndex\n1", "content/table/shop/TBL_TIKET.txt(1): no table reads this file")]
    [InlineData("table/shop/TBL_SIGN.txt", "id|next\n2|1\n3|4", "content/table/shop/TBL_SIGN.txt(3): next refers to 4, but there is no such row in TBL_SIGN")]
    [InlineData("table/shop/TBL_SIGN.txt", "id|texts\n2|55,56", "content/table/shop/TBL_SIGN.txt(2): texts refers to 56, but there is no such row in TBL_TEXT")]
    [InlineData("table/shop/TBL_SIGN.txt", "id|icon\n2|Star\n3|Moon", "content/table/shop/TBL_SIGN.txt(3): icon refers to Moon, but there is no such sprite")]
    [InlineData("table/shop/TBL_REWARD_PACKAGE.txt", "Index|RewardType|RewardRefIndex\n1|PACKAGE|2\n2|6|2", "TBL_REWARD_PACKAGE.txt(3): the reward PACKAGE 2 holds itself")]
    [InlineData("table/quest/TBL_QUEST.txt", "quest_index|quest_group_index|target_type\n101|0|CLEAR_DUNGEON", "TBL_QUEST.txt(2): no dungeon's rule lets the player in for the step 101")]
    [InlineData("table/maps/Ford_Area.txt", "ID|Type\n13|B_Conquest\n14|A_Conquest", "Ford_Area.txt(3): the realms fight for the area 14, but Ford_Conflict has no row for it")]
    [InlineData("ui/Shop.xml", "<Label Text=\"@PVP_OK\">\n<Label Text=\"@MSG_COMMON_02\"/></Label>", "content/ui/Shop.xml(2): there is no text MSG_COMMON_02")]
    [InlineData("sprites/shop.xml", "<Sprites>\n<Sprite Name=\"Star\" Size=\"8 8\"/></Sprites>", "shop.xml: line 2: there is already a sprite Star")]
    public void A_fault_between_files_is_told_with_its_place(string path, string text, string fault)
    {
        Write("sprites/icons.xml", "<Sprites><Sprite Name=\"Star\" Size=\"8 8\"/></Sprites>");
        Write("table/TBL_TEXT.txt", "text_index|kr\n55|확인");
        // A next of 0 refers to nothing: there is no row 0, and yet the set is sound.
        Write("table/TBL_SIGN.txt", "id|next|texts|icon\n1|0|55|Star");
        Write("table/TBL_MAP.txt", "map_index|object_file_name\n7|Ford");
        Write("table/TBL_FIELD_CONFLICT.txt", "map_index|conflict_type\n7|AREA_CONQUEST\n7|DEATH_MATCH");
        Write(path, text);

        // Assert.Single also proves the base set sound, since a fault in it would be a second
        // message. EndsWith lets a row leave out the start of the path.
        Assert.EndsWith(fault, Assert.Single(new ContentCheck(folder).FindFaults()));
    }

    [Fact]
    public void A_table_class_that_nothing_loads_is_named() =>
        Assert.Contains(ContentCheck.FindFaultsOfClasses(GetType().Assembly), static fault => fault.StartsWith(nameof(ForgottenTable)));

    private void Write(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, path))!);
        File.WriteAllText(Path.Combine(folder, path), text);
    }

    [Table("TBL_SIGN", CSVOnly = true)]
    public sealed class Sign
    {
        [CSVFieldInfo("id", IsPrimaryKey = true)] public int Id { get; set; }
        [CSVFieldInfo("next", FKPath = typeof(Sign))] public int Next { get; set; }
        /// <summary>
        /// A list in one field is checked number by number: of 55,56 just the 56 is reported.
        /// </summary>
        [CSVFieldInfo("texts", FKPath = typeof(TextRawData))] public int[] Texts { get; set; } = [];
        [CSVFieldInfo("icon", IsSprite = true)] public string Icon { get; set; } = "";
    }

    private sealed class ForgottenTable : ITable
    {
        public void LoadPool() => throw new NotSupportedException();
    }
}
