using Engine;

/// <summary>The ways to grow runes, of which one is shown. Each keeps its runes while another is.</summary>
public sealed class UI_RuneDevelopment : BComponent
{
    /// <summary>In the order of the tabs. The last has none: its screen opens from a rune's popup.</summary>
    public enum TabTypes
    {
        Reinforce = 0,
        Upgrade = 1,
        Compose = 2,
        Decompose = 3,
    }

    public const string StartSound = "UI#Growth#Start", ResultSound = "UI#Growth#Result", FailSound = "UI#Growth#Shuffle";

    public UI_Tab m_Tab;
    public UI_RuneDevelopmentReinforce m_Reinforce;
    public UI_RuneDevelopmentUpgrade m_Upgrade;
    public UI_RuneDevelopmentCompound m_Compose;
    public UI_RuneDevelopmentDecompose m_Decompose;

    public UI_RuneDevelopmentReinforce Reinforce => m_Reinforce;
    public UI_RuneDevelopmentUpgrade Upgrade => m_Upgrade;
    public UI_RuneDevelopmentCompound Compose => m_Compose;
    public UI_RuneDevelopmentDecompose Decompose => m_Decompose;

    /// <summary>The player has chosen another tab, which is shown already.</summary>
    public XAction<TabTypes> TabChanged { get; } = new();

    public TabTypes SelectedTab
    {
        get;
        set
        {
            field = value;
            m_Tab.SelectedIndex = (int)value;
            SetActiveTab(value);
        }
    }

    public bool TabInteractable
    {
        set => m_Tab.Interactable = value;
    }

    public void SetActiveTab(TabTypes tab)
    {
        foreach (var (i, screen) in new BComponent[] { m_Reinforce, m_Upgrade, m_Compose, m_Decompose }.Index())
            screen.SetActiveObject(i == (int)tab);
    }

    protected override void WhenCreated() => m_Tab.OnSelectedIndexChanged.Add(tab =>
    {
        SelectedTab = (TabTypes)tab;
        TabChanged.DoEach(SelectedTab);
    });
}
