/*
 * Tells whether the player, an actor or a bare state counts as transformed. Each overload hands
 * over to the next narrower one, so the overload that takes the state holds the rule: changing and
 * transformed count, waiting to use the skill does not.
 */
using Engine;

public static partial class UtilCode
{
    public static bool IsAwakenTransformation() => CharacterManager.instance.Exists() && IsAwakenTransformation(CharacterManager.instance.Player);

    public static bool IsAwakenTransformation(LivingObject? actor) =>
        actor is CharacterObject character && character.Exists() && IsAwakenTransformation(character.AwakenTransformState);

    public static bool IsAwakenTransformation(E_AWAKEN_TRANSFORMATION_STATE val) =>
        val is E_AWAKEN_TRANSFORMATION_STATE.ON_CHANGING or E_AWAKEN_TRANSFORMATION_STATE.ON_TRANSFORMED;

    public static bool IsAwakenTransformationIncludeWaitingSkill(E_AWAKEN_TRANSFORMATION_STATE val) =>
        val == E_AWAKEN_TRANSFORMATION_STATE.ON_WAITING_USE_SKILL || IsAwakenTransformation(val);

    /// <summary>
    /// A refusal also shows the given message, so call this on a real attempt and not merely to
    /// test the state.
    /// </summary>
    public static bool CanUseContentInAwakenTransformaion(TextEnum massageTextEnum)
    {
        if (!IsAwakenTransformation())
            return true;

        UI_SystemMessage.Show(TextDataTable.instance.GetText(massageTextEnum));
        return false;
    }
}
