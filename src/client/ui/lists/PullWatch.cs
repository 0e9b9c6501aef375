/// <summary>Notices when the player pulls a list over one of its ends: once for each pull.</summary>
public struct PullWatch
{
    private float? last;

    /// <param name="position">0 at one end of the list and 1 at the other.</param>
    /// <returns>-1 or 1 when it was just pulled over that end, else 0.</returns>
    public int Follow(float position)
    {
        // Close to an end it stands at the end.
        position = MathF.Abs(position) < 0.00001f ? 0 : MathF.Abs(position - 1) < 0.0001f ? 1 : position;
        var before = last;
        last = position;
        return position < 0 && before >= 0 ? -1 : position > 1 && before <= 1 ? 1 : 0;
    }
}
