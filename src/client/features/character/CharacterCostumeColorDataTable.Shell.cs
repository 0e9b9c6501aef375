public partial class CharacterCostumeColorDataTable : Singleton<CharacterCostumeColorDataTable>, ITable
{
    /// <summary>
    /// Loads no rows, and the lookup below does not depend on it.
    /// </summary>
    public void LoadPool() { }

    /// <summary>
    /// Gives null for each index, before and after LoadPool, so a caller has to cope with a colour
    /// that is not there.
    /// </summary>
    public CharacterCostumeColorData? GetCharacterCostumeColorData(int index) => null;
}

public partial class CharacterCostumeColorData
{
    public int colorR { get; set; }
    public int colorG { get; set; }
    public int colorB { get; set; }
    public int dsColorR { get; set; }
    public int dsColorG { get; set; }
    public int dsColorB { get; set; }
    public int cColorR { get; set; }
    public int cColorG { get; set; }
    public int cColorB { get; set; }
    public int dColorR { get; set; }
    public int dColorG { get; set; }
    public int dColorB { get; set; }
}
