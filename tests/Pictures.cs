namespace Tests;

/// <summary>Pictures that a test keeps for people to look at.</summary>
public static class Pictures
{
    private static readonly string Folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "../../../../build/pictures")).FullName;

    public static string PathOf(string name) => Path.Combine(Folder, name);
}
