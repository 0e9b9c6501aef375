using Engine;

namespace Tests;

/// <summary>What the tests of the options share.</summary>
public static class OptionWalks
{
    public const double Frame = 0.1;

    /// <summary>The game's services and screens as they are in a field, without its map.</summary>
    public static Walk Start(WalkSetup setup)
    {
        var walk = Walk.Offline(setup, "Options");
        walk.Await(static () => SceneManager.instance.IsSceneDataLoaded);
        walk.Frame = Frame;
        UIManager.instance.ShowLoadingImage(false);
        SceneManager.instance.Assume(new SceneData { Type = SceneData.SceneType.Field });
        return walk;
    }

    /// <summary>All that the device keeps, as one text.</summary>
    public static string StoredOptions(this Walk walk) => File.ReadAllText(Path.Combine(walk.Folder, "preferences.json"));

    public static UI_Configuration OpenOptions(this Walk walk)
    {
        UI_Configuration.Show();
        var options = walk.Await<UI_Configuration>();
        walk.Step();
        return options;
    }
}
