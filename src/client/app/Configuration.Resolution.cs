public partial class Configuration
{
    public enum BasicOption
    {
        LOW = 0,
        MIDDLE = 1,
        HIGH = 2,
        VERYHIGH = 3,
    }

    /// <summary>Setting it sizes what the scene is drawn into.</summary>
    public static BasicOption ScreenResolution { get; set; } = BasicOption.HIGH;
}
