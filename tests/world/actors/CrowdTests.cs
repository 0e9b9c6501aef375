namespace Tests;

public class CrowdTests
{
    [Fact]
    public void A_walking_crowd_allocates_nothing_and_a_fighting_one_little() => FreshProcess.RunOptimized(Measure);

    [Fact]
    public void Pets_that_walk_along_allocate_nothing() => FreshProcess.RunOptimized(MeasurePets);

    /// <summary>But for the second's message, which tells the same each time.</summary>
    [Fact]
    public void A_contest_allocates_no_more_than_a_field_while_nothing_changes() => FreshProcess.RunOptimized(MeasureRaid);

    private static void MeasureRaid()
    {
        using var crowd = new Crowd();
        crowd.EnterRaid();
        crowd.Stand(20);
        crowd.MeasureRound();
        var frames = crowd.MeasureRound();
        AssertCalm([.. frames.Where(static (_, frame) => frame % Crowd.FramesPerSecond != 0)]);
        Assert.True(frames.Max() < 8192, $"{frames.Max()} bytes");
    }

    private static void Measure()
    {
        using var crowd = new Crowd();
        crowd.Walk100();
        crowd.MeasureRound();
        var walking = crowd.MeasureRound();
        Assert.True(crowd.Actors.Count(static actor => actor.CompareAIState(AIStateTypes.Move)) > 80);

        crowd.Fight(100);
        var fighting = crowd.MeasureRound();
        Assert.True(crowd.Actors.Count(static actor => actor.CompareAIState(AIStateTypes.Attack)) > 40);

        AssertCalm(walking);
        Assert.True(fighting.Average() < 4096, $"{fighting.Average():0} bytes a frame on average");
    }

    private static void MeasurePets()
    {
        using var crowd = new Crowd();
        crowd.WalkPets();
        crowd.MeasureRound();
        var walking = crowd.MeasureRound();
        Assert.True(crowd.Actors.OfType<CharacterObject>().Count(static actor => actor.PetObject!.AnimState is AnimState.Move or AnimState.Walk) > 50);
        AssertCalm(walking);
    }

    /// <summary>
    /// Now and then a list grows to its final size, an effect gets its handle or a count-down its text. It all comes to less
    /// than one object a frame, of 24 bytes at least.
    /// </summary>
    private static void AssertCalm(long[] frames) => Assert.True(
        frames.Average() < 20,
        $"Bytes a frame: {string.Join(' ', frames.Index().Where(static frame => frame.Item > 0).Select(static frame => $"{frame.Index}:{frame.Item}"))}, {frames.Average():0} on average");
}
