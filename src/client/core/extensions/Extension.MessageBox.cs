using Engine;

namespace Brask;

public static partial class Extension
{
    /// <summary>Calls once with the player's answer, whichever way the box is closed. Without a box there is no answer.</summary>
    public static void WhenClosed(this UI_BMessageBox? box, Action<DialogResults> then)
    {
        if (!box.Exists())
            return;
        box.OnClosing.Add(Once);

        void Once(UI_BMessageBox.ClosingEventArgs args)
        {
            box.OnClosing.Remove(Once);
            then(args.Result);
        }
    }
}
