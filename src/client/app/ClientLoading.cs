/// <summary>The way from a join request to a loaded field.</summary>
public static partial class ClientLoading
{
    public static bool IsLoading { get; private set; }

    /// <summary>Listeners are called once, when the host says whether the player is in.</summary>
    public static XAction<E_RESULT> On_SC_HostLoadingComplete { get; } = new();
}
