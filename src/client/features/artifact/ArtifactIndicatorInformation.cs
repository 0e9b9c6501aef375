/// <summary>The red dot of the artifacts: a slot can be raised right now.</summary>
public sealed class ArtifactIndicatorInformation() : IndicatorInformation(IndicatorTarget.Artifact, E_CONTENT_TYPE.ARTIFACT)
{
    /// <summary>
    /// Holds packed artifact-and-slot keys as they stood at the last check. It is a snapshot, so
    /// readers of IsEnchantableSlot see old answers until CheckEnchantableArtifacts runs again.
    /// </summary>
    private readonly HashSet<int> m_isEnchantableSlot = [];

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        // The three sources bound after this are what CanEnchant weighs besides the slot's own
        // level. A change of that level is not listened to here, so UI_Artifact asks for a new
        // check once an attempt has been shown.
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.Bind(characterObjectData.LevelChanged, (_, _) => CheckEnchantableArtifacts());
        WhileLoggedIn.Listen(UserDataStorage.ItemInventoryInfo, (_, _) => CheckEnchantableArtifacts());
        WhileLoggedIn.Listen(AccountInformation.CurrencyUpdateFlag.CommonCurrency, CheckEnchantableArtifacts);
    }

    public void CheckEnchantableArtifacts()
    {
        // Emptied first because a slot can also stop being raisable, for example after its
        // material was spent.
        m_isEnchantableSlot.Clear();
        foreach (var slot in ArtifactDataTable.instance.ArtifactSlotDataList)
        {
            if (ArtifactManager.instance.CanEnchant(slot.ArtifactIndex, slot.SlotIndex, out _) == ArtifactManager.EnchantStates.Success)
                m_isEnchantableSlot.Add(ArtifactDataTable.MakeKey(slot.ArtifactIndex, slot.SlotIndex));
        }
        SetIndicatorState(m_isEnchantableSlot.Count > 0 ? IndicatorState.Attention : IndicatorState.No);
    }

    public bool IsEnchantableSlot(int artifactIndex, int slotIndex) => m_isEnchantableSlot.Contains(ArtifactDataTable.MakeKey(artifactIndex, slotIndex));

    /// <summary>A material has arrived.</summary>
    public void AddNewItem(InvenItemClient item) => CheckEnchantableArtifacts();
}
