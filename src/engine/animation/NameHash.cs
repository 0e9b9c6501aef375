namespace Engine;

/// <summary>The number by which animators know parameters, states and transitions. It never changes; 0 stands for no name.</summary>
public static class NameHash
{
    public static int Of(ReadOnlySpan<char> name)
    {
        if (name.IsEmpty)
            return 0;

        var hash = 2166136261u;
        foreach (var letter in name)
            hash = (hash ^ letter) * 16777619u;
        return (int)hash;
    }
}
