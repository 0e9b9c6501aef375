/*
 * Holds the state of one base and draws it as two rings around a signed time. Between packets
 * EachFrame moves that time by the side that the head count last gave to SetCurrentConquestSide.
 * SetBaseConquestStat then brings in the server's word on the holder, the automatic taking and the
 * time. Each change of holder passes through SetBaseConquestSide, which also sees to the picture,
 * the alert and the radar's marker. The area, the duration and the time for automatic conquest
 * should be set before the first stat arrives.
 */
using Engine;
using Brask.UI.BattleRadar;
using static GuildWarProcess.ConquestSide;

/// <summary>One base: its ring fills with the colour of whoever has more people there. A click leads the player to it.</summary>
public sealed class UI_GuildWarGauge_BaseConquest_BaseGauge : BComponent
{
    /// <summary>
    /// The server's times are in thousandths: 1500 times Milli is 1.5 seconds.
    /// </summary>
    private const float MessageSeconds = 5, Milli = 0.001f;

    private static readonly (TextEnum Name, string Color)[] BaseColors =
        [(TextEnum.UI_BattleGauge_15000125, "ff8400"), (TextEnum.UI_BattleGauge_15000126, "9d4dff"), (TextEnum.UI_BattleGauge_15000127, "57d600")];

    /// <summary>Above 0 towards the own guild.</summary>
    private readonly ConquestTime m_ConquestingTime = new();
    /// <summary>
    /// Null until SetAreaData has run, so readers of Data and BaseArea have to allow for that.
    /// </summary>
    private UI_GuildWarGauge_BaseConquest.AreaData? m_AreaData;
    private GuildWarBaseConquestEffect? m_MapEffect;

    /// <summary>Who has more people there.</summary>
    private GuildWarProcess.ConquestSide m_ConquestingSide;
    /// <summary>
    /// False until the server has named a side once, so that a base already held when the player
    /// arrives raises no alert.
    /// </summary>
    private bool m_IsFirstConquestSideSettedFromServer;

    /// <summary>Under the second rule: a side that has been there alone for long enough goes on taking the base when it has left.</summary>
    private bool m_AutoConquest;
    /// <summary>
    /// The seconds for which the present side has been ahead; each accepted change of side starts
    /// them from 0.
    /// </summary>
    private float m_autoTime, m_TimeNeedForAutoConquest = 1;

    public Label m_BaseAliasText;
    public Image m_FlagImage;
    public SceneObject m_ChaseTag;
    public Image m_AllyConquestGauge;
    public Image m_EnemyConquestGauge;

    /// <summary>In the colour of who holds it.</summary>
    public Image m_ConquestedImage;
    public Color m_AllyColor = Color.White;
    public Color m_EnemyColor = Color.Black;
    public Button m_Trace;

    public XAction<UI_GuildWarGauge_BaseConquest_BaseGauge> OnChaseButtonClick { get; } = new();

    public UI_GuildWarGauge_BaseConquest.AreaData? Data => m_AreaData;
    public Area? BaseArea => m_AreaData?.Area;

    /// <summary>Who holds it.</summary>
    public GuildWarProcess.ConquestSide ConquestSide { get; private set; } = Neutral;
    public bool IsCurrentlyConquered => ConquestSide is Ally or Enemy;

    private static bool UsesSecondRule => GuildWarManager.instance.CurrentGuildWarType == GuildWarType.BASE_CONQUEST2;

    public void OnClickChaseButton()
    {
        LatePresses.TakeAsOne();
        OnChaseButtonClick.DoEach(this);
    }

    public void SetAreaData(UI_GuildWarGauge_BaseConquest.AreaData areaData)
    {
        m_AreaData = areaData;
        // Without an area the widget hides and the rest of its state stays as it was.
        Owner.Active = BaseArea.Exists();
        if (!BaseArea.Exists())
            return;

        (m_BaseAliasText.Text, m_FlagImage.Color) = (areaData.Alias, areaData.Color);
        m_MapEffect = areaData.MapEffectIndex == 0 ? null : GuildWarBaseConquestEffect.Find((int)areaData.MapEffectIndex);
        // Neutral raises no alert, and with fromServer false the server's first word is still to
        // come.
        SetBaseConquestSide(Neutral, fromServer: false, out _);
    }

    public void SetConquestDuration(float conquestDuration) => m_ConquestingTime.Duration = conquestDuration;

    public void SetTimeNeedForAutoConquest(float needTime) => m_TimeNeedForAutoConquest = needTime;

    public void SetInteractable(bool interactable) => m_Trace.Interactable = interactable;

    public void SetChaseEffect(bool enable) => m_ChaseTag.Active = enable;

    public void SetCurrentConquestSide(GuildWarProcess.ConquestSide conquestSide)
    {
        // While the taking goes on by itself, an empty base is ignored: m_ConquestingSide keeps
        // the side that has left, and Progress goes on for it. Somebody else's arrival still ends
        // it.
        if (conquestSide == m_ConquestingSide || (m_AutoConquest && conquestSide == None))
            return;
        (m_ConquestingSide, m_AutoConquest, m_autoTime) = (conquestSide, false, 0);
    }

    /// <param name="isConquestStealOccurred">Somebody has lost it.</param>
    public void SetBaseConquestSide(GuildWarProcess.ConquestSide conquestSide, bool fromServer, out bool isConquestStealOccurred)
    {
        // Both values must be read before ConquestSide is overwritten, since IsCurrentlyConquered
        // depends on it. Ally to Enemy and Ally to Neutral count as a loss; Neutral to Ally does
        // not.
        isConquestStealOccurred = conquestSide != ConquestSide && IsCurrentlyConquered;
        var isNew = conquestSide != ConquestSide;
        ConquestSide = conquestSide;
        m_ConquestedImage.Owner.Active = IsCurrentlyConquered;
        if (IsCurrentlyConquered)
        {
            m_AutoConquest = false;
            m_ConquestedImage.Color = conquestSide == Ally ? m_AllyColor : m_EnemyColor;
            if (isNew && m_IsFirstConquestSideSettedFromServer)
            {
                // An alert is red, as the enemy's colour is.
                var message = conquestSide == Ally
                    ? $"<color={UtilCode.ConvertColorToHex(m_AllyColor)}>{TextEnum.UI_BattleGauge_7004031.Text(ColouredAlias)}</color>"
                    : TextEnum.UI_BattleGauge_7004032.Text(ColouredAlias);
                UI_SystemMessage_Alert.Tell(message, MessageSeconds);
            }
        }
        // The radar is told at each call, changed or not. If it is not open now,
        // SetGuildWarAreaMarkers reads the holders from the gauges later.
        if (PacketFlow.TryGetScreen<UI_GuildWarRadar>(out var radar))
            radar.SetBaseMarker(m_AreaData, conquestSide);
        // Set after the alert has been decided; any earlier, and the server's first side would be
        // announced as news.
        m_IsFirstConquestSideSettedFromServer |= fromServer;
    }

    public void SetBaseConquestStat(GuildWarConquestStat baseConquestStat)
    {
        var war = GuildWarManager.instance;
        var own = UserDataStorage.GuildInfo.Value.Guild.guildNo;
        // Guild number 0 means that nobody holds the base.
        SetBaseConquestSide(baseConquestStat.ownGuild == 0 ? Neutral : baseConquestStat.ownGuild == own ? Ally : Enemy, fromServer: true, out var isStolen);
        if (UsesSecondRule)
        {
            // Has to follow SetBaseConquestSide, which clears the flag for a held base. With 4000
            // sent and 3 seconds needed, 4 is enough and the flag is set, unless the guild that
            // tries is the holder itself.
            m_AutoConquest = baseConquestStat.autoConquestTryGuildNo != 0 && baseConquestStat.autoConquestTryGuildNo != baseConquestStat.ownGuild
                && baseConquestStat.autoConquestMilliSec * Milli >= m_TimeNeedForAutoConquest;
        }

        // The progress is signed from the first guild's point of view. 3000 becomes 3 for that
        // guild and -3 for the other, so above 0 always means the own one.
        var time = baseConquestStat.progress * Milli * (war.IsFirstGuild ? 1 : -1);
        if (UsesSecondRule && isStolen)
            m_ConquestingTime.Set(time);
        else
            m_ConquestingTime.Correct(time);
    }

    protected override void EachFrame()
    {
        Progress(Clock.UnscaledDelta);
        var ratio = m_ConquestingTime.Ratio;
        Draw(m_AllyConquestGauge, ratio);
        // The same ratio with its sign turned, so at most one ring shows: 0.4 fills the own ring
        // and hides the other, and 0 hides both.
        Draw(m_EnemyConquestGauge, -ratio);
        // Must come after the two calls above, as it fills the ring that they have just hidden.
        // With an own base at 0.7 the enemy's ring shows 0.3.
        if (UsesSecondRule && IsCurrentlyConquered)
        {
            // The other ring shows how much of the holder's time is gone.
            Draw(ConquestSide == Ally ? m_EnemyConquestGauge : m_AllyConquestGauge, 1 - MathF.Abs(ratio));
        }
        if (m_MapEffect.Exists())
            m_MapEffect.SetConquestSideRatio(ratio);
    }

    protected override void WhenDestroyed() => m_ConquestingTime.Stop();

    /// <summary>
    /// The alias is compared with the three names in the current language. Without a match the
    /// default entry has a null colour and the alias stays plain; without area data the result is
    /// empty.
    /// </summary>
    private string ColouredAlias => BaseColors.FirstOrDefault(entry => entry.Name.Text() == m_AreaData?.Alias) is { Color: { } color }
        ? $"<color=#{color}>{m_AreaData?.Alias}</color>" : m_AreaData?.Alias ?? "";

    private static void Draw(Image ring, float ratio)
    {
        // An empty ring is switched off and keeps its last amount while hidden.
        ring.Owner.Active = ratio > 0;
        if (ratio > 0)
            ring.Amount = ratio;
    }

    private void Progress(float seconds)
    {
        // Neutral has no case, so with equal numbers the time stands still. With nobody there it
        // goes back to the holder's full duration, or to 0 if the base has no holder.
        switch (m_ConquestingSide)
        {
            case Ally or Enemy:
                Take(m_ConquestingSide, m_ConquestingSide == Ally ? 1 : -1, seconds);
                break;
            case None:
                m_ConquestingTime.AdvanceTo(ConquestSide switch { Ally => m_ConquestingTime.Duration, Enemy => -m_ConquestingTime.Duration, _ => 0 }, seconds);
                break;
        }
    }

    private void Take(GuildWarProcess.ConquestSide side, int direction, float seconds)
    {
        if (UsesSecondRule)
        {
            m_autoTime += seconds;
            // Once reached, it stays set when the side leaves; a new side, a holder or the next
            // stat can clear it.
            m_AutoConquest |= m_autoTime >= m_TimeNeedForAutoConquest;
        }

        m_ConquestingTime.Advance(direction * seconds);
        // Times the direction, a value below 0 is still on the holder's half: -2 for the own
        // guild's attack, 3 for the enemy's. At 0 the holder's time is used up. A full ring gives
        // the base to nobody here; that takes a stat from the server.
        if (!IsCurrentlyConquered || ConquestSide == side || m_ConquestingTime.Value * direction < 0)
            return;

        // Under the second rule it changes hands at once, when the server says so.
        if (UsesSecondRule)
            m_ConquestingTime.Set(0);
        else
            SetBaseConquestSide(Neutral, fromServer: false, out _);
    }
}
