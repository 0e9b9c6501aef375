using Engine;

public partial class CharacterObject
{
    public E_REALM Realm => (E_REALM)(CharacterDataTable.instance.GetItemFromPool(CharacterData.ID)?.Realm ?? 0);

    /// <summary>Where the character hears from.</summary>
    public SceneObject? HeadTransform => null;

    public PetObject? PetObject { get; private set; }

    /// <summary>Shows the pet that the character has with it.</summary>
    public void LoadPreviewPetObject() { }
}
