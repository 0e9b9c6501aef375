public partial class PetManager
{
    public int[] GetPetEquippedItemSerials(int petSerial) => [];
}
