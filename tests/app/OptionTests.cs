/*
 * Checks that the client's settings get their values from the device model, take effect at once,
 * are stored and come back on a reload, and also which table row a device gets and how the
 * window's state outlives a run. The settings live in statics such as Configuration, Preferences
 * and GameClient.Display, so those tests hand a static method and a temporary folder to
 * FreshProcess.Run. Begin must come before any use of Configuration there: it names the folder and
 * the model, opens the content and starts the host. The table test needs no host and runs
 * directly.
 */
using Engine;

namespace Tests.App;

public sealed class OptionTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so no case finds what another one stored.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Options_of_a_new_device_follow_its_model() => FreshProcess.Run(StartNew, folder);

    private static void StartNew(string folder)
    {
        // The model has to be set before Init, which picks the first values by it.
        using var host = Begin(folder, "Phone X1");
        Configuration.ApplyLocalConfig();
        Assert.False(Preferences.Has(SystemDefine.Config.GRAPHICS_PRESET), "nothing happens before the set-up");

        Configuration.Init();
        // The preset does not fix the frame rate here: VERYHIGH goes with MIDDLE frames, which
        // reach the display as a cap of 20.
        Assert.Equal(
            (Configuration.BasicOption.VERYHIGH, Configuration.BasicOption.MIDDLE, Configuration.BasicOption.HIGH, 50, 20),
            (Configuration.GraphicsPreset, Configuration.ScreenFrame, Configuration.ScreenResolution, Configuration.VisiblePlayerPercent, GameClient.Display.FrameCap));
        Assert.Equal((1f, 0.8f, -1L, true), (Configuration.BgmVolume, Configuration.AutoHPPotionCondition, Configuration.LastUsedCharacterNumber, Configuration.AllowPK));
        // The -1 read above is a fallback and leaves no entry. The next check reads with -1 as its
        // own fallback, so a 1 proves that Init stored the value.
        Assert.False(Preferences.Has(SystemDefine.Config.LAST_USED_CHAR_NUMBER));
        Assert.Equal(1, Preferences.Get(SystemDefine.Config.ViewOtherUserWing, -1));
    }

    [Fact]
    public void Options_take_effect_are_kept_and_come_back() => FreshProcess.Run(ChangeAll, folder);

    private static void ChangeAll(string folder)
    {
        using var host = Begin(folder, "PC");
        Configuration.Init();

        Configuration.BgmVolume = 0.5f;
        Assert.Equal(-5, SoundMixer.Get("MusicVolume"));
        Configuration.FrameLimitOff = true;
        // A cap of 0 means no limit.
        Assert.Equal(0, GameClient.Display.FrameCap);
        Configuration.FrameLimitOff = false;

        // A preset wins over what is stored for its parts, and stores them.
        Configuration.GraphicsPreset = Configuration.BasicOption.LOW;
        // The 3 is planted behind the preset's back. The reload applies LOW again, so the cap is
        // 15 and the stored part is back at 0.
        Preferences.Set(SystemDefine.Config.SCREEN_FRAME, 3);
        Configuration.ApplyLocalConfig();
        Assert.Equal((15, 0, true, false), (GameClient.Display.FrameCap, Preferences.Get(SystemDefine.Config.SCREEN_FRAME, -1), Configuration.IsAvatarEnable, Configuration.RealtimeLighting));

        // What is changed for a moment only is gone with the next load.
        Configuration.SavePrefs = false;
        Configuration.ScreenFrame = Configuration.BasicOption.HIGH;
        Configuration.SavePrefs = true;
        // The change works without being stored: 30 now, 15 after the reload. The volume was set
        // while SavePrefs was true and stays 0.5.
        Assert.Equal(30, GameClient.Display.FrameCap);
        Configuration.ApplyLocalConfig();
        Assert.Equal((15, 0.5f), (GameClient.Display.FrameCap, Configuration.BgmVolume));

        // Stored values that no screen could have set.
        foreach (var (key, value) in ((string, string)[])
                 [
                     (SystemDefine.Config.ALLOW_PK, "0"), (SystemDefine.Config.POWER_SLEEP, "9"), (SystemDefine.Config.CAMERA_VIEWMODE, "4"),
                     (SystemDefine.Config.GRAPHICS_PRESET, "7"), (SystemDefine.Config.CAMERA_EFFECT, "5"), (SystemDefine.Config.LAST_USED_CHAR_NUMBER, "me"),
                     (SystemDefine.Config.AutoPlay, "1"),
                 ])
        {
            Preferences.Set(key, value);
        }
        Configuration.ApplyLocalConfig();
        Assert.Equal((true, 3, CameraController.ViewModes.Near), (Configuration.AllowPK, Configuration.PowerSleep, Configuration.CameraViewMode));
        Assert.Equal((Configuration.BasicOption.HIGH, -1L, false), (Configuration.CameraEffect, Configuration.LastUsedCharacterNumber, Configuration.AutoPlay));
        // Corrected values are written back too: the stored "0" becomes 1, and 9 is brought down
        // to 3.
        Assert.Equal((1, 3), (Preferences.Get(SystemDefine.Config.ALLOW_PK, -1), Preferences.Get(SystemDefine.Config.POWER_SLEEP, -1)));

        // One call is expected in all: Near is already the value, Free is a change, and the reload
        // brings Free again.
        var told = 0;
        Configuration.OnCameraViewModeChangedEvent += () => told++;
        Configuration.CameraViewMode = CameraController.ViewModes.Near;
        Configuration.CameraViewMode = CameraController.ViewModes.Free;
        Configuration.ApplyLocalConfig();
        Assert.Equal((1, CameraController.ViewModes.Free), (told, Configuration.CameraViewMode));
    }

    /// <summary>
    /// The name matches whatever its case, but the row "o" must not win through a letter inside
    /// "other", or high would be 1. A width of 1920 leaves 1280 as it is. At 2960 the 1040 extra
    /// pixels give 1280 + 1040 = 2320, and low keeps its share of three quarters, 1740.
    /// </summary>
    [Theory]
    [InlineData("a PHONE x", 2960, 2320, 1740)]
    [InlineData("other", 1920, 1280, 960)]
    public void A_device_has_the_row_that_names_it_widened_for_its_screen(string model, int screen, int high, int low)
    {
        Device.Model = model;
        var display = new NoDisplay(screen, 1080);
        ClientConfigMobileModelTable.instance.ListParsing(
        [
            new() { DeviceModel = "default", ResolutionHigh = 1280, ResolutionMiddle = 1120, ResolutionLow = 960 }, new() { DeviceModel = "o", ResolutionHigh = 1 },
            new() { DeviceModel = "Phone", ResolutionHigh = 1280, ResolutionMiddle = 1120, ResolutionLow = 960 },
        ], display.Width);

        Assert.Equal((high, low), (ClientConfigMobileModelTable.Data.ResolutionHigh, ClientConfigMobileModelTable.Data.ResolutionLow));
    }

    [Fact]
    public void The_window_is_where_the_player_left_it_and_fills_the_screen_if_it_did() => FreshProcess.Run(LeaveInFullScreen, folder);

    private static void LeaveInFullScreen(string folder)
    {
        // The local function reads and rewrites this variable, so it carries the window's place
        // from run to run. Before the third run it is emptied: the old place must then come from
        // the folder, and F11 must switch off the full screen that the folder remembers.
        var placement = "40 50 1500 800";
        Assert.True(IsFullScreenAfter(hasPressed: true));
        Assert.True(IsFullScreenAfter(hasPressed: false));
        placement = "";
        Assert.False(IsFullScreenAfter(hasPressed: true));
        Assert.Equal("40 50 1500 800", placement);

        bool IsFullScreenAfter(bool hasPressed)
        {
            // Closing is requested before Run, so the client ends by itself, yet the key set below
            // still counts. The placement has to be read before the display is disposed.
            using var display = new NoDisplay { CloseRequested = true, Placement = placement };
            display.NextInput.KeysPressed[Key.F11] = hasPressed;
            using var client = new GameClient(display, new() { Folder = folder });
            client.Run();
            placement = display.Placement;
            return display.FullScreen;
        }
    }

    /// <summary>
    /// The caller owns the host and must dispose it.
    /// </summary>
    private static Host Begin(string folder, string model)
    {
        AppFolders.Persistent = folder;
        Device.Model = model;
        Assets.Open(Assets.FindContentFolder());
        return EngineHost.Start(GameClient.Display);
    }
}
