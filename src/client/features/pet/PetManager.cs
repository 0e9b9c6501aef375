using Engine;

/// <summary>The pets that walk with the characters.</summary>
public partial class PetManager : SingletonBehaviour<PetManager>
{
    /// <summary>Where pets stand on a stage, by realm.</summary>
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

            /// <summary>For the size of a pet; small for one that there is not.</summary>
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
}

/// <summary>A pet in a scene.</summary>
public partial class PetObject : LivingObject
{
    /// <summary>Its kind; 0 when unknown.</summary>
    public int PetIndex => LivingData.ID;

    public override LivingObjectTypes LivingObjectType => LivingObjectTypes.Pet;
    public override UserTypes UserType => UserTypes.NonUser;
    public override E_REALM Realm => E_REALM.NONE;
}
