using Engine;

// A class's place on its line of awakenings, and the transformation, during which many menus stay closed.
public static partial class UtilCode
{
    /// <summary>In the order of <see cref="JobTypes"/>.</summary>
    private static readonly E_CHARACTER_INDEX[] JobClasses =
    [
        E_CHARACTER_INDEX.WARRIOR, E_CHARACTER_INDEX.ARCHER, E_CHARACTER_INDEX.MAGE, E_CHARACTER_INDEX.GUARDIAN, E_CHARACTER_INDEX.TITAN, E_CHARACTER_INDEX.BLADER,
    ];

    public static bool IsAwakenTransformation() => CharacterManager.instance.Exists() && IsAwakenTransformation(CharacterManager.instance.Player);

    public static bool IsAwakenTransformation(LivingObject? actor) =>
        actor is CharacterObject character && character.Exists() && IsAwakenTransformation(character.AwakenTransformState);

    public static bool IsAwakenTransformation(E_AWAKEN_TRANSFORMATION_STATE val) =>
        val is E_AWAKEN_TRANSFORMATION_STATE.ON_CHANGING or E_AWAKEN_TRANSFORMATION_STATE.ON_TRANSFORMED;

    public static bool IsAwakenTransformationIncludeWaitingSkill(E_AWAKEN_TRANSFORMATION_STATE val) =>
        val == E_AWAKEN_TRANSFORMATION_STATE.ON_WAITING_USE_SKILL || IsAwakenTransformation(val);

    /// <summary>False, with the message, while the player is transformed.</summary>
    public static bool CanUseContentInAwakenTransformaion(TextEnum massageTextEnum)
    {
        if (!IsAwakenTransformation())
            return true;

        UI_SystemMessage.Show(massageTextEnum.Text());
        return false;
    }

    /// <summary>How often a class awakened is how many classes lie behind it.</summary>
    public static bool IsReachAwakenGrade(int characterIndex, int awakenGrade) => IsReachAwakenGrade(characterIndex, (AwakenGrade)awakenGrade);

    public static bool IsReachAwakenGrade(int characterIndex, AwakenGrade awakenGrade) => CharacterDataTable.instance.GetCharacterDataTree(characterIndex)?.Grade >= awakenGrade;

    public static string GetAwakenGradeText(int characterIndex) =>
        CharacterDataTable.instance.GetCharacterDataTree(characterIndex)?.Grade is >= AwakenGrade.Grade_1 and <= AwakenGrade.Grade_3 and var grade
            ? (TextEnum.AWAKEN_SYSTEM_MSG_31 + (grade - AwakenGrade.Grade_1)).Text()
            : "";

    /// <summary>What is meant for the second class is open to the first: it is that class, or was awakened from it.</summary>
    public static bool IsContainCharIndexInLineUp(int playerCharacterIndex, int dataCharacterIndex) =>
        CharacterDataTable.instance.GetCharacterDataTree(playerCharacterIndex)?.HasAncestor(dataCharacterIndex) == true;

    /// <summary>An unknown class counts as a warrior.</summary>
    public static JobTypes GetJobTypeByCharacterIndex(int characterIndex) => (JobTypes)Math.Max(JobOf(characterIndex), 0);

    public static int GetCharacterIndexByJobType(JobTypes jobType) => (int)((uint)jobType < JobClasses.Length ? JobClasses[(int)jobType] : E_CHARACTER_INDEX.WARRIOR);

    /// <summary>The names stand in pairs, in the order of the jobs.</summary>
    public static string GetSpecializeCategoryName(int characterIndex, SpecializeCategory specializeSkillCategory) =>
        JobOf(characterIndex) is >= 0 and var job && specializeSkillCategory is SpecializeCategory.Attack or SpecializeCategory.Defence
            ? (TextEnum.UI_SPECIALIZE_Warrior_01 + 2 * job + (specializeSkillCategory - SpecializeCategory.Attack)).Text()
            : "";

    private static int JobOf(int characterIndex) => System.Array.IndexOf(JobClasses, (E_CHARACTER_INDEX)CharacterDataTable.instance.GetRootCharacterIndex(characterIndex));
}
