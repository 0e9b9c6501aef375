/*
 * Decides what stands below the chat list. RefreshBottomButton turns the tab into a state, and
 * SetBottomButtonsVisible turns the state into the input, the warning, the buttons and their grey
 * twins. The help button and the pause between recruiting messages also change with time, so the
 * window's EachFrame updates both. It counts the pause before it checks whether the view is shown,
 * so a hidden view does not stop it.
 */
using Engine;

// The input and the buttons below the list. A button that cannot be used has a grey twin in its place.
public sealed partial class UI_Chat
{
    private const float QuickPartyPRDelay = 20;

    private int m_ChatSendOpenChannelLevelMin;
    private bool m_IsField;
    private bool m_IsQuickPartyPRUse = true;
    private float m_QuickPartyPRUseDelayCurrent;
    /// <summary>
    /// Starts at a value that no countdown gives, so that the first update writes the text even
    /// when 0 seconds remain.
    /// </summary>
    private int m_shownHelpSeconds = -1;

    public Label m_inputFieldWarning, m_PlayerHelpCooltimeText;
    public SceneObject m_VoiceChat, m_VoiceChatDisable, m_QuickChat, m_QuickChatDisable, m_PlayerHelp, m_PlayerHelpDisable;
    public SceneObject m_QuickPartyPR, m_QuickPartyPRDisable, m_CreateParty, m_CreatePartyDisable;

    /// <summary>The buttons of the list of partners.</summary>
    public SceneObject m_Whisper;

    public enum BottomButtonState
    {
        Normal = 0,
        WhisperList = 1,
        PartyDisable = 2,
        SquadDisable = 3,
        GuildDisable = 4,
        OpenDisable = 5,
        InviteParty = 6,
    }

    public void RefreshBottomButton(ChatTabType tab) => SetBottomButtonsVisible(GetBottomButtonState(tab));

    /// <summary>
    /// Begins the pause: the recruiting button stays grey until more than QuickPartyPRDelay seconds
    /// have been counted.
    /// </summary>
    public void OnUseQuickPartyPRMessage() => SetQuickPartyPRUse(false);

    public void OnClickQuickChat() => Manager.ShowQuickChat(m_QuickChatRect);

    public void OnClickQuickPartyPR() => Manager.ShowQuickPartyPR(m_QuickPartyPRRect);

    public void OnClickCreateParty()
    {
        if (PartyManager.instance.HasPlayerParty)
            return;

        // The invite popup opens at once, without waiting for an answer to the request.
        PacketFlow_Party.CS_PartyPlayCreate();
        UIManager.instance.New<UI_PartyInvitePopup>().SetPartyInviteUI();
    }

    public void OnClick_PlayerHelp() => Manager.SendPlayerHelp(Manager.m_TabType);

    /// <summary>
    /// The arms are tried from the top, and a tab whose guard fails ends at Normal. With a minimum
    /// level of 10, a player of level 8 gets OpenDisable on the open tab and one of level 10 gets
    /// Normal, as does a player who does not exist yet.
    /// </summary>
    private BottomButtonState GetBottomButtonState(ChatTabType tab) => tab switch
    {
        ChatTabType.OPEN when PlayerSide.Player is var player && player.Exists() && player.CharacterData.Level < m_ChatSendOpenChannelLevelMin => BottomButtonState.OpenDisable,
        ChatTabType.GUILD when !Manager.CanUseTab(tab) => BottomButtonState.GuildDisable,
        ChatTabType.PARTY when !Manager.CanUseTab(tab) => BottomButtonState.PartyDisable,
        ChatTabType.SQUAD when !Manager.CanUseTab(tab) => BottomButtonState.SquadDisable,
        ChatTabType.WHISPER => BottomButtonState.WhisperList,
        ChatTabType.INVITEPARTY => BottomButtonState.InviteParty,
        _ => BottomButtonState.Normal,
    };

    private void SetBottomButtonsVisible(BottomButtonState state)
    {
        var warning = WarningOf(state);
        (m_inputFieldWarning.Owner.Active, m_inputFieldWarning.Text) = (warning is not null, warning ?? "");
        // The input, voice and quick chat belong to the Normal state alone. An opened whisper gets
        // them because WhisperSelected asks for that state directly, past the tab's own
        // WhisperList.
        m_inputField.Owner.Active = m_VoiceChat.Active = m_QuickChat.Active = state == BottomButtonState.Normal;
        m_Whisper.Active = state == BottomButtonState.WhisperList;

        var recruits = state == BottomButtonState.InviteParty;
        (m_VoiceChatDisable.Active, m_QuickChatDisable.Active) = (warning is not null || recruits, warning is not null);

        var parties = PartyManager.instance;
        // Leading the party is not enough during the pause. On the recruiting tab exactly one of
        // button and twin is shown; on other tabs both are hidden.
        var canRecruit = parties.IsPlayerMasterOfParty && m_IsQuickPartyPRUse;
        (m_QuickPartyPR.Active, m_QuickPartyPRDisable.Active) = (recruits && canRecruit, recruits && !canRecruit);
        (m_CreateParty.Active, m_CreatePartyDisable.Active) = (recruits && !parties.HasPlayerParty, recruits && parties.HasPlayerParty);
        UpdatePlayerHelp();
    }

    private string? WarningOf(BottomButtonState state) => state switch
    {
        BottomButtonState.PartyDisable => TextEnum.UI_CHAT_WARNING_PARTY_FIRST.Text(),
        BottomButtonState.SquadDisable => TextEnum.CHAT_MESSAGE_29.Text(),
        BottomButtonState.GuildDisable => TextEnum.UI_CHAT_WARNING_GUILD_FIRST.Text(),
        BottomButtonState.OpenDisable => m_ChatSendOpenChannelLevelMin + TextEnum.UI_CHAT_WARNING_LEVEL.Text(),
        _ => null,
    };

    private void UpdatePlayerHelp()
    {
        var remaining = Manager.PlayerHelpRemainTime;
        // The pattern after "is" covers all three tabs, so the finished cooldown and the field
        // scene are required for each of them.
        m_PlayerHelp.Active = remaining <= 0 && m_IsField && Manager.m_TabType is ChatTabType.OPEN or ChatTabType.NORMAL or ChatTabType.GUILD;
        m_PlayerHelpDisable.Active = !m_PlayerHelp.Active;

        // Rounded up, so that 0.2 seconds still show as 1 and the text empties only when the time
        // is over. A negative rest counts as 0.
        var seconds = (int)MathF.Ceiling(Math.Max(remaining, 0));
        if (seconds != m_shownHelpSeconds)
            m_PlayerHelpCooltimeText.Text = (m_shownHelpSeconds = seconds) > 0 ? UtilCode.ConvertToSimpleTimeString(seconds) : "";
    }

    private void UpdateQuickPartyPRDelay()
    {
        // The time is added only while the button is blocked, since the first condition cuts off
        // the second.
        if (!m_IsQuickPartyPRUse && (m_QuickPartyPRUseDelayCurrent += Clock.Delta) > QuickPartyPRDelay)
            SetQuickPartyPRUse(true);
    }

    private void SetQuickPartyPRUse(bool canUse)
    {
        (m_IsQuickPartyPRUse, m_QuickPartyPRUseDelayCurrent) = (canUse, 0);
        // Other tabs hide both the button and its twin, so nothing needs redrawing there; choosing
        // the recruiting tab later reads the new flag.
        if (Manager.m_TabType == ChatTabType.INVITEPARTY)
            SetBottomButtonsVisible(BottomButtonState.InviteParty);
    }
}
