/// <summary>An attempt at an item's next enchant level, for gold, one material and, if the player likes, scrolls.</summary>
public abstract class ItemGrowInfo_Enchant : ItemGrowInfo_FixedMaterial
{
    public int HasMaterialCount => Step is { } step ? HeldCount(step.Material) : 0;
    public int NeedMaterialCount => Step?.MaterialCount ?? 0;
    public int HasScrollCount => Step is { } step ? HeldCount(step.Scroll) : 0;
    public int NeedScrollCount => Step?.ScrollCount ?? 0;
    public bool HasEnoughMaterial => Step is { } step && IsObtainable(step.Material, step.MaterialCount);
    public override bool CanGrow => base.CanGrow && HasEnoughMaterial;

    /// <summary>Null while no item is chosen.</summary>
    protected abstract Needs? Step { get; }

    protected bool HasEnoughScrolls => Step is { ScrollCount: > 0 } step && IsObtainable(step.Scroll, step.ScrollCount);

    public InvenItemClient? GetExpectInvenItem()
    {
        var expected = MainItem is null ? null : InvenItemClient.Create(MainItem);
        if (expected is not null && Step is not null)
            expected.enchant_level++;
        return expected;
    }

    protected readonly record struct Needs(int Material, int MaterialCount, int Scroll, int ScrollCount);
}
