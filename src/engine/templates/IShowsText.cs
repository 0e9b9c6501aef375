namespace Engine;

/// <summary>
/// Shows a text of the game's tables, which a template names as "@301". A label may do that itself; beside a plain label
/// the template puts the one class that does it for others.
/// </summary>
public interface IShowsText
{
    /// <summary>False when there can be no text of this id.</summary>
    bool ShowText(string id);
}
