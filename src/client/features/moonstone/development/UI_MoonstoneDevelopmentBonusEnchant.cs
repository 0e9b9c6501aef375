/*
 * Shows what the next bonus level of the chosen moonstone takes and sends the request for it.
 * Selecting a moonstone looks up the table row for its next level in m_BonusEnchantData, and the
 * counts, the rate, the gold and the submit check all rest on that row. Dust counts loose or
 * sealed, so a change of the bag, of the toggle or a finished exchange runs the whole selection
 * again through SetMainMoonstone. Submit goes by way of Request, and the reply comes back through
 * ListenToOutcomes to ShowOutcome, which plays the effect and fills the card.
 */
using Engine;

/// <summary>Gives a moonstone a further bonus, for dust. A failure may take some away; the way back to them is certain.</summary>
public sealed class UI_MoonstoneDevelopmentBonusEnchant : UI_MoonstoneDevelopmentBase
{
    /// <summary>Null when nobody has written what the next level takes.</summary>
    private MoonstoneBonusEnchantData? m_BonusEnchantData;

    public Image m_MaterialItemSlotImage;
    public Label m_MaterialItemNameText, m_MaterialItemCountText, m_CurrentLevelText, m_ExpectingLevelText;
    public Label m_BasicSuccessRateText, m_BonusSuccessRateText, m_ProbabilityInfoDescriptionText;
    public SceneObject m_NoMainMoonstoneDescriptionObject, m_FailureMaterialLossDescriptionObject, m_MaterialLackDescriptionObject;
    public SceneObject m_LevelRootObject, m_SuccessRateRootObject, m_BasicSuccessRateStrikeOutObject, m_BonusSuccessRateApplyingArrowObject;
    public Toggle m_IncludeSealedMaterialItemToggle;

    private static ExchangeSealItemInfomation SealExchange => UserDataStorage.ExchangeSealItemInfo.Value;

    /// <summary>
    /// Both counts are read afresh from the account data on each call, and are 0 while no row is
    /// set.
    /// </summary>
    private int GetMaterialItemStackCount => m_BonusEnchantData is { } row ? HeldMaterial(row)?.stack_count ?? 0 : 0;
    private int GetSealedMaterialItemStackCount => m_BonusEnchantData is { } row ? SealExchange.GetItemCount((uint)row.MaterialIndex) : 0;

    public override bool InvenItemFilter(InvenItemClient item) => !MoonstoneManager.IsSame(item, MainMoonstone) && IsDevelopable(item);

    public override void HandleSelectMoonstone(InvenItemClient moonstone) => SetMainMoonstone(moonstone);

    public void OnClickMaterialItemSlot()
    {
        // With none of the dust in the bag, an item made from the index alone stands in, so that
        // the player can still read what it is.
        if (!IsBusyInDevelop && m_BonusEnchantData is { } row && (HeldMaterial(row) ?? InvenItemClient.Create((uint)row.MaterialIndex, InvenItemClient.Invalid_Serial)) is { } material)
            ShowRightItemInfoPopup(material);
    }

    public void OnIncludeSealedMaterialItemToggleValueChanged()
    {
        // The choice is kept in the shared exchange data, not in this panel, and has to be stored
        // before the selection is redone, which counts the sealed dust again.
        SealExchange.Use = m_IncludeSealedMaterialItemToggle.IsOn;
        RedoSetMainMoonstone();
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        // The stored choice is put back without notice, for otherwise it would pass for a change
        // by the player and redo the selection.
        m_IncludeSealedMaterialItemToggle.Switch(SealExchange.Use, notify: false);
        SealExchange.AddOnFinish(RedoSetMainMoonstone);
        WhileShown.Listen(UserDataStorage.ItemInventoryInfo, OnBagChanged);
    }

    protected override void WhenDisabled()
    {
        // Takes back what WhenEnabled has added. Without it each showing of the panel would leave
        // one more callback behind.
        SealExchange.DeleteOnFinish(RedoSetMainMoonstone);
        base.WhenDisabled();
    }

    protected override bool IsDevelopable(InvenItemClient moonstone) => MoonstoneManager.IsBonusEnchantable(moonstone);

    /// <summary>
    /// Loose and sealed dust count together: with 6 loose, 4 sealed and 10 needed the button is on,
    /// though Submit may first have to open the sealed ones.
    /// </summary>
    protected override bool CheckSubmittable(InvenItemClient moonstone) =>
        IsDevelopable(moonstone) && m_BonusEnchantData is { } row && GetMaterialItemStackCount + GetSealedMaterialItemStackCount >= row.MaterialCount;

    /// <summary>When sealed dust has to be opened first, the player sees what he has then, and presses again.</summary>
    protected override void Submit(InvenItemClient moonstone)
    {
        // The row can be relied on here, because CheckSubmittable keeps the button off without
        // one.
        if (!SealExchange.CoversShortage((m_BonusEnchantData!.MaterialIndex, m_BonusEnchantData.MaterialCount)))
            Request(moonstone, Manager.RequestDevelopBonusEnchant);
    }

    protected override void ListenToOutcomes(Subscriptions whileAlive)
    {
        whileAlive.Add(Manager.OnMoonstoneDevelopBonusEnchantSuccess, moonstone => Show(moonstone, isSuccess: true, drops: 0));
        whileAlive.Add(Manager.OnMoonstoneDevelopBonusEnchantFailure, (moonstone, drops) => Show(moonstone, isSuccess: false, drops));

        void Show(InvenItemClient moonstone, bool isSuccess, int drops) =>
            ShowOutcome(moonstone, (card, previous) => card.ActivateBonusEnchantResultEffect(isSuccess, drops, previous));
    }

    protected override void OnSelectMainMoonstone(InvenItemClient moonstone)
    {
        var next = moonstone.level + 1;
        m_BonusEnchantData = MoonstoneBonusEnchantDataTable.instance.FindByRarityAndEnchantLevel(moonstone.itemData.Rarity, (short)next);
        // With no row m_BonusEnchantData is null, so CheckSubmittable says no and the button stays
        // off.
        if (m_BonusEnchantData is not { } row)
        {
            Debug.LogWarning($"TBL_MOONSTONE_BONUS_ENCHANT : data not found for item(index:{moonstone.index})");
            return;
        }

        ShowInfo(true);
        m_CurrentLevelText.Text = $"{moonstone.level}";
        ItemLooks.SetText(m_ExpectingLevelText, $"{next}", row.NumberColor);
        // Made only for its name and icon; the amounts come from the bag and the exchange.
        if (InvenItemClient.Create((uint)row.MaterialIndex, InvenItemClient.Invalid_Serial) is not { } material)
        {
            Debug.LogWarning($"Unknown material item index: {row.MaterialIndex}");
            return;
        }

        var (held, needed) = (GetMaterialItemStackCount, row.MaterialCount);
        var isLacking = held + GetSealedMaterialItemStackCount < needed;
        (m_MaterialLackDescriptionObject.Active, m_SuccessRateRootObject.Active) = (isLacking, !isLacking);
        // A level that the moonstone has reached before is certain. With level 3 and enchant_level
        // 5 the next is 4, and 5 >= 4 shows 100%; at level 5 the next is 6, and the rate of the
        // row holds.
        ShowRate(row, isCertain: moonstone.enchant_level >= next);
        ItemLooks.SetSprite(m_MaterialItemSlotImage, material.icon_name);
        m_MaterialItemNameText.Text = material.item_name;
        m_MaterialItemCountText.Text = held < needed ? SealExchange.CountText(held, needed, (uint)row.MaterialIndex, false)
            : TextEnum.UI_MOONSTONE_MSG_79.Text(held + GetSealedMaterialItemStackCount, needed);
        SetRequiredGold(row.Gold);
    }

    protected override void OnDeselectMainMoonstone()
    {
        // Cleared first, so that the counts and the submit check that follow no longer see the
        // last moonstone's row.
        m_BonusEnchantData = null;
        CloseRightItemInfoPopup();
        ShowInfo(false);
        m_MaterialLackDescriptionObject.Active = m_SuccessRateRootObject.Active = false;
        m_MaterialItemNameText.Text = m_MaterialItemCountText.Text = "";
        SetRequiredGold(0);
    }

    private static InvenItemClient? HeldMaterial(MoonstoneBonusEnchantData row) => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetStackableItem(row.MaterialIndex);

    private void ShowInfo(bool hasMoonstone)
    {
        m_NoMainMoonstoneDescriptionObject.Active = !hasMoonstone;
        m_FailureMaterialLossDescriptionObject.Active = m_LevelRootObject.Active = m_MaterialItemSlotImage.Owner.Active = hasMoonstone;
        m_IncludeSealedMaterialItemToggle.Owner.Active = hasMoonstone && !MarketManager.IsMarketContentsOff();
    }

    private void ShowRate(MoonstoneBonusEnchantData row, bool isCertain)
    {
        // The rate is a share of MoonstoneRules.Certain: a quarter of it shows as 25%. The 100f
        // makes the division a fractional one, and up to four decimals are shown.
        m_BasicSuccessRateText.Text = $"{row.EnchantRate * 100f / MoonstoneRules.Certain:0.####}%";
        m_BonusSuccessRateText.Text = "100%";
        m_BonusSuccessRateText.Owner.Active = m_BasicSuccessRateStrikeOutObject.Active = m_BonusSuccessRateApplyingArrowObject.Active = isCertain;
        // The penalty is handed over as a negative number, 2 as -2. A certain try names no loss,
        // and a row without a penalty leaves the text empty.
        m_ProbabilityInfoDescriptionText.Text = isCertain ? TextEnum.UI_MOONSTONE_MSG_58.Text() : row.EnchantPenalty > 0 ? TextEnum.UI_MOONSTONE_MSG_87.Text(-row.EnchantPenalty) : "";
    }

    /// <summary>Dust can come by mail while the panel is open.</summary>
    private void OnBagChanged(InvenItemInformation inventory, ParameterType parameter)
    {
        // While a development runs the change is passed over, for a new selection would alter the
        // panel under the effect. Closing the result card selects the moonstone again and reads
        // the bag then.
        if (!IsBusyInDevelop && MainMoonstone is not null)
            RedoSetMainMoonstone();
    }

    /// <summary>The dust has changed.</summary>
    private void RedoSetMainMoonstone() => SetMainMoonstone(MainMoonstone);
}
