public partial class SoulSphereAmplifyInformation
{
    /// <summary>
    /// Takes row indices of the amplify table, not enchant totals.
    /// </summary>
    public void SetSoulSphereAmplifyList(int[] rowIndices) { }

    /// <summary>
    /// Gives 0 for each sphere type, so a caller that adds it as a ratio gets no change.
    /// </summary>
    public float GetSoulSphereEnchantTotalRatio(E_CHARACTER_SOUL_SPHERE_SLOT sphereType) => 0;
}

public partial class SoulItemIndicatorInformation() : IndicatorInformation(IndicatorTarget.SoulItem, E_CONTENT_TYPE.SOUL_ITEM_INVENTORY)
{
    public void AddNewItem(InvenItemClient item) { }

    /// <summary>
    /// False for each serial, including those passed to AddNewItem.
    /// </summary>
    public bool IsNewItem(int serial) => false;
}
