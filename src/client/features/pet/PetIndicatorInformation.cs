/// <summary>The marks of the pet screen: what has come into its bag and has not been looked at.</summary>
public sealed class PetIndicatorInformation() : IndicatorInformation(IndicatorTarget.Pet, E_CONTENT_TYPE.PET)
{
    public const int AllTabs = -1;

    private readonly Dictionary<long, (IndicatorState Mark, ePetTab Tab)> m_DicItemIndicators = [];

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.Bind(UserDataStorage.ItemInventoryInfo, OnItemInventoryInfoChanged);
        WhileLoggedIn.Add(PacketFlow_Item.OnPetBreak, OnPetBreak);
    }

    public void AddItem(InvenItemClient? item)
    {
        if (item is null)
            return;
        m_DicItemIndicators[item.serial] = (GetIndicatorState(item), GetTab(item));
        CheckPetIndicatorState();
    }

    public void ClearNewIndicator(long itemSerial)
    {
        m_DicItemIndicators.Remove(itemSerial);
        CheckPetIndicatorState();
    }

    public bool IsIndicatorItem(long itemSerial, IndicatorState checkState) => m_DicItemIndicators.TryGetValue(itemSerial, out var item) && item.Mark.HasFlag(checkState);

    public bool HasIndicatorItem(IndicatorState checkState, int tabIndex) =>
        m_DicItemIndicators.Values.Any(item => item.Mark.HasFlag(checkState) && (tabIndex == AllTabs || tabIndex == (int)item.Tab));

    public static IndicatorState GetIndicatorState(InvenItemClient? item) => item?.itemData.Type switch
    {
        E_ITEM_TYPE.PET or E_ITEM_TYPE.PET_MATERIAL or E_ITEM_TYPE.PET_PARTICLE => IndicatorState.New,
        E_ITEM_TYPE.PET_USE => IndicatorState.Attention,
        _ => IndicatorState.No,
    };

    public static ePetTab GetTab(InvenItemClient item) =>
        item.itemData.Type.IsPetMaterialType() ? ePetTab.eMaterial : item.itemData.Type.IsPetEquipmentType() ? ePetTab.eEquipment : ePetTab.eInventory;

    /// <summary>Marks go with their items.</summary>
    private void OnItemInventoryInfoChanged(InvenItemInformation store, ParameterType parameter)
    {
        foreach (var serial in m_DicItemIndicators.Keys)
        {
            if (store.GetPlayerInventory()[serial] is null)
                m_DicItemIndicators.Remove(serial);
        }
        CheckPetIndicatorState();
    }

    private void OnPetBreak(DecompositionItemResult[] broken)
    {
        foreach (var pet in broken)
            m_DicItemIndicators.Remove(pet.itemSerial);
        CheckPetIndicatorState();
    }

    private void CheckPetIndicatorState()
    {
        if (CharacterObjectData is not null)
            SetIndicatorState(m_DicItemIndicators.Values.Aggregate(IndicatorState.No, (state, item) => state | item.Mark));
    }
}
