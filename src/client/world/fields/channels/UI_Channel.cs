/*
 * Lists channels and starts the move to one of them. RequestChannelInfo shows the window and sends
 * the request; the reply comes through the PacketFlow event to UpdateChannelInfo, which fills the
 * data source, makes a default choice and sets the time of the next refresh. The choice itself
 * lives in ChannelInformation, where the slots and the join read it too. It is cleared whenever
 * the window is enabled or disabled.
 */
using Engine;

/// <summary>The channels of the current field, page by page, to choose one. It asks for its page again at an interval.</summary>
public sealed class UI_Channel : UIPopup
{
    private const int MyChannelPage = 0, FirstPage = 1;

    public UI_ScrollViewTemplate m_ScrollView;
    public Button m_TopBuff;
    public Button m_BottomEntrance;
    public Button m_BottomLeftMax, m_BottomLeft, m_BottomRight, m_BottomRightMax;
    public Label m_TopMyChannelInfo;
    public Label m_textRefresh;
    public Label m_BottomPageInfo;

    private readonly ChannelDataSource m_DataSource = new();
    private readonly ChannelCountdown m_countdown = new(TextEnum.CHANNEL_TEXT_44);

    /// <summary>Null while a reply is awaited.</summary>
    private DateTime? m_RefreshTime;

    /// <summary>False while a number is typed in front of it.</summary>
    private bool m_Focus;

    /// <summary>This page has had its first selection.</summary>
    private bool m_FirstDefaultCheck;

    private static ChannelInformation Channel => UserDataStorage.ChannelInfo.Value;

    public override void OnAwake() => m_ScrollView.SetOnClickSlot(OnClickSlot);

    /// <summary>Shows the window and asks for a page; 0 for the one with the player's channel.</summary>
    public void RequestChannelInfo(int requestPageIndex)
    {
        // While a reply is awaited the request is dropped, and a hidden window stays hidden.
        if (PacketLock<CS_FieldChannelList>.IsLock)
            return;

        // Before the request, because WhenEnabled subscribes to the reply. A window that is
        // already shown is not reset.
        Owner.Active = true;
        PacketFlow.Send_CS_FieldChannelList(SceneManager.instance.GetLoadSceneID(), requestPageIndex);
    }

    public void UpdateChannelInfo(SC_FieldChannelList reply)
    {
        m_DataSource.SetPacketData(reply);
        // Only the first reply for a page chooses; a refresh keeps what the player has chosen.
        // This must come before ShowSelection, which reads the choice.
        if (!m_FirstDefaultCheck)
            SelectDefault();
        m_ScrollView.SetDataSource(m_DataSource);
        ShowSelection();
        m_BottomPageInfo.Text = $"{m_DataSource.CurrentPageIndex}/{m_DataSource.TotalPageIndex}";
        m_BottomLeftMax.Interactable = m_BottomLeft.Interactable = m_DataSource.CurrentPageIndex > FirstPage;
        m_BottomRightMax.Interactable = m_BottomRight.Interactable = m_DataSource.CurrentPageIndex < m_DataSource.TotalPageIndex;
        m_TopBuff.Owner.Active = SceneManager.instance.CurrentScene?.CanViewChannelBuff() == true;
        m_RefreshTime = ChannelCountdown.Now.AddSeconds(ClientConfigDataTable.instance.FindIntValue(ClientConfigData.Keys.ChannelListRefreshIntervalSec, 0));
    }

    public void InitializeSelectUI()
    {
        Channel.SetSelectChannel(0, 0);
        ShowSelection();
    }

    public List<ChannelInputSlotData> GetServerList() => m_DataSource.GetServerList();

    public void SetFocusChannel(bool focus) => m_Focus = focus;

    /// <summary>Goes to a channel whose number was typed.</summary>
    public void CheckInputData(int serverIndex, int channelIndex)
    {
        if (Channel.CanChannelInfoUIMyChannel(serverIndex, channelIndex))
        {
            UI_BMessageLine.Show(TextDataTable.instance.GetText(TextEnum.CHANNEL_TEXT_43));
            return;
        }
        Channel.RequestChannelMoveAction(() =>
        {
            // Set only when the move may go ahead, so that a fight or a refusal leaves the list's
            // choice as it was.
            Channel.SetSelectChannel(serverIndex, channelIndex);
            Channel.RequestChannelChange(E_FIELD_JOIN_TYPE.REALM_EXTRA);
        });
    }

    public override void Close() => Owner.Active = false;

    public void OnClickSlot(int dataIndex, object? data)
    {
        if (data is not ChannelInfoData row)
            return;

        Channel.SetSelectChannel(row.ServerIndex, row.ChannelIndex);
        ShowSelection();
    }

    /// <summary>
    /// The choice is read when the request runs. If the window is closed while the party question
    /// is open, the choice is 0 by then and RequestChannelChange returns without a move.
    /// </summary>
    public void OnClickEntrance() => Channel.RequestChannelMoveAction(static () => Channel.RequestChannelChange(E_FIELD_JOIN_TYPE.REALM_EXTRA));

    public void OnClickRecommend() => Channel.RequestChannelMoveAction(() =>
    {
        // With 0 the server chooses, and FailureText words a refusal accordingly. ChannelChange is
        // called directly because RequestChannelChange does nothing without a choice.
        InitializeSelectUI();
        Channel.ChannelChange(E_FIELD_JOIN_TYPE.REALM);
    });

    public void OnClickInputChannel()
    {
        // Halts the countdown and the automatic refresh until SetFocusChannel gives the focus back
        // or the window is enabled anew.
        m_Focus = false;
        UIManager.instance.GetOrNew<UI_ChannelInput_Popup>().Initialize();
    }

    public void OnClickBuff() => UIManager.instance.GetOrNew<UI_ChannelBuffInfo_Popup>().Initialize();

    public void OnClickHelp(int helpKey) => UtilCode.ShowHelp(helpKey);

    public void OnClickRefresh() => RequestChannelInfo(m_DataSource.CurrentPageIndex);

    public void OnClickPage(int step) => TurnTo(m_DataSource.CurrentPageIndex + step);

    public void OnClickFirstPage() => TurnTo(FirstPage);

    public void OnClickLastPage() => TurnTo(m_DataSource.TotalPageIndex);

    public void OnClickMyChannel()
    {
        // Asks with 0 and not with the remembered number, so the server finds the page even if it
        // is not known yet or has shifted.
        if (m_DataSource.CurrentPageIndex != m_DataSource.MyChannelPageIndex)
            RequestNewPage(MyChannelPage);
    }

    protected override void WhenEnabled()
    {
        (m_FirstDefaultCheck, m_Focus, m_RefreshTime) = (false, true, null);
        PacketFlow.OnSCFieldChannelList += UpdateChannelInfo;
        Channel.SetSelectChannel(0, 0);
        m_BottomEntrance.Interactable = false;
        m_TopMyChannelInfo.Text = Channel.GetChannelTitleCurrentInfo();
    }

    protected override void WhenDisabled()
    {
        PacketFlow.OnSCFieldChannelList -= UpdateChannelInfo;
        // A choice left behind would steer the next join.
        Channel.SetSelectChannel(0, 0);
    }

    protected override void EachLateFrame()
    {
        // Show cuts the fraction off toward zero, so the result is negative only a full second
        // after the end: an interval of 10 refreshes after 11 seconds. Without the focus the label
        // stands still too.
        if (!m_Focus || m_RefreshTime is not { } end || m_countdown.Show(m_textRefresh, end) >= 0)
            return;

        // Cleared first, or the next frame would ask again; the reply sets the new time.
        m_RefreshTime = null;
        OnClickRefresh();
    }

    private void TurnTo(int page)
    {
        // Page 0 must not get through: a step back from page 1 would ask for the page with the
        // player's channel.
        if (page >= FirstPage && page <= m_DataSource.TotalPageIndex && page != m_DataSource.CurrentPageIndex)
            RequestNewPage(page);
    }

    private void RequestNewPage(int page)
    {
        m_FirstDefaultCheck = false;
        RequestChannelInfo(page);
    }

    private void SelectDefault()
    {
        m_FirstDefaultCheck = true;
        // The player's own channel if this page has it, else the first row; an empty page changes
        // nothing. With his own channel chosen the entrance stays shut.
        if (m_DataSource.MyChannelPageIndex != 0 && m_DataSource.MyChannelPageIndex == m_DataSource.CurrentPageIndex)
            Channel.SetSelectChannelByMyChannel();
        else if (m_DataSource.GetChannelData(0) is { } first)
            Channel.SetSelectChannel(first.ServerIndex, first.ChannelIndex);
    }

    private void ShowSelection()
    {
        // A chosen channel that is no longer on the page, perhaps after a refresh, has no state
        // here and so does not shut the entrance.
        m_BottomEntrance.Interactable = Channel.CSJoinFieldIsSelectChannel() && Channel.IsChannelSelectedForReplacement()
            && m_DataSource.GetChannelData(Channel.SelectServerIndex, Channel.SelectChannelIndex)?.State != ChannelStateType.Saturation;
        m_ScrollView.UpdateRect(true);
    }
}

/// <summary>
/// Draws one row. The selection mark comes from ChannelInformation and not from isSelected, so it
/// outlasts a refresh, which replaces the rows.
/// </summary>
public sealed class UI_ChannelListSlot : ScrollViewSlot
{
    /// <summary>
    /// Indexed by ChannelStateType, so the order must follow the enum, and a further state needs a
    /// text here.
    /// </summary>
    private static readonly TextEnum[] StateTexts = [TextEnum.CHANNEL_TEXT_4, TextEnum.CHANNEL_TEXT_5, TextEnum.CHANNEL_TEXT_6];

    public SceneObject m_ConnectSelect;
    public SceneObject m_ConnectMyPos;
    public SceneObject m_ConnectFull;

    /// <summary>By <see cref="ChannelStateType"/>.</summary>
    public SceneObject[] m_ConnectStateActives = [];
    public Label m_ConnectState;
    public Label m_ConnectChannel;
    public Image m_ConnectBuff;
    public SceneObject m_ObjectTarsk;
    public SceneObject m_ObjectHollin;
    public Label m_ConnectTarskCount;
    public Label m_ConnectHollinCount;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not ChannelInfoData row)
            return;

        var channel = UserDataStorage.ChannelInfo.Value;
        m_ConnectSelect.Active = channel.CanChannelInfoUISelect(row.ServerIndex, row.ChannelIndex);
        m_ConnectMyPos.Active = channel.CanChannelInfoUIMyChannel(row.ServerIndex, row.ChannelIndex);
        m_ConnectChannel.Text = channel.GetChannelTitle(row.ServerIndex, row.ChannelIndex, txtColor: false);
        ShowState(row.State);
        ShowBuff(row.Buffs);
        ShowRealm(row, E_REALM.TARSK, m_ObjectTarsk, m_ConnectTarskCount);
        ShowRealm(row, E_REALM.HOLLIN, m_ObjectHollin, m_ConnectHollinCount);
    }

    private static void ShowRealm(ChannelInfoData row, E_REALM realm, SceneObject part, Label count)
    {
        part.Active = ChannelInfoData.CapacityFor(realm) > 0;
        // The host's counts must reach this realm's index, even when the part is hidden.
        count.Text = $"{row.PlayerCounts[(int)realm]}";
    }

    private void ShowState(ChannelStateType state)
    {
        m_ConnectState.Text = TextDataTable.instance.GetText(StateTexts[(int)state]);
        m_ConnectFull.Active = state == ChannelStateType.Saturation;
        for (var i = 0; i < m_ConnectStateActives.Length; i++)
            m_ConnectStateActives[i].Active = i == (int)state;
    }

    private void ShowBuff(int[] states)
    {
        // The first state that is a channel buff decides: of states 7 and 12, if the table knows
        // only 12, the icon of 12 shows. Without a match the icon is hidden.
        var buff = states.Select(ChannelBuffDataTable.instance.FindDataByBuffIndex).FirstOrDefault(static row => row is not null);
        m_ConnectBuff.Owner.Active = buff is not null && SceneManager.instance.CurrentScene?.CanViewChannelBuff() == true;
        if (buff is not null)
            m_ConnectBuff.Sprite = GameResourceManager.instance.GetSpriteFromPool(buff.IconName);
    }
}
