/*
 * Passes the blur calls on to one BlurredBackdrop, which asks for its picture through a delegate.
 */
using Engine;

// The blurred picture of the scene behind pages and popups.
public sealed partial class UIManager
{
    private readonly BlurredBackdrop m_blurredBackdrop;
    /// <summary>
    /// UIFadeIn ends at this colour and UIFadeRestore sets it at once.
    /// </summary>
    private Color m_blurImageDefaultColor;

    [Optional] public Picture? m_renderedSceneBluredImage;

    /// <summary>
    /// The lambda reads the field at each call, so a picture assigned after construction is still
    /// found.
    /// </summary>
    public UIManager() => m_blurredBackdrop = new(() => m_renderedSceneBluredImage);

    public int BlurScreenShotUsers => m_blurredBackdrop.Users;

    /// <inheritdoc cref="BlurredBackdrop.Create"/>
    public void CreateBlurScreenShot(Picture? image = null) => m_blurredBackdrop.Create(image);

    /// <inheritdoc cref="BlurredBackdrop.Release"/>
    public void ReleaseBlurScreenShot() => m_blurredBackdrop.Release();

    /// <inheritdoc cref="BlurredBackdrop.Show"/>
    public bool ShowBlurScreenShot(bool show) => m_blurredBackdrop.Show(show);

    public void DestroyBlurScreenShot() => m_blurredBackdrop.Destroy();
}
