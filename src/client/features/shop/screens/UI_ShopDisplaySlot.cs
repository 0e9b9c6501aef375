/*
 * Draws one product of a shop list and keeps it in step with the player's state. UpdateView first
 * shows the locks of the given row, then decides which row to display in its place, and passes
 * that row to the virtual Update methods that subclasses may override. Two rows are kept:
 * m_OriginalItem for the preview, and m_DisplayItem to tell whether pictures and texts must be
 * rewritten. WhenDisabled clears both, so a slot that is used again starts afresh.
 */
using System.Numerics;
using Engine;

/// <summary>A product in a list. While it must be waited for, or its mileage is full, the slot shows its replacement.</summary>
public class UI_ShopDisplaySlotBase : ScrollViewSlot
{
    public ShopBuyButton m_BuyButton = new();
    public Descriptions m_Descriptions = new();
    public TierEffectInfo m_TierEffectInfo = new();
    public Label m_TimeLimitDesc, m_CoolTimeText;
    public Image m_DisplayImage, m_TagImage;
    [Optional] public SceneObject? m_EventBubble, m_Lock, m_DisableButtom;
    [Optional] public Label? m_EventText, m_LockText, m_LimitText;
    [Optional] public Button? m_BaseButton;

    /// <summary>The row that the list has given it.</summary>
    public ShopDisplayData? m_OriginalItem { get; protected set; }

    /// <summary>The row that it shows.</summary>
    public ShopDisplayData? m_DisplayItem { get; private set; }

    /// <summary>
    /// A subclass that returns true keeps the bottom description visible beside the waiting line;
    /// otherwise the one takes the place of the other.
    /// </summary>
    protected virtual bool AlwaysShowBottomDescription => false;
    protected virtual Vector2 PreviewAdjustPosition => new(-120, 20);

    private static ShopManager Shop => ShopManager.instance;
    private static MileageInformation Mileages => UserDataStorage.MileageInfo.Value;

    /// <summary>
    /// Data of another type becomes null, and the overload below then leaves the slot untouched.
    /// </summary>
    public override void UpdateView(object? data, bool isSelected) => UpdateView(data as ShopDisplayData);

    public virtual void UpdateView(ShopDisplayData? displayItem)
    {
        if (displayItem is null)
            return;
        m_OriginalItem = displayItem;
        // Without a product or a selected realm the slot keeps its former look, though
        // m_OriginalItem already holds the new row.
        if (displayItem.ProductData is not { } product || UserDataStorage.AccountInfo.Value.SelectedRealm is null)
            return;

        // The locks are those of the given row, not of the replacement chosen below.
        UpdateLock(displayItem, product);
        var rows = ShopDisplayDataTable.instance;
        var mustWait = !Shop.IsPurchasableNow(product.ProductIndex);
        // Null when the product can be bought now or when its ToggleProduct has no row. In the
        // latter case the row itself is shown as not purchasable.
        var replacement = mustWait ? rows.GetData(displayItem.ToggleProduct) : null;
        // True when the product being waited for is itself free. Say a product of price 0 has been
        // taken and its ToggleProduct costs 100: the slot shows the one for 100, and the waiting
        // line is told that the next one is free.
        var isNextItemFree = replacement is not null && product.PriceInfo.Price < 1;
        var shown = replacement ?? displayItem;
        // Tested on the row chosen so far, so a replacement can be replaced once more by its own
        // mileage product. If that product has no row, the choice stands.
        if (shown.MileageIndex > 0 && Mileages.GetMileage(shown.MileageIndex) == MileageInformation.ProgressDone)
            shown = rows.GetData(shown.ToggleMileageProduct) ?? shown;

        // Compared before m_DisplayItem is overwritten. Pictures and descriptions depend on the
        // row alone and are skipped while it stays the same; buttons, time and limits also depend
        // on the player's state and are updated each time.
        var isAnother = shown != m_DisplayItem;
        m_DisplayItem = shown;
        UpdateButtons(shown, isPurchasable: !mustWait || replacement is not null, isNextItemFree);
        if (isAnother)
        {
            UpdateImages(shown);
            UpdateDescriptions(shown);
        }
        UpdateTimeLimit(shown);
        // Gets the given row, not the shown one, because the wait belongs to the product that was
        // replaced.
        UpdateLimitations(displayItem, isNextItemFree);
        UpdateMileageEffect(shown);
        UpdateEvent(shown);
    }

    public void OnClickBuy() => RaiseClick();

    public void OnClickPreview() => Shop.ShowPreview(m_OriginalItem, this, PreviewAdjustPosition);

    /// <summary>
    /// The flag isNextItemFree is not used here; it is passed on for overrides.
    /// </summary>
    protected virtual void UpdateButtons(ShopDisplayData displayItem, bool isPurchasable, bool isNextItemFree) => m_BuyButton.Show(displayItem, isPurchasable);

    protected virtual void UpdateImages(ShopDisplayData displayItem) => ItemLooks.SetSprite(m_DisplayImage, displayItem.IconName);

    protected virtual void UpdateDescriptions(ShopDisplayData displayItem) => (m_Descriptions.Title.Text, m_Descriptions.Middle.Text, m_Descriptions.Bottom.Text) =
        (displayItem.Name, displayItem.DescriptionMiddle, displayItem.DescriptionBottom);

    protected virtual void UpdateTimeLimit(ShopDisplayData displayItem)
    {
        m_TimeLimitDesc.ShowIf(displayItem.IsTimeLimit);
        if (displayItem.IsTimeLimit)
            m_TimeLimitDesc.Text = displayItem.GetTimeLimitText();
    }

    /// <summary>
    /// Sets just whether the bottom description is visible; its text comes from UpdateDescriptions,
    /// which does not run on each update.
    /// </summary>
    protected virtual void UpdateLimitations(ShopDisplayData displayItem, bool isNextItemFree)
    {
        var line = m_CoolTimeText.Text = Shop.GetUpdateLimitationsStrings(displayItem, isNextItemFree).Line;
        m_CoolTimeText.ShowIf(line != "");
        m_Descriptions.Bottom.ShowIf(line == "" || AlwaysShowBottomDescription);
    }

    protected virtual void UpdateMileageEffect(ShopDisplayData displayItem)
    {
        // A track of 0 means that the row has no mileage, so neither mileage nor goal is looked up
        // for it.
        var track = displayItem.MileageIndex;
        // One of three grounds is enough: the product has a mileage condition, the shop has a
        // mileage item to change to, or the row's own track has reached its goal. With a goal of
        // 10, a mileage of 10 counts and 9 does not.
        var isDue = displayItem.ProductData?.CondMileageIndex > 0 || Shop.ChangeMileageItem(displayItem) is not null
            || (track > 0 && Mileages.GetMileage(track) >= MileageDataTable.instance.GetGoal(track));
        m_TierEffectInfo.TierEffectObject.ShowIf(isDue);
        m_TierEffectInfo.TierEffect.ShowIf(isDue);
    }

    protected virtual void UpdateEvent(ShopDisplayData displayItem)
    {
        var isEvent = UserDataStorage.InGameEventInfo.Value.IsEventProduct((int)displayItem.ProductIndex);
        m_EventBubble.ShowIf(isEvent);
        // The event's tag takes the place of the usual one while the product is part of an event.
        ShowTag(isEvent ? displayItem.ShopEventTagImageName : displayItem.ShopTagImageName);
        if (isEvent && m_EventText.Exists())
            m_EventText.Text = TextEnum.UI_ShopDisplaySlotBase_100783.Text();
    }

    protected override void WhenDisabled()
    {
        // The preview is closed by its product, so this must happen before the rows are cleared.
        if (m_OriginalItem?.ProductData is { } product)
            Shop.CloseShopPreviewTooltip(product);
        // With m_DisplayItem null, the next update counts as another row and rewrites pictures and
        // descriptions, even for the same product.
        m_OriginalItem = m_DisplayItem = null;
    }

    /// <summary>For each condition that the player does not meet: what it asks, and what kind it is.</summary>
    private static IEnumerable<(string Lock, string Limit)> LocksOf(ShopDisplayData row, ShopProductData product)
    {
        if (!ShopManager.HasDoneQuestFor(product))
        {
            var step = QuestGroupDataTable.instance.GetMainQuestStepString(ShopManager.QuestGroupFor(product));
            yield return (TextEnum.UI_ShopDisplaySlotBase_17060036.Text(step), TextEnum.UI_ShopDisplaySlotBase_17060037.Text());
        }
        if (!ShopManager.HasLevelFor(product))
            yield return (TextEnum.UI_ShopDisplaySlotBase_17060038.Text(product.LevelLimit), TextEnum.UI_ShopDisplaySlotBase_17060039.Text());
        if (ShopManager.IsContentLocked(product))
            yield return (UserDataStorage.ContentLimitInfo.Value.GetLockText(product.ContentLimitType), "");
        // The two guild conditions exclude each other: a player without a guild who meets a
        // members' product is told to join, and not also that he must be master.
        if (row.IsForMembersOnly(product) && !UserDataStorage.GuildInfo.Value.IsJoinedGuild())
            yield return (TextEnum.Guild_JoinTitle.Text(), TextEnum.ShopGuildLimit.Text());
        else if (ShopManager.IsForGuildMaster(product) && !UserDataStorage.GuildInfo.Value.ChecktGuildAuthMaster())
            yield return (TextEnum.Guild_Master.Text(), TextEnum.ShopMasterLimit.Text());
    }

    private void UpdateLock(ShopDisplayData row, ShopProductData product)
    {
        // Made into a list once, because it is counted and then read twice; the sequence would
        // otherwise check the conditions again each time.
        var locks = LocksOf(row, product).ToList();
        var isLocked = locks.Count > 0;
        m_Lock.ShowIf(isLocked);
        m_DisableButtom.ShowIf(isLocked);
        // The button is switched back on as well, since the slot may have shown a locked product
        // before.
        if (m_BaseButton.Exists())
            m_BaseButton.Enabled = !isLocked;
        if (!isLocked || !m_LockText.Exists() || !m_LimitText.Exists())
            return;

        // One line for each unmet condition, in the order of LocksOf. A missing quest and too low
        // a level give two lines in both labels, quest first.
        m_LockText.Text = string.Join('\n', locks.Select(static texts => texts.Lock));
        m_LimitText.Text = string.Join('\n', locks.Select(static texts => texts.Limit)).TrimEnd();
        m_LimitText.ShowIf(m_LimitText.Text != "");
    }

    private void ShowTag(string sprite)
    {
        m_TagImage.ShowIf(sprite != "");
        if (sprite != "")
            ItemLooks.SetSprite(m_TagImage, sprite);
    }

    [Record]
    public sealed class Descriptions
    {
        public Label Title, Middle, Bottom;
    }

    /// <summary>What marks a product whose next purchase brings the reward of its mileage.</summary>
    [Record]
    public sealed class TierEffectInfo
    {
        [Optional] public SceneObject? TierEffectObject, TierEffect;
        [Optional] public Label? m_TierText;
    }
}

/// <summary>A product's card, which may have a festive background.</summary>
public class UI_ShopDisplaySlot : UI_ShopDisplaySlotBase
{
    [Optional] public SceneObject? m_BonusImage;

    protected override void UpdateImages(ShopDisplayData displayItem)
    {
        base.UpdateImages(displayItem);
        // Depends on the row alone, so it is enough that this runs when the shown row changes.
        m_BonusImage.ShowIf(displayItem.IsShowBonusBackgroundImage);
    }
}
