/*
 * Follows the player's fight from server messages and feeds the status and result screens.
 * OnCharacterContextInfo brings score and time, boss results add to m_prizes, and the play result
 * hands those prizes to the final screen. Two clocks run side by side: the field's is a count of
 * seconds lowered by CountDownState, the player's own is an end moment compared with Now.
 */
using Engine;

// The player's own fight: his time, his score, and what it has come to.
public sealed partial class BattleFieldManager
{
    private const int LastSeconds = 3, CountDownSeconds = 10;

    /// <summary>
    /// eHalidom is left out, so it has no say in whether all are waiting.
    /// </summary>
    private static readonly eTraceTarget[] Waves = [eTraceTarget.eGoldBox, eTraceTarget.eDragonBoss, eTraceTarget.eEliteMonster];

    /// <summary>What the dragons have brought him.</summary>
    private readonly List<Reward> m_prizes = [];

    private int m_StateRemainSec;
    /// <summary>
    /// The bonus total from the last message, needed because the server sends totals and not
    /// increases.
    /// </summary>
    private int m_BonusTotalTime;
    /// <summary>
    /// The default value lies in the past, so it reads as no time left.
    /// </summary>
    private DateTime m_playEnds;
    private bool m_allWait;

    public FIELD_STATE CurrentFieldState { get; private set; } = FIELD_STATE.IDLE;

    /// <summary>Until the battlefield closes.</summary>
    public float StateRemainSec => m_StateRemainSec;

    /// <summary>Until the player's own time is up.</summary>
    public float PlayerRemainPlayTime => m_playEnds > Now ? (float)(m_playEnds - Now).TotalSeconds : 0;

    /// <summary>What can be spent on the buff.</summary>
    public int PlayScore { get; private set; }

    public XAction<int> onUpdatePlayScoreUI { get; } = new();

    /// <summary>
    /// The cast drops the fraction: 59.9 seconds become 59.
    /// </summary>
    public void SetState(FIELD_STATE state, float remainSec) => (CurrentFieldState, m_StateRemainSec) = (state, (int)remainSec);

    public void OnCharacterContextInfo(HostPlayerContextBattleField context)
    {
        PlayScore = context.playScore;
        // Totals of 30 and then 50 give 20 here. After Clear the stored total is 0, so the next
        // total counts as new in full.
        var added = context.playTimeBonusAmountSec - m_BonusTotalTime;
        m_BonusTotalTime = context.playTimeBonusAmountSec;
        if (added > 0 && !LivingObject.IsNullOrDie(CharacterManager.instance.Player))
        {
            UIManager.instance.GetOrNewAsync<UI_PlayerKill_Infiltration>((_, screen) =>
            {
                var notice = (UI_PlayerKill_Infiltration)screen;
                notice.Honor = added;
                notice.Open();
            });
        }

        m_playEnds = Now.AddSeconds(context.remainPlayTimeMsec / 1000);
        UIManager.instance.GetOrNewAsync<UI_BattleField_Status>((_, screen) => ((UI_BattleField_Status)screen).UpdateStatus(context, added));
        onUpdatePlayScoreUI.DoEach(PlayScore);
    }

    public void onRecv_SC_BattleFieldPlayResult(SC_BattleFieldPlayResult notice)
    {
        // Ends the player's own time at once, whatever was left of it.
        m_playEnds = default;
        // The others fight on, and automatic play would with them.
        new CommandLock().Lock(leavesInput: true);
        CommandLock.StandStill();
        UI_Exit_Popup.Withdraw();
        UIManager.instance.GetOrNewAsync<UI_BattleField_Result>((_, screen) => ((UI_BattleField_Result)screen).UpdateResult(notice, m_prizes));
    }

    public void onRecv_SC_BattleFieldBossResult(SC_BattleFieldBossResult notice)
    {
        // A boss without a reward adds no prize, but its result screen is still shown.
        if (notice.acquiredReward.amount > 0)
            m_prizes.Add(notice.acquiredReward);
        UIManager.instance.GetOrNewAsync<UI_BattleField_Result_Boss>((_, screen) => ((UI_BattleField_Result_Boss)screen).UpdateResult(notice));
    }

    /// <summary>The best first.</summary>
    public void onRecv_SC_BattleFieldScoreBoard(SC_BattleFieldScoreBoard reply) =>
        UIManager.instance.GetOrNew<UI_BattleField_DetailView>().SetData([.. reply.scoreBoard.OrderByDescending(static entry => entry.playScoreAccum)]);

    /// <summary>Between two waves there is time for the other realm: says so once, when nothing is left.</summary>
    private void TellWhenAllWait()
    {
        var waits = SceneManager.instance.IsBattleFieldScene() && Waves.All(kind => GetSpawnRemainSec(kind) > 0);
        // Speaks only on the change from not waiting to waiting. The old value must be tested
        // before it is overwritten below, or the notice would never appear.
        if (waits && !m_allWait)
            UI_SystemMessage.Show(TextEnum.BattleField_AllWait, useQueue: true, MessageSeconds);
        m_allWait = waits;
    }

    /// <summary>
    /// Each call takes off one second, so it has to run once a second. At zero it stops, and the
    /// count never goes negative.
    /// </summary>
    private void CountDownState()
    {
        if (m_StateRemainSec <= 0)
            return;
        // Who was taken home meanwhile need not hear of it.
        if (CurrentFieldState == FIELD_STATE.BATTLE_FIELD_PLAY && SceneManager.instance.IsBattleFieldScene())
        {
            // 300 and 60 announce 5 minutes and 1 minute. From 13 down to 4 the count shown runs
            // from 10 to 1, as LastSeconds is taken off, and at 3 the message is closed.
            if (m_StateRemainSec is 300 or 60)
                Show(TextEnum.BattleFieldManager_13010125.Text(m_StateRemainSec / 60));
            else if (m_StateRemainSec is > LastSeconds and <= LastSeconds + CountDownSeconds)
                Show(TextEnum.BattleFieldManager_13010126.Text(m_StateRemainSec - LastSeconds));
            else if (m_StateRemainSec == LastSeconds)
                UI_SystemMessage.close();
        }
        // Lowered after the messages, so they see the current second, and also while the player is
        // elsewhere, so the count stays true.
        m_StateRemainSec--;

        static void Show(string message) => UI_SystemMessage.Show(message, useQueue: false, playTime: MessageSeconds);
    }
}
