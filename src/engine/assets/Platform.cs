using System.Diagnostics;

namespace Engine;

/// <summary>The kinds of device that addresses, bundles and the environment document tell apart.</summary>
public enum PlatformKind
{
    WindowsPlayer,
    MacPlayer,
    LinuxPlayer,
    Android,
    IPhone,
    WebPlayer,
}

public static class Platform
{
    /// <summary>What the program passes for. Every desktop is a Windows player: they share one set of content.</summary>
    public static PlatformKind Current { get; set; } = PlatformKind.WindowsPlayer;

    /// <summary>Takes the place of the device's browser, in tests.</summary>
    public static Action<Uri>? Browser { get; set; }

    /// <summary>The last page could not be shown, for want of a browser.</summary>
    public static bool IsBrowserMissing { get; private set; }

    /// <summary>Asks for the advertising identifier and calls back with it; null on a device that has none.</summary>
    public static Action<Action<string?>>? RequestAdvertisingId { get; set; }

    /// <summary>Shows a page in the device's browser; false for anything but http and https, or without a browser.</summary>
    public static bool OpenAddress(string address)
    {
        if (!IsWebAddress(address, out var uri))
        {
            Log.Warning($"not opened, since it is no web address: {address.Split('?')[0]}");
            return false;
        }
        if (Browser is not null)
        {
            Browser(uri);
            return true;
        }

        try
        {
            using var browser = OperatingSystem.IsWindows()
                ? Process.Start(new ProcessStartInfo(uri.AbsoluteUri) { UseShellExecute = true })
                : Process.Start(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [uri.AbsoluteUri]);
            IsBrowserMissing = false;
            return true;
        }
        catch (Exception exception) when (exception is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            IsBrowserMissing = true;

            // The query may hold credentials.
            Log.Warning($"no browser for {uri.GetLeftPart(UriPartial.Path)}: {exception.Message}");
            return false;
        }
    }

    public static bool IsWebAddress(string address, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Uri? uri) =>
        Uri.TryCreate(address, UriKind.Absolute, out uri) && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps);
}
