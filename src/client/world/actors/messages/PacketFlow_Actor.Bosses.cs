/*
 * Brings boss events to the screen: battle state, field boss notices and phase changes with their
 * movie scenes. The handlers look up the boss or its table rows first and do nothing if one is
 * missing.
 */
using System.Globalization;

public static partial class PacketFlow_Actor
{
    private const float BossNoticeSeconds = 5;

    public static void SC_BossBattlePos(SC_BossBattlePos notice)
    {
        if (TryGetController(notice.actorId, out MonsterController? boss) && AreFinite(notice.battleStartPos))
            boss.SetBattleState(notice.isBattleState, notice.battleStartPos.ToVector3());
    }

    public static void SC_FieldBossNotice(SC_FieldBossNotice notice)
    {
        if (FieldBossRuleDataTable.instance.GetFieldBossNoticeData(notice.noticeIndex) is not { } row ||
            MonsterDataTable.instance.GetItemFromPool(row.BossIndex) is not { IsNotNull: true } boss)
        {
            return;
        }

        // The boss's name goes into the row's format text, and the substitution then works on the
        // finished sentence.
        var text = string.Format(CultureInfo.CurrentCulture, row.NoticeText, boss.Name);
        UI_SystemMessage.Show(NounSubstitutionUtil.instance.Do(text).text, playTime: BossNoticeSeconds);
    }

    public static void SC_ActorMobPhaseChange(SC_ActorMobPhaseChange notice)
    {
        // Nothing is played unless UpdatePhase accepts the phase.
        if (!TryGetActor(notice.actorId, out MonsterObject? boss) || !boss.UpdatePhase(notice.phaseEntryIndex, notice.phaseNo))
            return;

        // The null-forgiving mark relies on UpdatePhase having accepted this same index and
        // number.
        var phase = MobPhaseEntryDataTable.instance.Get(notice.phaseEntryIndex, notice.phaseNo)!;
        var movies = MovieSceneManager.instance;
        movies.ClearPlayedMovieScene();
        // A movie scene that is already running is not interrupted.
        if (!movies.IsPlaying)
            movies.PlayMoveScene(phase.PhaseStartMovieScene, MovieSceneManager.PlayMode.StopAndPlay);
    }
}
