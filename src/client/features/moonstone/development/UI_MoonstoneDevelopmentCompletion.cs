/*
 * Gathers up to a fixed number of material moonstones for the chosen one and shows beforehand what
 * they cost and bring. The list of materials, the selected mark on each item and
 * m_ExpectingCompletionGains describe the same choice and have to change together, which
 * TryAddMaterialMoonstone and the two removing methods see to. They don't touch the screen;
 * UpdateMaterialChanges does that once after each change or batch. Choosing or dropping the main
 * moonstone empties the choice through Begin. Submit sends the serials of the materials, and the
 * answer leads to the result card.
 */
using System.Collections;
using Engine;

/// <summary>Completes a moonstone by others, which are used up. Its options grow with it.</summary>
public sealed partial class UI_MoonstoneDevelopmentCompletion : UI_MoonstoneDevelopmentBase
{
    public enum TryAddMaterialMoonstoneResults
    {
        Succeeded = 0,
        /// <summary>
        /// Already among the materials, or its cost and gains can't be worked out for this main
        /// moonstone.
        /// </summary>
        Failed = 1,
        MainMoonstoneNotSelected = 2,
        CouldNotAddLockedMoonstone = 3,
        CouldNotAddEquippedMoonstone = 4,
        ExpectingCompletionIsAlreadyFull = 5,
        ExceedingMaxMaterialCount = 6,
    }

    private const int MaxNumberOfStats = 6;

    /// <summary>In the order in which they were chosen.</summary>
    private readonly List<InvenItemClient> m_SelectedMaterialMoonstones = [];
    private readonly ScrollViewPoolingDataSource<UI_MoonstoneDevelopmentCompletionStatScrollViewSlot.ScrollViewSlotData> m_StatScrollViewDataSource = new(MaxNumberOfStats);
    /// <summary>
    /// Sum of what the selected materials give to the present main moonstone. The check for full
    /// completion and the preview both add it to what the moonstone has.
    /// </summary>
    private int m_ExpectingCompletionGains;

    public Image m_MaterialMoonstoneSlotIconImage;
    public SceneObject m_MaterialMoonstoneSlotSelectionEffectObject, m_SelectionGuideInfoObject, m_StatInfoObject;
    public Label m_SelectedMaterialMoonstonesCountText, m_CompletionPercentageText, m_CompletionText, m_SelectionGuideText;
    public UI_Gauge m_CompletionGauge;
    public UI_ScrollViewTemplate m_StatScrollView;

    /// <summary>
    /// The same list serves two steps: without a main moonstone it offers those that can be
    /// completed, with one it offers what may be used up for it. Locked, expirable and equipped
    /// ones are kept from being used up, and so is the main moonstone itself.
    /// </summary>
    public override bool InvenItemFilter(InvenItemClient item) => MainMoonstone is null
        ? IsDevelopable(item)
        : !MoonstoneManager.IsSame(item, MainMoonstone) && !item.isLock && !MoonstoneManager.IsExpirableMoonstone(item) && !Manager.IsEquippedMoonstone(item);

    /// <summary>
    /// A second choice of the same moonstone takes it out again. Only the two limits that the
    /// player can run into get a message; other refusals pass in silence and leave the screen as it
    /// is.
    /// </summary>
    public override void HandleSelectMoonstone(InvenItemClient moonstone)
    {
        LatePresses.TakeAsOne();
        if (ContainsMaterialMoonstone(moonstone))
        {
            RemoveMaterialMoonstone(moonstone);
        }
        else
        {
            var result = TryAddMaterialMoonstone(moonstone);
            if (result == TryAddMaterialMoonstoneResults.ExceedingMaxMaterialCount)
                UI_BMessageBox.Show(TextEnum.UI_MOONSTONE_MSG_84);
            else if (result == TryAddMaterialMoonstoneResults.ExpectingCompletionIsAlreadyFull)
                UI_BMessageBox.Show(TextEnum.UI_MOONSTONE_MSG_83);
            if (result != TryAddMaterialMoonstoneResults.Succeeded)
                return;
            if (IsAutoSelected && AutoSelectMaterialMoonstoneFilter(moonstone))
                m_AutoSelectedMaterialMoonstones.Add(moonstone);
        }
        UpdateMaterialChanges();
    }

    /// <summary>Takes the last one out.</summary>
    public void OnClickMaterialMoonstoneSlot()
    {
        if (IsBusyInDevelop || m_SelectedMaterialMoonstones.Count == 0)
            return;

        // The last one is also the one whose icon the slot shows, so the icon of the one before it
        // appears next.
        RemoveMaterialMoonstone(m_SelectedMaterialMoonstones[^1]);
        UpdateMaterialChanges();
    }

    public bool ContainsMaterialMoonstone(InvenItemClient moonstone) => m_SelectedMaterialMoonstones.Exists(material => MoonstoneManager.IsSame(material, moonstone));

    public TryAddMaterialMoonstoneResults TryAddMaterialMoonstone(InvenItemClient material)
    {
        if (MainMoonstone is not { } main)
            return TryAddMaterialMoonstoneResults.MainMoonstoneNotSelected;
        if (material.isLock)
            return TryAddMaterialMoonstoneResults.CouldNotAddLockedMoonstone;
        if (Manager.IsEquippedMoonstone(material))
            return TryAddMaterialMoonstoneResults.CouldNotAddEquippedMoonstone;
        // Looks at the gains so far, without those of this material. The last one may therefore
        // carry the total past the maximum, and only the one after it is refused.
        if (MoonstoneManager.IsFullCompletion(main, m_ExpectingCompletionGains))
            return TryAddMaterialMoonstoneResults.ExpectingCompletionIsAlreadyFull;
        if (m_SelectedMaterialMoonstones.Count >= MoonstoneManager.MaxMaterialCountForDevelopCompletion)
            return TryAddMaterialMoonstoneResults.ExceedingMaxMaterialCount;
        if (ContainsMaterialMoonstone(material) || !MoonstoneManager.CalcCompletionCostAndGains(material, main, out _, out var gains))
            return TryAddMaterialMoonstoneResults.Failed;

        // The mark sits on the item itself, not in this panel, so each way out of the list has to
        // take it off again.
        material.selected = true;
        m_SelectedMaterialMoonstones.Add(material);
        m_ExpectingCompletionGains += gains;
        return TryAddMaterialMoonstoneResults.Succeeded;
    }

    protected override bool IsDevelopable(InvenItemClient moonstone) => MoonstoneManager.IsCompletionDevelopable(moonstone);

    protected override bool CheckSubmittable(InvenItemClient moonstone) => m_SelectedMaterialMoonstones.Count > 0;

    /// <summary>
    /// The lambda runs inside Request, after the main moonstone has been copied for the result
    /// card. The serials are gathered into a collection of their own at that moment, so later
    /// changes to the list don't reach the request.
    /// </summary>
    protected override void Submit(InvenItemClient moonstone) =>
        Request(moonstone, main => Manager.RequestDevelopCompletion(main, [.. m_SelectedMaterialMoonstones.Select(static material => material.serial)]));

    protected override void ListenToOutcomes(Subscriptions whileAlive) =>
        whileAlive.Add(Manager.OnMoonstoneDevelopCompletion, moonstone => ShowOutcome(moonstone, static (card, previous) => card.ActivateCompletionResultEffect(previous)));

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        UpdateAutoSelectConfigValues();
    }

    protected override void WhenDestroyed()
    {
        // Without this the items would stay marked as selected after the panel is gone.
        RemoveAllMaterialMoonstones();
        base.WhenDestroyed();
    }

    /// <summary>The materials are heard going in.</summary>
    protected override IEnumerator LightSlots()
    {
        // Replaces the base version without calling it, so it has to light both slots itself.
        // CoPlayEffect waits for it to end, which puts off the flight of the moonstone by about
        // 0.26 seconds.
        m_MaterialMoonstoneSlotSelectionEffectObject.Active = false;
        m_MainMoonstoneSlotHighlightEffectObject.Active = true;
        yield return Wait.Seconds(0.01f);

        PlaySound("UI#ITEMDEVELOPEMENT#SFX_EQUIP_DEVELOPEMENT_SHUFFLE");
        m_MaterialSlotHighlightEffectObject.ShowIf(true);
        yield return Wait.Seconds(0.25f);
    }

    protected override void OnSelectMainMoonstone(InvenItemClient moonstone) => Begin();

    protected override void OnDeselectMainMoonstone() => Begin();

    /// <summary>
    /// Gains are worked out for one main moonstone, so no material may outlast a change of it.
    /// After a development ChooseAgain passes through here as well, which clears away the used
    /// materials.
    /// </summary>
    private void Begin()
    {
        RemoveAllMaterialMoonstones();
        UpdateMaterialChanges();
    }

    private void RemoveMaterialMoonstone(InvenItemClient moonstone)
    {
        moonstone.selected = false;
        // Compares with IsSame and not by reference, as the moonstone handed in may be another
        // object for the same item.
        m_SelectedMaterialMoonstones.RemoveAll(material => MoonstoneManager.IsSame(material, moonstone));
        m_AutoSelectedMaterialMoonstones.RemoveAll(material => MoonstoneManager.IsSame(material, moonstone));
        // Added up anew, since the share of a single material isn't kept anywhere.
        m_ExpectingCompletionGains = Sum().Gains;
    }

    private void RemoveAllMaterialMoonstones()
    {
        foreach (var material in m_SelectedMaterialMoonstones)
            material.selected = false;
        m_SelectedMaterialMoonstones.Clear();
        m_AutoSelectedMaterialMoonstones.Clear();
        m_ExpectingCompletionGains = 0;
    }

    /// <summary>
    /// Works out each material against the present main moonstone. Two that cost 100 and 50 and
    /// give 30 and 20 make (150, 50); an empty list makes (0, 0), also without a main moonstone.
    /// </summary>
    private (int Cost, int Gains) Sum()
    {
        var (cost, gains) = (0, 0);
        foreach (var material in m_SelectedMaterialMoonstones)
        {
            MoonstoneManager.CalcCompletionCostAndGains(material, MainMoonstone, out var itsCost, out var itsGains);
            (cost, gains) = (cost + itsCost, gains + itsGains);
        }
        return (cost, gains);
    }

    private void UpdateMaterialChanges()
    {
        var (main, materials) = (MainMoonstone, m_SelectedMaterialMoonstones);
        // With 40 reached, 25 to come and a maximum of 100 the text is 65/100. The lower bound of
        // 1 keeps the gauge from getting a maximum of 0.
        var (reached, most) = ((main?.exp ?? 0) + m_ExpectingCompletionGains, Math.Max(1, MoonstoneManager.GetMaxCompletionOf(main)));
        m_CompletionGauge.Initialize(reached, most);
        m_CompletionPercentageText.Text = TextEnum.UI_MOONSTONE_MSG_82.Text((int)MoonstoneManager.GetCompletionInPercentage(main, m_ExpectingCompletionGains));
        m_CompletionText.Text = main is null ? "" : $"{reached}/{most}";
        m_SelectedMaterialMoonstonesCountText.Text = TextEnum.UI_MOONSTONE_MSG_96.Text(materials.Count, MoonstoneManager.MaxMaterialCountForDevelopCompletion);

        var hasMaterials = materials.Count > 0;
        ItemLooks.SetSprite(m_MaterialMoonstoneSlotIconImage, hasMaterials ? materials[^1].icon_name : null);
        m_MaterialMoonstoneSlotIconImage.Owner.Active = m_MaterialMoonstoneSlotSelectionEffectObject.Active = hasMaterials;
        (m_SelectionGuideInfoObject.Active, m_StatInfoObject.Active) = (!hasMaterials, hasMaterials);
        m_SelectionGuideText.Text = (main is null ? TextEnum.UI_MOONSTONE_MSG_43 : TextEnum.UI_MOONSTONE_MSG_44).Text();
        // Materials imply a main moonstone: TryAddMaterialMoonstone takes none without it, and
        // Begin clears them when it goes.
        if (hasMaterials)
            ShowStats(main!);

        // Has to come before UpdateSubmitRequirements, which compares the player's gold with this
        // amount.
        SetRequiredGold(Sum().Cost);
        UpdateAutoSelectProcessButton();
        UpdateSubmitRequirements();
        UpdateInventory();
    }

    /// <summary>The options as they are, and as they will be.</summary>
    private void ShowStats(InvenItemClient main)
    {
        // The expected gains go onto a copy, so the real moonstone keeps its value until the
        // answer comes.
        var completed = InvenItemClient.Create(main);
        completed.exp += m_ExpectingCompletionGains;
        m_StatScrollViewDataSource.Rebuild(MaxNumberOfStats, (row, position) =>
        {
            // A position without an option gives no row.
            if (MoonstoneManager.GetMoonstoneStatExcludingBonusEnchant(main, position) is not { } stat)
                return null;

            // A row from an earlier showing is used again; both its values are overwritten, so
            // nothing old remains in it.
            row ??= new();
            (row.OriginalStatusData, row.GrowthStatusData) = (stat, MoonstoneManager.GetMoonstoneStatExcludingBonusEnchant(completed, position)!);
            return row;
        });
        m_StatScrollView.SetDataSource(m_StatScrollViewDataSource);
        m_StatScrollView.UpdateRect(true);
    }
}

/// <summary>An option, and by how much it will grow.</summary>
public sealed class UI_MoonstoneDevelopmentCompletionStatScrollViewSlot : ScrollViewSlot
{
    public Label m_NameText, m_StatText;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not ScrollViewSlotData row)
            return;

        var change = row.ValueDifferences;
        m_NameText.Text = row.OriginalStatusData.Name;
        // Shows the value to come, then the growth in round brackets: from 10 to 12 it is the text
        // for 12 followed by that for 2. Without a difference the brackets are left out.
        m_StatText.Text = row.GrowthStatusData.GetDisplayString()
            + (change == 0 ? "" : " " + StatusObjectData.GetDisplayString_RichText_WithRoundBrackets(row.GrowthStatusData.GetDisplayString(change, 0), change > 0));
    }

    public sealed class ScrollViewSlotData
    {
        public StatusObjectData OriginalStatusData { get; set; } = null!;
        public StatusObjectData GrowthStatusData { get; set; } = null!;
        public float ValueDifferences => GrowthStatusData.Value_Total - OriginalStatusData.Value_Total;
    }
}
