/// <summary>A face, hair or colour that a class can have.</summary>
[Table(SystemDefine.TableFileNames.CharacterCustomize)]
public sealed class CustomizeData
{
    [CSVFieldInfo("character_index", FKPath = typeof(CharacterDataRecord))] public int Index { get; set; }
    [CSVFieldInfo("part")] public E_CHARACTER_FORM PartType { get; set; }

    /// <summary>What a character's record stores. Faces and hair count from 1, a colour has its index.</summary>
    [CSVFieldInfo("select_index")] public int Order { get; set; }
    [CSVFieldInfo("prefab")] public string PrefabName { get; set; } = "";
    [CSVFieldInfo("icon", IsSprite = true)] public string IconName { get; set; } = "";

    /// <summary>The choices of a class. One that has none for a part has those of the class before it.</summary>
    /// <param name="lineUp">From the root class to the class itself.</param>
    public static List<CustomizeData> OfClass(IReadOnlyList<CustomizeData> rows, IReadOnlyList<int> lineUp, E_CHARACTER_FORM part)
    {
        for (var i = lineUp.Count - 1; i >= 0; i--)
        {
            var index = lineUp[i];
            if (rows.Where(row => row.Index == index && row.PartType == part).ToList() is { Count: > 0 } found)
                return found;
        }
        return [];
    }
}

public sealed class CustomizeDataTable : Singleton<CustomizeDataTable>, ITable
{
    private List<CustomizeData> m_List = [];

    public void LoadPool() => m_List = TableHelper.ReadBinary<CustomizeData>();

    /// <summary>The nearest class of the line-up that has the choice gives it.</summary>
    public CustomizeData? Get(int characterIndex, E_CHARACTER_FORM part, int selectIndex)
    {
        var lineUp = CharacterDataTable.instance.GetCharacterIndexLineUp(characterIndex);
        for (var i = lineUp.Count - 1; i >= 0; i--)
        {
            foreach (var row in m_List)
            {
                if (row.Order == selectIndex && row.PartType == part && row.Index == lineUp[i])
                    return row;
            }
        }
        return null;
    }

    public List<CustomizeData> GetList(int characterIndex, E_CHARACTER_FORM part) =>
        CustomizeData.OfClass(m_List, CharacterDataTable.instance.GetCharacterIndexLineUp(characterIndex), part);

    /// <summary>What a character has that did not choose.</summary>
    public ushort GetFormDefaultOrder(int characterIndex, E_CHARACTER_FORM part) =>
        GetList(characterIndex, part) is [var first, ..] ? (ushort)first.Order : (ushort)1;
}

/// <summary>A colour of hair, skin or eyes.</summary>
[Table(SystemDefine.TableFileNames.CharacterCustomizeColor)]
public sealed class CharacterCustomizeColorData
{
    [CSVFieldInfo("color_index")] public int Index { get; set; }
    [CSVFieldInfo("color_R")] public int colorR { get; set; }
    [CSVFieldInfo("color_G")] public int colorG { get; set; }
    [CSVFieldInfo("color_B")] public int colorB { get; set; }

    // The light that hair scatters.
    [CSVFieldInfo("D_S_Color_R")] public int dsColorR { get; set; }
    [CSVFieldInfo("D_S_Color_G")] public int dsColorG { get; set; }
    [CSVFieldInfo("D_S_Color_B")] public int dsColorB { get; set; }
    [CSVFieldInfo("S_Bias")] public float Bias { get; set; }
    [CSVFieldInfo("icon_color_R")] public float iconColorR { get; set; }
    [CSVFieldInfo("icon_color_G")] public float iconColorG { get; set; }
    [CSVFieldInfo("icon_color_B")] public float iconColorB { get; set; }

    public Engine.Color IconColor => new(iconColorR / 255, iconColorG / 255, iconColorB / 255);
}

public sealed class CharacterCustomizeColorDataTable : Singleton<CharacterCustomizeColorDataTable>, ITable
{
    private List<CharacterCustomizeColorData> m_List = [];

    public void LoadPool() => m_List = TableHelper.ReadBinary<CharacterCustomizeColorData>();

    public CharacterCustomizeColorData? GetData(int index) => m_List.Find(row => row.Index == index);
}
