/*
 * Decides for each sign on an item slot whether it applies, by reading the item, its inventory
 * record or the client's indicator and limit data. Many consist of one condition passed to Show; a
 * pattern on invenItemClient makes such a sign false for a null item or one without a record.
 * UI_ItemExpressionTagNewSign and UI_ItemExpressionTagIndicator carry a priority, so that
 * UI_ItemSlotEx shows at most one of them. Signs are worked out when the slot is drawn, and a
 * later change needs a redraw.
 */
using Brask;
using Engine;
using static E_ITEM_TYPE;
using static ItemLooks;

// Signs and marks that are either there or not.

/// <summary>Carries the effect of a unique item, whose notice waits until the item is seen.</summary>
public abstract class UI_ItemExpressionUniqueSign : UI_ItemExpression
{
    [Optional] public UIEffectLoader? m_UniqueNew;

    public void ShowUniqueSign(ItemClient? item)
    {
        if (item is not { IsUnique: true })
        {
            if (m_UniqueNew.Exists())
                m_UniqueNew.Stop();
            return;
        }
        // Reported at each draw of a unique item, also when the template has no effect to play.
        GameApp.instance.UniqueNotificationManager.OnVisible(item);
        if (m_UniqueNew.Exists())
            m_UniqueNew.Play();
    }
}

public sealed class UI_ItemExpressionTagNewSign : UI_ItemExpressionUniqueSign
{
    public Image m_NewTag;

    public override int DisplayPriority => 1;

    public override bool UpdateView(ItemClient? item)
    {
        ShowUniqueSign(item);
        // IsInfoViewItem rules the tag out before the indicators are asked.
        return m_NewTag.Enabled = item?.invenItemClient is { IsInfoViewItem: false } owned && IsNew(owned);
    }

    /// <summary>
    /// Turns off the tag alone; a unique effect goes on playing when a sign of higher priority
    /// takes the place.
    /// </summary>
    public override void ResetView() => m_NewTag.Enabled = false;

    /// <summary>
    /// The order decides which indicator is asked: rune upgrade stones go with the runes by sub
    /// type, and moonstone materials are known by a test on the item, not by type. What no case
    /// claims is looked up as equipment.
    /// </summary>
    private static bool IsNew(InvenItemClient item) => item.itemData switch
    {
        { Type: RUNE } or { SubType: E_ITEM_SUB_TYPE.RUNE_UPGRADE_STONE } => IndicatorManager.RuneIndicatorInformation.IsNewItem(item.serial),
        var row when row.Type.IsBelongsToPetInventory() => IndicatorManager.PetIndicatorInformation.IsIndicatorItem(item.serial, IndicatorState.New),
        { Type: MOONSTONE } => IndicatorManager.MoonstoneIndicatorInformation.IsNewMoonstone(item),
        _ when MoonstoneManager.IsKindOfMoonstoneMaterialItem(item) => IndicatorManager.MoonstoneIndicatorInformation.IsNewMoonstoneMaterialItem(item),
        { Type: SOUL_ITEM_EQUIP or SOUL_ITEM_MATERIAL or SOUL_ITEM_USE } => IndicatorManager.SoulItemIndicatorInformation.IsNewItem(item.serial),
        _ => IndicatorManager.EquipIndicatorInformation.IsNewItem(item.serial),
    };
}

public sealed class UI_ItemExpressionRewardTags : UI_ItemExpressionUniqueSign
{
    [Optional] public Image? m_ImageAddReward, m_ImageFixedReward, m_ImageHotTimeReward, m_ImageSelectableReward;

    public override bool UpdateView(ItemClient? item)
    {
        if (m_ImageAddReward.Exists())
            m_ImageAddReward.Enabled = item is RewardItem { IsAddReward: true };
        if (m_ImageFixedReward.Exists())
            m_ImageFixedReward.Enabled = item is RewardItem { IsFixedReward: true };
        SetShown(m_ImageHotTimeReward, item is RewardItem { IsHotTime: true });
        SetShown(m_ImageSelectableReward, item is RewardItem { info.Type: E_REWARD_TYPE.SELECT_PACKAGE });
        ShowUniqueSign(item);
        // True for each reward, even when none of the tags is on.
        return item is RewardItem;
    }
}

/// <summary>The item can be opened, learned or combined.</summary>
public sealed class UI_ItemExpressionTagIndicator : UI_ItemExpression
{
    public override int DisplayPriority => 2;

    /// <summary>
    /// &amp;&amp; binds tighter than ||, so CanCombine applies to PARTICLE alone, while the use
    /// limit applies to all the kinds. With no character the level counts as 0.
    /// </summary>
    public override bool UpdateView(ItemClient? item) => Show(item?.invenItemClient is { itemData: var row } owned
        && (row.Type is CRAFT_DESIGN or PET_USE || row.IsBox() || row.Type == PARTICLE && CanCombine(owned))
        && !ItemUseLimitDataTable.instance.IsUseLimited(owned.index, Character?.Level ?? 0));

    /// <summary>
    /// The count is tested first: with 9 pieces where UseParticleNum is 10, the inventory is not
    /// asked.
    /// </summary>
    private static bool CanCombine(InvenItemClient pieces) =>
        pieces.stack_count >= pieces.itemData.UseParticleNum && UserDataStorage.ItemInventoryInfo.Value.IsCombine(pieces.index);
}

/// <summary>The player's own item can be polished, or counts in the over-level book.</summary>
public sealed class UI_ItemExpressionTagIndicatorHasOverLeveReward : UI_ItemExpression
{
    private static ContentLimitInformation Limits => UserDataStorage.ContentLimitInfo.Value;

    /// <summary>
    /// The owner is tested first, so an item worn by someone else gets no sign, even if it could be
    /// polished.
    /// </summary>
    public override bool UpdateView(ItemClient? item) => Show(item?.invenItemClient is { } worn
        && CharacterManager.instance.IsPlayerNumber(worn.owner_character) && (CanPolish(worn) || IsInBook(worn)));

    private static bool CanPolish(InvenItemClient item) =>
        item.Polishing is { AllowPolishingGrade: true, AllowPolishingType: true, AllowPolishingItem: true, CanOpenAny: true } && !Limits.IsContentLockPolishing();

    private static bool IsInBook(InvenItemClient item) => !IndicatorManager.AchieveIndicatorInformation.IsContentLimited
        && !Limits.IsContentLockOverLevelBook() && AchieveManager.instance.IsOverLevelBookItem(item.itemData.Index);
}

public sealed class UI_ItemExpressionMail : UI_ItemExpression
{
    public SceneObject m_mailImage;

    /// <summary>
    /// Switches m_mailImage and does not call Show for the decorator itself.
    /// </summary>
    public override bool UpdateView(ItemClient? item) => m_mailImage.Active = item is RewardItem { IsInMail: true };
}

public sealed class UI_ItemExpressionEvent : UI_ItemExpression
{
    public override bool UpdateView(ItemClient? item) => Show(item is RewardItem { IsEvent: true });
}

public sealed class UI_ItemExpressionItemMarket : UI_ItemExpression
{
    public override bool UpdateView(ItemClient? item) => Show(item is { stack_count: > 0, invenItemClient.itemData: { Type: USE, SubType: E_ITEM_SUB_TYPE.SEALED_ITEM } });
}

public sealed class UI_ItemExpressionLock : UI_ItemExpression
{
    public override bool UpdateView(ItemClient? item) => Show(item?.invenItemClient is { isLock: true });
}

public sealed class UI_ItemExpressionDisabled : UI_ItemExpression
{
    public override bool UpdateView(ItemClient? item) => Show(item?.invenItemClient is { isDisabled: true });
}

public sealed class UI_ItemExpressionSelectSign : UI_ItemExpression
{
    /// <summary>
    /// An item without an inventory record has no type to equal PET, so it gets this sign when
    /// selected. A selected pet is left to UI_ItemExpressionSelectPet.
    /// </summary>
    public override bool UpdateView(ItemClient? item) => Show(item is { selected: true } && item.invenItemClient?.itemData.Type != PET);
}

public sealed class UI_ItemExpressionSelectPet : UI_ItemExpression
{
    public override bool UpdateView(ItemClient? item) => Show(item is { selected: true, invenItemClient: { } owned } && owned.itemData.Type == PET);
}

public sealed class UI_ItemExpressionSelectSignView : UI_ItemExpression
{
    public override bool UpdateView(ItemClient? item) => Show(item is { material: true });
}

public sealed class UI_ItemExpressionAwakenStrongPossible : UI_ItemExpression
{
    /// <summary>
    /// The mode is a static of the page, so slots drawn before it changes must be redrawn.
    /// </summary>
    public override bool UpdateView(ItemClient? item) =>
        Show(UIPage_SoulItemInventory.s_SoulItemInvenMode == SoulItemInvenMode.Develop && UtilCode.CanGrowSoulItem(item?.invenItemClient));
}

public sealed class UI_ItemExpressionExpireTime : UI_ItemExpression
{
    /// <summary>
    /// Either is enough: an item with nEpochTimeExpire 0 still shows the sign if its definition has
    /// ADD_REAL_TIME.
    /// </summary>
    public override bool UpdateView(ItemClient? item) =>
        Show(item?.invenItemClient is { nEpochTimeExpire: > 0 } or { itemData.eExpireItemType: E_ITEM_EXPIRE_TIME_TYPE.ADD_REAL_TIME });
}
