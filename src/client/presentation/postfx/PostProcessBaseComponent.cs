using System.Numerics;
using Engine;

/// <summary>
/// A step of a camera's post-processing. It does its own work on small pictures and leaves the result to the uber material,
/// as textures, values and switches. Its settings are read when it is switched on; later changes show after <see cref="Reset"/>.
/// </summary>
public abstract class PostProcessBaseComponent
{
    /// <summary>For which state of its settings' flag it is set up.</summary>
    protected bool m_bPrevEnabled;
    protected PassMaterial? m_uberMaterial;

    /// <summary>Whether its settings switch it on.</summary>
    public abstract bool IsEnabled { get; }

    /// <summary>Whether it has work, or is still to be switched off.</summary>
    public bool IsNeeded => IsEnabled || m_bPrevEnabled;

    /// <summary>What it switches on in the uber material.</summary>
    protected abstract string[] Keywords { get; }

    /// <summary>Begins switched off.</summary>
    public virtual void Init(PassMaterial? uberMaterial)
    {
        m_bPrevEnabled = false;
        if (uberMaterial is null)
            return;

        m_uberMaterial = uberMaterial;
        foreach (var keyword in Keywords)
            uberMaterial.Switch(keyword, false);
    }

    /// <summary>Gives back what it holds.</summary>
    public virtual void OnDisable() => m_uberMaterial = null;

    /// <summary>Applies the settings.</summary>
    public void Reset()
    {
        if (m_uberMaterial is not { } uberMaterial)
            return;

        if (IsEnabled)
            Apply(uberMaterial);
        else
            Init(uberMaterial);
    }

    /// <summary>Its work in each frame.</summary>
    public virtual void Prepare(RenderTexture source, PassMaterial uberMaterial) => m_uberMaterial = uberMaterial;

    /// <summary>Applies the settings when the step was switched on or off.</summary>
    public bool CheckEnabled(bool bEnabled)
    {
        if (bEnabled != m_bPrevEnabled)
        {
            Reset();
            m_bPrevEnabled = bEnabled;
        }
        return bEnabled;
    }

    protected static void CustomGraphicsBlit(Texture source, RenderTexture dest, PassMaterial fxMaterial, int passNr) => fxMaterial.Draw(source, dest, passNr);

    /// <summary>
    /// The directions from a camera to the far corners of its picture, at a depth of 1, a row each: top left, top right,
    /// bottom right, bottom left. The camera looks along −z here.
    /// </summary>
    protected static Matrix4x4 GetFrustumCorners(Camera cam)
    {
        var height = MathF.Tan(cam.FieldOfView / 2 * Angles.ToRadians);
        var width = height * cam.Aspect;
        return new(
            -width, height, -1, 0,
            width, height, -1, 0,
            width, -height, -1, 0,
            -width, -height, -1, 0);
    }

    protected abstract void Apply(PassMaterial uberMaterial);
}
