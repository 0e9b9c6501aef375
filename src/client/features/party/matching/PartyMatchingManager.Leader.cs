/*
 * Runs a manual match for the player who starts it. StartManualMatchingUI checks the party and
 * opens the screen for choosing players, StartManualMatch settles what stands in the way, and
 * RequestManualMatch sends the request and stores the match. The server then answers in turn
 * through SC_RequestManualMatch, SC_ResultManualMatch for the invited players' answers, and
 * SC_StartManualMatch, each success of the last two moving the matching state on. The invited
 * players are also remembered, for sorting and for looking up their names.
 */
using static PartyTexts;

// A manual match as its leader sees it: choosing the players, asking them, and starting.
public sealed partial class PartyMatchingManager
{
    /// <summary>
    /// Replaced as a whole with each round of invitations, so names can be looked up only for the
    /// latest one.
    /// </summary>
    private List<PartyUser> m_inviteInfos = [];

    /// <summary>The order that the player chose last in the invite popup.</summary>
    public UI_PartyInvitePopup.UserSortType m_UserSortType { get; set; } = UI_PartyInvitePopup.UserSortType.RecentInvite;

    /// <summary>
    /// A copy of the players in the last request that was sent, so later changes to the caller's
    /// list do not reach it.
    /// </summary>
    public List<PartyUser> RequestedManualMatchUserList { get; private set; } = [];

    /// <summary>Character numbers, the one invited last first.</summary>
    public List<long> InvitedCharacterListForSort { get; } = [];

    /// <summary>Opens the screen in which the players are chosen, or tells why there is nobody to choose.</summary>
    public void StartManualMatchingUI(PartyMatchTypes kind, int mapIndex, int requireTicket, int subType = 0, uint subType2 = 0)
    {
        // Guild matches draw on guild members, so the party checks below do not apply to them.
        if (IsGuildMatch(kind))
        {
            Screens.New<UI_PartyInvitePopup>().SetManualMatchingInfo(kind, mapIndex, requireTicket, subType, subType2);
            return;
        }

        var party = PartyManager.instance.PlayerParty;
        // A dimension raid may be started alone if the player has no party, or leads one with
        // himself as its only member, and the rule allows it. With MinUserNum 1 he is asked
        // whether to go alone. With 2, or without a rule, he goes on to the switch and is offered
        // recruiting.
        if (kind == PartyMatchTypes.DimensionRaid && party is null or { IsPlayerMasterOfParty: true, MemberList.Count: 1 } && PartyRuleDataTable.instance.Get(mapIndex) is { MinUserNum: <= 1 })
        {
            Ask(TextEnum.Dimension_GoAlone.Text()).OnOK = () => StartManualMatch(kind, mapIndex, [], subType, subType2, null);
            return;
        }

        switch (party)
        {
            case null:
                OfferRecruiting(TextEnum.Party_UI_MakeParty_Desc, closesSkirmishEntry: true);
                break;
            case { IsPlayerMasterOfParty: false }:
                Notice(TextEnum.Party_UI_Message_OnlyLeaderStart);
                break;
            case { MemberList.Count: > 1 }:
                Screens.New<UI_PartyPopup>().SetMatchingInfo(kind, mapIndex, requireTicket, subType, subType2);
                CloseUI_SiegeSkirmish_Enter();
                break;
            // What remains is a leader who is alone in his party. He has to find members first.
            default:
                OfferRecruiting(
                    kind == PartyMatchTypes.DimensionRaid ? TextEnum.UI_DIMENSIONRAID_TEXT55 : TextEnum.Party_UI_Message_NeedMoreMember,
                    closesSkirmishEntry: kind == PartyMatchTypes.SiegeSkirmish);
                break;
        }
    }

    public void StartManualMatch(PartyMatchTypes kind, int requestIndex, List<PartyUser> targetUserList, int subType, uint subType2, Action? onRequested)
    {
        // The caller's list may change while the player is asked.
        List<PartyUser> targets = [.. targetUserList];
        // Request may run only after the player has agreed: to give up a matching that is running,
        // or through the question for a lone infiltrator. Infiltration itself skips that second
        // question.
        if (IsPartyMatching)
            AskToReplaceMatching(Request);
        else if (kind == PartyMatchTypes.Infiltration)
            Request();
        else
            SceneManager.AskLoneInfiltratorFirst(Request);

        void Request()
        {
            RequestManualMatch(kind, requestIndex, targets, subType, subType2);
            UpdateInvitedCharacterListForSort(targets);
            Screens.PageController.BackToFirst();
            onRequested?.Invoke();
        }
    }

    public void RequestManualMatch(PartyMatchTypes kind, int requestIndex, List<PartyUser> targetUserList, int subType, uint subType2)
    {
        // Checked before anything is stored or sent, so a request stopped here leaves the current
        // match info as it was.
        if (IsStoppedByBattle())
            return;

        if (kind == PartyMatchTypes.ArenaPvp)
            m_ArenaRuleData = ColosseumManager.instance.ArenaPvpModeController.RuleData;
        else if (kind == PartyMatchTypes.ArenaColosseum)
            m_ArenaRuleData = ColosseumManager.instance.ArenaColosseumModeController.RuleData;

        // The characters go into exactly one of the two lists of the packet, and the other stays
        // empty. ServerTypes is indexed by the number of the kind, so its order has to follow
        // PartyMatchTypes.
        long[] characters = [.. targetUserList.Select(user => user.CharacterNumber)];
        PacketFlow_ManualMatch.CS_RequestManualMatch(new()
        {
            matchArgument = new() { matchType = ServerTypes[(int)kind], mapIndex = requestIndex, playType = (ArenaPlayType)subType },
            listGuild = IsGuildMatch(kind) ? characters : [],
            listParty = IsGuildMatch(kind) ? [] : characters,
        });
        RequestedManualMatchUserList = [.. targetUserList];
        // Zero holds the place of the join key until the server supplies it.
        SetPartyMatchInfo(kind, 0, requestIndex);
        SetPartyMatchState(PartyMatchingStateTypes.RequestManualMatch);
    }

    /// <summary>The join key comes with the matching notice.</summary>
    public void SC_RequestManualMatch(SC_RequestManualMatch reply) => Succeeded(reply.eResult);

    public void SC_ResultManualMatch(SC_ResultManualMatch answers)
    {
        if (answers.eResult != E_RESULT.SUCCESSED)
        {
            ShowErrorCode(answers.eResult, 0);
            return;
        }

        SetPartyMatchState(PartyMatchingStateTypes.WaitManualMatchStart);
        // An open window is used again for further answers. A new one must first learn the kind
        // and the map from the stored match before it can show the result.
        if (!PacketFlow.TryGetScreen(out UI_PartyInviteResponse? window))
        {
            window = Screens.New<UI_PartyInviteResponse>();
            window.SetMatchingInfo(PartyMatchType, MatchingMapIndex);
        }
        window.SetManualMatchResult(answers);
    }

    public void SC_StartManualMatch(SC_StartManualMatch reply)
    {
        // The window closes on failure too, but only success moves the state on to the join.
        Close<UI_PartyInviteResponse>();
        if (Succeeded(reply.eResult))
            SetPartyMatchState(PartyMatchingStateTypes.WaitJoinProcess);
    }

    public void UpdateInvitedCharacterListForSort(List<PartyUser> userList)
    {
        m_inviteInfos = [.. userList];
        // Removing before inserting keeps each number in the list once. With 7, 5 in the list,
        // inviting 5 and then 9 gives first 5, 7 and then 9, 5, 7.
        foreach (var user in userList)
        {
            InvitedCharacterListForSort.Remove(user.CharacterNumber);
            InvitedCharacterListForSort.Insert(0, user.CharacterNumber);
        }
    }

    /// <summary>
    /// Gives an empty text for a character who was not in the latest round.
    /// </summary>
    public string GetCharacterNameForManualParty(long characterNumber) => m_inviteInfos.Find(user => user.CharacterNumber == characterNumber)?.CharacterNick ?? "";

    /// <summary>
    /// Only attaches the action: the pages go back, the recruiting chat opens and the skirmish
    /// entry closes when the player presses OK.
    /// </summary>
    private void OfferRecruiting(TextEnum question, bool closesSkirmishEntry) => Ask(question.Text()).OnOK = () =>
    {
        Screens.PageController.BackToFirst();
        ChatManager.instance.SelectTab(ChatTabType.INVITEPARTY);
        ChatManager.instance.ShowChat(true);
        if (closesSkirmishEntry)
            CloseUI_SiegeSkirmish_Enter();
    };
}
