public partial class CharacterCustomizeColorDataTable : Singleton<CharacterCustomizeColorDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Gives null for every index, since LoadPool reads no rows, so a caller has to cope with there
    /// being no colour.
    /// </summary>
    public CharacterCustomizeColorData? GetData(int index) => null;
}

public partial class CharacterCustomizeColorData
{
    public int colorR { get; set; }
    public int colorG { get; set; }
    public int colorB { get; set; }
    public int dsColorR { get; set; }
    public int dsColorG { get; set; }
    public int dsColorB { get; set; }
    public float Bias { get; set; }
}
