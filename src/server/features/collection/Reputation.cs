/*
 * Keeps a character's reputation points and derives level and stats from them. Earn and the cheats
 * go through Set, which stores the points by way of Reach, tells the player if he is online and
 * refreshes his stats when the level changed. The replies and the loadout work the level out from
 * the points through LevelOf. The stored level serves to keep a character from falling back when
 * the table's thresholds rise.
 */
namespace Server;

/// <summary>
/// Written by Reach, which sets both values together so that they agree.
/// </summary>
internal sealed class ReputationPoints
{
    public long Points { get; set; }

    /// <summary>The level that they last came to.</summary>
    public int Level { get; set; }
}

/// <summary>Grows with each achievement and mission that is paid, and raises the character's stats with its levels.</summary>
internal sealed class Reputation : Feature
{
    private const int PointsOfClaim = 10;

    private IReadOnlyList<ReputationData> Levels => Tables.Rows<ReputationData>();

    protected override void Register()
    {
        Fills((Character character, ref SC_CharacterSelect reply) => (reply.rpt, reply.rptlv) = StandingOf(character));
        Fills((Character character, ref SC_ReconnectCharacterInfo notice) => (notice.rpt, notice.rptlv) = StandingOf(character));
        Fills((Character character, ref PublicCharacter profile) => profile.rptlv = StandingOf(character).Level);
        Fills((Character character, ref SC_Cheat reply) => (reply.cheatCharacterRptLv.rpt, reply.cheatCharacterRptLv.rptlv) = StandingOf(character));
        Fills((Character character, ref Loadout loadout) => LevelOf(character).AddStats(loadout.Status));
        // Lifts the points to the start of the stored level if they are below it. With 250 points
        // at level 3 and a table in which level 3 now starts at 300, they become 300.
        Updates<ReputationPoints>((_, standing) => Reach(standing, Math.Max(standing.Points, StartOf(standing.Level))));
        Cheat(E_CHEAT_TYPE.CHARACTER_RPT, Cheats.WithNumber((player, points) => Set(player.Character, points)));
        // A level beyond the table ends up at the last one, through the clamp in Reach.
        Cheat(E_CHEAT_TYPE.CHARACTER_RPTLV, Cheats.WithNumber((player, level) => Set(player.Character, StartOf(level))));
    }

    /// <summary>For a claimed achievement or mission. Call it before the reply: its screen then announces a new level ahead of the reward.</summary>
    public void Earn(Character character) => Set(character, character.State<ReputationPoints>().Points + PointsOfClaim);

    /// <summary>
    /// The highest total among the lower levels. If levels 1 and 2 end at 100 and 300, level 3
    /// starts at 300, and level 1, with none below it, at 0.
    /// </summary>
    private long StartOf(long level) => Levels.Where(row => row.Level < level).Select(row => row.NextLevelTotalXP).DefaultIfEmpty().Max();

    /// <summary>
    /// Counts on Reach having kept the points within the table, where a row is found.
    /// </summary>
    private ReputationData LevelOf(Character character) => ReputationData.At(Levels, character.State<ReputationPoints>().Points)!;

    private (long Points, int Level) StandingOf(Character character) => (character.State<ReputationPoints>().Points, LevelOf(character).Level);

    /// <summary>The last level has no end.</summary>
    private void Reach(ReputationPoints standing, long points)
    {
        // Stops one short of the last row's total: with 1000 there, points end at 999. The table
        // must not be empty and must have its highest level last.
        standing.Points = Math.Clamp(points, 0, Levels[^1].NextLevelTotalXP - 1);
        standing.Level = ReputationData.At(Levels, standing.Points)!.Level;
    }

    private void Set(Character character, long points)
    {
        // Read before Reach overwrites the points, for the comparison at the end.
        var level = LevelOf(character);
        Reach(character.State<ReputationPoints>(), points);
        // Points of a character who is offline are stored all the same; only the notice and the
        // refresh are left out.
        if (World.PlayerOf(character) is not { } player)
            return;

        var standing = StandingOf(character);
        player.Send(new SC_CharacterGetReputation { result = E_RESULT.SUCCESSED, rptLevel = standing.Level, rpt = standing.Points });
        // The stats depend on the level alone, so more points within it need no refresh.
        if (standing.Level != level.Level)
            World.Get<Equipment>().Refresh(player);
    }
}
