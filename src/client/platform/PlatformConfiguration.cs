using Engine;

/// <summary>What the game asks of the device that it runs on.</summary>
public abstract class PlatformConfiguration
{
    /// <summary>Gives the brightness back to the system.</summary>
    public virtual void RestoreBrightnesMode() { }

    public abstract void SetBrightness(float brightness);

    public abstract float GetBrightness();

    /// <summary>From 0 to 1.</summary>
    public abstract float GetBatteryLevel(out bool charging);

    /// <summary>Bytes that downloads may fill.</summary>
    public abstract long GetFreeSpace();

    /// <summary>Puts a text on the clipboard.</summary>
    public abstract void SetText(string text);

    public abstract string GetManufacturer();

    public static PlatformConfiguration Create() => new StandaloneConfiguration();
}

/// <summary>A desktop: its brightness and battery are the system's own business.</summary>
public sealed class StandaloneConfiguration : PlatformConfiguration
{
    public override void SetBrightness(float brightness) { }

    public override float GetBrightness() => 1;

    public override float GetBatteryLevel(out bool charging)
    {
        charging = false;
        return 1;
    }

    public override long GetFreeSpace() => new DriveInfo(Path.GetFullPath(AppFolders.Persistent)).AvailableFreeSpace;

    public override void SetText(string text) => GameClient.Display.Clipboard = text;

    public override string GetManufacturer() => "";
}

/// <summary>The running device. Tests put their own in its place.</summary>
public static class PlatformConfigurationInstance
{
    public static PlatformConfiguration platformConfiguration { get; set; } = PlatformConfiguration.Create();

    public static void RestoreBrightness() => platformConfiguration.RestoreBrightnesMode();

    public static void SetBrightness(float brightness) => platformConfiguration.SetBrightness(brightness);

    public static float GetBrightness() => platformConfiguration.GetBrightness();

    public static float GetBatteryLevel(out bool charging) => platformConfiguration.GetBatteryLevel(out charging);

    public static void SetText(string text) => platformConfiguration.SetText(text);

    public static string GetManufacturer() => platformConfiguration.GetManufacturer();

    /// <summary>A device that cannot tell keeps nobody from downloading.</summary>
    public static long GetFreeSpace()
    {
        try
        {
            return platformConfiguration.GetFreeSpace();
        }
        catch (Exception exception)
        {
            CrashReporter.instance.LogException(exception);
            return long.MaxValue;
        }
    }
}
