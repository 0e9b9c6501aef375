/*
 * Takes the player to a tab of the shop, shows what a product looks like, and halts and resumes
 * his quest and auto battle. The shortcuts and OpenByDisplayType all end in GotoBuy, which opens
 * the page and then selects the tab. ShowPreview chooses between the costume page, a web page and
 * a tooltip. StopQuestAndAutoBattle saves its state in three fields that RestoreQuest uses up, so
 * the two belong together in that order.
 */
using System.Numerics;
using Engine;

// Opening the shop, previews, and the pause while a box is opened.
public sealed partial class ShopManager
{
    private const int FirstSubTab = -1;

    private bool m_IsStoppedQuest;
    /// <summary>
    /// Null if no quest was being followed at the stop; RestoreQuest then brings back only the play
    /// type.
    /// </summary>
    private QuestGroup? m_StoppedQuestGroup;
    private BattlePlayType m_LastBattlePlayType;

    private static ShopDisplayTabDataTable Tabs => ShopDisplayTabDataTable.instance;

    /// <summary>The product is an outfit that the selected character can try on.</summary>
    public static bool IsCostume(ShopDisplayData row) =>
        CostumeShopDisplayDataTable.instance.GetDataAtCharacterIndex(row.ProductIndex, CharacterManager.instance.SelectedCharacterIndex.Value) is not null;

    /// <summary>False when the page could not be opened.</summary>
    public bool GotoBuy(ShopCategoryTypes category, int subCategory)
    {
        if (!UIManager.instance.PageController.TryOpen<UIPage_Shop>(out var page))
            return false;

        // Only an initialized page can change its tab; otherwise the choice is left with UI_Shop
        // as the tab to start on. Both ways count as success.
        if (page!.IsInitShopUI())
            page.ChangeTabByShopCategoryType(category, subCategory);
        else
            UI_Shop.SetInitialTabByShopCategoryType(category, subCategory);
        return true;
    }

    public void GotoBuyDiamond() => GotoBuy(ShopCategoryTypes.Diamond, FirstSubTab);

    public void GotoBuyCoin() => GotoBuy(ShopCategoryTypes.Gold, FirstSubTab);

    public void GotoBuyEquip() => GotoBuy(ShopCategoryTypes.Equip, FirstSubTab);

    public void GotoBuyPackage() => GotoBuy(ShopCategoryTypes.Package, FirstSubTab);

    public void GotoBuyCostume() => GotoBuy(ShopCategoryTypes.Costume, FirstSubTab);

    public bool OpenByDisplayType(ShopDisplayTypes type)
    {
        if (!new UIPageController.ShopPageOpenCondition().Check())
            return false;

        // Puts the tabs in one sequence by category. A category whose sub-tabs are null stands for
        // itself, while an empty list would add nothing; the first match wins.
        var match = Enumerable.Range(0, Tabs.CategoryCount)
            .SelectMany(static index => Tabs.GetSubDatasByIndex(index) ?? [Tabs.GetDataByIndex(index)!])
            .FirstOrDefault(tab => tab.DisplayType == type);
        return match is not null && GotoBuy(match.CategoryType, match.SubCategoryType);
    }

    /// <param name="baseView">The tooltip is placed beside it.</param>
    public void ShowPreview(ShopDisplayData? row, BComponent? baseView, Vector2 offset)
    {
        if (row is null)
            return;

        // Tested first, so an outfit goes to the costume page even if its row also has an opening
        // animation.
        if (IsCostume(row))
        {
            // A static field hands over the row, so it must be set before the page opens.
            UIPage_CostumePreview.m_DisplayItem = row;
            UIManager.instance.PageController.TryOpen<UIPage_CostumePreview>(out _);
        }
        else if (row.HasOpenAnimation)
        {
            WebViewUtil.OpenWebUrl("URL", row.Link);
        }
        else if (row.ProductData is { } product && UI_ShopPreviewTooltip.Show(product) is var tooltip && baseView.Exists())
        {
            // Outside a UI_Shop_List there is no boundary to keep to, and null is passed.
            var list = baseView.Owner.GetAbove<UI_Shop_List>();
            tooltip.PanelTransform.SetRelatedPosition(baseView.rectTransform, offset, list.Exists() ? list.PreviewPopupBoundary : null);
        }
    }

    /// <param name="showing">Null closes it whatever it shows.</param>
    public void CloseShopPreviewTooltip(ShopProductData? showing)
    {
        if (!PacketFlow.TryGetScreen<UI_ShopPreviewTooltip>(out var tooltip))
            return;

        if (showing is null)
            tooltip.Close();
        else
            tooltip.CloseIfShowing(showing);
    }

    /// <summary>A second call before <see cref="RestoreQuest"/> keeps what the first one saved.</summary>
    public void StopQuestAndAutoBattle()
    {
        var playType = UserDataStorage.BattleInfo.PlayType;
        // Without this check a second call would save the Manual that the first one set, and the
        // earlier play type would be lost.
        if (!m_IsStoppedQuest)
            (m_IsStoppedQuest, m_LastBattlePlayType) = (true, playType.Value);
        playType.Value = BattlePlayType.Manual;

        var quests = QuestManager.instance;
        if (!quests.Exists() || quests.UserTargetQuest is null)
            return;
        // Saved before the interruption, since UserTargetQuest cannot be counted on to hold it
        // afterwards.
        m_StoppedQuestGroup = quests.UserTargetQuest;
        quests.InterruptUserTargetQuest();
    }

    public void RestoreQuest()
    {
        if (!m_IsStoppedQuest)
            return;

        // The state is reset before anything is resumed, so a RestoreQuest set off by the changes
        // below returns at once.
        var (quests, group) = (QuestManager.instance, m_StoppedQuestGroup);
        (m_IsStoppedQuest, m_StoppedQuestGroup) = (false, null);
        UserDataStorage.BattleInfo.PlayType.Value = m_LastBattlePlayType;
        if (group is null || !quests.Exists())
            return;
        quests.SetUserTargetQuest(group, userClick: false);
        quests.LastUserTargetQuestGroupIndex = group.QuestGroupIndex;
    }
}
