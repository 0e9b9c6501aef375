/*
 * Maps attach types to the nodes of a model at which effects are placed. On creation the group
 * fills m_helpers by walking the node tree, unless the array already has entries, and copies it
 * into the dictionary that Get reads. The array holds only the model's own points, while the
 * dictionary can also carry those that Append merged from another model. After the node tree
 * changes, UpdateEffectHelperGroup has to run, since Connect alone leaves the dictionary as it
 * was.
 */
using Engine;

[Record]
public sealed class EffectHelperInfo
{
    public EffectAttachTypes m_attach = EffectAttachTypes.UserHit;
    public SceneObject? m_transform;
}

public sealed class EffectAttachTypesComparer : IEqualityComparer<EffectAttachTypes>
{
    public static EffectAttachTypesComparer Comparer { get; } = new();

    public bool Equals(EffectAttachTypes x, EffectAttachTypes y) => x == y;

    public int GetHashCode(EffectAttachTypes obj) => (int)obj;
}

/// <summary>The attach points of a model, found by the names of its nodes unless its template lists them.</summary>
[Addition]
public sealed class EffectHelperGroup : Component
{
    private const string SkeletonRoot = "Bone";

    private readonly Dictionary<EffectAttachTypes, SceneObject?> m_helperDic = new(EffectAttachTypesComparer.Comparer);

    public EffectHelperInfo[] m_helpers = [];

    /// <param name="targetLink">The body part that was struck, if one is known.</param>
    public SceneObject? Get(EffectAttachTypes type, LivingObject? target, SceneObject? targetLink) => type switch
    {
        EffectAttachTypes.User or EffectAttachTypes.Target => target.Exists() ? target.BaseObject : null,
        EffectAttachTypes.TargetHit => targetLink.Exists() ? targetLink : m_helperDic.GetValueOrDefault(EffectAttachTypes.UserHit),
        _ => m_helperDic.GetValueOrDefault(type),
    };

    /// <summary>Offers the points of another model too, such as wings; its own go first.</summary>
    public void Append(EffectHelperGroup? mergeTarget, bool clear)
    {
        // Without clear, points merged by an earlier call stay, except where an own point of the
        // same type overwrites them.
        if (clear)
            m_helperDic.Clear();
        StoreOwnHelpers();
        if (!mergeTarget.Exists())
            return;

        // What hangs on a figure that is still hidden has not looked for its points yet.
        if (mergeTarget.m_helpers.Length == 0)
            mergeTarget.Connect();
        // TryAdd leaves an entry that is already there, so if both models have a UserHit point,
        // the own one stays.
        foreach (var helper in mergeTarget.m_helpers)
            m_helperDic.TryAdd(helper.m_attach, helper.m_transform);
    }

    public void Connect()
    {
        // Without a Bone node the whole model is searched. The starting node itself is not tested,
        // only what lies below it.
        var skeleton = Owner.FindInChildren(SkeletonRoot);
        using var scope = new ListPoolScope<EffectHelperInfo>(out var found);
        FindBelow(skeleton.Exists() ? skeleton : Owner, found);
        m_helpers = [.. found];
    }

    public void UpdateEffectHelperGroup()
    {
        Connect();
        StoreOwnHelpers();
    }

    public static void AddAttachType(List<EffectHelperInfo> list, EffectAttachTypes type, SceneObject node)
    {
        // The first node found for a type is kept, and later ones are ignored.
        foreach (var helper in list)
        {
            if (helper.m_attach == type)
                return;
        }
        list.Add(new() { m_attach = type, m_transform = node });
    }

    protected override void WhenCreated()
    {
        if (m_helpers.Length == 0)
            Connect();
        Append(null, clear: true);
    }

    private static void FindBelow(SceneObject parent, List<EffectHelperInfo> found)
    {
        foreach (var child in parent.Children)
        {
            // Such a node is skipped with its whole subtree, because the recursion below is not
            // reached.
            if (child.Get<StringHolder>().Exists())
                continue;

            // The name is lowered before the lookup, so upper and lower case in node names make no
            // difference.
            if (StringHolder.BoneNameToAttachTypes.TryGetValue(child.Name.ToLowerInvariant(), out var type))
                AddAttachType(found, type, child);
            // The search goes depth first: a match deep under the first child is found before one
            // directly under the second.
            FindBelow(child, found);
        }
    }

    private void StoreOwnHelpers()
    {
        foreach (var helper in m_helpers)
            m_helperDic[helper.m_attach] = helper.m_transform;
    }
}
