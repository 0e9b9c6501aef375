/*
 * Lists what the player can see on the screen canvases, and finds or describes widgets from that
 * list. Collect walks down from each live root canvas and hands every node a Widget record from
 * above, so alpha, mask, layer and floating state build up on the way to the children. Now sorts
 * the result by layer, and the searches read it from its end to get the uppermost first. Nothing
 * is kept between calls: each one walks the nodes anew and shows only the present frame.
 */
using System.Numerics;
using System.Text;
using Engine;

namespace Tests;

/// <summary>A node on a screen canvas that is neither switched off, faded out, scaled to nothing nor moved away.</summary>
/// <param name="Area">In pixels of the window.</param>
/// <param name="Mask">What the masks above it leave; null without any.</param>
/// <param name="Floats">It follows something in the world or on a map, and so may lie anywhere.</param>
public sealed record Widget(SceneObject Node, Rect Area, Rect? Mask, float Alpha, int Depth, long Layer, bool Floats)
{
    /// <summary>The tag for templates of name plates, damage numbers and map markers.</summary>
    public const string FloatingTag = "Floating";

    /// <summary>
    /// Only the centre counts: a row half cut off by its list is still unclipped while its middle
    /// shows.
    /// </summary>
    public bool IsClipped => Mask is { } mask && !mask.Contains(Area.Center);

    /// <summary>Its label, if that shows anything.</summary>
    public Label? Label => Node.Get<Label>() is var label && label.Exists() && label.Enabled && label.Text != "" && Alpha * label.Color.A > 0.05f
        ? label
        : null;
}

/// <summary>What the player has before him.</summary>
public static class VisibleWidgets
{
    /// <summary>Screens are hidden by moving them thousands of units away.</summary>
    private const float FarOff = 1500;

    public static Rect Window => new(0, 0, Canvas.Pixels.X, Canvas.Pixels.Y);

    /// <summary>In the order in which they are drawn.</summary>
    public static List<Widget> Now()
    {
        var canvases = new List<Canvas>();
        var widgets = new List<Widget>();
        Loaded.All(canvases);
        // Nested canvases are left out, as Collect reaches them through their root and would list
        // them twice. Depth -1 marks the start, so the root itself gets 0.
        foreach (var canvas in canvases.Where(static canvas => canvas.IsLive && canvas.Mode != CanvasMode.World && Canvas.RootOf(canvas.Owner) == canvas))
            Collect(canvas.Owner, new(canvas.Owner, Window, null, 1, -1, 0, false), widgets);
        // OrderBy is stable: within a layer the order of the walk remains, parents before
        // children.
        return [.. widgets.OrderBy(static widget => widget.Layer)];
    }

    /// <inheritdoc cref="Walk.Find"/>
    public static SceneObject? Find(string name)
    {
        var names = name.Split('/');
        // Unlike FindAny this does not ask whether something covers the widget.
        return Now().FindLast(widget => !widget.IsClipped && (IsCalled(widget.Node, names) || Caption(widget) == name))?.Node;
    }

    /// <summary>The uppermost of several that the mouse reaches, with the name that found it.</summary>
    public static (string Name, SceneObject Node)? FindAny(IEnumerable<string> names)
    {
        // Keyed by the last part, so "UI_Exit_Popup/m_btnOk" is looked up under "m_btnOk", and a
        // node with no such name costs one lookup.
        var wanted = names.ToLookup(static name => name[(name.LastIndexOf('/') + 1)..]);
        foreach (var widget in Enumerable.Reverse(Now()).Where(static widget => !widget.IsClipped))
        {
            // The hit test comes last; a covered match is passed over and the search goes on below
            // it.
            if (wanted[widget.Node.Name].FirstOrDefault(name => IsCalled(widget.Node, name.Split('/'))) is { } name && IsUncovered(widget))
                return (name, widget.Node);
        }
        return null;
    }

    public static string Describe()
    {
        var tree = new StringBuilder();
        foreach (var widget in Now().Where(static widget => !widget.IsClipped))
        {
            var control = widget.Node.Get<Control>();
            if (!control.Exists() && !widget.Label.Exists() && !widget.Node.Get<UIBase>().Exists())
                continue;

            var (area, state) = (widget.Area, !control.Exists() ? "" : control.IsUsable ? " [usable]" : " [off]");
            tree.Append(' ', widget.Depth).AppendLine($"{widget.Node.Name}{state} {area.X:0},{area.Y:0} {area.Width:0}x{area.Height:0} {Caption(widget)}");
        }
        return tree.ToString();
    }

    /// <summary>
    /// A node is within itself, too.
    /// </summary>
    public static bool IsWithin(this SceneObject node, SceneObject ancestor) => Ancestry(node).Contains(ancestor);

    /// <summary>
    /// The hit may be a part of the widget, or a node around it, as when a caption's button takes
    /// the mouse.
    /// </summary>
    private static bool IsUncovered(Widget widget) =>
        CanvasSystem.Running!.HitAt(widget.Area.Center) is var hit && hit.Exists() && (hit.Owner.IsWithin(widget.Node) || widget.Node.IsWithin(hit.Owner));

    private static string Caption(Widget widget) => widget.Label is var label && label.Exists() ? label.Text.ReplaceLineEndings(" ") : "";

    private static IEnumerable<SceneObject> Ancestry(SceneObject? node)
    {
        for (; node.Exists(); node = node.Parent)
            yield return node;
    }

    /// <summary>
    /// Matches the names from last to first while climbing. The node itself must bear the last one,
    /// or the loop ends at once; between the others any nodes may lie. For "UI_Exit_Popup/m_btnOk",
    /// left goes from 2 to 1 at the button and to 0 at the popup.
    /// </summary>
    private static bool IsCalled(SceneObject node, string[] names)
    {
        var left = names.Length;
        foreach (var step in Ancestry(node))
        {
            if (step.Name.Replace(SceneObject.CopySuffix, "") == names[left - 1])
                left--;
            if (left == 0 || left == names.Length)
                break;
        }
        return left == 0;
    }

    /// <summary>
    /// Each return drops the whole branch, not just the node.
    /// </summary>
    private static void Collect(SceneObject node, Widget above, List<Widget> widgets)
    {
        if (!node.Active || node.IsLeaving || node.LocalScale.X == 0 || node.LocalScale.Y == 0)
            return;

        var widget = above with { Node = node, Depth = above.Depth + 1, Floats = above.Floats || node.Tag == Widget.FloatingTag || IsObjectLayer(node) };
        if (node.Get<Group>() is var group && group.Exists() && group.Enabled)
            widget = widget with { Alpha = widget.Alpha * group.Alpha };
        // The sorting layer fills the upper half, so Order decides only within one layer: index 2
        // with order -1 still lies above index 1 with order 5. A nested canvas without a layer
        // name keeps the layer from above.
        if (node.Get<Canvas>() is var canvas && canvas.Exists() && (canvas.Layer != "" || above.Depth < 0))
            widget = widget with { Layer = ((long)SortingLayers.IndexOf(canvas.Layer) << 32) + canvas.Order };
        if (node.Placement is Box box)
        {
            widget = widget with { Area = box.AreaOnScreen(box.Rect) };
            // Alpha is the product of the groups so far: two of 0.2 give 0.04, which counts as
            // faded out.
            if (widget.Alpha <= 0.05f || IsMovedAway(widget.Area))
                return;

            widgets.Add(widget);
            // Set after the widget is added, so a mask limits its children but not itself. Nested
            // masks leave their common part.
            if (node.Get<Mask>() is var mask && mask.Exists() && mask.Enabled)
                widget = widget with { Mask = widget.Area.Intersect(widget.Mask ?? widget.Area) };
        }
        foreach (var child in node.Children)
            Collect(child, widget, widgets);
    }

    private static bool IsMovedAway(Rect area)
    {
        var reach = new Vector2(FarOff * Canvas.Scale);
        // An area without size has no intersection to test, so its centre decides.
        return area.Width * area.Height > 0
            ? area.Intersect(Rect.Between(-reach, Window.Max + reach)).IsEmpty
            : !Rect.Between(-reach, Window.Max + reach).Contains(area.Center);
    }

    private static bool IsObjectLayer(SceneObject node) =>
        UIManager.instance.Exists() && UIManager.instance.GetLayer(UIFrame.Layer.OBJECT).Owner == node;
}
