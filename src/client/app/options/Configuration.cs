using System.Globalization;
using Engine;

/// <summary>
/// The player's options on this device, for all accounts and characters. Setting one takes effect at once and is stored at
/// once. The component only watches whether the game has the screen for itself.
/// </summary>
public sealed partial class Configuration : SingletonBehaviour<Configuration>
{
    private static bool m_savePrefs = true;

    public static bool IsInitialized { get; private set; }

    /// <summary>Off while options are changed for a moment only; <see cref="ApplyLocalConfig"/> then brings the stored ones back.</summary>
    public static bool SavePrefs
    {
        set
        {
            if (!GameAppPrePlay.IsPrePlay)
                m_savePrefs = value;
        }
    }

    /// <summary>Works out what the device can do, and loads everything.</summary>
    public static void Init()
    {
        FillQualityTables();
        defaultScreenBrightness = PlatformConfigurationInstance.GetBrightness();
        IsInitialized = true;
        ScreenBrightness = defaultScreenBrightness;
        ApplyLocalConfig();
    }

    /// <summary>Loads all options and has each of them take effect, in their order: a preset comes before what it sets.</summary>
    public static void ApplyLocalConfig()
    {
        if (!IsInitialized)
            return;

        Preferences.SetTogether(static () =>
        {
            foreach (var option in Options)
                option.Load();
        });
        PlatformConfigurationInstance.RestoreBrightness();
    }

    /// <summary>The stored volumes, also before the options are loaded.</summary>
    public static void GetAudioVolumes(out float bgm, out float fx, out float voice)
    {
        bgm = Preferences.Get(SystemDefine.Config.BGM_VOLUME, 1f);
        fx = Preferences.Get(SystemDefine.Config.FX_VOLUME, 1f);
        voice = Preferences.Get(SystemDefine.Config.VOICE_VOLUME, 1f);
    }

    public static void SaveInt(string key, int value)
    {
        if (m_savePrefs)
            Preferences.Set(key, value);
    }

    public static void SaveFloat(string key, float value)
    {
        if (m_savePrefs)
            Preferences.Set(key, value);
    }

    public static void SaveString(string key, string value)
    {
        if (m_savePrefs)
            Preferences.Set(key, value);
    }

    /// <summary>Stores a flag as 1 or 0, and a number that the preferences do not know as a text.</summary>
    internal static void Save<T>(string key, T value) where T : struct
    {
        switch (value)
        {
            case float number: SaveFloat(key, number); break;
            case long number: SaveString(key, number.ToString(CultureInfo.InvariantCulture)); break;
            default: SaveInt(key, Convert.ToInt32(value, CultureInfo.InvariantCulture)); break;
        }
    }

    protected override void WhenFocused(bool focused) => ShareBrightness(focused);

    protected override void WhenPaused(bool paused) => ShareBrightness(!paused);
}
