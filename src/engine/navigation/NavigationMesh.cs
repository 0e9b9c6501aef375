using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Where one can walk: triangles with an area number each. Triangles are neighbours when they share a whole edge.
/// </summary>
public sealed class NavigationMesh
{
    /// <summary>Area numbers are bits of a mask.</summary>
    public const int AreaCount = 32;

    private const uint Mark = 0x3156414E; // "NAV1"

    /// <param name="points">The corners of all triangles.</param>
    /// <param name="corners">Three places in <paramref name="points"/> for each triangle, in either direction of turn.</param>
    /// <param name="areas">An area number, 0 to 31, for each triangle.</param>
    public NavigationMesh(Vector3[] points, int[] corners, byte[] areas)
    {
        if (corners.Length != areas.Length * 3)
            throw new ArgumentException("there must be three corners and one area for each triangle");
        if (Array.Exists(corners, corner => corner < 0 || corner >= points.Length))
            throw new ArgumentException("a triangle has a corner that does not exist");
        if (Array.Exists(areas, area => area >= AreaCount))
            throw new ArgumentException($"area numbers end at {AreaCount - 1}");

        Points = points;
        Corners = corners;
        Areas = areas;
    }

    public Vector3[] Points { get; }
    public int[] Corners { get; }
    public byte[] Areas { get; }

    /// <exception cref="InvalidDataException">The stream holds something else, or is damaged.</exception>
    public static NavigationMesh Read(Stream stream)
    {
        using var reader = new BinaryReader(stream, System.Text.Encoding.UTF8, leaveOpen: true);
        try
        {
            if (reader.ReadUInt32() != Mark)
                throw new InvalidDataException("not a navigation mesh");

            var points = ReadAll<Vector3>(reader, reader.ReadInt32());
            var triangles = reader.ReadInt32();
            return new(points, ReadAll<int>(reader, triangles * 3), ReadAll<byte>(reader, triangles));
        }
        catch (Exception exception) when (exception is ArgumentException or EndOfStreamException)
        {
            throw new InvalidDataException($"a damaged navigation mesh: {exception.Message}", exception);
        }
    }

    public void Write(Stream stream)
    {
        using var writer = new BinaryWriter(stream, System.Text.Encoding.UTF8, leaveOpen: true);
        writer.Write(Mark);
        writer.Write(Points.Length);
        writer.Write(MemoryMarshal.AsBytes<Vector3>(Points));
        writer.Write(Areas.Length);
        writer.Write(MemoryMarshal.AsBytes<int>(Corners));
        writer.Write(Areas);
    }

    private static unsafe T[] ReadAll<T>(BinaryReader reader, int count) where T : unmanaged
    {
        // In pieces, so that a damaged count ends with the stream and not with the memory.
        const int Piece = 1 << 16;
        if (count < 0)
            throw new InvalidDataException("a negative count");

        var items = new T[Math.Min(count, Piece)];
        for (var read = 0; read < count; read = items.Length)
        {
            if (read > 0)
                Array.Resize(ref items, Math.Min(count, read * 2));
            reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan(read)));
        }
        return items;
    }
}
