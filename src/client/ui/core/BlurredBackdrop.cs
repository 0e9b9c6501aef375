using Engine;

/// <summary>A blurred picture of the scene, behind pages and popups. It is taken once for all that use it at a time.</summary>
/// <param name="ownImage">Shows it for users without an image of their own.</param>
public sealed class BlurredBackdrop(Func<Picture?> ownImage)
{
    private const int BlurredPart = 4;
    private const int FramesToDraw = 60;

    private RenderTexture? texture;

    public int Users { get; private set; }

    private static CameraPostProcessingUber? CameraPicture =>
        CameraController.instance is var controller && controller.Exists() && controller.CameraComponent is var camera && camera.Exists()
            ? camera.Owner.Get<CameraPostProcessingUber>() : null;

    /// <summary>Adds a user of the picture.</summary>
    public void Create(Picture? image)
    {
        if (Users++ == 0)
        {
            Capture();
            Show(!image.Exists());
        }

        var shown = image.Exists() ? image : ownImage();
        if (shown.Exists())
            shown.Texture = texture;
    }

    /// <summary>Takes a user away; the last one takes the picture with him.</summary>
    public void Release()
    {
        if (--Users <= 0)
            Destroy();
    }

    /// <returns>Whether it was shown before.</returns>
    public bool Show(bool show)
    {
        if (ownImage() is var image && !image.Exists())
            return false;

        var wasShown = image.Owner.Active;
        image.Owner.Active = show && texture is not null;
        return wasShown;
    }

    public void Destroy()
    {
        Users = 0;
        Show(false);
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
        if (texture is null || texture.Width != width || texture.Height != height)
        {
            texture?.Free();
            texture = new RenderTexture(width, height);
        }
        picture.Enabled = true;
        picture.StopAfterFrame(FramesToDraw);
        picture.Capture3DSceneBlur(texture);
    }
}
