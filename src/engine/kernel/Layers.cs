namespace Engine;

/// <summary>Names of the layers that objects lie in. The game gives them once.</summary>
public static class Layers
{
    public const int Count = 32;

    private static readonly string[] Names = [.. Enumerable.Repeat("", Count)];

    static Layers() => Names[0] = "Default";

    public static void Set(int layer, string name) => Names[layer] = name;

    /// <summary>−1 for a name that there is not.</summary>
    public static int IndexOf(string name) => name.Length == 0 ? -1 : Array.IndexOf(Names, name);
}
