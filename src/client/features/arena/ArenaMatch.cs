/// <summary>A fighter of a match, and his side.</summary>
public sealed record ArenaPlayerChar(E_REALM Realm, E_REALM RealmAsTeam, long CharNo, uint CharIndex, string CharNick, int Level, int RankScore)
{
    public ArenaPlayerChar(ArenaPvpPlayerChar fighter) : this(
        fighter.charRealm, fighter.realmAsTeam, fighter.charNo, fighter.charIndex, fighter.charNick, fighter.lv, fighter.rankScore)
    {
    }

    public ArenaPlayerChar(ArenaColosseumPlayerChar fighter) : this(
        fighter.charRealm, fighter.realmAsTeam, fighter.charNo, fighter.charIndex, fighter.charNick, fighter.lv, RankScore: 0)
    {
    }
}

/// <summary>How a match ended for the player.</summary>
public sealed record ArenaMatchOutcome(
    ArenaPlayerMatchResult Figures, ArenaMvp Mvp, int MatchTime, E_REALM WinRealm, bool IsInvalidGame, int PenaltyArenaCoin, int PenaltyRankScore, int LastPenaltyServerTime)
{
    public ArenaMatchOutcome(SC_ArenaMatchResult notice) : this(
        notice.matchResult, notice.mvp, notice.matchTime, notice.winRealm, notice.isInvalidGame, notice.penaltyArenaCoin, notice.penaltyRankScore, notice.lastPenaltyServerTime)
    {
    }

    /// <summary>Both sides' scores, Tarsk's first, of a match that the server ended early.</summary>
    public (int Tarsk, int Hollin)? CalledGame { get; init; }
}
