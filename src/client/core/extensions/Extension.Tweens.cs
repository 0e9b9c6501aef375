using System.Globalization;
using System.Numerics;
using Engine;

namespace Brask;

// Tweens of the game's own kinds of values.
public static partial class Extension
{
    public static Tween DOTextNumber(this FormattedText label, float end, float duration) =>
        Tweens.To(label, static label => label.Value, static (label, value) => label.Value = value, end, duration);

    /// <summary>Counts from one number to another, in a label of its own format: "{0} G".</summary>
    public static Tween DOTargetTextNumber(this Label label, long start, long end, float duration, bool thousandsSeparator, string format) =>
        Tweens.Value(0, 1, duration, part =>
        {
            var number = (long)decimal.Round(start + ((decimal)end - start) * (decimal)part);
            object shown = thousandsSeparator ? StringUtil.StringThousandsSeperate(number) : number;
            label.Text = string.Format(CultureInfo.CurrentCulture, format, shown);
        }).On(label);

    public static Tween DOAlpha(this Group group, float end, float duration) => group.FadeTo(end, duration);

    /// <summary>Leads the band of light over a picture.</summary>
    public static Tween DOBling(this Image image, float end, float duration) =>
        Tweens.To(image, static image => image.Factor, static (image, value) => image.Factor = value, end, duration);

    public static Tween DOBling(this UIBlingEffectPropertyAdapter effect, float end, float duration) =>
        Tweens.To(effect, static effect => effect.factor, static (effect, value) => effect.factor = value, end, duration);

    public static Tween DORimEffect(this RimEffectPropertyAdapter effect, float end, float duration) =>
        effect.rimPower.To(end, duration).On(effect);

    public static Tween DORimEffect(this MonsterEffectPropertyAdapter effect, float end, float duration) =>
        effect.rimPower.To(end, duration).On(effect);

    public static Tween DOCrossFadeEffect(this MonsterEffectPropertyAdapter effect, float end, float duration) =>
        effect.crossFadeValue.To(end, duration).On(effect);

    public static Tween DODissolveEffect(this MonsterEffectPropertyAdapter effect, float end, float duration) =>
        effect.dissolveAmount.To(end, duration).On(effect);

    /// <summary>A value that several materials share; the first one tells where it starts.</summary>
    public static Tween DOVector(this Material[] materials, Vector4 end, string property, float duration) => Tweens.To(
        materials,
        materials => materials[0].Get(property),
        (materials, value) =>
        {
            foreach (var material in materials)
                material.Set(property, value);
        },
        end,
        duration);

    /// <summary>Changes nothing and only lasts, for those who wait for its end.</summary>
    public static Tween DOValue(this SceneObject item, float duration) => Tweens.Value(0, 0, duration, static _ => { }).On(item);

    /// <summary>Switches an object after some seconds.</summary>
    public static Tween DOActive(this SceneObject item, bool active, float duration) =>
        item.DOValue(duration).WhenComplete(() => item.Active = active);

    /// <summary>Shakes it about its parent's origin, less and less, and leaves it there.</summary>
    public static Tween DOShakePositionSimple(this SceneObject item, float duration, Vector3 strength) =>
        Shake(duration, left => item.LocalPosition = new(Swing(strength.X * left), Swing(strength.Y * left), 0)).On(item);

    /// <inheritdoc cref="DOShakePositionSimple(SceneObject, float, Vector3)"/>
    public static Tween DOShakePositionSimple(this SceneObject item, float duration, float strength) =>
        item.DOShakePositionSimple(duration, new Vector3(strength));

    /// <summary>Shakes it about its anchors, less and less, and leaves it there.</summary>
    public static Tween DOShakePositionSimple(this Box element, float duration, Vector3 strength) =>
        Shake(duration, left => element.Place = new(Swing(strength.X * left), Swing(strength.Y * left))).On(element);

    /// <inheritdoc cref="DOShakePositionSimple(Box, float, Vector3)"/>
    public static Tween DOShakePositionSimple(this Box element, float duration, float strength) =>
        element.DOShakePositionSimple(duration, new Vector3(strength));

    /// <summary>Turns it to and fro, less and less. The turns add up: it does not come back to where it was.</summary>
    /// <param name="strength">Degrees.</param>
    public static Tween DOShakeRotationSimple(this SceneObject item, float duration, Vector3 strength) => Shake(
        duration,
        left => item.LocalRotation *= Angles.ToRotation(new(Swing(strength.X * left), Swing(strength.Y * left), 0))).On(item);

    /// <inheritdoc cref="DOShakeRotationSimple(SceneObject, float, Vector3)"/>
    public static Tween DOShakeRotationSimple(this SceneObject item, float duration, float strength) =>
        item.DOShakeRotationSimple(duration, new Vector3(strength));

    public static Tween DOSnapFillAmount(this SnapFillImage image, float end, float duration) =>
        Tweens.Value(image.Amount, end, duration, value => image.SnapFillAmount = value);

    private static Tween To(this MaterialPropertyAdapterValue_Float value, float end, float duration) => Tweens.To(
        value, static value => value.destinationValue, static (value, wanted) => value.destinationValue = wanted, end, duration);

    private static Tween Shake(float duration, Action<float> move) => Tweens.Value(0, 1, duration, part => move(1 - part));

    /// <summary>Anything up to the strength, to either side.</summary>
    private static float Swing(float strength) => (Chance.Source.NextSingle() * 2 - 1) * strength;
}
