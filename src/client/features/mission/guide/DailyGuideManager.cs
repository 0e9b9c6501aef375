/// <summary>Keeps the entries of the daily guide current while a character plays, and says when there is a guide to show.</summary>
public sealed class DailyGuideManager : Singleton<DailyGuideManager>
{
    private readonly Subscriptions m_whileLoggedIn = new();
    /// <summary>
    /// The same entries serve one character after the other, which is why each logout has to end
    /// their subscriptions.
    /// </summary>
    private readonly DailyGuideContentInfo[] m_TotalContentGuideInfos =
    [
        new ConflictGuide(), new ColosseumGuide(), new InfiltrationGuide(), new ArenaPvpGuide(), new SubQuestGuide(), new DailyQuestGuide(),
        new RepeatableQuestGuide(), new DungeonGuide(), new EliteDungeonGuide(), new DailyDungeonGuide(), new PartyRaidDungeonGuide(),
        new GuildDungeonGuide(),
    ];

    /// <summary>
    /// Chosen anew at each login. The logout walks this list too, so it must still hold the entries
    /// that were logged in.
    /// </summary>
    private List<DailyGuideContentInfo> m_ActiveContentGuideInfos = [];
    private CharacterObjectData? m_CurrentPlayerObjectData;
    private bool m_IsContentLimited = true, m_HasOpenedContent;

    public XAction OnNeedToShowDailyGuideButton { get; } = new();

    /// <summary>The entries that have a row in the table.</summary>
    public IEnumerable<DailyGuideContentInfo> DailyGuideContentInfoIterator => m_ActiveContentGuideInfos;
    public bool NeedToShowDailyGuideButton => !m_IsContentLimited && m_HasOpenedContent;

    /// <summary>
    /// Clear removes exactly these two handlers. A second call without a Clear between would make
    /// each login run twice.
    /// </summary>
    public void Initialize()
    {
        PlayerLoginLogoutManager.instance.OnPlayerLogin += OnPlayerLogin;
        PlayerLoginLogoutManager.instance.OnPlayerLogout += OnPlayerLogout;
    }

    public void Clear()
    {
        PlayerLoginLogoutManager.instance.OnPlayerLogin -= OnPlayerLogin;
        PlayerLoginLogoutManager.instance.OnPlayerLogout -= OnPlayerLogout;
        // The handlers are already gone here, so a character who is still playing is logged out by
        // hand to release the entries' subscriptions.
        if (m_CurrentPlayerObjectData is not null)
            OnPlayerLogout(m_CurrentPlayerObjectData);
    }

    private void OnPlayerLogin(CharacterObjectData character)
    {
        m_CurrentPlayerObjectData = character;
        m_ActiveContentGuideInfos = [.. m_TotalContentGuideInfos.Where(static entry => DailyGuideDataTable.instance.Get(entry.ContentType) is not null)];
        m_ActiveContentGuideInfos.ForEach(entry => entry.OnPlayerLogin(character));
        // Bound last, so that OnUpdateContentLimit finds this character's entries chosen and
        // logged in.
        m_whileLoggedIn.Bind(UserDataStorage.ContentLimitInfo, (limits, _) => OnUpdateContentLimit(limits));
    }

    private void OnPlayerLogout(CharacterObjectData character)
    {
        m_CurrentPlayerObjectData = null;
        // The next character's play screen asks before that one is logged in.
        (m_IsContentLimited, m_HasOpenedContent) = (true, false);
        m_ActiveContentGuideInfos.ForEach(entry => entry.OnPlayerLogout(character));
        m_whileLoggedIn.Clear();
    }

    private void OnUpdateContentLimit(ContentLimitInformation limits)
    {
        // Once the guide is open it stays open until the logout: with m_IsContentLimited false,
        // the limits are no longer asked.
        m_IsContentLimited = m_IsContentLimited && limits.IsContentLock(E_CONTENT_TYPE.DAILY_GUIDE, 0, 0);
        if (m_IsContentLimited)
            return;

        foreach (var entry in m_ActiveContentGuideInfos)
        {
            entry.OnUpdateContentLimit(limits);
            // Only ever turns to true here. An entry that is locked again later does not take the
            // button away; the logout does.
            m_HasOpenedContent |= !entry.IsLimited;
        }
        // Raised on each update of the limits while an entry has been open, not just the first
        // time, so listeners must bear repeats.
        if (m_HasOpenedContent)
            OnNeedToShowDailyGuideButton.DoEach();
    }
}
