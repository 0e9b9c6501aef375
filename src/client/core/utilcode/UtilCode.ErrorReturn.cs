using Engine;

public static partial class UtilCode
{
    public static void GoIntro()
    {
        if (SceneManager.instance is var scenes && scenes.Exists())
            scenes.BackToIntro(isSkipServerSelect: false);
    }

    /// <summary>Tells what makes playing on impossible; from there the player returns to the intro.</summary>
    public static void ShowErrorAndGoIntro(string message) =>
        UI_BMessageBox.Show(NoticeTitle, message).WhenClosed(static _ => GoIntro());

    /// <summary>As <see cref="ShowErrorAndGoIntro"/>, but the player may stay.</summary>
    public static void ShowErrorAndGoIntroOkCancel(string message) =>
        UI_BMessageBox.ShowOkCancel(NoticeTitle, message).WhenClosed(static answer =>
        {
            if (answer == DialogResults.Ok)
                GoIntro();
        });

    /// <summary>The account's country, as the publisher knows it.</summary>
    public static string GetCountry() => LumoxAccount.Instance.GetCountryLetterCode();

    // From the texts that are there before any download.
    private static string NoticeTitle => BuiltInTextDataTable.instance.GetText(BuiltInTextEnum.ZELQO_NOTICE);
}
