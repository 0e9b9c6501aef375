public sealed partial class ArenaColosseumModeController
{
    /// <summary>
    /// Ignores both arguments; calling it has no effect.
    /// </summary>
    public void ShowWaveStartingAlarm(uint waveIndex, uint remainSeconds) { }
}
