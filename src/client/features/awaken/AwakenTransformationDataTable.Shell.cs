public partial class AwakenTransformationData
{
    public int TransformTime { get; set; }
}

public partial class AwakenTransformationDataTable : Singleton<AwakenTransformationDataTable>
{
    public AwakenTransformationData? GetItemFromPool(int skillLevelIndex) => null;
}
