/*
 * Supplies the upgrade's own rules and views to the shared development screen of the base class.
 * One test, whether the moonstone is upgradable, decides what the list offers and what may be
 * submitted. Choosing a moonstone fills in the grades, the chance and the price, and deselecting
 * it puts the hint back. A request goes out through the manager, whose success and failure events
 * both end in the same result card.
 */
using Engine;

/// <summary>Raises a full moonstone to the next grade, if luck will have it.</summary>
public sealed class UI_MoonstoneDevelopmentUpgrade : UI_MoonstoneDevelopmentBase
{
    public SceneObject m_NoMainMoonstoneDescriptionObject, m_GradeInfoRootObject, m_SuccessRateInfoRootObject;
    public Label m_MainGuideText, m_GradeText, m_NextGradeText, m_SuccessRateText;

    /// <summary>
    /// The moonstone already chosen is left out, so the list offers only others to change to.
    /// </summary>
    public override bool InvenItemFilter(InvenItemClient item) => !MoonstoneManager.IsSame(item, MainMoonstone) && IsDevelopable(item);

    public override void HandleSelectMoonstone(InvenItemClient moonstone) => SetMainMoonstone(moonstone);

    protected override bool IsDevelopable(InvenItemClient moonstone) => MoonstoneManager.IsUpgradable(moonstone);

    protected override bool CheckSubmittable(InvenItemClient moonstone) => IsDevelopable(moonstone);

    protected override void Submit(InvenItemClient moonstone) => Request(moonstone, Manager.RequestDevelopUpgrade);

    /// <summary>
    /// The subscriptions are handed to whileAlive, so they end with it. The two events differ only
    /// in the flag that picks the effect on the card; ShowOutcome supplies the card and the
    /// moonstone as it was before.
    /// </summary>
    protected override void ListenToOutcomes(Subscriptions whileAlive)
    {
        whileAlive.Add(Manager.OnMoonstoneDevelopUpgradeSuccess, moonstone => Show(moonstone, isSuccess: true));
        whileAlive.Add(Manager.OnMoonstoneDevelopUpgradeFailure, moonstone => Show(moonstone, isSuccess: false));

        void Show(InvenItemClient moonstone, bool isSuccess) => ShowOutcome(moonstone, (card, previous) => card.ActivateUpgradeResultEffect(isSuccess, previous));
    }

    protected override void OnSelectMainMoonstone(InvenItemClient moonstone)
    {
        // Without a cost row there is neither a price nor a chance to show, so nothing below is
        // drawn.
        if (MoonstoneManager.FindMoonstoneUpgradeCostDataBy(moonstone.itemData) is not { } cost)
        {
            Debug.LogWarning($"TBL_MOONSTONE_GROW_COST 데이터가 없습니다. (item_index:{moonstone.index})");
            return;
        }

        ShowInfo(true);
        m_MainGuideText.Text = TextEnum.UI_MOONSTONE_MSG_80.Text();
        ShowGrade(m_GradeText, moonstone.grade);
        // The next grade is read from the item that the moonstone would become, not counted up
        // from its present grade.
        ShowGrade(m_NextGradeText, ItemDataTable.instance.GetItemFromPool((uint)moonstone.itemData.nextGradeItemIndex).grade);
        // At most two decimals and no trailing zeros: 12.5 gives 12.5% and 30 gives 30%.
        m_SuccessRateText.Text = $"{MoonstoneManager.GetUpgradeSuccessRateInPercentage(cost):0.##}%";
        SetRequiredGold(cost.Coin);
    }

    protected override void OnDeselectMainMoonstone()
    {
        ShowInfo(false);
        m_MainGuideText.Text = TextEnum.UI_MOONSTONE_MSG_45.Text();
        SetRequiredGold(0);
    }

    private static void ShowGrade(Label label, int grade) =>
        ItemLooks.SetText(label, ItemDataTable.GetMoonstoneGradeText(grade), ItemDataTable.GetGradeColor(grade, E_ITEM_SUB_TYPE.NONE));

    /// <summary>
    /// The hint and the two info blocks exclude each other, so they are switched in one place.
    /// </summary>
    private void ShowInfo(bool hasMoonstone) =>
        (m_NoMainMoonstoneDescriptionObject.Active, m_GradeInfoRootObject.Active, m_SuccessRateInfoRootObject.Active) = (!hasMoonstone, hasMoonstone, hasMoonstone);
}
