/// <summary>Skills to learn.</summary>
public partial class SkillIndicatorInformation() : IndicatorInformation(IndicatorTarget.Skill, E_CONTENT_TYPE.SKILL);
