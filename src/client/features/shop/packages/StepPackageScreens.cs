/*
 * Shows the packages that pay in steps and lets the player buy them or claim a step.
 * UI_StepPackage holds the common flow: it takes the current package from its PackageProgress,
 * draws the offer and fills the scroll list with the steps. The subclasses supply the progress,
 * the titles and the claim request for their kind. Each list slot looks up the screen above it to
 * learn the state of its step, and its click comes back to that screen as a claim. Replies change
 * the shared SpecialPackageManager, whose OnUpdateData redraws the screen.
 */
using Engine;

/// <summary>A package that pays in steps: its offer, and the list of its steps.</summary>
public abstract class UI_StepPackage : UI_ShopContentBase
{
    /// <summary>
    /// The package that the list was last filled with. It tells a redraw from a change of package,
    /// and it is the one that OnClickBuy buys.
    /// </summary>
    private StepPackage? m_DataSource;

    public UI_ScrollViewTemplate m_ScrollView;
    public ShopBuyButton m_BuyButton = new();
    public Label m_Title, m_Description;
    public Image m_TitleImage;

    /// <summary>Stands in the place of the buy button once the package is owned.</summary>
    public SceneObject m_OwnedMark;

    public abstract PackageProgress Progress { get; }

    protected static SpecialPackageManager Manager => SpecialPackageManager.instance;

    public override void Initialize(ShopDisplayTabData shopDisplayTabData) => OnUpdateView();

    public abstract string TitleOf(int value);

    public void OnClickBuy()
    {
        if (m_DataSource?.Display is { } row)
            ShopManager.instance.BuyAsShown(row);
    }

    protected abstract void Claim(PackageStep step);

    /// <summary>
    /// Redraws everything from the current progress; subclasses call it first and then add their
    /// own parts.
    /// </summary>
    protected virtual void OnUpdateView()
    {
        var package = Progress.Current;
        var row = package?.Display;
        // Buy button and owned mark exclude each other, and both are hidden when there is no
        // package.
        m_BuyButton.BaseButtonImage.ShowIf(Progress.IsPurchasable(package));
        m_OwnedMark.Active = package is not null && Progress.IsOwned(package.ProductIndex);
        (m_Title.Text, m_Description.Text) = (row?.Name ?? TextEnum.PackageNotOnSale.Text(), row?.Desc ?? "");
        m_TitleImage.ShowIf(row is not null);
        if (row is not null)
        {
            ItemLooks.SetSprite(m_TitleImage, row.IconName);
            m_BuyButton.Show(row, isPurchasable: true);
        }

        // A claim leaves the list where it is; another package begins at its first open step.
        if (package != m_DataSource)
        {
            // For a new package the list goes to its first unclaimed step. With 5 steps all
            // claimed, the count of 5 is held to index 4, the last one.
            m_ScrollView.SetDataSource(m_DataSource = package);
            m_ScrollView.ScrollToTop();
            if (package is not null)
                m_ScrollView.Ensure(Math.Min(Progress.GetRecevedCount(package), package.Steps.Count - 1), true);
        }
        // Needed for the same package too, so that a step just claimed changes its look and the
        // next one gets its button.
        m_ScrollView.UpdateRect(true);
    }

    /// <summary>
    /// The cast holds because StepPackage.GetData hands out nothing but its steps, and those are
    /// the items of this list.
    /// </summary>
    protected override void WhenStarted() => m_ScrollView.SetOnClickSlot((_, step) => Claim((PackageStep)step!));

    protected override void WhenEnabled() => WhileShown.Add(Manager.OnUpdateData, OnUpdateView);
}

public sealed class UI_GrowthPackage : UI_StepPackage
{
    public PackageDisplayInfo[] m_DisplayInfos = [];
    public Image m_BackgroundImage;

    public override PackageProgress Progress => Manager.Growth;

    /// <summary>
    /// Level 1 has a text of its own.
    /// </summary>
    public override string TitleOf(int value) => (value == 1 ? TextEnum.SpecialPackageManager_100638 : TextEnum.SpecialPackageManager_100636).Text(value);

    protected override void Claim(PackageStep step) => PacketFlow_Shop.CS_ShopGrowthPackageRecvReward(step.ProductIndex, PackageProgress.ValueOf(step));

    protected override void OnUpdateView()
    {
        base.OnUpdateView();
        // Null when there is no package. Then no entry matches and the colours stay as they were,
        // as they do for a product without an entry.
        var product = Progress.Current?.ProductIndex;
        if (Array.Find(m_DisplayInfos, look => look.ProductIndex == product) is { } found)
            (m_BackgroundImage.Color, m_BuyButton.BaseButtonImage.Color) = (found.BackgroundColor, found.ButtonColor);
    }

    [Record]
    public sealed class PackageDisplayInfo
    {
        public int ProductIndex;
        public Color BackgroundColor, ButtonColor;
    }
}

public sealed class UI_DailyReward_QuestPackage : UI_StepPackage
{
    public Label m_MainQuest;

    public override PackageProgress Progress => Manager.Quest;

    public override string TitleOf(int value) => TextEnum.MESSAGE_Shop_QuestPackage_01.Text(QuestGroupDataTable.instance.GetMainQuestStepString(value));

    protected override void Claim(PackageStep step) => PacketFlow_Shop.CS_ShopQuestPackageRecvReward();

    protected override void OnUpdateView()
    {
        base.OnUpdateView();
        var group = QuestManager.instance.GetCurMainQuestGroupIndex();
        // Group 0 has no step text to look up, so a fixed text takes its place.
        m_MainQuest.Text = group == 0 ? TextEnum.SpecialPackageManager_100720.Text() : QuestGroupDataTable.instance.GetMainQuestStepString(group);
    }
}

public sealed class UI_DailyReward_UltimatePackage : UI_StepPackage
{
    /// <summary>A mark for each equipment slot, shown once its part is collected.</summary>
    public SceneObject[] m_RecvItem = [];

    public override PackageProgress Progress => Manager.Ultimate;

    public override string TitleOf(int value) => TextEnum.MESSAGE_Shop_UltimatePackage_01.Text(value);

    protected override void Claim(PackageStep step) => PacketFlow_Shop.CS_ShopUltimatePackageRecvReward();

    protected override void OnUpdateView()
    {
        base.OnUpdateView();
        // The array follows the order of the equipment sub types: index 0 stands for EQUIP_WEAPON
        // itself, index 1 for the value after it, and so on.
        for (var slot = 0; slot < m_RecvItem.Length; slot++)
            m_RecvItem[slot].Active = Manager.Ultimate.IsUltimateEquipSlot(slot);
    }
}

/// <summary>A step in the list of a <see cref="UI_StepPackage"/>.</summary>
public sealed class UI_StepPackageSlot : ScrollViewSlot
{
    /// <summary>
    /// Title colours. A step that is not reached yet also has the Open colour; just the missing
    /// button tells it from one that can be claimed.
    /// </summary>
    private static readonly Color Open = new(247 / 255f, 191 / 255f, 191 / 255f), Received = new(156 / 255f, 156 / 255f, 156 / 255f);

    public Label m_Title;
    public PackageRewardRow m_PackageRewards;
    public Button m_ReceiveButton;
    public SceneObject m_ContentsNormal, m_ContentsDisable;

    private UI_StepPackage Screen => Owner.GetAbove<UI_StepPackage>()!;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not PackageStep step)
            return;

        // False for all steps of a package that is not owned, the purchase step included.
        var isReceived = Screen.Progress.IsReceived(step);
        m_Title.Text = step.IsPurchase ? TextEnum.MESSAGE_Shop_GrowthPackage_03.Text() : Screen.TitleOf(PackageProgress.ValueOf(step));
        m_Title.Color = isReceived ? Received : Open;
        (m_ContentsNormal.Active, m_ContentsDisable.Active) = (!isReceived, isReceived);
        // Shown on one step at most: the first unclaimed one of an owned package, and there just
        // when its level, quest group or number of parts is reached.
        m_ReceiveButton.ShowIf(Screen.Progress.IsRecevable(step));
        m_PackageRewards.Show(step.Rewards);
    }

    public void OnClickReceive() => RaiseClick();
}

/// <summary>Rewards side by side, a package by its contents. What does not fit is not shown.</summary>
public sealed class PackageRewardRow : BComponent
{
    public UI_ItemSlotHolder[] m_Holders = [];

    public void Show(params IEnumerable<Brask.DataTypes.RewardInformation> rewards)
    {
        // Expanding comes before the holders are filled, so one package reward can take several of
        // them.
        var items = rewards.SelectMany(static reward => UI_RewardPopupUtility.Expand(reward)).ToList();
        foreach (var (index, holder) in m_Holders.Index())
        {
            // With 5 holders and 3 items, indexes 3 and 4 are hidden, which also clears what a
            // reused slot showed before.
            holder.ShowIf(index < items.Count);
            holder.SetOnClick(static item => UI_RewardPopupUtility.ShowPopup(item, 0, true, null));
            if (index < items.Count)
                holder.UpdateView(items[index]);
        }
    }
}
