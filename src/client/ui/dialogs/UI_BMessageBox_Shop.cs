/*
 * Fills a popup with a shop product's name, picture, price and rewards, then passes on the
 * player's answer. UpdateView must come first, as it stores the product index that OnClickBuy
 * uses. Enabling the popup stops the quest and auto battle; cancelling has ShopManager restore the
 * quest, while buying leads to Purchase, in some cases after a further question. Both answers
 * leave through End. UI_ShopRewardSlot turns the product's three sets of rewards into rows and
 * draws them.
 */
using Engine;

/// <summary>Shows what a product of the shop is and gives, and asks whether to buy it. The player stands still meanwhile.</summary>
public sealed class UI_BMessageBox_Shop : UIPopup
{
    private uint m_ProductIndex;

    public Label m_Title;
    public Label m_ItemDesc;
    public Image m_ItemIcon;
    public Label m_PriceText;

    /// <summary>What the product gives, with its bonus.</summary>
    [Rows(typeof(UI_ShopRewardSlot))] public UI_ScrollViewTemplate m_ItemScrollView;

    /// <summary>Seen when the guild of the buyer gets something too.</summary>
    public SceneObject m_GuildPackgeItem;
    public SceneObject m_GuildPackgeItemTooltip;

    /// <summary>What the guild gets, once more by itself.</summary>
    [Rows(typeof(UI_ShopRewardSlot))] public UI_ScrollViewTemplate m_GuildItemScrollView;

    /// <summary>
    /// Raised by End before the popup closes. Ok means that buy was clicked, not that anything has
    /// been bought: the question about the party match may still be open.
    /// </summary>
    public XAction<DialogResults> OnClosed { get; } = new();

    public void UpdateView(uint productIndex)
    {
        m_ProductIndex = productIndex;
        // Without display data nothing is drawn; without product data, further down, only the
        // rewards are left out.
        if (ShopDisplayDataTable.instance.GetData(productIndex) is not { } display)
            return;

        (m_Title.Text, m_ItemDesc.Text) = (display.Name, display.Desc);
        m_ItemIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(display.IconName);
        m_PriceText.Text = ShopCashPriceInfoDataTable.instance.GetPriceText(productIndex);
        if (ShopProductDataTable.instance.GetData(productIndex) is { } product)
            ShowRewards(product);
    }

    public void OnClickBuy()
    {
        var matching = PartyMatchingManager.instance;
        if (matching.IsPartyMatching && ShopDisplayDataTable.instance.GetData(m_ProductIndex) is { HasOpenAnimation: true })
        {
            // The answer comes after this popup has been told to close, and Purchase then still
            // reads m_ProductIndex. Purchase is handed to EndMatchFor, and a false result from
            // that counts like a refusal.
            UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, TextEnum.MESSAGE_SceneManager_14).WhenClosed(answer =>
            {
                // Nothing was bought, so the player goes on with what he did.
                if (answer != DialogResults.Ok || !matching.EndMatchFor(Purchase))
                    ShopManager.instance.RestoreQuest();
            });
        }
        else
        {
            Purchase();
        }
        End(DialogResults.Ok);
    }

    public void OnClickCancel()
    {
        ShopManager.instance.RestoreQuest();
        End(DialogResults.Cancel);
    }

    public override bool OnDownBackButton()
    {
        OnClickCancel();
        return true;
    }

    public void OnClickGuildPackageToolTip() => m_GuildPackgeItemTooltip.Active = !m_GuildPackgeItemTooltip.Active;

    public void OnClickShowCoolingOffInfo() => PlatformZelqo.instance.ShowCoolingOffInfo();

    protected override void WhenEnabled() => ShopManager.instance.StopQuestAndAutoBattle();

    /// <summary>
    /// Takes back what ShowItem registered, so that the list does not keep a destroyed popup.
    /// </summary>
    protected override void WhenDestroyed() => UserDataStorage.LinkToContentsInfo.Value.RemoveDeletePopupList(this);

    private void Purchase() => ShopManager.instance.Purchase(m_ProductIndex);

    private void End(DialogResults result)
    {
        OnClosed.DoEach(result);
        Close();
    }

    private void ShowRewards(ShopProductData product)
    {
        var rewards = UI_ShopRewardSlot.RewardsOf(product, ShowItem);
        m_ItemScrollView.SetData(rewards);
        m_GuildPackgeItem.Active = product.RewardInfoGuild.RefIndex != 0;
        // The guild's rewards stand in both lists. The copies made here drop the guild flag, so
        // the slot is drawn with false for it. With 2 own rewards, 1 bonus and 1 for the guild,
        // the first list has 4 rows and this one has 1.
        m_GuildItemScrollView.SetData(rewards.Where(static reward => reward.IsForGuild).Select(static reward => reward with { IsForGuild = false }));
    }

    /// <summary>From what it shows, a link may lead away.</summary>
    private void ShowItem(ItemClient? item)
    {
        UI_RewardPopupUtility.ShowPopup(item, 0, true, null);
        UserDataStorage.LinkToContentsInfo.Value.AddDeletePopupList(this);
    }
}

/// <summary>One thing that a product gives.</summary>
public sealed class UI_ShopRewardSlot : ScrollViewSlot
{
    public sealed record Shown(RewardItem Item, bool IsBonus, bool IsForGuild, Action<ItemClient?> OnClick);

    public UI_ItemSlotHolderShopPreview m_Slot;

    /// <summary>What the product gives, then its bonus, then what the buyer's guild gets.</summary>
    public static List<Shown> RewardsOf(ShopProductData product, Action<ItemClient?> onClick)
    {
        return [.. Of(product.RewardInfo, false, false), .. Of(product.RewardInfoBonus, true, false), .. Of(product.RewardInfoGuild, false, true)];

        IEnumerable<Shown> Of(RewardInformation reward, bool isBonus, bool isForGuild) => RewardItem
            .CreateRewardItems(reward, CharacterManager.instance.SelectedCharacterIndex.Value, getDetailList: false, sorting: true)
            .Select(item => new Shown(item, isBonus, isForGuild, onClick));
    }

    public override void UpdateView(object? data, bool isSelected)
    {
        // Rows must be Shown records; an object of another type fails at this cast.
        var shown = (Shown)data!;
        m_Slot.UpdateView(shown.Item, shown.IsBonus, shown.IsForGuild);
        // Clearing first keeps one handler on the slot; otherwise a second UpdateView would leave
        // the earlier row's click in place too.
        m_Slot.ClearOnClick();
        m_Slot.AddOnClick(shown.OnClick);
    }
}
