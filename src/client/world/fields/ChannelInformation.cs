/// <summary>The channel of the field that the player stands in, and his moves to another.</summary>
public partial class ChannelInformation
{
    /// <summary>The player has been asked already: do not ask again.</summary>
    public bool CanRequestPopup => false;

    /// <summary>The way of fighting is kept over the move.</summary>
    public bool ChannelMoveBattlePlayTypeSave { get; private set; }
    public BattlePlayType PreviousBattlePlayType { get; private set; }

    /// <summary>The chosen channel; 0 leaves the choice to the server.</summary>
    public int CSJoinFieldHostDisplayIndex() => 0;

    public bool CSJoinFieldIsSelectChannel() => false;

    public void ChannelMoveBattlePlayTypeInitialize() { }

    public void AutoChannelChangePacketResult(bool result) { }

    public void SetRequestChannelMoveTime() { }

    public void IsChannelChange(E_RESULT result, int mapIndex) { }

    public void SetChannelInfo(int serverIndex, uint hostDisplayIndex, bool myChannel) { }

    public string GetChannelTitleCurrentInfo() => "";

    public ChannelStateType GetChannelState(int maxPlayer, int currentPlayer) =>
        currentPlayer >= maxPlayer ? ChannelStateType.Saturation : ChannelStateType.Smooth;

    public void RequestFistAlarmInitialize() { }

    /// <summary>Goes to a channel, or to the one where another player is.</summary>
    public void RequestChannelChange(
        int serverIndex, int channelIndex, long userNumber, long characterNumber, E_FIELD_JOIN_TYPE type, int mapIndex)
    { }
}
