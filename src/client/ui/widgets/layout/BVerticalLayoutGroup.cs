/*
 * Places the visible rectangles one below another, m_space apart, each time Build is called. Build
 * first fits the pivots to the alignment, then takes the start from CalcCenter and goes down by
 * GetHeight, which derived classes may override.
 */
using System.Numerics;
using Engine;

/// <summary>Stacks rectangles from the top down; see <see cref="BHorizontalLayoutGroup"/>.</summary>
[Record]
public class BVerticalLayoutGroup
{
    /// <summary>
    /// Null before the first Build, so that one sets the pivots whatever the alignment is.
    /// </summary>
    private Align? m_appliedChildAlignment;

    public Box m_parent = null!;
    public List<Box> m_child = [];
    public float m_space;
    public Align m_childAlignment;

    public virtual float GetHeight(int index) => m_child[index].ExtraSize.Y;

    public virtual void Build()
    {
        if (m_appliedChildAlignment != m_childAlignment)
        {
            foreach (var child in m_child)
                child.Pivot = new(m_childAlignment.ToShare().X, 1);
            m_appliedChildAlignment = m_childAlignment;
        }

        var place = CalcCenter(m_parent);
        for (var i = 0; i < m_child.Count; i++)
        {
            if (!m_child[i].Owner.Active)
                continue;

            m_child[i].Place = place;
            place.Y -= GetHeight(i) + m_space;
        }
    }

    /// <summary>Where the first one lies.</summary>
    public Vector2 CalcCenter(Box parent)
    {
        // Starts one gap short, as n rectangles have n - 1 gaps: two of 20 with a space of 10 make
        // 50. In a parent 100 high, a share.Y of 0.5 then starts them at -25.
        var length = -m_space;
        for (var i = 0; i < m_child.Count; i++)
        {
            if (m_child[i].Owner.Active)
                length += GetHeight(i) + m_space;
        }

        var share = m_childAlignment.ToShare();
        return new(parent.ExtraSize.X * share.X, (parent.ExtraSize.Y - length) * (share.Y - 1));
    }
}
