/*
 * Chooses a quest group to offer and publishes it in RecommendQuest, whose setter tells listeners
 * when the value differs. UpdateRecommendQuest clears it unless WantsRecommendation holds;
 * otherwise FindRecommendQuest tries what the main quest asks for, then the quest types in order
 * of priority. Changes of status, tickets, settings and automatic repeat come in through
 * RefreshRecommendQuest, which also redraws the tracker. A search stores the attack and defence it
 * used, so OnPlayerStatusChanged can tell whether a new one is due.
 */
using Engine;

// The quest that the tracker offers to a player who has nothing but the main quest.
public sealed partial class QuestManager
{
    public const int RECOMMEND_RANDOM_POOL_COUNT = 5;

    private static readonly QUEST_TYPE[] TypePriorityArray = [QUEST_TYPE.SUB, QUEST_TYPE.DAILY, QUEST_TYPE.DAILY_EVENT];

    private int m_totalAttackForRecommend, m_totalDefenceForRecommend;

    public QuestGroupData? RecommendQuest
    {
        get;
        private set
        {
            if (field == value)
                return;
            field = value;
            OnRecommendQuestChanged.DoEach();
        }
    }

    public XAction OnRecommendQuestChanged { get; } = new();

    private bool WantsRecommendation =>
        Player.Exists() && Player.CharacterData.Level >= DailyQuestStartLevel && Configuration.UseRecommendQuest && Scenes.IsFieldTypeScene()
        && AutoRepeatQuestGroupIndex == 0 && GetActiveQuestGroupWithoutMainQuest() is null;

    public void UpdateRecommendQuest() => RecommendQuest = WantsRecommendation ? FindRecommendQuest() : null;

    public void ClearRecommendQuest() => RecommendQuest = null;

    /// <summary>What the main quest asks for comes first.</summary>
    public QuestGroupData? FindRecommendQuest()
    {
        if (Character is not { } character)
            return null;

        // Stored before anything is found, so a search without a result also counts:
        // OnPlayerStatusChanged starts no other until attack or defence changes.
        var (attack, defence) = (m_totalAttackForRecommend, m_totalDefenceForRecommend) = (character.TotalAttack, character.TotalDefence);
        var main = CurMainQuest?.GetCurQuestProcess();
        if (main?.TargetType == QUEST_TARGET.CLEAR_QUESTGROUP && QuestGroupDataTable.instance.Get(main.ProcessData.FirstTarget) is var wanted
            && CanReceiveRecommendQuest(wanted, attack, defence))
        {
            return wanted;
        }

        // Union keeps the first place of each type and drops repeats: if the main quest asks for
        // DAILY, the order becomes DAILY, SUB, DAILY_EVENT, REPEATABLE_EVENT, REPEATABLE.
        QUEST_TYPE[] first = main?.TargetType == QUEST_TARGET.CLEAR_QUESTGROUPTYPE ? [(QUEST_TYPE)main.ProcessData.FirstTarget] : [];

        // What can be repeated comes late: with it there is something to do when all else is done.
        var types = first.Union(TypePriorityArray).Union([QUEST_TYPE.REPEATABLE_EVENT, QUEST_TYPE.REPEATABLE])
            .Where(static type => type is not (QUEST_TYPE.DAILY_EVENT or QUEST_TYPE.REPEATABLE_EVENT) || UserDataStorage.InGameEventInfo.Value.IsQuestEvent(type))
            .ToList();
        // All types are tried without outings first, so a REPEATABLE that is none comes before a
        // SUB that is one.
        return Find(isOuting: false) ?? Find(isOuting: true);

        QuestGroupData? Find(bool isOuting) =>
            types.Select(type => FindRecommendQuestByType(type, attack, defence, isOuting)).FirstOrDefault(static row => row is not null);
    }

    /// <summary>One of the few that suit the character's strength best, on the current map if there is one. Of those that cost a ticket, the very best.</summary>
    /// <param name="isOuting">Whether it leads to another mode of play, where automatic play waits for the player.</param>
    public QuestGroupData? FindRecommendQuestByType(QUEST_TYPE type, int attack, int defence, bool isOuting)
    {
        // The distance adds up both differences: for attack 100 and defence 50, a row with maxima
        // 120 and 40 is 20 + 10 = 30 away.
        var nearest = CandidatesOf(type)
            .Where(row => CanReceiveRecommendQuest(row, attack, defence) && IsOuting(row) == isOuting)
            .OrderBy(row => Math.Abs(row.RequiredPowerMax - attack) + Math.Abs(row.RequiredDefenceMax - defence))
            .Take(type is QUEST_TYPE.REPEATABLE_EVENT or QUEST_TYPE.REPEATABLE ? 1 : RECOMMEND_RANDOM_POOL_COUNT)
            .ToList();
        // The map is looked at after the cut to the nearest few, so a quest on this map that is
        // farther down does not come in.
        var pool = nearest.FindAll(static row => row.RefMapIndex == CurrentMap) is { Count: > 0 } here ? here : nearest;
        return pool.Count < 2 ? pool.FirstOrDefault() : pool[Chance.Source.Next(pool.Count)];
    }

    /// <summary>
    /// The minima shut a row out, while the maxima serve FindRecommendQuestByType as a measure of
    /// closeness.
    /// </summary>
    public bool CanReceiveRecommendQuest(QuestGroupData? row, int attack, int defence) =>
        row is not null && row.IsOfferedTo(SceneDataTable.SelectedRealm) && IsAcceptableQuestGroupData(row) && HasTicketsFor(row)
        && attack >= row.RequiredPowerMin && defence >= row.RequiredDefenceMin;

    public void OnPlayerStatusChanged(long characterNumber)
    {
        if (Tracker.Exists() && Character is { } character && character.CharacterNumber == characterNumber
            && (character.TotalAttack, character.TotalDefence) != (m_totalAttackForRecommend, m_totalDefenceForRecommend))
        {
            RefreshRecommendQuest();
        }
    }

    public void OnUseRecommendQuestChanged() => RefreshRecommendQuest();

    /// <summary>Who had used up his tickets and done all else has something to do again.</summary>
    private void OnTicketCountChanged()
    {
        // What is on offer stays: the choice is partly random, and a new search could put another
        // in its place.
        if (RecommendQuest is null)
            RefreshRecommendQuest();
    }

    /// <summary>
    /// One such step makes the whole group an outing. The ranges rest on the order of the
    /// QUEST_TARGET values, so a value added between the ends joins them.
    /// </summary>
    private static bool IsOuting(QuestGroupData row) => QuestDataTable.instance.GetQuestGroupQuests(row.QuestGroupIndex)?.Any(static step => step.TargetType
        is QUEST_TARGET.KILL_PLAYER or (>= QUEST_TARGET.START_INFILTRATE and <= QUEST_TARGET.START_ARENA_PVP)
        or (>= QUEST_TARGET.CLEAR_QUESTGROUP and <= QUEST_TARGET.CLEAR_ARENA_PVP)) == true;

    private List<QuestGroupData> CandidatesOf(QUEST_TYPE type) => type switch
    {
        QUEST_TYPE.SUB => QuestGroupDataTable.instance.SubQuestGroupList,
        QUEST_TYPE.REPEATABLE => QuestGroupDataTable.instance.RepeatableQuestGroupList,
        QUEST_TYPE.REPEATABLE_EVENT => QuestGroupDataTable.instance.RepeatableEventQuestGroupList,
        QUEST_TYPE.DAILY => AcceptableDailyQuestList,
        QUEST_TYPE.DAILY_EVENT => AcceptableDailyEventQuestList,
        _ => [],
    };

    private void RefreshRecommendQuest()
    {
        var shown = RecommendQuest;
        UpdateRecommendQuest();
        if (RecommendQuest != shown && Tracker.Exists())
            Tracker.UpdateDisplayQuest();
    }
}
