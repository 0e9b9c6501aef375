public partial class MonsterManager
{
    /// <summary>Those of the people who roam the field.</summary>
    public bool ShowNPCNameTag { get; set; } = true;
}
