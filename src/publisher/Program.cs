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
        case [] or [_]:
            new Publication(Assets.FindContentFolder(), args is [var target] ? target : Publication.UsualFolder).Update();
            return 0;
        default:
            Log.Error("What shall be done? Alone it publishes for the server of this machine, with FOLDER into a folder; " +
                "there are also \"text FOLDER\" and \"translate\".");
            return 2;
    }
}
catch (Exception exception) when (exception is IOException or InvalidDataException or UnauthorizedAccessException)
{
    Log.Error(exception.Message);
    return 1;
}
