using System.Numerics;

namespace Engine;

/// <summary>Finds cells of a navigation mesh by place: a grid of squares on the map.</summary>
internal sealed class CellGrid
{
    private const int MostPerSide = 1024;

    private readonly float left, bottom, size;
    private readonly int columns, rows;

    // The cells in square i are those from starts[i] up to starts[i + 1].
    private readonly int[] starts;
    private readonly int[] items;

    /// <summary>Of the cells with numbers from <paramref name="first"/> up to <paramref name="end"/>.</summary>
    public CellGrid(Cell[] cells, int first, int end)
    {
        var (min, max) = (new Vector3(float.PositiveInfinity), new Vector3(float.NegativeInfinity));
        foreach (ref var cell in cells.AsSpan(first..end))
        {
            min = Vector3.Min(min, cell.Min);
            max = Vector3.Max(max, cell.Max);
        }

        var extent = first == end ? Vector3.Zero : max - min;
        (left, bottom) = first == end ? (0, 0) : (min.X, min.Z);
        // About two cells in a square, were they spread evenly.
        size = MathF.Max(1, MathF.Sqrt(extent.X * extent.Z * 2 / Math.Max(1, end - first)));
        size = MathF.Max(size, MathF.Max(extent.X, extent.Z) / MostPerSide);
        columns = 1 + (int)(extent.X / size);
        rows = 1 + (int)(extent.Z / size);

        starts = new int[columns * rows + 1];
        foreach (var (square, _) in Squares(cells, first, end))
            starts[square + 1]++;
        for (var i = 1; i < starts.Length; i++)
            starts[i] += starts[i - 1];

        items = new int[starts[^1]];
        var next = starts.AsSpan(0, columns * rows).ToArray();
        foreach (var (square, cell) in Squares(cells, first, end))
            items[next[square]++] = cell;
    }

    /// <summary>The side of a square: a good first reach for a search.</summary>
    public float Size => size;

    /// <summary>Adds the cells around a point, large ones more than once. False when there are no others left.</summary>
    public bool Find(Vector3 point, float reach, List<int> found)
    {
        var (firstColumn, firstRow) = SquareOf(point.X - reach, point.Z - reach);
        var (lastColumn, lastRow) = SquareOf(point.X + reach, point.Z + reach);
        for (var row = Math.Max(firstRow, 0); row <= Math.Min(lastRow, rows - 1); row++)
        {
            var (first, last) = (row * columns + Math.Max(firstColumn, 0), row * columns + Math.Min(lastColumn, columns - 1));
            if (first <= last)
                found.AddRange(items.AsSpan(starts[first]..starts[last + 1]));
        }
        return firstColumn > 0 || firstRow > 0 || lastColumn < columns - 1 || lastRow < rows - 1;
    }

    private (int Column, int Row) SquareOf(float x, float z)
    {
        // What is further away than any map counts as at its edge.
        const float Far = 1e6f;
        return ((int)MathF.Floor(Math.Clamp((x - left) / size, -Far, Far)), (int)MathF.Floor(Math.Clamp((z - bottom) / size, -Far, Far)));
    }

    private IEnumerable<(int Square, int Cell)> Squares(Cell[] cells, int first, int end)
    {
        for (var cell = first; cell < end; cell++)
        {
            var (min, max) = (cells[cell].Min, cells[cell].Max);
            var (firstColumn, firstRow) = SquareOf(min.X, min.Z);
            var (lastColumn, lastRow) = SquareOf(max.X, max.Z);
            for (var row = firstRow; row <= Math.Min(lastRow, rows - 1); row++)
            {
                for (var column = firstColumn; column <= Math.Min(lastColumn, columns - 1); column++)
                    yield return (row * columns + column, cell);
            }
        }
    }
}
