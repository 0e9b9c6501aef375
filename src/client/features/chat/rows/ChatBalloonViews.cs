using System.Numerics;
using Engine;

/// <summary>
/// A player's line in a balloon: tag, tier, name and time, and below them words, a voice or a call for help. All parts hang
/// on one upper corner of the row and run inwards from the tag.
/// </summary>
public abstract class ChatBalloonView : ChatLineView
{
    public Image m_BG, m_Colosseum;
    public Label m_Tag, m_UserName, m_Time, m_PlayerHelpText;
    public TextChat m_Contents;
    public ChatVoicePanel m_Voice;

    /// <summary>Between the parts of the header.</summary>
    public float m_Spacing = 10;

    /// <summary>The balloon's margins: outer, top, bottom and inner.</summary>
    public Vector4 m_SpacingBG;

    /// <summary>1 where the parts run to the right, -1 where they run to the left.</summary>
    protected abstract float Direction { get; }

    protected override float CacheChat(ChatClass chat, ChatCache cache)
    {
        var (corner, margin) = (m_Tag.Box.Place, m_SpacingBG);
        var header = CacheHeader(chat, cache);
        var content = CacheContent(chat, cache);
        var bottom = content.Y - m_Contents.Box.Place.Y;
        cache.contentsHeight = content.Y;
        cache.bgRect = new(corner.X - Direction * margin.X, corner.Y + margin.Y, corner.Y + bottom + margin.Y + margin.Z, Math.Max(header, content.X) + margin.X + margin.W);
        return bottom;
    }

    protected override void Show(ChatClass chat, ChatCache cache)
    {
        (m_Tag.Text, m_Tag.Color, m_Time.Text, m_UserName.Text) = (cache.tag, cache.tagColor, cache.time, NameOf(chat));
        (m_Colosseum.Owner.Active, m_Colosseum.Sprite) = (cache.colosseum is not null, cache.colosseum);
        Place(m_Tag, m_Tag.Box.Place.X);
        Place(m_UserName, cache.userNamePosX);
        Place(m_Time, cache.timePosX);
        SetX(m_Colosseum, cache.colosseumPosX);
        (m_BG.Box.Place, m_BG.Box.Size) = (new(cache.bgRect.X, cache.bgRect.Y), new(cache.bgRect.W, cache.bgRect.Z));

        m_Voice.Show(chat, cache);
        (m_PlayerHelpText.Owner.Active, m_PlayerHelpText.Text) = (chat.IsPlayerHelp, cache.playerHelptext);
        m_PlayerHelpText.Box.Size = new(HelpWidth(chat), cache.contentsHeight);
        (m_Contents.Owner.Active, m_Contents.Color) = (cache.contents is not null, cache.contentsColor);
        if (cache.contents is not null)
            m_Contents.SetText(cache.contents, null);
    }

    /// <summary>The name with all that may stand before it, for which there is room.</summary>
    protected virtual string FullNameOf(ChatClass chat) =>
        chat.IsDomainGroupMatchChat ? $"<color=#bfbfbf>[{ServerNameOf(chat)}]</color> {chat.chat.sender.charNick}" : chat.chat.sender.charNick;

    protected virtual string NameOf(ChatClass chat) => FullNameOf(chat);

    /// <summary>The room that a button beside a call for help takes.</summary>
    protected virtual Vector2 FollowButtonSize(ChatClass chat) => Vector2.Zero;

    private static void Place(Label label, float x)
    {
        SetX(label, x);
        label.Box.Width = label.PreferredWidth;
    }

    private float HelpWidth(ChatClass chat) => m_Contents.m_LimitWidth - FollowButtonSize(chat).X;

    /// <summary>Gives the header's width.</summary>
    private float CacheHeader(ChatClass chat, ChatCache cache)
    {
        var sender = chat.chat.sender;
        (cache.tag, cache.tagColor) = (UtilCode.GetChatTag(chat), UtilCode.GetChatTagColor(chat));
        (cache.time, cache.userNameColor) = (UtilCode.GetCurrentChatTime(chat.time), UtilCode.GetChatUserNameColor(chat));
        cache.colosseum = chat.IsDomainGroupMatchChat ? null : UI_Chat_WhisperList.TierOf(ChatCharacterInfo.Create(sender));

        var tier = m_Tag.Measure(cache.tag).X + m_Spacing;
        var name = tier + (cache.colosseum is null ? 0 : m_Colosseum.Box.Width + m_Spacing);
        var time = name + m_UserName.Measure(FullNameOf(chat)).X + m_Spacing;
        var start = m_Tag.Box.Place.X;
        (cache.colosseumPosX, cache.userNamePosX, cache.timePosX) = (start + Direction * tier, start + Direction * name, start + Direction * time);
        return time + m_Time.Measure(cache.time).X;
    }

    private Vector2 CacheContent(ChatClass chat, ChatCache cache)
    {
        cache.contentsColor = UtilCode.GetChatContentsColor(chat, cache.tagColor);
        if (chat.IsVoice)
        {
            cache.voiceChatTime = UtilCode.GetMinSecString(chat.voiceInfo.voiceMs);
            return m_Voice.rectTransform.Size;
        }
        if (chat.IsPlayerHelp)
        {
            var (words, button) = (m_PlayerHelpText.Measure(cache.playerHelptext = chat.textChat.text, HelpWidth(chat)), FollowButtonSize(chat));
            cache.followPlayerPosX = m_Tag.Box.Place.X + words.X + m_Spacing;
            return new(words.X + button.X, Math.Max(words.Y, button.Y));
        }

        cache.contents = m_Contents.GetTextChatContents(chat.textChat, useOnlyEmoticon: true);
        return m_Contents.Measure(cache.contents.text);
    }
}

/// <summary>Another player's line, at the left. Its header leads to him.</summary>
public sealed class UI_Chat_TextBalloon : ChatBalloonView
{
    public Box m_UserNameLink;
    public Box m_FollowButton;
    public Image m_FollowIcon;

    protected override float Direction => 1;

    public void OnClick_UserName()
    {
        if (SenderName(Line!).links is [{ info: ChatCharacterInfo sender }])
            UtilCode.ShowLinkPopup(sender, isUnique: false);
    }

    public void OnClick_Follow() => Manager.FollowHelpPlayer(Line!.index);

    protected override void Show(ChatClass chat, ChatCache cache)
    {
        base.Show(chat, cache);
        m_UserName.Color = cache.userNameColor;
        m_UserNameLink.Width = cache.timePosX + m_Time.Box.Width - m_Tag.Box.Place.X;
        m_FollowButton.Owner.Active = chat.IsShowPlayerHelpBtn;
        if (!chat.IsShowPlayerHelpBtn)
            return;

        SetX(m_FollowButton, cache.followPlayerPosX);
        GameResourceManager.instance.GetSpriteFromPoolAsync(
            chat.chat.message.type == ChatMessageType.GENOCIDE_DUNGEON_SUPPORT ? "Menu_ChatGenocideFollow" : "Menu_BoardFollow", m_FollowIcon);
    }

    protected override string FullNameOf(ChatClass chat) =>
        chat.IsDomainGroupMatchChat || chat.chat.sender.guildName is null or "" ? base.FullNameOf(chat) : $"<color=#5fe544>[{chat.chat.sender.guildName}]</color> {chat.chat.sender.charNick}";

    /// <summary>Without the guild in the chat of that very guild. The time stays where it is in other chats.</summary>
    protected override string NameOf(ChatClass chat) =>
        chat is { tabType: ChatTabType.GUILD, IsDomainGroupMatchChat: false }
        && PlayerSide.Player is var player && player.Exists() && player.CharacterData.GuildName == chat.chat.sender.guildName
            ? chat.chat.sender.charNick
            : FullNameOf(chat);

    protected override Vector2 FollowButtonSize(ChatClass chat) => chat.IsShowPlayerHelpBtn ? m_FollowButton.Size + new Vector2(m_Spacing, 0) : Vector2.Zero;
}

/// <summary>The player's own line, at the right.</summary>
public sealed class UI_Chat_TextBalloon_Me : ChatBalloonView
{
    protected override float Direction => -1;
}
