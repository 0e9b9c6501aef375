/// <summary>A kind of quests in the daily guide. It looks again after every finished quest.</summary>
public abstract class QuestGuide(QUEST_TYPE type) : DailyGuideContentInfo
{
    protected static QuestManager Quests => QuestManager.instance;

    /// <summary>
    /// Adds the quest and scene events to the base bindings. All of them go into WhileLoggedIn, so
    /// the logout ends them without an override here.
    /// </summary>
    public override void OnPlayerLogin(CharacterObjectData character)
    {
        base.OnPlayerLogin(character);
        WhileLoggedIn.Add(Quests.OnEventQuestComplete, _ => Refresh());
        WhileLoggedIn.Add(SceneManager.instance.OnSceneLoaded, _ => Refresh());
        // Counts once now, so that the entry has its figures before a quest is finished or a scene
        // loaded.
        Refresh();
    }

    public override void GotoMenu()
    {
        UIManager.instance.PageController.Open<UIPage_Quest>(true, UIPageBase.UIPageType.UIPage_Lobby);
        UI_QuestPage.ReserveOpenQuestType(type);
    }

    /// <summary>
    /// Sets m_CanPlay and whichever counts the kind has. It must not call Refresh, which calls it
    /// in turn and announces the result afterwards.
    /// </summary>
    protected abstract void Count();

    protected void Refresh()
    {
        Count();
        NeedToUpdate();
    }
}

public sealed class SubQuestGuide() : QuestGuide(QUEST_TYPE.SUB)
{
    public override E_CONTENT_TYPE ContentType => E_CONTENT_TYPE.SUB_QUEST;
    public override string? PlayCountString => PlayCountAfter(TextEnum.DAILYGUIDECONTENTINFODETAIL_ENABLE);

    protected override void Count()
    {
        var groups = QuestGroupDataTable.instance.SubQuestGroupList.FindAll(static group => group.IsOfferedTo(MissionViews.Realm));
        // A group is available when it is not completed and its condition is 0 or completed. With
        // 10 offered, 4 completed and 5 of the rest unlocked, the entry shows 5 of 9; the one
        // still blocked is not counted.
        var available = groups.Count(static group => !IsCompleted(group.QuestGroupIndex) && (group.ConditionQuestGroup == 0 || IsCompleted(group.ConditionQuestGroup)));
        (m_PlayCount, m_CanPlay) = (new(available, available + groups.Count(static group => IsCompleted(group.QuestGroupIndex))), available > 0);
    }

    /// <summary>
    /// A condition may point to a main quest group, whose completion is asked for by another
    /// method. An index without a group goes the ordinary way.
    /// </summary>
    private static bool IsCompleted(int group) =>
        QuestGroupDataTable.instance.Get(group)?.QuestType == QUEST_TYPE.MAIN ? Quests.IsCompletedMainQuestGroup(group) : Quests.IsCompletedQuestGroup(group);
}

public sealed class DailyQuestGuide() : QuestGuide(QUEST_TYPE.DAILY)
{
    public override E_CONTENT_TYPE ContentType => E_CONTENT_TYPE.DAILY_QUEST;
    public override string? PlayCountString => PlayCountAfter(TextEnum.DAILYGUIDECONTENTINFODETAIL_ENABLE);

    public override void OnPlayerLogin(CharacterObjectData character)
    {
        base.OnPlayerLogin(character);
        // The list of acceptable quests can change without a quest being finished, so the base
        // events are not enough.
        WhileLoggedIn.Add(Quests.OnAcceptableDailyQuestChanged, Refresh);
    }

    protected override void Count()
    {
        // The first list is no reset: a DailyQuestMaxRequest of 4 gives 3 resets, and a
        // DailyQuestListSeq of 1 leaves 2 of those 3.
        var resets = Quests.DailyQuestMaxRequest - 1;
        m_CanPlay = Quests.AcceptableDailyQuestList.Count > 0;
        m_PlayCount = new(Quests.AcceptableDailyQuestList.Count, Quests.DailyQuestCountPerList);
        m_ResetCount = new(resets - Quests.DailyQuestListSeq, resets);
    }
}

public sealed class RepeatableQuestGuide() : QuestGuide(QUEST_TYPE.REPEATABLE)
{
    public override E_CONTENT_TYPE ContentType => E_CONTENT_TYPE.REPEAT_QUEST;
    public override string ClosedButtonString => TextEnum.DAILYGUIDECONTENTINFODETAIL_DISABLE.Text();

    protected override E_TICKET_TYPE? m_TicketType => E_TICKET_TYPE.QUEST;

    /// <summary>
    /// Replaces the base method because the ticket count decides what can be played: the new count
    /// has to be stored before Refresh counts again.
    /// </summary>
    protected override void OnTicketChanged(TicketInfos.TicketInfo ticket)
    {
        m_PlayCount = new(ticket.Count, ticket.Max);
        Refresh();
    }

    /// <summary>
    /// Needs one group that belongs to the current map, costs no more tickets than are left and is
    /// acceptable. Without a current scene the map does not matter. Before the first ticket count
    /// the comparison with null is false, so nothing can be played.
    /// </summary>
    protected override void Count() => m_CanPlay = QuestGroupDataTable.instance.RepeatableQuestGroupList.Exists(group =>
        (SceneManager.instance.CurrentScene?.SceneID ?? group.RefMapIndex) == group.RefMapIndex
        && group.TicketCount <= m_PlayCount?.CurrentCount && Quests.IsAcceptableQuestGroupData(group));
}

/// <summary>The weekday dungeon. The first of a day's tickets is its free play, and the others are resets.</summary>
public sealed class DailyDungeonGuide : DailyGuideContentInfo
{
    public override E_CONTENT_TYPE ContentType => E_CONTENT_TYPE.WEEKDAY_DUNGEON;
    public override string? PlayCountString => PlayCountAfter(TextEnum.DAILYGUIDECONTENTINFODETAIL_ENABLE);

    /// <summary>
    /// Decides the lock and whether it can be played; the ticket handler below only fills the two
    /// counts.
    /// </summary>
    protected override IndicatorTarget? m_CheckIndicatorTarget => IndicatorTarget.DungeonDaily;
    protected override E_TICKET_TYPE? m_TicketType => E_TICKET_TYPE.WEEKDAY_DUNGEON_TODAY;

    public override void GotoMenu() => PacketFlow_SpecialDungeon.Send_CS_WeekDayDungeonInfo();

    protected override void OnTicketChanged(TicketInfos.TicketInfo ticket)
    {
        // Splits one ticket count in two, and the free play is used up first. With a Max of 3, a
        // Count of 3 gives 1 of 1 plays and 2 of 2 resets, 2 gives 0 and 2, and 1 gives 0 and 1.
        var resets = ticket.Max - 1;
        (m_PlayCount, m_ResetCount) = (new(Math.Max(ticket.Count - resets, 0), 1), new(Math.Min(ticket.Count, resets), resets));
        NeedToUpdate();
    }
}
