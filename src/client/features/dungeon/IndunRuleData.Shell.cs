public partial class IndunRuleData
{
    public int power_min { get; set; }

    public int power_max { get; set; }

    public int defence_min { get; set; }

    public int defence_max { get; set; }

    public int attribute_min { get; set; }

    public int attribute_max { get; set; }

    /// <summary>
    /// Gives 0 for every realm, so the realm passed in makes no difference to the result.
    /// </summary>
    public int GetQuestGroupIndex(E_REALM realm) => 0;
}
