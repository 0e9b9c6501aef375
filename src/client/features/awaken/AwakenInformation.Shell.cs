public partial class SoulSphereAmplifyInformation
{
    public void SetSoulSphereAmplifyList(int[] rowIndices) { }

    public float GetSoulSphereEnchantTotalRatio(E_CHARACTER_SOUL_SPHERE_SLOT sphereType) => 0;
}

public partial class SpecializeInformation
{
    public void ApplyPreset() { }

    public void OnCharacterAwaken() { }

    public void OnChangeCharacterAwaken() { }

    public void SetPresetInfo(SpecializePresetData preset) { }

    public IReadOnlyList<SpecializeInfo> GetAllInfo() => [];

    public SpecializeInfo?[] ActiveSpecializeSkill { get; } = [];
    public SpecializeInfo?[] ChainSpecializeSkill { get; } = [];
    public SpecializeInfo?[] PassiveSpecializeSkill { get; } = [];
}

public partial class SpecializeInfo(SpecializeData data)
{
    public SpecializeData Data { get; } = data;

    public bool Activated { get; set; }
}

public partial class SpecializeData
{
    public string Name { get; set; } = "";
    public string CategoryName { get; set; } = "";
    public string IconName { get; set; } = "";

    public int ActiveSkillLevelIndex { get; set; }

    public string Desc { get; set; } = "";

    public int[] LinkCategories { get; set; } = [];

    public float LinkDistanceRadius { get; set; }

    public float LinkDistanceAngle { get; set; }

    public E_TARGETOR LinkTarget { get; set; }
}

public partial class SoulItemIndicatorInformation() : IndicatorInformation(IndicatorTarget.SoulItem, E_CONTENT_TYPE.SOUL_ITEM_INVENTORY)
{
    public void AddNewItem(InvenItemClient item) { }

    public bool IsNewItem(int serial) => false;
}

public partial class SpecializeIndicatorInformation() : IndicatorInformation(IndicatorTarget.Specialize, E_CONTENT_TYPE.SPECIALIZE);
