using System.Numerics;
using Engine;

/// <summary>Reads an agent's path without allocating. The result is shared and valid until the next call.</summary>
public static class NavMeshAgentExtension
{
    private static readonly NavigationPath SharedPath = new();

    public static NavigationPath GetPathNonAlloc(this NavigationAgent agent)
    {
        agent.CopyPath(SharedPath);
        return SharedPath;
    }
}

/// <summary>Reads a path's corners without allocating. The array is shared and valid until the next call.</summary>
public static class NavMeshPathExtension
{
    private static Vector3[] sharedCorners = new Vector3[128];

    /// <returns>How many entries of <paramref name="result"/> are corners.</returns>
    public static int GetCornersLessAlloc(this NavigationPath path, out Vector3[] result)
    {
        if (path.Count > sharedCorners.Length)
            sharedCorners = new Vector3[path.Count * 2];
        result = sharedCorners;
        return path.CopyTo(result);
    }
}
