public partial class ConditionalPackageInformation
{
    public void Clear() { }

    /// <summary>
    /// Reads nothing from the array, so a null or empty one changes nothing here.
    /// </summary>
    public void InitConditionalPackageInfo(ConditionalPackageInfo[] infos) { }
}

public partial class OneWeekPackageInformation : WeekPackageInformation;

public partial class FourWeeksPackageInformation : WeekPackageInformation;
