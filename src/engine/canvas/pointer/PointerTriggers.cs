/*
 * Turns the pointer calls that its object gets into signals, so that code can listen without a
 * component of its own. TakesPointer is asked first and answers from the listener counts; the
 * matching When method then raises its signal. An event without listeners is refused and goes on
 * to the objects above.
 */
namespace Engine;

/// <summary>Tells listeners of the pointer events of its object. It takes only those that someone listens to.</summary>
[Addition]
public sealed class PointerTriggers : Component, IPressTarget, IClickTarget, IHoverTarget, IDragTarget, IWheelTarget, ISelectTarget
{
    public Signal<Pointer> OnPress = new();
    public Signal<Pointer> OnRelease = new();
    public Signal<Pointer> OnClick = new();
    public Signal<Pointer> OnEnter = new();
    public Signal<Pointer> OnLeave = new();
    public Signal<Pointer> OnDragBegin = new();
    public Signal<Pointer> OnDrag = new();
    public Signal<Pointer> OnDragEnd = new();
    public Signal<Pointer> OnWheel = new();
    public Signal<Pointer?> OnSelect = new();
    public Signal<Pointer?> OnDeselect = new();

    /// <summary>
    /// Signals of one event count together: a single listener on OnRelease makes 0 + 1 &gt; 0, so
    /// the press is taken too and does not reach the objects above. Select falls to the last arm,
    /// as would a kind added later.
    /// </summary>
    public bool TakesPointer(PointerEvent kind) => kind switch
    {
        PointerEvent.Press => OnPress.Count + OnRelease.Count > 0,
        PointerEvent.Click => OnClick.Count > 0,
        PointerEvent.Hover => OnEnter.Count + OnLeave.Count > 0,
        PointerEvent.Drag => OnDragBegin.Count + OnDrag.Count + OnDragEnd.Count > 0,
        PointerEvent.Wheel => OnWheel.Count > 0,
        _ => OnSelect.Count + OnDeselect.Count > 0,
    };

    public void WhenPressed(Pointer pointer) => OnPress.Raise(pointer);
    public void WhenReleased(Pointer pointer) => OnRelease.Raise(pointer);
    public void WhenClicked(Pointer pointer) => OnClick.Raise(pointer);
    public void WhenEntered(Pointer pointer) => OnEnter.Raise(pointer);
    public void WhenLeft(Pointer pointer) => OnLeave.Raise(pointer);
    /// <summary>
    /// WhenDragPossible keeps its empty default, so listeners hear nothing before the drag begins.
    /// </summary>
    public void WhenDragBegan(Pointer pointer) => OnDragBegin.Raise(pointer);
    public void WhenDragged(Pointer pointer) => OnDrag.Raise(pointer);
    public void WhenDragEnded(Pointer pointer) => OnDragEnd.Raise(pointer);
    public void WhenWheeled(Pointer pointer) => OnWheel.Raise(pointer);
    public void WhenSelected(Pointer? pointer) => OnSelect.Raise(pointer);
    public void WhenDeselected(Pointer? pointer) => OnDeselect.Raise(pointer);
}
