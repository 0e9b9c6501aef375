/*
 * Shows the one-week and four-week packages, either as an offer to buy or as a running package
 * with its daily reward. The base class draws both states from one WeekPackageInformation, and the
 * subclasses name the stored information and the product on offer. While the screen is shown, it
 * redraws when that information changes or the indicator asks for a check. A claim goes out
 * through PacketFlow_Shop, and its reply changes the information, which leads back to the redraw.
 */
using Engine;

/// <summary>A weekly package: the offer, or the days that are left and the reward of today.</summary>
public abstract class UI_WeeksPackage<T> : UI_ShopContentBase where T : WeekPackageInformation
{
    /// <summary>All of the screen but the notice that nothing is on sale.</summary>
    public SceneObject m_Contents;
    public SceneObject m_NotOnSale, m_DueDate;
    public ShopBuyButton m_BuyButton = new();
    public Button m_RewardButton;
    public Label m_Title, m_Description, m_RewardButtonText, m_RemainDayText, m_DueDateText;
    public Image m_BonusRewardIcon;
    public PackageRewardRow m_PurchaseRewards, m_DailyRewards;

    /// <summary>
    /// Fetched at each use, so a value that has been replaced in the source is seen without a new
    /// binding.
    /// </summary>
    private T Info => GetPackageInfoSourceValue().Value;

    public override void Initialize(ShopDisplayTabData shopDisplayTabData) => OnUpdateData();

    public void OnClickBuy()
    {
        // The offer is looked up again at the click; if there is none by then, nothing is bought.
        if (GetAvailableData() is { } offer)
            ShopManager.instance.BuyAsShown(ShopDisplayDataTable.instance.GetData(offer.ProductIndex)!);
    }

    public void OnClickGetReward()
    {
        // Index 0 means that there is no package to claim for.
        if (Info.CurrentPackageIndex != 0)
            PacketFlow_Shop.CS_ShopWeeksPackageRecvReward(Info.CurrentPackageIndex);
    }

    protected abstract SourceValue<T> GetPackageInfoSourceValue();

    protected abstract ShopWeeksPackageData? GetAvailableData();

    protected virtual void ShowRewards(ShopWeeksPackageData package)
    {
        ItemLooks.SetSprite(m_BonusRewardIcon, package.BonusRewardIcon);
        m_PurchaseRewards.Show(package.PurchaseRewardInfo);
        m_DailyRewards.Show(package.DailyRewardInfo);
    }

    protected override void WhenEnabled()
    {
        WhileShown.Bind(GetPackageInfoSourceValue(), (_, _) => OnUpdateData());
        WhileShown.Add(IndicatorManager.ShopIndicatorInformation.OnNeedToCheckSpecialPackageReward, OnUpdateData);
    }

    private void OnUpdateData()
    {
        // A running package goes before any offer, so its owner keeps the days and the daily
        // reward even when it is no longer on sale.
        var owned = Info.Running;
        var package = owned ?? GetAvailableData();
        (m_Contents.Active, m_NotOnSale.Active) = (package is not null, package is null);
        if (package is null)
            return;

        var row = ShopDisplayDataTable.instance.GetData(package.ProductIndex);
        (m_Title.Text, m_Description.Text) = (row?.Name ?? "", row?.Desc ?? "");
        ShowRewards(package);
        // Date and reward button belong to the running package, the buy button to the offer, so
        // the two states never mix.
        m_DueDate.Active = owned is not null;
        m_RewardButton.ShowIf(owned is not null);
        m_BuyButton.BaseButtonImage.ShowIf(owned is null);
        if (owned is null)
            m_BuyButton.Show(row!, isPurchasable: true);
        else
            ShowDays(owned);
    }

    private void ShowDays(ShopWeeksPackageData package)
    {
        // The day of purchase counts as the first day. A package of 28 days bought on the 1st ends
        // on the 28th, which is 27 days later.
        var lastDay = Info.PurchaseTime.AddDays(package.ExpirationDay - 1);
        // After today's claim the button stays visible but cannot be pressed, and its text changes
        // with it.
        m_RewardButton.Interactable = Info.IsRecevable;
        m_RewardButtonText.Text = (Info.IsRecevable ? TextEnum.MESSAGE_Shop_FourweeksPackage_03 : TextEnum.MESSAGE_Shop_FourweeksPackage_04).Text();
        // The days that follow today: of 28 days, a Today of 0 leaves 27, and a Today of 27 leaves
        // 0.
        m_RemainDayText.Text = TextEnum.MESSAGE_Shop_FourweeksPackage_01.Text(package.ExpirationDay - 1 - Info.Today);
        m_DueDateText.Text = TextEnum.MESSAGE_Shop_FourweeksPackage_02.Text(lastDay.Month, lastDay.Day);
    }
}

public sealed class UI_OneWeekPackage : UI_WeeksPackage<OneWeekPackageInformation>
{
    protected override SourceValue<OneWeekPackageInformation> GetPackageInfoSourceValue() => UserDataStorage.OneWeekPackageInfo;

    protected override ShopWeeksPackageData? GetAvailableData() => ShopWeeksPackageDataTable.instance.GetOneWeeksAvaliableData();
}

public sealed class UI_FourWeeksPackage : UI_WeeksPackage<FourWeeksPackageInformation>
{
    public SceneObject m_Reward2Panel;
    public Image[] m_Reward2Icons = [];

    protected override SourceValue<FourWeeksPackageInformation> GetPackageInfoSourceValue() => UserDataStorage.FourWeeksPackageInfo;

    protected override ShopWeeksPackageData? GetAvailableData() => ShopWeeksPackageDataTable.instance.GetFourWeeksAvaliableData();

    protected override void ShowRewards(ShopWeeksPackageData package)
    {
        base.ShowRewards(package);
        // One column holds several sprite names with a slash between them: "a/b" fills two icons.
        // Empty names are dropped, and the panel is hidden when no name is left.
        var sprites = package.BonusDailyRewardIcon.Split('/', StringSplitOptions.RemoveEmptyEntries);
        m_Reward2Panel.Active = sprites.Length > 0;
        foreach (var (index, icon) in m_Reward2Icons.Index())
        {
            // Icons beyond the names are hidden, and names beyond the icons are not shown.
            icon.ShowIf(index < sprites.Length);
            if (index < sprites.Length)
                ItemLooks.SetSprite(icon, sprites[index]);
        }
    }
}
