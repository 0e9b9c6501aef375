/*
 * Lets the player type a chat room number and moves the chat there on OK. Show fetches or creates
 * the box, activates it and has UpdateView write the current room and the allowed range from
 * ChatManager. While the player types, KeepRoom rewrites the field, and OnClick_Ok reads whatever
 * the field holds then.
 */
using System.Globalization;
using Engine;

/// <summary>Changes the room of the open chat.</summary>
public sealed class UI_BMessageBox_ChannelChange : UIPopup
{
    public Label m_CurrentChannel;
    public Label m_TotalChannel;
    public TextInput m_inputField;

    public static void Show() => UIManager.instance.GetOrNewAsync<UI_BMessageBox_ChannelChange>(static (_, screen) =>
    {
        screen.SetActiveObject(true);
        ((UI_BMessageBox_ChannelChange)screen).UpdateView();
    });

    public override void OnAwake() => m_inputField.OnChange.Add(KeepRoom);

    public void UpdateView()
    {
        var chat = ChatManager.instance;
        m_CurrentChannel.Text = chat.m_RoomNo.ToString(CultureInfo.InvariantCulture);
        m_TotalChannel.Text = TextDataTable.instance.GetTextFormat(
            TextEnum.UI_BMESSAGEBOX_CHANNELCHANGE_ALL_CHANNEL_FORMAT, ChatManager.m_RoomNoMin, ChatManager.m_RoomNoMax);
    }

    public void OnClick_Ok()
    {
        ChatManager.instance.ChangeRoomNo(NumberIn(m_inputField.Text));
        Close();
    }

    public void OnClick_Cancel() => Close();

    protected override void WhenStarted() => m_inputField.Select();

    /// <summary>Leaves the number of a room that there is.</summary>
    private void KeepRoom(string text)
    {
        // An empty field is left alone, or the player could not delete the old number before
        // typing a new one.
        if (text.Length == 0)
            return;

        var chat = ChatManager.instance;
        // Drops what is not a digit, then cuts to the longest number allowed before parsing. "a7"
        // is read as 7, while "abc" leaves no digits, is read as 0 and is clamped into the range.
        var digits = string.Concat(text.Where(char.IsAsciiDigit).Take(ChatManager.m_RoomNoMaxDigitNumber));
        m_inputField.Text = Math.Clamp(NumberIn(digits), ChatManager.m_RoomNoMin, ChatManager.m_RoomNoMax).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Gives 0 for text that is no int, so OK on an empty field passes 0 to ChangeRoomNo.
    /// </summary>
    private static int NumberIn(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
