/// <summary>Friends who ask or gave something.</summary>
public partial class FriendIndicatorInformation() : IndicatorInformation(IndicatorTarget.Friend, null);
