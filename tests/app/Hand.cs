using Engine;

namespace Tests.App;

/// <summary>Plays as a player does: what is covered, dark or outside the window it cannot press.</summary>
public sealed class Hand(TestClient client, ClickedDisplay display)
{
    public void Press(SceneObject what) => Press(what.Get<Control>()!);

    /// <summary>Waits until it lies still and free under the mouse, and presses it.</summary>
    public void Press(Control what)
    {
        client.Await(() => Reaches(what), () => $"{what.Owner.Name} under the mouse; there is {Hit}");
        display.Next.ButtonsDown = MouseButtons.Left;
        client.Step(2);
        display.Next.ButtonsDown = MouseButtons.None;
        client.Step(2);
    }

    public void Type(string text)
    {
        display.Next.Typed.AddRange(text);
        client.Step(2);
    }

    /// <summary>Keeps a picture of what the player sees. A text that there is not shows itself as its number.</summary>
    public void Keep(string name)
    {
        var labels = new List<Label>();
        Loaded.All(labels);
        Assert.DoesNotContain(labels, label => label.IsLive && label.Text.Length > 4 && label.Text.All(char.IsAsciiDigit));

        display.IsWatched = true;
        display.SaveScreenshot(Pictures.PathOf($"{name}.png"));
        client.Step();
        display.IsWatched = false;
    }

    private static string Hit => CanvasSystem.Running!.Pointers.Active is [{ Hit: var hit }, ..] && hit.Exists() ? hit.Name : "nothing";

    private bool Reaches(Control what)
    {
        if (!what.Exists() || !what.IsUsable)
            return false;

        var box = Box.Of(what.Owner);
        var middle = box.ToScreen(box.Rect.Center);
        var isStill = middle == display.Next.Mouse;
        display.Next.Mouse = middle;
        client.Step();
        return isStill && what.Exists() && what.IsHovered;
    }
}
