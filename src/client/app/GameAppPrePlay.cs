using Engine;

/// <summary>Runs the prologue that a new device plays before the client is patched and logged in.</summary>
public partial class GameAppPrePlay : SingletonBehaviour<GameAppPrePlay>
{
    public static bool IsPrePlay { get; set; }

    public UI_DamageManager? DamageManager { get; set; }

    /// <summary>The prologue begins to clear up, and has done so.</summary>
    public event Action? OnStartPrePlayClear;
    public event Action? OnEndPrePlayClear;

    /// <summary>Begins the prologue of a realm, which the player has just chosen.</summary>
    public void StartPrePlayWithRealm(E_REALM realm) { }

    /// <summary>Loads the tables that ship with the client for it.</summary>
    public void InitTable() { }

    /// <summary>Sets its map up, which has just loaded.</summary>
    public void InitScene()
    {
        OnStartPrePlayClear?.Invoke();
        OnEndPrePlayClear?.Invoke();
    }

    /// <summary>The prologue's own blurred picture of the scene; it counts its users as the UI manager does.</summary>
    public void CreateBlurScreenShot(Picture? image) { }

    public void ReleaseBlurScreenShot() { }
}
