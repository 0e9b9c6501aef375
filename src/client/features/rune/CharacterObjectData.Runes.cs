using RelicPage = Equipment_Rune.RelicPage;
using Slot = Equipment_Rune.Slot;

// What a rune would change.
public partial class CharacterObjectData
{
    /// <summary>The total attack and defence with these runes in the slots of a relic, from one slot on; null empties one. What is worn stays as it is.</summary>
    public (int Attack, int Defence) TotalsWith(RelicPage page, Slot firstSlot, params ReadOnlySpan<InvenItemClient?> runes)
    {
        var status = new StatusCollection();
        CalcStatusWearing(Equipments.Runes, runes, status, Equipment_Rune.ToArrayIndex(page, firstSlot));
        return (status.GetTotalAttack(GetCurrentSkillLevelDatas()), status.GetTotalDefence());
    }

    /// <summary>As now, and up to date.</summary>
    public (int Attack, int Defence) CurrentTotals()
    {
        CalcStatusCurrent();
        return (TotalAttack, TotalDefence);
    }
}
