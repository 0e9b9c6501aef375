using Engine;

public partial class PetManager : SingletonBehaviour<PetManager>
{
    public int PetInventorySelectedPetSerial { get; set; }

    public bool IsEquippedItem(InvenItemClient item) => false;

    [Record]
    public sealed class PetLocation
    {
        [Record]
        public sealed class BySize
        {
            public SceneObject m_Small;
            public SceneObject m_Medium;
            public SceneObject m_Large;
            public SceneObject m_Unique;

            public SceneObject GetPetLocation(int petIndex) => m_Small;
        }

        public BySize m_Realm1 = new();
        public BySize m_Realm2 = new();

        public SceneObject? GetPetLocation(int realmIndex, int petIndex) => realmIndex switch
        {
            (int)E_REALM.TARSK => m_Realm1.GetPetLocation(petIndex),
            (int)E_REALM.HOLLIN => m_Realm2.GetPetLocation(petIndex),
            _ => null,
        };
    }

    public void PreloadEffects() { }

    public void RemvoePet(PetObject pet) => pet.Owner.Destroy();

    public int[] GetPetEquippedItemSerials(int petSerial) => [];

    public PetObject? CreatePet(ItemDataBlock.Handle itemData, CharacterObject owner) => null;

    public void CreatePetAsync(ItemDataBlock.Handle itemData, CharacterObject owner, LOAD_PRIORITY priority, Action<PetObject?> callback) => callback(null);

    public void ClearPetEquipments() { }

    public int GetPetSerialFrom(InvenItemClient item) => 0;

    public bool IsEquippedSlot(int petSerial, E_PET_EQUIP_SLOT slot) => false;

    public void AddCalcPetEquipStatusAll(StatusCollection status, int targetPetSerial, InvenItemClient? simulatingEquipItem) { }
}

public partial class PetObject : LivingObject
{
    public int PetIndex => LivingData.ID;

    public override LivingObjectTypes LivingObjectType => LivingObjectTypes.Pet;
    public override UserTypes UserType => UserTypes.NonUser;
    public override E_REALM Realm => E_REALM.NONE;

    public bool ChaseEnabled { get; set; }

    public enum PETSTATE
    {
        Emotion1 = 0,
        Emotion2 = 1,
        Emotion3 = 2,
        Idle = 8,
    }

    public AnimState AnimState => AnimState.Idle;
    public System.Numerics.Vector3 InvenPostion { get; set; }
    public float InvenOffset { get; set; }

    public void PlayAnim(PETSTATE state) { }

    public void ChangeScale(bool isPreview) { }
}
