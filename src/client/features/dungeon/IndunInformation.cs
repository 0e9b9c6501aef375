/// <summary>Entries and stars of the instance dungeons.</summary>
public partial class IndunInformation;
