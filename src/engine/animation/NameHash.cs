using System.Collections.Concurrent;

namespace Engine;

/// <summary>The number by which animators know parameters, states and transitions. It never changes; 0 stands for no name.</summary>
public static class NameHash
{
    private static readonly ConcurrentDictionary<int, string> Names = [];

    public static int Of(ReadOnlySpan<char> name)
    {
        if (name.IsEmpty)
            return 0;

        var hash = 2166136261u;
        foreach (var letter in name)
            hash = (hash ^ letter) * 16777619u;
        if (!Names.ContainsKey((int)hash))
            Names[(int)hash] = name.ToString();
        return (int)hash;
    }

    /// <summary>For messages: the name that gave this number.</summary>
    internal static string NameOf(int hash) => Names.GetValueOrDefault(hash, $"#{hash}");
}
