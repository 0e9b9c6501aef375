/*
 * Holds the rune to be raised and up to twenty chosen materials, and shows the chance and price of
 * the next attempt. Setting DataSource redraws the whole screen through UpdateView; choosing or
 * removing materials redraws only their part through UpdateView_Material. The choice lives in
 * m_DataSourceMaterials and is mirrored in the selected flag of each rune. OnInventoryChanged
 * brings both rune and materials in line with the inventory, but holds back while IsTrying is set.
 * While continuous attempts run, taps on the two item holders are ignored.
 */
using Engine;

/// <summary>Raises a rune's level. Each attempt takes one of the chosen materials, whether it succeeds or not.</summary>
public sealed partial class UI_RuneDevelopmentReinforce : BComponent
{
    public const int MostMaterials = 20;

    private const int MostBonuses = 5;

    /// <summary>
    /// Keyed by serial. A rune in here has its selected flag set, so adding and removing go through
    /// AddMaterial, Forget or ClearMaterials, which keep the two in step.
    /// </summary>
    private readonly Dictionary<int, InvenItemClient> m_DataSourceMaterials = [];
    private InvenItemClient? m_DataSource;

    public UI_RuneItem itemHolder, itemMaterial;
    public Label txtEquipted, txtRune, txtLevel, txtMaterialCount, txtOptionBonus, txtSucessRatio, txtReinforceCost;
    public UI_ScrollViewTemplate m_StatusScroll;
    public SceneObject m_Blank, btnOptionBonusHelp;

    /// <summary>Choose all fresh runes of a grade. These and the next are by grade.</summary>
    public Toggle[] m_autoSelectCheckBoxes = [];
    public Label[] m_textAutoSelectCount = [], m_textAutoSelectPossibilities = [];
    public SceneObject[] m_autoSelectDisables = [];

    /// <summary>In place of the price while an event lowers it.</summary>
    public SceneObject imgPrice, eventDiscount;
    public Label txtEventPrice, txtEventPriceDiscout, txtBubbleEvent;

    /// <summary>The list of runes has to be drawn again, with these positions in view, if there are any.</summary>
    public XAction<int?, int?> OnUpdateView { get; } = new();
    public XAction OnClickBonusHelp { get; } = new();
    public XAction OnClearMainItem { get; } = new();
    public XAction OnClearMaterialItem { get; } = new();

    public InvenItemClient? DataSource
    {
        get => m_DataSource;
        set
        {
            // There is no early return for an unchanged rune: OnInventoryChanged assigns the same
            // rune again to have its new level drawn.
            m_DataSource = value;
            if (value is null)
                ClearMaterials();
            UpdateView();
        }
    }

    private static RuneDataTable Runes => RuneDataTable.instance;
    private static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;
    private static long Gold => UserDataStorage.AccountInfo.Value.GetCurrency(CurrencyType.Gold, 0);

    /// <summary>Null for a full rune.</summary>
    private RuneReinforce? Step => m_DataSource is { } rune ? Runes.GetReinforce(rune.grade, rune.level) : null;

    public void ClickBonusHelp() => OnClickBonusHelp.DoEach();

    public void ToggleMaterial(InvenItemClient rune)
    {
        // Removal is tried before the limit is checked, so a chosen rune can still be taken out
        // when all twenty places are used.
        if (m_DataSourceMaterials.ContainsKey(rune.serial))
            RemoveMaterial(rune);
        else if (m_DataSourceMaterials.Count < MostMaterials)
            AddMaterial(rune);
        else
            UI_BMessageBox.Show(TextEnum.MESSAGE_UI_Rune_25);
    }

    public void RemoveMaterial(InvenItemClient rune)
    {
        Forget(rune.serial);
        UpdateView_Material();
    }

    public void OnToggledAutoSelect(int gradeIndex)
    {
        // The index counts from 0 and grades from 1, so index 2 stands for grade 3. Only runes
        // that pass the filter are taken, each with its position in the list, which OnUpdateView
        // needs. Switching off therefore leaves chosen runes that the filter hides, and their tick
        // is not cleared by Forget until the last of the grade is gone.
        var (isOn, runes) = (m_autoSelectCheckBoxes[gradeIndex].IsOn, Store.FilterPassedItems.Index().Where(rune => rune.Item.grade == gradeIndex + 1).ToList());
        if (!isOn)
        {
            runes.ForEach(rune => RemoveMaterial(rune.Item));
            OnUpdateView.DoEach(null, null);
            return;
        }
        if (m_DataSourceMaterials.Count == MostMaterials)
        {
            // Switched back without notice, since a notice would lead into the branch above and
            // remove the runes of this grade that are already chosen.
            m_autoSelectCheckBoxes[gradeIndex].Switch(false, notify: false);
            UI_BMessageBox.Show(TextEnum.MESSAGE_UI_Rune_25);
            return;
        }

        // One that has been reinforced is chosen by hand only.
        var added = runes.Where(rune => rune.Item.level <= 1 && !m_DataSourceMaterials.ContainsKey(rune.Item.serial)).Take(MostMaterials - m_DataSourceMaterials.Count).ToList();
        // Only as many as there is room for were taken: with 18 chosen and five fresh runes
        // listed, 20 - 18 = 2, so the first two are added. If none was added, both positions below
        // are null and the list is redrawn without a place to bring into view.
        added.ForEach(rune => AddMaterial(rune.Item));
        OnUpdateView.DoEach(added.Count > 0 ? added[0].Index : null, added.Count > 0 ? added[^1].Index : null);
    }

    /// <summary>Shows the rune that the next attempt takes of those that are listed now.</summary>
    public void UpdateView_Material()
    {
        // The chance and price of the next attempt would tell how this one went.
        if (IsTrying)
            return;

        // Either can be null without the other: the step for a missing or full rune, the material
        // when none of the chosen ones is listed. An attempt needs both.
        var (step, material) = (Step, GetFirstMaterial());
        txtMaterialCount.Text = m_DataSource is null ? "" : $"{m_DataSourceMaterials.Count}/{MostMaterials}";
        for (var grade = 1; grade <= m_textAutoSelectCount.Length; grade++)
        {
            m_textAutoSelectCount[grade - 1].Text = $"{m_DataSourceMaterials.Values.Count(rune => rune.grade == grade)}";
            m_textAutoSelectPossibilities[grade - 1].Text = $"{ChanceOf(step, grade)}%";
        }

        // The mark lies on the rune that the next attempt takes.
        if (itemMaterial.DataSource is { } last)
            last.material = false;
        // The old mark is cleared by now. Were that done after the new one is set, a rune that
        // stays first would lose its mark.
        itemMaterial.DataSource = material;
        if (material is not null)
            material.material = true;
        m_Effects.materialEffect.Active = material is not null && step is not null;
        txtSucessRatio.Text = material is null || step is null ? "" : TextEnum.MESSAGE_UI_Rune_21.Text(ChanceOf(step, material.grade));
        UpdateCost(step, canTry: material is not null && step is not null);
    }

    protected override void WhenCreated()
    {
        itemHolder.Click.Add(_ =>
        {
            // Without a rune the running attempts would have nothing left to raise.
            if (m_continuousReinforcing)
                return;
            DataSource = null;
            OnClearMainItem.DoEach();
        });
        itemMaterial.Click.Add(rune =>
        {
            if (m_continuousReinforcing || rune is null)
                return;
            RemoveMaterial(rune);
            OnClearMaterialItem.DoEach();
        });
    }

    protected override void WhenEnabled()
    {
        WhileShown.Listen(AccountInformation.CurrencyUpdateFlag.CommonCurrency, UpdateView_Material);
        WhileShown.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => OnInventoryChanged());
        UpdateView();
    }

    protected override void WhenDisabled()
    {
        // The effect goes first because it resets IsTrying. Otherwise the redraw inside
        // StopContinuousReinforce would be skipped.
        StopEffect();
        if (m_continuousReinforcing)
            StopContinuousReinforce();
    }

    /// <summary>Attempts at the discount of an event.</summary>
    private static int GetDiscountCost(int cost) => UserDataStorage.InGameEventInfo.Value.GetPrice(E_EVENT_TYPE.RUNE_REINFORCE_COST, cost);

    private void OnInventoryChanged()
    {
        // The reply is here, but the player shall see in the effect how it went.
        if (IsTrying)
            return;

        // The serials are copied to a list first, as Forget removes from the dictionary that is
        // being read.
        foreach (var gone in m_DataSourceMaterials.Keys.Where(serial => Store.GetInvenItemClient(serial) is null).ToList())
            Forget(gone);
        // Looks the rune up again by serial to get its current state. If it is gone, the setter
        // receives null and drops the materials too. The setter also redraws, which Forget leaves
        // to its callers.
        DataSource = m_DataSource is { } rune ? Store.GetInvenItemClient(rune.serial) : null;
    }

    private void AddMaterial(InvenItemClient rune)
    {
        if (m_DataSourceMaterials.TryAdd(rune.serial, rune))
            rune.selected = true;
        UpdateView_Material();
    }

    /// <summary>With the last one of a grade goes its tick: the next press chooses them anew.</summary>
    private void Forget(int serial)
    {
        if (!m_DataSourceMaterials.Remove(serial, out var chosen))
            return;
        chosen.selected = false;
        // Checked after the removal: of two chosen runes of grade 3, the first to go leaves the
        // tick and the second takes it away.
        if (!m_DataSourceMaterials.Values.Any(rune => rune.grade == chosen.grade))
            m_autoSelectCheckBoxes[chosen.grade - 1].Switch(false, notify: false);
    }

    /// <summary>
    /// Leaves the ticks alone. The DataSource setter calls UpdateView next, which clears them
    /// because there is no rune.
    /// </summary>
    private void ClearMaterials()
    {
        foreach (var rune in m_DataSourceMaterials.Values)
            rune.selected = false;
        m_DataSourceMaterials.Clear();
    }

    /// <summary>The one of the lowest grade that the list shows; of equals the last.</summary>
    private InvenItemClient? GetFirstMaterial() =>
        Enumerable.Reverse(Store.FilterPassedItems).Where(rune => m_DataSourceMaterials.ContainsKey(rune.serial)).MinBy(static rune => rune.grade);

    private void UpdateView()
    {
        var rune = m_DataSource;
        (m_Blank.Active, itemHolder.DataSource, btnOptionBonusHelp.Active) = (rune is null, rune, rune is not null);
        m_StatusScroll.SetData(rune is null ? [] : RuneStatusData.Of(rune));
        // The ticks stay for as long as there is a rune, so that a redraw after an attempt does
        // not lose them.
        SetAutoSelect(rune is not null && !m_continuousReinforcing, keepsToggles: rune is not null);
        (txtEquipted.Text, txtRune.Text, txtLevel.Text, txtOptionBonus.Text) = ("", "", "", "");
        if (rune is not null)
        {
            CharacterManager.instance.GetSelectedCharacterObjectData()!.Equipments.Runes.GetEquippedInfo(rune, out var page, out _);
            txtEquipted.Text = page == Equipment_Rune.RelicPage.Page_None ? "" : Runes.GetRelic((int)page)?.Name + TextEnum.MESSAGE_UI_RunePopupDetail_01.Text();
            // Levels count from 1 but are shown from 0, so a rune of level 4 reads +3.
            ItemLooks.SetText(txtRune, $"{rune.item_name} +{rune.level - 1}", rune.grade_color);
            txtLevel.Text = $"{TextEnum.MESSAGE_UI_Rune_22.Text()} <color=#FFFFFF>{rune.level - 1}</color>/<color=#FFA000>{Runes.ReinforceMaxLevel.GetValueOrDefault(rune.grade)}</color>";
            txtOptionBonus.Text = TextEnum.MESSAGE_UI_RuneDevelopmentReinforce_01.Text(rune.bonus_options.Sum(static count => count), MostBonuses);
        }
        UpdateView_Material();
    }

    /// <summary>
    /// Without a step the chance is 0, and a sum outside the range is cut to 0 to 100 percent.
    /// </summary>
    private static int ChanceOf(RuneReinforce? step, int materialGrade) => Math.Clamp(step?.GetChanceMaterial(materialGrade) ?? 0, 0, 100);

    private void UpdateCost(RuneReinforce? step, bool canTry)
    {
        // The full cost is what the labels show beside the event price, but the event price
        // decides what can be paid. With a cost of 1000, an event price of 700 and 800 gold, the
        // cost stays white and the buttons can be used.
        var (cost, events) = (step?.Cost ?? 0, UserDataStorage.InGameEventInfo.Value);
        var (price, hasEvent) = (GetDiscountCost(cost), events.IsEventContent(E_EVENT_TYPE.RUNE_REINFORCE_COST));
        (imgPrice.Active, eventDiscount.Active) = (!hasEvent, hasEvent);
        (txtEventPrice.Text, txtEventPriceDiscout.Text) = (StringUtil.StringThousandsSeperate(cost), StringUtil.StringThousandsSeperate(price));
        txtBubbleEvent.Text = hasEvent ? TextEnum.UI_RUNEDEVELOPMENTREINFORCE_.Text(events.GetDiscount(E_EVENT_TYPE.RUNE_REINFORCE_COST)) : "";
        ItemLooks.SetText(txtReinforceCost, StringUtil.StringThousandsSeperate(cost), Gold < price ? Color.FromRgb(0xFF0000) : Color.White);
        UpdateButtons(canTry && Gold >= price);
    }

    private void SetAutoSelect(bool isEnabled, bool keepsToggles)
    {
        // Each toggle is paired with the cover at the same index, and exactly one of the two is in
        // force. Ticks are cleared without notice, so that this does not run OnToggledAutoSelect
        // for every grade.
        foreach (var (toggle, cover) in m_autoSelectCheckBoxes.Zip(m_autoSelectDisables))
        {
            if (!keepsToggles)
                toggle.Switch(false, notify: false);
            (toggle.Interactable, cover.Active) = (isEnabled, !isEnabled);
        }
    }
}
