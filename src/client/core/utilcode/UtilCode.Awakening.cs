public static partial class UtilCode
{
    /// <summary>How often a class awakened is how many classes lie behind it.</summary>
    public static bool IsReachAwakenGrade(int characterIndex, int awakenGrade)
    {
        var lineUp = CharacterDataTable.instance.GetCharacterIndexLineUp(characterIndex);
        return lineUp.Count > 0 && lineUp.Count - 1 >= awakenGrade;
    }

    /// <summary>Empty for a base class and for an unknown one.</summary>
    public static string GetAwakenGradeText(int characterIndex) =>
        CharacterDataTable.instance.GetCharacterDataTree(characterIndex)?.Grade is >= AwakenGrade.Grade_1 and <= AwakenGrade.Grade_3 and var grade
            ? TextDataTable.instance.GetText(TextEnum.AWAKEN_SYSTEM_MSG_31 + (grade - AwakenGrade.Grade_1))
            : "";
}
