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

    /// <summary>One value of a material, by its name.</summary>
    public static Tween ValueTo(this Material material, string name, Vector4 value, float seconds) =>
        Tweens.To(material, material => material.Get(name), (material, value) => material.Set(name, value), value, seconds);
}
