/*
 * Holds one record for each introduced content and the table that finds it by its index. LoadPool
 * has to run before lookups, as the dictionary is empty until then. A record also draws itself:
 * Show gives its name, sprite and grade mark to the controls it is handed.
 */
using Engine;

/// <summary>A content as it is introduced to the player when it opens.</summary>
[Table(SystemDefine.TableFileNames.ShowContentPopup)]
public sealed class ShowContentPopupData
{
    private static readonly Color Graded = Color.FromRgb(0x6ED28C);

    [CSVFieldInfo("ContentIndex", IsPrimaryKey = true)] public int ContentIndex { get; set; }
    [CSVFieldInfo("Name", Localize = true)] public string Name { get; set; } = "";

    /// <summary>One line, for lists.</summary>
    [CSVFieldInfo("ShortDescription", Localize = true)] public string ShortDescription { get; set; } = "";
    [CSVFieldInfo("Description", Localize = true)] public string Description { get; set; } = "";
    [CSVFieldInfo("IconName")] public string IconName { get; set; } = "";

    /// <summary>Above 0 it stands out.</summary>
    [CSVFieldInfo("Grade")] public int Grade { get; set; }
    [CSVFieldInfo("ContentLink")] public int ContentLink { get; set; }

    /// <summary>
    /// Every grade from 1 up gets the same colour; 0 and below stay white.
    /// </summary>
    public Color GetGradeColor() => Grade < 1 ? Color.White : Graded;

    /// <summary>Shows what a row and the popup have in common.</summary>
    public void Show(Label name, Image icon, Image grade)
    {
        (name.Text, name.Color) = (Name, GetGradeColor());
        icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(IconName);
        grade.Owner.Active = Grade > 0;
        grade.Color = GetGradeColor();
    }
}

public sealed class ShowContentPopupDataTable : Singleton<ShowContentPopupDataTable>, ITable
{
    private Dictionary<int, ShowContentPopupData> m_ShowContentPopupDataDic = [];

    /// <summary>
    /// Puts a new dictionary in place of the old one, so records fetched earlier are no longer
    /// those of the table.
    /// </summary>
    public void LoadPool() => TableHelper.ReadBinary(out m_ShowContentPopupDataDic);

    /// <summary>
    /// Null for an index that the table lacks.
    /// </summary>
    public ShowContentPopupData? GetItemFromPool(int contentIndex) => m_ShowContentPopupDataDic.GetValueOrDefault(contentIndex);
}
