/*
 * Marks the option a slot has and the one the player picks, and raises OnSubmit for a slot without
 * an option or OnChange for one that has one. OpenFor hands out the popup with fresh listeners,
 * after which UpdateView must be called to load the options, the cost and the applied option.
 * UpdateView and a click on a row both end in Pick, which refills the rows and sets the buttons;
 * changes of gold or items refresh the change button alone.
 */
using Engine;

/// <summary>Offers the options of one slot. It sends nothing: whoever opened it hears of the choice. Closing only hides it.</summary>
public sealed class UI_SkillOption_Popup : UIPopup
{
    /// <param name="skillOptionIndex">The option that was picked.</param>
    public delegate void Choice(UI_SkillOption_Popup popup, int slotLevel, int skillOptionIndex);

    /// <summary>
    /// Held for the listeners, who get it with the choice; UpdateView raises it to at least 1.
    /// </summary>
    private int m_SkillOptionSlotLevel;
    /// <summary>
    /// Rows are addressed by their position here, so m_ScrollView must be filled in the same order.
    /// </summary>
    private List<SkillOptionData> m_SkillOptionDataList = [];
    private SkillOptionData? m_AppliedSkillOptionData, m_SelectedSkillOptionData;
    private SkillOptionResetData? m_SkillOptionResetData;

    public Label m_PopupTitleText, m_DescriptionText, m_GuideText;
    public Button m_SubmitButton, m_ChangeButton;
    public Image m_ChangeButtonMaterialItemImageObject;
    public Label m_ChangeButtonMaterialItemAmountText, m_ChangeButtonGoldText;
    public UI_ScrollViewTemplate m_ScrollView;

    /// <summary>The first choice for a slot, and a choice that replaces another.</summary>
    public event Choice? OnSubmit, OnChange;

    /// <summary>The popup, shown and ready to be filled, with no other listeners than these.</summary>
    public static UI_SkillOption_Popup OpenFor(Choice submit, Choice change)
    {
        var popup = UIManager.instance.GetOrNew<UI_SkillOption_Popup>();
        // Close keeps the instance, so it may still carry the listeners of the previous opener;
        // without this they would hear the new choice too.
        popup.ClearCallbacks();
        popup.OnSubmit += submit;
        popup.OnChange += change;
        popup.Unhide();
        return popup;
    }

    /// <summary>
    /// The lambda reads the list at the time of the click and so follows a later UpdateView.
    /// </summary>
    public override void OnAwake() => m_ScrollView.SetOnClickSlot((row, _) => Pick(m_SkillOptionDataList[row]));

    public void ClearCallbacks() => (OnSubmit, OnChange) = (null, null);

    public void Hide() => SetActiveObject(false);

    public void Unhide() => SetActiveObject(true);

    public override void Close() => Hide();

    /// <summary>
    /// Reaches the base class's Close, which the override above replaces with hiding.
    /// </summary>
    public void DeleteFromUIManager() => base.Close();

    /// <summary>
    /// Ordinary options are looked up by group and level, specialised ones through lookups of their
    /// own, and the applied specialised option by skill index without a level. A level of 0 counts
    /// as 1.
    /// </summary>
    public void UpdateView(E_SKILL_WORK_TYPE skillWorkType, int skillIndex, int skillOptionSlotLevel, bool isSkillSpecializeOption)
    {
        var (group, level, isSpecialize) = (SkillOptionUtil.GroupOf(skillWorkType, skillIndex), Math.Max(skillOptionSlotLevel, 1), isSkillSpecializeOption);
        var (options, costs) = (SkillOptionDataTable.instance, SkillOptionResetDataTable.instance);
        m_SkillOptionSlotLevel = level;
        m_SkillOptionDataList = (isSpecialize ? options.GetSkillOptionSpecializeDataList(group, level) : options.GetSkillOptionDataList(group, level)) ?? [];
        m_SkillOptionResetData = isSpecialize ? costs.GetSkillOptionSpecializeResetData(group, level) : costs.Get(group, level);
        m_AppliedSkillOptionData = isSpecialize ? SkillOptionUtil.Set?.GetActiveSkillOptionSpecializeData(skillIndex) : SkillOptionUtil.Set?.GetSkillOptionData(skillWorkType, skillIndex, level);
        // Missing data is logged and the popup is filled all the same: no list means no rows, no
        // cost means no change button. If both are missing, the list alone is reported.
        if (m_SkillOptionDataList.Count == 0 || m_SkillOptionResetData is null)
            CrashReporter.instance.Log(m_SkillOptionDataList.Count == 0 ? "GroupedSkillOptionDataList not found" : "SkillOptionResetData not found");

        m_PopupTitleText.Text = (isSpecialize ? TextEnum.AWAKEN_SKILL_OPTION_02 : TextEnum.UI_SkillOption_Popup_1).Text();
        m_GuideText.Text = (skillWorkType == E_SKILL_WORK_TYPE.PASSIVE ? TextEnum.UI_SkillOption_Popup_7 : TextEnum.UI_SkillOption_Popup_6).Text();
        m_DescriptionText.Text = (m_AppliedSkillOptionData is null
            ? isSpecialize ? TextEnum.AWAKEN_SKILL_OPTION_03 : TextEnum.UI_SkillOption_Popup_2
            : isSpecialize ? TextEnum.AWAKEN_SKILL_OPTION_04 : TextEnum.UI_SkillOption_Popup_4).Text();
        // Drops the pick made for an earlier slot; it comes last because it draws from the fields
        // set above.
        Pick(null);
    }

    public void OnClickSubmit() => Raise(OnSubmit);

    public void OnClickChange() => Raise(OnChange);

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        WhileShown.Listen(AccountInformation.CurrencyUpdateFlag.Gold, UpdateChangeButton);
        WhileShown.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => UpdateChangeButton());
    }

    private void Raise(Choice? listeners)
    {
        if (m_SelectedSkillOptionData is { } picked)
            listeners?.Invoke(this, m_SkillOptionSlotLevel, picked.Index);
    }

    /// <summary>
    /// Takes null for no pick. The tuple's order and types must match the cast in
    /// UI_SkillOption_Popup_Slot. Whether an option is applied decides which button can appear, so
    /// the two are never shown together.
    /// </summary>
    private void Pick(SkillOptionData? picked)
    {
        m_SelectedSkillOptionData = picked;
        m_ScrollView.SetData(m_SkillOptionDataList.Select(option => (option, option == m_AppliedSkillOptionData, option == picked)));
        m_SubmitButton.ShowIf(m_AppliedSkillOptionData is null);
        m_SubmitButton.Interactable = picked is not null;
        m_ChangeButton.ShowIf(m_AppliedSkillOptionData is not null && m_SkillOptionResetData is not null);
        UpdateChangeButton();
    }

    private void UpdateChangeButton()
    {
        if (m_SkillOptionResetData is not { } cost)
            return;

        // The index may have no item in the table; the cost is then shown in gold alone, without
        // image and amount.
        var material = ItemDataTable.instance.GetItemFromPool((int)cost.MaterialItemIndex);
        // Picking the option that is already applied leaves the button disabled, even if the cost
        // can be paid.
        m_ChangeButton.Interactable = SkillOptionUtil.CanPay(cost) && m_SelectedSkillOptionData is { } picked && picked != m_AppliedSkillOptionData;
        m_ChangeButtonGoldText.Write($"{cost.Gold:n0}", SkillLooks.RedIf(SkillOptionUtil.Gold < cost.Gold));
        m_ChangeButtonMaterialItemAmountText.Write($"{cost.MaterialItemCount:n0}", SkillLooks.RedIf(!SkillOptionUtil.HasMaterial(cost)));
        m_ChangeButtonMaterialItemAmountText.ShowIf(material.IsNotNull);
        m_ChangeButtonMaterialItemImageObject.ShowIf(material.IsNotNull);
        if (material.IsNotNull)
            m_ChangeButtonMaterialItemImageObject.ShowSkill(material.IconName);
    }
}

public sealed class UI_SkillOption_Popup_Slot : ScrollViewSlot
{
    public Label m_SkillOptionNameText, m_SkillOptionValueText;

    /// <summary>The marks of the option that the slot has, and of the one that is picked.</summary>
    public SceneObject m_ActiveObject, m_SelectObject;

    public override void UpdateView(object? data, bool isSelected)
    {
        (var option, m_ActiveObject.Active, m_SelectObject.Active) = ((SkillOptionData, bool, bool))data!;
        SkillOptionUtil.Write(option, m_SkillOptionNameText, m_SkillOptionValueText);
    }
}
