/*
 * Draws one character's row and passes its button clicks to the actions the list has bound.
 * UpdateView stores the character and draws everything; after that EachFrame only keeps the summon
 * cooldown current. The click methods read the numbers from the stored character, so they act on
 * whoever the row shows at that moment. Follow and summon look the character up again in the
 * friend store, since both need someone who is online.
 */
using Engine;
using static UI_FriendScrollViewTemplate;

/// <summary>A character in one of the friend window's lists. The list gives its buttons their actions.</summary>
public sealed class UI_FriendSlot : BComponent
{
    /// <summary>
    /// Null while the row has no character to show; the numbers below then read 0 and the name is
    /// empty.
    /// </summary>
    private FriendInformation? m_FriendInfo;
    /// <summary>
    /// The seconds last drawn, kept so that EachFrame writes to the label only when the number
    /// changes.
    /// </summary>
    private int m_shownSummonSeconds;

    /// <summary>Everything in the row; hidden while nothing but the character's number is known.</summary>
    public SceneObject m_Body;
    public Label m_userName;
    public Label m_lastConnectTime;
    public Image m_faceImage;
    [Optional] public SceneObject? m_connectedImage;
    [Optional] public Button? m_btnFollow;
    [Optional] public Button? m_btnSummon;
    [Optional] public SceneObject? m_SummonCoolTime;
    [Optional] public Label? m_SummonCoolTimeText;
    [Optional] public SceneObject? m_add;
    [Optional] public SceneObject? m_NewIndicator;

    public RowOccupant Occupant { get; } = new();
    public Action<long>? onClickGuildJoin { get; set; }
    public Action<long>? onClickAdd { get; set; }
    public Action<long>? onClickAccept { get; set; }
    public Action<long>? onClickRemove { get; set; }

    /// <summary>Gets the user's and the character's number, as the next two do.</summary>
    public Action<long, long>? onClickView { get; set; }
    public Action<long, long>? onClickFollowFriend { get; set; }
    public Action<long, long, string>? onClickMail { get; set; }

    private long m_UserNumber => m_FriendInfo?.UserNumber ?? 0;
    private long m_CharacterNumber => m_FriendInfo?.CharacterNumber ?? 0;
    private string m_CharacterNick => m_FriendInfo?.CharacterNick ?? "";

    /// <summary>Null, and the player is told, when the character is offline or no friend.</summary>
    public static FriendInformation? FindOnlineFriend(long characterNumber)
    {
        // Reads the friend store and not the row, so the connection state and place are the latest
        // known ones.
        if (FriendManager.instance.GetFriendInfoByCharacterNumber(characterNumber) is { isConnected: true } friend)
            return friend;
        UI_BMessageBox.Show(TextEnum.GuildInformation_100315);
        return null;
    }

    /// <summary>Parts that are 0 are left out; less than a minute reads as one.</summary>
    public static string GetAbsenceText(TimeSpan absence)
    {
        // Each part is given the text so far and puts its own number to it. For 1 day, 0 hours and
        // 5 minutes, the day text gets "" and 1, hours are skipped, and the minute text gets the
        // day's result and 5.
        var text = "";
        foreach (var (key, number) in new[] { (TextEnum.UI_Friend_100327, absence.Days), (TextEnum.UI_Friend_100328, absence.Hours), (TextEnum.UI_Friend_100329, absence.Minutes) })
        {
            if (number > 0)
                text = key.Text(text, number);
        }
        // With 30 seconds, or a negative span from clocks that differ, no part is above 0 and the
        // minute text is used with 1.
        return TextEnum.UI_Friend_100330.Text(text.Length > 0 ? text : TextEnum.UI_Friend_100329.Text(text, 1));
    }

    public void UpdateView(FriendInformation? friendInfo, ScrollViewType viewType, bool showLastConnectTime)
    {
        // An entry whose characterIndex is 0 has no data to draw, so it is treated like a missing
        // one and the body is hidden.
        m_FriendInfo = friendInfo is { characterIndex: not 0 } ? friendInfo : null;
        m_Body.Active = m_FriendInfo is not null;
        if (m_FriendInfo is not { } friend)
            return;

        var deletedMark = friend.m_isDeleted ? TextEnum.UI_Friend_17060071.Text() : "";
        m_userName.Text = TextEnum.UI_Friend_17060075.Text(friend.characterLv, deletedMark, friend.CharacterNick);
        m_lastConnectTime.Text = showLastConnectTime ? GetWhereabouts(friend) : "";
        // Adding is offered only for characters of the selected realm. The parts marked optional
        // may be absent, as not each list's row has them.
        m_add.ShowIf(friend.m_Realm == SceneDataTable.SelectedRealm);
        m_connectedImage.ShowIf(friend.isConnected);
        if (m_btnFollow.Exists())
            m_btnFollow.Interactable = friend.isConnected;
        // Needs m_FriendInfo to be set already, because the cooldown is looked up by the
        // character's number.
        ShowSummonCoolTime(GetSummonSecondsLeft());
        if (CharacterDataTable.instance.GetItemFromPool(friend.characterIndex) is { } row)
            m_faceImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(row.IconClassEmblem);
        m_NewIndicator.ShowIf(IsNew(friend.CharacterNumber, viewType));
    }

    public void OnClickGuildJoin() => onClickGuildJoin?.Invoke(m_CharacterNumber);

    public void OnClickAdd() => ActAtOnce(onClickAdd);

    public void OnClickAccept() => ActAtOnce(onClickAccept);

    public void OnClickRemove() => ActAtOnce(onClickRemove);

    public void OnClickView() => onClickView?.Invoke(m_UserNumber, m_CharacterNumber);

    public void OnClickFollowFriend() => onClickFollowFriend?.Invoke(m_UserNumber, m_CharacterNumber);

    public void OnClickMail() => onClickMail?.Invoke(m_UserNumber, m_CharacterNumber, m_CharacterNick);

    public void OnClickSummonFriend()
    {
        // The map comes from the fresh lookup, while the numbers are those of the row; an offline
        // character ends in the message instead.
        if (FindOnlineFriend(m_CharacterNumber) is { } friend)
            SceneManager.instance.RequestSummmonUser(m_UserNumber, m_CharacterNumber, friend.CharacterNick, friend.MapIndex, E_FIELD_JOIN_TYPE.FRIEND, useMsgBox: true);
    }

    protected override void EachFrame()
    {
        // The var pattern always matches and only names the value, so the real tests are a shown
        // character, an existing button and a changed number.
        if (m_FriendInfo is not null && m_btnSummon.Exists() && GetSummonSecondsLeft() is var seconds && seconds != m_shownSummonSeconds)
            ShowSummonCoolTime(seconds);
    }

    private void ActAtOnce(Action<long>? action)
    {
        // Guards the actions that change the friend lists: they are dropped unless the row's
        // occupant counts as noticed. Viewing, following and mail go without this check.
        if (Occupant.IsNoticed)
            action?.Invoke(m_CharacterNumber);
    }

    /// <summary>
    /// The order of the cases matters: a connected character with a display index below 1 gets a
    /// fixed text before a channel title is looked up. Offline, a last connection time of 0 gives
    /// no text. The remaining time to a past moment is negative, so it is negated: -2 hours becomes
    /// an absence of 2 hours.
    /// </summary>
    private static string GetWhereabouts(FriendInformation friend) => friend switch
    {
        { isConnected: true, m_HostDisplayIndex: < 1 } => TextEnum.GuildInformation_17050047.Text(),
        { isConnected: true } => UserDataStorage.ChannelInfo.Value.GetChannelTitle(friend.GameServerIndex, friend.m_HostDisplayIndex, txtColor: true),
        { lastConnectTime: 0 } => "",
        _ => GetAbsenceText(-NetworkManager.instance.serverTime.CalcRemainTime(friend.lastConnectTime)),
    };

    private static bool IsNew(long characterNumber, ScrollViewType viewType) => viewType switch
    {
        ScrollViewType.FriendList => IndicatorManager.FriendIndicatorInformation.IsNewFriend(characterNumber),
        ScrollViewType.FriendRequestRecieve => IndicatorManager.FriendIndicatorInformation.IsNewFriendRequest(characterNumber),
        _ => false,
    };

    private int GetSummonSecondsLeft() => SceneManager.instance.GetSummonSecondsLeft(m_CharacterNumber);

    private void ShowSummonCoolTime(int seconds)
    {
        // Stored here so that both callers, the full redraw and EachFrame, leave the same value to
        // compare with.
        m_shownSummonSeconds = seconds;
        m_SummonCoolTime.ShowIf(seconds > 0);
        m_SummonCoolTimeText.Write($"{seconds}");
        // Both conditions are needed: at 5 seconds the button is off even for a connected friend,
        // and at 0 it is still off for an offline one.
        if (m_btnSummon.Exists())
            m_btnSummon.Interactable = seconds == 0 && m_FriendInfo is { isConnected: true };
    }
}
