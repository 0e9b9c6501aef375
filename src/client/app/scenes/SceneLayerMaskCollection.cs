/*
 * Looks up each layer by name once, in the constructor, and keeps it as a bit; the group masks are
 * then joined from those bits, so single layers must be assigned before the groups that use them.
 */
using Engine;

/// <summary>The layers as bits, for casts and cameras.</summary>
public sealed class SceneLayerMaskCollection
{
    public SceneLayerMaskCollection()
    {
        UI = Bit("UI");
        Map = Bit("Map");
        NPC = Bit("NPC");
        MapObject = Bit("Map_Object");
        MapCollision = Map | MapObject;
        Character = Bit("Character");
        Bot = Bit("Bot");
        Boss = Bit("Boss");
        NormalMonster = Bit("Monster");
        Monster = Boss | NormalMonster;
        LivingObject = Monster | Character | Bot;
        AllCollision = LivingObject | MapCollision;
        IgnoreAllLayerIndex = Layers.IndexOf("IgnoreAll");
        // The shift binds tighter than the or: with index 5 this adds 32 to the living objects,
        // not the number 5.
        LivingObjectAndIgnores = LivingObject | 1 << IgnoreAllLayerIndex;
    }

    /// <summary>
    /// The groups are computed once, so setting a single mask later does not change a group that
    /// contains it.
    /// </summary>
    public int UI { get; set; }
    public int Map { get; set; }
    public int NPC { get; set; }
    public int MapObject { get; set; }
    public int MapCollision { get; set; }
    public int Character { get; set; }
    public int Bot { get; set; }
    public int Boss { get; set; }
    public int NormalMonster { get; set; }
    public int Monster { get; set; }
    public int LivingObject { get; set; }
    public int AllCollision { get; set; }

    /// <summary>A layer's number, not its bit.</summary>
    public int IgnoreAllLayerIndex { get; set; }
    public int LivingObjectAndIgnores { get; set; }

    /// <summary>The last bit for a layer that there is not.</summary>
    private static int Bit(string layer) => 1 << Layers.IndexOf(layer);
}
