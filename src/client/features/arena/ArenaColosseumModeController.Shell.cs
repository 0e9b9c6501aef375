public partial class ArenaColosseumModeController : ArenaModeController
{
    public void ShowWaveStartingAlarm(uint waveIndex, uint remainSeconds) { }
}
