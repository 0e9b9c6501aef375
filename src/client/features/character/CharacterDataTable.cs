/// <summary>The character classes and how they grow out of each other.</summary>
public sealed partial class CharacterDataTable : Singleton<CharacterDataTable>, ITable
{
    private readonly Dictionary<int, CharacterDataTree> m_ChracterDataTreeDic = [];
    private List<CharacterDataRecord> m_List = [];
    private Dictionary<int, CharacterDataRecord> m_Dictionary = [];

    public void LoadPool()
    {
        TableHelper.ReadBinary(out m_List, out m_Dictionary);
        m_ChracterDataTreeDic.Clear();
        foreach (var record in m_List)
            AddTreeNode(record);
    }

    /// <summary>Reads the prologue's copy, which has no trees.</summary>
    public void LoadPoolCSV() =>
        TableHelper.ReadCSV(SystemDefine.UI_PREPLAY_TABLE_PATH, TableHelper.GetTableName<CharacterDataRecord>(), out m_List, out m_Dictionary);

    public void ClearList() => (m_List, m_Dictionary) = ([], []);

    public CharacterDataRecord? GetItemFromPool(int index) => m_Dictionary.GetValueOrDefault(index);

    /// <summary>In the order of the table.</summary>
    public List<CharacterDataRecord> GetAll() => m_List;

    public IEnumerable<CharacterDataRecord> GetItemsAtRealmIndex(int realmIndex) => m_List.Where(record => record.Realm == realmIndex);

    public CharacterDataTree? GetCharacterDataTree(int characterIndex) => m_ChracterDataTreeDic.GetValueOrDefault(characterIndex);

    public CharacterDataTree? GetRootCharacterDataTree(int characterIndex) => GetCharacterDataTree(characterIndex)?.GetRootCharacterDataTree();

    /// <summary>The first class on the way to this one; 0 for a class that there is not.</summary>
    public int GetRootCharacterIndex(int characterIndex) => GetCharacterDataTree(characterIndex)?.GetRootCharacterIndex() ?? 0;

    /// <summary>The classes on the way from the first one to this, both included.</summary>
    public IReadOnlyList<int> GetCharacterIndexLineUp(int characterIndex) => GetCharacterDataTree(characterIndex)?.GetCharacterIndexLineUp() ?? [];

    /// <summary>Rows may stand in any order. Classes that only lead to each other belong to no tree.</summary>
    private CharacterDataTree? AddTreeNode(CharacterDataRecord record, int depth = 0)
    {
        if (GetCharacterDataTree(record.Index) is { } known)
            return known;

        CharacterDataTree? parent = null;
        if (record.PrecedeCharacterIndex != 0)
        {
            if (depth >= m_List.Count || GetItemFromPool(record.PrecedeCharacterIndex) is not { } preceding)
                return null;
            parent = AddTreeNode(preceding, depth + 1);
            if (parent is null)
                return null;
        }
        return m_ChracterDataTreeDic[record.Index] = new(record.Index, parent);
    }
}

/// <summary>A class in the tree of those that awaken from one another.</summary>
public sealed class CharacterDataTree
{
    private readonly List<CharacterDataTree> m_Leap = [];
    private readonly int[] m_CharTreeLineUp;
    private readonly CharacterDataTree? m_Parent;

    public CharacterDataTree(int characterIndex, CharacterDataTree? parent)
    {
        (CharacterIndex, m_Parent) = (characterIndex, parent);
        m_CharTreeLineUp = [.. parent?.m_CharTreeLineUp ?? [], characterIndex];
        parent?.m_Leap.Add(this);
    }

    public int CharacterIndex { get; }

    /// <summary>How often one awakens to become this.</summary>
    public AwakenGrade Grade => (AwakenGrade)(m_CharTreeLineUp.Length - 1);

    public CharacterDataTree? GetParentCharacterDataTree() => m_Parent;

    public CharacterDataTree GetRootCharacterDataTree() => m_Parent?.GetRootCharacterDataTree() ?? this;

    public int GetRootCharacterIndex() => m_CharTreeLineUp[0];

    public IReadOnlyList<int> GetCharacterIndexLineUp() => m_CharTreeLineUp;

    /// <summary>Also true for the class itself.</summary>
    public bool HasAncestor(int ancestorCharacterIndex) => m_CharTreeLineUp.Contains(ancestorCharacterIndex);

    public int GetLeapCount() => m_Leap.Count;

    public CharacterDataTree? GetFirstLeapData() => m_Leap.FirstOrDefault();

    public CharacterDataTree? FindLeap(int findCharacterIndex, bool withChildren) =>
        GetLeapCharDataTress(withChildren, AwakenGrade.InvalidGrade).Find(leap => leap.CharacterIndex == findCharacterIndex);

    /// <summary>The classes that awaken from this one.</summary>
    /// <param name="withChildren">And those from them.</param>
    /// <param name="checkGrade"><see cref="AwakenGrade.InvalidGrade"/> for all.</param>
    public List<CharacterDataTree> GetLeapCharDataTress(bool withChildren, AwakenGrade checkGrade)
    {
        List<CharacterDataTree> found = [];
        foreach (var leap in m_Leap)
        {
            if (checkGrade == AwakenGrade.InvalidGrade || leap.Grade == checkGrade)
                found.Add(leap);
            if (withChildren)
                found.AddRange(leap.GetLeapCharDataTress(true, checkGrade));
        }
        return found;
    }
}
