/*
 * Keeps the enabled canvases and takes them through each frame: size, pointers, fades, layout and
 * drawing. Canvases report through Enter and Reorder, and moved objects through HierarchyChanged,
 * all of which raise a flag. Refresh acts on it: it finds the roots anew, refreshes each one and,
 * if anything changed, has Sort rebuild the list of sheets. Draw walks that list from back to
 * front, the hit tests from front to back; both call Refresh first, so picture and pointers go by
 * the same order.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Runs all canvases of a host: their size, pointers, layout and drawing.</summary>
/// <param name="input">What the devices reported for the frame; whoever drives the host fills it before each step.</param>
public sealed class CanvasSystem : HostSystem<CanvasSystem>
{
    private readonly IDisplay display;
    /// <summary>
    /// In the order in which they were enabled. The roots keep it, so it decides between sheets of
    /// equal rank under different roots.
    /// </summary>
    private readonly List<Canvas> all = [];
    private readonly List<Canvas> roots = [];
    private readonly List<Sheet> sheets = [];
    private readonly List<Canvas> collected = [];
    /// <summary>
    /// Null when the renderer draws nothing; Refresh still runs then, as the hit tests need the
    /// sheets.
    /// </summary>
    private readonly PixelCache? pixels;
    private string scene = "";
    private bool isReordered;

    public CanvasSystem(IDisplay display, RawInput input)
    {
        this.display = display;
        Input = input;
        Pointers = new Pointers(this);
        if (display.Renderer.Draws)
            pixels = new PixelCache();
        Begin();
    }

    public Pointers Pointers { get; }

    internal RawInput Input { get; }
    internal IDisplay Display => display;
    internal TintFades Fades { get; } = new();
    internal LayoutQueue Layouts { get; } = new();
    internal List<ScrollArea> ScrollAreas { get; } = [];

    public override void Begin()
    {
        Canvas.Fit(new(display.Width, display.Height));
        if (pixels is null)
            return;

        pixels.Scale = Canvas.Scale;
        if (scene != Scenes.ActiveName)
            pixels.Gather();
        scene = Scenes.ActiveName;
    }

    public override void Point() => Pointers.Update();

    public override void Tween() => Fades.Run();

    public override void Settle()
    {
        // By index, since a foreach over the list would throw if an area joined or left it while
        // another settles.
        for (var i = 0; i < ScrollAreas.Count; i++)
            ScrollAreas[i].Settle();
    }

    public override void Layout() => Layouts.Run();

    public override void Draw()
    {
        Refresh();
        if (pixels is null || !display.IsShown)
            return;

        foreach (ref readonly var sheet in CollectionsMarshal.AsSpan(sheets))
            sheet.Canvas.Draw(display.Renderer, sheet.Root);
    }

    public override void HierarchyChanged(SceneObject top)
    {
        isReordered = true;
        Canvas.Redraw(top);
        Layouts.HierarchyChanged(top);
    }

    public override void Close()
    {
        // What is reset below is static and shared, so a system that is no longer the running one
        // must leave it alone.
        if (Running != this)
            return;

        base.Close();
        Canvas.MainView = null;
        Canvas.Fit(Canvas.Reference);
        SortingLayers.Set("Default");
    }

    /// <summary>The uppermost graphic that is to be hit at a pixel of the screen.</summary>
    public Graphic? HitAt(Vector2 pixel)
    {
        Refresh();
        for (var i = sheets.Count - 1; i >= 0; i--)
        {
            // The root turns the pixel into a point, for inner canvases too: the point counts from
            // the root's lower left corner.
            if (sheets[i].Root.TryReach(pixel, out var point) && sheets[i].Canvas.HitAt(point) is { } hit)
                return hit;
        }
        return null;
    }

    /// <summary>Collects all graphics that are to be hit at a pixel of the screen, the uppermost first.</summary>
    public void HitsAt(Vector2 pixel, List<Graphic> hits)
    {
        Refresh();
        for (var i = sheets.Count - 1; i >= 0; i--)
        {
            if (sheets[i].Root.TryReach(pixel, out var point))
                sheets[i].Canvas.HitsAt(point, hits);
        }
    }

    internal void Enter(Canvas canvas, bool enabled)
    {
        if (enabled)
            all.Add(canvas);
        else
            all.Remove(canvas);
        isReordered = true;
    }

    internal void Reorder() => isReordered = true;

    private void Refresh()
    {
        if (isReordered)
            FindRoots();

        var isRefreshed = isReordered;
        var seen = display.IsShown ? pixels : null;
        // The operator does not short-circuit: each root is refreshed even when an earlier one has
        // already reported a change.
        foreach (var root in roots)
            isRefreshed |= root.RefreshRoot(seen);
        isReordered = false;
        if (isRefreshed)
            Sort();
    }

    private void FindRoots()
    {
        roots.Clear();
        foreach (var canvas in all)
        {
            if (IsRoot(canvas))
                roots.Add(canvas);
        }
    }

    private static bool IsRoot(Canvas canvas)
    {
        for (var node = canvas.Owner; node is not null; node = node.Parent)
        {
            // The canvas stands in its own object's box, so only boxes further up count as
            // enclosing it. An object that is leaving, here or above, rules it out as well.
            if (node.IsLeaving || node != canvas.Owner && node.Placement is Box { Canvas: not null })
                return false;
        }
        return true;
    }

    /// <summary>By mode, layer and order; else as they stand below their root canvas.</summary>
    private void Sort()
    {
        sheets.Clear();
        foreach (var root in roots)
        {
            collected.Clear();
            root.CollectSheets(collected);
            foreach (var canvas in collected)
                sheets.Add(new Sheet(canvas, root));
        }

        // An insertion sort, because it is stable: only a strictly greater rank moves back, so
        // equal ones stay as CollectSheets gave them. Span.Sort would not promise that.
        var sorted = CollectionsMarshal.AsSpan(sheets);
        for (var i = 1; i < sorted.Length; i++)
        {
            var sheet = sorted[i];
            var place = i;
            for (; place > 0 && sorted[place - 1].Rank > sheet.Rank; place--)
                sorted[place] = sorted[place - 1];
            sorted[place] = sheet;
        }
    }

    private readonly record struct Sheet(Canvas Canvas, Canvas Root)
    {
        /// <summary>
        /// Worked out once, when the sheet is made, so a new order or layer counts only after the
        /// next Sort. The layer outweighs any order, even a negative one: order -1 in layer 1 gives
        /// 4294967295, above the 2147483647 that layer 0 can reach. The high bit puts screen
        /// canvases over all others.
        /// </summary>
        public long Rank { get; } =
            (Root.Mode == CanvasMode.Screen ? 1L << 56 : 0) + ((long)SortingLayers.IndexOf(Canvas.Layer) << 32) + Canvas.Order;
    }
}
