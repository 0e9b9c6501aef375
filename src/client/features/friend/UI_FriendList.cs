/*
 * Fills the shared list with the player's friends and gives each row its mail, visit, remove and
 * follow actions. Enabling it draws the stored friends, asks the server for a fresh list and
 * starts a one-second timer. That timer compares the clock with the time of the next permitted
 * request, and so switches the refresh button and its countdown.
 */
using Engine;

/// <summary>The player's friends, and a button that fetches them again.</summary>
public sealed class UI_FriendList : UI_FriendListBase
{
    public Button m_uiRefreshButton;
    public SceneObject m_uiRefreshButtonLimit;
    public Label m_uiRefreshButtonLimitText;

    protected override XAction OnChanged => Friends.onUpdateFriendMemberDelegate;

    public void OnClickRefresh()
    {
        // Blocks a second click at once; from then on UpdateRefreshButton decides whether the
        // button may be used.
        m_uiRefreshButton.Interactable = false;
        PacketFlow_Friend.Send_CS_FriendMemberList(bForce: false);
        UI_BMessageBox.Show(TextEnum.UI_Friend_100321);
    }

    protected override int GetCount() => Friends.FriendCount;

    protected override int GetMax() => FriendManager.MaxFriendMemberCount;

    protected override FriendInformation? GetFriendInfo(int indexData) => Friends.GetFriendInfo(indexData);

    protected override void Bind(UI_FriendSlot slot)
    {
        slot.onClickMail += static (userNumber, characterNumber, name) => UserDataStorage.MailBoxInfo.Value.SendMessage(name, userNumber, characterNumber);
        slot.onClickView += OnClickVisit;
        slot.onClickRemove += OnClickDelete;
        slot.onClickFollowFriend += OnClickFollowFriend;
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        PacketFlow_Friend.Send_CS_FriendMemberList(bForce: true);
        Every(0, 1, UpdateRefreshButton);
    }

    protected override void WhenDisabled()
    {
        // Pairs with the timer started in WhenEnabled, which would otherwise be started again on
        // top of itself at the next showing.
        CancelTimer(UpdateRefreshButton);
        // Cleared on leaving, not on opening, so the rows keep their new marks while the player
        // looks at them.
        IndicatorManager.FriendIndicatorInformation.ClearNewFriendIndicator();
    }

    private static void OnClickDelete(long characterNumber)
    {
        // The friend is looked up again for the name in the question. If the character has left
        // the store in the meantime, nothing is asked or sent.
        if (Friends.GetFriendInfoByCharacterNumber(characterNumber) is { } friend)
            Confirm(TextEnum.UI_Friend_100313.Text(friend.CharacterNick), () => PacketFlow_Friend.Send_CS_FriendMemberRemove(characterNumber));
    }

    private static void OnClickFollowFriend(long userNumber, long characterNumber)
    {
        // The place to follow to comes from the friend store at the time of the click. When the
        // character can't be followed, FindOnlineFriend has already told the player.
        if (UI_FriendSlot.FindOnlineFriend(characterNumber) is not { } friend)
            return;
        SceneManager.instance.FollowUser(
            friend.GameServerIndex, userNumber, characterNumber, friend.CharacterNick, friend.MapIndex,
            E_FIELD_JOIN_TYPE.FRIEND, friend.m_HostDisplayIndex, friend.m_FieldSn, summon: false);
    }

    private void UpdateRefreshButton()
    {
        // Seconds until the next request is permitted. At 75.4 the label reads 01:15 and the
        // button is off; from 0.9 down to 0 it reads 00:00 and is still off, and only a negative
        // value enables it.
        var left = PacketFlow_Friend.NextFriendListRequestableTime - Clock.RealTime;
        m_uiRefreshButton.Interactable = left < 0;
        m_uiRefreshButtonLimit.Active = left >= 0;
        if (left >= 0)
            m_uiRefreshButtonLimitText.Text = $"{(int)left / 60:00}:{(int)left % 60:00}";
    }
}
