// Total attack and total defence: the two numbers by which strength is compared.
public sealed partial class StatusCollection
{
    public int GetTotalAttack(List<SkillLevelDataBlock.Handle> skillLevelDatas)
    {
        var skillDrps = 0f;
        foreach (var skill in skillLevelDatas)
            skillDrps += skill.IsNull ? 0 : skill.DRPS;
        return GetRating(StatusDataTable.instance.GetItemsFromPool(), StatusData.CountsAsAttack, skillDrps);
    }

    public int GetTotalDefence() => GetRating(StatusDataTable.instance.GetItemsFromPool(), StatusData.CountsAsDefence);

    public int GetTotalHp() => (int)GetValue(StatusData.StatusTypes.HP);

    /// <summary>The weighted sum of the stats whose <see cref="StatusData.Type"/> has the bit.</summary>
    public int GetRating(List<StatusData> definitions, int typeBit, float skillDrps = 0)
    {
        var sum = 0f;
        foreach (var definition in definitions)
        {
            if ((definition.Type & typeBit) != 0)
                sum += definition.Rate(ConvertValueAsServerCalculationMethods(m_List[definition.StatusIndex - 1]));
        }
        return UtilCode.RoundToInt(sum + skillDrps);
    }

    /// <summary>Cuts the amount to five decimals.</summary>
    public static float ConvertValueAsServerCalculationMethods(StatusObjectData statusObjectData) =>
        MathF.Floor((statusObjectData.Value_Total + 0.00000005f) * 100000f) / 100000f;
}
