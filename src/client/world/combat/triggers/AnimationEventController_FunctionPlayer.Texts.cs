using System.ComponentModel;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Engine;

// Calls a function by its name with parameters written as text, as the events of cut-scenes do.
public sealed partial class AnimationEventController_FunctionPlayer
{
    /// <summary>Data may name only what the type itself declares as an event function. Null for any other name.</summary>
    public static object? Play<T>(T target, string functionName, IReadOnlyDictionary<string, string> parameters) where T : class
    {
        var method = typeof(T).GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            .FirstOrDefault(method => method.Name == functionName && method.IsDefined(typeof(EventFunctionAttribute)));
        return method is null
            ? null
            : Play(target, method, [.. method.GetParameters().Select(parameter => ValueOf(parameter.ParameterType, parameter.Name!, parameters))]);
    }

    public static object? Play(object target, MethodInfo method, object?[] arguments) =>
        method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);

    /// <summary>The type's default value for a text that does not fit.</summary>
    public static object? ParseParam(Type type, string text)
    {
        try
        {
            return type.IsPrimitive ? Convert.ChangeType(text, type, CultureInfo.InvariantCulture)
                : type.IsEnum ? Enum.Parse(type, text)
                : type == typeof(Vector3) ? Numbers(text) is [var x, var y, var z] ? new Vector3(x, y, z) : default
                : type == typeof(Color) ? Numbers(text) is [var r, var g, var b, var a] ? new Color(r, g, b, a) : default
                : type == typeof(AudioKey) ? new AudioKey(text)
                : type.IsDefined(typeof(AnimationEvent_FuncParamAttribute)) ? ParseCustomParam(type, text)
                : TypeDescriptor.GetConverter(type).ConvertFromInvariantString(text);
        }
        catch (Exception exception) when (exception is FormatException or ArgumentException or OverflowException or NotSupportedException)
        {
            return DefaultOf(type);
        }
    }

    /// <summary>Reads a record from groups such as <c>{Distance:3}{ZoomingTime:0.5}</c>.</summary>
    public static object? ParseCustomParam(Type type, string text)
    {
        var values = new Dictionary<string, string>();
        for (int i = 0, depth = 0, start = 0; i < text.Length; i++)
        {
            if (text[i] == '{' && depth++ == 0)
                start = i + 1;
            else if (text[i] == '}' && depth > 0 && --depth == 0 && text[start..i].Split(':', 2) is [var name, var value])
                values[name] = value;
        }

        var record = Activator.CreateInstance(type);
        foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance))
            field.SetValue(record, ValueOf(field.FieldType, field.Name, values));
        return record;
    }

    /// <summary>The value of a named parameter; the type's default when it is absent.</summary>
    public static object? ValueOf(Type type, string name, IReadOnlyDictionary<string, string> texts) =>
        texts.TryGetValue(name, out var text) ? ParseParam(type, text) : DefaultOf(type);

    private static object? DefaultOf(Type type) => type.IsValueType ? Activator.CreateInstance(type) : type == typeof(string) ? "" : null;

    private static float[] Numbers(string text) =>
        [.. text.Split(['(', ')', ','], StringSplitOptions.RemoveEmptyEntries).Select(static piece => piece.ToFloat())];
}
