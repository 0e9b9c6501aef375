/*
 * Carries settings between components by reflection, either directly or by way of two dictionaries
 * that a caller can keep and paste later. Copying reads each public field and setting into the
 * dictionaries under a key of member kind, name and type. Pasting walks the members of the
 * destination and sets those whose key is found. Values are carried as they are, so an object held
 * by a field is shared afterwards and not cloned.
 */
using System.Reflection;
using Engine;

// Copies the settings of one component to another: its public fields, and its properties but for the name.
public static partial class UtilCode
{
    /// <summary>Names a field or property.</summary>
    public readonly record struct ConvertablePropertyInfo(MemberTypes MemberType, string Name, Type PropertyType);

    /// <summary>
    /// The dictionaries are not emptied first: an equal key is overwritten, and other entries stay
    /// and will be pasted too.
    /// </summary>
    public static void CopyComponentFields<T>(
        T source, Dictionary<ConvertablePropertyInfo, object?> fieldValues, Dictionary<ConvertablePropertyInfo, object?> propertyValues)
        where T : Component
    {
        foreach (var field in FieldsOf(source))
            fieldValues[KeyOf(field)] = field.GetValue(source);
        foreach (var property in SettingsOf(source))
            propertyValues[KeyOf(property)] = property.GetValue(source);
    }

    /// <summary>
    /// The destination may be of another class than the source. Members without an entry of the
    /// same name and exact type keep their values.
    /// </summary>
    public static void PasteComponentFields<T>(
        T destination, Dictionary<ConvertablePropertyInfo, object?> fieldValues, Dictionary<ConvertablePropertyInfo, object?> propertyValues)
        where T : Component
    {
        foreach (var field in FieldsOf(destination))
        {
            if (fieldValues.TryGetValue(KeyOf(field), out var value))
                field.SetValue(destination, value);
        }
        foreach (var property in SettingsOf(destination))
        {
            if (propertyValues.TryGetValue(KeyOf(property), out var value))
                TrySet(property, destination, value);
        }
    }

    public static void CopyComponentFields<T>(T source, T destination) where T : Component
    {
        var (fields, properties) = (new Dictionary<ConvertablePropertyInfo, object?>(), new Dictionary<ConvertablePropertyInfo, object?>());
        // Copy and paste use the same keys and filters, so fields are set before the first
        // property setter runs.
        CopyComponentFields(source, fields, properties);
        PasteComponentFields(destination, fields, properties);
    }

    private static ConvertablePropertyInfo KeyOf(FieldInfo field) => new(field.MemberType, field.Name, field.FieldType);

    private static ConvertablePropertyInfo KeyOf(PropertyInfo property) => new(property.MemberType, property.Name, property.PropertyType);

    /// <summary>
    /// The type at run time counts, not T, so that members of a derived component are included.
    /// </summary>
    private static FieldInfo[] FieldsOf(Component component) => component.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance);

    /// <summary>
    /// Both accessors must be public, since a value has to be read here and written there. Indexers
    /// are left out because they need arguments, and the name because the destination keeps its
    /// own.
    /// </summary>
    private static IEnumerable<PropertyInfo> SettingsOf(Component component) =>
        component.GetType().GetProperties().Where(static property =>
            property.GetMethod is { IsPublic: true } && property.SetMethod is { IsPublic: true } &&
            property.GetIndexParameters().Length == 0 && property.Name != nameof(Component.Name));

    private static void TrySet(PropertyInfo property, Component destination, object? value)
    {
        try
        {
            // Reflection wraps an exception from the setter itself in TargetInvocationException,
            // so only a refusal by the component is swallowed; other errors reach the caller.
            property.SetValue(destination, value);
        }
        catch (TargetInvocationException)
        {
            // A component may refuse a value; it keeps its own.
        }
    }
}
