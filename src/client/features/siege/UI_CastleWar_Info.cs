/*
 * Shows the castles and, for the selected one, its holder, its attackers, the guild's bid and the
 * one action open now. UpdateAll runs the numbered steps in order: Update3DefenceGuildInfo loads
 * m_SiegeInfo_Selected, which the attacker and button steps then read. The selection is kept in
 * UIPage_CastleWar.CastleInfoSelectIndex, where the castle slots read it too. FindAction turns the
 * phase of the war, the selection and the guild's role into a button, and the click handlers test
 * the phase again before they act. New war data renews everything; when the countdown ends,
 * UpdateRest suffices.
 */
using Engine;
using static E_SIEGE_OPEN_CONTENTS_TYPE;
using static TextEnum;
using WarTypes = CastleWarInformation.E_CastleWarType;

/// <summary>The castles. For the selected one: who holds and attacks it, what the guild bids, and the one thing that the player can do now.</summary>
public sealed class UI_CastleWar_Info : UIBase
{
    private const float MessageSeconds = 5;
    private static readonly Color m_DisableColor = new(1, 1, 1, 0.313f);

    /// <summary>Its creation has filled it already.</summary>
    private bool m_IsFirst = true;
    /// <summary>
    /// A copy of the selected castle's data, renewed by Update3DefenceGuildInfo. After a change of
    /// Selected that method must run before anything that reads this.
    /// </summary>
    private SiegeInfo m_SiegeInfo_Selected;

    public Image m_WarIcon;
    public Label m_TextWar;
    public UI_ScrollViewTemplate m_Castles;

    public Label m_TextSeason, m_TextGuildLevel, m_TextGuildName, m_TextMaster, m_TextRecord;
    public SceneObject m_Info, m_InfoNone, m_Record, m_ButtonCalculate;
    public Image m_ImageRealm;

    public UI_ScrollViewTemplate m_Attackers;
    public Image m_IconRealmVesmor, m_IconRealmCalidre;
    public UI_CastleWarBidMyGuild m_CastleWarBidMyGuild;
    public Label m_TextWarning, m_TextTime;
    public SceneObject m_Indicator;

    /// <summary>By <see cref="ButtonType"/>.</summary>
    public Button[] m_Button = [];
    public Label[] m_ButtonText = [];

    /// <summary>
    /// The values are places in m_Button and m_ButtonText, so the order must match both arrays.
    /// </summary>
    private enum ButtonType { Disable = 0, Normal = 1, Entry = 2 }

    private static CastleWarInformation CastleWar => UserDataStorage.CastleWarInfo.Value;
    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;
    private static int Selected { get => UIPage_CastleWar.CastleInfoSelectIndex; set => UIPage_CastleWar.CastleInfoSelectIndex = value; }
    /// <summary>
    /// A player without a guild counts by the realm of the account's selection, or 0 when there is
    /// none.
    /// </summary>
    private static E_REALM OwnRealm => Guild.IsJoinedGuild() ? Guild.Guild.realm : (E_REALM)(UserDataStorage.AccountInfo.Value.SelectedRealm?.Index ?? 0);

    public override void OnAwake()
    {
        // The first match wins: the castle that the guild holds, then the one it attacks, then the
        // one it bids for, and castle 1 when there is none.
        Selected = CastleWar.IsDefenceGuild(false) ? CastleWar.MyGuildCastleIndex
            : CastleWar.IsAttackGuild(false) ? CastleWar.MyGuildAttackCastleIndex
            : CastleWar.IsBit(false) ? CastleWar.GetMyBitInfo().siegeIndex
            : 1;
        m_TextTime.ShowIf(false);
        WhileAlive.Add(CastleWar.OnTimeSpan, UpdateTime);
        m_Castles.SetOnClickSlot(OnClickSlot);
        m_Attackers.SetOnClickSlot((_, data) => OnClickSlotAttackGuild(data));
        UpdateAll();
        m_IsFirst = false;
    }

    public void OnClickNormal()
    {
        if (SiegeDataTable.instance.Get(Selected) is not { } castle || CastleWar.IsNoEnter)
            return;

        // What is neither a reward nor a possible bid ends in the question whether to visit. In
        // the bidding phase that includes a master whose guild already holds a castle.
        if (CastleWar.ContentsType == HONOR_REWARD)
            PacketFlow_Siege.Send_CS_GuildSiegeHonorRewardReceive();
        else if (CastleWar.ContentsType == BID && CastleWar.BeInTime() && Guild.ChecktGuildAuthMaster() && !CastleWar.IsDefenceGuild(false))
            OpenBid();
        else
            AskToVisit(castle);
    }

    public void OnClickEntry()
    {
        // Which war is entered comes from GetMatchingInfo and not from Selected.
        if (!CastleWar.IsNoEnter && CastleWar.ContentsType == SIEGE_WAR && CastleWar.BeInTime() && (CastleWar.IsDefenceGuild(false) || CastleWar.IsAttackGuild(false)))
            CastleWar.EnterCastleWarMsg(Guild.Guild.guildNo, CastleWar.GetMatchingInfo(), CastleWar.JoinKeyHostUniq, server: false);
    }

    public void OnClickDefenceGuildInfo() => CastleWar.ShowGuildUI(m_SiegeInfo_Selected.ownerGuildNo);

    public void OnClickRewardInfo() => UIManager.instance.GetOrNew<UI_CastleWarRewardInfo_Popup>();

    public void OnClickGiftInfo() => UIManager.instance.GetOrNew<UI_CastleWarGiftInfo_Popup>();

    public void OnClickTexInfo() => UIManager.instance.GetOrNew<UI_CastleWarSiegeTax_Popup>();

    public void OnClickTexCalculate()
    {
        // The guild that held the castle before may open the page as well as the one that holds it
        // now.
        if (CastleWar.IsDefenceGuild(Selected) || CastleWar.IsBeforeDefenceGuild(Selected))
            UIManager.instance.PageController.Open<UIPage_CastleWarGuildMember>();
    }

    /// <summary>The days only where there are some.</summary>
    public static string GetTextRemainTime(TimeSpan remain) => remain <= TimeSpan.Zero ? ""
        : remain.Days == 0 ? $@" {remain:hh\:mm\:ss}"
        : $@" {remain.Days}{UTILCODE_DAY.Text()} {remain:hh\:mm\:ss}";

    protected override void WhenEnabled()
    {
        WhileShown.Listen(UserDataStorage.CastleWarInfo, (_, _) => UpdateAll());
        WhileShown.Add(CastleWarIndicatorInformation.OnUpdateIndicator, OnCastleWarIndicatorStateChanged);
        // As long as m_IsFirst is set, OnAwake has not finished and fills the view itself. On
        // later showings the data may have changed while nothing was listening.
        if (!m_IsFirst)
            UpdateAll();
    }

    /// <summary>
    /// Called for its effect, since the answer is dropped; selecting the guild's own castle makes
    /// the same call.
    /// </summary>
    protected override void WhenDisabled() => CastleWar.IsNewGuildCastle(true);

    private void UpdateAll()
    {
        Update1SeasonInfo();
        Update2CastleInfo();
        Update3DefenceGuildInfo();
        UpdateRest();
    }

    /// <summary>
    /// The parts that depend on the selection or the phase. It reads m_SiegeInfo_Selected, so a new
    /// selection needs Update3DefenceGuildInfo first.
    /// </summary>
    private void UpdateRest()
    {
        Update4AttackGuildInfo();
        m_CastleWarBidMyGuild.UpdateBitMyGuild();
        Update6ButtonState();
    }

    private void OnCastleWarIndicatorStateChanged()
    {
        Update2CastleInfo();
        Update6ButtonState();
    }

    private void Update1SeasonInfo()
    {
        // The text knows three cases, but the icon and the warning only two: whatever is not an
        // honour war gets the general icon and the warning.
        var isHonorWar = CastleWar.CastleWarType == WarTypes.HonorWar;
        m_TextWar.Text = (isHonorWar ? Siege_OutGame_Message02 : CastleWar.CastleWarType == WarTypes.War ? Siege_OutGame_Message01 : Siege_OutGame_Message134).Text();
        ItemLooks.SetSprite(m_WarIcon, isHonorWar ? "Icon_SiegeAlarm_HonorWar" : "Icon_SiegeAlarm_GeneralWar");
        m_TextWarning.ShowIf(!isHonorWar);
    }

    private void Update2CastleInfo() => m_Castles.SetData(SiegeDataTable.instance.GetAll().Select(static castle =>
    {
        // A castle without an entry gets default data, whose owner number 0 reads as not held.
        var info = CastleWar.SiegeInfoDic.GetValueOrDefault(castle.SiegeIndex);
        return new CastleInfoData(castle, info, NeedsAttention(info));
    }).ToList());

    /// <summary>The guild's master can bid for it.</summary>
    private static bool NeedsAttention(SiegeInfo castle) => IndicatorManager.CastleWarIndicatorInformation.IsBid && !IsOwnRealms(castle);

    /// <summary>Only in an honour war does a realm attack itself.</summary>
    private static bool IsOwnRealms(SiegeInfo castle) => CastleWar.CastleWarType == WarTypes.War && castle.ownerGuildRealm == OwnRealm;

    private void Update3DefenceGuildInfo()
    {
        var castle = m_SiegeInfo_Selected = CastleWar.SiegeInfoDic.GetValueOrDefault(Selected);
        m_TextSeason.Text = CastleWar.GetNowSiegeTimeTableData()?.SeasonText ?? "";
        m_ButtonCalculate.Active = Selected != 0 && (CastleWar.IsDefenceGuild(Selected) || CastleWar.IsBeforeDefenceGuild(Selected));
        m_Info.Active = castle.ownerGuildNo != 0;
        m_InfoNone.Active = castle.ownerGuildNo == 0;
        // The texts below keep their old values, which do not show because m_Info is off.
        if (castle.ownerGuildNo == 0)
            return;

        CastleWarLooks.ShowRealm(m_ImageRealm, castle.ownerGuildRealm);
        m_TextGuildLevel.Text = CastleWarLooks.Level(castle.ownerGuildLevel);
        m_TextGuildName.Text = castle.ownerGuildName;
        m_TextMaster.Text = CastleWarLooks.LevelAndName(castle.ownerGuildMasterLevel, castle.ownerGuildMasterNick);
        // The record shows from the second win in a row; a single win is not a streak.
        m_Record.Active = castle.streakWin > 1;
        m_TextRecord.Text = Siege_OutGame_Message12.Text(castle.streakWin);
    }

    private void Update4AttackGuildInfo()
    {
        // A realm that holds the castle does not attack it.
        var owner = CastleWar.CastleWarType == WarTypes.War ? m_SiegeInfo_Selected.ownerGuildRealm : E_REALM.NONE;
        // In an ordinary war one icon is dimmed: Calidre when HOLLIN holds the castle, Vesmor when
        // another realm does. If nobody holds it, or in any other kind of war, owner is NONE and
        // both stay bright.
        m_IconRealmCalidre.Color = owner == E_REALM.HOLLIN ? m_DisableColor : Color.White;
        m_IconRealmVesmor.Color = owner is E_REALM.HOLLIN or E_REALM.NONE ? Color.White : m_DisableColor;

        var attackers = CastleWar.SiegeDefenceGuildInfoDic.GetValueOrDefault(Selected, []);
        // There are as many places as castles in the table: with 3 castles and 1 attacker, 2 free
        // places are added. Max keeps the count from going below 0, which Repeat would not accept.
        var free = Math.Max(SiegeDataTable.instance.Count() - attackers.Count, 0);
        m_Attackers.SetData(attackers.Concat(Enumerable.Repeat(default(SiegeOffenceGuildInfo), free))
            .Select(guild => new CastleWarAttackGuildInfoData(guild, IsDecided: attackers.Count > 0)).ToList());
    }

    private void Update6ButtonState()
    {
        // For Disable both other buttons are hidden. The text goes to the label of the found type
        // alone, so the other labels keep theirs.
        var (type, text, hasNews) = FindAction();
        m_Button[(int)ButtonType.Normal].ShowIf(type == ButtonType.Normal);
        m_Button[(int)ButtonType.Entry].ShowIf(type == ButtonType.Entry);
        m_ButtonText[(int)type].Text = text.Text();
        m_Indicator.Active = hasNews;
    }

    private (ButtonType Type, TextEnum Text, bool HasNews) FindAction()
    {
        if (CastleWar.IsNoEnter)
            return (ButtonType.Disable, Siege_OutGame_Message89, false);

        // A castle can be visited when the player's own realm holds it. NONE is ruled out first,
        // because a castle without an owner would otherwise match a player without a realm.
        var mayVisit = m_SiegeInfo_Selected.ownerGuildRealm != E_REALM.NONE && m_SiegeInfo_Selected.ownerGuildRealm == OwnRealm;
        // A player without a guild skips the SIEGE_WAR_WAIT case and falls to the last one, where
        // the button is open whatever realm holds the castle. The reward needs the guild's own
        // castle to be selected, not just held.
        return CastleWar.ContentsType switch
        {
            HONOR_REWARD => CastleWar.IsDefenceGuild(false) && CastleWar.IsDefenceGuild(Selected)
                ? (ButtonType.Normal, Siege_OutGame_Message73, true)
                : (ButtonType.Disable, Siege_OutGame_Message13, false),
            BID => FindBidAction(),
            SIEGE_WAR => (MayEnter() ? ButtonType.Entry : ButtonType.Disable, Siege_OutGame_Message90, false),
            BID_WAIT => (mayVisit ? ButtonType.Normal : ButtonType.Disable, Siege_OutGame_Message13, false),
            SIEGE_WAR_WAIT when Guild.IsJoinedGuild() => (mayVisit ? ButtonType.Normal : ButtonType.Disable, Siege_OutGame_Message13, false),
            _ => (ButtonType.Normal, Siege_OutGame_Message13, false),
        };
    }

    private (ButtonType Type, TextEnum Text, bool HasNews) FindBidAction()
    {
        var bid = CastleWar.GetMyBitInfo();
        // A bid is closed to all but the master, to a guild that already holds or attacks a
        // castle, for a castle of the own realm in an ordinary war, and when the guild has bid for
        // another castle.
        if (!Guild.ChecktGuildAuthMaster() || CastleWar.IsDefenceGuild(false) || CastleWar.IsAttackGuild(false) || IsOwnRealms(m_SiegeInfo_Selected)
            || (bid.guildNo != 0 && bid.siegeIndex != Selected))
            return (ButtonType.Disable, Siege_OutGame_Message18, false);
        // A guildNo of 0 means no bid yet: the button then offers a first bid and carries the
        // mark. With a bid on this castle the text changes and the mark goes.
        return (ButtonType.Normal, bid.guildNo != 0 ? Siege_OutGame_Message19 : Siege_OutGame_Message18, bid.guildNo == 0);
    }

    /// <summary>
    /// The state of the match is asked for only when the selected castle is one that the guild
    /// holds or attacks.
    /// </summary>
    private static bool MayEnter() => CastleInformationFor(Selected) && CastleWarInformation.MayEnter(CastleWar.GetMatchingInfo().joinableState);

    /// <summary>The guild holds or attacks that castle.</summary>
    private static bool CastleInformationFor(int castle) => CastleWar.IsDefenceGuild(false) ? CastleWar.IsDefenceGuild(castle) : CastleWar.IsAttackGuild(false) && CastleWar.IsAttackGuild(castle);

    private static void OpenBid()
    {
        var bid = CastleWar.GetMyBitInfo();
        // A bid for another castle is refused before MayBid is asked, so that the player gets this
        // reason and not one of MayBid's.
        if (bid.guildNo != 0 && bid.siegeIndex != Selected)
            Refuse(E_RESULT.FAILED_ALREADY_BIDDING_GUILD);
        else if (!CastleWarIndicatorInformation.MayBid(out var lack))
            Refuse(lack);
        else
            UIManager.instance.GetOrNew<UI_CastleWarBid_Popup>();

        static void Refuse(E_RESULT reason) => UI_SystemMessage.Show(ErrorMessageTable.instance.GetDescription(reason), useQueue: false, playTime: MessageSeconds);
    }

    private static void AskToVisit(SiegeData castle)
    {
        // HOLLIN has its own map for visits; any other realm, or none, gets the other map.
        var map = UserDataStorage.AccountInfo.Value.SelectedRealm?.Index == (int)E_REALM.HOLLIN ? castle.HollinVisitMapIndex : castle.TarskVisitMapIndex;
        // The party goes first: with a party and no map, the message is about the party.
        if (PartyManager.instance.HasPlayerParty || SceneDataTable.instance.Get((int)map) is null)
        {
            UI_BMessageBox.Show(PartyManager.instance.HasPlayerParty ? Siege_OutGame_Message186 : Castle_NoVisits);
            return;
        }

        var box = UI_BMessageBox.ShowOkCancel(Siege_OutGame_Message182, Siege_OutGame_Message178);
        box.SetOKCancelText(Siege_OutGame_Message180.Text(), Siege_OutGame_Message181.Text());
        box.OnOK = () =>
        {
            // The tickets are counted after the player agrees, so the count is that of the moment
            // of leaving and not of opening the box.
            if (DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.SIEGE_VISIT) < 1)
            {
                UI_BMessageBox.Show(Siege_OutGame_Message182, Siege_OutGame_Message179);
                return;
            }
            SceneManager.CancelMatchingFirst(() =>
            {
                // Set before the disconnect is sent, so that the join request is ready when
                // leaving the field completes. The map is the one found when the question was
                // asked.
                PacketFlow.OnLeaveFieldComplete = () => PacketFlow_Siege.Send_CS_JoinSiegeVisitField(map);
                PacketFlow.Send_PN_DisconnectHost();
            });
        };
    }

    private void OnClickSlot(int dataIndex, object? data)
    {
        if (data is not CastleInfoData castle)
            return;
        Selected = castle.SiegeData.SiegeIndex;
        // The slots draw their mark from the static selection, so redrawing them is enough and the
        // list needs no new data. Selected must be set before this.
        m_Castles.UpdateRect(true);
        Update3DefenceGuildInfo();
        UpdateRest();
        if (CastleWar.IsDefenceGuild(Selected))
            CastleWar.IsNewGuildCastle(true);
    }

    private static void OnClickSlotAttackGuild(object? data)
    {
        // A free place has guild number 0 and does nothing when clicked.
        if (data is CastleWarAttackGuildInfoData { SiegeOffenceGuildInfo.guildNo: not 0 and var guild })
            CastleWar.ShowGuildUI(guild);
    }

    private void UpdateTime(TimeSpan remain)
    {
        m_TextTime.ShowIf(remain > TimeSpan.Zero);
        // The end of the countdown may change the attackers, the bid and the button, so they are
        // renewed, and no text is written to the hidden clock.
        if (remain <= TimeSpan.Zero)
        {
            UpdateRest();
            return;
        }
        var until = CastleWar.ContentsType switch
        {
            BID => Siege_OutGame_Message128,
            SIEGE_WAR => Siege_OutGame_Message156,
            SIEGE_WAR_WAIT => Siege_OutGame_Message129,
            HONOR_REWARD => Siege_OutGame_Message157,
            _ => Siege_OutGame_Message11,
        };
        // The time brings its own leading space. 51 hours, 4 minutes and 5 seconds read as 2 days
        // and 03:04:05, since the hours count only what is left beyond whole days.
        m_TextTime.Text = until.Text() + GetTextRemainTime(remain);
    }
}

/// <param name="TagIndicator">The guild can do something for it.</param>
public sealed record CastleInfoData(SiegeData SiegeData, SiegeInfo SiegeInfo, bool TagIndicator);

/// <param name="SiegeOffenceGuildInfo">All zero for a free place.</param>
public sealed record CastleWarAttackGuildInfoData(SiegeOffenceGuildInfo SiegeOffenceGuildInfo, bool IsDecided);

public sealed class UI_CastleInfoScrollItem : ScrollViewSlot
{
    public Image m_ImageThumbnail, m_TagRealm;
    public Label m_TextTitle, m_TextDescription;
    public SceneObject m_Select, m_TagIndicator;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not CastleInfoData castle)
            return;

        // Goes by the shared selection and not by isSelected, so the castle that OnAwake picks is
        // marked without a click.
        m_Select.Active = UIPage_CastleWar.CastleInfoSelectIndex == castle.SiegeData.SiegeIndex;
        ItemLooks.SetSprite(m_ImageThumbnail, castle.SiegeData.Icon);
        if (SceneDataTable.instance.Get(castle.SiegeData.MapIndex) is { } map)
            (m_TextTitle.Text, m_TextDescription.Text) = (map.SceneName, map.SceneDesc);
        // A castle that nobody holds would get the Vesmor sprite on the next line, but its tag is
        // hidden here.
        m_TagRealm.ShowIf(castle.SiegeInfo.ownerGuildNo != 0);
        ItemLooks.SetSprite(m_TagRealm, castle.SiegeInfo.ownerGuildRealm == E_REALM.HOLLIN ? "Icon_SiegeMarkCalidre_Min" : "Icon_SiegeMarkVesmor_Min");
        m_TagIndicator.Active = castle.TagIndicator;
    }
}

public sealed class UI_CastleWarAttackGuildInfoScrollItem : ScrollViewSlot
{
    public SceneObject m_Info, m_InfoNone;
    public Label m_TextRank, m_TextGuildLv, m_TextGuildName, m_TextNone;
    public Image m_ImageRealm;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Other data gives default values, so the slot shows as a free, undecided place instead of
        // keeping its old content.
        var (guild, isDecided) = data is CastleWarAttackGuildInfoData row ? (row.SiegeOffenceGuildInfo, row.IsDecided) : default;
        m_Info.Active = guild.guildNo != 0;
        m_InfoNone.Active = guild.guildNo == 0;
        if (guild.guildNo == 0)
        {
            // A free place reads as open only while no attacker is known and the war is neither
            // near nor running; otherwise it shows a dash, since nobody will fill it.
            m_TextNone.Text = isDecided || UserDataStorage.CastleWarInfo.Value.ContentsType is SIEGE_WAR_WAIT or SIEGE_WAR ? "-" : Castle_AttackersOpen.Text();
            return;
        }
        m_TextRank.Text = $"{guild.bidRank}";
        m_TextGuildLv.Text = CastleWarLooks.Level(guild.guildLevel);
        m_TextGuildName.Text = guild.guildName;
        CastleWarLooks.ShowRealm(m_ImageRealm, guild.realm);
    }
}
