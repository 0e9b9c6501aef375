/*
 * Builds a channel address from a server picked in a list and digits typed on a pad, and hands
 * both to the channel screen. Each change goes through Show, which stores the pair and redraws the
 * text, the result button and the list from it. Show also passes the server number to the shared
 * ChannelInfo, which the list slots ask whether to mark themselves, so that call has to come
 * before the list is refreshed.
 */
using Engine;

/// <summary>A channel by its number: the server from a list, the digits from a key pad.</summary>
public sealed class UI_ChannelInput_Popup : UIPopup
{
    private const int MostDigits = 5;
    private const int NoServer = -1;

    public Button m_InputResult;
    public Label m_InputSelectDataView;
    public UI_ScrollViewTemplate m_ScrollView;

    private ChannelInputSlotData? m_SelectServer;
    private string m_InputSelectChannel = "";

    public override void OnAwake()
    {
        m_ScrollView.SetOnClickSlot(OnClickSlot);
        // Who types his channel means no skills.
        Input.KeepKeys(this);
    }

    public void Initialize()
    {
        Owner.Active = true;
        var servers = PacketFlow.TryGetScreen<UI_Channel>(out var channels) ? channels.GetServerList() : [];
        m_ScrollView.SetData(servers);
        // Without servers the selection is null, and Show keeps the result button disabled.
        Show(servers.FirstOrDefault(), "");
    }

    public override void Close()
    {
        Owner.Active = false;
        if (PacketFlow.TryGetScreen<UI_Channel>(out var channels))
            channels.SetFocusChannel(true);
    }

    /// <summary>
    /// Picking another server keeps the digits typed so far.
    /// </summary>
    public void OnClickSlot(int dataIndex, object? data) => Show(data as ChannelInputSlotData, m_InputSelectChannel);

    public void OnClickDigit(int digit)
    {
        // Five digits reach 99999 at most, which fits the int that OnClickResult makes of them.
        if (m_InputSelectChannel.Length < MostDigits)
            Show(m_SelectServer, $"{m_InputSelectChannel}{digit}");
    }

    public void OnClickBackspace()
    {
        if (m_InputSelectChannel != "")
            Show(m_SelectServer, m_InputSelectChannel[..^1]);
    }

    /// <summary>
    /// Drops the server too, so one must be picked again before the result button works.
    /// </summary>
    public void OnClickClear() => Show(null, "");

    public void OnClickResult()
    {
        Close();
        // Close leaves the selection untouched, so it can still be read here.
        if (m_SelectServer is { } server && PacketFlow.TryGetScreen<UI_Channel>(out var channels))
            channels.CheckInputData(server.ServerIndex, m_InputSelectChannel.ToInt32());
    }

    private void Show(ChannelInputSlotData? server, string digits)
    {
        (m_SelectServer, m_InputSelectChannel) = (server, digits);
        UserDataStorage.ChannelInfo.Value.SetInputSelectServer(server?.ServerNumber ?? NoServer);
        // Server 3 with digits "12" reads "3-12".
        m_InputSelectDataView.Text = server is null ? digits : $"{server.ServerNumber}-{digits}";
        m_InputResult.Interactable = server is not null && digits != "";
        m_ScrollView.UpdateRect(true);
    }
}

public sealed class UI_ChannelInput_PopupSlot : ScrollViewSlot
{
    public SceneObject m_SelectServer;
    public Label m_ServerName;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not ChannelInputSlotData server)
            return;

        m_SelectServer.Active = UserDataStorage.ChannelInfo.Value.CanInputSelectServer(server.ServerNumber);
        m_ServerName.Text = TextDataTable.instance.GetTextFormat(TextEnum.CHANNEL_TEXT_13, server.ServerNumber);
    }
}
