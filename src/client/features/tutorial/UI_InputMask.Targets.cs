using Brask;
using Engine;
using TargetKinds = TutorialEventInputMaskData.TutorialEventInputMaskTargetTypes;

// The controls that the rows of a mask name.
public sealed partial class UI_InputMask
{
    /// <summary>A rectangle of the mask by its centre and half its size.</summary>
    public readonly record struct Rect6(float X, float Y, float W2, float H2)
    {
        /// <summary>Off the screen, which leaves all of it dark.</summary>
        public static readonly Rect6 None = new(-1000, -1000, 0, 0);

        /// <summary>Whose rectangle it is, if it is one's.</summary>
        public Box? Control { get; init; }

        public float W => W2 * 2;
        public float H => H2 * 2;
        public float Top => Y + H2;
        public float Left => X - W2;

        public override string ToString() => $"{X},{Y},{W},{H}";
    }

    private static readonly List<Box> Candidates = [];
    private static readonly List<Rect6> Rectangles = [];

    private static bool HasTarget(TutorialEventInputMaskData row) => row.TargetType == TargetKinds.InventoryAttributeItem || row.Target.Length > 0;

    /// <summary>Of several controls, the one nearest to the upper left corner of the group.</summary>
    private Rect6 GetInputMaskTargetRect(TutorialEventInputMaskData row)
    {
        Candidates.Clear();
        Rectangles.Clear();
        FindCandidates(row);
        var (top, left) = (float.MinValue, float.MaxValue);
        foreach (var candidate in Candidates)
        {
            if (!candidate.Exists())
                continue;

            var rectangle = Around(candidate, row);
            Rectangles.Add(rectangle);
            (top, left) = (Math.Max(top, rectangle.Top), Math.Min(left, rectangle.Left));
        }

        var (nearest, least) = (Rect6.None, float.MaxValue);
        foreach (var rectangle in Rectangles)
        {
            var distance = (top - rectangle.Top) * (top - rectangle.Top) + (rectangle.Left - left) * (rectangle.Left - left);
            if (distance < least)
                (nearest, least) = (rectangle, distance);
        }
        return nearest;
    }

    private static void FindCandidates(TutorialEventInputMaskData row)
    {
        if (row.TargetType == TargetKinds.InputMaskTargetName)
        {
            if (TutorialManager.instance.InputMaskTargets.TryGetValue(row.Target, out var targets))
                Candidates.AddRange(targets);
        }
        else if (UIManager.instance.Get<UI_CharacterInfo>() is var bag && bag.Exists())
        {
            bag.EnsureInvenItem(onlyAttributeItem: true, grades: null, subTypes: null);
            bag.AddRectTransformsOfInvenItem(onlyAttributeItem: true, grades: null, subTypes: null, Candidates);
        }
    }

    /// <summary>The row's own values move the rectangle of a control and make it larger.</summary>
    private Rect6 Around(Box control, TutorialEventInputMaskData row)
    {
        var area = control.GetScreenRect(Size.X, Size.Y);

        // For a description the first value says on which side of the control it lies.
        var moved = row.Type == TutorialEventInputMaskData.TutorialEventInputMaskTypes.DescriptionBox && row.Target.Length > 0 ? 0 : row.Value1;
        return new(
            moved + MathF.Truncate(area.X),
            row.Value2 + MathF.Truncate(area.Y),
            MathF.Truncate(area.Width / 2 + row.Value3 / 2),
            MathF.Truncate(area.Height / 2 + row.Value4 / 2))
        { Control = control };
    }

    private bool Overlaps(Box one, Box other)
    {
        var (a, b) = (one.GetScreenRect(Size.X, Size.Y), other.GetScreenRect(Size.X, Size.Y));
        return Math.Abs(a.X - b.X) * 2 < a.Width + b.Width && Math.Abs(a.Y - b.Y) * 2 < a.Height + b.Height;
    }
}
