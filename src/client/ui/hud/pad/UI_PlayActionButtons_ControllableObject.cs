/*
 * Serves the buttons of a boarded object: Init hands the input listener to the slot pad and shows
 * the exit button only where the object's record lets the player leave. The exit button's click
 * goes to ControllableObjectManager, and GetRectTransform gives the place of each tooltip.
 */
using Engine;

/// <summary>Takes the place of the action buttons while the player controls a boarded object.</summary>
[PlainTemplate(false)]
public sealed class UI_PlayActionButtons_ControllableObject : UIBase
{
    /// <summary>
    /// Skill n has the value 4 - n here, so Skill1 is 3, while it is 6 in the enum of
    /// UI_PlayActionButtons.
    /// </summary>
    public enum SkillTooltipPositionClassType
    {
        Tooltip_UI_Skill4 = 0,
        Tooltip_UI_Skill3 = 1,
        Tooltip_UI_Skill2 = 2,
        Tooltip_UI_Skill1 = 3,
        Tooltip_UI_Exit = 4,
        Tooltip_UI_Siege_AttributeSkill = 5,
    }

    /// <summary>Where the tooltips of the buttons appear.</summary>
    [Record]
    public sealed class SkillTooltipPositionClass
    {
        public Box Tooltip_UI_Skill4 = null!;
        public Box Tooltip_UI_Skill3 = null!;
        public Box Tooltip_UI_Skill2 = null!;
        public Box Tooltip_UI_Skill1 = null!;
        public Box Tooltip_UI_Exit = null!;
        public Box Tooltip_UI_Siege_AttributeSkill = null!;

        /// <summary>
        /// Gives null for a number outside the enum, and also for a box that has not been assigned.
        /// </summary>
        public Box? GetRectTransform(SkillTooltipPositionClassType type) => type switch
        {
            SkillTooltipPositionClassType.Tooltip_UI_Skill4 => Tooltip_UI_Skill4,
            SkillTooltipPositionClassType.Tooltip_UI_Skill3 => Tooltip_UI_Skill3,
            SkillTooltipPositionClassType.Tooltip_UI_Skill2 => Tooltip_UI_Skill2,
            SkillTooltipPositionClassType.Tooltip_UI_Skill1 => Tooltip_UI_Skill1,
            SkillTooltipPositionClassType.Tooltip_UI_Exit => Tooltip_UI_Exit,
            SkillTooltipPositionClassType.Tooltip_UI_Siege_AttributeSkill => Tooltip_UI_Siege_AttributeSkill,
            _ => null,
        };
    }

    public UI_ActionSlotPad_ControllableObj m_UIActionSlotPad;
    public SceneObject m_ExitButton;
    public SkillTooltipPositionClass m_SkillTooltipPositionInfo = new();

    public SkillTooltipPositionClass SkillTooltipPositionInfo => m_SkillTooltipPositionInfo;

    public void Init(ControllableObject obj, InputListenBehaviourBase? listener)
    {
        m_UIActionSlotPad.SetListener(listener);
        // CanDisembark is a number: 1 shows the button, 0 hides it. The cast throws if the
        // object's living data is of another type.
        m_ExitButton.Active = ((ControllableObjectData)obj.LivingData).Record.CanDisembark > 0;
    }

    public void OnclickExitBtn() => ControllableObjectManager.instance.ControllableObjectDisembark();
}
