using Engine;

// The automatic chase, under the names that a guild war has for it.
public abstract partial class GuildWarProcess : ContestChase
{
    public bool UseAutoGuildWarChase => IsOn;

    protected override bool IsFought => GuildWarStateType == GuildWarMatchupState.MATCH_IN_PLAY && AutoBattleDataTable.instance.IsTraceEnabled();

    public void OnPlayerDead() => StopGuildWarChase();

    public void OnResurrect()
    {
        if (UseAutoGuildWarChase)
            StartAutoGuildWarChase(null);
    }

    /// <param name="targetArea">Null for the nearest base.</param>
    /// <returns>False when the chase is not possible now.</returns>
    public bool StartAutoGuildWarChase(Area? targetArea) => StartChase(targetArea);

    /// <summary>Whoever leaves the fight to automatic play is led from base to base. After steering, an enemy whom he has chosen comes first.</summary>
    public void FollowPlayType()
    {
        if (UserDataStorage.BattleInfo.PlayType.Value == BattlePlayType.Manual)
            return;
        if (UseAutoGuildWarChase)
            GoOnToNextBase();
        else if (!IsOnAnotherWay)
            ResumeChase();
    }

    /// <summary>What the player has chosen is forgotten, too.</summary>
    public void StopAutoGuildWarChase() => EndChase();

    /// <summary>For as long as he steers.</summary>
    public void InterruptAutoGuildWarChase() => StopChase();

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
