/// <summary>Character slots that add something new.</summary>
public partial class CharacterSlotEffectIndicatorInformation() : IndicatorInformation(IndicatorTarget.CharacterSlotEffect, null);
