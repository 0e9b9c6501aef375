public partial class FriendManager : Singleton<FriendManager>
{
    /// <summary>
    /// Static events, so a listener can attach without going through the singleton instance.
    /// </summary>
    public static XAction<FriendInformation> OnFriendRequestAccepted { get; } = new();

    public static XAction<FriendMemberInfo> OnFriendRequestRejected { get; } = new();

    public static XAction<FriendMemberInfo> OnFriendRequested { get; } = new();

    /// <summary>
    /// Answers null for every number, as do the two lookups below, so callers take their branch for
    /// a character who is not in the list.
    /// </summary>
    public FriendInformation? GetFriendInfoByCharacterNumber(long characterNumber) => null;

    public FriendInformation? GetRequestFriendByCharacterNumber(long characterNumber) => null;

    public FriendInformation? GetReceivedRequestFriendByCharacterNumber(long characterNumber) => null;
}

public partial class FriendInformation
{
    public string CharacterNick => "";
}

public partial struct FriendMemberInfo;
