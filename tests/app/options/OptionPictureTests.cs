/*
 * Opens the options pages, the exit popup, the language popup and the staff roll one after another
 * on a single walk, once in Korean and once in Japanese. The language travels to Draw as the name
 * of its enum value and is parsed there. The local Keep lets half a second pass before each
 * picture.
 */
using Brask.DataTypes;

namespace Tests;

/// <summary>Keeps a picture of each page of the options, in both languages: build/pictures/Options*.png.</summary>
public class OptionPictureTests
{
    [Fact]
    public void The_options_are_drawn()
    {
        FreshProcess.Run(Draw, nameof(Languages.Korean));
        FreshProcess.Run(Draw, nameof(Languages.Japanese));
    }

    private static void Draw(string language)
    {
        using var walk = OptionWalks.Start(new() { Language = Enum.Parse<Languages>(language) });

        var options = walk.OpenOptions();
        // Develop ends the loop and is not drawn itself.
        for (var page = UI_Configuration.ConfigType.Graphic; page < UI_Configuration.ConfigType.Develop; page++)
        {
            options.m_uiTab.OnSelectTab((int)page);
            Keep($"{page}");
        }
        options.Close();

        UI_Exit_Popup.Show();
        Keep("Exit");
        UIManager.instance.Close<UI_Exit_Popup>();

        UIManager.instance.New<UI_LanguageSelectPopup>();
        Keep("Language");
        UIManager.instance.Close<UI_LanguageSelectPopup>();

        UIManager.instance.New<UI_GameStaffRoll>();
        walk.StepSeconds(12);
        Keep("StaffRoll");

        void Keep(string name)
        {
            walk.StepSeconds(0.5);
            walk.Keep(name);
        }
    }
}
