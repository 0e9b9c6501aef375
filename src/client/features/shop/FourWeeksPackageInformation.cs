/// <summary>The package that gives something on each of 28 days.</summary>
public partial class FourWeeksPackageInformation;
