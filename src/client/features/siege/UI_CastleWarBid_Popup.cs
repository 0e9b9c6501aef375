/*
 * Lets a guild bid gold for the castle selected in UIPage_CastleWar or cancel its bid, and shows
 * how that bid stands. The popup's Set reads the guild's present bid and picks one of two modes,
 * which OnClickSend follows when it sends a bid or a cancellation. UI_CastleWarBidMyGuild shows
 * either rank and amount for the selected castle or one line that says why there are none.
 */
using Engine;
using static TextEnum;

/// <summary>The guild's master bids for the selected castle, or takes his bid back.</summary>
public sealed class UI_CastleWarBid_Popup : UIPopup, IGuildWindow
{
    /// <summary>The guild has a bid, which the popup takes back.</summary>
    private bool m_UseBid;

    public Label m_Title, m_TextCastle, m_TextDescription, m_TextOwned;
    public GuildAmountInput m_Gold;

    /// <summary>What the bid that there is amounts to.</summary>
    public Label m_TextBid;

    private static CastleWarInformation CastleWar => UserDataStorage.CastleWarInfo.Value;
    private static int Least => CommonConfigDataTable.instance.FindIntValue("SiegeBidMinSum", 0);

    public override void OnAwake()
    {
        // Only the slider chooses, so it does not look like a field to write in.
        (m_Gold.m_input.Interactable, m_Gold.m_input.DisabledTint) = (false, Color.Clear);
        Set();
    }

    public void Set()
    {
        // Leaves before any label is filled in, since neither a player without a guild nor a
        // defending guild has a bid to place or cancel here.
        if (!UserDataStorage.GuildInfo.Value.IsJoinedGuild() || CastleWar.IsDefenceGuild(false))
        {
            Close();
            return;
        }

        var (bid, owned) = (CastleWar.GetMyBitInfo().biddingGuildCoin, UserDataStorage.GuildInfo.Value.Guild.gold);
        m_UseBid = bid > 0;
        m_TextCastle.Text = PacketFlow_Siege.NameOf(UIPage_CastleWar.CastleInfoSelectIndex);
        m_Title.Text = (m_UseBid ? Siege_OutGame_Message19 : Siege_OutGame_Message18).Text();
        m_TextDescription.Text = (m_UseBid ? CastleWarInformation_17006019 : CastleWarInformation_17006017).Text();
        m_TextOwned.Text = Castle_GuildGold.Text(CastleWarLooks.Number(owned));
        m_TextBid.Text = CastleWarLooks.Number(bid);
        m_TextBid.ShowIf(m_UseBid);
        m_Gold.ShowIf(!m_UseBid);

        // With too little gold there is nothing to choose, and nothing to send.
        var unit = Math.Max(CommonConfigDataTable.instance.FindIntValue("SiegeBidUnit", 1), 1);
        // Bids rise from Least in whole steps of unit, so the top is cut down to the last full
        // step: with Least 100, unit 30 and 200 owned it is 100 + 3 * 30 = 190. A guild that owns
        // less than Least gets the range 0 to 0, which OnClickSend answers with a message.
        if (owned < Least)
            m_Gold.SetRange(0, 0, unit, 0);
        else
            m_Gold.SetRange(Least, Least + (owned - Least) / unit * unit, unit, Least);
    }

    public void OnClickSend()
    {
        // The minimum holds only for a new bid. Cancelling needs no amount, and the input is
        // hidden then.
        if (!m_UseBid && m_Gold.Value < Least)
        {
            UI_SystemMessage.Show(Castle_LeastBid.Text(CastleWarLooks.Number(Least)));
            return;
        }

        if (m_UseBid)
            PacketFlow_Siege.Send_CS_SiegeBiddingCancel();
        else
            PacketFlow_Siege.Send_CS_SiegeBidding(UIPage_CastleWar.CastleInfoSelectIndex, m_Gold.Value);
        Close();
    }
}

/// <summary>What the guild has bid for the selected castle, or why it has not.</summary>
public sealed class UI_CastleWarBidMyGuild : BComponent
{
    private const int LowestRank = 50;

    public SceneObject m_Info, m_InfoNone;
    public Label m_TextRank, m_TextGuildLv, m_TextGuildName, m_TextGold, m_TextNone;
    public Image m_ImageRealm;

    private static CastleWarInformation CastleWar => UserDataStorage.CastleWarInfo.Value;

    public void UpdateBitMyGuild()
    {
        var (bid, guild, isOpen) = (CastleWar.GetMyBitInfo(), UserDataStorage.GuildInfo.Value, CastleWar.ContentsType == E_SIEGE_OPEN_CONTENTS_TYPE.BID);
        // The first case that fits wins: no guild, a defending guild, no bid, a bid for another
        // castle. Null means that the bid is for the selected castle and can be shown. Where
        // isOpen is asked, it picks between the text for open bidding and the one for other
        // phases.
        TextEnum? reason = !guild.IsJoinedGuild() ? Siege_OutGame_Message88
            : CastleWar.IsDefenceGuild(false) ? isOpen ? CastleWarInformation_17006143 : CastleWarInformation_17006141
            : bid.siegeIndex == 0 ? isOpen ? CastleWarInformation_17006008 : CastleWarInformation_17006141
            : bid.siegeIndex != UIPage_CastleWar.CastleInfoSelectIndex ? isOpen ? CastleWarInformation_17006092 : CastleWarInformation_17006192
            : null;
        m_Info.Active = reason is null;
        m_InfoNone.Active = reason is not null;
        if (reason is { } text)
        {
            m_TextNone.Text = text.Text();
            return;
        }

        // A rank past 50 counts as none, and the amount goes with it: a bid of 500 at rank 51
        // shows "-" and "0".
        var hasRank = bid is { biddingGuildCoin: >= 1, bidRank: <= LowestRank };
        m_TextRank.Text = hasRank ? $"{bid.bidRank}" : "-";
        m_TextGold.Text = hasRank ? CastleWarLooks.Number(bid.biddingGuildCoin) : "0";
        m_TextGuildLv.Text = CastleWarLooks.Level(guild.Guild.guildLevel);
        m_TextGuildName.Text = guild.Guild.guildName;
        CastleWarLooks.ShowRealm(m_ImageRealm, guild.Guild.realm);
    }

    public void OnClick() => CastleWar.ShowGuildUI(-1);
}
