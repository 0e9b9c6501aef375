public partial class SpecialDungeonInformation
{
    /// <summary>
    /// Publicly settable, so the count can change without IncreaseWaveCount.
    /// </summary>
    public int CurWaveCount { get; set; }

    public void IncreaseWaveCount() { }

    public void AddReward(SC_KillMobReward reward) { }
}
