using Engine;

/// <summary>Names, places and checks of the files that are downloaded.</summary>
public static partial class Utility
{
    /// <summary>What addresses and the environment document call the running platform.</summary>
    public static string GetPlatformName() => GetPlatformForAssetBundles(Platform.Current);

    public static string GetPlatformForAssetBundles(PlatformKind platform) => platform switch
    {
        PlatformKind.Android => "Android",
        PlatformKind.IPhone => "iOS",
        PlatformKind.WindowsPlayer => "Windows",
        PlatformKind.MacPlayer => "OSX",
        PlatformKind.WebPlayer => "WebGL",
        _ => "",
    };
}
