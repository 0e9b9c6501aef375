using System.Numerics;

namespace Engine;

/// <summary>
/// Makes tweens, which play at once, and stops those that play. What a target offers itself, such as
/// <see cref="SceneTweens"/>, is shorter to write.
/// </summary>
public static class Tweens
{
    public static Tween To<T>(T target, Func<T, float> get, Action<T, float> set, float to, float seconds) where T : class =>
        Start(target, get, set, to, seconds, Mix.Floats);

    public static Tween To<T>(T target, Func<T, Vector2> get, Action<T, Vector2> set, Vector2 to, float seconds) where T : class =>
        Start(target, get, set, to, seconds, Mix.Vectors2);

    public static Tween To<T>(T target, Func<T, Vector3> get, Action<T, Vector3> set, Vector3 to, float seconds) where T : class =>
        Start(target, get, set, to, seconds, Mix.Vectors3);

    public static Tween To<T>(T target, Func<T, Vector4> get, Action<T, Vector4> set, Vector4 to, float seconds) where T : class =>
        Start(target, get, set, to, seconds, Mix.Vectors4);

    public static Tween To<T>(T target, Func<T, Color> get, Action<T, Color> set, Color to, float seconds) where T : class =>
        Start(target, get, set, to, seconds, Mix.Colors);

    /// <summary>A turn, the shortest way.</summary>
    public static Tween To<T>(T target, Func<T, Quaternion> get, Action<T, Quaternion> set, Quaternion to, float seconds) where T : class =>
        Start(target, get, set, to, seconds, Mix.Rotations);

    /// <summary>A bare value, told to whoever wants it. It has no target; <see cref="Tween.On"/> gives it one.</summary>
    public static Tween Value(float from, float to, float seconds, Action<float> set) =>
        Start(set, _ => from, static (set, value) => set(value), to, seconds, Mix.Floats).On(null);

    /// <summary>Calls after some seconds.</summary>
    public static Tween Call(float seconds, Action action) => Play(new Sequence().AppendPause(seconds).AppendCall(action));

    /// <summary>An empty one; what is appended before its first frame plays from the beginning.</summary>
    public static Sequence Sequence() => Play(new Sequence());

    /// <summary>Stops all that play on a target.</summary>
    public static void StopOn(object target, bool complete = false) => Stop(target, isTag: false, complete);

    /// <summary>Stops all that carry a tag, whatever they play on. A text matches an equal text.</summary>
    public static void StopTagged(object tag, bool complete = false) => Stop(tag, isTag: true, complete);

    internal static Tween Start<TTarget, T>(
        TTarget target, Func<TTarget, T> get, Action<TTarget, T> set, T to, float seconds, Func<T, T, float, T> mix)
        where TTarget : class =>
        Play(new ValueTween<TTarget, T>(target, get, set, to, seconds, mix)).On(target);

    internal static T Play<T>(T tween) where T : Tween
    {
        tween.Restart();
        return tween;
    }

    private static IReadOnlyList<Tween> Playing => TweenSystem.Running?.Tweens ?? [];

    private static void Stop(object of, bool isTag, bool complete)
    {
        // What the completion of one begins goes on.
        var tweens = Playing;
        for (int i = 0, count = tweens.Count; i < count; i++)
        {
            if (tweens[i].IsRunning && Equals(isTag ? tweens[i].Tag : tweens[i].Target, of))
                tweens[i].Stop(complete);
        }
    }
}
