/*
 * Keeps the red dot lit while a friend or a received request is new to the player. At login it
 * loads, for each of the two lists, the numbers known on this device, then compares them with what
 * FriendManager holds, and does so again whenever that list raises its update event. Each
 * Newcomers set raises its own OnChanged, while the dot itself joins both sets. Clearing a set
 * marks its members as seen, and logout writes the known numbers back without those still unseen,
 * so Load must come before Compare and SaveAndForget after it.
 */
using System.Globalization;
using Engine;

/// <summary>The red dot for friends and requests that the player has not seen yet.</summary>
public sealed class FriendIndicatorInformation() : IndicatorInformation(IndicatorTarget.Friend, null)
{
    private readonly Newcomers m_friends = new("FL_");
    private readonly Newcomers m_requests = new("FRL_");

    public XAction OnNeedToCheckNewFriend => m_friends.OnChanged;
    public XAction OnNeedToCheckNewFriendRequest => m_requests.OnChanged;

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.Add(FriendManager.instance.onUpdateFriendMemberDelegate, PrepareNewFriendList);
        WhileLoggedIn.Add(FriendManager.instance.onUpdateFriendReqRecvDelegate, PrepareNewFriendRequestList);
        // Loading comes before the comparisons below: until the known numbers are there, Compare
        // takes everybody as known and finds nobody new.
        m_friends.Load(characterObjectData.CharacterNumber);
        m_requests.Load(characterObjectData.CharacterNumber);
        // The lists may have been filled before these handlers were attached, so both are compared
        // once without waiting for an event.
        PrepareNewFriendList();
        PrepareNewFriendRequestList();
    }

    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogout(characterObjectData);
        m_friends.SaveAndForget();
        m_requests.SaveAndForget();
    }

    public bool HasNewFriend() => m_friends.Any;

    public bool HasNewFriendRequest() => m_requests.Any;

    public bool IsNewFriend(long characterNumber) => m_friends.Contains(characterNumber);

    public bool IsNewFriendRequest(long characterNumber) => m_requests.Contains(characterNumber);

    public void ClearNewFriendIndicator()
    {
        // The numbers stay among the known ones, so the next comparison does not bring them back
        // as new.
        m_friends.Clear();
        CheckIndicatorState();
    }

    public void ClearNewFriendRequestIndicator()
    {
        m_requests.Clear();
        CheckIndicatorState();
    }

    private void PrepareNewFriendList()
    {
        // Only character numbers are compared, so this works before the summaries with names have
        // arrived. Compare raises OnChanged itself, before the dot is set on the next line.
        m_friends.Compare(FriendManager.instance.GetFriendInformationList());
        CheckIndicatorState();
    }

    private void PrepareNewFriendRequestList()
    {
        m_requests.Compare(FriendManager.instance.GetReceivedRequestList());
        CheckIndicatorState();
    }

    /// <summary>
    /// One dot serves both lists: clearing the friends leaves it lit while a request is still new.
    /// </summary>
    private void CheckIndicatorState() => SetIndicatorState(HasNewFriend() || HasNewFriendRequest() ? IndicatorState.New : IndicatorState.No);

    /// <summary>Who is new in one list of one character. Those known are kept in the preferences, as hexadecimal numbers.</summary>
    private sealed class Newcomers(string keyPrefix)
    {
        private readonly HashSet<long> m_new = [];
        private string? m_key;

        /// <summary>Null until the first check on this device, which takes everybody as known.</summary>
        private List<long>? m_known;

        public XAction OnChanged { get; } = new();
        public bool Any => m_new.Count > 0;

        public bool Contains(long number) => m_new.Contains(number);

        public void Load(long characterNumber)
        {
            // The character number is part of the key, so each character on the device has its own
            // known list.
            m_key = keyPrefix + characterNumber;
            m_known = Preferences.Has(m_key) ? [.. Parse(Preferences.Get(m_key, ""))] : null;
        }

        /// <summary>Who has not been seen yet is new again next time.</summary>
        public void SaveAndForget()
        {
            // With 10, 11 and 12 known and 12 still new, this saves "A B"; next time 12 is missing
            // from the known numbers and counts as new again. Without a loaded key nothing is
            // written.
            if (m_key is not null && m_known is not null)
                Preferences.Set(m_key, string.Join(' ', m_known.Except(m_new).Select(static number => number.ToString("X", CultureInfo.InvariantCulture))));
            (m_key, m_known) = (null, null);
            m_new.Clear();
        }

        public void Compare(IReadOnlyList<FriendInformation> entries)
        {
            List<long> present = [.. entries.Select(static entry => entry.CharacterNumber).Distinct()];
            // Someone who has left the list is no longer news. With 5 and 7 known, 7 new, and 5
            // and 9 present, 7 is dropped here, 9 is added below, and 5 and 9 become the known
            // ones.
            var isChanged = m_new.RemoveWhere(number => !present.Contains(number)) > 0;
            // When nothing is known yet, the list is compared with itself, so nobody is added.
            foreach (var number in present.Except(m_known ?? present))
                isChanged |= m_new.Add(number);
            m_known = present;
            if (isChanged)
                OnChanged.DoEach();
        }

        public void Clear()
        {
            m_new.Clear();
            OnChanged.DoEach();
        }

        private static IEnumerable<long> Parse(string saved)
        {
            foreach (var piece in saved.Split(' '))
            {
                // Pieces that are not hexadecimal are skipped, so a saved text without numbers
                // gives an empty list, which differs from null: everybody then counts as new.
                if (long.TryParse(piece, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var number))
                    yield return number;
            }
        }
    }
}
