/// <summary>Points of each mileage.</summary>
public partial class MileageInformation;
