public partial class PetManager
{
    public int[] GetPetEquippedItemSerials(int petSerial) => [];

    public PetObject? CreatePet(ItemDataBlock.Handle itemData, CharacterObject owner) => null;

    public void CreatePetAsync(ItemDataBlock.Handle itemData, CharacterObject owner, LOAD_PRIORITY priority, Action<PetObject?> callback) => callback(null);

    public void ClearPetEquipments() { }
}
