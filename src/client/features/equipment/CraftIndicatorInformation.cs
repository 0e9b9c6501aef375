/// <summary>Things to craft or to collect.</summary>
public partial class CraftIndicatorInformation() : IndicatorInformation(IndicatorTarget.Craft, E_CONTENT_TYPE.CRAFT);
