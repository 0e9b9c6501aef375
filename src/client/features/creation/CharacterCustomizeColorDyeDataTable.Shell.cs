public partial class CharacterCustomizeColorDyeDataTable : Singleton<CharacterCustomizeColorDyeDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Answers eHair whatever the item is, since no table is read.
    /// </summary>
    public UI_HairColor_DYE.eColorDyeType GetType(int itemIndex) => UI_HairColor_DYE.eColorDyeType.eHair;
}
