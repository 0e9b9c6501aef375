/*
 * Adds the squad list's side of the row: which member or bot it stands for, how the name is cut to
 * fit, and which icons, colors and raid rank it shows. SetPartyMemberData or SetPartyBotData binds
 * the row through ShowMember. After that the timed pass in EachFrame calls UpdatePartyUI, which
 * picks the look from the actor's state and ends in UpdateView_PartyRaid. Clicks go to the list
 * stored in UIPartyMemberList, which has to be set for them to have an effect.
 */
using Engine;

// What the row shows beyond that in a member list: a fitted name, death, a lost connection, and the rank in a raid.
public sealed partial class UI_PartyStatusItem
{
    /// <summary>
    /// The values are single bits so that they can be combined: Job | Reconnecting is 17 and shows
    /// both icons.
    /// </summary>
    [Flags]
    public enum IconDisplayTypes
    {
        None = 0,
        Job = 1,
        Dead = 2,
        Offline = 4,
        OtherMap = 8,
        Reconnecting = 16,
    }

    private const string Ellipsis = "…", MemberEmblem = "_InGame";
    private const float MemberNameWidth = 65;
    /// <summary>
    /// Compared with the whole-number distance and exclusive: 9 gets the close color, 10 the far
    /// one.
    /// </summary>
    private const int CloseDistance = 10;

    [Optional] public SceneObject? m_SelectedImage;
    [Optional] public Image? m_DeadIcon;
    [Optional] public Image? m_OffLineIcon;
    [Optional] public Image? m_OtherMap;
    [Optional] public Image? m_Reconnecting;
    [Optional] public PlayerStateViewInfo? m_characterStateViewInfo;
    [Optional] public SceneObject? m_RankerContainer;
    [Optional] public Label? m_TextRankerNumber;
    [Optional] public Label? m_TextRankerPercentage;
    [Optional] public Image? m_ImageRankerTop;
    public Color m_NormalNameColor = Color.White;
    public Color m_DeadNameColor = Color.White;
    public Color m_CloseDistanceColor = Color.White;
    public Color m_FarDistanceColor = Color.White;
    public Color m_DeadDistanceColor = Color.White;

    public UI_SquadList? UIPartyMemberList { get; set; }
    public CharacterObject? CurPartyMember { get; private set; }
    public BotObject? CurPartyBot { get; private set; }

    /// <summary>
    /// Sets the member and clears the bot in one step, so a reused row does not stand for both;
    /// SetPartyBotData does the reverse.
    /// </summary>
    public void SetPartyMemberData(CharacterObject member)
    {
        (CurPartyMember, CurPartyBot) = (member, null);
        ShowMember(member, member.CharacterData.CharacterTableIndex, member.CharacterData.CharacterNick);
    }

    public void SetPartyBotData(BotObject bot)
    {
        (CurPartyMember, CurPartyBot) = (null, bot);
        ShowMember(bot, bot.BotData.Record.AppearanceCharacterIndex, bot.Name);
    }

    public void OnClickForPartyUI()
    {
        if (UIPartyMemberList.Exists())
            UIPartyMemberList.SelectItem(this);
    }

    public void OnSelect() => m_SelectedImage.ShowIf(true);

    public void OffSelect() => m_SelectedImage.ShowIf(false);

    /// <summary>The name, or as much of it as fits before an ellipsis.</summary>
    public string GetPreferredwidthName(string name)
    {
        var room = Box.Of(m_name.Owner).Width;
        if (m_name.Measure(name).X <= room)
            return name;

        // The ellipsis takes its width off the room first: with a room of 65 and an ellipsis 5
        // wide, the kept part may measure 60.
        var (fitted, roomBeforeEllipsis) = (name.Length, room - m_name.Measure(Ellipsis).X);
        // Drops one character at a time from the end. If not even one fits, the result is the
        // ellipsis alone.
        while (fitted > 0 && m_name.Measure(name.AsSpan(0, fitted)).X > roomBeforeEllipsis)
            fitted--;
        return name[..fitted] + Ellipsis;
    }

    /// <summary>
    /// Sets the whole icon state at once: an icon whose bit is missing from the argument is hidden,
    /// so callers pass everything that should be visible.
    /// </summary>
    public void SelectDisplayPartyIcon(IconDisplayTypes icons)
    {
        m_image.Enabled = (icons & IconDisplayTypes.Job) != 0;
        m_DeadIcon.ShowIf((icons & IconDisplayTypes.Dead) != 0);
        m_OffLineIcon.ShowIf((icons & IconDisplayTypes.Offline) != 0);
        m_OtherMap.ShowIf((icons & IconDisplayTypes.OtherMap) != 0);
        m_Reconnecting.ShowIf((icons & IconDisplayTypes.Reconnecting) != 0);
    }

    public void UpdatePartyUI()
    {
        if (!CurPartyMember.Exists() && !CurPartyBot.Exists())
            return;
        // EachFrame writes the distance just before this, so it has to be blanked again on each
        // pass. The empty text also makes the next SetDistance write even when the distance is
        // unchanged, which brings it back after the reconnect.
        if (CurPartyMember.Exists() && CurPartyMember.IsNetPlayerReconnecting)
        {
            (m_TextDistance.Text, m_name.Color) = ("", m_DeadNameColor);
            SelectDisplayPartyIcon(IconDisplayTypes.Job | IconDisplayTypes.Reconnecting);
            return;
        }

        // A row whose actor is gone counts as alive here and keeps the normal name color.
        var isDead = LivingObject.Exists() && LivingObject.Controllers.LivingObjectUtilityController.IsDead();
        m_TextDistance.Color = isDead ? m_DeadDistanceColor : m_Distance < CloseDistance ? m_CloseDistanceColor : m_FarDistanceColor;
        m_name.Color = isDead ? m_DeadNameColor : m_NormalNameColor;
        SelectDisplayPartyIcon(isDead ? IconDisplayTypes.Dead : IconDisplayTypes.Job);
        UpdateView_PartyRaid();
    }

    public void UpdateView_PartyRaid()
    {
        if (!(CurPartyMember.Exists() || CurPartyBot.Exists()) || !m_TextRankerNumber.Exists() || !m_TextRankerPercentage.Exists() || !SceneManager.instance.IsRaidTypeScene())
            return;

        // Members are looked up by character number, bots by actor ID. The guard above ensures
        // that one of the two exists, so the bot can be read without a check.
        var (field, number) = (FieldManager.instance, CurPartyMember.Exists() ? CurPartyMember.CharacterData.CharacterNumber : CurPartyBot!.ActorID);
        var member = SceneManager.instance.IsGuildDungeonScene() ? field.GuildDungeonController.GetPartyRaidMemberInfo(number) : field.PartyRaidController.GetPartyRaidMemberInfo(number);
        // Without a ranking yet, the row keeps what it last showed.
        if (member?.RaidRankingInfo is not { } ranking)
            return;

        // Ranking counts from zero: 0 shows the top image and "1", 2 shows "3", and a negative
        // value hides the container.
        m_RankerContainer.ShowIf(ranking.Ranking >= 0);
        m_ImageRankerTop.ShowIf(ranking.Ranking == 0);
        m_TextRankerNumber.Text = ShortTexts.Of($"{ranking.Ranking + 1}");
        // Halves round away from zero: a ratio of 0.125 becomes 12.5 and shows "13%", where the
        // default rounding would give 12.
        m_TextRankerPercentage.Text = ShortTexts.Of($"{(int)MathF.Round(ranking.ScoreRatio * 100, MidpointRounding.AwayFromZero)}%");
    }

    private void ShowMember(LivingObject actor, int characterIndex, string name)
    {
        SelectDisplayPartyIcon(IconDisplayTypes.Job);
        m_RankerContainer.ShowIf(false);
        // The width has to be set before GetPreferredwidthName runs below, because that method
        // measures the name against this box.
        Box.Of(m_name.Owner).Width = MemberNameWidth;
        // Fills the bar first, so that an actor without living data shows full health and not the
        // value of the row's last actor.
        InitGauge();
        Show(actor, UI_PartyUserRow.GetEmblem(characterIndex, MemberEmblem), GetPreferredwidthName(name));
        if (actor.Exists() && m_characterStateViewInfo.Exists())
            m_characterStateViewInfo.Connect(actor);
    }
}
