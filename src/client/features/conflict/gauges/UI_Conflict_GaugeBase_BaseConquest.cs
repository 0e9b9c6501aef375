/*
 * Shows one base of a conquest: its owner, its chase button and two bars drawn from a single
 * signed time. SetArea ties it to an area and SetConquestDuration sets where progress ends. The
 * server's owner and progress arrive through SetBaseConquestStat, and SetCurrentConquestRealm says
 * who is gaining; between these, EachFrame moves the time on, draws the bars and passes the ratio
 * to the effect of the base.
 */
using Engine;

/// <summary>One base: its bar fills with the colour of whoever has more people there.</summary>
public class UI_Conflict_GaugeBase_BaseConquest : BComponent
{
    private const float MessageSeconds = 5, Milli = 0.001f;
    private const string TARSK_CONQUEST_EFFECT_IMAGE = "Effect_AreaOccupation_Blue100Percent";
    private const string HOLLIN_CONQUEST_EFFECT_IMAGE = "Effect_AreaOccupation_Red100Percent";

    /// <summary>Above 0 towards Tarsk, below towards Hollin.</summary>
    private readonly ConquestTime m_ConquestingTime = new();
    /// <summary>
    /// The owner last shown, against which SetBaseRealm tells a real change from a repeated notice.
    /// </summary>
    private E_REALM m_ConquestRealm = E_REALM.NEUTRAL;
    private E_REALM m_ConquestingRealm;
    private ConflictObject? m_ConflictObject;

    public Label m_BaseAliasText;
    public Label m_BaseStateText;
    public Image m_TarskConquestGauge;
    public Image m_HollinConquestGauge;

    /// <summary>Flashes when the base has another owner.</summary>
    public Image m_ConquestEffectImage;
    public SceneObject m_ChaseTag;
    [Optional] public Image? m_BaseIcon;

    public XAction<UI_Conflict_GaugeBase_BaseConquest> OnChaseButtonClick { get; } = new();

    public Area? BaseArea { get; private set; }

    public void OnClickChaseButton()
    {
        LatePresses.TakeAsOne();
        OnChaseButtonClick.DoEach(this);
    }

    public void SetChaseEffect(bool enable) => m_ChaseTag.Active = enable;

    public void SetConquestDuration(float conquestDuration) => m_ConquestingTime.Duration = conquestDuration;

    public void SetArea(Area? targetArea, string areaAlias)
    {
        BaseArea = targetArea;
        // Without an area the whole entry is hidden, and its texts keep what they had.
        Owner.Active = targetArea.Exists();
        if (!targetArea.Exists())
            return;
        m_BaseAliasText.Text = areaAlias;
        // Looked up once here, so that EachFrame need not search for it.
        m_ConflictObject = ConflictManager.instance.GetConflictObject(ConflictObjectData.ConflictObjectType.BaseEffect, targetArea.AreaData.ID);
        SetBaseRealm(E_REALM.NEUTRAL);
    }

    /// <summary>Whoever has more people there gains; nobody does when both have as many.</summary>
    public void SetCurrentConquestRealm(E_REALM realm) => m_ConquestingRealm = realm;

    public void SetBaseConquestStat(BaseConquestStat baseConquestStat)
    {
        SetBaseRealm(baseConquestStat.ownRealm);
        // Progress comes in thousandths: 2500 becomes 2.5, and the sign tells the side.
        m_ConquestingTime.Correct(baseConquestStat.progress * Milli);
    }

    public virtual void SetBaseRealm(E_REALM realm)
    {
        // False when there is no player, so a held base then gets the text for one that is not the
        // player's.
        var isOwn = CharacterManager.instance.Player is var player && player.Exists() && player.Realm == realm;
        m_BaseStateText.Text = (realm == E_REALM.NEUTRAL ? TextEnum.UI_Conflict_Gauge_BaseConquest_7000230
            : isOwn ? TextEnum.UI_Conflict_Gauge_BaseConquest_7000231 : TextEnum.UI_Conflict_Gauge_BaseConquest_7000232).Text();
        // Turning neutral, or hearing of the same owner again, brings neither flash nor message.
        if (realm != E_REALM.NEUTRAL && realm != m_ConquestRealm)
        {
            m_ConquestEffectImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(realm == E_REALM.TARSK ? TARSK_CONQUEST_EFFECT_IMAGE : HOLLIN_CONQUEST_EFFECT_IMAGE);
            // Ends a fade left from an earlier change, which would go on dimming the image just
            // set to white.
            Tweens.StopTagged(this);
            m_ConquestEffectImage.Color = Color.White;
            m_ConquestEffectImage.FadeTo(0, 1).Tagged(this);
            UI_SystemMessage.Show(isOwn ? TextEnum.UI_Conflict_Gauge_BaseConquest_7000240 : TextEnum.UI_Conflict_Gauge_BaseConquest_7000241, useQueue: true, MessageSeconds);
        }
        // Set last, since the test above needs the previous owner.
        m_ConquestRealm = realm;
    }

    /// <summary>Who holds it on the radar of a holy war: also a realm whose bar is full, before the server has said so.</summary>
    public E_REALM GetHolyWarConquestStat() => m_ConquestRealm switch
    {
        E_REALM.TARSK when m_TarskConquestGauge.Owner.Active => E_REALM.TARSK,
        E_REALM.HOLLIN when m_HollinConquestGauge.Owner.Active => E_REALM.HOLLIN,
        E_REALM.NEUTRAL when IsFull(m_HollinConquestGauge) => E_REALM.HOLLIN,
        E_REALM.NEUTRAL when IsFull(m_TarskConquestGauge) => E_REALM.TARSK,
        _ => E_REALM.NEUTRAL,
    };

    protected override void EachFrame()
    {
        Progress(Clock.UnscaledDelta);
        var ratio = m_ConquestingTime.Ratio;
        Draw(m_TarskConquestGauge, ratio);
        // Negated for Hollin: at a ratio of -0.4 Tarsk's bar is hidden and Hollin's stands at 0.4.
        // At 0 both are hidden.
        Draw(m_HollinConquestGauge, -ratio);
        if (m_ConflictObject.Exists() && m_ConflictObject.ConflictEffect is ConflictBaseConquestEffect effect && effect.Exists())
            effect.SetRealmRatio(ratio);
    }

    protected override void WhenDestroyed()
    {
        m_ConquestingTime.Stop();
        Tweens.StopTagged(this);
    }

    /// <summary>
    /// Draw hides a bar without resetting its amount, so a hidden one may still read as full and
    /// has to be ruled out first.
    /// </summary>
    private static bool IsFull(Image bar) => bar.Owner.Active && bar.Amount >= 1;

    private static void Draw(Image bar, float ratio)
    {
        bar.Owner.Active = ratio > 0;
        if (ratio > 0)
            bar.Amount = ratio;
    }

    private void Progress(float seconds)
    {
        var direction = m_ConquestingRealm switch
        {
            E_REALM.TARSK => 1,
            E_REALM.HOLLIN => -1,
            _ => 0,
        };
        // Multiplying by the direction makes either side's progress positive: for Hollin with a
        // duration of 10, a value of -10 gives 10 and stops there. With nobody ahead the time
        // stands still.
        if (direction == 0 || m_ConquestingTime.Value * direction >= m_ConquestingTime.Duration)
            return;

        m_ConquestingTime.Advance(direction * seconds);
        // The former owner's progress is used up. If Tarsk holds the base and Hollin gains, a
        // value going from 0.01 to -0.01 gives 0.01 after the sign, and the base turns neutral
        // here without waiting for the server.
        if (m_ConquestingTime.Value * direction >= 0 && m_ConquestRealm != E_REALM.NEUTRAL && m_ConquestRealm != m_ConquestingRealm)
            SetBaseRealm(E_REALM.NEUTRAL);
    }
}
