public partial class GuildWarManager : Singleton<GuildWarManager>
{
    public GuildWarMatchupState CurrentGuildWarStateType { get; private set; }

    public bool OpenGuildWarPage { get; set; }

    public void Clear() { }

    public void ExitGuildWar(bool openPage) { }

    public long MatchingGuild1Number { get; set; }

    public void StopAutoGuildWarChase() { }

    public void StopGuildWarChase() { }

    /// <summary>
    /// Takes null as well as a list, and keeps neither.
    /// </summary>
    public void UpdatePlayerArea(List<Area>? areas) { }

    /// <summary>
    /// Its argument may be null, so listeners must cope with being told of no area.
    /// </summary>
    public XAction<Area?> OnPlayerIsInGuildWarRadarArea { get; } = new();

    /// <summary>
    /// Null and not 0, so a caller has to handle a missing time apart from one that has run out.
    /// </summary>
    public float? RecallCoolRemainTime => null;

    public float RecallCooltime => 0;

    public void SetRecallCooltime(float seconds) { }

    public void OnRecv_SC_RequestHelpToComeHereBroadCast(SC_RequestHelpToComeHereBroadCast call) { }
}
