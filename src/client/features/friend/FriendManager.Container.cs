public sealed partial class FriendManager
{
    /// <summary>One list, in the order in which it is shown. Every change but <see cref="UpdateFriend"/> raises its event once.</summary>
    private sealed class FriendsContainer
    {
        private readonly List<FriendInformation> m_informations = [];

        public XAction onUpdateDelegate { get; } = new();
        public int Count => m_informations.Count;

        public List<FriendInformation> GetFriendInformationList() => m_informations;

        public FriendInformation? GetFriendInformation(int index) => m_informations.ElementAtOrDefault(index);

        /// <summary>Asked for every player who becomes the target, so it makes no closure.</summary>
        public FriendInformation? GetFriendInformationByCharacterNumber(long number)
        {
            foreach (var entry in m_informations)
            {
                if (entry.CharacterNumber == number)
                    return entry;
            }
            return null;
        }

        public FriendInformation? GetFriendInformationByCharacterNick(string nick) => m_informations.Find(entry => entry.CharacterNick == nick);

        /// <summary>Who stays in the list keeps what is known of him until his details arrive, or he would seem to be offline for that moment.</summary>
        public void ClearAndUpdate(FriendMemberInfo[] members)
        {
            FriendInformation[] entries = [.. members.Select(member => GetFriendInformationByCharacterNumber(member.charNo) ?? new() { CharacterNumber = member.charNo })];
            m_informations.Clear();
            m_informations.AddRange(entries);
            CallOnUpdate();
        }

        public void UpdateSummary(CharacterInfoSummary[] summaries)
        {
            foreach (var summary in summaries)
                UpdateFriend(summary);
            m_informations.Sort(static (left, right) => right.lastConnectTime.CompareTo(left.lastConnectTime));
            CallOnUpdate();
        }

        public void UpdateFriend(in CharacterInfoSummary summary)
        {
            if (GetFriendInformationByCharacterNumber(summary.charNo) is not { } entry)
                m_informations.Add(entry = new() { CharacterNumber = summary.charNo });
            entry.Update(summary);
        }

        /// <param name="online">Whoever is not among them is offline, and keeps his last known place.</param>
        public void UpdateLive(UserInfoSummaryLive[] online)
        {
            foreach (var entry in m_informations)
            {
                if (System.Array.FindIndex(online, live => live.charNo == entry.CharacterNumber) is >= 0 and var found)
                    entry.Update(online[found]);
                else
                    entry.isConnected = false;
            }
            CallOnUpdate();
        }

        public void Add(FriendMemberInfo member)
        {
            m_informations.Add(new() { CharacterNumber = member.charNo });
            CallOnUpdate();
        }

        public void RemoveFriend(long number)
        {
            m_informations.RemoveAll(entry => entry.CharacterNumber == number);
            CallOnUpdate();
        }

        public void Clear() => ClearAndUpdate([]);

        public void CallOnUpdate() => onUpdateDelegate.DoEach();
    }
}
