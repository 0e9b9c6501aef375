using Engine;

/// <summary>Stacks elements that come and go by themselves, the ones of low priority numbers on top.</summary>
[Record]
public sealed class BVerticalElementLayoutGroup : BVerticalLayoutGroup
{
    public void Add(BVerticalLayoutElement element)
    {
        m_child.Add(element.rectTransform);
        element.Connect(this);
        Build();
    }

    public void Remove(BVerticalLayoutElement element)
    {
        m_child.Remove(element.rectTransform);
        Build();
    }

    public void Clear() => m_child.Clear();

    public override float GetHeight(int index) => ElementOf(m_child[index]).Size;

    public override void Build()
    {
        m_child = [.. m_child.OrderBy(static child => ElementOf(child).Priority)];
        base.Build();
    }

    private static BVerticalLayoutElement ElementOf(Box child) => child.Owner.Get<BVerticalLayoutElement>()!;
}

/// <summary>While it is seen, its object stands in the stack at the top of the play screen.</summary>
[Addition]
public sealed class BVerticalLayoutElement : BComponent
{
    private BVerticalElementLayoutGroup? m_group;

    /// <summary>The lower ones stand on top.</summary>
    public int m_priority;

    /// <summary>The height that it takes in the stack.</summary>
    public float m_size;

    public int Priority => m_priority;

    public float Size
    {
        get => m_size;
        set
        {
            if (m_size == value)
                return;

            m_size = value;
            m_group?.Build();
        }
    }

    public void Connect(BVerticalElementLayoutGroup group) => m_group = group;

    protected override void WhenEnabled()
    {
        if (UIManager.instance is var manager && manager.Exists())
            manager.TopHudLayoutGroup.Add(this);
    }

    protected override void WhenDisabled()
    {
        if (UIManager.instance is var manager && manager.Exists())
            manager.TopHudLayoutGroup.Remove(this);
    }
}
