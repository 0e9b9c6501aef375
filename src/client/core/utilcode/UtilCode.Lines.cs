/*
 * Builds a ring as a flat band of triangles around a point, at that point's height, and hands it
 * to a MeshVisual. Each call makes a new mesh, while the material is shared and the colour is set
 * on the visual.
 */
using System.Numerics;
using Engine;

public static partial class UtilCode
{
    public static class LineUtil
    {
        private static readonly Material Ink = new() { Shading = Shading.Unlit, Blending = Blending.Transparent, DoubleSided = true };

        /// <summary>Draws a ring that lies flat.</summary>
        /// <param name="thetaScale">From one corner to the next, in radians.</param>
        public static void DrawCircleLine(MeshVisual? line, Vector3 position, float radius, Color color, float lineWidth, float thetaScale)
        {
            if (!line.Exists())
                return;

            // The step must be above 0. A step of 0.1 gives 62 corners, so 63 pairs of vertices,
            // the last pair lying on the first.
            var corners = (int)(MathF.Tau / thetaScale);
            var vertices = new MeshVertex[(corners + 1) * 2];
            var indices = new List<int>(corners * 6);
            for (var i = 0; i <= corners; i++)
            {
                // The last one closes the ring, however short its piece is.
                var (sin, cos) = MathF.SinCos(i == corners ? MathF.Tau : i * thetaScale);
                var outward = new Vector3(cos, 0, sin);
                var inner = i * 2;
                vertices[inner] = Corner(position + outward * (radius - lineWidth / 2));
                vertices[inner + 1] = Corner(position + outward * (radius + lineWidth / 2));
                // Two triangles join this pair to the next one; the closing pair has no next.
                if (i < corners)
                    indices.AddRange([inner, inner + 1, inner + 2, inner + 2, inner + 1, inner + 3]);
            }
            line.Show(new Mesh(vertices, [.. indices]), Ink);
            line.Color = color;
        }

        private static MeshVertex Corner(Vector3 place) => new() { Position = place, Normal = Vector3.UnitY, Color = uint.MaxValue };
    }
}
