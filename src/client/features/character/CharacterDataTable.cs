/// <summary>The character classes and how they advance.</summary>
public partial class CharacterDataTable : Singleton<CharacterDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>The classes on the way from the first one to this, both included.</summary>
    public IReadOnlyList<int> GetCharacterIndexLineUp(int characterIndex) => [characterIndex];

    public IEnumerable<CharacterDataRecord> GetItemsAtRealmIndex(int realmIndex) => [];

    public CharacterDataRecord? GetItemFromPool(int characterIndex) => null;

    /// <summary>The first class on the way to this one; 0 for a class that there is not.</summary>
    public int GetRootCharacterIndex(int characterIndex) =>
        GetItemFromPool(characterIndex) is null ? 0 : GetCharacterIndexLineUp(characterIndex)[0];
}

public partial class CharacterDataRecord
{
    public int Index { get; set; }

    /// <summary>As <see cref="E_REALM"/> counts.</summary>
    public int Realm { get; set; }

    /// <summary>The skills that the class shows itself with.</summary>
    public int RefPreviewSkillEffect { get; set; }
    public int RefPreviewSkillEffect2 { get; set; }
}
