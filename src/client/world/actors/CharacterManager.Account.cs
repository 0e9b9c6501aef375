/// <summary>By character number.</summary>
public sealed class CharacterObjectDataListImpl : Dictionary<long, CharacterObjectData>;

// The characters of the account, before any of them stands in a scene.
public partial class CharacterManager
{
    public SourceValue<CharacterObjectDataListImpl> CharacterObjectDataList { get; } = new([]);
    public SourceValue<long> SelectedCharacterNumber { get; } = new();

    /// <summary>The class of the selected character.</summary>
    public SourceValue<int> SelectedCharacterIndex { get; } = new();

    public CharacterObjectData? GetSelectedCharacterObjectData() => GetCharacterObjectDataByCharacterNumber(SelectedCharacterNumber.Value);

    public CharacterObjectData? GetCharacterObjectDataByCharacterNumber(long characterNumber) =>
        CharacterObjectDataList.Value.GetValueOrDefault(characterNumber);

    /// <summary>Forgets the characters that the list leaves out.</summary>
    public void UpdateCharacterObjectData(List<long> characterNumbers)
    {
        foreach (var number in CharacterObjectDataList.Value.Keys)
        {
            if (!characterNumbers.Contains(number))
                CharacterObjectDataList.Value.Remove(number);
        }
    }

    public void OnUpdateUserNumber(long userNumber)
    {
        foreach (var character in CharacterObjectDataList.Value.Values)
            character.UserNumber = userNumber;
    }
}
