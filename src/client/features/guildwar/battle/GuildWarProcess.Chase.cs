using Engine;

// The automatic chase, under the names that a guild war has for it.
public abstract partial class GuildWarProcess : ContestChase
{
    /// <summary>The player has chosen no base.</summary>
    private bool m_isDefaultChase;

    public bool UseAutoGuildWarChase => IsOn;

    /// <summary>His guild has the base that he is led to, and not yet all.</summary>
    protected virtual bool IsTargetTaken => false;

    protected override bool IsFought => GuildWarStateType == GuildWarMatchupState.MATCH_IN_PLAY && AutoBattleDataTable.instance.IsTraceEnabled();

    public void OnPlayerDead() => StopGuildWarChase();

    public void OnResurrect()
    {
        if (UseAutoGuildWarChase)
            StartAutoGuildWarChase(null);
    }

    /// <param name="targetArea">Null for the nearest base.</param>
    /// <returns>False when the chase is not possible now.</returns>
    public bool StartAutoGuildWarChase(Area? targetArea)
    {
        m_isDefaultChase = !targetArea.Exists();
        return StartChase(targetArea);
    }

    /// <summary>Whoever leaves the fight to automatic play is led from base to base.</summary>
    public void FollowPlayType()
    {
        if (UserDataStorage.BattleInfo.PlayType.Value == BattlePlayType.Auto && (!UseAutoGuildWarChase || m_isDefaultChase && IsTargetTaken))
            StartAutoGuildWarChase(null);
    }

    public void StopAutoGuildWarChase() => StopChase();

    public void StopGuildWarChase() => PauseWay();

    protected override void ShowChase(Area? target)
    {
        if (GuildWarGauge.Exists())
            GuildWarGauge.StartAutoGuildWarChaseIndicator(target);
    }

    protected override void HideChase()
    {
        if (GuildWarGauge.Exists())
            GuildWarGauge.StopAutoGuildWarChaseIndicator();
    }
}
