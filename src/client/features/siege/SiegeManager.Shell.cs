public partial class SiegeManager
{
    public void SetWaveStartingAlarm(uint waveIndex, uint remainSeconds) { }
}
