using Engine;

/// <summary>Comes to lie over its neighbours when it is pressed.</summary>
[Addition]
public sealed class FocusPanel : BComponent, IPressTarget
{
    public void WhenPressed(Pointer pointer) => Owner.MoveLast();

    public void WhenReleased(Pointer pointer) { }
}
