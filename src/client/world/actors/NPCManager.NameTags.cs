public partial class NPCManager
{
    /// <summary>
    /// Starts out true; MonsterManager holds a separate flag of the same name.
    /// </summary>
    public bool ShowNPCNameTag { get; set; } = true;
}
