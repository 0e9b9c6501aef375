using Engine;

/// <summary>
/// Tabs whose buttons stand in the template. It marks the selected one and tells of it; the screen shows what belongs to it.
/// </summary>
[PlainTemplate(false)]
public class UI_TabControl_Basic : UIBase
{
    private int m_selectTabIndex = -1;

    /// <summary>Looks selected at first; nobody is told.</summary>
    public int selected;

    /// <summary>In the order of the tabs; when the template names none, those that stand in the control.</summary>
    [Optional] public UI_TabButton_Basic[] m_tabButtonList = [];

    /// <summary>Selects the first tab when it appears.</summary>
    public bool InitSelectTab = true;
    public Signal<int> OnSelectTabEvent = new();

    /// <summary>The selected tab was pressed again.</summary>
    public Signal<int> OnSelectAlreadySelectedButton = new();
    public Signal OnTabButtonListChanged = new();

    // The screen around it may ask before the control itself is created.
    public UI_TabButton_Basic[] TabButtonList => m_tabButtonList.Length > 0
        ? m_tabButtonList
        : m_tabButtonList = Owner.GetAllBelow<UI_TabButton_Basic>(inactiveToo: true);

    /// <summary>-1 until a tab is selected.</summary>
    public int SelectedIndex => m_selectTabIndex;

    public override void OnAwake() => Initialize();

    public void Initialize()
    {
        var shown = m_selectTabIndex < 0 ? selected : m_selectTabIndex;
        for (var i = 0; i < TabButtonList.Length; i++)
            TabButtonList[i].Initialize(this, i, i == shown);
    }

    /// <summary>Selects a tab and tells of it; false when it is selected already, which is told too.</summary>
    public bool OnSelectTab(int tabIndex)
    {
        if (m_selectTabIndex == -1 || tabIndex != m_selectTabIndex)
        {
            SelectTabView(tabIndex);
            return true;
        }

        OnSelectAlreadySelectedButton.Raise(tabIndex);
        return false;
    }

    /// <summary>Selects a tab and tells of it, also when it is selected already.</summary>
    public void SelectTabView(int tabIndex)
    {
        m_selectTabIndex = tabIndex;
        for (var i = 0; i < TabButtonList.Length; i++)
            TabButtonList[i].SetSelect(i == tabIndex);
        OnSelectTabEvent.Raise(tabIndex);
    }

    public void SetTabButtonTagNew(int tabIndex, bool isNew)
    {
        if (ButtonAt<UI_TabButton_Basic>(tabIndex) is var button && button.Exists())
            button.SetTagNew(isNew);
    }

    public void SetTabButtonTagAttention(int tabIndex, bool isAttention)
    {
        if (ButtonAt<UI_TabButton_Basic>(tabIndex) is var button && button.Exists())
            button.SetTagAttention(isAttention);
    }

    public void ClearTag()
    {
        foreach (var button in TabButtonList)
        {
            button.SetTagNew(false);
            button.SetTagAttention(false);
        }
    }

    public bool IsValidTabIndex(int index) => index >= 0 && index < TabButtonList.Length;

    /// <summary>Takes other buttons, which are set up already.</summary>
    public void SetTabButtonList(UI_TabButton_Basic[] newTabButtons)
    {
        m_tabButtonList = newTabButtons;
        OnTabButtonListChanged.Raise();
    }

    /// <summary>In the order of the tabs, which must all have buttons of this class.</summary>
    public T[] GetButtons<T>() where T : UI_TabButton_Basic => [.. TabButtonList.Cast<T>()];

    /// <summary>Null when there is no tab of that index, or when its button is of another class.</summary>
    protected T? ButtonAt<T>(int index) where T : UI_TabButton_Basic => TabButtonList.ElementAtOrDefault(index) as T;

    protected override void WhenStarted()
    {
        if (InitSelectTab)
            OnSelectTab(0);
    }
}
