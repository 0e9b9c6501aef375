/*
 * Keeps a canvas's quads and hit targets in step with its tree of boxes. RefreshRoot hands the
 * outermost surroundings to Refresh, which runs a Pass when something differs; Show and Visit then
 * go down the tree, parents before children, each with its own copy of the Surroundings, so that
 * siblings do not affect each other. Nested canvases with a layer of their own are only noted on
 * the way and refreshed afterwards. Draw, CollectSheets and the hit tests read what the last
 * refresh left, so it has to come first.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What the boxes above leave to a box.</summary>
/// <param name="Place">From its coordinates to those of the canvas, which begin at the lower left.</param>
internal record struct Surroundings(Matrix3x2 Place, Rect Clip, RoundClip Round, float Alpha, bool TakesHits);

/// <summary>
/// A canvas keeps the triangles of all its graphics. When something on it has changed it goes over its boxes once more;
/// only graphics that look different from before are made anew, the others' triangles are taken over.
/// </summary>
public sealed partial class Canvas
{
    /// <summary>Boxes are hidden by moving them away: what lies this far outside is passed over with all below it.</summary>
    private const float FarOff = 2000;

    private static readonly Rect Everything = new(-1e6f, -1e6f, 2e6f, 2e6f);

    private readonly List<(Canvas Canvas, Surroundings Around)> inner = [];
    private readonly List<Target> targets = [];
    private QuadBuffer? quads;
    private Surroundings given;
    private bool isStale = true;
    private bool isChanged;
    private bool canKeep;

    /// <summary>The last pass made triangles: frames that nobody sees need only what pointers can hit.</summary>
    private bool isDrawn;

    /// <summary>Counts how often it went over its boxes.</summary>
    public int Passes { get; private set; }

    internal bool HasOwnLayer => Layer.Length > 0;

    internal void MarkStale() => isStale = true;

    /// <summary>Brings a root canvas and those within it up to date.</summary>
    /// <param name="pixels">Missing when nobody sees the frame.</param>
    /// <returns>Whether anything was to be done.</returns>
    internal bool RefreshRoot(PixelCache? pixels)
    {
        Fit();
        // Boxes count from their pivot, the canvas from its lower left: 800 by 600 about a centred
        // pivot begins at −400, −300, so all moves by 400, 300.
        var place = Matrix3x2.CreateTranslation(-Box.Rect.Min);
        var clip = Mode == CanvasMode.World ? Everything : new Rect(0, 0, Area.Width, Area.Height);
        return Refresh(new(place, clip, default, 1, true), pixels);
    }

    internal void CollectSheets(List<Canvas> sheets)
    {
        sheets.Add(this);
        foreach (var (canvas, _) in inner)
            canvas.CollectSheets(sheets);
    }

    internal void Draw(IRenderer renderer, Canvas root)
    {
        if (quads is not { DrawCalls: > 0 })
            return;

        // Places are multiplied up to the root, so the quads of a nested canvas are in the root's
        // coordinates too; hence mode, view and matrix are the root's.
        if (root.Mode == CanvasMode.Screen)
        {
            renderer.DrawQuads(quads, QuadPass.Over(Area.Width, Area.Height));
        }
        else if ((root.View ?? MainView) is { } view && (view.Layers >> root.Owner.Layer & 1) != 0)
        {
            var corner = root.Box.Rect.Min;
            renderer.DrawQuads(quads, QuadPass.In(view, Matrix4x4.CreateTranslation(corner.X, corner.Y, 0) * root.Owner.ToWorld));
        }
    }

    /// <summary>The uppermost graphic at a point that is to be hit.</summary>
    internal Graphic? HitAt(Vector2 point)
    {
        for (var i = targets.Count - 1; i >= 0; i--)
        {
            ref readonly var target = ref CollectionsMarshal.AsSpan(targets)[i];
            if (target.IsAt(point))
                return target.Graphic;
        }
        return null;
    }

    internal void HitsAt(Vector2 point, List<Graphic> hits)
    {
        for (var i = targets.Count - 1; i >= 0; i--)
        {
            ref readonly var target = ref CollectionsMarshal.AsSpan(targets)[i];
            if (target.IsAt(point))
                hits.Add(target.Graphic);
        }
    }

    private bool Refresh(in Surroundings around, PixelCache? pixels)
    {
        // A pass without pixels leaves isDrawn false, so the first refresh with pixels goes over
        // the boxes again even if nothing has moved.
        var isRefreshed = isStale || around != given || (pixels is not null && (!isDrawn || quads is { IsOutdated: true }));
        if (isRefreshed)
        {
            given = around;
            Pass(pixels);
        }

        foreach (ref readonly var within in CollectionsMarshal.AsSpan(inner))
            isRefreshed |= within.Canvas.Refresh(within.Around, pixels);
        return isRefreshed;
    }

    private void Pass(PixelCache? pixels)
    {
        // Cleared before the walk, so that a MarkStale during it holds for the next refresh.
        isStale = isChanged = false;
        isDrawn = pixels is not null;
        Passes++;
        inner.Clear();
        targets.Clear();
        if (pixels is null)
        {
            Show(Box, given);
            return;
        }

        quads ??= new QuadBuffer(pixels);
        var (before, wasUploaded) = (quads.Here, quads.IsUploaded);
        canKeep = !quads.IsOutdated;
        quads.Restart();
        Show(Box, given);
        // When the last of three graphics vanishes, the other two keep their ranges and isChanged
        // stays false; only the earlier end of the buffer tells that it must be uploaded again.
        quads.IsUploaded = wasUploaded && !isChanged && quads.Here == before;
    }

    private void Visit(SceneObject item, Surroundings around)
    {
        var box = item.Placement as Box;
        // Noted before the tests below, so a box hidden by distance or a scale of 0 still marks
        // the canvas stale when it comes back.
        if (box is not null)
            (box.ShownBy, box.ShownIn) = (this, Passes);

        var scale = item.LocalScale;
        if (scale.X == 0 || scale.Y == 0)
            return;

        // The object's own place applies first, then its parent's: with scale 2 at x 10, in a
        // parent at x 100, point 3 becomes 26 − 10 = 16, then 116.
        around.Place = PlaceOf(item, scale) * around.Place;
        // An object without a box just passes its place on. A canvas with its own layer gets the
        // clip that this canvas was given, so masks in between do not cut it, while alpha and
        // TakesHits still reach it.
        if (box is null)
            VisitBelow(item, around);
        else if (IsFarOff(box.Rect.Size, around.Place))
            return;
        else if (box.Canvas is { HasOwnLayer: true } canvas)
            inner.Add((canvas, around with { Clip = given.Clip, Round = given.Round }));
        else
            Show(box, around);
    }

    private void Show(Box box, Surroundings around)
    {
        var area = box.Rect;
        if (box.Canvas is { TakesInput: false })
            around.TakesHits = false;
        if (box.Group is { } group)
        {
            around.Alpha *= group.Alpha;
            around.TakesHits &= group.TakesHits;
        }
        if (box.Mask is { } mask)
        {
            Cut(ref around, area, mask.Radius);
            if (around.Clip.IsEmpty)
                return;
        }
        if (box.Graphic is { } graphic)
            Show(graphic, area, around);
        VisitBelow(box.Owner, around);
    }

    private void Show(Graphic graphic, Rect area, in Surroundings around)
    {
        // Entered before the tests for drawing, so pointers also hit graphics in unseen frames and
        // those with an alpha of 0.
        if (around.TakesHits && graphic.TakesHits)
            targets.Add(new Target(graphic, area, around));
        if (quads is null || !isDrawn)
            return;

        var before = graphic.Quads;
        if (canKeep && graphic.IsAsBefore(this, area, around))
        {
            // Kept quads land elsewhere when an earlier graphic has changed its share of the
            // buffer; that move alone calls for a new upload.
            graphic.Remember(this, area, around, quads.Keep(before));
            isChanged |= graphic.Quads != before;
            return;
        }

        isChanged = true;
        var start = quads.Here;
        if (around.Alpha > 0)
            graphic.DrawOn(quads, area, around, isSharp: given.Clip != Everything);
        graphic.Remember(this, area, around, quads.Since(start));
    }

    private void VisitBelow(SceneObject item, in Surroundings around)
    {
        foreach (var child in item.Children)
        {
            if (child.Active && !child.IsLeaving)
                Visit(child, around);
        }
    }

    private bool IsFarOff(Vector2 size, in Matrix3x2 place)
    {
        if (given.Clip == Everything)
            return false;

        // Half a turn about any corner stays within this reach.
        var grown = MathF.Max(MathF.Abs(place.M11) + MathF.Abs(place.M12), MathF.Abs(place.M21) + MathF.Abs(place.M22));
        // A box of 100 by 50 at scale 1 has a reach of 2150: in a clip 1920 wide it is passed over
        // left of −2150 and right of 4070.
        var reach = FarOff + (size.X + size.Y) * grown;
        return place.M31 < -reach || place.M31 > given.Clip.Right + reach || place.M32 < -reach || place.M32 > given.Clip.Top + reach;
    }

    private static Matrix3x2 PlaceOf(SceneObject item, Vector3 scale)
    {
        var (position, rotation) = (item.LocalPosition, item.LocalRotation);
        if (rotation.IsIdentity)
            return new(scale.X, 0, 0, scale.Y, position.X, position.Y);

        var turned = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(rotation);
        return new(turned.M11, turned.M12, turned.M21, turned.M22, position.X, position.Y);
    }

    private static void Cut(ref Surroundings around, Rect area, float radius)
    {
        // All four corners count, as the box may be turned: a square of 100 turned by 45 degrees
        // is cut at upright bounds about 141 wide.
        var (a, b) = (Vector2.Transform(area.Min, around.Place), Vector2.Transform(area.Max, around.Place));
        var (c, d) = (Vector2.Transform(new(area.X, area.Top), around.Place), Vector2.Transform(new(area.Right, area.Y), around.Place));
        var bounds = Rect.Between(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
        around.Clip = around.Clip.Intersect(bounds);
        // Clips of nested masks intersect, but only one rounding is held: the innermost mask with
        // a radius replaces that of the masks above.
        if (radius > 0)
            around.Round = new RoundClip(bounds, radius * new Vector2(around.Place.M11, around.Place.M12).Length());
    }

    private static bool IsWithin(RoundClip round, Vector2 point)
    {
        if (round.IsNone)
            return true;

        // How far the point lies into the corner zone, per axis. In an area of 100 by 100 with
        // radius 10, 48 right of and above the centre gives 8, 8: 128 exceeds 100, so it is
        // outside. At 48, 0 it is 8, 0, which is inside.
        var beyond = Vector2.Max(Vector2.Abs(point - round.Area.Center) - round.Area.Size / 2 + new Vector2(round.Radius), Vector2.Zero);
        return beyond.LengthSquared() <= round.Radius * round.Radius;
    }

    /// <summary>A graphic that pointers can hit, and where.</summary>
    private readonly record struct Target(Graphic Graphic, Rect Area, Surroundings Around)
    {
        public bool IsAt(Vector2 point)
        {
            if (!Around.Clip.Contains(point) || !Matrix3x2.Invert(Around.Place, out var toLocal))
                return false;

            var local = Vector2.Transform(point, toLocal);
            return Area.Contains(local) && IsWithin(Around.Round, point) && !Graphic.Owner.IsLeaving && Graphic.Covers(local);
        }
    }
}
