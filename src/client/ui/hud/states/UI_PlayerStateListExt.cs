using Engine;

/// <summary>The list of an actor's states, or of the channel's buffs, with what they do.</summary>
[PlainTemplate(false)]
public sealed class UI_PlayerStateListExt : UIBase
{
    public UI_ScrollViewTemplate scrollView;
    public PlayerStateViewInfo viewInfo;

    /// <summary>It lists the channel's buffs.</summary>
    public bool ChannelBuff { get; private set; }

    private List<StateController.StateInfo> States => ChannelBuff ? viewInfo.ChannelBuffStateInfoList : viewInfo.VisibleStateInfoList;

    public void UseTypeChange(bool channelBuff)
    {
        ChannelBuff = channelBuff;
        if (IsLive)
            UpdateView();
    }

    public void UpdateView()
    {
        scrollView.Resize(States.Count);
        scrollView.UpdateRect(true);
    }

    public void OnUpdateView_Scrolltem(int indexUI, int indexData)
    {
        if (indexData < 0 || indexData >= States.Count || scrollView.GetSlotByIndexUI<UI_PlayerStateListExtItem>(indexUI) is var cell && !cell.Exists())
            return;

        var state = States[indexData];
        cell.Icon = state.StateData.IconName;
        cell.Desc = state.StateData.Desc;
        cell.ExpireTime = StateCountdown.ExpiryOf(state);
    }

    public override void OnAwake() => scrollView.SetUpdateRectDelegate(OnUpdateView_Scrolltem);

    protected override void WhenEnabled()
    {
        viewInfo.OnStateChangedEvent.Add(UpdateView);
        scrollView.ScrollToTop();
        UpdateView();
    }

    protected override void WhenDisabled() => viewInfo.OnStateChangedEvent.Remove(UpdateView);
}

/// <summary>One state in that list.</summary>
public sealed class UI_PlayerStateListExtItem : Component
{
    private readonly StateCountdown m_countdown = new();

    public Image icon;
    public Label desc;
    public Label remainTime;

    public string Icon
    {
        set => icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(value);
    }

    public string Desc
    {
        set => desc.Text = value;
    }

    public DateTime? ExpireTime
    {
        set => m_countdown.ExpireTime = value;
    }

    public void UpdateRemainTime() => m_countdown.Show(remainTime);

    protected override void EachLateFrame() => UpdateRemainTime();
}
