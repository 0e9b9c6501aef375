/*
 * Shows and drives the skill buttons for the object that the player has boarded. WhenEnabled takes
 * the object from ControllableObjectManager, subscribes to its skill controller and fills the
 * buttons through InitSlotPad; a timer then feeds the current cool-downs to the four skill
 * buttons. Without an object or controller the Skills property is null, and the methods that read
 * it return early.
 */
using Engine;

/// <summary>The pad of a boarded object: its attack and four skills.</summary>
[PlainTemplate(false)]
public sealed class UI_ActionSlotPad_ControllableObj : UI_BaseSlotPad
{
    private ControllableObject? m_ControllableObject;

    private ActiveSkillController? Skills => m_ControllableObject.Exists() ? m_ControllableObject.Controllers?.ActiveSkillController : null;

    /// <summary>
    /// A listener of another kind becomes null here, and OnSlotInput then drops the presses.
    /// </summary>
    public void SetListener(InputListenBehaviourBase? listener) => m_ActionPadListener = listener as InputListenBehaviourActionPad;

    /// <summary>
    /// The parameter is ignored and fits the method to the OnUpdateSkillCooldown event; each call
    /// rebinds all five buttons.
    /// </summary>
    public void InitSlotPad(bool param)
    {
        if (Skills is not { } skills)
            return;

        SetButton(SlotIndex.ATTACK, At(skills.Attacks, 0), CoolDownOf(At(skills.AttackLevelDatas, 0)));
        for (var i = 0; i < ClassSkillCount; i++)
            SetButton(SlotIndex.SKILL1 + i, At(skills.Skills, i), At(skills.SkillCoolDownTimeMax, i));
    }

    public void SetButton(SlotIndex index, Skill? skill, float skillCoolDownTime) => ButtonOf(index).UpdateView(
        skill, skill is null ? 0 : skillCoolDownTime, -1, isLocked: false, isSpecialize: false, isSkill: skill is not null,
        isWeaponSkill: false, isSkill5: false, isAwakenTransform: false, isActiveSkill: false);

    public void OnApplySkillCooldown(AIStateTypes aiState)
    {
        // Relies on the four states being consecutive: Skill03 lies 2 past Skill01 and so starts
        // SKILL3. Other states start nothing.
        if (aiState is >= AIStateTypes.Skill01 and <= AIStateTypes.Skill04)
            ButtonOf(SlotIndex.SKILL1 + (aiState - AIStateTypes.Skill01)).StartCoolTime();
    }

    public void UpdateCoolTime()
    {
        if (Skills is not { } skills)
            return;

        for (var i = 0; i < ClassSkillCount; i++)
            ButtonOf(SlotIndex.SKILL1 + i).UpdateCoolTime(At(skills.SkillCoolDownTimeCurrent, i));
    }

    // The pad outlives a ride, so its buttons turn to each newly boarded object here.
    protected override void WhenEnabled()
    {
        foreach (var slot in ButtonPositions)
            slot.uiButton.InitControllableObject(this, slot.actionCode);
        m_ControllableObject = ControllableObjectManager.instance.PlayerControllableObject;
        if (Skills is not { } skills)
            return;

        // The local makes removal reach the controller that was subscribed to, even after
        // m_ControllableObject has changed.
        WhileShown.Add(() => skills.OnApplySkillCooldown += OnApplySkillCooldown, () => skills.OnApplySkillCooldown -= OnApplySkillCooldown);
        WhileShown.Add(() => skills.OnUpdateSkillCooldown += InitSlotPad, () => skills.OnUpdateSkillCooldown -= InitSlotPad);
        InitSlotPad(false);
    }

    protected override void WhenStarted() => Every(TickSeconds, TickSeconds, UpdateCoolTime);

    protected override void WhenDisabled()
    {
        foreach (var slot in ButtonPositions)
            slot.uiButton.ReleaseReservations();
    }
}
