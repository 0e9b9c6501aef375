/*
 * Holds the titles that a character can bear, keyed by number in one shared table, and the data of
 * a single title. A title carries three pairs of status index and value, which AddStats hands to a
 * StatusCollection, and the colours and images that its name is drawn with. OnChangedItemList lets
 * listeners follow changes to the owned titles.
 */
using Engine;

public partial class CharacterTitleDataTable : Singleton<CharacterTitleDataTable>, ITable
{
    public void LoadPool() { }

    public string GetCharacterTitleNameByIndex(int index, bool useColor) => "";

    public void UpdateModel_ExpiredItem() { }

    public void ClearInGameDatas() { }

    /// <summary>
    /// Starts empty, not null; the indexer throws for a number that is not in it.
    /// </summary>
    public Dictionary<int, CharacterTitleData> ItemDictionary { get; } = [];

    public XAction OnChangedItemList { get; } = new();
}

public partial class CharacterTitleData
{
    public int StatusTypeIndex01 { get; set; }
    public int StatusValue01 { get; set; }
    public int StatusTypeIndex02 { get; set; }
    public int StatusValue02 { get; set; }
    public int StatusTypeIndex03 { get; set; }
    public int StatusValue03 { get; set; }

    /// <summary>
    /// Each index must stay beside its own value, or the value would count for another stat.
    /// </summary>
    public void AddStats(StatusCollection status) => status.AddRoughValues((StatusTypeIndex01, StatusValue01), (StatusTypeIndex02, StatusValue02), (StatusTypeIndex03, StatusValue03));

    public string Name { get; set; } = "";

    public Color NameColor { get; set; } = Color.White;

    public List<Color> NameChangeColors { get; set; } = [];

    public float NameChangeColorTime { get; set; }

    public string NameBackground { get; set; } = "";

    public string NameBackgroundIcon { get; set; } = "";

    public Color NameBackgroundColor { get; set; }

    public string IconAchieve { get; set; } = "";
}
