public partial class PetManager
{
    public void PreloadEffects() { }

    public void RemvoePet(PetObject pet) => pet.Owner.Destroy();

    public PetObject? CreatePet(ItemDataBlock.Handle itemData, CharacterObject owner) => null;

    public void CreatePetAsync(ItemDataBlock.Handle itemData, CharacterObject owner, LOAD_PRIORITY priority, Action<PetObject?> callback) => callback(null);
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
