using Server;

namespace Tests.App;

/// <summary>The server that comes with the game, on free ports.</summary>
public static class HomeServer
{
    /// <param name="folder">Keeps the accounts, for the next server there.</param>
    /// <param name="isStepped">Its clock moves with a walk's frames.</param>
    public static LocalServer Start(string folder, bool isStepped = true) => new(new ServerSettings
    {
        WebPort = 0,
        LoginPort = 0,
        GamePort = 0,
        Accounts = Path.Combine(folder, "accounts.db"),
        Patch = PublishedContent.Update(),
        StartTime = TestDate.Start,
        IsStepped = isStepped,
        Seed = 1,
        BonusEvents = [],
    });
}
