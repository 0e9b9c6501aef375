using Brask.DataTypes;
using Engine;

namespace Tests;

/// <summary>Keeps a picture of each page of the options, in both languages: build/pictures/Option*.png.</summary>
public class OptionPictureTests
{
    [Fact]
    public void The_options_are_drawn()
    {
        var hasScreen = !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };
        Assert.SkipUnless(hasScreen, "needs a display; ./test brings one");
        FreshProcess.Run(Draw, nameof(Languages.Korean));
        FreshProcess.Run(Draw, nameof(Languages.Japanese));
    }

    private static void Draw(string language)
    {
        using var window = new WindowDisplay(frameCap: 0);
        using var screens = new OptionScreens(window, Enum.Parse<Languages>(language));

        var options = screens.OpenOptions();
        for (var page = UI_Configuration.ConfigType.Graphic; page < UI_Configuration.ConfigType.Develop; page++)
        {
            options.m_uiTab.OnSelectTab((int)page);
            Keep($"Option{page}{language}");
        }
        options.Close();

        UI_Exit_Popup.Show();
        Keep($"OptionExit{language}");
        UIManager.instance.Close<UI_Exit_Popup>();

        UIManager.instance.New<UI_LanguageSelectPopup>();
        Keep($"OptionLanguage{language}");
        UIManager.instance.Close<UI_LanguageSelectPopup>();

        UIManager.instance.New<UI_GameStaffRoll>();
        screens.StepSeconds(12);
        Keep($"OptionStaffRoll{language}");

        void Keep(string name)
        {
            screens.StepSeconds(0.5);
            window.SaveScreenshot(Pictures.PathOf($"{name}.png"));
            screens.StepSeconds(0.1);
        }
    }
}
