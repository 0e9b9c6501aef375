/// <summary>Designs, items in the making, and the choice on the craft screen.</summary>
public partial class CraftInformation;

/// <summary>New equipment.</summary>
public partial class EquipIndicatorInformation() : IndicatorInformation(IndicatorTarget.Equip, null);

/// <summary>Things to craft or to collect.</summary>
public partial class CraftIndicatorInformation() : IndicatorInformation(IndicatorTarget.Craft, E_CONTENT_TYPE.CRAFT);

/// <summary>Sets that can be registered.</summary>
public partial class ItemSetIndicatorInformation() : IndicatorInformation(IndicatorTarget.ItemSet, E_CONTENT_TYPE.SET_EFFECT);
