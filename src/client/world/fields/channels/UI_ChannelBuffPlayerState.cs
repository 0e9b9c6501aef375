using Engine;

/// <summary>The icon of the channel's buff beside the player's states. A click lists what it does.</summary>
public sealed class UI_ChannelBuffPlayerState : BComponent
{
    public PlayerStateViewInfo m_ViewInfo;
    public Image m_ChannelBuffTitle;
    public UI_PlayerStateListExt playerStateListExt;

    /// <summary>The list is shared with the other states, and closes at a click of its own.</summary>
    private bool IsExtended => playerStateListExt.Owner.Active && playerStateListExt.ChannelBuff;

    public void Toggle()
    {
        var extend = !IsExtended;

        // The list may have unfolded in place of the row of icons, which comes back.
        Owner.GetAbove<UI_PlayerState>()!.Fold();
        playerStateListExt.UseTypeChange(extend);
        playerStateListExt.SetActiveObject(extend);
    }

    public void UpdateChannelBuff()
    {
        if (m_ViewInfo.ChannelBuffStateInfoList is [var first, ..] && ChannelBuffDataTable.instance.FindDataByBuffIndex(first.StateData.Index) is { } buff)
            m_ChannelBuffTitle.Sprite = GameResourceManager.instance.GetSpriteFromPool(buff.IconName);
    }
}
