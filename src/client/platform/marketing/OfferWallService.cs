using System.Globalization;

/// <summary>A place in the game where the service may show something of its own.</summary>
public sealed class OfferWallPlacement(string name)
{
    public string Name { get; } = name;

    public void RequestContent() => OfferWallService.Journal.Write("placement " + Name);

    public void ShowContent() => OfferWallService.Journal.Write("shown " + Name);
}

/// <summary>
/// The marketing service on a desktop: it writes down what it is told, and has nothing to show. Nothing leaves the machine.
/// </summary>
public static class OfferWallService
{
    public static LocalJournal Journal { get; } = new("marketing.txt");

    /// <summary>Something has arrived for a placement and may be shown.</summary>
    public static event Action<OfferWallPlacement>? ContentReady;

    /// <summary>The player has closed what was shown.</summary>
    public static event Action<OfferWallPlacement>? ContentDismiss;

    public static void RaiseContentReady(OfferWallPlacement placement) => ContentReady?.Invoke(placement);

    public static void RaiseContentDismiss(OfferWallPlacement placement) => ContentDismiss?.Invoke(placement);

    public static void TrackEvent(string category, string name, long value) =>
        Journal.Write(string.Create(CultureInfo.InvariantCulture, $"event {category} {name} {value}"));

    public static void SetUser(string property, string value) => Journal.Write($"user {property} {value}");
}
