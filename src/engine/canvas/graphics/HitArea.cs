namespace Engine;

/// <summary>Is hit by pointers and draws nothing.</summary>
public sealed class HitArea : Graphic
{
    protected internal override void Draw(QuadBuffer quads, Rect area, Color color) { }
}
