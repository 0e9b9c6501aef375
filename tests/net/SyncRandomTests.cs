/*
 * Pins the numbers that SyncRandom draws to its seed, and shows that an empty or reversed range
 * returns its lower bound.
 */
namespace Tests.Net;

public class SyncRandomTests
{
    [Theory]
    [InlineData(0, new[] { 38, 7719, 21238, 2437, 8855 })]
    [InlineData(1, new[] { 41, 18467, 6334 })]
    public void The_same_seed_draws_the_same_numbers(int seed, int[] expected)
    {
        SyncRandom random = new(seed);
        Assert.Equal(expected, expected.Select(_ => random.Random()));
    }

    [Fact]
    public void An_empty_range_draws_nothing()
    {
        SyncRandom random = new(0);
        Assert.Equal((5, 5.0), (random.RandomRange(5, 5), random.RandomRange(5.0, 2.0)));
        Assert.Equal(0, random.GetSeed());
        // The seed was not used up, so this draw is 38, and 10 + 38 % 10 is 18.
        Assert.Equal(18, random.RandomRange(10, 20));
    }
}
