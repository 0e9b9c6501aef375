/*
 * Keeps one line for each active quest group in a list and one separate line for the recommended
 * quest below them. UpdateDisplayQuest matches the list to the active groups: it retires lines
 * whose group is gone, adds or refreshes the others, then sorts and places them. Retired lines are
 * hidden and kept on a stack for the next quest. UpdateTargetQuest ends most changes by refreshing
 * the lines, stacking them by height and asking for the arrow hint if the user follows no quest.
 * The hint itself is a delayed routine that UpdateIndicator starts and stops.
 */
using System.Collections;
using Engine;

/// <summary>The quest tracker: a line for each active quest, and one for the recommended quest.</summary>
[PlainTemplate(false)]
public sealed class UI_PlayQuestSystem : UIBase
{
    private const float Spacing = 2, HintSeconds = 3;

    public SceneObject m_playQuestListItemObject;

    /// <summary>
    /// The order here is the order on screen. A line is either in this list or in
    /// m_disabledListItems, not in both.
    /// </summary>
    private readonly List<UI_PlayQuestListItem> m_playQuestListItems = [];
    private readonly Stack<UI_PlayQuestListItem> m_disabledListItems = [];
    /// <summary>
    /// Kept out of the list, so clicks by index and progress updates don't reach it.
    /// </summary>
    private UI_PlayQuestListItem? m_recommendQuestItem;
    /// <summary>
    /// The last accepted wish for an arrow, not whether one is visible: the arrow itself comes
    /// HintSeconds later.
    /// </summary>
    private bool m_IndicatorCheck;

    public IReadOnlyList<UI_PlayQuestListItem> Lines => m_playQuestListItems;

    private static QuestManager Quests => QuestManager.instance;

    public void Refresh() => UpdateDisplayQuest();

    public void UpdateDisplayQuest()
    {
        var active = Quests.GetActiveQuestGroupListSortByQuestType();
        // FindAll returns a new list, so RemoveQuestListItem can take lines out of the original
        // during the loop.
        foreach (var line in m_playQuestListItems.FindAll(line => !active.Contains(line.CurQuestGroup!)))
            RemoveQuestListItem(line);
        active.ForEach(AddQuestListItem);

        if (Quests.RecommendQuest is { } recommended)
            ShowRecommendQuestItem(recommended);
        else if (m_recommendQuestItem.Exists())
            m_recommendQuestItem.SetActiveObject(false);

        // The line with the arrow may have gone.
        UpdateIndicator(false);
        SortPlayQuestListItem();
        // Its last step may start the arrow's wait anew for the changed lines, which works because
        // the indicator was cleared above.
        UpdateTargetQuest();
    }

    public void OnAcceptQuest(QuestProcess process)
    {
        if (LineOf(process).Exists())
            return;

        if (Quests.GetActiveQuestGroupByQuestProcessIndex(process.QuestIndex) is { } group)
        {
            AddQuestListItem(group);
            SortPlayQuestListItem();
        }
        UpdateTargetQuest();
    }

    public void UpdateTargetQuest()
    {
        // The lines are refreshed before they are placed, since placing reads their heights.
        m_playQuestListItems.ForEach(static line => line.UpdateTargetQuest());
        RearrangeQuestListItems();
        HintIfIdle();
    }

    /// <summary>A wanted arrow invites a tap after some seconds.</summary>
    public void UpdateIndicator(bool want)
    {
        // A wish that isn't allowed counts as no wish, so asking during a tutorial also takes away
        // an arrow already shown.
        want = want && Owner.IsLive && !TutorialManager.instance.IsDoingTutorial && IndunManager.instance.DungeonState != DungeonProgressState.DungeonCompleteState;
        // HintIfIdle runs after nearly every change; without this return each call would restart
        // the wait and the arrow might never come.
        if (want == m_IndicatorCheck)
            return;

        m_IndicatorCheck = want;
        // Ends a ShowHint that is still waiting, so its arrow can't turn up after the wish is
        // gone.
        StopRoutines();
        m_playQuestListItems.ForEach(static line => line.SetArrow(false));
        if (m_recommendQuestItem.Exists())
            m_recommendQuestItem.SetArrow(false);
        if (want)
            StartRoutine(ShowHint());
    }

    public void ShowPlayQuestUIEvent(QuestProcess process) => m_playQuestListItems.ForEach(line => line.OnCompleteEventUI(process));

    /// <summary>
    /// Works on a copy, because a List throws if it is changed during its own ForEach, and a click
    /// may add or remove lines.
    /// </summary>
    public void ClickMainQuest() => m_playQuestListItems.ToList().ForEach(static line => line.ClickMainQuest());

    /// <summary>Taps the line of the followed quest; −1 without one.</summary>
    public int ClickAndGetActiveQuestListIndex()
    {
        var index = m_playQuestListItems.FindIndex(static line => line.IsActiveTargetEffectMark);
        ClickQuestByListIndex(index);
        return index;
    }

    public void ClickQuestByListIndex(int index)
    {
        // Accepts any number: the −1 of a failed search or an index past the end does nothing.
        if (index >= 0 && index < m_playQuestListItems.Count)
            m_playQuestListItems[index].OnClick();
    }

    public void RemoveQuestListItem(UI_PlayQuestListItem? line)
    {
        // Remove fails for a line not in the list, so a second call can't push the same line on
        // the stack twice and later hand it to two quests.
        if (!line.Exists() || !m_playQuestListItems.Remove(line))
            return;

        line.SetActiveObject(false);
        m_disabledListItems.Push(line);
        UpdateTargetQuest();
    }

    public void RearrangeQuestListItems()
    {
        // Runs downwards from 0. With heights 40 and 60 and the spacing of 2, the lines stand at 0
        // and −42, and the recommended one at −104.
        var y = 0f;
        foreach (var line in m_playQuestListItems)
        {
            PlaceAt(line, y);
            y -= line.m_rectTrans.Height + Spacing;
        }
        if (m_recommendQuestItem.Exists())
            PlaceAt(m_recommendQuestItem, y);

        static void PlaceAt(UI_PlayQuestListItem line, float y) => line.m_rectTrans.Place = line.m_rectTrans.Place with { Y = y };
    }

    protected override void WhenStarted()
    {
        Refresh();
        var characters = CharacterManager.instance;
        WhileAlive.Add(Quests.OnEventQuestCancel, process => RemoveQuestListItem(LineOf(process)));
        WhileAlive.BindStatus(OnStatusChanged);
        WhileAlive.Listen(characters.CharacterObjectDataList, (_, _) => UpdateProgressTexts());
        // The arrow is wanted when tracing stops and the user has no target quest; any other
        // tracing type clears it.
        WhileAlive.Add(FieldManager.instance.OnTracingChangedEvent, (_, next) => UpdateIndicator(next == TracingType.None && Quests.UserTargetQuest is null));
        WhileAlive.Add(IndunManager.instance.OnDungeonStateChangedEvent, _ => HintIfIdle());
        if (characters.Player.Exists())
            WhileAlive.Listen(characters.Player.CharacterData.LevelChanged, (_, _) => UpdateProgressTexts());
    }

    protected override void WhenEnabled()
    {
        WhileShown.Bind(UserDataStorage.InGameEventInfo, OnUpdateInGameEventInfo);
        HintIfIdle();
    }

    /// <summary>
    /// Clears the remembered wish too; otherwise UpdateIndicator would see no change at the next
    /// WhenEnabled and start no new wait.
    /// </summary>
    protected override void WhenDisabled() => UpdateIndicator(false);

    private void HintIfIdle() => UpdateIndicator(Owner.IsLive && Quests.UserTargetQuest is null);

    private UI_PlayQuestListItem? LineOf(QuestProcess process) => m_playQuestListItems.Find(line => line.Holds(process));

    private UI_PlayQuestListItem NewLine()
    {
        var line = m_playQuestListItemObject.Copy(Owner).Get<UI_PlayQuestListItem>()!;
        line.SetPlayQuestSystem(this);
        return line;
    }

    private void AddQuestListItem(QuestGroup group)
    {
        // The var pattern matches even null and only names the result; Exists does the real check.
        // A group already shown is refreshed instead of getting a second line.
        if (m_playQuestListItems.Find(line => line.CurQuestGroup == group) is var shown && shown.Exists())
        {
            shown.OnChangeQuestDesc();
            return;
        }

        var line = m_disabledListItems.TryPop(out var hidden) ? hidden : NewLine();
        m_playQuestListItems.Add(line);
        // Set before the line is shown, since a reused line still carries its former quest.
        line.SetQuestGroup(group);
        line.SetActiveObject(true);
    }

    private void ShowRecommendQuestItem(QuestGroupData row)
    {
        // Created on first need and then kept; without a recommended quest it is only hidden.
        if (!m_recommendQuestItem.Exists())
            m_recommendQuestItem = NewLine();
        m_recommendQuestItem.SetQuestGroupDataForRecommend(row);
        m_recommendQuestItem.SetActiveObject(true);
    }

    private void SortPlayQuestListItem()
    {
        // OrderBy is stable, so quests of the same type keep their order. ToList has to run it
        // before Clear, as it is evaluated lazily and would otherwise find an empty list.
        var sorted = m_playQuestListItems.OrderBy(static line => line.CurQuestGroup!.QuestType).ToList();
        m_playQuestListItems.Clear();
        m_playQuestListItems.AddRange(sorted);
        foreach (var (position, line) in sorted.Index())
            line.Owner.SiblingIndex = position;
        // Three quest lines take 0 to 2, and the recommended one takes 3.
        if (m_recommendQuestItem.Exists())
            m_recommendQuestItem.Owner.SiblingIndex = sorted.Count;
    }

    private void OnUpdateInGameEventInfo(InGameEventInformation events, ParameterType parameter)
    {
        // Find gives null when no event quest is listed, and RemoveQuestListItem ignores that.
        if (!events.IsQuestEvent())
            RemoveQuestListItem(m_playQuestListItems.Find(static line => Quests.IsEventQuest(line.CurQuestGroup!.QuestType)));
    }

    private void OnStatusChanged(long characterNumber) => UpdateProgressTexts();

    private void UpdateProgressTexts() => m_playQuestListItems.ForEach(static line => line.UpdateQuestProcessUI());

    /// <summary>Who is too weak for the main quest, or has no quest at all, is pointed to the recommended one.</summary>
    private IEnumerator ShowHint()
    {
        yield return Wait.Seconds(HintSeconds);
        // Decided after the wait, from the lines present then. In the other cases the last line in
        // the list gets the arrow.
        var line = Quests.RecommendQuest is not null && (m_playQuestListItems.Count == 0 || m_playQuestListItems.Exists(static line => line.IsHardMainQuest))
            ? m_recommendQuestItem
            : m_playQuestListItems.LastOrDefault();
        if (line.Exists())
            line.SetArrow(true);
    }
}
