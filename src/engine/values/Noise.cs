namespace Engine;

/// <summary>Smooth gradient noise over a plane: the same for the same point, with about one bump to a unit.</summary>
public static class Noise
{
    /// <summary>From 0 to 1; 0.5 at whole coordinates.</summary>
    public static float At(float x, float y)
    {
        var (column, row) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        (x, y) = (x - column, y - row);
        var lower = float.Lerp(Slope(column, row, x, y), Slope(column + 1, row, x - 1, y), Fade(x));
        var upper = float.Lerp(Slope(column, row + 1, x, y - 1), Slope(column + 1, row + 1, x - 1, y - 1), Fade(x));
        return 0.5f + float.Lerp(lower, upper, Fade(y)) * MathF.Sqrt(0.5f);
    }

    private static float Fade(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    /// <summary>The height, at an offset from a grid point, of a plane that is tilted as that point's hash says.</summary>
    private static float Slope(int column, int row, float x, float y)
    {
        var hash = (uint)column * 0x9E3779B1 ^ (uint)row * 0x85EBCA6B;
        hash = (hash ^ hash >> 15) * 0x2C1B3C6D;
        var (sin, cos) = MathF.SinCos((hash ^ hash >> 13) * (MathF.Tau / uint.MaxValue));
        return x * cos + y * sin;
    }
}
