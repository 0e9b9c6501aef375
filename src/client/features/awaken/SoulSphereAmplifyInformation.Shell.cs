public partial class SoulSphereAmplifyInformation
{
    /// <summary>
    /// Takes enchant indices by slot, whereas the method below takes row indices.
    /// </summary>
    public void SetAmplifyList(int[] slotEnchantIndices) { }

    public void SetSoulSphereAmplifyList(int[] rowIndices) { }
}
