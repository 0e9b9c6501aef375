public partial class ChannelInformation
{
    /// <summary>The chosen channel; 0 leaves the choice to the server.</summary>
    public int CSJoinFieldHostDisplayIndex() => 0;

    /// <summary>
    /// Goes with the 0 of CSJoinFieldHostDisplayIndex: no channel is chosen, so the server decides.
    /// The two answers have to change together.
    /// </summary>
    public bool CSJoinFieldIsSelectChannel() => false;

    public void ChannelMoveBattlePlayTypeInitialize() { }

    public void AutoChannelChangePacketResult(bool result) { }

    public void SetRequestChannelMoveTime() { }

    public void IsChannelChange(E_RESULT result, int mapIndex) { }

    public void SetChannelInfo(int serverIndex, uint hostDisplayIndex, bool myChannel) { }
}
