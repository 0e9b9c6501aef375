namespace Engine;

/// <summary>
/// Tells of names that content or code asks for and that there are not. The game goes on without them, and nobody would
/// notice that something does not show, move or sound.
/// </summary>
public static class MissingContent
{
    public const string Warning = "There is no ";

    private static readonly HashSet<string> Told = [];

    /// <summary>Once for each.</summary>
    public static void Warn(string what)
    {
        lock (Told)
        {
            if (!Told.Add(what))
                return;
        }
        Log.Warning(Warning + what);
    }
}
