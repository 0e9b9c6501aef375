using Engine;

/// <summary>The player behind a party's line. A click looks him up.</summary>
public sealed class ChatPartyPlayer : BComponent
{
    private ChatPartyCharacterInfo? m_shown;

    public Image m_Colosseum;
    public Label m_Level, m_UserName, m_Attack, m_Defence;

    public void Show(ChatPartyCharacterInfo player)
    {
        (m_shown, m_Level.Text, m_UserName.Text) = (player, $"Lv{player.lv}", player.nick);
        (m_Attack.Text, m_Defence.Text) = (UtilCode.UnitPoint(player.atk), UtilCode.UnitPoint(player.def));
        m_Colosseum.Sprite = UtilCode.GetColosseumSprite((int)player.arenaColosseumLeagueIndex, player.realm);
        m_Colosseum.Owner.Active = m_Colosseum.Sprite is not null;
    }

    public void OnClick_UserName() => UtilCode.ShowLinkPopup(m_shown, isUnique: false);
}

/// <summary>A line that presents a player to a party, or a party's leader to the others.</summary>
public abstract class ChatPartyView : ChatLineView
{
    public ChatPartyPlayer m_Player;

    protected override float CacheChat(ChatClass chat, ChatCache cache) => rectTransform.Height;

    protected override void Show(ChatClass chat, ChatCache cache) => m_Player.Show(chat.PartyCharacterInfo!);
}

/// <summary>A request to join the player's party, in the conversation with the one who asks.</summary>
public sealed class UI_Chat_WhisperPartyList : ChatPartyView
{
    public Image m_Job;

    public void OnClick_Answer(bool accept) => PacketFlow_Party.CS_PartyPlayJoinAccept(Line!.PartyCharacterInfo!.userNo, accept);

    protected override void Show(ChatClass chat, ChatCache cache)
    {
        base.Show(chat, cache);
        m_Job.Sprite = UtilCode.GetIconByCharacterClassEmblem((int)(Manager.m_Whisper?.charInfo.charIndex ?? 0));
    }
}

/// <summary>A party that looks for members.</summary>
public sealed class UI_Chat_PartyPRList : ChatPartyView
{
    private bool m_IsForecedInteractiveNone;

    public Label m_Title;
    public Button m_ViewButton;

    /// <param name="forced">Keeps the button off even for a player without a party.</param>
    public void ResetButton(bool forced) => m_ViewButton.Interactable = !(m_IsForecedInteractiveNone = forced) && !PartyManager.instance.HasPlayerParty;

    public void OnClick_View()
    {
        if (Line is { PartyKey: not 0 and var party })
            Manager.OnPartyPRViewClicked(party);
    }

    protected override void Show(ChatClass chat, ChatCache cache)
    {
        base.Show(chat, cache);
        m_Title.Text = chat.textChat.text;
        ResetButton(m_IsForecedInteractiveNone);
    }

    /// <summary>The player may join or leave a party while he looks at the line.</summary>
    protected override void EachFrame() => ResetButton(m_IsForecedInteractiveNone);
}
