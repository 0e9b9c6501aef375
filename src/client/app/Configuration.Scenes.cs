public partial class Configuration
{
    /// <summary>The sun throws shadows.</summary>
    public static bool RealtimeLighting { get; set; } = true;

    /// <summary>Calls of other players are declined without a question.</summary>
    public static bool SummonRequestAutoDeny { get; set; }

    /// <summary>Brings the options of this device to bear on a new scene.</summary>
    public static void ApplyLocalConfig() { }

    public static void SceneQualitySetting() { }
}
