/*
 * Pins the results of static helpers for numbers, text, arrays and paths, chiefly at their edges:
 * values outside a range, malformed input, null and empty. The tests call a helper directly and
 * compare what it returns, so they share no state and need no order.
 */
using Engine;

namespace Tests.Core;

public class UtilCodeTests
{
    [Theory]
    [InlineData(0, 10, -0.5f, 0)]
    [InlineData(0, 10, 1.5f, 10)]
    [InlineData(10, 0, 0.25f, 7.5f)]
    public void Interpolation_stops_at_its_ends(float from, float to, float value, float expected) =>
        Assert.Equal(expected, UtilCode.Lerp(from, to, value));

    /// <summary>
    /// The share is measured from the first bound, so in the range 10 to 0 the value 12 lies before
    /// the start and gives 0, while -1 lies past the end and gives 1.
    /// </summary>
    [Theory]
    [InlineData(0, 10, 5, 0.5f)]
    [InlineData(0, 10, 12, 1)]
    [InlineData(10, 0, 12, 0)]
    [InlineData(10, 0, -1, 1)]
    public void The_way_back_works_downwards_too(float from, float to, float value, float expected) =>
        Assert.Equal(expected, UtilCode.InverseLerp(from, to, value));

    [Theory]
    [InlineData(10, 20, 25, 100)]
    [InlineData(20, 10, 25, 0)]
    [InlineData(10, 20, 12, 20)]
    public void One_range_maps_onto_another(float from2, float to2, float value, float expected) =>
        Assert.Equal(expected, UtilCode.SuperLerp(0, 100, from2, to2, value));

    /// <summary>
    /// 0.49999997 is expected to give 1 because adding 0.5f to it yields 1 in single precision.
    /// Values beyond int end at its limits, and NaN gives 0.
    /// </summary>
    [Theory]
    [InlineData(2.5f, 3)]
    [InlineData(-2.5f, -3)]
    [InlineData(0.49999997f, 1)]
    [InlineData(3e9f, int.MaxValue)]
    [InlineData(float.NegativeInfinity, int.MinValue)]
    [InlineData(float.NaN, 0)]
    public void Halves_round_away_from_zero(float value, int expected) => Assert.Equal(expected, UtilCode.RoundToInt(value));

    [Fact]
    public void Numbers_have_their_own_rules()
    {
        Assert.Equal((-2f, 3f, -1f), (UtilCode.Floor(-2.7f), UtilCode.Ceil(2f), UtilCode.Ceil(-2.7f)));
        // 0.5 * 255 is 127.5 and 7F is 127, so the fraction is dropped.
        Assert.Equal("#7F7F7F", UtilCode.ConvertColorToHex(new Color(0.5f, 0.5f, 0.5f)));
        var state = 1u;
        Assert.Equal(270369u, UtilCode.Random(ref state));
    }

    [Fact]
    public void A_line_splits_into_trimmed_pieces() =>
        Assert.Equal(["a", "b", "c"], UtilCode.SplitString(" a, b ,,c ", ','));

    [Fact]
    public void Trigger_parameters_nest()
    {
        // Text outside braces, a group without a colon and an unclosed group are skipped, and an
        // inner group stays whole as the value. A repeated key or a stray closing brace throws
        // instead.
        var parameters = UtilCode.ParseSkillTriggerParam("x{Speed:1.5}{Target:{Kind:Enemy}}{NoColon}{open:1");
        Assert.Equal([new("Speed", "1.5"), new("Target", "{Kind:Enemy}")], parameters);
        Assert.Throws<FormatException>(() => UtilCode.ParseSkillTriggerParam("{a:1}{a:2}"));
        Assert.Throws<FormatException>(() => UtilCode.ParseSkillTriggerParam("}"));
    }

    /// <summary>
    /// A Hangul syllable takes two places, so width 4 holds two of them. The dots come on top of
    /// the width, and only after a cut.
    /// </summary>
    [Theory]
    [InlineData("abcdef", 4, "abcd...")]
    [InlineData("abcd", 4, "abcd")]
    [InlineData("가나다", 4, "가나...")]
    public void Names_are_cut_to_a_width(string text, int width, string expected) => Assert.Equal(expected, UtilCode.Truncate(text, width));

    [Theory]
    [InlineData("a<b>c<d", "ac<d")]
    [InlineData("<color=#FF0000>red</color>", "red")]
    [InlineData("1 > 0 <b>!", "1 > 0 !")]
    public void Tags_are_taken_out(string text, string expected) => Assert.Equal(expected, UtilCode.GetStringRemoveTag(text));

    /// <summary>
    /// Length -1 makes the source null, which copies nothing but still clears the destination.
    /// </summary>
    [Theory]
    [InlineData(2, 2, "12000")]
    [InlineData(7, 5, "12345")]
    [InlineData(-1, 0, "00000")]
    public void A_copy_clears_what_it_does_not_fill(int length, int copied, string expected)
    {
        var source = length < 0 ? null : Enumerable.Range(1, length).ToArray();
        int[] destination = [9, 9, 9, 9, 9];
        Assert.Equal(copied, UtilCode.ArrayCopyAndClearRest(source, destination));
        Assert.Equal(expected, string.Concat(destination));
    }

    [Fact]
    public void The_call_stack_begins_with_the_caller() =>
        Assert.StartsWith($"{typeof(UtilCodeTests).FullName}.{nameof(The_call_stack_begins_with_the_caller)}", UtilCode.GetCallStack(), StringComparison.Ordinal);

    [Theory]
    [InlineData("Sound/Prefab/", "/Click", "Sound/Prefab/Click")]
    [InlineData("", "/a/b", "a/b")]
    public void Paths_join_with_one_slash(string folder, string rest, string expected) =>
        Assert.Equal(expected, PathUtility.Combine(folder, rest));

    [Theory]
    [InlineData("a.b/c", "c", ".b/c")]
    [InlineData("dir/file.txt", "file", ".txt")]
    [InlineData("file", "file", "")]
    public void The_last_full_stop_begins_the_extension(string path, string name, string extension) =>
        Assert.Equal((name, extension), (PathUtility.GetShortNameWithoutExtension(path), PathUtility.GetExtension(path)));
}
