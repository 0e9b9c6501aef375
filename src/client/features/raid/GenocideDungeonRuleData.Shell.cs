public partial class GenocideDungeonRuleData
{
    public float ReviveCoolTime { get; set; }

    /// <summary>
    /// Starts empty rather than null, like Comment, so it can be read before being set.
    /// </summary>
    public string Buff { get; set; } = "";

    public int AreaIndex { get; set; }

    public string Comment { get; set; } = "";
    public int ReviveCash { get; set; }

    public bool IsActiveSupport { get; set; }
}
