using System.Numerics;

namespace Engine;

/// <summary>How a turn by angles is meant. The numbers stand in templates.</summary>
public enum Turn
{
    /// <summary>To the angles, the shortest way.</summary>
    Shortest,

    /// <summary>To the angles as they are written: 720 is two whole turns.</summary>
    Whole,

    /// <summary>By the angles, about the axes of the world.</summary>
    AddWorld,

    /// <summary>By the angles, about its own axes.</summary>
    AddLocal,
}

/// <summary>Tweens of scene objects.</summary>
public static class SceneTweens
{
    public static Tween MoveTo(this SceneObject item, Vector3 position, float seconds) =>
        Tweens.To(item, static item => item.Position, static (item, value) => item.Position = value, position, seconds);

    public static Tween MoveLocalTo(this SceneObject item, Vector3 position, float seconds) =>
        Tweens.To(item, static item => item.LocalPosition, static (item, value) => item.LocalPosition = value, position, seconds);

    /// <summary>Moves it up or down within its parent and leaves the rest to others.</summary>
    public static Tween RaiseTo(this SceneObject item, float localHeight, float seconds) => Tweens.To(
        item,
        static item => item.LocalPosition.Y,
        static (item, value) => item.LocalPosition = item.LocalPosition with { Y = value },
        localHeight,
        seconds);

    public static Tween ScaleTo(this SceneObject item, Vector3 scale, float seconds) =>
        Tweens.To(item, static item => item.LocalScale, static (item, value) => item.LocalScale = value, scale, seconds);

    public static Tween TurnTo(this SceneObject item, Vector3 angles, float seconds, Turn turn = Turn.Shortest) => turn switch
    {
        Turn.Shortest => Tweens.To(
            item,
            static item => item.Rotation,
            static (item, value) => item.Rotation = value,
            Angles.ToRotation(angles),
            seconds),
        Turn.Whole => Tweens.To(item, static item => item.WorldAngles, static (item, value) => item.WorldAngles = value, angles, seconds),
        _ => TurnBy(item, angles, seconds, turn),
    };

    public static Tween TurnLocalTo(this SceneObject item, Vector3 angles, float seconds, Turn turn = Turn.Shortest) => turn switch
    {
        Turn.Shortest => Tweens.To(
            item,
            static item => item.LocalRotation,
            static (item, value) => item.LocalRotation = value,
            Angles.ToRotation(angles),
            seconds),
        Turn.Whole => Tweens.To(item, static item => item.LocalAngles, static (item, value) => item.LocalAngles = value, angles, seconds),
        _ => TurnBy(item, angles, seconds, turn),
    };

    /// <summary>Leads it from where it is through points of its parent's space, at an even speed.</summary>
    public static Tween Follow(this SceneObject item, ReadOnlySpan<Vector3> points, float seconds, bool isCurved = true) =>
        Tweens.Play(new PathTween(item, points.ToArray(), seconds, isCurved)).On(item);

    private static Tween TurnBy(SceneObject item, Vector3 angles, float seconds, Turn turn) => Tweens.Start(
        item,
        static item => (Start: item.Rotation, By: Vector3.Zero),
        turn == Turn.AddWorld
            ? static (item, turned) => item.Rotation = Angles.ToRotation(turned.By) * turned.Start
            : static (item, turned) => item.Rotation = turned.Start * Angles.ToRotation(turned.By),
        (Start: Quaternion.Identity, By: angles),
        seconds,
        static (from, to, part) => (from.Start, to.By * part));
}
