/// <summary>
/// Keeps the state of every red dot. Each feature finds out by itself whether it has something to show; menus show what the screens
/// behind them have together.
/// </summary>
public partial class IndicatorManager : Singleton<IndicatorManager>
{
    /// <summary>
    /// Features and groups share this array, indexed by target, which lets a group read another
    /// group just like a feature. Max is the length and so not a valid index.
    /// </summary>
    private readonly IndicatorState[] m_States = new IndicatorState[(int)IndicatorTarget.Max];
    /// <summary>
    /// One chain of listeners for each target, null while nobody listens.
    /// </summary>
    private readonly Action<IndicatorState>?[] m_IndicatorStateChangeCallbacks = new Action<IndicatorState>?[(int)IndicatorTarget.Max];

    /// <summary>In the order in which they log in and out.</summary>
    private readonly IndicatorInformation[] m_IndicatorInformations =
    [
        new AchieveIndicatorInformation(),
        new ArenaIndicatorInformation(),
        new ArtifactIndicatorInformation(),
        new ConflictIndicatorInformation(),
        new DungeonDailyIndicatorInformation(),
        new DungeonEliteIndicatorInformation(),
        new DungeonPartyRaidIndicatorInformation(),
        new DungeonIndicatorInformation(),
        new EternalSanctumIndicatorInformation(),
        new EquipIndicatorInformation(),
        new EventDungeonIndicatorInformation(),
        new FriendIndicatorInformation(),
        new GuildIndicatorInformation(),
        new InfiltrationIndicatorInformation(),
        new ItemSetIndicatorInformation(),
        new MailIndicatorInformation(),
        new MissionIndicatorInformation(),
        new QuestIndicatorInformation(),
        new RankIndicatorInformation(),
        new RevengeIndicatorInformation(),
        new RewardIndicatorInformation(),
        new RuneIndicatorInformation(),
        new ShopIndicatorInformation(),
        new SkillIndicatorInformation(),
        new SpecializeIndicatorInformation(),
        new TitleIndicatorInformation(),
        new ColosseumIndicatorInformation(),
        new PlazaIndicatorInformation(),
        new BattleFieldIndicatorInformation(),
        new CraftIndicatorInformation(),
        new GuildDungeonIndicatorInformation(),
        new StoryIndicatorInformation(),
        new CastleWarIndicatorInformation(),
        new GenocideDungeonIndicatorInformation(),
        new CharacterMenuIndicatorInformation(),
        new PetIndicatorInformation(),
        new HolyWarIndicatorInformation(),
        new CharacterSlotEffectIndicatorInformation(),
        new MoonstoneIndicatorInformation(),
        new NewReturnMissionIndicatorInformation(),
        new DimensionRaidIndicatorInformation(),
        new AwakenIndicatorInformation(),
        new SeasonEventIndicatorInformation(),
        new SoulItemIndicatorInformation(),
        new GrowthAssignmentIndicatorInformation(),
    ];

    /// <summary>
    /// Init comes before the subscription, so the starting state it sets calls nobody. With
    /// getValue false the locks aren't worked out here either; they follow with the first notice of
    /// the content limits.
    /// </summary>
    public void Initialize()
    {
        foreach (var indicator in m_IndicatorInformations)
        {
            indicator.Init();
            indicator.OnIndicatorStateChanged += OnIndicatorStateChanged;
        }
        PlayerLoginLogoutManager.instance.OnPlayerLogin += OnPlayerLogin;
        PlayerLoginLogoutManager.instance.OnPlayerLogout += OnPlayerLogout;
        UserDataStorage.ContentLimitInfo.AddListenerDelegate(OnUpdateContentLimit, getValue: false);
    }

    public void Clear()
    {
        // Dispose logs out a character who is still playing while the manager is still subscribed,
        // so the cleared states reach m_States and the menus. Only then does it drop its
        // subscribers, which is why nothing is unsubscribed here.
        foreach (var indicator in m_IndicatorInformations)
            indicator.Dispose();
        PlayerLoginLogoutManager.instance.OnPlayerLogin -= OnPlayerLogin;
        PlayerLoginLogoutManager.instance.OnPlayerLogout -= OnPlayerLogout;
        UserDataStorage.ContentLimitInfo.RemoveListenerDelegate(OnUpdateContentLimit);
    }

    /// <summary>Not for <see cref="IndicatorTarget.Max"/>, which stands for no red dot.</summary>
    public static IndicatorState GetIndicatorState(IndicatorTarget target) => instance.m_States[(int)target];

    /// <summary>Null when the target has no red dot of its own, or one of another class.</summary>
    public static T? GetIndicatorInformation<T>(IndicatorTarget target) where T : IndicatorInformation
    {
        foreach (var indicator in instance.m_IndicatorInformations)
        {
            // The first entry with the target decides. If its class doesn't fit, the result is
            // null and the search doesn't go on.
            if (indicator.IndicatorTarget == target)
                return indicator as T;
        }
        return null;
    }

    /// <summary>Adding a listener again puts it last.</summary>
    /// <param name="callNow">Also calls the listener now.</param>
    public static void AddIndicatorStateChangeListener(IndicatorTarget target, Action<IndicatorState>? listener, bool callNow)
    {
        if (listener is null)
            return;

        // The ref makes the assignment below write into the array; a plain local would change only
        // itself.
        ref var listeners = ref instance.m_IndicatorStateChangeCallbacks[(int)target];
        // Taking the listener out first keeps it from being called twice: A, B plus A becomes B,
        // A. Removing one that isn't there, or removing from an empty slot, does nothing.
        listeners = listeners - listener + listener;
        if (callNow)
            listener(GetIndicatorState(target));
    }

    public static void RemoveIndicatorStateChangeListener(IndicatorTarget target, Action<IndicatorState>? listener) =>
        instance.m_IndicatorStateChangeCallbacks[(int)target] -= listener;

    /// <summary>The main menu asks when it builds its buttons; it is not told of changes while it is open.</summary>
    /// <param name="menuIndex">The button that asks, so that one listener serves them all.</param>
    public static void AddMainMenuIndicatorStateChangeListener(
        IndicatorTarget target, Action<IndicatorState, int>? listener, bool callNow, int menuIndex)
    {
        if (callNow)
            listener?.Invoke(GetIndicatorState(target), menuIndex);
    }

    private void OnIndicatorStateChanged(IndicatorInformation indicator)
    {
        // The feature's own state has to be stored first, because the groups are worked out from
        // m_States.
        SetIndicatorStateAndCallback(indicator.IndicatorTarget, indicator.IndicatorState);
        UpdateGroupIndicatorTarget();
    }

    private void SetIndicatorStateAndCallback(IndicatorTarget target, IndicatorState state)
    {
        // Each change of a feature recalculates all groups, and this check keeps those that come
        // out the same from calling their listeners.
        if (m_States[(int)target] == state)
            return;

        // Stored before the call, so a listener that asks GetIndicatorState already gets the new
        // state.
        m_States[(int)target] = state;
        m_IndicatorStateChangeCallbacks[(int)target].RaiseEach(state);
    }

    private void UpdateGroupIndicatorTarget()
    {
        // Groups of groups stand behind their members, so one pass will do.
        foreach (var (group, members) in IndicatorExtensions.GetGroupIndicatorEnumerator())
            SetIndicatorStateAndCallback(group, Combine(members));
    }

    /// <summary>
    /// Joins what the open members show. With Skill open and showing nothing, and Specialize
    /// locked, SkillMenu gets No; with Skill locked it gets Lock alone, and anything gathered so
    /// far is dropped. If all members are locked but none locks the group, the result is No and not
    /// Lock.
    /// </summary>
    private IndicatorState Combine(SubIndicatorTargetInfo[] members)
    {
        var all = IndicatorState.No;
        foreach (var member in members)
        {
            // A locked feature keeps its other flags beside Lock, so the flag is tested rather
            // than the whole value. Those other flags must not light up the menu.
            var state = m_States[(int)member.IndicatorTarget];
            if (!state.HasFlag(IndicatorState.Lock))
                all |= state;
            else if (member.LockGroupIfLocked)
                return IndicatorState.Lock;
        }
        return all;
    }

    private void OnPlayerLogin(CharacterObjectData character)
    {
        // Each feature that changes its state during this loop updates the groups at once, so a
        // menu may change several times in one login.
        foreach (var indicator in m_IndicatorInformations)
            Guard(indicator, character, static (indicator, character) => indicator.OnPlayerLogin(character));
    }

    private void OnPlayerLogout(CharacterObjectData character)
    {
        foreach (var indicator in m_IndicatorInformations)
            Guard(indicator, character, static (indicator, character) => indicator.OnPlayerLogout(character));
    }

    /// <summary>
    /// Reached when ContentLimitManager reports a new level or a completed quest. Each feature then
    /// asks anew whether its content is locked, and menus follow only where the state really
    /// changes.
    /// </summary>
    private void OnUpdateContentLimit(ContentLimitInformation limits, ParameterType parameter)
    {
        foreach (var indicator in m_IndicatorInformations)
            Guard(indicator, limits, static (indicator, limits) => indicator.OnContentLimitUpdated(limits));
    }

    /// <summary>The fault of one feature must not put out the others' red dots.</summary>
    private static void Guard<T>(IndicatorInformation indicator, T value, Action<IndicatorInformation, T> call)
    {
        // The exception is logged and goes no further, so the loop in the caller reaches the
        // remaining features. The failed one keeps whatever it had set up by then. The value is
        // passed as an argument so that the static lambdas need to capture nothing.
        try
        {
            call(indicator, value);
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
        }
    }
}
