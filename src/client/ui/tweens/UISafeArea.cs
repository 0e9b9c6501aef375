/*
 * Insets and shrinks its targets to a safe area that was measured in another resolution, and lets
 * single elements undo that. UISafeArea works out the offsets whenever the canvas changes its
 * pixel size, and publishes them with that size. UINoSafeArea, somewhere below it, compares the
 * published size with the one it last used and then applies the opposite offsets and scale.
 */
using System.Numerics;
using Engine;

/// <summary>Fits parts of the canvas into the area that a phone's notch leaves free.</summary>
public sealed class UISafeArea : BComponent
{
    public Box canvas;

    /// <summary>The size in which <see cref="safeArea"/> was measured.</summary>
    public Rect originalResoultion;
    public Rect safeArea;
    public Box?[] targetTransforms = [];
    public float scale = 0.93f;

    public int screen_width { get; set; }
    public int screen_height { get; set; }
    public Vector2 offsetMin { get; set; }
    public Vector2 offsetMax { get; set; }

    protected override void WhenCreated()
    {
        if (ClientConfigMobileModelTable.Data.Notch != 1)
            Destroy();
    }

    protected override void EachFrame()
    {
        var (width, height) = ((int)Canvas.Pixels.X, (int)Canvas.Pixels.Y);
        if (width == screen_width && height == screen_height)
            return;

        var size = canvas.Size;
        // Brings the measured area to canvas units: with an original width of 2000 and a canvas of
        // 1000, an edge at 100 lands at 50. Neither side of the original size may be zero.
        var ratio = size / originalResoultion.Size;
        var (low, high) = (safeArea.Min * ratio, (safeArea.Min + safeArea.Size) * ratio);
        // Makes up for the later shrinking: at scale 0.93 a width of 930 gets 35 on each side, and
        // 1000 * 0.93 is 930 again.
        var margin = size * (1 - scale) / (2 * scale);
        offsetMin = new(low.X - margin.X, size.Y - high.Y);
        offsetMax = new(high.X - size.X + margin.X, margin.Y - low.Y);
        foreach (var target in targetTransforms)
        {
            if (target.Exists())
                Fit(target);
        }
        (screen_width, screen_height) = (width, height);
    }

    private void Fit(Box target)
    {
        // Asked before the offsets are written, because they replace the position; a layer that is
        // off then gets its shift of LayerOnOffPos back.
        var isOn = UIManager.IsLayerOn(target);
        (target.LowerLeft, target.UpperRight) = (offsetMin, offsetMax);
        target.Owner.LocalScale = new(scale, scale, 1);
        if (!isOn)
            target.LocalPosition += new Vector3(0, UIManager.LayerOnOffPos, 0);
    }
}

/// <summary>Lets an element within a safe area cover the whole screen all the same.</summary>
[Addition]
public sealed class UINoSafeArea : BComponent
{
    private UISafeArea? parent;
    private int screen_width;
    private int screen_height;
    private Vector2 original_offsetMin;
    private Vector2 original_offsetMax;

    protected override void WhenStarted()
    {
        parent = Owner.GetAbove<UISafeArea>();
        if (!parent.Exists())
        {
            Destroy();
            return;
        }

        (original_offsetMin, original_offsetMax) = (rectTransform.LowerLeft, rectTransform.UpperRight);
        Cover(parent);
    }

    protected override void EachFrame()
    {
        // Also catches a start before the area's first measurement, when its offsets and size are
        // still zero.
        if (parent.Exists() && (screen_width, screen_height) != (parent.screen_width, parent.screen_height))
            Cover(parent);
    }

    private void Cover(UISafeArea area)
    {
        // Reckons from the saved offsets, so that repeated calls do not add up, and reaches one
        // unit further on each side. An original 0 with an area offset of 40 gives -41.
        rectTransform.LowerLeft = original_offsetMin - area.offsetMin - Vector2.One;
        rectTransform.UpperRight = original_offsetMax - area.offsetMax + Vector2.One;
        Owner.LocalScale = new(1 / area.scale, 1 / area.scale, 1);
        (screen_width, screen_height) = (area.screen_width, area.screen_height);
    }
}
