namespace Tests;

public class CrowdTests
{
    [Fact]
    public void A_walking_crowd_allocates_nothing_and_a_fighting_one_little() => Walk.Run(Measure);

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

        // Now and then a list still grows to its final size.
        Assert.True(
            walking.Count(static bytes => bytes > 0) < 10 && walking.Average() < 20 && fighting.Average() < 4096,
            $"Bytes a frame. Walking: {string.Join(' ', walking.Take(80))}, {walking.Average():0} on average. Fighting: {fighting.Average():0} on average.");
    }
}
