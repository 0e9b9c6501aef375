/*
 * Shows and flips developer settings that live elsewhere, in Configuration, GameApp and
 * BDebugConsole; the panel keeps no copy of its own. A click hands its setting to Change, which
 * carries it out and then has RefreshUI read the state back into the widgets, so the display
 * follows what was really stored. The packet counters are read in each frame instead, because they
 * move without a click. The remaining buttons open tools or call the platform. RefreshUI needs
 * GameApp.instance and PlatformZelqo.instance to be there, already in OnAwake.
 */
using System.Globalization;
using Engine;

/// <summary>The developers' tab of the options: what draws, plays and sounds for a test, and the way to the other tools.</summary>
public sealed class UI_ConfigurationDev : UIBase
{
    private const float LongestSoundBlock = 2;

    public OnOffPair m_fpsButtons;
    public OnOffPair m_LightingButtons;
    public OnOffPair m_halfTextureButtons;
    public OnOffPair m_sceneRenderToTextureButtons;
    public OnOffPair m_frameLimitOffButtons;
    public OnOffPair m_autoPlay;
    public OnOffPair m_prologuePlaying;
    public OnOffPair m_autoMoveWorldMap;
    public OnOffPair m_rapidSoundCheck;
    public OnOffPair m_GuildWarLoginCheck;
    public OnOffPair m_profilerLogger;

    public Label m_txtLumoxSN;
    public Slider m_rapidSoundCheckTime;
    public Label m_txtrapidSoundCheckTime;

    // Messages sent, received, and both in the last seconds.
    public Label m_txtP1;
    public Label m_txtP2;
    public Label m_txtP3;

    private static GameApp App => GameApp.instance;

    public override void OnAwake()
    {
        // The range is set first, so the duration that RefreshUI puts in meets the right limit.
        m_rapidSoundCheckTime.Max = LongestSoundBlock;
        RefreshUI();
    }

    public void RefreshUI()
    {
        m_fpsButtons.Show(BDebugConsole.IsOn());
        m_LightingButtons.Show(Configuration.RealtimeLighting);
        m_halfTextureButtons.Show(GameApp.IsLowMemoryMode);
        m_sceneRenderToTextureButtons.Show(GameApp.m_enableSceneRenderToTexture);
        m_frameLimitOffButtons.Show(Configuration.FrameLimitOff);
        m_autoPlay.Show(Configuration.AutoPlay);
        m_prologuePlaying.Show(Configuration.ProloguePlaying);
        m_autoMoveWorldMap.Show(Configuration.AutoMoveWorldMap);
        m_rapidSoundCheck.Show(App.BlockRapidSound);
        m_GuildWarLoginCheck.Show(Configuration.GuildWarConnectCheck);
        m_profilerLogger.Show(App.ProfilerLoggerIsEnabled);
        m_txtLumoxSN.Text = PlatformZelqo.instance.LumoxSN;
        // With a notification the slider would report this as a change, and a handler such as
        // OnClick_BlockRapidSoundTime would lead through Change straight back here.
        m_rapidSoundCheckTime.Set(App.BlockRapidSoundDuration, notify: false);
        // The number is rounded to two decimals at most: 1.5 shows as "1.5" and 0.456 as "0.46",
        // with a point in any language.
        m_txtrapidSoundCheckTime.Text = App.BlockRapidSoundDuration.ToString("0.##", CultureInfo.InvariantCulture) + " " + TextEnum.MESSAGE_UI_Skill_Tooltip_02.Text();
    }

    /// <summary>
    /// A window that exists already may be inactive, so it is switched on as well.
    /// </summary>
    public void OnClick_OpenCheat() => UIManager.instance.GetOrNew<UI_Cheat>().Owner.Active = true;
    public void OnClick_ShareGame() => PlatformZelqo.instance.ShareGame();
    public void OnClick_ShowNotice() => PlatformZelqo.instance.ShowNotice();
    public void OnClick_ShowFAQ() => PlatformZelqo.instance.ShowFAQ();
    public void OnClick_EditGrassAmountScale() => UIManager.instance.GetOrNew<CullingGroupManagerScalerForDebug>();
    public void OnClick_Crash() => CrashTest.NativeCrashTest();
    public void OnClick_HeapDump() => HeapDump.Write(Path.Combine(UtilCode.platformDataPath, "dump"));

    public void OnClick_Record()
    {
        // The recording routine runs on this panel, and is started only if the platform reports
        // itself enabled.
        if (PlatformZelqo.instance.IsEnableGamePlatform())
            StartRoutine(PlatformZelqo.instance.CO_Record());
    }

    public void OnClick_ShowFPS() => Change(BDebugConsole.ToggleOnOff);
    public void OnClick_Lighting() => Change(static () => Configuration.RealtimeLighting = !Configuration.RealtimeLighting);
    public void OnClick_FrameLimitOff() => Change(static () => Configuration.FrameLimitOff = !Configuration.FrameLimitOff);
    public void OnClick_AutoPlay() => Change(static () => Configuration.AutoPlay = !Configuration.AutoPlay);
    public void OnClick_ProloguePlaying() => Change(static () => Configuration.ProloguePlaying = !Configuration.ProloguePlaying);
    public void OnClick_AutoMoveWorldMap() => Change(static () => Configuration.AutoMoveWorldMap = !Configuration.AutoMoveWorldMap);
    public void OnClick_GuildWarConnectCheck() => Change(static () => Configuration.GuildWarConnectCheck = !Configuration.GuildWarConnectCheck);
    public void OnClick_BlockRapidSound() => Change(static () => App.BlockRapidSound = !App.BlockRapidSound);
    /// <summary>
    /// Stores the time that it is given, where the other handlers of settings flip a flag.
    /// </summary>
    public void OnClick_BlockRapidSoundTime(float time) => Change(() => App.BlockRapidSoundDuration = time);
    public void OnClick_ProfilerLogger() => Change(static () => App.ProfilerLoggerIsEnabled = !App.ProfilerLoggerIsEnabled);

    public void OnClick_HalfTexture() => Change(static () =>
    {
        // The flag changes first, so that SceneQualitySetting runs with the new value in place.
        GameApp.IsLowMemoryMode = !GameApp.IsLowMemoryMode;
        Configuration.SceneQualitySetting();
    });

    public void OnClick_SceneRenderToTexture() => Change(static () =>
    {
        GameApp.m_enableSceneRenderToTexture = !GameApp.m_enableSceneRenderToTexture;
        // Saved as 1 or 0 after the flip, and the camera's texture is updated last, so both steps
        // come after the new state is set.
        Configuration.SaveInt(SystemDefine.Config.SCENE_RENDER_TO_TEXTURE, GameApp.m_enableSceneRenderToTexture ? 1 : 0);
        Configuration.UpdateCameraRenderTexture();
    });

    protected override void EachFrame()
    {
        m_txtP1.Text = Configuration.PacketSendNum.ToString(CultureInfo.InvariantCulture);
        m_txtP2.Text = Configuration.PacketReceiveNum.ToString(CultureInfo.InvariantCulture);
        m_txtP3.Text = Configuration.PacketTimeNum.ToString(CultureInfo.InvariantCulture);
    }

    private void Change(Action setting)
    {
        setting();
        // Refreshing before the change would leave the widgets one click behind.
        RefreshUI();
    }
}
