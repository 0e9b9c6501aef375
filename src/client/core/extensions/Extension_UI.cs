using Engine;

namespace Brask.UI;

public static class Extension_UI
{
    /// <summary>Switches a toggle as its user would, but tells nobody.</summary>
    public static void IsOnWithoutCallback(this Toggle toggle, bool on) => toggle.Switch(on, notify: false);
}
