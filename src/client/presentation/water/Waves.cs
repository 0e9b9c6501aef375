using System.Numerics;
using Engine;

/// <summary>Moves the two layers of waves on a surface.</summary>
internal static class Waves
{
    public const string Speed = "WaveSpeed", Scale = "_WaveScale";

    private const double Slowness = 20;

    /// <param name="speed">Where each layer goes, in twentieths of a metre a second.</param>
    /// <param name="scale">How often each layer repeats in a metre.</param>
    /// <param name="seconds">For how long they have moved.</param>
    public static void Move(Visual visual, Vector4 speed, Vector4 scale, double seconds)
    {
        var (way, time) = (speed * scale, seconds / Slowness);
        var values = visual.Values ??= new();
        values.Set("_WaveOffset", new Vector4(Part(way.X), Part(way.Y), Part(way.Z), Part(way.W)));
        values.Set("_WaveScale4", scale);

        // Waves repeat at each whole number: small ones stay exact after hours.
        float Part(float each) => (float)Math.IEEERemainder(each * time, 1);
    }
}
