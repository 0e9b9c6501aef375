using System.Net.NetworkInformation;
using Engine;

/// <summary>
/// What the options set on the device. A desktop has neither a sleeping screen nor streamed textures; such settings are
/// only kept here.
/// </summary>
public static class Device
{
    public enum Reachability
    {
        None = 0,
        Carrier = 1,
        LocalNetwork = 2,
    }

    public const int NeverSleep = -1;
    public const int SleepAsSystemSays = -2;

    /// <summary>Seconds until the screen sleeps, or one of the two above.</summary>
    public static int SleepTimeout { get; set; } = SleepAsSystemSays;

    /// <summary>Which of the engine's stages of quality the scene is drawn with.</summary>
    public static int QualityLevel { get; set; } = 7;

    /// <summary>What each stage of quality loads of distant textures; missing for those that load them whole.</summary>
    public static Dictionary<int, TextureStreaming> TextureStreaming { get; } = [];

    /// <summary>The device's model, by which tables and the environment document know it.</summary>
    public static string Model { get; set; } = OperatingSystem.IsWindows() ? "Windows PC" : OperatingSystem.IsMacOS() ? "Mac" : "Linux PC";

    public static string GraphicsInterface => "OpenGL";

    /// <summary>A phone or tablet: its screen sleeps, and it gets messages while the game is closed.</summary>
    public static bool IsHandheld => Platform.Current is PlatformKind.Android or PlatformKind.IPhone;

    public static bool CanVibrate => IsHandheld && !Model.Contains("iPad", StringComparison.Ordinal);

    /// <summary>Frames per second at most; 0 sets no limit.</summary>
    public static int TargetFrameRate
    {
        get => GameClient.Display.FrameCap;
        set => GameClient.Display.FrameCap = value;
    }

    public static Reachability GetReachability() => NetworkInterface.GetIsNetworkAvailable() ? Reachability.LocalNetwork : Reachability.None;
}

/// <summary>What is null stays as the device has it.</summary>
public sealed record TextureStreaming(int? MemoryBudget, int? MaxLevelReduction, int? MaxIORequests, bool? DiscardUnusedMips);
