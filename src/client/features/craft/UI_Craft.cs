/*
 * Leads from three nested tab rows (kind, attribute, group) to a list of recipes and the detail of
 * the chosen one. Selecting a tab runs its handler, which selects a tab in the next row, so a
 * change of kind runs down to OnSelectTabEvent and UpdateSlot. UpdateSlot rebuilds the list and
 * picks between the craft and conversion views. A link leaves its target in static fields through
 * SetInitTab, and ChangeCraftTarget uses it up. Reward marks come from the shared indicator and
 * are drawn separately by Mark.
 */
using Engine;
using Element = E_ATTRIBUTE_OPTION_TYPE;

public sealed class UIPage_Craft : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UI_MenuMain_0;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_Craft>();
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterProduction);
    }
}

/// <summary>Recipes by kind, attribute and group, and the chosen one beside them.</summary>
public sealed class UI_Craft : PageScreen
{
    /// <summary>
    /// Static, because a link sets the target before the screen exists.
    /// </summary>
    private static CraftTabType m_InitTabType = CraftTabType.Craft;
    private static int m_InitGoalRef;

    private CraftTabType m_Kind;
    private Element m_SelectedAttributeTab;
    private int m_SelectedTabIndex;
    private CraftData? m_Selected;

    public UI_TabControl_Basic m_uiTab, m_AttributeTabControl, m_uiTabControl;
    public UI_ScrollViewTemplate m_scrollView;
    public UI_Craft_Detail m_uiCraftDetail;
    public UI_Convert_Detail m_uiConvertDetail;

    private static CraftTabDataTable Tabs => CraftTabDataTable.instance;
    private static CraftIndicatorInformation Indicator => IndicatorManager.CraftIndicatorInformation;
    private List<CraftTabData> Groups => Tabs.GetItemsAtType(m_Kind, m_SelectedAttributeTab);

    /// <summary>Says what the screen shows when it opens next, or at <see cref="ChangeCraftTarget"/>.</summary>
    public static void SetInitTab(CraftTabType tabType, int initGoalRef) => (m_InitTabType, m_InitGoalRef) = (tabType, initGoalRef);

    public void ChangeCraftTarget()
    {
        var (kind, goal) = (m_InitTabType, CraftDataTable.instance.GetItemFromPool(m_InitGoalRef));
        // The target is copied and then reset, so it counts once and the next plain opening starts
        // at the Craft tab.
        SetInitTab(CraftTabType.Craft, 0);
        // Tabs count from 0 and kinds from 1, so tab 0 stands for kind 1.
        m_uiTab.SelectTabView((int)kind - 1);
        // With no such recipe, or one whose group is missing or of another kind, the screen stays
        // at the tabs just selected by default.
        if (goal is null || Tabs.GetItemFromPool(goal.TabIndex) is not { } group || group.Type != kind)
            return;

        // Outer rows go first, because each selection resets the rows below it and clears
        // m_Selected. Groups also depends on the attribute set here, so the group's position is
        // only right afterwards.
        m_AttributeTabControl.SelectTabView((int)group.AttributeType);
        m_uiTabControl.SelectTabView(Groups.IndexOf(group));

        // A conversion's link leads to its group only.
        if (kind != CraftTabType.Convert)
            m_Selected = goal;

        // From below it comes to the top of the view.
        m_scrollView.ScrollToBottom();
        m_scrollView.Ensure(UpdateSlot(false), false);
    }

    public void OnSelectKindTab(int tabIndex)
    {
        m_Kind = (CraftTabType)tabIndex + 1;
        var attributes = Tabs.CollectAttributesInType(m_Kind);
        // Contains is tested first, which keeps the look at the last entry from failing on an
        // empty list. If the last entry is NONE, no attribute button is shown.
        foreach (var (attribute, button) in m_AttributeTabControl.TabButtonList.Index())
            button.SetActiveObject(attributes.Contains((Element)attribute) && attributes[^1] != Element.NONE);
        m_AttributeTabControl.SelectTabView((int)attributes.FirstOrDefault());
    }

    public void OnSelectAttributeTab(int tabIndex)
    {
        m_SelectedAttributeTab = (Element)tabIndex;
        var groups = Groups;
        // Buttons beyond the groups are hidden: three groups on five buttons leave positions 3 and
        // 4 without one.
        foreach (var (position, button) in m_uiTabControl.GetButtons<UI_TabButton_Dynamic>().Index())
        {
            button.SetActiveObject(position < groups.Count);
            button.TabName = groups.ElementAtOrDefault(position)?.Name ?? "";
        }
        m_uiTabControl.SelectTabView(0);
        // Comes after the new groups are in place, since the marks of the group tabs depend on
        // them.
        SetTabButtonIndicator();
    }

    public void OnSelectTabEvent(int tabIndex)
    {
        (m_SelectedTabIndex, m_Selected) = (tabIndex, null);
        // With the choice cleared above, this picks the first recipe of the new group.
        UpdateSlot(false);
        m_scrollView.ScrollToTop();
    }

    public void UpdateUIAndClearSelectedItemSlot() => UpdateSlot(true);

    protected override void WhenStarted()
    {
        // Button 0 stands for no attribute and is skipped, so it keeps its own label.
        foreach (var (attribute, button) in m_AttributeTabControl.GetButtons<UI_TabButton_Dynamic>().Index().Skip(1))
            button.TabName = AttributeInfoDataTable.instance.GetList().FirstOrDefault(row => row.AttributeType == attribute) is { } info ? TextDataTable.instance.GetText(info.NameTextIndex) : "";
        // A kind gets a tab only if one of its groups holds at least one recipe.
        foreach (var (position, button) in m_uiTab.TabButtonList.Index())
            button.SetActiveObject(Tabs.GetAll().Exists(tab => tab.Type == (CraftTabType)position + 1 && CraftDataTable.instance.GetItemsAtTabIndex(tab.Index).Any()));

        m_scrollView.SetOnClickSlot((_, recipe) =>
        {
            m_Selected = (CraftData)recipe!;
            UpdateSlot(false);
        });
        WhileAlive.Add(UserDataStorage.CraftInfo.Value.OnCraftConditionChanged, () => UpdateSlot(false));
        WhileAlive.Add(Indicator.OnNeedToCheckHasRewardTab, () =>
        {
            SetTabButtonIndicator();
            ShowDetail();
        });
        // Last, because it selects tabs and fills the list, which need the buttons and handlers
        // set up above.
        ChangeCraftTarget();
    }

    /// <summary>Back from another page: what was bought there counts, and the item to convert has to be chosen again.</summary>
    protected override void WhenEnabled()
    {
        // Before the first tab selection the kind is still None, and there is no list to refresh.
        if (m_Kind == CraftTabType.None)
            return;

        UpdateSlot(false);
        SetTabButtonIndicator();
    }

    /// <summary>
    /// New marks last while the player browses and are cleared on leaving.
    /// </summary>
    protected override void WhenDisabled() => Indicator.ClearNewReward();

    /// <summary>
    /// Marks a tab when any group belonging to it has a reward. New takes precedence over
    /// attention, and a tab without rewards gets attention set to false, which removes an old mark.
    /// </summary>
    private static void Mark(UI_TabControl_Basic control, Func<int, CraftTabData, bool> belongsTo)
    {
        for (var position = 0; position < control.TabButtonList.Length; position++)
        {
            var groups = Tabs.GetAll().FindAll(group => belongsTo(position, group));
            if (groups.Exists(static group => Indicator.HasNewRewardTab(group.Index)))
                control.SetTabButtonTagNew(position, true);
            else
                control.SetTabButtonTagAttention(position, groups.Exists(static group => Indicator.HasRewardTab(group.Index)));
        }
    }

    private void SetTabButtonIndicator()
    {
        var groups = Groups;
        Mark(m_uiTab, static (position, group) => group.Type == (CraftTabType)position + 1);
        Mark(m_AttributeTabControl, (position, group) => group.Type == m_Kind && group.AttributeType == (Element)position);
        // Past the last group ElementAtOrDefault gives null, which equals no group, so spare
        // buttons stay unmarked.
        Mark(m_uiTabControl, (position, group) => group == groups.ElementAtOrDefault(position));
        // Redraws the visible rows too, as they carry reward tags of their own.
        m_scrollView.UpdateRect(true);
    }

    /// <returns>Where the chosen recipe stands in the list.</returns>
    private int UpdateSlot(bool forceClearSelectedItemSlot)
    {
        // The order depends on each recipe's state, so a recipe can move between refreshes and its
        // position must be looked up anew.
        var recipes = CraftDataTable.instance.GetItemsAtTabIndex(Groups.ElementAtOrDefault(m_SelectedTabIndex)?.Index ?? 0)
            .OrderBy(static recipe => recipe.craftState).ThenBy(static recipe => recipe.TabInOrder).ToList();
        // An existing choice is kept. In an empty group it remains null, the position is -1 and
        // both detail views are hidden.
        m_Selected ??= recipes.FirstOrDefault();
        var position = recipes.IndexOf(m_Selected!);
        m_scrollView.SetData(recipes);
        m_scrollView.SetSelectedDataIndex(position);

        m_uiCraftDetail.SetActiveObject(m_Selected is { IsConversion: false });
        m_uiConvertDetail.SetActiveObject(m_Selected is { IsConversion: true });
        // Cleared before the detail is drawn, because the conversion view reads the chosen item
        // there.
        if (forceClearSelectedItemSlot)
            UserDataStorage.CraftInfo.Value.SelectedItem = null;
        ShowDetail();
        return position;
    }

    private void ShowDetail()
    {
        if (m_Selected is not null)
            (m_Selected.IsConversion ? (CraftDetail)m_uiConvertDetail : m_uiCraftDetail).UpdateItem(m_Selected);
    }
}

public sealed class UI_Craft_ListItem : ScrollViewSlot
{
    /// <summary>
    /// Set only while the shown recipe runs, and replaced with each refill because a row can come
    /// to show another recipe.
    /// </summary>
    private CraftData? m_Running;

    public UI_ItemSlotHolder m_ItemSlotHolder;
    public Label m_Title, m_TimeText, m_LockText;
    public SceneObject m_ImageActive, m_LockImage, m_ProgressText, m_uiTagNew, m_uiTagAttention;

    /// <summary>A frame for each material, and a filling for each that suffices.</summary>
    public SceneObject[] m_MaterialList = [], m_IconList = [];

    public override void UpdateView(object? data, bool isSelected)
    {
        var recipe = (CraftData)data!;
        var indicator = IndicatorManager.CraftIndicatorInformation;
        m_uiTagNew.Active = indicator.IsNewReward(recipe.Index);
        m_uiTagAttention.Active = !m_uiTagNew.Active && indicator.IsReward(recipe.Index);
        m_Running = recipe.IsRunning ? recipe : null;
        (m_ImageActive.Active, m_LockImage.Active, m_ProgressText.Active) = (isSelected, !recipe.IsLearned, recipe.IsRunning);
        m_LockText.Text = (recipe.IsConversion ? TextEnum.CRAFT_MSG_14 : TextEnum.CRAFT_MSG_13).Text();
        m_TimeText.Text = recipe.TimeLeftText;
        // Three further materials of which two suffice give three frames with the first two
        // filled; the marks show how many suffice, not which. Locked and running recipes ask for
        // no frames.
        SetMaterialIcon(recipe.FurtherMaterials.Count(static material => material.Held >= material.Info.Amount), recipe.IsLearned && !recipe.IsRunning ? recipe.FurtherMaterials.Count() : 0);

        var product = recipe.CreateProduct();
        m_ItemSlotHolder.ShowReward(product);
        // Weapons that differ in their attribute alone share a name.
        var attribute = AttributeOptionDataTable.instance.GetData((int)recipe.CompletionAttributeIndex)?.GetAttributeText();
        m_Title.Text = attribute is null ? $"{product?.Name} x{recipe.CompletionAmount}" : $"{product?.Name} ({attribute})";
    }

    protected override void EachFrame()
    {
        // Counts down between refills, touching only the time text.
        if (m_Running is not null)
            m_TimeText.Text = m_Running.TimeLeftText;
    }

    private void SetMaterialIcon(int num, int max)
    {
        for (var mark = 0; mark < m_MaterialList.Length; mark++)
            (m_MaterialList[mark].Active, m_IconList[mark].Active) = (mark < max, mark < num);
    }
}
