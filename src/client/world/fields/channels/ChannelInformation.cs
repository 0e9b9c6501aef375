using Engine;

/// <summary>
/// A field is played on several hosts at once; each is a channel, named by its game server and its number there. This is the
/// channel that the player stands in, and the one that he has chosen for his next join.
/// </summary>
public sealed partial class ChannelInformation
{
    private int m_InputUISelectServer;
    private bool m_FirstRequestPopup;
    private UI_BMessageBox? m_summonQuestion;

    public int CurrentServerIndex { get; set; }
    public int CurrentHostDisplayIndex { get; set; }

    // Of the last completed join.
    public int MyServerIndex { get; set; }
    public int MyChannelIndex { get; set; }

    // 0 leaves the choice to the server.
    public int SelectServerIndex { get; set; }
    public int SelectChannelIndex { get; set; }

    /// <summary>When the move begins by itself that the server has asked for, because the host has few players.</summary>
    public DateTime SCChannelMoveTime { get; private set; }

    /// <summary>The player has accepted the summon alarm, and need not be asked again.</summary>
    public bool CanRequestPopup { get; private set; }

    public XAction OnGetChannelByFieldJoin { get; } = new();

    /// <summary>What the player reads of a server's index.</summary>
    public static int ToServerNumber(int serverIndex) => serverIndex % 100;

    /// <summary>That percentage of a capacity, rounded up.</summary>
    public static int ShareOf(int maxPlayer, int percent) => (int)MathF.Ceiling(maxPlayer * percent / 100f);

    public void SetSelectChannel(int server, int channel) => (SelectServerIndex, SelectChannelIndex) = (server, channel);

    /// <summary>The open list offers the channels of the present map, which the player may leave without having chosen one.</summary>
    public void KeepSelectionFor(int map)
    {
        if (map != SceneManager.instance.GetLoadSceneID())
            SetSelectChannel(0, 0);
    }

    public void SetSelectChannelByMyChannel() => SetSelectChannel(MyServerIndex, MyChannelIndex);

    public bool IsChannelSelectedForReplacement() => IsChannelSelectedForReplacement(SelectServerIndex, SelectChannelIndex);

    public bool IsChannelSelectedForReplacement(int server, int channel) => !CanChannelInfoUIMyChannel(server, channel);

    public bool CanChannelInfoUISelect(int server, int channel) => (server, channel) == (SelectServerIndex, SelectChannelIndex);

    public bool CanChannelInfoUIMyChannel(int server, int channel) => (server, channel) == (MyServerIndex, MyChannelIndex);

    public void SetInputSelectServer(int serverNumber) => m_InputUISelectServer = serverNumber;

    public bool CanInputSelectServer(int serverNumber) => m_InputUISelectServer == serverNumber;

    public int CSJoinFieldHostDisplayIndex() => SelectChannelIndex;

    public bool CSJoinFieldIsSelectChannel() => SelectChannelIndex != 0;

    public string GetChannelTitle(int serverIndex, int hostDisplayIndex, bool txtColor) =>
        TextDataTable.instance.GetTextFormat(txtColor ? TextEnum.CHANNEL_TEXT_16 : TextEnum.CHANNEL_TEXT_15, ToServerNumber(serverIndex), hostDisplayIndex);

    public string GetChannelTitleCurrentInfo() => GetChannelTitle(CurrentServerIndex, CurrentHostDisplayIndex, txtColor: false);

    public ChannelStateType GetChannelState(int maxPlayer, int currentPlayer)
    {
        if (currentPlayer >= maxPlayer)
            return ChannelStateType.Saturation;

        var ratio = ClientConfigDataTable.instance.FindIntValue(ClientConfigData.Keys.ChannelUntidyPlayerRatio, 0);
        return currentPlayer >= ShareOf(maxPlayer, ratio) ? ChannelStateType.Congestion : ChannelStateType.Smooth;
    }

    /// <summary>A join is complete.</summary>
    public void SetChannelInfo(int serverIndex, uint hostDisplayIndex, bool myChannel)
    {
        (CurrentServerIndex, CurrentHostDisplayIndex) = (serverIndex, (int)hostDisplayIndex);
        if (myChannel)
            (MyServerIndex, MyChannelIndex) = (serverIndex, (int)hostDisplayIndex);
        OnGetChannelByFieldJoin.DoEach();
    }

    public void SetRequestChannelMoveTime() =>
        SCChannelMoveTime = ChannelCountdown.Now.AddSeconds(ClientConfigDataTable.instance.FindIntValue("MoveHostPopupMinSec", 0));

    /// <summary>The summon was answered or has lapsed. Its question goes with it.</summary>
    public void RequestFistAlarmInitialize()
    {
        m_FirstRequestPopup = CanRequestPopup = false;
        if (m_summonQuestion.Exists())
            m_summonQuestion.Close();
        m_summonQuestion = null;
    }

    /// <summary>Asks once for each summon whether the player wants to follow it.</summary>
    public void RequestFirstAlarm()
    {
        if (!m_FirstRequestPopup && SceneManager.instance.ReceivedSummonPacket is { } summon && PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var buttons))
            AskToFollow(summon, buttons);
    }

    private void AskToFollow(SC_RequestSummonFriend summon, UI_PlayActionButtons buttons)
    {
        (m_FirstRequestPopup, CanRequestPopup) = (true, false);
        var texts = TextDataTable.instance;
        var question = texts.GetTextFormat(TextEnum.CHANNEL_TEXT_26, summon.reqUserNick, SceneDataTable.instance.Get((int)summon.mapIndex)?.SceneName);
        m_summonQuestion = UI_BMessageBox.ShowOkCancel(texts.GetText(TextEnum.PVP_OK), question);
        m_summonQuestion.OnOK = () =>
        {
            CanRequestPopup = true;
            if (buttons.Exists())
                buttons.m_UIActionSlotPad.OnClickSummonButton();
        };
    }
}
