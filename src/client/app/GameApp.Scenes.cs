using Engine;

public partial class GameApp
{
    /// <summary>All fields load one plain scene; for tests of the field itself.</summary>
    [Optional] public bool UseSimplifyFieldScene;

    public static bool UseOptimizedSceneMesh { get; set; }

    public PowerManager PowerManager { get; } = new();

    /// <summary>Forgets what belonged to the last scene.</summary>
    public void Clear() { }

    public void OnMainCameraChanged(Camera? camera) { }
}
