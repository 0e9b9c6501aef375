/// <summary>Pets to grow.</summary>
public partial class PetIndicatorInformation() : IndicatorInformation(IndicatorTarget.Pet, E_CONTENT_TYPE.PET);
