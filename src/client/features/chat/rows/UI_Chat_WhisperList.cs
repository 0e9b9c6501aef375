/*
 * Shows one whisper conversation as a row: partner, badge, time and a one-line preview. UpdateView
 * refreshes the values stored on the conversation when its count of received lines has moved, then
 * draws from them unless only the height is asked for. Show also remembers the partner's number,
 * on which both clicks act, so a click has a meaning only after a showing.
 */
using Engine;

/// <summary>A conversation in the list of whisper partners, with the last thing said.</summary>
public sealed class UI_Chat_WhisperList : BComponent
{
    private const float PreviewWidth = 355;

    private readonly RowOccupant m_occupant = new();
    private long m_charNo;

    public Image m_Job, m_Colosseum;
    public Label m_UserName, m_Time;
    public TextChat m_Contents;
    public SceneObject m_New, m_Delete;
    public float m_SpacingColosseumAndUserName = 10;

    /// <summary>The badge of the league that he chose to show.</summary>
    public static Sprite? TierOf(ChatCharacterInfo player) => UtilCode.GetTierSprite(player.TierIconShowType switch
    {
        E_TIER_ICON_SHOW_TYPE.ARENA => ArenaPVPLeagueDataTableAdapter.instance.Get((int)player.ArenaPvpLeagueIndex),
        E_TIER_ICON_SHOW_TYPE.COLOSSEUM => (ArenaLeagueData?)ArenaColosseumLeagueDataTableAdapter.instance.Get((int)player.ArenaColosseumLeagueIndex),
        _ => null,
    }, player.realm);

    /// <summary>Gives the height of its row.</summary>
    public float UpdateView(WhisperClass whisper, bool justCalcHeight)
    {
        // The counts make a new line rebuild the preview and the time: with 3 shown and 4
        // received, Cache runs once and sets the shown count to 4.
        if (!whisper.isCached || whisper.chatCountShowed != whisper.chatCountReceived)
            Cache(whisper);
        if (!justCalcHeight)
            Show(whisper);
        return whisper.height;
    }

    public void OnClick_Select() => ChatManager.instance.SelectWhisper(m_charNo);

    public void OnClick_Delete()
    {
        if (m_occupant.IsNoticed)
            ChatManager.instance.RemoveWhisper(m_charNo);
    }

    /// <summary>
    /// A voice line and a party request are named by a fixed text instead of their own; null stands
    /// for a conversation without lines.
    /// </summary>
    private static TextChatString PreviewOf(ChatClass? line) => line switch
    {
        null => new(TextDataTable.instance.GetText(TextEnum.UI_CHAT_WHISPER_NOTHING_NEW)),
        { IsVoice: true } => new(TextDataTable.instance.GetText(TextEnum.ChatManager_15000070)),
        { IsPartyRequest: true } => new(TextDataTable.instance.GetText(TextEnum.UI_CHAT_PARTY_REQUEST)),
        _ => line.textChat,
    };

    private void Cache(WhisperClass whisper)
    {
        (whisper.isCached, whisper.chatCountShowed) = (true, whisper.chatCountReceived);
        (whisper.spriteJob, whisper.spriteColosseum) = (UtilCode.GetIconByCharacterClassEmblem((int)whisper.charInfo.charIndex), TierOf(whisper.charInfo));
        (whisper.timeString, whisper.height) = (UtilCode.GetCurrentChatTime(whisper.time), UtilCode.GetChatHeight(rectTransform.Height));
        // Both limits go in before the text is made, so that the preview is laid out for one line
        // of this width.
        m_Contents.SetLimitLineForced(1);
        m_Contents.SetLimitWidthForced(PreviewWidth);
        whisper.contents = m_Contents.GetTextChatContents(PreviewOf(whisper.chats.LastOrDefault()), useOnlyEmoticon: false);
    }

    private void Show(WhisperClass whisper)
    {
        var partner = whisper.charInfo;
        (m_charNo, m_UserName.Text, m_Job.Sprite, m_Time.Text) = (partner.charNo, $"LV{partner.charLv} {partner.charNick}", whisper.spriteJob, whisper.timeString);
        m_occupant.Set(m_charNo, ChatManager.instance.m_Whispers.Count);
        (m_New.Active, m_Delete.Active) = (whisper.newTab, ChatManager.instance.m_WhisperDeleteVisible);
        m_Contents.SetText(whisper.contents, null);

        // Asked anew at each showing, so the badge can go or return without a new Cache.
        var hasTier = whisper.spriteColosseum is not null && !DomainManager.instance.IsPlayDomainGroupMatching;
        (m_Colosseum.Owner.Active, m_Colosseum.Sprite) = (hasTier, whisper.spriteColosseum);
        // Without a badge the name moves into the badge's place: with the badge at 80, 30 wide and
        // a spacing of 10, the name stands at 120, otherwise at 80.
        m_UserName.Box.Place = m_UserName.Box.Place with { X = m_Colosseum.Box.Place.X + (hasTier ? m_Colosseum.Box.Width + m_SpacingColosseumAndUserName : 0) };
    }
}
