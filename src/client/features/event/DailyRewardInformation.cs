/// <summary>Which daily rewards are new.</summary>
public partial class DailyRewardInformation;
