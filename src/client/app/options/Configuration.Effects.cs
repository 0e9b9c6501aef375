using Engine;

// How the options take effect. Each step says whether its option is to be stored.
public sealed partial class Configuration
{
    /// <summary>The device's own brightness, which it gets back whenever the game is left.</summary>
    public static float defaultScreenBrightness { get; private set; } = 1;

    /// <summary>A switch for developers, for this run only.</summary>
    public static bool GuildWarConnectCheck { get; set; } = true;

    /// <summary>Beside the player's name stands the icon of one arena. The server keeps which, for each character.</summary>
    public static bool ShowMyInfoColosseumTier { get; set; }
    public static bool ShowMyInfoArenaTier { get; set; }

    public static void UpdateCharacterSelectedTierInfo(E_TIER_ICON_SHOW_TYPE type)
    {
        if (type is not (E_TIER_ICON_SHOW_TYPE.COLOSSEUM or E_TIER_ICON_SHOW_TYPE.ARENA))
            return;

        ShowMyInfoColosseumTier = type == E_TIER_ICON_SHOW_TYPE.COLOSSEUM;
        ShowMyInfoArenaTier = type == E_TIER_ICON_SHOW_TYPE.ARENA;
    }

    /// <summary>Has the camera take its view again, after a cut-scene had it.</summary>
    public static void UpdateCameraViewMode()
    {
        Tell(OnCameraViewModeChangedEvent);
        Save(m_CameraViewMode.Key, CameraViewMode);
    }

    /// <summary>Chooses the engine's stage of quality for the scene that the player is in.</summary>
    public static void SceneQualitySetting()
    {
        if (SceneManager.instance is var scenes && !scenes.Exists() || scenes.CurrentScene is null)
            return;

        var isLow = GameApp.IsLowMemoryMode;
        if (scenes.IsLobbyScene() || scenes.IsCreateCharacterScene())
            Device.QualityLevel = isLow ? SystemDefine.Config.QUALITY_LOW_MEMORY_LOBBY : SystemDefine.Config.QUALITY_LOBBY;
        else if (scenes.IsDungeonTypeScene())
            Device.QualityLevel = isLow ? SystemDefine.Config.QUALITY_LOW_MEMORY_DUNGEON : SystemDefine.Config.QUALITY_DUNGEON;
        else
            Device.QualityLevel = isLow ? SystemDefine.Config.QUALITY_LOW_MEMORY_FIELD : SystemDefine.Config.QUALITY_FIELD;
    }

    public static void RestoreBrightness()
    {
        ScreenBrightness = defaultScreenBrightness;
        PlatformConfigurationInstance.RestoreBrightness();
    }

    /// <summary>Never fewer than one.</summary>
    public static void SetNetPlayerAsyncLoadCount(int percent)
    {
        if (!GameAppPrePlay.IsPrePlay && GameApp.instance is var app && app.Exists())
            app.NetPlayerAsyncLoadCount = (int)(percent * 0.3f + 1);
    }

    /// <summary>Has the world take its resolution again, after a page or a box had the screen. That of an idle game is not the player's choice.</summary>
    public static void UpdateScreenResolution()
    {
        SavePrefs = !GameApp.instance.PowerManager.IsReduced;
        ScreenResolution = ScreenResolution;
        SavePrefs = true;
    }

    /// <summary>Has the world drawn with the pixels of the chosen resolution.</summary>
    public static void UpdateCameraRenderTexture()
    {
        var resolution = GetResolutionForOption(ScreenResolution);
        UpdateCameraRenderTexture(resolution.width, resolution.height);
    }

    /// <summary>
    /// Draws the world into a picture of its own that is stretched over the screen, while the interface keeps all pixels;
    /// or straight to the screen.
    /// </summary>
    public static void UpdateCameraRenderTexture(int width, int height)
    {
        if (GameApp.instance is var app && !app.Exists() || Camera.Main is var camera && !camera.Exists())
            return;

        app.m_SceneRenderTexture?.Free();
        app.m_SceneRenderTexture = GameApp.m_enableSceneRenderToTexture ? new RenderTexture(width, height) : null;
        camera.Target = app.m_SceneRenderTexture;
        if (!app.m_ImageRenderedScene.Exists())
            return;

        app.m_ImageRenderedScene.Texture = app.m_SceneRenderTexture;
        app.m_ImageRenderedScene.Owner.Active = app.m_SceneRenderTexture is not null;
    }

    private static bool Tell(Action? listeners)
    {
        listeners?.Invoke();
        return true;
    }

    private static bool ApplyGraphicsPreset(BasicOption preset)
    {
        if (GetGraphicsPresetForOption(preset) is not { } data)
            return true;

        Preferences.SetTogether(() =>
        {
            ScreenFrame = data.Frame;
            CameraEffect = data.CameraEffect;
            ScreenResolution = data.Resolution;
            EffectLevel = data.EffectLevel;
            IsAvatarEnable = data.IsAvatar;
            RealtimeLighting = data.IsShadow;
        });
        return true;
    }

    private static bool ApplyScreenFrame(BasicOption level)
    {
        Device.TargetFrameRate = FrameLimitOff ? 0 : GetFrameForOption(level);
        return true;
    }

    /// <summary>Dropped while something else than the player's camera fills the screen: a figure of a page, or the cards of a box.</summary>
    private static bool ApplyScreenResolution(BasicOption level)
    {
        var isReduced = level < BasicOption.HIGH;
        if (isReduced && (BoxOpenDirector.IsOnStage
            || CameraController.instance is var controller && controller.Exists() && (!controller.Enabled || Camera.Main != controller.CameraComponent)))
        {
            return false;
        }

        if (!GameAppPrePlay.IsPrePlay)
            GameApp.m_enableSceneRenderToTexture = isReduced;
        var resolution = GetResolutionForOption(level);
        UpdateCameraRenderTexture(resolution.width, resolution.height);
        return Tell(OnScreenResolutionChangedEvent);
    }

    private static bool ApplyEffectLevel(BasicOption level)
    {
        WorldSystem.Detail = ShaderMaximumLODs.GetValueOrDefault(level, 100) / 100f;
        return Tell(OnEffectChangedEvent);
    }

    private static bool ApplyRealtimeLighting(bool on)
    {
        if (SceneManager.instance is var scenes && scenes.Exists())
            scenes.SetLight(on, firstCallInThieScene: false);
        return true;
    }

    private static bool ApplyScreenNeverSleep(bool never)
    {
        Device.SleepTimeout = never ? Device.NeverSleep : Device.SleepAsSystemSays;
        return true;
    }

    private static bool ApplyPowerSleep(int level)
    {
        if (!GameAppPrePlay.IsPrePlay && GameApp.instance is var app && app.Exists())
        {
            app.PowerManager.Delay = m_powerSleepDelayValues[level];
            app.PowerManager.ResetTimer();
        }
        return true;
    }

    private static bool ApplyScreenBrightness(float brightness)
    {
        PlatformConfigurationInstance.SetBrightness(brightness);
        return true;
    }

    private static bool ApplyVisiblePlayerPercent(int percent)
    {
        SetNetPlayerAsyncLoadCount(percent);
        return true;
    }

    /// <summary>A developer's choice, which the next change of the resolution takes back. It is never stored here.</summary>
    private static bool TakeSceneRenderToTexture(bool on)
    {
        if (!GameAppPrePlay.IsPrePlay)
            GameApp.m_enableSceneRenderToTexture = on;
        return false;
    }

    private static bool SetFxVolume(float volume)
    {
        SoundManager.SetFxVolumeInPlaying(volume);
        return true;
    }

    private static bool SetBgmVolume(float volume)
    {
        SoundManager.SetBGMVolumeInPlaying(volume);
        return true;
    }

    private static bool SetVoiceVolume(float volume)
    {
        SoundManager.SetVoiceVolumeInPlaying(volume);
        return true;
    }

    private static bool ShowGuildShareMaterialPopups(bool show)
    {
        if (!GameAppPrePlay.IsPrePlay && GuildManager.instance is var guilds && guilds.Exists())
            guilds.SetShowGuildShareMaterialPopup(show);
        return true;
    }

    /// <summary>A player that plays by itself must not fall asleep.</summary>
    private static bool ApplyAutoPlay(bool on)
    {
        Tell(OnAutoPlayEvent);
        if (!on)
            return true;

        CheatManager.PrepareAutoPlay();
        PowerSleep = 0;
        return true;
    }

    /// <summary>The device gets its brightness back while something else has the screen; the player may have changed it meanwhile.</summary>
    private static void ShareBrightness(bool hasScreen)
    {
        if (!IsInitialized)
            return;

        if (hasScreen)
            ScreenBrightness = defaultScreenBrightness = PlatformConfigurationInstance.GetBrightness();
        else
            RestoreBrightness();
    }
}
