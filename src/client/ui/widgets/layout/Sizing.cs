using System.Numerics;
using Engine;

/// <summary>Gives its rectangle a place and size once, when it first appears.</summary>
[Addition]
public sealed class RectInitParam : BComponent
{
    public Vector2 anchoredPosition;
    public Vector2 size;
    public Vector2 anchorMin;
    public Vector2 anchorMax = Vector2.One;

    protected override void WhenCreated()
    {
        (rectTransform.Place, rectTransform.ExtraSize) = (anchoredPosition, size);
        (rectTransform.AnchorMin, rectTransform.AnchorMax) = (anchorMin, anchorMax);
    }
}

/// <summary>Grows with the width of the screen beyond that of the canvas.</summary>
[Addition]
public sealed class ScaleByCanvasScaler : BComponent
{
    private Vector3 originalScale;
    private Vector2 shownFor;

    protected override void WhenCreated() => originalScale = Owner.LocalScale;

    protected override void WhenEnabled() => EachFrame();

    protected override void EachFrame()
    {
        if (shownFor == Canvas.Pixels || !UIManager.instance.Exists())
            return;

        shownFor = Canvas.Pixels;
        Owner.LocalScale = originalScale * (shownFor.X / shownFor.Y / UIManager.RATIO_WH);
    }
}

/// <summary>How large wings are on each class of characters.</summary>
[Addition]
public sealed class ScaleList : Component
{
    public enum CHARNAME
    {
        Warrior_01 = 0,
        Archer_01 = 1,
        Mage_01 = 2,
        Guardian_01 = 3,
        Titan_01 = 4,
        Blader_01 = 5,
        MAX = 6,
    }

    [KeyedBy(typeof(CHARNAME))] public Vector3[] m_scaleList = [.. Enumerable.Repeat(Vector3.One, (int)CHARNAME.MAX)];

    /// <param name="name">Of the class's template; others have wings of their natural size.</param>
    public Vector3 GetWingScale(string name) =>
        Enum.TryParse<CHARNAME>(name + "_01", out var member) ? m_scaleList[(int)member] : Vector3.One;
}
