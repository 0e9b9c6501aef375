/// <summary>The tags of what stands in a field.</summary>
public static class GameObjectTag
{
    public const string Player = "PlayerCharacter";
    public const string Monster = "Monster";
    public const string Bot = "Bot";
    public const string ControllableObject = "ControllableObject";
    public const string NPC = "NPC";
}
