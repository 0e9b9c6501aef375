/*
 * Runs the client's side of a genocide dungeon from loading to the closing of its battle screens.
 * GenocideDungeonEnter sets RefMapIndex and the buff; LoadGenocideDungeon then holds the player,
 * sends for the buff and resets the field state. Field state packets start the battle, which frees
 * the player, and later close its screens. Score packets replace GenocideDungeonState as a whole,
 * and the team, realm and point getters work out their answers from it on each call.
 */
using Brask.UI.BattleRadar;
using Engine;
using static PacketFlow;

// The genocide dungeon, where two teams score against the clock: its buffs, its field state and who is on which team.
public sealed partial class IndunManager
{
    /// <summary>
    /// Used when RefMapIndex has no genocide rule.
    /// </summary>
    private const float UsualReviveSeconds = 10;

    /// <summary>A score has come since the dungeon was loaded.</summary>
    private bool m_UpdateGenocideDungeonStats;

    /// <summary>The genocide dungeon that is entered or played.</summary>
    public int RefMapIndex { get; set; } = -1;

    public Area? CurrentGenocideArea { get; private set; }

    /// <summary>The one that goes along: it is bought when the dungeon has loaded.</summary>
    public StateData? GenocideDungeonBuff { get; set; }

    /// <summary>When the field state ends.</summary>
    public DateTime GenocideDungeonRemainTime { get; private set; }

    public FIELD_STATE GenocideDungeonFieldState { get; set; }

    /// <summary>
    /// Starts with empty arrays so that searches and sums work before the first score arrives; null
    /// arrays would make them throw.
    /// </summary>
    public GenocideDungeonPlayStat GenocideDungeonState { get; private set; } = new() { team1PlayerStats = [], team2PlayerStats = [] };

    public bool GenocideDungeonFinished { get; set; }

    public float GenocideDungeonReviveCoolTime => GenocideRule?.ReviveCoolTime ?? UsualReviveSeconds;

    private GenocideDungeonRuleData? GenocideRule => GenocideDungeonRuleDataTable.instance.GetItemFromPool(RefMapIndex);

    /// <summary>
    /// Is 0 while there is no character, and the team searches then look for number 0.
    /// </summary>
    private static long PlayerNumber => DungeonAccess.Character?.CharacterNumber ?? 0;

    /// <summary>
    /// False means team 2 or no team at all, so the getters below treat an unlisted player as a
    /// member of team 2.
    /// </summary>
    private bool IsInTeam1 => System.Array.Exists(GenocideDungeonState.team1PlayerStats, static stat => stat.charNo == PlayerNumber);

    public void ReqGenocideDungeonInfo(int dungeonIndex) => PacketFlow_Indun.Send_CS_GenocideDungeonInfo(dungeonIndex);

    public void ResGenocideDungeonInfo(SC_GenocideDungeonInfo packet)
    {
        // The reply is used only if the screen can be found; otherwise it is dropped.
        if (TryGetScreen<UI_GenocideDungeon>(out var screen))
            screen.Init(packet);
    }

    public void ResGenocideDungeonRecord(SC_IndunHistory packet)
    {
        if (TryGetScreen<UI_GenocideDungeon>(out var screen))
            screen.SetGenocideDungeonRecord(packet);
    }

    /// <summary>
    /// The remainder takes the server's scene base off the index, so base + 5 becomes area 5.
    /// Without a rule the result is null and CurrentGenocideArea keeps its former value.
    /// </summary>
    public Area? LoadGenocideDungeonArea() =>
        GenocideRule is { } rule ? CurrentGenocideArea = AreaManager.instance.GetArea(rule.AreaIndex % SceneManager.SERVER_SCENEID_BASE_NUMBER) : null;

    public void LoadGenocideDungeon()
    {
        GenocideDungeonFinished = false;
        // The hold lasts until BeginGenocideBattle releases it, once the field state changes to
        // play.
        HoldPlayer(true);
        LoadGenocideDungeonArea();
        // The buff stays set after the request; GenocideDungeonEnter replaces it on the next
        // entry, with null for none.
        if (GenocideDungeonBuff is { } buff)
            PacketFlow_Indun.Send_CS_GenocideDungeonBuffBuy(buff.Index, 0);
        // Scores of the previous dungeon remain in GenocideDungeonState; this flag makes
        // GenocideDungeonGetStat ignore them until new ones come. The team and point getters do
        // not look at the flag.
        m_UpdateGenocideDungeonStats = false;
        // Puts the state back so that the coming play state counts as a change. If play were left
        // over from the last run, the battle would not begin and the player would stay held.
        GenocideDungeonFieldState = FIELD_STATE.GENOCIDE_DUNGEON_ENTER_SCENE;
        if (IndunRuleDataTable.instance.GetGenocideDungeonData(RefMapIndex) is { } rule)
            MovieSceneManager.instance.PlayMoveScene(rule.CutsceneStart, MovieSceneManager.PlayMode.StopAndPlay);
    }

    /// <summary>The countdown is over: the player may move.</summary>
    public bool IsGenocideFought => GenocideDungeonFieldState == FIELD_STATE.GENOCIDE_DUNGEON_PLAY
        && !(CharacterManager.instance.Player is var player && player.Exists() && player.LivingData.MoveLock.HasLockFlag(MoveLockType.Contest));

    public void ResGenocideDungeonFieldState(SC_GenocideDungeonFieldState packet)
    {
        // The packet brings the milliseconds left, which become an end time: 90000 at 12:00:00
        // gives 12:01:30. It is renewed even when the state is unchanged.
        GenocideDungeonRemainTime = NetworkManager.GetCurrentServerTime(useUnscaledTime: true, useCheatableTime: false).AddMilliseconds(packet.reaminTime);
        // Compares with the old state, so a repeated packet neither replays the cutscene nor
        // closes the screens again.
        if (packet.fieldState != GenocideDungeonFieldState && IndunRuleDataTable.instance.GetGenocideDungeonData(RefMapIndex) is { } rule)
        {
            if (packet.fieldState == FIELD_STATE.GENOCIDE_DUNGEON_PLAY)
                BeginGenocideBattle(rule);
            else if (packet.fieldState is FIELD_STATE.GENOCIDE_DUNGEON_REWARD or FIELD_STATE.GENOCIDE_DUNGEON_FINISH)
                CloseBattleScreens();
        }

        // Must follow the comparison above, which needs the old value, and precede the gauge's
        // update. It is stored even when no rule is found.
        GenocideDungeonFieldState = packet.fieldState;
        if (TryGetScreen<UI_GenocideGungeonGauge>(out var gauge))
            gauge.UpdateView(false);
    }

    /// <summary>
    /// The new scores and the flag are set before the screens are refreshed, so a screen that asks
    /// for a stat gets the new one.
    /// </summary>
    public void UpdateGenocideDungeonPlayStat(GenocideDungeonPlayStat stat)
    {
        (m_UpdateGenocideDungeonStats, GenocideDungeonState) = (true, stat);
        if (TryGetScreen<UI_GenocideGungeonGauge>(out var gauge))
            gauge.UpdateView(true);
        if (TryGetScreen<UI_QuestPartyList>(out var panel))
            panel.UpdateGenocideDungeonInfo();
    }

    public bool GenocideDungeonGetStat(long charNo, out GenocideDungeonPlayerStat stat)
    {
        stat = default;
        // Before the first score since loading, the answer is false without a search. Team 1 is
        // searched first, and a failed search leaves stat at its default.
        return m_UpdateGenocideDungeonStats && (TryFind(GenocideDungeonState.team1PlayerStats, charNo, ref stat) || TryFind(GenocideDungeonState.team2PlayerStats, charNo, ref stat));
    }

    public void ShowGenocideGuidePopup(string msg)
    {
        var popup = UIManager.instance.GetOrNew<UI_GenocideDungeonGuidePopup>();
        if (!popup.Exists())
            return;
        // The text is set before the popup opens.
        popup.Init(msg);
        popup.Open();
    }

    public E_REALM GetGenocideDungeonRealmAsTeam(CharacterObject? character) =>
        character.Exists() ? GetGenocideDungeonRealmAsTeam(character.CharacterData.CharacterNumber) : E_REALM.NONE;

    /// <summary>The realm whose colours the character's team plays under.</summary>
    public E_REALM GetGenocideDungeonRealmAsTeam(long characterNumber) => GenocideDungeonGetStat(characterNumber, out var stat) ? stat.realmAsTeam : E_REALM.NONE;

    /// <summary>
    /// Reads the player's realm, not the realm that the team plays as; NONE if no stat is found.
    /// </summary>
    public E_REALM GetGenocideDungeonRealm(long characterNumber) => GenocideDungeonGetStat(characterNumber, out var stat) ? stat.realm : E_REALM.NONE;

    /// <param name="allyNum">0 or 1.</param>
    public E_REALM GetGenocideDungeonTeamRealm(int allyNum) => allyNum is 0 or 1 && Team(allyNum == 0) is [var first, ..] ? first.realm : E_REALM.NONE;

    /// <summary>
    /// The first member speaks for the whole team, so an empty team gives NONE and makes this
    /// false.
    /// </summary>
    public bool IsGenocideDungeonTeamRealmSet() => GetGenocideDungeonTeamRealm(0) != E_REALM.NONE && GetGenocideDungeonTeamRealm(1) != E_REALM.NONE;

    public E_REALM GetGenocidePlayerRealm() => GetGenocideDungeonRealm(PlayerNumber);

    public E_REALM GetGenocidePlayerRealmAsTeam() => GetGenocideDungeonRealmAsTeam(PlayerNumber);

    /// <summary>
    /// Team numbers start at 0 here: a player in team 1 has enemy 1, which is team 2.
    /// </summary>
    public E_REALM GetGenocideEnemyRealm() => DungeonAccess.Character is null ? E_REALM.NONE : GetGenocideDungeonTeamRealm(IsInTeam1 ? 1 : 0);

    /// <summary>
    /// The teams play as TARSK or HOLLIN, so the enemy is the other of the two. NONE stays NONE, so
    /// an unknown player gets no enemy.
    /// </summary>
    public E_REALM GetGenocideEnemyRealmAsTeam() => GetGenocidePlayerRealmAsTeam() switch
    {
        E_REALM.NONE => E_REALM.NONE,
        E_REALM.TARSK => E_REALM.HOLLIN,
        _ => E_REALM.TARSK,
    };

    /// <summary>
    /// Hands out the stored array itself, so a caller that sorts or edits it changes the shared
    /// state.
    /// </summary>
    public GenocideDungeonPlayerStat[] GetGenocideTeamPlayerState() => Team(IsInTeam1);

    public GenocideDungeonPlayerStat[] GetGenocideTeamEnemyState() => Team(!IsInTeam1);

    /// <summary>
    /// Takes the team's total as the server sent it; GetGenocidePlayerTotalScore adds up the
    /// members' points instead, and the two need not agree.
    /// </summary>
    public int GetGenocidePlayerTotalPoint() => IsInTeam1 ? GenocideDungeonState.team1TotalPoint : GenocideDungeonState.team2TotalPoint;

    public int GetGenocideEnemyTotalPoint() => IsInTeam1 ? GenocideDungeonState.team2TotalPoint : GenocideDungeonState.team1TotalPoint;

    /// <summary>
    /// Members with 30, 20 and 0 points give 50; an empty team gives 0.
    /// </summary>
    public int GetGenocidePlayerTotalScore() => GetGenocideTeamPlayerState().Sum(static stat => stat.totalPoints);

    public int GetGenocideEnemyTotalScore() => GetGenocideTeamEnemyState().Sum(static stat => stat.totalPoints);

    private GenocideDungeonPlayerStat[] Team(bool isFirst) => isFirst ? GenocideDungeonState.team1PlayerStats : GenocideDungeonState.team2PlayerStats;

    private static bool TryFind(GenocideDungeonPlayerStat[] team, long charNo, ref GenocideDungeonPlayerStat found)
    {
        foreach (var stat in team)
        {
            if (stat.charNo != charNo)
                continue;
            // Written only on a match, so the caller's default survives a search that finds
            // nothing.
            found = stat;
            return true;
        }

        return false;
    }

    private static void HoldPlayer(bool hold)
    {
        if (CharacterManager.instance.Player is var player && !player.Exists())
            return;
        // Both locks are set and released together. IsGenocideFought reads the Contest flag to
        // tell whether the countdown is over.
        player.LivingData.MoveLock.Lock(MoveLockType.Contest, hold);
        player.LivingData.ActionLock.Lock(ActionLockType.Arena, hold);
    }

    private static void BeginGenocideBattle(IndunRuleData rule)
    {
        if (UIManager.instance.GetOrNew<UI_ConflictRadar_Genocide>() is var radar && radar.Exists())
        {
            radar.SetActiveObject(true);
            radar.SetupUI();
        }

        // The player is freed when the cutscene ends. If it does not start, he is freed at once,
        // as he would otherwise stay locked.
        if (!MovieSceneManager.instance.PlayMoveScene(rule.Cutscene321, MovieSceneManager.PlayMode.SkipAndPlay, static _ => HoldPlayer(false)))
            HoldPlayer(false);
    }

    private static void CloseBattleScreens()
    {
        var screens = UIManager.instance;
        screens.Close<UI_QuestPartyList>();
        screens.Close<UI_BattleStatus>();
        screens.Close<UI_ConflictRadar_Genocide>();
        screens.Close<UI_GameResult_Popup>();
        screens.Close<UI_TargetingGuide>();
        screens.Close<UI_TargetStatus>();
        // The action buttons stay open and only their slot pad is hidden.
        if (TryGetScreen<UI_PlayActionButtons>(out var buttons) && buttons.UIActionSlotPad.Exists())
            buttons.UIActionSlotPad.SetActiveObject(false);
    }
}
