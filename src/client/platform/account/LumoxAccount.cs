/// <summary>The publisher's account service.</summary>
public sealed class LumoxAccount
{
    public static LumoxAccount Instance { get; } = new();

    public string GetCountryLetterCode() => System.Globalization.RegionInfo.CurrentRegion.TwoLetterISORegionName;
}
