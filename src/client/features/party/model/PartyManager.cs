/*
 * Holds the player's party from JoinParty through UpdateParty to LeaveParty and raises an event
 * after each change. A null m_PlayerParty means that he has none, and the properties about the
 * party derive from that. Live replies about another party are shown in a popup and not kept.
 * AskPartyCancel builds the question that precedes leaving, with text and quest handling chosen by
 * reason. On start, the handlers for squads, conflicts and candidates are attached to the events
 * that drive them, and on destruction they are released.
 */
using Engine;
using static PartyTexts;

/// <summary>Owns the player's party, the squads of the scene and the party candidates.</summary>
public sealed partial class PartyManager : SingletonBehaviour<PartyManager>
{
    /// <summary>
    /// FreePlaces counts down from this. Three members and two invited users leave 3 places; a
    /// player without a party takes one himself and leaves 7.
    /// </summary>
    public const int PARTY_MEMBER_MAX_COUNT = 8;

    /// <summary>Why the player is asked before he leaves those he plays with.</summary>
    public enum PartyCancelReason
    {
        OtherContentsStart = 0,
        PartyExitButton = 1,
        DungeonExitButton = 2,
        EnterLobby = 3,
        DungeonPartyRaidExitButton = 4,
        EternalSanctumGuildExit = 5,
        GuildDungeonExitButton = 6,
        EnterChacterChange = 7,
    }

    /// <summary>
    /// Collects what WhenStarted attaches, so that WhenDestroyed can release it in one call.
    /// </summary>
    private readonly Subscriptions m_subscriptions = new();
    private Party? m_PlayerParty;

    public Party? PlayerParty => m_PlayerParty;
    public bool HasPlayerParty => m_PlayerParty is not null;
    public bool IsPlayerMasterOfParty => m_PlayerParty?.IsPlayerMasterOfParty ?? false;
    /// <summary>
    /// The same test as above with the opposite default: without a party the player is no master,
    /// but he may invite and so start one.
    /// </summary>
    public bool CanInviteUserToParty => m_PlayerParty?.IsPlayerMasterOfParty ?? true;

    /// <summary>An invited player holds a place, too.</summary>
    public int FreePlaces => PARTY_MEMBER_MAX_COUNT - (m_PlayerParty is { } party ? party.MemberList.Count + party.InvitedUserList.Count : 1);

    public XAction<Party> OnPlayerJoinParty { get; } = new();
    public XAction<Party> OnUpdatePlayerParty { get; } = new();

    /// <summary>The argument is always null.</summary>
    public XAction<Party?> OnPlayerLeaveParty { get; } = new();

    /// <summary>A listener hears one reply.</summary>
    public XAction<SC_PartyPlayMemberLiveInquiry> OnReceivedPartyLiveInfo { get; } = new();

    public bool IsPlayerPartyMember(long characterNumber) => GetPlayerPartyMember(characterNumber) is not null;

    /// <summary>
    /// Looks among the members only; an invited user does not count. The name has to match exactly,
    /// including case.
    /// </summary>
    public bool IsPlayerPartyMember(string characterNick) => m_PlayerParty?.MemberList.Exists(member => member.CharacterNick == characterNick) ?? false;

    public PartyMember? GetPlayerPartyMember(long characterNumber) => m_PlayerParty?.GetPartyMemberByCharacterNumber(characterNumber);

    /// <summary>The caption of the party button on the entry screens of contents; <see cref="PartyTexts.CaptionPartyButton"/> keeps it true.</summary>
    public string GetPartyMatchButtonText() => (HasPlayerParty ? TextEnum.Party_UI_TITLE_StartParty : TextEnum.Party_UI_InviteParty).Text();

    /// <summary>
    /// Ignored while the player has a party: a report about the present one belongs in UpdateParty,
    /// and another can be joined only after LeaveParty.
    /// </summary>
    public void JoinParty(PartyPlayInfo info)
    {
        if (HasPlayerParty)
            return;

        m_PlayerParty = new();
        // The first update finds no former users and no former master, so it posts no lines about
        // joining, leaving or a new master. The line below is the only one.
        m_PlayerParty.UpdatePartyInfo(info);
        OnPlayerJoinParty.DoEach(m_PlayerParty);
        PostToPartyChat(TextEnum.Party_System_Message_CreateParty);
    }

    /// <summary>
    /// A report that arrives when the player has no party is dropped and does not create one.
    /// </summary>
    public void UpdateParty(PartyPlayInfo info)
    {
        if (m_PlayerParty is null)
            return;

        m_PlayerParty.UpdatePartyInfo(info);
        OnUpdatePlayerParty.DoEach(m_PlayerParty);
    }

    public void LeaveParty()
    {
        if (!HasPlayerParty)
            return;

        // Cleared before the event, so listeners that ask HasPlayerParty already get false.
        m_PlayerParty = null;
        OnPlayerLeaveParty.DoEach(null);
    }

    public void UpdatePartyMemberLiveInfo(SC_PartyPlayMemberLiveInquiry reply)
    {
        // Without a party the left side is null and equals no key, so the reply counts as one
        // about another party.
        if (m_PlayerParty?.PartyKey == reply.partyKey)
        {
            m_PlayerParty.UpdatePartyMemberLiveInfo(reply, onlyLiveInfoUpdate: false);
            OnUpdatePlayerParty.DoEach(m_PlayerParty);
        }
        else
        {
            ShowOtherParty(reply);
        }

        OnReceivedPartyLiveInfo.DoEach(reply);
        // Emptied after each reply, whichever party it was about. Who wants to hear the next one
        // has to subscribe again.
        OnReceivedPartyLiveInfo.Clear();
    }

    /// <param name="okAction">Does the leaving.</param>
    /// <param name="isStillOffered">Asked when the player agrees: he leaves nobody for what there is no more. It tells him why.</param>
    public UI_BMessageBox AskPartyCancel(PartyCancelReason reason, Action? okAction, Func<bool>? isStillOffered = null)
    {
        // A reason without a question, such as PartyExitButton in a squad that is neither dungeon
        // nor quest, gives a box with empty text that still works.
        var (question, cancelsQuest) = GetCancelQuestion(reason);
        var box = Ask(question is { } key ? key.Text() : "");
        if (reason == PartyCancelReason.DungeonPartyRaidExitButton)
            box.SetOKCancelText(TextEnum.UI_BOSSRAID_GIVEUP_OK.Text(), TextEnum.MSG_COMMON_03.Text());
        // Joined delegates run in order, so the quest is cancelled before the leaving. Either side
        // may be missing: a null okAction leaves just the cancelling, and with neither there is
        // nothing to call.
        var leave = cancelsQuest ? CancelPartyQuest + okAction : okAction;
        box.OnOK = () =>
        {
            // Without the callback the comparison is null != false, which is true, so the leaving
            // goes ahead. If it returns false, nothing happens, and the quest is kept as well.
            if (isStillOffered?.Invoke() != false)
                leave?.Invoke();
        };
        return box;
    }

    public void CancelPartyQuest()
    {
        if (QuestManager.instance.CurInfiltrationQuest is { } quest)
            QuestManager.instance.CancelPartyQuest(quest);
    }

    protected override void WhenStarted()
    {
        m_subscriptions.Add(ActorManager.instance.OnActorRemoved, OnActorRemoved);
        m_subscriptions.Add(CharacterManager.instance.OnCharacterRemoved, OnCharacterRemoved);
        m_subscriptions.Add(ConflictManager.instance.OnConflictStateChanaged, OnConflictStateChanged);
        m_subscriptions.Add(ConflictManager.instance.OnPlayerIsInConflictArea, OnPlayerIsInConflictArea);
        // Lets screens ask for a refresh by raising the event. The request it leads to is unforced
        // and so subject to the interval between lists.
        m_subscriptions.Add(onListUpdateDelegate, OnSimplePartyUpdate);
    }

    /// <summary>
    /// The events belong largely to other managers, which would otherwise go on calling a destroyed
    /// object.
    /// </summary>
    protected override void WhenDestroyed() => m_subscriptions.Clear();

    /// <summary>
    /// This Party is never stored as the player's, so its updates post nothing to the chat. The
    /// full update has to come first, because the live update only refreshes users that are already
    /// listed.
    /// </summary>
    private static void ShowOtherParty(SC_PartyPlayMemberLiveInquiry reply)
    {
        var party = new Party();
        party.UpdatePartyInfo(reply.partyPlayInfo);
        party.UpdatePartyMemberLiveInfo(reply, onlyLiveInfoUpdate: true);
        UIManager.instance.GetOrNew<UI_PartyPopup>().SetOtherPartyInfo(party);
    }

    /// <summary>
    /// The PartyExitButton cases depend on the squad the player is in now, so the question is
    /// chosen when the box opens. EnterLobby and EnterChacterChange ask the same, but only the
    /// latter also cancels the quest.
    /// </summary>
    private (TextEnum? Question, bool CancelsQuest) GetCancelQuestion(PartyCancelReason reason) => reason switch
    {
        PartyCancelReason.OtherContentsStart => (TextEnum.MESSAGE_PartyManager_11, true),
        PartyCancelReason.PartyExitButton when PlayerSquadType == E_SQUAD_TYPE.DUNGEON_SUQAD => (TextEnum.MESSAGE_PartyManager_12, false),
        PartyCancelReason.PartyExitButton when PlayerSquadType == E_SQUAD_TYPE.QUEST_SUQAD => (TextEnum.MESSAGE_PartyManager_13, true),
        PartyCancelReason.DungeonExitButton => (TextEnum.MESSAGE_PartyManager_14, false),
        PartyCancelReason.EnterLobby => (TextEnum.MESSAGE_PartyManager_15, false),
        PartyCancelReason.DungeonPartyRaidExitButton => (TextEnum.UI_BOSSRAID_GIVEUP, false),
        PartyCancelReason.EternalSanctumGuildExit => (TextEnum.TOWER_MSG_36, false),
        PartyCancelReason.GuildDungeonExitButton => (TextEnum.UI_GUILDDUN_EXIT, false),
        PartyCancelReason.EnterChacterChange => (TextEnum.MESSAGE_PartyManager_15, true),
        _ => (null, false),
    };
}
