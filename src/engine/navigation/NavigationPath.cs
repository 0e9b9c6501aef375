using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

public enum PathStatus
{
    Complete,

    /// <summary>The goal cannot be reached; the path ends at the reachable point nearest to it.</summary>
    Partial,

    /// <summary>One end is off the mesh; there are no corners.</summary>
    Invalid,
}

/// <summary>The way between two points, kept and filled anew by its owner: the start, each turn, the end.</summary>
public sealed class NavigationPath
{
    private readonly List<Vector3> corners = [];

    public PathStatus Status { get; internal set; } = PathStatus.Invalid;

    /// <summary>Number of corners: 2 when the way is free, 1 when start and end are one point.</summary>
    public int Count => corners.Count;

    public Vector3 this[int index] => corners[index];

    /// <summary>The length of the way, as the corners tell it.</summary>
    public float Length => LengthFrom(0);

    /// <summary>Copies as many corners as fit and returns how many these are.</summary>
    public int CopyTo(Span<Vector3> target)
    {
        var count = Math.Min(target.Length, corners.Count);
        CollectionsMarshal.AsSpan(corners)[..count].CopyTo(target);
        return count;
    }

    public void Clear()
    {
        corners.Clear();
        Status = PathStatus.Invalid;
    }

    internal float LengthFrom(int first)
    {
        var length = 0f;
        for (var i = first + 1; i < corners.Count; i++)
            length += Vector3.Distance(corners[i - 1], corners[i]);
        return length;
    }

    internal void Add(Vector3 corner)
    {
        if (corners.Count == 0 || Vector3.DistanceSquared(corners[^1], corner) > 1e-8f)
            corners.Add(corner);
    }

    internal void RemoveAt(int index) => corners.RemoveAt(index);

    internal void Take(NavigationPath other)
    {
        corners.Clear();
        corners.AddRange(other.corners);
        Status = other.Status;
    }
}
