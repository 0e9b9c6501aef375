using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>Scenery is a few meshes in many places: alike items that follow each other in the drawing order take one call.</summary>
internal sealed unsafe partial class GlRenderer
{
    private const int FirstPlaceRow = 6, PlaceRows = 3;

    private Run[] runs = new Run[256];
    private Vector4[] placeRows = new Vector4[256 * PlaceRows];
    private int placeCount;
    private uint placeBuffer;
    private int placeCapacity;

    public int DrawCalls { get; private set; }

    /// <summary>Finds what can be drawn together, and sends all its places to the graphics card at once.</summary>
    /// <param name="view">Whose subject must not be hidden; missing for shadows.</param>
    private void FindRuns(ReadOnlySpan<DrawItem> items, int count, View? view)
    {
        if (runs.Length < order.Length)
            runs = new Run[order.Length];
        placeCount = 0;
        for (var i = 0; i < count; i += runs[i].Length)
            runs[i] = RunFrom(items, i, count, view);
        if (placeCount > 0)
            UploadPlaces();
    }

    private Run RunFrom(ReadOnlySpan<DrawItem> items, int start, int count, View? view)
    {
        var first = placeCount;
        if (order[start] < 0)
            return new(1, first, 0);

        ref readonly var item = ref items[order[start]];
        if (item.Places is { } places)
        {
            for (var i = 0; i < item.PlaceCount; i++)
            {
                if (view is null || IsInPicture(item.Mesh, places[i], view))
                    AddPlace(places[i]);
            }
            return new(1, first, placeCount - first);
        }

        var end = start + 1;
        if (CanBeJoined(item, view))
        {
            while (end < count && order[end] >= 0 && levels[order[end]] == levels[order[start]] && IsAlike(item, items[order[end]]) && CanBeJoined(items[order[end]], view))
                end++;
        }
        if (end == start + 1)
            return new(1, first, 0);

        for (var i = start; i < end; i++)
            AddPlace(items[order[i]].Place);
        return new(end - start, first, end - start);
    }

    /// <summary>With room for what the wind does to it.</summary>
    private static bool IsInPicture(Mesh mesh, in Matrix4x4 place, View view) =>
        view.Sees(Vector3.Transform(mesh.Bounds.Center, place), mesh.Bounds.Radius * SizeOf(place) + 0.5f);

    private static bool CanBeJoined(in DrawItem item, View? view) =>
        item.Bones is null && item.Surface is null && item.Places is null && item.Values is null && (view is null || !MayHideSubject(item, view));

    private static bool IsAlike(in DrawItem one, in DrawItem other) =>
        one.Mesh == other.Mesh && one.Part == other.Part && one.Material == other.Material && one.Color == other.Color;

    private void AddPlace(in Matrix4x4 place)
    {
        if ((placeCount + 1) * PlaceRows > placeRows.Length)
            Array.Resize(ref placeRows, placeRows.Length * 2);
        ToRows(place, placeRows.AsSpan(placeCount * PlaceRows, PlaceRows));
        placeCount++;
    }

    private void UploadPlaces()
    {
        if (placeCount > placeCapacity)
        {
            if (placeBuffer != 0)
                Rlgl.UnloadVertexBuffer(placeBuffer);
            placeCapacity = placeRows.Length / PlaceRows;
            placeBuffer = Rlgl.LoadVertexBuffer(null, placeRows.Length * sizeof(Vector4), true);
        }
        fixed (Vector4* data = placeRows)
            Rlgl.UpdateVertexBuffer(placeBuffer, data, placeCount * PlaceRows * sizeof(Vector4), 0);
    }

    private void DrawRun(in DrawItem item, in Run run, int level)
    {
        var (mesh, part) = (item.Mesh, PartOf(item, level));
        if (part.IndexCount == 0)
            return;

        Prepare(mesh);
        Rlgl.EnableVertexArray(mesh.Array);
        Rlgl.EnableVertexBuffer(placeBuffer);
        for (var row = 0; row < PlaceRows; row++)
        {
            Attribute((uint)(FirstPlaceRow + row), 4, Rlgl.FLOAT, PlaceRows * sizeof(Vector4), (run.FirstPlace * PlaceRows + row) * sizeof(Vector4));
            Rlgl.SetVertexAttributeDivisor((uint)(FirstPlaceRow + row), 1);
        }

        DrawCalls++;
        if (mesh.IndexBuffer != 0)
            Rlgl.DrawVertexArrayElementsInstanced(part.FirstIndex, part.IndexCount, null, run.Places);
        else
            Rlgl.DrawVertexArrayInstanced(part.FirstIndex, part.IndexCount, run.Places);
        // Who draws the mesh alone next has no places.
        for (var row = 0; row < PlaceRows; row++)
            Rlgl.DisableVertexAttribute((uint)(FirstPlaceRow + row));
    }

    /// <param name="Length">How many items of the order it takes.</param>
    /// <param name="Places">How many places it sends; 0 for one item that is drawn by itself.</param>
    private readonly record struct Run(int Length, int FirstPlace, int Places);
}
