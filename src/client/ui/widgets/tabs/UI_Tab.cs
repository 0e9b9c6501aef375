using Engine;

/// <summary>What a listener of <see cref="UI_Tab.OnTabClick"/> may refuse.</summary>
public sealed class TabClickEventArgs(int oldIndex, int newIndex)
{
    public int OldIndex { get; } = oldIndex;
    public int NewIndex { get; } = newIndex;

    /// <summary>Set it to keep the old tab.</summary>
    public bool Cancel { get; set; }
}

/// <summary>
/// A strip of tabs that may be refused or locked. The screen shows what belongs to the selected one, and for a locked one
/// tells why: <see cref="UI_TabNode.OnButtonClick_Lock"/>.
/// </summary>
public class UI_Tab : BComponent
{
    private int m_SelectedIndex = -1;

    /// <summary>In the order of the tabs; when the template names none, those that stand in the strip.</summary>
    [Optional] public UI_TabNode?[] m_TabNodes = [];

    /// <summary>Told when the player has chosen another tab.</summary>
    public Signal<int> OnSelectedIndexChanged = new();

    /// <summary>Asked before that.</summary>
    public Signal<TabClickEventArgs> OnTabClick = new();

    // The screen around it may ask before the strip itself is created.
    public UI_TabNode?[] TabNodes => m_TabNodes.Length > 0 ? m_TabNodes : m_TabNodes = Owner.GetAllBelow<UI_TabNode>(inactiveToo: true);

    /// <summary>-1 while none is selected. Setting it tells nobody.</summary>
    public int SelectedIndex
    {
        get => m_SelectedIndex;
        set
        {
            if (m_SelectedIndex == value)
                return;

            m_SelectedIndex = value;
            UpdateView();
        }
    }

    public bool Interactable
    {
        set
        {
            foreach (var node in Nodes)
                node.Interactable = value;
        }
    }

    public bool TabActive
    {
        set
        {
            foreach (var node in Nodes)
                node.Owner.Active = value;
        }
    }

    private IEnumerable<UI_TabNode> Nodes => TabNodes.Where(static node => node.Exists())!;

    /// <summary>Writes all texts of a tab.</summary>
    public void SetTabText(int tabIndex, string text)
    {
        SetTabNormalText(tabIndex, text);
        if (NodeAt(tabIndex) is var node && node.Exists())
            node.SetTabText(text);
    }

    /// <summary>Writes the text that a tab has in either state.</summary>
    public void SetTabNormalText(int tabIndex, string text)
    {
        if (NodeAt(tabIndex) is var node && node.Exists())
            node.SetTabNormalText(text);
    }

    /// <summary>Marks the selected tab; locked ones keep their look.</summary>
    public void UpdateView()
    {
        for (var i = 0; i < TabNodes.Length; i++)
        {
            if (NodeAt(i) is var node && node.Exists() && !node.IsLock)
                node.IsSelected = i == m_SelectedIndex;
        }
    }

    public virtual void UI_Tab_OnButtonClick(UI_TabNode obj)
    {
        var args = new TabClickEventArgs(m_SelectedIndex, Array.IndexOf(TabNodes, obj));
        if (args.NewIndex == args.OldIndex)
            return;

        OnTabClick.Raise(args);
        if (args.Cancel)
            return;

        m_SelectedIndex = args.NewIndex;
        UpdateView();
        OnSelectedIndexChanged.Raise(m_SelectedIndex);
    }

    protected override void WhenCreated()
    {
        foreach (var node in Nodes)
            WhileAlive.Add(node.OnButtonClick, UI_Tab_OnButtonClick);
        UpdateView();
    }

    private UI_TabNode? NodeAt(int index) => TabNodes.ElementAtOrDefault(index);
}
