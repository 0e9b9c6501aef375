/*
 * Takes the character through the escort steps of a quest. BeginEscortStep finds what a step
 * needs, keeps it in fields and enters a state; the quest update then calls that state's method
 * again and again, so those methods count on the fields being set. An ESCORT_START step clears the
 * bot, whose new id must come through SetAutoQuestTarget_EscortBotActorId before an ESCORT_MOVE
 * step can find it. Once the bot is near its end point, following passes straight into the walk
 * there.
 */
using System.Numerics;
using Engine;

// An escort: to its start, behind the bot to its end, and the report of its event.
public sealed partial class PlayerController
{
    private const float EscortArrival = 0.3f, EscortStartOffset = 0.2f;

    /// <summary>An unanswered report is repeated after this many seconds.</summary>
    private const float EscortReportSeconds = 5;

    private MapObjectData? m_targetEscortStartPos, m_targetEscortEndPos;
    private uint m_targetEscortBotActorId;
    private BotObject? m_targetEscortBot;
    private int m_EscortBotDistanceMin;
    private float m_EscortQuestArriveDistanceBot;
    private QuestProcess? m_reportedEscortStep;
    private RemainTime m_escortReportRemainTime;

    /// <summary>The server has named the bot that is to be escorted.</summary>
    public void SetAutoQuestTarget_EscortBotActorId(uint actorId) => m_targetEscortBotActorId = actorId;

    public bool IsEscorting(BotObject bot) => bot.ActorID == m_targetEscortBotActorId;

    private static MapObjectData? EscortPoint(IReadOnlyDictionary<int, MapObjectData> points, QuestDataBlock.Handle step, int entry) =>
        points.GetValueOrDefault(MapObjectManager.ToMapObjectID(TargetOf(step, entry), Scene.GetLoadSceneID()));

    /// <summary>False while a point or the bot is missing.</summary>
    private bool BeginEscortStep(QuestDataBlock.Handle step)
    {
        // Comes before the event test because ReportEscortEvent does its own waiting and needs
        // neither point nor bot.
        if (step.TargetType == QUEST_TARGET.ESCORT_EVENT)
            return Enter(AutoQuestState.EscortWaitEventCompleted);
        if (Quests.ContainQuestEvent())
        {
            // The state stays UpdateTargetQuest, so the step is begun anew once the event is over.
            StopNavigation();
            return true;
        }
        if (step.TargetType == QUEST_TARGET.ESCORT_START)
            return BeginEscort(step);

        var isMove = step.TargetType == QUEST_TARGET.ESCORT_MOVE;
        // ESCORT_MOVE holds its end point in the third target entry, ESCORT_END in the second.
        m_targetEscortEndPos = EscortPoint(MapObjectManager.instance.EscortBotEndPosDataDic, step, entry: isMove ? 2 : 1);
        return m_targetEscortEndPos is not null && (isMove ? BeginFollowing() : HeadForEscortEnd());
    }

    /// <summary>
    /// The previous bot is forgotten only when the start point is found; without one the state
    /// stays and the search is repeated.
    /// </summary>
    private bool BeginEscort(QuestDataBlock.Handle step)
    {
        m_targetEscortStartPos = EscortPoint(MapObjectManager.instance.EscortBotStartPosDataDic, step, entry: 1);
        if (m_targetEscortStartPos is null)
            return false;

        (m_targetEscortBotActorId, m_targetEscortBot) = (0, null);
        return Enter(AutoQuestState.EscortGoToBotStartPos);
    }

    private bool BeginFollowing()
    {
        m_targetEscortBot = BotManager.instance.GetBotObject(m_targetEscortBotActorId);
        m_EscortBotDistanceMin = ClientConfigDataTable.instance.FindIntValue(ClientConfigData.Keys.ESCORT_BOT_DISTANCE_MIN, 0);
        m_EscortQuestArriveDistanceBot = CommonConfigDataTable.instance.FindFloatValue(CommonConfigData.Keys.QuestArriveDistBot, 0);
        return m_targetEscortBot.Exists() && Enter(AutoQuestState.EscortFollowBot);
    }

    private bool HeadForEscortEnd()
    {
        StartNavigationByPosition(m_targetEscortEndPos!.Position, autoPosition: false, EscortArrival);
        return Enter(AutoQuestState.EscortGoToBotEndPos);
    }

    /// <summary>
    /// Both points share one limit, 0.3 plus ArrivalDistance, though the walk to the start aims at
    /// 0.2. Arriving only stops him and changes no state.
    /// </summary>
    private void GoToEscortPoint(MapObjectData point, float offset)
    {
        // The walk ends at the offset, which must count as arrived whatever the rounding and the point's height.
        if (((point.Position - Owner.Position) with { Y = 0 }).Length() <= EscortArrival + ArrivalDistance)
            StopNavigation();
        else
            StartNavigationByPosition(point.Position, autoPosition: false, offset);
    }

    private bool FollowEscortedBot()
    {
        if (m_targetEscortBot is var bot && !bot.Exists())
            return LoseQuestGoal();
        // The bot's distance to the end decides here, not the character's.
        if (Vector3.Distance(bot.Owner.Position, m_targetEscortEndPos!.Position) <= m_EscortQuestArriveDistanceBot)
            return HeadForEscortEnd();

        var (distance, row) = (Vector3.Distance(Owner.Position, bot.Owner.Position), bot.BotData.Record);
        // Two limits keep him from starting and stopping at every small move of the bot. With a
        // DistancePeace of 10 and a minimum of 2, he starts at 10.5, still runs at 6, and stops at
        // 2 plus ArrivalDistance. In an uncleared quest zone DistanceFight can start him too.
        var closesUp = m_autoQuestState == AutoQuestState.EscortFollowBotNear
            ? TakeTargetOf(bot) || distance > m_EscortBotDistanceMin + ArrivalDistance
            : distance > row.DistancePeace || distance > row.DistanceFight && IsInUnclearedQuestZone();
        if (!closesUp)
        {
            TakeTargetOf(bot);
            StopNavigation();
            return Enter(AutoQuestState.EscortFollowBot);
        }

        StartNavigationByPosition(bot.Owner.Position, autoPosition: false, m_EscortBotDistanceMin);
        return Enter(AutoQuestState.EscortFollowBotNear);
    }

    private bool TakeTargetOf(BotObject bot)
    {
        // A target of his own is never replaced, so this is true only in the call that takes one
        // over.
        if (m_attackTarget.Exists() || !bot.TargetObject.Exists() || !bot.TargetObject.Owner.Active)
            return false;

        m_attackTarget = bot.TargetObject;
        return true;
    }

    private bool IsInUnclearedQuestZone()
    {
        foreach (var zone in ZoneManager.instance.CurPlayerZoneList)
        {
            if (!zone.IsCleared && m_targetQuestProcess!.ProcessData.RefZoneIndexList.Contains(zone.CurZoneData.ID))
                return true;
        }
        return false;
    }

    private void ReportEscortEvent()
    {
        // No report goes out while an event is pending. Otherwise a new step is reported at once,
        // and only the same step waits for the time to run out.
        if (Quests.ContainQuestEvent())
        {
            StopNavigation();
        }
        else if (m_reportedEscortStep != m_targetQuestProcess || m_escortReportRemainTime <= 0)
        {
            (m_reportedEscortStep, m_escortReportRemainTime) = (m_targetQuestProcess, EscortReportSeconds);
            Quests.ProgressQuest(m_targetQuestProcess!, QUEST_TARGET.ESCORT_EVENT);
        }
    }
}
