public partial class PetIndicatorInformation() : IndicatorInformation(IndicatorTarget.Pet, E_CONTENT_TYPE.PET);
