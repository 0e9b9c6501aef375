using Engine;

/// <summary>Runs the prologue that a new device plays before the client is patched and logged in.</summary>
public partial class GameAppPrePlay : SingletonBehaviour<GameAppPrePlay>
{
    public static bool IsPrePlay { get; set; }

    /// <summary>The prologue's own blurred picture of the scene; it counts its users as the UI manager does.</summary>
    public void CreateBlurScreenShot(Picture? image) { }

    public void ReleaseBlurScreenShot() { }
}
