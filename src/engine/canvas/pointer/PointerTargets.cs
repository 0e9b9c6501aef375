namespace Engine;

/// <summary>
/// What components do to hear of pointers. The object that was hit is asked first, then those above it; all components
/// of the first object that takes an event get it. They hear of it also while their enabled flag is off.
/// </summary>
public interface IPointerTarget
{
    /// <summary>A no lets the event go on to the objects above.</summary>
    bool TakesPointer(PointerEvent kind) => true;
}

public enum PointerEvent
{
    Press,
    Click,
    Hover,
    Drag,
    Wheel,
    Select,
}

public interface IPressTarget : IPointerTarget
{
    void WhenPressed(Pointer pointer);

    /// <summary>Comes for every press, wherever the pointer is by then, if the object is still active.</summary>
    void WhenReleased(Pointer pointer);
}

/// <summary>Pressed and released on the same object, without a drag between.</summary>
public interface IClickTarget : IPointerTarget
{
    void WhenClicked(Pointer pointer);
}

/// <summary>A pointer came onto the object or what lies below it in the hierarchy, or left it. All objects above hear it too.</summary>
public interface IHoverTarget : IPointerTarget
{
    void WhenEntered(Pointer pointer);
    void WhenLeft(Pointer pointer);
}

public interface IDragTarget : IPointerTarget
{
    /// <summary>Pressed; it may become a drag.</summary>
    void WhenDragPossible(Pointer pointer) { }
    void WhenDragBegan(Pointer pointer);
    void WhenDragged(Pointer pointer);
    void WhenDragEnded(Pointer pointer);
}

public interface IWheelTarget : IPointerTarget
{
    void WhenWheeled(Pointer pointer);
}

/// <summary>Can be the one selected object.</summary>
public interface ISelectTarget : IPointerTarget
{
    /// <param name="pointer">Missing when code selected it.</param>
    void WhenSelected(Pointer? pointer);

    /// <param name="pointer">Present when a press elsewhere took the selection; its hit is already the new object.</param>
    void WhenDeselected(Pointer? pointer);
}
