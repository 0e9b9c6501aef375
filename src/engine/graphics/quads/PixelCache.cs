using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Glyphs and vector sprites as pixels, drawn when first needed and in exactly the size that is needed, together on a
/// few large textures so that neighbours share a draw call. All in memory: works without a window.
/// </summary>
public sealed class PixelCache
{
    private const int PageSize = 2048;
    private const int MaxPages = 6;

    /// <summary>Of a picture, in pixels: four of the largest lie on a page, each with its empty pixels around it.</summary>
    private const int LongestSide = PageSize / 2 - 2;
    private const int MaxSizesPerSprite = 6;

    /// <summary>In units of the canvas, of the shorter side. Larger pictures are portraits and backgrounds: they soon fill a page, and few are seen again.</summary>
    private const int LargeSide = 250;

    /// <summary>What was drawn so lately may still be on the screen.</summary>
    private const int FramesInUse = 60;

    private readonly List<Page> pages = [];
    private readonly Dictionary<GlyphKey, CachedPixels> glyphs = [];
    private readonly Dictionary<Sprite, List<CachedPixels>> sprites = [];
    private float scale = 1f;

    /// <summary>Pixels for each unit of the canvas. A change has everything drawn again.</summary>
    public float Scale
    {
        get => scale;
        set
        {
            if (value == scale)
                return;

            scale = value;
            foreach (var page in pages)
                page.Erase();
            Forget();
        }
    }

    /// <summary>Counts how often everything was thrown away; what was built before must be built again.</summary>
    public int Generation { get; private set; }

    internal CachedPixels White => Draw(Sprite.White, 4, 4);

    /// <summary>
    /// What is shown together is drawn anew side by side, if it lies on several pages by now: each change of the page is
    /// another draw call. Takes some milliseconds.
    /// </summary>
    public void Gather()
    {
        if (pages.Count < 2)
            return;

        pages.Clear();
        Forget();
    }

    /// <summary>A sprite as near to the wanted size in pixels as there is; a growing picture does not fill the pages.</summary>
    internal CachedPixels Draw(Sprite sprite, int width, int height)
    {
        width = Math.Clamp(width, 1, LongestSide);
        height = Math.Clamp(height, 1, LongestSide);
        ref var sizes = ref CollectionsMarshal.GetValueRefOrAddDefault(sprites, sprite, out _);
        sizes ??= [];
        var best = -1;
        for (var i = 0; i < sizes.Count; i++)
        {
            if (sizes[i].Width == width && sizes[i].Height == height)
                return sizes[i];
            if (best < 0 || Distance(sizes[i]) < Distance(sizes[best]))
                best = i;
        }
        if (sizes.Count >= MaxSizesPerSprite)
            return sizes[best];

        var list = sizes;
        var region = Reserve(width, height, isLarge: Math.Min(width, height) > LargeSide * scale);
        var canvas = region.Page.Canvas;
        canvas.Save();
        canvas.ClipRect(SKRect.Create(region.X, region.Y, width, height));
        canvas.Translate(region.X, region.Y);
        canvas.Scale(width / sprite.Width, height / sprite.Height);
        canvas.DrawPicture(sprite.Picture);
        canvas.Restore();
        list.Add(region);
        return region;

        // Too small blurs more than too large.
        float Distance(CachedPixels region) => region.Width >= width ? (float)region.Width / width : 2f * width / region.Width;
    }

    internal CachedPixels Draw(in GlyphKey key)
    {
        if (glyphs.TryGetValue(key, out var known))
            return known;

        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        if (key.Outline > 0)
        {
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = key.Outline / 4f * 2f;
            paint.StrokeJoin = SKStrokeJoin.Round;
        }
        using var blur = key.Blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, key.Blur / 8f) : null;
        paint.MaskFilter = blur;

        var size = key.Size / 4f;
        var margin = 1 + (int)MathF.Ceiling(key.Blur * 3 / 8f);
        var bounds = key.Source.Measure(size, paint);
        var left = (int)MathF.Floor(bounds.Left) - margin;
        var top = (int)MathF.Floor(bounds.Top) - margin;
        var width = Math.Min((int)MathF.Ceiling(bounds.Right) + 1 + margin - left, LongestSide);
        var height = Math.Min((int)MathF.Ceiling(bounds.Bottom) + margin - top, LongestSide);
        var region = Reserve(width, height) with { Offset = new(left, top) };
        var canvas = region.Page.Canvas;
        canvas.Save();
        canvas.ClipRect(SKRect.Create(region.X, region.Y, width, height));
        key.Source.Draw(canvas, region.X - left + key.Shift / 4f, region.Y - top, size, paint);
        canvas.Restore();
        glyphs[key] = region;
        return region;
    }

    private CachedPixels Reserve(int width, int height, bool isLarge = false)
    {
        foreach (var page in pages)
        {
            if (page.IsForLarge == isLarge && page.TryReserve(width, height, out var region))
                return region;
        }
        if (pages.Count == MaxPages && !DropLarge())
        {
            // Full of characters that scrolled by long ago. What was handed out in this frame stays good on the old pages.
            pages.Clear();
            Forget();
        }
        pages.Add(new Page(isLarge));
        pages[^1].TryReserve(width, height, out var first);
        return first;
    }

    /// <summary>Makes room without having the whole screen drawn anew, which takes a tenth of a second.</summary>
    private bool DropLarge()
    {
        if (pages.Find(static page => page.IsForLarge) is not { } oldest || Clock.Frame - oldest.LastFrame < FramesInUse)
            return false;

        pages.Remove(oldest);
        foreach (var sizes in sprites.Values)
            sizes.RemoveAll(region => region.Page == oldest);
        Generation++;
        return true;
    }

    private void Forget()
    {
        glyphs.Clear();
        sprites.Clear();
        Generation++;
    }

    /// <summary>Rows of regions, each row as high as its highest.</summary>
    internal sealed class Page : Texture
    {
        private readonly SKSurface surface;
        private readonly List<Row> rows = [];
        private int top;

        public Page(bool isForLarge) : base(PageSize, PageSize, GC.AllocateArray<byte>(PageSize * PageSize * 4, pinned: true))
        {
            surface = SKSurface.Create(
                new SKImageInfo(PageSize, PageSize, SKColorType.Rgba8888, SKAlphaType.Premul),
                Marshal.UnsafeAddrOfPinnedArrayElement(Pixels!, 0),
                PageSize * 4);
            IsForLarge = isForLarge;
        }

        public bool IsForLarge { get; }

        /// <summary>In which something came onto it.</summary>
        public int LastFrame { get; private set; }

        public SKCanvas Canvas => surface.Canvas;

        public void Erase()
        {
            Canvas.Clear();
            MarkDirty(0, top);
            rows.Clear();
            top = 0;
        }

        public bool TryReserve(int width, int height, out CachedPixels region)
        {
            // An empty pixel around each keeps neighbours out of smoothed edges.
            var (wide, high) = (width + 2, height + 2);
            region = default;
            var best = -1;
            for (var i = 0; i < rows.Count; i++)
            {
                var fits = rows[i].Height >= high && rows[i].Height <= high * 1.4f + 4 && rows[i].Used + wide <= PageSize;
                if (fits && (best < 0 || rows[i].Height < rows[best].Height))
                    best = i;
            }
            if (best < 0)
            {
                if (top + high > PageSize)
                    return false;

                best = rows.Count;
                rows.Add(new Row(top, high, 0));
                top += high;
            }
            var row = rows[best];
            rows[best] = row with { Used = row.Used + wide };
            region = new CachedPixels(this, row.Used + 1, row.Top + 1, width, height, Vector2.Zero);
            MarkDirty(row.Top, high);
            LastFrame = Clock.Frame;
            return true;
        }

        private readonly record struct Row(int Top, int Height, int Used);
    }
}

/// <param name="Offset">For glyphs: from the pen on the baseline to the upper left corner, in pixels, y down.</param>
internal readonly record struct CachedPixels(PixelCache.Page Page, int X, int Y, int Width, int Height, Vector2 Offset)
{
    public Rect Uv => new((float)X / Page.Width, (float)Y / Page.Height, (float)Width / Page.Width, (float)Height / Page.Height);
}

/// <summary>Sizes in quarters of a pixel, the blur in eighths; Shift moves it to the right.</summary>
internal readonly record struct GlyphKey(GlyphSource Source, int Size, int Shift, int Outline, int Blur);
