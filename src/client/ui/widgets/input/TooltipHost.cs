using Engine;

/// <summary>Goes as soon as the player presses anything outside it.</summary>
[Addition]
public sealed class TooltipHost : BComponent, ISelectTarget
{
    private static Pointers? Pointers => CanvasSystem.Running?.Pointers;

    public void OnDeselect(Pointer? pointer)
    {
        if (pointer is null || !pointer.Hit.IsIn(Owner))
            Owner.Active = false;
    }

    public void WhenSelected(Pointer? pointer) { }

    public void WhenDeselected(Pointer? pointer) => OnDeselect(pointer);

    protected override void WhenEnabled() => Pointers?.Select(Owner);

    protected override void EachFrame()
    {
        // What was selected within it may be gone, or done with.
        if (Pointers is { } pointers && pointers.Selected != Owner && (!pointers.Selected.Exists() || pointers.Selected.IsIn(Owner)))
            pointers.Select(Owner);
    }
}
