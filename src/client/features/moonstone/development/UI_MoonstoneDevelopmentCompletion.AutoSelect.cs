/*
 * Fills the material list of the completion panel with one press and empties it with the next. The
 * press filters the moonstones of the bag by the stored limits, sorts them and offers them one by
 * one to TryAddMaterialMoonstone, which has the last word. What it took is remembered in
 * m_AutoSelectedMaterialMoonstones, a part of the selected materials, and whether that list is
 * empty decides what the next press does. Whoever changes the lists calls UpdateMaterialChanges
 * afterwards.
 */
using System.Globalization;
using Engine;
using static InvenItemClientList;

// Chooses materials up to limits that the player has set for the character.
public sealed partial class UI_MoonstoneDevelopmentCompletion
{
    /// <summary>
    /// Lowest completion first, then lowest rarity, then lowest grade, so the least valuable are
    /// used up before the better ones.
    /// </summary>
    private static readonly CompareChain<InvenItemClient> m_OrderOfAutoSelectMaterialMoonstone =
        new CompareChain<InvenItemClient>(3).Add(MoonstoneManager.OrderByCompletionASC).Add(OrderByRarityASC).Add(OrderByGradeASC);

    private readonly InvenItemClientList m_InvenItemsForAutoSelect = new(E_INVENTORY.MOONSTONE_INVEN_CNT);

    /// <summary>Also those that the player has added since, if they are within the limits.</summary>
    private readonly List<InvenItemClient> m_AutoSelectedMaterialMoonstones = [];

    public Label m_AutoSelectConfigCompletionText, m_AutoSelectConfigGradeText, m_AutoSelectConfigRarityText;
    public Button m_AutoSelectProcessButton;
    public SceneObject m_AutoSelectProcessButtonSelectObject;

    private static AccountLocalData Limits => UserDataStorage.AccountLocalInfo;

    private bool IsAutoSelected => m_AutoSelectedMaterialMoonstones.Count > 0;

    public void OnClickAutoSelectConfigButton()
    {
        if (!IsBusyInDevelop)
            UIManager.instance.New<UI_MoonstoneAutoSelectOption_Popup>().OnSubmit.Add(OnSubmitAutoSelectConfig);
    }

    /// <summary>Chooses them, or takes back what it has chosen.</summary>
    public void OnClickAutoSelectProcessButton()
    {
        if (IsBusyInDevelop)
            return;

        LatePresses.TakeAsOne();
        if (IsAutoSelected)
            RemoveAutoSelectedMaterialMoonstones();
        else
            CollectAutoSelectedMaterialMoonstones();
        UpdateMaterialChanges();
    }

    private void OnSubmitAutoSelectConfig(UI_MoonstoneLimits_Popup popup)
    {
        popup.Close();
        UpdateAutoSelectConfigValues();
        // These were chosen under the former limits, so they go; materials outside this list stay
        // selected.
        RemoveAutoSelectedMaterialMoonstones();
        UpdateMaterialChanges();
    }

    private void UpdateAutoSelectConfigValues()
    {
        m_AutoSelectConfigCompletionText.Text = $"{Limits.MoonstoneDevelopCompletionAutoSelectCompletion}%";
        var grade = Limits.MoonstoneDevelopCompletionAutoSelectGrade;
        ItemLooks.SetText(m_AutoSelectConfigGradeText, ItemDataTable.GetMoonstoneGradeText(grade), ItemDataTable.GetGradeColor(grade, E_ITEM_SUB_TYPE.NONE));
        m_AutoSelectConfigRarityText.Text = Limits.MoonstoneDevelopCompletionAutoSelectRarity.ToString(CultureInfo.InvariantCulture);
    }

    private void UpdateAutoSelectProcessButton() =>
        (m_AutoSelectProcessButton.Interactable, m_AutoSelectProcessButtonSelectObject.Active) = (MainMoonstone is not null, IsAutoSelected);

    /// <summary>
    /// The limits are inclusive: with a completion limit of 30, a moonstone at 30% is still taken.
    /// One with a bonus level is left out whatever the limits are.
    /// </summary>
    private bool AutoSelectMaterialMoonstoneFilter(InvenItemClient item) => item.itemData.Type == E_ITEM_TYPE.MOONSTONE && InvenItemFilter(item) && item.level == 0
        && item.grade <= Limits.MoonstoneDevelopCompletionAutoSelectGrade && item.itemData.Rarity <= Limits.MoonstoneDevelopCompletionAutoSelectRarity
        && MoonstoneManager.GetCompletionInPercentage(item, 0) <= Limits.MoonstoneDevelopCompletionAutoSelectCompletion;

    /// <summary>
    /// Expects the list of automatic choices to be empty, as OnClickAutoSelectProcessButton sees
    /// to; otherwise materials would be entered twice.
    /// </summary>
    private void CollectAutoSelectedMaterialMoonstones()
    {
        m_InvenItemsForAutoSelect.Reload(InventoryOfCharacter.Bag.Moonstone, AutoSelectMaterialMoonstoneFilter);
        m_InvenItemsForAutoSelect.Sort(m_OrderOfAutoSelectMaterialMoonstone);
        // Stands if nothing fits the limits or each one is turned down for its own sake.
        var refusal = TextEnum.UI_MOONSTONE_MSG_16;
        for (var i = 0; i < m_InvenItemsForAutoSelect.Count; i++)
        {
            var material = m_InvenItemsForAutoSelect[i];
            // One that the player had already chosen by hand joins the automatic choice, so the
            // next press takes it back too.
            var result = ContainsMaterialMoonstone(material) ? TryAddMaterialMoonstoneResults.Succeeded : TryAddMaterialMoonstone(material);
            if (result == TryAddMaterialMoonstoneResults.Succeeded)
                m_AutoSelectedMaterialMoonstones.Add(material);
            else if (result is TryAddMaterialMoonstoneResults.ExpectingCompletionIsAlreadyFull or TryAddMaterialMoonstoneResults.ExceedingMaxMaterialCount)
            {
                // Neither of these two can change with a further material, so the search ends.
                // Other refusals concern a single moonstone, and the loop goes on to the next.
                refusal = result == TryAddMaterialMoonstoneResults.ExceedingMaxMaterialCount ? TextEnum.UI_MOONSTONE_MSG_84 : TextEnum.UI_MOONSTONE_MSG_83;
                break;
            }
        }
        // If at least one is chosen, the reason for stopping is not told.
        if (!IsAutoSelected)
            UI_MoonstoneMessage.Show(refusal);
    }

    private void RemoveAutoSelectedMaterialMoonstones()
    {
        // Goes through a copy, because RemoveMaterialMoonstone takes entries out of this very
        // list, and changing a list while it is enumerated throws.
        foreach (var material in m_AutoSelectedMaterialMoonstones.ToArray())
            RemoveMaterialMoonstone(material);
    }
}
