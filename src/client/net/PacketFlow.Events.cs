// What screens and managers listen to. An event that answers one request forgets its listeners when it is raised; the others keep them.
public static partial class PacketFlow
{
    /// <summary>The player's own channel was asked for, and not just any page of the list.</summary>
    public static bool m_RequestMyChannel;

    /// <summary>Answers one <see cref="Send_CS_FieldHostChannelInfo"/>.</summary>
    public static Action<SC_FieldHostChannelInfo>? OnSCFieldHostChannelInfo;

    /// <summary>Answers one request to join a field or town, with the result and the map.</summary>
    public static Action<E_RESULT, int>? OnSCChannelChangeCheckResult;

    /// <summary>Answers one <see cref="Send_CS_DisconnectHost"/>.</summary>
    public static Action? OnLeaveFieldComplete;

    /// <summary>Answers one request to complete a quest.</summary>
    public static Action? On_SC_QuestComplete;

    public static Action<E_RESULT>? OnSCCharacterResurrect;
    public static Action? OnSCPlayerResurrectHost;
    public static Action? On_SC_MailRetrieve;
    public static Action? On_SC_MailRetrieveArr;
    public static Action? On_SC_ShopBuyCharInventorySlot;

    /// <summary>With the character's number.</summary>
    public static Action<long>? OnStatusChanged;

    /// <summary>With the character's number.</summary>
    public static Action<long>? OnCooltimeChanged;
    public static Action<uint, int, int>? OnSCFieldPoint;
    public static Action<DateTime, bool, long>? OnRecvSupportRequest;
}
