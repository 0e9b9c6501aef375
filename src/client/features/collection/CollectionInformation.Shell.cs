public partial class ReputationInformation
{
    public bool MustShowLevelUpUI { get; set; }

    public void SetReputation(long reputation, int level, bool isInit) { }
}

public partial class WikiItemInformation
{
    public void LoadWikiData() { }

    public WikiCostumeGroup? GetWikiCostumeGroupsByIndex(int wikiGroupIndex) => null;
}

public partial class WikiModelInformation
{
    public ItemDataBlock.Handle GetModelEquipedItem(E_CHARACTER_EQUIP_SLOT slot) => default;
}

public partial class ArtifactIndicatorInformation() : IndicatorInformation(IndicatorTarget.Artifact, E_CONTENT_TYPE.ARTIFACT)
{
    public void AddNewItem(InvenItemClient item) { }
}
