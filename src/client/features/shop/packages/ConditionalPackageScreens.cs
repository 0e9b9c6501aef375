/*
 * Shows the group of conditional packages on offer and handles buying them. The popup keeps the
 * group's rows, gives all but the last to the strip and draws the last in its own slot; it redraws
 * when the package information changes and about once a second. Clicks in both places go to Buy.
 * When a purchase completes, the slot of that product plays its effect and ignores updates until
 * it ends; after the last package's effect a notice follows.
 */
using System.Collections;
using Engine;
using static ConditionalPackageInformation;

/// <summary>The offer for the character's level: the earlier packages in a strip, and the last and largest apart.</summary>
public sealed class UI_Conditional_Package : UIPopup
{
    private const int Help = 18004836;

    private List<ShopConditionalPackageData> m_group = [];
    private float m_nextUpdateTime;

    public Label m_TextLevelLimit, m_TextPurchaseLimit;
    public UI_ShopConditionalPackage m_ShopConditionalPackages;
    public UI_ShopConditionalPackageSlot m_LastPackageSlot;

    private static ConditionalPackageInformation Info => UserDataStorage.ConditionalPackageInfo.Value;
    /// <summary>
    /// Throws on an empty group, so whatever uses it must run after Initialize has filled m_group.
    /// </summary>
    private ShopConditionalPackageData Last => m_group[^1];
    private int RoundsLeft => Last.PurchaseLimitCount - Info.GetCurrentPurchaseCount(Last.PackageIndex);

    public static UI_Conditional_Package OpenWithReminder(ShopConditionalPackageData package)
    {
        var offer = UIManager.instance.GetOrNew<UI_Conditional_Package>();
        ShowRemindPopup(package);
        return offer;
    }

    /// <summary>
    /// Names the first level past the offer: a band that ends at 30 gives 31.
    /// </summary>
    public static void ShowRemindPopup(ShopConditionalPackageData package) => Notice(TextEnum.UI_Conditional_Package_18004842.Text(package.PlayerLevelMax + 1));

    /// <summary>There is no popup for these: the server is asked about the limit, and its yes buys.</summary>
    public static void Buy(ShopDisplayData? clicked)
    {
        var shop = ShopManager.instance;
        // A row that can't be bought now is replaced by the one its ToggleProduct names; when
        // there is none, the click does nothing.
        if (clicked is null || (shop.IsPurchasableNow(clicked.ProductIndex) ? clicked : ShopDisplayDataTable.instance.GetData(clicked.ToggleProduct)) is not { } row)
            return;

        if (row.ProductData is null)
            ShopManager.ShowNotice(TextEnum.MESSAGE_UI_Shop_List_01);
        else
            shop.LeaveMatchingFor(row, () => shop.Purchase(row.ProductIndex));
    }

    public void OnClickBuyLastPackage() => Buy(Last.Display);

    public void OnClickHelpBtn()
    {
        if (UtilCode.IsFirstTouch)
            UtilCode.ShowHelp(Help);
    }

    protected override void WhenStarted()
    {
        Info.UpdateCurrentInfo();
        m_LastPackageSlot.m_OnClickSlot = _ => OnClickBuyLastPackage();
        WhileAlive.Add(PacketFlow_Shop.OnItemPurchaseCompleted, OnPurchased);
        WhileAlive.Bind(UserDataStorage.ConditionalPackageInfo, (_, _) => OnConditionalPackageInfoChanged());
    }

    protected override void EachFrame()
    {
        // The group is empty until Initialize has run, and UpdateView needs its last row.
        if (m_group.Count > 0 && Clock.UnscaledTime >= m_nextUpdateTime)
            UpdateView();
    }

    private static UI_BMessageBox Notice(string text) => UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE.Text(), text);

    private void OnConditionalPackageInfoChanged()
    {
        if (!Info.HasVisiblePackage)
        {
            Notice(TextEnum.PackageNoOffer.Text());
            Close();
            return;
        }

        // An empty group gives null here, which differs from every index, so the first call
        // initializes too. While the group stays the same, the strip keeps its rows and is just
        // redrawn.
        if (m_group.FirstOrDefault()?.PackageGroup != Info.PurchasablePackageGroupIndex)
            Initialize();
        UpdateView();
    }

    private void Initialize()
    {
        m_group = ShopConditionalPackageDataTable.instance.GetDatasByGroup(Info.PurchasablePackageGroupIndex);
        // The group comes sorted by PackageOrder, so the one left out is the row that Last
        // returns. Rows without display data are dropped from the strip.
        m_ShopConditionalPackages.InitializeByShopDisplayDataSource([.. m_group.SkipLast(1).Select(static row => row.Display).OfType<ShopDisplayData>()], ShopDisplayDataSource.DirtyContexts.None);
        m_ShopConditionalPackages.EnsureCurrentPurchasablePackage();
        m_TextLevelLimit.Text = TextEnum.UI_Conditional_Package_18004838.Text(Last.PlayerLevelMax);
    }

    private void UpdateView()
    {
        m_nextUpdateTime = Clock.UnscaledTime + 1;
        m_ShopConditionalPackages.UpdateView();
        m_LastPackageSlot.UpdateView(Last.Display);
        m_TextPurchaseLimit.Text = TextEnum.UI_Conditional_Package_18004839.Text(RoundsLeft, Last.PurchaseLimitCount);
    }

    private void OnPurchased(SC_ShopBuyProduct reply)
    {
        if (reply.shopProductIndex == Last.ProductIndex)
            m_LastPackageSlot.ShowPurchaseCompleteEffect(OnAllPackagePurchased);
        else
            m_ShopConditionalPackages.ShowPurchaseCompleteEffect(reply.shopProductIndex);
    }

    private void OnAllPackagePurchased()
    {
        // Runs when the last slot's effect has ended. With rounds left, the notice repeats the
        // purchase limit line as UpdateView last wrote it.
        Notice(RoundsLeft == 0 ? TextEnum.UI_Conditional_Package_18004841.Text() : $"{TextEnum.UI_Conditional_Package_18004840.Text()}\n\n{m_TextPurchaseLimit.Text}");
        m_ShopConditionalPackages.EnsureCurrentPurchasablePackage();
    }
}

/// <summary>The strip of a group's packages.</summary>
public sealed class UI_ShopConditionalPackage : UI_Shop_List
{
    /// <summary>The package that was bought last comes to stand first.</summary>
    public void EnsureCurrentPurchasablePackage()
    {
        var info = UserDataStorage.ConditionalPackageInfo.Value;
        // The position counts within the whole group and is -1 when no package is left to buy.
        // Position 3 moves by 2, which brings index 2, the one before the package on offer, to the
        // front; positions 0 and 1 need no move.
        var position = ShopConditionalPackageDataTable.instance.GetDatasByGroup(info.PurchasablePackageGroupIndex).FindIndex(row => row.PackageIndex == info.PurchasablePackageIndex);
        m_ScrollView.ResetHorizontalScroll();
        if (position > 1)
            m_ScrollView.MoveLeft(position - 1);
    }

    public void ShowPurchaseCompleteEffect(uint productIndex)
    {
        if (Array.Find(m_ScrollView.GetItems<UI_ShopConditionalPackageSlot>(), slot => slot.Exists() && slot.m_OriginalItem?.ProductIndex == productIndex) is var bought && bought.Exists())
            bought.ShowPurchaseCompleteEffect(null);
    }

    public override void OnClickSlot(int dataIndex, object? data) => UI_Conditional_Package.Buy(data as ShopDisplayData);
}

/// <summary>A conditional package: bought, on offer, or still locked.</summary>
public sealed class UI_ShopConditionalPackageSlot : UI_ShopDisplaySlot
{
    private const float PURCHASE_COMPLETE_EFFECT_DURATION = 2;

    public PackageRewardRow m_Rewards;
    public SceneObject m_CompleteImage, m_CompleteEffect, m_PossibleEffect, m_LockImage, m_LastPackageText;

    /// <summary>The slot does not change meanwhile.</summary>
    public bool IsShowCompleteEffect => m_CompleteEffect.Active;

    public override void UpdateView(ShopDisplayData? displayItem)
    {
        // While the effect plays, updates are refused, so the popup's redraw each second can't
        // replace the completed look. Products that are no conditional package are ignored too.
        if (displayItem is null || IsShowCompleteEffect || ShopConditionalPackageDataTable.instance.GetDataByProductIndex(displayItem.ProductIndex) is not { } package)
            return;

        // Images, descriptions and rewards are rebuilt just when the row changes; what follows
        // depends on time and purchases and is redone with each update.
        if (displayItem != m_OriginalItem)
        {
            UpdateImages(displayItem);
            UpdateDescriptions(displayItem);
            m_Rewards.Show(displayItem.ProductData is { } product ? [product.RewardInfo] : []);
        }

        m_OriginalItem = displayItem;
        UpdateTimeLimit(displayItem);
        UpdateEvent(displayItem);
        var info = UserDataStorage.ConditionalPackageInfo.Value;
        m_BuyButton.Show(displayItem, isPurchasable: true);
        // Comes after Show, which is told that the row is purchasable, so that the package's own
        // state decides whether the button can be pressed.
        PurchaseStateUI(info.GetConditionPackagePurchasable(package));
        // Reads the effect that PurchaseStateUI has just set, so it has to follow that call.
        m_LastPackageText.Active = m_PossibleEffect.Active && ShopConditionalPackageDataTable.instance.GetDatasByGroup(package.PackageGroup)[^1] == package;
        m_CoolTimeText.Text = $"{TextEnum.UI_Shop_Package_List_100728.Text()} {TextEnum.UI_Shop_Package_List_100729.Text(info.GetCurrentPurchaseCount(package.PackageIndex), package.PurchaseLimitCount)}";
    }

    public void ShowPurchaseCompleteEffect(Action? callback)
    {
        PurchaseStateUI(PurchasableTypes.Complete);
        m_CompleteEffect.Active = true;
        StartRoutine(End());

        IEnumerator End()
        {
            yield return Wait.Seconds(PURCHASE_COMPLETE_EFFECT_DURATION);
            // Must be off before UpdateView, which returns early while the effect is active.
            m_CompleteEffect.Active = false;
            UpdateView(m_OriginalItem);
            callback?.Invoke();
        }
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        // If the slot is disabled in the middle of the effect, a flag left on would make later
        // updates return early.
        m_CompleteEffect.Active = false;
    }

    private void PurchaseStateUI(PurchasableTypes state)
    {
        // Complete hides the button, Disable leaves it visible but not pressable, and Possible
        // allows the press. One of the three marks below is active for each state.
        m_BuyButton.BaseButtonImage.ShowIf(state != PurchasableTypes.Complete);
        m_BuyButton.BaseButtonImage.Owner.Get<Button>()!.Interactable = state == PurchasableTypes.Possible;
        m_CompleteImage.Active = state == PurchasableTypes.Complete;
        m_PossibleEffect.Active = state == PurchasableTypes.Possible;
        m_LockImage.Active = state == PurchasableTypes.Disable;
    }
}
