/*
 * Starts a LocalServer over a temporary folder, walks from the title into character creation,
 * changes the language through its popup and takes the same way in again. Texts read before and
 * after the change are compared, so a table that kept its old language fails the test.
 * FreshProcess.Run gets the folder as an argument, and Dispose deletes it afterwards.
 */
using Engine;
using Server;
using Tests.App;

namespace Tests;

public sealed class LanguageTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Another_language_leads_over_the_title_to_the_same_game_in_it() => FreshProcess.Run(ChangeLanguage, folder);

    private static void ChangeLanguage(string folder)
    {
        using var server = new LocalServer(new()
        {
            WebPort = 0,
            LoginPort = 0,
            GamePort = 0,
            Accounts = Path.Combine(folder, "accounts.db"),
            Patch = PublishedContent.Update(),
        });
        using var walk = Walk.AtTitle(server, WalkSetup.Unseen);
        walk.Await<UI_GameServerLogin>().btnRecent_Click();
        walk.Await<UI_IntroMessageBox>().PerformClickOk();
        walk.AgreeToDownload();
        walk.Await(IsInGame, "the game");
        Assert.Equal("OK", TextDataTable.instance.GetText(TextEnum.MSG_COMMON_02));
        // Read before the change; the array keeps the old texts for the comparison at the end.
        var texts = TextsOfTables();

        var choice = UIManager.instance.New<UI_LanguageSelectPopup>();
        choice.OnClick_Language(2);
        choice.OnClick_OK();
        walk.Await<UI_GameServerLogin>().btnRecent_Click();
        walk.Await(IsInGame, "the game in another language");
        Assert.Equal("확인", TextDataTable.instance.GetText(TextEnum.MSG_COMMON_02));
        // One old text found anywhere among the new ones is enough to fail.
        Assert.Empty(texts.Intersect(TextsOfTables()));
    }

    /// <summary>
    /// Each row picked here must read differently in the two languages, or the comparison fails.
    /// </summary>
    private static string[] TextsOfTables() =>
    [
        GuildCategoryDataTable.instance.GuildCategoryDatas[0].Name,
        EventDungeonDisplayDataTable.instance.Groups[0].EventGroupName,
        WeekDayDungeonRuleDataTable.instance.GetAll()[1].ContentLimitText,
        WorldMapDistrictDataTable.instance.Get(1)!.Name,
        NounSubstitutionUtil.instance.Do("<mob=120323>").text,
    ];

    private static bool IsInGame() => SceneManager.instance.Exists() && SceneManager.instance.CurrentScene is { SceneFileName: "CreateCharacter" };
}
