using Engine;

/// <summary>The buttons of the play screen.</summary>
[PlainTemplate(false)]
public partial class UI_PlayButtonSystem : UIBase
{
    /// <summary>Asks whether to go back to the field.</summary>
    public void OnClick_PrevFieldEvent() { }

    /// <summary>Shows the shortcuts of the main menu, or folds them as the options say.</summary>
    public void MainMenuRefresh() { }
}
