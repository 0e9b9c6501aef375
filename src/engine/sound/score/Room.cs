/*
 * Adds an echo to a left and a right channel in place. Reflect sends each frame through four ring
 * buffers that feed each other, and Add mixes in what comes back. Walls and soft keep ringing
 * between calls.
 */
namespace Engine;

/// <summary>The echo of a hall: four walls of unlike distance that give everything on to each other, a little duller each time.</summary>
internal sealed class Room(float[] left, float[] right)
{
    private const float Keep = 0.83f;
    private const float Dull = 0.35f;

    private readonly float[][] walls = [new float[1687], new float[2143], new float[2699], new float[3307]];
    private readonly float[] soft = new float[4];

    /// <param name="loops">The end is heard in the beginning.</param>
    [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.AggressiveOptimization)]
    public void Add(float loudness, bool loops)
    {
        if (loops)
        {
            // Only fills the walls with the last four seconds, or all of a shorter sound; left and
            // right must stay unchanged here.
            for (var i = Math.Max(0, left.Length - 4 * Synthesizer.Rate); i < left.Length; i++)
                Reflect(i);
        }
        for (var i = 0; i < left.Length; i++)
        {
            var (toLeft, toRight) = Reflect(i);
            left[i] += toLeft * loudness;
            right[i] += toRight * loudness;
        }
    }

    private (float Left, float Right) Reflect(int frame)
    {
        // Heard before the slots are overwritten, so each holds what was written one wall length
        // ago.
        var (a, b, c, d) = (Hear(0), Hear(1), Hear(2), Hear(3));
        // The signs and the half keep the total energy, so only Keep and the dulling let the echo
        // die.
        walls[0][frame % walls[0].Length] = left[frame] + Keep * (a + b + c + d) / 2;
        walls[1][frame % walls[1].Length] = right[frame] + Keep * (a - b + c - d) / 2;
        walls[2][frame % walls[2].Length] = Keep * (a + b - c - d) / 2;
        walls[3][frame % walls[3].Length] = Keep * (a - b - c + d) / 2;
        return (a + c, b + d);

        // Moves 0.65 of the way to the new value, which softens high tones; call it once per wall
        // and frame.
        float Hear(int wall) => soft[wall] += (1 - Dull) * (walls[wall][frame % walls[wall].Length] - soft[wall]);
    }
}
