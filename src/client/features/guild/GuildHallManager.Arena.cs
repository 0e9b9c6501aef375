using System.Collections;
using Engine;

// The arenas of the hall. The server is told of a player who stays in one, or out of it, for a few seconds.
public sealed partial class GuildHallManager
{
    private const float ArenaSeconds = 3;

    private readonly Dictionary<long, int> m_KillCounts = [];

    /// <summary>The arena that the server knows the player to be in; 0 for none.</summary>
    private uint m_CurrentGuildPvpAreaIndex;
    private Routine? m_GuildPvpStartChecker, m_GuildPvpEndChecker;

    public int GetGuildHallKillCount(long characterNumber) => m_KillCounts.GetValueOrDefault(characterNumber);

    public void UpdatePlayerAreas(List<Area>? areas) => UpdateGuildHallArenaAreas(areas);

    public void UpdateGuildHallArenaAreas(List<Area>? areas)
    {
        var arena = areas?.Find(static area => area.AreaData.Type == AreaTypes.GuildPVP);
        var isInside = arena.Exists();
        if (m_CurrentGuildPvpAreaIndex != 0)
        {
            Check(ref m_GuildPvpEndChecker, !isInside, m_CurrentGuildPvpAreaIndex, E_REGION_ACTION.EXIT);
            return;
        }
        var index = isInside ? (uint)UtilCode.GetFieldObjectIndex(SceneManager.instance.CurrentScene?.SceneID ?? 0, arena!.AreaData.ID) : 0;
        Check(ref m_GuildPvpStartChecker, isInside, index, E_REGION_ACTION.ENTER);
    }

    public void OnGuildHallPvpRegionReceived(SC_GuildHallPvpRegion reply)
    {
        if (reply.eResult != E_RESULT.SUCCESSED || reply.charNo != UserDataStorage.AccountInfo.Value.SelectedCharacterNumber)
            return;

        if (reply.regionAction == E_REGION_ACTION.EXIT)
            (m_CurrentGuildPvpAreaIndex, m_GuildPvpEndChecker) = (0, null);
        else if (reply.regionAction == E_REGION_ACTION.ENTER)
            (m_CurrentGuildPvpAreaIndex, m_GuildPvpStartChecker) = (reply.regionIndex, null);
    }

    public void OnSC_GuildHallPvpScoreBoard(SC_GuildHallPvpScoreBoard reply)
    {
        foreach (var entry in reply.entries)
            m_KillCounts[entry.charNo] = entry.killCount;
    }

    /// <summary>Begins to wait before the report, or gives it up.</summary>
    private static void Check(ref Routine? checker, bool isWanted, uint arena, E_REGION_ACTION action)
    {
        if (isWanted == checker is { IsRunning: true })
            return;
        checker?.Stop();
        checker = isWanted ? GameApp.instance.StartRoutine(Report(arena, action)) : null;
    }

    private static IEnumerator Report(uint arena, E_REGION_ACTION action)
    {
        yield return Wait.Seconds(ArenaSeconds);
        PacketFlow_GuildHall.CS_GuildHallPvpRegion(arena, action);
    }

    /// <summary>The next hall is another host: nobody has won there yet, and nobody is in its arena.</summary>
    private void ForgetLastVisit()
    {
        m_KillCounts.Clear();
        m_GuildPvpStartChecker?.Stop();
        m_GuildPvpEndChecker?.Stop();
        (m_CurrentGuildPvpAreaIndex, m_GuildPvpStartChecker, m_GuildPvpEndChecker) = (0, null, null);
        CurrentGuildBossRuleData = null;
    }
}
