/// <summary>A back that the card of an item may show before it is turned.</summary>
[Table("TBL_GACHA_DISPLAY_RULE")]
public sealed class GachaDisplayRuleData
{
    [CSVFieldInfo("item_grade")] public int ItemGrade { get; set; }

    /// <summary>1, 2 and 3 are the looks of the grades 4, 5 and 6; anything else is the plain one.</summary>
    [CSVFieldInfo("first_card_back")] public int FirstCardBack { get; set; }

    /// <summary>Its weight among the rows of its grade.</summary>
    [CSVFieldInfo("prob")] public int Prob { get; set; }
}

public sealed class GachaDisplayRuleDataTable : Singleton<GachaDisplayRuleDataTable>, ITable
{
    private List<GachaDisplayRuleData> m_List = [];

    public void LoadPool() => m_List = TableHelper.ReadBinary<GachaDisplayRuleData>();

    /// <summary>Draws a back by chance. A grade without rows gives itself, so every grade needs one.</summary>
    public int GetGachaCardBack(int itemGrade)
    {
        if (m_List.Count == 0)
            LoadPool();

        var rules = m_List.FindAll(rule => rule.ItemGrade == itemGrade);
        var draw = UtilCode.GetRandom(0, rules.Sum(static rule => rule.Prob));
        return rules.Find(rule => (draw -= rule.Prob) < 0)?.FirstCardBack ?? itemGrade;
    }
}
