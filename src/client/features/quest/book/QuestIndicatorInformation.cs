/*
 * Works out the New and Attention marks of the quest indicator. OnPlayerLogin subscribes to quest,
 * scene and mileage events; their handlers recompute the flags, tell the listeners, and end in
 * CheckQuestIndicatorState, which turns the flags into marks. New rests on a set of completed
 * groups that grows as quests are done and is emptied by ClearNewIndicator; Attention rests on the
 * CanAccept flags.
 */
using Engine;

/// <summary>The red dot of quests: new sub quests have opened, or a daily or event quest can be taken.</summary>
public sealed class QuestIndicatorInformation() : TicketIndicatorInformation(IndicatorTarget.Quest, null, E_TICKET_TYPE.QUEST)
{
    /// <summary>The completed groups that have opened sub quests which the player has not looked at.</summary>
    private readonly HashSet<int> m_NewAcceptableQuestGroupIndexList = [];
    /// <summary>
    /// While a quest other than a main one is accepted, plain daily quests don't count as
    /// available. Only OnOffersChanged renews it; a mileage change uses the last value.
    /// </summary>
    private bool m_HasAcceptedQuestWithoutMainQuest;

    public XAction<bool> OnNeedToCheckNewAcceptableQuest { get; } = new();
    public XAction<bool> OnNeedToCheckCanAcceptRepeatQuest { get; } = new();
    /// <summary>
    /// Raised at each recount, whether or not the answer changed, so listeners must cope with
    /// repeats.
    /// </summary>
    public XAction<bool> OnNeedToCheckCanAcceptDailyQuest { get; } = new();
    public XAction<bool> OnNeedToCheckCanAcceptEventQuest { get; } = new();

    public bool HasNewAcceptableSubQuest => m_NewAcceptableQuestGroupIndexList.Count > 0;

    /// <summary>Repeatable quests can always be taken, so they never ask for attention.</summary>
    public bool CanAcceptRepeatQuest => false;
    public bool CanAcceptDailyQuest { get; private set; }
    public bool CanAcceptEventQuest { get; private set; }
    public bool CanAcceptEventQuestDaily { get; private set; }
    public bool CanAcceptEventQuestSub { get; private set; }
    public bool CanAcceptEventQuestRepeat { get; private set; }

    private static QuestManager Quests => QuestManager.instance;

    /// <summary>
    /// False if there is no entry for daily quests; otherwise a single goal in the Done state is
    /// enough.
    /// </summary>
    private static bool IsMileageRewardWaiting =>
        AchieveManager.instance.MileageDatas.TryGetValue(E_SHOW_UI_TYPE.QUEST_TYPE_DAILY, out var goals) && goals.Exists(static goal => goal.State == AchieveState.Done);

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.Add(Quests.OnEventQuestAccept, _ => OnOffersChanged());
        WhileLoggedIn.Add(Quests.OnEventQuestCancel, _ => OnOffersChanged());
        WhileLoggedIn.Add(Quests.OnEventQuestComplete, OnQuestComplete);
        WhileLoggedIn.Add(Quests.OnAcceptableDailyQuestChanged, OnOffersChanged);

        // An infiltration's quest ends with its map.
        WhileLoggedIn.Add(SceneManager.instance.OnSceneLoaded, _ => OnOffersChanged());
        // This event is joined with += and left with -=, so both actions are handed over; they
        // must name the same method for the removal to work.
        WhileLoggedIn.Add(() => PacketFlow_Achieve.QuestMileageIndicatorUpdate += OnMileageChanged, () => PacketFlow_Achieve.QuestMileageIndicatorUpdate -= OnMileageChanged);
        OnOffersChanged();
        // Empties the set, so that groups left from an earlier login don't light the New mark.
        ClearNewIndicator();
    }

    public void ClearNewIndicator()
    {
        if (HasNewAcceptableSubQuest)
        {
            m_NewAcceptableQuestGroupIndexList.Clear();
            OnNeedToCheckNewAcceptableQuest.DoEach(false);
        }
        // Runs even if the set was already empty, so that a New mark that is still lit goes off
        // too.
        CheckQuestIndicatorState(IndicatorState.New);
    }

    public void CheckQuestAttentionIndicatorState() => CheckQuestIndicatorState(IndicatorState.Attention);

    /// <param name="checkState">The marks that may go off; any may go on.</param>
    public void CheckQuestIndicatorState(IndicatorState checkState)
    {
        // Only the marks in checkState are cleared before the flags light them again. With New and
        // Attention both lit and nothing on offer, checking Attention puts that one out and leaves
        // New lit.
        var state = IndicatorState & ~checkState;
        if (CanAcceptRepeatQuest || CanAcceptDailyQuest || CanAcceptEventQuest)
            state |= IndicatorState.Attention;
        if (HasNewAcceptableSubQuest)
            state |= IndicatorState.New;
        SetIndicatorState(state);
    }

    protected override void OnTicketCountChanged() => CheckQuestAttentionIndicatorState();

    private static bool IsAcceptEventQuestDaily() => HasPlaceFor(QUEST_TYPE.DAILY_EVENT) && Quests.AcceptableDailyEventQuestList.Any(Quests.IsAcceptableQuestGroupData);

    /// <summary>Event quests take the place of the plain ones: whoever has one of those would have to give it up.</summary>
    private static bool HasPlaceFor(QUEST_TYPE type) => Quests.GetAcceptedQuestGroupByQuestType(type) is null;

    /// <summary>
    /// A free place for the quest type is needed in both cases. A repeatable quest that fails the
    /// full check still counts if its level fits and the tickets suffice: with 2 tickets, a group
    /// that costs 2 passes and one that costs 3 does not.
    /// </summary>
    private bool IsAcceptEventQuest(E_EVENT_TYPE type) => EventQuests.Of(type).Exists(group => HasPlaceFor(group.QuestType) && (Quests.IsAcceptableQuestGroupData(group)
        || type == E_EVENT_TYPE.REPEATABLE_QUEST && TicketCount >= group.TicketCount && Quests.IsAcceptableLevelQuestGroupData(group.QuestGroupIndex)));

    private void OnQuestComplete(QuestProcess process)
    {
        // The set must be filled before the marks are worked out. OnOffersChanged can light New
        // but not put it out, which is why New is checked once more at the end.
        PrepareHasNewAcceptableSubQuest(process);
        OnOffersChanged();
        CheckQuestIndicatorState(IndicatorState.New);
    }

    private void OnOffersChanged()
    {
        // Must come before the daily check, which reads the field set here.
        CheckHasAcceptedQuestWithoutMainQuest();
        PrepareCanAcceptDailyQuest();
        PrepareCanAcceptEventQuest();
        CheckQuestAttentionIndicatorState();
    }

    private void OnMileageChanged()
    {
        PrepareCanAcceptDailyQuest();
        CheckQuestAttentionIndicatorState();
    }

    private void CheckHasAcceptedQuestWithoutMainQuest() =>
        m_HasAcceptedQuestWithoutMainQuest = Quests.AcceptedQuestGroupDic.Values.Any(static group => group.QuestGroupData.QuestType != QUEST_TYPE.MAIN);

    private void PrepareHasNewAcceptableSubQuest(QuestProcess completeQuestProcess)
    {
        var completed = completeQuestProcess.ParentQuestGroup.QuestGroupData.QuestGroupIndex;
        // The completed group is stored, not the quests it opened: if group 7 opens two sub
        // quests, the set gains one entry, and adding 7 again changes nothing.
        if (QuestGroupDataTable.instance.SubQuestGroupList.Any(group => group.ConditionQuestGroup == completed && Quests.IsAcceptableQuestGroupData(group)))
            m_NewAcceptableQuestGroupIndexList.Add(completed);
        OnNeedToCheckNewAcceptableQuest.DoEach(HasNewAcceptableSubQuest);
    }

    private void PrepareCanAcceptDailyQuest()
    {
        // The && binds first, so a waiting mileage reward makes this true even while another quest
        // is accepted or no daily quest is on offer.
        CanAcceptDailyQuest = !m_HasAcceptedQuestWithoutMainQuest && Quests.AcceptableDailyQuestList.Any(Quests.IsAcceptableQuestGroupData) || IsMileageRewardWaiting;
        OnNeedToCheckCanAcceptDailyQuest.DoEach(CanAcceptDailyQuest);
    }

    private void PrepareCanAcceptEventQuest()
    {
        var isRunning = UserDataStorage.InGameEventInfo.Value.IsQuestEvent();
        if (isRunning)
        {
            CanAcceptEventQuestSub = IsAcceptEventQuest(E_EVENT_TYPE.SUB_QUEST);
            CanAcceptEventQuestRepeat = IsAcceptEventQuest(E_EVENT_TYPE.REPEATABLE_QUEST);
            CanAcceptEventQuestDaily = IsAcceptEventQuestDaily();
        }
        // Without a running event the three detail flags keep their last values and only this sum
        // turns false, so read them together with it.
        CanAcceptEventQuest = isRunning && (CanAcceptEventQuestSub || CanAcceptEventQuestRepeat || CanAcceptEventQuestDaily);
        OnNeedToCheckCanAcceptEventQuest.DoEach(CanAcceptEventQuest);
    }
}
