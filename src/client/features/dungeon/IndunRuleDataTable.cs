/// <summary>The rules of a dungeon.</summary>
public partial class IndunRuleData
{
    public IndunTypes IndunType { get; set; }
    public E_ATTRIBUTE_OPTION_TYPE attribute_type { get; set; }
    public bool IsEvent { get; set; }
}

public partial class IndunRuleDataTable : Singleton<IndunRuleDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// A null result stands for a map without a rule; callers test for it before reading any
    /// property.
    /// </summary>
    public IndunRuleData? GetItemFromPool(int mapIndex) => null;
}
