/*
 * Draws the options of a skill and sends the player's choices to the server. The abstract set view
 * keeps the skill, its level and its top level, works out the state of each slot and handles the
 * popup's choices, while the active and passive subclasses supply the table lookups and lay the
 * slots out as copies or as scroll rows. A click opens the option popup, whose callbacks check the
 * choice and send a packet; the views change only when a reply event arrives. The specialise view
 * follows the same path for the single specialise option of an active skill.
 */
using Engine;
using States = UI_Skill_SkillOptionSetViewSlot.States;

/// <summary>The option slots of one skill, one for each of its levels. It opens and changes them.</summary>
public abstract class UI_Skill_SkillOptionSetView : BComponent
{
    /// <summary>The slots that glow when they are next drawn.</summary>
    private readonly List<SkillOptionInfo> m_FlashingSlotEntryList = [];
    /// <summary>
    /// The invalid index at the start makes the first real skill count as a change.
    /// </summary>
    private int m_SkillIndex = Skill.INVALID_SKILL_INDEX, m_CurrentSkillLevel;
    /// <summary>
    /// The number of slots to show. It is 0 for a skill without an option group, so no slots appear
    /// for it.
    /// </summary>
    protected int m_MaxSkillLevel;

    /// <summary>
    /// Selects the tables and the option set that the shared code reads, and the replies it
    /// accepts.
    /// </summary>
    protected abstract E_SKILL_WORK_TYPE SkillWorkType { get; }

    public void UpdateView(int skillIndex, int skillLevel)
    {
        // An invalid index is ignored, and the view goes on showing the former skill.
        if (skillIndex == Skill.INVALID_SKILL_INDEX)
            return;

        // Must be worked out before the next statement overwrites m_SkillIndex.
        var isSkillChanged = skillIndex != m_SkillIndex;
        (m_SkillIndex, m_CurrentSkillLevel, m_MaxSkillLevel) = (skillIndex, skillLevel, SkillOptionUtil.GroupOf(SkillWorkType, skillIndex) > 0 ? GetMaxSkillLevel(skillIndex) : 0);
        UpdateView(isSkillChanged);
    }

    /// <summary>
    /// Slot positions start at 0 and levels at 1. At skill level 3, positions 0 to 2 open the popup
    /// for levels 1 to 3, and position 3 does nothing.
    /// </summary>
    public void OnClickSlot(int slotIndex)
    {
        if (slotIndex < m_CurrentSkillLevel)
            ShowSkillOptionPopup(slotIndex + 1);
    }

    protected abstract int GetMaxSkillLevel(int skillIndex);

    /// <summary>
    /// Redraws the slots from the stored fields by calling Draw for them. The flag says that
    /// another skill is shown now, which the scrolling view uses to return to the top.
    /// </summary>
    protected abstract void UpdateView(bool isSkillChanged);

    /// <summary>
    /// Handles opened and reset options alike. A reply for another skill or the other kind of skill
    /// is dropped, since the slots on view do not belong to it.
    /// </summary>
    protected virtual void OnOptionChosen(SkillOptionInfo info)
    {
        if (info.workType != SkillWorkType || info.skillIndex != m_SkillIndex)
            return;

        // Must come before the redraw, because Draw looks for the entry in this list to decide on
        // the glow.
        m_FlashingSlotEntryList.Add(info);
        UpdateView(isSkillChanged: false);
    }

    /// <summary>
    /// Derives the state from two questions: is the level reached, and is there an option? At skill
    /// level 3, level 2 is Openable without an option and Resettable with one; level 5 is
    /// InsufficientLevel without and InsufficientLevelButOpenedBefore with one.
    /// </summary>
    protected void Draw(UI_Skill_SkillOptionSetViewSlot slot, int level)
    {
        var option = OptionAt(level);
        var state = level <= m_CurrentSkillLevel
            ? option is null ? States.Openable : States.Resettable
            : option is null ? States.InsufficientLevel : States.InsufficientLevelButOpenedBefore;
        // Remove both finds and uses up the entry, so an option glows for one draw only. Record
        // equality compares all four fields, so they must be filled just as the server's reply has
        // them. An entry whose row is scrolled out of view stays listed until that row is drawn.
        var isNew = option is not null && m_FlashingSlotEntryList.Remove(
            new() { workType = SkillWorkType, skillIndex = m_SkillIndex, skillLevelIndex = LevelIndexOf(level) ?? 0, skillOptionIndex = option.Index });
        slot.UpdateView(state, option, level, isNew);
    }

    /// <summary>
    /// Ties the view to the server's replies. A full list only redraws, opened and reset options go
    /// through OnOptionChosen, and refusals show a message without touching the slots.
    /// </summary>
    protected override void WhenEnabled()
    {
        var characters = CharacterManager.instance;
        WhileShown.Add(characters.OnSkillOptionInit, _ => UpdateView(isSkillChanged: false));
        WhileShown.Add(characters.OnSkillOptionOpenSucceeded, reply => OnOptionChosen(reply.skillOptionInfo));
        WhileShown.Add(characters.OnSkillOptionResetSucceeded, reply => OnOptionChosen(reply.skillOptionInfo));
        WhileShown.Add(characters.OnSkillOptionOpenFailed, static _ => UI_BMessageBox.Show(TextEnum.UI_Skill_Option_Error_01));
        WhileShown.Add(characters.OnSkillOptionResetFailed, static reply => SkillOptionUtil.ShowRefusal(reply.result));
    }

    /// <summary>
    /// Null when the option set has not arrived yet or when the level has no option.
    /// </summary>
    private SkillOptionData? OptionAt(int level) => SkillOptionUtil.Set?.GetSkillOptionData(SkillWorkType, m_SkillIndex, level);

    /// <summary>
    /// Packets name a level by the index of its table row, not by its number. Null means that there
    /// is no such row.
    /// </summary>
    private int? LevelIndexOf(int level) => SkillOptionUtil.LevelIndexOf(SkillWorkType, m_SkillIndex, level);

    /// <summary>
    /// Hands over both callbacks at once. Each checks for itself whether the level already has an
    /// option.
    /// </summary>
    private void ShowSkillOptionPopup(int slotLevel) =>
        UI_SkillOption_Popup.OpenFor(OpenSlot, ResetSlot).UpdateView(SkillWorkType, m_SkillIndex, slotLevel, isSkillSpecializeOption: false);

    /// <summary>
    /// Sends nothing and leaves the popup open when the level already has an option or has no table
    /// row.
    /// </summary>
    private void OpenSlot(UI_SkillOption_Popup popup, int level, int option)
    {
        if (OptionAt(level) is not null || LevelIndexOf(level) is not { } levelIndex)
            return;

        PacketFlow.CS_SkillOptionOpen(SkillWorkType, m_SkillIndex, levelIndex, option);
        popup.Hide();
    }

    /// <summary>
    /// The counterpart of OpenSlot: the level must already have an option. A missing price row or
    /// too little gold or material also stops it, with the popup left open.
    /// </summary>
    private void ResetSlot(UI_SkillOption_Popup popup, int level, int option)
    {
        if (OptionAt(level) is null || LevelIndexOf(level) is not { } levelIndex
            || SkillOptionResetDataTable.instance.Get(SkillOptionUtil.GroupOf(SkillWorkType, m_SkillIndex), level) is not { } cost || !SkillOptionUtil.CanPay(cost))
            return;

        // A price without a material leaves no stack to name, so the serial falls back to 0.
        PacketFlow.CS_SkillOptionReset(SkillWorkType, m_SkillIndex, levelIndex, option, SkillOptionUtil.Bag.GetStackableItem(cost.MaterialItemIndex)?.serial ?? 0);
        popup.Hide();
    }
}

/// <summary>
/// Lays the slots out as copies of a prototype. Copies are kept between skills, and the surplus
/// ones are hidden.
/// </summary>
public sealed class UI_Skill_ActiveSkillOptionSetView : UI_Skill_SkillOptionSetView
{
    /// <summary>
    /// Only grows. A slot's place in the list is its level less one, which the click handlers rely
    /// on.
    /// </summary>
    private readonly List<UI_Skill_SkillOptionSetViewSlot> m_Slots = [];

    public UI_Skill_SkillOptionSetViewSlot m_SlotProto;

    public IReadOnlyList<UI_Skill_SkillOptionSetViewSlot> Slots => m_Slots;

    protected override E_SKILL_WORK_TYPE SkillWorkType => E_SKILL_WORK_TYPE.ACTIVE;

    /// <summary>
    /// An unknown skill counts as having no levels.
    /// </summary>
    protected override int GetMaxSkillLevel(int skillIndex) => SkillDataTable.instance.GetSkill(skillIndex)?.MaxLevel ?? 0;

    protected override void UpdateView(bool isSkillChanged)
    {
        // Makes up the shortfall only: with 3 slots and a top level of 5 it adds two, and with a
        // top level of 2 it adds none and the loop below hides the third.
        while (m_Slots.Count < m_MaxSkillLevel)
        {
            // The count is read before Add, so it equals the index the new slot is about to get.
            // It is a fresh variable on each pass, so each handler keeps its own number.
            var (slot, position) = (m_SlotProto.ShowCopy(m_SlotProto.Owner.Parent), m_Slots.Count);
            slot.m_OnClickSlot = _ => OnClickSlot(position);
            m_Slots.Add(slot);
        }
        foreach (var (position, slot) in m_Slots.Index())
        {
            slot.ShowIf(position < m_MaxSkillLevel);
            Draw(slot, position + 1);
        }
    }

    /// <summary>
    /// Shows the growth of the stats first, then leaves the matching, the glow and the redraw to
    /// the base method.
    /// </summary>
    protected override void OnOptionChosen(SkillOptionInfo info)
    {
        UI_StatusGrowth.ShowActiveSkillOptionStatusGrowth(info);
        base.OnOptionChosen(info);
    }
}

/// <summary>
/// Lays the slots out as rows of a scroll view, which asks for a row to be drawn through a
/// delegate.
/// </summary>
public sealed class UI_Skill_PassiveSkillOptionSetView : UI_Skill_SkillOptionSetView
{
    /// <summary>
    /// Set once the scroll view has been initialised and given its delegates. Until then UpdateView
    /// draws nothing, though the skill and level are already stored.
    /// </summary>
    private bool m_Started;

    public UI_ScrollViewTemplate m_ScrollView;

    protected override E_SKILL_WORK_TYPE SkillWorkType => E_SKILL_WORK_TYPE.PASSIVE;

    protected override int GetMaxSkillLevel(int skillIndex) => SkillDataTable.instance.GetSkillPassive(skillIndex)?.MaxLevel ?? 0;

    protected override void WhenStarted()
    {
        m_ScrollView.Initialize();
        m_ScrollView.SetOnClickSlot((row, _) => OnClickSlot(row));
        // The cell is the place on screen and the row the place in the data. The level comes from
        // the row, so row 0 is level 1 whichever cell draws it.
        m_ScrollView.SetUpdateRectDelegate((cell, row) => Draw(m_ScrollView.GetSlotByIndexUI<UI_Skill_SkillOptionSetViewSlot>(cell)!, row + 1));
        // Must be set before the call below, which would otherwise return at its guard.
        m_Started = true;
        // Catches up with a skill that was handed over before the start.
        UpdateView(isSkillChanged: false);
    }

    protected override void UpdateView(bool isSkillChanged)
    {
        if (!m_Started)
            return;

        m_ScrollView.Resize(m_MaxSkillLevel);
        // A redraw for the same skill, such as after opening an option, keeps the scroll position.
        if (isSkillChanged)
            m_ScrollView.ScrollToTop();
        m_ScrollView.UpdateRect(true);
    }
}

/// <summary>
/// Draws one level of a skill: its option if there is one, its state and a timed glow for an option
/// just received.
/// </summary>
public sealed class UI_Skill_SkillOptionSetViewSlot : ScrollViewSlot
{
    /// <summary>
    /// Draw picks one of the last four from the level reached and the option held.
    /// </summary>
    public enum States
    {
        None = 0,
        InsufficientLevel = 1,
        InsufficientLevelButOpenedBefore = 2,
        Openable = 3,
        Resettable = 4,
    }

    private const float EffectSeconds = 4.2f;
    private static readonly Color OptionValueTextColorActive = Color.FromRgb(0x82A0F0);

    /// <summary>
    /// What the slot showed last, so that a redraw can tell the same content from a slot put to
    /// another use.
    /// </summary>
    private (SkillOptionData? Option, int Level) m_shown;

    public SceneObject m_NormalObject, m_AddObject, m_DisableObject, m_LockObject, m_EffectObject;
    public Label m_OptionNameText, m_OptionValueText, m_LevelText;

    public void UpdateView(States state, SkillOptionData? data, int slotLevel, bool showEffect)
    {
        // A running glow survives a redraw of the same option and level. It stops when the slot
        // goes from level 2 to level 7, say, as it would otherwise mark the wrong option.
        if (m_shown != (data, slotLevel))
            StopEffect();
        m_shown = (data, slotLevel);

        (m_NormalObject.Active, m_AddObject.Active) = (data is not null, state == States.Openable);
        (m_DisableObject.Active, m_LockObject.Active) = (state == States.InsufficientLevelButOpenedBefore, state == States.InsufficientLevel);
        m_LevelText.Text = $"Lv {slotLevel}";
        m_OptionValueText.Color = state == States.Resettable ? OptionValueTextColorActive : Color.White;
        if (data is not null)
            SkillOptionUtil.Write(data, m_OptionNameText, m_OptionValueText);
        // Only an option at a level already reached can glow.
        if (!showEffect || state != States.Resettable)
            return;

        // Ends a glow that is still running and cancels its timer, so that the old timer cannot
        // cut the new glow short.
        StopEffect();
        m_EffectObject.Active = true;
        After(EffectSeconds, StopEffect);
    }

    /// <summary>
    /// Without this, a slot hidden in mid-glow would keep its effect object active.
    /// </summary>
    protected override void WhenDisabled() => StopEffect();

    /// <summary>
    /// Serves as the timer's callback and as the way to stop early. The timer is cancelled by
    /// naming this same method, so After must be given it and not a lambda.
    /// </summary>
    private void StopEffect()
    {
        CancelTimer(StopEffect);
        m_EffectObject.ShowIf(false);
    }
}

/// <summary>The specialise option of an active skill: it is chosen, changed and grown from here.</summary>
public sealed class UI_Skill_ActiveSkillOptionSpecializeSetView : BComponent
{
    private const E_CONTENT_TYPE Content = E_CONTENT_TYPE.SKILL_OPTION_SPECIALIZE;

    private int m_SkillIndex = Skill.INVALID_SKILL_INDEX;

    /// <summary>As it was last drawn; 0 without an option.</summary>
    private int m_CurrentSkillOptionSpecializeLevel;

    public SceneObject m_LockObject, m_CanSelectObject, m_SelectedSkillOptionObject;
    public Label m_LockText, m_SkillOptionNameText, m_SkillOptionValueText, m_SkillOptionLevelText, m_SkillOptionLevelUpButtonText;
    public Button m_SkillOptionLevelUpButton;

    /// <summary>
    /// Looked up anew at each read, so the checks before sending see the current set and not what
    /// was last drawn.
    /// </summary>
    private SkillOptionData? Option => SkillOptionUtil.Set?.GetActiveSkillOptionSpecializeData(m_SkillIndex);

    public void UpdateView(int skillIndex)
    {
        m_SkillIndex = skillIndex;
        CheckCurrentState();
    }

    /// <summary>
    /// Shows one of three views: locked, free to choose, or chosen. The lock wins, so an option
    /// that is held stays hidden while the content is locked.
    /// </summary>
    public void CheckCurrentState()
    {
        var limits = UserDataStorage.ContentLimitInfo.Value;
        var (isLocked, option) = (limits.IsContentLock(Content, 0, 0), Option);
        (m_LockObject.Active, m_LockText.Text) = (isLocked, limits.GetContentGuideText(Content));
        (m_CanSelectObject.Active, m_SelectedSkillOptionObject.Active) = (!isLocked && option is null, !isLocked && option is not null);
        // Stored before the early return, so that it drops back to 0 for a skill without an
        // option.
        m_CurrentSkillOptionSpecializeLevel = option?.SlotLevel ?? 0;
        if (option is null)
            return;

        var max = SkillOptionDataTable.instance.GetSkillOptionSpecializeMaxLevel(option.SkillOptionGroupIndex);
        SkillOptionUtil.Write(option, m_SkillOptionNameText, m_SkillOptionValueText);
        m_SkillOptionLevelText.Text = SkillLooks.Level(option.SlotLevel, max);
        // At the top level, such as 5 of 5, the button is disabled and takes the other caption.
        m_SkillOptionLevelUpButton.Interactable = option.SlotLevel < max;
        m_SkillOptionLevelUpButtonText.Text = (option.SlotLevel < max ? TextEnum.AWAKEN_SKILL_OPTION_08 : TextEnum.AWAKEN_SKILL_OPTION_07).Text();
    }

    /// <summary>
    /// Passes the level last drawn, 0 when nothing is chosen yet. The popup gets both callbacks,
    /// and the option held decides which of them acts.
    /// </summary>
    public void OnClickSelectSkillSpecializeOption() => UI_SkillOption_Popup.OpenFor(ChooseFirst, Change)
        .UpdateView(E_SKILL_WORK_TYPE.ACTIVE, m_SkillIndex, m_CurrentSkillOptionSpecializeLevel, isSkillSpecializeOption: true);

    /// <summary>
    /// Does nothing without an option, as there is no level to start from.
    /// </summary>
    public void OnClickLevelUp()
    {
        if (Option is { } option)
            UIManager.instance.GetOrNew<UI_SkillExtensionLevelup_Popup>().UpdateView(m_SkillIndex, option);
    }

    protected override void WhenEnabled()
    {
        var characters = CharacterManager.instance;
        WhileShown.Add(characters.OnSkillOptionSpecializeGrowUpSucceeded, OnGrown);
        WhileShown.Add(characters.OnSkillOptionSpecializeGrowUpFailed, OnGrowthRefused);
        WhileShown.Add(characters.OnSkillOptionSpecializeChangeSucceeded, reply => OnChosen(reply.skillOptionSpecializeInfo));
        WhileShown.Add(characters.OnSkillOptionSpecializeChangeFailed, static reply =>
            UI_BMessageBox.Show(reply.result == E_RESULT.FAILED_NOT_ENOUGH_COIN ? TextEnum.MSG_FAIL_GOLD : TextEnum.UI_Skill_Option_Error_02));
        // The lock can change while the view is open, and no skill option reply would report that.
        WhileShown.Listen(UserDataStorage.ContentLimitInfo, (_, _) => CheckCurrentState());
    }

    /// <summary>
    /// A first choice is sent as a growth request, so its answer arrives in OnGrown or
    /// OnGrowthRefused and not with the change replies.
    /// </summary>
    private void ChooseFirst(UI_SkillOption_Popup popup, int level, int option)
    {
        if (Option is not null)
            return;

        PacketFlow.CS_SkillOptionSpecializeGrowUp(m_SkillIndex, option, level);
        popup.Hide();
    }

    /// <summary>
    /// The price comes from the group of the option held and the level given by the popup. Without
    /// an option, a price row or the means to pay, nothing is sent and the popup stays open.
    /// </summary>
    private void Change(UI_SkillOption_Popup popup, int level, int option)
    {
        if (Option is not { } held || SkillOptionResetDataTable.instance.GetSkillOptionSpecializeResetData(held.SkillOptionGroupIndex, level) is not { } cost || !SkillOptionUtil.CanPay(cost))
            return;

        PacketFlow.CS_SkillOptionSpecializeChange(m_SkillIndex, option);
        popup.Hide();
    }

    private void OnChosen(SkillOptionSpecializeInfo info)
    {
        UI_StatusGrowth.ShowActiveSkillOptionStatusGrowth(info);
        CheckCurrentState();
    }

    /// <summary>
    /// The stored level is still the one from before the reply, since only CheckCurrentState
    /// updates it. Below 1 means a first choice, whose stat growth is shown here; for a later level
    /// the level-up popup shows it after its result card.
    /// </summary>
    private void OnGrown(SC_SkillOptionSpecializeGrowUp reply)
    {
        if (m_CurrentSkillOptionSpecializeLevel < 1)
            OnChosen(reply.skillOptionSpecializeInfo);
        else
            CheckCurrentState();
    }

    /// <summary>
    /// Uses the same test as OnGrown: a refused first choice gets one fixed message, while a
    /// refused level-up gets one that fits the reason.
    /// </summary>
    private void OnGrowthRefused(SC_SkillOptionSpecializeGrowUp reply)
    {
        if (m_CurrentSkillOptionSpecializeLevel < 1)
            UI_BMessageBox.Show(TextEnum.UI_Skill_Option_Error_01);
        else
            SkillOptionUtil.ShowRefusal(reply.result);
    }
}
