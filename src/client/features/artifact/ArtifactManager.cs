/// <summary>How far the selected character has raised the slots of its artifacts, and what the next step still lacks.</summary>
public sealed class ArtifactManager : Singleton<ArtifactManager>
{
    public enum EnchantStates
    {
        Success = 0,
        Failed_MaxLevel = 1,
        Failed_RequireCharacterLevel = 2,
        Failed_RequireItem = 3,
        Failed_RequireCurrency = 4,
    }

    private readonly Dictionary<int, int> m_artifactSlotLevels = [];

    /// <summary>With the artifact, the slot and its level.</summary>
    public XAction<int, int, int> OnArtifactUpdate { get; } = new();

    /// <summary>An attempt is over. With whether the slot has risen, the artifact, the slot and its level.</summary>
    public event Action<bool, int, int, int>? OnArtifactEnchant;

    private static ArtifactDataTable Table => ArtifactDataTable.instance;

    /// <summary>What the step costs now.</summary>
    public static int GetPrice(ArtifactEnchantData next) => UserDataStorage.InGameEventInfo.Value.GetPrice(E_EVENT_TYPE.ARTIFACT_ENCHANT_COST, next.Price);

    public void Clear() => m_artifactSlotLevels.Clear();

    public void SetSlotLevel(int index, int slot, int level)
    {
        if (Table.Get(index, slot, level) is null)
            Debug.LogWarning($"Slot {slot} of artifact {index} has no level {level}.");
        m_artifactSlotLevels[ArtifactDataTable.MakeKey(index, slot)] = level;
        OnArtifactUpdate.Do(index, slot, level);
    }

    /// <summary>After a reconnect the level of each slot comes again, and is news only if the first reply was lost.</summary>
    public void OnArtifactEnchanted(bool success, int index, int slot, int level)
    {
        if (success && level == GetSlotLevel(index, slot))
            return;

        SetSlotLevel(index, slot, level);
        OnArtifactEnchant?.Invoke(success, index, slot, level);
    }

    public int GetSlotLevel(int artifactIndex, int slotIndex) => m_artifactSlotLevels.GetValueOrDefault(ArtifactDataTable.MakeKey(artifactIndex, slotIndex));

    /// <summary>What all slots give together.</summary>
    public StatusCollection GetStatus()
    {
        var status = new StatusCollection();
        foreach (var (slot, level) in m_artifactSlotLevels)
            Table.GetEnchantDataBySlotKey(slot, level)?.AddStats(status);
        return status;
    }

    /// <summary>Sealed materials do not count: they have to be opened first.</summary>
    /// <param name="nextEnchantData">Null at the highest level.</param>
    public EnchantStates CanEnchant(int artifactIndex, int slotIndex, out ArtifactEnchantData? nextEnchantData)
    {
        nextEnchantData = Table.Get(artifactIndex, slotIndex, GetSlotLevel(artifactIndex, slotIndex) + 1);
        return nextEnchantData is not { } next ? EnchantStates.Failed_MaxLevel
            : CharacterManager.instance.GetSelectedCharacterObjectData()?.Level is not { } level || level < next.RequireCharacterLevel ? EnchantStates.Failed_RequireCharacterLevel
            : UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetStackableItemCount(next.RequireItemIndex) < next.RequireItemAmount ? EnchantStates.Failed_RequireItem
            : UserDataStorage.AccountInfo.Value.GetCurrency(next.PriceType) < GetPrice(next) ? EnchantStates.Failed_RequireCurrency
            : EnchantStates.Success;
    }

    /// <summary>Tries it, or tells what is missing.</summary>
    public void EnchantArtifact(int index, int slot)
    {
        switch (CanEnchant(index, slot, out var next))
        {
            case EnchantStates.Success:
                PacketFlow_Artifact.Send_CS_CharacterArtifactEnchant(index, slot);
                break;
            case EnchantStates.Failed_RequireCurrency:
                OfferCurrency(next!);
                break;
            case EnchantStates.Failed_RequireItem:
                UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE.Text(), TextEnum.ARTIFACT_NOT_ENOUGH_MESSAGE_0.Text(ItemDataTable.instance.GetItemFromPool(next!.RequireItemIndex).ItemName));
                break;
        }
    }

    private static void OfferCurrency(ArtifactEnchantData next)
    {
        var message = ShopManager.WithNouns(TextEnum.MESSAGE_ShopManager_07.Text(UtilCode.GetName(next.PriceType)));
        var box = UI_BMessageBox.ShowPay(TextEnum.MSG_TITLE_NOTICE.Text(), message, next.Price, next.PriceType, useCancelButton: true, int.MaxValue);
        box.SetOkText(TextEnum.MESSAGE_ShopManager_09);
        box.OnOK = () =>
        {
            if (next.PriceType is E_PRICE_TYPE.CASH or E_PRICE_TYPE.CHAR_CASH)
                ShopManager.instance.GotoBuyDiamond();
            else
                ShopManager.instance.GotoBuyCoin();
        };
    }
}
