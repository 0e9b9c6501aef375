/*
 * Shows rows of states from one of two lists on the view info, with ChannelBuff deciding which.
 * While the panel is shown, a change of states resizes the scroll view, and its cells are filled
 * through the delegate that OnAwake hands over. Each row then counts down by itself, without help
 * from the list. The totals follow another event, the packet for an actor's status, and are drawn
 * apart from the rows.
 */
using Engine;

/// <summary>The list of an actor's states, or of the channel's buffs, with what they do.</summary>
[PlainTemplate(false)]
public sealed class UI_PlayerStateListExt : UIBase
{
    public UI_ScrollViewTemplate scrollView;
    public PlayerStateViewInfo viewInfo;

    /// <summary>What the states make of the player, below his own list.</summary>
    [Optional] public UI_CharacterStatusPreview? m_Totals;

    /// <summary>It lists the channel's buffs.</summary>
    public bool ChannelBuff { get; private set; }

    public bool Empty => States.Count == 0;

    /// <summary>
    /// Chosen anew at each read, so flipping ChannelBuff is enough to switch lists; no count or
    /// index may be carried over a switch.
    /// </summary>
    private List<StateController.StateInfo> States => ChannelBuff ? viewInfo.ChannelBuffStateInfoList : viewInfo.VisibleStateInfoList;

    public void UseTypeChange(bool channelBuff)
    {
        ChannelBuff = channelBuff;
        // If the panel isn't live, only the flag changes, and WhenEnabled draws the right list
        // later.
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
        // The range test runs first, so a cell is looked up only for a state that exists: with
        // three states, index 3 is refused.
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
        WhileShown.Add(viewInfo.OnStateChangedEvent, UpdateView);
        WhileShown.Add(PacketFlow_Actor.OnActorStatusChanged, OnActorStatusChanged);
        scrollView.ScrollToTop();
        UpdateView();
        ShowTotals();
    }


    // The stats follow the states only afterwards.
    private void OnActorStatusChanged(uint actorId)
    {
        // The event carries the id of whichever actor changed, so others are filtered out here.
        if (ActorManager.instance.Get(actorId) is CharacterObject character && character.IsPlayer())
            ShowTotals();
    }

    private void ShowTotals()
    {
        if (m_Totals.Exists() && CharacterManager.instance.Player is var player && player.Exists())
            m_Totals.Show(player.CharacterData);
    }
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

    /// <summary>
    /// Runs each late frame because the row holds only the moment of expiry, and the time left must
    /// be worked out again from it.
    /// </summary>
    protected override void EachLateFrame() => UpdateRemainTime();
}
