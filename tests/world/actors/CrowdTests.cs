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

        // What remains: the thinking of the map's own monsters, and a handle and a routine where somebody's dust begins or ends.
        Assert.True(
            walking.Order().ElementAt(walking.Length / 2) == 0 && walking.Average() < 80 && fighting.Average() < 4096,
            $"Bytes a frame. Walking: {string.Join(' ', walking.Take(80))}, {walking.Average():0} on average. Fighting: {fighting.Average():0} on average.");
    }
}
