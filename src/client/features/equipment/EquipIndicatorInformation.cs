/// <summary>New equipment.</summary>
public partial class EquipIndicatorInformation() : IndicatorInformation(IndicatorTarget.Equip, null);
