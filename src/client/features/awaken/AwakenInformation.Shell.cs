public partial class AwakenTransformGaugeInformation
{
    public void CalculateDamagedAwakenTransformGauge(float damage) { }

    public bool IsGaugeMax => false;

    public void CalculateAttackAwakenTransformGauge(int skillIndex, AIStateTypes aiState) { }

    public int AwakenTransformBurningEndServerTime { get; set; }

    public static XAction<float> OnAwakenTransformGaugeUpdate { get; } = new();

    public static XAction OnAwakenTransformBegin { get; } = new();

    public static XAction OnAwakenTransformBurningTimeBegin { get; } = new();

    public static XAction OnAwakenTransformEndByForce { get; } = new();

    public bool CanAwakenTransformMap => false;

    public float AwakentransformMaxGauge => 0;

    public DateTime AwakenTransformEndTime => default;

    public DateTime AwakenTransformBuringEndTime => default;

    public int AwakenTransformEndServerTime { get; set; }
}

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

public partial class AwakenIndicatorInformation() : IndicatorInformation(IndicatorTarget.Awaken, E_CONTENT_TYPE.AWAKEN);

public partial class SoulItemIndicatorInformation() : IndicatorInformation(IndicatorTarget.SoulItem, E_CONTENT_TYPE.SOUL_ITEM_INVENTORY)
{
    public void AddNewItem(InvenItemClient item) { }

    public bool IsNewItem(int serial) => false;
}

public partial class SpecializeIndicatorInformation() : IndicatorInformation(IndicatorTarget.Specialize, E_CONTENT_TYPE.SPECIALIZE);
