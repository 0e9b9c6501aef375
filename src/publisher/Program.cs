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
        case [var target]:
            new Publication(Assets.FindContentFolder(), target).Update();
            return 0;
        default:
            Log.Error("What shall be done? There are \"FOLDER\", which publishes into a folder, \"text FOLDER\", which writes published tables as text, and \"translate\".");
            return 2;
    }
}
catch (Exception exception) when (exception is IOException or InvalidDataException or UnauthorizedAccessException)
{
    Log.Error(exception.Message);
    return 1;
}
