/*
 * Follows the answers to a manual match and lets the leader start or cancel it. SetMatchingInfo
 * comes first and sets the header and the deadline for answers. Each SetManualMatchResult then
 * marks the rows, which the first one fills with the invitees, and updates the count. When all
 * have answered, OnAllAnswered either requests the start at once or begins a countdown that ends
 * in a cancellation. Each row is a UI_PartyInviteResponseListItem, which keeps its user and his
 * state.
 */
using Engine;
using static PartyMatchingManager;
using UserState = UI_PartyInviteResponseListItem.UserState;

/// <summary>Shows the leader of a manual match who has answered. Once all have, he has half a minute to start.</summary>
public sealed class UI_PartyInviteResponse : UI_MatchPopup, IHasDeadline
{
    private const float START_MANUAL_MATCH_WAIT_TIME = 30, CountDownPeriod = 0.1f;

    /// <summary>The prompt of an invitee refuses by itself when his time is up, on a clock in whole seconds.</summary>
    private const double LastAnswerSeconds = 1.5;

    public Label m_TargetUserCount;
    public UI_PartyInviteResponseListItem[] m_UIUserListItem = [];
    public Color m_NotResponseTextColor = Color.White;
    public Color m_AcceptedTextColor = Color.White;
    public Color m_DeniedTextColor = Color.White;
    public Label m_CountDown;

    /// <summary>Nobody fills up a party of thieves.</summary>
    public SceneObject m_BotsNote;

    /// <summary>
    /// Set by the first result, so the rows keep their invitees and later results only change the
    /// marks.
    /// </summary>
    private bool m_InitUserList;
    /// <summary>
    /// Zero means that the countdown has not begun.
    /// </summary>
    private double m_CountDownEndTime;
    private double m_answerEndTime;
    private PartyMatchTypes m_PartyMatchType;
    private int m_useMapIndex;

    public void SetMatchingInfo(PartyMatchTypes matchingType, int mapIndex)
    {
        (m_PartyMatchType, m_useMapIndex) = (matchingType, mapIndex);
        ShowContent(mapIndex, GetMatchUserCountText(matchingType, mapIndex));
        m_CountDown.Text = "";
        m_BotsNote.Active = matchingType != PartyMatchTypes.Infiltration;
        // With a waiting time of 20 seconds the limit lies 18.5 seconds ahead: a refusal before it
        // is shown as a rejection, a later one as no answer. Without a rule the limit is infinite
        // and refusals read as rejections.
        m_answerEndTime = Clock.RealTime + (PartyRuleDataTable.instance.Get(mapIndex)?.WaitPartyInvite ?? float.PositiveInfinity) - LastAnswerSeconds;
    }

    public void SetManualMatchResult(SC_ResultManualMatch packet)
    {
        // A result with more invitees than there are rows is ignored as a whole.
        if (packet.inviteePlayers.Length > m_UIUserListItem.Length)
            return;

        if (!m_InitUserList)
            FillRows(packet.inviteePlayers);
        Mark(packet.acceptedPlayers, UserState.Accepted, m_AcceptedTextColor, TextEnum.Party_UI_ACCEPT);
        Mark(packet.failedInviteePlayers, UserState.Denied, m_DeniedTextColor, Clock.RealTime < m_answerEndTime ? TextEnum.Party_UI_REJECT : TextEnum.PARTY_NO_ANSWER);

        var answered = packet.acceptedPlayers.Length + packet.failedInviteePlayers.Length;
        m_TargetUserCount.Text = $"{answered}/{packet.inviteePlayers.Length}";
        if (answered == packet.inviteePlayers.Length)
            OnAllAnswered();
    }

    /// <summary>
    /// A row without a user compares null with the number, which is false, so empty rows are not
    /// found.
    /// </summary>
    public UI_PartyInviteResponseListItem? FindUserListItem(long userNumber) => m_UIUserListItem.FirstOrDefault(row => row.GetPartyUser()?.UserNumber == userNumber);

    public void OnClickRequestMatch()
    {
        var isDimensionRaid = m_PartyMatchType == PartyMatchTypes.DimensionRaid;
        // A raid with a minimum of 4 and three accepted rows shows the message and sends nothing.
        // If no rule is found, the comparison with null is false and the start is requested.
        if (isDimensionRaid && m_UIUserListItem.Count(row => row.userState == UserState.Accepted) < FindDimensionRaidRule()?.MinUserNum)
            UI_BMessageBox.Show(TextEnum.UI_DIMENSIONRAID_INVITE_03);
        else
            PacketFlow_ManualMatch.CS_StartManualMatch(Matching.JoinKey, start: true, useLock: isDimensionRaid);
    }

    /// <summary>The server's answer closes the window.</summary>
    public void OnClickCancel()
    {
        if (m_PartyMatchType == PartyMatchTypes.HolyWar)
            ConflictManager.instance.StayAwayFromComingWar();
        PacketFlow_ManualMatch.CS_StartManualMatch(Matching.JoinKey, start: false, useLock: false);
    }

    public override bool OnDownBackButton()
    {
        // The back button counts as a cancellation, so the server hears of it.
        OnClickCancel();
        return true;
    }

    public override void Close()
    {
        base.Close();
        // Without this the countdown could run out behind a closed window and send a cancellation.
        CancelTimers();
    }

    /// <summary>
    /// For other than guild matches the invitees are members of the player's party. For a guild
    /// match they are in the list of requested users, except the player himself, whose record is
    /// built from his selected character.
    /// </summary>
    private static PartyUser? FindInvitee(long userNumber)
    {
        if (!IsGuildMatch(Matching.PartyMatchType))
            return PartyManager.instance.PlayerParty?.GetPartyUserByUserNumber(userNumber);
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } own || own.UserNumber != userNumber)
            return Matching.RequestedManualMatchUserList.Find(user => user.UserNumber == userNumber);

        var player = new PartyUser();
        player.SetUserInfo(own);
        return player;
    }

    private PartyRuleData? FindDimensionRaidRule() =>
        DimensionRaidRuleDataTable.instance.GetByMapIndex(m_useMapIndex) is { } raid ? PartyRuleDataTable.instance.Get(raid.MapIndex, PartyRule.DIMENSION_RAID) : null;

    private void FillRows(long[] invitees)
    {
        m_InitUserList = true;
        foreach (var (place, row) in m_UIUserListItem.Index())
        {
            // With five rows and three invitees, places 0 to 2 are shown and 3 and 4 are hidden.
            // An invitee who is not found keeps a visible row in the Empty state.
            var user = place < invitees.Length ? FindInvitee(invitees[place]) : null;
            row.SetPartyUser(user);
            row.SetUserState(user is null ? UserState.Empty : UserState.NotResponse, m_NotResponseTextColor, TextEnum.Party_UI_NowInviting);
            row.ShowIf(place < invitees.Length);
        }
    }

    /// <summary>Each result names all who have answered; what is shown of an answer stays.</summary>
    private void Mark(long[] userNumbers, UserState state, Color color, TextEnum text)
    {
        foreach (var row in userNumbers.Select(FindUserListItem))
        {
            // A number without a row gives null and is passed over. A row already in this state is
            // left alone, so a rejection marked in time does not turn into no answer when a later
            // result repeats it after the deadline.
            if (row.Exists() && row.userState != state)
                row.SetUserState(state, color, text);
        }
    }

    private void OnAllAnswered()
    {
        if (m_PartyMatchType == PartyMatchTypes.HolyWar && Configuration.AutoHolyWarMatch)
        {
            OnClickRequestMatch();
        }
        else if (m_CountDownEndTime == 0)
        {
            m_CountDownEndTime = Clock.RealTime + START_MANUAL_MATCH_WAIT_TIME;
            Every(0, CountDownPeriod, UpdateCountDown);
        }
    }

    private void UpdateCountDown()
    {
        var left = m_CountDownEndTime - Clock.RealTime;
        m_CountDown.Text = left > 0 ? PartyTexts.CountDownText(left) : "0";
        if (left > 0)
            return;

        OnClickCancel();
        // Stops the timer that called this; otherwise the cancellation and the notice would be
        // repeated every tenth of a second.
        CancelTimers();
        PartyTexts.Notice(TextEnum.PARTY_NOT_STARTED);
    }
}

/// <summary>One invitee of a manual match, and his answer.</summary>
public sealed class UI_PartyInviteResponseListItem : BComponent
{
    public enum UserState
    {
        Empty = 0,
        NotResponse = 1,
        Accepted = 2,
        Denied = 3,
    }

    public Label m_UserName;
    public Label m_State;
    public SceneObject m_Empty;
    public SceneObject m_Accepted;
    public SceneObject m_Denied;
    public Image m_NotResponseIcon;

    private PartyUser? m_PartyUser;

    public UserState userState { get; set; }

    public PartyUser? GetPartyUser() => m_PartyUser;

    /// <summary>
    /// Null empties the row's name.
    /// </summary>
    public void SetPartyUser(PartyUser? user)
    {
        m_PartyUser = user;
        m_UserName.Text = user?.CharacterNick ?? "";
    }

    public void SetUserState(UserState state, Color color, TextEnum text)
    {
        userState = state;
        // A player who has not answered shares this object with an empty row; the icon below tells
        // them apart.
        m_Empty.Active = state is UserState.Empty or UserState.NotResponse;
        m_Accepted.Active = state == UserState.Accepted;
        m_Denied.Active = state == UserState.Denied;
        m_NotResponseIcon.ShowIf(state == UserState.NotResponse);
        m_State.Color = color;
        // An empty row ignores the text passed in, which lets FillRows pass the same one for both
        // states.
        m_State.Text = state == UserState.Empty ? "" : text.Text();
    }
}
