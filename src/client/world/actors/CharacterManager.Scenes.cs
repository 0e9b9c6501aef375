using Engine;

public partial class CharacterManager
{
    /// <summary>Tells which actors are near enough to be shown.</summary>
    public ViewAgent? ViewAgent { get; private set; }
    public CharacterViewAgent? CharacterViewAgent { get; private set; }

    /// <summary>Puts a character together; that of the player becomes <see cref="Player"/>.</summary>
    public CharacterObject? CreateCharacter(CharacterObjectData? data, CharacterTypes type, bool highQualityModel, bool loadPartyObj) =>
        null;

    public void DestroyCharacter(SceneObject character, bool destroyParts) => character.Destroy();
}

/// <summary>Follows the player and meets whatever comes near.</summary>
public partial class ViewAgent : Component;

public partial class CharacterViewAgent : Component
{
    public float Radius { get; set; }
}
