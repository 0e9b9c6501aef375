using System.Numerics;

namespace Engine;

/// <summary>A shader for full-screen passes with the values that one user gives it.</summary>
public sealed class PassMaterial(PassShader shader) : ShaderValues
{
    private string switchText = "";
    private (int Own, int Global) seenSwitches = (-1, -1);

    public PassShader Shader => shader;

    /// <summary>The names of all switches that are on, also the global ones.</summary>
    internal string SwitchText
    {
        get
        {
            var now = (SwitchVersion, Global.SwitchVersion);
            if (now != seenSwitches)
                (seenSwitches, switchText) = (now, string.Join(' ', Switches.Union(Global.Switches)));
            return switchText;
        }
    }

    /// <summary>Draws a picture as it is, in the size of the target.</summary>
    public static PassMaterial Copy() => new(new("copy", "", ShaderText.PassCopy));

    /// <summary>Draws a picture through one of its passes; without a window nothing happens.</summary>
    public void Draw(Texture source, in PassTarget target, int pass = 0) => WorldSystem.Running?.Renderer.DrawPass(this, pass, source, target);
}

/// <summary>Where a pass draws to: a part of a texture, or of the screen when there is none.</summary>
/// <param name="Area">In 0..1 from the lower left.</param>
/// <param name="Depth">Is copied along, so that what is drawn next can lie behind what the picture shows.</param>
public readonly record struct PassTarget(RenderTexture? Texture, Rect Area, Texture? Depth = null)
{
    public static implicit operator PassTarget(RenderTexture texture) => new(texture, new(0, 0, 1, 1));

    /// <summary>Its size in pixels.</summary>
    public Vector2 Size => (Texture is null ? WorldSystem.Running?.ScreenSize ?? Canvas.Reference : new(Texture.Width, Texture.Height)) * Area.Size;
}
