public sealed partial class SceneManager
{
    /// <summary>Heights of the ground at whole metres.</summary>
    public sealed class TerrainCustomData
    {
        public float m_left;
        public float m_top;
        public float m_right;
        public float m_bottom;

        /// <summary>By x from the left and z from the bottom.</summary>
        public float[,] m_heights = new float[0, 0];

        /// <summary>Four whole numbers for the sides, then columns, rows and heights.</summary>
        /// <exception cref="InvalidDataException">The bytes hold fewer heights than they say.</exception>
        public void Load(byte[] bytes)
        {
            using var reader = new BinaryReader(new MemoryStream(bytes));
            (m_left, m_top, m_right, m_bottom) = (reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());
            var (columns, rows) = (reader.ReadInt32(), reader.ReadInt32());
            if (columns < 0 || rows < 0 || (long)columns * rows * sizeof(float) > bytes.Length - reader.BaseStream.Position)
                throw new InvalidDataException($"no room for {columns} x {rows} heights in {bytes.Length} bytes");

            m_heights = new float[columns, rows];
            Buffer.BlockCopy(bytes, (int)reader.BaseStream.Position, m_heights, 0, m_heights.Length * sizeof(float));
        }

        /// <summary>The height between four points; false beyond the last of them.</summary>
        public bool GetInterpolatedHeight(float fX, float fZ, out float height)
        {
            height = 0;
            var (x, z) = (fX - m_left, fZ - m_bottom);
            var (column, row) = ((int)x, (int)z);
            if (x < 0 || z < 0 || column + 1 >= m_heights.GetLength(0) || row + 1 >= m_heights.GetLength(1))
                return false;

            // Each square is two triangles that meet where both parts are equal.
            var (u, v) = (x - column, z - row);
            var (near, far) = (m_heights[column, row], m_heights[column + 1, row + 1]);
            if (u >= v)
            {
                var right = m_heights[column + 1, row];
                height = right + (near - right) * (1 - u) + (far - right) * v;
            }
            else
            {
                var top = m_heights[column, row + 1];
                height = top + (far - top) * u + (near - top) * (1 - v);
            }
            return true;
        }
    }
}
