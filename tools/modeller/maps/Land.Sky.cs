/*
 * Makes the backdrop, with all colour held in the corners: two rings of ridges that Save adds to
 * the surroundings, and a dome for the sky's own model, to which Sky adds stars and a moon at
 * night. Variation comes from noise and hashes of an index with the seed, not from the shared
 * Random, so changes here move no plant. Ridges and dome each have a local At that turns indexes
 * into a corner, so neighbouring faces meet exactly.
 */
namespace Modeller;

public sealed partial class Land
{
    /// <summary>Far ridges, more air than rock.</summary>
    private Shape Mountains()
    {
        var ridges = new Shape();
        foreach (var (distance, height, number) in ((float, float, int)[])[(150, 30, 1), (240, 74, 2)])
        {
            const int Peaks = 40;
            for (var i = 0; i < Peaks; i++)
            {
                Corner At(int index, float up)
                {
                    // Index 40 becomes 0 again before anything is hashed, so the last face closes
                    // the ring without a step.
                    index %= Peaks;
                    var angle = index * MathF.Tau / Peaks;
                    // A land wider than Edge pushes the ridges out by as much.
                    var reach = distance + Reach.X - Edge + Noise.Hash(index, 1, number, seed) * 30;
                    // Where noise and hash are both 0, a peak of the near ridge still has 30 *
                    // 0.35 * 0.6 = 6.3 metres.
                    var top = height * (0.35f + 0.65f * MathF.Abs(Noise.Hills(index * 0.31f, number * 5, seed + 60)) * 2) * (0.6f + Noise.Hash(index, 3, number, seed) * 0.7f);
                    var color = Color.Mix(look.Cliff, look.StoneTop, up * Noise.Hash(index, 2, number, seed));
                    // The foot is sunk to -12 to hide the lower edge, and the top leans 25 metres
                    // outward.
                    return new(new(MathF.Cos(angle) * (reach + up * 25), up > 0 ? top : -12, MathF.Sin(angle) * (reach + up * 25)), color);
                }
                ridges.Quad(At(i + 1, 0), At(i, 0), At(i, 1), At(i + 1, 1));
            }
        }
        return ridges;
    }

    /// <summary>From the haze at the horizon up to the zenith, warm around the sun, with long clouds.</summary>
    private Shape Sky()
    {
        const int Columns = 90, Rows = 34;
        const float Distance = 520;
        var sky = new Shape();
        for (var row = 0; row < Rows; row++)
        {
            for (var column = 0; column < Columns; column++)
                sky.Quad(At(column, row), At(column, row + 1), At(column + 1, row + 1), At(column + 1, row));
        }
        // Stars hang 20 metres inside the dome, or it would hide them.
        return look.IsNight ? sky.Add(Stars(Distance - 20)) : sky;

        Corner At(int column, int row)
        {
            // Finer near the horizon, where one looks.
            var up = MathF.Pow(row / (float)Rows, 1.7f) * 1.66f - 0.09f;
            // The wrap gives the last column the very corners of the first. Row 0 is 0.09 radians
            // below the horizon, row 17 about 24 degrees up, and row 34 practically at the zenith.
            var (sine, cosine) = MathF.SinCos(column % Columns * MathF.Tau / Columns);
            var direction = new Vector3(cosine * MathF.Cos(up), MathF.Sin(up), sine * MathF.Cos(up));
            var color = Color.Mix(look.Haze, look.Heaven, MathF.Pow(Math.Clamp(direction.Y * 1.25f, 0, 1), 0.62f));
            // Light shines along the turned Z axis, so the sun stands the opposite way. Power 9
            // keeps its glow narrow; the clouds use 3 for a wider one.
            var sun = MathF.Max(0, Vector3.Dot(direction, -Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(look.Sun))));
            color = Color.Mix(color, look.Glow, MathF.Pow(sun, 9) * 0.75f);

            // Clouds lie flat: seen from below they draw out towards the horizon.
            var plane = new Vector2(direction.X, direction.Z) / (MathF.Max(direction.Y, 0) + 0.16f);
            // The 0.16 in the divisor keeps the plane finite: its length is 6.25 at the horizon
            // and shrinks to 0 overhead.
            var cloud = Noise.Hills(plane.X * 0.85f + 7, plane.Y * 1.5f, seed + 70);
            // Clouds fade in between 0.02 and 0.14 of direction.Y, so none touch the horizon.
            var cover = Smooth((cloud + 0.02f) / 0.5f) * Smooth((direction.Y - 0.02f) / 0.12f) * 0.8f;
            color = Color.Mix(color, Color.Mix(look.Cloud, look.Glow, MathF.Pow(sun, 3) * 0.7f), cover);
            return new(direction * Distance, color);
        }
    }

    /// <summary>Stars, and the moon where the light comes from.</summary>
    private Shape Stars(float distance)
    {
        // Starts on the negative Z axis and takes the sun's angles, which puts it where Sky has
        // its glow.
        var stars = Shape.Ball(look.Glow, 2).Scale(22).Move(0, 0, -distance + 24).Turn(look.Sun.X, look.Sun.Y, 0);
        for (var i = 0; i < 260; i++)
        {
            var (size, up) = (0.5f + Noise.Hash(i, 1, 0, seed), 10 + Noise.Hash(i, 2, 0, seed) * 60);
            // Higher stars are whiter: 0.48 of the way at 10 degrees, 0.9 at 60.
            var color = Color.Mix(look.Haze, Color.White, 0.4f + up / 120);
            var star = Shape.Fan(new(new(0, size, 0), color), new(new(size, -size, 0), color), new(new(-size, -size, 0), color));
            stars.Add(star.Move(0, 0, distance).Turn(-up, Noise.Hash(i, 3, 0, seed) * 360, 0));
        }
        return stars;
    }
}
