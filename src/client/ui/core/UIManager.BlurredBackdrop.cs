using Engine;

// A blurred picture of the scene, behind pages and popups. It is taken once for all that use it at a time.
public sealed partial class UIManager
{
    private const int BlurredPart = 4;

    [Optional] public Picture? m_renderedSceneBluredImage;

    private RenderTexture? m_bluredSceneRenderTexture;
    private Color m_blurImageDefaultColor;
    private int m_blurScreenShotRefCount;

    private static CameraPostProcessingUber? CameraPicture =>
        CameraController.instance is var controller && controller.Exists() && controller.CameraComponent is var camera && camera.Exists()
            ? camera.Owner.Get<CameraPostProcessingUber>() : null;

    public int BlurScreenShotUsers => m_blurScreenShotRefCount;

    /// <summary>Adds a user of the picture.</summary>
    /// <param name="image">Shows it in place of the manager's own image.</param>
    public void CreateBlurScreenShot(Picture? image = null)
    {
        if (m_blurScreenShotRefCount++ == 0)
        {
            Capture();
            ShowBlurScreenShot(!image.Exists());
        }

        var shown = image.Exists() ? image : m_renderedSceneBluredImage;
        if (shown.Exists())
            shown.Texture = m_bluredSceneRenderTexture;
    }

    /// <summary>Takes a user away; the last one takes the picture with him.</summary>
    public void ReleaseBlurScreenShot()
    {
        if (--m_blurScreenShotRefCount <= 0)
            DestroyBlurScreenShot();
    }

    /// <returns>Whether it was shown before.</returns>
    public bool ShowBlurScreenShot(bool show)
    {
        if (!m_renderedSceneBluredImage.Exists())
            return false;

        var wasShown = m_renderedSceneBluredImage.Owner.Active;
        m_renderedSceneBluredImage.Owner.Active = show && m_bluredSceneRenderTexture is not null;
        return wasShown;
    }

    public void DestroyBlurScreenShot()
    {
        m_blurScreenShotRefCount = 0;
        ShowBlurScreenShot(false);
        if (CameraPicture is var picture && !picture.Exists())
            return;

        picture.Enabled = picture.Lut.LutSettings.enabled;
        picture.Restart();
    }

    private void Capture()
    {
        if (!GameApp.enableBlurBG || CameraPicture is var picture && !picture.Exists())
            return;

        var (width, height) = ((int)Canvas.Pixels.X / BlurredPart, (int)Canvas.Pixels.Y / BlurredPart);
        if (m_bluredSceneRenderTexture is not { } texture || texture.Width != width || texture.Height != height)
            m_bluredSceneRenderTexture = new RenderTexture(width, height);
        picture.Enabled = true;
        picture.StopAfterFrame(60);
        picture.Capture3DSceneBlur(m_bluredSceneRenderTexture);
    }
}
