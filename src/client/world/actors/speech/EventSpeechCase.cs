/*
 * Decides whether an actor speaks on some occasion, and picks the line at random. A subclass
 * supplies the condition; the base adds the roll and the choice. GetSpeechMessage rolls against
 * the case's own probability. The "InEntry" methods roll against a share that
 * CalcRelativeProbability must have set beforehand.
 */
using Engine;

/// <summary>An occasion on which an actor may say one of some lines.</summary>
/// <param name="probability">Per cent.</param>
public abstract class EventSpeechCase(List<string>? messageList, float probability)
{
    public const string NO_MESSAGE = "";

    /// <summary>Its share among the cases that applied when an entry set was last built.</summary>
    private float m_ProbabilityInEntry;

    public float Probability => probability;
    /// <summary>
    /// A set tries higher values first; equal ones keep the order in which they were added.
    /// </summary>
    public virtual int Priority => 0;

    /// <summary>
    /// The draw lies below 100, so 0 never wins and 100 always does.
    /// </summary>
    public static bool RollRandomByPercentage(float probability) => Chance.Source.NextDouble() * 100 < probability;

    public static AIStateTypes GetAiState(LivingObject actor) =>
        actor.Controllers?.BController is var controller && controller.Exists() ? controller.AIState : AIStateTypes.None;

    public abstract bool IsSpeechAvaliable(LivingObject actor);

    /// <summary>
    /// The condition comes first, so no roll is made for a case that does not apply.
    /// </summary>
    public virtual bool IsSpeechNeededToBeDisplayed(LivingObject actor, float probability) => IsSpeechAvaliable(actor) && RollRandomByPercentage(probability);

    public string GetSpeechMessage(LivingObject actor) => IsSpeechNeededToBeDisplayed(actor, probability) ? GetMessageByRandom() : NO_MESSAGE;

    public string GetSpeechMessageInEntry(LivingObject actor) => IsSpeechNeededToBeDisplayed(actor, m_ProbabilityInEntry) ? GetMessageByRandom() : NO_MESSAGE;

    /// <summary>
    /// Leaves the condition unchecked, so the caller must know that the case applies.
    /// </summary>
    public bool RollRandomInEntry() => RollRandomByPercentage(m_ProbabilityInEntry);

    /// <summary>
    /// A probability of 30 in a total of 120 becomes 25. A total of zero gives 0 instead of a
    /// division by zero.
    /// </summary>
    public void CalcRelativeProbability(float totalProbability) => m_ProbabilityInEntry = totalProbability > 0 ? probability / totalProbability * 100 : 0;

    /// <summary>
    /// A null or empty list gives NO_MESSAGE.
    /// </summary>
    public string GetMessageByRandom() => messageList is [_, ..] ? messageList[Chance.Source.Next(messageList.Count)] : NO_MESSAGE;
}

/// <summary>What an actor says in one AI state.</summary>
public sealed class ChangeStateEventSpeechCase(List<string> messageList, AIStateTypes toAiState, float probability) : EventSpeechCase(messageList, probability)
{
    public override bool IsSpeechAvaliable(LivingObject actor) => GetAiState(actor) == toAiState;

    public override string ToString() => $"ChangeStateEventSpeechCase : Priority={Priority}, State={toAiState}, Probability={Probability}";
}
