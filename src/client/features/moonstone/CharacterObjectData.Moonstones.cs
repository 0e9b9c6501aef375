// What a moonstone would change.
public partial class CharacterObjectData
{
    private static readonly StatusCollection s_MoonstoneTrial = new();

    /// <summary>The selected character's total attack and defence with the moonstone in that slot. What is worn stays as it is.</summary>
    public (int Attack, int Defence) TotalsWith(MoonstoneSlotData slot, InvenItemClient moonstone)
    {
        CalcStatus(s_MoonstoneTrial, exceptPetEquipment: false, excludeMoonstoneEquipStats: true);
        MoonstoneManager.instance.AddCalcPlayerEquippedMoonstoneStatusAll(s_MoonstoneTrial, slot, moonstone);
        return (s_MoonstoneTrial.GetTotalAttack(GetCurrentSkillLevelDatas()), s_MoonstoneTrial.GetTotalDefence());
    }
}
