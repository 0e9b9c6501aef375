/*
 * Pins down the arithmetic and limits of small value types used with tables: packed integer keys,
 * a number held within bounds, and a collection indexed by grade.
 */
using Brask.DataTypes;

namespace Tests;

public class TableValueTests
{
    [Fact]
    public void A_packed_key_keeps_its_fields_apart()
    {
        var narrow = default(Int32KeyMaker);
        // The first argument fills the low 16 bits. Its sign must not spread upward: -1 below 0
        // gives 0x0000FFFF, which is 65535.
        Assert.Equal((65535, -65536), (narrow.MakeKey((short)-1, (short)0), narrow.MakeKey((short)0, (short)-1)));
        narrow.ExtractKey(65535, out short low, out short high);
        Assert.Equal((-1, 0), (low, high));

        var wide = default(Int64KeyMaker);
        Assert.Equal((3L << 32) + 7, wide.MakeKey(7, 3));
        wide.ExtractKey(wide.MakeKey(-5, (short)6, (short)-7), out int first, out short second, out short third);
        Assert.Equal((-5, 6, -7), (first, second, third));
    }

    [Theory]
    [InlineData(12, 0, 10, 2)]
    [InlineData(-3, 0, 0, -3)]
    [InlineData(10, 0, 10, 0)]
    [InlineData(9, 0.5f, 7.5f, 1.5f)]
    [InlineData(4, 1, 5, -1)]
    public void A_bounded_number_tells_how_far_a_wish_overshoots(float wish, float factor, float held, float overshoot)
    {
        // A factor above 0 narrows the range: at 0.5 the top is 7.5, so 9 overshoots by 1.5, and
        // at 1 a wish of 4 is raised to 5.
        var container = new MinMaxContainer(0, 10);

        Assert.Equal(overshoot, container.SetCurrentValue(wish, factor));
        Assert.Equal(held, container.Current);
    }

    [Fact]
    public void A_collection_holds_only_its_grades()
    {
        var names = new CollectionByGrade<string>(ItemGrades.Grade05, ItemGrades.Grade02);
        names.Set(ItemGrades.Grade02, "low");

        // Outside the grades, reading yields null but Set throws.
        Assert.Equal(("low", null, null), (names[2], names[1], names[6]));
        Assert.Throws<IndexOutOfRangeException>(() => names.Set(6, "high"));
    }
}
