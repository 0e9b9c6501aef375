public partial class SoulSphereAmplifyInformation
{
    public void SetAmplifyList(int[] slotEnchantIndices) { }
}
