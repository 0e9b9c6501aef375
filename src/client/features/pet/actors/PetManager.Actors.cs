/*
 * Builds the actor of a pet from its item and takes it back into a pool afterwards. CreatePet
 * chooses the full or the simpler model by the owner, takes a body from the pool or clones a new
 * one, and sets it up for the item. CreatePetAsync loads the model first and then goes through the
 * same CreatePet. RemvoePet returns the body under the name by which the next CreatePet looks for
 * it.
 */
using Engine;
using static GameResourceManager;

// Pets are built from their items, and kept for a while after they went to be used again.
public sealed partial class PetManager
{
    public const float INSTANCE_DESTROY_TIME = 60;

    private const string PrefabFolder = "Pet/Prefab/", SimplerSuffix = "_LOW_LOD1";

    private static GameResourceManager Resources => GameResourceManager.instance;

    public static bool IsPetHighQuality(CharacterTypes characterType) =>
        characterType is CharacterTypes.Player or CharacterTypes.Preview or CharacterTypes.SkillAnimationView or CharacterTypes.FieldPreview;

    /// <summary>
    /// A prefab "Cat" becomes "Cat_LOW_LOD1" for a pet that need not be of high quality.
    /// </summary>
    public static string GetPetLODPrefabName(string name, bool isPetHighQuality) => isPetHighQuality ? name : name + SimplerSuffix;

    public void PreloadEffects() => EffectManager.instance.PreloadPrefab(EFFECT_PRELOAD_1, LOAD_PRIORITY.EFFECT);

    /// <summary>Null when the pet has no model.</summary>
    /// <param name="owner">None for a pet on a screen.</param>
    public PetObject? CreatePet(ItemDataBlock.Handle itemData, CharacterObject? owner)
    {
        var isHighQuality = IsHighQuality(owner);
        var simpler = GetPetLODPrefabName(itemData.PrefabName, isHighQuality);
        var pet = CreatePet(simpler);
        // Not every pet need have a simpler model, so the full one stands in for it. When both
        // names are the same, a second try would find nothing new.
        if (!pet.Exists() && simpler != itemData.PrefabName)
            pet = CreatePet(itemData.PrefabName);
        if (!pet.Exists())
            return null;

        pet.InitComponent_Pet();
        pet.CreateEffectController();
        pet.InitPet(itemData, owner, isHighQuality);
        // RemvoePet switched a body from the pool off, so it has to be switched on again.
        pet.Owner.Active = true;
        return pet;
    }

    /// <summary>Calls back in any case; at once when the model is there.</summary>
    public void CreatePetAsync(ItemDataBlock.Handle itemData, CharacterObject owner, LOAD_PRIORITY priority, Action<PetObject?> callback)
    {
        var simpler = GetPetLODPrefabName(itemData.PrefabName, IsHighQuality(owner));
        Resources.LoadAsync<SceneObject>(PrefabFolder + simpler, priority, (_, found) =>
        {
            // Only when the simpler model is missing is the full one loaded as well, so that
            // CreatePet finds it when it falls back.
            if (found is not null || simpler == itemData.PrefabName)
                callback(CreatePet(itemData, owner));
            else
                Resources.LoadAsync<SceneObject>(PrefabFolder + itemData.PrefabName, priority, (_, _) => callback(CreatePet(itemData, owner)));
        });
    }

    /// <summary>Takes a pet back.</summary>
    public void RemvoePet(PetObject pet)
    {
        pet.ClearPet();
        pet.Owner.Active = false;
        Resources.ReturnInstanceToPool(pet.Owner.Name, pet.Owner, InstancePoolTypes.Pet, INSTANCE_DESTROY_TIME);
    }

    private static bool IsHighQuality(CharacterObject? owner) => !owner.Exists() || IsPetHighQuality(owner.CharacterType);

    private static PetObject? CreatePet(string name)
    {
        // The pattern with var also matches null, so an empty pool leads into the block that
        // clones a new body.
        if (Resources.GetInstanceFromPool(name, InstancePoolTypes.Pet)?.Instance is var body && !body.Exists())
        {
            body = Resources.LoadFromPoolClonedInstance<SceneObject>(PrefabFolder + name, PoolTypes.Pet)?.Instance;
            if (!body.Exists())
                return null;
            (body.Name, body.LocalAngles) = (name, new(0, 180, 0));
        }
        return body.GetOrAddComponent<PetObject>();
    }
}
