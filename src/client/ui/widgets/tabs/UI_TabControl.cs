using System.Numerics;
using Engine;

/// <summary>What one tab of a <see cref="UI_TabControl"/> says and shows.</summary>
[Record]
public sealed class TabContentsInfo
{
    /// <summary>Its button looks selected from the start.</summary>
    public bool IsSelect;
    public string TabText = "";

    /// <summary>A text of the tables, in place of <see cref="TabText"/>; 0 for none.</summary>
    public int TabTextKey;

    /// <summary>Copied into the tab, and seen while it is selected.</summary>
    public SceneObject? TabContents;

    /// <summary>Its place among the tabs; counted when they are built.</summary>
    public int TabIndex;
}

/// <summary>How the buttons of a <see cref="UI_TabControl"/> lie.</summary>
[Record]
public sealed class TabButtonSetting
{
    public enum Axes
    {
        Horizontal = 0,
        Vertical = 1,
    }

    /// <summary>Between two buttons.</summary>
    public int TabSpace;
    public bool UseCustomSize;
    public Vector2 Size = Vector2.One;
    public Axes Axis;
}

/// <summary>
/// Tabs from a list of <see cref="TabContentsInfo"/>: it copies a button for each, and the selected one shows what belongs to it.
/// A screen that doesn't offer all of them calls <see cref="RemoveTabInfo"/> and then <see cref="Rebuild"/>.
/// </summary>
[PlainTemplate(false)]
public class UI_TabControl : UIBase
{
    private readonly List<UI_TabButton> m_tabButtonList = [];
    private readonly Dictionary<int, object> m_data = [];
    private readonly List<int> m_removeTabIndices = [];
    private int m_selectTabIndex = -1;
    private bool m_awaked;

    /// <summary>Copied for every tab.</summary>
    public UI_TabButton m_tabButton;
    public TabButtonSetting m_tabButtonSetting = new();
    public TabContentsInfo[] m_tabButtonInfo = [];

    /// <summary>Selects the first tab when it appears.</summary>
    public bool InitSelectTab = true;
    public Signal<int> OnSelectTabEvent = new();

    /// <summary>The same with what <see cref="AddData"/> gave the tab.</summary>
    public XAction<int, object?> OnSelectTabDataEvent { get; } = new();

    public IReadOnlyList<UI_TabButton> TabButtonList => m_tabButtonList;
    public TabContentsInfo[] TabButtonInfo => m_tabButtonInfo;

    /// <summary>-1 while none is selected.</summary>
    public int SelectedIndex => m_selectTabIndex;

    public override void OnAwake()
    {
        // Inactive ones are templates.
        foreach (var button in Owner.GetAllBelow<UI_TabButton>())
        {
            button.Owner.Active = false;
            button.Owner.Destroy();
        }

        if (m_removeTabIndices.Count > 0)
            m_tabButtonInfo = [.. m_tabButtonInfo.Where((_, index) => !m_removeTabIndices.Contains(index))];
        m_removeTabIndices.Clear();

        m_tabButtonList.Clear();
        for (var i = 0; i < m_tabButtonInfo.Length; i++)
        {
            var button = m_tabButton.Owner.Copy(Owner).Get<UI_TabButton>()!;
            button.Owner.Active = true;
            m_tabButtonInfo[i].TabIndex = i;
            button.Initialize(this, m_tabButtonInfo[i], m_tabButtonSetting);
            m_tabButtonList.Add(button);
        }
        m_awaked = true;
    }

    /// <summary>Drops a tab when the buttons are built next.</summary>
    public void RemoveTabInfo(int tabIndex) => m_removeTabIndices.Add(tabIndex);

    /// <summary>Attaches something to a tab, as they are counted after the removals; the first thing stays.</summary>
    public void AddData(int tabIndex, object data) => m_data.TryAdd(tabIndex, data);

    public void RemoveData(int tabIndex) => m_data.Remove(tabIndex);

    public void ClearData() => m_data.Clear();

    /// <param name="force">Builds the buttons even if it has never been seen.</param>
    public void Rebuild(bool force)
    {
        if (force || m_awaked)
            OnAwake();
    }

    /// <summary>Selects a tab and tells of it; false when it is selected already.</summary>
    public bool OnSelectTab(int tabIndex)
    {
        if (tabIndex == m_selectTabIndex)
            return false;

        SelectTabView(tabIndex);
        OnSelectTabEvent.Raise(tabIndex);
        OnSelectTabDataEvent.DoEach(tabIndex, m_data.GetValueOrDefault(tabIndex));
        return true;
    }

    /// <summary>Selects a tab and tells nobody.</summary>
    public void SelectTabView(int tabIndex)
    {
        m_selectTabIndex = tabIndex;
        for (var i = 0; i < m_tabButtonList.Count; i++)
            m_tabButtonList[i].SetSelect(i == tabIndex);
    }

    protected override void WhenStarted()
    {
        if (InitSelectTab)
            OnSelectTab(0);
    }
}
