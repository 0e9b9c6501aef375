public partial class SiegeLevelUpData
{
    /// <summary>
    /// Read it only after checking the row that GetNextLevel returns.
    /// </summary>
    public int Lv { get; set; }
}
