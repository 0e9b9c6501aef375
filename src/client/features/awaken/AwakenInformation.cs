/// <summary>The gauge of the awakened form, and its times.</summary>
public partial class AwakenTransformGaugeInformation;

/// <summary>The slots of amplified soul spheres.</summary>
public partial class SoulSphereAmplifyInformation;

/// <summary>The character's specialisations with their slots and points.</summary>
public partial class SpecializeInformation;

/// <summary>A specialisation, as far as the selected character has come with it.</summary>
public partial class SpecializeInfo(SpecializeData data)
{
    public SpecializeData Data { get; } = data;
}

public partial class SpecializeData
{
    public string Name { get; set; } = "";
    public string CategoryName { get; set; } = "";
    public string IconName { get; set; } = "";
}

/// <summary>An awakening within reach.</summary>
public partial class AwakenIndicatorInformation() : IndicatorInformation(IndicatorTarget.Awaken, E_CONTENT_TYPE.AWAKEN);

/// <summary>Soul items to equip.</summary>
public partial class SoulItemIndicatorInformation() : IndicatorInformation(IndicatorTarget.SoulItem, E_CONTENT_TYPE.SOUL_ITEM_INVENTORY);

/// <summary>Specialisation points to spend.</summary>
public partial class SpecializeIndicatorInformation() : IndicatorInformation(IndicatorTarget.Specialize, E_CONTENT_TYPE.SPECIALIZE);
