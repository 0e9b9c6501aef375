/*
 * Passes the elapsed cool-down times of the character's skills to the buttons and swaps a
 * specialisation's button with that of its chain skill for a limited time. OnApplySkillCooldown
 * maps the state of a used skill to its slot and starts that cool-down; a specialisation then
 * opens a window, and a chain skill closes it. The chain skill's cool-down serves two purposes in
 * turn: first it is the short delay after the window opens, then the real cool-down after use.
 */
using System.Collections;
using Engine;

// Cool-downs, and the chain window: for a while after a specialisation was used, its chain skill takes its place.
public sealed partial class UI_ActionSlotPad
{
    /// <summary>
    /// An entry that is not null means an open window, so closing has to clear it as well as stop
    /// the routine.
    /// </summary>
    private readonly Routine?[] m_chainWindows = new Routine?[SpecializationCount];

    /// <summary>Seconds from the start of a window until its chain skill can be used.</summary>
    private float m_ChainSkillCanUseStartTime;
    private float m_ChainSkillMaxShowTime;

    public UIEffectLoader[] m_ChainSkillStartEffect = [];

    public void UpdateCoolTime()
    {
        // These two come before the early return, so they also run while there is no character or
        // it is boarding.
        CheckDownEventReturn();
        ShowGuildRecallButton();
        if (!m_CharacterObject.Exists() || m_CharacterObject.CompareAIState(AIStateTypes.ControllableObjectBoarding))
            return;

        var skills = Skills;
        for (var i = 0; i < ClassSkillCount; i++)
            ButtonOf(SlotIndex.SKILL1 + i).UpdateCoolTime(At(skills.SkillCoolDownTimeCurrent, i));
        ButtonOf(SlotIndex.EVASION).UpdateCoolTime(skills.EvadeCoolDownTimeCurrent);
        // In pre-play only the class skills and the evasion are updated.
        if (GameAppPrePlay.IsPrePlay)
            return;

        ButtonOf(SlotIndex.SKILL5).UpdateCoolTime(At(skills.SkillCoolDownTimeCurrent, SubWeaponSkill));
        ButtonOf(SlotIndex.SKILL6).UpdateCoolTime(At(skills.SkillCoolDownTimeCurrent, SixthSkill));
        for (var i = 0; i < SpecializationCount; i++)
        {
            ButtonOf(SlotIndex.SPECIALIZE1 + i).UpdateCoolTime(At(skills.SpecializeCoolDownTimeCurrent, i));
            ButtonOf(SlotIndex.SPECIALIZECHAIN1 + i).UpdateCoolTime(At(skills.SpecializeChainCoolDownTimeCurrent, i));
        }
        ButtonOf(SlotIndex.SPECIALIZESIEGE).UpdateCoolTime(skills.SpecializeSiegeCoolDownTimeCurrent);
        ButtonOf(SlotIndex.AWAKENTRANSFORM).UpdateCoolTime(skills.AwakenTransformCoolDownTimeCurrent);
    }

    public void OnApplySkillCooldown(AIStateTypes aiState)
    {
        if (SlotOf(aiState) is not { } slot)
            return;

        // A chain skill has to get its real length before StartCoolTime. Until then the button
        // holds the opening delay, and with a delay of 0 StartCoolTime would return without doing
        // anything.
        if (slot is >= SlotIndex.SPECIALIZECHAIN1 and <= SlotIndex.SPECIALIZECHAIN3)
            OnChainSkillUsed(slot - SlotIndex.SPECIALIZECHAIN1);
        ButtonOf(slot).StartCoolTime();
        if (slot is >= SlotIndex.SPECIALIZE1 and <= SlotIndex.SPECIALIZE3)
            OpenChainWindow(slot - SlotIndex.SPECIALIZE1);
    }

    /// <summary>
    /// The ranges need states and slots to run in the same order without gaps: Skill03 lies 2 after
    /// Skill01 and so gives SKILL1 + 2. A state without a slot gives null and starts no cool-down.
    /// </summary>
    private static SlotIndex? SlotOf(AIStateTypes aiState) => aiState switch
    {
        >= AIStateTypes.Skill01 and <= AIStateTypes.Skill05 => SlotIndex.SKILL1 + (aiState - AIStateTypes.Skill01),
        AIStateTypes.Skill06 => SlotIndex.SKILL6,
        AIStateTypes.Evade => SlotIndex.EVASION,
        AIStateTypes.AwakenTransform => SlotIndex.AWAKENTRANSFORM,
        >= AIStateTypes.Specialize01 and <= AIStateTypes.Specialize03 => SlotIndex.SPECIALIZE1 + (aiState - AIStateTypes.Specialize01),
        AIStateTypes.SpecializeSiege => SlotIndex.SPECIALIZESIEGE,
        >= AIStateTypes.SpecializeChain01 and <= AIStateTypes.SpecializeChain03 => SlotIndex.SPECIALIZECHAIN1 + (aiState - AIStateTypes.SpecializeChain01),
        _ => null,
    };

    private void ReadChainTimes()
    {
        // The table holds milliseconds, so 500 becomes 0.5 seconds.
        m_ChainSkillCanUseStartTime = CommonConfigDataTable.instance.FindFloatValue("ChainSpecializeAvailableMinMs", 0) / 1000;
        m_ChainSkillMaxShowTime = CommonConfigDataTable.instance.FindFloatValue("ChainSpecializeAvailableMaxMs", 0) / 1000;
    }

    private bool IsChainWindowOpen(int index) => m_chainWindows[index] is not null;

    private void OpenChainWindow(int index)
    {
        // IsCooling also covers a locked or empty chain slot. While the chain skill still cools
        // from its last use, the specialisation keeps its place.
        if (ButtonOf(SlotIndex.SPECIALIZECHAIN1 + index).IsCooling || At(Skills.SkillSpecializeChain, index) is null)
            return;

        // The routine of a window that is still open would otherwise close the new one too early.
        StopRoutine(m_chainWindows[index]);
        ShowChainButton(index, true);
        m_chainWindows[index] = StartRoutine(CoDelayToggle(index));
        // The delay is shown as an ordinary cool-down, which makes AcceptsPress refuse the chain
        // skill until it has passed.
        RestartChainCoolTime(index, m_ChainSkillCanUseStartTime);
        m_ChainSkillStartEffect[index].Play();
    }

    private IEnumerator CoDelayToggle(int index)
    {
        // The time runs from the opening and includes the delay: with 5 seconds in all and a delay
        // of 0.5, the skill can be used for 4.5.
        yield return Wait.Seconds(m_ChainSkillMaxShowTime);
        CloseChainWindow(index);
    }

    private void OnChainSkillUsed(int index)
    {
        // Replaces the opening delay with the cool-down of the skill's level.
        RestartChainCoolTime(index, CoolDownOf(At(Skills.SkillLevelDataSpecializeChain, index)));
        CloseChainWindow(index);
    }

    private void CloseChainWindow(int index)
    {
        StopRoutine(m_chainWindows[index]);
        m_chainWindows[index] = null;
        ShowChainButton(index, false);
    }

    /// <summary>Routines end when the pad is hidden, and nothing else would bring the specialisations back.</summary>
    private void CloseOpenChainWindows()
    {
        // Closed windows are skipped, because CloseChainWindow shows the specialisation's button
        // whatever had hidden it.
        for (var i = 0; i < SpecializationCount; i++)
        {
            if (IsChainWindowOpen(i))
                CloseChainWindow(i);
        }
    }

    /// <summary>
    /// The two calls belong together, so that one button of the pair is shown and the other hidden.
    /// </summary>
    private void ShowChainButton(int index, bool show)
    {
        ShowButton(SlotIndex.SPECIALIZECHAIN1 + index, show);
        ShowButton(SlotIndex.SPECIALIZE1 + index, !show);
    }

    /// <summary>
    /// The times of the controller and the length of the button have to change together, because
    /// UpdateCoolTime feeds the button with the controller's current time, which starts again from
    /// 0.
    /// </summary>
    private void RestartChainCoolTime(int index, float length)
    {
        (Skills.SpecializeChainCoolDownTimeMax[index], Skills.SpecializeChainCoolDownTimeCurrent[index]) = (length, 0);
        ButtonOf(SlotIndex.SPECIALIZECHAIN1 + index).SetMaxCoolTime(length);
    }
}
