/// <summary>What a monster says while it uses a skill, whichever it is.</summary>
public sealed class UseSkillEventSpeechCase(List<string> messageList, int skillIndex, float probability)
    : EventSpeechCase(messageList, probability)
{
    public override bool IsSpeechAvaliable(LivingObject actor) => actor.GetSkillIndex(GetAiState(actor)) != Skill.INVALID_SKILL_INDEX;

    public override string ToString() => $"UseSkillEventSpeechCase : Priority={Priority}, Skill={skillIndex}, Probability={Probability}";
}
