/*
 * Puts the rows of a mask on the screen. UpdateView takes them in their order and gives each to
 * the method for its type, which finds a place, sets sprites or text and activates the object. A
 * place comes from the row's own values, with ReadY fitting the height to the screen, or from the
 * rectangle of a control when HasTarget holds. The same pass sets m_TouchType and m_Keys, which
 * decide what presses and keys go through the mask.
 */
using System.Numerics;
using Brask;
using Engine;
using AnchorTypes = TutorialEventInputMaskData.TutorialEventInputMaskAnchorTypes;
using TouchTypes = TutorialEventInputMaskData.TutorialEventInputMaskTouchTypes;
using Types = TutorialEventInputMaskData.TutorialEventInputMaskTypes;

// Where the parts of a mask lie. All counts from the lower left corner of the screen, in units of the canvas; the dark
// panels hang on their lower left corner, everything else on its centre.
public sealed partial class UI_InputMask
{
    /// <summary>The height that the rows are written for.</summary>
    private const float ReferenceHeight = 720;
    private const float IndicatorSway = 10;

    private List<TutorialEventInputMaskData> m_InputMaskDatas = [];

    public Box m_MyRectTransform;

    // The dark panels around the hole.
    public Box m_ImageMaskTop;
    public Box m_ImageMaskBottom;
    public Box m_ImageMaskLeft;
    public Box m_ImageMaskRight;

    /// <summary>The hole. Its outlines and its hit area are as large.</summary>
    public Box m_ImageMaskCenter;
    public HitArea m_AreaMaskCenter;
    public SceneObject m_ImageMaskElipse;
    public SceneObject m_ImageMaskRectangle;

    /// <summary>Covers the whole screen.</summary>
    public SceneObject m_ImageMaskEmpty;

    /// <summary>The highlight of a control that need not be the one under the hole.</summary>
    public Image m_ImageHot;
    public Sprite m_SpriteElipseHot;
    public Sprite m_SpriteRectangleHot;

    public Image m_ImageIndicator;
    public TweenPosition m_IndicatorTween;
    public Sprite m_SpriteFinger;
    public Sprite m_SpriteArrow;

    public Box m_ImageDescriptionBack;
    public Image m_ImageDescriptionNpc;
    public Label m_TextDescription;

    public Image m_ImageLine;
    public Sprite m_ImageLineTopLeft;
    public Sprite m_ImageLineTopRight;
    public Sprite m_ImageLineBottomLeft;
    public Sprite m_ImageLineBottomRight;

    private Vector2 Size => m_MyRectTransform.Size;

    /// <summary>A part that is shown stays so as long as the mask.</summary>
    private void UpdateView(bool isFirst)
    {
        // Rows share fields and objects, so the later one wins: MaskEmtpy followed by a hole with
        // Region leaves Region, the other way round leaves Entire.
        foreach (var row in m_InputMaskDatas)
        {
            switch (row.Type)
            {
                case Types.MaskEmtpy:
                    m_ImageMaskEmpty.Active = true;
                    m_TouchType = TouchTypes.Entire;
                    break;
                case Types.MaskElipse or Types.MaskRectangle:
                    ShowHole(row);
                    break;
                case Types.IndicatorFinger or Types.IndicatorArrow:
                    ShowIndicator(row);
                    break;
                case Types.IndicatorElipse or Types.IndicatorRectangle:
                    ShowHighlight(row);
                    break;
                case Types.DescriptionBox:
                    ShowDescription(row);
                    break;
                case Types.DescriptionLine:
                    ShowLine(row);
                    break;
                // Value1 from 1 to 4 picks entry 0 to 3 of SkipButtons; any other number shows
                // none. Value2 is in milliseconds, so 1500 fades in over 1.5 seconds. Later passes
                // skip the row, as they would start the fade again.
                case Types.SkipButton when isFirst && row.Value1 is >= 1 and <= 4:
                    ShowSkipButton(SkipButtons[row.Value1 - 1], row.Value2 / 1000f);
                    break;
            }
        }
    }

    private void ShowHole(TutorialEventInputMaskData row)
    {
        (row.Type == Types.MaskElipse ? m_ImageMaskElipse : m_ImageMaskRectangle).Active = true;
        var hole = HasTarget(row) ? GetInputMaskTargetRect(row) : Own(row);
        // Only a control with a UI_InputMaskTarget brings keys. A hole from the row's own values,
        // or one whose control was not found, has no Control and empties the list, so no key
        // passes.
        m_Keys = hole.Control.Exists() && hole.Control.Owner.Get<UI_InputMaskTarget>() is var target && target.Exists() ? target.m_Keys : [];
        Place(m_ImageMaskCenter, new(hole.X, hole.Y), new(hole.W, hole.H));

        // The top and bottom panels take the full width and the sides only the height of the hole,
        // so they do not overlap. On 1280 by 720, a hole of 200 by 100 at (640, 360) gives low
        // 310, high 410 and sides 540 wide. For Rect6.None the top panel starts at -1000 and is
        // 1720 high, which alone covers the screen.
        var (low, high) = (hole.Y - hole.H2, hole.Y + hole.H2);
        Place(m_ImageMaskTop, new(0, high), new(Size.X, Size.Y - high));
        Place(m_ImageMaskBottom, Vector2.Zero, new(Size.X, low));
        Place(m_ImageMaskLeft, new(0, low), new(hole.X - hole.W2, hole.H));
        Place(m_ImageMaskRight, new(hole.X + hole.W2, low), new(Size.X - hole.X - hole.W2, hole.H));
        if (row.TouchType != TouchTypes.Entire)
            m_TouchType = row.TouchType;
    }

    private void ShowIndicator(TutorialEventInputMaskData row)
    {
        var isFinger = row.Type == Types.IndicatorFinger;
        m_ImageIndicator.Sprite = isFinger ? m_SpriteFinger : m_SpriteArrow;
        var point = PointOf(row);
        if (HasTarget(row))
        {
            var target = GetInputMaskTargetRect(row);
            // Half of each height makes the edges meet: H2 of 30 and a picture 80 high give 70.
            // The finger goes below the control, the arrow above it.
            var distance = MathF.Truncate(target.H2 + m_ImageIndicator.Box.Height / 2);
            point = new(target.X, target.Y + (isFinger ? -distance : distance));
        }
        m_IndicatorTween.from = new(point.X, point.Y - IndicatorSway, 0);
        m_IndicatorTween.to = new(point.X, point.Y + IndicatorSway, 0);
        m_ImageIndicator.Owner.Active = true;
    }

    private void ShowHighlight(TutorialEventInputMaskData row)
    {
        m_ImageHot.Sprite = row.Type == Types.IndicatorElipse ? m_SpriteElipseHot : m_SpriteRectangleHot;
        var frame = HasTarget(row) ? GetInputMaskTargetRect(row) : Own(row);
        Place(m_ImageHot.Box, new(frame.X, frame.Y), new(frame.W, frame.H));
    }

    private void ShowDescription(TutorialEventInputMaskData row)
    {
        m_ImageDescriptionNpc.Sprite = GameResourceManager.instance.GetSpriteFromPool(row.DescriptionNpc);
        m_TextDescription.SafeSetText(row.DescriptionText);
        var place = PointOf(row);
        if (HasTarget(row))
        {
            var target = GetInputMaskTargetRect(row);
            // Half of both sizes puts the box edge to edge with the control: W2 of 50 and a box
            // 300 wide give an x of 200. Value1 picks the side, such as 1 for the upper left or 8
            // for below; any number outside 1 to 8 centres the box on the control.
            var (x, y) = (MathF.Truncate(target.W2 + m_ImageDescriptionBack.Width / 2), MathF.Truncate(target.H2 + m_ImageDescriptionBack.Height / 2));
            place = new Vector2(target.X, target.Y) + row.Value1 switch
            {
                1 => new(-x, y),
                2 => new(x, y),
                3 => new(-x, -y),
                4 => new(x, -y),
                5 => new(-x, 0),
                6 => new(x, 0),
                7 => new(0, y),
                8 => new(0, -y),
                _ => Vector2.Zero,
            };
        }
        Place(m_ImageDescriptionBack, place, m_ImageDescriptionBack.Size);
    }

    private void ShowLine(TutorialEventInputMaskData row)
    {
        // The line runs from (Value1, Value2) to (Value3, Value4), and its direction picks the
        // sprite: from (300, 200) to (100, 350) it is the top left one. Equal values count as
        // right and as top.
        var isLeft = row.Value3 < row.Value1;
        m_ImageLine.Sprite = row.Value4 < row.Value2
            ? isLeft ? m_ImageLineBottomLeft : m_ImageLineBottomRight
            : isLeft ? m_ImageLineTopLeft : m_ImageLineTopRight;
        var corner = new Vector2(Math.Min(row.Value1, row.Value3), Math.Min(ReadY(row, row.Value2), ReadY(row, row.Value4)));
        Place(m_ImageLine.Box, corner, new(Math.Abs(row.Value1 - row.Value3), Math.Abs(row.Value2 - row.Value4)));
    }

    private static void ShowSkipButton(Button button, float seconds)
    {
        button.Owner.Active = true;
        foreach (var label in button.Owner.GetAllBelow<Label>())
            label.ColorTo(Color.White, seconds).Eased(Ease.InExpo);
        // The labels fade for the same time, so the button becomes interactable only when all of
        // it is shown.
        button.Owner.Get<Image>()!.ColorTo(Color.White, seconds).Eased(Ease.InExpo).WhenComplete(() => button.Interactable = true);
    }

    private static void Place(Box part, Vector2 place, Vector2 size)
    {
        part.Place = place;
        part.Size = size;
        part.Owner.Active = true;
    }

    /// <summary>
    /// Rows give the full width and height, Rect6 holds halves. The division is between whole
    /// numbers, so a width of 101 becomes 50 and is read back as 100.
    /// </summary>
    private Rect6 Own(TutorialEventInputMaskData row) => new(row.Value1, ReadY(row, row.Value2), row.Value3 / 2, row.Value4 / 2);

    private Vector2 PointOf(TutorialEventInputMaskData row) => new(row.Value1, ReadY(row, row.Value2));

    /// <summary>
    /// None scales with the screen: at a height of 800, a y of 360 becomes 400. Top keeps the
    /// distance from the upper edge, so 700 becomes 780. Any other anchor keeps the distance from
    /// the lower edge. At a height of 720 all give y itself.
    /// </summary>
    private float ReadY(TutorialEventInputMaskData row, int y) => row.Anchor switch
    {
        AnchorTypes.None => MathF.Truncate(Size.Y / ReferenceHeight * y),
        AnchorTypes.Top => MathF.Truncate(Size.Y - (ReferenceHeight - y)),
        _ => y,
    };
}
