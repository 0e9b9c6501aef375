/*
 * Checks the arithmetic and the wording of status values directly, without a walk or a server.
 * Flat and Percent are shared definitions, one for plain points and one for percentages, from
 * which the tests build their own amounts and collections. The last two tests feed small hand-made
 * tables to the item option rules and to the lookup of level rows.
 */
using StatusTypes = StatusData.StatusTypes;

namespace Tests;

public class StatusTests
{
    /// <summary>
    /// The sections are upper bounds: points up to 100 weigh 2, those from there to 200 weigh 1.
    /// </summary>
    private static readonly StatusData Flat = new() { StatusIndex = 1, DecimalDevision = 1, MaxValue = 100000, Type = 1, FactorSection = [100, 200], FactorWeight = [2, 1] };
    /// <summary>
    /// Raw amounts are hundredths of a percent, so 3000 reads as 0.3 and the cap of 5050 as 0.505.
    /// </summary>
    private static readonly StatusData Percent = new() { StatusIndex = 2, ShowPercent = 1, DecimalDevision = 100, MaxValue = 5050 };

    [Fact]
    public void A_sum_stops_at_the_whole_part_of_the_cap_and_leaves_its_terms_alone()
    {
        var term = new StatusObjectData(Percent, 3000);
        StatusCollection sum = [];
        sum.AddItem(term);
        sum.AddItem(term);

        // Twice 3000 would be 0.6. The sum is cut to 50 percent, the whole part of 50.5, while a
        // single value of 9000 stops at the full 0.505. The same term is added twice and must
        // still read 0.3, so the sum may not be gathered in the object passed in.
        Assert.Equal(0.5f, sum.GetValue(StatusTypes.AttackRatio));
        Assert.Equal(0.3f, term.Value_Total);
        Assert.Equal(0.505f, new StatusObjectData(Percent, 9000).Value_Total);
    }

    [Fact]
    public void A_collection_can_be_copied_into_a_list()
    {
        StatusCollection stats = [new(Flat, 7)];
        // The List constructor calls CopyTo on a source that is an ICollection, a path that a
        // plain foreach would not reach.
        Assert.Equal(7, Assert.Single(new List<StatusObjectData>(stats)).Value_Total);
    }

    [Theory]
    [InlineData(150, 0, 250)]
    [InlineData(250, 0, 300)]
    [InlineData(-10, 0, -20)]
    [InlineData(6, 0.5f, 13)]
    public void A_rating_weighs_each_section_and_nothing_above_the_last(float amount, float skillDrps, int expected)
    {
        // For 150 the rating is 100 times 2 plus 50 times 1, or 250. For 250 it stops at 200 plus
        // 100, as nothing above 200 counts. The percentage, which has no sections, adds nothing to
        // these.
        StatusCollection stats = [new(Flat, amount), new(Percent, 1000)];
        Assert.Equal(expected, stats.GetRating([Flat, Percent], StatusData.CountsAsAttack, skillDrps));
    }

    /// <summary>
    /// Amounts come in as fractions. The sign is not shown, so -0.15 reads 15.00%, and an enchant
    /// is written as a separate term instead of being added in.
    /// </summary>
    [Theory]
    [InlineData(0.15f, 0, true, "15%")]
    [InlineData(-0.15f, 0, false, "15.00%")]
    [InlineData(0.12f, 0.03f, true, "12 + 3%")]
    public void A_percentage_is_shown_times_a_hundred(float amount, float enchant, bool skipZeros, string expected) =>
        Assert.Equal(expected, StatusObjectData.GetDisplayString(Percent, amount, enchant, skipZeros));

    /// <summary>
    /// All are compared with 100. Halves round away from zero: 112.5 becomes 113 and its change of
    /// 12.5 becomes 13. Without a change there is neither arrow nor colour.
    /// </summary>
    [Theory]
    [InlineData(120, "120 <color=#3Cf0B4>(▲20)</color>")]
    [InlineData(80, "80 <color=#FF3200>(▼20)</color>")]
    [InlineData(100, "100 (0.00)")]
    [InlineData(112.5f, "113 <color=#3Cf0B4>(▲13)</color>")]
    public void A_comparison_shows_the_change(float amount, string expected) =>
        Assert.Equal(expected, new StatusObjectData(Flat, amount).GetDisplayStringWithOther(new(Flat, 100)));

    /// <summary>
    /// Level 16 gives 10 + 30 × 15 / 29 = 25.52, growing from 10 at level 1 to 40 at level 30.
    /// Level 35 adds five steps of 30 / 29, each times 1.5, and reaches 47.76. In the third row the
    /// enchant makes 15 of 10; the rolled and the opened option stay at 10. Both soul types give
    /// the full 40 even at levels 10 and 1.
    /// </summary>
    [Theory]
    [InlineData(E_ITEM_TYPE.EQUIP, ItemOptionKind.Own, 2, 16, 25.52f)]
    [InlineData(E_ITEM_TYPE.EQUIP, ItemOptionKind.Own, 2, 35, 47.76f)]
    [InlineData(E_ITEM_TYPE.EQUIP, ItemOptionKind.Own, 1, 1, 15)]
    [InlineData(E_ITEM_TYPE.EQUIP, ItemOptionKind.Rolled, 1, 1, 10)]
    [InlineData(E_ITEM_TYPE.EQUIP, ItemOptionKind.Opened, 0, 20, 10)]
    [InlineData(E_ITEM_TYPE.SOULSTONE, ItemOptionKind.Own, 2, 10, 40)]
    [InlineData(E_ITEM_TYPE.SOUL_ITEM_EQUIP, ItemOptionKind.Own, 2, 1, 40)]
    public void An_items_option_grows_with_its_level(E_ITEM_TYPE type, ItemOptionKind kind, int position, int level, float expected)
    {
        const int Item = 5, Group = 7;
        var option = new ItemOptionData { Index = 3, StatusIndex = Flat.StatusIndex, ValueMin1 = 10, ValueMax1 = 40 };
        var rules = new StatusRules
        {
            Stats = StatusDataTable.Of([Flat]),
            Options = new() { List = [option] },
            OptionGroups = new() { List = [new() { option_random_index = Group, option_index = option.Index }] },
            OpenLevels = new() { Rows = [new() { itemIndex = Item, openLevel = 20, optionRandomIndex1 = Group }] },
            WearerGrowth = new() { Rows = [] },
            OverLevelFactors = new() { List = [new() { Index = Item, IsActive = 1, RefOptionIndex3 = 1.5f }] },
            Enchants = new() { List = [new() { enchant_level = 4, enchant_state_ratio = 0.5f }] },
            SoulEnchants = SoulItemEnchantOptionDataTable.Of([]),
            Pets = PetDataTable.Of([]),
        };
        // Levels past 30 are also passed as over-levels: 35 gives 5, and 16 gives 0 because the
        // difference is kept from going negative. Enchant level 4 matches the only row of the
        // enchant table above.
        var item = new WornItem(new() { nLv = level, byOverLv = (byte)Math.Max(level - 30, 0), magicEnchantLv = 4 }, new() { Index = Item, Type = type, grade = 1 });
        Assert.Equal(expected, rules.AmountOf(item, kind, position, option, Flat).Total, 0.01f);
    }

    [Theory]
    [InlineData(10, 0, 3)]
    [InlineData(20, 3, 2)]
    [InlineData(15, -1, 0)]
    public void Level_rows_are_found_by_class_in_whatever_order_they_were_written(int characterIndex, int begin, int count)
    {
        var block = new CharacterStatusDataBlock();
        // Written out of order on purpose. Sorted by class and level, class 10 fills places 0 to 2
        // and class 20 places 3 and 4, so level 2 lies one after the beginning. An absent class
        // gives -1 and a count of 0, and the absent level 4 a null result.
        block.Build([.. new[] { (20, 2), (10, 3), (10, 1), (20, 1), (10, 2) }.Select(key => new CharacterStatusData { Index = key.Item1, Level = key.Item2 })]);

        block.TryGetRange(characterIndex, out var foundBegin, out var foundCount);
        Assert.Equal((begin, count), (foundBegin, foundCount));
        Assert.Equal(begin < 0 ? -1 : begin + 1, block.GetOffsetIndex(block.FindByCharacterIndexAndLevel(characterIndex, 2)));
        Assert.True(block.FindByCharacterIndexAndLevel(characterIndex, 4).IsNull);
    }
}
