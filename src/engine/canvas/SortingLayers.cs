namespace Engine;

/// <summary>The named layers in which canvases are drawn, the first one at the back. The game sets them once.</summary>
public static class SortingLayers
{
    private static string[] names = ["Default"];

    public static IReadOnlyList<string> Names => names;

    public static void Set(params string[] inOrder)
    {
        ArgumentOutOfRangeException.ThrowIfZero(inOrder.Length);
        names = inOrder;
    }

    /// <summary>0, the first layer, for a name that there is not.</summary>
    public static int IndexOf(string name) => Math.Max(0, Array.IndexOf(names, name));
}
