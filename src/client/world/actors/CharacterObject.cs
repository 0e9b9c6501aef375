/// <summary>A player's character, the player's own too.</summary>
public partial class CharacterObject : LivingObject
{
    public CharacterTypes CharacterType { get; set; }
    public CharacterObjectData CharacterData => (CharacterObjectData)LivingData;

    /// <summary>The player has just come back; it goes by itself.</summary>
    public bool PlayerReconnectFlagInField { get; set; }

    public void ReconnectedInField_NetPlayer() { }

    public void DisconnectedInField_NetPlayer() { }
}
