/// <summary>How full a channel is.</summary>
public enum ChannelStateType
{
    Smooth = 0,
    Congestion = 1,
    Saturation = 2,
}

public partial class ChannelInformation
{
    /// <summary>The player has been asked already: do not ask again.</summary>
    public bool CanRequestPopup => false;

    /// <summary>The way of fighting is kept over the move.</summary>
    public bool ChannelMoveBattlePlayTypeSave { get; private set; }
    public BattlePlayType PreviousBattlePlayType { get; private set; }

    public string GetChannelTitleCurrentInfo() => "";

    public ChannelStateType GetChannelState(int maxPlayer, int currentPlayer) =>
        currentPlayer >= maxPlayer ? ChannelStateType.Saturation : ChannelStateType.Smooth;

    public void RequestFistAlarmInitialize() { }

    /// <summary>Goes to a channel, or to the one where another player is.</summary>
    public void RequestChannelChange(
        int serverIndex, int channelIndex, long userNumber, long characterNumber, E_FIELD_JOIN_TYPE type, int mapIndex)
    { }
}
