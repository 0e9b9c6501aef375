/*
 * Runs each frame on raylib's low-level OpenGL layer. BeginFrame stores the screen size and
 * background, Aim points further drawing at the screen or at a target, Bind uploads a texture if
 * needed and puts it in slot 0, and EndFrame sets the state back for raylib's own drawing. The
 * background waits in unfilled until Aim first turns to the screen. boundTexture remembers what
 * slot 0 holds, so it must go back to 0 wherever other calls may have bound something else.
 * Handles waiting in Leftovers are freed when a frame begins and on disposal.
 */
using System.Numerics;
using Raylib_cs;
using SkiaSharp;

namespace Engine;

/// <summary>Draws with OpenGL 3.3. Textures, meshes and buffers reach the graphics card when they are first used.</summary>
internal sealed unsafe partial class GlRenderer : IRenderer, IDisposable
{
    /// <summary>
    /// In pixels, as last given to BeginFrame. Aim and SaveScreen reckon with both sizes, so a
    /// BeginFrame must come first.
    /// </summary>
    private int width;
    private int height;

    /// <summary>What the screen is filled with before anything is drawn on it. Not at once: changing the target costs time without a graphics card.</summary>
    private Color? unfilled;
    private uint boundTexture;

    public bool Draws => true;
    public bool SmoothsEdges { get; init; }

    public void BeginFrame(Color background, int screenWidth, int screenHeight)
    {
        RenderTexture.FreeRested();
        FreeLeftovers();
        (width, height, DrawCalls) = (screenWidth, screenHeight, 0);
        // What raylib still has waiting belongs to the old blend mode, so it is drawn before the
        // mode changes.
        Rlgl.DrawRenderBatchActive();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        // Drawing the batch binds textures of raylib's own, so the next Bind has to bind again.
        boundTexture = 0;
        unfilled = background;
    }

    public void EndFrame()
    {
        // Turning to the screen fills it if that is still due, so a frame without any drawing
        // shows its background too.
        Aim(null, new(0, 0, 1, 1));
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.DisableTexture();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    public void SaveScreen(string path)
    {
        var pixels = Rlgl.ReadScreenPixels(width, height);
        try
        {
            // Four bytes a pixel, with no gap between rows. The pixmap only points at the pixels,
            // so they may be freed only after Encode is done.
            using var image = new SKPixmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque), (nint)pixels, width * 4);
            using var file = File.Create(path);
            // Packing harder takes five times as long for a third less.
            image.Encode(file, new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 1));
        }
        finally
        {
            Raylib.MemFree(pixels);
        }
    }

    public void Dispose()
    {
        foreach (var shader in worldShaders.Values)
            shader.Unload();
        foreach (var shader in quadShaders)
            shader?.Unload();
        foreach (var shader in passPrograms.Values)
            shader.Unload();
        RenderTexture.DropSpare();
        // Comes last, so that handles left behind by the steps before it are freed as well.
        FreeLeftovers();
    }

    /// <summary>Further drawing goes there. Pictures in targets stand on their head, as files do: their top row comes first.</summary>
    private void Aim(RenderTexture? target, Rect area)
    {
        if (target is null)
        {
            Rlgl.DisableFramebuffer();
            // The area is in fractions of the screen: 0, 0, 1, 1 is all of it. Clearing ignores
            // the viewport, so the fill below covers the whole screen even for a small area.
            Rlgl.Viewport((int)(area.X * width), (int)(area.Y * height), (int)(area.Width * width), (int)(area.Height * height));
            Rlgl.SetCullFace(1);
            if (unfilled is { } background)
            {
                // Forgotten at the first fill, so that turning back to the screen later in the
                // frame keeps what was drawn.
                unfilled = null;
                Wipe(background);
            }
            return;
        }
        if (target.Frame == 0)
            MakeFrame(target);
        Rlgl.EnableFramebuffer(target.Frame);
        // Rows count from the other end here, as the picture is upside down: with a Top of 0.25
        // and a height of 400, the viewport starts at row 300.
        Rlgl.Viewport(
            (int)(area.X * target.Width), (int)((1 - area.Top) * target.Height), (int)(area.Width * target.Width), (int)(area.Height * target.Height));
        // The mirroring in ForTarget reverses the winding of triangles, so fronts are culled here
        // where the screen culls backs.
        Rlgl.SetCullFace(0);
    }

    /// <summary>
    /// Flips y after the projection. It must go with the culling that Aim sets for the same target,
    /// or the wrong sides vanish.
    /// </summary>
    private static Matrix4x4 ForTarget(in Matrix4x4 toPicture, RenderTexture? target) =>
        target is null ? toPicture : toPicture * Matrix4x4.CreateScale(1, -1, 1);

    private static void Wipe(Color background)
    {
        var color = background.ToRgba32();
        // Clearing leaves the depth buffer as it is while depth writes are off.
        Rlgl.EnableDepthMask();
        // Red is in the lowest byte: 0xFF8040C0 gives red C0, green 40, blue 80 and alpha FF.
        Rlgl.ClearColor((byte)color, (byte)(color >> 8), (byte)(color >> 16), (byte)(color >> 24));
        Rlgl.ClearScreenBuffers();
    }

    private void Bind(Texture texture)
    {
        // Must come before the comparison, since an upload can change what is bound and sets
        // boundTexture to 0.
        var handle = Upload(texture);
        if (handle == boundTexture)
            return;

        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(handle);
        boundTexture = handle;
    }

    private uint Upload(Texture texture)
    {
        if (texture is RenderTexture { Frame: 0 } target)
            MakeFrame(target);
        if (texture is DepthTexture depth)
            return DepthOf(depth.Target);
        if (texture.Pixels is not { } pixels)
            return texture.Handle;
        if (texture is TextureArray layers)
            return layers.Handle != 0 ? layers.Handle : layers.Handle = GlArrays.Load(pixels, layers.Width, layers.Layers);

        var (first, rows) = texture.TakeDirtyRows();
        if (texture.Handle != 0 && rows == 0)
            return texture.Handle;

        boundTexture = 0;
        fixed (byte* data = pixels)
        {
            if (texture.Handle != 0)
            {
                // Sends only the changed rows: with first 10 and a width of 256, reading starts
                // 10240 bytes in.
                Rlgl.UpdateTexture(
                    texture.Handle, 0, first, texture.Width, rows, PixelFormat.UncompressedR8G8B8A8, data + first * texture.Width * 4);
                return texture.Handle;
            }
            texture.Handle = Rlgl.LoadTexture(data, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        }
        if (texture.SeenFromFar)
        {
            int levels;
            Rlgl.GenTextureMipmaps(texture.Handle, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, &levels);
        }
        // Only a texture that was given smaller levels above gets a filter that reads them.
        Filter(texture.Handle, texture.SeenFromFar ? Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR, texture.Repeats);
        return texture.Handle;
    }

    private static void Filter(uint handle, int smaller, bool repeat)
    {
        var wrap = repeat ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(handle, Rlgl.TEXTURE_MIN_FILTER, smaller);
        Rlgl.TextureParameters(handle, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(handle, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(handle, Rlgl.TEXTURE_WRAP_T, wrap);
    }

    private static void FreeLeftovers()
    {
        while (Leftovers.TryTake(out var leftover))
        {
            switch (leftover.Kind)
            {
                case LeftoverKind.Texture:
                    Rlgl.UnloadTexture(leftover.Handle);
                    break;
                case LeftoverKind.Frame:
                    Rlgl.UnloadFramebuffer(leftover.Handle);
                    break;
                case LeftoverKind.VertexArray:
                    Rlgl.UnloadVertexArray(leftover.Handle);
                    break;
                // Any other kind is freed as a vertex buffer, so a new kind needs its own case.
                default:
                    Rlgl.UnloadVertexBuffer(leftover.Handle);
                    break;
            }
        }
    }
}
