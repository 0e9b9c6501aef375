/// <summary>The character classes and how they advance.</summary>
public partial class CharacterDataTable : Singleton<CharacterDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>The classes on the way from the first one to this, both included.</summary>
    public IReadOnlyList<int> GetCharacterIndexLineUp(int characterIndex) => [characterIndex];

    public IEnumerable<CharacterDataRecord> GetItemsAtRealmIndex(int realmIndex) => [];
}

public partial class CharacterDataRecord
{
    public int Index { get; set; }

    /// <summary>As <see cref="E_REALM"/> counts.</summary>
    public int Realm { get; set; }
}
