/// <summary>Keeps the characters of the account as data, and those that stand in the scene.</summary>
public partial class CharacterManager : SingletonBehaviour<CharacterManager>
{
    /// <summary>Destroys the characters of the scene; the account's data stay.</summary>
    public void ClearCharacterList() { }
}
