/*
 * Switches between the compact row and the unfolded list, with extend deciding which of them is
 * active. SetExtended stores the choice and UpdateList applies it. While enabled it also listens
 * to viewInfo, to fold an empty list and to show or hide the channel buffs.
 */
using Engine;

/// <summary>An actor's states: a row of icons that unfolds into a list with their descriptions.</summary>
[PlainTemplate(false)]
public sealed class UI_PlayerState : UIBase, ISmallPanel
{
    private bool extend;

    public UI_PlayerStateList playerStateList;
    public UI_PlayerStateListExt playerStateListExt;
    public PlayerStateViewInfo viewInfo;
    [Optional] public UI_ChannelBuffPlayerState? m_ChannelBuff;

    public void Toggle() => SetExtended(!extend);

    public void Extend() => SetExtended(true);

    public void Fold() => SetExtended(false);

    public bool FoldPanel()
    {
        // Read before folding, which hides the list. The result tells the caller whether there was
        // anything to close.
        var wasOpen = playerStateListExt.IsLive;
        Fold();
        return wasOpen;
    }

    public void UpdateList()
    {
        playerStateList.SetActiveObject(!extend);
        playerStateListExt.SetActiveObject(extend);
        if (!extend)
            playerStateList.UpdateView();
    }

    public void StateChanged()
    {
        // An unfolded list with nothing in it closes by itself.
        if (playerStateListExt.Empty)
            Fold();
        if (!m_ChannelBuff.Exists())
            return;

        var hasChannelBuffs = viewInfo.ChannelBuffStateInfoList.Count > 0;
        m_ChannelBuff.SetActiveObject(hasChannelBuffs);
        if (hasChannelBuffs)
            m_ChannelBuff.UpdateChannelBuff();
    }

    protected override void WhenEnabled()
    {
        WhileShown.Add(viewInfo.OnStateChangedEvent, StateChanged);
        // Changes that came while the panel was hidden were not heard, so both parts are brought
        // up to date here.
        UpdateList();
        StateChanged();
    }

    private void SetExtended(bool value)
    {
        // The channel's buffs borrow the same list.
        if (value && playerStateListExt.ChannelBuff)
            playerStateListExt.UseTypeChange(false);
        extend = value;
        UpdateList();
    }
}
