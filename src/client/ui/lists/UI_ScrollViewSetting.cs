using System.Numerics;
using Engine;

/// <summary>The measures of a <see cref="UI_ScrollView"/>.</summary>
[Addition]
public class UI_ScrollViewSetting : Component
{
    /// <summary>What each place holds a copy of.</summary>
    [Optional] public UIFrame? itemProtoPrefab;

    /// <summary>How many rows are seen at once.</summary>
    public float viewCount = 1.5f;
    public int countPerRow = 1;
    public int itemTotalCount = 1;

    /// <summary>Room on each side of an item.</summary>
    public Vector2 spacing;
    public bool useScrollBar = true;

    public static int CalcRowCount(int total, int perRow) => perRow < 1 ? 1 : (total + perRow - 1) / perRow;

    public Vector2 CalcCellSize() => (itemProtoPrefab.Exists() ? itemProtoPrefab.size : Vector2.Zero) + 2 * spacing;

    public float CalcScrollRectWidth() => CalcCellSize().X * countPerRow;

    public float CalcScrollRectHeight() => CalcCellSize().Y * CalcRowCount(itemTotalCount, countPerRow);

    public float GetFrameHeight() => CalcCellSize().Y * viewCount;
}
