using System.Numerics;
using Engine;

public static partial class UtilCode
{
    private const float WideScreen = 16f / 9;

    /// <summary>What an element above an actor takes at least, in units of the canvas.</summary>
    private const float AWord = 80, LineHeight = 22;

    /// <summary>Between the screen, the canvas and the world.</summary>
    public static partial class UI
    {
        /// <summary>The sorting layer for effects on a layer, as a place in <see cref="SortingLayers"/>.</summary>
        public static int LayerToSortingOrder(UIFrame.Layer layer) => SortingLayers.IndexOf(layer switch
        {
            UIFrame.Layer.USER => "PAGE",
            UIFrame.Layer.MOVIE_SCENE => "MOVIESCENE",
            UIFrame.Layer.SYSTEM => "_SYSTEM",
            UIFrame.Layer.Tutorial => "TUTORIAL",
            UIFrame.Layer.STATIC => "STATIC",
            UIFrame.Layer.WebView => "WEBVIEW",
            _ => "Default",
        });

        public static int SubLayerToSortingOrder(UIFrame.SubLayer subLayer) => SortingLayers.IndexOf(subLayer.ToString());

        /// <summary>A pixel as a part of the screen, from 0, 0 at its lower left to 1, 1.</summary>
        public static Vector2 CalcPointRate(Vector2 pixelPosition) => pixelPosition / Canvas.Pixels;

        public static Vector2 CalcPointOnCanvas(Vector2 pixelPosition, Vector2 canvasSize) => canvasSize * CalcPointRate(pixelPosition);

        /// <summary>The element counted from its lower anchor.</summary>
        public static Rect CalcUIRectOnCanvas(Box element) =>
            new(element.LowerLeft.X, element.LowerLeft.Y, element.ExtraSize.X, element.ExtraSize.Y);

        public static Vector2 CalcUICenterOnCanvas(Box element) => CalcUIRectOnCanvas(element).Center;

        /// <summary>Degrees from the right, counter-clockwise, below 360.</summary>
        public static float CalcAngleFromVectorRight(Vector2 vector)
        {
            var angle = MathF.Atan2(vector.Y, vector.X) * Angles.ToDegrees;
            return angle < 0 ? angle + 360 : angle;
        }

        /// <summary>How much flatter the screen is than 16 by 9: 1 for that, less for wider ones.</summary>
        public static float GetRatioY() => WideScreen / (Canvas.Pixels.X / Canvas.Pixels.Y);

        /// <summary>Puts an element where a point of the world is seen.</summary>
        /// <param name="canvas">The element hangs on its lower left corner.</param>
        /// <param name="width">Of the words that stand there.</param>
        /// <param name="isHidden">Whether the element is hidden now.</param>
        /// <returns>
        /// The point in the camera's picture, from 0, 0 to 1, 1, and its distance. Outside of that, or behind the camera, the
        /// element is to be hidden. What lies behind a part of the play screen counts as behind the camera.
        /// </returns>
        public static Vector3 CalcViewPort(Camera cam, Vector3 worldPosition, Box canvas, Box element, float width = AWord, bool isHidden = false)
        {
            var seen = cam.WorldToViewport(worldPosition);
            var place = element.Place = new Vector2(seen.X, seen.Y) * canvas.Size;
            var words = new Rect(place.X - width / 2, place.Y, width, LineHeight);
            var area = canvas.AreaOnScreen(words with { X = words.X + canvas.Rect.X, Y = words.Y + canvas.Rect.Y });
            return HidesNames.IsAt(area, isHidden) ? seen with { Z = -1 } : seen;
        }

        /// <summary>The colour of a picture at a pixel of the screen; clear beside it.</summary>
        public static Color GetColorClickedOnImage(Picture srcImage, Vector2 inputCurPos)
        {
            var area = srcImage.Box.Rect;
            var point = srcImage.Box.FromScreen(inputCurPos);
            if (srcImage.Texture is not { } texture || !area.Contains(point))
                return Color.Clear;

            var at = (point - area.Min) / area.Size * new Vector2(texture.Width, texture.Height);
            return texture.ColorAt((int)at.X, (int)at.Y);
        }
    }

    /// <summary>Gives an element the place of another one, and its natural scale.</summary>
    public static void SetRectTransform(SceneObject go, Box rectTransform, bool copyWithSizeDelta)
    {
        var element = Box.Of(go);
        (element.AnchorMax, element.AnchorMin) = (rectTransform.AnchorMax, rectTransform.AnchorMin);
        (element.Pivot, element.Place) = (rectTransform.Pivot, rectTransform.Place);
        go.LocalScale = Vector3.One;
        if (copyWithSizeDelta)
            element.ExtraSize = rectTransform.ExtraSize;
    }

    /// <summary>Shows a text in a label, cut to a number of lines. What is cut ends with a mark, such as "...".</summary>
    public static void Truncate(Label text, string content, int maxLines, string postfix)
    {
        using var scope = new ListPoolScope<int>(out var lines);
        text.GetLineStarts(content, text.Box.Width, lines);
        if (lines.Count > maxLines)
        {
            var (lastLine, next) = (lines[maxLines - 1], lines[maxLines]);
            var last = content.AsSpan(lastLine, next - lastLine);
            text.GetLineStarts(last, text.Box.Width - text.Measure(postfix).X, lines);
            if (lines.Count > 1)
                last = last[..lines[1]];
            content = string.Concat(content.AsSpan(0, lastLine), last, postfix);
        }
        text.Text = content;
    }

    /// <summary>A rectangle of the window in the pixels of the whole device.</summary>
    public static Rect ConvertRuntimeResolution(Rect rect)
    {
        var by = GameApp.DeviceResolution / Canvas.Pixels;
        return new(rect.X * by.X, rect.Y * by.Y, rect.Width * by.X, rect.Height * by.Y);
    }
}
