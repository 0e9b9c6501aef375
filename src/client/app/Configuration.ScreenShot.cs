public partial class Configuration
{
    /// <summary>While a picture is taken, people keep their names.</summary>
    public static bool ShowNpcInfoScreenShotMode { get; set; } = true;

    /// <summary>The same for monsters and what can be gathered.</summary>
    public static bool ShowMonsterInfoScreenShotMode { get; set; } = true;
}
