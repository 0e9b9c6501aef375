namespace Engine;

/// <summary>
/// Catches clicks that are over before anyone looks: the window only tells which buttons are down now, and a tap on a
/// touchpad, or any click in a long frame, is shorter than the time between two looks.
/// </summary>
/// <param name="takePresses">The buttons that went down since it was last asked.</param>
public sealed class QuickClicks(Func<MouseButtons> takePresses)
{
    private MouseButtons shown, owed;

    /// <summary>What this frame sees as down: every press for one frame at least, and every release before the next press.</summary>
    /// <param name="down">The buttons that are down now.</param>
    /// <param name="isHere">The mouse is on the window; clicks elsewhere are not ours.</param>
    public MouseButtons Show(MouseButtons down, bool isHere)
    {
        var pressed = takePresses() | owed;
        if (!isHere)
            pressed = 0;
        owed = pressed & shown;
        return shown = (pressed & ~shown) | (down & ~pressed);
    }
}
