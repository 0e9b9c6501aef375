public partial class CharacterManager
{
    /// <summary>The character that the player steers; missing outside the fields.</summary>
    public CharacterObject? Player { get; private set; }

    public CharacterObject? GetCharacterObject(long characterNumber) => null;

    public void SetCharacterColliderEnable(bool enable) { }

    /// <summary>Loads the pets of all others here, or takes them away.</summary>
    public void ShowPets(bool show) { }

    /// <summary>Takes the account's list of characters.</summary>
    public void OnSN_InvenCharacter(SC_InvenCharacter notice) { }
}
