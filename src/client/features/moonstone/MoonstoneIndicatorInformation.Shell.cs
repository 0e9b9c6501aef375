public partial class MoonstoneIndicatorInformation() : IndicatorInformation(IndicatorTarget.Moonstone, E_CONTENT_TYPE.MOONSTONE)
{
    /// <summary>
    /// Records nothing, which is why both queries below can answer false whatever the item.
    /// </summary>
    public void AddNewItem(InvenItemClient item) { }

    public bool IsNewMoonstone(InvenItemClient item) => false;

    public bool IsNewMoonstoneMaterialItem(InvenItemClient item) => false;
}
