/*
 * Shows the first item as a reward popup, then clears IsRunning before it calls OnClose; an empty
 * items array throws.
 */
using Engine;

public partial class BoxOpenDirector : BComponent
{
    public XAction OnClose { get; } = new();

    public static BoxOpenDirector Create() => new SceneObject(nameof(BoxOpenDirector)).Add<BoxOpenDirector>();

    public void StartDirection(int? productIndex, InvenItem[] items)
    {
        UIManager.instance.ShowRatingRewardPopup(new(E_REWARD_TYPE.ITEM, (int)items[0].dwItemIndex, 0), "");
        IsRunning = false;
        OnClose.DoEach();
    }
}
