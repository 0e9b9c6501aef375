/*
 * Shows one line of the quest tracker in one of three forms: progress, hand-in or recommendation.
 * SetQuestGroup and SetQuestGroupDataForRecommend choose what the line holds, and each clears the
 * other's data. For a group, UpdateUI first reads the current step, then switches the parts on or
 * off, and last sets the layout, because the height and highlight are worked out from the parts
 * that are active. Events from the quest and conflict managers lead back to UpdateUI or just to
 * the text. UpdateUI can also send progress itself, when a daily quest on auto repeat is ready to
 * hand in.
 */
using Engine;

/// <summary>A line of the quest tracker: an active quest with its progress, or the recommended quest.</summary>
[PlainTemplate(false)]
public sealed partial class UI_PlayQuestListItem : UIBase
{
    public const float BaseRectHeight = 70;

    private const float ProgressHeight = 92, TallHeight = 124, LitAlpha = 170 / 255f, DimAlpha = 80 / 255f;
    private const int TitleLines = 2;

    public Box m_rectTrans;
    public Image m_bgImage;
    public Image m_Arrow;
    public Label m_questGroupName;
    public Image m_questBonus;
    public Label m_questProcessText;
    public Label m_remainTime;
    public Toggle m_autoRepeat;
    public Label m_autoRepeatText;
    public SceneObject m_rewardAlarm;
    public Label m_rewardAlarmText;
    public SceneObject m_subContents;
    public SceneObject m_recommendQuestBtn;
    public Label m_recommendQuestText;
    public Clip m_animator;
    public Button m_Trace;

    /// <summary>By <see cref="QuestGroupData.QuestBonusType"/>.</summary>
    public Sprite[] m_rewardBonusType = [];
    public SceneObject m_targetEffect;
    public SceneObject m_targetEffectBig;
    public SceneObject m_targetEffectMark;

    private UI_PlayQuestSystem? m_playQuestSystem;
    /// <summary>
    /// Renewed by UpdateQuestProcess with each full refresh. While false, the text gives way to a
    /// notice, auto repeat is hidden and ClickMainQuest does nothing.
    /// </summary>
    private bool m_CanProcessInCurrentConflictState = true;

    /// <summary>Null on the recommended line.</summary>
    public QuestGroup? CurQuestGroup { get; private set; }

    /// <summary>The group's current step when the line was last refreshed.</summary>
    public QuestProcess? CurrentQuestProcess { get; private set; }
    public QuestGroupData? CurQuestGroupDataForRecommend { get; private set; }

    public bool IsActiveTargetEffectMark => m_targetEffectMark.Exists() && m_targetEffectMark.Active;

    /// <summary>The story is too hard for the player, or waits until he has reached a level.</summary>
    public bool IsHardMainQuest => CurQuestGroup is { QuestType: QUEST_TYPE.MAIN, QuestGroupData: var row }
        && (CurrentQuestProcess?.TargetType == QUEST_TARGET.GET_LEVEL || Quests.GetQuestDifficultyLevelOfPlayer(row) == QuestManager.QuestDifficultyLevel.Hard);

    private static QuestManager Quests => QuestManager.instance;
    private static bool IsTracingOn => AutoBattleDataTable.instance.IsTraceEnabled();

    /// <summary>
    /// Judged by the step of the last refresh, not the group's present one, so UpdateQuestProcess
    /// must run before this is asked.
    /// </summary>
    private bool IsButtonStep => CurrentQuestProcess?.TargetType == QUEST_TARGET.UI_COMPLETE_BTN;
    /// <summary>
    /// Reads what is switched on at the moment; set the countdown and toggle before using it for
    /// the height or the highlight.
    /// </summary>
    private bool IsTall => m_remainTime.Owner.Active || m_autoRepeat.Owner.Active;

    public void SetPlayQuestSystem(UI_PlayQuestSystem tracker) => m_playQuestSystem = tracker;

    /// <summary>
    /// True for any step of the group, not just the current one.
    /// </summary>
    public bool Holds(QuestProcess process) => CurQuestGroup?.GetQuestProcess(process.QuestIndex) is not null;

    /// <summary>
    /// Null also when the array has no sprite for the type; ShowBonus then hides the image.
    /// </summary>
    public Sprite? GetRewardBonusTypeSprite(QuestGroupData.QuestBonusType type) =>
        type == QuestGroupData.QuestBonusType.None ? null : m_rewardBonusType.ElementAtOrDefault((int)type);

    public Sprite? GetQuestTitleIcon(QUEST_TYPE type) => Quests.GetQuestTitleIcon(type);

    public void SetArrow(bool isShown) => m_Arrow.Owner.Active = isShown;

    public void SetQuestGroup(QuestGroup group)
    {
        (CurQuestGroup, CurQuestGroupDataForRecommend) = (group, null);
        // A line that is not live only keeps the group; WhenEnabled shows it later.
        if (Owner.IsLive)
            ShowQuest();
    }

    public void SetQuestGroupDataForRecommend(QuestGroupData row)
    {
        (CurQuestGroup, CurrentQuestProcess, CurQuestGroupDataForRecommend) = (null, null, row);
        // The step was cleared as well, so a hand-in step of the former group cannot leave
        // IsButtonStep true.
        UpdateUIForRecommend();
    }

    public void UpdateUI()
    {
        if (CurQuestGroup is not { QuestGroupData: var row })
            return;

        m_Trace.Interactable = IsTracingOn;
        Quests.SetQuestTitleFit(m_questGroupName, row, TitleLines, addCode: true);
        ShowBonus(row);
        // Must come before the lines below, which depend on IsButtonStep and
        // m_CanProcessInCurrentConflictState.
        UpdateQuestProcess();
        ShowParts(progress: !IsButtonStep, handIn: IsButtonStep, recommendation: false);
        if (!IsButtonStep)
            ShowProgress(row);
        UpdateLayout();

        // Hands in a repeating daily quest without a tap, but only in a field scene. It comes
        // last, when the line is already drawn for this step.
        if (IsButtonStep && Quests.AutoRepeat == QuestManager.AutoRepeatState.dailyQuest && Quests.AutoRepeatIndex == row.QuestGroupIndex
            && SceneManager.instance.IsFieldScene())
        {
            Quests.ProgressQuest(CurrentQuestProcess, QUEST_TARGET.UI_COMPLETE_BTN);
        }
    }

    public void UpdateUIForRecommend()
    {
        if (CurQuestGroupDataForRecommend is not { } row)
            return;

        Quests.SetQuestTitleText(m_questGroupName, row, truncate: true, addCode: true);
        ShowBonus(row);
        ShowParts(progress: false, handIn: false, recommendation: true);
        // Done directly, as UpdateTargetQuest returns at once without a group.
        Highlight(false);
        m_rectTrans.Height = BaseRectHeight;
    }

    public void UpdateTargetQuest()
    {
        if (CurQuestGroup is null)
            return;

        // A hand-in step is never marked as followed, yet its background is lit below just the
        // same.
        var isFollowed = !IsButtonStep && IsTracingOn && Quests.CurTargetQuestProcess?.ParentQuestGroup == CurQuestGroup;
        m_bgImage.Color = m_bgImage.Color with { A = IsButtonStep || isFollowed ? LitAlpha : DimAlpha };
        Highlight(isFollowed);
    }

    /// <summary>Follows the group to its next step.</summary>
    public void OnChangeQuestDesc()
    {
        // A new step may need other parts and another height, so it takes a full refresh; within
        // the same step the text is enough.
        if (Owner.IsLive && CurrentQuestProcess != CurQuestGroup?.GetCurQuestProcess())
            UpdateUI();
        else
            UpdateQuestProcessUI();
    }

    public void OnProgressQuest(QuestProcess process)
    {
        if (Holds(process))
            UpdateQuestProcessUI();
    }

    public void OnCompleteEventUI(QuestProcess process)
    {
        // The last step gets neither sound nor this animation; OnComleteQuest reacts to that one
        // by renewing the text.
        if (!Holds(process) || CurQuestGroup!.IsLastQuestProcess(process.QuestIndex))
            return;

        if (ClientConfigDataTable.instance.Get(ClientConfigData.Keys.QuestProgressSoundKey) is { } sound)
            SoundManager.instance.PlayUISoundByKey(sound.RawValue.ToAudioKey());
        m_animator.Play("QuestOnefinish");
    }

    public void OnQuestAllFinishAnimationEnd()
    {
        if (CurQuestGroup is null || !m_playQuestSystem.Exists())
            return;

        // The line goes first, because UpdateActiveQuest has the tracker renew its display from
        // the active groups.
        m_playQuestSystem.RemoveQuestListItem(this);
        Quests.UpdateActiveQuest();
    }

    protected override void WhenEnabled()
    {
        WhileShown.Add(Quests.OnEventQuestProgress, OnProgressQuest);
        WhileShown.Add(Quests.OnEventQuestComplete, OnComleteQuest);
        WhileShown.Add(Quests.OnAutoRepeatQuestChanged, OnAutoRepeatQuestChanged);
        WhileShown.Add(ConflictManager.instance.OnConflictStateChanaged, OnConflictStateChanaged);
        SetArrow(false);
        if (CurQuestGroup is not null)
            ShowQuest();
    }

    /// <summary>
    /// Ends the distance and countdown routines. ShowQuest starts them again when the line is next
    /// enabled with a group.
    /// </summary>
    protected override void WhenDisabled() => StopRoutines();

    private void ShowQuest()
    {
        UpdateUI();
        // One routine is enough for the line's whole time on screen, since it asks for the current
        // group at each turn. A second would only repeat the work.
        if (m_distanceRoutine is not { IsRunning: true })
            m_distanceRoutine = StartRoutine(LowFrequencyUpdate(DistanceSeconds));
    }

    private void UpdateQuestProcess()
    {
        CurrentQuestProcess = CurQuestGroup!.GetCurQuestProcess();
        // This switches the image itself, while SetArrow switches its object, so the arrow needs
        // both to be seen.
        m_Arrow.Enabled = m_CanProcessInCurrentConflictState = Quests.CanProcessInCurrentConflictState(CurrentQuestProcess);
    }

    private void ShowBonus(QuestGroupData row)
    {
        m_questBonus.Sprite = GetRewardBonusTypeSprite(row.RewardBonusType);
        m_questBonus.Owner.Active = m_questBonus.Sprite is not null;
    }

    /// <summary>
    /// UpdateUI and UpdateUIForRecommend each pass exactly one true. Without progress, the toggle
    /// and countdown are hidden too, which makes IsTall false before the layout is set; with it,
    /// ShowProgress decides on them.
    /// </summary>
    private void ShowParts(bool progress, bool handIn, bool recommendation)
    {
        m_subContents.Active = m_questProcessText.Owner.Active = progress;
        m_rewardAlarm.Active = m_rewardAlarmText.Owner.Active = handIn;
        m_recommendQuestBtn.Active = m_recommendQuestText.Owner.Active = recommendation;
        if (progress)
            return;

        m_autoRepeat.Owner.Active = m_autoRepeatText.Owner.Active = false;
        StopCountdown();
    }

    private void ShowProgress(QuestGroupData row)
    {
        var canRepeat = m_CanProcessInCurrentConflictState && row.IsRepeatable;
        m_autoRepeat.Owner.Active = m_autoRepeatText.Owner.Active = canRepeat;
        // A quest that the conflict forbids must not go on being followed.
        if (!m_CanProcessInCurrentConflictState && Quests.UserTargetQuest == CurQuestGroup)
            Quests.ClearUserTargetQuest();
        if (canRepeat && Configuration.AutoMoveWorldMap)
            m_autoRepeat.Switch(true);
        // Comes after the switch above and has the last word: the toggle ends up on only if the
        // manager repeats this group.
        OnAutoRepeatQuestChanged(Quests.AutoRepeatQuestGroupIndex);
        UpdateQuestProcessUI();
        UpdateQuestRemainTime();
    }

    /// <summary>
    /// The tall line has its own effect, so this has to be called again whenever IsTall changes;
    /// UpdateLayout does so through UpdateTargetQuest.
    /// </summary>
    private void Highlight(bool isFollowed) =>
        (m_targetEffect.Active, m_targetEffectBig.Active, m_targetEffectMark.Active) = (isFollowed && !IsTall, isFollowed && IsTall, isFollowed);

    private void UpdateLayout()
    {
        // A hand-in line is 70 high, one with a countdown or toggle 124, and any other 92. The
        // height is set before the tracker rearranges its lines.
        m_rectTrans.Height = IsButtonStep ? BaseRectHeight : IsTall ? TallHeight : ProgressHeight;
        UpdateTargetQuest();
        if (m_playQuestSystem.Exists())
            m_playQuestSystem.RearrangeQuestListItems();
    }

    private void OnComleteQuest(QuestProcess process)
    {
        if (CurQuestGroup?.IsLastQuestProcess(process.QuestIndex) == true)
            UpdateQuestProcessUI();
    }

    /// <summary>
    /// Mirrors the manager without notifying. With group 5 on the line, 5 switches the toggle on
    /// and 7 switches it off; a recommended line has no index and is always off.
    /// </summary>
    private void OnAutoRepeatQuestChanged(int questGroupIndex) => m_autoRepeat.Switch(CurQuestGroup?.QuestGroupIndex == questGroupIndex, notify: false);

    private void OnConflictStateChanaged(E_FIELD_CONFLICT conflictType, E_CONFLICT_EVENT_STATE state)
    {
        if (state is not (E_CONFLICT_EVENT_STATE.NONE or E_CONFLICT_EVENT_STATE.IN_PROGRESS or E_CONFLICT_EVENT_STATE.END_EVENT))
            return;

        // The refresh comes first because it renews the flag tested next.
        UpdateUI();
        if (!m_CanProcessInCurrentConflictState)
            Quests.ShowCannotProcessInConflictStateMessage();
    }
}
