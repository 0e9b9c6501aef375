/*
 * Displays one item until the left button is released or four seconds have run out, which
 * EachFrame counts down from the value set on enabling.
 */
using Engine;

/// <summary>Shows a rare find for a moment. A click anywhere ends it.</summary>
public sealed class UI_UniqueRewardItem_Popup : UI_RewardItem_Popup, IBannerAbovePages
{
    private const float Seconds = 4;

    private float m_LifeTime;

    public static void Show(ItemClient item) => UIManager.instance.New<UI_UniqueRewardItem_Popup>().Open(item);

    protected override void WhenEnabled() => m_LifeTime = Seconds;

    protected override void EachFrame()
    {
        // A popup that is already closed must not be closed again by a later frame.
        if (Closed)
            return;

        if (Input.Released(MouseButtons.Left))
            uiFrame.LeaveByTap();
        else if ((m_LifeTime -= Clock.Delta) <= 0)
            Close();
    }
}
