/*
 * Shows a pet of a set by grade and attribute, next to a preview on a stage. The page loads its
 * screen, hands it the pet in ItemIndex through LoadPet, and then puts the screen's PreviewPet on
 * the stage. On the screen, the tabs lead to SearchPet, which looks for the matching pet of the
 * same set, and the level buttons lead to SetLevel. Both end in UpdateView, which brings the level
 * into range and fills in the texts, stats and foods.
 */
using Engine;

/// <summary>What a kind of pet is like, whether the player has one or not.</summary>
public sealed class UIPage_PetDetailInfo : UIPage_PetStage
{
    /// <summary>
    /// Null until the screen has loaded, and again after closing.
    /// </summary>
    private UI_PetDetailInfo? m_view;

    /// <summary>The page opens with the highest grade of this pet.</summary>
    public static int ItemIndex { get; set; }

    public override TextEnum GetTitleTextKey() => TextEnum.UI_PET_Info_15;

    protected override void OnOpen() => LoadUILocked<UI_PetDetailInfo>(ScreenLockKeys.LOAD_PETDETAILINFO_WAIT, (_, screen) =>
    {
        base.OnOpen();
        m_view = (UI_PetDetailInfo)screen;
        // The stage is set before the preview is loaded, and LoadPet runs in between because it is
        // what sets PreviewPet.
        SetStage();
        m_view.LoadPet(ItemIndex);
        LoadPreviewPet(m_view.PreviewPet);
    });

    protected override void OnShow()
    {
        base.OnShow();
        // The page can be shown while there is no screen yet; OnOpen then loads the preview itself
        // when the screen arrives.
        if (m_view.Exists())
            LoadPreviewPet(m_view.PreviewPet);
    }

    protected override void OnClose()
    {
        base.OnClose();
        m_view = null;
    }
}

/// <summary>A pet of a set by its grade and attribute, with its stats at any level and what it eats.</summary>
public sealed class UI_PetDetailInfo : PageScreen
{
    /// <summary>
    /// What the first tab of each row stands for: grade tab 0 is grade 3 and tab 2 is grade 5,
    /// while attribute tab 0 is the option with number 1.
    /// </summary>
    private const int FirstGrade = 3, FirstAttribute = 1;

    private ItemDataBlock.Handle m_ItemData;
    /// <summary>
    /// Kept when the player changes to another pet of the set, as far as that pet's highest level
    /// allows.
    /// </summary>
    private int m_PetDetailInfoLevel = 1;

    public Label m_PetName, m_TypeText, m_AttributeText, m_GradeText, m_PetAbilityLevel;
    public Image m_TypeIcon, m_AttributeIcon;
    public UI_ScrollViewTemplate m_PetStats, m_PetFoods;
    public UI_Tab m_AttributesSelectionTab, m_PetRanks;

    private static PetDataTable Table => PetDataTable.instance;

    private int Grade => m_PetRanks.SelectedIndex + FirstGrade;
    private E_ATTRIBUTE_OPTION_TYPE Attribute => (E_ATTRIBUTE_OPTION_TYPE)(m_AttributesSelectionTab.SelectedIndex + FirstAttribute);

    /// <summary>The pet on the stage. It stays while the player looks at others of its set.</summary>
    public ItemDataBlock.Handle PreviewPet { get; private set; }

    /// <summary>Offers only the grades and attributes that its set has.</summary>
    public void LoadPet(int itemIndex)
    {
        m_ItemData = ItemDataTable.instance.GetItemFromPool(itemIndex);
        if (m_ItemData.IsNull || Table.GetInfoData(itemIndex) is not { } info)
            return;

        m_AttributesSelectionTab.SelectedIndex = (int)info.AttributeOptionType - FirstAttribute;
        foreach (var (tab, node) in m_PetRanks.TabNodes.Index())
        {
            var isOffered = Find(pet => pet.grade == tab + FirstGrade).IsNotNull;
            node.ShowIf(isOffered);
            // Each offered grade replaces the one before, so the highest stays selected: with
            // grades 3 and 5 in the set, tab 0 is selected first and then tab 2.
            if (isOffered)
                m_PetRanks.SelectedIndex = tab;
            m_PetRanks.SetTabText(tab, ItemDataTable.GetPetGradeText(tab + FirstGrade));
            var color = ItemDataTable.GetGradeColor(tab + FirstGrade, E_ITEM_SUB_TYPE.NONE);
            node!.SetTextColor(color, color);
        }
        // An attribute is offered when a pet of any grade in the set has it, so a chosen grade and
        // attribute need not exist together. SearchPet deals with that.
        foreach (var (tab, node) in m_AttributesSelectionTab.TabNodes.Index())
            node.ShowIf(Find(pet => Table.GetInfoData(pet.Index)?.AttributeOptionType == (E_ATTRIBUTE_OPTION_TYPE)(tab + FirstAttribute)).IsNotNull);
        SearchPet();
        // Taken after SearchPet, which may have moved from the given pet to the one of the highest
        // grade.
        PreviewPet = m_ItemData;
    }

    public void OnClickPetAbilityLevelAdd() => SetLevel(m_PetDetailInfoLevel + 1);

    public void OnClickPetAbilityLevelDel() => SetLevel(m_PetDetailInfoLevel - 1);

    /// <summary>
    /// UpdateView cuts this down to the highest level and stores the result, so the next step up or
    /// down starts from a real level.
    /// </summary>
    public void OnClickPetAbilityLevelMax() => SetLevel(int.MaxValue);

    public void OnClickEmotion(int emotion) => UIManager.instance.PreviewSystem.PlayPetEmotion((PetObject.PETSTATE)emotion);

    protected override void WhenCreated()
    {
        m_PetRanks.OnSelectedIndexChanged.Add(_ => SearchPet());
        m_AttributesSelectionTab.OnSelectedIndexChanged.Add(_ => SearchPet());
        m_PetFoods.SetOnClickSlot(static (_, food) => UI_RewardPopupUtility.ShowPopup((ItemClient?)food, 0, true, null));
    }

    private ItemDataBlock.Handle Find(Predicate<ItemDataBlock.Handle> suits) => PetSetDataTable.FindPet(m_ItemData.refSetItemIndex, suits);

    private void SearchPet()
    {
        // Without a pet of this grade and attribute the last one stays on view. A pet without a
        // row in the pet table has no attribute and never matches, which UpdateView relies on.
        if (Find(pet => pet.grade == Grade && Table.GetInfoData(pet.Index)?.AttributeOptionType == Attribute) is { IsNotNull: true } found)
            m_ItemData = found;
        UpdateView();
    }

    private void SetLevel(int level)
    {
        m_PetDetailInfoLevel = level;
        UpdateView();
    }

    private void UpdateView()
    {
        // The row is taken as present, because LoadPet and SearchPet check for it. GetMaxLevel
        // throws for a grade that has no levels.
        var (info, most) = (Table.GetInfoData(m_ItemData.Index)!, Math.Max(1, Table.GetMaxLevel(m_ItemData.grade)));
        // The stored level itself changes: going from level 40 to a pet that ends at 30 leaves 30,
        // also after going back.
        m_PetDetailInfoLevel = Math.Clamp(m_PetDetailInfoLevel, 1, most);
        (m_PetName.Text, m_PetAbilityLevel.Text) = (m_ItemData.ItemName, TextEnum.PetLevelOfMax.Text(m_PetDetailInfoLevel, most));
        ItemLooks.SetText(m_GradeText, ItemDataTable.GetPetGradeText(m_ItemData.grade), ItemDataTable.GetGradeColor(m_ItemData.grade, E_ITEM_SUB_TYPE.NONE));
        (m_TypeText.Text, m_AttributeText.Text) = (TextDataTable.instance.GetText(info.ref_text_index), TextDataTable.instance.GetText(info.AttributeRefTextIndex));
        ItemLooks.SetSprite(m_TypeIcon, info.IconName);
        ItemLooks.SetSprite(m_AttributeIcon, info.AttributeIconName);

        m_PetStats.SetData(PetScrollData.RowsOf(m_ItemData, m_PetDetailInfoLevel));
        // Empty columns are left out, and each food carries the number of pieces that the player
        // owns. OfType drops any food for which no item came back.
        m_PetFoods.SetData(info.ItemIndexList.Where(static food => food != 0).Select(static food =>
            RewardItem.CreateRewardItem(E_REWARD_TYPE.ITEM, food,
                UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetStackableItemCount(food), characterIndex: 0, isUnique: false)).OfType<RewardItem>());
    }
}
