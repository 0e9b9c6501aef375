/*
 * Holds the data behind the waiting window and the row that draws it. PartyContext keeps the
 * players in the order they were added, and that order decides which row each one gets. Each
 * InvitePlayerInfo refers back to its context to learn who the master is. The row takes a player,
 * or null for a free place, and counts the remaining seconds down by itself while he is waiting.
 */
using Engine;
using InvitePlayerInfo = UI_WaitPartyInviteResponse.InvitePlayerInfo;

// The players that the window lists.
public sealed partial class UI_WaitPartyInviteResponse
{
    public sealed class InvitePlayerInfo(PartyContext context)
    {
        public enum States
        {
            None = 0,
            Accepted = 1,
            Waiting = 2,
        }

        private PartyPlayer m_Player;
        private int m_ExpiredEpochTime;

        public States State { get; private set; }
        public long UserNumber => m_Player.userNo;
        public int CharacterIndex => (int)m_Player.charIndex;
        public string NickName => m_Player.charNick;
        public DateTime ExpireDate => UtilCode.EpochToDateTime(m_ExpiredEpochTime);
        /// <summary>
        /// A character index of zero marks an entry without a character, which the row draws as
        /// empty.
        /// </summary>
        public bool IsValid => CharacterIndex != 0;
        /// <summary>
        /// Compared on each read, so a new master needs no change to the entries, just a redraw.
        /// </summary>
        public bool IsMaster => context.MasterUserNumber == UserNumber;

        /// <summary>
        /// Replaces player, state and expiry together, so an accepted player does not keep the
        /// expiry of his request.
        /// </summary>
        public void Update(PartyPlayer player, bool isReady, int expiredEpochTime) =>
            (m_Player, State, m_ExpiredEpochTime) = (player, isReady ? States.Accepted : States.Waiting, expiredEpochTime);
    }

    public sealed class PartyContext
    {
        private readonly List<InvitePlayerInfo> m_InvitedUserList = [];

        public long MasterUserNumber { get; set; }
        public int UserCount => m_InvitedUserList.Count;
        /// <summary>
        /// Waiting players are left out: with three listed and one still asked, this is 2.
        /// </summary>
        public int AcceptedUserCount => m_InvitedUserList.Count(user => user.State == InvitePlayerInfo.States.Accepted);

        /// <summary>
        /// A place past the end gives null, which lets the window hand every row its place without
        /// checking the count.
        /// </summary>
        public InvitePlayerInfo? GetAt(int place) => m_InvitedUserList.ElementAtOrDefault(place);

        public InvitePlayerInfo? GetUser(long userNumber) => m_InvitedUserList.Find(user => user.UserNumber == userNumber);

        /// <summary>
        /// A new entry has no player data yet and cannot be found by its number until Update has
        /// run, so callers call Update on the result at once.
        /// </summary>
        public InvitePlayerInfo GetOrAddUser(long userNumber)
        {
            if (GetUser(userNumber) is not { } user)
                m_InvitedUserList.Add(user = new(this));
            return user;
        }

        public void Remove(long userNumber) => m_InvitedUserList.RemoveAll(user => user.UserNumber == userNumber);

        public void Clear() => m_InvitedUserList.Clear();
    }
}

/// <summary>One player of a dimension raid's party: accepted, or with the seconds that he has left to answer.</summary>
public sealed class UI_WaitPartyInviteResponseListItem : BComponent
{
    public SceneObject m_Contents;
    public Image m_CharacterJob;
    public Label m_CharacterName;
    public SceneObject m_WaitIndicator;
    public Label m_RemainExpireTime;
    public SceneObject m_AcceptedImage;
    public SceneObject m_MasterImage;
    public SceneObject m_EmptyImage;

    private DateTime m_ExpireDataTime;
    /// <summary>
    /// Starts at a value that no countdown reaches, so that the first second is written. It mirrors
    /// the label, so it stays right when the row changes players.
    /// </summary>
    private int m_AppliedSecond = int.MaxValue;

    public void UpdateView(InvitePlayerInfo? player)
    {
        m_Contents.Active = player is { IsValid: true };
        m_EmptyImage.Active = !m_Contents.Active;
        if (player is not { IsValid: true })
            return;

        m_CharacterName.Text = player.NickName;
        m_CharacterJob.Sprite = UI_PartyUserRow.GetEmblem(player.CharacterIndex, "_InGame");
        m_MasterImage.Active = player.IsMaster;
        m_AcceptedImage.Active = player.State == InvitePlayerInfo.States.Accepted;
        // The seconds are visible just while waiting, and EachFrame uses the same indicator to
        // decide whether to count.
        m_WaitIndicator.Active = m_RemainExpireTime.Owner.Active = player.State == InvitePlayerInfo.States.Waiting;
        m_ExpireDataTime = player.ExpireDate;
        UpdateSeconds();
    }

    protected override void EachFrame()
    {
        if (m_Contents.Active && m_WaitIndicator.Active)
            UpdateSeconds();
    }

    private void UpdateSeconds()
    {
        // The fraction is cut off, so 4.9 seconds left shows 4. Once the result is negative the
        // label keeps its last number.
        var seconds = (int)(m_ExpireDataTime - NetworkManager.ServerNow).TotalSeconds;
        if (seconds >= 0 && seconds != m_AppliedSecond)
            UtilCode.SetValue(m_RemainExpireTime, m_AppliedSecond = seconds);
    }
}
