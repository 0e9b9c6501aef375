/// <summary>The library that collects how well the game runs. Most builds come without it: then nothing is collected.</summary>
public static partial class Kesh
{
    public static void SetCategoryTag(string category, string tag, bool cache) { }
}
