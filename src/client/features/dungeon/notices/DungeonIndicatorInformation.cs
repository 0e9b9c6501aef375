/*
 * Works out the red dots of the dungeon menus from tickets, open dungeons and star rewards. Login,
 * level changes, completed event quests and ticket changes lead to Evaluate, which rebuilds the
 * list of open dungeons, compares it with the previous one to find new ones and then sets the
 * indicator. Rewards come in separately, first as a flag through SetHasReward and later from the
 * counters in UserDataStorage.IndunInfo. The elite and party raid classes reuse this logic with
 * other keys, while the daily class looks at tickets alone.
 */
using Engine;

/// <summary>The red dot of the dungeons of one kind: one has opened, one can be entered, or a star reward waits.</summary>
/// <remarks>In the queries a difficulty of -1 and the attribute MAX stand for any.</remarks>
public class DungeonIndicatorInformation(IndicatorTarget target, E_CONTENT_TYPE contentLimit, E_TICKET_TYPE ticket, IndunTypes indunType)
    : TicketIndicatorInformation(target, contentLimit, ticket)
{
    private const int AnyDifficulty = -1;
    private const E_ATTRIBUTE_OPTION_TYPE AnyAttribute = E_ATTRIBUTE_OPTION_TYPE.MAX;

    /// <summary>
    /// Grows in PrepareCanEnterDungeon and shrinks when ClearNewIndicator is called; a login
    /// empties it.
    /// </summary>
    private readonly List<IndunRuleData> m_NewDungeons = [];
    /// <summary>
    /// Rebuilt from the counters at each update, and holds only difficulties with a claimable
    /// reward.
    /// </summary>
    private readonly HashSet<int> m_RewardDifficulties = [];
    /// <summary>Null until the first check, to which nothing is new.</summary>
    private List<IndunRuleData>? m_OpenedDungeonList;
    /// <summary>The server's word, until the counters say it themselves.</summary>
    private bool m_HasReward;

    public DungeonIndicatorInformation() : this(IndicatorTarget.Dungeon, E_CONTENT_TYPE.DUNGEON, E_TICKET_TYPE.DUNGEON, IndunTypes.Single) { }

    public IndunTypes IndunType => indunType;

    /// <summary>
    /// Raised when dungeons are added to or removed from the new ones, but not when a login empties
    /// the list.
    /// </summary>
    public XAction OnNeedToCheckNewDungeon { get; } = new();

    /// <summary>
    /// Raised by each evaluation with a character, even if the open dungeons stay the same.
    /// </summary>
    public XAction OnNeedToCheckCanEnterDungeonDifficulty { get; } = new();

    public XAction OnNeedToCheckHasRewardDifficulty { get; } = new();

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        // The base comes first, because Evaluate does nothing while CharacterObjectData is null.
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.Listen(characterObjectData.LevelChanged, (_, _) => Evaluate());
        WhileLoggedIn.Listen(UserDataStorage.IndunInfo, OnUpdateAccrueReward);
        if (QuestManager.instance is var quests && quests.Exists())
            WhileLoggedIn.Add(quests.OnEventQuestComplete, _ => Evaluate());
        // Back to null, so the Evaluate below only records what is open and does not mark it all
        // as new.
        m_OpenedDungeonList = null;
        m_NewDungeons.Clear();
        Evaluate();
    }

    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        // The reward state is cleared here and not at login, so a flag set before OnPlayerLogin
        // survives it.
        m_HasReward = false;
        m_RewardDifficulties.Clear();
        base.OnPlayerLogout(characterObjectData);
    }

    /// <summary>
    /// The flag holds until the next counter update or the logout, whichever comes first.
    /// </summary>
    public void SetHasReward(bool hasReward)
    {
        m_HasReward = hasReward;
        CheckIndicatorState();
    }

    /// <summary>
    /// With no tickets or no list yet the answer is false. Otherwise one matching dungeon must be
    /// affordable: 2 tickets do not open one that costs 3.
    /// </summary>
    public bool CanEnterDungeon(int difficulty, E_ATTRIBUTE_OPTION_TYPE attributeType) =>
        TicketCount != 0 && m_OpenedDungeonList?.Exists(rule => TicketCount >= rule.TicketCountPerEnter && Matches(rule, difficulty, attributeType)) == true;

    /// <summary>
    /// Returns a new list of map indexes, so callers may change it without touching the stored
    /// dungeons.
    /// </summary>
    public List<int> FindNewDungeonList(int difficulty, E_ATTRIBUTE_OPTION_TYPE attributeType) =>
        [.. m_NewDungeons.Where(rule => Matches(rule, difficulty, attributeType)).Select(static rule => rule.RefMapIndex)];

    public bool HasNewDungeon(int difficulty, E_ATTRIBUTE_OPTION_TYPE attributeType) => FindNewDungeonList(difficulty, attributeType).Count > 0;

    public bool IsNewDungeon(int index) => m_NewDungeons.Exists(rule => rule.RefMapIndex == index);

    public bool HasReward(int difficulty) => difficulty == AnyDifficulty ? m_RewardDifficulties.Count > 0 : m_RewardDifficulties.Contains(difficulty);

    /// <summary>The one mark of a tab: attention goes before news.</summary>
    public IndicatorState GetTabState(int difficulty, E_ATTRIBUTE_OPTION_TYPE attributeType) =>
        CanEnterDungeon(difficulty, attributeType) || HasReward(difficulty) ? IndicatorState.Attention
        : HasNewDungeon(difficulty, attributeType) ? IndicatorState.New
        : IndicatorState.No;

    /// <summary>The player has seen them.</summary>
    public void ClearNewIndicator(int difficulty, E_ATTRIBUTE_OPTION_TYPE attributeType)
    {
        // If nothing matched, nobody is notified and the indicator stays as it is.
        if (m_NewDungeons.RemoveAll(rule => Matches(rule, difficulty, attributeType)) == 0)
            return;
        OnNeedToCheckNewDungeon.DoEach();
        CheckIndicatorState();
    }

    /// <summary>
    /// The ticket count decides CanEnterDungeon, so entry has to be judged again.
    /// </summary>
    protected override void OnTicketCountChanged() => Evaluate();

    protected void Evaluate()
    {
        if (CharacterObjectData is not { } character)
            return;
        PrepareCanEnterDungeon(character);
        CheckIndicatorState();
    }

    /// <summary>
    /// Both conditions must hold. Difficulty 2 with MAX matches each attribute of difficulty 2, and
    /// -1 with MAX matches every rule.
    /// </summary>
    private static bool Matches(IndunRuleData rule, int difficulty, E_ATTRIBUTE_OPTION_TYPE attributeType) =>
        (difficulty == AnyDifficulty || rule.Difficulty == difficulty) && (attributeType == AnyAttribute || rule.attribute_type == attributeType);

    private void PrepareCanEnterDungeon(CharacterObjectData character)
    {
        // The field gets a new list below instead of being changed in place, so this one keeps the
        // earlier state for the comparison.
        var before = m_OpenedDungeonList;
        // Without a selected realm nothing counts as open, and the quest condition, which needs
        // the realm, is not evaluated.
        m_OpenedDungeonList = UserDataStorage.AccountInfo.Value.SelectedRealm is null ? [] : [.. IndunRuleDataTable.instance.Rules.Where(IsOpen)];
        OnNeedToCheckCanEnterDungeonDifficulty.DoEach();
        if (before is null)
            return;
        // If A and B were open, C is already marked as new and A to D are open now, only D
        // remains, unless it is cleared. ToList fixes the result before AddRange changes
        // m_NewDungeons, which the query reads.
        var opened = m_OpenedDungeonList.Except(before).Except(m_NewDungeons).Where(static rule => rule.ShowingEntryInfo is not { IsCleared: true }).ToList();
        m_NewDungeons.AddRange(opened);
        if (opened.Count > 0)
            OnNeedToCheckNewDungeon.DoEach();

        // Event dungeons have a red dot of their own, and no list here in which the player could see them.
        bool IsOpen(IndunRuleData rule) => rule.IndunType == indunType && rule is { Visible: true, IsEvent: false } && rule.IsAvailableOnLevel(character.Level)
            && rule.MeetsAttribute && rule.IsAvailableOnCompleteQuestGroup(DungeonAccess.Realm, DungeonAccess.CompletedQuestGroup);
    }

    private void OnUpdateAccrueReward(IndunInformation information, ParameterType _)
    {
        // For these two kinds the counters are not consulted, so the flag from SetHasReward stays
        // in force.
        if (indunType is IndunTypes.PartyRaid or IndunTypes.GuildDungeon)
            return;
        // Emptied before the loop, so a difficulty whose reward was claimed drops out.
        m_RewardDifficulties.Clear();
        foreach (var (difficulty, _) in information)
        {
            if (information.GetProgress((int)indunType, difficulty).CanClaim)
                m_RewardDifficulties.Add(difficulty);
        }

        // From here the counters decide, even if they found no reward; otherwise an old flag would
        // keep the dot lit.
        m_HasReward = false;
        OnNeedToCheckHasRewardDifficulty.DoEach();
        CheckIndicatorState();
    }

    private void CheckIndicatorState()
    {
        var news = m_NewDungeons.Count > 0 ? IndicatorState.New : IndicatorState.No;
        // Combines both marks, unlike GetTabState, which picks one: a new dungeon plus a waiting
        // reward gives New and Attention together, a new dungeon alone gives New.
        SetIndicatorState(m_HasReward || HasReward(AnyDifficulty) || CanEnterDungeon(AnyDifficulty, AnyAttribute) ? news | IndicatorState.Attention : news);
    }
}

/// <summary>An attribute dungeon also opens when the bound preset gains attribute attack.</summary>
public sealed class DungeonEliteIndicatorInformation()
    : DungeonIndicatorInformation(IndicatorTarget.DungeonElite, E_CONTENT_TYPE.ELITE_DUNGEON, E_TICKET_TYPE.ELITE_DUNGEON, IndunTypes.Party)
{
    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        // A preset change can alter MeetsAttribute without a change of level, quest or tickets, so
        // it needs a trigger of its own.
        WhileLoggedIn.Add(PresetHandler.OnCachePresetStatusUpdated, _ => Evaluate());
    }
}

/// <summary>
/// Since the counter update returns early for PartyRaid, the reward part of this dot rests on
/// SetHasReward alone.
/// </summary>
public sealed class DungeonPartyRaidIndicatorInformation()
    : DungeonIndicatorInformation(IndicatorTarget.DungeonPartyRaid, E_CONTENT_TYPE.PARTY_RAID_DUNGEON, E_TICKET_TYPE.RAID, IndunTypes.PartyRaid);

/// <summary>Shows until the day's first entry into a weekday dungeon.</summary>
public sealed class DungeonDailyIndicatorInformation()
    : TicketIndicatorInformation(IndicatorTarget.DungeonDaily, E_CONTENT_TYPE.WEEKDAY_DUNGEON, E_TICKET_TYPE.WEEKDAY_DUNGEON_TODAY)
{
    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        // Called once by hand, so the dot is right after login without waiting for a ticket
        // change.
        OnTicketCountChanged();
    }

    /// <summary>
    /// Compares with the full count: 3 of 3 tickets shows the dot, 2 of 3 hides it although entries
    /// remain.
    /// </summary>
    protected override void OnTicketCountChanged() => SetIndicatorState(TicketCount == MaxTicketCount ? IndicatorState.Attention : IndicatorState.No);
}
