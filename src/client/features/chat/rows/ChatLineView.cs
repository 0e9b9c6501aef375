/*
 * Turns chat lines into rows: a base that measures and draws, a view for plain text such as system
 * messages and dates, one for the small chat, and the button for voice lines. Callers enter
 * through UpdateView, which fills the line's cache by CacheChat if needed and, unless only the
 * height is wanted, hands that cache to Show. The cache belongs to the line and not to the view,
 * so a view can measure lines that it does not show.
 */
using Engine;

/// <summary>Shows lines of one kind. A line is measured once, into its cache; showing it only applies that.</summary>
public abstract class ChatLineView : BComponent
{
    /// <summary>
    /// The line's own count of showings as it stood when this view last drew it. If one view draws
    /// a line as 1 and another then draws it as 2, the first finds 1 against 2 and draws again.
    /// </summary>
    private int m_Shows;

    public float m_SpacingBottom = 14;

    /// <summary>The line that it shows.</summary>
    protected ChatClass? Line { get; private set; }

    protected static ChatManager Manager => ChatManager.instance;

    /// <summary>Gives the height of the line's row.</summary>
    public float UpdateView(ChatClass chat, bool justCalcHeight)
    {
        var cache = CacheOf(chat);
        // Clearing isCached makes the line be measured again, but does not by itself make a view
        // that already shows it draw the new values; ForceUpdate does that.
        if (!cache.isCached)
            (cache.height, cache.isCached) = (UtilCode.GetChatHeight(CacheChat(chat, cache) + m_SpacingBottom), true);
        if (!justCalcHeight && (chat != Line || cache.Shows != m_Shows || cache.ForceUpdate))
        {
            (Line, m_Shows, cache.ForceUpdate) = (chat, ++cache.Shows, false);
            Show(chat, cache);
        }
        return cache.height;
    }

    /// <summary>The sender's name, with the link to him.</summary>
    protected static TextChatString SenderName(ChatClass chat) => NounSubstitutionUtil.instance.Do(UtilCode.MakeChatLinkString(chat.chat.sender));

    protected static string ServerNameOf(ChatClass chat) => DomainManager.instance.GetServerNameByCharacterNumber(chat.chat.sender.charNo);

    protected static void SetX(Component part, float x) => Box.Of(part.Owner).Place = Box.Of(part.Owner).Place with { X = x };

    /// <summary>
    /// The small chat overrides this with a second cache, since the same line has another text and
    /// height there.
    /// </summary>
    protected virtual ChatCache CacheOf(ChatClass chat) => chat.cache;

    /// <summary>Fills the cache and gives the height of what is shown.</summary>
    protected abstract float CacheChat(ChatClass chat, ChatCache cache);

    protected abstract void Show(ChatClass chat, ChatCache cache);
}

/// <summary>The button that plays a voice line or stops it.</summary>
public sealed class ChatVoicePanel : BComponent
{
    private long m_VoiceNo;

    public SceneObject m_Play, m_Stop;
    public Label m_Length;

    /// <summary>Hides for any other line.</summary>
    public void Show(ChatClass chat, ChatCache cache)
    {
        (Owner.Active, m_Play.Active, m_Stop.Active) = (chat.IsVoice, !chat.IsPlaying, chat.IsPlaying);
        (m_VoiceNo, m_Length.Text) = (chat.voiceInfo.voiceNo, cache.voiceChatTime);
    }

    public void OnClick()
    {
        LatePresses.TakeAsOne();
        ChatManager.instance.ToggleVoicePlaying(m_VoiceNo);
    }
}

/// <summary>A line without a balloon: what the system says, an announcement, a date.</summary>
public sealed class UI_Chat_Text : ChatLineView
{
    public TextChat m_Contents;
    public Label m_Date;
    public Button m_GreetingButton;
    public SceneObject m_GreetingIndicator;

    public void OnClick_Greeting()
    {
        if (Line is not GuildGreetingChatClass greeting)
            return;

        // The answer may come when the row is gone or shows another line. The flag is therefore
        // set on the line itself, where a later Show finds it, and the button is touched only if
        // this view still shows that line.
        PacketFlow_Guild.Send_CS_GuildMemberGreeting(greeting.chat.sender.charNo, _ =>
        {
            greeting.GreetingSended = true;
            if (this.Exists() && Line == greeting)
                ShowGreeting(greeting);
        });
    }

    protected override float CacheChat(ChatClass chat, ChatCache cache)
    {
        // A date fills only the time and leaves the contents unset, which makes Show stop before
        // the text.
        if (chat.IsDate)
            return m_Date.Measure(cache.time = UtilCode.GetChatDateString(chat)).Y;

        var text = new TextChatString(UtilCode.GetChatTag(chat)) { IsUnique = chat.IsUnique };
        if (chat.chat.message.type != ChatMessageType.SYSTEM && SenderName(chat) is var name && !name.IsEmpty())
        {
            text.InsertBack(" <color=#afafaf>");
            text.InsertBack(name);
            text.InsertBack("</color>");
        }
        text.InsertBack(" ");
        text.InsertBack(chat.textChat);

        var button = chat is GuildGreetingChatClass ? Box.Of(m_GreetingButton.Owner).Size : default;
        // The left indent is kept free on the right as well, and a greeting also leaves room for
        // its button: a row of 600 with an indent of 10 and a button of 120 gives the text 600 -
        // 20 - 120 = 460.
        m_Contents.SetLimitWidthForced(rectTransform.Width - 2 * m_Contents.Box.Place.X - button.X);
        (cache.contents, cache.contentsColor) = (m_Contents.GetTextChatContents(text, useOnlyEmoticon: false), UtilCode.GetChatTagColor(chat));
        return Math.Max(cache.contentsHeight = m_Contents.Measure(cache.contents.text).Y, button.Y);
    }

    protected override void Show(ChatClass chat, ChatCache cache)
    {
        (m_Date.Owner.Active, m_Date.Text, m_Contents.Owner.Active) = (chat.IsDate, cache.time, !chat.IsDate);
        // Comes before the return below, so that a date also hides the button left by a greeting.
        ShowGreeting(chat as GuildGreetingChatClass);
        if (cache.contents is null)
            return;

        m_Contents.Color = cache.contentsColor;
        m_Contents.SetText(cache.contents, null);
    }

    private void ShowGreeting(GuildGreetingChatClass? greeting)
    {
        (m_GreetingButton.Owner.Active, m_GreetingButton.Interactable) = (greeting is not null, greeting is { GreetingSended: false });
        m_GreetingIndicator.Active = greeting is { GreetingSended: false, UseIndicator: true };
    }
}

/// <summary>A line of the small chat: tag, name and words as one text.</summary>
public sealed class UI_Chat_Text_Small : ChatLineView
{
    public TextChat m_Contents;
    public ChatVoicePanel m_Voice;

    protected override ChatCache CacheOf(ChatClass chat) => chat.cacheSimple;

    protected override float CacheChat(ChatClass chat, ChatCache cache)
    {
        var tagColor = UtilCode.GetChatTagColor(chat);
        var text = new TextChatString($"<color={UtilCode.ConvertColorToHex(tagColor)}>{UtilCode.GetChatTag(chat)}</color>") { IsUnique = chat.IsUnique };
        var name = chat.chat.message.type == ChatMessageType.SYSTEM ? new("") : SenderName(chat);
        if (!name.IsEmpty())
        {
            text.InsertBack($" <color={UtilCode.ConvertColorToHex(UtilCode.GetChatUserNameColor(chat))}>{(chat.IsDomainGroupMatchChat ? $"[{ServerNameOf(chat)}]" : "")}");
            text.InsertBack(name);
            text.InsertBack("</color> ");
        }
        // A voice line ends after the name; its panel is put at voicePosX, right behind the text.
        if (!chat.IsVoice)
        {
            text.InsertBack(": ");
            text.InsertBack(chat.textChat);
        }

        (cache.contents, cache.contentsColor) = (m_Contents.GetTextChatContents(text, useOnlyEmoticon: false), UtilCode.GetChatContentsColor(chat, tagColor));
        (cache.voicePosX, cache.voiceChatTime) = (m_Contents.Box.Place.X + cache.contents.maxWidth, UtilCode.GetMinSecString(chat.voiceInfo.voiceMs));
        // Places run downwards as negative numbers, so subtracting the text's Y adds the gap above
        // it: a text 30 high at -6 gives 36.
        return (cache.contentsHeight = m_Contents.Measure(cache.contents.text).Y) - m_Contents.Box.Place.Y;
    }

    protected override void Show(ChatClass chat, ChatCache cache)
    {
        m_Contents.Color = cache.contentsColor;
        // The callback clears m_ToShowChat when it is told of a link and sets it otherwise.
        m_Contents.SetText(cache.contents!, static isLink => Manager.m_ToShowChat = !isLink);
        m_Voice.Show(chat, cache);
        SetX(m_Voice, cache.voicePosX);
    }
}
