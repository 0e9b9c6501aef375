/*
 * Shows the scores, the time, the number of own fighters and the targets of the player's radar
 * area. OnAwake subscribes to the skirmish and character events for as long as the view lives,
 * then calls each handler once with the current values, so that the view is right before the first
 * event arrives. UI_SiegeSkirmish_Gauge_BaseGauge only decides the colour of a single target.
 */
using Engine;

/// <summary>The skirmish at a glance: both realms' scores, the time, and what is worth fighting for where the player is.</summary>
[PlainTemplate(false)]
public sealed class UI_SiegeSkirmish_Gauge : TargetGauges<UI_SiegeSkirmish_Gauge_BaseGauge>
{
    private const int LastSeconds = 60;

    public Label m_TarskPointText, m_HollinPointText;
    public UI_SiegeSkirmish_Gauge_BaseGauge[] m_SiegeSkirmishGauges = [];

    /// <summary>Of the time in the last minute.</summary>
    public Color m_LastColor = Color.White;

    protected override UI_SiegeSkirmish_Gauge_BaseGauge[] Gauges => m_SiegeSkirmishGauges;
    protected override RemainTime Remaining => Skirmish.StateRemainTime;

    private static SiegeSkirmishManager Skirmish => SiegeSkirmishManager.instance;

    public override void OnAwake()
    {
        WhileAlive.Add(Skirmish.OnSiegeSkirmishStateChanagedCallback, OnSiegeSkirmishStateChanagedCallback);
        WhileAlive.Add(Skirmish.OnRealmScoreUpdated, OnRealmScoreUpdated);
        WhileAlive.Add(Skirmish.OnPlayerIsInSiegeSkirmishRadarArea, OnPlayerIsInSiegeSkirmishRadarArea);
        WhileAlive.Add(CharacterManager.instance.OnCharacterCreated, OnCharacterObjectModified);
        WhileAlive.Add(CharacterManager.instance.OnCharacterRemoved, OnCharacterObjectModified);
        OnSiegeSkirmishStateChanagedCallback(Skirmish.CurrentFieldState);
        OnRealmScoreUpdated(Skirmish.TarskScore, Skirmish.HollinScore);
        OnPlayerIsInSiegeSkirmishRadarArea(Skirmish.CurrentSiegeSkirmishRadarArea);
        OnCharacterObjectModified(null);
    }

    public void OnClickHelp() => UI_BMessageBox_Help.Show(
        TextEnum.RANKING_HELP_TITLE.Text(), TextEnum.UI_SiegeSkirmish_Gauge_BaseGauge_17006567.Text(), Align.Center, useSign: true);

    public void OnClickMember() => PacketFlow_SiegeSkirmish.Send_CS_SiegeSkirmishPlayerInfoList(SceneDataTable.SelectedRealm);

    protected override void OnSecond(int seconds)
    {
        // Holds from 60 seconds downwards and in the play phase alone, so the countdown of the
        // ready phase keeps its colour.
        if (seconds <= LastSeconds && Skirmish.CurrentFieldState == FIELD_STATE.SIEGE_SKIRMISH_PLAY)
            m_RemainTimeText.Color = m_LastColor;
    }

    /// <summary>
    /// Three answers go to ShowPhase: false while getting ready, true in play, and null for each
    /// other state.
    /// </summary>
    private void OnSiegeSkirmishStateChanagedCallback(FIELD_STATE state) => ShowPhase(state switch
    {
        FIELD_STATE.SIEGE_SKIRMISH_READY => false,
        FIELD_STATE.SIEGE_SKIRMISH_PLAY => true,
        _ => null,
    });

    private void OnRealmScoreUpdated(int tarskScore, int hollinScore) => (m_TarskPointText.Text, m_HollinPointText.Text) = ($"{tarskScore}", $"{hollinScore}");

    /// <summary>
    /// An area without radar data hands null to ShowTargets.
    /// </summary>
    private void OnPlayerIsInSiegeSkirmishRadarArea(Area? area) => ShowTargets(Skirmish.GetSiegeSkirmishRadarData(area)?.TargetObjects);

    /// <summary>
    /// Counts the whole list anew and ignores its argument, which is why OnAwake may pass null.
    /// Twelve existing characters of the own realm under a maximum of 20 read "12/20"; without a
    /// rule the text is empty.
    /// </summary>
    private void OnCharacterObjectModified(CharacterObject? character) => m_PlayerCount.Text = Skirmish.SelectRuleData is { } rule
        ? $"{CharacterManager.instance.CharacterList.Count(static other => other.Exists() && other.Realm == SceneDataTable.SelectedRealm)}/{rule.PlayerCountMax}"
        : "";
}

/// <summary>A tower, engine or crystal.</summary>
public sealed class UI_SiegeSkirmish_Gauge_BaseGauge : TargetGauge
{
    private static readonly Color s_FriendGaugeColor = Color.FromRgb(0x22E3AF), s_EnemyGaugeColor = Color.FromRgb(0xFF2E2E);

    protected override Color ColorOfUnknown => s_InactivateGaugeColor;

    /// <summary>
    /// A controllable object of realm NONE is judged by CanControllCondition; once it has a realm
    /// it is compared with the selected realm like other targets.
    /// </summary>
    protected override Color ColorOf(LivingObject target)
    {
        // A weapon that nobody has boarded belongs to those who may.
        var isOurs = target is ControllableObject { Realm: E_REALM.NONE } weapon ? weapon.CanControllCondition : target.Realm == SceneDataTable.SelectedRealm;
        return isOurs ? s_FriendGaugeColor : s_EnemyGaugeColor;
    }
}
