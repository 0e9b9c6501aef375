using Engine;

/// <summary>The layers of what stands in the world. Their numbers are fixed, for tables and maps hold masks of them.</summary>
public static class GameLayers
{
    private const int First = 4;

    private static readonly string[] Names =
        ["Water", "UI", "Map", "NPC", "Map_Object", "Character", "Monster", "Boss", "Bot", "IgnoreAll", "FieldMaterial", "Map_Grass", "Map_Tree", "Map_Overlay"];

    /// <summary>Makes them known to the engine, before the first template is read.</summary>
    public static void Name()
    {
        for (var i = 0; i < Names.Length; i++)
            Layers.Set(First + i, Names[i]);
    }
}
