/*
 * Enters the field three times and logs out to the title after each visit, to see whether the
 * field is given up entirely. Two measures are taken at the title: the number of loaded
 * components, which has to be equal on all three visits, and weak references to the models seen in
 * the field, whose targets have to be collected. The helpers keep strong references out of
 * GoBackAndForth, as a local that still held a screen or a model would keep alive what the test
 * wants to see die.
 */
using System.Runtime.CompilerServices;
using Engine;

namespace Tests.App;

public sealed class LeavingTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Whoever_goes_back_and_forth_between_field_and_title_leaves_nothing_behind() => FreshProcess.Run(GoBackAndForth, folder);

    private static void GoBackAndForth(string folder)
    {
        using var server = HomeServer.Start(folder);
        using var walk = Walk.AtTitle(server, WalkSetup.Unseen);
        Preferences.Set("SHOW_GUESTLOGIN_WARNING", 1);
        walk.Await<UI_GameServerLogin>().btnRecent_Click();
        walk.AgreeToDownload();
        walk.Await<UI_CharacterRealm>();
        walk.MakeCharacter("Igni");

        // A set keeps equal numbers once, so three visits that count 500, 500 and 500 leave one
        // entry, while 500, 510 and 520 leave three and fail Assert.Single.
        var counts = new HashSet<int>();
        for (var visit = 0; visit < 3; visit++)
        {
            walk.Await(() => CharacterManager.instance is var all && all.Exists() && all.Player.Exists() && ClientLoading.isHostLoadComplete, "the field");
            walk.StepSeconds(3);
            var models = SeenModels();

            UserDataStorage.AccountInfo.Value.Logout();
            var title = walk.Await<UI_GameServerLogin>();
            walk.StepSeconds(1);
            // Counted at the title after a second of stepping, so that the visits are compared at
            // the same point.
            counts.Add(CountComponents());

            // The title looks once for what nobody uses; a method that runs just then may still hold on to the field.
            var search = Assets.UnloadUnused();
            // The second lambda builds its text from the models that are still alive, so a failure
            // names them and the path that holds them.
            walk.Await(() => AreCollected(models, ref search), () => $"the end of the models that were seen:\n{HoldersOf(models)}", seconds: 30);

            title.btnRecent_Click();
            SelectCharacter(walk);
        }
        Assert.Single(counts);
    }

    /// <summary>A method of its own, as its variables hold on to the screen and its figures.</summary>
    private static void SelectCharacter(Walk walk)
    {
        var characters = walk.Await<UI_CharacterCreate>(static window => window.State == CHARACTER_CREATE_STATE.Slot);
        walk.StepSeconds(1);
        characters.m_characterInfo.OnClick_Select();
    }

    private static int CountComponents()
    {
        var all = new List<Component>();
        Loaded.All(all);
        return all.Count;
    }

    /// <summary>In a method of its own, whose locals hold nothing when it has ended.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference[] SeenModels()
    {
        // The list and its visuals are strong references that end with this method. What it
        // returns refers to the models only weakly and does not keep them alive.
        var visuals = new List<ModelVisual>();
        Loaded.All(visuals);
        Assert.NotEmpty(visuals);
        return [.. visuals.Select(static visual => new WeakReference(visual.Model))];
    }

    /// <summary>
    /// Targets that are already collected come back as null, and OfType drops them. Distinct comes
    /// first, so a model shared by several visuals is searched for once.
    /// </summary>
    private static string HoldersOf(WeakReference[] models) =>
        string.Join('\n', models.Select(static model => model.Target).Distinct().OfType<ModelData>().Select(static model => $"{model.Name}: {Reachable.PathTo(model)}"));

    /// <summary>
    /// Polled until it returns true. While a search runs the answer is no; once it is done, the
    /// next one is started through the ref parameter before the references are read, so a model
    /// that outlived one search gets another chance at the following poll.
    /// </summary>
    private static bool AreCollected(WeakReference[] models, ref Operation search)
    {
        if (!search.IsDone)
            return false;

        search = Assets.UnloadUnused();
        return !models.Any(static model => model.IsAlive);
    }
}
