/*
 * Works in two steps: GetTextChatContents breaks a text into lines and places its pictures and
 * links, and SetText shows such a result, which a caller may keep and show again. The limits on
 * lines and width matter only to the first step. Pictures are child images that are reused from
 * text to text, and a click is matched against the link rectangles of the text last shown.
 */
using System.Numerics;
using Engine;

/// <summary>Shows a text of the chat, with its pictures and links. Laying a text out is costly; showing it again is not.</summary>
public sealed class TextChat : Label
{
    private readonly List<Image> m_EmoticonImgs = [];
    private List<ChatLinkRect>? m_LinkRects;
    private Action<bool>? LinkClicked;
    private bool m_InitClickEvent, m_IsUnique;

    public int m_LimitLine = 99999;

    /// <summary>When negative, the width that the label has at its first layout.</summary>
    public float m_LimitWidth = -1;

    /// <summary>Lays a text out for this label.</summary>
    /// <param name="useOnlyEmoticon">A text that is one emoticon becomes a large picture.</param>
    public TextChatContents GetTextChatContents(TextChatString textChat, bool useOnlyEmoticon)
    {
        InitLimitWidth();
        var contents = UtilCode.GetTextChatContents(textChat, this, m_LimitLine, m_LimitWidth, useOnlyEmoticon);
        contents.IsUnique = textChat.IsUnique;
        // Shifts the places inside the contents themselves, so it runs once per layout and not in
        // SetText, where showing a text again would shift them again.
        InitRightAlignment(contents);
        return contents;
    }

    /// <summary>Shows a text and takes its size.</summary>
    /// <param name="linkClicked">Told after a click whether it hit a link.</param>
    public void SetText(TextChatContents contents, Action<bool>? linkClicked)
    {
        // Has to come before the box takes the size of the text, or a later layout would take that
        // size for its limit.
        InitLimitWidth();
        InitClickEvent();
        (Wrap, Text, Box.Size) = (false, contents.text, Measure(contents.text));
        (m_LinkRects, m_IsUnique, LinkClicked) = (contents.linkRects, contents.IsUnique, linkClicked);
        AddEmoticons(contents);
    }

    public void ResetText()
    {
        (Text, m_LinkRects, m_IsUnique, LinkClicked) = ("", null, false, null);
        HideEmoticons(0);
    }

    public void SetUnique(bool isUnique) => m_IsUnique = isUnique;

    public void SetLimitLineForced(int lines) => m_LimitLine = lines;

    public void SetLimitWidthForced(float width) => m_LimitWidth = width;

    public bool IsRightAlignment() => Align is Align.TopRight or Align.Right or Align.BottomRight;

    private void InitLimitWidth()
    {
        if (m_LimitWidth < 0)
            m_LimitWidth = Box.Width;
    }

    private void InitRightAlignment(TextChatContents contents)
    {
        if (!IsRightAlignment())
            return;

        // Moves each place by what its line lacks to the widest: with a widest line of 200, a line
        // of 150 moves its pictures and links 50 to the right.
        foreach (var emoticon in contents.emoticons)
            emoticon.pos.X += contents.maxWidth - emoticon.lineWidth;
        foreach (var link in contents.linkRects)
            link.rect.X += contents.maxWidth - link.lineWidth;
    }

    private void InitClickEvent()
    {
        if (m_InitClickEvent || !TakesHits)
            return;

        // Set only once a button is added, so a label that does not take hits yet is tried again
        // at the next text.
        m_InitClickEvent = true;
        var button = Owner.Add<Button>();
        button.HoverTint = button.PressedTint = button.DisabledTint = Color.White;
        button.OnClick.Add(OnClick_Button);
    }

    private void AddEmoticons(TextChatContents contents)
    {
        var shown = 0;
        foreach (var emoticon in contents.emoticons)
        {
            if (GetEmoticonImg(shown) is var image && !image.Exists())
                break;

            (image.Owner.Active, image.Sprite) = (true, ChatManager.instance.GetEmoticon(emoticon.key));
            (image.Box.Place, image.Box.Size) = (emoticon.pos, new(contents.emoticonWidth));
            shown++;
        }
        // Images left over from a text with more pictures are switched off and kept for later.
        HideEmoticons(shown);
    }

    private Image? GetEmoticonImg(int index)
    {
        if (index < m_EmoticonImgs.Count)
            return m_EmoticonImgs[index];
        if (UIManager.instance.EmoticonProto is var proto && !proto.Exists())
            return null;

        m_EmoticonImgs.Add(proto.Copy(Owner).Get<Image>()!);
        return m_EmoticonImgs[^1];
    }

    private void HideEmoticons(int from)
    {
        for (var i = from; i < m_EmoticonImgs.Count; i++)
            m_EmoticonImgs[i].Owner.Active = false;
    }

    private void OnClick_Button()
    {
        var isLink = ShowLinkPopup();
        LinkClicked?.Invoke(isLink);
    }

    private bool ShowLinkPopup()
    {
        if (CanvasSystem.Running?.Pointers.Active is not [var pointer, ..])
            return false;

        // Turns the pointer into a place counted from the upper left corner, y up, as the
        // rectangles are: in a box 40 high, a click 10 above the bottom has y = -30.
        var point = Box.FromScreen(pointer.Position) - Box.Rect.Min - new Vector2(0, Box.Height);
        return m_LinkRects?.Find(link => link.Contains(point)) is { } hit && UtilCode.ShowLinkPopup(hit.info, m_IsUnique);
    }
}
