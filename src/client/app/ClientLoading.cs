/// <summary>The way from a join request to a loaded field.</summary>
public static partial class ClientLoading
{
    public static bool IsLoading { get; private set; }
}
