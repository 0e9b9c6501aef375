public partial class Configuration
{
    /// <summary>The character walks by itself to what the player picks on the world map.</summary>
    public static bool AutoMoveWorldMap { get; set; }
}
