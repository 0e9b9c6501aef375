using System.Numerics;
using Engine;

/// <summary>
/// Lines rectangles up from left to right within another one, whenever its owner calls <see cref="Build"/>. They hang on the
/// upper left corner of that one. Hidden ones take no room.
/// </summary>
[Record]
public class BHorizontalLayoutGroup
{
    private Align? m_appliedChildAlignment;

    public Box m_parent = null!;
    public Box[] m_child = [];
    public float m_space;
    public Align m_childAlignment;

    public virtual bool IsEnabled(int index) => m_child[index].Owner.Active;

    public virtual float GetWidth(int index) => m_child[index].ExtraSize.X;

    public virtual void Build()
    {
        if (m_appliedChildAlignment != m_childAlignment)
        {
            WhenAligned();
            m_appliedChildAlignment = m_childAlignment;
        }

        var place = CalcCenter(m_parent);
        for (var i = 0; i < m_child.Length; i++)
        {
            if (!IsEnabled(i))
                continue;

            m_child[i].Place = place;
            place.X += GetWidth(i) + m_space;
        }
    }

    /// <summary>Where the first one lies.</summary>
    public Vector2 CalcCenter(Box parent)
    {
        var length = -m_space;
        for (var i = 0; i < m_child.Length; i++)
        {
            if (IsEnabled(i))
                length += GetWidth(i) + m_space;
        }

        var share = m_childAlignment.ToShare();
        var x = (parent.ExtraSize.X - length) * share.X;
        return new(share.X == 0.5f ? x + parent.Place.X : x, parent.ExtraSize.Y * (share.Y - 1));
    }

    /// <summary>The alignment is another one than at the last <see cref="Build"/>.</summary>
    protected virtual void WhenAligned()
    {
        foreach (var child in m_child)
            child.Pivot = new(0, m_childAlignment.ToShare().Y);
    }
}

/// <summary>Goes by whether the rectangles' images are switched on.</summary>
[Record]
public class BHorizontalImageLayoutGroup : BHorizontalLayoutGroup
{
    private Image?[] m_childImage = [];

    public override bool IsEnabled(int index) => m_childImage[index] is var image && image.Exists() && image.Enabled;

    protected override void WhenAligned()
    {
        base.WhenAligned();
        m_childImage = [.. m_child.Select(static child => child.Owner.Get<Image>())];
    }
}

/// <summary>Goes by whether the rectangles are parked out of sight: that is quicker than to hide them.</summary>
[Record]
public class BHorizontalOffScreenLayoutGroup : BHorizontalLayoutGroup
{
    public static readonly Vector2 OFFSCREEN = new(100000);
    public static readonly Vector2 ONSCREEN;

    public override bool IsEnabled(int index) => m_child[index].Place.Y < OFFSCREEN.Y;

    public static bool IsEnabled(Box rect) => rect.Place.Y != OFFSCREEN.Y;

    public static void SetOffscreen(Box rect, bool off)
    {
        if (off == IsEnabled(rect))
            rect.Place = off ? OFFSCREEN : ONSCREEN;
    }
}
