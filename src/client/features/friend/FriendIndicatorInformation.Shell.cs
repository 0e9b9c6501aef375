public partial class FriendIndicatorInformation() : IndicatorInformation(IndicatorTarget.Friend, null);
