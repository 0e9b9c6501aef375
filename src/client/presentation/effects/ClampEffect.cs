/*
 * Caps the red, green and blue of a camera's picture at cutoff, each by itself, and keeps alpha.
 * It adds itself to the camera on its own object while enabled and removes itself when disabled.
 */
using Engine;

/// <summary>Lets no part of its camera's picture be brighter than a limit.</summary>
public sealed class ClampEffect : Component, ICameraEffect
{
    private static readonly PassShader Shader = new("clamp", "uniform float _Cutoff;", """
        void main()
        {
            vec4 here = texture(picture, at);
            pixel = vec4(min(here.rgb, vec3(_Cutoff)), here.a);
        }
        """);

    private readonly PassMaterial m_Material = new(Shader);

    public float cutoff = 3;

    public bool IsNeeded => !Shader.IsRefused;

    public void Apply(RenderTexture picture, Texture depth, in PassTarget target)
    {
        // Set before each draw, so a changed cutoff shows at once. At 3, (5, 2, 1) becomes (3, 2,
        // 1).
        m_Material.Set("_Cutoff", cutoff);
        m_Material.Draw(picture, target);
    }

    protected override void WhenEnabled()
    {
        if (Owner.Get<Camera>() is var camera && camera.Exists())
            camera.Add(this);
    }

    protected override void WhenDisabled()
    {
        if (Owner.Get<Camera>() is var camera && camera.Exists())
            camera.Remove(this);
    }
}
