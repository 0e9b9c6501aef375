/*
 * Lets the player spend a ticket item on a new name for the character or the guild. Show checks
 * the item, and Init takes the mode from its subtype; that mode then decides the texts, the
 * request and which reply is heeded. A click asks for confirmation, OnChangeConfirm sends the name
 * with the ticket's serial, and the OnRecvChange for that mode closes the popup or shows the
 * refusal.
 */
using Engine;

/// <summary>Renames the character or the guild for a ticket. The server checks the name.</summary>
public sealed class UI_NameChangePopup : UIPopup, IGuildWindow
{
    public enum Mode
    {
        nick,
        guild,
    }

    public TextInput m_input;
    public Label m_textAlert, m_textDesc, m_textInputDesc, m_textSended;

    private InvenItemClient? m_item;
    private string m_sended_text = "";

    public Mode mode { get; private set; }
    bool IGuildWindow.IsAboutGuild => mode == Mode.guild;

    /// <summary>
    /// The pattern also fails for null, so Show may pass item! on once this has returned true.
    /// </summary>
    public static bool IsValid(InvenItemClient? item) => item is { itemData.IsChangeNameItem: true };

    /// <returns>False for an item that renames nothing.</returns>
    public static bool Show(InvenItemClient? item)
    {
        if (!IsValid(item))
            return false;

        UIManager.instance.GetOrNew<UI_NameChangePopup>().Init(item!);
        return true;
    }

    public void Init(InvenItemClient item)
    {
        m_item = item;
        // Every subtype but the guild one ends up as nick, so a caller that skips Show has to test
        // IsValid itself.
        mode = item.itemData.SubType == E_ITEM_SUB_TYPE.USE_ITEM_GUILD_NAME_CHANGE ? Mode.guild : Mode.nick;
        m_textInputDesc.Text = (mode == Mode.nick ? TextEnum.ITEM_CHANGETICKET_MSG_04 : TextEnum.ITEM_CHANGETICKET_MSG_06).Text();
        m_textDesc.Text = (mode == Mode.nick ? TextEnum.ITEM_CHANGETICKET_MSG_05 : TextEnum.ITEM_CHANGETICKET_MSG_07).Text();
        if (mode == Mode.guild && m_input.Placeholder is Label hint)
            hint.Text = TextEnum.GuildSearchInformation_20136.Text();
        // A popup that is used again would otherwise still show the last refusal and the name it
        // was about.
        m_textAlert.Text = m_textSended.Text = m_sended_text = "";
        m_input.CharacterLimit = UI_EnterName.MaxLength;
        m_input.Select();
    }

    public void OnClickChange()
    {
        var question = mode == Mode.nick ? TextEnum.ITEM_CHANGETICKET_MSG_25 : TextEnum.ITEM_CHANGETICKET_MSG_26;
        UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK.Text(), question.Text(m_input.Text)).OnOK = OnChangeConfirm;
    }

    public void OnChangeConfirm()
    {
        if (m_item is not { } ticket)
            return;

        // Kept because the input can change before the reply comes, and ShowRefusal empties it.
        m_sended_text = m_input.Text;
        if (mode == Mode.nick)
            PacketFlow.Send_CS_CharacterNickChange(m_sended_text, ticket.serial);
        else
            PacketFlow_Guild.Send_CS_GuildChangeName(m_sended_text, ticket.serial);
    }

    public void OnRecvChange(SC_CharacterNickChange reply)
    {
        // A character reply says nothing about a guild request, so it must not close the popup in
        // guild mode.
        if (mode != Mode.nick)
            return;

        if (reply.eResult == E_RESULT.SUCCESSED)
            Close();
        else
            ShowRefusal($"<color=#EC2323>{UI_EnterName.DescribeRefusal(reply.eResult)}</color>");
    }

    public void OnRecvChange(SC_GuildChangeName reply)
    {
        if (mode != Mode.guild)
            return;

        if (reply.result == E_RESULT.SUCCESSED)
            Close();
        else
            ShowRefusal(GuildRefusal(reply.result).Text());
    }

    private static TextEnum GuildRefusal(E_RESULT result) => result switch
    {
        E_RESULT.FAILED_INVALID_STRING or E_RESULT.FAILED_FORBIDDEN_KEYWORD => TextEnum.ITEM_CHANGETICKET_MSG_09,
        E_RESULT.FAILED_GUILD_NAME_ALREADY_EXIST => TextEnum.ITEM_CHANGETICKET_MSG_10,
        _ => TextEnum.FAILED_SKILL_FAILED_SYSTEM,
    };

    /// <summary>
    /// The refused name moves to its own label, and the input is emptied and selected for the next
    /// try.
    /// </summary>
    private void ShowRefusal(string reason)
    {
        (m_textAlert.Text, m_textSended.Text, m_input.Text) = (reason, m_sended_text, "");
        m_input.Select();
    }
}
