using Engine;
using Publisher;

namespace Tests.App;

/// <summary>The game's content as clients download it.</summary>
public static class PublishedContent
{
    /// <summary>Brings it up to date, which takes long the first time only, and tells its folder.</summary>
    public static string Update()
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "published");
        using var turn = ProcessLock.Take(folder);
        new Publication(Assets.FindContentFolder(), folder).Update();
        return folder;
    }
}
