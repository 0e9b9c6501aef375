using Engine;

/// <summary>Tells when the player presses elsewhere: neither on it nor on what belongs to it.</summary>
[Addition]
public class UI_Selectable : BComponent, ISelectTarget
{
    public Control m_Selectable;
    public Signal OnDeselected = new();

    public void Select() => m_Selectable.Select();

    public void WhenSelected(Pointer? pointer) { }

    public void WhenDeselected(Pointer? pointer)
    {
        if (pointer is null)
            return;
        if (!pointer.Hit.IsIn(Owner))
            OnDeselected.Raise();
        else
            After(0, Select); // What was pressed has the selection now, and would not tell of a press elsewhere.
    }
}
