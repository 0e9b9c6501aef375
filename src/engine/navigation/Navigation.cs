using System.Numerics;

namespace Engine;

/// <summary>Asks the loaded navigation mesh. An area mask has a bit for each area number, −1 means all. Without a mesh nothing is found.</summary>
public static class Navigation
{
    private static NavigationSystem? System => NavigationSystem.Running;

    /// <summary>The nearest point of the mesh within a radius; with a radius of 0 only the point itself, when it lies on the mesh.</summary>
    public static bool FindNearest(Vector3 point, float radius, int areas, out Vector3 nearest)
    {
        nearest = default;
        if (System?.Ground is not { } ground || !ground.Locate(point, radius, areas, out var spot))
            return false;

        nearest = spot.Point;
        return true;
    }

    /// <summary>Fills a path with the way from one point to another; false when one of them is off the mesh.</summary>
    public static bool FindPath(Vector3 from, Vector3 to, int areas, NavigationPath path)
    {
        path.Clear();
        System?.Search?.Find(from, to, areas, path);
        return path.Status != PathStatus.Invalid;
    }
}
