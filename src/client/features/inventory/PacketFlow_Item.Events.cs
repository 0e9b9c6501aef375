// What screens listen to. A number is the serial of the item concerned, unless the name says otherwise.
public static partial class PacketFlow_Item
{
    /// <summary>Called once, with the result of the next reply that is applied.</summary>
    public static Action<E_RESULT>? On_SC_CharacterEquipSet, On_SC_CharacterCostumeSet;

    /// <summary>The player has gained an item, or a stack has changed: its serial, and by how many.</summary>
    public static XAction<int, int> OnPlayerItemAdd { get; } = new();

    /// <summary>An effect is to be played on the pet on show. The listener calls the action when it has ended.</summary>
    public static XAction<string, bool, Action> OnPetGrowUpDirection { get; } = new();

    public static XAction On_SC_ItemUpdateSlot { get; } = new();
    public static XAction<SC_FieldUseItem> On_SC_FieldUseItem { get; } = new();
    public static XAction On_SC_ItemCombine { get; } = new();
    public static XAction<int> OnItemLevelup { get; } = new();
    public static XAction<int, int> OnItemUpgrade { get; } = new();
    public static XAction<int, int> OnItemCompose { get; } = new();
    public static XAction<int> OnItemOverLevel { get; } = new();
    public static XAction<int> OnItemMagicEnchant { get; } = new();
    public static XAction<int> OnItemSuccession { get; } = new();
    public static XAction<E_RESULT> OnItemDecomposition { get; } = new();
    public static XAction<int> OnItemPolishLevelup { get; } = new();
    public static XAction<byte> OnItemPolishOptionOpen { get; } = new();
    public static XAction<int, byte, uint> OnItemPolishOptionChange { get; } = new();
    public static XAction<int> OnItemPolishOptionChangeCommit { get; } = new();
    public static XAction<int> OnItemOptionTransfer { get; } = new();
    public static XAction OnItemRandomOptionChange { get; } = new();
    public static XAction<int> OnSoulStoneEquip { get; } = new();
    public static XAction<int> OnSoulStoneLevelUp { get; } = new();
    public static XAction<int> OnSoulStoneUpgrade { get; } = new();
    public static XAction<int> OnSoulStoneCraft { get; } = new();
    public static XAction<int> OnSoulStoneCarveRollback { get; } = new();
    public static XAction<long> OnItemWingLevelup { get; } = new();
    public static XAction OnWingCollectionEffect { get; } = new();
    public static XAction<int> OnItemAttributeLevelup { get; } = new();
    public static XAction<int> OnItemAttributeCollection { get; } = new();
    public static XAction<int> OnEthosEquip { get; } = new();
    public static XAction<SC_SoulItemEnchant> OnSoulItemEnchant { get; } = new();
    public static XAction<int> OnPetLevelup { get; } = new();
    public static XAction OnPetCollectionEffect { get; } = new();
    public static XAction OnSelectPetSetType { get; } = new();
    public static XAction<DecompositionItemResult[]> OnPetBreak { get; } = new();
    public static XAction<InvenItemClient> OnSelectedPet { get; } = new();
    public static XAction OnPlayerEquipChanged { get; } = new();
    public static XAction OnPlayerCostumeChanged { get; } = new();
    public static XAction OnPlayerPetChanged { get; } = new();
    public static XAction OnPlayerSoulEquipChanged { get; } = new();
}
