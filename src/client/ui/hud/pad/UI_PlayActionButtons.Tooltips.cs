/*
 * Turns the name of a button into the Box where its tooltip appears. Callers pass a value of
 * SkillTooltipPositionClassType, as UI_Potion does with Tooltip_UI_Potion, and GetRectTransform
 * picks the matching field of the position record that the action pad carries. There are 17 names
 * but 13 boxes, because the chain skills and the siege skill borrow the places of other buttons.
 */
using Engine;

public sealed partial class UI_PlayActionButtons
{
    public enum SkillTooltipPositionClassType
    {
        Tooltip_UI_AttributeSkill_1 = 0,
        Tooltip_UI_AttributeSkill_2 = 1,
        Tooltip_UI_AttributeSkill_3 = 2,
        /// <summary>
        /// The four skills count backwards: skill n has the value 7 - n, so Skill4 is 3 and Skill1
        /// is 6. The enum of the same name in UI_PlayActionButtons_ControllableObject numbers them
        /// differently, so a value must not be cast from one to the other.
        /// </summary>
        Tooltip_UI_Skill4 = 3,
        Tooltip_UI_Skill3 = 4,
        Tooltip_UI_Skill2 = 5,
        Tooltip_UI_Skill1 = 6,
        Tooltip_UI_Dodge = 7,
        Tooltip_UI_Return = 8,
        Tooltip_UI_Potion = 9,
        Tooltip_UI_Revenge = 10,
        Tooltip_UI_BattleField_AttributeSkill = 11,
        Tooltip_UI_SiegeWar_AttributeSkill = 12,
        Tooltip_UI_AttributeChainSkill_1 = 13,
        Tooltip_UI_AttributeChainSkill_2 = 14,
        Tooltip_UI_AttributeChainSkill_3 = 15,
        Tooltip_UI_Awaken_Transform = 16,
    }

    /// <summary>Where the tooltips of the buttons appear.</summary>
    [Record]
    public sealed class SkillTooltipPositionClass
    {
        /// <summary>
        /// The null! only quiets the compiler. A box that nothing has assigned is still null, and
        /// GetRectTransform then returns null for a valid name too.
        /// </summary>
        public Box Tooltip_UI_AttributeSkill_1 = null!;
        public Box Tooltip_UI_AttributeSkill_2 = null!;
        public Box Tooltip_UI_AttributeSkill_3 = null!;
        public Box Tooltip_UI_Skill4 = null!;
        public Box Tooltip_UI_Skill3 = null!;
        public Box Tooltip_UI_Skill2 = null!;
        public Box Tooltip_UI_Skill1 = null!;
        public Box Tooltip_UI_Dodge = null!;
        public Box Tooltip_UI_Return = null!;
        public Box Tooltip_UI_Potion = null!;
        public Box Tooltip_UI_Revenge = null!;
        public Box Tooltip_UI_BattleField_AttributeSkill = null!;
        public Box Tooltip_UI_Awaken_Transform = null!;

        /// <summary>
        /// Names that share a place share an arm: AttributeSkill_2 (1) and AttributeChainSkill_2
        /// (14) both give the box Tooltip_UI_AttributeSkill_2. A number outside the enum, such as
        /// 17, gives null instead of throwing, so callers have to allow for null.
        /// </summary>
        public Box? GetRectTransform(SkillTooltipPositionClassType type) => type switch
        {
            SkillTooltipPositionClassType.Tooltip_UI_AttributeSkill_1 or SkillTooltipPositionClassType.Tooltip_UI_AttributeChainSkill_1 =>
                Tooltip_UI_AttributeSkill_1,
            SkillTooltipPositionClassType.Tooltip_UI_AttributeSkill_2 or SkillTooltipPositionClassType.Tooltip_UI_AttributeChainSkill_2 =>
                Tooltip_UI_AttributeSkill_2,
            SkillTooltipPositionClassType.Tooltip_UI_AttributeSkill_3 or SkillTooltipPositionClassType.Tooltip_UI_AttributeChainSkill_3 =>
                Tooltip_UI_AttributeSkill_3,
            SkillTooltipPositionClassType.Tooltip_UI_Skill4 => Tooltip_UI_Skill4,
            SkillTooltipPositionClassType.Tooltip_UI_Skill3 => Tooltip_UI_Skill3,
            SkillTooltipPositionClassType.Tooltip_UI_Skill2 => Tooltip_UI_Skill2,
            SkillTooltipPositionClassType.Tooltip_UI_Skill1 => Tooltip_UI_Skill1,
            SkillTooltipPositionClassType.Tooltip_UI_Dodge => Tooltip_UI_Dodge,
            SkillTooltipPositionClassType.Tooltip_UI_Return => Tooltip_UI_Return,
            SkillTooltipPositionClassType.Tooltip_UI_Potion => Tooltip_UI_Potion,
            SkillTooltipPositionClassType.Tooltip_UI_Revenge => Tooltip_UI_Revenge,
            SkillTooltipPositionClassType.Tooltip_UI_BattleField_AttributeSkill or SkillTooltipPositionClassType.Tooltip_UI_SiegeWar_AttributeSkill =>
                Tooltip_UI_BattleField_AttributeSkill,
            SkillTooltipPositionClassType.Tooltip_UI_Awaken_Transform => Tooltip_UI_Awaken_Transform,
            _ => null,
        };
    }

    public SkillTooltipPositionClass m_SkillTooltipPositionInfo = new();

    public SkillTooltipPositionClass SkillTooltipPositionInfo => m_SkillTooltipPositionInfo;
}
