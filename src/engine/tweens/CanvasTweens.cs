using System.Numerics;

namespace Engine;

/// <summary>Tweens of what canvases and surfaces show.</summary>
public static class CanvasTweens
{
    public static Tween FadeTo(this Group group, float alpha, float seconds) =>
        Tweens.To(group, static group => group.Alpha, static (group, value) => group.Alpha = value, alpha, seconds);

    public static Tween FadeTo(this Graphic graphic, float alpha, float seconds) => Tweens.To(
        graphic,
        static graphic => graphic.Color.A,
        static (graphic, value) => graphic.Color = graphic.Color.WithAlpha(value),
        alpha,
        seconds);

    public static Tween ColorTo(this Graphic graphic, Color color, float seconds) =>
        Tweens.To(graphic, static graphic => graphic.Color, static (graphic, value) => graphic.Color = value, color, seconds);

    /// <summary>Moves it in relation to its anchors.</summary>
    public static Tween MoveTo(this Box box, Vector2 place, float seconds) =>
        Tweens.To(box, static box => box.Place, static (box, value) => box.Place = value, place, seconds);

    /// <summary>Jolts it about its place, less and less. It ends where it would be without, also when stopped or shaken twice.</summary>
    public static Tween Shake(this Box box, float seconds, Vector2 strength, int joltsPerSecond)
    {
        var offset = Vector2.Zero;
        return Tweens.Value(0, 1, seconds, part => Offset(Direction((int)(part * seconds * joltsPerSecond)) * strength * (1 - part)))
            .Eased(Ease.Linear).On(box).WhenEnded(() => Offset(Vector2.Zero));

        // Each jolt goes back across the place, up to a quarter turn aside.
        static Vector2 Direction(int jolt)
        {
            var (sin, cos) = float.SinCosPi(jolt + MathF.Sin(jolt * 2.4f) / 2);
            return new(cos, sin);
        }

        void Offset(Vector2 next)
        {
            box.Place += next - offset;
            offset = next;
        }
    }
}
