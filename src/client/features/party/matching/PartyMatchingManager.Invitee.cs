/*
 * Handles an invitation to a manual match on the invited player's side. SC_InviteManualMatch
 * ignores, refuses or stores the invitation, then goes on to RefuseForShortage or Prompt. A box's
 * result passes through Answer to Accept, for the dungeon kinds by way of AcceptWithPreset, and
 * the server's reply arrives in SC_InviteResponseManualMatch. The open box and the action that
 * restores the preset are shared by these steps, so the order in which they are set and cleared
 * matters.
 */
using Engine;
using static PartyTexts;
using SceneType = SceneData.SceneType;

// A manual match as an invited player sees it.
public sealed partial class PartyMatchingManager
{
    /// <summary>
    /// Holds the box that waits for an answer. The siege skirmish window is not kept here, which is
    /// why ClearInviteMsgBox closes it by its type.
    /// </summary>
    private UIPopup? m_InviteMsgBox;

    /// <summary>Takes back the preset that was chosen in the prompt, should the server reject the acceptance.</summary>
    private Action? m_revertInvitePreset;

    // What he accepted before he stands in the field would be forgotten there.
    private static bool MustRefuseInvitation =>
        PartyManager.IsPlayerUnavailable || !ClientLoading.isHostLoadComplete ||
        PartyManager.instance.PlayerSquadType is E_SQUAD_TYPE.QUEST_SUQAD or E_SQUAD_TYPE.CONFLICT_SUQAD ||
        SceneManager.instance.GetSceneType() is SceneType.Dungeon or SceneType.ArenaColosseum or SceneType.DungeonPartyRaid or SceneType.GuildWar or
            SceneType.SpecialDungeon or SceneType.EternalSanctum_Guild or SceneType.ArenaPvp or SceneType.GuildDungeon or SceneType.Lobby;

    public void SC_InviteManualMatch(SC_InviteManualMatch packet)
    {
        // The server keeps the player in the matching that he has, and lets the invitation lapse.
        if (IsPartyMatching)
            return;
        if (MustRefuseInvitation)
        {
            // Nothing has been stored for this invitation yet, so the key and the argument come
            // straight from the packet.
            PacketFlow_ManualMatch.CS_InviteResponseManualMatch(packet.joinKey, accept: false, packet.matchArgument);
            return;
        }

        // Unread, it would seem to be about this one.
        if (m_errorBox.Exists())
            m_errorBox.Close();

        var invitation = MatchInvitation.Of(packet);
        m_ArenaRuleData = invitation.ArenaRule;
        if (invitation.Kind == PartyMatchTypes.EternalSanctum_Guild)
            UserDataStorage.EternalSanctumInfo.Value.InivitedTower();
        else if (invitation.Kind == PartyMatchTypes.SiegeSkirmish)
            SiegeSkirmishManager.instance.SelectRuleData = SiegeSkirmishRuleDataTable.instance.Get(packet.matchArgument.mapIndex);
        // Has to come before Prompt, because a holy war may be accepted there at once, and Accept
        // takes the join key from the stored match and not from the packet.
        SetPartyMatchInfo(invitation.Kind, packet.joinKey, packet.matchArgument.mapIndex, packet.requester.charNo, packet.charNick);
        SetPartyMatchState(PartyMatchingStateTypes.InvitedManualMatch);

        var message = (invitation.IsSupport ? TextEnum.UI_RAID_SUPPORT_PARTY : TextEnum.Party_Popup_Invite).Text(packet.charNick, invitation.PlaceText);
        // A player who lacks what the entry costs is never asked: the invitation is cancelled and
        // he is told what is missing. Otherwise, if he infiltrates alone, the prompt also warns
        // him that accepting gives that up.
        if (invitation.IsShort)
            RefuseForShortage(invitation, message);
        else
            Prompt(packet, invitation, SceneManager.instance.IsInfiltratingAlone ? $"{message}\n{TextEnum.Infiltration_GiveUp.Text()}" : message);
    }

    public void SC_InviteResponseManualMatch(SC_InviteResponseManualMatch reply)
    {
        if (reply.eResult != E_RESULT.SUCCESSED)
            m_revertInvitePreset?.Invoke();
        // Cleared before ClearInviteMsgBox runs below. Otherwise a box that is still open would
        // make it revert a preset that the server has just accepted, or revert a rejected one
        // twice.
        m_revertInvitePreset = null;

        if (Succeeded(reply.eResult))
        {
            ColosseumManager.instance.IsManualMatch = true;
            if (PartyMatchType == PartyMatchTypes.ArenaColosseum)
                ColosseumManager.instance.SetRuleData(PartyMatchType, m_ArenaRuleData);
            SetPartyMatchState(PartyMatchingStateTypes.WaitJoinProcess);
            // On the field he sees that he waits.
            Screens.PageController.BackTo(1);
        }
        ClearInviteMsgBox();
    }

    public void ClearInviteMsgBox()
    {
        if (m_InviteMsgBox.Exists())
        {
            // If the box is taken away before the server has replied, the preset chosen in it must
            // not stay bound. After a reply the action is already null and only the box closes.
            m_revertInvitePreset?.Invoke();
            m_InviteMsgBox.Close();
        }
        m_InviteMsgBox = null;
        Close<UI_SiegeSkirmish_Invite>();
    }

    private void RefuseForShortage(MatchInvitation invitation, string message)
    {
        // The cancel goes out first and does not depend on what the player does with the message
        // that follows.
        RequestPartyMatchCancel();
        if (invitation.Kind == PartyMatchTypes.EternalSanctum_Guild)
        {
            Notice(TextEnum.TOWER_MSG_16);
        }
        else if (invitation.ArenaRule?.FeeType == ArenaFeeType.ARENA_COIN)
        {
            Confirmation($"{message}\n\n{TextEnum.Party_Popup_Invite_Fail_BattleCoin.Text()}");
        }
        else
        {
            var box = Ask($"{message}\n\n{TextEnum.Party_Popup_Invite_Fail_Ticket.Text()}");
            box.SetOKCancelText(TextEnum.MSG_COMMON_09.Text(), TextEnum.MSG_COMMON_03.Text());
            // OK leads to the shop only if there is something to offer. Without an offer no action
            // is attached to it.
            if (invitation.Offer is { } offer)
                box.OnOK = () => ShopManager.instance.ShowBuyPopup(offer, false);
        }
    }

    private void Prompt(SC_InviteManualMatch packet, MatchInvitation invitation, string message)
    {
        var seconds = NetworkManager.SecondsUntil(packet.invitieExpiredEpochTime);
        UtilCode.Vibrate(SystemDefine.VibrationType.JoinParty);
        switch (packet.matchArgument.matchType)
        {
            case E_MATCH_TYPE.DUNGEON_MATCH or E_MATCH_TYPE.RAID_MATCH or E_MATCH_TYPE.TOWER_MATCH or E_MATCH_TYPE.GENOCIDE_DUNGEON_MATCH:
                var presetBox = Screens.GetOrNew<UI_BMessageBox_PartyInvite_Preset>();
                // The box and its revert action are stored before Show, so that ClearInviteMsgBox
                // can undo the choice from the moment the box is visible.
                m_InviteMsgBox = presetBox;
                m_revertInvitePreset = presetBox.RevertOriginalBindPreset;
                presetBox.Show(invitation.Map, TextEnum.PVP_OK.Text(), message);
                presetBox.OnClosing = result => Answer(result, () => AcceptWithPreset(packet, invitation, message));
                presetBox.SetAutoCountDown(seconds);
                break;
            case E_MATCH_TYPE.SIEGE_SKIRMISH_MATCH:
                // The window gets the packet itself, and no Answer callback is attached to it
                // here.
                var window = Screens.GetOrNew<UI_SiegeSkirmish_Invite>();
                window.SetAutoCountDown(seconds);
                window.SetMessage(message);
                window.SetInviteManualMatch(packet);
                break;
            // Nobody gives up an infiltration by himself.
            case E_MATCH_TYPE.HOLYWAR_MATCH when Configuration.AutoHolyWarMatch && !SceneManager.instance.IsInfiltratingAlone:
                Accept(packet.matchArgument);
                break;
            default:
                var box = Ask(message);
                m_InviteMsgBox = box;
                // With automatic holy war matching off, or during a lone infiltration,
                // HOLYWAR_MATCH ends up here too and is asked like the other kinds without a case
                // of their own.
                box.OnClosing.Add(answer => Answer(answer.Result, () => Accept(packet.matchArgument)));
                box.SetAutoCountDown(UI_BMessageBox.AutoCountDownType.Cancel, seconds, UI_BMessageBox.CountDownDisplayType.InContents);
                break;
        }
    }

    private void Answer(DialogResults result, Action accept)
    {
        // Cleared before accept runs, because AcceptWithPreset may store a second box in the same
        // field, and clearing afterwards would lose it. Any result other than Ok cancels the
        // match.
        m_InviteMsgBox = null;
        if (result == DialogResults.Ok)
            accept();
        else
            RequestPartyMatchCancel();
    }

    private void AcceptWithPreset(SC_InviteManualMatch packet, MatchInvitation invitation, string message)
    {
        var argument = packet.matchArgument;
        // Marked before the argument reaches Accept, which sends it to the server as it is.
        if (invitation.IsSupport)
            argument.indunJoinType = IndunJoinType.SUPPORT;
        if (argument.matchType == E_MATCH_TYPE.RAID_MATCH)
            FieldManager.instance.PartyRaidController.DataSource = IndunRuleDataTable.instance.GetPartyRaidDataPair(invitation.Map);
        if (argument.matchType != E_MATCH_TYPE.GENOCIDE_DUNGEON_MATCH)
        {
            Accept(argument);
            return;
        }

        // Only the genocide dungeon needs a second prompt, in which the buffs are chosen. Until
        // its OK nothing has been sent to the server.
        var prompt = Screens.GetOrNew<UI_GenocideDungeonEnterRecv>();
        m_InviteMsgBox = prompt;
        prompt.Init(message, invitation.Map);
        // Computed anew, because the first box has used up part of the time. If 30 seconds were
        // left at first and the player took 12, this prompt counts down from 18.
        prompt.SetAutoCountDown(NetworkManager.SecondsUntil(packet.invitieExpiredEpochTime));
        prompt.OnCancel = () => RequestPartyMatchCancel();
        prompt.OnOK = () =>
        {
            IndunManager.instance.RefMapIndex = invitation.Map;
            // Read when OK is pressed, so it takes the choice made in the open prompt.
            IndunManager.instance.GenocideDungeonBuff = prompt.m_Buffs.Chosen;
            Accept(argument);
        };
    }

    private void Accept(MatchArgument argument)
    {
        // He may have followed a call for help before.
        IndunManager.instance.IsChatSupport = false;
        PacketFlow_ManualMatch.CS_InviteResponseManualMatch(JoinKey, accept: true, argument);
        // The match is not certain yet. SC_InviteResponseManualMatch moves the state on when the
        // server confirms.
        SetPartyMatchState(PartyMatchingStateTypes.WaitManualMatchInviteResponse);
    }
}
