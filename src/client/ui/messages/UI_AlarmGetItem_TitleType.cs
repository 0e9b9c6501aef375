/*
 * Shows a row of thumbnails and closes it when a countdown ends. UpdateView fills the row and sets
 * the time, Open makes it visible, and EachFrame counts down to Close.
 */
using Engine;

/// <summary>Tells of several items that the player got at once, side by side.</summary>
public sealed class UI_AlarmGetItem_TitleType : UIPopupAnimate
{
    private readonly List<UI_ItemThumbnail> rewardItem = [];
    private float delay;

    /// <summary>The first of the row, and the pattern of the others.</summary>
    public UI_ItemThumbnail rewardItemProto;

    /// <param name="closeAfter">Seconds.</param>
    public void UpdateView(IReadOnlyList<ItemClient> itemClients, float closeAfter)
    {
        ReserveItems(itemClients.Count);
        // Runs over the thumbnails, not the items: with five made and two items, the last three
        // are hidden.
        for (var i = 0; i < rewardItem.Count; i++)
        {
            rewardItem[i].SetActiveObject(i < itemClients.Count);
            if (i < itemClients.Count)
                rewardItem[i].UpdateView(itemClients[i]);
        }
        delay = closeAfter;
    }

    public override void Open()
    {
        SetActiveObject(true);
        Owner.SiblingIndex = int.MaxValue;
        base.Open();
    }

    protected override void OnClose()
    {
        SetActiveObject(false);
        base.OnClose();
    }

    protected override void EachFrame()
    {
        // At zero or less no countdown runs, so Close is not called again every frame.
        if (delay <= 0)
            return;

        delay -= Clock.Delta;
        if (delay <= 0)
            Close();
    }

    private void ReserveItems(int count)
    {
        // The pattern is itself the first entry, so three items need only two copies.
        if (rewardItem.Count == 0)
            rewardItem.Add(rewardItemProto);
        while (rewardItem.Count < count)
            rewardItem.Add(rewardItemProto.Owner.Copy(rewardItemProto.Owner.Parent).Get<UI_ItemThumbnail>()!);
    }
}
