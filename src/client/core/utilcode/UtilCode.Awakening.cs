public static partial class UtilCode
{
    /// <summary>How often a class awakened is how many classes lie behind it.</summary>
    public static bool IsReachAwakenGrade(int characterIndex, int awakenGrade)
    {
        var lineUp = CharacterDataTable.instance.GetCharacterIndexLineUp(characterIndex);
        return lineUp.Count > 0 && lineUp.Count - 1 >= awakenGrade;
    }
}
