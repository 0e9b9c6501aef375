/// <summary>The package that gives something on each of 7 days.</summary>
public partial class OneWeekPackageInformation;
