public partial class GameApp
{
    /// <summary>Full pages lie on a blurred picture of the scene.</summary>
    public static bool enableBlurBG { get; set; }

    /// <summary>The scene is drawn into a texture of its own first.</summary>
    public static bool m_enableSceneRenderToTexture { get; set; }
}
