namespace Engine;

/// <summary>
/// Shows a text of the game's tables, which a template names as "@301". A label may do that itself; beside one that does
/// not, the template puts a component that does it for its class: <see cref="IShowsTextFor{T}"/>.
/// </summary>
public interface IShowsText
{
    /// <summary>False when there can be no text of this id.</summary>
    bool ShowText(string id);
}

/// <summary>Shows texts in the <typeparamref name="TLabel"/> beside it.</summary>
public interface IShowsTextFor<TLabel> : IShowsText where TLabel : Component;
