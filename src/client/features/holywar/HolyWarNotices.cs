/*
 * Puts four holy war displays on the screen: the countdown to the end of joining, a banner for a
 * taken relic, the number of revives and a banner that steps through the results. They share no
 * state with one another. The countdown and the banners are filled by a call to UpdateNoti or
 * UpdateView and close themselves when they are done, while the revive count asks ConflictManager
 * on each frame.
 */
using Engine;

/// <summary>Counts down on the field until nobody can join the holy war any more, and leads to its page.</summary>
[PlainTemplate(false)]
public sealed class UI_HolyWar_Alarm : UIBase
{
    private const float TOOLTIPDELAY = 4, Period = 0.5f;

    private ConflictData? m_ConflictData;
    /// <summary>
    /// Grows with each frame and is not set back here, so the tooltip has the first TOOLTIPDELAY
    /// seconds and the timer text the time after them.
    /// </summary>
    private float m_TooltipDelta;

    public Image m_Call;
    public Image m_Icon;
    public Label m_TitleText;
    public Label m_TimerText;
    public SceneObject m_ToolTip;
    public Label m_ToolTipText;

    /// <summary>Seconds until the war starts.</summary>
    public float RemainTime { get; private set; }

    private static ConflictManager Conflict => ConflictManager.instance;

    private static bool HasJoined => PartyMatchingManager.instance is { IsPartyMatching: true, PartyMatchType: PartyMatchingManager.PartyMatchTypes.HolyWar };

    public void UpdateNoti(SC_ConflictFieldNoti packet)
    {
        RemainTime = packet.remainedSeconds;
        m_ConflictData = ConflictDataTable.instance.Get(packet.conflictIndex);
        // An unknown conflictIndex hides the view, and the null left in m_ConflictData makes
        // EachFrame, UpdateTimeText and Click_Enter do nothing.
        Owner.Active = m_ConflictData is not null;
        if (m_ConflictData is not { } row)
            return;

        m_Call.Owner.Active = !HasJoined;
        UIManager.instance.Close<UI_BattleField_Shortcut>();
        m_Icon.Sprite = GameResourceManager.instance.GetSpriteFromPool("Icon_HolyWar");
        m_TimerText.Owner.Active = true;
        // Hidden before UpdateTimeText is called below, which returns early while the tooltip is
        // active; this way the timer has its text at once. EachFrame then decides which of the two
        // is seen.
        m_ToolTip.Active = false;
        (m_TitleText.Text, m_ToolTipText.Text) = (row.Title, $"{row.Title} {TextEnum.HolyWar_Open.Text()}");
        UpdateTimeText();
    }

    /// <summary>The way to the battlefields comes back.</summary>
    public override void Close()
    {
        base.Close();
        if (SceneManager.instance.IsFieldScene())
            UIManager.instance.GetOrNew<UI_BattleField_Shortcut>().Refresh();
    }

    public void Click_Help() => UI_BMessageBox_Help.Show(TextEnum.HOLYWAR_TEXT_02.Text(), TextEnum.HOLYWAR_TEXT_03.Text(), Align.Center, useSign: true);

    public void Click_Enter()
    {
        if (m_ConflictData is { Type: E_FIELD_CONFLICT.HOLY_WAR })
            UserDataStorage.LinkToContentsInfo.Value.Call(ContentsLinks.HOLYDUNGEON, null, -1, false);
    }

    /// <summary>
    /// Only the text is refreshed on this timer, as it shows whole seconds; the counting itself is
    /// done in EachFrame.
    /// </summary>
    protected override void WhenEnabled() => Every(0, Period, UpdateTimeText);

    protected override void WhenDisabled() => CancelTimers();

    protected override void EachFrame()
    {
        if (m_ConflictData is null)
            return;

        // The countdown uses unscaled time, so a changed game speed does not pull it away from the
        // real start of the war. The tooltip below runs on scaled time.
        RemainTime = MathF.Max(RemainTime - Clock.UnscaledDelta, 0);
        // Joining ends HolyWarStartMargin seconds before the start, not at the start. The dungeon
        // info is asked for without a screen lock, so the player can go on playing, and the return
        // keeps the lines below from touching a closed view.
        if (RemainTime < Conflict.HolyWarStartMargin)
        {
            PacketFlow_Conflict.Send_CS_HolyDungeonOpenInfo(useScreenLock: false);
            Close();
            return;
        }

        m_Call.Owner.Active = !HasJoined;
        m_TooltipDelta += Clock.Delta;
        m_ToolTip.Active = m_TooltipDelta < TOOLTIPDELAY;
        m_TimerText.Owner.Active = !m_ToolTip.Active;
    }

    private void UpdateTimeText()
    {
        if (m_ConflictData is not { } row || m_ToolTip.Active)
            return;
        // Counts to the end of joining: with RemainTime at 200 and a margin of 60, say, 140
        // seconds are left, shown as 2 minutes and 20 seconds. The lower bound of 0 keeps negative
        // numbers out of the text.
        var seconds = (int)MathF.Max(RemainTime - Conflict.HolyWarStartMargin, 0);
        m_TimerText.Text = TextEnum.HOLYWAR_TEXT_01.Text(row.Title, seconds / 60, seconds % 60);
    }
}

/// <summary>Who has taken a relic.</summary>
[PlainTemplate(false)]
public sealed class UI_HolyWar_GetItemAlarm : UIBase, IBanner
{
    private const float Seconds = 3;

    private float m_delta;

    public Label m_Nick;

    public void UpdateView(long characterNumber)
    {
        // Set before the character is looked up, so the banner still closes in time when the taker
        // is not found and the method returns early.
        m_delta = Seconds;
        if (CharacterManager.instance.GetCharacterObject(characterNumber) is var taker && !taker.Exists())
            return;
        m_Nick.Text = $"[{DomainManager.instance.GetServerNameByCharacterNumber(characterNumber)}]{taker.CharacterData.CharacterNick}";
        m_Nick.Color = UtilCode.GetRealmColor(taker.Realm);
    }

    protected override void EachFrame()
    {
        if ((m_delta -= Clock.Delta) <= 0)
            Close();
    }
}

/// <summary>How often the player may still stand up where he falls.</summary>
[PlainTemplate(false)]
public sealed class UI_HolyWar_ReviveTicket : UIBase
{
    /// <summary>
    /// Starts at -1 so that a first count of 0 also differs from it and is written.
    /// </summary>
    private int m_Value = -1;

    public Image m_Icon;
    public Label m_Amount;

    protected override void EachFrame()
    {
        var count = ConflictManager.instance.GetBuffCount();
        // The text is built only when the count changes; the assignment inside the string stores
        // the new count in the same step.
        if (count != m_Value)
            m_Amount.Text = $"x{m_Value = count}";
    }
}

/// <summary>How the war has ended, for one dungeon after the other.</summary>
[PlainTemplate(false)]
public sealed class UI_HolyWar_Result : UIBase, IBanner
{
    private HolyDungeonOpenInfo[] m_openInfos = [];
    /// <summary>
    /// Index of the entry that comes next; when it reaches the length of m_openInfos, the banner
    /// closes.
    /// </summary>
    private int m_next;

    /// <summary>Won, lost, drawn and void.</summary>
    public Label[] m_TextResults = [];
    public Label m_TextType;
    public Image m_TarskGauge;
    public Image m_HollinGauge;
    public Label m_TextTarskPer;
    public Label m_TextHollinPer;
    public Label m_TextDrawPer;
    public Label m_TextDescription;
    public float m_TweenerDuration = 4;
    public SceneObject m_EffectHolyWarHard;

    public void UpdateView(HolyDungeonOpenInfo[] openInfos)
    {
        // A step still pending from an earlier call would cut the first result of the new list
        // short. With an empty list, ShowNext closes the banner at once.
        CancelTimers();
        (m_openInfos, m_next) = (openInfos, 0);
        ShowNext();
    }

    /// <summary>
    /// The invariant culture keeps the point as the decimal sign on every system: 0.456 becomes
    /// 45.60.
    /// </summary>
    private static string Percent(float ratio) => string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{ratio * 100:0.00}");

    private void ShowNext()
    {
        if (m_next >= m_openInfos.Length)
        {
            Close();
            return;
        }

        var open = m_openInfos[m_next++];
        // Scheduled before the conflict row is looked up, so an entry with an unknown
        // conflictIndex takes up its time but does not break the chain.
        After(m_TweenerDuration, ShowNext);
        if (ConflictDataTable.instance.Get(open.conflictIndex) is not { } row)
            return;

        Owner.Reactivate();
        // A dungeon without an owning realm counts as a draw.
        var result = UI_ConflictHelper.GetResultType(open.ownRealm, isDraw: open.ownRealm == E_REALM.NONE);
        // The result serves as the index, so m_TextResults must keep the order of the values in
        // ConflictResultTypes.
        for (var i = 0; i < m_TextResults.Length; i++)
            m_TextResults[i].Owner.Active = i == (int)result;
        m_TextResults[(int)ConflictResultTypes.Draw].Text = TextEnum.HOLYWAR_TEXT_25.Text();
        m_TextType.Text = row.Grade == 1 ? $"<color=#FFFFFF>{TextEnum.HOLYWAR_TEXT_12.Text()}</color>" : $"<color=#FF4444>{TextEnum.HOLYWAR_TEXT_13.Text()}</color>";
        (m_TarskGauge.Amount, m_HollinGauge.Amount) = (open.tarskWinningRatio, open.hollinWinningRatio);
        (m_TextTarskPer.Text, m_TextHollinPer.Text) = (Percent(open.tarskWinningRatio), Percent(open.hollinWinningRatio));
        // What neither realm has won: shares of 0.45 and 0.35 leave 20.00.
        m_TextDrawPer.Text = Percent(1 - (open.tarskWinningRatio + open.hollinWinningRatio));
        m_TextDescription.Text = result == ConflictResultTypes.Victory ? TextEnum.HOLYWAR_TEXT_22.Text(SceneDataTable.instance.Get(row.RewardDungeon)?.SceneName ?? "") : "";
        m_EffectHolyWarHard.Active = row.Grade != 1;
    }
}
