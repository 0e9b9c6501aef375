/// <summary>
/// Opens the growth assignment screen and ties its areas together. The screen owns one Model, and
/// each area reaches it through the parent it was attached to. Server and shop events lead to
/// UpdateView, which also renews the chapter states and the list, or to UpdateChapterView, which
/// redraws only the selected chapter. The areas assume a selected chapter, so they are redrawn
/// through UpdateChapterView, which checks for one first.
/// </summary>
public sealed class UIPage_GrowAssignment : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.GROW_ASSIGNMENT_NAME;

    /// <summary>
    /// The page's own opening runs in the callback, after the screen has been loaded.
    /// </summary>
    protected override void OnOpen() => LoadUILocked<UI_GrowAssignment>(ScreenLockKeys.LOAD_WAITING_GROWASSIGNMENT_READ, (_, _) => base.OnOpen());
}

/// <summary>The growth assignment: the realm's chapters, the goals of one, and a hint for one goal.</summary>
public sealed partial class UI_GrowAssignment : PageScreen
{
    private readonly Model m_Model = new();

    public RewardController m_RewardController = new();
    public ChapterListPanels m_ChapterListPanel = new();
    public ChapterInfoPanels m_ChapterInfoPanel = new();
    public GoalListPanels m_GoalListPanel = new();
    public GoalInfoPanels m_GoalInfoPanel = new();

    public override void OnAwake()
    {
        // The model comes first, so that the areas find it filled when they are attached.
        m_Model.Initialize();
        foreach (var panel in (Panels[])[m_RewardController, m_ChapterListPanel, m_ChapterInfoPanel, m_GoalListPanel, m_GoalInfoPanel])
            panel.Attach(this);
    }

    protected override void WhenEnabled()
    {
        // Selects the goal under way anew each time the screen is shown; the chosen chapter stays.
        m_Model.UpdateGoalDataSource();
        UpdateChapterView();
    }

    protected override void WhenDisabled() => m_RewardController.Stop();

    protected override void WhenStarted()
    {
        UpdateView();
        // Added before the growth listener, which hears the same event, so that the goals are
        // rebuilt before they are drawn.
        WhileAlive.Add(() => PacketFlow_Achieve.OnRxAchieveInit += m_Model.UpdateGoalDataSource, () => PacketFlow_Achieve.OnRxAchieveInit -= m_Model.UpdateGoalDataSource);
        // Progress redraws the selected chapter only, which leaves the chapter list where the user
        // scrolled it.
        WhileAlive.Add(() => PacketFlow_Achieve.OnRxAchieveProgress += UpdateChapterView, () => PacketFlow_Achieve.OnRxAchieveProgress -= UpdateChapterView);
        WhileAlive.AddGrowthListener(UpdateView);
        WhileAlive.Add(PacketFlow_Shop.OnItemPurchaseCompleted, _ => UpdateChapterView());
        WhileAlive.Add(ShopManager.OnPurchaseInfoChanged, UpdateChapterView);
    }

    private void UpdateView()
    {
        m_Model.UpdateChapterState();
        m_ChapterListPanel.UpdateView();
        UpdateChapterView();
    }

    private void UpdateChapterView()
    {
        // The realm has no chapters; Chapter would be null in the areas.
        if (m_Model.GetSelectedChapterData() is null)
            return;

        m_ChapterInfoPanel.UpdateView();
        m_GoalListPanel.UpdateView();
        m_GoalInfoPanel.UpdateView();
    }

    /// <summary>One area of the screen.</summary>
    public abstract class Panels
    {
        protected UI_GrowAssignment m_Parent { get; private set; } = null!;
        protected Model Model => m_Parent.m_Model;
        protected GrowAssignmentChapterData Chapter => Model.GetSelectedChapterData()!;
        protected GrowAssignmentChapterStateTypes State => Chapter.ViewElement.State;
        protected bool OffersPackage => Chapter.ViewElement.IsCurrent && Model.IsPurchasable(Chapter.ShopProduct);

        public void Attach(UI_GrowAssignment parent)
        {
            // Set before Initialize, which may already use the parent.
            m_Parent = parent;
            Initialize();
        }

        protected abstract void Initialize();
    }
}
