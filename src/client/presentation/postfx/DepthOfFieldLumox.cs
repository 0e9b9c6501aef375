using System.Numerics;
using Engine;

/// <summary>Blurs what lies nearer or farther than the focus, as a lens does. Cut-scenes put it on the camera for a while.</summary>
public sealed class DepthOfFieldLumox : Component, ICameraEffect
{
    private const int WriteBlur = 0, BlurDown = 1, BlurAcross = 2, Mix = 3;

    /// <summary>Distance of the focus, without a <see cref="focalTransform"/>.</summary>
    public float focalLength = 10;

    /// <summary>How deep the sharp zone is, 0 to 2.</summary>
    public float focalSize = 0.05f;

    /// <summary>How strongly the rest is blurred.</summary>
    public float aperture = 11.5f;
    public float maxBlurSize = 2;

    /// <summary>The focus stays on it.</summary>
    [Optional] public SceneObject? focalTransform;

    private readonly PassMaterial dofHdrMaterial = ImageEffectShaders.NewMaterial<DepthOfFieldLumox>();
    private Camera? camera;

    public bool IsNeeded => Enabled && !dofHdrMaterial.Shader.IsRefused;

    /// <summary>The distance of the focus as a part of what the camera sees.</summary>
    private float FocalDistance01
    {
        get
        {
            if (focalTransform.Exists())
                return camera!.WorldToViewport(focalTransform.Position).Z / camera.Far;

            return (focalLength - camera!.Near) / (camera.Far - camera.Near);
        }
    }

    public void Apply(RenderTexture picture, Texture depth, in PassTarget target)
    {
        (aperture, maxBlurSize, focalSize) = (MathF.Max(aperture, 0), MathF.Max(maxBlurSize, 0.1f), Math.Clamp(focalSize, 0, 2));
        dofHdrMaterial.Set("_CurveParams", new Vector4(1, focalSize, aperture / 10, FocalDistance01));
        dofHdrMaterial.Set("_Depth", depth);
        dofHdrMaterial.Set("_DepthRange", camera!.Far / camera.Near - 1);

        var first = RenderTexture.Borrow(picture.Width / 2, picture.Height / 2);
        var second = RenderTexture.Borrow(first.Width, first.Height);
        dofHdrMaterial.Draw(picture, first, WriteBlur);
        dofHdrMaterial.Set("_Offsets", new Vector4(0, maxBlurSize, 0.1f, maxBlurSize));
        dofHdrMaterial.Draw(first, second, BlurDown);
        dofHdrMaterial.Draw(second, first, BlurAcross);
        dofHdrMaterial.Set("_LowRez", first);
        dofHdrMaterial.Draw(picture, target, Mix);
        first.Return();
        second.Return();
    }

    protected override void WhenEnabled()
    {
        camera = Owner.Get<Camera>();
        if (camera.Exists())
            camera.Add(this);
    }

    protected override void WhenDisabled()
    {
        if (camera.Exists())
            camera.Remove(this);
    }
}
