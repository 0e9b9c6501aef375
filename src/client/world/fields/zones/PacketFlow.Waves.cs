/*
 * Carries wave messages between the server and the managers of the current scene. A cleared wave
 * raises the scene's own wave count, may announce the next wave, and is then handed to
 * ZoneWaveManager; a starting alarm goes to the colosseum or the siege.
 */
using Engine;

public static partial class PacketFlow
{
    public static void Send_CS_BossRaidReady() => NetworkManager.instance.SendToGameServer(new CS_BossRaidReady());

    public static void Recv_SC_WaveCleared(SC_WaveCleared notice)
    {
        if (SceneManager.instance.IsSpecialDungeonScene())
        {
            var dungeon = UserDataStorage.SpecialDungeonInfo;
            dungeon.IncreaseWaveCount();
            AnnounceNextWave(notice, dungeon.CurWaveCount, withAlert: notice.countdown > 0);
        }
        else if (SceneManager.instance.IsEternalSanctumScene())
        {
            var sanctum = UserDataStorage.EternalSanctumInfo.Value;
            // The old count tells whether the increase took effect. With 10 waves, going from 8 to
            // 9 alerts because 10 is 9 + 1; a notice that leaves the count at 9 does not alert
            // again.
            var before = sanctum.current_wave_count;
            sanctum.IncreaseWaveCount();
            AnnounceNextWave(notice, sanctum.current_wave_count, withAlert: sanctum.current_wave_count != before && sanctum.total_wave_count == sanctum.current_wave_count + 1);
        }
        ZoneWaveManager.instance.OnRecv_SC_WaveCleared(notice);
    }

    public static void Recv_SC_WaveStartingAlarm(SC_WaveStartingAlarm notice)
    {
        var scenes = SceneManager.instance;
        if (scenes.IsArenaColosseumScene() && ColosseumManager.instance.CurrentModeController is ArenaColosseumModeController colosseum)
            colosseum.ShowWaveStartingAlarm(notice.waveIndex, notice.remainNextWaveStartSec);
        else if (scenes.IsSiegeWarScene())
            SiegeManager.instance.SetWaveStartingAlarm(notice.waveIndex, notice.remainNextWaveStartSec);
    }

    private static void AnnounceNextWave(SC_WaveCleared notice, int waveCount, bool withAlert)
    {
        if (ZoneWaveManager.instance.IsLastWaveInZone(notice))
            return;

        // The alert takes the countdown times 0.001, so 5000 becomes 5. Without an alert, a count
        // of zero shows nothing.
        if (withAlert)
            UI_SystemMessage_Alert.Tell(TextDataTable.instance.GetText(15000017), notice.countdown * 0.001f);
        else if (waveCount != 0)
            UI_WaveStart.ShowWaveCount(waveCount);
    }
}
