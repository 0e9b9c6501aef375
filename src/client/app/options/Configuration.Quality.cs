using Engine;

// What the levels of the graphics options mean on this device.
public sealed partial class Configuration
{
    /// <summary>Seconds without a touch, by the level of <see cref="PowerSleep"/>.</summary>
    private static readonly float[] m_powerSleepDelayValues = [float.PositiveInfinity, 60, 180, 600];

    private static readonly Dictionary<BasicOption, GraphicsPresetData> m_graphicsPresetPairs = new()
    {
        [BasicOption.LOW] = new(BasicOption.LOW, BasicOption.LOW, BasicOption.LOW, BasicOption.LOW, IsAvatar: true, IsShadow: false),
        [BasicOption.MIDDLE] = new(BasicOption.MIDDLE, BasicOption.MIDDLE, BasicOption.MIDDLE, BasicOption.MIDDLE, IsAvatar: true, IsShadow: true),
        [BasicOption.HIGH] = new(BasicOption.HIGH, BasicOption.HIGH, BasicOption.HIGH, BasicOption.HIGH, IsAvatar: false, IsShadow: true),
    };

    private static readonly Dictionary<BasicOption, int> m_framePairs = new()
    {
        [BasicOption.LOW] = 15,
        [BasicOption.MIDDLE] = 20,
        [BasicOption.HIGH] = 30,
        [BasicOption.VERYHIGH] = 40,
    };

    private static readonly Dictionary<BasicOption, Resolution> m_resolutionPairs = [];

    /// <summary>How much detail models have at a distance, in percent, by effect level.</summary>
    private static readonly Dictionary<BasicOption, int> ShaderMaximumLODs = new()
    {
        [BasicOption.LOW] = 50,
        [BasicOption.MIDDLE] = 100,
        [BasicOption.HIGH] = 100,
        [BasicOption.VERYHIGH] = 100,
    };

    /// <summary>A level of quality. As a preset, very high is the player's own mix.</summary>
    public enum BasicOption
    {
        LOW = 0,
        MIDDLE = 1,
        HIGH = 2,
        VERYHIGH = 3,
        MAX = 4,
    }

    /// <summary>What is done to the finished picture, by kind of device.</summary>
    public enum CameraEffectOption
    {
        LOW_ANDROID = 0,
        MIDDLE_ANDROID = 1,
        HIGH_ANDROID = 2,
        LOW_IOS = 3,
        MIDDLE_IOS = 4,
        HIGH_IOS = 5,
    }

    public sealed record GraphicsPresetData(BasicOption Frame, BasicOption CameraEffect, BasicOption Resolution, BasicOption EffectLevel, bool IsAvatar, bool IsShadow);

    /// <summary>A size in pixels.</summary>
    public readonly record struct Resolution(int width, int height);

    private static ClientConfigMobileModelData DeviceRow => ClientConfigMobileModelTable.Data;

    private static Resolution Screen => new(GameClient.Display.Width, GameClient.Display.Height);

    /// <summary>Null for the player's own mix.</summary>
    public static GraphicsPresetData? GetGraphicsPresetForOption(BasicOption preset) => m_graphicsPresetPairs.GetValueOrDefault(preset);

    public static int GetFrameForOption(BasicOption level) => m_framePairs.GetValueOrDefault(level, Device.TargetFrameRate);

    public static Resolution GetResolutionForOption(BasicOption level) => m_resolutionPairs.GetValueOrDefault(level, Screen);

    public static CameraEffectOption GetCameraEffectOption() => CameraEffect switch
    {
        BasicOption.LOW => CameraEffectOption.LOW_ANDROID,
        BasicOption.MIDDLE => CameraEffectOption.MIDDLE_ANDROID,
        _ => CameraEffectOption.HIGH_ANDROID,
    };

    private static void FillQualityTables()
    {
        var aspect = (float)Screen.height / Screen.width;
        m_resolutionPairs[BasicOption.LOW] = Wide(DeviceRow.ResolutionLow);
        m_resolutionPairs[BasicOption.MIDDLE] = Wide(DeviceRow.ResolutionMiddle);
        m_resolutionPairs[BasicOption.HIGH] = m_resolutionPairs[BasicOption.VERYHIGH] = Wide(DeviceRow.ResolutionHigh);

        Resolution Wide(int width) => new(width, (int)(aspect * width));
    }

    private static BasicOption AtMostHigh(BasicOption level) => level > BasicOption.HIGH ? BasicOption.HIGH : level;

    private static int WithinPowerSleepDelays(int level) => Math.Clamp(level, 0, m_powerSleepDelayValues.Length - 1);

    /// <summary>The other views belong to what the player rides or fights.</summary>
    private static CameraController.ViewModes NearForOthers(CameraController.ViewModes mode) =>
        mode > CameraController.ViewModes.Free ? CameraController.ViewModes.Near : mode;
}
