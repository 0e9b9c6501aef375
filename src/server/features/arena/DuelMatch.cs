/*
 * Supplies what a duel adds to the shared match: who leads by health, the list of fighters and the
 * figures for the result. Damage, healing and deaths come from the figures that the base class
 * keeps for each fighter, so nothing is stored here.
 */
namespace Server;

/// <summary>One duel. When the time is up, who has more health left has won.</summary>
internal sealed class DuelMatch(Duels duels, ArenaRuleData rule, Side[] sides) : ArenaMatch(duels, rule, sides)
{
    protected override E_SQUAD_TYPE SquadType => E_SQUAD_TYPE.ARENA_PVP_SUQAD;

    protected override Side? Leader()
    {
        // Equal health gives no leader.
        var (first, second) = (HealthOf(Sides[0]), HealthOf(Sides[1]));
        return first > second ? Sides[0] : second > first ? Sides[1] : null;
    }

    protected override BNLib.Packet DescribeFighters() => new SC_ArenaPvpPlayerCharList { playerCharListArr = [DescribeSide(Sides[0]), DescribeSide(Sides[1])] };

    protected override ArenaPlayerMatchResult DescribeFigures(Character fighter)
    {
        // His kills are read from the opponent's deaths, so a death counts whoever caused it. With
        // equal rounds both get rank 1.
        var (own, other) = (SideOf(fighter), OpponentOf(SideOf(fighter)));
        return new()
        {
            killCount = (uint)other.Fighters.Sum(enemy => FiguresOf(enemy).Deaths),
            deathCount = (uint)FiguresOf(fighter).Deaths,
            damageAmount = (ulong)FiguresOf(fighter).Dealt,
            healAmount = (ulong)FiguresOf(fighter).Healed,
            rank = own.RoundsWon >= other.RoundsWon ? 1u : 2,
        };
    }

    /// <summary>
    /// Shares of the maximum are compared, not points: 200 of 400 (0.5) beats 300 of 1000 (0.3).
    /// Without the cast a whole-number division could round such shares down to 0.
    /// </summary>
    private float HealthOf(Side side) => FightersOf(side).Sum(fighter => fighter.Health / (float)fighter.MaxHealth);

    private ArenaPvpPlayerChar[] DescribeSide(Side side) =>
    [
        .. side.Fighters.Select(fighter => new ArenaPvpPlayerChar
        {
            charRealm = fighter.Realm,
            realmAsTeam = side.Team,
            charNo = fighter.Number,
            charIndex = (uint)fighter.Class,
            charNick = fighter.Name,
            lv = fighter.Level,
            rankScore = Arena.RecordOf(fighter).Score,
        }),
    ];
}
