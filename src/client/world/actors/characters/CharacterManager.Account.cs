/// <summary>By character number.</summary>
public sealed class CharacterObjectDataListImpl : Dictionary<long, CharacterObjectData>;

// The characters of the account, before any of them stands in a scene.
public sealed partial class CharacterManager
{
    public SourceValue<CharacterObjectDataListImpl> CharacterObjectDataList { get; } = new([]);
    public SourceValue<long> SelectedCharacterNumber { get; } = new();

    /// <summary>The class of the selected character.</summary>
    public SourceValue<int> SelectedCharacterIndex { get; } = new();

    public CharacterObjectData? GetSelectedCharacterObjectData() => GetCharacterObjectDataByCharacterNumber(SelectedCharacterNumber.Value);

    public CharacterObjectData? GetCharacterObjectDataByCharacterNumber(long characterNumber) =>
        CharacterObjectDataList.Value.GetValueOrDefault(characterNumber);

    public bool IsCharacteCreated(long characterNumber) => CharacterObjectDataList.Value.ContainsKey(characterNumber);

    public int GetCharacterCountByRealmIndex(int realm) => CharacterObjectDataList.Value.Values.Count(data => data.Record?.Realm == realm);

    /// <summary>Takes the characters of the realm that was just selected. Those that it does not name stay.</summary>
    public void OnSN_InvenCharacter(SC_InvenCharacter notice)
    {
        CrashReporter.instance.Log("SC_InvenCharacter");
        var userNumber = UserDataStorage.AccountInfo.Value.SelectedRealm?.UserNumber ?? 0;
        foreach (var character in notice.invenCharList)
        {
            if (character.lv != 0)
                CharacterObjectDataList.Value[character.charNo] = Create_PlayerCharacterObjectData(userNumber, character);
        }
        CharacterObjectDataList.NotifyValueChange(ParameterType.None);
        UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
    }

    /// <summary>A character was made. It is the selected one from now on.</summary>
    public void OnSA_CharacterBuy(SC_CharacterBuy reply)
    {
        var (account, character) = (UserDataStorage.AccountInfo.Value, reply.invenCharacter);
        CharacterObjectDataList.Value[character.charNo] = Create_PlayerCharacterObjectData(account.SelectedRealm?.UserNumber ?? 0, character);
        CharacterObjectDataList.NotifyValueChange(ParameterType.None);
        SelectedCharacterNumber.Value = character.charNo;
        SelectedCharacterNumber.NotifyValueChange(ParameterType.None);
        SelectedCharacterIndex.Value = (int)character.charIndex;
        account.SelectedRealm?.BoughtCharacterIndices.Add(character.charIndex);
    }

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
