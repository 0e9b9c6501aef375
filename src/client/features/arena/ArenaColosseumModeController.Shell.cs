public partial class ArenaColosseumModeController : ArenaModeController
{
    public void ShowWaveStartingAlarm(uint waveIndex, uint remainSeconds) { }

    public void GotoArenaColosseumMenu() => UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(E_CONTENT_TYPE.ARENA_COLOSSEUM);

    public ArenaColosseumTargetingCount[]? TargetingCount => null;
}
