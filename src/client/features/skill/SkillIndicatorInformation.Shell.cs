public partial class SkillIndicatorInformation() : IndicatorInformation(IndicatorTarget.Skill, E_CONTENT_TYPE.SKILL);
