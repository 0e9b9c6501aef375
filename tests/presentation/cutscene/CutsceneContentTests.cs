/*
 * Reads the three cut-scene tables from the content folder and checks them against one another,
 * against the event methods of MovieSceneEventPlayer, found by reflection, and against the asset
 * files. No game is started.
 */
using System.Reflection;
using Brask.DataTypes;
using Engine;

namespace Tests.Presentation;

/// <summary>A misspelt event does nothing and says nothing in play, so the tables are checked here.</summary>
public class CutsceneContentTests
{
    private static readonly string Content = Assets.FindContentFolder();
    private static readonly string[] Preloaded = ["MobCreate", "CreatePrefab", "CreateAndAttachPrefab", "CamAnimation", "MobAnimation"];

    [Fact]
    public void Every_event_names_what_there_is()
    {
        var scenes = Read<MovieSceneData>();
        // An index of 0 means that the scene has no such sequence.
        var endings = scenes.SelectMany(static scene => new[] { scene.OnEnd, scene.OnSkip }).Where(static index => index != 0).ToHashSet();
        var events = Read<MovieSceneEventData>().ToLookup(static row => row.GroupIndex);
        var subtitles = Read<MovieSceneSubtitleData>().Select(static row => row.Index.ToString()).ToHashSet();

        // Compares in both directions: a scene or ending without events fails, and so do events
        // that no scene uses.
        Assert.Equal(scenes.Select(static scene => scene.GroupIndex).Union(endings).Order(), events.Select(static list => list.Key).Order());
        // OrderBy is stable, so rows with equal times may stand in any order; only a time that
        // goes back fails.
        Assert.All(events, static list => Assert.Equal(list.OrderBy(static row => row.Time), list));
        Assert.All(events.SelectMany(static list => list), row =>
        {
            // Single throws when no method, or more than one, bears the event's name and the
            // attribute.
            var operation = typeof(MovieSceneEventPlayer).GetMethods().Single(method => method.Name == row.FuncName && method.IsDefined(typeof(EventFunctionAttribute)));
            // Only unknown names fail; a parameter that the row leaves out is not reported.
            Assert.Empty(row.Parameters.Keys.Except(operation.GetParameters().Select(static parameter => parameter.Name)));
            Assert.False(endings.Contains(row.GroupIndex) && Preloaded.Contains(row.FuncName), "Nothing is preloaded for an ending sequence.");
            foreach (var (name, value) in row.Parameters)
            {
                if (name is "path" or "clipPath")
                    Assert.NotEmpty(Directory.GetFiles(Content, $"{value}.*"));
                if (name is "subtitle")
                    Assert.Contains(value, subtitles);
            }
        });
    }

    private static List<T> Read<T>() where T : new() => [.. TableSources.Read<T>(Path.Combine(Content, "table"), TableHelper.GetTableName<T>())];
}
