/*
 * Drives the options, the ways out of the game, power saving and the staff roll through their
 * controls and checks what the game shows, stores and applies. Each test hands a static method to
 * FreshProcess.Run, because the screens, the scene and the settings are reached through static
 * instances that one test would leave changed for the next. Inside, a Walk advances the game step
 * by step, and the assertions read the state between steps.
 */
using Engine;
using static UI_Configuration;

namespace Tests;

public class OptionScreenTests
{
    [Fact]
    public void Every_control_of_the_options_is_stored_at_once_and_shown_again() => FreshProcess.Run(UseAllControls);

    private static void UseAllControls()
    {
        using var walk = Walk.InField(setup: WalkSetup.Unseen);
        var options = walk.OpenOptions();
        // The page's number serves both as the tab to select and as the index into
        // m_uiConfigurations.
        for (var page = ConfigType.Graphic; page <= ConfigType.Sound; page++)
        {
            options.m_uiTab.OnSelectTab((int)page);
            walk.Step();
            var controls = options.m_uiConfigurations[(int)page]!;
            foreach (var pair in controls.GetAllBelow<OnOffPair>())
            {
                // The chosen one of several buttons stays chosen.
                var isChoice = pair.Owner.Name.Contains('[', StringComparison.Ordinal);
                // Pressing the button that is already chosen would change nothing, and
                // ExpectStored would fail on it.
                if (!isChoice || !pair.On.Active)
                    ExpectStored(pair.Owner.Name, () => Press(pair), () => pair.On.Active);
            }
            foreach (var box in controls.GetAllBelow<Toggle>())
            {
                // Toggles whose names end in "Tier" are not used here, though Look still records
                // their state.
                if (!box.Owner.Name.EndsWith("Tier", StringComparison.Ordinal))
                    ExpectStored(box.Owner.Name, () => box.IsOn = !box.IsOn, () => box.IsOn);
            }
            // No slider may stand at 37 beforehand, since ExpectStored demands a change from false
            // to true.
            foreach (var slider in controls.GetAllBelow<Slider>())
                ExpectStored(slider.Owner.Name, () => slider.Value = 37, () => slider.Value == 37);
        }

        // Taken once all controls have been used, so it also covers those that changed along with
        // another one.
        var shown = Look(options);
        options.Close();
        walk.Step();
        Configuration.ApplyLocalConfig();
        Assert.Equal(shown, Look(walk.OpenOptions()));

        // Both states are read before the control is used. The stored options are compared as one
        // whole text, so this proves that something in them changed, not which entry did.
        void ExpectStored(string control, Action use, Func<bool> isOn)
        {
            var (stored, wasOn) = (walk.StoredOptions(), isOn());
            use();
            Assert.True(isOn() != wasOn, $"{control} does not change");
            Assert.True(walk.StoredOptions() != stored, $"{control} is not stored");
        }

        // Writes one line per control, page by page in a fixed order, so two looks are equal only
        // if every listed control shows the same state.
        string Look(UI_Configuration options)
        {
            var looks = new List<string>();
            for (var page = ConfigType.Graphic; page <= ConfigType.Sound; page++)
            {
                options.m_uiTab.OnSelectTab((int)page);
                walk.Step();
                var controls = options.m_uiConfigurations[(int)page]!;
                looks.AddRange(controls.GetAllBelow<OnOffPair>().Select(pair => $"{pair.Owner.Name} {pair.On.Active}"));
                looks.AddRange(controls.GetAllBelow<Toggle>().Select(box => $"{box.Owner.Name} {box.IsOn}"));
                looks.AddRange(controls.GetAllBelow<Slider>().Select(slider => $"{slider.Owner.Name} {slider.Value}"));
            }
            return string.Join('\n', looks);
        }
    }

    [Fact]
    public void Graphics_and_volumes_change_with_their_controls() => FreshProcess.Run(ChangeGraphicsAndVolumes);

    private static void ChangeGraphicsAndVolumes()
    {
        using var walk = OptionWalks.Start(WalkSetup.Unseen);
        var options = walk.OpenOptions();
        var graphics = options.m_uiConfigurations[(int)ConfigType.Graphic]!.Get<UI_ConfigurationGraphic>()!;
        // The first preset brings a cap of 15 frames with it, so the first frame button lights up
        // as well.
        Press(graphics.m_graphicsPresetButtons[0]);
        Assert.Equal((15, true, true), (GameClient.Display.FrameCap, graphics.m_frameButtons[0].On.Active, graphics.m_avatarButtons.On.Active));

        // A frame rate picked by hand departs from the preset: the cap goes from 15 to 30, and the
        // lit preset button moves from index 0 to index 3.
        Press(graphics.m_frameButtons[2]);
        Assert.Equal((30, false, true), (GameClient.Display.FrameCap, graphics.m_graphicsPresetButtons[0].On.Active, graphics.m_graphicsPresetButtons[3].On.Active));

        options.m_uiTab.OnSelectTab((int)ConfigType.Sound);
        walk.Step();
        var sound = options.m_uiConfigurations[(int)ConfigType.Sound]!.Get<UI_ConfigurationSound>()!;
        sound.m_bgmSlider.Value = 50;
        sound.OnClick_Fx_PlusButton();
        // The music slider at 50 gives -5 in the mixer, while the plus button of the effects
        // leaves their volume at 0.
        Assert.Equal((-5, 0), (SoundMixer.Get("MusicVolume"), SoundMixer.Get("SFXVolume")));
        Assert.Equal("50<size=20>%</size>", sound.m_bgmValueText.Text);
    }

    [Fact]
    public void The_back_key_asks_whether_to_quit_and_the_exit_popup_whether_to_leave() => FreshProcess.Run(AskForTheWayOut);

    private static void AskForTheWayOut()
    {
        using var walk = OptionWalks.Start(WalkSetup.Unseen);
        // The same key opens the banner and, pressed again, closes it.
        walk.Press(Key.Escape);
        Assert.True(Loaded.First<EndingBanner>().Exists());
        walk.Press(Key.Escape);
        Assert.False(Loaded.First<EndingBanner>().Exists());

        // The scene type is set before the popup is shown, since the question expected below is
        // the one for leaving an arena.
        SceneManager.instance.Assume(new SceneData { Type = SceneData.SceneType.ArenaPvp });
        UI_Exit_Popup.Show();
        var popup = UIManager.instance.Get<UI_Exit_Popup>()!;
        popup.OnClick_Exit();
        Assert.Equal(TextDataTable.instance.GetText(TextEnum.MESSAGE_UI_Exit_Popup_04), UIManager.instance.Get<UI_BMessageBox>()!.m_uiTextContents.Text);

        // Enter answers the question on top alone, and none that has just opened.
        walk.StepSeconds(0.5);
        EndingBanner.Show(PlatformZelqo.instance);
        // This press comes right after the banner opened and must do nothing. Half a second later
        // the same key quits, and the message box beneath is still there, so it did not take the
        // key.
        walk.Press(Key.Enter);
        Assert.True(EndingBanner.IsOpen && !Host.Current.IsQuitting);
        walk.StepSeconds(0.5);
        walk.Press(Key.Enter);
        Assert.True(Host.Current.IsQuitting && UIManager.instance.Get<UI_BMessageBox>().Exists());
    }

    [Fact]
    public void An_idle_game_saves_power_until_a_key_is_pressed() => FreshProcess.Run(FallAsleep);

    private static void FallAsleep()
    {
        using var walk = OptionWalks.Start(WalkSetup.Unseen);
        Configuration.ScreenFrame = Configuration.BasicOption.HIGH;
        // This manager belongs to the test and gets its frames from Idle and Hold. With a delay of
        // 60 seconds, the notice is up after 51 at an unchanged cap of 30, and after 61 the cap is
        // down to 15.
        var power = new PowerManager { Delay = 60 };
        power.Reset();

        Idle(51);
        Assert.Equal((30, true), (GameClient.Display.FrameCap, IsNoticeSeen()));
        Idle(10);
        // Saving power lowers only the cap in use. The stored option still reads 2; -1 would mean
        // that it is missing.
        Assert.Equal((15, 2), (GameClient.Display.FrameCap, Preferences.Get(SystemDefine.Config.SCREEN_FRAME, -1)));
        walk.Hold(Key.Space, power.OnFrame);
        Assert.Equal((30, false), (GameClient.Display.FrameCap, IsNoticeSeen()));

        // A contest that begins wakes the game up, and is watched without a touch.
        Idle(61);
        Assert.Equal(15, GameClient.Display.FrameCap);
        var field = SceneManager.instance.CurrentScene!;
        SceneManager.instance.Assume(new SceneData { Type = SceneData.SceneType.BattleField });
        // The 100 seconds are well past the delay, so a cap of 30 shows that idling does not count
        // in this scene.
        Idle(100);
        Assert.Equal(30, GameClient.Display.FrameCap);
        SceneManager.instance.Assume(field);

        // Nobody is asleep while a scene loads or a film plays.
        power.AllowReduce = false;
        Idle(100);
        Assert.Equal(30, GameClient.Display.FrameCap);

        static bool IsNoticeSeen() => UIManager.instance.m_staticUIs.m_uiTopAlertWindow!.alert.Owner.Active;

        // Calls OnFrame once after each step. The countdown uses the same 0.1 seconds that
        // OptionWalks.Start gives the walk; if the two differed, the times in this test would no
        // longer hold. 51 seconds are about 510 steps.
        void Idle(double seconds)
        {
            for (var left = seconds; left > 0; left -= OptionWalks.Frame)
            {
                walk.Step();
                power.OnFrame();
            }
        }
    }

    [Fact]
    public void The_staff_roll_ends_by_itself_or_by_a_press() => FreshProcess.Run(WatchStaffRoll);

    private static void WatchStaffRoll()
    {
        using var walk = OptionWalks.Start(WalkSetup.Unseen);
        var roll = UIManager.instance.New<UI_GameStaffRoll>();
        roll.OnClick(); // Before its music has come.
        walk.StepSeconds(1);
        Assert.False(roll.Exists());

        roll = UIManager.instance.New<UI_GameStaffRoll>();
        // Stops one second short of the duration; the two seconds after it lead one second past
        // the end.
        walk.StepSeconds(roll.m_duration - 1);
        Assert.True(roll.Exists());
        walk.StepSeconds(2);
        Assert.False(roll.Exists());

        // Another scene takes it away, but not the other sounds.
        UIManager.instance.New<UI_GameStaffRoll>();
        UIManager.instance.DeleteAll();
        walk.StepSeconds(0.5);
        // A preset other than Default would mean that the roll, deleted before its end, left its
        // change to the sound behind.
        Assert.Equal(SoundManager.SnapshotType.Default, SoundManager.instance.GetCurrentPreset().type);
    }

    /// <summary>
    /// Raises the click event of the button on the pair's own object, so no pointer position or
    /// layout is involved.
    /// </summary>
    private static void Press(OnOffPair button) => button.Owner.Get<Button>()!.OnClick.Raise();
}
