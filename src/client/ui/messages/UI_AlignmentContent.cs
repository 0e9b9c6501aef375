/*
 * Lays boxes out in rows from a chosen corner and wraps when a row would pass the width of
 * m_ContentArea. RefreshGirdContent walks the list once, carrying place and row height along, and
 * Put writes the result. It runs on enabling; after a later change to the list or a size it has to
 * be called again.
 */
using System.Numerics;
using Engine;

/// <summary>Sets elements of different sizes in rows, from a corner on.</summary>
public sealed class UI_AlignmentContent : BComponent
{
    public enum Corner
    {
        UpperLeft = 0,
        UpperRight = 1,
        LowerLeft = 2,
        LowerRight = 3,
    }

    public Corner m_StartCorner;
    public Vector2 m_StartPos;
    public Vector2 m_Spacing;

    /// <summary>As wide as a row may be.</summary>
    public Box m_ContentArea;
    public List<Box> m_ListGridRectTransform = [];

    public void RefreshGirdContent()
    {
        var (isRight, isLower) = ((int)m_StartCorner % 2 == 1, m_StartCorner >= Corner.LowerLeft);
        var corner = new Vector2(isRight ? 1 : 0, isLower ? 0 : 1);
        var (place, rowHeight, isFirst) = (m_StartPos, 0f, true);
        foreach (var element in m_ListGridRectTransform)
        {
            if (!element.Exists() || !element.Owner.Active || element.Width <= 0 || element.Height <= 0)
                continue;

            // Where it begins and ends along the row, away from the corner.
            var begin = isFirst ? place.X : place.X + (isRight ? -m_Spacing.X : m_Spacing.X);
            var end = begin + (isRight ? -element.Width : element.Width);
            // With a start at 0, widths of 100, spacing 10 and an area of 300 the ends are 100,
            // 210 and 320, so the third box wraps. A box wider than the area is still placed, as a
            // wrapped one isn't tested again.
            if (!isFirst && MathF.Abs(end) > m_ContentArea.Width)
            {
                // Place holds the upper edge: a row further down drops by the height of the row
                // before, one further up rises by the box's own height.
                place.Y += isLower ? element.Height + m_Spacing.Y : -rowHeight - m_Spacing.Y;
                (begin, rowHeight) = (m_StartPos.X, 0);
                end = begin + (isRight ? -element.Width : element.Width);
            }

            Put(element, corner, new(Math.Min(begin, end), place.Y));
            (place.X, rowHeight, isFirst) = (end, Math.Max(rowHeight, element.Height), false);
        }
    }

    protected override void WhenEnabled() => RefreshGirdContent();

    private static void Put(Box element, Vector2 corner, Vector2 upperLeft)
    {
        // Read before the anchors meet in one point and written back after, so that the box keeps
        // its size.
        var size = element.Size;
        element.AnchorMin = element.AnchorMax = corner;
        element.Pivot = Vector2.UnitY;
        element.ExtraSize = size;
        element.Place = upperLeft;
    }
}
