namespace Engine;

/// <summary>Moves values towards a target as a critically damped spring does: quickly, and never beyond it.</summary>
public static class Damping
{
    private const float ShortestTime = 0.0001f;

    /// <summary>The value after this frame. The result does not depend on the frame rate.</summary>
    /// <param name="velocity">Kept by the caller, one for each value.</param>
    /// <param name="smoothTime">About the seconds that it takes to get there; with 0 it is there at once.</param>
    public static float Step(float current, float target, ref float velocity, float smoothTime) =>
        Step(current, target, ref velocity, smoothTime, Clock.Delta);

    public static float Step(float current, float target, ref float velocity, float smoothTime, float seconds)
    {
        if (current == target)
            return target;

        var rate = 2 / MathF.Max(smoothTime, ShortestTime);
        var (distance, decay) = (current - target, MathF.Exp(-rate * seconds));
        var pull = (velocity + rate * distance) * seconds;
        var left = (distance + pull) * decay;
        var hasPassed = left * distance < 0;
        velocity = hasPassed ? 0 : (velocity - rate * pull) * decay;
        return hasPassed ? target : target + left;
    }
}
