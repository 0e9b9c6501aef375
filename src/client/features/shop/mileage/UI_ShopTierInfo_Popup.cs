/*
 * Lists the items of a mileage track that suit the selected character's class, and shows the
 * player's progress on it. Show gathers the items and fills a new popup, but it does not draw the
 * progress: the caller has to pass a shop row to UpdateTierInfo for that. The close button and the
 * back button take the same path, so OnClosed is raised for both.
 */
using Engine;

/// <summary>The items that a mileage track can give, and how far the player is on it.</summary>
public sealed class UI_ShopTierInfo_Popup : UIPopup, INotice
{
    public UI_ScrollViewTemplate m_scrollView;
    public SceneObject m_TierGroup, m_TierProcessGroup, m_TierCompleteGroup;
    public Image m_TierGauge;
    public Label m_TierProcessText, m_TierPercent, m_TierCompleteText;

    public XAction OnClosed { get; } = new();

    /// <summary>Says that the next purchase brings the tier's reward.</summary>
    public static string CompleteText => TextEnum.UI_ShopTierInfo_Popup_12000103.Text() + TextEnum.UI_ShopTierInfo_Popup_12000113.Text();

    public static UI_ShopTierInfo_Popup Show(int mileageIndex)
    {
        var playerClass = CharacterManager.instance.SelectedCharacterIndex.Value;
        // An item class of 0 fits every character. The filter also drops null items, so the last
        // step can rely on having one. The query runs when it is spread into the list for
        // Initialize.
        var items = ItemTierDataTable.instance.Dictionary.Values
            .Where(tier => tier.MileageIndexes.Contains(mileageIndex))
            .Select(static tier => InvenItemClient.Create((uint)tier.ItemIndex, InvenItemClient.Invalid_Serial))
            .Where(item => item?.itemData.refUsingCharacterClassIndex is { } itemClass && (itemClass == 0 || UtilCode.IsContainCharIndexInLineUp(playerClass, itemClass)))
            .Select(static item => RewardItem.CreateRewardItem(item)!);
        var popup = UIManager.instance.New<UI_ShopTierInfo_Popup>();
        popup.Initialize([.. items]);
        return popup;
    }

    public void Initialize(List<ItemClient> items)
    {
        m_scrollView.SetData(items);
        m_scrollView.SetOnClickSlot((_, item) => ItemIcon_Click(item as ItemClient));
    }

    public void UpdateTierInfo(ShopDisplayData displayItem)
    {
        var index = displayItem.TierMileageIndex;
        m_TierGroup.Active = index > 0;
        if (index < 1)
            return;

        var (held, goal) = (UserDataStorage.MileageInfo.Value.GetMileage(index), MileageDataTable.instance.GetGoal(index));
        // ProgressDone is -1 and would fail the comparison with the goal, so it is tested by
        // itself.
        var isComplete = held == MileageInformation.ProgressDone || held >= goal;
        (m_TierProcessGroup.Active, m_TierCompleteGroup.Active) = (!isComplete, isComplete);
        // A goal of 0 counts as complete from a progress of 0 up, so the division is not reached.
        // 30 of 40 gives 0.75; without the cast to float, whole-number division would give 0.
        m_TierGauge.Amount = isComplete ? 1 : held / (float)goal;
        m_TierCompleteText.Text = CompleteText;
        m_TierPercent.Text = TextEnum.UI_SHOP_TIER_TEXT_POINT_02.Text(held, goal);
        m_TierProcessText.Text = TextEnum.UI_ShopTierInfo_Popup_12000103.Text() + TextEnum.UI_ShopTierInfo_Popup_12000105.Text();
    }

    public void ItemIcon_Click(ItemClient? item) => UI_RewardPopupUtility.ShowPopup(item, 0, true, null);

    public void OnClick_Close()
    {
        Close();
        OnClosed.DoEach();
    }

    public override bool OnDownBackButton()
    {
        OnClick_Close();
        return true;
    }
}
