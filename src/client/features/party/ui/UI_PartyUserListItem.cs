/*
 * Fills one row of the invite popup and passes its button presses on. Data arrives through
 * UpdateView or SetFriendInfo, is kept in m_UserInfo, and is what the click handlers later send to
 * the popup or to PartyManager. A UserList row also works out its buttons from the user's invite
 * state and the room left in the popup; a TargetUserList row skips that step.
 */
using Engine;

/// <summary>A row of the invite popup: a candidate with the button that chooses him, or one of the chosen.</summary>
public sealed class UI_PartyUserListItem : UI_PartyUserRow
{
    public enum UI_Type
    {
        UserList = 0,
        TargetUserList = 1,
    }

    public UI_Type m_UIType;
    public SceneObject m_FreePassTicket;
    [Optional] public SceneObject? m_SelectBtn;
    [Optional] public SceneObject? m_SelectDisableBtn;
    [Optional] public SceneObject? m_DisableBtn;
    [Optional] public Label? m_DisableBtnText;
    [Optional] public SceneObject? m_DelSimplePartyBtn;
    [Optional] public SceneObject? m_AddSimplePartyBtn;

    private PartyInviteUserInfo m_UserInfo = new();

    /// <summary>
    /// Searched for on each access. The row has to sit below a UI_PartyInvitePopup, because callers
    /// use the result without a check.
    /// </summary>
    private UI_PartyInvitePopup m_MatchingUI => Owner.GetAbove<UI_PartyInvitePopup>()!;

    /// <summary>
    /// Refuses the three siege scene types. An index without scene data gives null, which does not
    /// match the pattern, so it counts as allowed.
    /// </summary>
    public static bool IsPartyInviteByMapIndex(int mapIndex) =>
        SceneDataTable.instance.Get(mapIndex) is not { Type: SceneData.SceneType.SiegeWar or SceneData.SceneType.SiegeVisitField or SceneData.SceneType.SiegeSkirmish };

    public override void UpdateView(object? data, bool isSelected)
    {
        // Data of another type is ignored, and the row keeps its last user.
        if (data is PartyInviteUserInfo user)
            SetFriendInfo(user);
    }

    public void SetFriendInfo(PartyInviteUserInfo user)
    {
        m_UserInfo = user;
        UpdateUI();
        if (m_UIType == UI_Type.UserList)
            UpdateButtonUI();
    }

    public void UpdateUI()
    {
        ShowUser(m_UserInfo, areStatsKnown: true);
        m_FreePassTicket.Active = UI_MatchPopup.HasFreePass(m_MatchingUI.PartyMatchingType) && m_UserInfo.CurTicketCount > 0;
    }

    public void UpdateButtonUI()
    {
        var canInvite = m_UserInfo.InviteState == PartyUser.UserInviteState.CanInvite;
        // Together with canInvite this shows one of three buttons: select when there is room, the
        // greyed select when the user is already chosen or the list is full, and the reason when
        // he cannot be invited.
        var hasRoom = !m_UserInfo.IsSelected && !m_MatchingUI.IsTargetUserListFull;
        m_SelectBtn.ShowIf(canInvite && hasRoom);
        m_SelectDisableBtn.ShowIf(canInvite && !hasRoom);
        m_DisableBtn.ShowIf(!canInvite);
        if (m_DisableBtnText.Exists())
            m_DisableBtnText.Text = canInvite ? "" : GetReason(m_UserInfo.InviteState);
        var isCandidate = PartyManager.instance.IsSimplePartyMember(m_UserInfo.CharacterNumber);
        m_DelSimplePartyBtn.ShowIf(isCandidate);
        // Someone who is neither a simple party member nor a field player gets no add and no
        // delete button.
        m_AddSimplePartyBtn.ShowIf(!isCandidate && m_UserInfo.GetUserType() == PartyInviteUserInfo.UserType.FieldPlayer);
    }

    public void OnClickSelectBtn() => m_MatchingUI.AddTargetUserList(m_UserInfo);

    public void OnClickDeleteBtn() => m_MatchingUI.RemoveTargetUserList(m_UserInfo);

    public void OnClickAddSimplePartyBtn() => PartyManager.instance.AddSimpleParty(m_UserInfo.UserNumber, m_UserInfo.CharacterNumber);

    public void OnClickDelSimplePartyBtn()
    {
        // The removal comes before the redraw because UpdateButtonUI asks PartyManager about
        // membership again.
        PartyManager.instance.RemoveSimpleParty(m_UserInfo.CharacterNumber);
        m_MatchingUI.UpdateShowUserList();
    }
}
