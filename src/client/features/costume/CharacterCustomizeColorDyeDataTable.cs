/// <summary>One of the colours that a dye can give.</summary>
[Table(SystemDefine.TableFileNames.CharacterCustomizeColorDye)]
public sealed class CharacterCustomizeColorDyeData
{
    /// <summary>The dye's item.</summary>
    [CSVFieldInfo("color_dye_index", FKPath = typeof(ItemRawData))] public int Index { get; set; }
    [CSVFieldInfo("custom_type")] public E_CHARACTER_FORM Type { get; set; }
    [CSVFieldInfo("color_index")] public int ColorIndex { get; set; }

    /// <summary>Above 0 for a limited colour.</summary>
    [CSVFieldInfo("color_limited")] public int Dye_Limited { get; set; }

    /// <summary>Below 1 for every class.</summary>
    [CSVFieldInfo("character_index")] public int CharacterID { get; set; }

    /// <summary>The colours of the last class of the line-up that has any.</summary>
    public static List<CharacterCustomizeColorDyeData> OfClass(IEnumerable<CharacterCustomizeColorDyeData> colors, IEnumerable<int> lineUp) =>
        lineUp.Select(index => colors.Where(row => row.CharacterID < 1 || row.CharacterID == index).ToList()).LastOrDefault(rows => rows.Count > 0, []);
}

public sealed class CharacterCustomizeColorDyeDataTable : Singleton<CharacterCustomizeColorDyeDataTable>, ITable
{
    private List<CharacterCustomizeColorDyeData> m_datas = [];

    public void LoadPool() => m_datas = TableHelper.ReadBinary<CharacterCustomizeColorDyeData>();

    public UI_HairColor_DYE.eColorDyeType GetType(int dyeIndex) => (UI_HairColor_DYE.eColorDyeType)(m_datas.Find(row => row.Index == dyeIndex)?.Type ?? 0);

    /// <summary>The dye's colours for the player's class.</summary>
    public List<CharacterCustomizeColorDyeData> GetDatas(int dyeIndex) => CharacterCustomizeColorDyeData.OfClass(
        m_datas.FindAll(row => row.Index == dyeIndex), CharacterDataTable.instance.GetCharacterIndexLineUp(CharacterManager.instance.SelectedCharacterIndex.Value));

    /// <summary>As the palette lists them: the limited ones first.</summary>
    public List<CharacterCustomizeColorDyeData> GetOrderByDatas(int dyeIndex) =>
        [.. GetDatas(dyeIndex).Where(row => row.Dye_Limited >= 0).OrderBy(row => row.Dye_Limited == 0).ThenBy(row => row.ColorIndex)];
}
