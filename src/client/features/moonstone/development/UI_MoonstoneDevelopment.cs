using Engine;
using DevelopTypes = MoonstoneManager.DevelopTypes;

/// <summary>A list that can be drawn again.</summary>
public interface IUpdateInventory
{
    void UpdateInventory();
}

/// <summary>What the ways to develop a moonstone need of the screen around them.</summary>
public interface IMoonstoneUserInterfaces : IUpdateInventory
{
    UI_MoonstoneDevelopmentEffectPanel MoonstoneDevelopmentEffectPanel { get; }

    void ShowRightItemInfoPopup(ItemClient item);

    void CloseRightItemInfoPopup();
}

/// <summary>The ways to develop a moonstone, of which one is shown.</summary>
public sealed class UI_MoonstoneDevelopment : BComponent
{
    public UI_Tab m_Tab;

    /// <summary>In the order of the tabs, which is that of <see cref="DevelopTypes"/>.</summary>
    public UI_MoonstoneDevelopmentBase[] m_MoonstoneDevelopmentBases = [];

    public DevelopTypes ActiveDevelopType { get; private set; } = DevelopTypes.Completion;
    public bool IsBusyInDevelop => ActiveBaseInstance.IsBusyInDevelop;

    private UI_MoonstoneDevelopmentBase ActiveBaseInstance => m_MoonstoneDevelopmentBases[(int)ActiveDevelopType];

    public void Init(IMoonstoneUserInterfaces owner)
    {
        foreach (var screen in m_MoonstoneDevelopmentBases)
            screen.Init(owner);
    }

    /// <summary>Neither the screen that was shown nor the new one keeps its moonstone.</summary>
    public void SetActiveDevelopType(DevelopTypes developType)
    {
        SetMainMoonstone(null);
        ActiveDevelopType = developType;
        m_Tab.SelectedIndex = (int)developType;
        foreach (var screen in m_MoonstoneDevelopmentBases)
            screen.SetActiveObject(screen == ActiveBaseInstance);
        SetMainMoonstone(null);
    }

    public void SetMainMoonstone(InvenItemClient? moonstone) => ActiveBaseInstance.SetMainMoonstone(moonstone);

    public void HandleSelectMoonstone(InvenItemClient moonstone)
    {
        if (IsBusyInDevelop)
            return;

        if (ActiveBaseInstance.MainMoonstone is null)
            SetMainMoonstone(moonstone);
        else
            ActiveBaseInstance.HandleSelectMoonstone(moonstone);
    }

    public bool InvenItemFilter(InvenItemClient item) => ActiveBaseInstance.InvenItemFilter(item);

    protected override void WhenCreated()
    {
        m_Tab.OnTabClick.Add(click => click.Cancel = IsBusyInDevelop);
        m_Tab.OnSelectedIndexChanged.Add(tab => SetActiveDevelopType((DevelopTypes)tab));
    }
}
