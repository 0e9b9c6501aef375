/*
 * Loads the voice, chat, push and kill or death message choices into their controls, and stores
 * each change as it is made. The voice switches only write to Configuration, while the small chat
 * ones also have ChatManager rebuild or resize its window. The push choice lives in the platform
 * object. The two message lists are filled by ShowMessages for the selected character, and their
 * choice goes both to the server and to the account's local data.
 */
using Engine;

/// <summary>What the player hears of others: voices, the small chat window, and what the character says when it kills or dies.</summary>
public sealed class UI_ConfigurationNotification : UIBase
{
    public Toggle m_AutoVoiceFriend;
    public Toggle m_AutoVoiceGuild;
    public Toggle m_AutoVoiceParty;
    public Toggle m_AutoVoiceNormal;
    public Toggle m_AutoVoiceSquad;
    public Toggle m_SimpleChatContentsOpen;
    public Toggle m_SimpleChatContentsGuild;
    public Toggle m_SimpleChatContentsParty;
    public Toggle m_SimpleChatContentsNormal;
    public Toggle m_SimpleChatContentsSquad;
    public OnOffPair m_ChatSimpleMinimize;

    /// <summary>Seen on devices that get messages while the game is closed.</summary>
    public OnOffPair m_AlertReceiving;
    public DropDown m_killMessage;
    public DropDown m_deadMessage;

    public override void OnAwake()
    {
        // The switches are set without notification, so that opening the page does not run the
        // OnCheck handlers, which would store the values again and rebuild the chat five times.
        m_AutoVoiceFriend.Switch(Configuration.AutoVoiceFriend, notify: false);
        m_AutoVoiceGuild.Switch(Configuration.AutoVoiceGuild, notify: false);
        m_AutoVoiceParty.Switch(Configuration.AutoVoiceParty, notify: false);
        m_AutoVoiceNormal.Switch(Configuration.AutoVoiceNormal, notify: false);
        m_AutoVoiceSquad.Switch(Configuration.AutoVoiceSquad, notify: false);
        m_SimpleChatContentsOpen.Switch(Configuration.SimpleChatContentsOpen, notify: false);
        m_SimpleChatContentsGuild.Switch(Configuration.SimpleChatContentsGuild, notify: false);
        m_SimpleChatContentsParty.Switch(Configuration.SimpleChatContentsParty, notify: false);
        m_SimpleChatContentsNormal.Switch(Configuration.SimpleChatContentsNormal, notify: false);
        m_SimpleChatContentsSquad.Switch(Configuration.SimpleChatContentsSquad, notify: false);
        m_ChatSimpleMinimize.Show(Configuration.ChatSimpleMinimize);
        m_AlertReceiving.Show(PlatformZelqo.instance.PushAgree);
        // Hidden on anything but a handheld device, although its state has been set either way.
        m_AlertReceiving.SetActiveObject(Device.IsHandheld);

        var chosen = UserDataStorage.AccountLocalInfo;
        // Kill and death messages have separate lists and separate remembered choices; a choice of
        // one says nothing about the other.
        ShowMessages(m_killMessage, PkMessageData.MessageType.Kill, chosen.KillMessageIndex);
        ShowMessages(m_deadMessage, PkMessageData.MessageType.Dead, chosen.DeadMessageIndex);
    }

    public void OnCheck_AutoVoiceFriend(bool isOn) => Configuration.AutoVoiceFriend = isOn;
    public void OnCheck_AutoVoiceGuild(bool isOn) => Configuration.AutoVoiceGuild = isOn;
    public void OnCheck_AutoVoiceParty(bool isOn) => Configuration.AutoVoiceParty = isOn;
    public void OnCheck_AutoVoiceNormal(bool isOn) => Configuration.AutoVoiceNormal = isOn;
    public void OnCheck_AutoVoiceSquad(bool isOn) => Configuration.AutoVoiceSquad = isOn;

    public void OnCheck_SimpleChatContentsOpen(bool isOn)
    {
        // Stored before the rebuild, so that the small chat is built again with the new choice
        // already in place. The four handlers below keep the same order.
        Configuration.SimpleChatContentsOpen = isOn;
        ChatManager.instance.RebuildChatsSimple();
    }

    public void OnCheck_SimpleChatContentsGuild(bool isOn)
    {
        Configuration.SimpleChatContentsGuild = isOn;
        ChatManager.instance.RebuildChatsSimple();
    }

    public void OnCheck_SimpleChatContentsParty(bool isOn)
    {
        Configuration.SimpleChatContentsParty = isOn;
        ChatManager.instance.RebuildChatsSimple();
    }

    public void OnCheck_SimpleChatContentsNormal(bool isOn)
    {
        Configuration.SimpleChatContentsNormal = isOn;
        ChatManager.instance.RebuildChatsSimple();
    }

    public void OnCheck_SimpleChatContentsSquad(bool isOn)
    {
        Configuration.SimpleChatContentsSquad = isOn;
        ChatManager.instance.RebuildChatsSimple();
    }

    public void OnClick_ChatSimpleMinimize()
    {
        // The assignment yields the flipped value, which the button shows; the window is resized
        // only after the option is stored.
        m_ChatSimpleMinimize.Show(Configuration.ChatSimpleMinimize = !Configuration.ChatSimpleMinimize);
        ChatManager.instance.ResizeChatSimpleRectByOption();
    }

    public void OnClick_ChatBlockList() => ChatManager.instance.OnClick_ChatBlockList();

    public void OnClick_AlertReceiving()
    {
        var platform = PlatformZelqo.instance;
        // The flag is flipped and shown first, then the new value is passed on through
        // SetPushAgreement.
        m_AlertReceiving.Show(platform.PushAgree = !platform.PushAgree);
        platform.SetPushAgreement(platform.PushAgree);
    }

    /// <summary>The server says them to whom they concern; this device remembers them for the character.</summary>
    public void OnPkMessageChanged()
    {
        // Both choices are sent and remembered together, whichever of the two lists was changed.
        PacketFlow.Send_CS_LocalSettingUpdate(m_killMessage.Value, m_deadMessage.Value);
        var chosen = UserDataStorage.AccountLocalInfo;
        (chosen.KillMessageIndex, chosen.DeadMessageIndex) = (m_killMessage.Value, m_deadMessage.Value);
    }

    private static void ShowMessages(DropDown list, PkMessageData.MessageType type, int chosen)
    {
        var table = PkMessageDataTable.instance;
        // A character without messages of this type may give null; an empty list takes its place,
        // so the drop-down is emptied and locked below instead of failing.
        var messages = table.GetMessageListByType(CharacterManager.instance.SelectedCharacterIndex.Value, type) ?? [];
        // ConvertAll keeps the order, so a position in the drop-down is the same position in the
        // message list. The remembered choice depends on that order.
        list.Options = messages.ConvertAll(table.GetMessage);
        // The options must be in place before the choice is set. Setting it silently keeps
        // OnPkMessageChanged from sending to the server what was only loaded.
        list.Set(chosen, notify: false);
        list.ShowCaption();
        list.Interactable = messages.Count > 0;
    }
}
