using Engine;

/// <summary>A card for each set of pets, and beside them the sum of what they give.</summary>
public sealed class UI_Pet_CollectEffect : UIPopup
{
    private readonly Subscriptions m_whileShown = new();

    public UI_ScrollViewTemplate m_ScrollView, m_StatusScrollView;
    public SceneObject m_NoStatusText;

    private static CharacterObjectData.PetCollectionInfomation? Sets => CharacterManager.instance.GetSelectedCharacterObjectData()?.PetCollectionInfo;

    public override bool OnDownBackButton()
    {
        UIManager.instance.uiGameSystemTopBar.OnClickPrevButton();
        return true;
    }

    protected override void WhenStarted()
    {
        Refresh();
        var asked = ItemDataTable.instance.GetItemFromPool(UIPage_PetCollectionSet.PetItemIndex);
        if (asked.IsNotNull && Rows().FindIndex(set => set.ItemSetIndex == asked.refSetItemIndex) is >= 0 and var position)
            m_ScrollView.Ensure(position / Math.Max(m_ScrollView.m_slotLimitWidth, 1), bottomTop: false);
    }

    protected override void WhenEnabled()
    {
        m_whileShown.Add(PacketFlow_Item.OnPetCollectionEffect, Refresh);
        m_whileShown.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => Refresh());
    }

    protected override void WhenDisabled() => m_whileShown.Clear();

    /// <summary>The player has seen what is new.</summary>
    protected override void WhenDestroyed()
    {
        if (!CharacterManager.instance.Exists() || Sets is not { } sets || !sets.IsNew())
            return;

        NetworkManager.instance.SendToGameServer(new CS_CheckPetSetPage());
        sets.ClearNew(0);
    }

    /// <summary>What the player collects comes first.</summary>
    private static List<PetSetData> Rows() =>
        [.. PetSetDataTable.instance.GetAll().OrderByDescending(static set => Sets?.GetPetCollectionInfo(set.ItemSetIndex).setIndex > 0).ThenBy(static set => set.ItemSetIndex)];

    private void Refresh()
    {
        m_ScrollView.SetData(Rows());
        var status = new StatusCollection();
        foreach (var entry in Sets?.PetCollectInfoItems ?? [])
            PetSetDataTable.instance.Get((int)entry.setIndex)?.AddStats(status, entry.usedSetType);
        m_StatusScrollView.SetData(status.List.Where(static stat => stat.Value_Total > 0).Select(static stat => new PetScrollData(stat)));
        m_NoStatusText.Active = status.Count == 0;
    }
}

/// <summary>A set: its pets, and its three stages. The player chooses each stage that he has reached.</summary>
public sealed class UI_Pet_CollectionEffectScrollItem : ScrollViewSlot
{
    private const int FirstGrade = 4;

    private static readonly Color LockedColor = Color.FromRgb(0x828282);

    private PetSetData? m_Set;

    public Image m_Icon, m_NewTag;
    public Label m_NameText, m_StateText;
    public Label[] m_GradeTexts = [], m_StatTexts = [], m_ValueTexts = [];
    public Button m_On;
    public Label m_OnText;
    public SceneObject m_InactiveCover;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not PetSetData set)
            return;

        m_Set = set;
        var entry = CharacterManager.instance.GetSelectedCharacterObjectData()?.PetCollectionInfo.GetPetCollectionInfo(set.ItemSetIndex) ?? default;
        var (isCollected, used) = (entry.setIndex != 0, Math.Max((int)entry.usedSetType, 1));
        ItemLooks.SetSprite(m_Icon, set.IconName);
        m_NameText.Text = set.TextName;
        (m_InactiveCover.Active, m_NewTag.Owner.Active) = (!isCollected, entry.newFlag);
        foreach (var (stage, (index, value)) in new[] { (set.RefStatusIndex1, set.StatusValue1), (set.RefStatusIndex2, set.StatusValue2), (set.RefStatusIndex3, set.StatusValue3) }.Index())
            ShowStage(stage, StatusObjectData.Create(index, value), isInForce: used > stage + 1);

        var canRise = isCollected && entry.usedSetType < entry.collectedSetType;
        m_On.Owner.Active = canRise;
        m_OnText.Text = TextEnum.UI_PET_Collection_5.Text(ItemDataTable.GetPetGradeText(FirstGrade + used - 1));
        m_StateText.Owner.Active = !canRise;
        m_StateText.Text = (!isCollected ? TextEnum.PetSetMissing : used == 1 ? TextEnum.PetSetHint : TextEnum.PetSetInForce).Text();
    }

    public void OnClickOn() => PacketFlow_Item.CS_SelectPetSetType((uint)m_Set!.ItemSetIndex);

    public void OnClickDetail()
    {
        var pet = PetSetDataTable.FindPet(m_Set!.ItemSetIndex, static _ => true);
        if (pet.IsNull)
            return;

        UIPage_PetDetailInfo.ItemIndex = pet.Index;
        UIManager.instance.PageController.Open<UIPage_PetDetailInfo>();
    }

    private void ShowStage(int stage, StatusObjectData stat, bool isInForce)
    {
        var grade = FirstGrade + stage;
        ItemLooks.SetText(m_GradeTexts[stage], ItemDataTable.GetPetGradeText(grade), ItemDataTable.GetGradeColor(grade, E_ITEM_SUB_TYPE.NONE));
        ItemLooks.SetText(m_StatTexts[stage], stat.Name, isInForce ? Color.White : LockedColor);
        ItemLooks.SetText(m_ValueTexts[stage], $"+{stat.GetDisplayString()}", isInForce ? Color.White : LockedColor);
    }
}
