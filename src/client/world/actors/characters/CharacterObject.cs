using Engine;

/// <summary>A character: the player's own, another player's, or one that a page shows.</summary>
public partial class CharacterObject : LivingObject
{
    public CharacterTypes CharacterType { get; set; }
    public CharacterObjectData CharacterData => (CharacterObjectData)LivingData;

    public override LivingObjectTypes LivingObjectType => LivingObjectTypes.Character;
    public override UserTypes UserType => CharacterType is CharacterTypes.Player or CharacterTypes.NetPlayer ? UserTypes.User : UserTypes.NonUser;
    public override E_REALM Realm => (E_REALM)(CharacterData.Record?.Realm ?? 0);
    public override bool IsAttackable => Controllers?.LivingObjectUtilityController.AIState != AIStateTypes.MovieSceneWait;

    /// <summary>The player's name for it.</summary>
    public override string Name
    {
        get => LivingData is null ? base.Name : CharacterData.CharacterNick;
        set => base.Name = value;
    }

    /// <summary>The model, which the template brings.</summary>
    public SceneObject? BaseModelObject => Owner.FindPath("Object/Model");

    /// <summary>Where the character hears from.</summary>
    public SceneObject? HeadTransform => Owner.FindPath("Head");

    public PetObject? PetObject { get; private set; }

    /// <summary>The player has just come back; it goes by itself.</summary>
    public bool PlayerReconnectFlagInField { get; set; }

    public override bool IsPlayer() => CharacterManager.instance is var characters && characters.Exists() && characters.Player == this;

    /// <summary>Shows the pet that the character has with it.</summary>
    public void LoadPreviewPetObject() { }

    public void ReconnectedInField_NetPlayer() { }

    public void DisconnectedInField_NetPlayer() { }
}
