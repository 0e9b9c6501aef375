using System.Numerics;
using System.Reflection;
using Engine;

/// <summary>Moves an object, or any number of objects below, along curves that chance stretches once, so that many copies do not move in step.</summary>
public sealed class AnimationCurveModifier : Component
{
    private const string Axes = "xyzw";

    private float[] valueFactors = [];
    private Action<float>?[] setters = [];
    private float m_timeRandom = 1;
    private bool m_created;
    private float? time;

    /// <summary>Follows the first three curves with its local x, y and z, where no properties are named.</summary>
    [Optional] public SceneObject? m_target;

    /// <summary>Values over seconds.</summary>
    public Curve[] m_curves = [];

    /// <summary>For each curve, the object below that it changes ("" for this one), the class of its component ("" for the object itself), and the property or one axis of it: "LocalScale.y".</summary>
    public string[] m_paths = [], m_typeStrings = [], m_propertyNames = [];

    /// <summary>The curves whose values are stretched too; all share one stretch of time.</summary>
    public int[] m_selectedIndex = [];
    public float m_timeRandomMin = 1;
    public float m_timeRandomMax = 1;
    public float m_valueRandomMin = 1;
    public float m_valueRandomMax = 1;

    public float Length
    {
        get
        {
            var longest = 0f;
            foreach (var curve in m_curves)
                longest = Math.Max(longest, curve.Points[^1].Time);
            return longest * m_timeRandom;
        }
    }

    /// <summary>Draws the factors; only the first call does anything.</summary>
    public void Reset()
    {
        if (m_created)
            return;

        m_created = true;
        m_timeRandom = float.Lerp(m_timeRandomMin, m_timeRandomMax, Chance.Source.NextSingle());
        valueFactors = [.. m_curves.Select(static _ => 1f)];
        foreach (var curve in m_selectedIndex)
            valueFactors[curve] = float.Lerp(m_valueRandomMin, m_valueRandomMax, Chance.Source.NextSingle());
        setters = [.. m_propertyNames.Select((property, curve) => Find(m_paths[curve], m_typeStrings[curve], property))];
    }

    public void Play()
    {
        Reset();
        time = 0;
    }

    public void Stop() => time = null;

    protected override void EachFrame()
    {
        if (time is not { } before)
            return;

        time = before + Clock.Delta;
        for (var curve = 0; curve < setters.Length; curve++)
            setters[curve]?.Invoke(ValueOf(curve));
        if (setters.Length > 0 || !m_target.Exists())
            return;

        var position = Vector3.Zero;
        for (var axis = 0; axis < m_curves.Length; axis++)
            position[axis] = ValueOf(axis);
        m_target.LocalPosition = position;
    }

    private float ValueOf(int curve) => m_curves[curve].At(time!.Value / m_timeRandom) * valueFactors[curve];

    /// <summary>Null, with a line in the log, where there is no such property.</summary>
    private Action<float>? Find(string path, string type, string property)
    {
        var item = path == "" ? Owner : Owner.FindPath(path);
        object? holder = !item.Exists() ? null : type == "" ? item : item.Components.FirstOrDefault(part => part.GetType().Name == type);
        var (name, axis) = property.Split('.') is [var whole, [var letter]] ? (whole, Axes.IndexOf(letter, StringComparison.Ordinal)) : (property, -1);
        if (holder?.GetType().GetProperty(name) is { CanWrite: true } found)
            return SetterOf(found.PropertyType, () => found.GetValue(holder), value => found.SetValue(holder, value), axis);
        if (holder?.GetType().GetField(name) is { } field)
            return SetterOf(field.FieldType, () => field.GetValue(holder), value => field.SetValue(holder, value), axis);

        Debug.LogError($"{Owner.Path}: a curve finds no {type} {property} on \"{path}\"");
        return null;
    }

    private static Action<float>? SetterOf(Type type, Func<object?> get, Action<object> set, int axis)
    {
        if (axis < 0)
            return type == typeof(float) ? value => set(value) : null;
        if (type == typeof(Vector3))
            return value => set(((Vector3)get()!).WithElement(axis, value));
        return type == typeof(Vector2) ? value => set(((Vector2)get()!).WithElement(axis, value)) : null;
    }
}
