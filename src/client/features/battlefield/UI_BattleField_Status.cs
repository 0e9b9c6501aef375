/*
 * Runs three separate battlefield widgets: the score panel, the chase buttons and the targeting
 * guides. The score panel takes its counts when UpdateStatus is called, but polls the remaining
 * time from BattleFieldManager on a one-second timer. The chase widget polls spawn times and
 * monster counts in the same way, and hands presses to its MonsterChase, whose Kind decides
 * whether a press starts or ends a trace. The timers start on enabling and are cancelled on
 * disabling. The guide widget keeps the player and monster guides in step and registers the former
 * with UIManager.
 */
using Engine;

/// <summary>On the battlefield: the player's score and kills, and the time that is left to him.</summary>
[PlainTemplate(false)]
public sealed class UI_BattleField_Status : UIBase
{
    /// <summary>
    /// Compared with whole seconds: at 120 and below the short gauge and the red text apply, and at
    /// exactly 60 the message is shown.
    /// </summary>
    private const int ShortSeconds = 120, LastSeconds = 60;
    private const float FlashSeconds = 3, MessageSeconds = 5;

    /// <summary>
    /// A deadline in Clock.Time, tested each frame. A new bonus overwrites it, so the flash
    /// restarts and does not add up.
    /// </summary>
    private float m_flashEnds;

    public Label m_PlayScore;
    public Label m_textPlayerKill;
    public Label m_textEliteKill;
    public Label m_textDragonKill;
    public Label m_textGoldKill;
    public Label m_textSilverKill;
    public Label m_uiRemainTime;

    /// <summary>Before the last two minutes, above the usual time, and in the last two minutes.</summary>
    public Image m_uiGaugeBase;
    public Image m_uiGaugePlus;
    public Image m_uiGaugeShort;
    public Label m_textBonusTime;
    public SceneObject m_GoBonusTime;

    private static BattleFieldManager Fields => BattleFieldManager.instance;

    /// <param name="added">Seconds that were won just now.</param>
    public void UpdateStatus(HostPlayerContextBattleField context, int added)
    {
        m_PlayScore.Text = $"{context.playScoreAccum:n0}";
        m_textPlayerKill.Text = $"{context.killCountPlayer:n0}";
        m_textEliteKill.Text = $"{context.killCountSubBoss:n0}";
        m_textDragonKill.Text = $"{context.killCountFieldBoss:n0}";
        m_textGoldKill.Text = $"{context.killCountGoldChest:n0}";
        m_textSilverKill.Text = $"{context.killCountSilverChest:n0}";
        // With 0 or less only the counts are refreshed; a flash that is still running keeps its
        // text and its end.
        if (added > 0)
            (m_textBonusTime.Text, m_flashEnds) = ($"+{added}", Clock.Time + FlashSeconds);
    }

    protected override void WhenEnabled() => Every(0, 1, ShowTime);

    protected override void WhenDisabled() => CancelTimers();

    protected override void EachFrame() => m_GoBonusTime.Active = Clock.Time < m_flashEnds;

    private void ShowTime()
    {
        // The cast drops the fraction, so 60.9 counts as 60 in the comparisons and the text below.
        var remain = (int)Fields.PlayerRemainPlayTime;
        // Without rule data the base is 1, which keeps the division below defined and shows a full
        // bar from one second up.
        var usual = Fields.SelectRuleData?.PlayTimeBase ?? 1;
        // The three conditions exclude each other, so exactly one gauge is visible. With a usual
        // time of 1800, 120 gives the short one, 1500 the base and 1800 the plus.
        m_uiGaugeShort.Owner.Active = remain <= ShortSeconds;
        m_uiGaugeBase.Owner.Active = remain > ShortSeconds && remain < usual;
        m_uiGaugePlus.Owner.Active = remain > ShortSeconds && remain >= usual;
        // All three get the same amount, so a switch between them needs no refill. 900 of 1800
        // gives 0.5, and 2000 is capped at 1; the float cast avoids integer division.
        m_uiGaugeShort.Amount = m_uiGaugeBase.Amount = m_uiGaugePlus.Amount = Math.Min(remain / (float)usual, 1);
        m_uiRemainTime.Text = remain > ShortSeconds ? $"{remain / 60}:{remain % 60:00}" : $"<color=#FF2525>{remain / 60}:{remain % 60:00}</color>";
        // Equality, not "at most", keeps the message from coming back on each later tick.
        if (remain == LastSeconds)
            UI_SystemMessage.Show(TextEnum.BattleField_LastMinute, useQueue: false, MessageSeconds);
    }
}

/// <summary>What is worth a walk: how many are there, when the next come, and a button that leads to the nearest.</summary>
[PlainTemplate(false)]
public sealed class UI_BattleField_Chase : UIBase
{
    private const float MessageSeconds = 5;
    private const int FlashSeconds = 2;

    /// <summary>
    /// Its Kind is compared with the pressed button and with each polled kind, so it is the one
    /// record of what is being traced.
    /// </summary>
    private readonly MonsterChase m_chase = new();

    /// <summary>Each by <see cref="eTraceTarget"/>.</summary>
    public Button[] m_buttons = [];
    public SceneObject[] m_chaseEffects = [];

    /// <summary>Flashes when the next one comes.</summary>
    public SceneObject[] m_respawnEffects = [];
    public Label[] m_texts = [];

    private static BattleFieldManager Fields => BattleFieldManager.instance;

    public void OnClick_Status() => PacketFlow_BattleField.Send_CS_BattleFieldScoreBoard();

    public void OnClick_Help() => Fields.ShowBattlefieldHelpMsg();

    public void OnClick_Chase(int idx)
    {
        LatePresses.TakeAsOne();
        // While this lock holds, a press changes nothing, and a running trace goes on.
        if (SceneManager.instance.IsLockStartBattlePlayTypeData())
            return;
        var type = (eTraceTarget)idx;
        // With none of the pressed kind there, a running trace is ended as well, even if it
        // follows another kind.
        if (Fields.GetBattleFieldTraceMobCntByType(type).Current == 0)
        {
            UI_SystemMessage.Show(TextEnum.BattleField_NotThere, useQueue: false, MessageSeconds);
            CancelTrace();
            return;
        }
        // A second press on the kind being traced switches the trace off.
        if (type == m_chase.Kind)
        {
            CancelTrace();
            return;
        }

        m_chaseEffects.ShowOnly(idx);
        m_chase.Start(type);
    }

    protected override void WhenStarted()
    {
        foreach (var button in m_buttons)
            button.Interactable = AutoBattleDataTable.instance.IsTraceEnabled(BattleContentType.BattleField);
    }

    protected override void WhenEnabled()
    {
        m_chaseEffects.ShowOnly((int)eTraceTarget.eNone);
        Every(0, 1, UpdateView);
    }

    protected override void WhenDisabled() => CancelTimers();

    private void UpdateView()
    {
        // One index serves the texts, the respawn effects and eTraceTarget, so the arrays must be
        // in that order and m_respawnEffects at least as long as m_texts.
        for (var i = 0; i < m_texts.Length; i++)
        {
            var (seconds, (current, max)) = (Fields.GetSpawnRemainSec((eTraceTarget)i), Fields.GetBattleFieldTraceMobCntByType((eTraceTarget)i));
            // True from the moment of spawning until two seconds after: 0, -1 and -2 flash, 1 and
            // -3 do not.
            m_respawnEffects[i].Active = seconds is >= -FlashSeconds and <= 0;
            // The alarm goes first, then a count-down if none is left, else the count. None left
            // and 75 seconds to go gives 1:15; two of five gives 2/5.
            m_texts[i].Text = m_respawnEffects[i].Active ? TextEnum.UI_BattleField_Alarm_13010052.Text() : current == 0 && seconds > 0 ? $"{seconds / 60}:{seconds % 60:00}" : $"{current}/{max}";
            // Ends a trace whose last target is gone, before the chase is updated below.
            if (current == 0 && (int)m_chase.Kind == i)
                CancelTrace();
        }
        m_chase.Update();
    }

    private void CancelTrace()
    {
        m_chaseEffects.ShowOnly((int)eTraceTarget.eNone);
        m_chase.Cancel();
    }
}

/// <summary>The hostile players nearby, as on a field, and beside them the monsters.</summary>
[PlainTemplate(false)]
public sealed class UI_BattleField_TargetingGuide : UIBase
{
    public UI_TargetingGuide m_uiTargetingGuide;
    public UI_TargetingGuide_Monster m_uiTargetingGuideMonster;

    /// <summary>
    /// Show calls this again, so its player guide replaces whichever one UIManager held in between.
    /// </summary>
    public void Init() => UIManager.instance.TargetingGuide = m_uiTargetingGuide;

    public void Show()
    {
        Init();
        m_uiTargetingGuide.Show();
        m_uiTargetingGuideMonster.Show();
    }

    public void Hide()
    {
        m_uiTargetingGuide.Hide();
        m_uiTargetingGuideMonster.Hide();
    }
}
