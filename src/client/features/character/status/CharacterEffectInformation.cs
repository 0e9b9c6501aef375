/// <summary>The account's character slots, and the stats that their levels give every character.</summary>
public sealed class CharacterEffectInformation
{
    private CharacterSlot[] m_CharacterSlots = [];

    public StatusCollection TotalStatusCollection { get; } = new();

    public CharacterSlot[] GetCharacterSlots() => m_CharacterSlots;

    public void SetCharacterSlots(CharacterSlot[] characterSlots)
    {
        m_CharacterSlots = characterSlots;
        TotalStatusCollection.Clear();
        foreach (var (position, slot) in characterSlots.Index())
            CharacterSlotStatusDataTable.instance.AddStats(TotalStatusCollection, position + 1, slot.level);
    }
}
