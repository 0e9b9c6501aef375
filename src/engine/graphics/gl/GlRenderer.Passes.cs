/*
 * Draws a shader over a whole picture, reading one texture and writing to another or to the
 * screen, and makes the frames behind render textures. DrawPass aims at the target, takes a
 * program from ProgramOf, which compiles on first use, sets global values before the material's
 * own, and draws three vertices that come from no buffer. SetValues and BindAt also serve the
 * drawing of the world. DrawPass ends with depth writing on but leaves aim, depth test and culling
 * changed, so a caller in the middle of other drawing must set these again.
 */
using Raylib_cs;

namespace Engine;

internal sealed unsafe partial class GlRenderer
{
    /// <summary>Slot 0 is the picture that is read, slot 1 the shadow map of the world; then come global textures, then a pass's own, then the depth to keep.</summary>
    private const int GlobalSlot = 2, OwnSlot = 16, DepthSlot = 31;

    private readonly Dictionary<(PassShader Shader, int Pass, string Switches, bool KeepsDepth), GlShader> passPrograms = [];
    private bool? drawsBright;
    private uint noVertices;

    /// <summary>
    /// A negative answer is stored as false, not null, so the probe runs once either way.
    /// </summary>
    public bool DrawsBright => drawsBright ??= CanDrawBright();

    public void DrawPass(PassMaterial material, int pass, Texture source, in PassTarget target)
    {
        Aim(target.Texture, target.Area);
        // A pass may write alpha below one, so DrawQuads must mix this picture again until
        // DrawWorld marks it opaque.
        target.Texture?.IsOpaque = false;
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        // A texture without depth of its own has nowhere to keep any; the screen (no texture)
        // takes what the target offers.
        var depth = target.Texture is { HasDepth: false } ? null : target.Depth;
        var shader = ProgramOf(material, pass, depth is not null);
        shader.Use();
        if (depth is null)
        {
            Rlgl.DisableDepthTest();
            Rlgl.DisableDepthMask();
        }
        else
        {
            // Depth is written only where it passes a test.
            Clear(target, null);
            Rlgl.EnableDepthTest();
            BindAt(DepthSlot, depth);
            shader.Set("keptDepth", DepthSlot);
        }
        // Targets begin with their top row, the screen with its lowest.
        shader.Set("toSource", target.Texture is null ? new(1, -1, 0, 1) : new System.Numerics.Vector4(1, 1, 0, 0));
        shader.Set("texel", new System.Numerics.Vector2(1f / source.Width, 1f / source.Height));
        // Numbers of the same name are set twice, so the material's value wins over the global
        // one.
        SetValues(shader, ShaderValues.Global, GlobalSlot);
        SetValues(shader, material, OwnSlot);
        Bind(source);
        // OpenGL's core profile draws nothing without a vertex array bound, even when the shader
        // reads no attributes.
        if (noVertices == 0)
            noVertices = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(noVertices);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.DisableVertexArray();
        // Clearing depth obeys this mask too, so leaving it off would make the next clear do
        // nothing.
        Rlgl.EnableDepthMask();
    }

    private GlShader ProgramOf(PassMaterial material, int pass, bool keepsDepth)
    {
        // The switches are part of the key, so a material whose switches change gets another
        // program at its next draw.
        var key = (material.Shader, pass, material.SwitchText, keepsDepth);
        return passPrograms.TryGetValue(key, out var program) ? program : passPrograms[key] = Compile(material, pass, keepsDepth);
    }

    private static GlShader Compile(PassMaterial material, int pass, bool keepsDepth)
    {
        var shader = material.Shader;
        try
        {
            if (!shader.IsRefused)
                return new(ShaderText.PassVertex, TextOf(shader.TextOf(pass)), material.SwitchText.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        }
        catch (InvalidOperationException error)
        {
            // The mark is on the shader, not the pass: its other passes that are not compiled yet
            // become plain copies as well, without a second warning.
            shader.IsRefused = true;
            Log.Warning($"{shader.Name} does not run on this graphics card, the picture goes without: {error.Message}");
        }
        return new(ShaderText.PassVertex, TextOf(ShaderText.PassCopy));

        // Renaming the entry point leaves the name main free for the depth text behind it; it
        // works only where the source spells "void main()" exactly so.
        string TextOf(string text) => ShaderText.PassPixel + (keepsDepth ? text.Replace("void main()", "void Paint()", StringComparison.Ordinal) + ShaderText.PassDepth : text);
    }

    private void SetValues(GlShader shader, ShaderValues values, int firstSlot)
    {
        foreach (var (name, (value, size)) in values.Numbers)
            shader.Set(name, value, size);
        foreach (var (name, matrix) in values.Matrices)
        {
            if (shader.Has(name))
                shader.Set(name, matrix);
        }

        var slot = firstSlot;
        foreach (var (name, texture) in values.Textures)
        {
            if (shader.Has(name))
            {
                BindAt(slot, texture);
                shader.Set(name, slot);
            }
            // Counted even when the shader lacks the texture, so a slot follows from the place in
            // the list: the third global texture gets slot 4. More than 14 global ones would run
            // into the pass's own slots.
            slot++;
        }
    }

    private void BindAt(int slot, Texture texture)
    {
        var handle = Upload(texture);
        Rlgl.ActiveTextureSlot(slot);
        if (texture is TextureArray)
            GlArrays.Bind(handle);
        else
            Rlgl.EnableTexture(handle);
        Rlgl.ActiveTextureSlot(0);
    }

    private void MakeFrame(RenderTexture target)
    {
        var format = target.IsBright && DrawsBright ? PixelFormat.UncompressedR16G16B16A16 : PixelFormat.UncompressedR8G8B8A8;
        target.Handle = Rlgl.LoadTexture(null, target.Width, target.Height, format, 1);
        // Making a texture changes what is bound, so the remembered handle no longer holds.
        boundTexture = 0;
        Filter(target.Handle, Rlgl.TEXTURE_FILTER_LINEAR, repeat: false);
        target.Frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(target.Frame, target.Handle, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (!target.HasDepth)
            return;

        // The frame owns its depth and takes it along when it is unloaded.
        target.DepthHandle = Rlgl.LoadTextureDepth(target.Width, target.Height, false);
        Rlgl.FramebufferAttach(target.Frame, target.DepthHandle, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
    }

    private uint DepthOf(RenderTexture target)
    {
        // The frame is made on first need, so depth can be asked for before anything was drawn
        // into the target.
        if (target.Frame == 0)
            MakeFrame(target);
        return target.DepthHandle;
    }

    private static bool CanDrawBright()
    {
        // A tiny frame is really built and checked, then thrown away.
        var texture = Rlgl.LoadTexture(null, 4, 4, PixelFormat.UncompressedR16G16B16A16, 1);
        var frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(frame, texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        var isComplete = texture != 0 && Rlgl.FramebufferComplete(frame);
        Rlgl.UnloadFramebuffer(frame);
        Rlgl.UnloadTexture(texture);
        if (!isComplete)
            Log.Warning("this graphics card cannot draw into half-float textures: bright light is cut off at white");
        return isComplete;
    }
}
