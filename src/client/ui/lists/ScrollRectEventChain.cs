using Engine;

/// <summary>Lets a drag on this object move other lists too: the one that it lies in.</summary>
[Addition]
public sealed class ScrollRectEventChain : Component, IDragTarget
{
    [Optional] public ScrollArea[] m_ChainingScrollRects = [];

    public void WhenDragPossible(Pointer pointer)
    {
        foreach (var area in m_ChainingScrollRects)
            area.WhenDragPossible(pointer);
    }

    public void WhenDragBegan(Pointer pointer)
    {
        foreach (var area in m_ChainingScrollRects)
            area.WhenDragBegan(pointer);
    }

    public void WhenDragged(Pointer pointer)
    {
        foreach (var area in m_ChainingScrollRects)
            area.WhenDragged(pointer);
    }

    public void WhenDragEnded(Pointer pointer)
    {
        foreach (var area in m_ChainingScrollRects)
            area.WhenDragEnded(pointer);
    }
}
