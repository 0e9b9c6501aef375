/// <summary>The titles that characters bear.</summary>
public partial class CharacterTitleDataTable : Singleton<CharacterTitleDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>Takes away the titles whose time is over.</summary>
    public void UpdateModel_ExpiredItem() { }
}
