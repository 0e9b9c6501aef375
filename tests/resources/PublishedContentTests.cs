/*
 * Loads templates and maps through a client that has downloaded its bundles, and validates the
 * model files in the content folder. The loading runs in a process of its own, since it logs in,
 * replaces the static log sink and switches scenes. Errors about XML files are gathered on the way
 * and compared at the end.
 */
using Brask.DataTypes;
using Engine;
using SharpGLTF.Schema2;
using Tests.App;

namespace Tests;

/// <summary>The game's own content, as players have it: out of the bundles, without the folder that it is written in.</summary>
public sealed class PublishedContentTests
{
    [Fact]
    public void Every_template_and_map_is_whole() => FreshProcess.Run(LoadAll);

    [Fact]
    public void Every_model_keeps_to_its_format() => Assert.All(
        Directory.GetFiles(Assets.FindContentFolder(), "*.glb", SearchOption.AllDirectories),
        static file => Assert.Empty(ModelRoot.Validate(file).Errors));

    private static void LoadAll()
    {
        using var server = new IntroServer();
        using var walk = Walk.AtTitle(server, WalkSetup.Unseen);
        Preferences.Set("SHOW_GUESTLOGIN_WARNING", 1);
        walk.Await<UI_GameServerLogin>().btnRecent_Click();
        walk.AgreeToDownload();
        var game = walk.Await<GameApp>();

        var problems = new List<string>();
        // Problems are collected and not thrown, so that one run names all broken files. The
        // filter keeps errors that give a place in an XML file, such as a.xml(3, and ignores the
        // rest.
        Log.Sink = (level, text) =>
        {
            if (level == LogLevel.Error && text.Contains(".xml(", StringComparison.Ordinal))
                problems.Add(text);
        };
        var content = Assets.FindContentFolder();
        var shipped = new ShippedContent(content);
        // Files that the shipped content has are left out, because loading them would say nothing
        // about the bundles.
        foreach (var file in ContentIndex.Of(content).Files.Where(file => file.Extension == ".xml" && !shipped.Has(file.Path) && !file.Path.StartsWith("table/", StringComparison.Ordinal)))
        {
            // Resource paths carry no extension: UI/a.xml is asked for as UI/a. Scenes are left to
            // the loop over the maps.
            if (!file.Path.StartsWith(SceneFiles.Folder, StringComparison.Ordinal) && Templates.StandsAlone(file))
                Assert.True(GameResourceManager.instance.Load<SceneObject>(Path.ChangeExtension(file.Path, null)).Exists(), file.Path);
        }

        // Beside the frames too.
        var hero = "";
        // The path is in small letters and the expected name is not, so the name has to come from
        // the template itself.
        GameResourceManager.instance.LoadAsync<SceneObject>("UI/Dialogs/ui_bmessageline", LOAD_PRIORITY.UI, (_, loaded) => hero = ((SceneObject)loaded!).Name);
        walk.Await(() => hero == "UI_BMessageLine", "a template from a bundle");

        foreach (var map in Directory.GetFiles(Path.Combine(content, SceneFiles.Folder), "*_01.xml").Select(Path.GetFileNameWithoutExtension))
        {
            // One map at a time: the next begins when the routine of this one has ended.
            var loading = game.StartRoutine(GameApp.assetBundleCollector.Co_LoadScene(map!));
            walk.Await(() => !loading.IsRunning, map!);
            Assert.Equal(map, Scenes.ActiveName);
        }
        Assert.Equal("", string.Join('\n', problems));
    }
}
