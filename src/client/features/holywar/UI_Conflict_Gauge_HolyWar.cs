/*
 * Shows the points of both realms and the relics of a holy war, and leads the player to a relic on
 * request. The points come with a packet through OnUpdateGauge, while a timer of half a second
 * refreshes the relic count and moves the chase along. The relic chase and the chase of the base
 * class exclude each other: starting one stops the other. The altar class below colours its mark
 * after the realm that holds it.
 */
using Engine;

/// <summary>The altars of a holy war, the relics that are left, and the way to the nearest.</summary>
[PlainTemplate(false)]
public sealed class UI_Conflict_Gauge_HolyWar : UI_Conflict_Gauge_BaseConquest
{
    private const float Period = 0.5f;

    private readonly MonsterChase m_chase = new();

    /// <summary>The relics that are there, and all.</summary>
    public Label m_ItemCount;

    /// <summary>Seen while the way to one is taken.</summary>
    public SceneObject m_TagChase;

    public override bool HolyWarGauge => true;

    private static (int Current, int Max) Relics => BattleFieldManager.instance.GetBattleFieldTraceMobCntByType(eTraceTarget.eHalidom);

    public void OnClickChaseItem()
    {
        LatePresses.TakeAsOne();
        // The button is a switch: a second press during a relic chase ends it, and so does a press
        // when no relic is there.
        if (Relics.Current == 0 || m_chase.Kind == eTraceTarget.eHalidom)
        {
            CancelTrace();
            return;
        }
        StopAutoConflictChase();
        m_chase.Start(eTraceTarget.eHalidom);
        m_TagChase.Active = true;
    }

    public override void OnClickHelp() => UI_BMessageBox_Help.Show(
        TextEnum.UI_Conflict_Gauge_HolyWar_17040005.Text(), TextEnum.UI_Conflict_Gauge_BaseConquest_17040006.Text(), Align.Center, useSign: true);

    public override void OnClickBattleSituation() => OnClickDetail();

    public void OnClickDetail() => UIManager.instance.GetOrNewAsync<UI_HolyWar_DetailView>(static (_, view) => ((UI_HolyWar_DetailView)view).UpdateViewTitleHide());

    public override void StopAutoConflictChaseIndicator()
    {
        base.StopAutoConflictChaseIndicator();
        if (m_chase.Kind != eTraceTarget.eNone)
            CancelTrace();
    }

    protected override void WhenEnabled() => Every(0, Period, ShowRelics);

    protected override void WhenDisabled() => CancelTimer(ShowRelics);

    /// <summary>
    /// The chase of the base class is about to lead the player, so a running relic chase gives way.
    /// </summary>
    protected override void OnStartChase()
    {
        if (m_chase.Kind != eTraceTarget.eNone)
            CancelTrace();
    }

    protected override void OnUpdateGauge(SC_ConflictFieldNoti packet)
    {
        base.OnUpdateGauge(packet);
        Show(m_RealmGauges[0], packet.pointOfTarsk);
        Show(m_RealmGauges[1], packet.pointOfHollin);
    }

    private void Show(UI_BattlePointGauge gauge, int points)
    {
        // Without conflict data the maximum is passed as 0, while the text still shows the points.
        gauge.SetGaugeValue(points, m_ConflictData?.MaxPoint ?? 0);
        gauge.SetGaugeText(ShortTexts.Of($"{points}"));
    }

    private void ShowRelics()
    {
        m_ItemCount.Text = $"{Relics.Current}/{Relics.Max}";
        // The chase gets its Update only from this timer, so stopping the timer in WhenDisabled
        // also halts its progress.
        m_chase.Update();
    }

    /// <summary>
    /// The chase and its tag are switched off together, so the tag does not outlast the chase.
    /// </summary>
    private void CancelTrace()
    {
        m_chase.Cancel();
        m_TagChase.Active = false;
    }
}

/// <summary>An altar, with a mark in the colour of whoever holds it.</summary>
public sealed class UI_Conflict_GaugeBase_HolyWar : UI_Conflict_GaugeBase_BaseConquest
{
    public Image m_ConquestImage;

    public override void SetBaseRealm(E_REALM realm)
    {
        base.SetBaseRealm(realm);
        // A neutral altar shows no mark. Only the two realms have a colour, and any other value
        // leaves the colour as it was.
        m_ConquestImage.Owner.Active = realm != E_REALM.NEUTRAL;
        if (realm is E_REALM.TARSK or E_REALM.HOLLIN)
            m_ConquestImage.Color = (realm == E_REALM.TARSK ? m_TarskConquestGauge : m_HollinConquestGauge).Color;
    }
}
