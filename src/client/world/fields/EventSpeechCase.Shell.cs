public abstract partial class EventSpeechCase(List<string> messageList, float probability)
{
    public List<string> MessageList { get; } = messageList;
    public float Probability { get; } = probability;
    /// <summary>
    /// Stays 0 unless a derived case overrides it.
    /// </summary>
    public virtual int Priority => 0;

    /// <summary>
    /// Reads through the actor's controllers, so the actor must not be null.
    /// </summary>
    public static AIStateTypes GetAiState(LivingObject actor) => actor.Controllers.LivingObjectUtilityController.AIState;

    public abstract bool IsSpeechAvaliable(LivingObject actor);
}
