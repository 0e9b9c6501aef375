/// <summary>The ranking boards.</summary>
public partial class RankInformation;
