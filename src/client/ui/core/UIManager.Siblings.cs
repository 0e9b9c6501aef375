/*
 * Keeps nodes below the same parent stacked by priority, low ones at the back.
 * SetParentAndGroupping picks layer and group for a new screen, then UpdateSibling notes its
 * priority in m_siblingPriority and finds its index from those of its neighbours. DeleteAll
 * empties that table, so RestoreStaticSiblings must write the canvas's own screens back
 * afterwards.
 */
using Engine;

public sealed partial class UIManager
{
    private readonly Dictionary<SceneObject, int> m_siblingPriority = [];

    /// <summary>Of the screens that are part of the canvas itself.</summary>
    private readonly Dictionary<SceneObject, int> m_staticSiblingPriority = [];

    /// <summary>Puts a new screen into its layer and group, above those of the same priority. Its group comes up with it.</summary>
    public void SetParentAndGroupping(UIFrame frame)
    {
        var target = GetLayerTransform(frame).Owner;
        if (frame.uiGroup.Length > 0)
        {
            target = GroupBelow(target, frame.uiGroup);
            // The group keeps its noted priority, 0 when new, so it rises only past neighbours
            // that are not higher.
            UpdateSibling(target, GetSiblingOrder(target));
        }

        // The parent comes first, because UpdateSibling ranks the node among its present
        // neighbours.
        frame.Owner.SetParent(target);
        UpdateSibling(frame);
    }

    public void UpdateSibling(UIFrame frame) => UpdateSibling(frame.Owner, frame.SiblingOrder);

    /// <summary>Moves a node directly above the topmost neighbour whose priority is not higher.</summary>
    public void UpdateSibling(SceneObject node, int priority)
    {
        if (!node.Exists())
            return;

        m_siblingPriority[node] = priority;
        var parent = node.Parent;
        if (!parent.Exists())
            return;

        var siblings = parent.Children;
        var place = siblings.Count - 1;
        // With neighbours 0, 5, 10 and the node (5) last, place starts at 3, the 10 lowers it to 2
        // and the 5 ends the search: 0, 5, node, 10. The node itself is skipped without lowering
        // place.
        for (var i = siblings.Count - 1; i >= 0; i--)
        {
            if (siblings[i] == node)
                continue;
            if (GetSiblingOrder(siblings[i]) <= priority)
                break;
            place--;
        }
        node.SiblingIndex = place;
    }

    /// <summary>
    /// A node without a noted priority counts as 0.
    /// </summary>
    public int GetSiblingOrder(SceneObject node) => m_siblingPriority.GetValueOrDefault(node);

    /// <summary>
    /// The noted priority stays, so a later UpdateSibling of this frame sorts it back in.
    /// </summary>
    public void ProcessTopUI(UIFrame? frame)
    {
        if (frame.Exists())
            frame.Owner.MoveLast();
    }

    public void ProcessBottomUI(UIFrame? frame)
    {
        if (frame.Exists())
            frame.Owner.MoveFirst();
    }

    private static SceneObject GroupBelow(SceneObject layer, string name)
    {
        foreach (var child in layer.Children)
        {
            if (child.Name == name)
                return child;
        }

        var group = new SceneObject(name, layer);
        Box.Of(group).Cover();
        return group;
    }

    private void RememberStaticSiblings()
    {
        foreach (var frame in Owner.GetAllBelow<UIFrame>(inactiveToo: true))
            m_staticSiblingPriority[frame.Owner] = frame.SiblingOrder;
        RestoreStaticSiblings();
    }

    /// <summary>
    /// Writes priorities only; no node moves.
    /// </summary>
    private void RestoreStaticSiblings()
    {
        foreach (var (node, priority) in m_staticSiblingPriority)
            m_siblingPriority[node] = priority;
    }
}
