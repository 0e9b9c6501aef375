/// <summary>The player's account with the publisher.</summary>
public partial class PlatformZelqo : Singleton<PlatformZelqo>
{
    /// <summary>Offers to leave the game.</summary>
    public void OnAppQuitEvent() { }
}
