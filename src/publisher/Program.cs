/*
 * Picks one job by the shape of the command line and turns its outcome into an exit code: 0 for
 * done, 1 for a reported failure, 2 for arguments that fit no case. With no argument or a single
 * folder it publishes, and hands over FindFaults, which the publication calls only once it sees
 * that something has changed.
 */
using Brask.DataTypes;
using Engine;
using Publisher;

try
{
    switch (args)
    {
        case ["text", var folder]:
            TableHelper.ConvertBinaryToCSV(folder);
            return 0;
        case ["translate"]:
            TableHelper.ConvertCsvToBinary(useTempDirectory: true, exportData: true);
            return 0;
        case ["empty"]:
            Console.Out.WriteLine(string.Join('\n', new ContentCheck(Assets.FindContentFolder()).FindEmptyColumns()));
            return 0;
        // The single words above match first; another lone argument, such as "out", is the target
        // folder. Nothing new to publish also ends with 0.
        case [] or [_]:
            new Publication(Assets.FindContentFolder(), args is [var target] ? target : Publication.UsualFolder) { FindFaults = FindFaults }.Update();
            return 0;
        default:
            Log.Error("What shall be done? Alone it publishes for the server of this machine, with FOLDER into a folder; " +
                "there are also \"text FOLDER\", \"translate\" and \"empty\".");
            return 2;
    }
}
catch (Exception exception) when (exception is IOException or InvalidDataException or UnauthorizedAccessException)
{
    // Faults that stop a publication arrive here too, as one InvalidDataException with a line for
    // each.
    Log.Error(exception.Message);
    return 1;
}

// Templates are built as the game builds them.
static IEnumerable<string> FindFaults(HashSet<string> changed)
{
    ComponentClass.Register(typeof(SceneObject).Assembly);
    ComponentClass.Register(typeof(GameClient).Assembly);
    GameLayers.Name();
    Assets.Open(Assets.FindContentFolder());
    return Templates.CheckContent(changed.Contains).Select(static problem => problem.ToString())
        .Concat(new ContentCheck(Assets.FindContentFolder()).FindFaults())
        .Concat(ContentCheck.FindFaultsOfClasses(typeof(GameClient).Assembly));
}
