/*
 * Runs a season's bingo board, from the server's record down to the single cells.
 * UpdateSeasonBingoUI gives each slot its table row; the slot finds its achievement and reward and
 * draws itself, and again whenever AchieveManager reports a change that concerns it. A line's slot
 * also depends on the achievements of its cells, and plays an effect once it can be claimed. While
 * such an effect runs, the board's timer dictionary blocks clicks on all slots and the reset.
 * Claims and resets are only sent; the board changes when the managers report back.
 */
using System.Collections;
using Engine;

/// <summary>The board of a season's game.</summary>
[PlainTemplate(false)]
public abstract class UI_SeasonEventGameBase : BComponent
{
    public abstract SeasonEventType SeasonEventType { get; }
}

/// <summary>Nine cells, each a goal, and a reward for each line of them. The server counts; the board shows and claims.</summary>
public sealed class UI_SeasonEventGame_Bingo : UI_SeasonEventGameBase
{
    /// <summary>
    /// The Clock.Time at which each slot's effect ends, by slot number. Entries stay until the last
    /// of them is over.
    /// </summary>
    private readonly Dictionary<int, float> m_BingoEffectTimerDictionary = [];
    private SeasonEventManager.ServerBingoData? m_ServerBingoData;
    /// <summary>
    /// Kept so that the notice of completion is not started again while it is still open.
    /// </summary>
    private UI_BMessageBox? m_CachedMessageBox;

    public Button m_BingoRefreshAbleButton, m_BingoRefreshDisableButton;
    public Label m_BingoRefreshRemainTime, m_BingoBoardNameText;

    /// <summary>The first stands for place 1.</summary>
    public UI_SeasonEventGame_BingoSlot_Base[] m_BingoSlots = [];

    public override SeasonEventType SeasonEventType => SeasonEventType.BINGO;

    /// <summary>After the last effect of a line that was made.</summary>
    public XAction OnBingoEffectTimerEnd { get; } = new();

    private static EventBingoDataTable Table => EventBingoDataTable.instance;

    public void SetSeasonBingo(int seasonIndex) => UpdateSeasonBingoUI(SeasonEventManager.instance.GetServerBingoData(seasonIndex));

    public void UpdateSeasonBingoUI(SeasonEventManager.ServerBingoData? record)
    {
        m_ServerBingoData = record;
        // Comes before the checks, so that without a record the countdown is emptied and the reset
        // is barred too.
        CoBingoResetTimer();
        if (record is null || Table.GetDataFromPool(record.m_SeasonEventIndex, record.m_BingoNo) is not { } places)
            return;

        m_BingoBoardNameText.Text = places[(int)BingoSlotType.Slot1]?.BingoBoardName ?? "";
        // Max is the bound and no place itself. Places count from 1 and the array from 0, hence
        // place - 1; a missing row or slot is reported and the others are still drawn.
        for (var place = (int)BingoSlotType.Slot1; place < (int)BingoSlotType.Max; place++)
        {
            if (places[place] is { } row && m_BingoSlots.ElementAtOrDefault(place - 1) is var slot && slot.Exists())
                slot.SetEventBingoData(row);
            else
                CrashReporter.instance.LogException(new InvalidDataException($"Bingo slot data is null. SeasonIndex = {record.m_SeasonEventIndex}, BingoNo = {record.m_BingoNo}, SlotNo = {(BingoSlotType)place}"));
        }
    }

    public void OnBingoNoUpdate(SeasonEventManager.ServerBingoData record)
    {
        // A record of another season is ignored, and so is any record while the board has none of
        // its own.
        if (record.m_SeasonEventIndex != m_ServerBingoData?.m_SeasonEventIndex)
            return;
        // Effects of the old board must not block clicks on the new one; for them
        // OnBingoEffectTimerEnd is not raised.
        m_BingoEffectTimerDictionary.Clear();
        UpdateSeasonBingoUI(record);
    }

    public void OnAchieveUpdated(AchieveData? achieve)
    {
        // Null names no single achievement, so the whole board is drawn again.
        if (achieve is null)
        {
            UpdateSeasonBingoUI(m_ServerBingoData);
            return;
        }

        foreach (var slot in m_BingoSlots)
            slot.OnAchieveUpdated(achieve);
        // The last test keeps a full board quiet when an achievement from elsewhere changes. It
        // also covers a board without slots, for which TrueForAll alone would be true.
        if (m_CachedMessageBox.Exists() || !Array.TrueForAll(m_BingoSlots, static slot => slot.IsCompleted) || !Array.Exists(m_BingoSlots, slot => slot.IsReleatedSlotIndex(achieve.record.Index)))
            return;
        StartRoutine(TellCompletion());
    }

    public void OnClickResetBingoButton()
    {
        if (AnyProgressBingoEffectTimer() || m_ServerBingoData is not { } record)
            return;

        // The question depends on whether the board can be played again, as the answer cannot be
        // taken back.
        var question = Table.GetSeasonEventBingoRepeateable(record.m_SeasonEventIndex, record.m_BingoNo) ? TextEnum.SeasonEventManager_18006047 : TextEnum.BingoResetForGood;
        UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE.Text(), question.Text()).OnOK = () => PacketFlow_SeasonEvent.Send_CS_BingoBoardReSet(record.m_SeasonEventIndex);
    }

    public void ShowBingoResetUI(bool canReset)
    {
        m_BingoRefreshAbleButton.ShowIf(canReset);
        m_BingoRefreshDisableButton.ShowIf(!canReset);
        m_BingoRefreshRemainTime.ShowIf(!canReset);
    }

    /// <summary>
    /// Stores an end, not a duration: at 10 seconds an effect of 1.5 ends at 11.5. A negative time
    /// counts as 0, and a second call for the same slot replaces the first.
    /// </summary>
    public void SetBingoEffectTimer(int slotNo, float time) => m_BingoEffectTimerDictionary[slotNo] = Clock.Time + Math.Max(time, 0);

    /// <summary>
    /// Stays true for up to about a tenth of a second after the last effect, until the timer clears
    /// the entries.
    /// </summary>
    public bool AnyProgressBingoEffectTimer() => m_BingoEffectTimerDictionary.Count > 0;

    protected override void WhenEnabled()
    {
        // Slots ignore clicks and start no line effect without a parent, so this comes first.
        foreach (var slot in m_BingoSlots)
            slot.Parent = this;
        WhileShown.Add(SeasonEventManager.instance.OnBingoNoUpdate, OnBingoNoUpdate);
        WhileShown.Listen(AchieveManager.instance, OnAchieveUpdated);
        ShowBingoResetUI(false);
        Every(0, 1, CoBingoResetTimer);
        Every(0, 0.1f, CoBingoEffectTimer);
    }

    protected override void WhenDisabled()
    {
        CancelTimer(CoBingoResetTimer);
        CancelTimer(CoBingoEffectTimer);
    }

    /// <summary>Waits until the last reward has been seen, which comes next and would lie behind it.</summary>
    private IEnumerator TellCompletion()
    {
        // Gives the reward popup a frame to open; otherwise the wait below could find none and end
        // at once.
        yield return null;
        yield return Wait.While(static () => UIManager.instance.Get<UI_AchieveReward>().Exists());
        m_CachedMessageBox = UI_BMessageBox.Show(TextEnum.SeasonEventManager_18005021);
    }

    private void CoBingoResetTimer()
    {
        // Without a record MaxValue stands in, which is never zero or less and so keeps the reset
        // barred.
        var left = m_ServerBingoData is { } record ? record.m_CanResetBingoTime - InGameEventInformation.Now : TimeSpan.MaxValue;
        // TotalHours instead of Hours, so that a day and two hours reads as 26 hours and not as 2.
        m_BingoRefreshRemainTime.Text = m_ServerBingoData is null ? "" : TextEnum.SeasonEventManager_18005019.Text((int)left.TotalHours, left.Minutes, left.Seconds);
        ShowBingoResetUI(left <= TimeSpan.Zero);
    }

    private void CoBingoEffectTimer()
    {
        // With ends at 11.5 and 12, nothing happens at 11.8: the event is raised once for all
        // effects together.
        if (m_BingoEffectTimerDictionary.Count == 0 || m_BingoEffectTimerDictionary.Values.Any(static end => end > Clock.Time))
            return;
        // Cleared before the event, so that its listeners already find the board free.
        m_BingoEffectTimerDictionary.Clear();
        OnBingoEffectTimerEnd.DoEach();
    }
}

/// <summary>A place of the bingo board, bound to an achievement.</summary>
[PlainTemplate(false)]
public abstract class UI_SeasonEventGame_BingoSlot_Base : BComponent
{
    public UIEffectLoader m_EffectLoaderLoop, m_EffectLoaderGet;
    public SceneObject m_CompletedMark;

    public UI_SeasonEventGame_Bingo? Parent { get; set; }
    public bool IsCompleted => m_AchieveData is { State: AchieveState.Completed };

    protected EventBingoData? m_EventBingoData { get; private set; }
    protected AchieveData? m_AchieveData { get; private set; }
    protected RewardItem? m_RewardItem { get; private set; }

    /// <summary>As it was last drawn.</summary>
    protected AchieveState m_PrevAchieveState { get; set; }

    public void SetEventBingoData(EventBingoData row)
    {
        m_EventBingoData = row;
        if (AchieveManager.instance.GetAchieveData(row.AchieveIndex) is not { record.IsNotNull: true } achieve
            || RewardItem.CreateRewardItem(achieve.record.RewardInfo, CharacterManager.instance.SelectedCharacterIndex.Value) is not { } reward)
            return;

        // None marks the new achievement as not drawn yet, so one that is already completed does
        // not play the effect of a fresh claim.
        if (achieve != m_AchieveData)
            m_PrevAchieveState = AchieveState.None;
        (m_AchieveData, m_RewardItem) = (achieve, reward);
        // Has to come after m_AchieveData is set, from which a line reads its cells, and before
        // the drawing, which needs them.
        PostSetEventBingoData(row);
        UpdateAchieveUI();
    }

    public void OnAchieveUpdated(AchieveData achieve)
    {
        // The argument serves only for the match; the drawing reads the slot's own m_AchieveData.
        // A slot without one matches nothing.
        if (IsReleatedSlotIndex(achieve.record.Index))
            UpdateAchieveUI();
    }

    public void OnClickSlotButton()
    {
        if (Parent.Exists() && !Parent.AnyProgressBingoEffectTimer())
            OnClickSlot();
    }

    public virtual bool IsReleatedSlotIndex(int achieveIndex) => m_AchieveData?.record.Index == achieveIndex;

    /// <summary>
    /// For what a slot must derive from its achievement before it is first drawn.
    /// </summary>
    protected virtual void PostSetEventBingoData(EventBingoData row) { }

    /// <summary>
    /// Called only once m_AchieveData is set. It must store the state in m_PrevAchieveState after
    /// ShowState, which compares the two.
    /// </summary>
    protected abstract void UpdateAchieveUI();

    protected abstract void OnClickSlot();

    /// <param name="waits">A reward is there to be taken.</param>
    protected void ShowState(bool waits)
    {
        // Plays only on the step to Completed, as from Done; the first drawing and later ones of a
        // completed slot stay still.
        if (IsCompleted && m_PrevAchieveState is not (AchieveState.None or AchieveState.Completed))
            m_EffectLoaderGet.Play();
        m_EffectLoaderLoop.PlayWhile(waits);
        m_CompletedMark.Active = IsCompleted;
    }
}

/// <summary>A goal on the board.</summary>
public sealed class UI_SeasonEventGame_BingoSlot_Mission : UI_SeasonEventGame_BingoSlot_Base
{
    public Label m_MissionTitleText, m_Text;
    public UI_Gauge m_Gauge;

    protected override void UpdateAchieveUI()
    {
        var achieve = m_AchieveData!;
        // Done means that the goal is reached and the reward not yet taken.
        ShowState(achieve.State == AchieveState.Done);
        m_MissionTitleText.Text = achieve.record.Title;
        var (value, max) = achieve.Gauge;
        m_Gauge.Initialize(value, max);
        m_Text.Text = $"<color=#FFBF36>{value:#,##0}</color>/{max:#,##0}";
        m_PrevAchieveState = achieve.State;
    }

    protected override void OnClickSlot() => UI_BMessageBox_Bingo.Show(m_EventBingoData);
}

/// <summary>The reward for a line. It waits once the rewards of all its cells are taken.</summary>
public sealed class UI_SeasonEventGame_BingoSlot_Reward : UI_SeasonEventGame_BingoSlot_Base
{
    /// <summary>
    /// The achievements of the line's cells; empty if the goal is not to clear achievements, and
    /// then nothing but the line's own state holds the reward back.
    /// </summary>
    private int[] m_GoalRefAchieveIndexs = [];
    private bool m_PlayingBingoEffect;

    public UIEffectLoader m_EffectLoaderMakeBingo;
    public UI_ItemSlotHolder m_RewardItemSlotHolder;

    /// <summary>
    /// A claim in one of the cells can make the line claimable, so changes there must redraw it
    /// too.
    /// </summary>
    public override bool IsReleatedSlotIndex(int achieveIndex) => base.IsReleatedSlotIndex(achieveIndex) || m_GoalRefAchieveIndexs.Contains(achieveIndex);

    /// <summary>
    /// Done is not enough for a cell; it must be Completed, which means its own reward was taken.
    /// </summary>
    public bool CanRecvAchieveReward() => m_AchieveData is not null
        && Array.TrueForAll(m_GoalRefAchieveIndexs, static index => AchieveManager.instance.GetAchieveData(index) is { State: AchieveState.Completed });

    protected override void WhenCreated() => m_RewardItemSlotHolder.AddOnClick(_ => OnClickSlotButton());

    protected override void PostSetEventBingoData(EventBingoData row) =>
        m_GoalRefAchieveIndexs = m_AchieveData!.record.GoalAction == CONTENTS_ACTION.CLEAR_ACHIEVE ? [.. m_AchieveData.record.GoalRef] : [];

    protected override void UpdateAchieveUI()
    {
        var waits = m_AchieveData!.State == AchieveState.Done && CanRecvAchieveReward();
        // The saved mark lets the effect play once per slot and not again at each opening of the
        // board.
        if (waits && !m_PlayingBingoEffect && !SeasonEventManager.instance.LoadBingoEffectSlotPlay(m_EventBingoData!.SeasonIndex, m_EventBingoData.BingoSlotNo))
            PlayBingoEffect();
        // While the effect plays the usual look is held back; PlayBingoEffect draws again at its
        // end.
        if (!m_PlayingBingoEffect)
            ShowState(waits);
        m_RewardItemSlotHolder.UpdateView(m_RewardItem);
        m_PrevAchieveState = m_AchieveData.State;
    }

    protected override void OnClickSlot()
    {
        if (m_AchieveData is null)
        {
            CrashReporter.instance.Log("OnClickSlot - m_AchieveData is null");
            return;
        }

        // A line that cannot be claimed yet, or was claimed before, only shows what its reward is.
        if (m_AchieveData.State != AchieveState.Done || !CanRecvAchieveReward() || m_PlayingBingoEffect)
        {
            UI_RewardPopupUtility.ShowPopup(m_RewardItem, 0, true, null);
            return;
        }

        // The claim goes through the box, so its check of the character's level holds here as
        // well. That check returns without closing, hence the Close afterwards.
        if (UI_BMessageBox_Bingo.Show(m_EventBingoData) is var box && box.Exists())
        {
            box.OnClickRecvRewardButton();
            box.Close();
        }
    }

    private void PlayBingoEffect()
    {
        // Saved before the effect starts, so a redraw while it plays, or leaving the board, does
        // not start it again.
        SeasonEventManager.instance.SaveBingoEffectSlotPlay(m_EventBingoData!.SeasonIndex, m_EventBingoData.BingoSlotNo, play: true);
        if (!Parent.Exists())
            return;

        m_PlayingBingoEffect = true;
        var time = m_EffectLoaderMakeBingo.TotalPlayTime;
        // The board gets the same time as the callback below, so clicks stay blocked for as long
        // as the effect is seen.
        Parent.SetBingoEffectTimer(m_EventBingoData.BingoSlotNo, time);
        m_EffectLoaderMakeBingo.Play();
        After(time, () =>
        {
            m_PlayingBingoEffect = false;
            UpdateAchieveUI();
        });
    }
}

/// <summary>A cell of the bingo board: its goal, the way to it, and its reward.</summary>
[PlainTemplate(false)]
public sealed class UI_BMessageBox_Bingo : UIPopup
{
    /// <summary>
    /// The values are places in m_Buttons, so a change of their order needs the same change there.
    /// </summary>
    public enum ButtonState
    {
        Progress = 0,
        Done = 1,
        Completed = 2,
        Max = 3,
    }

    private AchieveData? m_AchieveData;

    public Label m_TextContents, m_TextProgress;
    public UI_Gauge m_GaugeProgression;
    public UI_ItemSlotHolder m_RewardItemSlotHolder;

    /// <summary>By <see cref="ButtonState"/>.</summary>
    public Button[] m_Buttons = [];

    /// <summary>
    /// Gives null for a missing cell. The box can also have closed itself if the cell's data is
    /// incomplete, so callers must check it before use.
    /// </summary>
    public static UI_BMessageBox_Bingo? Show(EventBingoData? cell)
    {
        if (cell is null)
            return null;
        var box = UIManager.instance.GetOrNew<UI_BMessageBox_Bingo>();
        box.SetEventBingoData(cell);
        return box;
    }

    public override void OnAwake()
    {
        m_RewardItemSlotHolder.AddOnClick(static item => UI_RewardPopupUtility.ShowPopup(item, 0, true, null));
        WhileAlive.Listen(AchieveManager.instance, OnAchieveUpdated);
    }

    public void SetEventBingoData(EventBingoData cell)
    {
        m_AchieveData = AchieveManager.instance.GetAchieveData(cell.AchieveIndex);
        // The season, the achievement and its reward are all needed; if one is missing, the box
        // closes instead of showing half a cell.
        if (SeasonEventDataTable.instance.GetDataFromPool(cell.SeasonIndex) is null || m_AchieveData is not { record.IsNotNull: true } achieve
            || RewardItem.CreateRewardItem(achieve.record.RewardInfo, CharacterManager.instance.SelectedCharacterIndex.Value) is not { } reward)
        {
            Close();
            return;
        }

        m_TextContents.Text = achieve.record.Description;
        m_RewardItemSlotHolder.UpdateView(reward);
        Refresh(achieve);
    }

    public void OnClickProgressButton()
    {
        var row = m_AchieveData!.record;
        UtilCode.ExcuteShortcut(row.GoalAction, row.GoalRef.ToArray(), row.RefZoneServerIndex.ToArray(), row.RefMapIndex);
        // The shortcut leads elsewhere, so the season's screen and this box make way for it.
        UIManager.instance.Close<UI_SeasonEventMain>();
        Close();
    }

    public void OnClickRecvRewardButton()
    {
        var row = m_AchieveData!.record;
        // A character at the top level gets a warning, and neither the request is sent nor the box
        // closed. If either level is unknown, the comparison is false and the claim goes on.
        if (row.RewardType == E_REWARD_TYPE.EXP
            && CharacterManager.instance.GetSelectedCharacterObjectData()?.Level >= CharacterLevelDataTable.instance.GetCharacterLevelData_MaxLevel()?.Level)
        {
            UI_BMessageBox.Show(TextEnum.UI_MAX_LEVEL_WARN);
            return;
        }

        // Only asks for the reward; the slots show it as taken once AchieveManager reports the
        // change.
        AchieveManager.instance.SendAchieveComplete(row.Index);
        Close();
    }

    private void OnAchieveUpdated(AchieveData? achieve)
    {
        // Other achievements change while the box is open, and must not replace the gauge and
        // buttons of this one.
        if (achieve is not null && achieve.record.Index == m_AchieveData?.record.Index)
            Refresh(achieve);
    }

    private void Refresh(AchieveData achieve)
    {
        // Any state but Done and Completed counts as progress, so one button is chosen for each
        // state.
        var shown = achieve.State switch
        {
            AchieveState.Done => ButtonState.Done,
            AchieveState.Completed => ButtonState.Completed,
            _ => ButtonState.Progress,
        };
        // For a Done achievement shown is 1, so only the second button stays visible.
        foreach (var (state, button) in m_Buttons.Index())
            button.ShowIf(state == (int)shown);

        var (value, max) = achieve.Gauge;
        m_GaugeProgression.Initialize(value, max);
        m_TextProgress.Text = $"{value:#,##0}/{max:#,##0}";
    }
}
