/*
 * Fills a fixed set of rows with the party for the battlefield. Init joins members, taken as
 * accepted, and open invitations, taken as waiting, into one list and deals it out to the rows in
 * order. Each row shows the emblem, the name and the sign for its state.
 */
using Engine;

/// <summary>Who comes along to the battlefield, and who has yet to answer.</summary>
[PlainTemplate(false)]
public sealed class UI_BattleField_PartyInvite : UIBase
{
    public UI_BattleField_PartyInviteItem[] m_PartyInviteItems = [];

    public void Init(List<PartyPlayMember> partyPlayMembers, List<PartyPlayInvite> partyPlayRequests)
    {
        // The pairing below reaches just as many rows as there are players, so the others must be
        // switched off beforehand.
        foreach (var item in m_PartyInviteItems)
            item.Off();
        (PartyPlayer Player, PartyInviteState State)[] players =
        [
            .. partyPlayMembers.Select(static member => (member.player, PartyInviteState.Accept)),
            .. partyPlayRequests.Select(static invitation => (invitation.player, PartyInviteState.Waiting)),
        ];
        // Members come first, so if rows run short it is the last invitations that go unseen.
        foreach (var (item, (player, state)) in m_PartyInviteItems.Zip(players))
            item.Init(player, state);
    }
}

public enum PartyInviteState
{
    None = 0,
    Waiting = 1,
    Accept = 2,
    Refusal = 3,
}

public sealed class UI_BattleField_PartyInviteItem : BComponent
{
    public Image m_JobImage;
    public Label m_NickText;

    /// <summary>One of them says what he has answered.</summary>
    public SceneObject m_WaitingImage, m_AcceptImage, m_RefusalImage;

    public PartyPlayer partyPlayer { get; private set; }

    public void Init(PartyPlayer player, PartyInviteState state)
    {
        partyPlayer = player;
        m_JobImage.Sprite = UI_PartyUserRow.GetEmblem((int)player.charIndex, "_InGame");
        m_NickText.Text = player.charNick;
        // At most one sign is lit; None lights none of them.
        m_WaitingImage.Active = state == PartyInviteState.Waiting;
        m_AcceptImage.Active = state == PartyInviteState.Accept;
        m_RefusalImage.Active = state == PartyInviteState.Refusal;
        Owner.Active = true;
    }

    public void Off() => Owner.Active = false;
}
