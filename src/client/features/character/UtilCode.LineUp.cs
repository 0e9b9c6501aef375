public static partial class UtilCode
{
    /// <summary>What is meant for the second class is open to the first: it is that class, or was awakened from it.</summary>
    public static bool IsContainCharIndexInLineUp(int playerCharacterIndex, int dataCharacterIndex) =>
        CharacterDataTable.instance.GetCharacterIndexLineUp(playerCharacterIndex).Contains(dataCharacterIndex);
}
