/*
 * Builds the arena tab: score cheats, buttons that put together a match command, and direct ways
 * into a match. The word buttons only edit the text of the first line, which is sent by its own
 * button. The entry buttons go to the map through ColosseumManager if the stored season data
 * suffices, and otherwise send the lobby requests.
 */
using static E_CHEAT_TYPE;

/// <summary>Scores, matches without an opponent search, and commands to a match.</summary>
public sealed class UI_Cheat_Arena : CheatPanel
{
    /// <summary>The words of a command to the match; the first three begin a new one.</summary>
    public static readonly (string Name, string Text, bool Begins)[] Words =
        [("Clear", "", true), ("Next", "n", true), ("Add score", "addscore", true), ("Tarsk", " t", false), ("Hollin", " h", false), ("1", " 1", false), ("10", " 10", false), ("30", " 30", false)];

    /// <summary>
    /// The match command has to stay first, because Compose writes to Lines[0].
    /// </summary>
    protected override IEnumerable<CheatAction> Actions =>
    [
        Cheat("Command to the match", HOST_CMD, "addscore t 10", AsTyped),
        .. Words.Select(word => new CheatAction($"Command: {word.Name}", _ => Compose(word.Text, word.Begins))),
        Cheat("Colosseum score", ARENA_COLOSSEUM_RANK_SCORE, "score", AsTyped),
        Cheat("Arena score", ARENA_PVP_RANK_SCORE, "score", AsTyped),
        new("Colosseum", static _ => EnterColosseum(ArenaPlayType.NORMAL_MATCH)),
        new("Ranked colosseum", static _ => EnterColosseum(ArenaPlayType.RANKED_MATCH)),
        new("Ranked arena", static _ => EnterPvp()),
    ];

    private static long Character => UserDataStorage.AccountInfo.Value.SelectedCharacterNumber;

    /// <summary>
    /// A beginning word replaces the text and the others are appended with their leading space.
    /// "Add score", "Tarsk" and "10" pressed in turn give "addscore t 10".
    /// </summary>
    private void Compose(string text, bool begins) => Lines[0].m_Input.Text = begins ? text : Lines[0].m_Input.Text + text;

    private static void EnterColosseum(ArenaPlayType playType)
    {
        var (arena, isRanked) = (UserDataStorage.ArenaColosseumInfo, playType == ArenaPlayType.RANKED_MATCH);
        // A normal match needs only the season data; a ranked one also needs a league index other
        // than 0.
        if (arena.SeasonInfo.Value.SeasonData is not null && (!isRanked || arena.LeagueIndex != 0))
        {
            ColosseumManager.instance.EnterArenaTest(E_ARENA_TYPE.COLOSSEUM, playType);
            return;
        }

        // This press ends with the requests and does not go to the map. A later press can, once
        // the stored data passes the check above.
        PacketFlow_ArenaColosseum.Send_CS_ArenaColosseumPreEnterLobby(Character);
        if (isRanked)
            PacketFlow_ArenaColosseum.Send_CS_ArenaColosseumEnterLobby();
    }

    private static void EnterPvp()
    {
        var arena = UserDataStorage.ArenaPvpInfo;
        // This entry is ranked in all cases, so the league index is always checked.
        if (arena.SeasonInfo.Value.SeasonData is not null && arena.LeagueIndex != 0)
        {
            ColosseumManager.instance.EnterArenaTest(E_ARENA_TYPE.PVP, ArenaPlayType.RANKED_MATCH);
            return;
        }

        PacketFlow_ArenaPvp.Send_CS_ArenaPvpPreEnterLobby(Character);
        PacketFlow_ArenaPvp.Send_CS_ArenaPvpEnterLobby();
    }
}
